// Around the oracle's board: the hero to ask for, the log and the help.
#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Draws/Divination/divination.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"

// ================================================================ The hero

class Activity_HeroDivineChooseHero : public Screen<Activity_HeroDivineChooseHero, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        // The slot is also the id of a row in BuGuaCardTableData. The numbered buttons take 1 to
        // 13 and the three named ones 14 to 16, which has to match the count in SetHeroData.
        s.clickEach("menuCallbackHero%d", 1, 13, &Self::setChoose)
            .click("WCClick", &Self::setChoose, "WC", 14)
            .click("YLClick", &Self::setChoose, "YL", 15)
            .click("DAClick", &Self::setChoose, "DA", 16)
            .click("sureBtn", &Self::sureBtn)
            .click("closeClick", &Self::closeClick);
    }
    void SetHeroData();

private:
    void loaded() override { setOperatorState(); }
    void setHero(int slot, MenuItemImage& button);
    void setChoose(int slot);
    void sureBtn();
    void closeClick();

    int before_ = 0;    // for whom he had asked
    BIND(Label, lblReduce)
    BoundList<MenuItemImage> miHero{*this, "miHero%d", 1, 13};
    BIND(MenuItemImage, WC, YL, DA)
    BoundList<Node> spChooese{*this, "spChooese%d", 1, 16};
};
SCREEN(Activity_HeroDivineChooseHero)

void GameMainScene::enterActivity_HeroDivineChooseCCB() {
    if (auto* s = pop<Activity_HeroDivineChooseHero>(1, 1065)) {
        s->SetHeroData();
        s->setVisible(true);
    }
}

void Activity_HeroDivineChooseHero::SetHeroData() {
    // Has to be kept before the buttons are set up: setHero can call setChoose, which writes
    // divineHeroId.
    before_ = role<RoleDrawEvents>().divineHeroId;
    lblReduce->setVisible(false);
    // All marks and the note are cleared first, because setHero below may set them for the hero
    // already chosen.
    for (const auto& mark : spChooese) mark->setVisible(false);
    int slot = 0;
    for (const auto& button : miHero) setHero(++slot, *button);
    // Goes on counting from 13, so WC, YL and DA get 14, 15 and 16 just as in describe.
    for (const auto* button : {&WC, &YL, &DA}) setHero(++slot, **button);
}

void Activity_HeroDivineChooseHero::setHero(int slot, MenuItemImage& button) {
    const BuGuaCardTableData* row = BuGuaCardTableData::getById(slot);
    const HeroTableData* hero = row ? HeroTableData::getById(row->hero) : nullptr;
    // A slot without a row, or whose row names an unknown hero, is hidden and so cannot be tapped.
    button.setVisible(hero);
    if (!hero) return;
    // When the picture cannot be loaded, the button keeps the image it has.
    if (Sprite* picture = Sprite::create(hero->picture)) button.setNormalImage(picture);
    // Selects the current hero as a tap would, so the mark and the note are there when the dialog
    // opens.
    if (hero == divination::hero()) setChoose(slot);
}

// The tap alone changes for whom the player asks.
void Activity_HeroDivineChooseHero::setChoose(int slot) {
    // Slots count from 1 and the marks from 0, so slot 14 lights mark 13 and puts out all others.
    for (int i = 0; i < spChooese.size(); ++i) spChooese[i]->setVisible(i == slot - 1);
    const BuGuaCardTableData* row = BuGuaCardTableData::getById(slot);
    if (!row) return;
    lblReduce->setVisible(true);
    lblReduce->setString(row->note);
    role<RoleDrawEvents>().divineHeroId = row->hero;
}

void Activity_HeroDivineChooseHero::sureBtn() {
    if (!divination::stillRuns()) return;
    const int hero = role<RoleDrawEvents>().divineHeroId;
    // Zero means that no hero is chosen; the dialog then stays open for a choice.
    if (hero == 0) return toast("BUGUA_PLEASE_CHOOSEHERO");
    dismiss();
    // Sent through the main scene, because this dialog has just been dismissed.
    mainScene().request(STRUCT_NCS_ACTIVITY_BUGUA_CHOOSEHERO{hero}, {.wait = true, .once = true});
}

// The cards that were dealt stay, and so does their hero.
void Activity_HeroDivineChooseHero::closeClick() {
    // setChoose has already written each tapped hero into the role, so closing has to put the old
    // one back.
    role<RoleDrawEvents>().divineHeroId = before_;
    dismiss();
}

// ================================================================ The log

class Activity_HeroDivineLogInfo : public Screen<Activity_HeroDivineLogInfo> {
public:
    void setData(const BuguaItemLog&);

private:
    BIND(Label, shiqu, shiquName)
};
SCREEN(Activity_HeroDivineLogInfo)

class Activity_HeroDivineLog : public Screen<Activity_HeroDivineLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn"); }
    void setLog(const STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES& r) {
        fillDatedList<Activity_HeroDivineLogInfo>(*svLog, r.entries, &Activity_HeroDivineLogInfo::setData);
        // An empty log shows this node in place of the list.
        nothing->setVisible(r.entries.empty());
    }

private:
    void loaded() override { setOperatorState(); }

    BIND(NewScrollViewV2, svLog)
    BIND(Node, nothing)
};
SCREEN(Activity_HeroDivineLog)

void GameMainScene::enterActivity_HeroDivineLog(const STRUCT_NCS_ACTIVITY_BUGUA_LOG_RES& reply) {
    if (auto* s = pop<Activity_HeroDivineLog>(1, 1066)) {
        s->setLog(reply);
        s->setVisible(true);
    }
}

void Activity_HeroDivineLogInfo::setData(const BuguaItemLog& entry) {
    constexpr int doubling = 4;    // the colour of this quality
    const HeroTableData* hero = HeroTableData::getById(entry.heroId);
    const ItemTableData* item = divination::itemOfCard(entry.itemId);
    // Id 0 is valid without an item, as it means a doubling card. An unknown hero, or any other id
    // without an item, leaves both labels untouched.
    if (!hero || (!item && entry.itemId != 0)) return;
    shiqu->setString(textOf("BUGUA_OPENCARD_LONG", hero->name));
    // An item with a count of 3 reads as its name and x3, while a doubling card has a fixed text
    // and no count.
    shiquName->setString(item ? format("%s x%d", item->name, entry.count) : textOf("BUGUA_OPENCARD_SHUANGBEI"));
    shiquName->setColor(getItemColorByQuality(item ? item->quality : doubling));
}

// ================================================================ The help

struct Activity_HeroDivineHelp : Help<Activity_HeroDivineHelp> {};
SCREEN(Activity_HeroDivineHelp)

void GameMainScene::enterActivity_HeroDivineHelp() {
    if (auto* s = pop<Activity_HeroDivineHelp>(1, 1066)) s->setVisible(true);
}
