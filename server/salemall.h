// Malls that offer each player six goods, two for each currency, until he has bought them or pays for new ones. How the game
// shows them stands in kit/Payment/SaleMall.h. Rows are those of the mall's own tables.
#pragma once

#include "Classes/public/GuildRules.h"
#include "protocol/guildmall.h"
#include "server/goods.h"

namespace server {

// The luck, from 100 on, is the chance that something is cheaper.
struct Discounts {
    int chanceAt100;
    std::vector<int32_t> percents;    // to pay
};

template<class Row> bool everything(const Row&) { return true; }

template<class Row>
void drawOffers(CSFamilyerMall& mall, int luck, const Discounts& discounts, Dice& dice, bool (*sells)(const Row&) = everything) {
    mall.items.clear();
    for (const int currency : {guilds::Coins, guilds::Silver, guilds::Ingots}) {
        std::vector<int32_t> goods;
        for (const auto& [id, row] : Row::dataMap)
            if (row->currency == currency && sells(*row)) goods.push_back(id);
        for (int i = 0; i < 2 && !goods.empty(); ++i) {
            const int32_t id = dice.oneOf(goods);
            std::erase(goods, id);
            const bool cheaper = dice.percent(discounts.chanceAt100 * luck / 100);
            mall.items.push_back({id, cheaper ? dice.oneOf(discounts.percents) : 100});
        }
    }
}

// The next price is a row of its own. Then they have to be drawn.
template<class Row> bool payForNewOffers(Player& p, CSFamilyerMall& mall, int32_t limit, Answer& a) {
    const Row* row = Row::getById(mall.refreshCount + 1);
    if (!row || mall.refreshCount >= limit || !pay(p, {ingots(row->price)}, a)) return false;
    ++mall.refreshCount;
    return true;
}

template<class Row>
bool buyOffer(Player& p, CSFamilyerMall& mall, int32_t id, int (*price)(int id, int percent), Amount (*coins)(int64_t),
              Answer& a) {
    const Row* row = Row::getById(id);
    const auto offer = std::ranges::find(mall.items, id, &CSFamilyerMallItem::mallItemId);
    if (!row || offer == mall.items.end() || offer->bought) return false;
    const auto currency = row->currency == guilds::Coins ? coins : row->currency == guilds::Silver ? silver : ingots;
    if (!pay(p, {currency(price(id, offer->pricePercent))}, a)) return false;
    offer->bought = 1;
    ++mall.buyCount;
    give(p, {items(row->itemId, row->count)}, a);
    return true;
}

}    // namespace server
