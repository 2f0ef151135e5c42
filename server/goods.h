// What players pay and get. Every feature does it here; the game hears of it before the reply.
//
//     if (!pay(p, {silver(row->price), items(stone, 3)}, a)) return a.refuse(...);
//     a.reply(STRUCT_NS_OPEN_BOX{0, giveDrop(p, row->drop, a)});
#pragma once

#include "protocol/reward.h"
#include "server/Hooks.h"

struct DROPITEM;
struct ItemCount;
struct giftData;
struct rewardStu;

namespace server {

// So much of one thing. Rewards of messages and tables convert to it.
struct Amount {
    enum : int32_t { RoleValue = -1, Piece = -2 };    // kinds beside those of the drop tables
    Amount(int32_t kind, int64_t id, int64_t count) : kind(kind), id(id), count(count) {}
    Amount(const RewardItem& r) : Amount(r.kind, r.id, r.count) {}
    Amount(const DropRewardItem& r) : Amount(r.kind, r.id, r.count) {}
    Amount(const DROPITEM&);
    Amount(const rewardStu&);
    Amount(const giftData&);
    Amount(const ItemCount&);    // as items()

    int32_t kind;
    int64_t id;
    int64_t count;    // wide, so that a price times a request's count can't wrap
};
using Amounts = std::vector<Amount>;
template<class List> Amounts amounts(const List& list) { return {std::begin(list), std::end(list)}; }

Amount silver(int64_t count);
Amount ingots(int64_t count);
Amount experience(int64_t count);
Amount points(ROLE_ATTR_VALUES, int64_t count);    // of any role value
Amount items(int32_t itemId, int64_t count);       // an item that stands for a currency, such as 94, is that currency
Amount inBag(int32_t itemId, int64_t count);       // a thing in the bag, whatever it stands for
Amount piece(int64_t uuid, int64_t count = 1);     // only to pay: this very hero or thing, or some of this stack

// ---- Paying

// Neither worn, nor in the line-up, nor an assistant. Only what is free can be paid.
bool isFree(const ROLE_ITEM_INFO&);
int64_t held(const Player&, const Amount& what);    // how much of it he could pay; its count doesn't matter
bool canPay(const Player&, const Amounts&);
// All or nothing. False too for a negative count, and for a piece that isn't his or is named more often than he has it.
[[nodiscard]] bool pay(Player&, const Amounts&, Answer&);

// ---- Giving. What comes back is for the reply: it has the uuids of heroes and things.

using Rewards = std::vector<RewardItem>;
Rewards give(Player&, const Amounts&, Answer&);
Rewards giveDrop(Player&, int32_t dropId, Answer&, int32_t times = 1);

// What falls of a drop, equal things together. An entry whose fourth number is 0 always falls. Of the others one of each group
// may: the number is its chance in per cent, or its weight where they come to more than 100.
Amounts roll(int32_t dropId, int32_t times = 1);

ROLE_ITEM_INFO newItem(int32_t itemId, int32_t level = 0);    // a whole one, for Player::add; 0: at its first level
bool stacks(int32_t itemId);
// Onto their stack, or one by one, and no hook hears of it. It gives the uuids.
std::vector<int64_t> addItems(Player&, ROLE_ITEM_INFO like, int32_t count);

int32_t dropKindOf(const Amount&);    // 0: rewards can't name it
int32_t itemOf(const Amount&);        // the item that it is, or that stands for it; 0: none
std::vector<FightBooties> asBooties(const Rewards&);

// ---- For HOOKS: what a feature holds in its own state, and not as a role value or in the bag

struct Currency {
    int64_t (*held)(const Player&);
    void (*add)(Player&, int32_t count, Answer&);    // negative to pay; it pushes what the game needs
};
Hooked currency(int32_t dropKind, Currency);
// Items of this type never reach the bag: a head frame, a title.
Hooked takesItems(int32_t itemType, void (*)(Player&, int32_t itemId, int32_t count, Answer&));
// What else a new item of this type needs to be whole.
Hooked completesItems(int32_t itemType, void (*)(ROLE_ITEM_INFO&));

}    // namespace server
