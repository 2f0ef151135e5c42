/*
 * Runs a tutorial's steps one at a time: update() ends a finished step, then starts the next in
 * the same call. A step reports its end through done.
 */
#include "Classes/FightPVP/RookiePvpEvent.h"

#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/public/FunctionInterface.h"
#include "stage/Director.h"

void RookiePvpEvents::update() {
    // The exchange empties running_ before onExit() runs, and its result keeps the step alive
    // until then.
    if (running_ && running_->done) std::exchange(running_, {})->onExit(*this);
    else if (running_) running_->update();

    if (running_ || queue_.empty()) return;
    running_ = queue_.front();
    queue_.pop_front();
    running_->onEnter(*this);
}

void RookiePvpEventDialog::onEnter(RookiePvpEvents& events) {
    FunctionInterface::pauseAllChildrenSchedule(&events.scene);
    GuidePlot* plot = GuidePlot::create(plotId_);
    plot->setCallBackFunc({this, [&events](RookiePvpEventDialog* read) {    // the queue owns the step, and so outlives it
                               read->done = true;
                               events.update();
                           }});
    // Added after the pause, which therefore doesn't reach the dialogue itself.
    events.scene.addChild(plot, 10);
}

void RookiePvpEventDialog::onExit(RookiePvpEvents& events) { FunctionInterface::resumeAllChildrenSchedule(&events.scene); }

void RookiePvpEventDelay::onEnter(RookiePvpEvents&) { start_ = stage::director().now(); }
void RookiePvpEventDelay::update() { done = (stage::director().now() - start_) * 1000 > milliseconds_; }
