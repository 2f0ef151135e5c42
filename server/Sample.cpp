/*
 * Fills a new account from text files. `fill` picks the account's own sample or the strangers'
 * one, reads that first and then each file in the folder of the same name. `rowsOf` cuts a file
 * into names and values, and `take` applies each row: `values` and `owns` are handled here, and
 * other names go to the player's own loading. The first row that can't be read ends the whole
 * filling with false, and what was applied before it stays.
 */
#include "server/Sample.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Files.h"
#include "base/Machine.h"
#include "base/WalkText.h"
#include "server/Clock.h"
#include "server/goods.h"

#include <filesystem>
#include <sstream>

namespace server {

namespace {

struct Owned {
    int32_t itemId{}, count{}, level{};
    int32_t place{};                   // a hero's in the line-up; of anything else, that of the hero who wears it
    TreasureClientData treasure;       // of one that has grown
    int32_t starRow{}, awakening{};    // of a hero who has; a divine weapon has so many stars
    FIELDS(itemId, count, level, place, treasure, starRow, awakening)
};

void own(Player& p, const Owned& owned) {
    // Fields left out of a row are 0, and most of the steps below then keep what `newItem` gave.
    ROLE_ITEM_INFO thing = newItem(owned.itemId, owned.level);
    if (owned.treasure.strengthLevel) thing.treasure = owned.treasure;
    if (const auto* row = HeroTableData::getById(owned.itemId)) {
        thing.fightPos = uint8_t(owned.place);
        thing.heroStar = owned.starRow;
        if (owned.awakening) thing.jueXingLevel = owned.awakening;
        // A hero's experience is what the row before his asks for. If there is no such row, as
        // below the first one, it stays as `newItem` set it.
        if (const auto* before = HeroStarTableData::getById(owned.starRow - 1))
            thing.starExp = RoleAssist::getHeroStarExpByQualityAndData(*before, row->rarity, row->heroType);
    } else if (ShenBingTableData::getById(owned.itemId)) {
        thing.starExp = owned.starRow;
        // Never lowers the level that a new weapon starts with.
        thing.jueXingLevel = std::max(owned.awakening, thing.jueXingLevel);
    }
    if (!HeroTableData::getById(owned.itemId) && owned.place) {
        // The wearer is looked up among what the player already has, so a hero must stand earlier
        // in the rows than the things he wears. If nobody holds that place, the thing has no new
        // owner.
        for (const auto& [uuid, hero] : p.items())
            if (hero.fightPos == owned.place) thing.ownerUuid = uuid;
    }
    addItems(p, thing, owned.count);
}

// A row begins at the margin with its name, and goes on over the lines that don't.
std::vector<std::pair<std::string, std::string>> rowsOf(const std::string& text) {
    std::vector<std::pair<std::string, std::string>> rows;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        // Without a space the whole line is the name and the value is empty, since `min` turns
        // `npos` into the line's length.
        const size_t first = line.find_first_not_of(' '), space = std::min(line.find(' '), line.size());
        // Blank lines and comments are dropped even within a value. Indentation before the # makes
        // no difference.
        if (first == std::string::npos || line[first] == '#') continue;
        // A line that begins with a digit, a bracket or a space continues the row above. Only the
        // very first line starts a row whatever it begins with.
        if (rows.empty() || std::isalpha(static_cast<unsigned char>(line[0])))
            rows.emplace_back(line.substr(0, space), line.substr(space));
        else rows.back().second += '\n' + line;
    }
    return rows;
}

}    // namespace

bool Sample::take(const std::string& name, std::string_view value) {
    if (name == "values") {
        Player::Values values;
        // Scanned into a local map first, so a value that can't be read changes nothing on the
        // player.
        if (!wire::scanStored(value, wire::field(values))) return false;
        for (const auto& [kind, number] : values) player_.value(ROLE_ATTR_VALUES(kind)) = number;
        return true;
    }
    if (name == "owns") {
        std::vector<Owned> owns;
        if (!wire::scanStored(value, wire::field(owns))) return false;
        for (const Owned& owned : owns) own(player_, owned);
        return true;
    }
    return player_.load(name, value) == Keeper::Loaded::Yes;
}

bool Sample::read(const std::string& file) {
    // A file that can't be read counts as empty: it has no rows and the result is true.
    for (const auto& [name, value] : rowsOf(files::read(file).value_or(""))) {
        if (take(name, value)) continue;
        logError("server", "%s: can't read \"%s\"", file, name);
        return false;
    }
    return true;
}

bool Sample::fill(Player& p, const std::string& account) {
    // Only letters and digits can name a file of one's own, so no slash or dot from an account's
    // name gets into the path.
    const bool plain = std::ranges::all_of(account, [](unsigned char c) { return std::isalnum(c); });
    const bool own = plain && account != "servers" && files::exists("server/" + account + ".txt");
    const std::filesystem::path first = files::fullPath("server/" + (own ? account : sampleOfStrangers) + ".txt");

    // A folder is listed in no certain order. The set sorts the paths, so that later files add to
    // earlier ones the same way every time.
    std::set<std::string> features;
    std::error_code noFolder;
    // With an error code a missing folder yields no files instead of throwing.
    for (const auto& file : std::filesystem::directory_iterator(first.parent_path() / first.stem(), noFolder))
        features.insert(file.path());

    p.setAccount(account);
    p.role().base.createTime = now();
    Sample sample(p);
    return sample.read(first) && std::ranges::all_of(features, [&](const std::string& file) { return sample.read(file); });
}

}    // namespace server
