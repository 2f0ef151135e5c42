// Steps that open dialogs whose openers take more than numbers and texts.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "platform/PlayScript.h"

using namespace play;

// The consume tip with the question of this kind. Nobody hears the answer.
static void ask(const Words& w) {
    pay({.kind = ConsumeTipsType(int(w.number(0))), .amount = int64_t(w.number(1, 0))});
    wait(rest);
}

static void notice(const Words& w) {
    mainScene().enterCommonConsumeTips1(int(w.number(0)), nullptr, w.count() > 1 ? w.text(1) : "");
    wait(rest);
}

static const Steps steps{{"ask", "KIND [AMOUNT]", ask}, {"notice", "KIND [HEROES]", notice}};
