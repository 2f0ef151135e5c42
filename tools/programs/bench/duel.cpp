// What the replay of a duel costs.
#include "app/play/Duel.h"
#include "Classes/FightPVP/PVPFightScene.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/names/FightType.h"
#include "platform/Driver.h"
#include "stage/Director.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Of eight against eight, up to the result. The same fight is played thrice, and each frame counts at its fastest.
double busiestFrame() {
    enterCity();
    const std::vector<PVPFightInfo> fight = play::sampleDuel(FightType::Arena);
    std::vector<double> frames;
    for (int round = 0; round < 3; ++round) {
        play::startDuel(fight);
        for (size_t i = 0;; ++i) {
            const double took = milliseconds(1, [] { stage::director().step(1.f / 45); });
            if (PVPFightScene::running()->hasEnded()) break;
            if (i == frames.size()) frames.push_back(took);
            frames[i] = std::min(frames[i], took);
        }
        PVPFightScene::running()->onBackGame(backFromDuel);
        play::wait(3);
    }
    return std::ranges::max(frames);
}

const Bench duel{"a duel: the busiest frame", 1, busiestFrame};

}    // namespace
