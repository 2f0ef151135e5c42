// The training: the server rolls a change for each of the four values, and the player saves the roll or drops it.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Ascension/HeroFlying_Xiulian_Ball.h"
#include "Classes/GameMain/Heroes/Ascension/training.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "stage/SecondTap.h"
#include "stage/Timeline.h"

using namespace ascension;

// The roll itself is kept in the role's data and not here. A reply only makes the screen read that
// data again, so train(), save() and cancel() all end in refresh(), directly or through their
// replies.
class HeroFlying_Xiulian : public Screen<HeroFlying_Xiulian> {
public:
    static void describe(Spec&);
    void show(int64_t hero, GameMainLayerState returnState);
    void setVisible(bool) override;

private:
    void loaded() override;
    bool isAllAtTop() const;
    const Sitem_special* roll() const;    // that waits to be saved, also when he has been elsewhere since; or null
    void refresh();
    void chooseMode(int mode);
    void train(int mode);
    void save();
    void cancel();
    void showValues() { mainScene().enterHeroFlyTips(hero_); }
    void help() { mainScene().enterHeroFlyHelp(trainingHelp); }
    void leave();
    void rolled(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE&);
    void saved(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE&);
    void flyFightPoint();

    int64_t hero_ = 0;
    GameMainLayerState returnState_;
    // The mode can't change while a roll waits, and it is kept when another hero is shown.
    int mode_ = Ordinary;
    // Set just before the request to save, so that saved() can tell which values came to a new
    // step.
    Sitem_special beforeSaving_;
    bool powerIsDue_ = false;    // it is counted anew when the timeline of a new step ends
    // The order must follow ascension::Value, because loaded() and refresh() find the ball of a
    // kind at index kind - 1.
    BIND(HeroFlying_Xiulian_Ball, gong, fang, xue, su)
    const Slot<HeroFlying_Xiulian_Ball>* const balls_[4] = {&gong, &fang, &xue, &su};
    BIND(Label, AllNum1, AllNum2, CoinNum, CoinNum2, CoinNum3)
    BIND(Sprite, HeroProIcon)
    BIND(Node, SpineNode, NodeBtnEffect, SelectedGold, SelectedGold2, miXiulian, miXiulian2, Button1, Button2, full, ordinary,
         advanced)
};
SCREEN(HeroFlying_Xiulian)

void HeroFlying_Xiulian::describe(Spec& s) {
    // The two mode buttons share one handler and so do the two training buttons; the number bound
    // to each tells them apart.
    s.click("ShuxingBtnClick", &Self::showValues, "ShuxingBtn")
        .click("helpClick", &Self::help)
        .click("ReturnButtonClick", &Self::leave, "ReturnButton")
        .click("BlueClick", &Self::chooseMode, {}, Ordinary)
        .click("Blue2Click", &Self::chooseMode, {}, Advanced)
        .click("XiulianClick", &Self::train, "miXiulian", Ordinary)
        .click("Xiulian2Click", &Self::train, "miXiulian2", Advanced)
        .click("SaveBtn", &Self::save, "Save")
        .click("canselBtn", &Self::cancel, "cansel")
        .reply(&Self::rolled)
        .reply(&Self::saved)
        .timelines("xiulainsuccess");
}

void openTraining(int64_t hero, GameMainLayerState returnState) {
    if (!serverAllows(Module::Ascension)) return;
    if (auto* s = mainScene().page<HeroFlying_Xiulian>()) {
        s->show(hero, returnState);
        s->setVisible(true);
        mainScene().setCurrentLayerState(Page::AscensionTraining);
        mainScene().showBar(true);
        stage::skipSecondTap();
    }
}

void HeroFlying_Xiulian::loaded() {
    // Each ball must learn its kind before the first setData(), which picks texts and pictures by
    // it.
    for (const Value kind : values) (*balls_[kind - 1])->initData(kind);
    // The price shown must agree with the one item of each sort that train() asks for.
    for (Label* cost : {&*CoinNum, &*CoinNum2, &*CoinNum3}) cost->setString("%d", 1);
    loopIn(*NodeBtnEffect, trainingButtonGlow);
}

void HeroFlying_Xiulian::show(int64_t hero, GameMainLayerState returnState) {
    hero_ = hero;
    returnState_ = returnState;
    showTrainee(hero, *SpineNode, *HeroProIcon);
    refresh();
}

// The timeline may not come to its end once the screen is hidden, so a power count that is still
// due is made here.
void HeroFlying_Xiulian::setVisible(bool on) {
    Screen::setVisible(on);
    if (!on) flyFightPoint();
}

// ---- Drawing

bool HeroFlying_Xiulian::isAllAtTop() const {
    const Sitem_special saved = trainingOf(hero_);
    return std::ranges::all_of(values,
                               [&](Value kind) { return RoleAssist::getHeroFlyIsMaxStep(int(kind), valueOf(saved, kind)); });
}

const Sitem_special* HeroFlying_Xiulian::roll() const {
    // The role has room for one roll. If it belongs to another hero, this screen behaves as if
    // there were none, and train() names its owner.
    const Sitem_special& last = role<RoleHeroes>().flyUpRoll;
    return last.heroUuid == hero_ ? &last : nullptr;
}

void HeroFlying_Xiulian::refresh() {
    const Sitem_special saved = trainingOf(hero_);
    // No change and a change of zero are different things for a ball: without a roll it gets
    // nullopt and shows no sign at all.
    for (const Value kind : values)
        (*balls_[kind - 1])->setData(valueOf(saved, kind), roll() ? std::optional(valueOf(*roll(), kind)) : std::nullopt);
    AllNum1->setString("%d", Role::self()->GetItemCountByItemId(pill));
    AllNum2->setString("%d", Role::self()->GetItemCountByItemId(advancedPill));
    SelectedGold->setVisible(mode_ == Ordinary);
    SelectedGold2->setVisible(mode_ == Advanced);
    allowTaps(*ordinary, mode_ != Ordinary);
    allowTaps(*advanced, mode_ != Advanced);

    // Exactly one of three states is drawn: a waiting roll with its two buttons, the training
    // button of the chosen mode, or the sign that all four values are full. A waiting roll goes
    // before a full hero, so it can still be saved or dropped.
    const bool trains = !roll() && !isAllAtTop();
    miXiulian->setVisible(trains && mode_ == Ordinary);
    miXiulian2->setVisible(trains && mode_ == Advanced);
    NodeBtnEffect->setVisible(trains);
    Button1->setVisible(roll());
    Button2->setVisible(roll());
    full->setVisible(!roll() && !trains);
}

// ---- Taps

void HeroFlying_Xiulian::chooseMode(int mode) {
    if (!serverAllows(Module::Ascension)) return;
    // The buttons for the roll have taken the place of the training buttons, so a new mode would
    // have nothing to act on until he decides.
    if (roll()) return toast("HERO_FLY_CANT_CUT_MODEL");
    mode_ = mode;
    refresh();
}

void HeroFlying_Xiulian::train(int mode) {
    constexpr const char* tooFew = "HERO_FLY_XL_NOTENOUGH";
    // The mode bound to the button must be the chosen one, and one value below its top is enough
    // to train.
    if (!serverAllows(Module::Ascension) || mode != mode_ || isAllAtTop()) return;
    // The roll is looked up by its owner, whoever that is. If no such hero is found, it does not
    // stop the training.
    if (const Hero* other = Role::self()->getHeroByUUID(role<RoleHeroes>().flyUpRoll.heroUuid); other && other->itemRow)
        return toast("HERO_FLY_OTHER_WAITS", other->itemRow->name);    // the server keeps one roll
    // The ordinary training takes one pill; the advanced one needs that pill and an advanced pill
    // as well. The check stops at the first sort he lacks.
    if (!holdsItems(pill, 1, tooFew) || (mode == Advanced && !holdsItems(advancedPill, 1, tooFew))) return;
    request(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN{hero_, mode}, {.wait = true, .once = true});
}

void HeroFlying_Xiulian::save() {
    if (!serverAllows(Module::Ascension) || !roll()) return;
    // This must be copied before the request, since the role's data holds the new values by the
    // time saved() runs.
    beforeSaving_ = trainingOf(hero_);
    request(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE{hero_}, {.wait = true, .once = true});
}

void HeroFlying_Xiulian::cancel() {
    // The local roll is cleared without waiting for an answer, so refresh() brings the training
    // button back at once. The request names no hero, as there is only one roll to drop.
    role<RoleHeroes>().flyUpRoll = {};
    request(STRUCT_NC_ROLE_HERO_FEISHENG_XIULIAN_DROP{});
    refresh();
}

void HeroFlying_Xiulian::leave() {
    // A waiting roll keeps him on this screen until he saves or drops it.
    if (roll()) toast("HERO_FLY_CANT_CUT_MODEL");
    else returnToPotential(hero_, returnState_);
}

// ---- Replies

void HeroFlying_Xiulian::rolled(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_RESPONSE& r) {
    passed(r.result, {otherwise("HERO_FLY_XL_Fail")});
    // Drawn again after a failure too; a new roll is read from the role's data and not from this
    // reply.
    refresh();
}

void HeroFlying_Xiulian::saved(const STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE_RESPONSE& r) {
    // This comes before the check of the result, so the screen agrees with the role's data even
    // when saving failed. Any result but zero ends here.
    refresh();
    if (r.result) return;
    const Sitem_special now = trainingOf(hero_);
    const auto hasRisen = [&](Value kind) {
        // Steps are compared and not totals: a gain that stays within the same step does not count
        // as a rise.
        return stepOf(kind, valueOf(now, kind)) > stepOf(kind, valueOf(beforeSaving_, kind));
    };
    // Must be set before either branch, as flyFightPoint() does nothing without it.
    powerIsDue_ = true;
    stage::TimelinePlayer* timelines = stage::timelineOf(this);
    // The count waits for the timeline only if one value has risen a step and the screen is
    // visible. Otherwise it is made straight away.
    if (timelines && isShown() && std::ranges::any_of(values, hasRisen)) {
        timelines->setCompletion({this, &Self::flyFightPoint});
        timelines->run("xiulainsuccess");
    } else {
        flyFightPoint();
    }
}

void HeroFlying_Xiulian::flyFightPoint() {
    // The flag is read and cleared in one go, so the end of the timeline and the hiding of the
    // screen can both call this and the power is still counted once.
    if (!std::exchange(powerIsDue_, false)) return;
    Role::self()->recaluateFightPoint();
    mainScene().RefreshRoleInfoLayer();
}
