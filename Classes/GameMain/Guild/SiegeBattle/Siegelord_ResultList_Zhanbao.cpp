// What has happened in a round of a battle: which legions stood where and what the player did, all members, and who did best.
#include "Classes/GameMain/Guild/SiegeBattle/strongholds.h"

#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/CountOn.h"
#include "protocol/citywarreport.h"

using Report = STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_RESPONSE;
using MemberLog = FamilyCityFightRoundMemberLogClient;
using SelfLog = FamilyCityFightRoundSelfLogClient;

// A legion, and where it stood.
class Siegelord_ResultList_ZhanbaoUpCCB : public Screen<Siegelord_ResultList_ZhanbaoUpCCB> {
public:
    void show(const FamilyCityFightRoundFamilyLogClient& log) {
        gongjifang->setString(log.guildName);
        // A stronghold without a name leaves the label with the text it has.
        if (const std::string place = strongholds::nameOf(log.atlasId); !place.empty()) where->setString(place);
        zhanbaoinfo->alignItemsHorizontally();
    }

private:
    BIND(Label, gongjifang, where)
    BIND(NodeContainer, zhanbaoinfo)
};
SCREEN(Siegelord_ResultList_ZhanbaoUpCCB)

namespace {

// A line about the player, with the way to his fight.
struct OwnLine {
    std::string text;
    // firstPart goes into the camera request and tells the fight on the way from the one at the
    // stronghold; hasFight decides whether the line gets a button.
    bool firstPart = false, hasFight = false;
};

}    // namespace

class Siegelord_ResultList_ZhanbaoBottomCCB : public Screen<Siegelord_ResultList_ZhanbaoBottomCCB> {
public:
    static void describe(Spec& s) { s.click("LeaveClick", &Self::LeaveClick, "Leave"); }
    void show(int cityId, int round, const OwnLine& line) {
        asked_ = {cityId, round, line.firstPart};
        where->setString(line.text);
        Leave->setVisible(line.hasFight);
    }

private:
    void LeaveClick() { mainScene().request(asked_, {.once = true}); }

    STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FIGHT_CAMERA_REQUEST asked_;
    BIND(Label, where)
    BIND(MenuItem, Leave)
};
SCREEN(Siegelord_ResultList_ZhanbaoBottomCCB)

class Siegelord_ResultList_ZhanbaoCCB : public Screen<Siegelord_ResultList_ZhanbaoCCB> {
public:
    // One cell serves two lists: showDeed fills it for the members, showScore for the ranking.
    // Either one shows its own part and hides the other's.
    void showDeed(const MemberLog&);
    void showScore(const MemberLog&);

private:
    BIND(Label, Name, what, KillNum, FodderNum)
    BIND(Node, Staus, zhenwang, chengyuanInfo, huiheInfo)
};
SCREEN(Siegelord_ResultList_ZhanbaoCCB)

class Siegelord_ResultList_Zhanbao : public Screen<Siegelord_ResultList_Zhanbao> {
public:
    enum Tab { Situation, Members, Ranking };
    static void describe(Spec& s) {
        s.click("zhankuangBtn", &Self::choose, {}, Situation)
            .click("chengyuanBtn", &Self::choose, {}, Members)
            .click("paimingBtn", &Self::choose, {}, Ranking)
            .click("NextTequan", &Self::turn, "later", 1)
            .click("PreTequan", &Self::turn, "earlier", -1)
            .click("closeBtnClick", &Self::close);
    }
    void show(const Report&);

private:
    void choose(int tab);
    void turn(int by);
    void close() { dismiss(); }

    // show takes the first three from a report, and turn works out the next request from them.
    // tab_ isn't touched by a report, so a screen that gets another round stays on its tab.
    int city_ = 0, round_ = 0, rounds_ = 0, tab_ = Situation;
    BIND(MenuBiaoQian, biaoqian)
    BIND(Label, huihe)
    BIND(MenuItem, earlier, later)
    BIND(Node, zhankuangInfo, chengyuanInfo, huiheInfo)
    BIND(NewScrollViewV2, juntuanscrollview, gerenscrollview, scrollview1, scrollview2)
};
SCREEN(Siegelord_ResultList_Zhanbao)

// ---- An older list of all reports, which no screen shows

class Siegelord_ResultListAll_Zhanbao : public Screen<Siegelord_ResultListAll_Zhanbao> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::nothing, "closeBtn"); }

private:
    void nothing() {}
    BIND(NewScrollViewV2, list)
};
SCREEN(Siegelord_ResultListAll_Zhanbao)

class Siegelord_ResultListAll_ZhanbaoCCB : public Screen<Siegelord_ResultListAll_ZhanbaoCCB> {
public:
    static void describe(Spec& s) { s.click("iconBtn", &Self::nothing, "icon").click("CheckBtn", &Self::nothing); }

private:
    void nothing() {}
    BIND(Label, JuntuanName, name, num)
    BIND(Node, Attack, shoucheng, Win, Failed, otherNode)
};
SCREEN(Siegelord_ResultListAll_ZhanbaoCCB)

void GameMainScene::enterSiegelordResultListZhanbao(const Report& reply) {
    if (auto* s = pop<Siegelord_ResultList_Zhanbao>(1, 1120)) {
        s->show(reply);
        s->setVisible(true);
    }
}

// ---- What the player did, in words

static std::string words(int k) { return textOf(format("SIEGELORD_CITY_ZHANBAO_MEMBER_%d", k)); }
static std::string wordsOf(int k, int atlasId) {
    return textOf(format("SIEGELORD_CITY_ZHANBAO_MEMBER_%d", k), strongholds::nameOf(atlasId));
}

namespace {

// The values are the ends of the text keys: words(Held) reads SIEGELORD_CITY_ZHANBAO_MEMBER_4, and
// words(Met) the one with 22. The order counts, as an entry put in between shifts the keys of
// those after it.
enum Words {
    Held = 4,
    Defended,
    Won,
    Lost,
    Attacked,
    Kept,
    Nothing,
    At,
    Retook,
    GoesOn,
    Falls,
    Marched,
    Stayed,
    Beat,
    LostTo,
    DrivenBack,
    OnTheWay,
    Arrived,
    Met
};

}    // namespace

// Joins text pieces into sentences. A march can give two lines, one for the fight on the way and
// one for the arrival; the other three kinds give one, and an unknown logType gives none.
static std::vector<OwnLine> ownLines(const SelfLog& log) {
    enum Kind { Marches = 1, Defends, Retakes, Idle };
    const std::string at = wordsOf(At, log.atlasId);
    // The two flags are independent: the first says who won, the second whether he goes on or
    // falls. A true and a false give Beat and then Falls.
    const auto outcome = [](bool won, bool goesOn) { return words(won ? Beat : LostTo) + words(goesOn ? GoesOn : Falls); };
    const std::string second = log.hasSecond ? outcome(log.secondFlagA, log.secondFlagB) : "";
    std::vector<OwnLine> lines;
    switch (log.logType) {
        case Marches:
            if (log.hasFirst)
                lines.push_back(
                    {words(Marched) + at + words(OnTheWay) + words(Met) + outcome(log.firstFlagA, log.firstFlagB), true, true});
            // Who fell on the way gets no line about an arrival. With firstFlagA true and
            // firstFlagB false the list ends after one line; with both true the arrival follows.
            if (log.hasFirst && !log.firstFlagB) break;
            lines.push_back({words(Marched) + at + words(Arrived), false, log.hasSecond});
            // The place stands in the middle of this sentence, so second can't be used: the winner
            // Held it, the loser was DrivenBack, and secondFlagB gives the ending.
            if (log.hasSecond)
                lines.back().text += (log.secondFlagA ? words(Beat) + words(Held) : words(LostTo) + words(DrivenBack)) + at +
                                     words(log.secondFlagB ? GoesOn : Falls);
            break;
        case Defends: lines.push_back({words(Stayed) + at + words(Defended) + second, false, log.hasSecond}); break;
        case Retakes: lines.push_back({words(Marched) + at + words(Retook) + second, false, log.hasSecond}); break;
        case Idle: lines.push_back({words(Nothing)}); break;
        default: break;
    }
    return lines;
}

// ---- How it draws itself

void Siegelord_ResultList_Zhanbao::show(const Report& r) {
    city_ = r.cityId;
    rounds_ = r.roundCount;
    // The round is held down to the count, and the arrows follow from it: in round 1 of 3 just the
    // later one works, and with a count of 0 both are off.
    round_ = std::min(r.round, r.roundCount);
    earlier->setEnabled(round_ > 1);
    later->setEnabled(round_ < rounds_);
    biaoqian->defaultSelect(tab_, false);
    choose(tab_);
    // The key is kept between 1 and 12, but round_ isn't: round 0 takes the title of 1 and round
    // 14 that of 12, while turn still counts from 14.
    huihe->setString(textOf(format("SIEGELORD_CITY_ZHANBAO_%d", std::clamp(round_, 1, 12))));
    // Emptied before the return below, or the rows of the round shown before would stay.
    for (const auto* list : {&juntuanscrollview, &gerenscrollview, &scrollview1, &scrollview2}) (*list)->clearItem();
    const FamilyCityFightRoundLogClient& log = r.roundLog;
    // The player's own stronghold decides for all four lists: if the table doesn't know it, they
    // stay empty. Title, tab and arrows are set by then, so he can still turn to another round.
    if (!CityFightAtlasTableData::getById(log.selfLog.atlasId)) return;
    fillList<Siegelord_ResultList_ZhanbaoUpCCB>(*juntuanscrollview, log.guildLogs, &Siegelord_ResultList_ZhanbaoUpCCB::show);
    const auto fillLine = [&](Siegelord_ResultList_ZhanbaoBottomCCB& cell, const OwnLine& line) {
        cell.show(city_, round_, line);
    };
    fillList<Siegelord_ResultList_ZhanbaoBottomCCB>(*gerenscrollview, ownLines(log.selfLog), fillLine);
    fillList<Siegelord_ResultList_ZhanbaoCCB>(*scrollview1, log.memberLogs, &Siegelord_ResultList_ZhanbaoCCB::showDeed);
    // Sorted in a copy, since the report is const and the members' tab keeps its order.
    std::vector<MemberLog> ranked = log.memberLogs;
    // Highest kills first, then highest fodder; equals keep the order of the report. Kills and
    // fodder of 5/10, 7/0 and 5/12 come out as 7/0, 5/12, 5/10.
    std::ranges::stable_sort(ranked, std::greater<>(), [](const MemberLog& m) { return std::pair(m.killCount, m.fodderCount); });
    fillList<Siegelord_ResultList_ZhanbaoCCB>(*scrollview2, ranked, &Siegelord_ResultList_ZhanbaoCCB::showScore);
}

void Siegelord_ResultList_Zhanbao::choose(int tab) {
    tab_ = tab;
    for (Node* node : {&*zhankuangInfo, static_cast<Node*>(&*juntuanscrollview), static_cast<Node*>(&*gerenscrollview)})
        node->setVisible(tab == Situation);
    for (Node* node : {&*chengyuanInfo, static_cast<Node*>(&*scrollview1)}) node->setVisible(tab == Members);
    for (Node* node : {&*huiheInfo, static_cast<Node*>(&*scrollview2)}) node->setVisible(tab == Ranking);
}

void Siegelord_ResultList_ZhanbaoCCB::showDeed(const MemberLog& member) {
    enum State { Alive = 1, Fallen, Waiting };
    constexpr int idle = 4;
    constexpr int deeds[] = {Attacked, Kept, Retook};
    Name->setString(member.name);
    chengyuanInfo->setVisible(true);
    huiheInfo->setVisible(false);
    Staus->setVisible(member.memberState == Alive);
    // Fallen and Waiting look alike here; a state outside the three hides both marks.
    zhenwang->setVisible(member.memberState == Fallen || member.memberState == Waiting);
    if (member.actionKind == idle) return what->setString(words(Nothing));
    if (!CityFightAtlasTableData::getById(member.atlasId)) return;
    // Kinds count from 1: 1 is Attacked, 3 is Retook. A 0 wraps round to a huge size_t, fails the
    // bound below and gives an empty piece instead of a read outside the array.
    const size_t deed = size_t(member.actionKind) - 1;
    what->setString("%s%s%s", deed < std::size(deeds) ? words(deeds[deed]) : "", wordsOf(At, member.atlasId),
                    words(member.succeeded ? Won : Lost));
}

void Siegelord_ResultList_ZhanbaoCCB::showScore(const MemberLog& member) {
    Name->setString(member.name);
    for (Node* hidden : {&*Staus, &*zhenwang, &*chengyuanInfo}) hidden->setVisible(false);
    huiheInfo->setVisible(true);
    KillNum->setString("%d", member.killCount);
    FodderNum->setString("%d", member.fodderCount);
}

// ---- Other rounds. The one shown changes with the answer

void Siegelord_ResultList_Zhanbao::turn(int by) {
    // In round 3 of 5 a step forward asks for 4. In round 5 the minimum asks for 5 again, and a
    // step back from 1 gives 0, for which nothing is sent.
    const int wanted = std::min(plus(round_, by), rounds_);
    if (wanted >= 1) request(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_REQUEST{city_, wanted}, {.once = true});
}

static void showReport(const Report& r) {
    if (passed(r.result)) mainScene().enterSiegelordResultListZhanbao(r);
}
// showReport isn't called directly: this static object hands it over when the program sets up its
// statics, so it has to stay.
static const SceneRows shown{showReport};
