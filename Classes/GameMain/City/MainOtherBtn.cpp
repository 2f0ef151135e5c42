/*
 * Lights the dots of a panel that folds and opens the screens behind its buttons. A tap on the
 * fold button flips unfolded_, plays the matching timeline and recomputes the dots, since the
 * arrow's dot depends on the fold. Mail, friends and handbook must pass buildingOpen before their
 * screens open; the recommendations have no such condition here.
 */
#include "Classes/GameMain/City/MainOtherBtn.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "stage/Timeline.h"

SCREEN(MainOtherBtn)

void MainOtherBtn::describe(Spec& s) {
    s.click("qiehuanBtnClick", &Self::qiehuanBtnClick, "qiehuanBtn")
        .click("mailClick", &Self::mailClick, "miMail")
        .click("firendClick", &Self::firendClick, "firend")
        .click("MJLClick", &Self::MJLClick, "MJL")
        .click("RecommendClick", &Self::RecommendClick)
        .timelines("moren", "yincang", "xianshi");
}

// ---- Folding

void MainOtherBtn::show() {
    // Sets only the state and the timeline. The arrow's dot follows at the next refreshTip.
    unfolded_ = true;
    if (auto* player = stage::timelineOf(this)) player->run("moren");
}

void MainOtherBtn::qiehuanBtnClick() {
    // Flipped first, because the timeline's name and refreshTip both read it: from unfolded it
    // turns false, and "yincang" plays.
    unfolded_ = !unfolded_;
    if (auto* player = stage::timelineOf(this)) player->run(unfolded_ ? "xianshi" : "yincang");
    refreshTip();
}

// ---- What waits

static bool friendsWait() {
    const STRUCT_NCS_FRIEND_SEND_REDSIGN& signs = role<RoleFriends>().friendRedSign;
    return FunctionInterface::isFunctionOpened(Building::Friends, false) && (signs.flowerLogSign || signs.visitLogSign);
}
static bool handbookWaits() {
    static constexpr int heroTypes[] = {0, 1, 2, 3, 6};
    if (!FunctionInterface::isBuildingOpen(Building::Handbook, false)) return false;
    return calls::isAllHeroCanActive() || std::ranges::any_of(heroTypes, calls::isCanAddLoveNum);
}

void MainOtherBtn::refreshTip() {
    const bool mail = Role::self()->hasMailNotify(), friends = friendsWait(), heroes = handbookWaits();
    TipMail->setVisible(mail);
    Tip_friend->setVisible(friends);
    Tip_MJL->setVisible(heroes);
    // Stands in for the three dots while the panel is folded. With mail alone waiting it shows
    // when folded and goes out when unfolded, where TipMail can be seen itself.
    Tip_Arrow->setVisible(!unfolded_ && (mail || friends || heroes));
}

// ---- Where the buttons lead

void MainOtherBtn::mailClick() {
    if (buildingOpen(Building::Mail)) mainScene().enterRewardLayer(Page::Mailbox);
}
void MainOtherBtn::firendClick() {
    if (buildingOpen(Building::Friends)) mainScene().enterFriends(0);
}
void MainOtherBtn::MJLClick() {
    if (!buildingOpen(Building::Handbook)) return;
    // A closed handbook has returned above, so the stored tab changes only when the screen is
    // about to open.
    role<RoleHandbook>().handbookType = 0;    // its first tab
    mainScene().enterFarmousHeroLayer();
}
void MainOtherBtn::RecommendClick() { mainScene().enterRecommendLayer(); }
