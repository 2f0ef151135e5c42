// Explorations: one slot for each row of the table. A hero is chosen, sets out, and comes back with finds.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ExplorationRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/UserDefaults.h"
#include "stage/SecondTap.h"

using exploration::SlotState;

// The slot itself. Its state follows from the model, so each change only draws it anew.
class FindChooseCCB : public Screen<FindChooseCCB> {
public:
    // Both collect buttons end in the same method: the last argument reaches collect as paid, 0
    // from BtnGet and 1 from BtnGet2.
    static void describe(Spec& s) {
        s.click("OnAddBtnClick", &Self::chooseHero, "add_btn")
            .click("OnChangeBtnClickClick", &Self::chooseHero)
            .click("BtnGoClick", &Self::BtnGoClick, "BtnGo")
            .click("BtnGetClick", &Self::collect, "BtnGet", false)
            .click("BtnGet2Click", &Self::collect, "BtnGet2", true);
    }
    void setData(const ExploreTableData&);
    void refresh();
    void pointAtTheFirstStep();
    void pointAtTheStart();    // once on this device

private:
    void loaded() override { bar = gauge(*spBar, Grow::Right); }
    void showTitle();
    void showReward();
    void showTime();
    void chooseHero();
    void BtnGoClick();
    void collect(int paid);

    // Null until setData; refresh, the timer and the taps read through it, so setData must come
    // before them.
    const ExploreTableData* row = nullptr;    // rows live as long as the program
    Gauge bar;
    BIND(BitmapLabel, title)
    BIND(MenuItemImage, BtnGet, BtnGet2, BtnGo, add_btn)
    BIND(Node, NodeBefore, NodeDoing, NodeDone, NodeEnough, NodeLock, hero_node1, hero_node2)
    BIND(Label, lblCost, unlock_txt, lblProgress)
    BIND(Sprite, spBar)
    BoundList<CommItemCCB> items{*this, "item%d", 1, 3};
};
SCREEN(FindChooseCCB)

// A row of the list: the slot in its landscape, which is grey while it is locked.
class FindChoose : public Screen<FindChoose> {
public:
    void setData(const ExploreTableData&);
    BIND(FindChooseCCB, CCB1)

private:
    BIND(Sprite, BgOpen1, BgClose1)
};
SCREEN(FindChoose)

class FindChooseLayer : public Screen<FindChooseLayer> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::started)
            .reply(&Self::collected)
            .hear(explorerChosen, &Self::heroChosen);
    }
    void setData();

private:
    void backBtnClick() { mainScene().enterPveLayer(false); }
    void refreshSlot(int slot);
    void heroChosen(int slot);
    void showFirstStep();
    void started(const STRUCT_NCS_ROLE_EXPOLRE_START_RTN&);
    void collected(const STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN&);

    // By exploration id. The cells belong to the list, so an entry is weak and reads as null once
    // its cell is gone.
    std::map<int, Weak<FindChoose>> slots;
    BIND(NewScrollViewV2, svContent)
};
SCREEN(FindChooseLayer)

void GameMainScene::enterFindChooseLayer() {
    if (auto* s = page<FindChooseLayer>()) {
        s->setVisible(true);
        s->setData();
    }
}

// ---- How it draws itself

void FindChooseLayer::setData() {
    stage::skipSecondTap();    // "Double" may lie where he came from
    // Comes before the cells are built, as each one draws the state that the model gives at that
    // moment.
    exploration::forgetLostHeroes();
    svContent->clearItem();
    for (const auto [id, row] : ExploreTableData::dataMap) {
        FindChoose& slot = addCell<FindChoose>(*svContent);
        slot.setData(*row);
        slots[id] = &slot;
    }
    svContent->align({});
    showIntroductionOnce("FindChooseLayerIntrPic", "newHandUI/instruction/intrPic_find1.png", {this, &Self::showFirstStep});
}

void FindChooseLayer::showFirstStep() {
    // The map is ordered by id, so this is the slot with the lowest one. With no slots, or if the
    // cell has gone, nothing is pointed at.
    if (FindChoose* first = slots.empty() ? nullptr : slots.begin()->second.get()) first->CCB1->pointAtTheFirstStep();
}

void FindChoose::setData(const ExploreTableData& row) {
    const bool open = exploration::isOpen(row);
    for (const auto* ground : {&BgOpen1, &BgClose1}) {
        (*ground)->initWithFile(row.picture);
        (*ground)->setAnchorPoint({0.5f, 0});
    }
    BgClose1->setGrey(true);
    BgOpen1->setVisible(open);
    BgClose1->setVisible(!open);
    CCB1->setData(row);
}

void FindChooseCCB::setData(const ExploreTableData& of) {
    row = &of;
    showTitle();
    refresh();
}

// Its place among the campaigns of its chapter.
static int placeInChapter(const PveCampaignTableData& campaign) {
    // Counts the campaigns of the same chapter up to and including this one, so the first gets 1,
    // not 0. With ids 31, 32 and 35 in a chapter, campaign 35 has place 3. It rests on the ids
    // rising in the order in which the chapter is numbered.
    return int(std::ranges::count_if(PveCampaignTableData::dataMap, [&](const auto& other) {
        return other.second->chapterId == campaign.chapterId && other.first <= campaign.id;
    }));
}

void FindChooseCCB::showTitle() {
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(row->campaignId);
    if (!campaign) return;
    constexpr int namedChapters = 10;
    const int chapter = campaign->chapterId, place = placeInChapter(*campaign);
    // Only chapters 1 to 10 have a name to look up, CH_1 to CH_10. Chapter 11 gets an empty name,
    // and its title has only the place.
    const bool named = chapter >= 1 && chapter <= namedChapters;
    title->setString(textOf("FINDCHOOSE_TITLE", named ? textOf(format("CH_%d", chapter)) : "", place));
    // Gates count from 0, so size - 1 is the last one: of 8 gates, gate 7 is asked about. Once it
    // is passed the text names the needed level, before that the campaign.
    const bool won = Role::self()->isPassTheGampaignGate(campaign->id, int(campaign->gates.size()) - 1, false);
    unlock_txt->setString(won ? textOf("PVP_BUTTON_OPEN_BY_LEVEL", row->needLevel) : textOf("UNLOCK_CQ", campaign->name));
}

static void showHero(Node& holder, int heroId) {
    // The lookup may give another id, whose figure is then drawn instead; 0 means there is none,
    // and the hero's own id is used.
    const int before = RoleAssist::getSSSRGodHeroIdByURGodHeroId(heroId);
    showRoleSpineByHeadId(&holder, &holder, before ? before : heroId);
}

void FindChooseCCB::refresh() {
    const SlotState state = exploration::stateOf(*row);
    const std::pair<Node*, SlotState> views[] = {{&*NodeLock, SlotState::Lock},
                                                 {&*NodeBefore, SlotState::Before},
                                                 {&*NodeEnough, SlotState::Enough},
                                                 {&*NodeDoing, SlotState::Doing},
                                                 {&*NodeDone, SlotState::Done}};
    for (const auto& [view, of] : views) view->setVisible(state == of);
    showReward();
    // Stopped whatever the state is, so that a slot whose hero is back doesn't go on ticking, and
    // one that is still Doing starts its timer afresh below.
    stop(&Self::showTime);
    if (state == SlotState::Enough) showHero(*hero_node1, exploration::heroOf(row->id));
    if (state == SlotState::Doing) {
        showHero(*hero_node2, exploration::heroOf(row->id));
        showTime();
        every(1, &Self::showTime);
    }
    if (state == SlotState::Done) lblCost->setString("%d", row->paidCollectCost);
}

void FindChooseCCB::pointAtTheFirstStep() {
    if (add_btn->isShown()) pointAt(*add_btn);
}

void FindChooseCCB::pointAtTheStart() {
    constexpr const char* seen = "FindChooseLayerIntrPic2";
    // The flag is written only when BtnGo is really pointed at. If the button is hidden, the hint
    // is kept for a later choice.
    if (!BtnGo->isShown() || userDefaults().getBool(seen)) return;
    userDefaults().setBool(seen, true);
    pointAt(*BtnGo);
}

// What always comes: a find that needs luck isn't promised.
void FindChooseCCB::showReward() {
    // The chosen hero's tokens come first, so the cells change with the choice. If the table has
    // no such hero, only the drops remain.
    std::vector<RewardItem> finds;
    if (const HeroTableData* hero = HeroTableData::getById(exploration::heroOf(row->id)))
        finds.push_back({.kind = uint8_t(int(DropKind::Item)), .id = hero->tokenItem, .count = hero->tokenCount});
    // Among the drops a chance of 0 or less marks a certain find: with chances 0, 25 and 0 in a
    // group, the first and the third are listed.
    if (const DropTableData* drop = DropTableData::getById(row->dropId))
        for (const auto& group : drop->groups)
            for (const DROPITEM& find : group)
                if (find.chance <= 0) finds.push_back({.kind = uint8_t(find.type), .id = find.id, .count = find.count});
    showInCells(items, finds);
}

void FindChooseCCB::showTime() {
    const int64_t left = exploration::endOf(row->id) - int64_t(TimeOffSetManager::getServerUTCSecond());
    // Time is up: refresh stops the timer and draws the state which the model now gives.
    if (left < 1) return refresh();
    // Hours, minutes and seconds: 3725 left gives 1, 2 and 5.
    lblProgress->setString(textOf("SIEGELORD_CITY_LIUKOU", left / 3600, left / 60 % 60, left % 60));
    // The bar runs down: with 900 of 3600 seconds left, a quarter remains.
    bar.set(left, row->duration);
}

// ---- What each tap does

void FindChooseCCB::chooseHero() { mainScene().enterFindSelectLayer(row->id); }

void FindChooseCCB::BtnGoClick() {
    const int hero = exploration::heroOf(row->id);
    // A hero who is already away is turned down here, and nothing is sent.
    if (exploration::isAway(hero)) toast("FINDCHOOSE_DUPLICATE_HERO");
    else request(STRUCT_NCS_ROLE_EXPOLRE_START{row->id, {hero}}, {.wait = true, .once = true});
}

void FindChooseCCB::collect(int paid) {
    // The free way asks for no ingots. If he is to pay and hasn't enough, nothing is sent.
    if (paid && !holds(RV_YUANBAO, row->paidCollectCost, "FAMILY_JINBI_BUZU")) return;
    request(STRUCT_NCS_ROLE_EXPOLRE_GETGIFT{row->id, paid != 0}, {.wait = true, .once = true});
}

// ---- What each reply does

void FindChooseLayer::refreshSlot(int slot) {
    if (FindChoose* shown = slots[slot].get()) shown->CCB1->refresh();
}

void FindChooseLayer::heroChosen(int slot) {
    // The redraw comes first, since it decides whether BtnGo is shown, and pointAtTheStart does
    // nothing while it is hidden.
    refreshSlot(slot);
    if (FindChoose* shown = slots[slot].get()) shown->CCB1->pointAtTheStart();
}

void FindChooseLayer::started(const STRUCT_NCS_ROLE_EXPOLRE_START_RTN& r) {
    // The redraw reads the model, so setOut must have stored the new trip by then.
    if (passed(r.result, {otherwise("OPERATION_FAILED")})) refreshSlot(r.exploreId);
}

void FindChooseLayer::collected(const STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    refreshSlot(r.exploreId);
    mainScene().enterGiftBagPrompt(r.rewards, 0, r.promptFlag);
}

static void setOut(const STRUCT_NCS_ROLE_EXPOLRE_START_RTN& r) {
    // A refused start, or an id that the table lacks, leaves the model untouched.
    const ExploreTableData* row = r.result == 0 ? ExploreTableData::getById(r.exploreId) : nullptr;
    if (!row) return;
    ExpoloreData& trip = role<RoleLevy>().explorations[row->id];
    // The end is worked out here, from the moment the reply is handled: at 1000 by the server's
    // clock, a duration of 3600 gives 4600.
    trip.endTime = int32_t(TimeOffSetManager::getServerUTCSecond()) + row->duration;
    trip.stateFlag = true;
}
static void cameBack(const STRUCT_NCS_ROLE_EXPOLRE_GETGIFT_RTN& r) {
    if (r.result != 0) return;
    ExpoloreData& trip = role<RoleLevy>().explorations[r.exploreId];
    // Only the time and the flag are reset; the rest of the entry stays as it is.
    trip.endTime = 0;
    trip.stateFlag = false;
}
// Stands at file level, not in the page, so the model follows both replies whether or not the page
// is open.
static const ModelRows stored{setOut, cameBack};
