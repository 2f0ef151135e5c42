/*
 * Draws the page on which items raise a hero's jueXingLevel, and sends the request for it.
 * setData() is the centre: it resolves the hero, fills the present values, and calls
 * showNextLevel() and showCost() while a further level exists. The taps read the hero and his
 * costs anew from hero_ instead of keeping what was drawn. After a success showSucceed() runs
 * setData() again for the same hero. The screen works as a page of its own or, after embed(), as a
 * bare panel inside another screen.
 */
#include "Classes/GameMain/Heroes/Growth/HeroTransformLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/hero.h"

SCREEN(HeroTransformLayer)

void HeroTransformLayer::describe(Spec& s) {
    // The trailing numbers are handed to the handlers. For the skills they are levels ahead, so 0
    // tells of the present level and 1 of the next. The cost slots pass 1 to 3.
    s.click("DoTransform", &Self::DoTransform, "Transform")
        .click("pveskill_C", &Self::tellOfSkill, "pveskill", 0)
        .click("pvpskill_C", &Self::tellOfSkill, "pvpskill", 1)
        .clickEach("ItemBg%dClick", 1, 3, &Self::tellOfCost)
        .click("backClick", &Self::goBack);
}

// ---- How it opens

void GameMainScene::enterHeroTransformLayer(int64_t hero) {
    if (!serverAllows(Module::HeroTransform)) return;
    if (auto* s = page<HeroTransformLayer>()) {
        s->setVisible(true);
        s->setData(hero);
        setCurrentLayerState(Page::HeroTransform);
        showBar(true);
    }
}

// Call it before setData(), which looks at whether NodePage is visible to decide if the hero's
// figure is added. The panel moves to the origin and lends its size to the whole screen, so that a
// host can place it.
void HeroTransformLayer::embed() {
    NodePage->setVisible(false);
    NodePanel->setPosition(0, 0);
    setContentSize(NodePanel->getContentSize());
}

// ---- How it draws itself

static void showSkill(MenuItemImage& button, const Hero& hero) {
    // A missing skill row and a picture that can't be created end the same way: the button is
    // hidden and its old image stays unused.
    const PvpSkillTableData* skill = PvpSkillTableData::getById(hero.row->pvpSkill);
    Sprite* picture = skill ? Sprite::create(skill->icon) : nullptr;
    button.setVisible(picture);
    if (picture) button.setNormalImage(picture);
}

// The level must match exactly: a bond of level 15 is found while the hero is at 15, not at 14 or
// 16. If several fit, the first in the map's order wins. The answer is null when none does.
static const RelationTableData* bondOpeningAtHisLevel(const Hero& hero) {
    for (auto [id, bond] : RelationTableData::dataMap)
        if (bond->heroId == hero.row->id && bond->level == hero.info.level) return bond;
    return nullptr;
}

void HeroTransformLayer::setData(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // An unknown hero leaves both hero_ and the drawing as they were.
    if (!hero || !hero->row) return;
    hero_ = uuid;
    // setData() runs again after each success, so the old figure has to go before another is
    // added.
    NodeFigure->removeAllChildren();
    if (NodePage->isVisible()) addFigure(*NodeFigure, hero->row->figure);
    // The level shown is one less than the level stored: a stored 1 reads as 0 here, and
    // showNextLevel() prints the stored 1 as the new level.
    old_wakeLv->setString("%d", hero->info.jueXingLevel - 1);
    old_zizhi->setString("%d", hero->getHeroZiZhi());
    showSkill(*pveskill, *hero);

    // At the last level the whole next-level part is hidden and showNextLevel() is skipped, so its
    // labels may hold old text behind the hidden node.
    const bool top = hero->info.jueXingLevel >= lastTransformedLevel;
    Tip_Highest->setVisible(top);
    NodeNext->setVisible(!top);
    if (!top) showNextLevel(*hero);
}

void HeroTransformLayer::showNextLevel(const Hero& hero) {
    new_wakeLv->setString("%d", hero.info.jueXingLevel);
    new_zizhi->setString("%d", hero.getHeroZiZhi() + CMakeConfigInt::GetValueToInt("hero_ziZhi_add_by_jueXing_level", 0));
    const RelationTableData* bond = bondOpeningAtHisLevel(hero);
    nextName->setVisible(bond);
    if (bond) nextName->setString(textOf("RELATION_UNLOCK_NAME", bond->name));
    showSkill(*pvpskill, hero);
    // The button and the notice exclude each other: either the stars of this stage are full and he
    // can be transformed, or the notice stands in its place.
    Transform->setVisible(hasFullStage(hero.info));
    notice->setVisible(!hasFullStage(hero.info));
    const std::vector<ItemCount> costs = transformCosts(hero.info);
    // All three slots are visited, also those beyond the costs, which get null and are hidden.
    // With two costs the third slot disappears.
    for (int i = 0; i < cost_.size(); ++i) showCost(i, i < std::ssize(costs) ? &costs[size_t(i)] : nullptr);
}

void HeroTransformLayer::showCost(int slot, const ItemCount* cost) {
    // The slot's visibility also records whether the icon could be set. The lines below depend on
    // it, because they dereference the cost and its item row.
    cost_[slot]->setVisible(cost && initItemIconWithID(*costIcon_[slot], cost->itemId));
    if (!cost_[slot]->isVisible()) return;
    const ItemTableData& item = *ItemTableData::getById(cost->itemId);
    const int held = Role::self()->GetItemCountByItemId(item.id);
    const bool enough = held >= cost->count;
    // Each channel is halved for an item he is short of, so 200, 100, 50 becomes 100, 50, 25.
    const Color full = getItemColorByQuality(item.quality), half{uint8_t(full.r / 2), uint8_t(full.g / 2), uint8_t(full.b / 2)};
    dimIcon(*costIcon_[slot], !enough);
    costName_[slot]->setString(item.name);
    costName_[slot]->setColor(enough ? full : half);
    costCount_[slot]->setString("%d/%d", held, cost->count);
}

// ---- What each tap does. The reply is shown by awakening.cpp.

void HeroTransformLayer::DoTransform() {
    const Hero* hero = hero_.get();
    if (!hero) return;
    const auto isHeld = [](const ItemCount& cost) {
        // A cost without an item id counts as paid. For a real item at least one must be held,
        // even if the table says 0.
        return cost.itemId <= 0 || holdsItems(cost.itemId, std::max(cost.count, 1));
    };
    // The order decides which hint is given when several apply: unfilled stars come first, then
    // the last level, then missing items. A request goes out when none of them holds.
    if (!hasFullStage(hero->info)) toast("HERO_REBORN_STAR_NOT_FULL");
    else if (hero->info.jueXingLevel >= lastTransformedLevel) toast("HERO_REBORN_FULL");
    else if (!std::ranges::all_of(transformCosts(hero->info), isHeld)) toast("HERO_REBORN_HAVE_NO_HERO");
    else request(STRUCT_NC_ROLE_HERO_REBORN{hero_.uuid}, {.wait = true, .once = true});
}

void HeroTransformLayer::tellOfSkill(int levelsAhead) {
    // Of the two flags, false asks for the duel skill with its level filled in, and true opens the
    // tip on the first layer.
    if (Hero* hero = hero_.get())
        mainScene().enterHeroTransformSkill(hero->row->pvpSkill, hero->info.jueXingLevel + levelsAhead, hero, false, true);
}

void HeroTransformLayer::tellOfCost(int number) {
    // A hero that no longer resolves gives an empty list, so the tap does nothing. The slot number
    // starts at 1 and the list at 0, hence the subtraction below.
    const std::vector<ItemCount> costs = hero_ ? transformCosts(hero_.get()->info) : std::vector<ItemCount>();
    if (number <= std::ssize(costs) && costs[size_t(number - 1)].itemId)
        mainScene().enterItemInfo(costs[size_t(number - 1)].itemId, 1, 1);
}

void HeroTransformLayer::goBack() { mainScene().enterFightHeroInfo(hero_.uuid, 0); }
