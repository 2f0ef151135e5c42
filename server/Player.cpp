#include "server/Player.h"

#include "base/Files.h"
#include "base/Lookup.h"

#include <algorithm>
#include <filesystem>

namespace fs = std::filesystem;

namespace server {

void StartingItem::walk(wire::Walk& w) { w(itemId, count, level, place); }

static void startWith(Player& player) {
    for (const StartingItem& thing : std::exchange(player.owns, {})) {
        ROLE_ITEM_INFO& item = player.items[player.newUuid()];
        item.uuid = player.lastUuid;
        item.itemId = thing.itemId;
        item.count = thing.count;
        item.level = uint8_t(thing.level);
        item.fightPos = uint8_t(thing.place);
    }
}

std::vector<Player::Line> Player::lines() {
    STRUCT_NS_ROLE_SELF_SYNC& r = role;
    const auto line = [](const char* name, auto& value) { return Line{name, wire::field(value)}; };
    return {
        line("account", account),
        line("id", id),
        line("name", name),
        line("created", r.base.createTime),
        line("lastUuid", lastUuid),
        line("values", r.base.values),
        line("items", items),
        line("mails", mails),
        line("owns", owns),
        line("guild", guild),
        line("campaigns", r.campaigns),
        line("skillStars", r.skillStars),
        line("achievements", r.achievements),
        line("boxAchievements", r.boxAchievements),
        line("recruit", r.recruit),
        line("mall", r.mall),
        line("pvpRank", r.pvpRank),
        line("towers", r.towers),
        line("contestExchange", r.contestExchange),
        line("activity", r.activity),
        line("pvpLog", r.pvpLog),
        line("guildPveTeams", r.guildPveTeams),
        line("texts", r.texts),
        line("juniorWarBooks", r.juniorWarBooks),
        line("seniorWarBooks", r.seniorWarBooks),
        line("friendInvitations", r.friendInvitations),
        line("shenBings", r.shenBings),
        line("treasureMap", r.treasureMap),
        line("qianZhiExchange", r.qianZhiExchange),
        line("records", r.records),
        line("contestList", r.contestList),
        line("contestValue", r.contestValue),
        line("guildSciences", r.guildSciences),
    };
}

int32_t Player::value(int32_t kind) const { return valueIn(role.base.values, kind); }

// Letters and digits stay, so that files can be told apart; all else is written as its code.
static std::string fileName(const std::string& account) {
    std::string name;
    for (const char c : account)
        if (std::isalnum(static_cast<unsigned char>(c))) name += c;
        else name += format("%%%02x", unsigned(static_cast<unsigned char>(c)));
    return name + ".txt";
}

std::unique_ptr<Player> Players::read(const std::string& text, const std::string& where) {
    auto player = std::make_unique<Player>();
    const std::vector<Player::Line> lines = player->lines();
    for (std::string_view rest = text; !rest.empty();) {
        const size_t end = rest.starts_with('#') ? rest.find('\n') : rest.find_first_of(" \n");
        const std::string_view word = rest.substr(0, end);
        rest.remove_prefix(std::min(word.size() + 1, rest.size()));
        if (word.empty() || word.starts_with('#')) continue;
        const auto line = std::ranges::find(lines, word, &Player::Line::name);
        const bool readable = line != lines.end() && wire::scan(rest, line->value);
        lastId_ = std::max(lastId_, player->id);    // also of a player who can't be read: nobody else may get it
        if (readable) continue;
        logError("server", "%s: can't read \"%s\"", where, word);
        return nullptr;
    }
    return player;
}

Players::Players(std::string folder) : folder_(std::move(folder)) {
    if (!folder_.ends_with('/')) folder_ += '/';
    std::error_code none;    // before the first player is saved, there is no folder
    for (const auto& entry : fs::directory_iterator(files::writablePath() + folder_, none)) {
        if (entry.path().extension() != ".txt") continue;
        const std::string file = entry.path().filename();
        const auto& player = all_[file] = read(files::read(entry.path()).value_or("?"), entry.path());
        if (player) player->file = file;
    }
}

Player* Players::open(const std::string& account, int zone) {
    const std::string own = fileName(account), file = zone > 1 ? format("%d.%s", zone, own) : own;
    if (account.empty() || file.size() > 200) return nullptr;
    if (const auto known = all_.find(file); known != all_.end()) return known->second.get();

    std::optional<std::string> sample = files::read("server/" + own);
    if (!sample) sample = files::read("server/newcomer.txt");
    std::unique_ptr<Player> player = read(sample.value_or(""), "the sample for " + file);
    if (!player) return nullptr;
    player->file = file;
    player->account = account;
    player->role.base.createTime = int32_t(nowSeconds());
    for (auto& [id, mail] : player->mails) mail.time += int32_t(nowSeconds());    // samples tell how long ago
    startWith(*player);
    if (!player->name.empty()) giveRole(*player, player->name);
    return (all_[file] = std::move(player)).get();
}

Player* Players::withRoleName(const std::string& name) {
    for (const auto& [file, player] : all_)
        if (player && player->name == name) return player.get();
    return nullptr;
}

// Players of the first zone have no number before their name.
static std::string_view zoneOf(std::string_view file) { return file.substr(0, file.rfind('.', file.rfind('.') - 1) + 1); }

std::vector<const Player*> Players::inZoneOf(const Player& player) const {
    std::vector<const Player*> found;
    for (const auto& [file, other] : all_)
        if (other && other->id > 0 && zoneOf(file) == zoneOf(player.file)) found.push_back(other.get());
    return found;
}

void Players::giveRole(Player& player, const std::string& name) {
    player.id = ++lastId_;
    player.name = name;
}

bool Players::save(Player& player) {
    Player fresh;
    const std::vector<Player::Line> lines = player.lines(), usual = fresh.lines();
    std::string text;
    for (size_t i = 0; i < lines.size(); ++i)
        if (const std::string value = wire::print(lines[i].value); value != wire::print(usual[i].value))
            text.append(lines[i].name).append(" ").append(value).append("\n");
    return files::write(folder_ + player.file, text);
}

}    // namespace server
