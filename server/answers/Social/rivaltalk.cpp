// Rivals keep the chat alive: they say a line now and then, and answer whoever writes to them. Their words stand in
// server/world/talk.txt. They throw dice of their own, so that their talk changes nobody's luck.
#include "Classes/public/ChatRules.h"
#include "base/Files.h"
#include "base/Lookup.h"
#include "server/Clock.h"
#include "server/Rivals.h"
#include "server/answers/Social/channels.h"
#include "server/guilds.h"

#include <sstream>

namespace server {

namespace {

struct Topic {
    int32_t channel;
    const char* name;    // in the file
};
constexpr Topic topics[] = {{ChatChannel::World, "world"}, {ChatChannel::Guild, "guild"}, {ChatChannel::CrossServer, "cross"}};

}    // namespace

static std::vector<std::string> linesAbout(std::string_view topic) {
    std::vector<std::string> found;
    std::istringstream file(files::read("server/world/talk.txt").value_or(""));
    for (std::string name, text; file >> name && std::getline(file >> std::ws, text);)
        if (name == topic) found.push_back(text);
    return found;
}

static std::vector<int32_t> speakersOf(const World& zone, int32_t channel, int64_t guildId) {
    constexpr float farEnough = 0.5f;    // to have a voice on all servers
    const Guild* guild = findIn(guildsOf(zone), guildId);
    std::vector<int32_t> ids = channel == ChatChannel::CrossServer ? rivalsOfOtherServers(zone) : rivalsOf(zone);
    std::erase_if(ids, isRobot);
    if (channel == ChatChannel::Guild) std::erase_if(ids, [&](int32_t id) { return !guild || !guild->members.contains(id); });
    else std::erase_if(ids, [](int32_t id) { return rivalWithId(id)->strength < farEnough; });
    return ids;
}

// Each channel goes through its lines of the file in turn, so that nobody repeats what another has just said. The last is said
// now, the others a minute apart before it.
static void talk(const Topic& topic, int64_t guildId, int count, Answer& a) {
    const std::vector<std::string> texts = linesAbout(topic.name);
    const std::vector<int32_t> speakers = speakersOf(a.world, topic.channel, guildId);
    if (texts.empty() || speakers.empty()) return;
    Dice dice(uint64_t(now() + topic.channel + guildId));
    while (count-- > 0) {
        const auto next = size_t(saidIn(a.world, topic.channel, guildId));
        ChatLine line = lineOf(*a.world.player(dice.oneOf(speakers)), topic.channel, texts[next % texts.size()]);
        line.time -= 60 * count;
        sayInPublic(line, guildId, a);
    }
}

// Nobody talks for players who have no chat yet.
static bool listens(const Player& p) { return p.role().campaigns.contains(2); }

static void breakSilence(const Player& p, Answer& a) {
    for (const Topic& topic : topics)
        if (listens(p) && saidIn(p.world, topic.channel, guildIdOf(p)) == 0) talk(topic, guildIdOf(p), 3, a);
}

// One channel after the other.
static void chatter(Answer& a) {
    const Topic& topic = topics[size_t(now() / 60) % std::size(topics)];
    std::set<int64_t> guilds;
    for (const Player* p : a.world.online())
        if (listens(*p)) guilds.insert(topic.channel == ChatChannel::Guild ? guildIdOf(*p) : 0);
    for (const int64_t guildId : guilds) talk(topic, guildId, 1, a);
}

// ---- In private. The alarm's key holds both roles.

static void answer(int64_t key, Answer& a) {
    Player *player = a.world.player(int32_t(key >> 32)), *rival = a.world.player(int32_t(key));
    if (!player || !rival || hasBlocked(*player, rival->id)) return;
    std::vector<std::string> texts = linesAbout("answer");
    std::erase(texts, lastAnswerTo(*player, rival->id));
    if (texts.empty()) return;
    sayInPrivate(*rival, *player, Dice(uint64_t(now())).oneOf(texts), a);
}
static const Alarm answering{"rivalAnswers", answer};

static void thinkItOver(const Player& speaker, const Player& rival, Answer& a) {
    answering.set(a.world, int64_t(speaker.id) << 32 | rival.id, now() + 3);
}

HOOKS(beforeHistory(breakSilence), everyWhileOn(1min, chatter), onRivalAddressed(thinkItOver))

}    // namespace server
