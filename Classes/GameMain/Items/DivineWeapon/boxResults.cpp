// What divine boxes held, as a show: the box bursts open, each weapon that belongs to a hero is presented, and then the cards
// turn.
#include "Classes/GameMain/Items/DivineWeapon/boxes.h"
#include "Classes/GameMain/kit/Gifts/HeroShowcase.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/reward.h"
#include "stage/SecondTap.h"

using weaponBox::ten;

// ================================================================ A weapon is presented

class WeaponGet : public Screen<WeaponGet, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OnCloseBtnClick", &Self::touchLayer, "close_btn"); }
    // closed is called once, after the dialog has been closed by a tap. BoxResult uses it to go on
    // to the next weapon.
    void showLayer(int weaponId, const Callback<>& closed);

private:
    void touchLayer() override;

    Callback<> closed_;
    BIND(Node, NodeSpineTitle, NodeSpine_effect, baowu_img)
    BIND(Label, weapon_name, weapon_info)
};
SCREEN(WeaponGet)

void GameMainScene::enterWeaponGet(int weaponId, const Callback<>& closed) {
    // If the dialog can't open, closed is called at once, so that a chain of presentations goes on
    // instead of stopping here.
    if (auto* s = pop<WeaponGet>(2)) {
        s->showLayer(weaponId, closed);
        s->setVisible(true);
    } else closed();
}

void WeaponGet::showLayer(int weaponId, const Callback<>& closed) {
    constexpr int light = 9;
    closed_ = closed;
    if (const ShenBingTableData* row = ShenBingTableData::getById(weaponId)) {
        weapon_name->setString(row->name);
        loopIn(*NodeSpine_effect, light);
        loopIn(*baowu_img, row->animation);
        if (const ItemTableData* item = ItemTableData::getById(weaponId)) weapon_info->setString(item->description);
    }
    // Clears the title of an earlier weapon, along with one still waiting for its delay, before a
    // new one is scheduled.
    NodeSpineTitle->stopAllActions();
    NodeSpineTitle->removeAllChildren();
    NodeSpineTitle->runAction(Sequence::create({DelayTime::create(0.3f), CallFunc::create(NodeSpineTitle.get(), playGainTitle)}));
}

void WeaponGet::touchLayer() {
    PopLayerInterface::touchLayer();
    // The exchange empties closed_ before the call. If it were emptied afterwards, it would wipe
    // out the callback that a newly presented weapon has just stored.
    std::exchange(closed_, {})();    // last: it may present the next weapon
}

// ================================================================ Both results

namespace {

// A showcase that another dialog has replaced never calls back. The tap that was meant for it arrives here.
class BoxResult : public PopLayerInterface, public ScreenCore {
protected:
    void loaded() override {
        m_bPopAction = false;
        setOperatorState();
    }
    void onClose() override { stage::skipSecondTap(); }    // "Back" lies on the smithy's "Open one"
    void begin(int boxes, const std::vector<RewardItem>&);
    // Called when the box bursts, before any weapon is presented. allPresented() follows after the
    // last one, or straight away if there is none.
    virtual void boxOpened() {}
    virtual void allPresented() = 0;
    void showTitle() { playGainTitle(NodeSpineTitle.get()); }
    void showCost() { lblCost->setString("%d", weaponBox::priceNow(boxes_).embers); }

    BIND(Node, NodeBg, NodeBtn, SpineNode, NodeSpineTitle)
    BIND(Label, lblCost)

private:
    void burstOpen() {
        boxOpened();
        presentNext();
    }
    void presentNext();
    // Matters only during the presentations. While the box is still opening, or once all is shown,
    // a tap here does nothing.
    void touchLayer() override {
        if (presenting_) presentNext();
    }

    int boxes_ = 1;
    std::vector<int> toPresent_;
    // True from the moment a weapon is presented until the list is found empty.
    bool presenting_ = false;
};

// Starts the show from the beginning, also on a screen already in use: it hides the results, plays
// the opening and gathers the weapons to present. The subclass fills its cards before calling
// this.
void BoxResult::begin(int boxes, const std::vector<RewardItem>& rewards) {
    constexpr int openingBox = 305;
    NodeBg->setVisible(false);
    NodeBtn->setVisible(false);
    NodeSpineTitle->removeAllChildren();
    // Has to be set before showCost(), which works out the price for this number of boxes.
    boxes_ = boxes;
    showCost();
    playOnceIn(*SpineNode, openingBox, "huoxiang");

    presenting_ = false;
    toPresent_.clear();
    // Keeps the order of the rewards but takes each bound weapon once: A, B, A presents A and then
    // B.
    for (const RewardItem& reward : rewards)
        if (weapons::isBound(reward.id) && !std::ranges::count(toPresent_, reward.id)) toPresent_.push_back(reward.id);
    // Removes a burst still pending from an earlier opening, which would otherwise come too soon
    // for this one.
    stopAllActions();
    const float opening = boxes == ten ? 0.8f : 1;
    runAction(Sequence::create({DelayTime::create(opening), CallFunc::create(this, &BoxResult::burstOpen)}));
}

// Takes one weapon from the front of the list and hands itself over as the callback, so each
// closing leads to the next weapon until the list is empty.
void BoxResult::presentNext() {
    presenting_ = !toPresent_.empty();
    if (!presenting_) return allPresented();
    const int weapon = toPresent_.front();
    // Must happen before the call below, which may call back at once if the dialog can't open. The
    // same weapon would otherwise be presented again without end.
    toPresent_.erase(toPresent_.begin());
    mainScene().enterWeaponGet(weapon, {this, &BoxResult::presentNext});
}

// False for something unknown.
bool showCard(const RewardItem& reward, Sprite& icon, Label& name, Label& count) {
    const ItemTableData* item = ItemTableData::getById(reward.id);
    // Leaves before touching the sprite or the labels, so the caller can use the same card for
    // another reward.
    if (!item) return false;
    initItemIconWithID(icon, item->id);
    name.setString(item->name);
    name.setColor(getItemColorByQuality(item->quality));
    count.setString("x%d", reward.count);
    return true;
}

}    // namespace

// ================================================================ One box

class EquipRecycle_SW1 : public Screen<EquipRecycle_SW1, BoxResult> {
public:
    static void describe(Spec& s) { s.click("continueC", &Self::continueC).click("comeBackC", &Self::dismiss, "comeBack"); }
    void setData(const std::vector<RewardItem>&);

private:
    void boxOpened() override;
    void allPresented() override;
    void continueC() {
        // The bag is checked first, and without room no box is opened.
        if (bagRoom(1)) openWeaponBoxes(1);
    }

    // Whether the card could be filled. It stays hidden for an empty list or an unknown reward.
    bool known_ = false;
    BIND(Node, NodeHero)
    BIND(Sprite, SWIcon)
    BIND(Label, SWName, SWNum)
};
SCREEN(EquipRecycle_SW1)

void GameMainScene::enterEquipRecycle_SW1(const std::vector<RewardItem>& rewards) {
    if (auto* s = pop<EquipRecycle_SW1>(1)) {
        s->setData(rewards);
        s->setVisible(true);
    }
}

void EquipRecycle_SW1::setData(const std::vector<RewardItem>& rewards) {
    NodeHero->setVisible(false);
    // The test for an empty list must come first, as front() is not allowed on one. Only the first
    // reward gets a card.
    known_ = !rewards.empty() && showCard(rewards.front(), *SWIcon, *SWName, *SWNum);
    begin(1, rewards);
}

// The single card appears as soon as the box bursts, behind any presentation. With ten boxes the
// cards wait until all weapons have been presented.
void EquipRecycle_SW1::boxOpened() {
    NodeHero->setVisible(known_);
    NodeBg->setVisible(true);
}

// The buttons come last, so another box can't be opened from here while weapons are still being
// presented.
void EquipRecycle_SW1::allPresented() {
    stage::skipSecondTap();
    NodeBtn->setVisible(true);
    showTitle();
}

// ================================================================ Ten boxes

class EquipRecycle_SW10 : public Screen<EquipRecycle_SW10, BoxResult> {
public:
    static void describe(Spec& s) {
        // Listening to eventChanged keeps the price up to date while the screen is open.
        s.click("TenAgain", &Self::TenAgain).click("OK", &Self::dismiss).hear(eventChanged, &Self::showCost);
    }
    void setData(const std::vector<RewardItem>&);

private:
    void allPresented() override;
    void turnNext();
    void TenAgain() { openWeaponBoxes(ten); }

    // filled_ counts the cards that hold a reward, and turned_ those already visible. turned_
    // never passes filled_, which never passes ten.
    int turned_ = 0, filled_ = 0;
    BoundList<Node> cards_{*this, "node%d", 1, ten};
    BoundList<Sprite> icons_{*this, "hero%d", 1, ten};
    BoundList<Label> names_{*this, "name%d", 1, ten}, counts_{*this, "HeroNum%d", 1, ten};
};
SCREEN(EquipRecycle_SW10)

void GameMainScene::enterEquipRecycle_SW10(const std::vector<RewardItem>& rewards) {
    if (auto* s = pop<EquipRecycle_SW10>(1)) {
        s->setData(rewards);
        s->setVisible(true);
    }
}

void EquipRecycle_SW10::setData(const std::vector<RewardItem>& rewards) {
    // An earlier turning may still be running. It would show cards while the new boxes are
    // opening.
    stop(&Self::turnNext);
    for (const auto& card : cards_) card->setVisible(false);
    filled_ = 0;
    // An unknown reward takes no card: if the second of ten is unknown, the third moves into its
    // place and filled_ ends at 9. The limit protects the lists, which have ten places.
    for (const RewardItem& reward : rewards)
        if (filled_ < ten && showCard(reward, *icons_[filled_], *names_[filled_], *counts_[filled_])) ++filled_;
    begin(ten, rewards);
}

void EquipRecycle_SW10::allPresented() {
    showTitle();
    NodeBg->setVisible(true);
    turned_ = 0;
    // Shows a card every tenth of a second, starting from the first, until turnNext() stops
    // itself.
    every(0.1f, &Self::turnNext);
}

// Each tick shows one card. The tick after the last one stops the timer and brings the buttons, so
// ten cards take eleven ticks, and with no cards the first tick does it.
void EquipRecycle_SW10::turnNext() {
    if (turned_ < filled_) {
        cards_[turned_++]->setVisible(true);
        return;
    }
    stop(&Self::turnNext);
    stage::skipSecondTap();
    NodeBtn->setVisible(true);
}
