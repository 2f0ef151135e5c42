// The stars and classes of flying up, and the skills that the classes make room for.
#include "server/Deeds.h"
#include "server/heroes.h"

#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "protocol/ascension.h"

namespace server {

// Handles a hero's way up: stars are paid for one by one, a full set of stars plus heroes fed to
// him raises his class, and the class decides which skill slots are open. nextClassOf gives both
// lightStar and rise the row he works on, so a null row refuses either. Whether a skill is worn is
// written on two sides, in the hero's flyUp.skills and in the skill's ownerUuid. putOn and setFree
// keep the two in step, and passFlySkills uses them to move skills from one hero to another.
static constexpr int32_t refused = 1;

// The class that he works towards; null at the top, and for one who can't fly up yet.
static const HeroFlyUpTableData* nextClassOf(const ROLE_ITEM_INFO* hero) {
    // The null test must stay first, since the other two conditions read through the pointer. The
    // table row is read unchecked, so the hero needs one.
    if (!hero || !canFlyUp(*HeroTableData::getById(hero->itemId)) || !meetsFlyUpClass(*hero, 1)) return nullptr;
    return HeroFlyUpAssist::getClass(hero->itemId, hero->flyUp.flyUpClass + 1);
}

static void lightStar(Player& p, const STRUCT_NC_ROLE_HERO_FLYUP_STAR_UPGRADE& ask, Answer& a) {
    const STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT refusal{ask.heroUuid, refused};
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    const HeroFlyUpTableData* next = nextClassOf(hero);
    // A null hero gives a null row, so testing next covers both. The star count is also the index
    // of the next star: with 5 stars in the row, 0 to 4 can be lit and 5 is refused.
    if (!next || hero->flyUp.star >= std::ssize(next->stars)) return a.refuse(refusal);
    const FlyUpStarNeedItem& star = next->stars.at(size_t(hero->flyUp.star));
    // Paid before the star is counted, so a failed payment leaves him as he was.
    if (!pay(p, {inBag(star.itemId, star.count)}, a)) return a.refuse(refusal);
    ++p.change(ask.heroUuid)->flyUp.star;
    a.reply(STRUCT_NS_ROLE_HERO_FLYUP_STAR_UPGRADE_RESULT{ask.heroUuid, 0});
}

// No more and no less. A need for any hero takes only those whom no other need asks for by name.
static bool fillExactly(const Player& p, std::map<int64_t, int32_t> materials, std::vector<FlyUpNeedItem> needs) {
    // Example: the needs are "any of a rarity" and hero A, and the materials are A and B. If the
    // open need came first it could take A, and B would not fit the other.
    std::stable_partition(needs.begin(), needs.end(),
                          [](const FlyUpNeedItem& need) { return need.kind != FlyUpNeed::AnyOfRarity; });
    for (FlyUpNeedItem& need : needs) {
        // Works on its own copies of the materials and needs, so the player's items stay
        // untouched. A negative count is passed over here and fails the last check, because it
        // isn't 0.
        for (auto& [uuid, count] : materials) {
            if (!p.item(uuid) || count <= 0 || !fitsFlyUp(*p.item(uuid), need)) continue;
            const int32_t taken = std::min(count, need.count);
            count -= taken;
            need.count -= taken;
        }
        if (need.count > 0) return false;
    }
    // Anything left over refuses the whole request: a need of 3 met by stacks of 2 and 2 leaves 1.
    // The look at p.item also covers entries that no need touched, and rise relies on it when it
    // reads each material's itemId.
    return std::ranges::all_of(materials, [&](const auto& left) { return left.second == 0 && p.item(left.first); });
}

static void rise(Player& p, const STRUCT_NC_ROLE_HERO_FLYUP_CLASS_UPGRADE& ask, Answer& a) {
    const STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT refusal{ask.heroUuid, refused};
    const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid);
    const HeroFlyUpTableData* next = nextClassOf(hero);
    // The stars must be complete, and the hero can't be fed to himself, as the materials are paid
    // away.
    if (!next || hero->flyUp.star != std::ssize(next->stars) || !meetsFlyUpClass(*hero, next->flyUpClass) ||
        ask.materials.contains(ask.heroUuid) || !fillExactly(p, ask.materials, flyUpNeedsOf(hero->itemId, next->flyUpClass)))
        return a.refuse(refusal);

    HeroFlyUpBlob& flyUp = p.change(ask.heroUuid)->flyUp;
    Amounts costs;
    for (const auto& [uuid, count] : ask.materials) {
        costs.push_back(piece(uuid, count));
        // Counted by itemId, so two entries of the same kind add up. The id is read here because
        // the payment below takes the materials.
        flyUp.fed[p.item(uuid)->itemId] += count;
    }
    flyUp.flyUpClass = next->flyUpClass;
    // Stars count within one class's row, so the next row starts from its first star.
    flyUp.star = 0;
    if (!pay(p, costs, a)) return a.refuse(refusal);
    did(p, Deed::HeroFlyUp, 1, a, next->heroId);
    a.reply(STRUCT_NS_ROLE_HERO_FLYUP_CLASS_UPGRADE_RESULT{ask.heroUuid, 0});
}

// ---- Skills. The replies have no result: a refusal changes nothing.

static bool hasSlot(const ROLE_ITEM_INFO* hero, int32_t slot) { return hero && size_t(slot) < hero->flyUp.skills.size(); }

// Clears both sides of the link. std::exchange hands over the old owner while it sets the field to
// 0, so the owner can still be looked up; 0 marks an empty slot.
static void setFree(Player& p, int64_t skill) {
    ROLE_ITEM_INFO* worn = p.change(skill);
    if (!worn) return;
    if (ROLE_ITEM_INFO* owner = p.change(std::exchange(worn->ownerUuid, 0))) std::ranges::replace(owner->flyUp.skills, skill, 0);
}

// The skill itself is left out, so that a hero can move it from one of his slots to another.
static bool wearsItsType(const Player& p, const ROLE_ITEM_INFO& hero, const ROLE_ITEM_INFO& skill) {
    return std::ranges::any_of(hero.flyUp.skills, [&](int64_t uuid) {
        return uuid != skill.uuid && p.item(uuid) &&
               HeroFlyUpSkillAssist::CompareSkillType(p.item(uuid)->itemId, skill.itemId) == 1;
    });
}

// False, and nothing changes, when the slot isn't open to it.
static bool putOn(Player& p, int64_t heroUuid, int32_t slot, int64_t skillUuid) {
    const ROLE_ITEM_INFO *hero = heroOf(p, heroUuid), *skill = p.item(skillUuid);
    // hasSlot comes first: it rejects a missing hero, and a negative slot too, because the cast to
    // size_t makes it huge. The index below depends on that.
    if (!hasSlot(hero, slot) || hero->flyUp.flyUpClass < classOfFlySkillSlot(slot) || !skill ||
        !PvpFlyUpSkillTableData::getById(skill->itemId) || wearsItsType(p, *hero, *skill))
        return false;
    // First the slot is emptied, then the skill leaves its old place, then both sides are written.
    // Were the skill freed after the slot is written, a move within one hero would wipe the new
    // slot as well.
    setFree(p, hero->flyUp.skills[size_t(slot)]);
    setFree(p, skillUuid);
    p.change(heroUuid)->flyUp.skills[size_t(slot)] = skillUuid;
    p.change(skillUuid)->ownerUuid = heroUuid;
    return true;
}

// Each skill goes into the slot of the same number. One that the new hero can't wear there is set
// free, so none stays with the old hero. Both uuids must be valid, as the first is read unchecked.
void passFlySkills(Player& p, int64_t from, int64_t to) {
    // A copy, because putOn and setFree change the old hero's slots during the loop.
    const std::vector<int64_t> skills = p.item(from)->flyUp.skills;
    for (int32_t slot = 0; slot < std::ssize(skills); ++slot)
        if (const int64_t skill = skills[size_t(slot)]; skill && !putOn(p, to, slot, skill)) setFree(p, skill);
}

static void putSkillOn(Player& p, const STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP& ask, Answer& a) {
    if (putOn(p, ask.heroUuid, ask.slot, ask.skillUuid)) a.reply(ask);
    else a.refuse(ask);
}

static void takeSkillOff(Player& p, const STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_DOWN& ask, Answer& a) {
    if (const ROLE_ITEM_INFO* hero = heroOf(p, ask.heroUuid); hasSlot(hero, ask.slot))
        setFree(p, hero->flyUp.skills[size_t(ask.slot)]);
    // Also sent when there is no such hero or slot, in which case nothing was changed.
    a.reply(ask);
}

ANSWERS(lightStar, rise, putSkillOn, takeSkillOff)

}    // namespace server
