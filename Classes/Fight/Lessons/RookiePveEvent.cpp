/*
 * Plays a lesson's events one after another beside a battle. The driver owns the queue; an event
 * calls finish, and advance then drops it and begins the next. The end of the fight, which update
 * looks for each frame, cuts the lesson short.
 */
#include "Classes/Fight/Lessons/RookiePveEvent.h"

#include "Classes/Fight/PveFightScene.h"

PveFightScene& RookiePveEvent::battle() const { return *driver_->battle_; }

void RookiePveEvent::finish() {
    finished_ = true;
    if (driver_) driver_->advance();
}

RookiePveEventDriver* RookiePveEventDriver::start(PveFightScene& battle, const Lesson& lesson) {
    auto* driver = stage::create<RookiePveEventDriver>();
    driver->battle_ = &battle;
    driver->events_.assign(lesson.begin(), lesson.end());
    battle.getParent()->addChild(driver);
    driver->schedule(&RookiePveEventDriver::update);
    driver->advance();
    return driver;
}

// An event may finish while it begins: a chain of those passes in one call.
void RookiePveEventDriver::advance() {
    // When begin calls finish, the nested advance returns here, and the loop that is already
    // running sees finished_ on its next turn.
    if (std::exchange(advancing_, true)) return;
    while (const Ref<RookiePveEvent> event = current()) {
        if (event->finished_) {
            dropCurrent();
        } else if (!event->driver_) {
            event->driver_ = this;
            battle_->addChild(event.get(), FightZ::ui + 1);
            event->begin();
        } else {
            break;
        }
    }
    advancing_ = false;
}

void RookiePveEventDriver::dropCurrent() {
    // Once popped, the event may have no other owner, and end still has to run.
    const Ref<RookiePveEvent> event = events_.front();
    events_.pop_front();
    event->end();
    event->removeFromParent();
}

// A lesson that went on after the fight would swallow the taps on its result.
void RookiePveEventDriver::update(float) {
    const Ref<RookiePveEvent> event = current();
    if (!event || !battle_) return removeFromParent();
    if (!battle_->isFightEnded()) return event->update();
    dropCurrent();
    // The events behind the current one never began, so they need no end.
    events_.clear();
}

void RookiePveEventDriver::passStoryGuide() {
    while (events_.size() > 1 && events_[1]->isDialogue()) events_.erase(events_.begin() + 1);
}
