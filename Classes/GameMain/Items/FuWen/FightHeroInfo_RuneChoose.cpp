// The chooser of one slot: the rune in it, and a grid of those that could take its place.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/FuWen/runes.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Building.h"

// One cell of the grid. It keeps the uuid of its rune rather than a pointer, and passes that uuid
// to the callback on a tap.
class FightHeroInfo_RuneChooseCCB : public Screen<FightHeroInfo_RuneChooseCCB> {
public:
    static void describe(Spec& s) { s.click("GiftIcon", &Self::tapped, "Icon"); }

    // The cell stores no flag for `fits`: the visibility of NodeDisable is the record, and
    // tapped() reads it back. Setting that node for another purpose would change what a tap does.
    void setData(const FuWen& rune, bool fits, const Callback<int64_t>& chosen) {
        rune_ = rune.info.uuid;
        chosen_ = chosen;
        initItemIconWithID(*ItemIcon, rune.info.itemId);
        Num->setString("%d", rune.info.count);
        WeaponLevel->setString(rune.itemRow->name);
        zhuangbei->setVisible(isWorn(rune));
        NodeDisable->setVisible(!fits);
    }
    // The marked cell stops taking taps while the others get theirs back, so this must run on each
    // cell whenever the choice changes.
    void markIf(int64_t chosen) {
        Select->setVisible(rune_ == chosen);
        allowTaps(*this, rune_ != chosen);
    }

private:
    void tapped() {
        if (NodeDisable->isVisible()) toast("FUWEN_CHANGE_XIANGTONGLV");
        else chosen_(rune_);
    }

    int64_t rune_ = 0;
    Callback<int64_t> chosen_;
    BIND(Sprite, ItemIcon)
    BIND(Label, Num, WeaponLevel)
    BIND(Node, zhuangbei, NodeDisable, Select)
};
SCREEN(FightHeroInfo_RuneChooseCCB)

class FightHeroInfo_RuneChoose : public Screen<FightHeroInfo_RuneChoose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // Both buttons lead to putOn, since the request names a slot and is the same whether that
        // slot is empty or filled. Neither putOn nor takeOff dismisses the dialog; runesChanged
        // does, once the reply is in.
        s.click("ONBtnClick", &Self::putOn, "ONBtn")
            .click("ChangeBtnClick", &Self::putOn, "ChangeBtn")
            .click("OFFBtnClick", &Self::takeOff, "OFFBtn")
            .click("menuCallbackSkip", &Self::toggleWorn)
            .click("BtnGotoClick", &Self::winRunes, "BtnGoto")
            .click("menuCallbackClose", &Self::close)
            .hear(runesChanged, &Self::close);
    }
    void show(int64_t hero, int slot);

private:
    Runes candidates() const;
    void choose(int64_t rune);

    void putOn();
    void takeOff() { askToTakeOff(*this, hero_.uuid, slot_); }
    void toggleWorn();
    void winRunes();
    void close() { dismiss(); }

    HeroRef hero_;
    int slot_ = 0;
    // Uuid of the candidate, 0 while there is none.
    int64_t chosen_ = 0;
    bool withWorn_ = false;
    // Kept so that choose() can mark the cells again without refilling the list.
    std::vector<Ref<FightHeroInfo_RuneChooseCCB>> cells_;
    RuneFace first_{*this, "Icon1", "Name1", "Des1"}, second_{*this, "Icon2", "Name2", "Des2"};
    BIND(NewScrollViewV2, list)
    BIND(MenuItem, ONBtn)
    BIND(Node, title1, title2, NodeChange, NodeON, NodeNow, NodeNew, NodeNULL, tipsSkip)
};
SCREEN(FightHeroInfo_RuneChoose)

void GameMainScene::enterFightHeroInfo_RuneChoose(int64_t hero, int slot) {
    if (auto* s = showLocked<FightHeroInfo_RuneChoose>(1)) s->show(hero, slot);
}

// ---- Drawing

Runes FightHeroInfo_RuneChoose::candidates() const {
    Runes found = withWorn_ ? allRunes() : freeRunes();
    // With worn runes included, the list also holds the one already in this slot, which can't
    // replace itself. For an empty slot runeIn gives null, which matches no entry.
    std::erase(found, runeIn(hero_.uuid, slot_));
    return found;
}

// Runs on opening and again after toggleWorn, so it drops the earlier choice, while withWorn_
// survives.
void FightHeroInfo_RuneChoose::show(int64_t hero, int slot) {
    hero_ = hero;
    slot_ = slot;
    chosen_ = 0;
    tipsSkip->setVisible(withWorn_);
    if (!hero_) return;

    const Runes offered = candidates();
    int64_t firstThatFits = 0;
    cells_.clear();
    const auto fill = [&](FightHeroInfo_RuneChooseCCB& cell, const FuWen* rune) {
        const bool fits = fitsHero(*rune, hero, slot);
        // The runes come sorted with the best grade first, so the first that fits is also the
        // best. With grades 5, 4 and 3, of which only the 5 doesn't fit, the 4 is chosen.
        if (fits && !firstThatFits) firstThatFits = rune->info.uuid;
        cell.setData(*rune, fits, {this, &Self::choose});
        cells_.emplace_back(&cell);
    };
    fillList<FightHeroInfo_RuneChooseCCB>(*list, offered, fill, {.flow = Flow::Grid, .columns = 4});
    NodeNULL->setVisible(offered.empty());
    // Comes after the filling, which finds the rune and collects the cells to be marked. If
    // nothing fits it passes 0, and the dialog shows no candidate.
    choose(firstThatFits);
}

// For an empty slot the candidate stands in the first panel, else beside the rune that he would replace.
void FightHeroInfo_RuneChoose::choose(int64_t uuid) {
    chosen_ = uuid;
    if (!hero_) return;
    for (const auto& cell : cells_) cell->markIf(uuid);
    // `filled` goes by the uuid in the hero's data, `first` by the bag. If the bag lacks that
    // rune, the slot still counts as filled but NodeNow stays hidden.
    const bool filled = runes::wornIn(hero_.get()->info, slot_) != 0;
    const FuWen *candidate = runeOf(uuid), *first = filled ? runeIn(hero_.uuid, slot_) : candidate;
    title1->setVisible(filled);
    NodeChange->setVisible(filled);
    title2->setVisible(!filled);
    NodeON->setVisible(!filled);
    ONBtn->setEnabled(candidate);
    NodeNow->setVisible(first);
    NodeNew->setVisible(filled && candidate);
    if (first) first_.show(first->info.itemId);
    if (candidate) second_.show(candidate->info.itemId);
}

// ---- Taps

void FightHeroInfo_RuneChoose::putOn() {
    // Looked up again at the tap, because the uuid may be 0 or the rune may have left the bag
    // since it was chosen.
    if (runeOf(chosen_)) askToWear(*this, hero_.uuid, chosen_, slot_);
}

void FightHeroInfo_RuneChoose::toggleWorn() {
    // Must flip before show(), whose call of candidates() reads it.
    withWorn_ = !withWorn_;
    startListsAnew(*list);
    show(hero_.uuid, slot_);
}

void FightHeroInfo_RuneChoose::winRunes() {
    constexpr int withNewEnemies = 1;
    if (buildingOpen(Building::Contest)) mainScene().enterPvpContest(withNewEnemies);
}
