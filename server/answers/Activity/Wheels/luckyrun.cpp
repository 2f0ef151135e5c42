// The lucky run: dice for cells of a board, and a rare one after so many runs.
#include "Classes/public/LuckyRunRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/EventType.h"
#include "base/Lookup.h"
#include "protocol/luckywheel.h"
#include "server/answers/Activity/Wheels/pool.h"
#include "server/rarewins.h"
#include "server/tasks.h"

namespace server {

namespace {

struct LuckyRuns {
    // Nothing here clears it when the event begins or ends, so the progress towards a rare prize
    // goes on into the next event.
    std::map<int32_t, int32_t> sinceRare;    // by mode
    FIELDS(sinceRare)
};

using Cell = LuckyRunItemTableData;

}    // namespace

KEPT(LuckyRuns, "luckyRuns")

static std::vector<const Cell*> boardOf(const World& world, int32_t mode) {
    const ActivityTableData* event = ActivityTableData::getById(runOf(world, EventType::LuckyRun).event);
    return event ? luckyRun::boardOf(mode, event->prize) : std::vector<const Cell*>();
}

static void run(Player& p, const STRUCT_NCS_ACTIVITY_LUCKYRUN_START_REQUEST& ask, Answer& a) {
    constexpr int32_t over = 1, unknown = 2, noDice = 5, ten = 10, silverOfRun = 1000;
    const std::vector<const Cell*> board = boardOf(p.world, ask.mode);
    const auto* mode = LuckyRunModelTableData::getById(ask.mode);
    STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE won{.mode = ask.mode, .count = ask.count};
    // Payment is the last test, so dice are taken only when nothing else stands against the run.
    // The tests before it also make sure that mode isn't null when its item is read.
    if (!eventRuns(p, EventType::LuckyRun)) won.result = over;
    else if (!mode || board.empty() || (ask.count != 1 && ask.count != ten)) won.result = unknown;
    else if (!pay(p, {items(mode->itemId, ask.count)}, a)) won.result = noDice;
    if (won.result != 0) return a.refuse(won);

    // The progress is kept in the reply while the runs are drawn, so that ten runs count on from
    // one another, and is stored once after the loop.
    won.rareProgress = valueIn(p.kept<LuckyRuns>().sinceRare, ask.mode);
    for (int32_t i = 0; i < ask.count; ++i) {
        const Cell& cell = drawFrom(board, won.rareProgress, mode->rareAfter, a.dice);
        const Amount prize = items(cell.itemId, cell.count);
        won.cells.push_back(cell.cell);
        won.rewards.push_back(rewardOf(prize));
        give(p, {prize}, a);
        if (cell.mark == rareMark) noteRareWin(p, EventType::LuckyRun, prize, a);
    }
    p.kept<LuckyRuns>().sinceRare[ask.mode] = won.rareProgress;
    // The bonus grows with the number of the mode: ten runs in mode 2 give 2 * 10 * 1000 = 20000
    // silver on top of the prizes.
    won.bonus = ask.mode * ask.count * silverOfRun;
    give(p, {silver(won.bonus)}, a);
    a.reply(won);
}

// ---- The winners. The game knows their prizes by the cells of the boards.

static Amount rivalsPrize(Dice& dice) {
    const Cell* cell = anyRare<Cell>(dice);
    // If no rare cell is found, the rival still has to win something, so he gets a single silver.
    return cell ? items(cell->itemId, cell->count) : silver(1);
}

static std::vector<luckyrun_log> winners(const World& world) { return winnersOf<Cell>(rareWinsOf(world, EventType::LuckyRun)); }

static void tellNews(const Player& p, const STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_REQUEST&, Answer& a) {
    STRUCT_NCS_ACTIVITY_LUCKYRUN_BROADCAST_RESPONSE news;
    for (const luckyrun_log& win : winners(p.world)) news.entries.push_back({win.name, win.rowId});
    a.reply(news);
}

static void tellWinners(const Player& p, const STRUCT_NC_ACTIVITY_LUCKYRUN_LOG&, Answer& a) {
    const std::vector<luckyrun_log> log = winners(p.world);
    // The log comes with the oldest first, so it is copied from its end.
    a.reply(STRUCT_NS_ACTIVITY_LUCKYRUN_LOG{{log.rbegin(), log.rend()}});    // the latest first
}

// The game counts down to the next rare prize.
static void tell(const Player& p, const Run&, Answer& a) {
    // The reply of a run is used here without cells or rewards, so that the game knows the
    // progress of each mode before he has made a run.
    for (const auto& [mode, row] : LuckyRunModelTableData::dataMap)
        a.push(STRUCT_NCS_ACTIVITY_LUCKYRUN_START_RESPONSE{.mode = mode,
                                                           .rareProgress = valueIn(p.kept<LuckyRuns>().sinceRare, mode)});
}

ANSWERS(run, tellNews, tellWinners)
HOOKS(afterNotice(EventType::LuckyRun, tell), taskGroup(luckyRun::tasksForDice, {.daily = true, .events = {EventType::LuckyRun}}),
      rivalsWin(EventType::LuckyRun, rivalsPrize))

}    // namespace server
