// What the server tells of the guild war, whichever of its screens is up.
#include "Classes/GameMain/Guild/War/guildwar.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "protocol/MessageId.h"

// ---- Rules

bool runsWar() { return guilds::isOfficer(role<RoleGuild>().guildJob); }

// A time of 0 means none is set. Without this test it would count as a date in 1970 and give a
// huge span.
int daysSince(int64_t time) {
    return time ? RoleAssist::getSpanDays(int(TimeOffSetManager::getServerUTCSecond()), int(time)) : 0;
}

// The last day still belongs to the season, as only a span greater than seasonDays ends it. With
// no start stored the span is 0.
bool isWarSeasonOver() { return daysSince(warState().main.seasonStart) > guildwar::seasonDays; }

int beastStar(int exp) {
    const SSStarTableData* star = RoleAssist::getSSStarData(exp);
    // With no table row for this experience the star is 0, which callers read as none yet.
    return star ? star->id : 0;
}

std::string warFightName(int kind) {
    static constexpr const char* names[] = {"", "ASSOCIATION_WAR_TYPE_NAME_XIANFENG", "ASSOCIATION_WAR_TYPE_NAME_SS",
                                            "ASSOCIATION_WAR_TYPE_NAME_MENGJIANG", "ASSOCIATION_WAR_TYPE_NAME_TONGSHUAI"};
    // The range is tested before the array is read, so an unknown kind gives an empty name. The
    // blank entry at 0 lets the kind itself serve as the index.
    return kind >= guildwar::Vanguard && kind <= guildwar::kinds ? textOf(names[kind]) : "";
}

CSFamilyerData memberOf(const guildwar::Fighter& fighter) {
    return {.roleId = fighter.roleId,
            .post = fighter.post,
            .name = fighter.name,
            .level = fighter.level,
            .power = fighter.power,
            .headId = fighter.headId};
}

// ---- Asking

void askForWar() { mainScene().request(STRUCT_NC_FAMILY_WAR_ASK_MAIN_DATA{}, {.wait = true}); }

void watchWarDuel(MessageHandlerInterface& asker, int kind, int index) {
    asker.request(STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_REQUEST{kind, index}, {.wait = true, .once = true});
}

// Takes the reply to watchWarDuel. A refusal only shows a toast and leaves the stored fight alone.
// Otherwise the old fight is reset before the new one is stored, and startPvp comes last because
// the result must be in place by then.
void showWarDuel(const STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE& r) {
    if (!r.success) return toast("FAMILY_WAR_WATCH_FAIL");
    Role::self()->resetPvp();
    role<RoleGuild>().guildWarScore = r.addScore;
    Role::self()->setPvpResult(r.fight);
    mainScene().startPvp();
}

// ---- What is stored

static void warCame(const STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA& r) {
    warState().main = r;
    // The reply tells the seconds left. Added to the server's clock they become a fixed moment, so
    // a screen can count down without asking again: at 1000 with 60 left, sign-up ends at 1060.
    warState().signUpEnd = TimeOffSetManager::getServerUTCSecond() + r.signUpLeft;
}

// A failed reply leaves the stored lineup as it was. A lineup of beasts is also copied into the
// main data, so that both places name the same two beasts.
static void lineupCame(const STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA& r) {
    if (r.result != 0) return;
    warState().lineup = r;
    // Both entries are read below, so a reply with fewer beasts than slots must stop here.
    if (r.lineupKind != guildwar::Beasts || r.beasts.size() < guildwar::beastSlots) return;
    warState().main.leftBeast = r.beasts[0];
    warState().main.rightBeast = r.beasts[1];
}

static void lastSeasonCame(const STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON& r) { warState().lastSeason = r; }
static void guildRanksCame(const STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY& r) { warState().guildRanks = r; }
static void memberRanksCame(const STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE& r) { warState().memberRanks = r; }
static void autoJoinCame(const STRUCT_NC_FAMILY_WAR_AUTO_JOIN& r) { warState().autoJoins = r.enabled; }

// The last two rows name their message ids because both messages carry the same struct, and the
// type alone could not tell them apart. Either one sets autoJoins.
static const ModelRows stored{warCame,
                              lineupCame,
                              lastSeasonCame,
                              guildRanksCame,
                              memberRanksCame,
                              {autoJoinCame, MessageId::GuildWarAutoJoin},
                              {autoJoinCame, MessageId::GuildWarAutoJoined}};

// ---- What is shown

static constexpr Code noGuild{-2, -1, "FAMILY_WAR_YOU_NOT_IN_FAMILY"}, guildTooYoung{-3, "FAMILY_WAR_CAN_NOT_JOIN_WAR"};

// A refusal also decides where the player goes. Code -3 leads to the guild's own layer, -2 and -1
// lead to the main page, and anything below -3 leaves him where he is.
static void showWar(const STRUCT_NS_FAMILY_WAR_ASK_MAIN_DATA& r) {
    if (passed(r.result, {noGuild, guildTooYoung, otherwise(nullptr)})) return broadcast(warChanged);
    if (r.result == guildTooYoung.from) mainScene().enterAssociationLayer();
    else if (r.result >= noGuild.from) mainScene().enterMainPage();
}

static void showLineup(const STRUCT_NS_FAMILY_WAR_ASK_LIST_DATA& r) {
    // Here -3 only shows its text, while -2 and -1 lead to the main page as in showWar.
    if (!passed(r.result, {noGuild, {-3, "FAMILY_WAR_UNKOWN"}, otherwise(nullptr)})) {
        if (r.result >= noGuild.from) mainScene().enterMainPage();
    } else if (r.lineupKind == guildwar::Beasts) {
        broadcast(warChanged);
    } else {
        // The layer must be open before the broadcast: it does not fill itself on opening but
        // waits for warLineupChanged. In the other order it would miss the signal and stay
        // unfilled.
        enterWarLineup();
        broadcast(warLineupChanged);
    }
}

// Tells the player how a move or swap went. Nothing is redrawn here; the lists follow
// warLineupChanged, which showLineup sends.
static void showMove(const STRUCT_NS_FAMILY_WAR_ASK_MAKE_LIST& r) {
    if (passed(r.result,
               {{1, 2, "FAMILY_WAR_MAKE_LIST_OVERTIME"}, {-1, "FAMILY_WAR_CAN_NOT_CHANGE_ZHENYING"}, otherwise(nullptr)}))
        toast("FAMILY_WAR_MAKE_LIST_SUCCESS");
}

static void showJoining(const STRUCT_NS_FAMILY_WAR_ASK_JOIN& r) {
    if (passed(r.result, {{-5, "FAMILY_WAR_NOT_AT_RIGHT_TIME"},
                          {-4, "FAMILY_WAR_NOT_PASS_CHAPTER_1"},
                          guildTooYoung,
                          noGuild,
                          otherwise(nullptr)}))
        toast("FAMILY_WAR_JOIN_SUCCESS");
}

// Listeners get only a signal, without the reply. The data is in warState, where the handlers
// above put it.
static void showLastSeason(const STRUCT_NS_FAMILY_WAR_ASK_LAST_SEASON&) { broadcast(lastWarSeasonCame); }
static void showGuildRanks(const STRUCT_NS_FAMILY_WAR_ASK_RANK_FAMILIY&) { broadcast(warGuildRanksCame); }
static void showMemberRanks(const STRUCT_NS_FAMILY_WAR_ASK_RANK_ROLE&) { broadcast(warMemberRanksCame); }

static const SceneRows shown{showWar, showLineup, showMove, showJoining, showLastSeason, showGuildRanks, showMemberRanks};
