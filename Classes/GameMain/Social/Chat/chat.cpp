/*
 * Keeps the player's chat data, decides what he may write, and turns what the server sends into
 * stored lines, conversations and unread counts. Chat lines reach the lists through one path: a
 * broadcast or a history reply goes to file(), which lets placeOf() pick the list and then trims
 * it. All functions share the RoleChat state, and chatChanged is broadcast where the history or
 * the unread counts change. To write, a caller asks maySend(), then beginPause(), then calls
 * send(), which itself checks nothing but empty text.
 */
#include "Classes/GameMain/Social/Chat/chat.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BannedWords.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/names/Building.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Utf8.h"
#include "base/Whole.h"
#include "protocol/crossscore.h"
#include "protocol/guild.h"

namespace chat {

static RoleChat& state() { return role<RoleChat>(); }

bool isOpenChat(bool showTip) { return FunctionInterface::isReached({.campaign = 2, .gate = 0}, showTip); }

bool crossServerOpen() { return FunctionInterface::isFunctionOpened(Building::CrossServerChannel, false); }

bool servesCrossServer() {
    if (role<RoleLadders>().scoreFightClosed) toast("CROSS_ERROR");
    return !role<RoleLadders>().scoreFightClosed;
}

static bool isOwn(const ChatInfo& line) { return line.roleId == Role::self()->roleId; }
int peerOf(const ChatInfo& line) { return isOwn(line) ? line.targetRoleId : line.roleId; }

// The cast to size_t turns a negative post into a huge number, so the one comparison refuses
// values below 0 as well as those above 2.
std::string jobTitle(const ChatInfo& line) {
    static constexpr const char* jobs[] = {"FAMILYER_JOB_0", "FAMILYER_JOB_1", "FAMILYER_JOB_2"};
    return size_t(line.guildJob) < std::size(jobs) ? textOf(jobs[line.guildJob]) : "";
}

// ================================================================ Reading

void askForHistory() { mainScene().request(STRUCT_NCS_ROLE_CHAT_HISTORY_REQUEST{}); }

// The pointer leads into privateChats itself. Use it at once and don't keep it, because
// historyCame() clears that list.
static TalkPrivateStruct* findConversation(int roleId) {
    const auto found = std::ranges::find(state().privateChats, roleId, &TalkPrivateStruct::roleId);
    return found != state().privateChats.end() ? &*found : nullptr;
}
const TalkPrivateStruct* conversationWith(int roleId) { return findConversation(roleId); }

// Negative counts are taken as 0. The sum is a double so that large counts can't overflow an int
// on the way; it is converted once, at the end.
static int sumOf(const std::map<int32_t, int32_t>& counts) {
    double sum = 0;
    for (const auto& [key, count] : counts) sum += std::max(count, 0);
    return toInt(sum);
}

// Private messages are counted per player, so their number is a sum over roles and not an entry in
// channels. The cross-server channel reports 0 while it is closed to this player, even if the
// server has sent a count for it.
int unreadIn(int channel) {
    if (channel == ChatChannel::Private) return sumOf(state().chatUnread.roles);
    if (channel == ChatChannel::CrossServer && !crossServerOpen()) return 0;
    return std::max(valueIn(state().chatUnread.channels, channel), 0);
}

int unreadTotal() {
    // This is a copy, since the erase below must not lose the stored count. With World 3,
    // CrossServer 5 and private counts of 1 and 2, the total is 6 while the cross-server channel
    // is closed and 11 once it is open.
    std::map<int32_t, int32_t> channels = state().chatUnread.channels;
    if (!crossServerOpen()) channels.erase(ChatChannel::CrossServer);
    return plus(sumOf(channels), unreadIn(ChatChannel::Private));
}

// The local count goes at once, without waiting for a reply, so the panels that hear chatChanged
// already see 0.
void markRead(int channel) {
    mainScene().request(STRUCT_NCS_ROLE_CHAT_CHAT_ReadInfo_REQUEST{channel});
    state().chatUnread.channels.erase(channel);
    broadcast(chatChanged);
}

void markConversationRead(int roleId) {
    mainScene().request(STRUCT_NCS_ROLE_CHAT_CHAT_ReadInfo_REQUEST{ChatChannel::Private, Role::self()->roleId, roleId});
    if (TalkPrivateStruct* talk = findConversation(roleId)) talk->read = true;
    STRUCT_NCS_ROLE_CHATUnRead_RESPONSE& unread = state().chatUnread;
    unread.roles.erase(roleId);
    // The unread data also names one player and his head. If it is the one just read, both are
    // reset, or the data would go on pointing to a conversation without unread messages.
    if (unread.roleId == roleId) unread.roleId = unread.headId = 0;
    broadcast(chatChanged);
}

// ================================================================ Writing

std::string cleaned(std::string_view typed) { return withoutBannedWords(std::string(utf8_trim(typed, longest))); }

// A character of three bytes or more is as wide as two others.
std::string preview(const Draft& draft) {
    // Room is counted in narrow characters. In a private draft of eleven three-byte characters,
    // ten use up the 20, the eleventh brings room to -2, and the result is the first ten with
    // dots. Text that fills the room exactly is returned whole.
    int room = draft.channel == ChatChannel::Private ? 20 : 40;
    for (std::string_view rest = draft.text; !rest.empty();) {
        const size_t before = rest.size();
        takeCharacter(rest);
        room -= before - rest.size() >= 3 ? 2 : 1;
        // What remained before this character gives its offset from the start, so the cut falls
        // between characters and never inside one.
        if (room < 0) return draft.text.substr(0, draft.text.size() - before) + "...";
    }
    return draft.text;
}

// The two paid channels count their messages in different places: crossChatTimes comes in a
// message of its own, the world count is a role value. Other channels cost 0.
int priceIn(int channel) {
    if (channel == ChatChannel::CrossServer) return RoleAssist::getCrossChatNeedJinbi(state().crossChatTimes);
    return channel == ChatChannel::World ? RoleAssist::getChatNeedJinbi(Role::self()->GetRoleValue(RV_WORLD_CHATS)) : 0;
}

// Returns false so that a check can give its notice and its answer in one expression.
static bool refused(const char* key) {
    toast(key);
    return false;
}

// The campaign gate is tested first, then the level, then the link between servers. Each test runs
// only if the one before it passed, so the player isn't shown several notices at once.
static bool mayWriteAcrossServers() {
    const OpenCondition needs = FunctionInterface::getOpenCampGateByBuildingType(Building::CrossServerChat);
    if (Role::self()->isPassTheGampaignGate(needs.campaign, needs.gate, false))
        return levelFrom(needs.level, "CROSS_CHAT_SEND_LEVEL") && servesCrossServer();
    if (const auto* campaign = PveCampaignTableData::getById(needs.campaign))
        toast("CROSS_CHAT_SEND_PVE", campaign->name, needs.gate + 1);
    return false;
}

// A private draft is tested for its function and its target before its text, so a missing target
// is reported even when nothing has been typed. Empty text is refused without a notice.
bool maySend(const Draft& draft) {
    if (draft.channel == ChatChannel::Private) {
        if (!functionOpen(Building::PrivateChat)) return false;
        if (draft.roleId == 0) return refused("CHAT_NO_TARGET");
    }
    if (draft.text.empty()) return false;
    switch (draft.channel) {
        case ChatChannel::World: return functionOpen(Building::WorldChat);
        case ChatChannel::Guild:
            return role<RoleGuild>().guild.common.guildId ? functionOpen(Building::GuildChat) : refused("CHAT_NO_FAMILY");
        case ChatChannel::CrossServer: return mayWriteAcrossServers();
        default: return true;
    }
}

// A successful call also starts the next pause, so ask once for each message and only after
// maySend() has agreed. Each channel has its own end, in server seconds. With an end of 1000, a
// try at 995 is refused with 5 seconds left, and one at 1000 passes. A refusal leaves the end
// alone, so repeated taps don't prolong the wait.
bool beginPause(int channel) {
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    int64_t& end = state().quietUntil[channel];
    if (now < end) {
        toast("LUCKYRUN_CANT_CUT_MODEL_TIME", end - now);
        return false;
    }
    end = now + pause;
    return true;
}

// Adds nothing to the local lists; the player's own lines are filed from what the server sends, as
// everyone else's are.
void send(const Draft& draft) {
    if (draft.text.empty()) return;
    const Role& player = *Role::self();
    const STRUCT_NC_ROLE_SEC_TALK_FLOW flow{.level = player.GetRoleValue(RV_LEVEL),
                                            .power = player.getFightPoint(),
                                            .kind = draft.channel + 1,
                                            .text = draft.text,
                                            .roleId = draft.roleId};
    mainScene().request(STRUCT_NCS_ROLE_CHAT_REQUEST{draft.channel, draft.text, draft.roleId, draft.name, flow}, {.wait = true});
}

// ================================================================ What the server says

static TalkPrivateStruct& conversationFor(int roleId) {
    TalkPrivateStruct* known = findConversation(roleId);
    return known ? *known : state().privateChats.emplace_back(TalkPrivateStruct{.roleId = roleId});
}

// Besides choosing the list, this renews what the conversation shows of the other player. If
// player 7 is our own and writes to 9, the peer is 9 and his name, level and head come from the
// target fields; in the answer they come from the sender's.
static std::vector<ChatInfo>& placeOf(const ChatInfo& line) {
    if (line.channel != ChatChannel::Private) return state().chatMessages[line.channel];
    TalkPrivateStruct& talk = conversationFor(peerOf(line));
    talk.name = isOwn(line) ? line.targetName : line.name;
    talk.level = isOwn(line) ? line.targetLevel : line.level;
    talk.headId = isOwn(line) ? line.targetHeadId : line.headId;
    talk.headFrameId = line.headFrameId;
    return talk.messages;
}

static void file(ChatInfo line) {
    line.text = withoutBannedWords(std::move(line.text));
    // The list must be found before the line is moved into it, because placeOf() still reads the
    // line's fields. Trimming comes last so that the new line counts towards the limit.
    std::vector<ChatInfo>& lines = placeOf(line);
    lines.push_back(std::move(line));
    keepNewest(lines);
}

// Filing comes first and makes sure that the conversation exists. A line from the other player
// marks it unread, one of our own marks it read.
static void onChatBroadcast(const ChatInfo& line) {
    file(line);
    if (line.channel == ChatChannel::Private) conversationFor(peerOf(line)).read = isOwn(line);
}

// The reply replaces everything, so both lists are emptied first; otherwise a second request would
// double the lines. The panels are told once, after the last line is filed.
static void historyCame(const STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE& r) {
    state().chatMessages.clear();
    state().privateChats.clear();
    for (const ChatInfo& line : r.lines) file(line);
    broadcast(chatChanged);
}

// Every player named here gets a conversation, even if no message of his has been filed yet. The
// read flag doesn't depend on the count.
static void unreadCame(const STRUCT_NCS_ROLE_CHATUnRead_RESPONSE& r) {
    state().chatUnread = r;
    for (const auto& [roleId, count] : r.roles) conversationFor(roleId).read = false;
    broadcast(chatChanged);
}

static void crossTimesCame(const STRUCT_NS_ROLE_CROSS_CHAT_TIMES& r) { state().crossChatTimes = r.count; }

static void blacklistChanged(const STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE& r) {
    if (r.result != 0) return;
    if (r.add) role<RoleScreens>().roleTexts[r.roleId] = r.name;
    else role<RoleScreens>().roleTexts.erase(r.roleId);
}

// A new member reads what has been said before him. At the login the chat asks by itself.
static void guildCame(const STRUCT_NS_FAMILY_ASK_FAMILY_DATA& r) {
    const int64_t guild = r.guild.common.guildId, before = std::exchange(state().guild, guild);
    if (guild && guild != before && before >= 0) askForHistory();
}

// These handlers change the stored data; those in shown, below, speak to the player. A blacklist
// reply is handled in both: here the name is kept or erased, there the notice is given and the
// history asked for again.
static const ModelRows stored{onChatBroadcast, historyCame, unreadCame, crossTimesCame, blacklistChanged, guildCame};

static void showRefusal(const STRUCT_NCS_ROLE_CHAT_RESPONSE& r) {
    passed(r.result, {{TooPoor, "ZHENGSHOU_NO_YUANBAO"},
                      {TooEarly, "CHAT_CD"},
                      {Offline, "CHAT_OFFLINE"},
                      {Blocked, "CHAT_BLACKLIST"},
                      {ChannelDown, "CHAT_SERVERCLOSE"},
                      {BadText, "FAMILY_MAIL_FEIFAZIFU"},
                      otherwise(nullptr)});
}

// What he has said in public goes with him, and comes back.
static void showBlacklist(const STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE& r) {
    if (r.result != 0) return;
    toast(r.add ? "ADD_BLACKLIST" : "REMOVE_BLACKLIST");
    askForHistory();
}

static const SceneRows shown{showRefusal, showBlacklist};

}    // namespace chat
