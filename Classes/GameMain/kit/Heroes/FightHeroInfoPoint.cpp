/*
 * Shows heroes on eight cards whose places come from a `CardWheel`. Laying out deals the heroes to
 * the cards, then sets the wheel, then places the cards; a moving finger turns the wheel and
 * places them again, without dealing. `heroes_` runs parallel to the cards by index, but may be
 * shorter or longer than they are, so an index is checked before use. In a battle the `picked`
 * flags of the heroes themselves are shared with the rest of the program.
 */
#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/SettingTables.h"

using enum CREATE_CENTER_POINT_TYPE;

static constexpr float smallCard = 0.84f;

class HeroWheelCard : public Screen<HeroWheelCard> {
public:
    void showHero(const Hero& hero) {
        initHeroIconAndQuiltlyWithID(&*ground, &*head, &*job, hero.info.itemId, hero.info.jueXingLevel);
        head->setVisible(true);
        lock->setVisible(false);
        setEnableRecursiveCascading(this, true);
    }
    void showEmpty(bool locked) {
        // A card is used again for other heroes, so what the last one left on the ground has to
        // go.
        ground->removeAllChildren();
        ground->initWithFile("UI/Icon/iconframe/beiban01.png");
        head->setVisible(false);
        lock->setVisible(locked);
        setEnableRecursiveCascading(this, true);
    }
    void markPlace(int place, bool waits) {
        number->setString("%d", place + 1);
        numberBg->setVisible(true);
        job->setVisible(false);
        redDot->setVisible(waits);
    }
    void markJob() {
        numberBg->setVisible(false);
        job->setVisible(true);
        redDot->setVisible(false);
    }

private:
    void loaded() override {
        ignoreAnchorPointForPosition(false);
        setAnchorPoint({0.5f, 0});
    }

    BIND(Sprite, ground, head, lock, job, numberBg, redDot)
    BIND(Label, number)
};
SCREEN(HeroWheelCard)

SCREEN(FightHeroInfoPoint)

int FightHeroInfoPoint::openPlaces() { return RoleAssist::getHeroCountOpenByPlayerLevel(Role::self()->GetRoleValue(RV_LEVEL)); }

void FightHeroInfoPoint::loaded() {
    // The cards are made once and stay hidden; later layouts only fill them anew.
    for (int i = 0; i < CardWheel::cards; ++i) {
        cards_.push_back(HeroWheelCard::createInstance());
        cards_.back()->setVisible(false);
        NodePoint->addChild(cards_.back().get());
    }
}

FightHeroInfoPoint::~FightHeroInfoPoint() {
    // `dealStrip` leaves marks on heroes that outlive this node, so they are cleared when the
    // strip goes.
    if (type_ != Battle) return;
    for (Hero* hero : Role::self()->getChosedHeroArray()) hero->picked = false;
}

Node* FightHeroInfoPoint::getCard(int index) const {
    return index >= 0 && index < std::ssize(cards_) ? cards_[size_t(index)].get() : nullptr;
}

// ---- Laying out

void FightHeroInfoPoint::setCardPositionAndZOrder(CREATE_CENTER_POINT_TYPE type, int middle) {
    type_ = type;
    if (type == LineUp) {
        dealRing();
        wheel_.layRing(middle);
    } else {
        // The dealing comes first, because the strip's length is the number of heroes dealt.
        dealStrip();
        wheel_.layStrip(middle, int(heroes_.size()));
    }
    placeCards();
}

void FightHeroInfoPoint::dealRing() {
    heroes_ = Role::self()->lineup;
    const int taken = int(heroes_.size()), open = openPlaces();
    for (int place = 0; place < std::ssize(cards_); ++place) {
        HeroWheelCard& card = *cards_[size_t(place)];
        const Hero* hero = place < taken ? heroes_[size_t(place)].get() : nullptr;
        // With 3 heroes and 5 open places, place 3 is empty without a lock, and 4 to 7 are locked.
        // Place 4 is open by level, but place 3 has to be filled before it.
        if (hero) card.showHero(*hero);
        else card.showEmpty(place != taken || place >= open);
        card.markPlace(place, hero && Role::self()->isHeroCardRedPoint(hero->info.uuid));
    }
}

// Those who stand on no tower, the strongest first.
void FightHeroInfoPoint::dealStrip() {
    // A multimap, so that heroes of equal strength all keep their entry.
    std::multimap<int, const Hero*, std::greater<>> idle;
    for (Hero* hero : Role::self()->getChosedHeroArray()) {
        hero->picked = hero->assignGroup != 0;
        if (!hero->picked) idle.emplace(hero->getHeroFightPointWithoutEquip(true), hero);
    }
    heroes_.clear();
    for (const auto& [points, hero] : idle) {
        // Stops only the dealing; the loop above has already set `picked` for every chosen hero.
        if (heroes_.size() == cards_.size()) break;
        HeroWheelCard& card = *cards_[heroes_.size()];
        card.showHero(*hero);
        card.markJob();
        card.setScale(smallCard);
        card.setZOrder(-int(heroes_.size()));
        heroes_.emplace_back(hero);
    }
}

void FightHeroInfoPoint::placeCards() {
    const int middle = wheel_.middle();
    for (int i = 0; i < std::ssize(cards_); ++i) {
        Node& card = *cards_[size_t(i)];
        card.setPosition(wheel_.place(i));
        card.setRotation(-wheel_.angle(i));
        card.setOpacity(wheel_.opacity(i));
        card.setVisible(card.getOpacity() > 0);
        // On a strip, scale and order stay as dealt, so a card enlarged by a touch keeps its size
        // while the strip turns.
        if (type_ != LineUp) continue;
        const int apart = std::abs(i - middle);
        // Counted the shorter way round: with card 0 in the middle, card 7 is 1 away and not 7.
        card.setZOrder(-std::min(apart, CardWheel::cards - apart));
        card.setScale(i == middle ? 1 : smallCard);
    }
}

// ---- Turning

void FightHeroInfoPoint::updateCardPositionAndZOrder(Point world) {
    const Point finger = NodePoint->convertToNodeSpace(world);
    if (!finger_) finger_ = finger;
    // `finger_` isn't moved here, so slow movements add up until they reach 1.
    if (std::abs(finger.x - finger_->x) < 1) return;
    const bool rightward = finger.x > finger_->x;
    if (type_ == LineUp ? ringStops(rightward) : !CardWheel::isOnStrip(finger) || wheel_.stripEnds(rightward)) return;
    wheel_.turn(*std::exchange(finger_, finger), finger);
    placeCards();
}

void FightHeroInfoPoint::setFinallyCardsShow() { finger_.reset(); }

// No place comes up that can't be chosen.
bool FightHeroInfoPoint::ringStops(bool rightward) {
    const int taken = int(heroes_.size()), open = openPlaces();
    // The next empty place can be chosen too if it is open: 3 heroes with 5 open places make 4
    // usable.
    const int usable = taken < open ? taken + 1 : taken;
    if (usable >= CardWheel::cards || taken > open) return false;
    // Moving right brings up lower cards, and from card 0 that is the last one; moving left runs
    // into the first place that isn't usable.
    const int barred = rightward ? CardWheel::cards - 1 : usable;
    if (!wheel_.comesUp(barred, rightward)) return false;
    // The hint is given once, until the owner sets `edgeHintArmed` again.
    if (std::exchange(edgeHintArmed, false)) tellWhenItOpens(barred);
    return true;
}

void FightHeroInfoPoint::tellWhenItOpens(int place) {
    constexpr int firstCondition = 166;
    // The rows follow the places: place 0 reads row 166, place 4 row 170.
    if (const auto* condition = ConfigIntTableData::getById(firstCondition + place)) StringManager::PopString(condition->message);
}

// ---- Picking from the strip

Hero* FightHeroInfoPoint::getTouchHeadByPTouch(const stage::Touch& touch) {
    finger_ = NodePoint->convertToNodeSpace(touch.location);
    if (!CardWheel::isOnStrip(*finger_)) return nullptr;
    const size_t index = size_t(wheel_.nearest(*finger_));
    // `nearest` knows nothing of the heroes and may name a card that shows none.
    if (index >= std::min(heroes_.size(), cards_.size())) return nullptr;
    cards_[index]->setScale(1);
    return heroes_[index].get();
}

void FightHeroInfoPoint::SelectOneHero(Hero* hero) {
    // A hero who isn't on the strip gets no mark of his own, but the wheel's `picked` is set in
    // any case.
    if (hero && std::ranges::count(heroes_, HeroRef(hero))) hero->picked = true;
    picked = true;
}

void FightHeroInfoPoint::UnSelectOneHero(Hero* hero) {
    if (!hero) return;
    hero->picked = picked = false;
    // A hero who wasn't on the strip, such as one back from a tower, is added at the end. No card
    // shows him until the strip is dealt again.
    if (!std::ranges::count(heroes_, HeroRef(hero))) heroes_.emplace_back(hero);
}
