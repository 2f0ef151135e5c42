// The first page of the guild war: the season, tonight's sign-up and line-up, and the ways to all else.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Guild/Beast/beasts.h"
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "base/Whole.h"
#include "protocol/MessageId.h"

namespace {

// One of the two places for beasts.
struct BeastPlace {
    void show(const FamilyWarSSCommonData&, bool mayChoose);

    Bound<Node> holder;
    OneOfBeasts pictures;
    Bound<Label> star;
    Bound<MenuItem> choose;
    // Never shown together: hint belongs to an empty place, change to a filled one.
    Bound<Node> hint, change;
};

}    // namespace

class AssociationWarMainLayer : public Screen<AssociationWarMainLayer> {
public:
    static void describe(Spec& s) {
        s.click("backBtnClick", &Self::backBtnClick, "backBtn")
            .click("helpClick", &Self::helpClick)
            .click("applyBtn", &Self::applyBtn, "applyButton")
            .click("selectClick", &Self::selectClick)
            .click("reportBtn", &Self::reportBtn, "report")
            .click("juntuanRankBtn", &Self::juntuanRankBtn, "juntuanRank")
            .click("fameBtn", &Self::fameBtn, "fame")
            .click("qianBtnClick", &Self::askForLineup, {}, guildwar::Vanguard)
            .click("zhongBtnClick", &Self::askForLineup, {}, guildwar::Generals)
            .click("houBtnClick", &Self::askForLineup, {}, guildwar::Commander)
            .click("btnLeftClick", &Self::chooseBeast, "btnLeftShengShou", 0)
            .click("shengshouLeftBtn", &Self::chooseBeast, {}, 0)
            .click("btnRightClick", &Self::chooseBeast, "btnRightShengShou", 1)
            .click("shengshouRightBtn", &Self::chooseBeast, {}, 1)
            .hear(warChanged, &Self::refresh)
            .hear(dayChanged, &Self::askAnew)
            .reply(&Self::switched, MessageId::GuildWarAutoJoin);
    }
    void setData();

private:
    void refresh();
    void showSeason();
    void showSignUp();
    void showBeasts();
    void showLineup();
    // Wraps askForWar as a method, so that it can serve as an answer to dayChanged and as the end
    // of a countdown.
    void askAnew() { askForWar(); }
    void hideReportClock() { NodeZhanbao->setVisible(false); }
    // The tick follows the reply and not the tap, so a request that gets no answer leaves it as it
    // was.
    void switched(const STRUCT_NC_FAMILY_WAR_AUTO_JOIN& r) { select->setVisible(r.enabled); }

    void backBtnClick() { mainScene().enterAssociationLayer(); }
    void helpClick() { enterWarHelp(); }
    void applyBtn();
    void selectClick();
    void reportBtn();
    void juntuanRankBtn() { enterWarRanking(); }
    void fameBtn() { enterWarExchange(); }
    void askForLineup(int kind);
    void chooseBeast(int slot) { enterBeastChoice(slot); }

    BIND(Label, JuntuanName, RankNum, ScoreNum, SeasonProcess, xiuzhan)
    BIND(GuildFlag, flag)
    BIND(Node, SeasonProcessNode, Tips, Tips00)

    BIND(Node, flower1btnnode, endTimeText, joined, applyEnd, NodeZhanbao, select, autoJoin)
    BIND(MenuItem, applyButton)
    BIND(Label, endTime, zhanbaoTime)

    BeastPlace beasts_[guildwar::beastSlots]{{{*this, "zuoshengshou"},
                                              OneOfBeasts(*this, "chiyanLeft", "chaofengLeft", "qiongqiLeft"),
                                              {*this, "leftNum"},
                                              {*this, "btnLeftShengShou"},
                                              {*this, "lblclickL"},
                                              {*this, "genghuanLeft"}},
                                             {{*this, "youshengshou"},
                                              OneOfBeasts(*this, "chiyanRight", "chaofengRight", "qiongqiRight"),
                                              {*this, "rightNum"},
                                              {*this, "btnRightShengShou"},
                                              {*this, "lblclickR"},
                                              {*this, "genghuanRight"}}};
    BIND(Node, nodeUnknown)
    BIND(Label, gongji, fangyu, sudu, member01, member02, member03)
};
SCREEN(AssociationWarMainLayer)

void calls::enterGuildWar() {
    if (auto* s = mainScene().page<AssociationWarMainLayer>()) {
        s->setData();
        s->setVisible(true);
    }
}

// ---- How it draws itself

void AssociationWarMainLayer::setData() {
    nodeUnknown->setVisible(false);
    select->setVisible(warState().autoJoins);
    autoJoin->setVisible(Role::self()->GetRoleValue(RV_VIP) >= guildwar::vipForAutoJoin);
    askForWar();
}

void AssociationWarMainLayer::refresh() {
    showSeason();
    showSignUp();
    showBeasts();
    showLineup();
}

// Whole hours until the day after the truce begins. If seasonDays were 6, then 6 days after the
// start at 20 o'clock this gives (7 - 6) * 24 - 20 = 4.
static int hoursToNextSeason() {
    constexpr int hours = 24, season = guildwar::seasonDays + 1;    // with its truce
    return (season - daysSince(warState().main.seasonStart)) * hours - TimeOffSetManager::getHour();
}

void AssociationWarMainLayer::showSeason() {
    RoleGuildWar& state = warState();
    const auto& war = state.main;
    // Ranks count from 0 and a negative one means none. Once the season is over, the old rank and
    // score give way to the unranked texts.
    const bool over = isWarSeasonOver(), ranked = war.rank >= 0 && !over;
    JuntuanName->setString(war.guildName);
    flag->show(war.flagWord, role<RoleGuild>().guild.common.exp);
    // Adding 1.0 makes the sum a double, so even the largest rank can't overflow before toInt.
    // Rank 0 is shown as 1.
    RankNum->setString(ranked ? textOf("MOSHEN_FIGHT_END_RANK_FORMAT", toInt(war.rank + 1.0)) : rankText(0));
    ScoreNum->setString(ranked ? std::to_string(war.score) : "--");
    SeasonProcessNode->setVisible(!war.truce);
    // The first day has 0 days behind it and is shown as 1; a season that is over is shown as day
    // 1 too.
    SeasonProcess->setString("%d/%d", over ? 1 : daysSince(war.seasonStart) + 1, guildwar::seasonDays);
    xiuzhan->setVisible(war.truce);
    xiuzhan->setString(textOf("FAMILY_WAR_OPEN_TIME_N", hoursToNextSeason()));
    // A report seen today or yesterday still counts as seen. After that the mark is dropped, so
    // the tip can show for a later report.
    if (daysSince(state.reportSeen) > 1) state.reportSeen = 0;
    Tips->setVisible(!state.reportSeen && war.reportReady);
    Tips00->setVisible(war.secondTip && !over);
}

void AssociationWarMainLayer::showSignUp() {
    constexpr int reportAfter = 30 * 60;
    const auto& war = warState().main;
    // mayJoin holds in the truce as well: the button stays live there, and applyBtn answers with a
    // message instead of a request.
    const bool open = war.signUpLeft > 0, mayJoin = war.truce || (open && !war.joined),
               counts = open && !war.joined && !war.truce;
    // One of joined, applyEnd and the button shows at a time: in the truce the button, otherwise
    // joined for a guild that has signed up, the button while sign-up is open, and applyEnd after
    // it.
    joined->setVisible(war.joined && !war.truce);
    applyEnd->setVisible(!war.joined && !open && !war.truce);
    flower1btnnode->setVisible(mayJoin);
    applyButton->setEnabled(mayJoin);
    endTime->setVisible(counts);
    endTimeText->setVisible(counts);
    // Runs for a guild that has joined too, although its label is hidden then, because the end of
    // the countdown asks for the new state.
    if (open && !war.truce) countdown(*endTime, warState().signUpEnd, clockText, {this, &Self::askAnew});
    else stopCountdown(*endTime);

    // The report is expected 30 * 60 = 1800 seconds after sign-up ends. The clock shows just while
    // that moment lies ahead and no report is ready.
    const int64_t report = warState().signUpEnd + reportAfter;
    const bool waits = !war.truce && !war.reportReady && report > TimeOffSetManager::getServerUTCSecond();
    NodeZhanbao->setVisible(waits);
    if (waits) countdown(*zhanbaoTime, report, clockText, {this, &Self::hideReportClock});
    else stopCountdown(*zhanbaoTime);
}

void AssociationWarMainLayer::showBeasts() {
    const auto& war = warState().main;
    const bool mayChoose = !war.reportReady && !war.truce;
    nodeUnknown->setVisible(!war.beastsKnown);
    // While the beasts aren't known, both places are given default data, and nodeUnknown lies over
    // the page's picture of them.
    for (int slot = 0; const FamilyWarSSCommonData* beast : {&war.leftBeast, &war.rightBeast})
        beasts_[slot++].show(war.beastsKnown ? *beast : FamilyWarSSCommonData(), mayChoose);

    // The bonuses need the experience of each kind of beast; with a list of another length the
    // labels keep their last texts.
    if (war.beastExps.size() != beastTypes) return;
    enum : int { Attack = 10, Defence, Speed };
    for (const auto& [kind, share] : RoleAssist::getSSBuffMap(war.beastExps)) {
        // The added half percent rounds to the nearest whole before the cast cuts off the rest:
        // 0.127 becomes 13%, 0.124 becomes 12%.
        const std::string bonus = format("%d%%", int((share + 0.005f) * 100));
        if (kind == Attack) gongji->setString(bonus);
        else if (kind == Defence) fangyu->setString(bonus);
        else if (kind == Speed) sudu->setString(bonus);
    }
}

void BeastPlace::show(const FamilyWarSSCommonData& beast, bool mayChoose) {
    constexpr int none = -1;
    // An empty place invites a choice just from those who run the war, and not in the truce or
    // once the report is ready.
    const bool empty = beast.type == none, asks = empty && mayChoose && runsWar();
    holder->setVisible(!empty);
    pictures.show(empty ? noBeast : beast.type);
    star->setString("%d", beastStar(beast.exp));
    hint->setVisible(asks);
    // This button serves an empty place; the clicks shengshouLeftBtn and shengshouRightBtn lead to
    // the same choice and aren't switched here.
    choose->setEnabled(asks);
    change->setVisible(!empty && runsWar());
}

void AssociationWarMainLayer::showLineup() {
    const auto& war = warState().main;
    // The numbers of members share the flag of the beasts: until it is set, the labels read ?, ?/3
    // and ?/1.
    const auto count = [&](int members) { return war.beastsKnown ? std::to_string(members) : "?"; };
    member01->setString(count(war.vanguardCount));
    member02->setString(count(war.generalCount) + "/3");
    member03->setString(count(war.commanderCount) + "/1");
}

// ---- What each tap does

void AssociationWarMainLayer::applyBtn() {
    if (warState().main.truce) return toast("FAMILY_WAR_NOT_AT_RIGHT_TIME");
    request(STRUCT_NC_FAMILY_WAR_ASK_JOIN{}, {.wait = true});
}

void AssociationWarMainLayer::selectClick() {
    // The same bound hides autoJoin in setData; below it a tap has no effect.
    if (Role::self()->GetRoleValue(RV_VIP) < guildwar::vipForAutoJoin) return;
    // Sends the opposite of the stored setting. The id ties the reply to switched, which moves the
    // tick.
    request(STRUCT_NC_FAMILY_WAR_AUTO_JOIN{!warState().autoJoins}, {.wait = true, .id = MessageId::GuildWarAutoJoin});
}

void AssociationWarMainLayer::reportBtn() {
    // Marked as seen just when there is a report, so that a tap made too early doesn't keep the
    // tip from showing later.
    if (warState().main.reportReady) warState().reportSeen = TimeOffSetManager::getServerUTCSecond();
    enterWarReport();
}

void AssociationWarMainLayer::askForLineup(int kind) {
    // In the truce the tap does nothing.
    if (!warState().main.truce) request(STRUCT_NC_FAMILY_WAR_ASK_LIST_DATA{kind}, {.wait = true});
}
