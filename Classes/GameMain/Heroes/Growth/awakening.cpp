/*
 * Works out what one step of awakening is told by, and shows the server's answer to an awakening
 * on the screen that is up. newsOfStep compares the table rows of two neighbouring levels and
 * takes the first difference it finds. showAwakened chooses between toast, broadcast and result
 * layer by the page state.
 */
#include "Classes/GameMain/Heroes/Growth/awakening.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"

// Its name may tell the level.
static AwakenedSkill duelSkill(int id, int awakening) {
    const PvpSkillTableData* row = PvpSkillTableData::getById(id);
    return row ? AwakenedSkill{id, row->icon, format(row->name, awakening)} : AwakenedSkill{id};
}

static AwakenedSkill battleSkill(int id) {
    const SkillTableData* row = SkillTableData::getById(id);
    return row ? AwakenedSkill{id, row->icon, row->name} : AwakenedSkill{id};
}

AwakeningNews newsOfStep(int heroId, int from) {
    const HeroJueXingTableData *before = RoleAssist::getJueXingPData(heroId, from),
                               *after = RoleAssist::getJueXingPData(heroId, from + 1);
    // A step from the highest level has no row after it, so it ends here as Nothing.
    if (!before || !after) return {};
    // The duel skill is looked at first: when both skills change in one step, it alone is told.
    // Each name is formatted with its own level, from and from + 1.
    if (before->pvpSkill != after->pvpSkill)
        return {AwakeningNews::DuelSkill, duelSkill(before->pvpSkill, from), duelSkill(after->pvpSkill, from + 1)};
    if (before->pveSkill != after->pveSkill)
        return {AwakeningNews::BattleSkill, battleSkill(before->pveSkill), battleSkill(after->pveSkill)};
    // A gift is told only when the new level brings attributes; a gift name alone is not enough.
    if (after->attributes.empty()) return {};
    return {.kind = AwakeningNews::Gift, .giftName = after->giftName, .giftText = after->giftText};
}

// Several screens awaken heroes: the one that is up shows it.
static void showAwakened(const STRUCT_NS_ROLE_HERO_REBORN_RESULT& r) {
    const GameMainLayerState page = mainScene().m_nLayerState;
    if (!r.success) {
        toast("EQUIP_LVUP_GOLD_UNKNOWN");
        // The upgrade page is redrawn after a refusal too.
        calls::refreshHeroUpgrade();
    } else if (page == Page::HeroInfo || page == Page::HeroDetail) {
        toast("HERO_REBORN_SUCCEED");
        // HeroDetail gets the toast and the transformation; HeroInfo gets the toast alone.
        if (page == Page::HeroDetail) calls::showHeroTransformed();
    } else if (page == Page::HeroUpAll) {
        broadcast(heroAwakened);
    } else {
        calls::showHeroAwakeLayerSuccess();
    }
}
static const SceneRows shown{showAwakened};
