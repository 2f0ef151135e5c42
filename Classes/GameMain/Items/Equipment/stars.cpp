/*
 * Reckons how equipment gains stars: what may be fed, where a choice would lead, how much still
 * fits, and what a reply means. The experience is worked out on a copy or read from the piece, so
 * nothing here changes the equipment; the selection is altered when material is added.
 */
#include "Classes/GameMain/Items/Equipment/stars.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"

std::vector<Stack> starMaterialsFor(const Equip& target) {
    std::vector<const Equip*> spares;
    // A spare has a table row, no owner and no row in the suit promotion table, and is not the
    // target itself.
    for (const auto& [uuid, equip] : Role::self()->getAllEquip())
        if (equip != &target && equip->row && equip->info.ownerUuid <= 0 && !SuitPromotionTableData::getById(equip->info.itemId))
            spares.push_back(equip);
    // Quality decides, then grade, then star experience already gained; equals keep the order of
    // the role's map.
    std::ranges::stable_sort(spares, {},
                             [](const Equip* e) { return std::tuple(e->itemRow->quality, e->row->equipGrade, e->info.starExp); });

    std::vector<Stack> offers = stacksOf(firstStarStone, lastStarStone);
    for (const Equip* spare : spares) offers.push_back({spare->info.uuid, 1});
    return offers;
}

StarOutlook outlookOf(const Equip& equip, const Selection& chosen) {
    ROLE_ITEM_INFO after = equip.info;
    // A piece already past the cap keeps its experience instead of being drawn lower than it is.
    const int most = std::max(mostStarExp(equip), after.starExp);
    // Clamped in 64 bits before it is narrowed, so a large choice cannot overflow. With a cap of
    // 1000, 900 held and 250 chosen, the result is 1000.
    after.starExp = int32_t(std::min<int64_t>(after.starExp + chosen.sum(starExpFrom), most));
    const int stars = starsAt(equip, after.starExp);
    // The bar counts from the start of the star reached. If that star begins at 300 and the next
    // at 500, an experience of 350 gives gained 50 and range 200.
    const int64_t start = expOfStar(equip, stars);
    return {.stars = starsAt(equip, equip.info.starExp),
            .starsAfter = stars,
            .gained = after.starExp - start,
            .range = expOfStar(equip, stars + 1) - start,
            .full = after.starExp >= most,
            .valueAfter = mainValueAs(equip, after)};
}

int addStarMaterial(const Equip* equip, Selection& chosen, Stack wanted, bool tip) {
    const Item* material = Role::self()->bag.getByUUID(wanted.uuid);
    if (!equip || !material) return 0;
    // Room left after what is already chosen: 1000 at most, 900 held and 60 chosen leave 40.
    const int64_t missing = int64_t(mostStarExp(*equip)) - equip->info.starExp - chosen.sum(starExpFrom);
    return chosen.addUseful(wanted, missing, starExpFrom(*material), tip ? "EQUIP_UPSTAR_STAR_FULL" : nullptr);
}

bool tellOfStars(int result, const Equip* equip, int starsBefore) {
    if (!passed(result, {{1, "EQUIP_UPSTAR_STAR_FULL"}, {2, "EQUIP_UPSTAR_HERO_NOT_FOUND"}, {3, 255, nullptr}}) || !equip)
        return false;
    // Relies on the piece already holding its new experience when the reply is handled.
    const bool newStar = starsAt(*equip, equip->info.starExp) != starsBefore;
    if (newStar) Sound::playSound("Sound/itemlevelup.ogg");
    else toast("EQUIP_UPSTAR_SUCCEED");
    return newStar;
}
