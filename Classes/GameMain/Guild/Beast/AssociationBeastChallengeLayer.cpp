// The guild's beasts as enemies: who isn't there can be summoned, and whoever has been is fought by all members.
#include "Classes/GameMain/Guild/Beast/beasts.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/GuildDots.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"

// Links the payment asked for in menuCallbackChallenge with the row of questions below it; both
// have to use the same number.
constexpr ConsumeTipsType endBeastCoolDown = 28;

// One beast.
class AssociationBeastChallengeInfo : public Screen<AssociationBeastChallengeInfo> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackEnter", &Self::menuCallbackEnter, "miEnter")
            .click("menuCallbackChallenge", &Self::menuCallbackChallenge, "Challengebtn");
    }
    void setData(const FAMILY_SS_FIGHT_ASK_DATA_ITEM&);

private:
    void loaded() override;
    void showSummoned();
    // Runs when the beast's stay is over. The cell doesn't change itself but asks for the list
    // again, and the page redraws from the reply.
    void timeIsUp() { request(STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST{}); }
    void updateTimeLabel();
    int getSSTiaozhanCD() const;    // in seconds
    // Works from the seconds left at the moment of the call, so two calls can give different
    // prices. Whoever needs one price for a decision keeps the result.
    int getCdYuanbao() const { return RoleAssist::getSSCDYuanbao(getSSTiaozhanCD()); }

    void menuCallbackEnter();
    void menuCallbackChallenge();
    void confirmCallback();
    void sendChallengeProtocol();

    // A copy of the entry, so the tap handlers and the timer don't depend on the page's list,
    // which arrived replaces as a whole.
    FAMILY_SS_FIGHT_ASK_DATA_ITEM beast_;
    Gauge health_;
    OneOfBeasts marks{*this}, absent{*this, "BeastA_off", "BeastB_off", "BeastC_off"};
    BIND(Sprite, spProgress)
    BIND(Label, lblCampName, lblPlayerName, lblProgress, RewardTime, goods01, lv, disappearTime, waitingTime)
    Bound<Label> grade{*this, "type"};
    BIND(Node, nodePlayerCon, nodeOpen, BeastSpine, lengquezhong, tips)
};
SCREEN(AssociationBeastChallengeInfo)

class AssociationBeastChallengeLayer : public Screen<AssociationBeastChallengeLayer> {
public:
    // Cells send the requests, but the page takes the replies, since a cell may be replaced by a
    // redraw before its answer comes.
    static void describe(Spec& s) {
        s.click("ReturnClick", &Self::ReturnClick)
            .click("helpClick", &Self::helpClick)
            .reply(&Self::arrived)
            .reply(&Self::summoned)
            .reply(&Self::fought)
            .reply(&Self::coolDownEnded)
            .hear(roleChanged, &Self::updateUI)
            .hear(roleValueChanged, &Self::updateUI);
    }
    void sendRequestProtocol();

private:
    void updateUI();
    void ReturnClick() { mainScene().enterAssociationLayer(); }
    void helpClick() { mainScene().enterAssociationBeaseHelp(true); }
    void arrived(const STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE&);
    void summoned(const STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE&);
    void fought(const STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_RESPONSE&);
    void coolDownEnded(const STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_RESPONSE&) {}    // the challenge is on its way

    // The last list that arrived. Changes of the role redraw from it without asking the server.
    std::vector<FAMILY_SS_FIGHT_ASK_DATA_ITEM> beasts_;
    BIND(NewScrollViewV2, list)
};
SCREEN(AssociationBeastChallengeLayer)

void GameMainScene::enterAssociationShengshou_Tiaozhan() {
    if (!serverAllows(Module::GuildBeastChallenge)) return;
    if (auto* s = page<AssociationBeastChallengeLayer>()) {
        s->setVisible(true);
        // The page asks on entry, even if it still holds a list from an earlier visit; that one
        // stays in beasts_ until the reply replaces it.
        s->sendRequestProtocol();
        setCurrentLayerState(Page::GuildBeastChallenge);
        showBar(true);
    }
}

void AssociationBeastChallengeLayer::sendRequestProtocol() {
    request(STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_REQUEST{}, {.wait = true, .log = "SendData NCS_FAMILY_SS_FIGHT_ASK_DATA Error!"});
}

// ---- How it draws itself

void AssociationBeastChallengeLayer::updateUI() {
    fillList<AssociationBeastChallengeInfo>(*list, beasts_, &AssociationBeastChallengeInfo::setData);
}

void AssociationBeastChallengeInfo::loaded() {
    health_ = gauge(*spProgress, Grow::Right);
    // The cool down is worked out from the server's clock at each tick instead of being counted
    // down, so a late tick can't make it drift.
    every(1, &Self::updateTimeLabel);
}

void AssociationBeastChallengeInfo::setData(const FAMILY_SS_FIGHT_ASK_DATA_ITEM& beast) {
    // Indexed by beast type, so the order counts: type 1 shows the name of item 800.
    constexpr int mainRewards[beastTypes] = {20, 800, 100};    // items
    beast_ = beast;
    // Guards the arrays below that are indexed by type. A negative type turns into a huge unsigned
    // number and fails too.
    const bool known = unsigned(beast.type) < beastTypes;
    marks.show(beast.type);
    // A beast that is there passes noBeast, so that none of the pictures for absence is lit.
    absent.show(beast.notSummoned ? beast.type : noBeast);
    const SSTableData* row = firstWhere(&SSTableData::kind, beast.type);
    lblCampName->setString(row ? row->name : "");
    // One reward can be had: 0 taken shows 1, and 1 taken shows 0. The subtraction is done in 64
    // bits so that it can't overflow an int.
    RewardTime->setString("%d", 1 - int64_t(beast.rewardsTaken));
    nodePlayerCon->setVisible(!beast.notSummoned);
    nodeOpen->setVisible(beast.notSummoned);
    if (const ItemTableData* reward = known ? ItemTableData::getById(mainRewards[beast.type]) : nullptr)
        goods01->setString(reward->name);
    // The test of known has to stay in front, because summonTipSeen is indexed by the type.
    tips->setVisible(known && guilds::canSummon(beast.type) && !role<RoleGuildBeast>().summonTipSeen[beast.type]);
    // The figure is added as a child in showSummoned, so an earlier one has to go first or two
    // would overlap. For an absent beast the node stays empty.
    BeastSpine->removeAllChildren();
    if (!beast.notSummoned) showSummoned();
    // Sets the cool down at once; otherwise it would show old values until the next tick.
    updateTimeLabel();
}

void AssociationBeastChallengeInfo::showSummoned() {
    static constexpr const char* grades[] = {"SS_STATE_NAME_0", "SS_STATE_NAME_1", "SS_STATE_NAME_2"};
    if (unsigned(beast_.type) < beastTypes) addFigure(*BeastSpine, beastKinds[beast_.type].figure);
    // Health is counted in ten-thousandths of the full bar: 7525 fills it to about three quarters
    // and reads 75.25%.
    health_.set(beast_.health, 10000);
    lblProgress->setString("%.2f%%", beast_.health / 100.0);
    lblPlayerName->setString(beast_.name);
    // The stay ends at the time of summoning plus a length that depends on type and grade.
    // Widening the first term makes the sum 64 bits wide.
    countdown(*disappearTime, int64_t(RoleAssist::getSSLastTime(beast_.type, beast_.summonKind)) + beast_.summonTime, clockText,
              {this, &Self::timeIsUp});
    lv->setString("%d", beast_.level);
    grade->setString(unsigned(beast_.summonKind) < std::size(grades) ? textOf(grades[beast_.summonKind]) : "");
}

static int secondsUntil(int64_t end) {
    // Clamped before it is narrowed to int: an end that has passed gives 0, never a negative wait,
    // and a distant one gives INT_MAX.
    return int(std::clamp<int64_t>(end - TimeOffSetManager::getServerUTCSecond(), 0, INT_MAX));
}

int AssociationBeastChallengeInfo::getSSTiaozhanCD() const {
    const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
    // The length of the wait comes from the player's VIP row and starts at the last challenge.
    // Challenged at 1000 with a cool down of 600, the player has 200 seconds left at 1400. Without
    // a VIP row, or for a beast that isn't there, the result is 0.
    return beast_.notSummoned || !vip ? 0 : secondsUntil(int64_t(vip->beastCoolDown) + beast_.challengeTime);
}

void AssociationBeastChallengeInfo::updateTimeLabel() {
    const int coolDown = getSSTiaozhanCD();
    waitingTime->setVisible(coolDown > 0);
    lengquezhong->setVisible(coolDown > 0);
    waitingTime->setString(clockText(coolDown));
}

// ---- What each tap does

void AssociationBeastChallengeInfo::menuCallbackEnter() {
    if (!beast_.notSummoned) return;
    // The tip is made visible for known types alone, so a visible tip also means that the index is
    // in range. Once marked, it stays hidden when the cell is redrawn.
    if (tips->isVisible()) role<RoleGuildBeast>().summonTipSeen[beast_.type] = true;
    tips->setVisible(false);
    mainScene().enterAssociationShengshou_Zhaohuan(beast_);
}

void AssociationBeastChallengeInfo::menuCallbackChallenge() {
    // Room in the bag is checked before the price, so nobody is asked to pay for a challenge that
    // couldn't start.
    if (beast_.notSummoned || !bagRoom(1)) return;
    if (const int price = getCdYuanbao(); price > 0)
        pay({.kind = endBeastCoolDown, .amount = price}, {this, &Self::confirmCallback});
    else sendChallengeProtocol();
}

void AssociationBeastChallengeInfo::confirmCallback() {
    // The price is worked out anew, as the cool down went on running while the question was open.
    if (!holds(RV_YUANBAO, getCdYuanbao())) return;
    // The reset has to go out before the challenge. The challenge follows without waiting for the
    // reply, and is left out if the reset couldn't be sent.
    if (request(STRUCT_NCS_FAMILY_SS_FIGHT_RESET_TIAOZHAN_CD_REQUEST{beast_.beastUuid})) sendChallengeProtocol();
}

void AssociationBeastChallengeInfo::sendChallengeProtocol() {
    request(STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_REQUEST{beast_.beastUuid},
            {.wait = true, .once = true, .log = "SendData NCS_FAMILY_SS_FIGHT_TIAOZHAN Error!"});
}

// Needs no fill function, unlike the question for summoning: the price was given as amount.
static const ConsumeKinds questions{{.kind = endBeastCoolDown, .group = "BeastQuestions.sstiaozhanNode"}};

// ---- What each reply does

void AssociationBeastChallengeLayer::arrived(const STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE& r) {
    beasts_ = r.beasts;
    updateUI();
}

// All members hear when one has summoned or fought. Whoever comes to the page later asks.
static void changedMeanwhile(const STRUCT_NCS_FAMILY_SS_FIGHT_ASK_DATA_RESPONSE&) {}
static const SceneRows unseen{changedMeanwhile};

void AssociationBeastChallengeLayer::summoned(const STRUCT_NCS_FAMILY_SS_FIGHT_ZHAOHUAN_RESPONSE& r) {
    // The order stands for the server's result codes, 0 to 2. Other values pass without a message.
    enum { Failed, NotEnough, Done };
    // Closes the layer for summoning, which listens for this message.
    if (r.result == Done) broadcast(beastSummoned);
    if (r.result == Done) toast("JUNTUAN_SS_ZHAOHUAN_SUCCESS");
    if (r.result == Failed) toast("JUNTUAN_SS_ZHAOHUAN_FAIL");
    if (r.result == NotEnough) toast("JUNTUAN_SS_ZHAOHUAN_NOT_ENOUGH");
}

void AssociationBeastChallengeLayer::fought(const STRUCT_NCS_FAMILY_SS_FIGHT_TIAOZHAN_RESPONSE& r) {
    // Here 0 and 1 are refusals and 2 is a fight; the order must match the reply's codes.
    enum { Gone, CoolingDown, Done };
    if (r.result == Done) {
        const ItemTableData* beast = ItemTableData::getById(r.enemy.heroId);
        // The reset comes before the new opponent and result are written, so that nothing of an
        // earlier duel is mixed in.
        Role::self()->resetPvp();
        RolePvp& duel = role<RolePvp>();
        duel.opponentName = beast ? beast->name : "";
        duel.opponentLevel = r.enemy.level;
        duel.opponentFightPoint = r.enemy.power;
        // The reply already carries the fight's result, so it has to be stored before startPvp
        // opens the duel.
        Role::self()->setPvpResult(r.fight);
        return mainScene().startPvp();
    }
    if (r.result != Gone && r.result != CoolingDown) return;
    toast(r.result == CoolingDown ? "JUNTUAN_SS_TIAOZHAN_EXCEPTION_CD" : "JUNTUAN_SS_TIAOZHAN_EXCEPTION");
    // A refusal suggests that the list on screen is out of date, so it is fetched again, but not
    // while the page is hidden.
    if (isShown()) sendRequestProtocol();
}
