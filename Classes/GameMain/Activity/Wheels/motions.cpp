/*
 * Works out the cells and pauses for a light that runs round a board, and the angle for a wheel,
 * and plays that angle on a node. sectorTurn gives only the part beyond the full turns, because
 * spin adds three of them itself.
 */
#include "Classes/GameMain/Activity/Wheels/motions.h"

#include "Classes/public/LuckyRunRules.h"
#include "stage/Action.h"

std::vector<RunStep> runSteps(int from, int to) {
    constexpr int slow = 5, rounds = 2;    // so many steps at the beginning, and at the end
    // Adding the cells keeps the remainder from going negative. With from equal to to it is 0, so
    // the light makes exactly two rounds and ends where it began.
    const int count = rounds * luckyRun::cells + (to - from + luckyRun::cells) % luckyRun::cells;
    std::vector<RunStep> steps;
    for (int i = 1; i <= count; ++i) {
        const bool quick = i > slow && i <= count - slow;
        steps.push_back({(from + i) % luckyRun::cells, i == 1 ? 0 : quick ? 0.05f : 0.3f, quick});
    }
    return steps;
}

double sectorTurn(int last, int next, int sectors) {
    const double width = 360.0 / sectors;
    if (last == 0) return next * width - width / 2;
    // Of 8 sectors, 6 to 2 gives 4 * 45 = 180 degrees, and 3 to 3 gives a full 360.
    return (last >= next ? next - last + sectors : next - last) * width;
}

void spin(stage::Node& wheel, double degrees, const Callback<>& ended) {
    using namespace stage;
    constexpr float threeTurns = 1080, seconds = 3;
    wheel.stopAllActions();
    // The rest takes one second for 360 degrees, the same pace as three turns in three seconds, so
    // the wheel doesn't change speed where the two turns meet.
    wheel.runAction(Ease::create(
        Sequence::create({RotateBy::create(seconds, threeTurns), RotateBy::create(float(degrees / 360), float(degrees)),
                          CallFunc::create(&wheel, [ended](Node*) { ended(); })}),
        Ease::SineInOut));
}
