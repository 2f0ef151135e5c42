// The requests whose replies are still due. A reply goes first to whoever asked, and brings back what was asked.
#pragma once

#include "base/Walk.h"

#include <list>
#include <optional>

struct Awaited {
    uint32_t reply;              // the id under which the answer comes
    uint64_t asker;              // the serial number of a handler
    std::string sent;            // the body of the request
    double until;                // of the director's time
    const wire::Type* record;    // what the body holds
    bool wait;                   // the player waits too
    uint32_t refusal = 0;        // an id that may come in place of the reply
};

// An entry ends with its reply, after ten seconds, or with the line: a lost reply must not shift the pairs that follow.
// These are seconds of frames, as the waiting layer counts them: a game in the background forgets no request.
class AwaitedReplies {
public:
    void add(Awaited);
    bool isDue(uint32_t reply);
    std::optional<Awaited> take(uint32_t id);    // the oldest one that this answers or refuses
    void clear() { entries_.clear(); }

private:
    void dropLate();

    std::list<Awaited> entries_;
};
