// The floor of a hero's stars. Pearls lift him over three steps, then star items buy the next star.
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Growth/HeroStarUpStrategy.h"
#include "Classes/GameMain/Heroes/Growth/StarMaterials.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewProgressTimer.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/hero.h"

namespace {

// No row gives an empty bar and a full place gives 100 without using its range. Otherwise 30
// gained of 120 is 25 percent.
float percentOf(const StarPlace& place) {
    if (!place.row) return 0;
    return place.isFull() ? 100 : 100 * float(place.gained) / float(place.range);
}

// It has the price of his next star.
const HeroStarTableData* lastStepOf(const Hero& hero) {
    return RoleAssist::getHeroStarDataByStarLevel(starsOfRow(hero.info.heroStar));
}

std::vector<ItemCount> starItemsOf(const Hero* hero) {
    // No hero or no row gives an empty list, so callers must be ready for no costs at all.
    const HeroStarTableData* row = hero ? lastStepOf(*hero) : nullptr;
    if (!row) return {};
    return RoleAssist::getHeroStarItemByQualityAndData(*row, hero->row->rarity, hero->row->heroType);
}

bool isShort(const ItemCount& cost) { return Role::self()->GetItemCountByItemId(cost.itemId) < cost.count; }

int expOfOne(const StarMaterialCell& cell) {
    // The cell knows the uuid of a stack, and the bag is asked each time. A stack that has been
    // used up counts as 0 experience.
    const Item* stack = Role::self()->bag.getByUUID(cell.uuid());
    return stack ? starExpOf(stack->info) : 0;
}

}    // namespace

// Draws one of two ways to rise, according to the hero's row: feeding materials over the steps, or
// paying star items for the next star. setShowByUUID() chooses between them and rebuilds
// everything. While materials are chosen, each cell calls change(), which limits the amount and
// has showFeeding() preview it. Replies go through showResult(), which compares the hero with what
// was last drawn, before setShowByUUID() draws him anew.
class FightHeroInfo_starCCB : public Screen<FightHeroInfo_starCCB>, public GrowthFloor {
public:
    static void describe(Spec& s) {
        s.click("qianghuaBtn_handler", &Self::feed, "qianghuaBtn")
            .click("AllSelectBtn_handler", &Self::selectAll, "AllSelectBtn")
            .click("StarBtnClick", &Self::buyStar, "StarBtn")
            .clickEach("starItem%dBtnClick", 1, 2, &Self::tellOfStarItem)
            .click("GotoBuyBtnClick", &Self::tellOfPearls)
            .reply(&Self::fed)
            .reply(&Self::bought);
    }
    void setShowByUUID(int64_t uuid) override;

private:
    void loaded() override;
    int64_t previewedExp() const;
    void showMaterials();
    void showFeeding();
    void showStarItems();
    void showPreview(const HeroStarTableData*);
    void showSteps(int reached, int previewed);

    void change(StarMaterialCell&, int by);
    void selectAll();
    void feed();
    void buyStar();
    void tellOfStarItem(int number);
    void tellOfPearls();
    void fed(const STRUCT_NS_ROLE_HERO_UP_STAR&);
    void bought(const STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE&);
    bool showResult(bool starStep);

    // Written by setShowByUUID() and read by showResult(). A redraw before the comparison would
    // erase the old state.
    int shownRow_ = 0;    // with his values: what a result compares him with
    std::array<int, 4> shownValues_{};
    int64_t barExp_ = 0;    // where the bar stands, or is running to
    // Empty unless the list of materials is shown. The amounts chosen live in these cells, and
    // dropping them drops the choice.
    std::vector<Ref<StarMaterialCell>> cells_;
    Ref<NewProgressTimer> bar_;

    BIND(Node, Tip_highest, Tip_none, nodeProcess, NodeStepList, NodeStarList, NodeNULL, NodeSpine_btn)
    BIND(BitmapLabel, lblNumStar1)
    BIND(Label, lblNumStep, expNum)
    BIND(Sprite, expProgressSprite)
    BIND(NewScrollViewV2, list)
    BoundList<Sprite> step_{*this, "starProcess%d", 1, 3}, arrow_{*this, "heropreiewarrow%d", 0, 3};
    BoundList<Label> value_{*this, "heroAttrValue%d", 0, 3}, preview_{*this, "heropreviewAttrValue%d", 0, 3};
    BoundList<Node> item_{*this, "nodeItem%d", 1, 2};
    BoundList<Sprite> itemIcon_{*this, "starItem%d_icon", 1, 2};
    BoundList<Label> itemName_{*this, "starItem%d_name", 1, 2}, itemCount_{*this, "starItem%d_num", 1, 2};
};
SCREEN(FightHeroInfo_starCCB)

void FightHeroInfo_starCCB::loaded() {
    constexpr int readyGlow = 8;
    bar_ = NewProgressTimer::inPlaceOf(*expProgressSprite);
    loopIn(*NodeSpine_btn, readyGlow);
}

// ---- Drawing

void FightHeroInfo_starCCB::setShowByUUID(int64_t uuid) {
    hero_ = uuid;
    // The choice belongs to the hero and stocks as last drawn, so it doesn't survive a redraw.
    cells_.clear();
    const HeroStarTableData* row = hero() ? HeroStarTableData::getById(hero()->info.heroStar) : nullptr;
    const bool gains = row && gainsStars(*hero()->row);
    const bool rises = gains && !RoleAssist::isHeroStarFull(row->id, hero()->row->rarity, hero()->row->heroType);
    // A hero without a row shows Tip_highest and nothing else of the two ways. One whose kind
    // gains no stars shows Tip_none, and one who is full shows Tip_highest. The rest see the
    // process and exactly one of the two lists.
    Tip_none->setVisible(row && !gains);
    Tip_highest->setVisible(!row || (gains && !rises));
    nodeProcess->setVisible(rises);
    NodeStepList->setVisible(rises && !needsStarItems(*row));
    NodeStarList->setVisible(rises && needsStarItems(*row));
    // Clears an old preview before the early return. With null it doesn't touch the hero, who may
    // be missing here.
    showPreview(nullptr);
    if (!row) return;

    shownRow_ = row->id;
    shownValues_ = mainValuesOf(*hero());
    for (int i = 0; i < value_.size(); ++i) value_[i]->setString("%d", shownValues_[size_t(i)]);
    lblNumStar1->setString("%d", row->star);
    // Equal numbers mean that nothing is previewed: the steps reached are lit and none blinks.
    showSteps(row->step, row->step);
    if (NodeStepList->isVisible()) showMaterials();
    if (NodeStarList->isVisible()) showStarItems();
}

void FightHeroInfo_starCCB::showMaterials() {
    cells_ = fillWithStarMaterials(*list);
    for (const auto& cell : cells_) cell->wanted = {this, &Self::change};
    NodeNULL->setVisible(cells_.empty());
    // Set to his own experience before showFeeding(). With nothing chosen, the new value equals
    // the old one, so the bar jumps into place and doesn't run.
    barExp_ = hero()->info.starExp;
    showFeeding();
}

int64_t FightHeroInfo_starCCB::previewedExp() const {
    int64_t exp = hero()->info.starExp;
    // Widened before the multiplication, because a large stack times its experience could overflow
    // an int.
    for (const auto& cell : cells_) exp += int64_t(cell->chosen()) * expOfOne(*cell);
    return exp;
}

void FightHeroInfo_starCCB::showFeeding() {
    // barExp_ takes the new value while the old one is kept as the start of the run. A further tap
    // thus starts from the last target.
    const int64_t exp = previewedExp(), before = std::exchange(barExp_, exp);
    const StarPlace from = starPlaceOf(*hero(), before), to = starPlaceOf(*hero(), exp);
    const HeroStarTableData* own = HeroStarTableData::getById(hero()->info.heroStar);
    if (!to.row || !own) return;
    expNum->setString("%d/%d", to.gained, to.range);
    // The bar runs upwards only. When less is chosen than before, it jumps back.
    if (exp > before && from.row) {
        bar_->jumpTo(percentOf(from));
        bar_->targetPercent = percentOf(to);
        // One lap for each row passed, less one if the target is full, because the bar then stops
        // at 100 and doesn't start over. From row 12 to 14 is two laps, or one if 14 is full.
        // max() keeps a run within the same full row from asking for -1.
        bar_->pendingLaps = std::max(to.row->id - from.row->id - to.isFull(), 0);
    } else {
        bar_->jumpTo(percentOf(to));
    }
    showSteps(own->step, to.row->step);
    // Values are previewed once another row is reached. Experience gained within his own row moves
    // the bar and changes no value.
    showPreview(to.row != own ? to.row : nullptr);
}

void FightHeroInfo_starCCB::showStarItems() {
    constexpr Color enough{243, 238, 235}, tooFew{205, 72, 31};
    const std::vector<ItemCount> costs = starItemsOf(hero());
    for (int i = 0; i < item_.size(); ++i) {
        const ItemCount* cost = i < std::ssize(costs) ? &costs[size_t(i)] : nullptr;
        // As on the other floors, the slot shows if there is a cost and its icon could be set. The
        // name below is read from the item row on the strength of that.
        item_[i]->setVisible(cost && initItemIconWithID(*itemIcon_[i], cost->itemId));
        if (!item_[i]->isVisible()) continue;
        itemName_[i]->setString(ItemTableData::getById(cost->itemId)->name);
        setCount(*itemCount_[i], Role::self()->GetItemCountByItemId(cost->itemId), cost->count,
                 {.enough = enough, .shortage = tooFew});
    }
    // A single cost stands at x 300. With two, the first moves to 203 to make room for the second.
    item_[0]->setPositionX(costs.size() > 1 ? 203 : 300);
    // An empty list would pass none_of(), so it is excluded by itself. Otherwise the glow would
    // appear for a hero without costs.
    const bool ready = !costs.empty() && std::ranges::none_of(costs, isShort);
    NodeSpine_btn->setVisible(ready);
    // The row after the last step is the first of the next star. It is previewed as soon as he can
    // pay for it.
    showPreview(ready ? HeroStarTableData::getById(lastStepOf(*hero())->id + 1) : nullptr);
}

void FightHeroInfo_starCCB::showPreview(const HeroStarTableData* row) {
    // Without a row the values are zeros and the hero isn't read, which lets setShowByUUID() call
    // this before it knows that he exists.
    const std::array<int, 4> values = row ? mainValuesOf(*hero(), row->id) : std::array<int, 4>{};
    for (int i = 0; i < preview_.size(); ++i) {
        preview_[i]->setString("%d", values[size_t(i)]);
        showBlinking(*preview_[i], row);
        showBlinking(*arrow_[i], row);
    }
}

// Both numbers count steps from 0 to 3. With 1 reached and 3 previewed, the first picture stands
// still, the second and third blink, and the label blinks a 3.
void FightHeroInfo_starCCB::showSteps(int reached, int previewed) {
    lblNumStep->setString("%d", previewed);
    (previewed > reached ? blink : unblink)(*lblNumStep);
    for (int i = 0; i < step_.size(); ++i) {
        showBlinking(*step_[i], i >= reached && i < previewed);
        // Comes after showBlinking(), which was told false for these steps, so that those already
        // reached stay in view.
        if (i < reached) step_[i]->setVisible(true);
    }
}

// ---- Taps

// No more is taken than the present star can use.
void FightHeroInfo_starCCB::change(StarMaterialCell& cell, int by) {
    const int64_t each = expOfOne(cell);
    // A stack that is gone or gives no experience is refused here, which also keeps each from
    // being a divisor of 0 below.
    if (!hero() || each <= 0) return;
    // The limit is the experience of the star he has now, not counting any star beyond it.
    const int most =
        RoleAssist::getHeroMaxExpByQuality(starsOfRow(hero()->info.heroStar), hero()->row->rarity, hero()->row->heroType);
    // Everything chosen so far in all cells is taken off, not just this cell's part.
    const int64_t missing = most - previewedExp();
    if (by > 0 && missing <= 0) {
        toast("HERO_UPSTAR_STAR_FULL");
        return;
    }
    // The number is rounded up, so the last item may overshoot. With 250 missing and 100 each, a
    // wish for 5 becomes 3. A negative amount passes unchanged, as taking items back needs no
    // limit.
    cell.setChosen(cell.chosen() + (by > 0 ? int(std::min<int64_t>(by, (missing + each - 1) / each)) : by));
    showFeeding();
}

void FightHeroInfo_starCCB::selectAll() {
    constexpr int mostStacks = 300;    // that one request may name
    // True for an empty list as well, so the text is chosen by whether there are any cells: none
    // to choose from, or all of them chosen already.
    if (std::ranges::all_of(cells_, [](const auto& cell) { return cell->left() == 0; })) {
        toast(cells_.empty() ? "MOSHEN_RELIVE_TIME_SHENGXING" : "MOSHEN_RELIVE_ERCIXUANZE");
        return;
    }
    for (const auto& cell : cells_) {
        // Only a stack not yet chosen would add a name to the request, so the limit is tested for
        // those. Raising the amount of a chosen one is still allowed when 300 are named.
        if (!cell->chosen() &&
            std::ranges::count_if(cells_, &StarMaterialCell::chosen, &Ref<StarMaterialCell>::get) >= mostStacks) {
            toast("SELECT_COUNT_MAX");
            return;
        }
        if (cell->left()) change(*cell, cell->left());
        // change() was asked for all that was left, so a remainder means it cut the amount, and
        // further cells would bring nothing but the toast.
        if (cell->left()) return;    // the star is full
    }
}

void FightHeroInfo_starCCB::feed() {
    STRUCT_NC_ROLE_HERO_UP_STAR ask{hero_.uuid};
    // Cells without a choice are left out, so an empty map means that nothing was chosen. Below,
    // having no cells at all is answered first, with the mall.
    for (const auto& cell : cells_)
        if (cell->chosen()) ask.materials[cell->uuid()] = cell->chosen();
    if (cells_.empty()) offerInMall(MallRow::StarMaterial);
    else if (ask.materials.empty()) toast("HERO_STARUP_NO_MATERIAL");
    else request(ask, {.wait = true, .once = true});
}

void FightHeroInfo_starCCB::buyStar() {
    const std::vector<ItemCount> costs = starItemsOf(hero());
    // The first cost he is short of decides the answer. For the first in the list the mall is
    // offered, and for a later one he is told where to get it.
    const auto missing = std::ranges::find_if(costs, isShort);
    if (missing == costs.end()) request(STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE{hero_.uuid}, {.wait = true, .once = true});
    else if (missing == costs.begin()) offerInMall(MallRow::StarItem);
    else tellWhereToGet(missing->itemId, hero_.uuid);
}

void FightHeroInfo_starCCB::tellOfStarItem(int number) {
    const std::vector<ItemCount> costs = starItemsOf(hero());
    // The tap names slots from 1. A slot without a cost is ignored.
    if (number <= std::ssize(costs)) tellWhereToGet(costs[size_t(number - 1)].itemId, hero_.uuid);
}

void FightHeroInfo_starCCB::tellOfPearls() {
    constexpr int smallestPearl = 255;
    tellWhereToGet(smallestPearl, hero_.uuid);
}

// ---- Replies

void FightHeroInfo_starCCB::fed(const STRUCT_NS_ROLE_HERO_UP_STAR& r) {
    // The tests run from left to right: starsWereFed() comes first and tells him the reason if it
    // failed. showResult() answers false when the row is unchanged, as after experience that
    // didn't complete a step, and then the toast speaks in place of the big effect.
    if (starsWereFed(r.result) && hero() && !showResult(true)) toast("HERO_UPSTAR_SUCCEED");
    // Done for a refusal too, which drops the choice and reads the stocks again. It must follow
    // showResult(), since it overwrites shownRow_ and shownValues_.
    setShowByUUID(hero_.uuid);
    grown();
}

void FightHeroInfo_starCCB::bought(const STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE&) {
    // The answer isn't needed here: an unchanged row shows no effect, and the redraw follows in
    // either case.
    showResult(false);
    setShowByUUID(hero_.uuid);
    grown();
}

// False when he stands where he stood.
bool FightHeroInfo_starCCB::showResult(bool starStep) {
    // The model is expected to hold the new row by the time the reply is handled, as the
    // comparison is with the row last drawn.
    if (!hero() || hero()->info.heroStar == shownRow_) return false;
    const ROLE_ITEM_INFO& info = hero()->info;
    const std::array<int, 4> values = mainValuesOf(*hero());
    Sound::playSound("Sound/itemlevelup.ogg");
    // Both rows and both sets of values are passed, the old from the last drawing and the new from
    // the model. starStep tells the effect whether he was fed, true, or bought a star, false.
    mainScene().enterHeroStarUp(HeroStarTableData::getById(shownRow_), HeroStarTableData::getById(info.heroStar),
                                {shownValues_.begin(), shownValues_.end()}, {values.begin(), values.end()}, info.itemId,
                                info.jueXingLevel, starStep, false);
    return true;
}
