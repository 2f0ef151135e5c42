// War books. One stays with its gate until that is won.
#include "Classes/public/BattleRules.h"
#include "protocol/campaign.h"
#include "protocol/gift.h"
#include "server/battles.h"

namespace server {

static void tellUses(const Player& p, Answer& a) {
    a.push(STRUCT_NS_PVE_BOOK_TIMES_UPDATE{p.role().juniorWarBooks, p.role().seniorWarBooks});
}

static void useBook(Player& p, const STRUCT_NCS_USE_BOOK_REQUEST& ask, Answer& a) {
    const Gate gate{ask.campaignId, ask.gateIndex, ask.elite != 0};
    const int32_t book = ask.itemId;
    const auto reply = [book](BookUse use) { return STRUCT_NCS_USE_BOOK_RESPONSE{int32_t(use), book}; };
    // isOpen also proves that the gate exists and isn't a dungeon's, so the record below belongs
    // to a real campaign gate.
    if ((book != juniorWarBook && book != seniorWarBook) || !isOpen(p, gate)) return a.refuse(reply(BookUse::NoBook));

    auto& used = book == juniorWarBook ? p.role().juniorWarBooks : p.role().seniorWarBooks;
    const BookUse use = mayUseBook(book, used, held(p, inBag(book, 0)) > 0);
    // A free use still passes through pay, with a count of 0. It is judged by the uses before this
    // one, so the counter may rise only afterwards.
    if (use != BookUse::Allowed || !pay(p, {inBag(book, isFreeBookUse(book, used) ? 0 : 1)}, a)) return a.refuse(reply(use));
    ++used;
    // A gate holds one book: a second replaces the first, and keepStars removes it on victory.
    CampaignInfo& record = p.role().campaigns[uint16_t(gate.campaignId)];
    (gate.elite ? record.eliteCounters : record.counters)[gate.index] = book;
    tellUses(p, a);
    a.reply(reply(use));
}

static void returnUses(Player& p, Answer& a) {
    // On a day without uses nothing is written or sent.
    if (const auto& before = std::as_const(p).role(); !before.juniorWarBooks && !before.seniorWarBooks) return;
    p.role().juniorWarBooks = p.role().seniorWarBooks = 0;
    tellUses(p, a);
}

ANSWERS(useBook)
HOOKS(onNewDay(returnUses))

}    // namespace server
