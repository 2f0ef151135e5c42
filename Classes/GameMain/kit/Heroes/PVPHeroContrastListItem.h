// A hero of somebody's line-up, and a whole line-up of them. Layouts embed the cell as <include file="UI/PvpHeroInfoLayer"/>.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Star.h"
#include "protocol/arena.h"

class PVPHeroContrastListItem : public Screen<PVPHeroContrastListItem> {
public:
    using Tapped = Callback<PVPHeroContrastListItem*>;

    static void describe(Spec&);
    void setData(const PVP_LIST_INFO_HERO_INFO&, int index);
    void setData(int heroId);                                     // as the tables know him
    void setTapped(const Tapped& tapped) { tapped_ = tapped; }    // without it, a tap tells who the hero is

    int index() const { return index_; }    // his place, from 1; 0: empty
    int heroId() const { return heroId_; }

    // Its three looks.
    void restoreDefault() { look("moren", false); }
    void daixuanze() { look("daixuan", true); }    // may be chosen
    void yixuanze() { look("xuanze", false); }     // is chosen

private:
    void loaded() override;
    void dress(int heroId, int awakening);
    void look(const char* timeline, bool marked);
    void buttonClick();

    int index_ = 0, heroId_ = 0;
    Tapped tapped_;
    BIND(Sprite, icon, heroPro)
    BIND(Star, xingxing)
    BIND(Node, EffectNode_change)
};

// One side of a comparison. It lives for one call; the labels may be missing.
struct PVPHeroContrastItem {
    const BoundList<PVPHeroContrastListItem>& cells;
    stage::TextNode* level = nullptr;
    stage::TextNode* fightPoint = nullptr;
    stage::TextNode* heroCount = nullptr;

    void setData(const PVP_LIST_INFO&, const PVPHeroContrastListItem::Tapped& = {}) const;
};

// Lets the icon of one of the rarest heroes shine, and that of any other no longer.
void showRarityEffect(Sprite& icon, int heroId);
