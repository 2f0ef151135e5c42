// Cards side by side, of which the player picks one.
#pragma once

#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"

// A card only reports a tap through picked and doesn't mark itself; the mark changes when the
// owner calls choose.
class ChoiceCard : public NodeNameLayer, public ScreenCore {
public:
    static void describe(Spec& s) { s.click("buttonClick", &ChoiceCard::pick, "button"); }
    int id() const { return id_; }
    void mark(bool on) { Zhuangtai->setVisible(on); }

    Callback<int> picked;

protected:
    // Set by the derived card. It shouldn't be 0, which stands for no choice.
    int id_ = 0;

private:
    void pick() { picked(id_); }
    BIND(Node, Zhuangtai)
};

template<class Card> class ChoiceCards {
public:
    // Leaves chosen as it is, so after refilling the list the owner must call choose again to mark
    // the new card.
    void clear(NewScrollViewV2& list) {
        cards_.clear();
        list.clearItem();
    }
    Card& add(NewScrollViewV2& list, const Callback<int>& picked) {
        Card& card = addCell<Card>(list);
        card.picked = picked;
        cards_.emplace_back(&card);
        return card;
    }
    // Unmarks the others in the same pass, so 0 clears the whole row.
    void choose(int id) {
        chosen = id;
        for (const auto& card : cards_)
            if (card) card->mark(card->id() == id);
    }
    const std::vector<Weak<Card>>& all() const { return cards_; }

    int chosen = 0;    // 0: none

private:
    std::vector<Weak<Card>> cards_;
};
