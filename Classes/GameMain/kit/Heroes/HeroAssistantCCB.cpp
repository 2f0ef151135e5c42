/*
 * Shows a slot's cell as locked, vacant or held. Both setters for an empty slot go through
 * vacate(), which drops the hero and tags the cell with the slot's number; setCommonShow() then
 * puts a hero over that state. Taps pass the tag on through RoleHeroes::relationPos before they
 * open a page. The panel needs flesh() before its initData(), because the latter finds a cell by
 * the tag which the former gave it.
 */
#include "Classes/GameMain/kit/Heroes/HeroAssistantCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Page.h"

SCREEN(HeroAssistantCCB)
SCREEN(HeroAssistant12CCB)

// ---- Drawing

void HeroAssistantCCB::vacate(int slot, bool open) {
    hero_ = {};
    icon->setEnabled(open);    // else it tells what is missing
    setTag(slot);
    node_heroinfo->setVisible(false);
    Node_heroName->setVisible(false);
    showVacancy(open);
}

void HeroAssistantCCB::setAssistantOpen(const HeroAssistantTableData& slot) {
    vacate(slot.id, Role::self()->getHeroAssistantStateById(slot.id) == 1);
    // vacate() has just enabled the icon for an open slot only, so its state tells here whether a
    // lock is due.
    showLock(icon->isEnabled() ? nullptr : &slot);
}

void HeroAssistantCCB::setGuardPost(int slot, bool open) {
    vacate(slot, open);
    showLock(nullptr);
    // This must follow showLock(nullptr), which hides all three lock nodes. A closed guard post
    // borrows the node and label of the campaign lock for its mansion level.
    node_PVEopen->setVisible(!open);
    const auto* level = ZhuGongLevelTableData::getById(RoleAssist::getNeedMasterLvByJinWeiCount(slot));
    const auto* grade = level ? ZhuGongQualityTableData::getById(level->quality) : nullptr;
    if (grade) lbl_PVElv->setString(textOf("MH_xiushan_mhLevel", grade->name, level->star));
}

void HeroAssistantCCB::showVacancy(bool vacant) {
    showBlinking(*clothSign, vacant);
    lbl_tips->setVisible(vacant);
}

// A campaign without a row still gets a chapter from its number: 123 gives 12.
static int chapterOf(int campaign) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    return row ? row->chapterId : campaign / 10;
}

void HeroAssistantCCB::showLock(const HeroAssistantTableData* slot) {
    // At most one of the three nodes shows, and none for another kind of unlocking. The labels
    // below are all filled regardless, since only the one in the visible node is seen.
    constexpr int byLevel = 2, byCampaign = 3, byVip = 4;
    node_lvopen->setVisible(slot && slot->unlockKind == byLevel);
    node_PVEopen->setVisible(slot && slot->unlockKind == byCampaign);
    node_VIPopen->setVisible(slot && slot->unlockKind == byVip);
    if (!slot) return;
    lbl_lv->setString("%d", slot->unlockValue);
    lbl_VIPlv->setString("%d", slot->unlockValue);
    lbl_PVElv->setString(textOf("PVE_CHAPTER", chapterOf(slot->unlockValue)));
}

void HeroAssistantCCB::initData(const Hero& hero) {
    setCommonShow(hero);
    // This is a reference into RoleHeroes, so zeroing it below uses the choice up: the cell pops
    // and the screen shakes once, and the next drawing of the same hero is quiet.
    int64_t& chosen = role<RoleHeroes>().chosenHeroUUID;
    if (chosen != hero.info.uuid) return;
    chosen = 0;
    popOut(*node_heroinfo, true);
    runAction(Sequence::create(
        {DelayTime::create(0.3f), CallFunc::create(this, [](Node*) { GameShake::doShake(&mainScene(), 1, false); })}));
}

void HeroAssistantCCB::initChosedHeroData(const Hero& hero) {
    // setCommonShow() leaves the icon's state alone, so a cell filled this way stays deaf to
    // iconClick().
    icon->setEnabled(false);
    setCommonShow(hero);
}

void HeroAssistantCCB::setCommonShow(const Hero& hero) {
    const ROLE_ITEM_INFO& info = hero.info;
    hero_ = &hero;
    showVacancy(false);
    showLock(nullptr);
    node_heroinfo->setVisible(true);
    Node_heroName->setVisible(true);
    initItemIconWithID(*heroicon, info.itemId, {.awakening = info.jueXingLevel});
    xingxing->show(starsOfRow(info.heroStar));
    heroPro->initWithFile(HeroJobManager::getHeroJobIcon(info.itemId));
    lv->setString("%d", info.level);
    initHeroNameColorByItemId(*lbl_heroname, info.itemId, info.jueXingLevel);
}

// ---- Taps

void HeroAssistantCCB::iconClick() {
    constexpr HeroReplaceState forAssistant{4}, forGuard{5}, insteadOfAssistant{7};
    GameMainScene& scene = mainScene();
    // Stored before any page opens, and even when the tap opens none.
    role<RoleHeroes>().relationPos = getTag();
    // A held cell goes by its tag: 3 is an assistant's and gives insteadOfAssistant, 16 is above
    // 14 and gives forGuard. A vacant one goes by the page on which it lies, and on any page but
    // these two nothing opens.
    if (hero_) scene.enterFightHeroInfoLayer(hero_.uuid, 2, getTag() > lastAssistantSlot ? forGuard : insteadOfAssistant);
    else if (scene.m_nLayerState == Page::Assistant) scene.enterFightHeroReplace(0, forAssistant, 0);
    else if (scene.m_nLayerState == Page::Mansion && getTag() <= lastGuardSlot) scene.enterFightHeroReplace(0, forGuard, 0);
}

void HeroAssistantCCB::openForms() {
    if (!hero_) return;
    // A hero who is in no relation leaves the stored position as it was, as the tag of his cell
    // need not be a slot.
    if (hero_.get()->inRelation()) role<RoleHeroes>().relationPos = getTag();
    mainScene().enterFightHeroDetailNewGame(hero_.uuid, true);
}

// ---- The panel

void HeroAssistant12CCB::flesh() {
    const std::vector<HeroAssistantTableData*> slots = Role::self()->getSortHeroAssistantTableData();
    // With four slots the last two of the six cells are hidden; slots beyond the sixth aren't
    // shown here.
    for (int i = 0; i < cells_.size(); ++i) {
        cells_[i]->setVisible(size_t(i) < slots.size());
        if (size_t(i) < slots.size()) cells_[i]->setAssistantOpen(*slots[size_t(i)]);
    }
}

void HeroAssistant12CCB::initData(int slot, int64_t uuid) {
    // The cast gives null both when no child has this tag and when the child is something else.
    // Then, or if the player has no such hero, the panel stays as it is.
    auto* cell = dynamic_cast<HeroAssistantCCB*>(getChildByTag(slot));
    if (const Hero* hero = Role::self()->getHeroByUUID(uuid); cell && hero) cell->initData(*hero);
}
