// The step "sameAsServer": the game's model of the player, field by field, against what a login would tell now.
//
// Our server tells its whole state once more, and the model hears it. Nothing may change by that: whatever does was lost or
// mistaken on the way. What no login tells, such as the lists of open screens, stays as it is and so is no difference. An empty
// model hears it, too: what it has not is left over from before the login, which should have replaced it.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleState.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "app/play/OwnServer.h"
#include "base/Cells.h"
#include "base/Lookup.h"
#include "base/Sandbox.h"
#include "platform/PlayScript.h"
#include "protocol/campaign.h"
#include "protocol/mail.h"
#include "server/Server.h"

#include <iterator>
#include <sstream>

#include "generated/Members.inc"

using namespace play;

namespace {

using Texts = std::map<std::string, std::string>;    // every field by its name
const std::string nothing = "nothing";

template<class T>
concept HasMembers = requires(T& t) { eachMember(t, [](const char*, auto&) {}); };

class Teller {
public:
    template<class T> void operator()(const std::string& name, T& value) {
        if constexpr (HasMembers<T>) {
            eachMember(value, [&](const std::string& member, auto& inner) { (*this)(name + "." + member, inner); });
        } else if constexpr (std::is_enum_v<T>) {
            texts[name] = std::to_string(int(value));
        } else if constexpr (std::is_array_v<T> || (wire::IsContainer<T> && !wire::IsMap<T>)) {
            int i = 0;
            for (auto&& each : value) {
                auto copy = each;    // sets are constant, and lists of bool have no elements
                (*this)(format("%s[%d]", name, i++), copy);
            }
        } else if constexpr (wire::IsMap<T>) {
            for (auto& [key, each] : value) (*this)(format("%s[%d]", name, int64_t(key)), each);
        } else if constexpr (requires { value.first; }) {
            (*this)(name + ".first", value.first);
            (*this)(name + ".second", value.second);
        } else if constexpr (requires {
                                 value.uuid;
                                 value.get();
                             }) {
            texts[name] = std::to_string(value.uuid);
        } else {
            texts[name] = wire::print(value);
        }
    }
    Texts texts;
};

Texts wholeModel() {
    Teller tell;
    Role& player = *Role::self();
    for (int kind = 0; kind <= UINT8_MAX; ++kind) {
        int value = player.GetRoleValue(ROLE_ATTR_VALUES(kind));
        tell(format("value %d", kind), value);
    }
    for (const Item* item : player.bag.getAllItems()) {
        ROLE_ITEM_INFO info = item->info;
        tell(format("item %d (%d)", info.uuid, info.itemId), info);
    }
    role<RoleHeroes>().promptsFightPoint = true;    // off during each login
    tell("core", static_cast<RoleCore&>(player));
    tell("mail", player.mails);
    tell("campaign", player.campaigns);
    tell("event", player.activities.infos);
    tell("skillStars", player.bag.skillStars);
#define TELL(T) tell(#T, role<T>());
    EACH_STATE(TELL)
    return std::move(tell.texts);
}

struct Told {
    uint32_t id;
    std::string body;
};

// What the server would tell now at a login; and the names of whatever is below zero.
std::vector<Told> stateOnServer(std::string& belowZero) {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    std::vector<Told> all;
    OwnServer::get()->happen([&](server::Player& p, server::Answer&) {
        for (const auto& [kind, value] : p.values())
            if (value < 0 && kind != RV_REGISTRATION) belowZero += format("\n    value %d is %d", kind, value);
        for (const auto& [uuid, item] : p.items())
            if (item.count < 0) belowZero += format("\n    %d of item %d", item.count, item.itemId);
        server::pushState(p, [&](uint32_t id, const wire::Field& record) {
            csv::Buffer bytes(4096, csv::Buffer::Growing);
            wire::write(record, bytes);
            all.push_back({id, {reinterpret_cast<char*>(bytes.base), size_t(bytes.pos)}});
        });
    });
    return all;
}

std::vector<std::string> wordsOf(const std::string& text) {
    std::istringstream in(text);
    return {std::istream_iterator<std::string>(in), {}};
}

// Times that are reckoned from what is left of them can be seconds apart.
bool isSameTime(const std::string& a, const std::string& b) {
    constexpr int64_t longAgo = 1'000'000'000;
    const int64_t one = csv::toInt64(a), other = csv::toInt64(b);
    return one > longAgo && other > longAgo && std::abs(one - other) <= 3;
}

// Whether the server itself has changed these words a moment later: then they count seconds, or what grows with them.
bool differOnlyInTime(const std::string& game, const std::string& server, const std::string& serverLater) {
    const std::vector<std::string> here = wordsOf(game), there = wordsOf(server), later = wordsOf(serverLater);
    if (here.size() != there.size() || there.size() != later.size()) return false;
    for (size_t i = 0; i < here.size(); ++i)
        if (here[i] != there[i] && there[i] == later[i] && !isSameTime(here[i], there[i])) return false;
    return true;
}

// Long records only around the first difference.
std::string excerpt(const std::string& text, size_t at) {
    constexpr size_t before = 30, length = 80;
    const size_t from = at > before ? at - before : 0;
    return (from ? "..." : "") + text.substr(from, length) + (from + length < text.size() ? "..." : "");
}

// Whether a login may tell it otherwise, though nothing is wrong.
bool mayDiffer(const std::string& name, const std::string& game, const std::string& server) {
    const auto isOneOf = [&](std::initializer_list<const char*> names) {
        return std::ranges::any_of(names, [&](const char* known) { return name.starts_with(known); });
    };
    const bool wasSeen = game == "0" && server == "1", isOver = server == "0" || server == nothing;
    const bool nobodyIsOut = game.ends_with("] 0") && server.ends_with("] 0");
    return isOneOf({"core.pvpRank", "RoleBosses.idleReward", "RoleCityWar.cityFightResources", "RoleDrawEvents.wishes",
                    "RoleGuildBeast.guildBeast", "RoleLevy.levy", "RoleLoginEvents.returnPlayer", "RoleMansion.mastersBefore",
                    "RoleRechargeEvents.fundInfo"}) ||                                            // asked anew by their pages
           (wasSeen && isOneOf({"RoleLoginEvents.inviteFlag", "RoleEvents.notifications"})) ||    // news at each login
           (nobodyIsOut && isOneOf({"RoleLevy.explorations["})) ||    // the choice is the game's until he sets out
           (isOver && isOneOf({"event[", "RoleShops.buyBackButton", "RoleShops.limitTimeGifts", "RoleTreasureMap.announced"}));
}

std::string differences(const Texts& game, const Texts& server, const Texts& serverLater) {
    constexpr int most = 30;
    std::string all;
    int count = 0;
    const auto compare = [&](const std::string& name) {
        const std::string here = valueIn(game, name, nothing), there = valueIn(server, name, nothing);
        if (here == there || differOnlyInTime(here, there, valueIn(serverLater, name, nothing)) || mayDiffer(name, here, there))
            return;
        if (++count > most) return;
        const size_t at = size_t(std::ranges::mismatch(here, there).in1 - here.begin());
        all += format("\n    %s: the game has %s, the server %s", name, excerpt(here, at), excerpt(there, at));
    };
    for (const auto& [name, text] : server) compare(name);
    for (const auto& [name, text] : game)
        if (!server.contains(name)) compare(name);
    return count > most ? all + format("\n    and %d more", count - most) : all;
}

Texts modelAfter(const std::vector<Told>& told) {
    for (const Told& message : told) ModelRows::call({.id = int(message.id), .body = csv::Buffer::view(message.body)});
    return wholeModel();
}

// Of a list, or of another member, the name of the whole.
std::string wholeOf(const std::string& name) { return name.substr(0, name.find('[')); }

// What a login tells of, and doesn't replace.
std::string leftOver(const Texts& game, const std::vector<Told>& told) {
    static const std::set<std::string> toldInParts{
        // at the login, by pages and by scenes
        "RoleBosses.worldBoss", "RoleEvents.notifications", "RoleFriends.friends", "RoleMelee.entry"};
    const int64_t clock = TimeOffSetManager::s_ServerClientTimeOffset;
    const Sandbox apart;
    TimeOffSetManager::s_ServerClientTimeOffset = clock;
    const Texts empty = wholeModel();
    Texts before = game, fresh = modelAfter(told);
    std::set<std::string> replaced;
    for (const auto& [name, text] : fresh)
        if (valueIn(empty, name, nothing) != text && !toldInParts.contains(wholeOf(name))) replaced.insert(wholeOf(name));
    std::erase_if(before, [&](const auto& member) { return member.second == "0" && !fresh.contains(member.first); });
    for (Texts* model : {&before, &fresh})
        std::erase_if(*model, [&](const auto& member) { return !replaced.contains(wholeOf(member.first)); });
    return differences(before, fresh, fresh);
}

void sameAsServer(const Words&) {
    constexpr float moment = 6;
    std::string wrong;
    const std::vector<Told> told = stateOnServer(wrong);
    const Texts game = wholeModel(), server = modelAfter(told);
    wrong += leftOver(server, told);
    wait(moment);
    std::string ignored;
    wrong += differences(game, server, modelAfter(stateOnServer(ignored)));
    if (!wrong.empty()) throw Trouble("they differ:" + wrong);
}

const Steps steps{{"sameAsServer", "", sameAsServer}};

}    // namespace
