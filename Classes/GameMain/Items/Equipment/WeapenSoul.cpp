// The soul of equipment: four kinds with two parts each, and the list of a part's levels. The server opens it.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Equipment/equipment.h"
#include "Classes/GameMain/Items/SuitPromotion/SuitLights.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/EquipSoul.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/equipment.h"

namespace {

constexpr int partsOfKind = 2;    // a part's index is its kind x 2, plus 0 or 1

std::string titleOf(int index) { return textOf(format("SHENZHUANG_TITLE_%d", index + 1)); }
std::string soulLevelText(int level) { return textOr("SOUL_LEVEL_FORMAT", "等级%d", level); }

// The first part counts finer pieces from its fourth level on, and again from its eighth.
std::string infoOf(int index, int level) {
    // Index 2 is the first part of kind 1: its text has number 3 below level 4, 30 from level 4
    // and 300 from level 8. Index 3 is a second part and keeps number 4 at every level.
    const int factor = index % partsOfKind != 0 || level < 4 ? 1 : level < 8 ? 10 : 100;
    return textOf(format("SHENZHUANG_INFO_%d", (index + 1) * factor));
}

// The pictures of what a part raises.
struct SoulSigns {
    // The order counts twice: the braces that build these signs list their nodes in it, and show
    // numbers the attributes by it.
    Bound<Node> armor, attack, hp, speed;

    // Attributes count from 1, so 3 leaves only hp visible. A number outside 1 to 4 hides all
    // four.
    void show(int attribute) const {
        int own = 0;
        for (const Bound<Node>* sign : {&armor, &attack, &hp, &speed}) (*sign)->setVisible(++own == attribute);
    }
};

}    // namespace

// ---- The levels of a part

class WaponSoulPreviewCCB : public Screen<WaponSoulPreviewCCB> {
public:
    void SetData(int index, const EquipSoulTableData& row, bool current) {
        spMyBG->setVisible(current);
        now_Wapon->setString(titleOf(index));
        now_lv->setString(soulLevelText(row.level));
        signs_.show(row.attribute);
        now_attribute->setString("%d", row.value);
    }

private:
    SoulSigns signs_{{*this, "defend"}, {*this, "attact"}, {*this, "HP"}, {*this, "speed"}};
    BIND(Node, spMyBG)
    BIND(Label, now_Wapon, now_lv, now_attribute)
};
SCREEN(WaponSoulPreviewCCB)

class WaponSoulPreview : public Screen<WaponSoulPreview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::dismiss); }

    // Public, because the scene's method below fills it directly.
    BIND(NewScrollViewV2, RedPacketList)

private:
    void loaded() override { setOperatorState(); }
};
SCREEN(WaponSoulPreview)

void GameMainScene::OpenWeaponSoulPrewiew(int index, int level) {
    // An index that belongs to no part opens nothing.
    auto* s = index >= 0 && index < soulKinds * partsOfKind ? pop<WaponSoulPreview>(1, 130) : nullptr;
    if (!s) return;
    std::vector<const EquipSoulTableData*> rows;
    // The index is taken apart again to find its rows: 5 means slot 2 and part 1. The rows are
    // listed in the order in which the table's map yields them.
    for (auto [id, row] : EquipSoulTableData::dataMap)
        if (row->slot == index / partsOfKind && row->part == index % partsOfKind) rows.push_back(row);
    fillList<WaponSoulPreviewCCB>(*s->RedPacketList, rows,
                                  [=](auto& cell, const auto* row) { cell.SetData(index, *row, row->level == level); });
    s->setVisible(true);
}

struct WeaponSoulHelp : Help<WeaponSoulHelp> {};
SCREEN(WeaponSoulHelp)

void GameMainScene::OpenWeaponSoulHelp() {
    if (auto* s = pop<WeaponSoulHelp>(1, 131)) s->setVisible(true);
}

// ---- A part

class WeapenSoulCCB : public Screen<WeapenSoulCCB> {
public:
    static void describe(Spec& s) { s.click("PreviewBtn", &Self::showLevels); }
    void setData(int index, const SoulPart&);

private:
    void loaded() override { bar_ = gauge(*expProgressSprite, Grow::Right); }
    void showLevels() { mainScene().OpenWeaponSoulPrewiew(index_, level_); }

    int index_ = 0, level_ = 0;
    Gauge bar_;
    SoulSigns signs_{{*this, "EXdefend"}, {*this, "EXattact"}, {*this, "EXHP"}, {*this, "EXspeed"}};
    SoulSigns nextSigns_{{*this, "defend"}, {*this, "attact"}, {*this, "HP"}, {*this, "speed"}};
    BIND(Node, NodeNext, spTop)
    BIND(Sprite, expProgressSprite)
    BIND(Label, WeaponName, Weapeninfo, WeapenLevel, WeapenLevelNext, WeapenPropertyCur, WeapenPropertyNext, WeapenNum)
};
SCREEN(WeapenSoulCCB)

void WeapenSoulCCB::setData(int index, const SoulPart& part) {
    // Kept for the preview button, which opens the levels of this part and has the present one
    // marked.
    index_ = index;
    level_ = part.level;
    WeaponName->setString(titleOf(index));
    Weapeninfo->setString(infoOf(index, part.level));
    spTop->setVisible(index % partsOfKind != 0);
    WeapenLevel->setString(soulLevelText(part.level));
    WeapenPropertyCur->setString("%d", part.value);
    signs_.show(part.attribute);

    // A part that can't rise any further has no next level above its own. Its NodeNext is hidden,
    // and the bar is simply filled as 1 of 1 whatever the progress says.
    const bool grows = part.level < part.nextLevel;
    NodeNext->setVisible(grows);
    WeapenLevelNext->setString(soulLevelText(part.nextLevel));
    WeapenPropertyNext->setString("%d", part.nextValue);
    // A level changes the value, not the attribute, so both rows of signs show the same one.
    nextSigns_.show(part.attribute);
    if (grows) bar_.set(part.progress, part.need);
    else bar_.set(1, 1);
    // At the last level the count stays as long as progress falls short of the need: 30 of 50
    // still reads 30/50, while 50 of 50 gives way to the closing text.
    const bool counts = grows || part.progress < part.need;
    WeapenNum->setString(counts ? format("%d/%d", part.progress, part.need) : textOf("SHENZHUANG_OVER_LEVEL"));
}

// ---- One of the four suits whose pieces count

class WeapenSoulDetail : public Screen<WeapenSoulDetail> {
public:
    void showPiece(int kind, int suit);
    void PlayBlink();
    void PlayBlinkEnd();
    void SetEffects(int suit);

private:
    SuitLights lights_{{*this, "frontEffect"}, {*this, "backEffect"}};
    BIND(Sprite, WeaponImage)
    BIND(Node, effectfront, effectback)
    Bound<Node> plates_[4] = {{*this, "spBazhe"}, {*this, "spQinlong"}, {*this, "spGuimou"}, {*this, "spLiuyun"}};
};
SCREEN(WeapenSoulDetail)

// An id of theirs begins with the slot, counted from 1.
void WeapenSoulDetail::showPiece(int kind, int suit) {
    // Kind 0 with suit 0 gives 114003, and kind 3 with suit 2 gives 424003. An id without a row
    // leaves the former picture in place.
    static constexpr int endings[] = {14003, 15003, 24003, 25003};
    if (const EquipTableData* row = EquipTableData::getById((kind + 1) * 100000 + endings[suit]))
        WeaponImage->initWithFile(row->icon);
}

// Puts the suit's own lights out while the sparks run. They loop until PlayBlinkEnd takes them
// away, so each call needs one, either directly or through SetEffects.
void WeapenSoulDetail::PlayBlink() {
    constexpr int sparksBefore = 100002, sparksBehind = 100003;
    lights_.show(SuitLight::None);
    loopIn(*effectfront, sparksBefore);
    loopIn(*effectback, sparksBehind);
}

// Empties both nodes entirely, so nothing that should last may be placed under them.
void WeapenSoulDetail::PlayBlinkEnd() {
    effectfront->removeAllChildren();
    effectback->removeAllChildren();
}

void WeapenSoulDetail::SetEffects(int suit) {
    static constexpr SuitLight lights[] = {SuitLight::Gold, SuitLight::Red, SuitLight::Gold, SuitLight::Blue};
    // Sparks may still be running if the opening was broken off, by a refusal or by a change to a
    // kind already opened, so they are cleared before the lights come on.
    PlayBlinkEnd();
    lights_.show(lights[suit]);
    lights_.play();
    for (int i = 0; i < std::ssize(plates_); ++i) plates_[i]->setVisible(i == suit);
}

// ---- The screen

class WeapenSoul : public Screen<WeapenSoul> {
public:
    static void describe(Spec& s) {
        // The last argument is the kind that the tab hands to chooseKind; it has to match the
        // order of isNew_.
        s.click("BagWeapon", &Self::chooseKind, "WeaponSKBtn", 0)
            .click("BagStuff", &Self::chooseKind, "WeaponSBBtn", 1)
            .click("BagStone", &Self::chooseKind, "WeaponSJBtn", 2)
            .click("BagPieceBtnClick", &Self::chooseKind, "WeaponSXBtn", 3)
            .click("menuCallbackBack", &Self::leave)
            .click("menuCallbackHelp", &Self::help, "WenpenSoulHelp")
            .reply(&Self::opened)
            .timelines("moren", "light", "word");
    }
    void createItems(const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT&);

private:
    // The entries of the reply are found through soulEntryOf, not by the kind itself, so souls_
    // shouldn't be indexed with kind_ directly.
    std::array<SoulPart, 2> parts() const { return partsOf(souls_.souls[soulEntryOf(kind_)]); }
    void showKind(int);
    void showSparks();
    void showWord();
    void showTitleWords();
    void showMoren();
    void chooseKind(int);
    void leave() { calls::returnToLineUp(); }
    void help() { mainScene().OpenWeaponSoulHelp(); }
    void opened(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS&);

    // A copy of the reply that opened the screen. Changing the tab reads from it and asks the
    // server for no new levels.
    STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT souls_;
    int kind_ = 0;
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, WeapenSoulItems)
    BIND(Node, effect)
    Bound<Node> isNew_[soulKinds] = {
        {*this, "WeaponSKTip"}, {*this, "WeaponSBTip"}, {*this, "WeaponSJTip"}, {*this, "WeaponSXTip"}};
    Bound<WeapenSoulDetail> suits_[4] = {{*this, "wapen1"}, {*this, "wapon2"}, {*this, "wapon3"}, {*this, "wapon4"}};
};
SCREEN(WeapenSoul)

void GameMainScene::enterWeaponSoulLayer(const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT& souls) {
    // Both conditions are tested before the page is made, so a failed reply or too low a level
    // leaves the present page standing.
    if (souls.result != 0 || !levelFrom(soulFromLevel, nullptr)) return;
    if (auto* s = page<WeapenSoul>()) {
        setCurrentLayerState(Page::WeaponSoul);
        showBar(true);
        s->setVisible(true);
        s->createItems(souls);
    }
}

void WeapenSoul::createItems(const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT& souls) {
    souls_ = souls;
    for (int kind = 0; kind < soulKinds; ++kind) isNew_[kind]->setVisible(!Hero::isTipsOpened(kind));
    biaoqian->defaultSelect(0, false);
    // Called directly, because chooseKind would ignore kind 0 while kind_ is still 0.
    showKind(0);
}

// Shows the pieces of the four suits and the two parts of a kind. A kind already opened goes
// straight to its resting look; any other starts its celebration and reports the opening to the
// server.
void WeapenSoul::showKind(int kind) {
    kind_ = kind;
    isNew_[kind]->setVisible(false);
    for (int suit = 0; suit < std::ssize(suits_); ++suit) suits_[suit]->showPiece(kind, suit);
    // Runs on from row to row, which is why the lambda takes it by reference: kind 2 gives its two
    // parts the indices 4 and 5.
    int index = kind * partsOfKind;
    fillList<WeapenSoulCCB>(*WeapenSoulItems, parts(),
                            [&](WeapenSoulCCB& row, const SoulPart& part) { row.setData(index++, part); });
    if (Hero::isTipsOpened(kind)) {
        showMoren();
        return;
    }
    // The sparks don't wait for the server's answer. If it refuses, opened cuts them short.
    showSparks();
    request(STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS{kind}, {.wait = true});
}

// The first opening of a kind is these three steps.
void WeapenSoul::showSparks() {
    effect->setVisible(false);
    for (const auto& suit : suits_) suit->PlayBlink();
    // Each step hands the next one to its timeline as the callback, so the chain goes on only when
    // a timeline has run out. The effect node stays hidden until the second step.
    runTimeline(*this, "light", {this, &Self::showWord});
}

void WeapenSoul::showWord() {
    for (const auto& suit : suits_) suit->PlayBlinkEnd();
    effect->setVisible(true);
    runTimeline(*this, "word", {this, &Self::showTitleWords});
}

void WeapenSoul::showTitleWords() {
    // Kind 3 starts at 6, so its two parts are announced as 6 and 7. The kind is read only now, at
    // the end of the timelines, and is the one on display.
    uint8_t index = uint8_t(kind_ * partsOfKind);
    for (const SoulPart& part : parts()) mainScene().showWeaponSoulWords({index++, 0, part.level});
    showMoren();
}

// The resting look, where each path ends: a kind opened before, a finished celebration, and a
// refusal. It hides the effect and clears the sparks itself, so it can follow any of the steps.
void WeapenSoul::showMoren() {
    effect->setVisible(false);
    for (int suit = 0; suit < std::ssize(suits_); ++suit) suits_[suit]->SetEffects(suit);
    runTimeline(*this, "moren");
}

void WeapenSoul::chooseKind(int kind) {
    // A second tap on the present tab does nothing, so it can't restart the celebration or send
    // the request again.
    if (kind != kind_) showKind(kind);
}

// The model has the flags by now. A kind that stays closed isn't celebrated.
void WeapenSoul::opened(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS& r) {
    // On success the timelines are left alone, as they reach showMoren by themselves; only the
    // role's layer has to catch up.
    if (r.result == 0) mainScene().RefreshRoleInfoLayer();
    else showMoren();
}

// ---- What the server says unasked

static void showSouls(const STRUCT_NCS_ROLE_OPEN_SOULOFEQUIPMENT& r) {
    // Comes first, so the waiting layer goes away even when the reply then opens no screen.
    mainScene().hideWaittingLayer();
    mainScene().enterWeaponSoulLayer(r);
}
static void ignoreChange(const STRUCT_NCS_ROLE_EQUIPSOUL_CHANGE&) {}
static void showOpenKinds(const STRUCT_NCS_ROLE_EQUIPSOUL_OPENUI&) { mainScene().RefreshRoleInfoLayer(); }
static const SceneRows shown{showSouls, ignoreChange, showOpenKinds};
