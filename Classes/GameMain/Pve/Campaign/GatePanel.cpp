/*
 * Holds the tests made before a gate is fought or swept, the start of a battle, and the part of
 * the gate panel that shows one gate. The tests aren't silent: a failed one tells the player why
 * by a toast or a pop-up, so callers just stop. startBattleAt writes the target into the roles,
 * closes the panels and then starts the fight.
 */
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/names/EventType.h"

// The names are enough for finding the live panels below. The specializations must be declared
// before that use, or the compiler would instantiate the general template.
class PveChoose1;
class PveChoose2;
template<> const ScreenClass& screenClass<PveChoose1>();
template<> const ScreenClass& screenClass<PveChoose2>();

// Compares but takes nothing away. Having exactly the needed amount is enough.
bool hasStamina(int needed) {
    if (Role::self()->GetRoleValue(RV_STAMINA) >= needed) return true;
    mainScene().enterPveNeedHp(staminaInMall);
    return false;
}

bool isMastered(int campaign, int gate, bool elite) {
    if (starsOf(campaign, gate, elite) >= 3) return true;
    toast("PVE_QUICK_FIGHT_NEED_3_STAR");
    return false;
}

bool maySweepSeveral() {
    // Level 10 is the first that passes.
    if (Role::self()->GetRoleValue(RV_LEVEL) > 9) return true;
    toast("ThreeSaoDang_notopen");
    return false;
}

int vipForMoreEliteFights() {
    constexpr int eliteAllowance = 4;
    return Role::self()->getVipLvByType(eliteAllowance);
}

// A level above 0 leads to the VIP tip; otherwise the toast names the number of fights allowed.
void tellEliteLimit() {
    if (const int vip = vipForMoreEliteFights(); vip > 0) mainScene().enterMall_VIPLow_tip(vip);
    else toast("PVE_ELITE_LIMIT", eliteFightsAllowed());
}

// Tests nothing itself, so the caller must have done so. The gates of guild and city fights are
// set to 0, leaving the campaign's as the one target when startPve runs.
void startBattleAt(int campaign, int gate, bool elite) {
    RoleCampaign& next = role<RoleCampaign>();
    next.pveCampaignId = campaign;
    next.pveGateIndex = gate;
    next.pveElite = elite;
    role<RoleGuild>().guildPveGate = 0;
    role<RoleCityFight>().newPveId = 0;
    mainScene().exitPveLvSelect();
    mainScene().startPve();
}

void GatePanel::loaded() {
    constexpr int sparkle = 319;
    setOperatorState();
    addFigure(*NodeEffect_pvejinru, sparkle);
    // Up 20 and down 20 in two seconds, ending where it began, so the endless loop doesn't drift.
    NodeRankBubble->runAction(RepeatForever::create(Sequence::create({MoveBy::create(1, {0, 20}), MoveBy::create(1, {0, -20})})));
}

void GatePanel::showDoubling() {
    mark_double->setVisible(Role::self()->activities.checkActivityOpenByType(EventType::DoubleCampaign));
}

void GatePanel::showGate(int gate, bool elite) {
    showDoubling();
    NodeRankBubble->setVisible(showsStarRank());
    faces.show();
    const CampaignLevel* entry = gateOf(campaignId, gate, elite);
    if (!entry) return;
    campaignName->setString(PveCampaignTableData::getById(campaignId)->name);
    lblCampName->setString(entry->name);
    lblTiliCost->setString("%d", entry->stamina);
    constexpr Color enough{34, 116, 44}, shortage{196, 36, 28};
    setCount(*lblPower, Role::self()->getFightPoint(), entry->fightPoint, {.enough = enough, .shortage = shortage});
    dropItemIds = shownDrops(campaignId, gate, elite);
    // Slots beyond the list are hidden, and drops beyond dropSlots aren't shown.
    for (int i = 0; i < dropSlots; ++i) {
        const bool filled = size_t(i) < dropItemIds.size();
        nodeDrop[i]->setVisible(filled);
        if (filled) initItemIconWithID(*spDropIcon[i], dropItemIds[size_t(i)]);
    }
}

void GatePanel::menuCallbackDropItem(MenuItem* tapped) {
    // The slot's index is also the index of its item, as showGate filled them in the same order.
    for (size_t i = 0; i < dropItemIds.size(); ++i)
        if (miDrop[int(i)].get() == tapped) mainScene().enterItemInfoSecondPop(dropItemIds[i]);
}

void GameMainScene::exitPveLvSelect() {
    for (Node* panel : {live(screenClass<PveChoose1>()), live(screenClass<PveChoose2>())})
        if (auto* layer = panel && panel->isShown() ? dynamic_cast<PopNodeLayer*>(panel->getParent()) : nullptr)
            layer->hideNoAction();
}
