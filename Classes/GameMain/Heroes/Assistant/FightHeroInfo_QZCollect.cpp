// Soul infusion: each variant that a hero has unlocked can be strengthened three times, and all of it counts in every form.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Assistant/variants.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/held.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Whole.h"
#include "protocol/ascension.h"

// These are also the numbers of rows and cost slots in the layout, so the bound lists and the
// clamps below rest on them.
static constexpr int mostLevels = 3, mostCosts = 2;

static std::string bonusText(const HeroZhuHunAttrStu& bonus) {
    static constexpr int inPoints[] = {1, 2, 3, 4, 10, 11};    // all others are shares
    // Points are shown as they are and shares as percent, both rounded down: 30 of kind 1 gives
    // 30, 0.125 of kind 5 gives 12.
    const float shown = std::ranges::count(inPoints, bonus.kind) ? bonus.value : bonus.value * 100;
    return textOf(format("ADD_ATTR_NAME_TYPE_%d", bonus.kind), toInt(std::floor(shown)));
}

static Color colorOfLevel(int level) {
    static constexpr Color colors[mostLevels] = {{109, 242, 206}, {154, 209, 255}, {230, 154, 255}};
    // The clamp gives level 0 the first colour and keeps the index inside the array.
    return colors[std::clamp(level, 1, mostLevels) - 1];
}

// A tap on an icon goes through choose() to refresh(), which reads the level and then draws all
// parts from it. An infusion changes nothing here until its reply comes.
class FightHeroInfo_QZCollect : public Screen<FightHeroInfo_QZCollect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::leave)
            .clickEach("icon%dClick", 1, mostVariants, &Self::choose)
            .clickEach("miClick%dClick", 1, mostCosts, &Self::tellOfCost)
            .click("BuildBtnClick", &Self::infuse, "BuildBtn")
            .reply(&Self::infused);
    }
    void setShowByID(int baseId);

private:
    static constexpr Color reached{56, 142, 60}, pending{142, 127, 114};

    void loaded() override { setOperatorState(); }
    // False without a hero, so all forms then count as locked.
    bool has(int variantId) const { return hero_ && hero_.get()->IsHaveGetQianZhiByHeroId(variantId); }
    int getQZLevelByStaticId(int variantId) const;
    std::span<const ZhuHunNeedItemStu> costs() const;    // of the next level; none at the top
    void refresh();
    void showFamily();
    void showLevels(const std::vector<HeroZhuHunTableData*>&);
    void showCosts();

    void choose(int number);
    void tellOfCost(int number);
    void infuse();
    void leave();
    void infused(const STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN&);

    HeroRef hero_;
    std::vector<int> family_;
    // An index into family_, not an id. It must stay below the size of the family, since costs()
    // and refresh() use it unchecked.
    size_t chosen_ = 0;
    // It keeps the old level until the next refresh(), and infused() relies on that to see whether
    // anything has changed.
    int level_ = 0;    // of that one, as it is shown

    BIND(Node, NodeCost, NodeBtn, NodeUNOpen, lblTOP)
    BIND(MenuItem, BuildBtn)
    BIND(Sprite, lblLv)
    BIND(Label, Name_SSR, lblWhole, lblUPTO)
    BoundList<Node> buttons_{*this, "icon%dBtn", 1, mostVariants}, marks_{*this, "selectMark%d", 1, mostVariants},
        dots_{*this, "QZNewTip%d", 1, mostVariants}, flashes_{*this, "spineNode%d", 1, mostVariants};
    // The names of the icons count from 0 and those of the marks from 1, but index 0 is the first
    // variant in both lists.
    BoundList<Sprite> icons_{*this, "QZicon%d", 0, mostVariants - 1}, levelMarks_{*this, "wholeMark%d", 1, mostVariants};
    BoundList<Node> rows_{*this, "level%d", 1, mostLevels}, rowFlashes_{*this, "SpineNode%d", 1, mostLevels};
    BoundList<Label> titles_{*this, "lblTitle%d", 1, mostLevels}, names_{*this, "lblName%d", 1, mostLevels};
    // The third level has room for three bonuses, the others for two.
    BoundList<Label> bonuses_[mostLevels]{
        {*this, "lblAttr1_%d", 1, 2}, {*this, "lblAttr2_%d", 1, 2}, {*this, "lblAttr3_%d", 1, 3}};
    BoundList<Node> costButtons_{*this, "miClick%d", 1, mostCosts};
    BoundList<Sprite> costIcons_{*this, "icon%d", 1, mostCosts};
    BoundList<Label> costCounts_{*this, "num%d", 1, mostCosts};
};
SCREEN(FightHeroInfo_QZCollect)

void GameMainScene::enterFightMarkGot(int baseId) {
    // An empty family opens nothing, because the page can't be drawn without a first variant to
    // choose.
    if (auto* s = familyOf(baseId).empty() ? nullptr : pop<FightHeroInfo_QZCollect>(1)) {
        s->setShowByID(baseId);
        s->setVisible(true);
    }
}

void FightHeroInfo_QZCollect::setShowByID(int baseId) {
    // The hero and the family must both be set before choose(), which draws the whole page from
    // them.
    hero_ = Role::self()->getUUIDbyStaticId(baseId);
    family_ = familyOf(baseId);
    choose(1);
}

// ---- Drawing

int FightHeroInfo_QZCollect::getQZLevelByStaticId(int variantId) const {
    // The clamp keeps the level usable for picking rows, pictures and colours, whatever number the
    // hero's data holds.
    return hero_ ? std::clamp(hero_.get()->getQianZhiHeroZhuHunLevel(variantId), 0, mostLevels) : 0;
}

std::span<const ZhuHunNeedItemStu> FightHeroInfo_QZCollect::costs() const {
    const std::vector<HeroZhuHunTableData*> rows = Role::self()->getHeroZhuHunTableDataByStaticID(family_[chosen_]);
    if (level_ >= mostLevels || size_t(level_) >= rows.size()) return {};
    // Levels count from 1 and rows from 0, so rows[level_] is the next level: at level 1 it is the
    // second row. The span looks into the table row and not into the local list, so it outlives
    // this call.
    const std::span all(rows[size_t(level_)]->costs);
    return all.first(std::min<size_t>(all.size(), mostCosts));
}

void FightHeroInfo_QZCollect::refresh() {
    const HeroTableData& variant = *HeroTableData::getById(family_[chosen_]);
    const std::vector<HeroZhuHunTableData*> rows = Role::self()->getHeroZhuHunTableDataByStaticID(variant.id);
    const bool unlocked = has(variant.id);
    // This has to come before showLevels() and showCosts(), which read level_.
    level_ = getQZLevelByStaticId(variant.id);
    // The shorter of the table and the layout sets the top: with two rows, level 2 is the top.
    // With no rows an unlocked variant counts as full at once.
    const bool atTop = unlocked && level_ >= std::min(int(rows.size()), mostLevels);
    showFamily();
    showLevels(rows);
    lblLv->initWithFile(format("UI/heroTypeIcon/rarity_%d.png", variant.rarity));
    Name_SSR->setString(variant.name);
    lblWhole->setString(!unlocked    ? textOf("HERO_ZHUHUN_LOCKED")
                        : level_ > 0 ? textOf(format("HERO_ZHUHUN_LEVEL%d", level_))
                                     : "");
    lblWhole->setColor(unlocked ? colorOfLevel(level_) : pending);
    NodeUNOpen->setVisible(!unlocked);
    lblTOP->setVisible(atTop);
    NodeBtn->setVisible(!atTop);
    // For a locked variant the button stays visible but can't be pressed; only at the top does it
    // go away.
    BuildBtn->setEnabled(unlocked);
    NodeCost->setVisible(unlocked && !atTop);
    // Beyond this point level_ is below the number of rows, so the row of the next level exists.
    if (!unlocked || atTop) return;
    lblUPTO->setString(rows[size_t(level_)]->name);
    // The colour belongs to the level he would reach, not to the one he has.
    lblUPTO->setColor(colorOfLevel(level_ + 1));
    showCosts();
}

void FightHeroInfo_QZCollect::showFamily() {
    showChoice(buttons_, int(chosen_));
    for (int i = 0; i < mostVariants; ++i) {
        buttons_[i]->setVisible(size_t(i) < family_.size());
        if (size_t(i) >= family_.size()) continue;
        const int variant = family_[size_t(i)], level = getQZLevelByStaticId(variant);
        initItemIconWithID(*icons_[i], variant);
        setGreyWithChildren(*icons_[i], !has(variant));
        // Level 0 has no picture, so the loading is skipped. The mark is visible only if its
        // picture could be loaded.
        levelMarks_[i]->setVisible(level > 0 &&
                                   levelMarks_[i]->initWithFile(format("UI/Icon/iconframe/RoleMark_whole%d.png", level)));
        marks_[i]->setVisible(size_t(i) == chosen_);
        // The chosen variant gets no dot, as its levels and costs are already in view.
        dots_[i]->setVisible(size_t(i) != chosen_ && Role::self()->isTipCollectQZByIndex(hero_.uuid, i));
    }
}

void FightHeroInfo_QZCollect::showLevels(const std::vector<HeroZhuHunTableData*>& rows) {
    for (int i = 0; i < mostLevels; ++i) {
        rows_[i]->setVisible(size_t(i) < rows.size());
        if (size_t(i) >= rows.size()) continue;
        const HeroZhuHunTableData& row = *rows[size_t(i)];
        // Row i stands for level i + 1, so at level 2 the rows 0 and 1 are coloured as reached.
        const Color color = i < level_ ? reached : pending;
        titles_[i]->setColor(color);
        names_[i]->setString(row.name);
        names_[i]->setColor(color);
        for (size_t k = 0; const auto& label : bonuses_[i]) {
            // The index moves on only while there are bonuses left; the labels after the last one
            // are emptied, so no text remains from another variant.
            label->setString(k < row.attributes.size() ? bonusText(row.attributes[k++]) : "");
            label->setColor(color);
        }
    }
}

void FightHeroInfo_QZCollect::showCosts() {
    constexpr Color dimmed{166, 166, 166};
    const std::span<const ZhuHunNeedItemStu> needed = costs();
    for (int i = 0; i < mostCosts; ++i) {
        costButtons_[i]->setVisible(size_t(i) < needed.size());
        if (size_t(i) >= needed.size()) continue;
        const ZhuHunNeedItemStu& cost = needed[size_t(i)];
        // White is set as well as the dimmed colour, so an icon recovers once he holds enough. The
        // parts inside the icon are tinted one by one below.
        const Color tint = heldOf(cost.id) < cost.count ? dimmed : white;
        initItemIconWithID(*costIcons_[i], cost.id);
        costIcons_[i]->setColor(tint);
        for (const auto& part : costIcons_[i]->getChildren()) part->setColor(tint);
        costCounts_[i]->setString("%d/%d", heldOf(cost.id), cost.count);
    }
}

// ---- Taps

void FightHeroInfo_QZCollect::choose(int number) {
    // Icons count from 1. A number beyond the family changes nothing, which keeps chosen_ within
    // range.
    if (size_t(number) > family_.size()) return;
    chosen_ = size_t(number - 1);
    refresh();
}

void FightHeroInfo_QZCollect::tellOfCost(int number) {
    // A slot without a cost does nothing.
    if (size_t(number) <= costs().size()) mainScene().enterItemInfo(costs()[size_t(number - 1)].id, 1, 0);
}

void FightHeroInfo_QZCollect::infuse() {
    // One cost that he can't pay in full is enough to stop the request. The costs are those of the
    // level on show.
    if (std::ranges::any_of(costs(), [](const ZhuHunNeedItemStu& cost) { return heldOf(cost.id) < cost.count; }))
        toast("HERO_ZHUHUN_NOT_ENOUGH");
    else request(STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN{family_[chosen_]}, {.wait = true, .once = true});
}

void FightHeroInfo_QZCollect::leave() {
    // The infusions may have changed the hero's strength, so the line-up is brought up to date on
    // the way out.
    calls::refreshLineUp();
    dismiss();
}

// ---- The reply

void FightHeroInfo_QZCollect::infused(const STRUCT_NCS_ROLE_QIANZHI_HERO_ZHUHUN_RTN& r) {
    constexpr int onIcon = 504, onRow = 414;
    // Must be compared before refresh() overwrites level_. If level 1 is shown, a reply with 1
    // means failure and one with 2 success.
    const bool failed = r.level == level_;
    refresh();
    if (failed) {
        toast("HERO_ZHUHUN_FAILED");
        return;
    }
    playOnceIn(*flashes_[int(chosen_)], onIcon, "uishenjiangxiang");
    // After refresh() this is the new level: on reaching level 2 the row at index 1 flashes. The
    // check keeps level 0 from giving the index -1.
    if (level_ > 0) playOnceIn(*rowFlashes_[level_ - 1], onRow);
}
