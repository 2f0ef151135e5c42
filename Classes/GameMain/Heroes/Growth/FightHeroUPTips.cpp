/*
 * Shows the player which universal materials a step would use up and waits for a yes or no. The
 * opener passes purpose and counts to setData, which writes the texts and clears the callback;
 * agree then runs the callback and closes, while the other buttons just close.
 */
#include "Classes/GameMain/Heroes/Growth/FightHeroUPTips.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"

SCREEN(FightHeroUPTips)

void FightHeroUPTips::describe(Spec& s) {
    s.click("OKClick", &Self::agree, "OK")
        .click("NOClick", &Self::dismiss, "NO")
        .click("closeBtnSelector", &Self::dismiss, "close");
}

void GameMainScene::enterFightHeroTip(int purpose, int countN, int countR, int countSR, int countSSR) {
    if (auto* s = pop<FightHeroUPTips>(1)) {
        s->setData(purpose, {countN, countR, countSR, countSSR});
        s->setVisible(true);
    }
}

void FightHeroUPTips::setData(int purpose, const std::array<int, 4>& counts) {
    static constexpr const char* rarities[] = {"N", "R", "SR", "SSR"};
    // A callback set before this call is lost.
    agreed_ = {};
    for (const auto* label : {&lblName1, &lblName2, &lblOK})
        (*label)->setString(textOf(purpose == Stars ? "WANNENG_TIP_SHENGXING" : "WANNENG_TIP_JUEXING"));
    std::string materials;
    // Counts of {0, 2, 0, 1} list R*2 and SSR*1, each behind the same name text. Zero counts are
    // left out.
    for (size_t i = 0; i < counts.size(); ++i)
        if (counts[i] > 0) materials += textOf("WANNENG_TIP_NAME") + format("%s*%d,", rarities[i], counts[i]);
    lbl->setString(materials);
}

void FightHeroUPTips::agree() {
    // The member is emptied before the callback runs, so a second tap cannot run it again.
    std::exchange(agreed_, {})();
    dismiss();
}
