// A campaign of the guild from inside: its gates, the enemies that are left at the next one, and who fights there now.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Enemies/AssociationBattleRole.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/GuildCampaign.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/CountOn.h"

constexpr ConsumeTipsType buyCampaignFight = 27;

namespace {

enum GateState { Current, Passed, Locked };

}    // namespace

class AssociationBattleChooseInfo : public Screen<AssociationBattleChooseInfo> {
public:
    // Gates count from 0 in the code and from 1 on the screen.
    void setInfo(int index) { lblLv->setString("%d", index + 1); }
    void setStatus(GateState);

private:
    BIND(BitmapLabel, lblLv)
    BIND(Sprite, spComm)
    BIND(Node, pass, PointSelect)
};
SCREEN(AssociationBattleChooseInfo)

class AssociationBattleChoose : public Screen<AssociationBattleChoose> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackFight", &Self::menuCallbackFight, "miEnter")
            .click("menuCallbackDamage", &Self::menuCallbackDamage, "miDamage")
            .click("menuCallbackBooty", &Self::menuCallbackBooty, "miBooty")
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::updated)
            .reply(&Self::ranked)
            .reply(&Self::bought);
    }
    void setData(int campaignId, const FamilyCampSummary&);

private:
    void loaded() override;
    void showGates(int count, int current);
    void showEnemies(const FamilyGateSummary&);
    void showCount();
    // Only hides the notice when the countdown ends. What the fight changed comes with the next
    // summary from the server.
    void fightIsOver() { nodeFighting->setVisible(false); }
    void updateData() { request(STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_REQUEST{campaignId_}); }

    void menuCallbackFight();
    void menuCallbackDamage() { request(STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_REQUEST{campaignId_}, {.wait = true}); }
    void menuCallbackBooty() { request(STRUCT_NCS_FAMILY_GET_BOOTY_LIST_REQUEST{campaignId_}, {.wait = true}); }
    // Does not dismiss the page itself, but asks for the summary of the guild's campaigns.
    void menuCallbackClose() { request(STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_REQUEST{}, {.once = true}); }
    void confirmBuyFamilyPveChance();
    void updated(const STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_RESPONSE&);
    void ranked(const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE&);
    void bought(const STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_RESPONSE&);

    int campaignId_ = 0;
    Gauge health_;
    BIND(Label, lblTitle, lblCount, lblPlayerName, lblProgress, lblWaitTime)
    BIND(Node, nodeFighting, lblMessage)
    BIND(MenuItem, miEnter)
    BIND(Sprite, spProgress)
    BIND(NewScrollViewV2, svEnemy, svGate)
};
SCREEN(AssociationBattleChoose)

void GameMainScene::enterAssociationCamp(const STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE& r) {
    if (auto* s = page<AssociationBattleChoose>()) {
        s->setData(r.campaignId, r.summary);
        s->setVisible(true);
        showBar(true);
        runEnterActionByBlackLayer();
    }
}

void AssociationBattleChoose::loaded() {
    health_ = gauge(*spProgress, Grow::Right);
    nodeFighting->setVisible(false);
    // Others of the guild fight here too, so the page keeps asking for its campaign while it is
    // open. The replies go through updated to setData, which draws everything again.
    every(10, &Self::updateData);
}

// ---- How it draws itself

void AssociationBattleChoose::setData(int campaignId, const FamilyCampSummary& summary) {
    const FamilyCampaignTableData* row = FamilyCampaignTableData::getById(campaignId);
    // Without a table row nothing is touched: the page keeps the campaign it had, and its id with
    // it.
    if (!row) return;
    campaignId_ = campaignId;
    lblTitle->setString(row->name);
    nodeFighting->setVisible(summary.fighting);
    lblPlayerName->setString(summary.name);
    // The server sends the seconds that are left, while the countdown wants the moment of the end:
    // at server time 1000 with 90 left, it runs to 1090.
    if (summary.fighting)
        countdown(*lblWaitTime, int64_t(TimeOffSetManager::getServerUTCSecond()) + summary.secondsLeft, minutesText,
                  {this, &Self::fightIsOver});
    showCount();

    // The current gate is the first that still has enemies. With 0, 0, 3 and 5 enemies that is
    // index 2, so two gates count as passed and the fourth is locked. If none has enemies, the
    // campaign is cleared.
    const auto current = std::ranges::find_if(summary.gates, [](const auto& gate) { return !gate.enemies.empty(); });
    const bool cleared = current == summary.gates.end();
    // How many gates there are comes from the table, which one is current from the server. For a
    // cleared campaign the current one lies past the last, so that every gate is drawn as passed.
    showGates(int(row->gates.size()), cleared ? int(row->gates.size()) : int(current - summary.gates.begin()));
    lblMessage->setVisible(cleared);
    miEnter->setEnabled(!cleared);
    // When cleared, current is the end and must not be read. The empty gate used instead clears
    // the enemy list and sets the health to 0.
    showEnemies(cleared ? FamilyGateSummary() : *current);
}

void AssociationBattleChoose::showGates(int count, int current) {
    constexpr int columns = 4, rowsInView = 2;
    float width = 0;
    // Four columns in two rows hold gates 0 to 7. From gate 8 on the list is not started anew, as
    // this runs again with each summary.
    if (current < columns * rowsInView) startListsAnew(*svGate);    // there the current one is in view
    svGate->clearItem();
    for (int i = 0; i < count; ++i) {
        auto& gate = addCell<AssociationBattleChooseInfo>(*svGate);
        gate.setInfo(i);
        gate.setStatus(i == current ? Current : i < current ? Passed : Locked);
        width = gate.getContentSize().width;
    }
    // Shares the width that the cells leave over among the columns: a view of 400 with cells of 80
    // leaves 80, so each gap is 20.
    svGate->align(
        {.flow = Flow::Grid, .columns = columns, .columnGap = (svGate->getViewSize().width - columns * width) / columns});
}

void AssociationBattleChooseInfo::setStatus(GateState state) {
    PointSelect->setVisible(state == Current);
    pass->setVisible(state == Passed);
    spComm->setGrey(state == Locked);
    lblLv->setFntFile(state == Locked ? "UI/pveChapNum_0.fnt" : "UI/pveChapNum.fnt");
}

// Draws one cell for each kind of enemy with its number, in the order of the npc ids, and adds up
// the health of all for the gauge. Three enemies of which two have the same id make two cells.
void AssociationBattleChoose::showEnemies(const FamilyGateSummary& gate) {
    std::map<int, int> counts;
    int64_t left = 0;
    for (const FamilyEnemySummary& enemy : gate.enemies) {
        ++counts[enemy.npcId];
        left += enemy.health;
    }
    health_.set(left, gate.health);
    // 300 left of 1200 shows as 25.00%. The test keeps the empty gate of a cleared campaign from
    // dividing by zero.
    lblProgress->setString("%.2f%%", gate.health > 0 ? 100 * double(left) / double(gate.health) : 0);
    svEnemy->clearItem();
    for (const auto& [npcId, count] : counts) addCell<AssociationBattleRole>(*svEnemy).setData(npcId, count);
    svEnemy->align({.flow = Flow::Across});
}

// A single role value holds both the fights used and those bought today; FightsToday takes it
// apart.
static guilds::FightsToday fightsToday() { return guilds::FightsToday(Role::self()->GetRoleValue(RV_GUILD_FIGHTS)); }

// The limit comes from the player's VIP row, or is 50 if there is none.
static int fightLimit() {
    constexpr int withoutRow = 50;
    return ownVip() ? ownVip()->guildBattles : withoutRow;
}

void AssociationBattleChoose::showCount() {
    lblCount->setString("%d/%d", leftOf(fightLimit(), fightsToday().used), fightLimit());
}

// ---- What each tap does

void AssociationBattleChoose::menuCallbackFight() {
    // No enemies are listed before the first summary or after the last gate, so there is nothing
    // to fight.
    if (svEnemy->getItemCount() == 0) return;
    // From here the order matters: a fight that is left is used first, and only then come the
    // purchase, its VIP level and its price. With a limit of 50 and 49 used, the request still
    // goes out.
    if (fightLimit() > fightsToday().used) {
        request(STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_REQUEST{campaignId_}, {.wait = true, .once = true});
        return;
    }
    // One purchase a day: whoever has bought already gets the toast and no further question.
    if (fightsToday().bought != 0) return toast("CONTEST_CHANCE_NOT_ENOUGH");
    if (!vipFrom(guilds::vipForMoreFights, "FAMILY_PVE_NO_CHANCE_VIP")) return;
    pay({.kind = buyCampaignFight, .amount = guilds::priceOfMoreFights}, {this, &Self::confirmBuyFamilyPveChance});
}

// Runs once the dialog is confirmed, and only here is the player's yuanbao compared with the
// price.
void AssociationBattleChoose::confirmBuyFamilyPveChance() {
    if (holds(RV_YUANBAO, guilds::priceOfMoreFights))
        request(STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_REQUEST{}, {.wait = true, .once = true});
}

// Ties the dialog's content to the kind that menuCallbackFight hands to pay, so both must name the
// same one.
static const ConsumeKinds questions{{.kind = buyCampaignFight, .group = "CampaignQuestions.nodeBuyFamilyPveChance"}};

// ---- What each reply does

void AssociationBattleChoose::updated(const STRUCT_NCS_FAMILY_REGET_CAMPAIGN_SUMMARY_RESPONSE& r) {
    // A late reply for another campaign is dropped here, or it would replace the one on the page.
    if (r.result == 0 && r.campaignId == campaignId_) setData(r.campaignId, r.summary);
}

void AssociationBattleChoose::ranked(const STRUCT_NCS_FAMILY_GET_PVE_DAMAGE_RANK_RESPONSE& r) {
    mainScene().enterAssociationBattleDamageRank(campaignId_, r);
}

void AssociationBattleChoose::bought(const STRUCT_NCS_FAMILY_BUY_PVE_CHANCE_RESPONSE& r) {
    if (!passed(r.result, {{-2, "PVP_TOWER_NO_YUANBAO"}, otherwise("CONTEST_CHANCE_NOT_ENOUGH")})) return;
    toast("FAMILY_PVE_BUY_CHANCE_SUCCEED");
    // The count is read from the role value again, not from the reply.
    showCount();
}

static void showCampaign(const STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_RESPONSE& r) {
    if (r.result == 0) mainScene().enterAssociationCamp(r);
}

static void startFight(const STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_RESPONSE& r) {
    // The names stand for the results 0 to 5 in this order, so a new one can't go in between.
    // Silent has no case below: result 4 ends without a toast.
    enum { Granted, NoFightLeft, Cleared, SomebodyFights, Silent, Night };
    // These hours only fill in the text. The refusal itself is the server's result 5.
    constexpr int nightFrom = 2, nightTo = 7;
    switch (r.result) {
        case Granted:
            // startFamilyPve takes no arguments, so the gate and its enemies are stored with the
            // role before the call.
            role<RoleGuild>().guildPveGate = r.gateId;
            role<RoleGuild>().guildPveEnemies = r.enemies;
            return mainScene().startFamilyPve();
        case NoFightLeft: return toast("CONTEST_CHANCE_NOT_ENOUGH");
        case Cleared: return toast("START_FAMILY_FIGHT_GATE_COMPLETE");
        case SomebodyFights: return toast("START_FAMILY_FIGHT_OTHER_PLAYER_FIGHTING", r.name);
        case Night: return toast("FAMILY_PVE_FORBIDDEN", nightFrom, nightTo);
    }
}

static const SceneRows shown{showCampaign, startFight};
