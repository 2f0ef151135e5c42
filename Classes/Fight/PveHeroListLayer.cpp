/*
 * Shows a copy of the line-up as a row of heads. Who is picked is noted on the Hero objects
 * themselves, so SetData marks those already placed and the destructor clears the marks again.
 * Selecting changes only the mark; RefreshUI must follow to sort and redraw the row.
 */
#include "Classes/Fight/PveHeroListLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/Hero.h"

constexpr float headScale = 0.8f, gap = 5, margin = 15;

PveHeroListLayer::~PveHeroListLayer() {
    for (const HeroRef& hero : heroes_) mark(hero.get(), false);
}

void PveHeroListLayer::SetData(Size view) {
    view_ = view;
    heroes_ = Role::self()->lineup;
    for (const auto& [slot, hero] : Role::self()->getOccupiedLayout()) SelectOneHero(hero);
    RefreshUI();
}

// Heroes outside the list are ignored, and lastSelect_ then keeps its value.
void PveHeroListLayer::mark(Hero* hero, bool picked) {
    if (hero && std::ranges::count(heroes_, HeroRef(hero))) hero->picked = lastSelect_ = picked;
}

// Heads of width 100 start at 15, 120 and 225. head_ is filled by RefreshUI, so nothing can be hit
// before that.
Rect PveHeroListLayer::headRect(size_t index) const { return {{margin + float(index) * (head_.width + gap), 7}, head_}; }

static void showPlaced(Sprite& head) {
    head.setGrey(true);
    for (const Ref<Node>& child : head.getChildren())
        if (auto* part = dynamic_cast<Sprite*>(child.get())) part->setGrey(true);
    Sprite* mark = Sprite::createWithFrame("pveOther_mark_on");
    if (mark) mark->setPosition(18, head.getContentSize().height - 13);
    head.addChild(mark, 1);
}

void PveHeroListLayer::RefreshUI() {
    // Drops heroes who no longer exist; the sort and the loop below use each reference without a
    // check.
    std::erase_if(heroes_, [](const HeroRef& hero) { return !hero; });
    std::ranges::stable_sort(heroes_, {}, [](const HeroRef& hero) {
        // false sorts before true, which puts the placed ones last. The negated power brings the
        // strongest forward: -900 comes before -500.
        return std::pair(hero.get()->picked, -int64_t(hero.get()->getHeroFightPointWithoutEquip(false)));
    });
    removeAllChildren();
    float right = 0;
    for (size_t i = 0; i < heroes_.size(); ++i) {
        const Hero& hero = *heroes_[i].get();
        Sprite* head = Sprite::create();
        initItemIconWithID(*head, hero.info.itemId);
        if (hero.picked) showPlaced(*head);
        head_ = {head->getContentSize().width * headScale, head->getContentSize().height * headScale};
        head->setScale(headScale);
        head->setAnchorPoint({});
        head->setPosition(headRect(i).origin);
        addChild(head);
        right = headRect(i).right();
    }
    setContentSize({std::max(view_.width, right + margin), view_.height});
}

Hero* PveHeroListLayer::TouchHeadIndex(const stage::Touch& touch) const {
    for (size_t i = 0; i < heroes_.size(); ++i)
        if (headRect(i).contains(convertToNodeSpace(touch.location))) return heroes_[i].get();
    return nullptr;
}

void PveHeroListLayer::lower(bool down) {
    Node* view = getParent();
    // Acts only on a change, so repeated calls don't push the parent another 100 away.
    if (view && std::exchange(lowered_, down) != down) view->runAction(MoveBy::create(0.5f, {0, down ? -100.f : 100.f}));
}
