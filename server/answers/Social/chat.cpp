/*
 * Keeps what is said in the world, guild and cross-server channels and between two roles, and
 * passes it on to those who are online. A player's line goes from write to deliver, which checks
 * it, and on to sayInPublic or sayInPrivate; these store it before they push it, because the
 * unread counts sent ahead of it are taken from the store. Public channels are counted by
 * comparing all that was ever said with what had been said at a player's last look, private
 * conversations by a counter of their own. Announcements of the server join the world channel by
 * the same way.
 */
#include "server/chat.h"
#include "server/Deeds.h"
#include "server/about.h"

#include "Classes/public/BannedWords.h"
#include "Classes/public/ChatRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Building.h"
#include "base/Format.h"
#include "base/Lookup.h"
#include "base/Utf8.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Orders.h"
#include "server/Rivals.h"
#include "server/answers/Social/channels.h"
#include "server/guilds.h"
#include "server/whoIs.h"

namespace server {

namespace {

// Lines is cut to the newest, but said only grows. So the difference to an earlier said still
// tells how much is new when the old lines are gone.
struct Channel {
    std::vector<ChatLine> lines;    // the newest
    int32_t said{};                 // in all its time
    FIELDS(lines, said)
};
struct ZoneChannels : std::map<int64_t, Channel> {};    // by guild; 0 is the world's
// Kept with the worlds and not in a zone, so the zones share this one.
struct CrossChannel : Channel {};

// Both sides hold a copy of their own, under the other's id. It is created together with its first
// line and must not be empty: file looks at the last line of each to choose which one goes.
struct Conversation {
    std::vector<ChatLine> lines;
    int32_t unread{};
    FIELDS(lines, unread)
};

struct Chatter {
    std::map<int32_t, Conversation> conversations;    // by the other's role
    std::map<int32_t, int32_t> read;                  // by channel: how much had been said when he last looked
    int64_t readGuild{};                              // whose channel that was
    std::map<int32_t, int32_t> wroteAt;               // by channel
    FIELDS(conversations, read, readGuild, wroteAt)
};

}    // namespace

KEPT(ZoneChannels, "chat")
KEPT(CrossChannel, "crossChat")
KEPT(Chatter, "chatter")

constexpr int32_t publicChannels[] = {ChatChannel::World, ChatChannel::Guild, ChatChannel::CrossServer};

int64_t guildIdOf(const Player& p) {
    const Guild* guild = guildOf(p);
    return guild ? guild->id : 0;
}
// The blacklist lies in the role's texts, by role id with the name as text; block fills it.
bool hasBlocked(const Player& p, int32_t roleId) { return p.role().texts.contains(roleId); }

// For reading only: where nothing has been said yet it gives the shared empty channel and adds no
// entry to the zone.
static const Channel& channelOf(const World& zone, int32_t channel, int64_t guildId) {
    static const Channel silent;
    if (channel == ChatChannel::CrossServer) return std::as_const(zone.worlds()).kept<CrossChannel>();
    // Key 0 is the world's channel. Without this line a player with no guild would read the
    // world's lines as those of his guild.
    if (channel == ChatChannel::Guild && !guildId) return silent;
    const Channel* found = findIn(zone.kept<ZoneChannels>(), channel == ChatChannel::Guild ? guildId : 0);
    return found ? *found : silent;
}
static const Channel& channelOf(const Player& p, int32_t channel) { return channelOf(p.world, channel, guildIdOf(p)); }

int32_t saidIn(const World& zone, int32_t channel, int64_t guildId) { return channelOf(zone, channel, guildId).said; }

std::string lastAnswerTo(const Player& p, int32_t roleId) {
    // Lines stand in the order in which they were said, so the last match is the newest. His own
    // lines in the same conversation are passed over.
    std::string last;
    if (const Conversation* talk = findIn(p.kept<Chatter>().conversations, roleId))
        for (const ChatLine& line : talk->lines)
            if (line.roleId == roleId) last = line.text;
    return last;
}

// ---- What is unread

static int32_t unreadIn(const Player& p, int32_t channel) {
    const Chatter& his = p.kept<Chatter>();
    const Channel& all = channelOf(p, channel);
    // What he had read in a former guild says nothing about the new one, so there he starts from
    // 0.
    const int32_t read = channel == ChatChannel::Guild && his.readGuild != guildIdOf(p) ? 0 : valueIn(his.read, channel);
    // With 250 said and 240 read, the last 10 lines are looked at. With 100 read and only 50 lines
    // still kept, the 150 are cut to 50, or the iterator would start before the first line.
    const auto first = all.lines.end() - std::clamp<int64_t>(all.said - read, 0, std::ssize(all.lines));
    const auto isNews = [&](const ChatLine& line) { return line.roleId != p.id && !hasBlocked(p, line.roleId); };
    return int32_t(std::count_if(first, all.lines.end(), isNews));
}

static void tellUnread(const Player& p, Answer& a) {
    STRUCT_NCS_ROLE_CHATUnRead_RESPONSE news;
    for (const int32_t channel : publicChannels)
        if (const int32_t count = unreadIn(p, channel)) news.channels[channel] = count;
    // Finds the newest line written by another in the conversations with something unread; his own
    // lines don't count. At the same second the one met later wins.
    const ChatLine* last = nullptr;
    for (const auto& [roleId, talk] : p.kept<Chatter>().conversations) {
        if (talk.unread == 0) continue;
        news.roles[roleId] = talk.unread;
        for (const ChatLine& line : talk.lines)
            if (line.roleId == roleId && (!last || line.time >= last->time)) last = &line;
    }
    if (last) std::tie(news.roleId, news.headId, news.headFrameId) = std::tie(last->roleId, last->headId, last->headFrameId);
    a.to(p).push(news);
}

static void read(Player& p, const STRUCT_NCS_ROLE_CHAT_CHAT_ReadInfo_REQUEST& ask, Answer&) {
    Chatter& his = p.kept<Chatter>();
    if (ask.channel == ChatChannel::Guild) his.readGuild = guildIdOf(p);
    // A public channel is read by noting its count, a conversation by setting its counter to 0.
    // The conversation must exist already, since the brackets would otherwise create one without
    // lines.
    if (std::ranges::count(publicChannels, ask.channel)) his.read[ask.channel] = channelOf(p, ask.channel).said;
    else if (his.conversations.contains(ask.roleId)) his.conversations[ask.roleId].unread = 0;
}

// The game takes all that it lists as read, so the counts come behind it.
static void history(const Player& p, const STRUCT_NCS_ROLE_CHAT_HISTORY_REQUEST&, Answer& a) {
    // Comes first, so that whatever the hooks say here is already in the list.
    beforeHistory.run(p, a);
    std::vector<ChatLine> lines;
    const auto add = [&](const std::vector<ChatLine>& more) { lines.insert(lines.end(), more.begin(), more.end()); };
    for (const int32_t channel : publicChannels) add(channelOf(p, channel).lines);
    // Done before the conversations are added: blocking hides a role's public lines, while old
    // private ones stay in the list.
    std::erase_if(lines, [&](const ChatLine& line) { return hasBlocked(p, line.roleId); });
    for (const auto& [roleId, talk] : p.kept<Chatter>().conversations) add(talk.lines);
    // Being stable, it leaves lines of the same second in the order in which they were added.
    std::ranges::stable_sort(lines, {}, &ChatLine::time);
    // Only these copies get today's names; the kept lines stay as they were written.
    for (ChatLine& line : lines) {
        nameAsToday(line.name, line.roleId, a.world);
        nameAsToday(line.targetName, line.targetRoleId, a.world);
    }
    a.reply(STRUCT_NCS_ROLE_CHAT_HISTORY_RESPONSE{lines});
    tellUnread(p, a);
}

// ---- Saying something

ChatLine lineOf(const Player& speaker, int32_t channel, const std::string& text) {
    auto line = about<ChatLine>(speaker);
    line.channel = channel;
    line.text = text;
    line.time = now();
    // Who has no guild is sent as a plain Member.
    line.guildJob = guildOf(speaker) ? guildOf(speaker)->postOf(speaker) : GuildPost::Member;
    return line;
}

static void tell(const Player& p, const ChatLine& line, Answer& a) {
    if (line.roleId != p.id) tellUnread(p, a);
    a.to(p).push(line);
}

void sayInPublic(const ChatLine& line, int64_t guildId, Answer& a) {
    const bool everywhere = line.channel == ChatChannel::CrossServer, inGuild = line.channel == ChatChannel::Guild;
    // Unlike channelOf this creates the channel when its first line is said.
    Channel& channel = everywhere ? a.worlds.kept<CrossChannel>() : a.world.kept<ZoneChannels>()[inGuild ? guildId : 0];
    channel.lines.push_back(line);
    chat::keepNewest(channel.lines);
    ++channel.said;
    // A cross-server line goes to the inhabited worlds, any other only to this one, and there a
    // guild's line only to its members.
    for (const World* zone : everywhere ? a.worlds.inhabited() : std::vector{&a.world})
        for (const Player* p : zone->online())
            if ((!inGuild || guildIdOf(*p) == guildId) && !hasBlocked(*p, line.roleId)) tell(*p, line, a);
}

// Of too many conversations the one goes in which nothing was said for longest.
static void file(Player& p, int32_t peer, const ChatLine& line) {
    constexpr size_t most = 20;
    auto& all = p.kept<Chatter>().conversations;
    // A known peer pushes nobody out; only a new one beyond the 20 does.
    if (!all.contains(peer) && all.size() >= most)
        all.erase(std::ranges::min_element(all, {}, [](const auto& talk) { return talk.second.lines.back().time; }));
    Conversation& talk = all[peer];
    talk.lines.push_back(line);
    chat::keepNewest(talk.lines);
    // Only the other's lines are unread, not the player's own. More than chat::kept would count
    // lines that are no longer there.
    if (line.roleId == peer) talk.unread = std::min(talk.unread + 1, int32_t(chat::kept));
}

void sayInPrivate(Player& speaker, Player& listener, const std::string& text, Answer& a) {
    ChatLine line = lineOf(speaker, ChatChannel::Private, text);
    line.targetName = listener.name();
    line.targetRoleId = listener.id;
    line.targetLevel = listener.level();
    line.targetHeadId = std::as_const(listener).value(RV_HEAD);
    // Only roles with an account keep a conversation and are told of the line; for a lord on
    // either side this is skipped.
    for (const auto& [p, peer] : {std::pair{&speaker, listener.id}, {&listener, speaker.id}}) {
        if (p->account().empty()) continue;
        file(*p, peer, line);
        tell(*p, line, a);
    }
    // Runs last, so an answer the lord gives at once stands behind the line it answers.
    if (listener.account().empty()) onRivalAddressed.run(speaker, listener, a);
}

// ---- A player writes

static bool mayWriteIn(const Player& p, int32_t channel) {
    static const std::map<int32_t, BuildingType> functions{{ChatChannel::World, Building::WorldChat},
                                                           {ChatChannel::Guild, Building::GuildChat},
                                                           {ChatChannel::Private, Building::PrivateChat},
                                                           {ChatChannel::CrossServer, Building::CrossServerChat}};
    // Refuses unknown channels before functions.at, which would throw for them.
    if (!functions.contains(channel) || (channel == ChatChannel::Guild && !guildIdOf(p))) return false;
    // Not named again, yet needed: isFunctionOpened is given no player, and has to be asked while
    // this one stands as the role.
    const AsRole model = asRole(p);
    return FunctionInterface::isFunctionOpened(functions.at(channel), false);
}

// Rivals always listen, but for the robots.
static chat::Result reaches(const Player& p, const Player* other) {
    // Blocked is looked at before whether he is online, so a blocked player gets the same answer
    // in both cases.
    if (!other || other == &p || isRobot(other->id)) return chat::Offline;
    if (hasBlocked(*other, p.id)) return chat::Blocked;
    return other->account().empty() || other->world.isOnline(*other) ? chat::Sent : chat::Offline;
}

static chat::Result deliver(Player& p, const STRUCT_NCS_ROLE_CHAT_REQUEST& ask, Answer& a) {
    constexpr int32_t slack = 2;    // the game counts the pause by its own clock
    const std::string text = withoutBannedWords(std::string(utf8_trim(ask.text, chat::longest)));
    if (!mayWriteIn(p, ask.channel)) return chat::NotAllowed;
    // The bytes are taken as unsigned because those of UTF-8 letters beyond ASCII may be negative
    // as char, and would then pass for control characters.
    if (text.empty() || std::ranges::any_of(text, [](unsigned char c) { return c < ' '; })) return chat::BadText;
    // The pause runs for each channel by itself, but private lines to different roles share one. A
    // first line finds 0 here and passes.
    int32_t& wroteAt = p.kept<Chatter>().wroteAt[ask.channel];
    if (now() < wroteAt + chat::pause - slack) return chat::TooEarly;
    // Noted before the listener is looked up, so a private line that doesn't reach anybody costs
    // the pause too.
    wroteAt = now();

    if (ask.channel == ChatChannel::Private) {
        Player* other = a.world.player(ask.targetRoleId);
        if (const chat::Result result = reaches(p, other); result != chat::Sent) return result;
        sayInPrivate(p, *other, text, a);
    } else {
        sayInPublic(lineOf(p, ask.channel, text), guildIdOf(p), a);
    }
    // Only a line that was really passed on counts as a deed.
    did(p, Deed::Chat, 1, a, ask.channel);
    return chat::Sent;
}

static void write(Player& p, const STRUCT_NCS_ROLE_CHAT_REQUEST& ask, Answer& a) {
    const STRUCT_NCS_ROLE_CHAT_RESPONSE reply{deliver(p, ask, a)};
    if (reply.result == chat::Sent) a.reply(reply);
    else a.refuse(reply);
}

static void block(Player& p, const STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST& ask, Answer& a) {
    const Player* other = a.world.player(ask.roleId);
    if (!other || other == &p) return a.refuse(STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE{1});
    // Blocking somebody twice just writes his name anew.
    if (ask.add) p.role().texts[other->id] = other->name();
    else p.role().texts.erase(other->id);
    a.reply(STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_RESPONSE{0, other->id, other->name(), ask.add});
}

// ---- The server speaks

void announce(Answer& a, int32_t announcementId, const std::vector<std::string>& parts) {
    // Sent at once to all, and then kept as a world line, so that history still lists it for those
    // who come later. The line has no text of its own, only the template's id and its parts.
    a.pushAll(STRUCT_NS_ROLE_PUBLIC_TO_ROLE{announcementId, parts});
    sayInPublic({.channel = ChatChannel::World, .time = now(), .templateId = announcementId, .parts = parts}, 0, a);
}

void announceRecruit(const Player& p, int32_t heroId, Answer& a) {
    constexpr int32_t hasRecruited = 1, firstRare = 4;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    const ItemTableData* item = ItemTableData::getById(heroId);
    // The hero's id is also that of an item, which gives the name. Missing in either table, or of
    // a rarity below 4, he is passed over in silence.
    if (hero && item && hero->rarity >= firstRare) announce(a, hasRecruited, {p.name(), item->name});
}

// ---- Orders

// "say 0 Good morning" in a public channel, "say 1000001 Hello" to that role.
static void sayByOrder(Player& p, const Words& w, Answer& a) {
    // The first word is a channel if publicChannels has that number, otherwise the id of the role
    // to write to.
    const bool inPublic = std::ranges::count(publicChannels, w.number(0));
    STRUCT_NCS_ROLE_CHAT_REQUEST ask{.channel = inPublic ? w.number(0) : ChatChannel::Private, .targetRoleId = w.number(0)};
    for (size_t i = 1; i < w.count(); ++i) ask.text += w.text(i) + ' ';
    // Takes the way of a player's own line, so the pause, the open functions and the blacklist
    // hold for orders as well.
    if (const chat::Result result = deliver(p, ask, a); result != chat::Sent)
        throw BadOrder(format("refused with %d", int(result)));
}

// "announce 4 midnight"
static void announceByOrder(Player&, const Words& w, Answer& a) {
    std::vector<std::string> parts;
    for (size_t i = 1; i < w.count(); ++i) parts.push_back(w.text(i));
    announce(a, w.number(0), parts);
}

ANSWERS(write, read, history, block)
static const Orders orders{{"announce", "ID [PART...]", announceByOrder}, {"say", "CHANNEL_OR_ROLE WORD...", sayByOrder}};

}    // namespace server
