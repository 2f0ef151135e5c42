// What the player has just received, in rows of four. The things appear with a flash, and when he goes on they fly to where such
// things are counted.
#include "Classes/GameMain/kit/Gifts/newLevel.h"

#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "stage/Skeleton.h"

// Works through a queue of rewards page by page. setData() starts the queue, showItem() moves up
// to 16 of them into cells, and OKClick() either brings the next page or, with the queue empty,
// calls leave(). Callbacks in closed wait for that last step, not for the end of each page.
class BagGiftOpenInfo : public Screen<BagGiftOpenInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::OKClick, "OK"); }
    void setData(const std::vector<RewardItem>&, int animation, bool mark);
    void add(const std::vector<RewardItem>&);    // what comes meanwhile follows on pages of its own

    std::vector<Callback<>> closed;
    bool painting = true;    // of a rare hero, afterwards

private:
    // Measured once, before stretchFor() changes the frame, which later works from this height.
    void loaded() override { height_ = frame->getContentSize().height; }
    void touchLayer() override;
    void OKClick();
    void showItem();
    void stretchFor(int rows);
    void showTitle();
    void reveal();
    void leave();

    std::vector<RewardItem> rewards_;    // still to come
    std::vector<Ref<BagGiftOpenInfoCCB>> cells_;
    int animation_ = 0, hero_ = 0;
    float height_ = 0;    // of the frame around one row
    BIND(NineSlice, frame)
    BIND(Node, ScrollView, NodeSpineTitle, NodeDuang, head, foot)
};
SCREEN(BagGiftOpenInfo)

// What has no picture is told in words.
static void tell(const std::vector<RewardItem>& rewards) {
    // Gathers all the rewards into a single text, so that one message pops up instead of several
    // over each other. A reward without a name adds nothing, and if no text results nothing pops
    // up.
    std::string text;
    for (const RewardItem& reward : rewards) {
        if (reward.kind == DropKind::Stamina) text += textOf("USE_TILI_ITEM", reward.count);
        else if (reward.kind == DropKind::Endurance) text += textOf("USE_NAILI_ITEM", reward.count);
        else if (const std::string name = generateStrFromRewardItem(reward); !name.empty()) text += name + '\n';
    }
    if (!text.empty()) StringManager::PopString(text);
}

void GameMainScene::enterGiftBagPrompt(const std::vector<RewardItem>& rewards, int animation, int mark) {
    // A single reward that can be drawn is enough for the prompt; those that can't are then left
    // out by add() and not told in words.
    if (std::ranges::none_of(rewards, BagGiftOpenInfoCCB::isValidData)) return tell(rewards);
    // While the prompt is open the rewards only join its queue. Its title and mark stay those of
    // the first call.
    if (auto* s = shownScreen<BagGiftOpenInfo>()) return s->add(rewards);
    if (auto* s = pop<BagGiftOpenInfo>(2, 1000)) {
        // Drops what may be left from an earlier showing. A callback for this one must therefore
        // be set after this call, through setGiftBagCallBack().
        s->closed.clear();
        s->setVisible(true);
        s->setData(rewards, animation, mark);
    }
}

void GameMainScene::setGiftBagCallBack(const Callback<>& closed) {
    // Each callback is added to the others, so several callers can wait for the same prompt.
    if (auto* s = shownScreen<BagGiftOpenInfo>()) s->closed.push_back(closed);
    else closed();    // there was nothing to show
}

void GameMainScene::skipGiftBagPainting() {
    if (auto* s = shownScreen<BagGiftOpenInfo>()) s->painting = false;
}

// ---- A page

void BagGiftOpenInfo::setData(const std::vector<RewardItem>& rewards, int animation, bool mark) {
    rewards_.clear();
    add(rewards);
    animation_ = animation;
    // Reset here and not in showItem(), so a rare hero on the first page is still remembered when
    // the last page closes.
    hero_ = 0;
    painting = true;
    NodeDuang->setVisible(mark);
    setOperatorState();
    showItem();
}

void BagGiftOpenInfo::add(const std::vector<RewardItem>& rewards) {
    // Only drawable rewards enter the queue, so showItem() needn't test them and an empty queue
    // really means the end.
    std::ranges::copy_if(rewards, std::back_inserter(rewards_), BagGiftOpenInfoCCB::isValidData);
}

void BagGiftOpenInfo::showItem() {
    ScrollView->removeAllChildren();
    cells_.clear();
    constexpr int columns = 4, mostRows = 4;
    // Division rounds up: 6 rewards make (6 + 3) / 4 = 2 rows. Of 20 rewards 16 are shown in 4
    // rows, and 4 stay for the next page.
    const int count = std::min(int(rewards_.size()), columns * mostRows), rows = (count + columns - 1) / columns;
    for (int i = 0; i < count; ++i) {
        const RewardItem& reward = rewards_[size_t(i)];
        auto* cell = BagGiftOpenInfoCCB::getOneInstance();
        cell->setData(reward, false);
        cell->setBonusType(reward.bonusType, reward.bonusId);
        cell->addEffectSpineAndSetVisible();
        const stage::Size size = cell->getContentSize();
        // The last row may be shorter and is centred by its own length. With 6 rewards the first
        // row stands at x of -2, -1, 0 and 1 widths, the second at -1 and 0; the rows lie at y of
        // 0 and -1 heights.
        const int row = i / columns, inRow = std::min(count - row * columns, columns);
        cell->setPosition(
            {(float(i % columns) - float(inRow) / 2) * size.width, (float(rows) / 2 - float(row + 1)) * size.height});
        ScrollView->addChild(cell);
        cells_.emplace_back(cell);
        // If several heroes have a rarity above 2, the last one shown is the one whose painting
        // follows.
        if (const HeroTableData* hero = HeroTableData::getById(reward.id); hero && hero->rarity > 2) hero_ = reward.id;
    }
    // Only now, after the loop has read them. What add() brings later is appended behind the rest.
    rewards_.erase(rewards_.begin(), rewards_.begin() + count);
    stretchFor(rows);

    showTitle();
    // Ends the sequence of an earlier page, which would otherwise reveal the new cells too soon.
    NodeSpineTitle->stopAllActions();
    // The cells flash after 0.6 s, and setCheeckState() follows at 0.8 s.
    NodeSpineTitle->runAction(
        Sequence::create({DelayTime::create(0.6f), CallFunc::create(this, &BagGiftOpenInfo::reveal), DelayTime::create(0.2f),
                          CallFunc::create(this, &BagGiftOpenInfo::setCheeckState)}));
}

void BagGiftOpenInfo::stretchFor(int rows) {
    // The growth is split evenly: with 3 rows of cells 150 high, more is 300, the head rises by
    // 150 and the foot sinks by 150. One row gives 0 and the original frame.
    const float more = cells_.empty() ? 0 : float(rows - 1) * cells_.front()->getContentSize().height;
    // Adds to the original height, not to the present one, or the frame would grow with each page.
    frame->setContentSize({frame->getContentSize().width, height_ + more});
    head->setPositionY(more / 2);
    foot->setPositionY(-more / 2);
}

void BagGiftOpenInfo::showTitle() {
    static constexpr const char* names[] = {"getltem", "uicompose", "chenggongtongguan"};
    Sound::playSound("Sound/Chest.ogg");
    NodeSpineTitle->removeAllChildren();
    // A number outside 0 to 2 gives a page without a title; the sound has been played by then all
    // the same.
    const bool known = animation_ >= 0 && animation_ < int(std::size(names));
    stage::SkeletonNode* title = known ? SpineMaker::createSpine(318, SpineMaker::Idle::None) : nullptr;
    if (!title) return;
    // Each title has two animations, such as getltem, which plays once, and getltem1, which then
    // repeats.
    const std::string name = names[animation_], then = name + "1";
    title->setMix(name, then, 0.02f);
    title->setAnimation(0, name, false);
    title->addAnimation(0, then, true);
    NodeSpineTitle->addChild(title);
}

void BagGiftOpenInfo::reveal() {
    for (const auto& cell : cells_) cell->playSpineAnimation();
}

// ---- And on

void BagGiftOpenInfo::touchLayer() {
    // A touch beside the button counts as OK, but only when the screen isn't locked.
    if (!isLocked()) OKClick();
}

void BagGiftOpenInfo::OKClick() {
    // Whoever goes on early mustn't see the cells flash after their things have flown off.
    NodeSpineTitle->stopAllActions();
    // Must come before showItem() clears the cells, since both the reward and the starting point
    // are read from them.
    for (const auto& cell : cells_) mainScene().flyAnimation_RewardItem(cell->reward(), cell->getIconPos());
    setOperatorState();
    if (rewards_.empty()) return leave();
    stopAllActions();
    // Hides the page without closing it. The wait of 0.8 s is as long as the flight of the icons;
    // then the scale jumps back to 1 and the next page is built.
    setScale(0);
    runAction(
        Sequence::create({DelayTime::create(0.8f), ScaleTo::create(0, 1), CallFunc::create(this, &BagGiftOpenInfo::showItem)}));
}

void BagGiftOpenInfo::leave() {
    dismiss();
    const int hero = painting ? hero_ : 0;    // what follows may fill this very prompt again
    // The list is emptied before the first callback runs, so one that registers another doesn't
    // change the vector being walked through. The new one waits for the next closing.
    for (const Callback<>& each : std::exchange(closed, {})) each();
    GameMainScene& scene = mainScene();
    // Asked after the callbacks, so the page that counts is the one they have led to.
    if (hero > 0 && scene.m_nLayerState != Page::HeroUpAll) scene.enterPaintLayer(hero, false, false);
    calls::enableChapterGuide();
    celebrateNewLevel();
}
