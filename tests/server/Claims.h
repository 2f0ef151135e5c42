// What a player takes himself, as rows of a table: refused before he has earned it, and paid once, also when the server is killed
// right then.
#pragma once

#include "protocol/gift.h"
#include "tests/server/Seasons.h"

namespace server {

// The days of "veteran" take three times as long: his guild is at war each evening.
inline constexpr char comrade[] = "comrade", veteran[] = "veteran", stranger[] = "stranger";

struct Claim {
    const char* name;
    const char* renewed;       // when it can be earned again; null: never
    void (*earn)(Seasons&);    // null: it is there for everybody
    bool (*take)(Seasons&);    // whether it gave anything
    const char* account = comrade;
    bool lasts = false;    // what he has earned pays each time
};
inline void PrintTo(const Claim& claim, std::ostream* out) { *out << claim.name; }

inline void paysOnce(Seasons& s, const Claim& claim) {
    s.account = claim.account;
    s.player();
    s.order("seed 57");
    const auto earn = [&] {
        if (!claim.earn) return;
        EXPECT_FALSE(claim.take(s)) << "he hasn't earned it";
        claim.earn(s);
    };
    earn();
    EXPECT_TRUE(claim.take(s));
    s.restart();
    EXPECT_FALSE(claim.take(s)) << "the server was killed right after it";

    s.wait(s.secondsTo(claim.renewed ? claim.renewed : "tomorrow"));
    if (!claim.lasts) earn();
    EXPECT_EQ(claim.take(s), claim.renewed != nullptr);
    EXPECT_FALSE(claim.take(s));
}

// ---- How it is taken

inline auto ownedBy(BareLine& line) {
    std::pair<Player::Values, std::map<int64_t, int32_t>> all;
    line.happen([&](const Player& p, Answer&) {
        all.first = p.values();
        for (const auto& [uuid, item] : p.items()) all.second[uuid] = item.count;
    });
    return all;
}

bool brings(Seasons& s, const auto& request, uint32_t id) {
    const auto before = ownedBy(s.player());
    s.player().send(id, request);
    return ownedBy(s.player()) != before;
}
bool brings(Seasons& s, const auto& request) { return brings(s, request, request.message_id_); }

template<auto request> bool take(Seasons& s) { return brings(s, request); }
template<auto request> bool takeAll(Seasons& s) {    // however often that takes
    int times = 0;
    while (brings(s, request)) ++times;
    return times > 0;
}
template<auto request, uint32_t id> bool takeAs(Seasons& s) { return brings(s, request, id); }

// What he has for it isn't his yet.
template<auto request, class Reply> bool earnPoints(Seasons& s) { return s.player().ask<Reply>(request).result == 0; }

inline void finishTasks(Seasons& s, int32_t first, int32_t last) {
    for (int32_t task = first; task <= last; ++task) {
        s.command(format("task %d 100000", task));
        s.player().send(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{uint16_t(task)});
    }
}

}    // namespace server
