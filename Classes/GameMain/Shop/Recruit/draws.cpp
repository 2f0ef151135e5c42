/*
 * Decides whether a draw may go on, sends it, and stores what the server answers. The checks
 * return false once they have told or asked the player something, so callers chain them with the
 * requests. The requests take the kind from RoleRecruit, so it must be set before any of them is
 * called. Replies are written back to the same model, where the screens read them.
 */
#include "Classes/GameMain/Shop/Recruit/draws.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleRecruit.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "protocol/limitedevents.h"
#include "stage/Label.h"
#include "stage/Skeleton.h"

namespace recruiting {

// ---- Whether he may

// Ten cost less while his card runs: who has agreed to that hasn't agreed to more.
bool* skipFlagOf(int question) {
    auto& skips = role<RoleScreens>().skipConfirm;
    // Picks which of two flags stands for ten: with the card running, AboutTen leads to
    // recruitTenWithCard, otherwise to recruitTen. The array below must keep the order of
    // Question.
    bool& ten = superMonthCardRuns() ? skips.recruitTenWithCard : skips.recruitTen;
    bool* const flags[] = {&skips.recruit, &ten, &skips.timeHero, &skips.timeHeroTen};
    // The cast turns a negative number into a huge one, so -1 fails the same test as 4 and gives
    // null.
    return size_t(question) < std::size(flags) ? flags[question] : nullptr;
}

bool holdsTokens(const Price& price) {
    return holdsItems(price.token, price.needed,
                      price.token == friendshipPoint ? "LANSE_ZHAOXIAN_YOUQINGDIAN_BUZU" : "ROLE_ZHAOXIAN_ITEM_FAIL");
}

bool agreesToPay(const Price& price, Question question) {
    // The flag needs no null check, since each of the four enumerators has one. With enough tokens
    // the question is skipped whatever the flag says.
    if (price.missing() == 0 || *skipFlagOf(question)) return true;
    mainScene().enterRecruitTipLayer(question);
    return false;
}

bool holdsIngots(const Price& price) { return holds(RV_YUANBAO, price.ingots()); }

// ---- Requests

constexpr Ask asDraw{.wait = true, .once = true, .log = "SendData NCS_ROLE_ZHAOXIAN Error!"};

bool doZhaoxian(bool payCurrency) {
    return bagRoom(1) && mainScene().request(STRUCT_NC_ROLE_ZHAOXIAN{payCurrency, uint8_t(role<RoleRecruit>().kind)}, asDraw);
}

// Doesn't check the bag as doZhaoxian does, so callers must do so first.
bool doZhaoxianTen() { return mainScene().request(STRUCT_NC_ROLE_ZHAOXIAN_TEN{uint8_t(role<RoleRecruit>().kind)}, asDraw); }

bool zikazhaoxian() {
    const Price price = priceOf(Purple, 1);
    // Ingots are checked first, then the request says whether it pays with them: 0 tokens held of
    // 1 needed leaves 1 missing and sends true.
    return holdsIngots(price) && doZhaoxian(price.missing() > 0);
}

bool zikazhaoxianTen(const Price& price) { return holdsIngots(price) && doZhaoxianTen(); }

// ---- What the server says

static void drawn(const STRUCT_NS_ROLE_ZHAOXIAN& r) {
    constexpr int nothingToShow = -1;
    // Both a positive result and -1 bring new numbers; with any other result the stored ones stay.
    if (r.result > 0 || r.result == nothingToShow) role<RoleRecruit>().recruit = r.recruit;
}

static void drawnTen(const STRUCT_NS_ROLE_ZHAOXIAN_TEN& r) {
    if (!r.itemIds.empty()) role<RoleRecruit>().recruit = r.recruit;
}

static void boxCounted(const STRUCT_NS_ROLE_ZHAOXIAN_GET_DATA_RTN& r) { role<RoleRecruit>().box = r; }
static void bannerChosen(const STRUCT_NS_ACTIVITY_XIANSHIZHAOXIAN_UP_Data& r) { role<RoleRecruit>().bannerId = r.bannerId; }

// Tavern's handlers for the same replies draw from the role, so they depend on these having stored
// the data.
static const ModelRows stored{drawn, drawnTen, boxCounted, bannerChosen};

// ---- For their screens

void showPrice(stage::Label& label, const Price& price) {
    setCount(label, price.held, price.needed, {.shortage = {255, 91, 64}});
}

stage::SkeletonNode* addEffect(stage::Node& holder, int spineId, const char* loop) {
    stage::SkeletonNode* effect = SpineMaker::createSpine(spineId);
    if (!effect) return nullptr;
    // Without a loop name the skeleton is added with no animation started.
    if (loop) effect->setAnimation(0, loop, true);
    holder.addChild(effect);
    return effect;
}

}    // namespace recruiting
