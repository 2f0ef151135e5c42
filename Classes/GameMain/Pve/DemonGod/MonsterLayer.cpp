// The demon god: a player of the server holds his seat, and all others strike at him.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pve/Bosses/BossLines.h"
#include "Classes/GameMain/Pve/Bosses/SeatPage.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/names/Page.h"

namespace {

const SeatKind seat{.boss = bosses::demonGod,
                    .harms = &RoleBosses::demonGodHarms,
                    .fightSeconds = 900,
                    .godKing = false,
                    .isYourOwn = "SETAUTOFIGHT_IAMMOSHEN"};

// MonsterLayer declares no constructor, so its base must be one that needs no arguments; this one
// hands the seat to SeatPage.
struct DemonGodPage : SeatPage {
    DemonGodPage() : SeatPage(seat) {}
};

}    // namespace

// The page asks with ask, and infoCame keeps the whole reply in info_ before it hands it on to
// SeatPage. The rank tabs, the share button and the dialogs for automatic fights then read info_
// and send no question of their own. What a tap buys or starts goes out as a request, and its
// reply has a method of its own below.
class MonsterLayer : public Screen<MonsterLayer, DemonGodPage> {
public:
    static void describe(Spec& s) {
        SeatPage::describe(s);
        s.click("tiaozhanBtn", &Self::tiaozhanBtn, "miChallenge")
            .click("addHpBtn", &Self::addHpBtn)
            .click("miReliveBtnClick", &Self::miReliveBtnClick)
            .click("zhichiBtnClick", &Self::zhichiBtnClick, "zhichiBtn")
            .click("AutoBtn", &Self::AutoBtn, "Auto")
            .click("RankBtnClick", &Self::RankBtnClick)
            .click("yinxiongdianBtn", &Self::yinxiongdianBtn)
            .click("shopBtnClick", &Self::shopBtnClick)
            .click("helpClick", &Self::helpClick)
            .click("backBtnClick", &Self::backBtnClick)
            .click("menuCallbackShare", &Self::menuCallbackShare)
            .click("todayRankBtn", &Self::showRankType, {}, Today)
            .click("totalRankBtn", &Self::showRankType, {}, Total)
            .click("AssosiationRankBtn", &Self::showRankType, {}, OfGuilds)
            .reply(&Self::infoCame)
            .reply(&Self::supported)
            .reply(&Self::inspired)
            .reply(&Self::fought)
            .reply(&Self::barsAdded)
            .reply(&Self::revived)
            .reply(&Self::autoSet)
            .reply(&Self::autoCancelled)
            .dot("zhichiBtnTip", [] { return !role<RoleScreens>().seen.demonGodSupport && Role::self()->isCanSupportMonster(); });
    }
    void show();

private:
    enum Tab { Today, Total, OfGuilds };

    void ask(bool wait) override {
        request(STRUCT_NC_ACTIVITY_MOSHEN_INFO{}, {.wait = wait, .log = "SendData NCS_ACTIVITY_MOSHEN_INFO Error!"});
    }
    void drawRest() override;
    void showRankType(int tab);

    void tiaozhanBtn();
    void addHpBtn();
    void huifuCallback();
    // Nothing is sent here: pay gets fuhuoCallback, and that sends the request.
    void miReliveBtnClick() { pay({.kind = bosses::Relive, .amount = bosses::relivePrice}, {this, &Self::fuhuoCallback}); }
    void fuhuoCallback();
    void zhichiBtnClick();
    void AutoBtn();
    void RankBtnClick() { mainScene().enterMonsterRankLayer(info_); }
    void yinxiongdianBtn() { mainScene().enterMonsterPalace(); }
    void shopBtnClick() { mainScene().enterShopLayer(3); }
    void helpClick() { mainScene().enterMonsterHelp(); }
    void backBtnClick() { mainScene().enterMainPage(); }
    void menuCallbackShare();

    void infoCame(const STRUCT_NS_ACTIVITY_MOSHEN_INFO&);
    void supported(const STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT&);
    void inspired(const STRUCT_NS_ACTIVITY_MOSHEN_GUWU&);
    void fought(const STRUCT_NS_ACTIVITY_MOSHEN_FIGHT&);
    void barsAdded(const STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP&);
    void revived(const STRUCT_NS_ACTIVITY_MOSHEN_REBORN&);
    void autoSet(const STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE&);
    void autoCancelled(const STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE&);

    STRUCT_NS_ACTIVITY_MOSHEN_INFO info_;
    // Outlives a redraw, so that new data doesn't throw the player back to the first tab.
    int tab_ = Today;
    OwnBossLine ownLine_{*this};
    BIND(Node, Auto, myranknode, NodeMY, NodeAssosiation)
    BIND(Label, MyBotName, MyBotBang, BangBotName, lblreliveCostGold, lbladdhpcost)
    BIND(MenuBiaoQian, biaoqian)
    BIND(NewScrollViewV2, rankList)
};
SCREEN(MonsterLayer)

void GameMainScene::enterMonsterLayer() {
    if (auto* s = page<MonsterLayer>()) {
        setCurrentLayerState(Page::DemonGod);
        s->setVisible(true);
        s->show();
        runEnterActionByBlackLayer();
    }
}

void MonsterLayer::show() {
    // Both are hidden until drawRest shows them, since info_ may still be empty or from an earlier
    // visit.
    Auto->setVisible(false);
    myranknode->setVisible(false);
    awaitInfo();
    // Handed over as the callback of the first picture, so the second belongs to the same single
    // introduction and isn't asked for separately.
    const auto second = [](Self*) { showIntroduction("newHandUI/instruction/intrPic_monster2.png"); };
    showIntroductionOnce("MonsterLayerIntrPic", "newHandUI/instruction/intrPic_monster1.png", {this, second});
}

// ---- How it draws itself

static int stepPrice() {
    const BossFightTableData* row = BossFightTableData::getById(1);
    // Without the row the price is 0 instead of a crash on a null pointer.
    return row ? row->hpPrice : 0;
}

void MonsterLayer::drawRest() {
    constexpr int holder = 1;    // who can't attack
    // The holder of the seat can't strike at himself, so he gets no automatic fight either.
    Auto->setVisible(info_.titleResult != holder);
    lblreliveCostGold->setString("%d", bosses::relivePrice);
    lbladdhpcost->setString("%d", stepPrice());
    if (state().phase == Preparation) bosses::closeSettings();
    // Runs with each redraw during the fight, not just at its start, so a player who enters the
    // page late gets the dialog too.
    if (state().phase == Fight && info_.autoFight && info_.titleResult != holder) mainScene().enterMonsterAutoInfo();
    myranknode->setVisible(true);
    biaoqian->defaultSelect(tab_, true);
}

static BossLine lineOf(const ACTIVITY_MOSHEN_DAMAGE_RANKINFO& r) {
    // A share below 1 is raised to 1 for the list. The role id must not be 0 to count as the
    // player's own, so an empty entry is never marked as his.
    return {r.rank, r.name, r.guildName, r.damage, std::max(r.damageShare, 1), r.roleId && r.roleId == Role::self()->roleId};
}
static BossLine guildLineOf(const ACTIVITY_MOSHEN_DAMAGE_ARMY_RANKINFO& r, int64_t ownGuild) {
    // The guild's name goes where a player's name would be, and guild stays empty; showRankType
    // relies on this. A guild id of 0 is nobody's, so a player without a guild sees no line marked
    // as his.
    return {r.rank, r.guildName, "", r.damage, r.damageShare, r.guildId && r.guildId == ownGuild, true};
}

// Fills the list and the player's own line from info_ without asking the server. The tab comes
// from the click rows in describe and is remembered for the next drawRest.
void MonsterLayer::showRankType(int tab) {
    tab_ = tab;
    std::vector<BossLine> lines;
    if (tab == OfGuilds)
        for (const auto& guild : info_.guildRanks) lines.push_back(guildLineOf(guild, info_.myGuild.guildId));
    else
        for (const auto& player : tab == Today ? info_.todayRanks : info_.totalRanks) lines.push_back(lineOf(player));
    fillList<MonsterRankInfo>(*rankList, lines, &MonsterRankInfo::setData);

    // The guild is compared with its own id here, so the line counts as own whenever the player
    // has a guild at all.
    const BossLine own = tab == OfGuilds ? guildLineOf(info_.myGuild, info_.myGuild.guildId)
                                         : lineOf(tab == Today ? info_.myToday : info_.myTotal);
    const std::string guild = own.ofGuild ? own.name : own.guild;
    // lineOf has raised the share to at least 1, so 0 can't be told from 1 any more: both show as
    // (0%), and 2 is the first that goes through shareText.
    ownLine_.show(own, own.share > 1 ? bosses::shareText(own.share) : "(0%)");
    MyBotName->setString(own.name);
    // Both labels get the same text, because which of them is seen depends on the node that is
    // shown below. An empty guild name gives way to the placeholder text.
    for (const auto* label : {&MyBotBang, &BangBotName})
        (*label)->setString(guild.empty() ? textOf("PANGHANGBANG_ZANWU") : guild);
    NodeMY->setVisible(tab != OfGuilds);
    NodeAssosiation->setVisible(tab == OfGuilds);
}

// ---- What each tap does

void MonsterLayer::tiaozhanBtn() {
    // Refused here in every phase but the fight, which saves a question that the reply would turn
    // down with the same words.
    if (state().phase != Fight) return toast("MOSHEN_TIAOZHAN_NOT_OK");
    request(STRUCT_NC_ACTIVITY_MOSHEN_FIGHT{}, {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_FIGHT Error!"});
}

void MonsterLayer::addHpBtn() {
    // nextStep is a time of the server, so it is compared with the server's clock and not the
    // device's. While it lies ahead, no payment is offered.
    if (state().nextStep > TimeOffSetManager::getServerUTCSecond()) return toast("MOSHEN_ADD_HP_FAIL");
    pay({.kind = bosses::AddBars, .amount = stepPrice()}, {this, &Self::huifuCallback});
}

void MonsterLayer::huifuCallback() {
    // Looked at when the payment calls back, not at the tap, as a reply may have changed the
    // holder while the dialog was open. Then nothing is sent.
    if (state().isHolder)
        request(STRUCT_NC_ACTIVITY_MOSHEN_ADD_HP{},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_ADD_HP Error!"});
}

void MonsterLayer::fuhuoCallback() {
    request(STRUCT_NC_ACTIVITY_MOSHEN_REBORN{},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_REBORN Error!"});
}

void MonsterLayer::zhichiBtnClick() {
    chooseCandidate(role<RoleBosses>().demonGodStatus.openTime, role<RoleScreens>().seen.demonGodSupport);
}

void MonsterLayer::AutoBtn() {
    // Once isFought holds, settings that exist can still be opened, but new ones can't be made.
    if (isFought() && !info_.autoFight) return toast("MOSHEN_NOT_SET_GUAJI");
    mainScene().enterMonsterAutoSet(info_.autoFight, info_.autoInspireCount, info_.autoReliveCount);
}

void MonsterLayer::menuCallbackShare() {
    // Either is enough: a title result other than 0, or some damage today. With neither there is
    // nothing to tell.
    if (info_.titleResult || info_.myToday.damage)
        calls::shareDemonGod(info_.myToday.rank, info_.myToday.damage, info_.titleResult);
    else toast("SHARE_ARENA_ERROR");
}

// ---- What each reply does

void MonsterLayer::infoCame(const STRUCT_NS_ACTIVITY_MOSHEN_INFO& r) {
    // info_ has to be replaced before arrived, because drawRest reads it. An empty seat has the
    // role id 0, and the first half of the condition keeps it from counting as the player's.
    info_ = r;
    arrived(r, r.boss.roleId && r.boss.roleId == Role::self()->roleId);
}

void MonsterLayer::supported(const STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT& r) {
    tellSupported(r.result, {.roleId = r.roleId, .supporters = r.supportTarget.supporters});
}

void MonsterLayer::inspired(const STRUCT_NS_ACTIVITY_MOSHEN_GUWU& r) {
    tellInspired(r.result, {r.selfInspireCount, r.guildInspireCount, r.guildInspireTotal});
}

void MonsterLayer::fought(const STRUCT_NS_ACTIVITY_MOSHEN_FIGHT& r) {
    // The values follow the reply: 0 and 1 have their toasts, 2 starts the fight, and any other
    // number ends here without a word.
    enum { NoFight, Dead, Fights };
    if (r.result == NoFight) toast("MOSHEN_TIAOZHAN_NOT_OK");
    if (r.result == Dead) toast("MOSHEN_TIAOZHAN_NOT_ALIVE");
    if (r.result != Fights) return;
    // Stored before fight is called, so that the whole reply is in the role by the time the fight
    // begins.
    role<RoleBosses>().demonGodFight = r;
    fight(r.fight, r.hero);
}

void MonsterLayer::barsAdded(const STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP& r) {
    // -5 has a text of its own, and all other failures share one. The new bars aren't drawn from
    // this reply.
    if (passed(r.result, {{-5, "MOSHEN_ADD_HP_UP"}, otherwise("MOSHEN_ADD_HP_FAIL")})) toast("MOSHEN_ADD_HP_SUCCESS");
}

void MonsterLayer::revived(const STRUCT_NS_ACTIVITY_MOSHEN_REBORN& r) {
    if (passed(r.result, {otherwise("MOSHEN_REBORN_FAIL")})) toast("MOSHEN_REBORN_SUCCESS");
}

void MonsterLayer::autoSet(const STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE& r) {
    if (!tellAutoSet(r.result)) return;
    role<RoleBosses>().demonGodStatus.autoFight = true;
    // The counts of the automatic fight are in info_, which this reply doesn't bring, so the page
    // asks for everything again.
    ask(true);
}

void MonsterLayer::autoCancelled(const STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE& r) {
    // Must be worked out before ask, whose reply replaces the counts in info_. With 3 revivals
    // set, three times relivePrice is added to the price of the inspirations. The cast makes the
    // product 64 bits wide, so that a large count doesn't overflow an int.
    const int64_t refund = bosses::priceOf(bosses::demonGod, info_.autoInspireCount, bosses::Himself) +
                           int64_t(bosses::relivePrice) * info_.autoReliveCount;
    if (!tellAutoCancelled(r.result, refund)) return;
    role<RoleBosses>().demonGodStatus.autoFight = false;
    ask(true);
}

// ---- What comes at any time

static void phaseCame(const NS_ACTIVITY_MOSHEN_STATUS&) { broadcast(demonGodPhaseBegan); }
static void demonBossCame(const STRUCT_NS_ACTIVITY_CROSS_MONSTER_BTN_SHOW& r) { broadcast(demonBossChanged, r); }
static void demonBossOpened(const STRUCT_NCS_ACTIVITY_CROSS_MONSTER_OPEN_UI_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterPetBossMainLayer(GameMainLayerState{-1});
}
static const SceneRows shown{phaseCame, demonBossCame, demonBossOpened};
