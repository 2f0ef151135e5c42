// A hero as a row of a list, 548 x 150. A list from which one is chosen says what for:
//
//     cell->setOffer({.mode = mode, .replaced = target, .chosen = {this, &Self::note}});
//     cell->setInfo(hero);
//     cell->setReplayState(target);
#pragma once

#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/widgets/Star.h"

class Hero;

struct HeroOffer {
    int mode = 0;                // of the list; 0: for the line-up
    int64_t replaced = 0;        // the hero who would make room
    int page = 0;                // to which the hero's details lead back
    int64_t pet = 0;             // that looks for an owner
    Callback<int64_t> chosen;    // hears of the hero, before the main scene does
};

class BagHero : public Screen<BagHero, ItemCCB> {
public:
    static void describe(Spec&);
    void setOffer(const HeroOffer& offer) { offer_ = offer; }
    void setInfo(Item*) override;

    void setItemState() { setState(Plain); }
    void setReplayState(int64_t replaced) { setState(ForLineUp, replaced); }
    void setQingYuanState(int64_t replaced) { setState(ForAssistant, replaced); }
    void setJinweiState(int64_t replaced) { setState(ForGuard, replaced); }
    void setPetState() { setState(ForPet); }

private:
    enum State { Plain = 0, ForLineUp = 1, ForAssistant = 4, ForGuard = 5, ForPet = 6 };

    void setState(State, int64_t replaced = 0);
    void showMarks(const Hero&);
    void showFetters(const Hero&);
    void showPet(const Hero&);
    void StongButtonClick();
    void HeroDetail();
    void HeroReplayClick();
    void zsButtonClick();
    void HerofulingClick();

    int64_t uuid_ = 0;
    State state_ = Plain;
    std::optional<HeroOffer> offer_;
    BIND(MenuItemImage, HeroHead)
    BIND(MenuItem, StongButton, zsButton, HeroReplay, fuling)
    BIND(Label, HeroName, jiBanNum, HeroSrongLevel, HeroAbility, HeroPro, shangzhen, yifuling)
    BIND(Sprite, HeroProIcon, HeroFly)
    BIND(Node, HeroWork, HeroHelp, iconGuard, Tip_New, HeroStronger, sxLabel, Qianli, another, yincang)
    BIND(Star, xingxing)
};

// How many relations a hero has active in his place, or would bring about in the place of another.
int getAssNum(const Hero&, const Hero* replaced, bool intoLineUp);
