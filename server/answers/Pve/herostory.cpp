// The hero stories: each day other heroes to challenge. What a fight leaves of one is left for the next; a beaten one comes back
// a level stronger. Who hurt him most on his day is paid at midnight.
#include "protocol/herostory.h"
#include "Classes/Core/role/Role.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/FightType.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Whole.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Fight.h"
#include "server/Profile.h"
#include "server/Rivals.h"
#include "server/about.h"
#include "server/mail.h"

namespace server {

namespace {

using Boss = HeroStoryNewTableData;

// level and damage outlast the day; the other four belong to it and are cleared by storiesOf.
// level counts from 0: it is the index into the reward lists, while sideOf adds 1 for his
// strength.
struct StoryBoss {
    int32_t level{}, damage{};    // that is left for the next fight
    int32_t fights{}, inspirations{}, damageToday{};
    bool beatenToday{};
    FIELDS(level, damage, fights, inspirations, damageToday, beatenToday)
};

// One day stamps the whole record, so nothing has to be reset at midnight: an old stamp tells
// readers that the daily counts are stale.
struct HeroStories {
    int32_t day{};    // to which all that says "today" belongs
    int32_t fightsBought{};
    std::map<int32_t, StoryBoss> bosses;
    FIELDS(day, fightsBought, bosses)
};

}    // namespace

KEPT(HeroStories, "herostory")

static HeroStories storiesOf(const Player& p) {
    // A copy, brought up to today. Nothing is written here; a caller that changes it must assign
    // it back to p.kept. Until then yesterday's counts stay kept, and payRanks needs them at
    // midnight.
    HeroStories his = p.kept<HeroStories>();
    if (his.day == today()) return his;
    // Members not named in the braces fall back to zero, so fights, inspirations, damageToday and
    // beatenToday go. The purchases go the same way in the next return.
    for (auto& [id, boss] : his.bosses) boss = {.level = boss.level, .damage = boss.damage};
    return {.day = today(), .bosses = his.bosses};
}

// ---- The ranking of a day. Some rivals challenge each boss, and go on until midnight.

static int32_t damageOfRival(const Player& rival, int32_t boss, int32_t day, int32_t until) {
    constexpr double damageForPower = 2.4;
    // From 0 to 60 and fixed by rival, boss and day, so repeated calls agree and a rival's damage
    // just grows with time.
    const int32_t luck = (rival.id * 13 + boss * 29 + day * 7) % 61;
    const int32_t passed = std::max(until - timeOn(day), 0);
    // Luck scales the damage from 70 to 130 percent. A rival of power 1000 with luck 30 has 1000 *
    // 2.4 * 43200 / 86400 * 100 / 100 = 1200 by noon. The factor 2.4 comes early and keeps the
    // divisions in floating point.
    return toInt(powerOf(rival) * damageForPower * passed / Seconds(24h).count() * (70 + luck) / 100);
}

// Damage and player, best first. until limits the rivals alone; an account's damage is what its
// record holds.
static std::vector<std::pair<int32_t, const Player*>> ranking(const World& world, int32_t boss, int32_t day, int32_t until) {
    constexpr int32_t oneIn = 3;
    std::vector<std::pair<int32_t, const Player*>> ranked;
    for (const Player* p : everybodyIn(world)) {
        const bool rival = bool(rivalWithId(p->id));
        // A third of the rivals take part, others for each boss and day: rival 7 meets boss 4 on
        // day 10, since 21 divides by 3.
        if (rival && (p->id + boss + day) % oneIn) continue;
        // Read directly and not through storiesOf, which would clear the damage of the past day
        // that payRanks asks for.
        const HeroStories& his = p->kept<HeroStories>();
        const int32_t own = his.day == day ? valueIn(his.bosses, boss, StoryBoss()).damageToday : 0;
        // Whoever did no damage is left out, so a rank means at least one point.
        if (const int32_t damage = rival ? damageOfRival(*p, boss, day, until) : own) ranked.emplace_back(damage, p);
    }
    // Stable, so equal damage keeps the order of everybodyIn from one page to the next.
    std::ranges::stable_sort(ranked, std::greater<>(), [](const auto& entry) { return entry.first; });
    return ranked;
}

// Tonight's page may still show yesterday's.
static bool isHere(const Player& p, int32_t boss) {
    // model is not named again, but must live through the calls to stories, which are not told the
    // player.
    const AsRole model = asRole(p);
    return Boss::getById(boss) && stories::isOpenToday(stories::columnOf(boss));
}

static void ranks(Player& p, const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_REQUEST& ask, Answer& a) {
    constexpr int32_t refused = 1, anotherDay = 2;
    const int32_t places = CMakeConfigInt::GetValueToInt("herostory_rank_max_num", 100);
    // With the defaults, 100 places on 10 pages make 10 a page. The max keeps the division from
    // meeting a zero.
    const int32_t pages = std::max(CMakeConfigInt::GetValueToInt("herostory_rank_max_page", 10), 1), onPage = places / pages;
    // onPage is 0 when there are fewer places than pages; it is refused here because lastPage
    // divides by it.
    if (!Boss::getById(ask.bossId) || ask.page < 0 || ask.page >= pages || onPage < 1)
        return a.reply(STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE{.result = refused});
    if (!isHere(p, ask.bossId)) return a.reply(STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE{.result = anotherDay});

    const auto ranked = ranking(p.world, ask.bossId, today(), now());
    const int32_t shown = std::min(int32_t(ranked.size()), places), first = ask.page * onPage;
    // Pages count from 0: 23 shown at 10 a page give lastPage 22 / 10 = 2. An empty ranking gives
    // 0.
    STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE r{
        .bossId = ask.bossId, .page = ask.page, .lastPage = std::max(shown - 1, 0) / onPage};
    // A page beyond the last one shown starts past the end and comes back empty, not refused.
    for (int32_t i = first; i < std::min(first + onPage, shown); ++i) {
        const auto& [damage, who] = ranked[size_t(i)];
        r.players.push_back(about<HeroStoryRoleRank>(*who));
        r.players.back().damage = damage;
    }
    // Searched in the whole ranking, so he learns his rank even behind the last place shown.
    const auto own = std::ranges::find(ranked, &p, [](const auto& entry) { return entry.second; });
    if (own != ranked.end()) {
        r.ownRank = int32_t(own - ranked.begin()) + 1;
        r.ownDamage = own->first;
    }
    a.reply(r);
}

// Runs when today() is the new day already, hence the day before.
static void payRanks(Answer& a) {
    const int32_t day = today() - 1;
    // Bosses that some account hurt yesterday. Others would have just rivals in their ranking, who
    // get nothing, and need no sorting.
    std::set<int32_t> challenged;
    for (const Player* p : a.world.accounts())
        if (const HeroStories& his = p->kept<HeroStories>(); his.day == day)
            for (const auto& [id, boss] : his.bosses)
                if (boss.damageToday) challenged.insert(id);
    for (const int32_t id : challenged) {
        const Boss* boss = Boss::getById(id);
        int32_t rank = 0;
        for (const auto& [damage, who] :
             boss ? ranking(a.world, id, day, now()) : std::vector<std::pair<int32_t, const Player*>>()) {
            // The rank rises before the rival is skipped, so rivals take up places: an account
            // behind two of them is paid for rank 3. Ranks without a band go unpaid.
            const int band = stories::bandOf(id, ++rank);
            if (rivalWithId(who->id) || band < 0 || band >= std::ssize(boss->rankDrops)) continue;
            deliverGoods(*a.world.player(who->id), boss->name, format("You did %d damage on his day: rank %d.", damage, rank),
                         roll(boss->rankDrops[size_t(band)]), a, "The storytellers");
        }
    }
}

// ---- What the game is told

static ClientHeroStoryZhangData recordOf(const HeroStories& his, int32_t id) {
    // An invented crowd, plus him once he has fought: boss 14 shows 60 + 5 = 65, then 66.
    constexpr int32_t guests = 60;    // of the day, besides him
    const StoryBoss boss = valueIn(his.bosses, id, StoryBoss());
    return {.bossId = id,
            .fights = boss.fights,
            .level = boss.level,
            .damage = boss.damage,
            .inspires = boss.inspirations,
            .players = guests + id % 9 + (boss.fights > 0),
            .done = boss.beatenToday};
}

static STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE stateOf(const Player& p) {
    const HeroStories his = storiesOf(p);
    STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_RESPONSE all{.fightsBought = his.fightsBought};
    // Goes through the table and not his record, so bosses he has not met are sent as well, with
    // zeros.
    for (const auto& [id, boss] : Boss::dataMap) all.bosses[id] = recordOf(his, id);
    return all;
}

static void tell(const Player& p, Answer& a) { a.push(STRUCT_NS_ROLE_REDSYGN_DATA{stateOf(p)}); }
static void info(Player& p, const STRUCT_NCS_ROLE_HEROSTORY_GET_INFO_REQUEST&, Answer& a) { a.reply(stateOf(p)); }

// ---- Fights

// His own looks and skill, with the strength of his level.
static Side sideOf(const Boss& boss, const StoryBoss& his) {
    PVPFightAttr strength, fighter;
    const HeroTableData* hero = HeroTableData::getById(boss.heroId);
    // An empty side yields no timeline, which challenge answers with Impossible.
    if (!hero || !stories::makeFighter(boss, his.level + 1, strength)) return {};
    fighter.initPVPDataFromHeroTableData(*hero, his.level + 1, 0, 1, nullptr);
    // initPVPDataFromHeroTableData has set these by the hero's own table, so the story's strength
    // must come after it.
    fighter.m_attack = strength.m_attack;
    fighter.m_armor = strength.m_armor;
    fighter.m_maxHp = strength.m_maxHp;
    // He enters with what earlier fights left him, but at least 1: with 5000 at most and 5200
    // damage kept he still stands up with 1.
    fighter.m_hp = std::max<int64_t>(strength.m_maxHp - his.damage, 1);
    return sideOfFighters(boss.name, {fighter});
}

// Sent as the result, so the order is fixed. It starts at 1 because 0 means no refusal.
enum Refusal : int32_t { Impossible = 1, NotToday, BossExhausted, NoChallengeLeft, TooManyBosses };

// Needs the player's AsRole alive, and a record from storiesOf, or yesterday's fights would count.
static int32_t refusal(const HeroStories& his, int32_t id) {
    const int column = stories::columnOf(id);
    const auto fought = std::ranges::count_if(his.bosses, [](const auto& boss) { return boss.second.fights > 0; });
    const int32_t fights = valueIn(his.bosses, id, StoryBoss()).fights;
    if (!Boss::getById(id) || column < 0) return Impossible;
    if (!stories::isOpenToday(column)) return NotToday;
    if (fights >= stories::fightsPerBoss()) return BossExhausted;
    if (stories::challengesLeft() < 1) return NoChallengeLeft;
    // The limit on bosses holds for a new one alone. With three allowed and three fought, a fourth
    // is refused but the three can be met again.
    return fights == 0 && fought >= stories::bossesPerDay() ? TooManyBosses : 0;
}

// Changes the caller's copy. A win wipes the damage, so the stronger one starts whole; damageToday
// stays, as the ranking sums the day.
static void hurt(StoryBoss& his, const Boss& boss, const PVPFightInfo& result) {
    const int32_t damage = toInt(double(damageDealt(result))), last = int32_t(boss.levelHeroes.size()) - 1;
    ++his.fights;
    countOn(his.damageToday, damage);
    his.damage = result.isWin ? 0 : plus(his.damage, damage);
    // Once beaten he stays so for the day, even if a later fight is lost.
    his.beatenToday |= result.isWin;
    // A win adds 1, up to the last entry of levelHeroes: with ten entries, level 9 is the end.
    his.level = std::min(his.level + result.isWin, last);
}

// Each fight pays the first of his level's rewards, and his defeat the second, too.
static Amounts rewardsOf(const Boss& boss, int32_t level, bool won, bool doubled, bool card) {
    Amounts all;
    for (const auto* rewards : {&boss.rewards, won ? &boss.moreRewards : nullptr})
        if (rewards && size_t(level) < rewards->size()) all.emplace_back((*rewards)[size_t(level)]);
    // The card adds one after the doubling: 5 become 5 * 2 + 1 = 11.
    for (Amount& reward : all) reward.count = reward.count * (doubled ? 2 : 1) + card;
    return all;
}

// Works on a copy of the record and keeps it after the fight, so a refused or impossible fight
// costs no attempt.
static void challenge(Player& p, const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_REQUEST& ask, Answer& a) {
    constexpr FightRules deadly{.killAt = 8};
    HeroStories his = storiesOf(p);
    bool doubled = false, card = false;
    int32_t bonus = 0;
    {
        // What depends on the role is asked inside this block and carried out in three variables,
        // since model ends with it.
        const AsRole model = asRole(p);
        if (const int32_t reason = refusal(his, ask.bossId))
            return a.reply(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE{.result = reason});
        doubled = stories::paysDouble(ask.bossId);
        card = mall::weaponCardDaysLeft() > 0;
        bonus = stories::damageBonus(his.bosses[ask.bossId].inspirations);
    }
    // refusal has turned away unknown ids, so the pointer holds.
    const Boss& boss = *Boss::getById(ask.bossId);
    StoryBoss& met = his.bosses[boss.id];
    Side own = sideOf(p);
    for (PVPFightAttr& fighter : own.fighters) fighter.m_damageBonusPercent += bonus;
    PVPFightInfo result = fight(own, sideOf(boss, met), FightType::HeroStory, newSeed(), deadly);
    if (result.timeline.empty()) return a.reply(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE{.result = Impossible});

    // The reward comes before hurt, which may raise met.level; he is paid for the level he fought.
    result.booties = asBooties(give(p, rewardsOf(boss, met.level, result.isWin, doubled, card), a));
    hurt(met, boss, result);
    // Kept before the record goes out.
    p.kept<HeroStories>() = his;
    did(p, Deed::HeroStoryFight, 1, a);
    a.push(STRUCT_NCS_ROLE_HEROSTORY_BOSSINFO{recordOf(his, boss.id)});
    a.reply(STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE{.fight = result});
}

// ---- What ingots buy

static int32_t payFor(Player& p, int32_t price, Answer& a) { return price >= 0 && pay(p, {ingots(price)}, a) ? 0 : Impossible; }

static void inspire(Player& p, const STRUCT_NCS_ROLE_HEROSTORY_INSPIRE& ask, Answer& a) {
    HeroStories his = storiesOf(p);
    // A price of -1 stands for "not here today"; payFor turns it down before any payment.
    const int32_t price = isHere(p, ask.bossId) ? stories::inspirationPrice(his.bosses[ask.bossId].inspirations) : -1;
    const int32_t result = payFor(p, price, a);
    if (result == 0) {
        ++his.bosses[ask.bossId].inspirations;
        p.kept<HeroStories>() = his;
        a.push(STRUCT_NCS_ROLE_HEROSTORY_BOSSINFO{recordOf(his, ask.bossId)});
    }
    a.reply(STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN{ask.bossId, result});
}

static void buyChallenge(Player& p, const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE& ask, Answer& a) {
    // The lambda ends the AsRole before the payment begins.
    const int32_t price = [&] {
        const AsRole model = asRole(p);
        return Boss::getById(ask.bossId) ? stories::purchasePrice() : -1;
    }();
    const int32_t result = payFor(p, price, a);
    if (result == 0) {
        HeroStories his = storiesOf(p);
        // One count for all bosses; the id in the request is checked and sent back but does not
        // tie the purchase to him.
        ++his.fightsBought;
        p.kept<HeroStories>() = his;
    }
    a.reply(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN{ask.bossId, result});
}

// The day's cleared counts reach the game, but nothing is kept, so yesterday's damage remains for
// payRanks.
static void beginDay(Player& p, Answer& a) { tell(p, a); }

ANSWERS(info, ranks, challenge, inspire, buyChallenge)
HOOKS(afterRoleSync(tell), onNewDay(beginDay), onZoneNewDay(payRanks))

}    // namespace server
