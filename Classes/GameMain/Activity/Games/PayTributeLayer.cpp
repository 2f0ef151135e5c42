// The tribute: a lady of the court wants two goods, and pays for them. A tap on a good leads to the gate that drops it.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/Dialogs/CommNPCBubble.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/TributeRules.h"
#include "Classes/public/names/Module.h"
#include "protocol/MessageId.h"
#include "protocol/reward.h"

// The one store of the tribute: the page draws from it, and the offer sends its times and goods
// back.
static STRUCT_NCS_CHAOGONG_INFO& wanted() { return role<RoleGameEvents>().tribute; }

// Shared by the offer and by both ways of asking for other goods, so all three are sent under the
// same terms.
static constexpr Ask change{.wait = true, .once = true};

// Draws the tribute kept in wanted() and turns taps into requests. An answer with a whole tribute
// redraws the page, while those for an offer and a refresh carry no data and only show the prize
// or a toast. The page also redraws when a role value changes.
class PayTributeLayer : public Screen<PayTributeLayer> {
public:
    static void describe(Spec& s) {
        s.click("Back", &Self::leave)
            .click("jingong_click", &Self::offer)
            .click("shuaxin_click", &Self::askForOthers)
            .click("ItemClick", &Self::findFirst)
            .click("Item2Click", &Self::findSecond)
            .click("rewardItemClick", &Self::explainReward)
            .click("PreviewBtnClick", &Self::openPreview)
            .reply(&Self::told)
            .reply(&Self::offered, MessageId::TributeOffered)
            .reply(&Self::changed, MessageId::TributeRefreshed)
            .hear(roleValueChanged, &Self::setData);
    }
    void setData();

private:
    struct Good {
        Bound<Sprite> icon;
        Bound<Label> name, number;
        void show(int good, int count);
    };

    void loaded() override;
    void leave() { mainScene().enterMainPage(); }
    void offer();
    void askForOthers();
    void findFirst() { mainScene().enterPayTributeLayerDetails(wanted().good1); }
    void findSecond() { mainScene().enterPayTributeLayerDetails(wanted().good2); }
    void explainReward();
    void openPreview() { mainScene().enterCommRewardLayer(wanted().good1); }
    // Ignores the answer it is given and redraws from wanted(), so the row in stored must have
    // written the tribute there first.
    void told(const STRUCT_NCS_CHAOGONG_INFO&) { setData(); }
    // The prize is worked out from wanted() at this moment, so this must run before the next
    // tribute is stored, or the prompt would show the prize of that one.
    void offered(const None&) { mainScene().enterGiftBagPrompt({tribute::rewardFor(wanted())}); }
    void changed(const None&) { toast("CHAOGONG_REFRESH_GONGPIN_SUCCESS"); }

    BIND(Node, ShowGirl)
    BIND(CommNPCBubble, NpcWords)
    Good first_{{*this, "Img01"}, {*this, "Name01"}, {*this, "Number01"}};
    Good second_{{*this, "Img02"}, {*this, "Name02"}, {*this, "Number02"}};
    BIND(Sprite, RewardImg)
    BIND(Label, RewardNumeber, Number03, needyinbi)
    BoundList<Node> xingxing{*this, "xingxing%d", 1, 3};
};
SCREEN(PayTributeLayer)

static void told(const STRUCT_NCS_CHAOGONG_INFO& r) { wanted() = r; }
static const ModelRows stored{told};

void GameMainScene::enterPayTributeLayer() {
    // A times of -1 keeps the page shut even when the server allows the module.
    if (!serverAllows(Module::Tribute) || wanted().times == -1) return;
    if (auto* s = page<PayTributeLayer>()) {
        s->setData();
        uncover(*s, Page::Tribute);
    }
}

void PayTributeLayer::loaded() {
    constexpr int lady = 50308, herWords = 4;
    loopIn(*ShowGirl, lady);
    NpcWords->setBubbleData(herWords, true);
}

// ---- How it draws itself

void PayTributeLayer::Good::show(int good, int count) {
    // Goes from the good to its row and from there to the item. If either row is missing, the old
    // picture and texts stay. The number is held against wanted: 3 held and 5 wanted reads 3/5.
    const GongPinTableData* row = GongPinTableData::getById(good);
    const ItemTableData* item = row ? ItemTableData::getById(row->itemId) : nullptr;
    if (!item) return;
    initItemIconWithID(*icon, item->id);
    name->setString(item->name);
    number->setString("%d/%d", Role::self()->GetItemCountByItemId(item->id), count);
}

void PayTributeLayer::setData() {
    constexpr int token = 806;
    // Stands before the early return, so the tribute counts as seen even when there is no prize to
    // draw.
    role<RoleScreens>().seen.tribute = true;
    const RewardItem reward = tribute::rewardFor(wanted());
    // Without a prize nothing below is drawn, so the goods, numbers and stars keep what they
    // showed before.
    if (reward.count == 0) return;
    if (const int item = itemShownFor(reward)) initItemIconWithID(*RewardImg, item);
    RewardNumeber->setString("%d", reward.count);
    first_.show(wanted().good1, wanted().count1);
    second_.show(wanted().good2, wanted().count2);
    // Counts down: with 5 offers a day and 2 made it reads 3/5. The limit is widened to 64 bits
    // before the subtraction.
    Number03->setString("%d/%d", int64_t{tribute::offersPerDay()} - wanted().times, tribute::offersPerDay());
    // The same item number stands in askForOthers; the two must change together, or the page would
    // count one item and the tap would check another.
    needyinbi->setString("%d/%d", Role::self()->GetItemCountByItemId(token), 1);
    const int stars = tribute::starsOf(wanted());
    // The list starts at xingxing1 for index 0, so 2 stars show xingxing1 and xingxing2 and hide
    // xingxing3.
    for (int i = 0; i < xingxing.size(); ++i) xingxing[i]->setVisible(i < stars);
    showIntroductionOnce("PayTributeLayerIntrPic", "newHandUI/instruction/intrPic_weituo1.png");
}

// ---- Taps

static bool isAnyLeftToday() {
    // Tells the player itself when the day's offers are used up, so callers just return.
    const bool left = wanted().times < tribute::offersPerDay();
    if (!left) toast("CHAOGONG_MAX_TODAY");
    return left;
}

void PayTributeLayer::offer() {
    // The day's limit is asked before the goods, so a player who has both against him reads only
    // about the limit.
    if (!isAnyLeftToday()) return;
    if (!tribute::canOffer()) return toast("CHAOGONG_ITEM_NOT_ENOUGH");
    if (bagRoom(1)) request(STRUCT_NCS_CHAOGONG_JINGONG{wanted().times, wanted().good1, wanted().good2}, change);
    Sound::playSound("Sound/paytirbute.ogg");
}

void PayTributeLayer::askForOthers() {
    constexpr int token = 806;
    if (!isAnyLeftToday()) return;
    // With a token in the bag the request goes out at once. Without one the pop-up offers the same
    // request for ingots.
    if (holdsItems(token, 1)) request(STRUCT_NCS_CHAOGONG_REFRESH_GONGPIN{}, change);
    else mainScene().enterPayTributeTips();
}

void PayTributeLayer::explainReward() {
    if (const int item = itemShownFor(tribute::rewardFor(wanted()))) mainScene().enterItemInfoSecondPop(item);
}

// ---- Other goods for ingots

class PayTributeTips : public Screen<PayTributeTips, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("acceptBtnSelector", &Self::accept, "accept")
            .click("cancelBtnSelector", &Self::dismiss, "cancel")
            .click("closeBtnSelector", &Self::dismiss, "close");
    }
    // Takes the first price of the row and keeps it in cost_, so accept checks for the very sum
    // that the label shows. The row is tested for prices first, because front() on an empty list
    // is undefined.
    void show() {
        constexpr int otherGoods = 206;
        const MallTableData* row = MallTableData::getById(otherGoods);
        if (!row || row->prices.empty()) return;
        cost_ = row->prices.front();
        lblCost->setString("%d", cost_);
    }

private:
    void loaded() override { setOperatorState(); }
    void accept() {
        // A player who is short of ingots sends nothing and keeps the pop-up open. The request is
        // the one a token sends, and it does not say how it is paid.
        if (!holds(RV_YUANBAO, cost_)) return;
        request(STRUCT_NCS_CHAOGONG_REFRESH_GONGPIN{}, change);
        dismiss();
    }

    int cost_ = 0;
    BIND(Label, lblCost)
};
SCREEN(PayTributeTips)

void GameMainScene::enterPayTributeTips() {
    if (auto* s = pop<PayTributeTips>(1)) {
        s->show();
        s->setVisible(true);
    }
}
