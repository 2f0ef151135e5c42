/*
 * Picks four suggestions for making the player stronger, shows them as buttons and opens the
 * screen behind the one chosen. suggestedGrowth() decides by level and by what the role can do at
 * present; setMenuShow() lays the result out over four fixed places, and a tap passes through
 * choose() to the `chosen` callback. Whoever set that callback can use loadingTypeOf() to leave a
 * battle, or openScreenOf() elsewhere. Values of Growth serve as indices, so the enum, `ways` and
 * the list in buttonOf() must keep one order.
 */
#include "Classes/GameMain/kit/Results/GetStronger.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/Hero.h"
#include "Classes/public/names/Building.h"
#include "stage/Skeleton.h"

using enum Growth;

namespace {

struct Way {
    const char* button;
    int fromBattle;    // the type of the loading screen; the next one leads there from a duel
};
constexpr Way ways[] = {{"Btn_HeroClub", 20}, {"Btn_HeroLvUP", 18}, {"Btn_EquipAdd", 24},  {"Btn_EquipLvUp", 18},
                        {"Btn_HeroStar", 14}, {"Btn_HeroWake", 28}, {"Btn_EquipStar", 18}, {"Btn_EquipOn", 22},
                        {"Btn_HeroOn", 16},   {"Btn_Recharge", 26}};

}    // namespace

std::array<Growth, 4> suggestedGrowth() {
    const Role& player = *Role::self();
    const int level = player.GetRoleValue(RV_LEVEL);
    std::array<Growth, 4> list = level <= 14   ? std::array{HeroClub, HeroLvUP, EquipAdd, EquipLvUp}
                                 : level <= 21 ? std::array{HeroStar, HeroWake, HeroLvUP, EquipLvUp}
                                               : std::array{HeroStar, HeroWake, EquipStar, EquipLvUp};
    // The new array is complete before it is assigned, so the old entries are still there to be
    // read; the last one drops out.
    const auto putFirst = [&list](Growth way) { list = {way, list[0], list[1], list[2]}; };
    if (player.canSetEquipByNewEquip() >= 0) putFirst(EquipOn);
    if (player.isAddHeroBtnTip()) putFirst(HeroOn);
    // Comes after both putFirst() calls, or they would push it out. At level 10, with new
    // equipment, a hero to add and nothing recharged, the list ends as HeroOn, EquipOn, HeroClub,
    // Recharge.
    if (level <= 39 && player.GetRoleValue(RV_RECHARGED) == 0) list.back() = Recharge;
    return list;
}

// HeroStar has 14, so it gives 14 from a battle and 15 from a duel, where `true` counts as 1.
ResourceType loadingTypeOf(Growth growth, bool fromDuel) { return ways[size_t(growth)].fromBattle + fromDuel; }

void openScreenOf(Growth growth) {
    constexpr int recruitsTab = 2;
    GameMainScene& scene = mainScene();
    Role& player = *Role::self();
    switch (growth) {
        case HeroClub: scene.enterZhaoxianLayer(recruitsTab); break;
        case HeroLvUP:
        case EquipLvUp:
        case EquipStar: scene.enterFightHeroInfo(0); break;
        case EquipAdd:
            if (functionOpen(Building::Smith)) scene.enterEquipRecycle(true, 0, 0);
            break;
        case HeroStar:
        case HeroWake:
            // These screens need a hero to open for: with none chosen, nothing happens.
            if (const std::vector<Hero*> heroes = player.getChosedHeroArray(); !heroes.empty()) {
                scene.enterFightHeroUPAll(heroes.front()->info.uuid);
                growth == HeroStar ? calls::openHeroStars() : calls::openHeroAwakening();
            }
            break;
        // A result below 0 means that no position can take new equipment; position 0 is opened
        // then.
        case EquipOn: scene.enterFightHeroInfo(std::max(player.canSetEquipByNewEquip(), 0)); break;
        case HeroOn:
            if (Role::hasEmptyHeroPos()) scene.selectHero();
            else if (player.canSetHeroByNewHero()) scene.enterFightHeroInfo(role<RoleHeroes>().newHeroButtonValues, 0);
            break;
        case Recharge: scene.enterFirstRechargeLayer(); break;
    }
}

SCREEN(GetStronger)

void GetStronger::describe(Spec& s) {
    int growth = 0;
    for (const Way& way : ways) s.click(format("%sClick", way.button).c_str(), &Self::choose, way.button, growth++);
}

void GetStronger::loaded() {
    // Read before setMenuShow() moves any button. Slot 0 is where the layout has Btn_Recharge,
    // though Recharge itself, as the last suggestion, goes to slot 3.
    slotX_ = {Btn_Recharge->getPositionX(), Btn_HeroClub->getPositionX(), Btn_HeroLvUP->getPositionX(),
              Btn_EquipAdd->getPositionX()};
    setMenuShow();
}

Node& GetStronger::buttonOf(Growth growth) {
    const Bound<Node>* buttons[] = {&Btn_HeroClub, &Btn_HeroLvUP,  &Btn_EquipAdd, &Btn_EquipLvUp, &Btn_HeroStar,
                                    &Btn_HeroWake, &Btn_EquipStar, &Btn_EquipOn,  &Btn_HeroOn,    &Btn_Recharge};
    return **buttons[size_t(growth)];
}

void GetStronger::setMenuShow() {
    for (size_t i = 0; i < std::size(ways); ++i) buttonOf(Growth(i)).setVisible(false);
    size_t slot = 0;
    for (const Growth growth : suggestedGrowth()) {
        buttonOf(growth).setVisible(true);
        buttonOf(growth).setPositionX(slotX_[slot++]);
    }

    constexpr int shineSpine = 7;
    // Made once, when Recharge is first offered; as a child of the button it hides and moves with
    // it.
    if (shine_ || !Btn_Recharge->isVisible()) return;
    shine_ = SpineMaker::createSpine(shineSpine);
    if (!shine_) return;
    shine_->setScale(0.85f);
    shine_->setPosition(Btn_Recharge->getContentSize().width / 2, Btn_Recharge->getContentSize().height / 2);
    Btn_Recharge->addChild(shine_.get());
}

void GetStronger::choose(int growth) {
    mainScene().showMenu(true);
    chosen(Growth(growth));
}
