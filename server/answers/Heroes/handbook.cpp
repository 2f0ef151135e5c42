// The handbook: all heroes that the player has ever had, the love of those whom he has activated, and making and dismissing.
#include "protocol/handbook.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/HandbookRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "base/Lookup.h"
#include "protocol/hero.h"
#include "protocol/role.h"
#include "server/Deeds.h"
#include "server/heroes.h"

namespace server {

namespace {

// Remembers each hero form a player has had and the love of those he activated, and turns tokens
// and souls into heroes and heroes into souls. noteHero fills HeroesOwned at login, when a hero is
// won and after a change of form, and nothing here removes from it, so a dismissed hero stays
// listed. activate needs the form in that list and opens an entry in HeroLove; feed needs that
// entry. After the role sync, tell sends both records.
struct HeroesOwned : std::vector<int32_t> {};       // ever, in each of their forms
// An entry of 0 means activated but without love yet; no entry means not activated.
struct HeroLove : std::map<int32_t, int32_t> {};    // experience, by the heroes whom he has activated

}    // namespace

KEPT(HeroesOwned, "heroesOwned")
KEPT(HeroLove, "heroLove")

static constexpr int32_t refused = 1;

// ---- Who belongs into it

static void tellOwned(const Player& p, Answer& a) { a.push(STRUCT_NCS_ROLE_HAVENT_HEROS{p.kept<HeroesOwned>()}); }

static void tell(const Player& p, Answer& a) {
    tellOwned(p, a);
    const HeroLove& love = p.kept<HeroLove>();
    if (!love.empty()) a.push(STRUCT_NCS_ROLE_HEROTUJIAN_DATA{love});    // it costs a rival's model a new sum of his power
    a.push(STRUCT_NCS_ROLE_HEROUR_OPEN{true, true});
}

// Returns true if at least one form was new. Things that aren't heroes have no row and are passed
// over, so callers can hand in any item.
static bool noteHero(Player& p, const ROLE_ITEM_INFO& hero) {
    if (!HeroTableData::getById(hero.itemId)) return false;
    std::vector<int32_t> forms = hero.qianZhi.ids;
    forms.push_back(hero.itemId);
    // std::as_const picks the reading form of kept; the writing one is used only when there is an
    // id to add.
    std::erase_if(forms, [&](int32_t id) { return std::ranges::count(std::as_const(p).kept<HeroesOwned>(), id) > 0; });
    // Asked again for each id, because the same id can stand in forms twice, and the first one has
    // just been added.
    for (const int32_t id : forms)
        if (!std::ranges::count(std::as_const(p).kept<HeroesOwned>(), id)) p.kept<HeroesOwned>().push_back(id);
    return !forms.empty();
}

static void noteAll(Player& p, Answer&) {
    for (const auto& [uuid, thing] : p.items()) noteHero(p, thing);
}

// The new hero is announced by uuid even if his form was known, as he is still a new item.
static void heroWon(Player& p, const ROLE_ITEM_INFO& hero, int32_t, Answer& a) {
    if (!HeroTableData::getById(hero.itemId)) return;
    noteHero(p, hero);
    a.push(STRUCT_NCS_ROLE_ADD_NEW_HEROS{{hero.uuid}});
    tellOwned(p, a);
}

static void formWon(Player& p, const Done& done, Answer& a) {
    if (done.deed != Deed::HeroVariant && done.deed != Deed::HeroBreakThrough) return;
    // The whole bag is read again rather than the one hero; forms already listed are skipped.
    noteAll(p, a);
    tellOwned(p, a);
}

// ---- Activation and love

static void activate(Player& p, const STRUCT_NCS_ROLE_HEROTUJIAN_OPEN& ask, Answer& a) {
    // Indexed by rarity, from 0 to 6.
    static constexpr int32_t ingotsByRarity[] = {0, 10, 20, 30, 50, 80, 120};
    const HeroTableData* hero = HeroTableData::getById(ask.heroId);
    // He must be listed, once owned and not yet activated. The last condition keeps the ingots
    // from being given twice.
    const bool waits = hero && handbook::lists(*hero) && std::ranges::count(std::as_const(p).kept<HeroesOwned>(), ask.heroId) &&
                       !std::as_const(p).kept<HeroLove>().contains(ask.heroId);
    if (!waits || !FunctionInterface::isFunctionOpenByLevel(Building::Handbook, p.level()))
        return a.refuse(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN{ask.heroId, refused});
    p.kept<HeroLove>()[ask.heroId] = 0;
    // Brings the rarity into the table: below 0 becomes 0 and above 6 becomes 6, so rarity 9 pays
    // 120.
    const size_t rarity = std::min(size_t(std::max(hero->rarity, 0)), std::size(ingotsByRarity) - 1);
    a.reply(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN{ask.heroId, 0, give(p, {ingots(ingotsByRarity[rarity])}, a)});
}

static void greet(Player& p, int32_t heroId, int32_t stage, Answer& a) {
    const HeroLoveTitleTableData* title = RoleAssist::GetHeroTuJianLoveTitleTableData(heroId, stage);
    if (!title) return;
    // Sent for a title without a drop too, then with empty rewards.
    a.push(STRUCT_NCS_ROLE_HEROTUJIAN_GETGIFT_RTN{heroId, stage, title->dropId ? giveDrop(p, title->dropId, a) : Rewards()});
}

// It takes no more gifts than the top needs.
static void feed(Player& p, const STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM& ask, Answer& a) {
    const auto refuse = [&] { a.refuse(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN{refused, ask.heroId}); };
    // Null if the hero isn't activated, which refuses the gift.
    const int32_t* love = findIn(std::as_const(p).kept<HeroLove>(), ask.heroId);
    const int32_t each = RoleAssist::GetHeroTuJianLoveAddExp(ask.heroId, ask.itemId);
    if (!love || each <= 0 || ask.count < 1 || !FunctionInterface::isFunctionOpenByLevel(Building::HandbookLove, p.level()))
        return refuse();
    const int32_t before = *love, missing = handbook::loveExpAtTop() - before;
    // Rounds up without adding first, which can't overflow. With 250 missing and 100 a gift it is
    // 2 + 1 = 3, so of 10 offered 3 are taken. The check above has ruled out a division by zero.
    const int32_t count = std::min(ask.count, missing / each + (missing % each > 0));
    if (missing <= 0 || !pay(p, {inBag(ask.itemId, count)}, a)) return refuse();

    // The last gift may be worth more than is missing: 3 gifts of 100 add 250 here, so the love
    // stops exactly at the top.
    const int32_t gained = int32_t(std::min<int64_t>(int64_t(count) * each, missing));
    p.kept<HeroLove>()[ask.heroId] = before + gained;
    // Counts the gifts, not the experience they brought.
    did(p, Deed::HeroLove, count, a, ask.heroId);
    a.reply(STRUCT_NCS_ROLE_HEROTUJIAN_USEITEM_RTN{0, ask.heroId, gained});
    const auto stageAt = [](int32_t exp) {
        const HeroLoveLevelTableData* level = handbook::loveAt(exp).row;
        return level ? level->titleStage : 0;
    };
    // Greets once for each stage passed: from stage 1 to stage 3 come the titles of 2 and 3. If
    // the stage stays the same, the loop doesn't run.
    for (int32_t stage = stageAt(before) + 1; stage <= stageAt(before + gained); ++stage) greet(p, ask.heroId, stage, a);
}

// ---- Making and dismissing

static void make(Player& p, const STRUCT_NC_ROLE_HERO_MAKE_TO_MAKE& ask, Answer& a) {
    const STRUCT_NS_ROLE_HERO_MAKE_TO_MAKE refusal{ask.heroId, refused};
    const HeroTableData* hero = HeroTableData::getById(ask.heroId);
    if (!hero || !handbook::canBeMade(*hero)) return a.refuse(refusal);
    const Amount tokens = inBag(hero->tokenItem, 1);
    const int64_t have = held(p, tokens);
    // Held tokens are counted in 64 bits but the price takes an int, so the number is cut to the
    // largest one.
    const handbook::MakePrice price = handbook::makePrice(*hero, int(std::min<int64_t>(have, INT32_MAX)));
    Amounts costs{points(RV_HERO_SOULS, price.souls)};
    // Uses no more tokens than are needed: of 80 held with 50 needed it takes 50. With none held
    // the entry is left out, so the costs are souls alone.
    if (const int64_t used = std::min<int64_t>(have, price.needed); used > 0) costs.push_back(inBag(hero->tokenItem, used));
    if (!pay(p, costs, a)) return a.refuse(refusal);
    give(p, {inBag(hero->id, 1)}, a);
    a.reply(STRUCT_NS_ROLE_HERO_MAKE_TO_MAKE{ask.heroId, 0});
}

static void dismissHero(Player& p, const STRUCT_NC_ROLE_HERO_MAKE_TO_USE& ask, Answer& a) {
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    if (!hero) return a.refuse(STRUCT_NS_ROLE_HERO_MAKE_TO_USE{ask.heroUuid, refused});
    // Worked out before the payment, which takes the hero and with him the level and star
    // experience that this reads.
    const handbook::Remains left = handbook::remainsOf(*HeroTableData::getById(hero->itemId), hero->level, hero->starExp);
    if (!pay(p, {piece(ask.heroUuid)}, a)) return a.refuse(STRUCT_NS_ROLE_HERO_MAKE_TO_USE{ask.heroUuid, refused});
    Amounts remains{points(RV_HERO_SOULS, left.souls)};
    // Scrolls and pearls that come to 0 are left out, so no empty entries are given.
    if (left.scrolls > 0) remains.push_back(inBag(handbook::returnedScroll, left.scrolls));
    if (left.pearls > 0) remains.push_back(inBag(handbook::returnedPearl, left.pearls));
    give(p, remains, a);
    a.reply(STRUCT_NS_ROLE_HERO_MAKE_TO_USE{ask.heroUuid, 0});
}

ANSWERS(activate, feed, make, dismissHero)
HOOKS(onLogin(noteAll), afterRoleSync(tell), onItemGiven(heroWon), onDeed(formWon))

}    // namespace server
