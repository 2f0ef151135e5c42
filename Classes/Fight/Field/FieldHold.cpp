/*
 * Ties each hold to its node's time on stage: entering adds it to the field's list, leaving
 * strikes it off, and both then call applyHolds. Silent holds share one count across all owners,
 * so overlapping ones mute once and unmute with the last.
 */
#include "Classes/Fight/Field/FieldHold.h"

#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/GameMain/widgets/GamePause.h"

static int silentHolds = 0;

FieldHold* FieldHold::begin(Node& owner, Sounds sounds) {
    auto* hold = stage::create<FieldHold>();
    hold->field_ = Battlefield::running();
    hold->sounds_ = sounds;
    owner.addChild(hold);
    return hold;
}

FieldHold* FieldHold::silence(Node& owner) {
    auto* hold = stage::create<FieldHold>();
    // field_ stays null here, so onEnter and onExit touch the sound count alone.
    hold->sounds_ = Silent;
    owner.addChild(hold);
    return hold;
}

void FieldHold::onEnter() {
    Node::onEnter();
    if (sounds_ == Silent && silentHolds++ == 0) GamePause::AddSoundPauseState(BattleOverlay);
    if (!field_) return;
    field_->holds_.emplace_back(this);
    field_->applyHolds();
}

void FieldHold::onExit() {
    Node::onExit();
    if (sounds_ == Silent && --silentHolds == 0) GamePause::delSoundPauseState(BattleOverlay);
    if (!field_) return;
    std::erase(field_->holds_, this);
    field_->applyHolds();
}
