// One transaction of the server: a request, an order, or all that falls due in one second. Its messages wait until its changes
// are saved. While it lives the time stands still, and the game's rules see neither the game's player nor its random numbers.
#pragma once

#include "base/Sandbox.h"
#include "server/Answers.h"

namespace server {

std::string frameOf(uint32_t id, const wire::Field& record);    // a message as it goes to the game

class Exchange {
public:
    Exchange(Worlds&, int32_t time);
    ~Exchange();    // undoes what wasn't finished

    bool finish();    // false: it couldn't be saved, and nothing was sent
    void apart(std::string_view whose, const std::function<void()>& step);
    std::vector<std::string> failures;    // of such steps

    Worlds& worlds;
    // Games reckon with their server time what a message says to be so many seconds away. What they may hear late, in a jump or
    // because the device sleeps, tells its own before that.
    bool tellsTime = false;

private:
    friend class Answer;
    struct Message {
        Session* to;
        std::string frame;
    };
    void undo();    // the running step; without one, everything
    void post(std::vector<Message>& box, const Player& to, uint32_t id, const wire::Field&);
    void tellChanges(const Player&);
    void tellWholeState(Session&);

    std::vector<Message> first_, changes_, last_;
    size_t firstBefore_ = 0, lastBefore_ = 0;    // the running step
    const Sandbox apart_;
    const Dice::Use dice_;
};

inline constexpr int32_t lastTime = INT32_MAX - 400 * 86400;    // messages carry times in 32 bits, also those of later days
inline constexpr int32_t longestPause = 5 * 365 * 86400;        // a clock that shows more is wrong
int32_t machineTime(const Worlds&);                             // the server's time, outside of an exchange
void tellTime(Session&, int32_t time);

}    // namespace server
