// The lucky run and the two wheels: the server decides at once, and the light or the pointer has to end where it says.
#include "tests/Activity/Events.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/GameMain/Activity/Wheels/LuckyNews.h"
#include "Classes/GameMain/Activity/Wheels/motions.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/public/LuckyRunRules.h"
#include "Classes/public/StaticData/BookTables.h"
#include "protocol/gift.h"
#include "protocol/holidayroll.h"
#include "server/goods.h"
#include "server/mail.h"

namespace {

// The orders below spell the same numbers out as text, such as "event open 756045", so a changed
// id has to be changed in both places.
constexpr int luckyRunEvent = 756045, luckyWheelEvent = 756083, holidayWheelEvent = 756085;
constexpr int jadeDie = 756001;

// ================================================================ The server

using Runs = STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE;
using Spins = STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START_RTN;

// Asks the server directly, with no page in between: each helper sends one request over the line
// called veteran and hands back the answer. All requests of a test therefore draw on the same
// player's goods, counts and boxes, and their order matters.
struct WheelServer : OnServer {
    WheelServer() { line("veteran"); }

    // Any words in the answer fail the test at the order itself, not later at a count that makes
    // no sense.
    void his(const std::string& text) { EXPECT_EQ(line("veteran").order(text), ""); }
    // The count is read from the server's own player and carried out of the callback by reference,
    // so it relies on happen running the callback before it returns.
    int64_t held(int item) {
        int64_t count = 0;
        line("veteran").happen([&](server::Player& p, server::Answer&) { count = server::held(p, server::items(item, 1)); });
        return count;
    }
    Runs run(int mode, int count) { return line("veteran").ask<Runs>(STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST{mode, count}); }
    Spins spin(int count) { return line("veteran").ask<Spins>(STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START{.count = count}); }
    // Success is judged by the rewards and not by a result code: a refused box brings an empty
    // list.
    bool takesBox(int threshold) {
        return !line("veteran")
                    .ask<STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT>(STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX{threshold})
                    .rewards.empty();
    }
};

// The longest way to a rare prize, and whether each reward is what its cell or sector holds.
struct Luck {
    // The draw itself is counted before the maximum is taken, and only then does a rare one set
    // the count back. Two common draws and a rare one give 1, 2, 3: longest is 3 and since is 0
    // again. Draws after the last rare one count towards longest too.
    int longest = 0, since = 0;
    void add(bool rare) { longest = std::max(longest, ++since), since = rare ? 0 : since; }
};

// Plays enough runs to reach the limit for a rare prize by sheer number, and checks each reward
// against the table row that its cell names. Afterwards it looks at the price, at the refusal when
// the goods run out, and at the progress told after a login.
TEST_F(WheelServer, ARunGivesWhatItsCellsHoldAndARareOneInTime) {
    EXPECT_EQ(run(1, 1).result, 1);
    order("event open 756045");
    // The event is open by now, so these two are refused for what they ask: two runs at once, and
    // a mode 4.
    EXPECT_NE(run(1, 2).result, 0);
    EXPECT_NE(run(4, 1).result, 0);
    his("give 756001 3000");
    // Read after the gift of 3000, so that whatever he owned before doesn't matter.
    const int64_t before = held(jadeDie);
    Luck luck;
    // 200 times 10 are 2000 draws at one die each, which is why 2000 are missing at the end and
    // the 3000 given are enough.
    for (int i = 0; i < 200; ++i) {
        const Runs won = run(1, 10);
        ASSERT_EQ(won.rewards.size(), 10u);
        // Cell k and reward k belong together: both lists are walked with the same index.
        for (size_t k = 0; k < won.cells.size(); ++k) {
            const auto* cell = LuckyRunItemTableData::getById(won.cells[k]);
            ASSERT_TRUE(cell && cell->itemId == won.rewards[k].id && cell->count == won.rewards[k].count);
            luck.add(cell->mark == 2);
        }
    }
    EXPECT_EQ(held(jadeDie), before - 2000);
    // Equal, not just at most: among 2000 draws the longest way has to reach the limit of the
    // table at least once and may not pass it.
    EXPECT_EQ(luck.longest, LuckyRunModelTableData::getById(1)->rareAfter);
    his("give 756002 9");
    // He may have held some already, so the number of runs isn't known here. The loop stops at the
    // first refusal, whatever its code, and the next line asks once more to see that the code is
    // 5.
    while (run(2, 10).result == 0) {}
    EXPECT_EQ(run(2, 10).result, 5);

    his("give 756003 1");
    // Kept from the answer, to be compared with what he is told after the login.
    const int32_t progress = run(3, 1).rareProgress;
    line("veteran").logIn();
    EXPECT_EQ(line("veteran").last<Runs>().mode, 3);
    EXPECT_EQ(line("veteran").last<Runs>().rareProgress, progress) << "the next login tells it again";
}

// Follows one event from the first spin to its reopening, with boxes tried before, after and
// twice.
TEST_F(WheelServer, SpinsOpenBoxesAndARarePrizeComesInTime) {
    order("event open 756083");
    his("give 756004 2000");
    EXPECT_FALSE(takesBox(5));
    Luck luck;
    // 1500 spins, paid from the 2000 keys given above, so that none is refused for want of keys.
    for (int i = 0; i < 150; ++i) {
        const Spins won = spin(10);
        ASSERT_EQ(won.rewards.size(), 10u);
        for (size_t k = 0; k < won.slots.size(); ++k) {
            const auto* sector = LuckyTurnTableItemTableData::getById(won.slots[k]);
            ASSERT_TRUE(sector && sector->itemId == won.rewards[k].id && sector->count == won.rewards[k].count);
            luck.add(sector->mark == 2);
        }
    }
    // Only an upper bound: a rare prize may come by luck each time before the fiftieth spin.
    EXPECT_LE(luck.longest, 50);
    EXPECT_TRUE(takesBox(5));
    // Box 5 is taken already and 6 is no threshold. After 1500 spins the score can't be the reason
    // for either refusal. If either one gave rewards, the whole expression would be true and the
    // test would fail.
    EXPECT_FALSE(takesBox(5) || takesBox(6));
    order("event close 756083");
    order("event open 756083");
    // Box 10 was never taken, and the 1500 spins had long reached it. Its refusal therefore shows
    // that the draws were forgotten; asking for box 5 couldn't tell that from a box already taken.
    EXPECT_FALSE(takesBox(10)) << "a new run begins anew";
}

// Plays ten days for ten prizes. On day 0 he pays and takes the prize again, on day 1 he pays and
// leaves it, and on the other days he pays nothing, so the single mail at the end can only come
// from day 1.
TEST_F(WheelServer, TheHolidayWheelGivesEachPrizeOnceAndTheDaysAgainForMoney) {
    const auto state = [&] {
        return line("veteran").ask<NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE>(NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_REQUEST{});
    };
    const auto roll = [&] {
        return line("veteran").ask<NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE>(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{});
    };
    const auto takeAgain = [&] {
        return line("veteran").ask<NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_RESPONSE>(NCS_ACTIVITY_HOLIDAY_ROLL_GET_AGAIN_REQUEST{});
    };
    EXPECT_NE(state().result, 0);
    // Ten days of spins and the day after them have to fit in, hence twelve.
    order("event open 756085 12d");
    EXPECT_NE(roll().result, 0) << "he did nothing today";
    std::set<int> won;
    for (int day = 0; day < 10; ++day) {
        his("liveness 60");
        const auto prize = roll();
        ASSERT_EQ(prize.result, 0) << day;
        // insert says false for a position that is in the set already, so ten passes without a
        // failure mean ten different prizes.
        EXPECT_TRUE(won.insert(prize.position).second) << "twice: " << prize.position;
        EXPECT_NE(roll().result, 0);
        // On day 1 the three payments of day 0 are still on record and must not help him.
        EXPECT_NE(takeAgain().result, 0) << "yesterday's payments don't count";
        if (day == 0) {
            for (int i = 0; i < 3; ++i) his("pay 6");
            // With an empty list of rewards at throws, and the test fails here instead of reading
            // past the end.
            EXPECT_EQ(takeAgain().rewards.at(0).id, prize.rewards.at(0).id);
            EXPECT_NE(takeAgain().result, 0);
            EXPECT_EQ(state().dayState, 2);
        }
        if (day == 1)    // he leaves it
            for (int i = 0; i < 3; ++i) his("pay 6");
        order("skip 1d");
    }
    // He has skipped past day 1 by now, so what he left lying there must have been sent, and just
    // once.
    line("veteran").happen([](server::Player& p, server::Answer&) {
        EXPECT_EQ(std::ranges::count(server::mailsOf(p), "Day Wheel", &ROLE_MAIL_INFO::title), 1);
    });
    // He has been active enough for a spin, yet all ten prizes are gone: the refusal comes from
    // the empty wheel.
    his("liveness 60");
    EXPECT_EQ(state().dayState, 2);
    EXPECT_NE(roll().result, 0);
}

// Follows the dot through a day: off at first, on once a gift completes his activity, and off on
// the next morning.
TEST_F(WheelServer, TheHolidayWheelAnnouncesOnlyASpinThatHeMayTake) {
    constexpr int holdCourt = 1;
    // Takes the newest message heard and asks for nothing, so a dot that the server forgets to
    // send shows up as an old value. One must have been heard before the first call, since back
    // needs an element.
    const auto dot = [&] { return line("veteran").heard<NCS_ACTIVITY_HOLIDAY_ROLL_REDDOT_RESPONSE>().back().redDot; };
    order("event open 756085");
    EXPECT_EQ(dot(), 0) << "he did nothing today";
    // One less than the 60 with which the other tests get a spin. The gift of the task has to
    // bring what is missing, so the dot must follow from taking a gift and not only from the
    // order.
    his("liveness 59");
    his(format("task %d 1", holdCourt));
    line("veteran").ask<STRUCT_NS_ROLE_TAKE_ACHIEVEMENT_GIFT_RESPONSE>(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{holdCourt});
    EXPECT_EQ(dot(), 1);
    line("veteran").ask<NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE>(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST{});
    order("skip 1d");
    // The spin is used up and a new day has begun, on which he has done nothing yet.
    EXPECT_EQ(dot(), 0);
}

// ================================================================ Where they end

TEST(WheelMotions, TheLightGoesTwiceRoundAndOnToItsCell) {
    // Tries every pair of start and end, counted from 0, including those where the light ends on
    // the cell it started from.
    for (int from = 0; from < luckyRun::cells; ++from)
        for (int to = 0; to < luckyRun::cells; ++to) {
            const std::vector<RunStep> steps = runSteps(from, to);
            EXPECT_EQ(steps.back().cell, to);
            // Two rounds are 32 steps, and the rest is the way forward. From 14 to 2 it is (2 - 14
            // + 16) % 16 = 4, so 36 steps; from a cell to itself it is 0, so 32. Without the + 16
            // the remainder would be negative whenever to is smaller than from.
            EXPECT_EQ(steps.size(), size_t(32 + (to - from + 16) % 16));
            // The first step already lights the next cell, not the one where the light stands.
            // From 14 the light shows 15, then 0, then 1.
            for (size_t i = 0; i < steps.size(); ++i) EXPECT_EQ(steps[i].cell, (from + int(i) + 1) % 16);
        }
    // From 3 to 3 there are 32 steps; the first or other 10 of them don't belong to the tail.
    EXPECT_EQ(std::ranges::count(runSteps(3, 3), true, &RunStep::tail), 22);
}

// The middle of the n-th sector is under the pointer, on every wheel and after every spin.
TEST(WheelMotions, AWheelEndsInTheMiddleOfItsSector) {
    // Covers both numbers of sectors, and for each of them all pairs of a first and a second spin,
    // equal ones included.
    for (const int sectors : {8, 10})
        for (int first = 1; first <= sectors; ++first)
            for (int second = 1; second <= sectors; ++second) {
                // The first spin starts from 0, the value for a wheel that hasn't been turned, and
                // the second from where the first one ended. With 8 sectors a sector is 45 degrees
                // wide, so a second spin to sector 3 has to leave 2.5 * 45 = 112.5 degrees after
                // whole rounds are taken off.
                const double width = 360.0 / sectors, turned = sectorTurn(0, first, sectors) + sectorTurn(first, second, sectors);
                EXPECT_NEAR(std::fmod(turned, 360), (second - 0.5) * width, 0.001);
                // The wheel turns forward even when the same sector is won twice; a turn of 0
                // would look like no spin.
                EXPECT_GT(sectorTurn(first, second, sectors), 0);
            }
}

// Plays on the real pages: taps, waits for the motion to end and reads what is on screen. Tests
// that need a certain prize put their own answer in the server's place; the others take what the
// server draws.
struct WheelPages : Events {
    WheelPages() {
        logInAgain("veteran");
        for (const int event : {luckyRunEvent, luckyWheelEvent, holidayWheelEvent}) open(event);
    }

    // Goes to the main page first, so it works from whichever page the test has reached, also from
    // the one it is about to open.
    static void openFromCity(const char* button) { mainScene().enterMainPage(), play::wait(1), tap(button), play::wait(1); }
    // Turns the node's own anchor point into a place on screen, so that nodes with different
    // parents can be compared.
    static stage::Point middleOf(const play::Target& target) { return play::find(target).convertToWorldSpaceAR({}); }
    // Both must be gone before he can play: the lock on touches and the layer that waits for an
    // answer.
    static bool nobodyIsLocked() { return !stage::TouchLock::any() && !mainScene().isWaittingLayerOn(); }
    static void leaveResult() { tap("LuckyPrizes.comeBack"), play::wait(0.5f); }
};

// Each cell, judged by where its picture stands on screen.
TEST_F(WheelPages, TheLightStopsOnWhatWasWon) {
    openFromCity("LuckyRunBtn");
    for (int cell = 1; cell <= luckyRun::cells; ++cell) {
        SCOPED_TRACE(cell);
        // The rows used here start at 101: cell 3 reads row 103.
        const auto* row = LuckyRunItemTableData::getById(100 + cell);
        // Names the cell to be won in this pass and really gives the goods, so that the count in
        // his bag can be checked as well. Row is captured by value because the answer is used
        // after this statement, when he taps.
        server().answer([=](server::Player& p, const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST& ask, server::Answer& a) {
            a.reply(Runs{
                .mode = 1, .count = 1, .cells = {row->cell}, .rewards = give(p, {server::items(row->itemId, row->count)}, a)});
        });
        // Taken anew in each pass, since earlier cells may have given the same item.
        const int before = held(row->itemId);
        tap("draw_btn");
        EXPECT_TRUE(stage::TouchLock::any());
        // Has to outlast the whole run of the light, which is longest when the way to the cell is
        // longest.
        play::wait(7);
        ASSERT_TRUE(shown("LuckyPrizes"));
        EXPECT_EQ(text("LuckyPrize.num"), format("x%d", row->count));
        EXPECT_EQ(held(row->itemId), before + row->count);
        leaveResult();
        // Exactly one light may be on, and it must be the one of this cell; a light left over from
        // the pass before would be counted here.
        int lit = 0;
        for (int i = 1; i <= luckyRun::cells; ++i)
            if (shown(format("Choosed%d", i))) {
                ++lit;
                EXPECT_EQ(i, cell);
            }
        EXPECT_EQ(lit, 1);
        // The number of the light could be right while it is drawn elsewhere, so the two places on
        // screen are compared too.
        const stage::Point light = middleOf(format("Choosed%d", cell)), item = middleOf(format("Item%d", cell));
        EXPECT_NEAR(light.x, item.x, 1);
        EXPECT_NEAR(light.y, item.y, 6);
    }
    // The loop ended on the last cell, and the page is opened again without a new run.
    openFromCity("LuckyRunBtn");
    EXPECT_TRUE(shown(format("Choosed%d", luckyRun::cells))) << "it is still there";
}

// Each sector, also after a second and third spin.
TEST_F(WheelPages, ThePointerShowsWhatWasWon) {
    openFromCity("LuckyRollBtn");
    // Contains all eight sectors. 8 twice in a row asks for whole rounds back to the same place,
    // and steps such as 3 to 1 go to a smaller number.
    for (const int sector : {3, 1, 8, 8, 2, 7, 4, 6, 5}) {
        SCOPED_TRACE(sector);
        server().answer([=](const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START& ask, server::Answer& a) {
            a.reply(Spins{.count = 1, .animate = ask.animate, .slots = {sector}, .rewards = {{.kind = 5, .id = 10, .count = 1}}});
        });
        tap("begin1");
        play::wait(5);
        ASSERT_TRUE(shown("LuckyPrizes"));
        leaveResult();
        // wheelNode gives the hub here. The prize won has to stand straight above it: the same x,
        // and more than 100 higher.
        const stage::Point pointer = middleOf("wheelNode"), prize = middleOf(format("item%d", sector));
        EXPECT_NEAR(prize.x, pointer.x, 1);
        EXPECT_GT(prize.y, pointer.y + 100);
    }
}

// A rare prize begins the count to the next certain one anew.
TEST_F(WheelPages, TheCountToARarePrizeTellsNothingBeforeTheEnd) {
    // Seven draws without a rare prize, once for the run and once for the wheel. The answers below
    // name no count of their own, so the count starts again from 0 with them.
    role<RoleDrawEvents>().luckyRunRareProgress[1] = 7;
    server().push(STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN{.sinceRare = 7});
    server().answer([](const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST&, server::Answer& a) {
        a.reply(Runs{.mode = 1, .count = 1, .cells = {103}, .rewards = {{.kind = 5, .id = 10, .count = 1}}});
    });
    server().answer([](const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START&, server::Answer& a) {
        a.reply(Spins{.count = 1, .animate = true, .slots = {3}, .rewards = {{.kind = 5, .id = 10, .count = 1}}});
    });
    // The first element spells out its type, and the braces after it are turned into the same
    // type.
    for (const auto& [button, spins, label] :
         {std::tuple{"LuckyRunBtn", "draw_btn", "rareleft_txt"}, {"LuckyRollBtn", "begin1", "times_txt"}}) {
        SCOPED_TRACE(button);
        openFromCity(button);
        const int left = std::stoi(text(label));
        tap(spins);
        play::wait(1);
        // A message in the middle of the motion makes the page look at its numbers again. The
        // label must keep the old one, or it would give the rare prize away before the light or
        // the pointer stops.
        push(tasksChanged);
        play::wait(1);
        EXPECT_EQ(text(label), std::to_string(left));
        play::wait(6);
        ASSERT_TRUE(shown("LuckyPrizes"));
        // With a limit of 50 the label would go from 43 back to 50: the seven draws no longer
        // count.
        EXPECT_EQ(text(label), std::to_string(left + 7));
        leaveResult();
    }
}

TEST_F(WheelPages, TheHolidayWheelRestsOnTheDaysPrize) {
    order("liveness 60");
    openFromCity("HolidayRollBtn");
    // Looks for the item straight above the hub, within one unit to either side. 0 means that none
    // is there, and since the items start at 1, the check for today_node then fails.
    const auto prizeAtPointer = [] {
        for (int i = 1; i <= 10; ++i)
            if (const stage::Point at = middleOf(format("item%d", i)), hub = middleOf("wheelNode");
                std::abs(at.x - hub.x) < 1 && at.y > hub.y)
                return i;
        return 0;
    };
    tap("begin");
    play::wait(5);
    EXPECT_TRUE(gotAGift());
    // The server draws the prize here, so the picture may come or not. The loop taps it away as
    // long as there is one and does nothing otherwise.
    for (; shown("RecruitSetPainting"); play::wait(1)) play::tap(stage::Point{20, 20});
    const int prize = prizeAtPointer();
    EXPECT_TRUE(shown(format("item%d.today_node", prize)));
    tap("begin");
    EXPECT_FALSE(shown("BagGiftOpenInfo")) << "he has paid nothing";
    doBuy(CHONGZHI_TYPE{pay30});
    play::wait(1.5f);
    EXPECT_EQ(text("after_txt"), textOf("HolidayRoll_MONEY", 30));
    order("skip 1d");
    play::wait(1);
    // The page stays open over midnight; the prize of yesterday changes its mark without his
    // opening the page again.
    EXPECT_TRUE(shown(format("item%d.got_node", prize))) << "midnight renews the page";
    EXPECT_TRUE(shown("begin_img"));
}

TEST_F(WheelPages, AnEmptyHolidayWheelPromisesNoOtherDay) {
    openFromCity("HolidayRollBtn");
    // With 8 the prizes at 0 to 7 are won, the last is today's, and the one at 8 is left for
    // another day. With 9 nothing is left, and the page has to say so instead of sending him to
    // tomorrow.
    for (const auto& [prizesWon, answer] : {std::pair{8, "HolidayRoll_NOTIMES"}, {9, "HolidayRoll_ALL_WON"}}) {
        NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE wheel{.dayState = 2};
        for (int i = 0; i < 10; ++i) wheel.prizes.push_back({10, 1, 0, i < prizesWon, 6});
        wheel.prizes.back().state = 2;
        server().push(wheel);
        play::wait(0.2f);
        tap("begin");
        EXPECT_TRUE(says(answer)) << prizesWon;
    }
}

TEST_F(WheelPages, AgainSkipsTheRunAndTenPrizesAppear) {
    openFromCity("LuckyRunBtn");
    // Enough for three times ten: the draw by button and the one by continue.
    order("give 756001 30");
    tap("draw10_btn");
    play::wait(8);
    EXPECT_EQ(count("LuckyPrize.num"), 10);
    tap("continue");
    // The first ten needed a wait of 8 seconds. After continue the result must be there almost at
    // once, with its prizes still appearing.
    play::wait(0.3f);
    EXPECT_TRUE(shown("LuckyPrizes"));
    EXPECT_LT(count("LuckyPrize.num"), 10) << "one after another";
    play::wait(2);
    EXPECT_EQ(count("LuckyPrize.num"), 10);
}

// A refusal, a lost line and the way out leave a game that can be played.
TEST_F(WheelPages, CanBePlayedAgainAfterEveryTrouble) {
    const struct {
        const char *button, *spins, *page;
    } games[] = {{"LuckyRunBtn", "draw_btn", "LuckyRun"},
                 {"LuckyRollBtn", "begin1", "LuckyRoll"},
                 {"HolidayRollBtn", "begin", "HolidayRoll"}};
    // Each game meets two troubles in turn: first the server refuses, then the line is cut while
    // he waits. After both the page must be free again.
    for (const auto& game : games) {
        SCOPED_TRACE(game.page);
        order("liveness 60");
        openFromCity(game.button);
        // All three answers are set in each pass, so one body serves all games; only the one that
        // belongs to the tapped button comes into play.
        server().answer([](const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST&, server::Answer& a) { a.reply(Runs{.result = 5}); });
        server().answer([](const STRUCT_NCS_ACTIVITY_LUCKYTURNTABLE_START&, server::Answer& a) { a.reply(Spins{.result = 1}); });
        server().answer([](const NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_REQUEST&, server::Answer& a) {
            a.reply(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE{.result = 1});
        });
        tap(game.spins);
        play::wait(0.5f);
        EXPECT_TRUE(nobodyIsLocked());

        // The server keeps silent before the tap, so the request is surely unanswered when the
        // line goes. It may speak again only after the cut, as the new login needs its answers.
        server().setSilent(true);
        tap(game.spins);
        server().cut();
        play::wait(1);
        server().setSilent(false);
        // Gives him up to five seconds, in steps of a half, and stops as soon as nothing is
        // locked.
        for (int i = 0; i < 10 && !nobodyIsLocked(); ++i) play::wait(0.5f);    // while he connects anew
        EXPECT_TRUE(nobodyIsLocked());
        enter("veteran");
    }
}

TEST_F(WheelPages, TasksBringKeysEachDay) {
    constexpr int fiveBattles = 45611, key = 756004;
    const int before = held(key);
    openFromCity("LuckyRollBtn");
    mainScene().enterLuckyRoll_damoGet();
    // The task gives one key a day, so after day 1 he has one more than before and after day 2 two
    // more.
    for (const int day : {1, 2}) {
        order(format("task %d 5", fiveBattles));
        tap("StandardLayerCCB.lingquBtn");
        EXPECT_TRUE(gotAGift());
        EXPECT_EQ(held(key), before + day);
        // The list isn't opened again for the second pass, so the same button has to offer the
        // gift anew after midnight.
        order("skip 1d");    // and he still looks at the list
    }
}

TEST_F(WheelPages, FiveBoxesFollowFive) {
    const auto thresholds = [] {
        std::string all;
        for (int i = 1; i <= 5; ++i) all += text(format("box%d_num", i)) + " ";
        return all;
    };
    order("give 756004 100");
    // 35 draws with the first four boxes taken leave only the box at 30 both reached and open.
    server().happen([](server::Player&, server::Answer& a) {
        a.push(STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN{.draws = 35, .takenBoxes = {5, 10, 15, 20}});
    });
    openFromCity("LuckyRollBtn");
    EXPECT_EQ(thresholds(), "5 10 15 20 30 ");
    // Box 5 stands at 30, which 35 has reached; box 4 is taken, so nothing calls him to it.
    EXPECT_TRUE(shown("tips_box5") && !shown("tips_box4"));
    EXPECT_EQ(text("score_txt"), "35/30");
    server().answer([](const STRUCT_NC_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX& ask, server::Answer& a) {
        a.reply(STRUCT_NS_AVTIVITY_TAKE_LUCKYTURNTABLE_BOX_RESULT{.threshold = ask.threshold,
                                                                  .rewards = {{.kind = 5, .id = 10, .count = 1}}});
    });
    // Taking the fifth box finishes these five, and the next five take their places. The score is
    // then measured by the last of the new ones, 100 instead of 30.
    tap("StepBox5.BtnItem");
    EXPECT_TRUE(gotAGift());
    EXPECT_EQ(thresholds(), "40 50 60 80 100 ");
    EXPECT_EQ(text("score_txt"), "35/100");
}

// Pushes numbers that no table holds and compares no result: the pages only have to live through
// them.
TEST_F(WheelPages, TakeAnyNumberOfTheServer) {
    expectError("Err ItemID");
    // Both ends of int, numbers just below the first place, and 11, which is beyond the ten prizes
    // of the holiday wheel.
    for (const int wild : {INT_MIN, -1, 0, 11, INT_MAX}) {
        SCOPED_TRACE(wild);
        openFromCity("LuckyRunBtn");
        Runs run{.mode = wild, .count = 1, .rareProgress = wild};
        run.cells = {wild};
        run.rewards = {{.kind = 5, .id = wild, .count = wild}};
        server().push(run);
        play::wait(8);
        // Once more with a good mode, so that the wild count isn't turned away because of the
        // mode.
        run.mode = 1;
        run.count = wild;
        server().push(run);
        play::wait(8);

        // Pushed before the page opens, so the page is built from these numbers and not merely
        // renewed by them.
        server().push(STRUCT_NS_ACTIVITY_LUCKY_INFO_RTN{.draws = wild, .sinceRare = wild, .takenBoxes = {wild}});
        openFromCity("LuckyRollBtn");
        Spins spin{.count = wild, .animate = true};
        spin.sinceRare = wild;
        spin.slots = {wild};
        server().push(spin);
        play::wait(5);

        openFromCity("HolidayRollBtn");
        NCS_ACTIVITY_HOLIDAY_ROLL_OPEN_UI_RESPONSE wheel{.dayState = 1, .recharged = wild};
        wheel.spinCost = wild;
        wheel.prizes = {{wild, wild, wild, 2, 6}};
        server().push(wheel);
        play::wait(0.2f);
        tap("begin");
        server().push(NCS_ACTIVITY_HOLIDAY_ROLL_ROLL_RESPONSE{.position = wild});
        play::wait(0.2f);
    }
}

TEST_F(WheelPages, LeaveWhenTheirEventEnds) {
    for (const auto& [button, event, page] : {std::tuple{"LuckyRunBtn", luckyRunEvent, "LuckyRun"},
                                              {"LuckyRollBtn", luckyWheelEvent, "LuckyRoll"},
                                              {"HolidayRollBtn", holidayWheelEvent, "HolidayRoll"}}) {
        SCOPED_TRACE(page);
        openFromCity(button);
        EXPECT_TRUE(shown(page));
        // The event ends while its page is open. The page has to go by itself and tell him why.
        close(event);
        play::wait(1.5f);
        EXPECT_FALSE(shown(format("%s.closeBtn", page)));
        EXPECT_TRUE(says("WALKMALL_CLOSED"));
    }
}

TEST_F(WheelPages, ShowWhatWasWonThoughTheEventEndsMeanwhile) {
    openFromCity("LuckyRunBtn");
    tap("draw_btn");
    play::wait(1);
    // One second after the tap, so the light is still running. The prizes must be shown all the
    // same, and the page may only go when he has left them.
    close(luckyRunEvent);
    play::wait(8);
    EXPECT_TRUE(shown("LuckyPrizes"));
    leaveResult();
    play::wait(1);
    EXPECT_FALSE(shown("LuckyRun.closeBtn"));

    order("liveness 60");
    openFromCity("HolidayRollBtn");
    tap("begin");
    play::wait(1);
    close(holidayWheelEvent);
    play::wait(5);
    EXPECT_TRUE(gotAGift());
    play::wait(2);
    EXPECT_FALSE(shown("HolidayRoll.closeBtn"));
}

TEST_F(WheelPages, AnnouncementsOfThreeKindsTakeTurns) {
    Announcements announcements;
    std::string kinds;
    for (int i = 0; i < 12; ++i) {
        kinds += std::to_string(announcements.next()->kind);
        announcements.shown();
    }
    // Two of each kind follow one another, a round of six. It isn't said where the round begins,
    // so 12 are taken: from any start, the seven looked for lie within two rounds.
    EXPECT_NE(kinds.find("1223311"), std::string::npos) << kinds;
}

// Shows each page once with a long name, so that texts too wide for their place can be seen.
struct WheelLooks : Looks {
    WheelLooks() : Looks(false) {
        enter("veteran");
        becomeGreat(longName);
    }
};

TEST_F(WheelLooks, RunAndWheels) {
    for (const int event : {luckyRunEvent, luckyWheelEvent, holidayWheelEvent}) order(format("event open %d 12d", event));
    order("give 756001 900");
    order("give 756004 900");
    mainScene().enterLuckyRun();
    look("LuckyRun", 2);
    mainScene().enterLuckyRun_damoGet();
    look("EventTaskList");
    // Hands the result page its ten prizes directly, so no run is needed and the large count is
    // sure to be there.
    mainScene().enterLuckyRun_lucky10(muchMoney, LuckyRunModelType::Ordinary,
                                      std::vector<RewardItem>(10, {.kind = 5, .id = 802, .count = 99999}));
    look("LuckyPrizes", 2);
    mainScene().enterLuckyRoll();
    look("LuckyRoll", 2);
    mainScene().enterLuckyRollHelp();
    look("LuckyRollHelp");
    mainScene().enterHolidayRoll();
    look("HolidayRoll", 2);
    mainScene().enterHolidayRollHelp();
    look("HolidayRollHelp");
}

}    // namespace
