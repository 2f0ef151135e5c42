// The pop-ups of the towers' screen: what a level-up has brought, the four tiers, and the tip that materials are missing.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Towers/towerValues.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "protocol/tower.h"

// Sets a tower's values before and after a level-up side by side. The old side is not stored
// anywhere but worked out backwards from the level the role holds now.
class TowerLvUpPrompt : public Screen<TowerLvUpPrompt, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("TsFyt2").click("closeBtn_handler", &Self::leave, "closeBtn").click("closeClick", &Self::leave);
    }
    void show(const STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE&);

private:
    void leave() { dismiss(); }

    BIND(Sprite, oldImage, newImage)
    BIND(Label, oldCD, oldFactor, oldRange, newCD, newFactor, newRange, PerLvName, AfterLvName)
};
SCREEN(TowerLvUpPrompt, "TowerLvUpPromptCCB")

class TowerPreviewCCB : public Screen<TowerPreviewCCB> {
public:
    static void describe(Spec& s) { s.file("TsFyt3"); }
    void show(int tier, bool highlighted);

private:
    BIND(Sprite, towerImage)
    BIND(Label, towerName, attack, cd, range)
    BIND(Node, arrow, normal, highlight)
};
SCREEN(TowerPreviewCCB, "TowerPreviewItemCCB")

class TowerPreview : public Screen<TowerPreview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.file("TsFyt1").click("ok_handler", &Self::leave).click("closeClick", &Self::leave); }
    void show(HeroType);

private:
    void leave() { dismiss(); }

    BIND(NewScrollViewV2, list)
};
SCREEN(TowerPreview, "TowerPreviewCCB")

class TowerLvUpNeedMoreMaterialTip : public Help<TowerLvUpNeedMoreMaterialTip> {
public:
    static void describe(Spec& s) { s.file("fytTip"); }
};
SCREEN(TowerLvUpNeedMoreMaterialTip)

void GameMainScene::enterTowerLvUpPrompt(const STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE& reply) {
    // The pop-up is filled only when showLocked hands one back; with null nothing is shown or
    // written.
    if (auto* s = showLocked<TowerLvUpPrompt>(1, 26)) s->show(reply);
}

// The second argument goes unused, since the tier marked as reached is looked up by type alone.
void GameMainScene::enterTowerPreview(HeroType type, int) {
    if (auto* s = showLocked<TowerPreview>(1, 27)) s->show(type);
}

void GameMainScene::enterTowerLvUpNeedMaterial() { showLocked<TowerLvUpNeedMoreMaterialTip>(1, 80); }

// The reply only says which tower rose: heroType finds the pair and group picks levels2 when it is
// not zero. The level itself comes from the role, so the role must already hold the new one when
// this runs; otherwise both columns would be a level too low.
void TowerLvUpPrompt::show(const STRUCT_NCS_ROLE_TOWER_LEVELUP_RESPONSE& reply) {
    const HeroJobTableData* job = towerJob();
    if (!job) return;
    const protocol::TowerLvInfo& towers = Role::self()->getTowerInfoByTowerType(reply.heroType);
    // The speed level stands for all three attributes here, in the values as well as in the tier.
    const int level = (reply.group ? towers.levels2 : towers.levels1)[TowerSpeed], tier = level / towerTierLevels;
    oldCD->setString(towerValueText(TowerSpeed, level - 1));
    oldRange->setString(towerValueText(TowerRange, level - 1));
    oldFactor->setString(towerValueText(TowerDamage, level - 1));
    newCD->setString(towerValueText(TowerSpeed, level));
    newRange->setString(towerValueText(TowerRange, level));
    newFactor->setString(towerValueText(TowerDamage, level));
    oldImage->initWithFile(job->picture);
    newImage->initWithFile(job->picture);
    PerLvName->setString(job->name);
    // A level-up crosses into a new tier, so the old name takes the colour one quality lower. At a
    // level of 2 * towerTierLevels the tier is 2: the old name gets quality 1 and the new one
    // quality 2.
    PerLvName->setColor(getItemColorByQuality(tier - 1));
    AfterLvName->setString(job->name);
    AfterLvName->setColor(getItemColorByQuality(tier));
}

void TowerPreview::show(HeroType type) {
    const int reached = Role::self()->getTowerStrengthLevel(int(type));
    // One row for each tier from the lowest to towerTopTier. The row equal to the type's present
    // tier is the highlighted one.
    fillList<TowerPreviewCCB>(*list, std::array{0, 1, 2, towerTopTier},
                              [reached](TowerPreviewCCB& row, int tier) { row.show(tier, tier == reached); });
}

void TowerPreviewCCB::show(int tier, bool highlighted) {
    const HeroJobTableData* job = towerJob();
    if (!job) return;
    // A tier is shown with the values of its first level, so tier 0 shows level 0 and tier 2 shows
    // level 2 * towerTierLevels.
    const int level = tier * towerTierLevels;
    normal->setVisible(!highlighted);
    highlight->setVisible(highlighted);
    towerImage->initWithFile(job->picture);
    towerName->setString(job->name);
    attack->setString(towerValueText(TowerDamage, level));
    cd->setString(towerValueText(TowerSpeed, level));
    range->setString(towerValueText(TowerRange, level));
    // The arrow points on to the following tier, and the top one has none.
    arrow->setVisible(tier < towerTopTier);
}
