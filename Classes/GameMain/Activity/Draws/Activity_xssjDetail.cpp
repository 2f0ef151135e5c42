// Three heroes who can be drawn for a limited time. Each draw brings points, and the points a place among all players.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Activity/Draws/timeHero.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/TimeHeroRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"
#include "stage/SecondTap.h"

using State = STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE;
using recruiting::ten;

class ActivityxssjRankCCB : public Screen<ActivityxssjRankCCB> {
public:
    // The position is given by the caller, who counts the rows.
    void setData(int position, const TimeHeroScoreInfo& player) {
        paiming->setString("%d", position);
        mingzi->setString(player.name);
        jifen->setString("%d", player.score);
    }

private:
    BIND(Label, paiming, mingzi, jifen)
};
SCREEN(ActivityxssjRankCCB)

class Activity_xssjDetail : public Screen<Activity_xssjDetail> {
public:
    // The numbers after showHero are places in the event's hero list, from 0, and those after
    // callAnew are how many heroes to draw. A changed role refreshes the ticket counts, and a
    // changed event may lead to a fresh state through noticed.
    static void describe(Spec& s) {
        s.click("menuCallbackPayRecruit", &Self::callAnew, {}, 1)
            .click("Recruit_10", &Self::callAnew, {}, ten)
            .click("HeroDetail", &Self::showHero, {}, 0)
            .click("HeroDetail1", &Self::showHero, {}, 1)
            .click("HeroDetail2", &Self::showHero, {}, 2)
            .click("Btn_help", &Self::showHelp)
            .click("Btn_XYB", &Self::askForWins)
            .click("Btn_JFB", &Self::showGifts)
            .click("RankRewardPreview", &Self::showRankRewards)
            .click("OnReachBtnClick", &Self::showGoals)
            .click("backBtnClick", &Self::leave)
            .reply(&Self::drawn)
            .reply(&Self::drawnTen)
            .reply(&Self::winsCame)
            .hear(roleChanged, &Self::updateCost)
            .hear(heroGoalsLeft, &Self::goalsSeen)
            .hear(eventChanged, &Self::noticed)
            .dot("tips", &timeHero::giftWaits)
            .dot("tips_standard", &Self::goalWaits);
    }
    void initData(const State&);

private:
    // The widgets of one hero. Place i takes its picture and its hero id from entry i of the
    // event's two lists.
    struct Featured {
        Bound<Sprite> picture, job;
        Bound<Label> name;
    };

    static bool goalWaits() { return Role::self()->isStandardLayerRedPoint(); }
    void showFeatured(const ActivityTableData&);
    void updateCost();
    // Runs when the goals page is left. showGoals has stored its mark by then, so the dots are
    // worked out again.
    void goalsSeen() {
        updateCost();
        refreshDots();
    }
    // The countdown calls this at its end. The label stays hidden until initData shows it again.
    void timeIsUp() { lblCounterdown->setVisible(false); }

    void callAnew(int count);
    void callHeroes(int count);
    // Handed to the result screens for another draw. These two go straight to callHeroes and not
    // through callAnew, so the flags in again stay as they are.
    void callAnother() { callHeroes(1); }
    void callAnotherTen() { callHeroes(ten); }
    void showHero(int place);
    void showHelp() { mainScene().enterTimelimitHeroHelp(state_.activityId); }
    void askForWins() { mainScene().NCAskShenJiangLog(state_.activityId); }
    void showGifts();
    void showRankRewards();
    void showGoals();
    void leave() { mainScene().enterMainPage(); }

    void drawn(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO&);
    void drawnTen(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN&);
    void winsCame(const STRUCT_NS_ACTIVITY_TIME_HERO_ASK_LOG& r) { mainScene().enterShenJiangLog(r.entries); }
    void noticed(const STRUCT_NS_ACTIVITY_REFRESH&);

    // The last state, kept whole, since the help, the log and the gifts need its activity id or
    // score later.
    State state_;
    // Spelled out and not bound as a numbered list, because the first hero's names have no number:
    // heroPic, then heroPic1 and heroPic2.
    Featured featured_[3]{{{*this, "heroPic"}, {*this, "heroproicon"}, {*this, "heroname"}},
                          {{*this, "heroPic1"}, {*this, "heroproicon1"}, {*this, "heroname1"}},
                          {{*this, "heroPic2"}, {*this, "heroproicon2"}, {*this, "heroname2"}}};
    BoundList<CommItemCCB> reward{*this, "reward%d", 1, 3};
    BIND(Label, jifen, paiming, lblCost, cost_10, lblCounterdown, lblDate)
    BIND(Node, unranked)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_xssjDetail)

// ================================================================ How it opens

void GameMainScene::enterXianShiShenJiang(const State& state) {
    if (auto* s = page<Activity_xssjDetail>()) {
        // The page is filled before it is uncovered.
        s->initData(state);
        uncover(*s, Page::TimeHero);
        stage::skipSecondTap();
    }
}

static void showState(const State& state) {
    // No time left gives only a message. Otherwise a page already on show is filled again in
    // place, and a new one opens only if there is none.
    if (state.secondsLeft <= 0) toast("ACTIVITY_CLOSED");
    else if (auto* s = shownScreen<Activity_xssjDetail>()) s->initData(state);
    else mainScene().enterXianShiShenJiang(state);
}
static const SceneRows shown{showState};

// A new run while he looks at the old one.
void Activity_xssjDetail::noticed(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    const ActivityTableData* row = ActivityTableData::getById(event.activityId);
    // The notice names the event but carries no scores or ranks, so the state is asked for. Closed
    // events, unknown ids and other types are passed over.
    if (event.open && row && row->type == EventType::TimeHero)
        request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{event.activityId}, {.wait = true, .id = MessageId::TimeHero});
}

// ================================================================ How it draws itself

void Activity_xssjDetail::initData(const State& state) {
    const ActivityTableData* event = ActivityTableData::getById(state.activityId);
    // Comes before any assignment, so a state with an unknown event leaves the page and the role's
    // values untouched.
    if (!event) return;
    state_ = state;
    // Also kept in the role because calls::drawTimeHero has no page to ask and reads the event id
    // from there.
    role<RoleHeroEvents>().timeHeroActivityId = state.activityId;
    role<RoleHeroEvents>().timeHeroScore = state.score;

    jifen->setString("%d", state.score);
    paiming->setString(rankText(state.rank));
    lblDate->setString(periodText("ACTIVITY_XIANSHISHENJIANG_OPEN_TIME", state.startTime, state.endTime, UpTo::Hour));
    // An earlier countdown may have run out and hidden the label in timeIsUp.
    lblCounterdown->setVisible(true);
    // The state gives seconds left and the countdown takes an end time, so the server's clock is
    // added: at second 1000 with 90 left it ends at 1090.
    countdown(*lblCounterdown, TimeOffSetManager::getServerUTCSecond() + state.secondsLeft, clockText, {this, &Self::timeIsUp});

    // A rank of 0 or below means no place yet. The cells then get an empty list, and the unranked
    // node is shown.
    showInCells(reward, state.rank > 0 ? drops(timeHero::dropForRank(*event, state.rank)) : std::vector<RewardItem>());
    unranked->setVisible(state.rank <= 0);
    showFeatured(*event);
    updateCost();

    int position = 0;
    // The position shown is the row's place in state.scores, counted up from 1 by the lambda. It
    // is right only while the cells are filled in order, once each.
    const auto fill = [&](ActivityxssjRankCCB& cell, const TimeHeroScoreInfo& player) { cell.setData(++position, player); };
    fillList<ActivityxssjRankCCB>(*list, state.scores, fill);
    refreshDots();
}

void Activity_xssjDetail::showFeatured(const ActivityTableData& event) {
    for (size_t i = 0; i < std::size(featured_); ++i) {
        if (i < event.pictures.size()) featured_[i].picture->initWithFile(event.pictures[i]);
        // The list may hold fewer than three heroes, and a missing entry becomes id 0.
        const int heroId = i < event.timeHeroShowHero.size() ? event.timeHeroShowHero[i] : 0;
        const HeroTableData* hero = HeroTableData::getById(heroId);
        // Ends the loop and doesn't just skip one place, so heroes must be listed without gaps.
        // With two heroes and three pictures, the third place gets its picture but keeps its old
        // job and name.
        if (!hero) return;
        featured_[i].job->initWithFile(hero->jobIcon);
        featured_[i].name->setString(hero->name);
        featured_[i].name->setColor(getItemColorByItemId(heroId));
    }
}

void Activity_xssjDetail::updateCost() {
    const CountStyle style{.shortage = {255, 124, 94}};
    // Only the tickets held are read from this price, so the ingot price can be passed as 0.
    const int tickets = recruiting::eventPriceOf(1, 0).held;
    setCount(*lblCost, tickets, 1, style);
    // The same tickets are measured against both sizes: 4 are enough for the single draw but short
    // for the ten.
    setCount(*cost_10, tickets, ten, style);
}

// ================================================================ Draws

int calls::timeHeroDrawPrice() {
    const ActivityTableData* event = timeHero::event();
    // The price is 0 while there is no event.
    return event ? timeHero::priceOf(*event) : 0;
}

// Sends without checking the event, the bag or the price, so callers have to do that first, as
// callHeroes does.
void calls::drawTimeHero(int draws) {
    constexpr Ask asDraw{.wait = true, .once = true};
    const int event = role<RoleHeroEvents>().timeHeroActivityId;
    if (draws == ten) mainScene().request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN{event}, asDraw);
    else mainScene().request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_HERO{event}, asDraw);
}

// Tickets go first. He is asked whether ingots shall pay for those that are missing, unless he wants no such question.
static bool agreesToPay(int draws) {
    constexpr int aboutOne = 2, aboutTen = 3;
    const recruiting::Price price = recruiting::eventPriceOf(draws, calls::timeHeroDrawPrice());
    // Enough tickets need neither a question nor a look at the ingots.
    if (price.missing() == 0) return true;
    const auto& skips = role<RoleScreens>().skipConfirm;
    // One and ten have a switch each. With the question switched off, holding enough ingots for
    // the missing tickets decides.
    if (draws == ten ? skips.timeHeroTen : skips.timeHero) return holds(RV_YUANBAO, price.ingots());
    mainScene().enterRecruitTipLayer(draws == ten ? aboutTen : aboutOne);
    // The dialog has the question now, so this tap itself must not send a draw.
    return false;
}

// A draw from here is shown in full, and one from its result in short.
void Activity_xssjDetail::callAnew(int count) {
    // Each size has its own flag, and only the one for the size asked is reset.
    auto& again = role<RoleRecruit>().again;
    (count == ten ? again.eventTen : again.eventOne) = false;
    callHeroes(count);
}

void Activity_xssjDetail::callHeroes(int count) {
    // The order matters: agreesToPay may open a dialog, so it comes last. That way nobody is asked
    // to pay for a closed event or without bag room.
    if (orClosed(isNoticedOpen(EventType::TimeHero)) && bagRoom(count) && agreesToPay(count)) calls::drawTimeHero(count);
}

static bool succeeded(int result) {
    // Both replies share this table, so a failed ten is explained in the same words as a failed
    // single draw.
    return passed(result, {{-6, "FAMILY_JINBI_BUZU"},
                           {-5, "FAMILY_JOIN_TIME_ERR"},
                           {-3, "ACTIVITY_CLOSED"},
                           {-4, -1, "FAMILY_DATA_ERR"},
                           {1, "TIME_HERO_READHELP"},
                           otherwise(nullptr)});
}

void Activity_xssjDetail::drawn(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO& r) {
    if (!succeeded(r.result)) return;
    // The reply brings the new state with it, so score, rank and tickets are up to date under the
    // result screen without another request.
    initData(r.state);
    mainScene().enterZhaoxianSuccess(r.itemId, r.count, r.silver, {this, &Self::callAnother});
}

void Activity_xssjDetail::drawnTen(const STRUCT_NS_ROLE_ACTIVITY_TIME_HERO_ASK_HERO_TEN& r) {
    if (!succeeded(r.result)) return;
    initData(r.state);
    mainScene().enterZhaoxianTenSuccess(r.itemIds, r.counts, r.silver, {this, &Self::callAnotherTen});
}

// ================================================================ What else can be seen

void Activity_xssjDetail::showHero(int place) {
    constexpr int fromHere = 2;
    const ActivityTableData* event = timeHero::event();
    // The taps pass 0 to 2, but the event may list fewer heroes, and then a tap does nothing.
    if (!event || size_t(place) >= event->timeHeroShowHero.size()) return;
    const int heroId = event->timeHeroShowHero[size_t(place)];
    if (HeroTableData::getById(heroId)) mainScene().enterFarmousHeroDetail(heroId, fromHere);
}

void Activity_xssjDetail::showGifts() {
    if (orClosed(isNoticedOpen(EventType::TimeHero))) mainScene().enterTimeHeroJFB(state_.score);
}

void Activity_xssjDetail::showRankRewards() {
    const ActivityTableData* event = timeHero::event();
    std::vector<std::vector<DROPITEM>> tiers;
    // Without an event the list is empty, and the preview opens with no tiers.
    for (const int dropId : event ? event->timeHeroGift : std::vector<int>()) {
        // Added before the drop is looked up, so an id without a row still leaves an empty tier
        // and the later ones keep their places.
        std::vector<DROPITEM>& tier = tiers.emplace_back();
        if (const DropTableData* drop = DropTableData::getById(dropId))
            for (const auto& group : drop->groups) tier.insert(tier.end(), group.begin(), group.end());
        // Entries whose item isn't in the table are taken out of the preview.
        std::erase_if(tier, [](const DROPITEM& entry) { return !ItemTableData::getById(entry.id); });
    }
    mainScene().enterTimeHeroJLYL(tiers);
}

void Activity_xssjDetail::showGoals() {
    // The mark stored is the run's begin time and not a plain yes, so it differs from one run to
    // the next.
    const int begin = Role::self()->activities.getOpenActivityInfo(EventType::TimeHero).beginTime;
    userDefaults().setInt(Role::getStandardLayerStr(), begin);    // they aren't new any more
    mainScene().enterStandardLayer();
}
