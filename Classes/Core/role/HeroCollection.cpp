// Who could join the line-up, and which heroes are owned.
#include "Classes/Core/role/Role.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Machine.h"
#include "base/Whole.h"

// ================================================================ Room for a hero

bool Role::hasEmptyHeroPos() {
    // The method is static, so it asks about the player himself and not about another role.
    const Role& player = *self();
    return int(player.lineup.size()) < RoleAssist::getHeroCountOpenByPlayerLevel(player.GetRoleValue(RV_LEVEL));
}

// No man serves twice, whatever cards of him the player has.
static bool isAnybodyFree(const Role& player) {
    // Despite their names, the two getCan... questions bar a hero here when they answer true. They
    // go by item id, so a second card of somebody who already serves is not free either.
    return std::ranges::any_of(player.bag.heroes, [&](const auto& entry) {
        const Hero& hero = *entry.second;
        return !hero.inLineup() && !hero.inRelation() && !player.getCanAddFightByHeroId(hero.info.itemId) &&
               !player.getCanAssistantFightByHeroId(hero.info.itemId);
    });
}

bool Role::isAddHeroBtnTip() const { return hasEmptyHeroPos() && isAnybodyFree(*this); }

// Guards have other slots than these.
static bool assists(const HeroRef& ref) {
    // An empty place gives no hero and doesn't count.
    const Hero* hero = ref.get();
    return hero && HeroAssistantTableData::getById(hero->info.relationSlot);
}

bool Role::isHelpHeroTip() const {
    // The level is checked first, which spares younger players the walk through relations and bag.
    return GetRoleValue(RV_LEVEL) >= 30 && std::ranges::count_if(relationHeroes, assists) < getUnlockHeroAssistantNum() &&
           isAnybodyFree(*this);
}

// The answer is 1 for an open slot and 2 for a locked one; an unknown id or unlock kind counts as
// locked. The sorting below relies on 1 being less than 2.
int Role::getHeroAssistantStateById(int id) const {
    const HeroAssistantTableData* row = HeroAssistantTableData::getById(id);
    if (!row) return 2;
    const auto open = [&] {
        switch (row->unlockKind) {
            case 1: return true;
            case 2: return GetRoleValue(RV_LEVEL) >= row->unlockValue;
            case 3: return isCampaignClear(row->unlockValue);
            case 4: return GetRoleValue(RV_VIP) >= row->unlockValue;
            default: return false;
        }
    };
    return open() ? 1 : 2;
}

int Role::getUnlockHeroAssistantNum() const {
    int unlocked = 0;
    for (auto [id, row] : HeroAssistantTableData::dataMap) unlocked += getHeroAssistantStateById(id) == 1;
    return unlocked;
}

bool sortHeroAssistant(const HeroAssistantTableData* a, const HeroAssistantTableData* b) {
    // Open slots come first, then the lower ids: open slot 7 has the key (1, 7) and stands before
    // locked slot 2 with (2, 2).
    const auto key = [](auto* row) { return std::pair(Role::self()->getHeroAssistantStateById(row->id), row->id); };
    return key(a) < key(b);
}

// ================================================================ New heroes who are better

using Rank = std::pair<int, int>;

// Who assists may come himself, but not another card of his.
static bool mayJoin(const Role& player, const Hero& hero) {
    const int id = hero.info.itemId;
    return !player.getCanAddFightByHeroId(id) && (hero.inRelation() || !player.getCanAssistantFightByHeroId(id));
}

static bool newHeroOutranks(const Role& player, const Rank& rank) {
    // Marks are kept by uuid, so one whose card can't be found is passed over. The rank must be
    // strictly higher: an equal newcomer is no gain.
    return std::ranges::any_of(role<RoleHeroes>().newHeroMarks, [&](const auto& mark) {
        const Hero* fresh = player.getHeroByUUID(mark.first);
        return fresh && fresh->row && mayJoin(player, *fresh) && rankOf(*fresh) > rank;
    });
}

bool Role::canSetHeroUpByUUID(int64_t uuid) const {
    const Hero* hero = getHeroByUUID(uuid);
    return hero && !role<RoleHeroes>().newHeroMarks.empty() && newHeroOutranks(*this, rankOf(*hero));
}

// Finds the weakest hero of the line-up and asks whether a new one outranks him. Pairs compare
// their first number first, so with (4, 10) and (3, 50) in the line-up the second is the weakest,
// and a newcomer with (4, 1) beats him.
bool Role::canSetHeroByNewHero() {
    if (role<RoleHeroes>().newHeroMarks.empty()) return false;
    const Hero* weakest = nullptr;
    Rank lowest;
    for (const Hero* hero : getChosedHeroArray()) {
        if (!hero->row) continue;
        const Rank rank = rankOf(*hero);
        // lowest means nothing until weakest is set, so that is checked first. Of equal ranks the
        // earlier hero stays.
        if (weakest && rank >= lowest) continue;
        weakest = hero;
        lowest = rank;
    }
    if (!weakest || !newHeroOutranks(*this, lowest)) return false;
    // The uuid of the hero to be replaced is written only when the answer is true.
    role<RoleHeroes>().newHeroButtonValues = weakest->info.uuid;
    return true;
}

// ================================================================ What the line-up has

std::map<int, bool> Role::getChosedHeroRelation() {
    resetClosedHeroList();
    // Only active relations get an entry, so a missing id means inactive.
    std::map<int, bool> active;
    for (const Hero* hero : getChosedHeroArray())
        for (const RelationTableData* row : hero->getRelation()) active[row->id] = true;
    return active;
}

void Role::getZhengrongAdd(std::map<int, ZhenrongTypeAll>& byRarity, std::map<int, int>& byType) const {
    byRarity.clear();
    byType.clear();
    const std::vector<Hero*> heroes = getChosedHeroArray();
    for (auto [id, row] : HeroZhenRongBuffTableData::dataMap) {
        const int subject = row->subject;
        // subject has two meanings. In rows with a count it is a hero type, and the heroes of that
        // type are counted; in the others it is a rarity, and the types present among its heroes
        // are marked.
        if (row->count >= 1) {
            byType[subject] =
                int(std::ranges::count_if(heroes, [&](const Hero* h) { return h->row && h->row->heroType == subject; }));
            continue;
        }
        // The entry is made even when no hero fits, so each such rarity can be found with nothing
        // marked.
        ZhenrongTypeAll& present = byRarity[subject];
        // As unsigned, a negative type becomes a huge number, so the one comparison keeps the
        // index within the four types.
        for (const Hero* hero : heroes)
            if (hero->row && hero->row->rarity == subject && unsigned(hero->row->heroType) < 4)
                present.types[hero->row->heroType] = true;
    }
}

// ================================================================ Who is owned

// Of several cards the one that serves, and else the one that has come furthest: what is paid for his forms goes to it.
int64_t Role::getUUIDbyStaticId(int heroId) const {
    // The order of the names is the order of preference, since the tuple compares them first: a
    // fighting card with one form beats a free one with four. None is below them all, so the first
    // fitting card is always taken.
    enum Service { None, Free, Assists, Fights };
    const HeroTableData* wanted = HeroTableData::getById(heroId);
    if (!wanted) return 0;
    int64_t chosen = 0;
    std::tuple<Service, size_t, int> best;    // with the number of his forms, and his level
    for (const auto& [uuid, hero] : bag.heroes) {
        const std::vector<int>& forms = hero->info.qianZhi.ids;
        // Cards are matched by their first form and not by the present one. A card without forms
        // is never chosen.
        const HeroTableData* first = forms.empty() ? nullptr : HeroTableData::getById(forms.front());
        if (!first || first->baseHero != wanted->baseHero) continue;
        const Service service = hero->inLineup() ? Fights : hero->inRelation() ? Assists : Free;
        if (const std::tuple rank(service, forms.size(), hero->info.level); rank > best) chosen = uuid, best = rank;
    }
    return chosen;
}

// The answer is 0 for a fighter with relations, 1 for one without, 2 for an assistant, 3 for an
// idle hero and 4 for one who isn't owned.
int Role::getHeroIsGet(int baseHeroId) const {
    const bool owned =
        std::ranges::any_of(bag.heroes, [&](const auto& h) { return h.second->row && h.second->row->baseHero == baseHeroId; });
    if (!owned) return 4;
    const Hero* hero = getHeroByUUID(getUUIDbyStaticId(baseHeroId));
    // Owned was judged by the present row, but the uuid is found by the first form, so there may
    // be no card here.
    if (!hero) return 3;
    if (hero->inRelation()) return 2;
    if (!hero->inLineup()) return 3;
    return hero->getRelation().empty() ? 1 : 0;
}

// heroId goes in as the hero asked for and comes out as the highest form of the card found. Job
// and skill are looked up before that, so they belong to the id passed in. On failure neither
// heroId nor out changes.
void Role::setHeroValueByStasicId(int& heroId, QZGotValue& out) const {
    const Hero* hero = getHeroByUUID(getUUIDbyStaticId(heroId));
    const HeroJobTableData* job = HeroJobTableData::getById(heroId);
    const SkillTableData* skill = job ? SkillTableData::getById(job->skillId) : nullptr;
    if (!hero || !skill) return logError("model", "no values for hero %d: he isn't owned, or has no skill", heroId);
    heroId = hero->getMaxQianZhiHeroId();

    // hurt is a factor and starts at 1, while the result shows only what exceeds it. With hurt at
    // 1.25, a power of 1000 and a damageFactor of 2, the last two values are 0.25 and 2500.
    float attackSpeed = 0, range = 0, hurt = 1;
    hero->getPVEAttaributeQianZiAdd(attackSpeed, range, hurt);
    const PVPFightAttr fighter = hero->getPvpFightAttr();
    const float power = float(RoleAssist::calculateFightPoint_Hero_PvE(*hero));
    out = {hero->getHeroZiZhi(), fighter.m_attack, fighter.m_armor,
           int(fighter.m_hp),    fighter.m_speed,  toInt(range),
           toInt(attackSpeed),   hurt - 1,         power * hurt * skill->damageFactor};
}

// ================================================================ Towers of the campaign

bool Role::canUpgradeTower(int battleClass, int track) const {
    const auto& towers = role<RoleCampaign>().towers.towers;
    const auto tower = towers.find(int16_t(battleClass));
    if (tower == towers.end()) return false;
    // Each level must be one short of a multiple of five, such as 4, 9 or 14; with levels 4 and 8
    // the answer is no. Any track but 0 means the second list.
    return std::ranges::all_of(track == 0 ? tower->second.levels1 : tower->second.levels2,
                               [](int level) { return level % 5 == 4; });
}

bool Role::canUpgradeTower() const {
    // Battle classes 4 and 5 are not asked about.
    return std::ranges::any_of(std::initializer_list<int>{0, 1, 2, 3, 6}, [&](int battleClass) {
        return canUpgradeTower(battleClass, 0) || canUpgradeTower(battleClass, 1);
    });
}
