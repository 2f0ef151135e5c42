// One hero of the stories: his level and what is left of him, the best against him, inspiration, and the challenge.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/Pve/Bosses/BossPodium.h"
#include "Classes/GameMain/Pve/Bosses/SkipSwitch.h"
#include "Classes/GameMain/Pve/HeroStory/challenges.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Payment/CardStrip.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "stage/Action.h"
#include "stage/Director.h"

// Draws one hero from the role's record and sends the player's requests. A tap only asks; the
// count or the message changes when the reply comes. setData draws everything anew and is also
// what a refresh after a fight ends in. The replies to fights are handled by free functions at the
// end, which reach the screen through calls::refreshHeroStoryFight.
class HeroStoryFightLayer : public Screen<HeroStoryFightLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::back)
            .click("menuCallbackHelp", &Self::help)
            .click("RankBtnClick", &Self::RankBtnClick)
            .click("goToBuyClick", &Self::goToBuyClick)
            .click("AddBtnClick", &Self::AddBtnClick)
            .click("guwuBtnClick", &Self::inspire)
            .click("menuCallbackSkip", &Self::skip)
            .click("menuCallbackPlayerListener", &Self::challenge)
            .reply(&Self::ranksCame)
            .reply(&Self::inspired)
            .reply(&Self::challengeBought)
            .reply(&Self::dayBegan)
            .hear(activityRecordChanged, &Self::showMonthCard);
    }
    void setData(int bossId);
    // The rise is found by comparing with level as it was last drawn, so a setData within this
    // tenth of a second would take in the new level and no rise would be played.
    void refresh() { later(0.1f, &Self::showAfterFight); }

private:
    void loaded() override;
    void showLevel(const HeroStoryNewTableData&);
    void showHp(const HeroStoryNewTableData&);
    void showCounts();
    void showMonthCard() { card.show(mall::weaponCardDaysLeft() > 0, weaponCardFigure); }
    void showAfterFight();
    void showNewLevel();
    void updateInspire();
    void popInspiration();

    void back() { mainScene().enterHeroStory(); }
    void help() { mainScene().enterHeroStoryInHelp(); }
    void RankBtnClick() { mainScene().OpenHeroStoryRank(id); }
    void goToBuyClick() { mainScene().enterSongWeaponLayer_Card(); }
    void AddBtnClick();
    void sureBuyTimes(bool);
    bool acceptsFight() const;    // another one today; else it says why not
    void inspire();
    void skip();
    void challenge();
    bool ranksCame(const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE&);
    void inspired(const STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN&);
    void challengeBought(const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN&);
    bool dayBegan(const STRUCT_NS_ROLE_REDSYGN_DATA&);

    // level is the one to be fought next, one above the record's; 0 until setData has drawn a
    // hero.
    int id = 0, level = 0;
    int inspirations = 0;    // a reply adds one; the record may hear of it before or after
    Gauge hp;
    CardStrip card{*this};
    BIND(Label, BossLv, HeroName, lblHP, lblPKCount, lblTotalCount, lblCost, lblAddPer, lblAddPer_Total, lblAddPer_center)
    BIND(Sprite, HeroProIcon, spProgress, spDropIcon, spDropIconB, tipsSkip)
    BIND(Label, DropNum, DropNumB)
    BIND(Node, NodeSpine, NodeSpine_effect, NodeSpineTitle_effect, mark_double, NodeAddTip)
    BIND(BossPodium, podium)
};
SCREEN(HeroStoryFightLayer)

static SkipSwitch skipSwitch() {
    // Two numbers are expected; one that is missing from the setting counts as 0.
    const std::vector<int> needs = CMakeConfigInt::GetValueToInts("herostory_skip");
    // The name carries the role's number, so role 7 gets IsSkipHeroStory_7, and it is put together
    // when asked for. A new switch is made at every call: the one that skip flips isn't the object
    // that showFight asks.
    return {[] { return format("IsSkipHeroStory_%d", AccountData::s_iRoleID); }, "FIGHT_SKIP_BATTLE",
            needs.empty() ? 0 : needs[0], needs.size() < 2 ? 0 : needs[1]};
}

void GameMainScene::enterHeroStoryLayer() {
    if (auto* s = page<HeroStoryFightLayer>()) {
        s->setVisible(true);
        // The hero isn't an argument: heroStoryId has to be set in the role's record before this
        // is called.
        s->setData(role<RoleBosses>().heroStoryId);
        setCurrentLayerState(Page::HeroStories);    // to which a fight leads back
    }
}

void calls::refreshHeroStoryFight() {
    // Does nothing when the screen isn't there, so the fight replies may call it at any time.
    if (auto* s = mainScene().live<HeroStoryFightLayer>()) s->refresh();
}

void HeroStoryFightLayer::loaded() {
    // The gauge is made here, so showHp can only work after loading.
    hp = gauge(*spProgress, Grow::Right);
    // An empty podium, until ranksCame fills it.
    podium->showTop({});
    NodeAddTip->setVisible(false);
}

// ---- How it draws itself

void HeroStoryFightLayer::setData(int bossId) {
    // Set first, because the record lookups below and the check in ranksCame go by it.
    id = bossId;
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(id);
    // An unknown hero leaves the last drawing as it was, though id has already changed.
    if (!boss) return;
    // Page 0 holds what the podium needs; the answer arrives in ranksCame, after the rest has been
    // drawn.
    request(STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_REQUEST{id, 0}, {.wait = true});
    if (const HeroTableData* hero = HeroTableData::getById(boss->heroId)) {
        loopIn(*NodeSpine, hero->figure);
        HeroProIcon->initWithFile(format("UI/heroTypeIcon/L_heroType_%d.png", hero->heroType));
    }
    // Taken from the record on each drawing, and before updateInspire, which works out the price
    // and the bonus from it.
    inspirations = stories::recordOf(id).inspires;
    HeroName->setString(boss->name);
    mark_double->setVisible(stories::paysDouble(id));
    // Has to come before showHp, which takes the full health from the level set here.
    showLevel(*boss);
    showHp(*boss);
    showCounts();
    updateInspire();
    showMonthCard();
    tipsSkip->setVisible(skipSwitch().isOn());
    showIntroductionOnce("HeroStoryFightLayerIntrPic", "newHandUI/instruction/intrPic_heroStory2.png");
}

// Behind the end of a list its picture stays.
static void showReward(const std::vector<HeroStoryReward>& rewards, int level, Sprite& icon, Label& count) {
    if (level < 1 || level >= std::ssize(rewards)) return;
    // Rewards count from level 1, so level 1 reads entry 0.
    const HeroStoryReward& reward = rewards[size_t(level - 1)];
    initItemIconWithID(icon, reward.itemId);
    count.setString("%d", reward.count);
}

void HeroStoryFightLayer::showLevel(const HeroStoryNewTableData& boss) {
    // Added in 64 bits and then capped: a record of 4 gives level 5, while one of 2147483647 stays
    // there and doesn't overflow.
    level = int(std::min<int64_t>(int64_t(stories::recordOf(id).level) + 1, INT32_MAX));
    BossLv->setString("Lv. %d", level);
    showReward(boss.rewards, level, *spDropIcon, *DropNum);
    showReward(boss.moreRewards, level, *spDropIconB, *DropNumB);
}

void HeroStoryFightLayer::showHp(const HeroStoryNewTableData& boss) {
    // Health is worked out from the damage on record, with a negative one taken as 0: 1000 at most
    // and 300 of damage show 700/1000.
    const int64_t most = stories::maxHp(boss, level), left = most - std::max(stories::recordOf(id).damage, 0);
    lblHP->setString("%d/%d", left, most);
    hp.set(left, most);
}

void HeroStoryFightLayer::showCounts() {
    // Shows the fights still open against this hero: with 3 allowed and 1 fought, 2/3. The total
    // below isn't asked for by hero.
    const int allowed = CMakeConfigInt::GetValueToInt("hero_story_shownBossCount", 3);
    lblPKCount->setString("%d/%d", int64_t(allowed) - stories::recordOf(id).fights, allowed);
    lblTotalCount->setString("%d", stories::challengesLeft());
}

// A hero who was beaten has risen: the player sees it happen.
void HeroStoryFightLayer::showAfterFight() {
    constexpr int rise = 304, title = 237;
    // Kept before setData overwrites level. Say level 4 was beaten: before is 4 and level becomes
    // 5. The label is put back to 4 while the effects play, and showNewLevel writes the 5 after
    // 1.5 seconds. The rewards and the health already belong to level 5 by then.
    const int before = level;
    setData(id);
    // No rise, as after a lost fight or when dayBegan refreshes: the new drawing is all there is
    // to do.
    if (level <= before) return;
    BossLv->setString("Lv. %d", before);
    playOnceIn(*NodeSpine_effect, rise);
    playOnceIn(*NodeSpineTitle_effect, title);
    later(1.5f, &Self::showNewLevel);
}

void HeroStoryFightLayer::showNewLevel() {
    // The effects are taken out of their nodes, so that the next rise starts with empty ones.
    NodeSpine_effect->removeAllChildren();
    NodeSpineTitle_effect->removeAllChildren();
    BossLv->setString("Lv. %d", level);
}

// Only for the texts: the total comes from stories::damageBonus, so a change here doesn't alter
// the bonus.
constexpr int percentOfOne = 10;

void HeroStoryFightLayer::updateInspire() {
    // A price below 0 means that no further inspiration is for sale. The label then keeps the last
    // price of the list: with costs of 10, 20 and 30 it shows 30, and with an empty list 0.
    const int next = stories::inspirationPrice(inspirations);
    const std::vector<int> prices = CMakeConfigInt::GetValueToInts("hero_story_inspireCost");
    lblCost->setString("%d", next >= 0 ? next : prices.empty() ? 0 : prices.back());
    lblAddPer->setString("%d", percentOfOne);
    lblAddPer_Total->setString("%d", stories::damageBonus(inspirations));
}

void HeroStoryFightLayer::popInspiration() {
    using namespace stage;
    const Size window = director().getWinSize();
    const Point middle{window.width / 2, window.height / 2};
    NodeAddTip->setVisible(true);
    // A second inspiration may come while the first tip is still moving. Stopping it and setting
    // scale and position anew keeps two sequences from pulling at the same node.
    NodeAddTip->stopAllActions();
    NodeAddTip->setScale(0);
    NodeAddTip->setPosition(middle);
    lblAddPer_center->setString("%d", percentOfOne);
    // The tip grows while it moves from the middle of the window to {0, 0}, stands for 2 seconds
    // and shrinks back, 2.4 seconds in all. It ends at scale 0, which hides it though it stays set
    // to visible.
    NodeAddTip->runAction(
        Sequence::create({Spawn::create({MoveTo::create(0.2f, {0, 0}), ScaleTo::create(0.2f, 1)}), DelayTime::create(2),
                          Spawn::create({MoveTo::create(0.2f, middle), ScaleTo::create(0.2f, 0)})}));
}

// ---- What each tap does

void HeroStoryFightLayer::skip() { tipsSkip->setVisible(skipSwitch().flip()); }

void HeroStoryFightLayer::AddBtnClick() {
    if (canBuyChallenge(true)) askToBuyChallenge({this, &Self::sureBuyTimes});
}

void HeroStoryFightLayer::sureBuyTimes(bool) {
    // Asked again, because things may have changed while the question stood open. The bool from
    // the dialog isn't used.
    if (canBuyChallenge(true)) request(STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE{id}, {.wait = true, .once = true});
}

void HeroStoryFightLayer::inspire() {
    // The limits come before the price, so nobody pays for inspiration against a hero whom he
    // can't fight any more today. inspirations stays as it is until the server agrees.
    if (!acceptsFight()) return;
    if (stories::challengesLeft() < 1) return toast("ACTIVITY_DA_LEFT_NULL");
    const int price = stories::inspirationPrice(inspirations);
    if (price < 0) return toast("MALL_BUGCOUNT_LIMIT");
    if (holds(RV_YUANBAO, price, "FAMILY_JINBI_BUZU"))
        request(STRUCT_NCS_ROLE_HEROSTORY_INSPIRE{id}, {.wait = true, .once = true});
}

// Two limits: the fights against this hero, and the number of different heroes in a day. The
// second only bars a hero not fought yet. If three are allowed and three were fought, a fourth is
// refused, while one of the three may be met again until his own fights are used up. It shows the
// reason itself, so callers just return.
bool HeroStoryFightLayer::acceptsFight() const {
    const auto& met = role<RoleBosses>().heroStory.bosses;
    const auto fought = std::ranges::count_if(met, [](const auto& boss) { return boss.second.fights > 0; });
    const int here = stories::recordOf(id).fights;
    const bool hasEnough = here >= stories::fightsPerBoss(), isOneTooMany = here < 1 && fought >= stories::bossesPerDay();
    if (hasEnough) toast("HEROSTORY_BOSS_LIMIT");
    else if (isOneTooMany) toast("HEROSTORY_BOSS_MAX_COUNT", stories::bossesPerDay());
    return !hasEnough && !isOneTooMany;
}

void HeroStoryFightLayer::challenge() {
    if (!acceptsFight()) return;
    // With none left, the tap turns into an offer to buy one; the fight then needs another tap.
    if (stories::challengesLeft() > 0) mainScene().onWuJiangLieZhuanTiaoZhan();
    else if (canBuyChallenge(false)) askToBuyChallenge({this, &Self::sureBuyTimes});
    else toast("ACTIVITY_DA_LEFT_NULL");
}

// ---- What the server says

// The ranking's pop-up draws itself from it, too.
bool HeroStoryFightLayer::ranksCame(const STRUCT_NCS_ROLE_HEROSTORY_GET_RANKLIST_RESPONSE& r) {
    // The screen is left, and the check below then ends the function, as the result isn't 0.
    if (r.result == 2) {
        toast("HEROSTORYREFRESH");
        mainScene().enterHeroStory();
    }
    const HeroStoryNewTableData* boss = HeroStoryNewTableData::getById(id);
    // Answers for other pages or for a hero shown earlier also arrive here and mustn't reach the
    // podium. Returning false leaves them to the pop-up.
    if (r.result != 0 || r.page != 0 || r.bossId != id || !boss) return false;
    // A band outside the list falls back to drop 0.
    const auto prizeOf = [&](int band) {
        return drops(band >= 0 && band < std::ssize(boss->rankDrops) ? boss->rankDrops[size_t(band)] : 0);
    };
    // The size is read before the push, so the first player gets the prize of band 0 and the
    // second that of band 1. This needs the players in the order of their rank.
    std::vector<PodiumPlace> top;
    for (const HeroStoryRoleRank& who : r.players)
        top.push_back({who.name, "", std::to_string(who.damage), prizeOf(int(top.size()))});
    podium->showTop(top);
    // The player's own band comes from his rank by bandOf, as he needn't be among those listed.
    podium->showOwn(rankText(r.ownRank),
                    {.damage = std::to_string(r.ownDamage), .prize = prizeOf(stories::bandOf(id, r.ownRank))});
    return false;
}

void HeroStoryFightLayer::inspired(const STRUCT_NCS_ROLE_HEROSTORY_INSPIRE_RTN& r) {
    if (!passed(r.result, {otherwise("EQUIP_LVUP_GOLD_UNKNOWN")})) return;
    // Counted here and not read from the record: 2 becomes 3 whether or not the record knows yet.
    // The next setData goes by the record again.
    countOn(inspirations);
    updateInspire();
    popInspiration();
}

void HeroStoryFightLayer::challengeBought(const STRUCT_NCS_ROLE_HEROSTORY_BUYCHALLENGE_RTN& r) {
    if (!passed(r.result, {otherwise("EQUIP_LVUP_GOLD_UNKNOWN")})) return;
    // Reads the number left anew, so it shows what the record holds when the reply is handled.
    showCounts();
    toast("HEROSTORY_BUYCHALLENGE");
}

bool HeroStoryFightLayer::dayBegan(const STRUCT_NS_ROLE_REDSYGN_DATA&) {
    // Goes the way of a finished fight: the level normally hasn't risen, so only the counts and
    // the rest are redrawn.
    refresh();
    return false;
}

static void showFight(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_START_RESPONSE& r) {
    // Handled apart from the list below because its message takes a number.
    if (r.result == 5) return toast("HEROSTORY_BOSS_MAX_COUNT", stories::bossesPerDay());
    if (!passed(r.result, {{1, "OPERATION_FAILED"},
                           {2, "HEROSTORYNOTOPEN"},
                           {3, "HEROSTORY_BOSS_LIMIT"},
                           {4, "ACTIVITY_DA_LEFT_NULL"},
                           {7, "HEROSTORYREFRESH"},
                           {8, "HEROSTORYLOCK"},
                           otherwise(nullptr)})) {
        // The same message as for result 2 of the ranking, and the same way out: the hero on the
        // screen no longer holds.
        if (r.result == 7) mainScene().enterHeroStory();
        return;
    }
    // With skipping on, no battle scene starts: the spoils are shown at once and the screen
    // redraws itself, with the rise if the hero was beaten.
    if (skipSwitch().isOn()) {
        calls::showSkippedHeroStory(r.fight.booties, r.fight.isWin);
        calls::refreshHeroStoryFight();
        return;
    }
    Role::self()->resetPvp();
    // Stored after resetPvp and before startPvp, which takes no argument and so isn't handed the
    // fight here.
    Role::self()->setHeroStoryFightResult(r.fight);
    mainScene().startPvp();
}

// Answers to requests that no button sends. What isn't listed means that the server has begun anew.
static void refuse(int result, const char* first, const char* second, const char* third) {
    // Results 1 to 3 have a message of their own and leave the player where he is; a 9, say, shows
    // HEROSTORYREFRESH and leads back to the heroes. Callers must deal with 0 first, since it
    // would count as one of the others.
    passed(result, {{1, first}, {2, second}, {3, third}, otherwise("HEROSTORYREFRESH")});
    if (result < 1 || result > 3) mainScene().enterHeroStory();
}
static void showReset(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RESET_RESPONSE& r) {
    if (r.result == 0) toast("DUOBAO_CHONGZHI_CHENGGONG");
    else refuse(r.result, "OPERATION_FAILED", "PROMOTE_NO_TIMES_BY_GOODS", "PROMOTE_NO_BUY_RESULT");
}
static void showRevival(const STRUCT_NCS_ROLE_HEROSTORY_FIGHT_RELIVE_RESPONSE& r) {
    // Success shows nothing here; only a refusal has a message.
    if (r.result != 0) refuse(r.result, "EQUIP_LVUP_GOLD_UNKNOWN", "HEROSTORYRELIVENOTENOUGTH", "PVP_TOWER_NO_YUANBAO");
}
// Nothing else here calls the three functions: they are handed over through this object, and a new
// handler has to be added to it.
static const SceneRows shown{showFight, showReset, showRevival};
