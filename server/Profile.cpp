/*
 * Builds what others see of a player or rival and remembers it with him, so that a list of many
 * need not work each out again. `profileOf` and `powerOf` go through `remembered`, which compares
 * a stamp of revisions and day with the stored one and calls `workOut` only when they differ.
 * `workOut` puts the player in place as the game's own role and asks the game's code for power,
 * title and line-up. `sideOf` does the same for a fighter's side, but keeps the result only while
 * the server catches up and the player is away.
 */
#include "server/Profile.h"

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleState.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/FormationRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LineupBonuses.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/Treasure.h"
#include "server/AsRole.h"
#include "server/Clock.h"
#include "server/Fight.h"
#include "server/Timetable.h"
#include "server/guilds.h"

namespace server {

// `shared` is one object for the whole line-up: the caller passes the same one for each hero of a
// role, and a new one for the next role.
static Ranklist_Hero_Details detailsOf(const Hero& hero, LineupBonuses& shared) {
    const auto infoOf = [&](int64_t uuid) -> const ROLE_ITEM_INFO& {
        // A hero without treasure or weapon, or with a uuid that the bag doesn't know, reads this
        // item's default values. It is static because the lambda returns a reference.
        static const ROLE_ITEM_INFO none;
        const Item* item = hero.bag->getByUUID(uuid);
        return item ? item->info : none;
    };
    const ROLE_ITEM_INFO &info = hero.info, &treasure = infoOf(hero.treasure), &weapon = infoOf(hero.shenBing);
    Ranklist_Hero_Details details{
        .heroId = info.itemId,
        .starId = info.heroStar,
        .level = info.level,
        .power = RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(hero.getPvpFightAttr(true, true, 0, 0, &shared), true),
        .jueXingLevel = info.jueXingLevel,
        .flyUpClass = info.flyUp.flyUpClass,
        .treasure = {treasure.itemId, treasure.treasure.strengthLevel, treasure.level, treasure.treasure.buffId},
        .shenBing = {weapon.itemId, weapon.jueXingLevel, weapon.level, weapon.forgingStage},
        .variants = info.qianZhi.ids};
    // A piece that isn't found still gets an entry, so the entries stay in step with
    // `hero.equips`. Runes are different: a uuid of 0 is skipped, and later ones move up.
    for (const int64_t uuid : hero.equips)
        details.equips.push_back({infoOf(uuid).itemId, infoOf(uuid).level, infoOf(uuid).starExp});
    for (const int64_t uuid : info.runes)
        if (uuid) details.runes.push_back(infoOf(uuid).itemId);
    return details;
}

static Profile plainProfile(const Player& p) {
    return {{.roleId = p.id, .level = p.level(), .name = p.name(), .vipLevel = p.value(RV_VIP), .headId = p.value(RV_HEAD)}};
}

static Profile workOut(const Player& p) {
    // `model` has to live to the end of the function: calls such as `getAllCampaignStarNum()` take
    // no player and answer for the role that is in place.
    const AsRole model = asRole(p);
    Profile profile = plainProfile(p);
    profile.power = model->getFightPoint();
    profile.titleId = model->getUsedTitle();
    profile.headFrameId = model->getUsedHeadFrame();
    profile.mounts = model->getPvpFightFlagIds();
    profile.stars = RoleAssist::getAllCampaignStarNum();
    LineupBonuses shared;
    for (const Hero* hero : model->getChosedHeroArray()) profile.heroes.push_back(detailsOf(*hero, shared));
    return profile;
}

struct RememberedProfile {
    using Stamp = std::tuple<uint64_t, uint64_t, int32_t>;
    static Stamp stampOf(const Player& p) {
        if (p.account().empty()) return {p.revision(), 0, 0};    // a rival has nothing that the world or a day changes
        return {p.revision(), p.world.revision(), today()};
    }

    std::optional<Stamp> stamp;    // none while the running answer may still change him
    int32_t caughtUpFrom = 0;
    Profile profile;

    int32_t sideCaughtUpFrom = 0;
    Side side;    // only while the server catches up
};

static RememberedProfile& memoryOf(const Player& p) {
    // Made at the first question, with only the plain values and no stamp, so the first full
    // question works him out, while one asked during a login's filling still gets name, level and
    // head.
    std::shared_ptr<RememberedProfile>& known = p.profile;
    if (!known) known = std::make_shared<RememberedProfile>(RememberedProfile{.profile = plainProfile(p)});
    return *known;
}

// Who is away while the server catches up with weeks stays as he was when it began.
static int32_t awaySince(const Player& p) { return p.world.isOnline(p) ? 0 : caughtUpFrom(); }

static const Profile& remembered(const Player& p) {
    RememberedProfile& known = memoryOf(p);
    if (AsRole::isFilling()) return known.profile;    // a login's push lists him; no fighter depends on that

    const bool changing = p.isChanging() || (!p.account().empty() && p.world.isChanging());
    // Without a stamp the answer is worked out at every call and stored with none, so the first
    // call after the change works it out once more.
    const auto stamp = changing ? std::nullopt : std::optional(RememberedProfile::stampOf(p));
    const int32_t from = awaySince(p);
    // `from` is 0 for anyone online or when nothing is being caught up. Otherwise one answer
    // serves the whole catching up, even if his revision moves on meanwhile.
    if (from && from == known.caughtUpFrom) return known.profile;
    if (!stamp || stamp != known.stamp) {
        known.profile = workOut(p);
        known.stamp = stamp;
        known.caughtUpFrom = from;
    }
    return known.profile;
}

static Side workOutSide(const Player& p) {
    const AsRole model = asRole(p);
    Side side{p.id, p.name(), p.level(), model->getFightPoint(), model->getPvpFightAttr(), model->getPvpFightFlagIds()};
    if (role<RoleGuild>().guild.common.guildId) side.beastBuffs = RoleAssist::getSSBuffMap(model->getSSExp());
    side.formation = packedFormationOf(*Role::self());
    return side;
}

// A siege a day, for weeks, asks for all members of its guilds.
Side sideOf(const Player& p) {
    const int32_t from = awaySince(p);
    // Outside the catching up nothing is kept: each call works the side out anew.
    if (!from || AsRole::isFilling()) return workOutSide(p);
    RememberedProfile& known = memoryOf(p);
    if (from != known.sideCaughtUpFrom) {
        known.side = workOutSide(p);
        known.sideCaughtUpFrom = from;
    }
    return known.side;
}

Side withTodaysName(Side kept, const World& world) {
    // A side with role id 0, or whose player the world doesn't find, keeps the name it was stored
    // with.
    if (const Player* p = kept.roleId ? world.player(kept.roleId) : nullptr) kept.name = p->name();
    return kept;
}

Profile profileOf(const Player& p) {
    Profile profile = remembered(p);
    // Set on the copy, so the remembered profile stays without it.
    if (const Guild* guild = guildOf(p)) profile.guildName = guild->name;    // never remembered: others change it
    return profile;
}

int32_t powerOf(const Player& p) { return remembered(p).power; }

PVP_LIST_INFO Profile::asListEntry(int32_t rank) const {
    PVP_LIST_INFO entry{.roleId = roleId,
                        .name = name,
                        .headId = headId,
                        .level = uint8_t(level),
                        .rank = rank,
                        .power = power,
                        .flags = mounts,
                        .rankTitleId = titleId,
                        .guildName = guildName,
                        .headFrameId = headFrameId,
                        .titleId = titleId};
    for (const Ranklist_Hero_Details& hero : heroes)
        entry.heroes.push_back({hero.heroId, uint8_t(hero.level), hero.power, hero.starId, hero.jueXingLevel});
    return entry;
}

}    // namespace server
