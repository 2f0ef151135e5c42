// A hero's levels, stars and awakening, and the rebirth that undoes them.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/BagRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/MessageId.h"
#include "protocol/hero.h"
#include "server/wearers.h"

namespace server {

// Lets heroes grow by experience, stars and awakening, and gives back items for that growth when a
// hero is reborn. Star rows come in two kinds, told apart by needsStarItems: feedStars leaves the
// ones that are filled with experience, buyStar the ones that cost items. Awakening counts the
// heroes it used up in fedHeroes. Rebirth works out what to return from the grown hero first, and
// then makeNew wipes him and releases his runes and skills. Heroes are read through const pointers
// and written through p.change.
static const HeroTableData& rowOf(const ROLE_ITEM_INFO& hero) { return *HeroTableData::getById(hero.itemId); }

// ---- Levels

// Experience beyond the player's own level is lost. False when he can take none, or the items aren't there.
static bool feedExperience(Player& p, int64_t uuid, const std::map<int32_t, int32_t>& counts, Answer& a) {
    const ROLE_ITEM_INFO* hero = heroOf(p, uuid);
    if (!hero) return false;
    const HeroTableData& row = rowOf(*hero);
    // The player's level sets the ceiling, so the same hero can take more once the player has
    // risen.
    const int32_t before = hero->exp, most = mostExpAt(p.level(), row);

    Amounts costs;
    // Summed in 64 bits, because a count times an item's experience may not fit into 32.
    int64_t exp = before;
    for (const auto& [item, count] : counts) {
        // One item that gives no experience refuses the whole request, before anything is paid.
        if (RoleAssist::getTufeiExp(item) <= 0) return false;
        costs.push_back(inBag(item, count));
        exp += int64_t(count) * RoleAssist::getTufeiExp(item);
    }
    // An empty map, or counts that add nothing, fail the first test. A hero at the ceiling fails
    // the second, so he wastes no items. pay stands last, so it runs only when the rest holds.
    if (exp <= before || before >= most || !pay(p, costs, a)) return false;

    ROLE_ITEM_INFO& grown = *p.change(uuid);
    // With 900 of 1000 and items worth 300 he ends at 1000; the items are paid in full.
    grown.exp = int32_t(std::min<int64_t>(exp, most));
    const int32_t level = RoleAssist::getLevelByExp(grown.exp, row.rarity, row.heroType);
    // Writes the new level and compares it with the old one in one step: from 10 to 13 the deed
    // counts 3. No deed is reported when the level stays.
    if (const int32_t gained = level - std::exchange(grown.level, uint8_t(level)); gained > 0)
        did(p, Deed::HeroLevel, gained, a, row.id);
    return true;
}

static void levelUp(Player& p, const STRUCT_NCS_ROLE_HERO_LEVELUP& ask, Answer& a) {
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    // Copied as a number, since the hero's own experience changes below. It is 0 when there is no
    // such hero.
    const int32_t before = hero ? hero->exp : 0;
    // This request takes only what expItems lists; the quick way below leaves the choice to
    // getTufeiExp alone.
    const bool offered =
        std::ranges::all_of(ask.tokens, [](const auto& entry) { return std::ranges::count(expItems, entry.first); });
    // A refusal sends the same experience twice, which shows that nothing was gained.
    if (!offered || !feedExperience(p, ask.heroUuid, ask.tokens, a))
        return a.refuse(STRUCT_NCS_ROLE_HERO_LEVELUP_RTN{ask.heroUuid, before, before});
    a.reply(STRUCT_NCS_ROLE_HERO_LEVELUP_RTN{ask.heroUuid, before, p.item(ask.heroUuid)->exp});
}

// It has no reply. What the game says the items add isn't asked.
static void levelUpQuickly(Player& p, const STRUCT_NCS_ROLE_HERO_TRAIN_FAST_REQUEST& ask, Answer& a) {
    // The checks are all in feedExperience. Its result is dropped, so a request that fails simply
    // changes nothing.
    feedExperience(p, ask.heroUuid, {{ask.itemId, ask.count}}, a);
}

// ---- Stars

// The row on which he stands, while he can leave it.
static const HeroStarTableData* starRowOf(const Player& p, const ROLE_ITEM_INFO& hero) {
    // Null when his rarity is below 2, when the building isn't open at the player's level, or when
    // his stars are full. Both callers turn null into a refusal.
    const HeroTableData& row = rowOf(hero);
    if (row.rarity < 2 || !FunctionInterface::isFunctionOpenByLevel(Building::HeroStars, p.level())) return nullptr;
    return RoleAssist::isHeroStarFull(hero.heroStar, row.rarity, row.heroType) ? nullptr
                                                                               : HeroStarTableData::getById(hero.heroStar);
}

static void feedStars(Player& p, const STRUCT_NC_ROLE_HERO_UP_STAR& ask, Answer& a) {
    // The order fixes the numbers that are sent in the reply, so new reasons belong at the end.
    enum : uint8_t { Fed, NotFound, Full, Fights, Assists };
    const auto refuse = [&](uint8_t why) { a.refuse(STRUCT_NS_ROLE_HERO_UP_STAR{why}); };
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    if (!hero) return refuse(NotFound);
    const HeroStarTableData* star = starRowOf(p, *hero);
    // Rows that cost items are left through buyStar.
    if (!star || needsStarItems(*star)) return refuse(Full);

    Amounts costs;
    // A double, so that large counts can't overflow; it is cut to the limit before it becomes an
    // int32_t again.
    double exp = hero->starExp;
    for (const auto& [uuid, count] : ask.materials) {
        const ROLE_ITEM_INFO* material = p.item(uuid);
        // Each material is checked before any is paid, so one that doesn't fit refuses them all.
        // The hero can't be his own material, nor can one who fights or assists.
        if (!material || count <= 0 || uuid == ask.heroUuid || starExpOf(*material) <= 0) return refuse(NotFound);
        if (material->fightPos || material->relationSlot) return refuse(material->fightPos ? Fights : Assists);
        costs.push_back(piece(uuid, count));
        exp += double(count) * starExpOf(*material);
    }
    if (costs.empty() || !pay(p, costs, a)) return refuse(NotFound);

    ROLE_ITEM_INFO& grown = *p.change(ask.heroUuid);
    const HeroTableData& row = rowOf(grown);
    // The limit belongs to the star at which he began, so experience beyond it is lost.
    grown.starExp = int32_t(std::min<double>(exp, RoleAssist::getHeroMaxExpByQuality(star->star, row.rarity, row.heroType)));
    // The new total decides the row, so one feeding can pass several. Without a match he stays on
    // his row and keeps the experience.
    if (const auto* reached = RoleAssist::getHeroStarDataLimitJie(grown.starExp, row.rarity, star->id, row.heroType))
        grown.heroStar = reached->id;
    // Counts rows by their ids: from row 4 to row 6 makes 2.
    if (const int32_t gained = grown.heroStar - star->id; gained > 0) did(p, Deed::HeroStar, gained, a, row.id);
    a.reply(STRUCT_NS_ROLE_HERO_UP_STAR{Fed});
}

// The reply has no result: a hero who stays on his row was refused.
static void buyStar(Player& p, const STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE& ask, Answer& a) {
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    const HeroStarTableData* star = hero ? starRowOf(p, *hero) : nullptr;
    // The row with the next id must exist, because the step below simply adds 1 to heroStar.
    if (!star || !needsStarItems(*star) || !HeroStarTableData::getById(star->id + 1)) return a.refuse(ask);
    const HeroTableData& row = rowOf(*hero);
    if (!pay(p, amounts(RoleAssist::getHeroStarItemByQualityAndData(*star, row.rarity, row.heroType)), a)) return a.refuse(ask);
    ++p.change(ask.heroUuid)->heroStar;
    did(p, Deed::HeroStar, 1, a, row.id);
    a.reply(ask);
}

// ---- Awakening

// They come slot by slot.
static bool fillNeeds(const Player& p, const std::vector<int64_t>& materials, const std::vector<JueXingNeedItem>& needs) {
    // One iterator runs through the materials across all needs. For needs of 2 and 1, materials 0
    // and 1 must fit the first and material 2 the second, so their order matters.
    auto next = materials.begin();
    for (const JueXingNeedItem& need : needs)
        for (int i = 0; i < need.count; ++i, ++next)
            if (next == materials.end() || !p.item(*next) || !fitsAwakening(*p.item(*next), need)) return false;
    // Materials left over refuse it just as missing ones do.
    return next == materials.end();
}

static bool canAwaken(const Player& p, const ROLE_ITEM_INFO& hero, const std::vector<int64_t>& materials) {
    // The row of his present level says what the step needs; a row for the level above must exist
    // too, or he is at the top.
    const HeroJueXingTableData* step = RoleAssist::getJueXingPData(hero.itemId, hero.jueXingLevel);
    return step && RoleAssist::getJueXingPData(hero.itemId, hero.jueXingLevel + 1) &&
           FunctionInterface::isFunctionOpenByLevel(Building::Awakening, p.level()) && hero.level >= step->levelNeeded &&
           starsOfRow(hero.heroStar) >= step->starNeeded && !std::ranges::count(materials, hero.uuid) &&
           fillNeeds(p, materials, step->materials);
}

// Without materials the request means the older way, which takes items.
static bool paysForTransform(Player& p, const ROLE_ITEM_INFO& hero, Answer& a) {
    // Asks and pays in one go. pay comes last, so nothing is taken unless he qualifies, and an
    // empty price counts as a refusal, not as a gift.
    const Amounts costs = amounts(transformCosts(hero));
    return hero.jueXingLevel < lastTransformedLevel && hasFullStage(hero) && !costs.empty() && pay(p, costs, a);
}

static void awaken(Player& p, const STRUCT_NC_ROLE_HERO_REBORN& ask, Answer& a) {
    const STRUCT_NS_ROLE_HERO_REBORN_RESULT refusal{false, ask.heroUuid};
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    // The way with materials is tried first, and it pays nothing yet. If the older way was taken,
    // its price is already paid at this point and the costs below stay empty.
    if (!hero || !(canAwaken(p, *hero, ask.materials) || (ask.materials.empty() && paysForTransform(p, *hero, a))))
        return a.refuse(refusal);

    ROLE_ITEM_INFO& grown = *p.change(ask.heroUuid);
    const int32_t heroId = grown.itemId;
    Amounts costs;
    for (const int64_t uuid : ask.materials) {
        costs.push_back(piece(uuid));
        // The itemId is read before the payment takes the material away. Kinds are counted, so two
        // of the same hero make 2.
        ++grown.fedHeroes[p.item(uuid)->itemId];
    }
    ++grown.jueXingLevel;
    if (!pay(p, costs, a)) return a.refuse(refusal);
    did(p, Deed::HeroAwaken, 1, a, heroId);
    a.reply(STRUCT_NS_ROLE_HERO_REBORN_RESULT{true, ask.heroUuid});
}

// ---- Rebirth

static bool hasRoom(const Player& p, const Rewards& things) {
    // Counts entries, not pieces. Three things that don't stack need 3 entries, while 500 of a
    // stacking item need 1, or none if the player holds some already.
    int64_t entries = std::ssize(p.items());
    for (const RewardItem& thing : things) entries += !stacks(thing.id) ? thing.count : held(p, inBag(thing.id, 0)) == 0;
    return entries <= bagLimit;
}

// The slots of runes and skills close with his levels and classes. What is in them could not be taken out any more.
static void makeNew(Player& p, int64_t uuid) {
    ROLE_ITEM_INFO& hero = *p.change(uuid);
    const ROLE_ITEM_INFO fresh = newItem(hero.itemId);
    // The hero gets his fresh slots at once and the loop runs over the old ones, so he no longer
    // holds the runes when onWearerGone runs.
    for (const int64_t worn : std::exchange(hero.runes, fresh.runes)) {
        ROLE_ITEM_INFO* rune = p.change(worn);
        if (!rune) continue;
        rune->ownerUuid = 0;
        onWearerGone.run(p, worn);
    }
    // Clearing the skill's side is enough, because flyUp is replaced as a whole below. It has to
    // happen before that, while the list still exists.
    for (const int64_t skill : hero.flyUp.skills)
        if (ROLE_ITEM_INFO* worn = p.change(skill)) worn->ownerUuid = 0;
    // Taken from a new item of the same id, so that he starts as one freshly won would.
    hero.level = fresh.level;
    hero.exp = hero.starExp = hero.heroStar = 0;
    hero.jueXingLevel = fresh.jueXingLevel;
    hero.flyUp = fresh.flyUp;
    hero.fedHeroes.clear();
    hero.value5.clear();
}

static void giveRebirth(Player& p, const STRUCT_NCS_ROLE_HERO_CHONGSHENG& ask, Answer& a) {
    // These numbers go out in the reply; BagFull is 4, so 3 is left out.
    enum : int32_t { Reborn, NothingToUndo, TooPoor, BagFull = 4 };
    const auto refuse = [&](int32_t why) { a.refuse(STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN{why, ask.heroUuid}); };
    const ROLE_ITEM_INFO* info = heroOf(p, ask.heroUuid);
    if (!info || !canBeReborn(*info)) return refuse(NothingToUndo);

    // Built from the hero as he is now: the returned items depend on his growth, which makeNew
    // erases.
    const Hero hero(*info, nullptr);
    Rewards returned;
    for (const auto& [item, count] : RoleAssist::getHeroRebornReturnAllItems(&hero, true))
        if (count > 0) returned.push_back({.kind = DropKind::Item, .id = item, .count = count});
    // Room is checked before the ingots are paid and before he is wiped, so a full bag costs him
    // nothing.
    if (!hasRoom(p, returned)) {
        refuse(BagFull);
        a.push(MessageId::BagFull, None{});    // the game only says that it has failed
        return;
    }
    // The last thing that can refuse. From here on he is made new first, and then the items are
    // given.
    if (!pay(p, {ingots(rebirthPrice(*hero.row))}, a)) return refuse(TooPoor);
    makeNew(p, ask.heroUuid);
    give(p, amounts(returned), a);
    a.reply(STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN{Reborn, ask.heroUuid, returned});
}

ANSWERS(levelUp, levelUpQuickly, feedStars, buyStar, awaken, giveRebirth)

}    // namespace server
