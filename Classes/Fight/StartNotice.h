// What has become of the message that a battle has begun. The server accepts no result without it, and counts the battle's time
// from its arrival, but never answers it.
#pragma once

#include <cstdint>
#include <optional>

class StartNotice {
public:
    void sent();
    void missed() { lost_ = true; }    // there was no line to send it on
    void listen();                     // each frame
    void lineBroke();

    bool isLost() const { return lost_; }                           // and has to be sent again
    bool isUnderWay() const { return heardBefore_.has_value(); }    // the server hasn't been heard since
    bool wasLate() const { return late_; }
    int age() const;    // in seconds of the server

private:
    bool lost_ = false, late_ = false;
    int64_t sentAt_ = 0;
    std::optional<uint64_t> heardBefore_;    // messages on the line that it went out on
};
