// The leaderboards: who plays in the zone, and the lords of the package.
#include "protocol/ranklist.h"

#include "Classes/public/StaticData/HeroTable.h"
#include "base/Files.h"
#include "protocol/playerdetails.h"
#include "server/Answers.h"

#include <algorithm>

namespace server {

namespace {

struct Lord {
    std::string name;
    int32_t level{}, power{}, stars{}, gateCode{}, flowers{}, headId{}, titleId{};
    std::string guildName;
    int32_t heroId{}, heroLevel{}, heroPower{}, heroStar{};    // his best one
    int32_t roleId{};
    RECORD
};

void Lord::walk(wire::Walk& w) {
    w(name, level, power, stars, gateCode, flowers, headId, titleId, guildName, heroId, heroLevel, heroPower, heroStar);
}

std::vector<Lord> readLords() {
    const std::string file = files::read("server/lords.txt").value_or("");
    std::string_view text = std::string_view(file).substr(std::min(file.find("\n["), file.size()));
    std::vector<Lord> lords;
    if (!wire::scan(text, wire::field(lords))) logError("server", "can't read the lords");
    for (size_t i = 0; i < lords.size(); ++i) lords[i].roleId = int32_t(i) + 1;
    return lords;
}

// The game's own figure knows equipment and bonds, too; this one is enough for an order.
int32_t worth(const HeroTableData& h, int level) {
    const float atFirst = h.baseAttack + h.baseArmor + h.baseHp / 10 + h.baseSpeed;
    const float eachLevel = h.attackGrowth + h.armorGrowth + h.hpGrowth / 10 + h.speedGrowth;
    return int32_t(atFirst + eachLevel * float(level - 1));
}

Lord lordOf(const Player& p) {
    Lord lord{.name = p.name(), .level = p.level(), .headId = p.value(RV_HEAD), .roleId = p.id};
    for (const auto& [uuid, item] : p.items()) {
        const HeroTableData* hero = HeroTableData::getById(item.itemId);
        const int32_t power = hero ? worth(*hero, item.level) : 0;
        if (item.fightPos > 0) lord.power += power;
        if (power <= lord.heroPower) continue;
        lord.heroId = item.itemId;
        lord.heroLevel = item.level;
        lord.heroPower = power;
        lord.heroStar = item.jueXingLevel;
    }
    for (const auto& [campaign, info] : p.role().campaigns) {
        for (const auto& [gate, stars] : info.stars) {
            lord.stars += stars;
            lord.gateCode = std::max(lord.gateCode, campaign * 100 + gate);
        }
        for (const auto& [gate, stars] : info.eliteStars) lord.stars += stars;
    }
    return lord;
}

std::vector<Lord> everybody(const Player& asks) {
    static const std::vector<Lord> lords = readLords();
    std::vector<Lord> all = lords;
    for (const Player* p : asks.world.accounts()) all.push_back(lordOf(*p));
    return all;
}

STRUCT_ZHUGONG_RANKINFO asPlayer(const Lord& l, int32_t rank) {
    return {.roleId = l.roleId,
            .name = l.name,
            .level = uint8_t(l.level),
            .power = l.power,
            .headId = l.headId,
            .powerRank = rank,
            .pveStars = l.stars,
            .starRank = rank,
            .gateCode = l.gateCode,
            .titleId = l.titleId,
            .guildName = l.guildName};
}
STRUCT_HERO_RANKINFO asHero(const Lord& l, int32_t rank) {
    return {.heroId = l.heroId,
            .rank = rank,
            .roleId = l.roleId,
            .name = l.name,
            .heroLevel = uint8_t(l.heroLevel),
            .power = l.heroPower,
            .level = uint8_t(l.level),
            .heroStar = l.heroStar};
}
STRUCT_FLOWER_RANKINFO byFlowers(const Lord& l, int32_t rank) {
    return {.roleId = l.roleId,
            .rank = rank,
            .name = l.name,
            .level = l.level,
            .flowerCount = l.flowers,
            .headId = l.headId,
            .titleId = l.titleId,
            .guildName = l.guildName};
}

}    // namespace

static void board(const Player& p, const STRUCT_NC_RANKLIST_REQUEST& ask, Answer& a) {
    enum : uint8_t { Power, Others, Heroes, Stars, Flowers };
    static constexpr int32_t Lord::*counted[] = {&Lord::power, &Lord::power, &Lord::heroPower, &Lord::stars, &Lord::flowers};
    constexpr int perPage = 10, fewest = 3;    // the game shows no page with fewer places

    STRUCT_NS_RANKLIST_RESPONSE r{.listKind = ask.listKind, .page = ask.page};
    if (ask.listKind > Flowers) return a.reply(r);
    const auto value = counted[ask.listKind];
    std::vector<Lord> lords = everybody(p);
    if (ask.listKind == Heroes || ask.listKind == Flowers) std::erase_if(lords, [=](const Lord& l) { return l.*value == 0; });
    std::ranges::stable_sort(lords, std::greater(), value);

    const int count = int(lords.size());
    const auto own = std::ranges::find(lords, p.id, &Lord::roleId);
    r.myRank = own != lords.end() ? int32_t(own - lords.begin()) : ask.listKind == Flowers ? -1 : 9999;
    r.lastPage = uint8_t(std::max(0, count - fewest) / perPage);
    const int first = ask.page * perPage, end = std::min(count, first + perPage);
    const auto fill = [&](auto& list, auto record) {
        for (int i = first; i < end; ++i) list.push_back(record(lords[size_t(i)], i));
    };
    const Lord self = lordOf(p);
    switch (ask.listKind) {
        case Power: fill(r.powerList, asPlayer), r.powerSelf = asPlayer(self, r.myRank); break;
        case Others: fill(r.otherList, asPlayer); break;
        case Heroes: fill(r.heroList, asHero), r.heroSelf = asHero(self, r.myRank); break;
        case Stars: fill(r.starList, asPlayer), r.starSelf = asPlayer(self, r.myRank); break;
        case Flowers: fill(r.flowerList, byFlowers), r.flowerSelf = byFlowers(self, r.myRank); break;
    }
    a.reply(r);
}

static void details(const Player& p, const STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST& ask, Answer& a) {
    const std::vector<Lord> lords = everybody(p);
    const auto found = std::ranges::find(lords, ask.roleId, &Lord::roleId);
    if (found == lords.end()) return a.reply(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE{});
    const Lord& l = *found;
    Ranklist_Role_Details d{.roleId = l.roleId,
                            .level = l.level,
                            .power = l.power,
                            .name = l.name,
                            .titleId = l.titleId,
                            .guildName = l.guildName,
                            .headId = l.headId};
    if (l.heroId) d.heroes = {{.heroId = l.heroId, .level = l.heroLevel, .power = l.heroPower, .jueXingLevel = l.heroStar}};
    a.reply(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE{true, d});
}

ANSWERS(board, details)

}    // namespace server
