/*
 * Runs the screen on which things are fed to a target, and leaves to a strategy what is drawn,
 * sent and done with the reply. Taps in the list arrive at addUUID and removeUUID, change the
 * strategy's selection and redraw without a rebuild. The main button sends the selection through
 * doHandler, and the matching reply goes to the strategy before everything is rebuilt. A strategy
 * must be set before taps have any effect; without one the handlers do nothing.
 */
#include "Classes/GameMain/kit/Strengthen/IStrengthLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/names/Page.h"

void IStrengthStrategy::updateUI(bool rebuild) {
    const Item* target = Role::self()->bag.getByUUID(uuid_);
    // A copy, not a pointer, so the old values outlast a change in the bag until the next redraw.
    record_ = target ? target->info : ROLE_ITEM_INFO{};
    if (rebuild) {
        selection.clear();
        screen_.showTarget(target);
    }
    draw(rebuild);
}

SCREEN(IStrengthLayer)

void IStrengthLayer::describe(Spec& s) {
    s.file("HorseStrengthen")
        .click("qianghuaBtn_handler", &Self::feed, "qianghuaBtn")
        .click("yijianlanlv", &Self::addAll, "addAllBtn")
        .click("backClick", &Self::goBack)
        .listens();
}

// ---- How it opens

IStrengthLayer* openStrengthScreen() {
    auto* s = mainScene().page<IStrengthLayer>();
    if (!s) return nullptr;
    s->setVisible(true);
    mainScene().setCurrentLayerState(Page::Strengthen);
    mainScene().showBar(true);
    return s;
}

IStrengthLayer* GameMainScene::getHorseStrength() { return live<IStrengthLayer>(); }

void calls::setStrengthReturn(int state) {
    if (auto* s = mainScene().getHorseStrength()) s->setReturnState(StrengthReturn(state));
}

void IStrengthLayer::loaded() { bar_ = gauge(*expProgressSprite, Grow::Right); }

void IStrengthLayer::embed(float height) {
    // Taken before NodeOutlook moves. With it at 1000 and a height of 400 the cut is 600, and a
    // list 700 high shrinks to 100.
    const float cut = NodeOutlook->getPositionY() - height;
    NodePage->setVisible(false);
    NodePanel->setPosition(0, 0);
    NodeOutlook->setPositionY(height);
    CostNode->setViewSize({CostNode->getViewSize().width, CostNode->getViewSize().height - cut});
    setContentSize({NodePanel->getContentSize().width, height});
}

void IStrengthLayer::setStrategy(std::unique_ptr<IStrengthStrategy> strategy) {
    strategy_ = std::move(strategy);
    // Whatever the former strategy showed is cleared first, since the new one turns on only what
    // it needs.
    NodeStars->setVisible(false);
    showFigures({});
    showStop(Stop::None);
    showItemInList(std::vector<int64_t>());
    if (strategy_) strategy_->updateUI(true);
}

// ---- How it draws itself

void IStrengthLayer::showTarget(const Item* target) {
    // The test for null comes first, as the icon call reads the target. If that call fails, the
    // icon is hidden while the name still shows.
    spTarget->setVisible(target && initItemIconWithID(*spTarget, target->info.itemId, {.awakening = target->info.jueXingLevel}));
    if (target) showNameInQuality(*lblTarget, *target);
    lblTarget->setVisible(target);
}

void IStrengthLayer::showFigures(const std::vector<Figure>& figures) {
    for (int i = 0; i < figure_.size(); ++i) {
        figure_[i]->setVisible(i < std::ssize(figures));
        if (!figure_[i]->isVisible()) continue;
        name_[i]->setString(figures[size_t(i)].name);
        value_[i]->setString(figures[size_t(i)].now);
        preview_[i]->setString(figures[size_t(i)].preview);
    }
}

void IStrengthLayer::showPreview(bool on, bool blinking) {
    for (int i = 0; i < preview_.size(); ++i) {
        showBlinking(*preview_[i], on && blinking);
        preview_[i]->setVisible(on);
        arrow_[i]->setVisible(on);
    }
}

void IStrengthLayer::setStarCount(int level) {
    NodeStars->setVisible(true);
    Role::setStarShowByJXLevelAndStarLevel(level, {&*star_[0], &*star_[1], &*star_[2], &*star_[3], &*star_[4]}, false);
}

void IStrengthLayer::blinkStar(int fromLevel, int toLevel) {
    int fromTier = 0, from = 0, toTier = 0, to = 0;
    getItemStarSpliter(fromLevel, fromTier, from);
    getItemStarSpliter(toLevel, toTier, to);
    // In a new tier the count starts over. From star 2 to 4 within a tier, the stars at index 2
    // and 3 blink; from star 4 to star 2 of another tier, those at 0 and 1 do.
    if (fromTier != toTier) from = 0;
    for (int i = 0; i < star_.size(); ++i) {
        showBlinking(*star_[i], i >= from && i < to);
        star_[i]->setVisible(true);
    }
}

void IStrengthLayer::showExp(int64_t gained, int64_t needed) {
    bar_.set(gained, needed);
    expNum->setString("%d/%d", gained, needed);
}

void IStrengthLayer::showFullBar() {
    bar_.set(1, 1);
    expNum->setString(textOf("MASTER_FLAG_EXP_FULL"));
}

void IStrengthLayer::showStop(Stop stop) {
    // Each stop takes away the list and disables both buttons. Only NeverRises also hides the
    // buttons and the bar; Highest and NeedsStarItems keep them in sight.
    CostNode->setVisible(stop == Stop::None);
    for (MenuItem* button : {&*qianghuaBtn, &*addAllBtn}) {
        button->setEnabled(stop == Stop::None);
        button->setVisible(stop != Stop::NeverRises);
    }
    NodeBar->setVisible(stop != Stop::NeverRises);
    Tip_none->setVisible(stop == Stop::NeverRises);
    Tip_highest->setVisible(stop == Stop::Highest);
    Tip_starItems->setVisible(stop == Stop::NeedsStarItems);
}

void IStrengthLayer::showItemInList(const std::vector<Stack>& offers, ItemOverlayType type) {
    // The limits are set before the list is shown, because the cells read their counts from this
    // selection. The overload for plain uuids sets none.
    if (strategy_) strategy_->selection.limitTo(offers);
    CostNode->show(offers, type);
}

// ---- What each tap does

const Selection& IStrengthLayer::selection() const {
    static const Selection none;
    return strategy_ ? strategy_->selection : none;
}

int IStrengthLayer::addUUID(int64_t uuid, int count, bool tip) {
    const int taken = strategy_ ? strategy_->addUUID(uuid, count, tip) : 0;
    // More than 0 can only come from a strategy, so the pointer needs no second test. The redraw
    // is no rebuild, which would empty the selection.
    if (taken > 0) strategy_->updateUI(false);
    enableGuide();
    return taken;
}

void IStrengthLayer::removeUUID(int64_t uuid, int count) {
    if (!strategy_) return;
    strategy_->selection.remove(uuid, count);
    strategy_->updateUI(false);
}

void IStrengthLayer::feed() { confirmUse(selection().holdsPrecious(), {this, &Self::doHandler}); }

void IStrengthLayer::doHandler() {
    if (strategy_) strategy_->doHandler();
}

void IStrengthLayer::goBack() {
    if (strategy_) strategy_->returnHandler();
}

// ---- What the reply does

bool IStrengthLayer::onMessage(NetworkMsg& msg) {
    // hasRow is true only when a strategy is set, so the lines below may use it unchecked.
    if (!hasRow(uint32_t(msg.id))) return false;
    strategy_->onMessage(msg);
    // After the strategy's turn: this overwrites the record with which the reply is compared, and
    // clears the selection.
    strategy_->updateUI(true);
    return true;
}
