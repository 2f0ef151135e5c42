// The campaigns of the guild: which are open, how far they are, and until when they pay more. An officer may reset one.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GuildTables.h"

// Draws a row for each campaign of the guild and leads from it into the campaign or to the window
// that resets it. The summary reply fills the page, and each row keeps its id and summary because
// its taps decide by them. A reset that succeeds brings new funds and a new summary: the funds go
// into ownGuild(), the window closes and the page is drawn again. The page reads the funds from
// ownGuild(), so they must be stored before it is drawn.
constexpr ConsumeTipsType resetCampaign = 25;

class AssociationBattleInfo : public Screen<AssociationBattleInfo> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackEnter", &Self::menuCallbackEnter, "miEnter")
            .click("menuCallbackRefresh", &Self::menuCallbackRefresh, "miRefresh");
    }
    void setData(int campaignId, const FamilyPveSummary&);

private:
    void showConditions(const FamilyCampaignTableData&);
    void endBonus() { nodeExtra->setVisible(false); }
    void menuCallbackEnter();
    void menuCallbackRefresh();

    int campaignId_ = 0;
    FamilyPveSummary summary_;
    BIND(Label, lblCampName, lblProgress, lblDate, lblExtraMoney, lblFamilyCondition, lblPreCamp, lblPlayerCondition)
    BIND(MenuItemImage, miEnter)
    BIND(MenuItem, miRefresh)
    BIND(Node, nodeOpen, nodeClose, nodeExtra, nodePlayerCon)
    BIND(Sprite, IMG_lock, IMG_close)
};
SCREEN(AssociationBattleInfo)

class AssociationBattleLayer : public Screen<AssociationBattleLayer> {
public:
    static void describe(Spec& s) { s.click("helpClick", &Self::helpClick).click("ReturnClick", &Self::ReturnClick); }
    void setData(const std::map<int32_t, FamilyPveSummary>&);

private:
    void helpClick() { mainScene().enterAssociationBattleHelp(); }
    void ReturnClick() { mainScene().enterAssociationLayer(); }

    BIND(Label, lblGongXian)
    BIND(NewScrollViewV2, list)
};
SCREEN(AssociationBattleLayer)

class AssociationBattleReset : public Screen<AssociationBattleReset, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick).click("closeBtnClick", &Self::dismiss, "closeBtn"); }
    void setData(int campaignId, const std::string& progress, bool finished);

private:
    void OKClick();
    void confirmResetCallBackFunc();

    int campaignId_ = 0;
    bool finished_ = false;
    BIND(Label, lblHuoyue, lblNeedHuoyue, lblProgress, lblCampName)
};
SCREEN(AssociationBattleReset)

struct AssociationBattleHelp : Help<AssociationBattleHelp> {};
SCREEN(AssociationBattleHelp)

void GameMainScene::enterAssociationPve(const STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE& r) {
    if (auto* s = page<AssociationBattleLayer>()) {
        s->setData(r.campaigns);
        s->setVisible(true);
        showBar(true);
        runEnterActionByBlackLayer();
    }
}

void GameMainScene::enterAssociationFightRefresh(int campaignId, const std::string& progress, bool finished) {
    if (auto* s = showLocked<AssociationBattleReset>(1, 62)) s->setData(campaignId, progress, finished);
}

void GameMainScene::enterAssociationBattleHelp() { showLocked<AssociationBattleHelp>(1, 64); }

// ---- How it draws itself

void AssociationBattleLayer::setData(const std::map<int32_t, FamilyPveSummary>& campaigns) {
    lblGongXian->setString("%d", ownGuild().funds);
    list->clearItem();
    // The map is sorted, so the rows stand in order of campaign id.
    for (const auto& [id, summary] : campaigns) addCell<AssociationBattleInfo>(*list).setData(id, summary);
    list->align({});
}

// States 1 and 3 shut the row. The others leave it open, yet for a player who has not cleared the
// matching campaign of his own, 2 hides the enter button and 0 makes the tap end in a toast.
static bool isLocked(const FamilyPveSummary& summary) { return summary.state == 1 || summary.state == 3; }
// Progress is counted in hundredths of a percent: 2550 is shown as 25.50% and 10000 is the whole.
static bool isFinished(const FamilyPveSummary& summary) { return summary.progress >= 10000; }

static std::string bonusText(int rest) {
    // From a full day on the text gives days and hours, below that hours and minutes. 100000
    // seconds are 27 hours, so 1 day and 3 hours; 5400 seconds are 1 hour and 30 minutes.
    const int hours = rest / 3600, days = hours / 24;
    return days > 0 ? textOf("FAMILY_BONUS_TIME", days, hours % 24) : textOf("FAMILY_BONUS_TIME_MINUTE", hours, rest / 60 % 60);
}

void AssociationBattleInfo::setData(int campaignId, const FamilyPveSummary& summary) {
    const FamilyCampaignTableData* row = FamilyCampaignTableData::getById(campaignId);
    if (!row) return;
    // Both fields must be set before showConditions, which reads the state from summary_ and finds
    // the campaign before this one by campaignId_.
    campaignId_ = campaignId;
    summary_ = summary;
    lblCampName->setString(row->name);
    for (Sprite* picture : {&*IMG_lock, &*IMG_close}) picture->initWithFile(row->picture);
    miEnter->setNormalImage(Sprite::create(row->picture));
    showConditions(*row);
    lblProgress->setString("%.2f%%", summary.progress / 100.f);
    miRefresh->setVisible(guilds::isOfficer(ownPost()));
    nodeExtra->setVisible(summary.bonusSeconds > 0);
    // Without a bonus the extra node is hidden already, and no countdown is started.
    if (summary.bonusSeconds <= 0) return;
    // Shows only what the bonus adds: a bonus reward of 1500 over a usual 1000 gives 500. Widening
    // the first value keeps the subtraction from overflowing an int.
    lblExtraMoney->setString("%d", int64_t(row->bonusReward) - row->reward);
    countdown(*lblDate, int64_t(TimeOffSetManager::getServerUTCSecond()) + summary.bonusSeconds, bonusText,
              {this, &Self::endBonus});
}

// Two kinds of id meet here. campaignId_ is the guild's campaign, while row.campaignId names the
// player's own campaign that must be cleared for it.
void AssociationBattleInfo::showConditions(const FamilyCampaignTableData& row) {
    constexpr int openToTheAble = 2;
    const bool locked = isLocked(summary_), may = isCampaignClear(row.campaignId);
    nodeOpen->setVisible(!locked);
    nodeClose->setVisible(locked);
    IMG_close->setGrey(locked);
    lblFamilyCondition->setString(textOr("LEVEL_FORMAT", "%d级", row.guildLevel));
    // The campaign before is the one whose id is lower by one, so the ids in the table have to run
    // without gaps. The first finds none and hides the label.
    const FamilyCampaignTableData* before = FamilyCampaignTableData::getById(campaignId_ - 1);
    lblPreCamp->setVisible(before);
    if (before) lblPreCamp->setString(before->name);
    // The player's own condition is shown only once the guild has the campaign open and he alone
    // still lacks something.
    nodePlayerCon->setVisible(!locked && !may);
    const PveCampaignTableData* first = PveCampaignTableData::getById(row.campaignId);
    lblPlayerCondition->setString(first ? first->name : "");
    // In state 2 the button is there only for those who have cleared their own campaign. In other
    // states it stays, and menuCallbackEnter explains a refusal.
    miEnter->setVisible(may || summary_.state != openToTheAble);
}

void AssociationBattleReset::setData(int campaignId, const std::string& progress, bool finished) {
    // The id is kept even if the table does not know it. OKClick looks the row up again and does
    // nothing in that case.
    campaignId_ = campaignId;
    const FamilyCampaignTableData* row = FamilyCampaignTableData::getById(campaignId);
    if (!row) return;
    finished_ = finished;
    lblNeedHuoyue->setString("%d", row->resetCost);
    lblHuoyue->setString("%d", ownGuild().funds);
    lblProgress->setString(progress);
    lblCampName->setString(row->name);
}

// ---- What each tap does

void AssociationBattleInfo::menuCallbackEnter() {
    const FamilyCampaignTableData* row = FamilyCampaignTableData::getById(campaignId_);
    if (!row) return;
    const PveCampaignTableData* first = PveCampaignTableData::getById(row->campaignId);
    // The toast needs the name of the player's campaign. If that has no row, the request goes out
    // and the server decides.
    if (summary_.state == 0 && first && !isCampaignClear(row->campaignId))
        return toast("START_FAMILY_FIGHT_GATE_NEED", first->name);
    request(STRUCT_NCS_FAMILY_GET_CAMPAIGN_SUMMARY_REQUEST{campaignId_}, {.wait = true});
}

void AssociationBattleInfo::menuCallbackRefresh() {
    // The window gets the progress as the text this row already shows, along with whether the
    // campaign is finished, which decides if it asks again.
    mainScene().enterAssociationFightRefresh(campaignId_, lblProgress->getString(), isFinished(summary_));
}

void AssociationBattleReset::OKClick() {
    if (!FamilyCampaignTableData::getById(campaignId_)) return;
    // A finished campaign is reset without a further question. One at 9999, shown as 99.99%, still
    // goes through pay, which has the reset request as its callback.
    if (finished_) confirmResetCallBackFunc();
    else pay({.kind = resetCampaign}, {this, &Self::confirmResetCallBackFunc});
}

void AssociationBattleReset::confirmResetCallBackFunc() {
    request(STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_REQUEST{campaignId_}, {.wait = true, .once = true});
}

static const ConsumeKinds questions{{.kind = resetCampaign, .group = "CampaignQuestions.lblRestFamilyPve"}};

// ---- What each reply does

static void reset(const STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE& r) {
    // A refusal leaves the funds untouched. The new summary is not stored here; showReset passes
    // it straight to the page.
    if (r.result == 0) ownGuild().funds = r.funds;
}
static const ModelRows stored{reset};

static void showCampaigns(const STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_RESPONSE& r) { mainScene().enterAssociationPve(r); }

static void showReset(const STRUCT_NCS_FAMILY_REFRESH_FAMILY_FIGHT_RESPONSE& r) {
    // After a refusal the reset window stays open and the page keeps its rows.
    if (!passed(r.result, {{1, "FAMILY_FIGHT_REFRESH_NOT_MASTER"},
                           {2, "FAMILY_FIGHT_REFRESH_MONEY_NOT_ENOUGH"},
                           {3, "FAMILY_CANNOT_REFRESH_OTHER_FIGHTING"},
                           otherwise(nullptr)}))
        return;
    toast("FAMILY_FIGHT_REFRESH_SUCCEED");
    closeIfShown<AssociationBattleReset>();
    // The reply contains a complete summary, so the page is filled the same way as after a summary
    // request, and no second request is needed.
    mainScene().enterAssociationPve(r.summary);
}
static const SceneRows shown{showCampaigns, showReset};
