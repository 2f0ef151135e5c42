/*
 * Draws one skill button from its skill, the energy at hand and its cool-down. Whatever changes
 * one of these ends in refresh, which sets the glow and the icon together. The casts and the
 * shortest time between them are only counted.
 */
#include "Classes/Fight/Panel/LordSkillButton.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Whole.h"
#include "stage/Skeleton.h"

SCREEN(LordSkillButton, "PveSkillButton")

void LordSkillButton::loaded() {
    constexpr int readySpine = 3;
    nodeReady->addChild(SpineMaker::createSpine(readySpine));
    clock_ = gauge(*spCooling, Grow::Radial);
    if (clock_.timer()) clock_.timer()->setReverseDirection(true);
}

void LordSkillButton::setSkill(int skillId, float coolDown, const char* dullPicture) {
    row_ = SkillTableData::getById(skillId);
    coolDown_ = coolDown;
    dullPicture_ = dullPicture;
    lblCost->setString("%d", cost());
    if (row_) spCancel->initWithFrame("playskill_cancel");
    refresh();
}

// No skill costs 0, yet isn't affordable, because isAffordable asks for the row first.
int LordSkillButton::cost() const { return row_ ? toInt(row_->energyCost) : 0; }

Point LordSkillButton::middle() const { return spIcon->convertToWorldSpaceAR({}); }

void LordSkillButton::setEnergy(int energy) {
    energy_ = energy;
    refresh();
}

void LordSkillButton::refresh() {
    // Stands before the check of the row so that a button without a skill loses its glow too.
    nodeReady->setVisible(isAffordable() && !cooling_);
    if (!row_) return;
    spIcon->initWithFile(isAffordable() || dullPicture_.empty() ? row_->icon : dullPicture_);
    spIcon->setGrey(!isAffordable() && dullPicture_.empty());
}

void LordSkillButton::coolDown() {
    ++casts_;
    // The cast is already counted; without a timer nothing would ever end the cooling, so it
    // doesn't begin.
    if (!clock_.timer()) return;
    cooling_ = true;
    const auto finish = [](LordSkillButton* button) {
        button->cooling_ = false;
        button->refresh();
    };
    clock_.timer()->runAction(
        Sequence::create({stage::ProgressFromTo::create(coolDown_, 100, 0), CallFunc::create(this, finish)}));
    refresh();
}

void LordSkillButton::noteTime() {
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    // The first cast is measured from 0, which gives a huge interval, and 255 stays. Casts at
    // seconds 5000 and 5007 then make it 7.
    shortestInterval_ = int(std::min<int64_t>(shortestInterval_, now - std::exchange(lastCast_, now)));
}
