// The celebration of the opening: tasks and gifts for each of seven days, which begin anew with each period.
#include "protocol/celebration.h"
#include "Classes/public/CelebrationRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "base/Lookup.h"
#include "protocol/MessageId.h"
#include "server/AsRole.h"
#include "server/leftovers.h"
#include "server/payments.h"
#include "server/tasks.h"

namespace server {

using Day = ActivityKaiFuQingDianTableData;

namespace {

// One player's progress in one period. `finalTaken` holds the places of the last gifts he has
// taken, and `days` what he has got on each day, by its number. follow replaces all of it when a
// later period comes.
struct Celebration {
    int32_t period{};
    std::vector<int32_t> finalTaken;
    std::map<int32_t, KaiFuQingDianData> days;
    FIELDS(period, finalTaken, days)
};

}    // namespace

KEPT(Celebration, "celebration")

static STRUCT_NCS_ROLE_QINGDIAN_GET_DATA_RTN stateOf(const Player& p) {
    const Celebration& his = p.kept<Celebration>();
    return {his.finalTaken, his.days};
}
static void tell(const Player& p, Answer& a) { a.push(MessageId::CelebrationDays, stateOf(p)); }
static void open(const Player& p, const STRUCT_NCS_ROLE_QINGDIAN_GET_DATA&, Answer& a) { a.reply(stateOf(p)); }

// A day lists its tasks in three tracks, and a task belongs to it if any of them has it.
static bool isOf(const Day& day, const AchievementTableData& task) {
    for (const auto* track : {&day.tasks, &day.newcomerTasks, &day.advancedTasks})
        if (std::ranges::count(*track, task.id)) return true;
    return false;
}

// All its days have come. What he has finished and not claimed counts for its last gifts, too.
static void endPeriod(Player& p, Answer& a) {
    const Celebration his = std::as_const(p).kept<Celebration>();
    std::vector<const Day*> days;
    for (const auto& [id, day] : Day::dataMap)
        if (day->period == his.period) days.push_back(day);
    // Without rows for the kept period there is nothing to settle, and `days.back()` below needs
    // at least one.
    if (days.empty()) return;
    const auto isIts = [&](const AchievementTableData& task) {
        return std::ranges::any_of(days, [&](const Day* day) { return isOf(*day, task); });
    };
    // This has to come before the score is added up, which counts only tasks whose reward is
    // taken.
    Amounts rest = claimFinished(p, isIts, a);

    int32_t score = 0;
    for (const auto& [id, record] : std::as_const(p).role().achievements.achievements)
        if (const auto* task = AchievementTableData::getById(id); task && record.taken && isIts(*task)) score += task->exp;
    std::vector<QingDianScoreGiftData> gifts = days.back()->scoreGifts;
    // `finalTaken` holds places, not ids, so the gifts are put in the order of their scores first.
    // With gifts at 50, 100 and 200, a score of 120 and place 0 taken, only the gift at place 1 is
    // rolled.
    std::ranges::stable_sort(gifts, {}, &QingDianScoreGiftData::score);
    for (int32_t gift = 0; gift < std::ssize(gifts); ++gift)
        if (score >= gifts[size_t(gift)].score && !std::ranges::count(his.finalTaken, gift))
            std::ranges::move(roll(gifts[size_t(gift)].drop), std::back_inserter(rest));
    deliverRest(p, "The Opening Feast", rest, a);
}

static void follow(Player& p, Answer& a) {
    // celebration::period() is given no player and relies on the AsRole beside it. The lambda ends
    // that before the player is changed below; the other lambdas here do likewise.
    const int32_t period = [&] {
        const AsRole model = asRole(p);
        return celebration::period();
    }();
    if (std::as_const(p).kept<Celebration>().period >= period) return;    // further west, the one before can be there again
    // The order matters: endPeriod reads the old period, the gifts taken and the records of the
    // old tasks, so the state is replaced and the tasks are restarted only after it.
    endPeriod(p, a);
    p.kept<Celebration>() = {period};
    restartTasks(p, celebration::tasksOfCelebration, a);
}
static void beginDay(Player& p, Answer& a) {
    // The period is brought up to date first, so that he isn't shown the days of the old one.
    follow(p, a);
    tell(p, a);
}

// ---- Tasks count from the first day of the period on. Their rewards wait for their day.

static bool runs(const Player& p, const AchievementTableData&) {
    // The tasks run as long as the table has any day for the period that he is in.
    const int32_t period = p.kept<Celebration>().period;
    return firstWhere<Day>([=](const Day& row) { return row.period == period; }) != nullptr;
}

static bool hasItsDay(const Player& p, const AchievementTableData& task) {
    const AsRole model = asRole(p);
    // Days that have passed stay claimable. On the third day, tasks of days 1 to 3 can be claimed,
    // while one of day 5 may be finished but has to wait.
    for (int day = 1; day <= celebration::today(); ++day)
        if (const Day* row = celebration::rowOf(day); row && isOf(*row, task)) return true;
    return false;
}

// ---- Gifts

static const Day* openDay(const Player& p, int32_t day) {
    const AsRole model = asRole(p);
    // Null stands for a day that is out of range or hasn't come yet, and the callers refuse on it.
    return day >= 1 && day <= celebration::today() ? celebration::rowOf(day) : nullptr;
}

static void takeFree(Player& p, const STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT& ask, Answer& a) {
    const bool waits = [&] {
        const AsRole model = asRole(p);
        // A free gift can be taken only on its own day, unlike the packs, which openDay also
        // allows for days gone by.
        return ask.day == celebration::getOpenDays() && celebration::freeGiftWaits(ask.day);
    }();
    const Day* row = openDay(p, ask.day);
    if (!waits || !row) return a.refuse(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN{ask.day});
    p.kept<Celebration>().days[ask.day].freeTaken = true;
    a.reply(STRUCT_NCS_ROLE_QINGDIAN_GET_FREE_GIFT_RTN{ask.day, giveDrop(p, row->freeDrop, a)});
}

static void buyPack(Player& p, const STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT& ask, Answer& a) {
    const auto refuse = [&] { a.refuse(STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN{ask.day, ask.pack}); };
    const Day* row = openDay(p, ask.day);
    // A negative number becomes a huge one by the cast, so the single comparison with the size
    // refuses it, too.
    const auto pack = size_t(ask.pack);
    if (!row || pack >= row->offers.size()) return refuse();
    // This makes an entry for the day if there is none, which is why the day and the pack are
    // checked before it.
    std::vector<int32_t>& bought = p.kept<Celebration>().days[ask.day].packs;
    // A pack can be bought once a day of the celebration. The payment is tried last, so a second
    // request costs him nothing.
    if (std::ranges::count(bought, ask.pack) || !pay(p, {ingots(row->offers[pack].price)}, a)) return refuse();
    bought.push_back(ask.pack);
    a.reply(STRUCT_NCS_ROLE_QINGDIAN_BUY_TEHUI_GIFT_RTN{ask.day, ask.pack, giveDrop(p, row->offers[pack].drop, a)});
}

static void takeFinal(Player& p, const STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT& ask, Answer& a) {
    const auto gift = size_t(ask.gift);
    // 0 means that there is no such gift or that the score is too low; both are refused alike
    // below.
    const int32_t drop = [&] {
        const AsRole model = asRole(p);
        const std::vector<QingDianScoreGiftData> gifts = celebration::finalGifts();
        return gift < gifts.size() && celebration::score() >= gifts[gift].score ? gifts[gift].drop : 0;
    }();
    std::vector<int32_t>& taken = p.kept<Celebration>().finalTaken;
    if (!drop || std::ranges::count(taken, ask.gift)) return a.refuse(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN{ask.gift});
    taken.push_back(ask.gift);
    a.reply(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN{ask.gift, giveDrop(p, drop, a)});
}

// ---- Gifts for payments, one after the other

namespace {
// Where a kind of payment belongs: the day's row and the place in its list. A null row means that
// it belongs nowhere.
struct Tier {
    const Day* row = nullptr;
    size_t place = 0;
};
}    // namespace

// Each day has kinds of its own, the same in all periods.
static Tier tierOf(CHONGZHI_TYPE kind) {
    const Day* row = RoleAssist::getQingDianDataByChongZhiType(kind);
    if (!row) return {};
    // The kinds and the drops of a row go side by side: its second kind has place 1 and brings
    // `drops[1]`.
    const auto place = size_t(std::ranges::find(row->recharges, int(kind)) - row->recharges.begin());
    return place < row->drops.size() ? Tier{row, place} : Tier();
}

static bool maySell(const Player& p, CHONGZHI_TYPE kind) {
    const Tier tier = tierOf(kind);
    // The gifts of a day are sold in order, so the number he has must equal the place of the one
    // he wants: with two bought, only place 2, the third, is for sale. valueIn reads without
    // making an entry for the day.
    return tier.row && openDay(p, tier.row->day) &&
           valueIn(p.kept<Celebration>().days, tier.row->day, KaiFuQingDianData()).rechargeGifts.size() == tier.place;
}
static Rewards sell(Player& p, const Payment& payment, Answer& a) {
    const Tier tier = tierOf(payment.kind);
    // He has paid by now, so this can't be refused any more and he gets ingots instead.
    if (!tier.row) return giveIngotsFor(p, payment, a);    // the row has gone since the order was opened
    celebration::countTier(p.kept<Celebration>().days[tier.row->day], int32_t(tier.place));
    return giveDrop(p, tier.row->drops[tier.place], a);
}
static void tellSold(const Player&, Payment& payment, Answer& a) {
    // When the row has gone there is no day or place to name, so nothing is pushed.
    if (const Tier tier = tierOf(payment.kind); tier.row)
        a.push(STRUCT_NCS_ROLE_QINGDIAN_CHARGE_GIFT_RTN{tier.row->day, int32_t(tier.place), payment.shown});
}

static const RechargeKinds sold{{.from = 100, .to = 399, .mayBuy = maySell, .give = sell, .tell = tellSold}};
ANSWERS(open, takeFree, buyPack, takeFinal)
HOOKS(taskGroup(celebration::tasksOfCelebration, {.runs = runs, .claimable = hasItsDay}), onLogin(follow), onNewDay(beginDay),
      afterRoleSync(tell))

}    // namespace server
