// Four inscriptions are lit one by one. Then forging takes weapons and items, and its bearer takes less harm.
#include "Classes/GameMain/Items/DivineWeapon/GrowthPage.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"

static constexpr int inscriptions = 4, forgeLight = 249;

class WeaponForgePage : public Screen<WeaponForgePage>, public GrowthPage {
public:
    static void describe(Spec& s) {
        s.click("stuffActive_forgeClick", &Self::stuffActive_forgeClick)
            .click("menuCallbackPromote_active", &Self::inscribe, "miPromote_active")
            .click("menuCallbackPromote_forge", &Self::forge)
            .click("OnForgePreviewBtnClick", &Self::preview);
    }
    void show(const ShenBing&) override;
    // The weapon passed in already has the new step. The page still shows the old one, and the
    // difference decides which animation plays.
    void celebrate(const ShenBing&) override;

private:
    // One of the four steps: its picture, the frame that marks it as next, the label of its gain
    // and the node where its light plays.
    struct Inscription {
        Bound<Sprite> picture, frame;
        Bound<Label> gain;
        Bound<Node> effect;
        void show(bool lit, bool isNext, const Color&);
    };

    void loaded() override;
    void showInscriptions(const ShenBing&);
    void showForging(const ShenBing&);
    void showAgain();
    void lightAll();
    void blazeUp();
    void joinForgeLines();
    void showForged();
    void announce() { broadcast(weaponForged); }
    void stuffActive_forgeClick() { ink_.tellSource(); }
    void inscribe();
    void forge();
    void preview() { mainScene().enterSuperWeaponForge_preview(weapon_.uuid); }

    ItemRef<ShenBing> weapon_;
    Color litColor_, dimColor_;
    // Set by show() and left alone by celebrate(), which needs the old value to compare with.
    int shownStage_ = 0;    // of forging: a new one is celebrated as such
    ItemCost ink_{{*this, "stuff_active"}, {*this, "StuffNum_active"}};
    // The order matters: the index is compared with forgingStar and also picks the gain from the
    // table row, so atk is lit first and spd last.
    Inscription steps_[inscriptions]{
        {{*this, "atk_img"}, {*this, "atk_imgselect"}, {*this, "atknum_txt"}, {*this, "atkspine_node"}},
        {{*this, "def_img"}, {*this, "def_imgselect"}, {*this, "defnum_txt"}, {*this, "defspine_node"}},
        {{*this, "hp_img"}, {*this, "hp_imgselect"}, {*this, "hpnum_txt"}, {*this, "hpspine_node"}},
        {{*this, "spd_img"}, {*this, "spd_imgselect"}, {*this, "spdnum_txt"}, {*this, "spdspine_node"}}};
    BIND(Node, NodeActive, NodeForge, NodeForgeTop, forgespine_node)
    BIND(MenuItem, miPromote_active)
    BIND(Label, DRnum_txt, forgecondition_txt)
    BIND(Sprite, forgelevel_img, final_img)
    BIND(MaterialSlots, slots)
    BoundList<Node> line_{*this, "line%d_active", 1, inscriptions - 1}, forgeLine_{*this, "line%d_forge", 1, 4};
};
SCREEN(WeaponForgePage)

// The layout shows the gain of a lit inscription first, and then one to come.
void WeaponForgePage::loaded() {
    // Must be read before anything is drawn, since Inscription::show() overwrites the colours of
    // these labels.
    litColor_ = steps_[0].gain->getColor();
    dimColor_ = steps_[1].gain->getColor();
    slots->stackTapped = {this, [](Self*, int item) { mainScene().enterPropsGetDetails(item, 20); }};
}

// ---- How it draws itself

void WeaponForgePage::show(const ShenBing& weapon) {
    weapon_ = &weapon;
    shownStage_ = weapon.info.forgingStage;
    // Chooses one of three views: the top, the inscriptions or the forging. At the top next stays
    // null, which rules out the other two.
    const bool atTop = ShenBingForgingAssist::isMaxStageLevel(weapon.info.itemId, shownStage_) == 1;
    const ShenBingForgingTableData* next = atTop ? nullptr : weapons::nextForgingOf(weapon);
    // Inscriptions come first. Forging appears once there is a next forging but no inscription
    // left to light.
    const bool inscribes = next && weapons::nextInscriptionOf(weapon);
    NodeForgeTop->setVisible(atTop);
    NodeActive->setVisible(inscribes);
    NodeForge->setVisible(next && !inscribes);
    if (inscribes) showInscriptions(weapon);
    else if (next) showForging(weapon);
}

// Runs at the end of a celebration, after a delay, so the weapon is looked up again and may be
// gone by then.
void WeaponForgePage::showAgain() {
    if (const ShenBing* weapon = weapon_.get()) show(*weapon);
}

// Draws one step in one of three states: lit, next in turn with a blinking frame, or still to
// come.
void WeaponForgePage::Inscription::show(bool lit, bool isNext, const Color& color) {
    picture->setGrey(!lit);
    showBlinking(*frame, isNext);
    gain->setColor(color);
}

// Call it only when both nextForgingOf() and nextInscriptionOf() find something. show() has
// checked that, and the results are used here untested.
void WeaponForgePage::showInscriptions(const ShenBing& weapon) {
    const auto& all = weapons::nextForgingOf(weapon)->inscriptions;
    const int lit = weapon.info.forgingStar;
    // celebrate() switched the button off for the length of its animation, and this redraw gives
    // it back.
    miPromote_active->setEnabled(true);
    for (int i = 0; i < line_.size(); ++i) line_[i]->setVisible(i + 1 < lit);
    for (int i = 0; i < inscriptions; ++i) {
        // With 2 lit, steps 0 and 1 are in colour, step 2 has the blinking frame, and step 3 is
        // just grey.
        steps_[i].show(i < lit, i == lit, i < lit ? litColor_ : dimColor_);
        // The table row may list fewer gains than there are steps. The labels beyond it keep their
        // text.
        if (size_t(i) < all.size()) steps_[i].gain->setString("+%d", all[size_t(i)].value);
    }
    const LightInscriptionCost& next = *weapons::nextInscriptionOf(weapon);
    ink_.show(next.itemId, next.count);
}

// Relies on show() having found a next forging. It also resets what the last celebration changed:
// the picture turns grey again and the lines disappear.
void WeaponForgePage::showForging(const ShenBing& weapon) {
    constexpr int ofItems = 3;
    const ShenBingForgingTableData& next = *weapons::nextForgingOf(weapon);
    // The table holds a fraction, so 0.05 is shown as "5%".
    DRnum_txt->setString("%.0f%%", next.damageReduction * 100);
    ::showForging(*forgelevel_img, next.stage);
    final_img->setGrey(true);
    for (const auto& line : forgeLine_) line->setVisible(false);
    // The condition blinks as long as the weapon's awakening falls short of it. forge() applies
    // the same comparison and refuses.
    showBlinking(*forgecondition_txt, weapon.info.jueXingLevel < next.awakeningNeeded);
    if (const auto* needed = ShenBingUtils::GetShenBingJueXingTableData(weapon.info.itemId, next.awakeningNeeded))
        forgecondition_txt->setString(textOf("SW_FORGE_JIE_LIMIT", needed->stage));

    std::vector<MaterialNeed> needs;
    // Costs of kind ofItems ask for a stack of an item by id and count, and the other kinds ask
    // for weapons. Their order is kept, because forge() reads the slots back by position, from 0
    // to 2.
    for (const ForgingShenBingCost& cost : next.costs)
        needs.push_back(cost.kind == ofItems ? MaterialNeed{.itemId = cost.id, .count = cost.count, .isStack = true}
                                             : slotFor(weapon, weapons::needOf(cost)));
    slots->setNeeds(PickFor::WeaponForging, needs);
}

// ---- A step has succeeded

void WeaponForgePage::celebrate(const ShenBing& weapon) {
    weapon_ = &weapon;
    // Ends a celebration still under way, so that its delayed redraw can't cut into this one.
    stopAllActions();
    const auto then = [this](void (Self::*f)()) { return CallFunc::create(this, f); };
    // A higher stage than the one shown means a forging, for example 3 after 2. Otherwise an
    // inscription was lit.
    if (weapon.info.forgingStage > shownStage_) {
        playOnceIn(*forgespine_node, forgeLight, "idle1");
        // Counted from the start: the lines join at 0.5 s, the picture gains its colour at 0.66 s,
        // the forging is announced at 1.66 s, and the page is redrawn at 1.86 s. The redraw comes
        // last because it hides the lines and greys the picture again.
        runAction(Sequence::create({DelayTime::create(0.5f), then(&Self::joinForgeLines), DelayTime::create(0.16f),
                                    then(&Self::showForged), DelayTime::create(1), then(&Self::announce), DelayTime::create(0.2f),
                                    then(&Self::showAgain)}));
        return;
    }
    // Stays off until the redraw, so the next inscription can't be asked for during the animation.
    miPromote_active->setEnabled(false);
    Sound::playSound("Sound/choujiang.ogg");
    const int lit = weapon.info.forgingStar;
    // The count is also the position of the newest step, less one: with 3 lit, the light plays on
    // steps_[2]. A count outside 1 to 4 plays none.
    if (lit >= 1 && lit <= inscriptions) playOnceIn(*steps_[lit - 1].effect, forgeLight);
    // An ordinary step is redrawn after 0.9 s. The last one first lights the whole row at 0.9 s
    // and makes it blaze at 1.2 s, and the redraw at 2.7 s moves on from the inscriptions.
    if (lit < inscriptions) runAction(Sequence::create({DelayTime::create(0.9f), then(&Self::showAgain)}));
    else
        runAction(Sequence::create({DelayTime::create(0.9f), then(&Self::lightAll), DelayTime::create(0.3f), then(&Self::blazeUp),
                                    DelayTime::create(1.5f), then(&Self::showAgain)}));
}

// Completes the row by hand. Calling show() here would leave the inscriptions before they had
// blazed.
void WeaponForgePage::lightAll() {
    for (Inscription& step : steps_) step.show(true, false, litColor_);
    for (const auto& line : line_) line->setVisible(true);
}

void WeaponForgePage::blazeUp() {
    for (const Inscription& step : steps_) playOnceIn(*step.effect, forgeLight);
}

void WeaponForgePage::joinForgeLines() {
    for (const auto& line : forgeLine_) line->setVisible(true);
}

void WeaponForgePage::showForged() { final_img->setGrey(false); }

// ---- What each tap does

void WeaponForgePage::inscribe() {
    if (!ink_.isMet()) toast("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH");
    else
        request(STRUCT_NCS_ROLE_SHENBING_INSCRIPTION{weapon_.uuid},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_INSCRIPTION Error!"});
}

void WeaponForgePage::forge() {
    const ShenBing* weapon = weapon_.get();
    // Stays null if the weapon is gone, so the later uses of weapon, which all stand behind a test
    // of next, can't meet a null pointer.
    const ShenBingForgingTableData* next = weapon ? weapons::nextForgingOf(*weapon) : nullptr;
    // Missing materials are reported before a lacking awakening. With the slots filled but no next
    // forging, the tap does nothing.
    if (!slots->isFilled()) toast("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH");
    else if (next && weapon->info.jueXingLevel < next->awakeningNeeded) toast("SW_FORGE_JIE_NOT");
    else if (next)
        confirmUse(slots->chosen(), *this,
                   STRUCT_NCS_ROLE_SHENBING_FORGING{weapon_.uuid, slots->counted(0), slots->counted(1), slots->counted(2)},
                   {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_FORGING Error!"});
}
