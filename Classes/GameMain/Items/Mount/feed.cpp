/*
 * Gathers what a mount can eat, sums up what the chosen feed is worth, and leads back from a
 * feeding screen.
 */
#include "Classes/GameMain/Items/Mount/feed.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"

std::vector<Stack> feedFor(const Flag& eater, bool (*isFodder)(const Flag&, const ROLE_ITEM_INFO&)) {
    std::vector<Stack> offers = stacksOf(firstMountFeed, lastMountFeed);
    for (const auto& [uuid, mount] : Role::self()->getAllFlag())
        if (isFodder(eater, mount->info)) offers.push_back({uuid, 1});
    return offers;
}

FeedWorth worthOf(const Selection& chosen) {
    FeedWorth worth;
    // A chosen piece that has left the bag adds nothing, so the sum may be lower than the
    // selection suggests.
    for (const auto& [uuid, count] : chosen.counts())
        if (const Item* material = Role::self()->bag.getByUUID(uuid)) worth.add(material->info, count);
    return worth;
}

void leaveMount(MountRef mount, bool toRider) {
    // The rider is looked up only if the line-up is wanted and the mount still exists; a null from
    // either step ends in the bag.
    if (const Hero* rider = toRider && mount ? riderOf(*mount.get()) : nullptr)
        mainScene().enterFightHeroInfo(rider->info.uuid, 0);
    else mainScene().selectBag(0, false);
}
