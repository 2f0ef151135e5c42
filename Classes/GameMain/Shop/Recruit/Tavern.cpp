/*
 * Carries out what the recruiting screens share: it checks a draw, sends it and shows the answer.
 * A tap passes the gates in order, and the kind is stored in RoleRecruit before the request, which
 * reads it from there. When tokens are missing for a purple draw, the chain stops at the question
 * about ingots, and RecruitTips sends the draw instead. Replies come back here and first call the
 * derived screen's refreshUI, which draws from RoleRecruit.
 */
#include "Classes/GameMain/Shop/Recruit/Tavern.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/scene/messages/Shop.h"
#include "Classes/GameMain/services/TalkingData.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Module.h"
#include "platform/Analytics.h"
#include "protocol/role.h"

using namespace recruiting;

void Tavern::describe(Spec& s) {
    s.click("Btn_boxClick", &Tavern::openBox, "Btn_box")
        .click("helpZiClick", &Tavern::showHelp, {}, Purple)
        .reply(&Tavern::drawn)
        .reply(&Tavern::drawnTen)
        .reply(&Tavern::boxCounted)
        .reply(&Tavern::boxOpened)
        .hear(roleChanged, &Tavern::refreshUI)
        .hear(roleValueChanged, &Tavern::refreshUI)
        .hear(drawResultClosed, &Tavern::refreshUI)
        .hear(dayChanged, &Tavern::refreshUI);
}

void Tavern::loaded() {
    constexpr int boxGlow = 502;
    // The gauge must exist before showBox below sets it.
    progress_ = gauge(*progressSSR, Grow::Radial);
    addEffect(*box_effect, boxGlow, "uijiuguanxiang");
    showBox();
}

// The answer is stored as RoleRecruit's box, and boxCounted then refreshes the screen.
void Tavern::sendGetTenCount() {
    request(STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA{}, {.wait = true, .log = "SendData NCS_ROLE_ZHAOXIAN_DATA Error!"});
}

void Tavern::showBox() {
    const auto& box = role<RoleRecruit>().box;
    // Once the box is taken the gauge stands empty, while the label goes on showing the count:
    // with 3 tens and the box taken, the gauge is at 0 and the label reads 3.
    progress_.set(box.boxTaken ? 0 : box.purpleTenDraws, tensForTheBox);
    lblProgress->setString("%d", box.purpleTenDraws);
    box_effect->setVisible(luckyBoxWaits());
}

// ---- What each tap does

void Tavern::showHelp(int kind) { mainScene().openJiuGuanHelp(kind); }
void Tavern::openBox() { mainScene().enterRecruitLuckyBoxLayer(); }

bool Tavern::drawWithTokens(recruiting::Kind kind, int draws) {
    // Room for ten is checked here because doZhaoxianTen doesn't do it; doZhaoxian checks the room
    // for one itself.
    if (!serverAllows(Module::Recruitment) || (draws == ten && !bagRoom(ten))) return false;
    role<RoleRecruit>().kind = kind;
    // Here missing tokens end the draw; ingots are not asked about as they are for purple.
    if (!holdsTokens(priceOf(kind, draws))) return false;
    return draws == ten ? doZhaoxianTen() : doZhaoxian(kind == Blue);
}

bool Tavern::enterPurple() {
    if (!serverAllows(Module::Recruitment) || !buildingOpen(Building::PurpleRecruitment)) return false;
    role<RoleRecruit>().kind = Purple;
    return true;
}

bool Tavern::drawPurple(int draws, const Price& price) {
    // Each step runs only if the one before it held. A false from agreesToPay means that the
    // question is now open, so no request has gone out yet.
    if (draws == ten) return bagRoom(ten) && enterPurple() && agreesToPay(price, AboutTen) && zikazhaoxianTen(price);
    return enterPurple() && agreesToPay(price, AboutOne) && zikazhaoxian();
}

// ---- What each reply does

void Tavern::drawn(const STRUCT_NS_ROLE_ZHAOXIAN& r) {
    // Comes before the result is looked at, because a refused draw must refresh too: ZhaoxianLayer
    // turns its buttons on again there.
    refreshUI();
    if (r.result == 0) toast("ROLE_ZHAOXIAN_YICHANG");
    // Zero has been told above and a negative result ends silently; only a positive one goes on to
    // the result screen.
    if (r.result <= 0) return;
    if (isVisible()) mainScene().enterZhaoxianSuccess(r.result, r.count, r.silver, {});
    TalkingDataAssist::TD_Zhaoxian(r.kind, r.paid);
}

void Tavern::drawnTen(const STRUCT_NS_ROLE_ZHAOXIAN_TEN& r) {
    refreshUI();
    // An empty list means that there was no draw to show.
    if (r.itemIds.empty()) return;
    mainScene().enterZhaoxianTenSuccess(r.itemIds, r.counts, r.silver, {});
    TDCCTalkingDataGA::onEvent("ZhaoXian", {{"zxTen", std::to_string(TalkingDataAssist::TD_AddCount("zxTen", true, 1))}});
}

void Tavern::boxOpened(const STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX& r) {
    if (r.count > 0) mainScene().enterGiftBagPrompt({{.kind = DropKind::Item, .id = r.itemId, .count = r.count}});
    else toast("OPERATION_FAILED");
}
