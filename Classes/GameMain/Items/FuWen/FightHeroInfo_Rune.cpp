// All runes of the player as a list, by category, to put on or take off in one slot of one hero.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/FuWen/runes.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"

// One rune in the list, with a button to put it on or to take it off. The hero and slot are those
// the list was opened for, not the ones where the rune may sit now.
class FightHeroInfo_RuneCCB : public Screen<FightHeroInfo_RuneCCB> {
public:
    static void describe(Spec& s) { s.click("TakeOnBtnClick", &Self::putOn).click("TakeOffBtnClick", &Self::takeOff); }
    void setCCBData(const FuWen&, int64_t hero, int slot);

private:
    void putOn();
    void takeOff() { askToTakeOff(*this, hero_, slot_); }

    // The uuid is kept rather than the rune, which may be gone by the time of a tap.
    int64_t rune_ = 0, hero_ = 0;
    int slot_ = 0;
    RuneFace face_{*this, "RuneIcon", "RuneName", "RuneAttr"};
    BIND(Label, RuneNum, WeaponHero)
    BIND(Node, zhuangbei, WeaponHeroTips, NodeON, NodeOFF)
};
SCREEN(FightHeroInfo_RuneCCB)

class FightHeroInfo_Rune : public Screen<FightHeroInfo_Rune, PopLayerInterface> {
public:
    // Apart from All, the numbers are compared directly with the category in the rune table, so
    // their order must not change: Hp is 1 and Skill is 5.
    enum Category { All, Hp, Defence, Attack, Speed, Skill };

    static void describe(Spec& s) {
        // The tabs share one handler, and each passes its category as the argument.
        s.click("Tab_allClick", &Self::setData, "Tab_all", All)
            .click("Tab_HPClick", &Self::setData, "Tab_HP", Hp)
            .click("Tab_DefenseClick", &Self::setData, "Tab_Defense", Defence)
            .click("Tab_AttackClick", &Self::setData, "Tab_Attack", Attack)
            .click("Tab_SpeedClick", &Self::setData, "Tab_Speed", Speed)
            .click("Tab_SkillClick", &Self::setData, "Tab_Skill", Skill)
            .click("GoComposeClick", &Self::compose, "GoCompose")
            .click("BtnGotoClick", &Self::buyRunes)
            .click("close", &Self::close)
            .hear(runesChanged, &Self::refresh);
    }
    void showUI(int64_t hero, int slot);

private:
    void setData(int category);
    Runes listed() const;
    // Redraws within the category last chosen, so putting on a rune does not throw the player back
    // to the first tab.
    void refresh();

    void compose() { mainScene().enterBagLayer_RuneCompose(); }
    void buyRunes();
    void close() { dismiss(); }

    int64_t hero_ = 0;
    int slot_ = 0, category_ = All;
    BIND(MenuBiaoQian, tabs)
    BIND(NewScrollViewV2, ListView)
    BIND(Node, NodeNULL)
};
SCREEN(FightHeroInfo_Rune)

// ---- Opening

void GameMainScene::enterFightHeroInfo_Rune(int64_t hero, int slot) {
    if (auto* s = showLocked<FightHeroInfo_Rune>(1)) s->showUI(hero, slot);
}

void FightHeroInfo_Rune::showUI(int64_t hero, int slot) {
    // Hero and slot must be set before the tab is selected, as the drawing that follows from it
    // reads both.
    hero_ = hero;
    slot_ = slot;
    tabs->defaultSelect(All, true);
}

// ---- Drawing

void FightHeroInfo_Rune::setData(int category) {
    category_ = category;
    refresh();
}

// His own come first, then those of other heroes, then the stacks.
Runes FightHeroInfo_Rune::listed() const {
    Runes found = allRunes();
    std::erase_if(found, [this](const FuWen* rune) {
        const FuWenTableData* row = runes::rowOf(rune->info.itemId);
        // A rune without a table row has no known category, so it appears under All and nowhere
        // else.
        return category_ != All && (!row || row->category != category_);
    });
    // The pairs sort downwards: worn by this hero is {true, true}, by another {true, false}, and a
    // free stack {false, false}. The sort is stable, so each group keeps the order of allRunes.
    std::ranges::stable_sort(found, std::greater{},
                             [this](const FuWen* rune) { return std::pair{isWorn(*rune), rune->info.ownerUuid == hero_}; });
    return found;
}

void FightHeroInfo_Rune::refresh() {
    const Runes found = listed();
    // Also shown when the player has runes but none in this category.
    NodeNULL->setVisible(found.empty());
    fillList<FightHeroInfo_RuneCCB>(
        *ListView, found, [this](FightHeroInfo_RuneCCB& cell, const FuWen* rune) { cell.setCCBData(*rune, hero_, slot_); });
}

void FightHeroInfo_RuneCCB::setCCBData(const FuWen& rune, int64_t hero, int slot) {
    constexpr int slotsToTakeOff = 2;
    rune_ = rune.info.uuid;
    hero_ = hero;
    slot_ = slot;
    face_.show(rune.info.itemId);
    RuneNum->setString("%d", rune.info.count);

    // Null for a rune without a known wearer, hence the test before the name is read.
    const Hero* wearer = Role::self()->getHeroByUUID(rune.info.ownerUuid);
    zhuangbei->setVisible(isWorn(rune));
    WeaponHeroTips->setVisible(isWorn(rune));
    WeaponHero->setVisible(isWorn(rune));
    if (wearer && wearer->row) WeaponHero->setString(wearer->row->name);

    // Taking off is offered in slots 0 and 1, and for the very rune that sits there. The same
    // hero's rune from his other slot gets the button to put it on.
    const bool comesOff = slot < slotsToTakeOff && runeIn(hero, slot) == &rune;
    NodeOFF->setVisible(comesOff);
    NodeON->setVisible(!comesOff);
}

// ---- Taps

void FightHeroInfo_RuneCCB::putOn() {
    // Looked up afresh, since the list may be older than the bag; a rune that is gone makes the
    // tap do nothing.
    const FuWen* rune = runeOf(rune_);
    if (!rune) return;
    // Tested here so that an unfit rune is explained at once and nothing is asked of the server.
    if (fitsHero(*rune, hero_, slot_)) askToWear(*this, hero_, rune_, slot_);
    else toast("FUWEN_CHANGE_XIANGTONGLV");
}

void FightHeroInfo_Rune::buyRunes() {
    constexpr int shopOfRunes = 5;
    mainScene().enterShopLayer(shopOfRunes);
}
