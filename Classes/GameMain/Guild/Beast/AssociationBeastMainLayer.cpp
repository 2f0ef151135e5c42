// Where members make offerings to the beasts of their guild: one beast at a time, and below it the boxes that the day's offerings
// open.
#include "Classes/GameMain/Guild/Beast/AssociationBeastRewardBox.h"
#include "Classes/GameMain/Guild/Beast/beasts.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuildBeast.h"
#include "Classes/GameMain/kit/Dialogs/AssociationBeastTalk.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/Timelines.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/Machine.h"

namespace {

// These values are handed to NCFamilySSFeed as numbers, 0 for paid and 1 for free, so their order
// has to stay.
enum Offering { Paid, Free };

}    // namespace

// A star that the beast has reached shows its emblem.
class AssociationBeastShenwei : public Screen<AssociationBeastShenwei> {
public:
    // Called with noBeast for a star not reached yet, which leaves it without an emblem.
    void setData(int type) { emblems.show(type); }

private:
    OneOfBeasts emblems{*this};
};
SCREEN(AssociationBeastShenwei)

// What an offering has brought floats up, and is gone.
class AssociationBeastWords : public Screen<AssociationBeastWords> {
public:
    static void describe(Spec& s) { s.timelines("float"); }
    // Makes its own instance and adds it to the given node. The caller keeps nothing, since the
    // words remove themselves when the timeline ends.
    static void showMessage(Node& over, int boxExp, int prestige);

private:
    BIND(BitmapLabel, boxExp, shenweizengjia)
};
SCREEN(AssociationBeastWords)

class AssociationBeastHelp : public Screen<AssociationBeastHelp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
    void setIsChallengeHelp(bool challenge) {
        BeastChallengeHelp->setVisible(challenge);
        BeastHelp->setVisible(!challenge);
    }

private:
    BIND(Node, BeastChallengeHelp, BeastHelp)
};
SCREEN(AssociationBeastHelp)

class AssociationBeastMainLayer : public Screen<AssociationBeastMainLayer> {
public:
    static void describe(Spec& s) {
        // The three buttons share one handler; the last argument is the beast type it receives.
        s.click("chiyanBeastBtn", &Self::choose, {}, 0)
            .click("chaofengBeastBtn", &Self::choose, {}, 1)
            .click("qiongqiBeastBtn", &Self::choose, {}, 2)
            .click("worshipBtn", &Self::worshipBtn)
            .click("silverBtn", &Self::silverBtn, "silver")
            .click("goldBtn", &Self::goldBtn, "gold")
            .click("beastDetailButton", &Self::beastDetailButton)
            .click("helpClick", &Self::helpClick)
            .click("menuCallbackClose", &Self::menuCallbackClose, "backBtn");
    }
    void show(bool fromTheFirst);
    void setSayType(SSTalkType kind) { talk->setType(kind, type_); }

private:
    void loaded() override;
    void showSSByType();
    void showBox();
    void showPray();
    void showWait();

    void choose(int type);
    void worshipBtn() { mainScene().NCAskFamilySSFeedData(type_); }
    void silverBtn() { mainScene().NCFamilySSFeed(type_, Free); }
    void goldBtn();
    void beastDetailButton() { mainScene().enterAssociationBeastDetail(type_); }
    void helpClick() { mainScene().enterAssociationBeaseHelp(false); }
    void menuCallbackClose() { mainScene().enterAssociationLayer(); }

    // Stays at noBeast until the first show, which then picks type 0. Later visits keep the chosen
    // beast unless the caller asks to start from the first.
    int type_ = noBeast;
    Gauge boxBar_;
    OneOfBeasts figures{*this}, names{*this, "NameB", "NameA", "NameC"};
    BIND(AssociationBeastTalk, talk)
    BIND(MenuBiaoQian, biaoqian)
    BIND(MenuItem, silver)
    BIND(Sprite, cdProgressSprite)
    BIND(Node, mianfeigongfengTips)
    BIND(Label, expNum, pvpskilldetail, boxExpNum, sliverTimes, goldTimes, costGold, lastTime)
    BoundList<AssociationBeastShenwei> stars{*this, "xx%d", 1, 12};
    BoundList<AssociationBeastRewardBox> boxes{*this, "Box%02d", 1, 4};
    // Goes with boxes by index: needs[i] is the label for boxes[i], so both lists need the same
    // length.
    BoundList<Label> needs{*this, "RewardNum%02d", 1, 4};
};
SCREEN(AssociationBeastMainLayer)

void GameMainScene::enterAssociationBeastMainLayer(bool fromTheFirst) {
    if (!serverAllows(Module::GuildBeast)) return;
    if (auto* s = page<AssociationBeastMainLayer>()) {
        s->setVisible(true);
        // Draws what the role already holds. If new data comes while the page is shown, showBeasts
        // draws it again.
        s->show(fromTheFirst);
        setCurrentLayerState(Page::GuildBeast);
        showBar(true);
    }
}

void GameMainScene::enterAssociationBeaseHelp(bool challenge) {
    if (auto* s = showLocked<AssociationBeastHelp>(1, 74)) s->setIsChallengeHelp(challenge);
}

void AssociationBeastMainLayer::loaded() {
    figures.addFigures();
    boxBar_ = gauge(*cdProgressSprite, Grow::Right);
    // Hidden until showWait knows whether a free offering can be made now.
    mianfeigongfengTips->setVisible(false);
}

// ---- How it draws itself

static const STRUCT_NS_FAMILY_SS_ASK_DATA& beasts() { return role<RoleGuildBeast>().guildBeast; }

void AssociationBeastMainLayer::show(bool fromTheFirst) {
    // The type is settled before the test for data below, so the tab is right even if the beasts
    // haven't arrived. The later call with false keeps that choice.
    if (fromTheFirst || type_ == noBeast) {
        type_ = 0;
        biaoqian->defaultSelect(type_, false);
    }
    // The code below indexes the beasts by type, so it waits until there is an entry for each.
    if (beasts().beasts.size() < beastTypes) return;
    showSSByType();
    showPray();
}

void AssociationBeastMainLayer::showSSByType() {
    const SSTableData* beast = SSTableData::getById(type_ + 1);
    const SSStarTableData* star = starOf(type_);
    if (!beast || !star) return logError("guild", "beast %d has no row, or no star", type_);
    // The star's id is also the number of stars reached: id 3 gives the first three the beast's
    // emblem and the others noBeast.
    for (int i = 0; i < stars.size(); ++i) stars[i]->setData(i < star->id ? type_ : noBeast);
    // Relies on the callers: both show and choose check the size of the list before they come
    // here.
    expNum->setString("%d", beasts().beasts[size_t(type_)].exp);
    figures.show(type_);
    names.show(type_);
    setSayType(SSTalkType::Idle);
    pvpskilldetail->setString(beast->skillDescriptions.empty() ? ""
                                                               : format(beast->skillDescriptions[0], bonusOf(*beast, *star)));
    showBox();
}

void AssociationBeastMainLayer::showBox() {
    // Ends up as the need of the last box, which is the full length of the bar. With needs of 10,
    // 20, 30 and 40, a boxExp of 25 reads 25/40.
    int last = 0;
    for (int i = 0; i < boxes.size(); ++i) {
        const SSBoxTableData* box = SSBoxTableData::getById(i + 1);
        if (!box) return logError("guild", "the beasts' box %d has no row", i + 1);
        needs[i]->setString("%d", last = box->need);
        // One bit for each box, the lowest for the first: a value of 5 means that boxes 0 and 2
        // are taken.
        const bool taken = beasts().boxesTaken >> i & 1;
        // The need is tested first, so a box not reached yet shows as locked whatever its bit
        // says.
        boxes[i]->setState(type_, i,
                           beasts().boxExp < box->need ? RewardBoxState::Locked
                           : taken                     ? RewardBoxState::Taken
                                                       : RewardBoxState::Claimable);
    }
    boxExpNum->setString("%d/%d", beasts().boxExp, last);
    boxBar_.set(beasts().boxExp, last);
}

void AssociationBeastMainLayer::showPray() {
    const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
    // The number of the next paid offering, which sets its price: with 5 a day and 3 left, two are
    // made and the third comes next. The sum is done in 64 bits to avoid overflow.
    const int64_t next = int64_t(vip ? vip->beastFeedings : 0) - beasts().goldLeft + 1;
    // Looks up a price only if the number survives the cast to int; otherwise the cost shows as 0.
    const SSFeedTableData* price = next == int(next) ? SSFeedTableData::getById(int(next)) : nullptr;
    sliverTimes->setString("%d", beasts().silverLeft);
    goldTimes->setString("%d", beasts().goldLeft);
    costGold->setString("%d", price ? price->cost : 0);
    silver->setEnabled(beasts().silverLeft > 0);
    showWait();
}

// Chooses between three states: a free offering can be made now, one is left but has to wait, or
// none is left. The hint appears in the first alone, the countdown in the second.
void AssociationBeastMainLayer::showWait() {
    constexpr int hour = 3600;
    const int64_t end = role<RoleGuildBeast>().freeOfferingAt;
    const bool some = beasts().silverLeft > 0, waits = some && end > TimeOffSetManager::getServerUTCSecond();
    mianfeigongfengTips->setVisible(some && !waits);
    // The modulo drops whole hours, so 3725 seconds are shown as 125. At the end showWait runs
    // again, finds the time passed and turns on the hint.
    if (waits) return countdown(*lastTime, end, [](int rest) { return minutesText(rest % hour); }, {this, &Self::showWait});
    // A countdown started earlier would go on writing over the dashes.
    stopCountdown(*lastTime);
    lastTime->setString("----");
}

void AssociationBeastWords::showMessage(Node& over, int boxExp, int prestige) {
    auto* words = createInstance();
    over.addChild(words, 100);
    words->boxExp->setString("%d", boxExp);
    words->shenweizengjia->setString("%d", prestige);
    // The words are passed along with the callback, which takes them off their parent once the
    // timeline is done.
    runTimeline(*words, "float", {words, [](Node* done) { done->removeFromParent(); }});
}

// ---- What each tap does

void AssociationBeastMainLayer::choose(int type) {
    // Kept even without data, so that the next show draws the chosen beast. The offerings needn't
    // be redrawn, as their counts are shared by the beasts.
    type_ = type;
    if (beasts().beasts.size() >= beastTypes) showSSByType();
}

void AssociationBeastMainLayer::goldBtn() {
    constexpr int beastOfferings = 7;
    // With paid offerings left the request goes out at once. Otherwise the player is pointed to a
    // VIP level, if getVipLvByType names one above 0, or told by a toast.
    if (beasts().goldLeft > 0) return mainScene().NCFamilySSFeed(type_, Paid);
    if (const int vip = Role::self()->getVipLvByType(beastOfferings); vip > 0) mainScene().enterMall_VIPLow_tip(vip);
    else toast("FAMILY_UOLY_BEAST_SACRIFICE");
}

// ---- What each reply does

static void showBeasts(const STRUCT_NS_FAMILY_SS_ASK_DATA&) {
    // Passing false keeps the beast the player is looking at. If the page isn't shown there is
    // nothing to redraw.
    if (auto* s = shownScreen<AssociationBeastMainLayer>()) s->show(false);
}

static void showOffering(const STRUCT_NS_FAMILY_SS_FEED& r) {
    // A failed offering ends here with its message. The code -2 lies within the range from -3 to
    // -1 but has a text of its own, so keep it in front of that range.
    if (!passed(r.result, {{-2, "FAMILY_NOT_FAMILYER"},
                           {-3, -1, "FAMILY_DATA_ERR"},
                           {-4, "FAMILY_JOIN_TIME_ERR"},
                           {-6, -5, "FAMILY_TIMES_ERR"},
                           {-7, "FAMILY_JINBI_BUZU"},
                           {-8, "FAMILY_BEAST_HAS_ALL_STARS"},
                           otherwise(nullptr)}))
        return;
    auto* s = shownScreen<AssociationBeastMainLayer>();
    if (!s) return;
    // Shows the effect of the offering and leaves the counts alone; those are redrawn by
    // showBeasts when the beasts' data arrives.
    s->setSayType(r.wordsKind != 0 ? SSTalkType::DoubleOffering : SSTalkType::Offering);
    AssociationBeastWords::showMessage(*s, r.boxExp, r.exp);
    // The voice follows the type in the reply and not type_, since the player may have turned to
    // another beast in the meantime.
    if (unsigned(r.type) < beastTypes) Sound::playSound(beastKinds[r.type].voice);
}
static const SceneRows shown{showBeasts, showOffering};
