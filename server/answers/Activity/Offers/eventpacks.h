// Packs of an event: free once, or sold for money so often a day or in all. `Sale` names its rows and what a player has had:
//
//     struct Carnival {
//         using Pack = ActivityKuangHuanTableData;
//         static constexpr ActivityType type = EventType::Carnival;
//         static auto& freeTaken(auto& p);    // ids
//         static auto& bought(auto& p);       // times by id
//         static const Pack* soldAs(CHONGZHI_TYPE);
//     };
#pragma once

#include "base/Lookup.h"
#include "server/events.h"
#include "server/payments.h"

namespace server {

template<class Sale> struct EventPacks {
    using Pack = typename Sale::Pack;
    enum Kind : int32_t { Free = 1, ByDay };

    static bool isOffered(const Player& p, const Pack* pack) {
        const Run run = runOf(p, Sale::type);
        return run && pack && pack->activity == run.event;
    }

    // Those that are sold by day begin anew. False: there were none.
    static bool renew(Player& p) {
        return std::erase_if(Sale::bought(p), [](const auto& times) {
            const Pack* pack = Pack::getById(times.first);
            return pack && pack->kind == ByDay;
        });
    }

    // Nothing is given for one that isn't free, or that he has had.
    static Rewards takeFree(Player& p, int32_t id, Answer& a) {
        const Pack* pack = Pack::getById(id);
        if (!isOffered(p, pack) || pack->kind != Free || std::ranges::count(Sale::freeTaken(p), id)) return {};
        Sale::freeTaken(p).push_back(id);
        return giveDrop(p, pack->drop, a);
    }

    static bool maySell(const Player& p, CHONGZHI_TYPE kind) {
        const Pack* pack = Sale::soldAs(kind);
        return isOffered(p, pack) && pack->kind != Free && valueIn(Sale::bought(p), pack->id) < pack->limit;
    }
    static Rewards sell(Player& p, const Payment& payment, Answer& a) {
        const Pack* pack = Sale::soldAs(payment.kind);
        if (!pack) return giveIngotsFor(p, payment, a);    // the row has gone since the order was opened
        if (!hasReturned(payment)) ++Sale::bought(p)[pack->id];
        return giveDrop(p, pack->drop, a);
    }
    static bool hasReturned(const Payment& payment) {
        const Pack* pack = Sale::soldAs(payment.kind);
        return pack && pack->kind == ByDay && !payment.isOfToday();
    }
};

}    // namespace server
