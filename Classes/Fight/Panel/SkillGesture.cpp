/*
 * Follows one finger from press to lift and tells whether the chosen skill is cast, armed or
 * neither.
 */
#include "Classes/Fight/Panel/SkillGesture.h"

void SkillGesture::press(LordSkill skill, stage::Point at) {
    skill_ = skill;
    phase_ = Pressed;
    pressedAt_ = at;
}

void SkillGesture::move(stage::Point to) {
    constexpr float tremble = 10;
    if (phase_ == Pressed && skill_ != LordSkill::C && length(to - pressedAt_) > tremble) phase_ = Dragged;
}

SkillGesture::Outcome SkillGesture::lift(std::optional<LordSkill> over) {
    if (!skill_) return Outcome::Nothing;
    if (skill_ == LordSkill::C || phase_ == Dragged || (phase_ == Armed && !over)) {
        // C needs the finger still on its own button; A and B need it off the buttons, so a drag
        // back onto one cancels.
        const bool casts = skill_ == LordSkill::C ? over == skill_ : !over;
        reset();
        return casts ? Outcome::Cast : Outcome::Nothing;
    }
    // An armed skill lifted over a button stays armed.
    if (phase_ != Pressed || over != skill_) return Outcome::Nothing;
    phase_ = Armed;
    return Outcome::Armed;
}
