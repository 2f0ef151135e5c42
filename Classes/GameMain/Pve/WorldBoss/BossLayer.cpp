// The world boss, whom every player of the server fights. He comes and goes by a timetable.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/Pve/Bosses/BossPodium.h"
#include "Classes/GameMain/Pve/Bosses/SkipSwitch.h"
#include "Classes/GameMain/Pve/WorldBoss/worldboss.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/Page.h"
#include "base/UserDefaults.h"

class BossLayer : public Screen<BossLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackPlayerListener", &Self::challenge)
            .click("menuCallbackSkip", &Self::skip)
            .click("RankBtnClick", &Self::RankBtnClick)
            .click("RewardBtnClick", &Self::RewardBtnClick)
            .click("HelpBtnClick", &Self::HelpBtnClick)
            .click("menuCallbackBack", &Self::back)
            .dot("Tip_BOSS", [] { return Role::self()->isCanGetAchiReward(); });
    }
    void show();

private:
    // Hidden until showBoss knows from bossPresent whether he is here.
    void loaded() override { bossreach_node->setVisible(false); }
    void showTimes();
    void showBoss(const HeroTableData&);
    void showRanks();
    void hideCoolDown() { battleCD_node->setVisible(false); }

    void challenge();
    void skip();
    void RankBtnClick();
    void RewardBtnClick() { mainScene().openBossRewardLayer(); }
    void HelpBtnClick() { mainScene().openBossHelp(); }
    void back() { mainScene().enterContestPvpChooseLayer(); }

    BIND(Label, HeroName, lblTime, lblTimeBack, lblCount, battleCD_txt)
    BIND(Sprite, HeroProIcon, tipsSkip)
    BIND(Node, NodeSpine, bossreach_node, bossleave_node, battleCD_node)
    BIND(BossPodium, podium)
};
SCREEN(BossLayer)

class BossHelp : public Help<BossHelp> {};
SCREEN(BossHelp)

static const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN& boss() { return role<RoleBosses>().worldBoss; }

// Built afresh at each call, which loses nothing: the setting itself lies in the user defaults,
// and this object only carries the key and the conditions for changing it.
static SkipSwitch skipSwitch() {
    return {Role::getWorldBossSkipBattle, "WORLD_BOSS_SKIP_BATTLE", CMakeConfigInt::GetValueToInt("world_boss_skip_battle_level"),
            CMakeConfigInt::GetValueToInt("world_boss_skip_battle_vip")};
}

void GameMainScene::enterBossLayer() {
    if (auto* s = page<BossLayer>()) {
        setCurrentLayerState(Page::WorldBoss);
        s->show();
        s->setVisible(true);
    }
}

void GameMainScene::openBossHelp() {
    if (auto* s = pop<BossHelp>(1)) s->setVisible(true);
}

// ---- How it draws itself

void BossLayer::show() {
    // The clocks need only the stored reply, so they are set before the table lookups. An unknown
    // boss id ends the drawing there, while an unknown hero leaves out only showBoss.
    showTimes();
    const WorldBossTableData* row = WorldBossTableData::getById(boss().bossId);
    if (!row) return;
    if (const HeroTableData* hero = HeroTableData::getById(row->heroId)) showBoss(*hero);
    showRanks();
    // The role id is part of the key, so each role on the device gets the introduction once.
    showIntroductionOnce(format("BossLayerIntrPic%d", AccountData::s_iRoleID), "newHandUI/instruction/intrPic_worldboss1.png");
}

// Hours, minutes and seconds: 3725 gives 1, 2 and 5. The hours are not cut at a day, so 90000
// gives 25. It is not static because the clock of BossRankLayer uses it too.
std::string hoursText(const char* key, int rest) { return textOf(key, rest / 3600, rest / 60 % 60, rest % 60); }

void BossLayer::showTimes() {
    // Both labels count to the same bossTime, which is his leaving while he is present and his
    // coming while he is away. The node that showBoss reveals decides which meaning applies.
    countdown(*lblTime, boss().bossTime, [](int rest) { return hoursText("WORLD_BOSS_LEAVE", rest); });
    countdown(*lblTimeBack, boss().bossTime, [](int rest) { return hoursText("WORLD_BOSS_ARRIVAL", rest); });
    // This node is more than a display: challenge() refuses to fight while it is visible. The
    // countdown's end calls hideCoolDown, which lifts the refusal without a new reply.
    battleCD_node->setVisible(boss().nextFightTime > TimeOffSetManager::getServerUTCSecond());
    countdown(*battleCD_txt, boss().nextFightTime,
              [](int rest) { return textOf("WORLD_BOSS_CDTIME", rest / 60 % 60, rest % 60); }, {this, &Self::hideCoolDown});
}

void BossLayer::showBoss(const HeroTableData& hero) {
    HeroName->setString(hero.name);
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(hero.id));
    // show() runs again with every info reply, and without this each run would add another figure
    // on top of the last.
    NodeSpine->removeAllChildren();
    addFigure(*NodeSpine, hero.figure);
    bossreach_node->setVisible(boss().bossPresent);
    bossleave_node->setVisible(!boss().bossPresent);
    lblCount->setString("%d", boss().challengeCount);
    tipsSkip->setVisible(skipSwitch().isOn());
}

void BossLayer::showRanks() {
    const WorldBossRankRewardTableData* group = WorldBossRankRewardTableData::getById(boss().rankGroupId);
    if (!group) return;
    // Both ends of a band count, and rank 0 matches none, which leaves the drop id at 0. If bands
    // overlapped, the last match would win.
    const auto prizeOf = [&](int rank) {
        int dropId = 0;
        for (const RankRewardInfo& band : group->ranks)
            if (rank > 0 && band.from <= rank && rank <= band.to) dropId = band.dropId;
        return drops(dropId);
    };
    std::vector<PodiumPlace> top;
    // The prize follows the position in the list, not a rank sent with the entry: the first is
    // added while top is empty, so it gets the prize of rank 1.
    for (const BossRankInfo& who : boss().topRanks)
        top.push_back({who.name, "", std::to_string(who.damage), prizeOf(int(top.size()) + 1)});
    podium->showTop(top);
    const BossRankInfo& own = boss().ownRank;
    // Without a rank the damage is shown as 0, whatever the reply holds.
    podium->showOwn(rankText(own.rank), {.damage = std::to_string(own.rank ? own.damage : 0), .prize = prizeOf(own.rank)});
}

// ---- What each tap does

void BossLayer::challenge() {
    // The order decides which reason the player reads when several apply: the wait first, then his
    // absence, then the lack of attempts. Only when none applies is the request sent.
    if (battleCD_node->isVisible()) toast("WORLD_BOSS_CDTIMETIPS");
    else if (!boss().bossPresent) toast("WORLD_BOSS_NOT_ARRIVAL");
    else if (boss().challengeCount < 1) toast("PVP_NOFIGHT_TIMES");
    else request(STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START{}, {.wait = true, .once = true});
}

// flip() returns the setting as it stands afterwards, unchanged if it was refused, so the mark is
// right in both cases.
void BossLayer::skip() { tipsSkip->setVisible(skipSwitch().flip()); }
void BossLayer::RankBtnClick() { mainScene().openBossRankLayer(boss().rankGroupId); }

// ---- What the server says

static void infoCame(const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN& r) {
    // A failed reply is not stored, so the screen keeps the last good data.
    if (r.result == 0) role<RoleBosses>().worldBoss = r;
}
static void dotsCame(const STRUCT_NS_ROLE_WORLD_BOSS_RED_INFO_RTN& r) {
    auto& info = role<RoleBosses>().worldBoss;
    // This message carries only part of the data. Its fields are copied one by one so that the
    // boss id, the times and the ranks stay as they were.
    info.bossPresent = r.bossPresent;
    info.challengeCount = r.challengeCount;
    info.achievementProgress = r.achievementProgress;
    info.takenAchievementIds = r.takenAchievementIds;
}
static void fought(const STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN& r) {
    if (r.result == 0) role<RoleBosses>().worldBoss.nextFightTime = r.nextFightTime;
}
static const ModelRows stored{infoCame, dotsCame, fought};

// Both branches draw from the stored worldBoss and not from r, so infoCame must have handled the
// same reply first. The reply also opens the screen if it is not yet shown.
static void showInfo(const STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN& r) {
    if (!passed(r.result, {{1, "NOT_CONNECTED_CENTER_SERVER"}, otherwise("OPERATION_FAILED")})) return;
    if (auto* s = shownScreen<BossLayer>()) s->show();
    else mainScene().enterBossLayer();
}

static void showChange(const STRUCT_NS_ROLE_WORLD_BOSS_STATE_CHANGE__RTN&) {
    // The message's content is not used; it only prompts a request for the full info, and only
    // while the screen is there to show it.
    if (shownScreen<BossLayer>()) mainScene().requestBossLayerInfo();
}

static void showFight(const STRUCT_NCS_ROLE_WORLD_BOSS_FIGHT_START_RTN& r) {
    if (r.result != 0) return;
    // With the switch on, the result is shown at once without playing the battle, and fresh info
    // is requested for the screen behind it.
    if (skipSwitch().isOn()) {
        mainScene().enterFastSkipFightResultLayerWin(r.fight.booties, r.fight.extraBooties, r.damage);
        if (shownScreen<BossLayer>()) mainScene().requestBossLayerInfo();
        return;
    }
    // A copy, because the reply is const and the fight type must be set. The old result is reset
    // before the new one is stored, and the battle starts only after that.
    PVPFightInfo fight = r.fight;
    fight.fightType = FightType::WorldBoss;
    Role::self()->resetPvp();
    Role::self()->setPvpResult(fight, 0, r.damage);
    mainScene().startPvp();
}
static const SceneRows shown{showInfo, showChange, showFight};
