// The hub of the arena tournament: the champions of the last edition, where this one stands, and the ways to everything else.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTournament.h"
#include "Classes/GameMain/Pvp/LeiTai/tournament.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ChampionshipTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"
#include "stage/Skeleton.h"

using namespace tournament;

static bool betWaits() { return role<RoleTournament>().leiTaiTips.bets; }
static bool fightWaits() { return role<RoleTournament>().leiTaiTips.fights; }

// Keeps no tournament data of its own beyond which stages are open. Everything drawn is read
// afresh from RoleTournament, so a change there needs only the tournamentChanged message to reach
// the screen. Some taps open another screen directly, others send a request and leave the opening
// to whoever handles the reply.
class LT_Layer : public Screen<LT_Layer> {
public:
    // The name after a handler is the button's node, and the value after that is passed to the
    // handler, which is how btn4 and btn8 share enterStage. A change of the role's values redraws
    // the purse alone; a change in the tournament redraws everything.
    static void describe(Spec& s) {
        s.click("menuCallbackHelp", &Self::menuCallbackHelp)
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .click("shopClick", &Self::shopClick)
            .click("rankClick", &Self::rankClick)
            .click("stakeClick", &Self::stakeClick)
            .click("myBattleClick", &Self::myBattleClick)
            .click("signupClick", &Self::signupClick, "baomingBtn")
            .click("updateClick", &Self::updateClick, "gengxinBtn")
            .click("btn4", &Self::enterStage, "sihaiBtn", FourSeas)
            .click("btn8", &Self::enterStage, "bahuangBtn", EightWilds)
            .hear(roleValueChanged, &Self::showPurse)
            .hear(tournamentChanged, &Self::refresh)
            .dot("TipsStake", &betWaits)
            .dot("TipsMyBattle", &fightWaits);
    }
    void refresh();

private:
    void loaded() override;
    void showPurse();
    void showChampions();
    void showEntry();
    void showStages();

    void menuCallbackHelp() { mainScene().enterLeiTaiHelp(); }
    void menuCallbackClose() { mainScene().enterContestPvpChooseLayerRequest(); }
    void shopClick() { mainScene().enterLeiTaiShop(); }
    void rankClick() { askForHistory(FourSeas, 0); }
    // The role id is read at the moment of the tap, and nothing on this screen changes until an
    // answer comes.
    void stakeClick() { request(STRUCT_NCS_ROLE_LEITAI_ASK_GUESS_DETAILS_REQUEST{Role::self()->roleId}, {.wait = true}); }
    void myBattleClick() { request(STRUCT_NCS_ROLE_LEITAI_ASK_FIGHT_DETAILS_REQUEST{Role::self()->roleId}, {.wait = true}); }
    void signupClick();
    void updateClick();
    void enterStage(int stage);

    // Indexed by Stage. Both start closed, so a tap before captions have been found gets the
    // toast.
    bool stageOpen_[2] = {};
    Weak<stage::SkeletonNode> markers_[2];    // on the button of the running stage
    Purse purse_{*this};
    BIND(Label, lblServer, lblTeam, lplNum, lbl1, lbl2)
    Bound<Node> champions[4] = {{*this, "nodeCaptain"}, {*this, "nodePlayer1"}, {*this, "nodePlayer2"}, {*this, "nodePlayer3"}};
    // Runs parallel to champions, the captain first, so members[0] of the winning team stands on
    // nodeCaptain with its name in lblCaptain.
    Bound<Label> championNames[4] = {{*this, "lblCaptain"}, {*this, "lblPlayer1"}, {*this, "lblPlayer2"}, {*this, "lblPlayer3"}};
    BIND(Node, nodeDeadline, baomingrenshu, nodeSignup, nodeUpdate, nodeTip, spUnknown)
    BIND(MenuItem, sihaiBtn, bahuangBtn, baomingBtn, gengxinBtn)
    BIND(Sprite, spHeroine)
};
SCREEN(LT_Layer)

// One that is up already keeps its dialogs.
void GameMainScene::enterLT_mainLayer(int) {
    // Looks for a screen that is up before it makes one. The int argument is ignored: what is
    // drawn depends on the state held in RoleTournament.
    LT_Layer* s = shownScreen<LT_Layer>();
    if (!s) s = page<LT_Layer>();
    if (!s) return;
    // Also needed for a screen that was up already, whose contents may be out of date. It comes
    // before setVisible so that old contents aren't brought into view.
    s->refresh();
    s->setVisible(true);
    setCurrentLayerState(Page::Tournament);
}
LT_Layer* GameMainScene::getLeiTaiLayer() { return shownScreen<LT_Layer>(); }

void LT_Layer::loaded() {
    constexpr int heroine = 25002, onTop = 101, rain = 950003;
    // In the order of Stage, like buttons below: showStages later picks markers_[stage], so a swap
    // here would light the wrong button.
    constexpr struct {
        int spine;
        Point offset;
    } markers[] = {{950001, {-41, 57}}, {950002, {58, 27}}};
    if (const HeroTableData* hero = HeroTableData::getById(heroine)) spHeroine->initWithFile(hero->headIcon);
    const MenuItem* const buttons[] = {&*sihaiBtn, &*bahuangBtn};
    for (size_t i = 0; i < std::size(markers); ++i) {
        markers_[i] = SpineMaker::createSpine(markers[i].spine);
        // A missing spine leaves its entry null, and showStages checks for that.
        if (!markers_[i]) continue;
        // The marker becomes a child of the layer and not of the button, so the button's own
        // position has to be added to the offset.
        markers_[i]->setPosition(buttons[i]->getPosition() + markers[i].offset);
        addChild(markers_[i].get(), onTop);
    }
    if (stage::SkeletonNode* petals = SpineMaker::createSpine(rain)) {
        // Centred across and 250 above the middle: on a layer of 640 by 960 that is 320, 730.
        petals->setPosition(getContentSize().width / 2, getContentSize().height / 2 + 250);
        addChild(petals, onTop);
    }
}

// ---- How it draws itself

void LT_Layer::refresh() {
    showPurse();
    showChampions();
    showEntry();
    showStages();
}

void LT_Layer::showPurse() { purse_.show(); }

// A team id of 0 stands for no champion yet. Texts and figures are then cleared rather than
// skipped, since the screen is filled again on each refresh.
void LT_Layer::showChampions() {
    const CrossLeiTaiHistoryChampionClient& champion = role<RoleTournament>().leiTaiChampion;
    const bool any = champion.teamId != 0;
    spUnknown->setVisible(!any);
    lblServer->setString(any ? textOf("SEVERTEAMNAME", champion.serverName) : "");
    // The last champion belongs to the edition before the running one: in edition 5 it is 4. The
    // lower limit of 2 keeps the number at 1 or more, even while the edition is still 0.
    lblTeam->setString(any ? textOf("LEITAI_LAST_CHAMPION", std::max(role<RoleTournament>().leiTaiEdition, 2) - 1) : "");
    for (size_t i = 0; i < std::size(champions); ++i) {
        // A team with fewer than four members leaves the remaining places without name and figure.
        const bool filled = any && i < champion.members.size();
        championNames[i]->setVisible(filled);
        championNames[i]->setString(filled ? champion.members[i].name : "");
        // Without this each refresh would stack another figure on the former one.
        champions[i]->removeAllChildren();
        if (filled) addFigure(*champions[i], champion.members[i].spineId);
    }
}

// Who has signed up may bring his line-up up to date, between the stages only as a member of a team.
void LT_Layer::showEntry() {
    const RoleTournament& now = role<RoleTournament>();
    // The first test also holds for states before SignUp, so the button is enabled then too, while
    // the number of entries below shows in SignUp alone.
    const bool signUp = now.leiTaiState <= SignUp, mayUpdate = now.leiTaiState == BetweenStages && now.leiTaiCanUpdateLineup;
    nodeSignup->setVisible(!now.leiTaiSignedUp);
    nodeUpdate->setVisible(now.leiTaiSignedUp);
    baomingBtn->setEnabled(signUp);
    gengxinBtn->setEnabled(signUp || mayUpdate);
    // The stored number is the edition in which the update was last tapped. With 3 stored, the tip
    // stays away for the rest of edition 3 and returns in edition 4.
    nodeTip->setVisible(mayUpdate && userDefaults().getInt(Role::getIsClickBahuang()) != now.leiTaiEdition);
    baomingrenshu->setVisible(now.leiTaiState == SignUp);
    if (now.leiTaiState == SignUp) nodeDeadline->setVisible(true);
    lplNum->setString("%d", now.leiTaiSignupCount);
}

void LT_Layer::showStages() {
    const int state = role<RoleTournament>().leiTaiState;
    // A marker shows while its stage takes bets or is being fought, and is hidden in every other
    // state.
    for (const Stage stage : {FourSeas, EightWilds})
        if (markers_[stage]) markers_[stage]->setVisible(state == betsOf(stage) || state == fightsOf(stage));
    const CrossLeitaiBtnTypeTableData* row = captionsNow();
    // Without a row for the moment, the captions and stageOpen_ keep their former values.
    if (!row) return;
    stageOpen_[FourSeas] = row->fourSeasOpen;
    stageOpen_[EightWilds] = row->eightWildsOpen;
    lbl1->setString(row->status);
    lbl2->setString(row->subtitle);
}

// ---- What each tap does

void LT_Layer::signupClick() {
    constexpr int toSignUp = 1;
    mainScene().enterLT_ZhenRong(toSignUp, 0);
}

void LT_Layer::updateClick() {
    // Remembers the edition, which keeps later refreshes from showing the tip again. No refresh
    // follows here, so the tip is hidden by hand as well.
    userDefaults().setInt(Role::getIsClickBahuang(), role<RoleTournament>().leiTaiEdition);
    nodeTip->setVisible(false);
    mainScene().checkMyHero();
}

void LT_Layer::enterStage(int stage) {
    // Goes by the flags of the last showStages, not by the state itself, so what opens always
    // agrees with the row the captions came from.
    if (stageOpen_[stage]) mainScene().getLeiTaiInfo(stage);
    else toast("LEITAI_NOT_OPEN");
}
