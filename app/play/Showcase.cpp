// What the 2D layer can do, in one picture: the heroes of the tables, and a soldier whom they call.
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Skeleton.h"

namespace {

// Indexed by battleClass, so the order must match the tables and the files class0 to class3.
constexpr const char* classNames[] = {"弓 Archer", "谋 Strategist", "术 Mystic", "将 Warrior"};
// The first colour belongs to rarity 2, as show() subtracts 2 before the lookup.
constexpr Color rarityColors[] = {{120, 190, 110}, {90, 150, 230}, {180, 110, 230}, {240, 170, 60}, {230, 80, 70}};

// Values outside the list take its nearest end instead of reading past it: rarity 9 becomes index
// 7 and gets the fifth colour, rarity 1 becomes -1 and gets the first.
template<class T, size_t N> const T& held(const T (&list)[N], int i) { return list[size_t(std::clamp(i, 0, int(N) - 1))]; }

}    // namespace

class ShowcaseCell : public Screen<ShowcaseCell> {
public:
    static void describe(Spec& s) { s.click("callClick", &Self::callClick, "call"); }
    void show(const HeroTableData* hero) {
        hero_ = hero->id;
        name->setString(hero->name);
        about->setString("%s   攻 %d", held(classNames, hero->battleClass), int(hero->baseAttack));
        frame->setColor(held(rarityColors, hero->rarity - 2));
        icon->initWithFile(format("UI/Showcase/class%d.png", std::clamp(hero->battleClass, 0, 3)));
    }

private:
    void callClick();

    int hero_ = 0;
    BIND(Sprite, frame, icon)
    BIND(Label, name, about)
};
SCREEN(ShowcaseCell)

class Showcase : public Screen<Showcase> {
public:
    void call(int hero);

private:
    void loaded() override;

    // Empty when the figure's files could not be loaded, so call() has to test it.
    Weak<stage::SkeletonNode> soldier_;
    BIND(Node, ground)
    BIND(Label, called)
    BIND(NewScrollViewV2, heroes)
};
SCREEN(Showcase)

void Showcase::loaded() {
    std::vector<const HeroTableData*> all;
    for (const auto& [id, hero] : HeroTableData::dataMap) all.push_back(hero);
    // Highest rarity first; the stable sort keeps heroes of equal rarity in the order of dataMap.
    std::ranges::stable_sort(all, std::ranges::greater(), &HeroTableData::rarity);
    fillList<ShowcaseCell>(*heroes, all, &ShowcaseCell::show);

    stage::SkeletonNode* soldier = stage::SkeletonNode::create("UI/Showcase/soldier.json", "UI/Showcase/soldier.atlas", 1, 1);
    if (!soldier) return;
    ground->addChild(soldier);
    // Blends from idle into attack over a tenth of a second; the way back has no mix set here.
    soldier->setMix("idle", "attack", 0.1f);
    soldier->setAnimation(0, "idle", true);
    soldier_ = soldier;
}

void Showcase::call(int hero) {
    if (const HeroTableData* row = HeroTableData::getById(hero)) called->setString("%s, to arms! 出征！", row->name);
    if (!soldier_) return;
    // The attack plays once and idle is queued behind it, so the soldier doesn't freeze in the
    // last pose. A further call starts the attack afresh.
    soldier_->setAnimation(0, "attack", false);
    soldier_->addAnimation(0, "idle", true);
}

// The cell knows no Showcase and looks for one among its ancestors. In another list the click does
// nothing.
void ShowcaseCell::callClick() {
    for (Node* outer = getParent(); outer; outer = outer->getParent())
        if (auto* show = dynamic_cast<Showcase*>(outer)) return show->call(hero_);
}
