// How one finger chooses a skill of the lord, and aims it. A and B are dragged to their place, or armed by a tap and cast by
// the next one. C is cast by its tap.
#pragma once

#include "stage/Geometry.h"

#include <optional>

enum class LordSkill { A, B, C };    // rallies a tower; strikes a place; the artifact's

class SkillGesture {
public:
    enum class Outcome { Nothing, Armed, Cast };

    std::optional<LordSkill> skill() const { return skill_; }    // that is chosen
    bool isDragging() const { return skill_ && phase_ == Dragged; }

    void press(LordSkill, stage::Point);
    void move(stage::Point);
    Outcome lift(std::optional<LordSkill> over);    // above this skill's button, or the field. A cast ends the gesture
    void reset() { skill_.reset(); }

private:
    enum Phase { Pressed, Dragged, Armed } phase_ = Pressed;
    std::optional<LordSkill> skill_;
    stage::Point pressedAt_;
};
