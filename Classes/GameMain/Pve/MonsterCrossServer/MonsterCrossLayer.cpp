// The god-king: a player of one server holds the throne, and those of all servers strike at him. Five challenges a day are free.
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/Pve/Bosses/BossPodium.h"
#include "Classes/GameMain/Pve/Bosses/SeatPage.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/bandOf.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/zoneName.h"
#include "base/CountOn.h"
#include "protocol/godking.h"

namespace {

// Runs the page of the god-king's throne on top of SeatPage, to which this record tells the boss,
// the place of its harms and the length of the fight. The page asks for the state; infoCame keeps
// the whole reply in info_ and hands it to arrived, and drawRest fills in what is special to this
// throne. Taps are checked against what is known here and then sent, and the replies judge them
// again. Counters that outlive the page sit in RoleBosses::crossGodKingStatus, while info_ is only
// the page's last picture of the server.
const SeatKind throne{.boss = bosses::godKing,
                      .harms = &RoleBosses::crossGodKingHarms,
                      .fightSeconds = 6600,
                      .godKing = true,
                      .isYourOwn = "SETAUTOFIGHT_IAMCROSSSHENWANG"};

// Gives SeatPage its throne in a constructor without arguments, since Screen is told only the type
// of its base.
struct GodKingPage : SeatPage {
    GodKingPage() : SeatPage(throne) {}
};

// The one item whose count stands on the podium; a rank's other drops are passed over there.
constexpr int prizeItem = 938;

}    // namespace

class MonsterCrossLayer : public Screen<MonsterCrossLayer, GodKingPage> {
public:
    // The base describes itself first, so that its own bindings are there too. The dot on the
    // support button shows while the player may support someone and hasn't yet looked.
    static void describe(Spec& s) {
        SeatPage::describe(s);
        s.click("tiaozhanBtn", &Self::tiaozhanBtn, "miChallenge")
            .click("addHpBtn", &Self::addHpBtn)
            .click("OnTimesAddBtnClick", &Self::OnTimesAddBtnClick)
            .click("zhichiBtnClick", &Self::zhichiBtnClick, "zhichiBtn")
            .click("AutoBtn", &Self::AutoBtn)
            .click("RankBtnClick", &Self::RankBtnClick, "RankBtn")
            .click("yinxiongdianBtn", &Self::yinxiongdianBtn, "moshendianBtn")
            .click("shopBtnClick", &Self::shopBtnClick, "shopBtn")
            .click("helpClick", &Self::helpClick, "bangzhu")
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .reply(&Self::infoCame)
            .reply(&Self::supported)
            .reply(&Self::inspired)
            .reply(&Self::fought)
            .reply(&Self::barsAdded)
            .reply(&Self::fightBought)
            .reply(&Self::autoSet)
            .reply(&Self::autoCancelled)
            .dot("zhichiBtnTip",
                 [] { return !role<RoleBosses>().godKingSupportSeen && Role::self()->isCanSupportCrossShenWang(); });
    }
    void show() { awaitInfo(); }

private:
    // Used after auto-fight is set or cancelled as well; the answer comes to infoCame.
    void ask(bool wait) override {
        request(STRUCT_NCS_CROSS_SHENWANG_INFO_REQUEST{}, {.wait = wait, .log = "SendData NCS_CROSS_SHENWANG_INFO Error!"});
    }
    void drawRest() override;
    void refreshRank();
    void showFigthTimes();

    void tiaozhanBtn();
    void addHpBtn();
    void huifuCallback();
    void OnTimesAddBtnClick();
    void buySureFunc();
    void zhichiBtnClick();
    void AutoBtn();
    void RankBtnClick() { mainScene().enterCrossMonsterRankLayer(info_); }
    void yinxiongdianBtn() { mainScene().enterCrossMonsterPalace(); }
    void shopBtnClick() { mainScene().enterShopLayer(9); }
    void helpClick() { mainScene().enterCrossMonsterHelp(); }
    void backBtnClick() { mainScene().enterMainPage(); }

    void infoCame(const STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE&);
    void supported(const STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE&);
    void inspired(const STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE&);
    void fought(const STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE&);
    void barsAdded(const STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE&);
    void fightBought(const STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE&);
    void autoSet(const STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE&);
    void autoCancelled(const STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_RESPONSE&);

    // The last whole reply. Auto-fight, today's ranks and the holder's server are read from here,
    // so changes to them show only after a new request.
    STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE info_;
    BIND(Node, diamondcost_node, healfree_txt)
    BIND(Label, playerServer, lbladdhpcost, timesleft_challenge_txt)
    BIND(BossPodium, podium)
};
SCREEN(MonsterCrossLayer)

void GameMainScene::enterCrossMonsterLayer() {
    if (auto* s = page<MonsterCrossLayer>()) {
        setCurrentLayerState(Page::GodKing);
        s->setVisible(true);
        s->show();
        runEnterActionByBlackLayer();
    }
}

// A reference into the role, so what is written through it stays when the page closes.
static STRUCT_NS_CROSS_SHENWANG_STATUS& status() { return role<RoleBosses>().crossGodKingStatus; }

// The table row for the next refill: rows count from 1, so after 0 refills it is row 1. Null means
// there is no further row, and the test against INT_MAX keeps the + 1 from overflowing.
static const CrossShenWangTableData* nextStep() {
    const int used = status().usedAddHpTimes;
    return used < INT_MAX ? CrossShenWangTableData::getById(used + 1) : nullptr;
}

// ---- How it draws itself

static std::string serverName(int id) {
    // A server without a name, as with an empty throne, gets a set text in place of a blank.
    const std::string name = zoneName(id);
    return name.empty() ? textOf("SIEGELORD_CITY_ZHUSHOU_NO") : name;
}

void MonsterCrossLayer::drawRest() {
    playerServer->setString(serverName(info_.boss.serverId));
    showFigthTimes();
    const CrossShenWangTableData* next = nextStep();
    // Price and free sign exclude each other, and when no step is left both are hidden.
    diamondcost_node->setVisible(next && next->hpPrice > 0);
    healfree_txt->setVisible(next && next->hpPrice <= 0);
    if (next) lbladdhpcost->setString("%d", next->hpPrice);
    refreshRank();
}

// Apart from drawRest, since a bought fight changes this figure alone.
void MonsterCrossLayer::showFigthTimes() { timesleft_challenge_txt->setString("%d", crossMonster::fightsLeft()); }

static PodiumPlace placeOf(const CROSS_SHENWANG_DAMAGE_RANKINFO& who) {
    // Stays 0 if the rank's drop has no such item. If the item came twice, the later count would
    // stand, as they aren't added up.
    int prizes = 0;
    for (const RewardItem& reward : drops(dropOfRank<CrossShenWangRewardTableData>(who.rank)))
        if (reward.id == prizeItem) prizes = reward.count;
    return {who.name,
            serverName(who.serverId),
            bosses::damageText(who.damage),
            {{.kind = uint8_t(DropKind::Item), .id = prizeItem, .count = prizes}}};
}

void MonsterCrossLayer::refreshRank() {
    std::vector<PodiumPlace> top;
    // The player's own line below goes through the same placeOf, so its prize and damage are
    // worked out just as for the top.
    for (const auto& who : info_.todayRanks) top.push_back(placeOf(who));
    podium->showTop(top);
    podium->showOwn(rankText(info_.myToday.rank), placeOf(info_.myToday));
}

// ---- What each tap does

void MonsterCrossLayer::tiaozhanBtn() {
    // The first reason that applies is the one told. These tests spare a useless request; fought
    // still judges the reply, as the throne may have changed in between.
    if (state().phase != Fight) return toast("MOSHEN_TIAOZHAN_NOT_OK");
    // Read from info_ and not from status(), which is why autoSet and autoCancelled ask for the
    // info again.
    if (info_.autoFight) return toast("MOSHEN_GUWU_FAIL_AUTO_FIGHT");
    if (isDead()) return toast("CROSS_SHENWANG_WAITFORRELEVE");
    if (crossMonster::fightsLeft() < 1) return toast("PVP_NOFIGHT_TIMES");
    request(STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST{},
            {.wait = true, .once = true, .log = "SendData NCS_CROSS_SHENWANG_FIGHT Error!"});
}

void MonsterCrossLayer::addHpBtn() {
    constexpr int most = 100;
    // state().nextStep is a time in seconds and has nothing to do with the function nextStep()
    // called below. While it lies ahead, no bars can be added.
    if (state().nextStep > TimeOffSetManager::getServerUTCSecond()) return toast("MOSHEN_ADD_HP_FAIL");
    // After 99 refills one more is let through, after 100 none.
    if (status().usedAddHpTimes >= most) return toast("CROSS_SHENWANG_ADD_HP_UP");
    const CrossShenWangTableData* next = nextStep();
    // Only a step with a price puts the question; a free step, or one without a table row, goes
    // straight to the request.
    if (next && next->hpPrice > 0) pay({.kind = bosses::AddBars, .amount = next->hpPrice}, {this, &Self::huifuCallback});
    else huifuCallback();
}

void MonsterCrossLayer::huifuCallback() {
    // Both the paid and the free way end here, so this one test covers them: nothing is sent
    // unless the player holds the throne.
    if (state().isHolder)
        request(STRUCT_NCS_CROSS_SHENWANG_ADD_HP_REQUEST{},
                {.wait = true, .once = true, .log = "SendData NCS_CROSS_SHENWANG_ADD_HP Error!"});
}

// One price for each purchase in turn, so the length of the list is also the limit of purchases.
static std::vector<int> fightPrices() { return CMakeConfigInt::GetValueToInts("crossShenWangBuyCost"); }

void MonsterCrossLayer::OnTimesAddBtnClick() {
    const int bought = status().boughtFightTimes;
    if (bought >= std::ssize(fightPrices())) return toast("MALL_BUGCOUNT_LIMIT");
    // The tip is given the number of the coming purchase, counted from 1: with two bought it gets
    // 3.
    mainScene().enterCaiQuanTip(2, bought + 1, {this, &Self::buySureFunc});
}

void MonsterCrossLayer::buySureFunc() {
    // Prices and count are read again, because they may have changed while the tip was open. With
    // two bought the price is prices[2], the third. The test for a negative count must come before
    // the cast to size_t, which would turn it into a huge index.
    const std::vector<int> prices = fightPrices();
    const int bought = status().boughtFightTimes;
    if (bought < 0 || bought >= std::ssize(prices)) return toast("MALL_BUGCOUNT_LIMIT");
    if (Role::self()->GetRoleValue(RV_YUANBAO) < prices[size_t(bought)]) return toast("FAMILY_JINBI_BUZU");
    request(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_REQUEST{},
            {.wait = true, .once = true, .log = "SendData NCS_CROSS_SHENWANG_BUYFIGHTTIME Error!"});
}

void MonsterCrossLayer::zhichiBtnClick() { chooseCandidate(status().openTime, role<RoleBosses>().godKingSupportSeen); }

void MonsterCrossLayer::AutoBtn() {
    // During the fight auto-fight can't be newly set, but whoever has it set may still open the
    // page for it.
    if (isFought() && !info_.autoFight) return toast("CROSS_SHENWANG_NOT_SET_GUAJI");
    mainScene().enterCrossMonsterAutoSetGuwu(info_.autoFight, info_.autoInspireCount);
}

// ---- What each reply does

void MonsterCrossLayer::infoCame(const STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE& r) {
    // Stored before arrived is called, because drawRest reads info_ and not the reply.
    info_ = r;
    // An empty throne has role id 0 and is nobody's. Id and server must both match, as the holder
    // may come from another server.
    const bool own = r.boss.roleId && r.boss.roleId == Role::self()->roleId && r.boss.serverId == Servers::ownZone();
    // The refill count in the reply is the holder's, so others leave theirs alone. It is written
    // before arrived, so that the price drawn is that of the next step.
    if (own) status().usedAddHpTimes = r.boss.addHpCount;
    arrived(r, own);
}

// The fields are repacked into a common shape, as the telling is not done here; inspired does the
// same.
void MonsterCrossLayer::supported(const STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE& r) {
    tellSupported(r.result, {r.roleId, r.serverId, r.supportTarget.supporters});
}

void MonsterCrossLayer::inspired(const STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE& r) {
    tellInspired(r.result, {r.selfInspireCount, r.guildInspireCount, r.guildInspireTotal});
}

void MonsterCrossLayer::fought(const STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE& r) {
    // Only codes 1 to 4 have a text of their own. On a failure nothing is counted and no fight is
    // shown.
    if (!passed(r.result, {{1, "MOSHEN_TIAOZHAN_NOT_OK"},
                           {2, "MOSHEN_TIAOZHAN_NOT_ALIVE"},
                           {3, "PVP_CHALLENGE_MYSELF"},
                           {4, "PVP_NOFIGHT_TIMES"},
                           otherwise(nullptr)}))
        return;
    // The reply isn't read for a new count, so the used fight is counted here.
    countOn(status().usedFightTimes);
    // Rank before and after the fight, in this order. They are stored in the role before fight is
    // called, so whatever it shows can already find them.
    role<RoleBosses>().crossGodKingRanks[0] = r.rankBefore;
    role<RoleBosses>().crossGodKingRanks[1] = r.rankAfter;
    fight(r.fight, r.hero);
}

void MonsterCrossLayer::barsAdded(const STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE& r) {
    // The count of refills isn't touched here; infoCame takes it from the next info reply.
    if (passed(r.result, {{-5, "CROSS_SHENWANG_ADD_HP_UP"}, {-6, "FAMILY_JINBI_BUZU"}, otherwise("MOSHEN_ADD_HP_FAIL")}))
        toast("MOSHEN_ADD_HP_SUCCESS");
}

void MonsterCrossLayer::fightBought(const STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return;
    toast("HEROSTORY_BUYCHALLENGE");
    // Taken from the reply as a whole count and not added up, so it can't drift from the server's.
    // It is written before the figure is drawn again.
    status().boughtFightTimes = r.boughtFightTimes;
    showFigthTimes();
}

void MonsterCrossLayer::autoSet(const STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE& r) {
    if (!tellAutoSet(r.result)) return;
    // The shared flag is set at once, while the page's own info_.autoFight follows with the reply
    // to this request.
    status().autoFight = true;
    ask(true);
}

void MonsterCrossLayer::autoCancelled(const STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_RESPONSE& r) {
    // The price is worked out from the inspirations set in info_, so this has to come before ask
    // brings in a new one.
    if (!tellAutoCancelled(r.result, bosses::priceOf(bosses::godKing, info_.autoInspireCount, bosses::Himself))) return;
    status().autoFight = false;
    ask(true);
}
