// Asks before a hero or a divine weapon is reborn: what it costs, and what comes back. The page below shows the answer.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "protocol/hero.h"
#include "protocol/shenbing.h"

namespace {

// Callers pass these values as plain ints, so their numbers must stay: the upgrade screen sends 0
// for a hero.
enum Reborn { OfHero, OfWeapon };

struct Rebirth {
    int price = 0;
    std::map<int, int> returned;    // counts by item
};

// Kind and uuid have to fit together. If the hero or weapon isn't found, lacks its table row, or
// the kind is unknown, the result is a price of 0 and an empty list.
Rebirth rebirthOf(int64_t uuid, int kind) {
    if (const Hero* hero = Role::self()->getHeroByUUID(uuid); kind == OfHero && hero && hero->row)
        return {rebirthPrice(*hero->row), RoleAssist::getHeroRebornReturnAllItems(hero, true)};
    const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid);
    if (kind != OfWeapon || !weapon || !weapon->row) return {};
    Rebirth rebirth{weapon->row->rebirthPrice};
    ShenBingUtils::GetShenBingChongShengReturnItem(*weapon, rebirth.returned);
    // Weapons fed into this one go into the same map, so an item that comes back from both sources
    // is one entry. A new item starts from zero.
    for (const auto& [item, count] : weapon->info.fedWeapons) countOn(rebirth.returned[item], count);
    return rebirth;
}

// Drops counts of zero or less and ids without a table row; the sort relies on this, as it reads
// each row's quality unchecked.
std::vector<RewardItem> bestFirst(const std::map<int, int>& items) {
    std::vector<RewardItem> list;
    for (const auto& [id, count] : items)
        if (count > 0 && ItemTableData::getById(id)) list.push_back({.kind = DropKind::Item, .id = id, .count = count});
    // Highest quality first, and equal ones stay in the map's order of rising id: items 7, 9 and
    // 12 with qualities 3, 5 and 5 come out as 9, 12, 7.
    std::ranges::stable_sort(list, std::greater(),
                             [](const RewardItem& item) { return ItemTableData::getById(item.id)->quality; });
    return list;
}

}    // namespace

class FightHeroInfo_Reburn : public Screen<FightHeroInfo_Reburn, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::dismiss).click("NOClick", &Self::dismiss).click("OKClick", &Self::confirm);
    }
    void show(int64_t uuid, int kind);

private:
    void loaded() override { setOperatorState(); }
    void confirm();

    // Kept from show, so that confirm asks for exactly what was displayed.
    int64_t uuid_ = 0;
    int kind_ = OfHero, price_ = 0;
    BIND(NewScrollViewV2, list)
    BIND(Label, lblCost, tip_SW, tip_Hero)
};
SCREEN(FightHeroInfo_Reburn)

void GameMainScene::enterFightHeroInfo_Reburn(int64_t uuid, int kind) {
    if (auto* s = pop<FightHeroInfo_Reburn>(1)) {
        s->show(uuid, kind);
        s->setVisible(true);
    }
}

// The list and the price come from the same calculation and have to be renewed together.
void FightHeroInfo_Reburn::show(int64_t uuid, int kind) {
    const Rebirth rebirth = rebirthOf(uuid, kind);
    uuid_ = uuid;
    kind_ = kind;
    price_ = rebirth.price;
    tip_Hero->setVisible(kind == OfHero);
    tip_SW->setVisible(kind == OfWeapon);
    lblCost->setString("%d", price_);
    fillList<CommCell_item>(*list, bestFirst(rebirth.returned),
                            [](CommCell_item& cell, const RewardItem& item) { cell.setInfo(item, false); },
                            {.flow = Flow::Grid, .gap = 10, .columns = 4});
}

// Sends one of two requests by kind and closes without waiting for the reply. For a hero the
// upgrade screen takes that reply.
void FightHeroInfo_Reburn::confirm() {
    // If the price can't be met the question stays open and nothing is sent.
    if (!holds(RV_YUANBAO, price_)) return;
    if (kind_ == OfHero) request(STRUCT_NCS_ROLE_HERO_CHONGSHENG{uuid_}, {.wait = true, .once = true});
    if (kind_ == OfWeapon) request(STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_REQUEST{uuid_}, {.wait = true, .once = true});
    dismiss();
}
