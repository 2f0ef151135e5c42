// Seven stars are lit one by one. Then a stage takes an item and other weapons.
#include "Classes/GameMain/Items/DivineWeapon/GrowthPage.h"

#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"

using weapons::starsOfStage;

class WeaponStarPage : public Screen<WeaponStarPage>, public GrowthPage {
public:
    static void describe(Spec& s) {
        s.click("starItemClick", &Self::starItemClick)
            .click("menuCallbackAdvance", &Self::lightStar, "miAdvance")
            .click("stuffA_starClick", &Self::stuffA_starClick)
            .click("menuCallbackPromote_star", &Self::raiseStage, "miPromote");
    }
    void show(const ShenBing&) override;
    void celebrate(const ShenBing&) override;

private:
    // Takes the two colours from the layout before showStars() starts to recolour the labels.
    void loaded() override;
    void showStars(const ShenBing&);
    void showStage(const ShenBing&);
    void showAgain();
    void lightAll();
    void blazeUp();
    void starItemClick() { star_.tellSource(); }
    void stuffA_starClick() { material_.tellSource(); }
    void lightStar();
    void raiseStage();

    ItemRef<ShenBing> weapon_;
    Color litColor_, dimColor_;
    // star_ is the price of a single star, and material_ is the item a new stage takes. Each has
    // its own tap that tells where to get it.
    ItemCost star_{{*this, "starItemIcon"}, {*this, "starItemNum"}}, material_{{*this, "stuffA_star"}, {*this, "StuffANum_star"}};
    BIND(Node, NodeCuiHun, NodeStar, NodeStarTop, NodeStuffa, NodeEffect_7star, NodeEffect_7line)
    BIND(MenuItem, miAdvance)
    BIND(Star, weaponstar1, weaponstar2)
    BIND(Sprite, arrowStarStage)
    BIND(MaterialSlots, slots)
    BoundList<Node> lit_{*this, "star%db", 1, starsOfStage}, next_{*this, "star%dc", 1, starsOfStage},
        line_{*this, "line%d", 1, starsOfStage - 1}, effect_{*this, "NodeEffect_%d", 1, starsOfStage};
    BoundList<Label> gift_{*this, "Attr%d", 1, starsOfStage};
    // Matched by position with the attributes of a stage, so atk, def, hp and spd must stay in
    // this order.
    Bound<Label> gains_[4]{{*this, "atk_txt"}, {*this, "def_txt"}, {*this, "hp_txt"}, {*this, "spd_txt"}};
};
SCREEN(WeaponStarPage)

// The layout shows the first star's gift as that of a lit one, and the fourth as that of one to come.
void WeaponStarPage::loaded() {
    litColor_ = gift_[0]->getColor();
    dimColor_ = gift_[3]->getColor();
}

// ---- How it draws itself

void WeaponStarPage::show(const ShenBing& weapon) {
    weapon_ = &weapon;
    // A weapon without a stage row leaves the page as it was. It also lets showStage() use that
    // row untested.
    if (!weapons::stageOf(weapon)) return;
    // starExp is the number of lit stars. With 3 the stars are shown, with 7 the step to the next
    // stage, and with 7 and no next stage the top.
    const bool full = weapon.info.starExp >= starsOfStage, atTop = full && !weapons::nextStageOf(weapon);
    NodeCuiHun->setVisible(!full);
    NodeStar->setVisible(full && !atTop);
    NodeStarTop->setVisible(atTop);
    if (!full) showStars(weapon);
    else if (!atTop) showStage(weapon);
}

void WeaponStarPage::showAgain() {
    if (const ShenBing* weapon = weapon_.get()) show(*weapon);
}

// Draws the stars for starExp lit ones. With 3, stars 0 to 2 are lit, star 3 blinks as the next,
// and the rest are dim.
void WeaponStarPage::showStars(const ShenBing& weapon) {
    const ShenBingJieTableData* stage = weapons::stageOf(weapon);
    const int stars = weapon.info.starExp;
    // celebrate() had switched the button off until this redraw.
    miAdvance->setEnabled(true);
    for (int i = 0; i < line_.size(); ++i) line_[i]->setVisible(i + 1 < stars);
    for (int i = 0; i < starsOfStage; ++i) {
        lit_[i]->setVisible(i < stars);
        showBlinking(*next_[i], i == stars);
        gift_[i]->setColor(i < stars ? litColor_ : dimColor_);
        // Without a table entry for this star its label keeps its text, though its state and
        // colour are already right.
        if (!stage || size_t(i) >= stage->stars.size()) continue;
        const ShenBingStarAttr& gift = stage->stars[size_t(i)];
        gift_[i]->setString(textOf(format("ADD_ATTR_NAME_TYPE_%d", gift.kind), int(gift.value)));
    }
    // star_ is what lightStar() tests, so the price is renewed whenever the stars are drawn.
    if (const ShenBingStarAttr* next = weapons::nextStarOf(weapon)) star_.show(weapons::starIron, next->count);
}

// Needs both a present and a next stage, which show() has made sure of.
void WeaponStarPage::showStage(const ShenBing& weapon) {
    const ShenBingJieTableData &now = *weapons::stageOf(weapon), &next = *weapons::nextStageOf(weapon);
    // The left picture is the stage the weapon has and the right one the stage it would reach,
    // counted one lower than info.level: at level 3 they are given 2 and 3.
    weaponstar1->show(weapon.info.level - 1);
    weaponstar1->setNodeVisible(true);
    weaponstar2->show(weapon.info.level);
    weaponstar2->setblinkElement(true);
    for (size_t i = 0; Label * gain : {&*gains_[0], &*gains_[1], &*gains_[2], &*gains_[3]}) {
        // A gain can be worked out only where both stages list the attribute. The label gets no
        // new text otherwise.
        const bool known = i < now.attributes.size() && i < next.attributes.size();
        showBlinking(*gain, known);
        // The difference between the stages, with any fraction cut off: 120 to 150.5 reads "+30".
        if (known) gain->setString("+%d", int(next.attributes[i].value - now.attributes[i].value));
        ++i;
    }
    blink(*arrowStarStage);

    material_.show(now.itemId, now.itemCount);
    // Some stages take the item alone. The slots are hidden then, and the item is moved to the
    // right to suit.
    const bool needsWeapons = now.weaponCount > 0;
    slots->setVisible(needsWeapons);
    NodeStuffa->setPositionX(needsWeapons ? 0 : 60);
    // The needs are set even when there are none, because raiseStage() asks the slots in either
    // case and must not find those of another weapon.
    slots->setNeeds(PickFor::WeaponStars,
                    needsWeapons ? std::vector{slotFor(weapon, weapons::needOf(now))} : std::vector<MaterialNeed>());
}

// ---- A star has been gained

void WeaponStarPage::celebrate(const ShenBing& weapon) {
    constexpr int starLight = 235;
    weapon_ = &weapon;
    // No further star can be asked for until showStars() switches this on again.
    miAdvance->setEnabled(false);
    Sound::playSound("Sound/choujiang.ogg");
    const int stars = weapon.info.starExp;
    // Star n has its effect at index n - 1, so a count outside 1 to 7 has to be kept out.
    if (stars >= 1 && stars <= starsOfStage) playOnceIn(*effect_[stars - 1], starLight, "swstar_1");
    // Drops the steps of an earlier celebration, whose redraw would otherwise break into the new
    // one.
    stopAllActions();
    const auto then = [this](void (Self::*f)()) { return CallFunc::create(this, f); };
    // Up to the sixth star the page is redrawn after 0.3 s. The seventh lights everything at 0.3
    // s, blazes at 0.8 s and is redrawn at 3.8 s, when show() leaves the stars behind.
    if (stars < starsOfStage) runAction(Sequence::create({DelayTime::create(0.3f), then(&Self::showAgain)}));
    else
        runAction(Sequence::create({DelayTime::create(0.3f), then(&Self::lightAll), DelayTime::create(0.5f), then(&Self::blazeUp),
                                    DelayTime::create(3), then(&Self::showAgain)}));
}

// Sets the finished row directly, since show() would already switch to the next stage or the top
// with seven stars lit.
void WeaponStarPage::lightAll() {
    for (int i = 0; i < starsOfStage; ++i) {
        showBlinking(*next_[i], false);
        lit_[i]->setVisible(true);
        gift_[i]->setColor(litColor_);
    }
    for (const auto& line : line_) line->setVisible(true);
}

void WeaponStarPage::blazeUp() {
    constexpr int starLight = 235;
    playOnceIn(*NodeEffect_7star, starLight, "swstar_7");
    playOnceIn(*NodeEffect_7line, starLight, "swstar_7line");
}

// ---- What each tap does

void WeaponStarPage::lightStar() {
    if (!star_.isMet()) toast("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH");
    else
        request(STRUCT_NCS_ROLE_SHENBING_STAR_REQUEST{weapon_.uuid},
                {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_STAR Error!"});
}

void WeaponStarPage::raiseStage() {
    // Both halves of the price must be there: the item and the weapons. A stage that takes no
    // weapons has set empty needs.
    if (!material_.isMet() || !slots->isFilled()) toast("SHENJIANGDUIHUAN_CAILIAO_NOT_ENOUGH");
    else
        confirmUse(slots->chosen(), *this, STRUCT_NCS_ROLE_SHENBING_JIE_REQUEST{weapon_.uuid, slots->chosen()},
                   {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_JIE Error!"});
}
