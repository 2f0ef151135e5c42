/*
 * Lets the player count up the sweeps of a gate, showing their total stamina and the items it can
 * drop. setData has to come first, as the buttons work on the gate and the cost it stores;
 * setCount keeps the count and both labels in step.
 */
#include "Classes/GameMain/Pve/Campaign/PveGateQuickFight.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"

SCREEN(PveGateQuickFight)

// The first of each group.
static std::vector<const ItemTableData*> itemsOf(int dropId) {
    std::vector<const ItemTableData*> items;
    // Groups that are empty, or whose first entry isn't a known item, are left out, so the list
    // can be shorter than the groups.
    if (const DropTableData* drop = DropTableData::getById(dropId))
        for (const auto& group : drop->groups)
            if (!group.empty() && group.front().type == DropKind::Item)
                if (const ItemTableData* item = ItemTableData::getById(group.front().id)) items.push_back(item);
    return items;
}

void PveGateQuickFight::setData(int campaign, int gate, bool elite) {
    campaignId = campaign;
    levelIndex = gate;
    isElite = elite;
    // Cost and drops come from the normal gate even when elite is set.
    const CampaignLevel* entry = gateOf(campaign, gate, false);
    costOfOne = entry ? entry->stamina : 0;
    // Needs costOfOne, so it comes after it.
    setCount(0);
    const std::vector<const ItemTableData*> items = itemsOf(entry ? entry->dropId : 0);
    for (size_t i = 0; i < size_t(item.size()); ++i) {
        Label& name = *item[int(i)];
        name.setVisible(i < items.size());
        if (i >= items.size()) continue;
        name.setString(items[i]->name);
        name.setColor(getItemColorByQuality(items[i]->quality));
    }
}

void PveGateQuickFight::setCount(int fights) {
    count = fights;
    fighttime->setString("%d", count);
    needhp->setString("%d", count * costOfOne);
}

// ---- What each tap does

void PveGateQuickFight::more() {
    // Tests the cost of one fight more: with 20 stamina at 6 each, a count of 3 can't grow, as 4
    // would need 24.
    if (Role::self()->GetRoleValue(RV_STAMINA) < costOfOne * (count + 1)) toast("PVE_QUICK_FIGHT_CANNOT_FIGHT_MORE");
    else setCount(count + 1);
}

void PveGateQuickFight::sweep() {
    if (count < 1 || !isMastered(campaignId, levelIndex, false)) return;
    dismiss();
    mainScene().runPveQuickFight(campaignId, levelIndex, count, false, -1);
}

void PveGateQuickFight::enter() {
    dismiss();
    startBattleAt(campaignId, levelIndex, isElite);
}
