/*
 * Lets the player pick heroes or divine weapons as material, up to a given number, and hands the
 * picked uuids to a callback. pickMaterial opens the pop-up and then attaches that callback. One
 * cell is made for each candidate, and a last one with uuid 0 leads to where more can be had. Taps
 * change only the pop-up's own copy of the choice; the caller learns of it when OK is pressed.
 */
#include "Classes/GameMain/kit/Strengthen/MaterialPicker.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/WeaponMarks.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"

// Nobody shall lose a rare hero whom he has awakened.
static bool isTooPrecious(const Hero* hero) { return hero && hero->row && hero->info.jueXingLevel > 1 && hero->row->rarity > 3; }

// A candidate; without one, the way to more of them.
class FightHeroInfo_SelectCCB : public Screen<FightHeroInfo_SelectCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "miClick"); }
    // A uuid of 0 makes the cell that leads elsewhere.
    void setData(int64_t uuid, bool chosen);

    Callback<FightHeroInfo_SelectCCB&> tapped;
    int64_t uuid = 0;
    BIND(Node, NodeSelect)
    BIND(MenuItem, miClick)

private:
    void show(const Hero&);
    void show(const ShenBing&);
    void iconClick() { tapped(*this); }

    BIND(Node, NodeGoTo, NodeItem, nodeLv)
    BIND(Sprite, icon)
    BIND(Label, lv, name)
    WeaponMarks marks_{{*this, "HeroProIcon"}, {*this, "SW_step"}, {*this, "forge_img"}, {*this, "xingxing"}};
};
SCREEN(FightHeroInfo_SelectCCB)

void FightHeroInfo_SelectCCB::setData(int64_t candidate, bool chosen) {
    uuid = candidate;
    NodeItem->setVisible(uuid != 0);
    NodeGoTo->setVisible(uuid == 0);
    NodeSelect->setVisible(chosen);
    // Both kinds are looked up, as the cell is not told which it has. A candidate without its
    // table row is left undrawn.
    if (const Hero* hero = Role::self()->getHeroByUUID(uuid); hero && hero->row) show(*hero);
    if (const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid); weapon && weapon->row) show(*weapon);
}

void FightHeroInfo_SelectCCB::show(const Hero& hero) {
    initItemIconWithID(*icon, hero.info.itemId, {.awakening = hero.info.jueXingLevel});
    // Grey only warns, and the cell still takes taps; toggle does the refusing. Awakening 2 with
    // rarity 4 is grey, awakening 1 or rarity 3 is not.
    setGreyWithChildren(*icon, isTooPrecious(&hero));
    name->setString(hero.row->name);
    nodeLv->setVisible(true);
    lv->setString("%d", hero.info.level);
    marks_.stage->show(starsOfRow(hero.info.heroStar));
}

void FightHeroInfo_SelectCCB::show(const ShenBing& weapon) {
    initShenBingIconWithUUID(*icon, uuid);
    name->setString(weapon.row->name);
    marks_.type->setVisible(true);
    marks_.show(weapon);
}

class FightHeroInfo_Select : public Screen<FightHeroInfo_Select, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::dismiss).click("OKClick", &Self::confirm, "OK").click("GotoClick", &Self::getMore, "Goto");
    }
    void setData(const Pick&);

    Callback<const Uuids&> confirmed;

private:
    void loaded() override { setOperatorState(); }
    // Any other type is treated as a pick of weapons, here and in getMore.
    bool picksHeroes() const { return pick_.type == PickFor::Awakening || pick_.type == PickFor::FlyUp; }
    FightHeroInfo_SelectCCB& addCell(int64_t uuid);
    void toggle(FightHeroInfo_SelectCCB&);
    void confirm();
    void getMore();

    Pick pick_;
    BIND(Node, NodeEmpty, NodeHero, NodeSW)
    BIND(Label, lblNeedNum, lblSelectNum)
    BIND(NewScrollViewV2, list)
};
SCREEN(FightHeroInfo_Select)

void GameMainScene::enterHeroWakeSelect(const Uuids& candidates, const Uuids& chosen, int count, ITEM_SELECT_TYPE type, int) {
    if (auto* s = pop<FightHeroInfo_Select>(1)) {
        s->setData({type, candidates, chosen, count});
        s->setVisible(true);
    }
}

void pickMaterial(const Pick& pick, const Callback<const Uuids&>& confirmed) {
    mainScene().enterHeroWakeSelect(pick.candidates, pick.chosen, pick.count, pick.type, 0);
    // Set only after opening, because setData clears the callback. The other order would lose it.
    if (auto* s = mainScene().live<FightHeroInfo_Select>()) s->confirmed = confirmed;
}

void FightHeroInfo_Select::setData(const Pick& pick) {
    pick_ = pick;
    // Drops the callback of an earlier use, so that a new pick cannot answer to the wrong caller.
    confirmed = {};
    NodeHero->setVisible(picksHeroes());
    NodeSW->setVisible(!picksHeroes());
    lblNeedNum->setString("%d", pick.count);
    lblSelectNum->setString("%d", pick.chosen.size());
    NodeEmpty->setVisible(pick.candidates.empty());
    list->setVisible(!pick.candidates.empty());
    list->clearItem();
    // The list is hidden now, so no cells are made; the Goto button still leads to getMore.
    if (pick.candidates.empty()) return;

    for (const int64_t uuid : pick.candidates) {
        FightHeroInfo_SelectCCB& cell = addCell(uuid);
        // addCell has already put the cell into the list, so a count of 1 means the first
        // candidate.
        if (list->getItemCount() == 1) m_MapNode["miClick"] = cell.miClick.get();    // the tutorial points at the first
    }
    addCell(0);
    list->align({.flow = Flow::Grid, .gap = 30, .columns = 4});
}

FightHeroInfo_SelectCCB& FightHeroInfo_Select::addCell(int64_t uuid) {
    auto* cell = FightHeroInfo_SelectCCB::createInstance();
    cell->setData(uuid, std::ranges::count(pick_.chosen, uuid));
    cell->tapped =
        uuid ? Callback<FightHeroInfo_SelectCCB&>(this, &Self::toggle) : Callback<FightHeroInfo_SelectCCB&>(this, &Self::getMore);
    list->addItem(cell);
    return *cell;
}

void FightHeroInfo_Select::toggle(FightHeroInfo_SelectCCB& cell) {
    // For a weapon the hero lookup gives null, which is never too precious, so only heroes are
    // refused here.
    if (isTooPrecious(Role::self()->getHeroByUUID(cell.uuid))) {
        toast("HERO_WAKE_UP_TIP");
    } else if (std::erase(pick_.chosen, cell.uuid)) {
        cell.NodeSelect->setVisible(false);
    } else if (std::ssize(pick_.chosen) >= pick_.count) {
        toast("HERO_WAKE_ITEM_FALL");
    } else {
        pick_.chosen.push_back(cell.uuid);
        cell.NodeSelect->setVisible(true);
    }
    lblSelectNum->setString("%d", pick_.chosen.size());
}

void FightHeroInfo_Select::confirm() {
    dismiss();
    // The list may hold fewer than the count asked for, or nothing at all, so the receiver must
    // check it. With no candidates the callback is not run.
    if (!pick_.candidates.empty()) confirmed(pick_.chosen);
}

void FightHeroInfo_Select::getMore() {
    constexpr int weaponTab = 1;
    // Heroes lead to recruiting. Weapons lead to the smith, and only if he is open; otherwise
    // nothing is entered from here.
    if (picksHeroes()) calls::goRecruiting();
    else if (functionOpen(Building::Smith)) mainScene().enterEquipRecycle(true, weaponTab, 0);
}
