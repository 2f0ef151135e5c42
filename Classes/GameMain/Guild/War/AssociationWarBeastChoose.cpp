// Which beast fights in the left, and which in the right place.
#include "Classes/GameMain/Guild/Beast/beasts.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Texts.h"

namespace {

// placed, ground and place show together while the beast holds a slot; chosen marks the tapped
// column.
struct BeastColumn {
    Bound<Node> placed, ground, chosen;
    Bound<Label> place, star;
};

}    // namespace

class AssociationWarBeastChoose : public Screen<AssociationWarBeastChoose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("chiyanBtnClick", &Self::choose, {}, 0)
            .click("chaogengBtnClick", &Self::choose, {}, 1)
            .click("qiongqiBtnClick", &Self::choose, {}, 2)
            .click("closeClick", &Self::closeClick)
            .click("closeBtn", &Self::confirm);
    }
    void setData(int slot);

private:
    void choose(int beast);
    void confirm();
    void closeClick() { dismiss(); }

    int slot_ = 0, chosen_ = noBeast;
    // The order matters: a column's index is the beast's type, the argument of its click and its
    // index in beastExps.
    BeastColumn columns_[beastTypes]{
        {{*this, "CYyichuzhan"}, {*this, "zuoBG"}, {*this, "zuoIcon"}, {*this, "zuo"}, {*this, "chiyanNum"}},
        {{*this, "CFyichuzhan"}, {*this, "zhongBG"}, {*this, "zhongIcon"}, {*this, "zhong"}, {*this, "chaofengNum"}},
        {{*this, "QQyichuzhan"}, {*this, "youBG"}, {*this, "youIcon"}, {*this, "you"}, {*this, "qiongqiNum"}}};
};
SCREEN(AssociationWarBeastChoose)

void enterBeastChoice(int slot) {
    if (auto* s = showLocked<AssociationWarBeastChoose>(1, 131)) s->setData(slot);
}

static int beastIn(int slot) { return (slot == 0 ? warState().main.leftBeast : warState().main.rightBeast).type; }

// Looks from the last slot down, so the right place wins if both name the same beast.
static int slotOf(int beast) {    // -1: it rests
    for (int slot = guildwar::beastSlots - 1; slot >= 0; --slot)
        if (beastIn(slot) == beast) return slot;
    return -1;
}

void AssociationWarBeastChoose::setData(int slot) {
    static constexpr const char* places[] = {"ASSOCIATION_WAR_LEFT_SS", "ASSOCIATION_WAR_RIGHT_SS"};
    slot_ = slot;
    // Starts with nothing chosen, so confirm does nothing until a column is tapped.
    choose(noBeast);
    const std::vector<int32_t>& prestige = warState().main.beastExps;
    for (int beast = 0; BeastColumn & column : columns_) {
        const int place = slotOf(beast);
        for (Node* node : {&*column.placed, &*column.ground, static_cast<Node*>(&*column.place)}) node->setVisible(place >= 0);
        if (place >= 0) column.place->setString(textOf(places[place]));
        // A list too short to cover the beasts leaves the star labels as they are.
        if (prestige.size() >= beastTypes) column.star->setString("%d", beastStar(prestige[size_t(beast)]));
        ++beast;
    }
}

void AssociationWarBeastChoose::choose(int beast) {
    chosen_ = beast;
    for (int i = 0; i < beastTypes; ++i) {
        columns_[i].chosen->setVisible(i == beast);
        // The chosen column stops taking taps, and the one chosen before takes them again.
        if (Node* column = columns_[i].chosen->getParent()) allowTaps(*column, i != beast);
    }
}

void AssociationWarBeastChoose::confirm() {
    if (chosen_ == noBeast) return;
    const int place = slotOf(chosen_);
    // The beast stands here already, so the player gets the success message without a request.
    if (place == slot_) toast("FAMILY_WAR_MAKE_LIST_SUCCESS");
    else
        request(STRUCT_NC_FAMILY_WAR_ASK_MAKE_LIST{{chosen_, guildwar::Beasts, place}, {beastIn(slot_), guildwar::Beasts, slot_}},
                {.wait = true});
    // Closes at once, without waiting for the reply.
    dismiss();
}
