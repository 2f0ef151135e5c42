// A hero in a strip: head, level, stars, job and marks. One of the player's, or of somebody else's.
#pragma once

#include "Classes/GameMain/widgets/Star.h"
#include "Classes/public/ItemRef.h"

namespace protocol {
struct Ranklist_Hero_Details;
}

// Whose strip it is. Only that of the upgrade screen shows who can grow.
enum class HERO_UP_CCB_TYPE { Upgrade, OtherPlayer, OtherHero, Runes, None };

class FightHeroUPAllCCB : public Screen<FightHeroUPAllCCB> {
public:
    static void describe(Spec&);

    void setData(HERO_UP_CCB_TYPE, int64_t uuid);
    void setData(HERO_UP_CCB_TYPE, const protocol::Ranklist_Hero_Details&);
    void setMarkSelect(bool);    // he is the one whom the owner shows

    // A tap calls one of them.
    Callback<int64_t> onHero;    // with the unique id of the player's hero
    Callback<int> onHeroId;      // with the table id of another's

private:
    void loaded() override;
    void show(const protocol::Ranklist_Hero_Details&);
    void refreshShow();
    void refreshUpTip();
    void heroChanged(int64_t uuid);
    void tapped();

    HERO_UP_CCB_TYPE type_ = HERO_UP_CCB_TYPE::None;
    HeroRef hero_;
    int heroId_ = 0;
    BIND(MenuItemImage, HeroHead)
    BIND(Node, Mark_select, HeroWork, HeroHelp, UPTip, IMGHeroWake_Bubble, IMGHeroFly_Bubble)
    BIND(Sprite, HeroProIcon, HeroFly)
    BIND(Label, HeroLevel)
    BIND(Star, xingxing)
};
