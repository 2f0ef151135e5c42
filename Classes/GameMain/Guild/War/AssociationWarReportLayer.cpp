// Tonight's war as it goes on: both guilds, and the four fights in their order. A fight's score shows once it has been opened.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"

namespace {

// What the page has for each fight.
struct FightPlace {
    enum State : uint8_t { Unknown, Ahead, Running, Over };
    void show(State, bool opened) const;

    Bound<Node> ground;
    Bound<Node> closed, open, running;    // marks: it hasn't been opened; it has; it is being fought
    Bound<Label> clock;
    Bound<MenuItem> button;
};

}    // namespace

class AssociationWarReportLayer : public Screen<AssociationWarReportLayer> {
public:
    static void describe(Spec& s) {
        // The item named for a fight here has to be the one bound as its button in fights_, such
        // as shenshou for Vanguard, or showFights() would enable a different item from the one
        // that opens the fight. The last argument is the kind that openFight() gets.
        s.click("ReturnClick", &Self::ReturnClick)
            .click("todayInfoClick", &Self::todayInfoClick)
            .click("yestordayInfoClick", &Self::yestordayInfoClick, "yestoday")
            .click("xianfengBtn", &Self::openFight, "shenshou", guildwar::Vanguard)
            .click("shenshouBtn", &Self::openFight, "xianfeng", guildwar::Beasts)
            .click("huweiBtn", &Self::openFight, "tongshuai", guildwar::Generals)
            .click("tongshuaiBtn", &Self::openFight, "huwei", guildwar::Commander)
            .reply(&Self::reported)
            .reply(&Self::watched)
            .hear(dayChanged, &Self::enter);
    }
    // Selecting the tab sends the request. The tab is kept in warState(), so a player who comes
    // back from a fight finds the one he left.
    void enter() { biaoqian->defaultSelect(warState().reportTab, true); }

private:
    enum Tab : int { Today, Yesterday };
    static constexpr int hasBegun = -1;    // in the place of a start time

    void loaded() override { every(1, &Self::askAtStart); }
    void ask(Tab tab) { request(STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_REQUEST{tab == Yesterday}, {.wait = true}); }
    void askAgain() { ask(Today); }
    void reported(const STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE&);
    void watched(const STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE&);
    bool tellsOfYesterday() const { return warState().reportTab == Yesterday; }
    bool isRunning() const { return !tellsOfYesterday() && report_.startTime == hasBegun; }

    void setData();
    void showGuilds();
    void showScores();
    void showFights();
    void waitForStart();
    void askAtStart();
    void waitForEnd();

    void ReturnClick();
    void todayInfoClick();
    void yestordayInfoClick();
    void openFight(int kind);

    // The last answer that belonged to the tab on show. setData() draws from it and from
    // warState(), so it can run again without a new request.
    STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE report_;
    int64_t askAt_ = 0;    // a server second; 0: nothing is awaited
    BIND(MenuBiaoQian, biaoqian)
    BIND(GuildFlag, flagLeft, flagRight)
    BIND(Label, JuntuanNameL, JuntuanNameR, PlayerNameL, PlayerNameR, ScoreLeft, ScoreRight, AddScoreLeft, AddScoreRight, Time)
    BIND(Node, AddScoreLeftText, AddScoreRightText, situationLeft, situationRight)
    BIND(Node, fighting, fightAccount, FourFightInfo, startTimeNode, MessageTip, MessageTip01)
    FightPlace fights_[guildwar::kinds]{{{*this, "xianfengzhanBG"},
                                         {*this, "xianfengzhan01"},
                                         {*this, "xianfengzhan01End"},
                                         {*this, "xianfengkaizhanshijian"},
                                         {*this, "CountDown01"},
                                         {*this, "shenshou"}},
                                        {{*this, "shengshouzhanBG"},
                                         {*this, "shenshouzhan01"},
                                         {*this, "shenshouzhan01End"},
                                         {*this, "shengshoukaizhanshijian"},
                                         {*this, "CountDown02"},
                                         {*this, "xianfeng"}},
                                        {{*this, "mengjiangzhanBG"},
                                         {*this, "mengjiangzhan01"},
                                         {*this, "mengjiangzhan01End"},
                                         {*this, "mengjiangkaizhanshijian"},
                                         {*this, "CountDown03"},
                                         {*this, "tongshuai"}},
                                        {{*this, "tongshuaizhanBG"},
                                         {*this, "tongshuaizhan01"},
                                         {*this, "tongshuaizhan01End"},
                                         {*this, "tongshuaikaizhanshijian"},
                                         {*this, "CountDown04"},
                                         {*this, "huwei"}}};
};
SCREEN(AssociationWarReportLayer)

void enterWarReport() {
    if (auto* s = mainScene().page<AssociationWarReportLayer>()) {
        s->setVisible(true);
        s->enter();
    }
}

// ---- Rules

static bool isOpened(int kind) { return warState().opened.contains(kind); }

static int openedScore(const STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_ITEM& item) {
    // The 0 fills index 0, because the kinds count from 1 and serve as the index. If kinds 1 and 3
    // have been opened and the scores are 5, 7, 4 and 6, the sum is 5 + 4 = 9.
    const int scores[] = {0, item.vanguardScore, item.beastScore, item.generalsScore, item.commanderScore};
    int sum = 0;
    for (int kind = guildwar::Vanguard; kind <= guildwar::kinds; ++kind)
        if (isOpened(kind)) countOn(sum, scores[kind]);
    return sum;
}

// Gives 0 to 19 seconds, the same for a player each time: roleId 12345 leaves 45 and then 5.
static int ownDelay() { return Role::self()->roleId % 100 % 20; }    // so that not all players ask at once

// ---- How it draws itself

void AssociationWarReportLayer::setData() {
    // opened maps a kind to the second it was opened. While a war runs, entries from other days
    // are dropped; otherwise the whole record goes, so that its scores aren't added to another
    // war.
    if (isRunning()) std::erase_if(warState().opened, [](const auto& entry) { return daysSince(entry.second) != 0; });
    else warState().opened.clear();

    const bool alone = report_.rightItem.guildExp < 1 && !warState().main.truce;    // in a truce nobody has an opponent yet
    // At most one of alone, runs and waits holds. Yesterday's report with an opponent has none of
    // them, which leaves just FourFightInfo on show.
    const bool runs = !alone && isRunning(), waits = !alone && !tellsOfYesterday() && !isRunning();
    // A running war with warType 0 has no fight going on, so fightAccount takes the place of
    // fighting.
    fighting->setVisible(runs && report_.warType);
    fightAccount->setVisible(runs && !report_.warType);
    FourFightInfo->setVisible(!alone && !waits);
    startTimeNode->setVisible(waits);
    MessageTip->setVisible(waits);
    MessageTip01->setVisible(alone);
    showGuilds();
    showScores();
    showFights();
    if (waits) waitForStart();
    // Has to come after showFights(), which stops the countdown on every clock. It tests
    // isRunning() and not runs, so a guild without an opponent asks again at the end of a fight as
    // well.
    if (isRunning() && report_.warType) waitForEnd();
}

void AssociationWarReportLayer::showGuilds() {
    const auto show = [](const auto& item, GuildFlag& flag, Label& guild, Label& player, Label& score) {
        flag.setVisible(item.guildExp > 0);
        flag.show(item.flagWord, item.guildExp);
        guild.setString(item.guildName);
        player.setString(item.name);
        score.setString(item.guildExp > 0 ? std::to_string(item.score) : "--");
    };
    show(report_.leftItem, *flagLeft, *JuntuanNameL, *PlayerNameL, *ScoreLeft);
    show(report_.rightItem, *flagRight, *JuntuanNameR, *PlayerNameR, *ScoreRight);
}

// Of yesterday none are told.
void AssociationWarReportLayer::showScores() {
    // any decides between two sets of nodes: the situation ones until a fight has been opened, the
    // added scores from then on. Neither set shows without an opponent.
    const bool tells = !tellsOfYesterday() && report_.rightItem.guildExp > 0, any = !warState().opened.empty();
    for (Node* node : {&*situationLeft, &*situationRight}) node->setVisible(tells && !any);
    for (Node* node :
         {&*AddScoreLeftText, &*AddScoreRightText, static_cast<Node*>(&*AddScoreLeft), static_cast<Node*>(&*AddScoreRight)})
        node->setVisible(tells && any);
    AddScoreLeft->setString("%d", openedScore(report_.leftItem));
    AddScoreRight->setString("%d", openedScore(report_.rightItem));
}

void AssociationWarReportLayer::showFights() {
    // With no fight going on, now is one past the last kind, so in a running war all four count as
    // over. With warType 3, kinds 1 and 2 are over, 3 is running and 4 is ahead.
    const int now = report_.warType ? report_.warType : guildwar::kinds + 1;
    for (int kind = guildwar::Vanguard; const FightPlace& fight : fights_) {
        fight.show(!isRunning()  ? FightPlace::Unknown
                   : kind < now  ? FightPlace::Over
                   : kind == now ? FightPlace::Running
                                 : FightPlace::Ahead,
                   isOpened(kind));
        // In a running war just the finished fights can be opened; of yesterday's war all four
        // can.
        fight.button->setEnabled(report_.rightItem.guildExp > 0 && (tellsOfYesterday() || (isRunning() && kind < now)));
        ++kind;
    }
}

void FightPlace::show(State state, bool opened) const {
    ground->setVisible(state != Unknown);
    // A finished fight keeps the closed mark until it has been opened, the same mark as one that
    // is still ahead.
    closed->setVisible(state == Ahead || (state == Over && !opened));
    open->setVisible(state == Over && opened);
    running->setVisible(state == Running);
    clock->setVisible(state == Running);
    // Stopped in each state, as a redraw may find a countdown from the draw before. waitForEnd()
    // starts the one that is needed.
    stopCountdown(*clock);
}

void AssociationWarReportLayer::waitForStart() {
    Time->setString(dateText(textOf("COMMON_TIME_NIAN_YUE_RI_SHI_FEN"), report_.startTime));
    const int64_t start = int64_t(report_.startTime) + ownDelay();
    // A start that has passed leaves nothing to wait for. With a past second in askAt_,
    // askAtStart() would ask at the next tick, and an unchanged answer would set it off again and
    // again.
    askAt_ = start >= TimeOffSetManager::getServerUTCSecond() ? start : 0;
}

void AssociationWarReportLayer::askAtStart() {
    // Runs once a second. While yesterday is on show the wait is kept but not acted on.
    if (!askAt_ || tellsOfYesterday() || TimeOffSetManager::getServerUTCSecond() < askAt_) return;
    // Cleared before the request, so that the next tick doesn't send another while the answer is
    // on its way.
    askAt_ = 0;
    askAgain();
}

void AssociationWarReportLayer::waitForEnd() {
    constexpr int grace = 10;
    const size_t fight = size_t(report_.warType) - 1;
    // A warType of 0 wraps to a huge index, and 5 would give 4, one past the end; both stop here.
    if (fight >= std::size(fights_)) return;
    // The countdown runs past the end of the fight by the delay and the grace. At second 1000 with
    // 60 left and a delay of 5, the report is asked for at 1075.
    const int64_t end = TimeOffSetManager::getServerUTCSecond() + report_.secondsLeft + ownDelay() + grace;
    countdown(*fights_[fight].clock, end, minutesText, {this, &Self::askAgain});
}

// ---- What each tap does

void AssociationWarReportLayer::ReturnClick() {
    warState().reportTab = Today;
    calls::enterGuildWar();
}

void AssociationWarReportLayer::todayInfoClick() {
    // Set before the request, because reported() drops an answer that doesn't match the tab.
    warState().reportTab = Today;
    ask(Today);
}

void AssociationWarReportLayer::yestordayInfoClick() {
    warState().reportTab = Yesterday;
    ask(Yesterday);
}

void AssociationWarReportLayer::openFight(int kind) {
    // Noted before leaving the page, so that openedScore() counts this fight at the next draw of a
    // running war. The time lets setData() drop it on another day.
    warState().opened[kind] = TimeOffSetManager::getServerUTCSecond();
    // Outside a running war the list of duels opens. In a running one the commander's fight is
    // watched straight away as duel 0, and the others go through enterWarFights().
    if (!isRunning()) enterWarDuels(kind);
    else if (kind == guildwar::Commander) watchWarDuel(*this, kind, 0);
    else enterWarFights(kind);
}

// ---- What each reply does

// The commander's score shows when the player is back.
void AssociationWarReportLayer::watched(const STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE& r) {
    showWarDuel(r);
    // No new request is needed: openFight() has already noted the fight, so report_ gives the
    // score.
    setData();
}

void AssociationWarReportLayer::reported(const STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE& r) {
    enum : int { GuildTooYoung = -5, HasBegun = -4, NoReport = -3, NoPart = -2, NoGuild = -1 };
    // NoPart shows its text and leaves the page as it is, whereas the other refusals named here
    // also move the player on below.
    if (passed(r.result, {{HasBegun, "FAMILY_WAR_CAN_NOT_CLICK_YESTERDAY"},
                          {NoReport, "FAMILY_WAR_NO_YESTERDAY_INFO"},
                          {NoPart, "FAMILY_WAR_CAN_NOT_JOIN_WAR"},
                          {GuildTooYoung, "FAMILY_WAR_CAN_NOT_JOIN_WAR"},
                          otherwise(nullptr)})) {
        // Storing it would pair yesterday's report with today's tab or the other way round, and
        // isRunning() reads both.
        if (r.yesterday != tellsOfYesterday()) return;    // he has left that tab
        report_ = r;
        setData();
    } else if (r.result == NoGuild) mainScene().enterMainPage();
    else if (r.result == GuildTooYoung) calls::enterGuildWar();
    else if (r.result == HasBegun || r.result == NoReport) biaoqian->defaultSelect(Today, true);
}
