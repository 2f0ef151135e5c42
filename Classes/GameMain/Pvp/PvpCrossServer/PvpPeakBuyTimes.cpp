// Further fights for ingots, each dearer than the last: score fights, or matches on the ladder. No button leads to the latter.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CrossLadderTables.h"
#include "protocol/crossscore.h"
#include "protocol/rankfight.h"

// A tap changes the count, refresh prices it, and OK sends it. The reply, whichever kind it is,
// ends in bought(), which tells the caller and closes the window.
class PvpPeakBuyTimes : public Screen<PvpPeakBuyTimes, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackAddOne", &Self::choose, {}, 1)
            .click("menuCallbackAddTen", &Self::choose, {}, 10)
            .click("menuCallbackRemoveOne", &Self::choose, {}, -1)
            .click("menuCallbackRemoveTen", &Self::choose, {}, -10)
            .click("menuCallbackOk", &Self::menuCallbackOk)
            .click("menuCallbackClose", &Self::close)
            .click("menuCallbackCancel", &Self::close)
            .reply(&Self::scoreFightsBought)
            .reply(&Self::matchesBought);
    }
    // May be called with a canBuy of 0 or less; then no count can be chosen. The callback gets the
    // number bought, and only on success.
    void initData(int current, int canBuy, const Callback<int>& done, BUY_TIME_TYPE);

private:
    void loaded() override { setOperatorState(); }
    void refresh();
    void choose(int more);
    void menuCallbackOk();
    void close() { dismiss(); }
    void bought(int result, int count);
    void scoreFightsBought(const STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE&,
                           const STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST&);
    void matchesBought(const STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_RESPONSE&,
                       const STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_REQUEST&);

    // 0 stands for score fights, anything else for matches. It decides on both the price table and
    // the request, so these must stay in step.
    BUY_TIME_TYPE type_{};
    int canBuy_ = 0, count_ = 0;
    // The price of the present count, renewed by refresh. OK checks against this value, which is
    // the one on screen.
    int64_t price_ = 0;
    Callback<int> done_;
    BIND(Label, lblCanBuyCount, lblCount, lblCurrentCount, lblPrice)
};
SCREEN(PvpPeakBuyTimes)

void GameMainScene::enterPvpPeakBuyTimes(int left, int canBuy, const Callback<int>& done, BUY_TIME_TYPE type) {
    if (auto* s = pop<PvpPeakBuyTimes>(1, 122)) {
        s->initData(left, canBuy, done, type);
        s->setVisible(true);
    }
}

// ---- What they cost

// Of so many purchases when so many more are still allowed. Each has a row, by its number.
template<class Row> static int64_t priceOf(int count, int canBuy) {
    // The highest purchase number that his VIP level opens. It stays 0 if no row is open to him.
    int allowed = 0;
    for (const auto& [number, row] : Row::dataMap)
        if (row->vipLevel <= Role::self()->GetRoleValue(RV_VIP)) allowed = std::max(allowed, number);
    int64_t price = 0;
    // The purchases already made are the allowed ones less those still open. With 5 allowed and 3
    // open, 2 have been made, so the next is number 3; two more cost the prices of rows 3 and 4
    // together.
    for (int number = allowed - canBuy + 1; count > 0; --count, ++number) {
        const Row* row = Row::getById(number);
        // The table ends here, so the sum stops with what it has.
        if (!row) break;
        price += row->price;
    }
    return price;
}

// ---- How it draws itself

void PvpPeakBuyTimes::initData(int current, int canBuy, const Callback<int>& done, BUY_TIME_TYPE type) {
    type_ = type;
    // Kept at 0 or more, because std::clamp in choose needs an upper bound that isn't below the
    // lower one.
    canBuy_ = std::max(canBuy, 0);
    count_ = 0;
    done_ = done;
    lblCurrentCount->setString("%d", current);
    lblCanBuyCount->setString("%d", canBuy);
    // Comes last, as the price depends on the type, the limit and the count set above.
    refresh();
}

void PvpPeakBuyTimes::refresh() {
    // Added up anew from the first open purchase, since each has its own price and the total can't
    // be had by multiplying.
    price_ = type_ == 0 ? priceOf<BuyCrossTableData>(count_, canBuy_) : priceOf<CrossRankBuyCountTableData>(count_, canBuy_);
    showCount(*lblCount, count_, {.least = 0, .most = canBuy_});
    lblPrice->setString("%d", price_);
}

// ---- What each tap does

void PvpPeakBuyTimes::choose(int more) {
    // A step that goes too far stops at the border: with 7 allowed, a tap on +10 from 0 gives 7,
    // and -10 then leads back to 0.
    count_ = std::clamp(count_ + more, 0, canBuy_);
    refresh();
}

void PvpPeakBuyTimes::menuCallbackOk() {
    // Asked first, because a count of 0 costs 0 and would pass the check of the ingots.
    if (count_ == 0) return toast("PVPCS_BUY_NONE");
    // The window stays open when the ingots don't suffice, so he can choose fewer.
    if (!holds(RV_YUANBAO, price_, "FAMILY_MAIL_JINBIBUZU")) return;
    if (type_ == 0) request(STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST{count_}, {.wait = true, .once = true});
    else request(STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_REQUEST{count_}, {.wait = true, .once = true});
}

// ---- What the reply does

void PvpPeakBuyTimes::bought(int result, int count) {
    // A result of 0 means success. The window closes in either case, but the caller hears only of
    // a success, and before the window is dismissed.
    toast(result == 0 ? "MALL_BUY_SUCCEED" : "OPERATION_FAILED");
    if (result == 0) done_(count);
    dismiss();
}
void PvpPeakBuyTimes::scoreFightsBought(const STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_RESPONSE& r,
                                        const STRUCT_NCS_ROLE_PVPCS_BUY_SCORE_TIMES_REQUEST& asked) {
    // The number bought is taken from the request that this reply answers, not from count_, which
    // he may have changed while waiting.
    bought(r.result, asked.count);
}
void PvpPeakBuyTimes::matchesBought(const STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_RESPONSE& r,
                                    const STRUCT_NCS_ROLE_CROSS_RANK_BUY_MATCH_TIMES_REQUEST& asked) {
    bought(r.result, asked.count);
}
