/*
 * Draws one box from a StepBoxData and answers taps on it. setData keeps a copy, and boxiconclick
 * later decides from that copy between claiming and showing the contents. Sending a claim doesn't
 * change the copy, so the box looks different only after the next setData.
 */
#include "Classes/GameMain/kit/Gifts/StepBox.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "protocol/arena.h"
#include "protocol/contest.h"
#include "protocol/event.h"
#include "protocol/timehero.h"

SCREEN(PvpJJCStepBox, "PvpJJCStepBox", "ContestPvpStepBox")

using enum StepBoxType;

static bool hasHint(StepBoxType type) { return type == Arena || type == TimeHero; }

// Five places have four pictures.
static int pictureOf(const StepBoxData& box) {
    // For Arena and TimeHero, places 0 to 4 give pictures 0, 1, 2, 2, 3; for the other types 0, 1,
    // 2, 3, 3.
    const int firstTwin = box.type == Arena || box.type == TimeHero ? 2 : 3;
    return box.index > firstTwin ? box.index - 1 : box.index;
}

void PvpJJCStepBox::loaded() { addRingOfLight(*NodeEffect); }

void PvpJJCStepBox::setData(const StepBoxData& box) {
    box_ = box;
    // A claimed box hides all four closed pictures.
    for (int i = 0; i < closed.size(); ++i) closed[i]->setVisible(!box.claimed && i == pictureOf(box));
    lblCount->setString("%d", box.needed);
    yilingqu->setVisible(box.claimed);
    NodeEffect->setVisible(box.canOpen());
    giftTip->setVisible(box.canOpen() && hasHint(box.type));
}

void PvpJJCStepBox::boxiconclick() {
    if (!box_.canOpen()) return mainScene().enterShowDropId(box_.dropId);
    constexpr Ask claim{.wait = true, .once = true};
    switch (box_.type) {
        case Arena: request(STRUCT_NCS_ROLE_ARENA_GETBOXGIFT{box_.index}, claim); break;
        case TimeHero: request(STRUCT_NCS_ROLE_ACTIVITY_TIME_HERO_GET_BOX{box_.index}, claim); break;
        case Contest: request(STRUCT_NCS_ROLE_LEITAI_BOX_GIFT{box_.index}, claim); break;
        // This request names the box by the progress it needs, not by its index.
        case GuessingGame: request(STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT{box_.needed}, claim); break;
    }
}
