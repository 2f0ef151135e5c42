// The elite gate of one campaign: its boss, and the attempts that are left today.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "protocol/campaign.h"

// Shows the one elite gate of a campaign, addressed as gate 0 throughout, with its boss, stars and
// remaining attempts. Refresh redraws everything from the tables and the role; it runs on opening,
// when the daily attempts arrive and when a sweep list closes. The sweep buttons pass through
// stamina, mastery and attempt checks before handing over to the sweep list.
class PveChoose2 : public Screen<PveChoose2, GatePanel> {
public:
    static void describe(Spec& s) {
        GatePanel::describe(s);
        s.click("menuCallbackClose", &Self::menuCallbackClose)
            .click("menuCallbackFight", &Self::menuCallbackFight)
            .click("menuCallbackQuickFightOnce", &Self::menuCallbackQuickFightOnce)
            .click("menuCallbackQuickFight", &Self::menuCallbackQuickFight)
            .reply(&Self::attemptsCounted);
    }
    void initWithCampID(int campaign);
    void Refresh();

private:
    void menuCallbackClose() { dismiss(); }
    void menuCallbackFight() { mainScene().enterPveByCamp(campaignId, 0); }
    void menuCallbackQuickFightOnce();
    void menuCallbackQuickFight();
    bool affordsOne();
    bool hasAttempt();
    // The message is only a signal here; the number shown is read through eliteFightsLeft.
    void attemptsCounted(const STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO&) { Refresh(); }

    BIND(Label, lblBossName, lblBossTips, lblChance)
    BIND(Sprite, spBossIcon)
    BoundList<Node> spStarLight{*this, "spStarLight", 3}, spStarDark{*this, "spStarDark", 3};
};
SCREEN(PveChoose2)

void GameMainScene::enterPveElite(int campaignId) {
    if (auto* s = pop<PveChoose2>(1, 31)) {
        s->setVisible(true);
        s->initWithCampID(campaignId);
    }
}

void GameMainScene::onPveQuickFightEnd() {
    // A hidden panel can be skipped, since enterPveElite refreshes it when it is shown again.
    if (auto* s = live<PveChoose2>(); s && s->isVisible()) s->Refresh();
}

void PveChoose2::initWithCampID(int campaign) {
    campaignId = campaign;
    Refresh();
}

// ---- How it draws itself

void PveChoose2::Refresh() {
    showGate(0, true);
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaignId);
    if (!row) return;
    lblBossName->setString(row->bossName);
    lblBossTips->setString(row->bossTips);
    spBossIcon->initWithFile(row->bossIcon);
    lblChance->setString("%d", eliteFightsLeft(campaignId));
    const int stars = starsOf(campaignId, 0, true);
    for (int i = 0; i < spStarLight.size(); ++i) {
        spStarLight[i]->setVisible(i < stars);
        // Unlike in the grid of normal gates, a gate without stars shows three dark ones.
        spStarDark[i]->setVisible(i >= stars);
    }
}

// ---- What each tap does

bool PveChoose2::affordsOne() {
    // On failure the panel closes, leaving the stamina tip that hasStamina has opened. A missing
    // gate closes it as well, without a tip.
    const CampaignLevel* gate = gateOf(campaignId, 0, true);
    if (gate && hasStamina(gate->stamina)) return true;
    dismiss();
    return false;
}

bool PveChoose2::hasAttempt() {
    if (eliteFightsLeft(campaignId) > 0) return true;
    tellEliteLimit();
    return false;
}

void PveChoose2::menuCallbackQuickFightOnce() {
    if (affordsOne() && isMastered(campaignId, 0, true) && hasAttempt()) mainScene().runPveQuickFight(campaignId, 0, 1, true, -1);
}

void PveChoose2::menuCallbackQuickFight() {
    // Stamina comes last because its failure closes the panel; a missing star or attempt is told
    // with the panel still open. The number of fights comes from eliteSweepsAffordable.
    if (isMastered(campaignId, 0, true) && hasAttempt() && affordsOne())
        mainScene().runPveQuickFight(campaignId, 0, eliteSweepsAffordable(campaignId), true, -1);
}
