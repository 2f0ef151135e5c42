// The smith's boxes of bronze, silver and gold. A box and its key open it; ingots pay for what is missing. The event hub shows
// this page, and so does the smithy.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleRechargeEvents.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/gift.h"
#include "stage/SecondTap.h"
#include "stage/Timeline.h"

static constexpr int kinds = 3, ten = 10;    // kinds count from 1: bronze, silver, gold

// With kinds from 1 to 3, the keys are the items 2, 3 and 4 and the boxes 5, 6 and 7, so the two
// ranges don't overlap.
static int keyOf(int kind) { return kind + 1; }
static int boxOf(int kind) { return kind + 4; }

// The choice between one and ten and the repeat after an opening both end here. The price is
// worked out afresh for each tap, and nothing is sent unless holds() accepts it.
static void openBoxes(int kind, int count) {
    if (!holds(RV_YUANBAO, Role::self()->getNeedYuanbaoByOpenBox(kind, count))) return;
    mainScene().request(STRUCT_NCS_ROLE_OPEN_BOX_REQUEST{kind, count}, {.wait = true, .once = true});
}

// ================================================================ The page

class Activity_kaixiangzi : public Screen<Activity_kaixiangzi>, public HubPanel {
public:
    static void describe(Spec& s) {
        s.click("tongBtnClick", &Self::choose, {}, 1)
            .click("yinBtnClick", &Self::choose, {}, 2)
            .click("jinBtnClick", &Self::choose, {}, 3)
            .hear(dailyDataChanged, &Self::show)
            .hear(roleChanged, &Self::show)
            .hear(activityRecordChanged, &Self::show)
            .reply(&Self::opened);
    }
    void show();

private:
    struct Kind {
        Bound<Node> free, glow;
        Bound<Label> boxes, keys;
    };

    void loaded() override;
    // A single entry leads to this panel, so its value isn't looked at.
    void open(ActivityChooseCCB_Type) override { show(); }
    void redraw() override { show(); }
    void choose(int kind) { mainScene().enterKaixiangziChoose(kind); }
    void opened(const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE&);

    // The order is that of the kinds, bronze first, because show() reads kinds_[kind - 1].
    Kind kinds_[kinds]{{{*this, "tongfree"}, {*this, "lightTong"}, {*this, "tongxiangziNumber"}, {*this, "tongyaoshiNumber"}},
                       {{*this, "yinfree"}, {*this, "lightYin"}, {*this, "yinxiangziNumber"}, {*this, "yinyaoshiNumber"}},
                       {{*this, "jinfree"}, {*this, "lightJin"}, {*this, "jinxiangziNumber"}, {*this, "jinyaoshiNumber"}}};
    BIND(Node, activitynode)
    BIND(BitmapLabel, discountlabel)
    BIND(Label, perBetter)
    BIND(NewScrollViewV2, list)
};
SCREEN(Activity_kaixiangzi)

static const HubPanels panels{{HubEntry::Boxes, newPanel<Activity_kaixiangzi>}};

// The message itself isn't read here. The broadcast makes the page, the choice and the effect
// screen draw their prices and the discount again, as all three hear activityRecordChanged.
static void showDiscount(const STRUCT_NS_ACTIVITY_GET_BAOXIANGDAZHE_INFO&) { broadcast(activityRecordChanged); }
static const SceneRows shown{showDiscount};

// Any other page is left alone, as the cast then gives null.
void calls::refreshBoxPage(Node& page) {
    if (auto* boxes = dynamic_cast<Activity_kaixiangzi*>(&page)) boxes->show();
}

void Activity_kaixiangzi::loaded() {
    constexpr int bronzeBox = 211, shownDrop = 1101;
    // The loops 211, 212 and 213 go to bronze, silver and gold, in the order of kinds_.
    for (int i = 0; i < kinds; ++i) loopIn(*kinds_[i].glow, bronzeBox + i);
    const auto fill = [](BagGiftOpenInfoCCB& cell, const RewardItem& reward) { cell.setData(reward, true); };
    fillList<BagGiftOpenInfoCCB>(*list, drops(shownDrop), fill, {.flow = Flow::Across});
}

void Activity_kaixiangzi::show() {
    const Role& player = *Role::self();
    for (int kind = 1; kind <= kinds; ++kind) {
        const Kind& shown = kinds_[kind - 1];
        // Free means that opening one box would cost no ingots now. The price for ten plays no
        // part in it.
        const bool isFree = player.getNeedYuanbaoByOpenBox(kind, 1) == 0;
        shown.free->setVisible(isFree);
        shown.glow->setVisible(isFree);
        shown.boxes->setString("%d", player.GetItemCountByItemId(boxOf(kind)));
        shown.keys->setString("%d", player.GetItemCountByItemId(keyOf(kind)));
    }
    constexpr int lowestShown = 30;
    const int percentage = role<RoleRechargeEvents>().boxDiscountInfo.percentage;
    activitynode->setVisible(isNoticedOpen(EventType::BoxDiscount));
    // The label counts in tenths: 85 percent gives 8, as the division drops the rest. Below 30 it
    // shows 10, so a percentage of 0 doesn't appear as 0.
    discountlabel->setString("%d", percentage < lowestShown ? 10 : percentage / 10);

    // At least 1, because the next line takes a remainder by it, and a setting of 0 would divide
    // by zero.
    const int cycle = std::max(CMakeConfigInt::GetValueToInt("openBoxGodEquipNum"), 1);
    // Counts down from the whole cycle to 1: with a cycle of 10, 23 opened boxes show 7, and 30
    // show 10 again.
    perBetter->setString("%d", cycle - player.GetRoleValue(RV_BOXES_OPENED) % cycle);
}

// A count of 0 stands for a failed opening and brings a toast instead of the effect. The page is
// drawn again in both cases.
void Activity_kaixiangzi::opened(const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE& r) {
    if (r.count) mainScene().enterKaixiangziEffect(r);
    else toast("BOX_OPEN_EXCEPTION");
    show();
    Role::self()->updateChengzhangjihua();
}

// ================================================================ One or ten?

class Activity_kaixiangzi_Choose : public Screen<Activity_kaixiangzi_Choose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("oneC", &Self::choose, "one", 1)
            .click("tenC", &Self::choose, "ten", ten)
            .hear(activityRecordChanged, &Self::refresh);
    }
    void showByType(int kind);

private:
    void refresh() { showByType(kind_); }
    void choose(int count) {
        // The bag comes first: if bagRoom() refuses, the price isn't looked at and nothing is
        // sent.
        if (bagRoom(0)) openBoxes(kind_, count);
    }

    int kind_ = 1;
    BIND(Node, thisfree, onebg, tenfree, tenbg, yincang)
    BIND(Label, onermb, tenrmb)
    Bound<Node> boxes_[kinds]{{*this, "BoxA"}, {*this, "BoxB"}, {*this, "BoxC"}};
};
SCREEN(Activity_kaixiangzi_Choose)

void GameMainScene::enterKaixiangziChoose(OPEN_BOX_TYPE kind) {
    if (auto* s = pop<Activity_kaixiangzi_Choose>(1, 70)) {
        s->showByType(kind);
        s->setVisible(true);
        stage::skipSecondTap();    // "Ten" lies on the gold box
    }
}

void Activity_kaixiangzi_Choose::showByType(int kind) {
    constexpr int gold = 3;
    // Kept for refresh() and choose(), which run later and aren't told the kind.
    kind_ = kind;
    // The price for ten isn't taken as ten times the price for one. Each is asked for on its own,
    // so one box can show as free while ten still cost ingots.
    const int one = Role::self()->getNeedYuanbaoByOpenBox(kind, 1), all = Role::self()->getNeedYuanbaoByOpenBox(kind, ten);
    thisfree->setVisible(one == 0);
    onebg->setVisible(one != 0);
    onermb->setString("%d", one);
    tenfree->setVisible(all == 0);
    tenbg->setVisible(all != 0);
    tenrmb->setString("%d", all);
    yincang->setVisible(kind == gold);
    // Kinds count from 1 and boxes_ from 0: kind 2 shows BoxB, at index 1, and hides the other
    // two.
    for (int i = 0; i < kinds; ++i) boxes_[i]->setVisible(i + 1 == kind);
}

// ================================================================ What was in it

class Activity_kaixiangzi_effect : public Screen<Activity_kaixiangzi_effect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("retrycallback", &Self::retrycallback)
            .click("closecallback", &Self::dismiss)
            .hear(activityRecordChanged, &Self::showPrice)
            .timelines("onetime", "tentime");
    }
    void show(const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE&);

private:
    void loaded() override {
        m_bPopAction = false;
        setOperatorState();
    }
    // The price of a repeat is worked out for the kind and count of the last reply and isn't kept,
    // since boxes and keys may have changed in the meantime.
    void showPrice() { retryyuanbao->setString("%d", Role::self()->getNeedYuanbaoByOpenBox(last_.kind, last_.count)); }
    void retrycallback() {
        if (bagRoom(0)) openBoxes(last_.kind, last_.count);
    }

    // A repeat takes its kind and count from here, so show() must have filled it before the button
    // is of use.
    STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE last_;
    BIND(Node, single, many, one, ten1, ten2, NodeEffect, NodeSpineTitle)
    BIND(Label, MoneyNum, retryyuanbao)
};
SCREEN(Activity_kaixiangzi_effect)

void GameMainScene::enterKaixiangziEffect(const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE& reply) {
    if (auto* s = pop<Activity_kaixiangzi_effect>(1, 72)) {
        s->show(reply);
        s->setVisible(true);
        Sound::playSound("Sound/Chest.ogg");
    }
}

void Activity_kaixiangzi_effect::show(const STRUCT_NCS_ROLE_OPEN_BOX_RESPONSE& r) {
    constexpr int openingBox = 305;
    constexpr const char* bursts[] = {"fengxiang", "leixiang", "huoxiang"};
    // Stored before showPrice() runs below, which reads it.
    last_ = r;
    stage::skipSecondTap();    // "Again" stays where it is
    const bool alone = r.count == 1;
    single->setVisible(alone);
    many->setVisible(!alone);
    // The rewards are split between ten1 and ten2: ten of them give five and five, and with eleven
    // the second node gets the sixth.
    const auto half = r.rewards.begin() + long(r.rewards.size() / 2);
    // All three nodes are filled on each reply, and those not in use get an empty list: ten1 and
    // ten2 for a single box, one for several.
    fillNode(*one, alone ? r.rewards : std::vector<RewardItem>());
    fillNode(*ten1, alone ? std::vector<RewardItem>() : std::vector(r.rewards.begin(), half));
    fillNode(*ten2, alone ? std::vector<RewardItem>() : std::vector(half, r.rewards.end()));
    MoneyNum->setString("%d", r.money);
    showPrice();

    if (auto* player = stage::timelineOf(this)) player->run(alone ? "onetime" : "tentime");
    // The kind is clamped to 1 to 3 before it picks a name, so the index stays inside bursts: a
    // kind of 0 would play fengxiang, and a kind of 9 huoxiang.
    playOnceIn(*NodeEffect, openingBox, bursts[std::clamp(r.kind, 1, kinds) - 1]);
    playTitleIn(*NodeSpineTitle, "getltem");
}
