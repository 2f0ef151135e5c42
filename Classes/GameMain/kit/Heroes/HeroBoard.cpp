/*
 * Turns a touch into a swap of two places. The start of a touch finds the place and makes a
 * picture of its hero, moves carry the picture along, and the end compares the place beneath with
 * the first one. What follows is up to the virtual swapPlaces(): HeroBoard asks the server and
 * redraws on its reply, HeroOrderBoard changes order_ and redraws at once. Places count from 1,
 * cells and order_ from 0.
 */
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "base/Machine.h"
#include "protocol/hero.h"

void HeroBoard::describe(Spec& s) { s.reply(&HeroBoard::swapped); }

void HeroBoard::loaded() {
    setOperatorState();
    setTouchSwallow(false);    // what lies beneath a hero hears the touch, too
    setTouchEnabled(true);
}

// ---- The hero under the finger

static Sprite* makeDragPicture(int heroId) {
    Sprite* picture = Sprite::create();
    initItemIconWithID(*picture, heroId, {.awakening = 1});
    if (Sprite* job = Sprite::create(HeroJobManager::getHeroJobIcon(heroId))) {
        job->setPosition(17, 74);
        job->setScale(0.7f);
        picture->addChild(job, 1);
    }
    showRarityEffect(*picture, heroId);
    return picture;
}

int HeroBoard::placeAt(Point world) const {
    // A hidden cell may still have the index of the hero it showed last, so an index alone doesn't
    // make it a place.
    for (const Slot<PVPHeroContrastListItem>& cell : own)
        if (cell->isVisible() && cell->index() > 0 && cell->isUnder(world)) return cell->index();
    return 0;
}

// Place 0 would reach before the first cell, so callers must rule it out. An heir with more than
// these eight places has to override this together with placeAt().
int HeroBoard::heroAt(int place) const { return own[place - 1]->heroId(); }

bool HeroBoard::ccTouchBegan(stage::Touch& touch) {
    // While one hero is being dragged, a second finger can't pick up another.
    const int place = isShown() && !dragged_ ? placeAt(touch.location) : 0, hero = place ? heroAt(place) : 0;
    if (!hero) return false;
    draggedPlace_ = place;
    dragged_ = makeDragPicture(hero);
    addChild(dragged_.get());
    // Puts the picture under the finger at once, not only with the first move.
    ccTouchMoved(touch);
    return true;
}

void HeroBoard::ccTouchMoved(stage::Touch& touch) {
    if (dragged_) dragged_->setPosition(convertToNodeSpace(touch.location));
}

void HeroBoard::ccTouchEnded(stage::Touch& touch) {
    const int place = placeAt(touch.location);
    // A hero let go over his own place causes neither call.
    if (place == 0) putAside(draggedPlace_);
    else if (place != draggedPlace_) swapPlaces(draggedPlace_, place);
    endDrag();
}

void HeroBoard::endDrag() {
    // dragged_ is emptied first, and the local reference keeps the picture alive until it is
    // removed. A cancelled touch comes here directly, so it swaps nothing.
    if (const Ref<Sprite> picture = std::exchange(dragged_, {}).get()) picture->removeFromParent();
}

// ---- What a swap changes

void HeroBoard::swapPlaces(int first, int second) {
    request(STRUCT_NC_ROLE_HERO_SWAP_FIGHTPOS_REQUEST{uint8_t(first), uint8_t(second)},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_HERO_SWAP_FIGHTPOS Error!"});
}

void HeroOrderBoard::swapPlaces(int first, int second) {
    if (size_t(std::max(first, second)) > order_.size()) return;    // the server may keep an order of another length
    std::swap(order_[size_t(first) - 1], order_[size_t(second) - 1]);
    updateSelf();
}

void HeroOrderBoard::updateSelf() {
    // Each cell needs its entry in order_; with another count the cells keep what they show.
    if (order_.size() != size_t(own.size())) return logError("pvp", "CrossMeleeDefindInfo size error");
    const std::vector<int64_t> lineUp = lineUpUuids();
    const std::vector<PVP_LIST_INFO_HERO_INFO> heroes = Role::self()->getPvpListInfo(false).heroes;
    for (int i = 0; i < own.size(); ++i) {
        // The position in the line-up picks the entry in heroes, so both lists must have the same
        // order. With line-up A, B, C and C first in order_, the first cell gets heroes[2] and
        // index 1. A uuid that isn't found gives the line-up's size.
        const auto place = size_t(std::ranges::find(lineUp, order_[size_t(i)]) - lineUp.begin());
        own[i]->setVisible(place < heroes.size());    // he may have left the line-up
        if (place < heroes.size()) own[i]->setData(heroes[place], i + 1);
    }
}

std::vector<int64_t> lineUpUuids() {
    std::vector<int64_t> uuids;
    for (const Hero* hero : Role::self()->getChosedHeroArray()) uuids.push_back(hero->info.uuid);
    return uuids;
}
