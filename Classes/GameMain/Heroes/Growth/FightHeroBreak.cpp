// A god's breakthrough: the next of its four steps, or after them his change into his UR form.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/FourLabels.h"
#include "Classes/GameMain/Heroes/Growth/GrowthFloor.h"
#include "Classes/GameMain/Heroes/Growth/UrComparison.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroFigures.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"
#include "protocol/hero.h"

// The rows hold all that the steps so far give: he gets the next one's, and loses this one's.
static std::array<int, 4> valuesAfterStep(const Hero& hero, std::array<int, 4> values) {
    // Adds one step's row with the given sign. Kinds 1 to 4 land at indexes 0 to 3 and other kinds
    // are skipped; a step without a row changes nothing.
    const auto add = [&](int step, float sign) {
        const HeroBeforeTuPoTableData* row = RoleAssist::getHeroBeforeTuPoData(hero.info.itemId, step);
        if (!row) return;
        for (const auto [kind, bonus] : row->attributes)
            if (kind >= 1 && kind <= 4) values[size_t(kind - 1)] = toInt(float(values[size_t(kind - 1)]) + sign * bonus);
    };
    // With a value of 1000, a next row of 300 and a present row of 200, the result is 1000 + 300 -
    // 200 = 1100. Adding the next row alone would count the present step twice.
    add(hero.info.tuPoLevel + 1, 1);
    add(hero.info.tuPoLevel, -1);
    return values;
}

class FightHeroBreak : public Screen<FightHeroBreak, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::dismiss)
            .click("OnBreakBtnClick", &Self::breakThrough)
            .click("OnBreakPreviewBtnClick", &Self::openPreview);
    }
    void initLayerByHeroUUID(int64_t uuid);
    void stepUpSucceed();

private:
    void loaded() override;
    // Null when the hero can't be found or has no table row. The reference is looked up again on
    // each call, so test it before use.
    const Hero* hero() const { return hero_ && hero_.get()->row ? hero_.get() : nullptr; }
    void refreshLayer();
    void showWay(int stepsTaken);
    void showNeeds(const BreakthroughNeeds&);
    void showStep(const Hero&);
    void showUrForm(const Hero& god, const Hero& form);

    void breakThrough();
    void openPreview() { mainScene().enterFightHeroBreak_preview(hero_.uuid); }
    void tellOfCost(MenuItem*, int itemId) { tellWhereToGet(itemId, hero_.uuid); }

    HeroRef hero_;
    // Set by showStep and handed to the result screen once the step has succeeded, when the hero
    // himself may already hold the new values.
    std::array<int, 4> before_{};                     // his values while the step was offered
    // Written by showNeeds and read by breakThrough, so a tap is judged by the same numbers the
    // player sees.
    int awakeningAbove_ = 0, held_ = 0, cost_ = 0;    // as shown

    BIND(Node, NodeSpine, spinebefore_node, spineafter_node, arrow_stepafter, arrow_step, break_node, step_node)
    BIND(Sprite, qualitybefore_img, qualityafter_img, skill)
    BIND(Label, lblCondition, itemneed_txt, itemhave_txt, step_before, step_after, skillname_txt, skillinfo_txt)
    BIND(CommItemCCB, itemcost_btn)
    BoundList<Node> stars_{*this, "star_step%d", 1, breakthroughSteps}, ways_{*this, "arrow_step%d", 1, breakthroughSteps};
    BoundList<Node> arrows_{*this, "arrow%d", 1, 8};
    FourLabels valuesNow_{*this, "old_atk1", "old_def1", "old_Hp1", "old_spd1"};
    FourLabels valuesNext_{*this, "new_atk1", "new_def1", "new_Hp1", "new_spd1"};
    FourLabels gains_{*this, "grow_atk1", "grow_def1", "grow_Hp1", "grow_spd1"};
    Bound<Node> gainMarks_[4]{
        {*this, "growatk_node1"}, {*this, "growdef_node1"}, {*this, "growHp_node1"}, {*this, "growspdnode1"}};
    FourLabels growthNow_{*this, "old_atkgrow", "old_defgrow", "old_hpgrow", "old_spdgrow"};
    FourLabels growthNext_{*this, "new_atkgrow", "new_defgrow", "new_hpgrow", "new_spdgrow"};
    FourLabels ratesNow_{*this, "old_atk", "old_def", "old_Hp", "old_spd"};
    FourLabels ratesNext_{*this, "new_atk", "new_def", "new_Hp", "new_spd"};
};
SCREEN(FightHeroBreak)

// ---- Opening

void GameMainScene::enterFightHeroBreak(int64_t hero) {
    if (auto* s = Role::self()->getHeroByUUID(hero) ? pop<FightHeroBreak>(1) : nullptr) {
        s->initLayerByHeroUUID(hero);
        s->setVisible(true);
    }
}

// Sets up what blinks for as long as the screen lives. The marks that depend on the steps taken
// are switched in showWay.
void FightHeroBreak::loaded() {
    setOperatorState();
    itemcost_btn->clickHandler = {this, &Self::tellOfCost};
    blink(*arrow_step);
    for (const auto& arrow : arrows_) blink(*arrow);
    for (const FourLabels* coming : {&growthNext_, &ratesNext_})
        for (const Bound<Label>& label : *coming) blink(*label);
}

// Draws what stays the same through all the steps, namely figure, badges and rarity marks, then
// leaves the rest to refreshLayer, which runs again after each step.
void FightHeroBreak::initLayerByHeroUUID(int64_t uuid) {
    hero_ = uuid;
    if (!hero()) return;
    const ROLE_ITEM_INFO& info = hero()->info;
    const BadgeStyle badge{.awakening = info.jueXingLevel, .large = true, .anchor = {0, 0.5f}};
    // Clears the node first, or a second call would lay one figure over another.
    NodeSpine->removeAllChildren();
    addFigure(*NodeSpine, hero()->row->figure);
    getHeroNToURByItemId(*qualitybefore_img, info.itemId, badge);
    getHeroNToURByItemId(*qualityafter_img, RoleAssist::getURGodHeroIdBySSSRGodHeroId(info.itemId), badge);
    showRarityMark(*spinebefore_node, 5);
    showRarityMark(*spineafter_node, 6);
    refreshLayer();
}

// ---- Drawing

void FightHeroBreak::refreshLayer() {
    if (!hero()) return;
    // With all steps taken, the next breakthrough is the change into the UR form, and only then is
    // a form built.
    const bool last = hero()->info.tuPoLevel >= breakthroughSteps;
    const std::optional<BreakthroughNeeds> needs = nextBreakthrough(hero()->info);
    const std::unique_ptr<Hero> form = last ? urFormOf(*hero()) : nullptr;
    // At most one of the two halves shows: step_node while steps remain, break_node once they are
    // done and a form exists. Without needs both stay hidden.
    step_node->setVisible(needs && !last);
    break_node->setVisible(needs && form);
    if (!needs || (last && !form)) return;

    showWay(hero()->info.tuPoLevel);
    showNeeds(*needs);
    if (form) showUrForm(*hero(), *form);
    else showStep(*hero());
}

// What comes next blinks.
void FightHeroBreak::showWay(int stepsTaken) {
    // With two steps taken, the stars at indexes 0 to 2 are visible and the one at 2 blinks
    // together with its way. With all four taken, every star is steady and the marks of the UR
    // form blink instead.
    for (int step = 0; step < breakthroughSteps; ++step) {
        stars_[step]->setVisible(step <= stepsTaken);
        // The unblink matters on a redraw: the mark that blinked for the step just taken has to
        // come to rest.
        for (Node* mark : {&*stars_[step], &*ways_[step]}) (step == stepsTaken ? blink : unblink)(*mark);
    }
    for (Node* mark : std::initializer_list<Node*>{&*arrow_stepafter, &*qualityafter_img})
        (stepsTaken >= breakthroughSteps ? blink : unblink)(*mark);
}

void FightHeroBreak::showNeeds(const BreakthroughNeeds& needs) {
    constexpr Color met{79, 182, 40}, missed{205, 72, 31};
    awakeningAbove_ = needs.awakeningAbove;
    lblCondition->setString(textOf("JUEXING_TUPO", awakeningAbove_));
    // The awakening has to exceed the number, not just reach it: if awakeningAbove_ is 5, level 5
    // is still missed and 6 is met. breakThrough tests the same limit the other way round.
    lblCondition->setColor(hero()->info.jueXingLevel > awakeningAbove_ ? met : missed);

    // Only the first cost is shown and counted. It has to resolve to an item, since the cell and
    // the count in the bag both go by item id.
    const rewardStu* cost = needs.costs->empty() ? nullptr : &needs.costs->front();
    const ItemTableData* item = cost ? RoleAssist::getItemDataByDropType(DROP_TYPE{cost->type}, cost->id) : nullptr;
    if (!item) return;
    cost_ = cost->count;
    held_ = RoleAssist::getItemCountByItemId(item->id, Role::self()->bag);
    itemcost_btn->setData(item->id, 0, false, true);
    setCount(*itemhave_txt, held_, cost_, {.need = &*itemneed_txt, .enough = met, .shortage = missed});
}

void FightHeroBreak::showStep(const Hero& hero) {
    step_before->setString(textOf("HERO_TUPO_ATTR_JIE", hero.info.tuPoLevel));
    step_after->setString(textOf("HERO_TUPO_ATTR_JIE", hero.info.tuPoLevel + 1));
    // Must be renewed at each drawing, as these are the values the next result screen will show as
    // the old ones.
    before_ = mainValuesOf(hero);
    const std::array<int, 4> after = valuesAfterStep(hero, before_);
    valuesNow_.show("%d", before_);
    valuesNext_.show("%d", after);
    for (size_t i = 0; const Bound<Label>& gain : gains_) {
        // Widened to 64 bits before subtracting, so the difference can't overflow an int.
        gain->setString("%d", int64_t{after[i]} - before_[i]);
        // The mark stands 10 units past the end of the gain's text, so the string has to be set
        // before its width is read. The index moves on here, after its last use in the round.
        gainMarks_[i++]->setPositionX(gain->getPositionX() + gain->getContentSize().width + 10);
    }
}

// Growth is taken at each one's own awakening level, so the form's column follows the level that
// urFormOf gave it.
void FightHeroBreak::showUrForm(const Hero& god, const Hero& form) {
    growthNow_.show("%.1f", growthOf(*god.row, god.info.jueXingLevel));
    growthNext_.show("%.1f", growthOf(*form.row, form.info.jueXingLevel));
    ratesNow_.show("%.2f%%", ratesOf(god));
    ratesNext_.show("%.2f%%", ratesOf(form));
    showUrSkill(form, *skill, *skillname_txt, *skillinfo_txt);
}

// ---- Taps

void FightHeroBreak::breakThrough() {
    if (!hero()) return;
    // The checks run in order, so a player short of both awakening and items hears of the
    // awakening first. While steps remain the screen stays open and is redrawn by the reply; the
    // request for the UR form closes it, but only if it was really sent.
    if (hero()->info.jueXingLevel <= awakeningAbove_) toast("FLYUP_NEED_LEVEL", awakeningAbove_);
    else if (held_ < cost_) toast("SHENBING_TUPO_NO_ITEM");
    else if (hero()->info.tuPoLevel < breakthroughSteps)
        request(STRUCT_NCS_ROLE_HERO_BEFORE_TUPO{hero_.uuid}, {.wait = true, .once = true});
    else if (request(STRUCT_NCS_ROLE_HERO_TUPO_UR{hero_.uuid}, {.wait = true, .once = true})) dismiss();
}

// ---- The reply to a step. That to the last one goes to the upgrade screen.

void FightHeroBreak::stepUpSucceed() {
    // The result screen has to get before_ ahead of refreshLayer, which overwrites it with the new
    // values through showStep.
    mainScene().enterFightHeroEffect_BreakStep(hero_.uuid, {before_.begin(), before_.end()});
    refreshLayer();
}

// Any result but 0 is a failure and leaves the screens as they are.
static void showStepTaken(const STRUCT_NCS_ROLE_HERO_BEFORE_TUPO_RTN& r) {
    if (r.result != 0) {
        toast("HERO_TUPO_SHIBAI");
        return;
    }
    // The upgrade screen is refreshed whether or not this one is still open. The player may have
    // closed it while the reply was on its way, hence the test that follows.
    calls::refreshHeroUpgrade();
    if (auto* s = shownScreen<FightHeroBreak>()) s->stepUpSucceed();
}
// No method here calls showStepTaken; it is reached through this row.
static const SceneRows shown{showStepTaken};
