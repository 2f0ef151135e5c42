// The farm: silver to take in bubbles, what visitors have left, and the levy that can be forced.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/Estate/Levy/Bubbles.h"
#include "Classes/GameMain/Estate/Levy/CoinFlight.h"
#include "Classes/GameMain/Estate/Levy/farms.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"

class CollectHelp : public Help<CollectHelp> {};
SCREEN(CollectHelp)

// What a forced levy has brought: rises over the farm, and fades.
class CollectTips : public Screen<CollectTips> {
public:
    void show(int multiplier, int silver);

private:
    BIND(Node, tipBG, head, icon)
    BIND(Label, goldnum_txt)
    BIND(BitmapLabel, rate_txt)
};
SCREEN(CollectTips)

class CollectLayer : public Screen<CollectLayer> {
public:
    // The three dots at the end are the marks for the workers. They are worked out by functions,
    // and backToFarm broadcasts tipsChanged so that they are asked again.
    static void describe(Spec& s) {
        s.click("StrongCollectButtonClick", &Self::StrongCollectButtonClick, "StrongCollectButton")
            .click("menuCallbackMap", &Self::menuCallbackMap, "miMap")
            .click("dagongclick", &Self::dagongclick, "btnDagong")
            .click("helpClick", &Self::helpClick)
            .click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::farmArrived)
            .reply(&Self::levied)
            .reply(&Self::silverTaken)
            .reply(&Self::rewardTaken)
            .hear(eventChanged, &Self::refresh)
            .dot("zhongtianxiangguan", &workersWait)
            .dot("CanCollect", &workGiftWaits)
            .dot("CanVisit", &workerCanGo);
    }
    void open();

private:
    void loaded() override;
    void refresh();
    void updateCollectBubbleShow();
    void updateFriendBubbleShow();
    void showFarmer(int place, bool full, const std::string& name);
    void showReward(int place);
    void fly(Point from, int amount, bool silver);
    void burst(Node& bubble, bool silver);

    void StrongCollectButtonClick();
    void StrongCollectFunc(bool = false);
    void menuCallbackMap() { mainScene().enterTreasureMap(); }
    void dagongclick();
    void helpClick() { mainScene().enterCollectHelpLayer(); }
    void backBtnClick() { mainScene().enterMainPage(); }

    void farmArrived(const STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA&);
    void levied(const STRUCT_NS_ROLE_ZHENGSHOU&);
    void silverTaken(const STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG&);
    void rewardTaken(const STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD_RTN&);

    // Kept to tell a real change from a mere confirmation: amounts is dealt anew only if this pair
    // differs from the model's.
    std::pair<uint32_t, int> dealt;                                       // silver and capacity at the last deal
    std::array<int, levy::bubbles> amounts{};                             // of silver, in the farmers' bubbles
    // Which reward lies in which bubble. rewardTaken looks up here, by the bubble's index, what
    // has been taken.
    std::array<CSFriendVisitRewardData, levy::bubbles> rewardsShown{};    // in those of the visitors
    // Null again once the light has removed itself, so levies in quick succession share one light.
    Weak<stage::SkeletonNode> sunshine;

    BIND(Label, CostYuanBao, StrongCollectTimes, meixiaoshiyinbi, jichuyinbi, zuidibeishu, zuigaobeishu)
    BIND(Node, NodeCost, NodeNoCost, NodeBubble, zhongtianxiangguan, CanCollect, CanVisit, nodeActivity, tips, NodeSunshine)
    BIND(MenuItemImage, StrongCollectButton, miMap, btnDagong)
    BoundList<CollectBubble> farmerBubbles{*this, "farmer1", levy::bubbles};
    BoundList<CollectBubble_other> friendBubbles{*this, "friend1", levy::bubbles};
    BoundList<LabelOutline> farmerNames{*this, "FarmerName%d", 1, levy::bubbles};
    BoundList<Node> farmers{*this, "FarmerSpine%d", 1, levy::bubbles};
};
SCREEN(CollectLayer)

// "Don't ask again" holds for all later ones, so the question names the dearest.
static void askForLevy(ConsumeGroup& group, const Pay& price) {
    const ZhengShouTableData* dearest = levy::nextForced(int(ZhengShouTableData::dataMap.size()));
    group.complete("StrongCollectTips", dearest ? dearest->cost : 0);
    const int left = RoleAssist::getQiangZhengNum(Role::self()->GetRoleValue(RV_VIP)) - Role::self()->getTodayZhengshouCount();
    group.complete("StrongCollectCost", price.amount);
    group.complete("StrongCollectTimes", left);
}
constexpr ConsumeTipsType forceLevy{0};
static const ConsumeKinds questions{{.kind = forceLevy, .group = "LevyQuestions.strongLevy", .fill = askForLevy}};

static const RoleZhengShou& state() { return role<RoleLevy>().levy; }
static int valueOf(ROLE_ATTR_VALUES kind) { return Role::self()->GetRoleValue(kind); }
// What one bubble holds when it is full. The division drops the rest: 1000 among 3 bubbles would
// be 333 each.
static int hourlySilver() { return RoleAssist::getMaxZhengShouSliverByLevel(valueOf(RV_LEVEL)) / levy::bubbles; }

void GameMainScene::enterCollectLayer(bool withCurtain) {
    if (!serverAllows(Module::Levy) || !functionOpen(Building::Levy)) return;
    if (auto* s = page<CollectLayer>()) {
        setCurrentLayerState(Page::Levy);
        if (withCurtain) runEnterActionByBlackLayer();
        s->setVisible(true);
        showBar(true);
        s->open();
    }
}

void backToFarm() {
    if (shownScreen<CollectLayer>()) broadcast(tipsChanged);    // it has marks for the workers
}

void GameMainScene::enterCollectHelpLayer() {
    if (auto* s = pop<CollectHelp>(2)) s->setVisible(true);
}

void CollectLayer::loaded() {
    constexpr int ring = 308, sun = 303;
    bob(*CanCollect);
    bob(*CanVisit);
    // The glow is only an ornament: if it can't be made, the page works without it. At -1 it lies
    // beneath its node's other children.
    if (stage::SkeletonNode* glow = SpineMaker::createSpine(ring, SpineMaker::Idle::None)) {
        glow->setAnimation(0, "uitongyongquan", true);
        glow->setPosition(btnDagong->getPosition());
        zhongtianxiangguan->addChild(glow, -1);
    }
    loopIn(*NodeSunshine, sun);
}

// Draws what the model already holds, so the page isn't empty while the server is asked.
// farmArrived then draws the silver and the numbers again, but leaves the visitors' bubbles alone.
void CollectLayer::open() {
    refresh();
    updateCollectBubbleShow();
    updateFriendBubbleShow();
    request(STRUCT_NC_ROLE_ASK_ZHENGSHOU_DATA{}, {.wait = true});
}

// ---- How it draws itself

void CollectLayer::refresh() {
    const int allowed = RoleAssist::getQiangZhengNum(valueOf(RV_VIP)), hourly = hourlySilver();
    nodeActivity->setVisible(activityOpen(EventType::DoubleMoneyTree, nullptr));
    constexpr int mapLevel = 30;
    miMap->setVisible(valueOf(RV_LEVEL) >= mapLevel);
    // The map's sign needs its button: below level 30 both are hidden, whatever has been gained.
    tips->setVisible(miMap->isVisible() && role<RoleTreasureMap>().mapGained);
    StrongCollectTimes->setString("%d/%d", leftOf(allowed, state().forcedLeviesToday), allowed);
    meixiaoshiyinbi->setString("%d", hourly);

    // Without a next levy both nodes and the four labels are hidden. Otherwise a cost of 0 shows
    // NodeNoCost, and a cost of 20 NodeCost.
    const ZhengShouTableData* next = levy::nextForced(state().forcedLeviesToday);
    NodeCost->setVisible(next && next->cost > 0);
    NodeNoCost->setVisible(next && next->cost < 1);
    for (Label* label : {&*CostYuanBao, &*jichuyinbi, &*zuidibeishu, &*zuigaobeishu}) label->setVisible(next);
    if (!next) return;
    CostYuanBao->setString("%d", next->cost);
    jichuyinbi->setString("%d", hourly);
    zuidibeishu->setString("%d", next->lowest);
    zuigaobeishu->setString("%d", next->highest);
}

// Bubbles keep their places when the server only confirms what the farm holds. Whoever has filled one gets a name from the end of
// the list.
void CollectLayer::updateCollectBubbleShow() {
    const int capacity = hourlySilver();
    const std::pair now{state().storedSilver, capacity};
    // exchange stores the new pair and hands back the old one for the comparison. A new level may
    // change the capacity, and the bubbles are then dealt anew even if the silver is the same.
    if (std::exchange(dealt, now) != now) amounts = dealBubbles(now.first, capacity);
    std::vector<std::string> names = state().farmerNames;
    // Missing names become empty and surplus ones are cut, so that both indexes below stay within
    // the list.
    names.resize(levy::bubbles);
    // Full farmers take names from the back, the others from the front; as there are as many names
    // as places, no name is used twice. With four places, names A to D and only the second bubble
    // full, they read A, D, B, C.
    size_t front = 0, back = names.size();
    for (int i = 0; i < levy::bubbles; ++i) {
        const int amount = amounts[size_t(i)];
        farmerBubbles[i]->setVisible(amount > 0);
        farmerBubbles[i]->setCollectBubbleData(amount, i);
        // The test for an amount matters when the capacity is 0: an empty bubble would else count
        // as full.
        const bool full = amount > 0 && amount == capacity;
        showFarmer(i, full, full ? names[--back] : names[front++]);
    }
}

void CollectLayer::showFarmer(int place, bool full, const std::string& name) {
    constexpr int atWork = 301, withHisSheaf = 302;
    loopIn(*farmers[place], full ? withHisSheaf : atWork);
    farmerNames[place]->setString(name);
    farmerNames[place]->setPositionY(full ? 104 : 75);
}

void CollectLayer::updateFriendBubbleShow() {
    // A fresh deal also lets the visitors' bubbles be tapped again; CollectBubble_other lowers
    // this flag when it sends its request.
    role<RoleLevy>().visitBubbleFree = true;
    rewardsShown.fill({});
    const auto& rewards = role<RoleLevy>().visitRewards;
    const int count = std::min<int>(levy::bubbles, int(rewards.size()));
    // With a capacity of 1 the deal only picks places. Two rewards and the places 0, 1, 0, 1 put
    // the first reward into the second bubble and the next into the fourth; rewards beyond the
    // number of bubbles wait in the model.
    const std::array<int, levy::bubbles> places = dealBubbles(count, 1);    // one in each
    for (int i = 0, next = 0; i < levy::bubbles; ++i) {
        if (places[size_t(i)]) rewardsShown[size_t(i)] = rewards[size_t(next++)];
        showReward(i);
    }
}

void CollectLayer::showReward(int place) {
    const CSFriendVisitRewardData& reward = rewardsShown[size_t(place)];
    // An empty reward has a count of 0 and so hides its bubble.
    friendBubbles[place]->setVisible(reward.count > 0);
    friendBubbles[place]->setCollectBubbleData(reward, place);
}

void CollectLayer::fly(Point from, int amount, bool silver) {
    // Nine coins set out 0.05 s apart, the last after 0.4 s. Each needs 1.57 s to land, so the
    // last is home at about 2 s, and the sum, told at 2.5 s, follows them.
    constexpr int coins = 9;
    const auto flyOne = [from, silver](Self* s) { flyToPurse(*s->NodeBubble, from, silver); };
    const auto tellSum = [amount, silver](Self*) { mainScene().addLableAfterFly(amount, silver); };
    runAction(stage::Repeat::create(Sequence::create({CallFunc::create(this, flyOne), DelayTime::create(0.05f)}), coins));
    runAction(Sequence::create({DelayTime::create(2.5f), CallFunc::create(this, tellSum)}));
}

void CollectLayer::burst(Node& bubble, bool silver) {
    constexpr int ofSilver = 9034, ofIngots = 9035;
    Sound::playSound("Sound/givemoney.ogg");
    FightEffect* effect = FightEffect::of(silver ? ofSilver : ofIngots, FightEffect::once, bubble.getPosition() + Point{50, 50});
    // Goes into the bubble's parent, since the bubble itself is hidden right after and would take
    // the effect with it.
    if (effect && bubble.getParent()) bubble.getParent()->addChild(effect);
    bubble.setVisible(false);
}

void CollectTips::show(int multiplier, int silver) {
    const ZhengShouTableData* row = levy::nextForced(state().forcedLeviesToday);
    const bool lucky = row && (multiplier == row->tip || multiplier == row->highest);
    const Color color = lucky ? Color{255, 246, 86} : Color{254, 255, 254};
    goldnum_txt->setColor(color);
    rate_txt->setColor(color);
    goldnum_txt->setString("+%d", silver);
    rate_txt->setString("%d", multiplier);

    constexpr float beat = 0.4f;
    // The parts fade over the same 0.4 s as the second move, so they are gone when the node
    // removes itself after 0.8 s.
    const auto fade = [](Self* s) {
        for (Node* part :
             {&*s->tipBG, &*s->head, &*s->icon, static_cast<Node*>(&*s->goldnum_txt), static_cast<Node*>(&*s->rate_txt)})
            part->runAction(FadeTo::create(beat, 0));
    };
    runAction(Sequence::create({MoveBy::create(beat, {0, 40}), CallFunc::create(this, fade), MoveBy::create(beat, {15, 50}),
                                stage::RemoveSelf::create()}));
}

// ---- What each tap does

void CollectLayer::StrongCollectButtonClick() {
    const int today = state().forcedLeviesToday, allowed = RoleAssist::getQiangZhengNum(valueOf(RV_VIP));
    // The end of the table is a limit for everybody, so it is tested first: no VIP level would
    // help then, and none must be suggested.
    if (today == int(ZhengShouTableData::dataMap.size())) return toast("QIANG_ZHENGSHOU_HIGHT_TIMES");
    // His own limit. If there is a VIP level to point to, he is shown it; otherwise he gets the
    // same toast as above.
    if (today >= allowed) {
        constexpr int forcedLevies = 3;
        const int vip = Role::self()->getVipLvByType(forcedLevies);
        if (vip > 0) mainScene().enterMall_VIPLow_tip(vip);
        else toast("QIANG_ZHENGSHOU_HIGHT_TIMES");
        return;
    }
    const ZhengShouTableData* next = levy::nextForced(today);
    // A free levy goes off without a question. Otherwise pay stands in between, with the player's
    // wish not to be asked, and StrongCollectFunc is what it calls back.
    if (!next || next->cost < 1) return StrongCollectFunc();
    pay({.kind = forceLevy, .amount = next->cost, .skip = &role<RoleScreens>().skipConfirm.strongLevy},
        {this, &Self::StrongCollectFunc});
}

// The cost is worked out again rather than handed over, as the count of levies may have changed
// while the question stood open.
void CollectLayer::StrongCollectFunc(bool) {
    const ZhengShouTableData* next = levy::nextForced(state().forcedLeviesToday);
    const int cost = next ? next->cost : 0;
    // A free levy counts as agreed, so the server gets true for it even if he still wants to be
    // asked about the others.
    const bool asksNoMore = cost < 1 || role<RoleScreens>().skipConfirm.strongLevy;
    if (holds(RV_YUANBAO, cost))
        request(STRUCT_NC_ROLE_ZHENGSHOU{asksNoMore}, {.once = true, .log = "SendData STRUCT_NC_ROLE_ZHENGSHOU Error!"});
}

void CollectLayer::dagongclick() {
    if (functionOpen(Building::FriendWorkers)) mainScene().selectCollectDagong(0);
}

// ---- What each reply does

void CollectLayer::farmArrived(const STRUCT_NS_ROLE_ASK_ZHENGSHOU_DATA&) {
    refresh();
    updateCollectBubbleShow();
    showIntroductionOnce("CollectLayerintrPic", "newHandUI/instruction/intrPic_collect1.png");
}

void CollectLayer::levied(const STRUCT_NS_ROLE_ZHENGSHOU& r) {
    // Redrawn before the gain is looked at, so count and cost are right even if no silver came.
    refresh();
    if (r.silverGained <= 0) return;
    constexpr int blaze = 217;
    if (!sunshine)
        if (stage::SkeletonNode* light = SpineMaker::createSpine(blaze, SpineMaker::Idle::Once)) {
            light->setCompletion({light, [](stage::SkeletonNode* n) { n->removeFromParent(); }});
            NodeSunshine->addChild(light);
            sunshine = light;
        }
    CollectTips* gain = CollectTips::getOneInstance();
    NodeSunshine->addChild(gain, 1);
    gain->show(r.critMultiplier, r.silverGained);
}

void CollectLayer::silverTaken(const STRUCT_NS_ROLE_TAKE_ZHENGSHOU_LIANG& r) {
    const int place = r.bubbleIndex;
    if (r.taken <= 0) toast("COLLECT_LIANGCANG_TAKE", r.taken);
    // The index comes from the server and is checked before it is used. A reply without silver
    // gives a toast and a redraw; one with silver but a place out of range gives only the redraw.
    if (r.taken <= 0 || place < 0 || place >= levy::bubbles) return refresh();
    CollectBubble& bubble = *farmerBubbles[place];
    fly(bubble.getPosition(), r.taken, true);
    burst(bubble, true);
    const auto backToWork = [place](Self* s) {
        // A farmer with his sheaf keeps it for a second more, then goes back to work under the
        // name he already has, which is read from his label.
        s->showFarmer(place, false, s->farmerNames[place]->getString());
        s->refresh();
    };
    runAction(Sequence::create({DelayTime::create(1), CallFunc::create(this, backToWork)}));
}

// The next of those that wait moves up.
void CollectLayer::rewardTaken(const STRUCT_NCS_FRIEND_TAKE_FRIEND_VISIT_REWARD_RTN& r) {
    const int place = r.bubbleIndex;
    // A reply that fits no bubble, or brings nothing, has them all dealt anew from the model,
    // which also frees them for the next tap.
    if (place < 0 || place >= levy::bubbles || r.reward.count <= 0) return updateFriendBubbleShow();
    const auto& rewards = role<RoleLevy>().visitRewards;
    // A copy, as the next line overwrites the entry it comes from.
    const CSFriendVisitRewardData taken = rewardsShown[size_t(place)];
    // Counts on the model having dropped the taken reward already: the one that waited just behind
    // those shown is then at levy::bubbles - 1. If fewer are left, the place gets an empty reward
    // and its bubble will be hidden.
    rewardsShown[size_t(place)] = rewards.size() >= levy::bubbles ? rewards[levy::bubbles - 1] : CSFriendVisitRewardData{};
    const bool silver = taken.rewardKind == int(DropKind::Silver);
    // Other kinds have no coin to fly; their bubble just changes at the end.
    if (silver || taken.rewardKind == int(DropKind::Ingots)) {
        fly(friendBubbles[place]->getPosition(), taken.count, silver);
        burst(*friendBubbles[place], silver);
    }
    // Three seconds leave time for the flight and for the sum at 2.5 s before the bubble fills
    // again.
    runAction(Sequence::create({DelayTime::create(3), CallFunc::create(this, [place](Self* s) { s->showReward(place); })}));
}
