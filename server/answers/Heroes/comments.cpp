// The walls on which the players of a zone write about heroes. Rivals have been there first: their words stand in
// server/world/comments.txt, and they throw dice of their own.
#include "server/heroes.h"

#include "Classes/public/BannedWords.h"
#include "Classes/public/HeroComments.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Utf8.h"
#include "protocol/handbook.h"
#include "server/Clock.h"
#include "server/Rivals.h"

#include <sstream>

namespace server {

namespace {

struct Entry {
    // Numbered by lastEntry across all walls, so an id is unique in the zone and isn't used again
    // after a deletion.
    int64_t id{};
    std::string name, text;
    int32_t time{}, likes{};
    std::vector<int32_t> likedBy;    // accounts; rivals are only counted
    FIELDS(id, name, text, time, likes, likedBy)
};

struct Wall {
    std::vector<Entry> entries;    // the oldest first
    int32_t likes{};
    // Writers stay listed when their entry is removed, so each account writes once about a hero.
    std::vector<int32_t> likedBy, writers;
    FIELDS(entries, likes, likedBy, writers)
};

struct HeroWalls {
    std::map<int32_t, Wall> byHero;
    int64_t lastEntry{};
    FIELDS(byHero, lastEntry)
};

}    // namespace
KEPT(HeroWalls, "heroWalls")

static constexpr size_t mostEntries = 50;

static std::vector<std::string> rivalsWords() {
    std::vector<std::string> lines;
    // Without the file there are no lines, and the walls begin without entries. Empty lines and
    // those beginning with # are skipped.
    std::istringstream file(files::read("server/world/comments.txt").value_or(""));
    for (std::string line; std::getline(file, line);)
        if (!line.empty() && line.front() != '#') lines.push_back(line);
    return lines;
}

// The rarest are talked about most.
static Wall wallOfRivals(const HeroTableData& hero, World& zone) {
    constexpr int32_t hour = 3600;
    // The hero's id is the seed, so his wall gets the same throws whenever it is made. Adding or
    // moving a throw changes all that come after it.
    Dice dice(uint64_t(hero.id));
    const std::vector<std::string> words = rivalsWords();
    const std::vector<int32_t> rivals = rivalsOf(zone);
    // Never more than there are lines, so none appears twice on a wall. The lines are taken in a
    // row from a random start: of 10, starting at 8, a count of 4 takes 8, 9, 0 and 1.
    const size_t count = std::min({hero.rarity >= 5 ? size_t(20) : size_t(dice.between(3, 8)), words.size(), rivals.size()});
    const size_t first = size_t(dice.below(int(words.size())));

    Wall wall{.likes = dice.between(5, 40) * hero.rarity};
    // The times run up to the present, as entries stand with the oldest first: three entries are
    // 21, 14 and 7 hours old.
    for (size_t i = 0; i < count; ++i)
        wall.entries.push_back({.id = ++zone.kept<HeroWalls>().lastEntry,
                                .name = zone.player(rivals[(first + i) % words.size() % rivals.size()])->name(),
                                .text = format(words[(first + i) % words.size()], hero.name),
                                .time = int32_t(now()) - int32_t(count - i) * 7 * hour,
                                .likes = dice.below(60)});
    return wall;
}

static Wall* wallOf(int32_t heroId, World& zone) {
    const HeroTableData* hero = HeroTableData::getById(heroId);
    if (!hero) return nullptr;
    std::map<int32_t, Wall>& walls = zone.kept<HeroWalls>().byHero;
    // A wall is made when somebody first asks for it and is kept from then on. Null is returned
    // only for a hero who isn't in the table.
    if (!walls.contains(heroId)) walls[heroId] = wallOfRivals(*hero, zone);
    // Entries of a std::map don't move, so the pointer holds when other walls are added.
    return &walls[heroId];
}

static bool has(const std::vector<int32_t>& players, const Player& p) { return std::ranges::count(players, p.id); }

// False when he has done so before.
static bool like(auto& liked, const Player& p) {
    // Serves walls and entries alike; both have likes and likedBy. The list stops a second like,
    // while the count also includes those of rivals.
    if (has(liked.likedBy, p)) return false;
    liked.likedBy.push_back(p.id);
    ++liked.likes;
    return true;
}

static STRUCT_NSC_HERO_COMMENT_ONE seenBy(const Player& p, const Entry& entry) {
    return {entry.id, entry.likes, entry.name, entry.text, entry.time, has(entry.likedBy, p)};
}

static void read(Player& p, const STRUCT_NCS_HERO_COMMENT_HERO& ask, Answer& a) {
    const Wall* wall = wallOf(ask.heroId, a.world);
    if (!wall) return a.refuse(STRUCT_NSC_HERO_COMMENT_INFO{ask.heroId});
    STRUCT_NSC_HERO_COMMENT_INFO seen{ask.heroId, int32_t(wall->entries.size()), wall->likes, has(wall->writers, p),
                                      has(wall->likedBy, p)};
    for (const Entry& entry : wall->entries) seen.comments.push_back(seenBy(p, entry));
    a.reply(seen);
}

static void likeHero(Player& p, const STRUCT_NCS_HERO_COMMENT_ZAN_HERO& ask, Answer& a) {
    Wall* wall = wallOf(ask.heroId, a.world);
    // like both counts and tells whether it did, so it must run only once, and only when there is
    // a wall.
    a.reply(
        STRUCT_NSC_HERO_COMMENT_RTN_CODE{ask.heroId, wall && like(*wall, p) ? HeroComments::HeroLiked : HeroComments::Refused});
}

static void likeEntry(Player& p, const STRUCT_NCS_HERO_COMMENT_ZAN_COMMENT& ask, Answer& a) {
    // Stays false when the entry has been removed meanwhile or he liked it before. The id is
    // compared first, so no other entry is touched.
    bool counted = false;
    if (Wall* wall = wallOf(ask.heroId, a.world))
        for (Entry& entry : wall->entries) counted |= entry.id == ask.commentUuid && like(entry, p);
    a.reply(STRUCT_NSC_HERO_COMMENT_ZAN_COMMENT{ask.heroId, ask.commentUuid,
                                                counted ? HeroComments::CommentLiked : HeroComments::Refused});
}

static bool mayWrite(const Player& p, const Wall& wall, const STRUCT_NCS_HERO_COMMENT_NEW& ask) {
    // The length is counted in characters, not bytes, and with the spaces at both ends, though
    // these are cut off before the text is stored.
    return !has(wall.writers, p) && !utf8_trim(ask.text).empty() && countCharacters(ask.text) <= HeroComments::longest &&
           isDecent(ask.text) && cardOfFamily(p, ask.heroId);
}

static void write(Player& p, const STRUCT_NCS_HERO_COMMENT_NEW& ask, Answer& a) {
    Wall* wall = wallOf(ask.heroId, a.world);
    if (!wall || !mayWrite(p, *wall, ask)) {
        a.push(STRUCT_NSC_HERO_COMMENT_RTN_CODE{ask.heroId, HeroComments::Refused});
        return;
    }
    if (wall->entries.size() >= mostEntries) {
        // Of several with equally few likes the first is taken, which is the oldest.
        const auto leastLiked = std::ranges::min_element(wall->entries, {}, &Entry::likes);
        // Everybody is told before the entry is erased, because its id is read from it.
        a.pushAll(STRUCT_NS_HERO_COMMENT_DELETE{ask.heroId, leastLiked->id});
        wall->entries.erase(leastLiked);
    }
    // Noted together with the entry, so that mayWrite refuses his next one.
    wall->writers.push_back(p.id);
    wall->entries.push_back({++a.world.kept<HeroWalls>().lastEntry, p.name(), std::string(utf8_trim(ask.text)), int32_t(now())});
    // The new entry is the last one, since the oldest stand first.
    a.reply(STRUCT_NSC_HERO_COMMENT_NEW{ask.heroId, seenBy(p, wall->entries.back())});
}

ANSWERS(read, likeHero, likeEntry, write)

}    // namespace server
