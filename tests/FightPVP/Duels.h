// The veteran in the city, and fights that are written by hand.
#pragma once

#include "Classes/FightPVP/PVPFightScene.h"
#include "Classes/public/names/FightType.h"
#include "app/play/Duel.h"
#include "app/play/WayHome.h"
#include "tests/Looks.h"

namespace duels {

// Builds fight records by hand and drives the replay of a duel on the stage. The free functions
// make heroes, blows and whole records, whose outcome is stated and not worked out from the blows.
// The fixture enters as the veteran; its helpers wait in game time for a state, skip a running
// replay to its result and lead back to the main scene.
inline constexpr int zhaoYun = 25001, guanYu = 25002, zhangFei = 25003, demonGod = 150000, beast = 200001;
// ByRight has no bit of its own: a blow without ByLeft is the right side's, so masking with
// ByRight tells nothing.
enum : uint8_t { ByRight = 0, ByLeft = 1, Miss = 2, Skill = 4, Critical = 8, Combo = 0x10, Kills = 0x80 };

inline PvpFightHeroInfo hero(int id, uint32_t hp = 1000) { return {.heroId = id, .level = 50, .curHp = hp, .maxHp = hp}; }
inline PvpTimeline blow(int flags, uint32_t damage, uint8_t delay = 100) {
    return {.flags = uint8_t(flags), .damage = damage, .delay = delay};
}

// Of a type whose record tells both sides.
inline PVPFightInfo fight(std::vector<PvpFightHeroInfo> own, std::vector<PvpFightHeroInfo> enemies,
                          std::vector<PvpTimeline> events, bool won = true) {
    return {.enemyHeroes = std::move(enemies),
            .timeline = std::move(events),
            .isWin = won,
            .fightType = FightType::Championship,
            .ownHeroes = std::move(own)};
}

}    // namespace duels

class Duels : public Looks {
protected:
    Duels() : Looks(false) { enter("veteran"); }

    static PVPFightScene& replay() { return *PVPFightScene::running(); }
    // Frame by frame. False when it hasn't come about in so many seconds.
    static bool until(const std::function<bool()>& holds, float seconds = 30) {
        const double end = stage::director().now() + seconds;
        while (!holds() && stage::director().now() < end) play::wait(0.01f);
        // Asked once more, so a state reached during the last wait counts. As holds is called
        // again after it was true, it must change nothing.
        return holds();
    }
    static bool ends(float seconds = 30) {
        return until([] { return replay().hasEnded(); }, seconds);
    }
    static void skipToResult() {
        replay().onStopGame();
        // A failed assertion leaves just this helper; the calling test goes on.
        ASSERT_TRUE(ends(2));
        play::wait(1.5f);
    }
    static void leave() {
        replay().onBackGame(backFromDuel);
        ASSERT_TRUE(until([] { return mainScene().isOnStage(); }));
        play::wait(0.5f);
    }
};
