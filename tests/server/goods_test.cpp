/*
 * Checks how goods are given, paid, mailed and rolled on a running server, and what the player is
 * told about it. Hooks defined here write what they hear of spent ingots, new levels and deeds
 * into a record kept with the player, which tests read back to see that the hooks were called with
 * the right numbers. Tests start from a sample player, often one stripped to a known state, change
 * him inside happen, and then look at his items and values or at the messages he received.
 */
#include "server/goods.h"
#include "server/Deeds.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "protocol/Frame.h"
#include "protocol/role.h"
#include "server/mail.h"
#include "tests/OnServer.h"

namespace server {
namespace {

constexpr int32_t bun = 98, hero = 25016, contestCoin = 94, sword = 10001;

struct Heard {
    int32_t ingots{}, levies{};
    std::vector<int32_t> levels;
    FIELDS(ingots, levies, levels)
};
KEPT(Heard, "heard")

void spent(Player& p, int32_t count, Answer&) { p.kept<Heard>().ingots += count; }
void risen(Player& p, int32_t level, Answer&) { p.kept<Heard>().levels.push_back(level); }
// Pushes a message as well as counting, so that a test can see where the hook's message falls
// among the others. It carries the subject and the running total.
void counted(Player& p, const Done& done, Answer& a) {
    if (done.deed == Deed::Levy) a.push(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{done.subject, p.kept<Heard>().levies += done.count});
}
HOOKS(onIngotsSpent(spent), onLevelUp(risen), onDeed(counted))

struct Goods : OnServer {
    // Whatever the sample gives: of level 1, with 5000 silver, 100 ingots, 120 stamina and nothing else.
    BareLine& beginner() {
        line("graduate").happen([](Player& p, Answer&) {
            while (!p.items().empty()) p.remove(p.items().begin()->first);
            // Other values and the letters stay as the sample has them, so tests compare those
            // with what was there before.
            for (const auto& [kind, value] : {std::pair(RV_LEVEL, 1), {RV_SILVER, 5000}, {RV_YUANBAO, 100}, {RV_STAMINA, 120}})
                p.value(kind) = value;
        });
        return line("graduate");
    }
};

TEST_F(Goods, ArePaidWhollyOrNotAtAll) {
    beginner().happen([](Player& p, Answer& a) {
        // The five buns come back as one entry, while each of the three heroes has an entry of his
        // own.
        const Rewards given = give(p, {items(bun, 5), items(hero, 3), items(sword, 1)}, a);
        const int64_t buns = given[0].uuid, spare = given[1].uuid, fighter = given[2].uuid, grown = given[3].uuid,
                      worn = given[4].uuid;
        p.change(fighter)->fightPos = 1;
        p.change(spare)->level = 1, p.change(grown)->level = 9;
        p.change(worn)->ownerUuid = spare;

        const std::string before = wire::print(p.items()) + wire::print(p.values());
        // Some of these fail only as a whole: 3000 silver twice is 6000 of 5000, and three buns by
        // kind plus three from the same stack are 6 of 5. 1 << 32 would become 0 if it were cut to
        // 32 bits. Three heroes are refused although he has three, because one of them fights.
        const Amounts refused[] = {
            {silver(5001)},     {silver(3000), silver(3000)},
            {silver(-1)},       {silver(int64_t(1) << 32)},
            {items(bun, 6)},    {items(bun, -1)},
            {items(123456, 1)}, {items(bun, 3), piece(buns, 3)},
            {piece(7)},         {piece(spare), piece(spare)},
            {piece(spare, 0)},  {piece(fighter)},
            {piece(worn)},      {items(hero, 3)},
            {{200, 0, 1}},
        };
        for (Amounts costs : refused) {
            // An ingot that he could pay goes first. If pay took the costs one by one, it would be
            // gone when the next is refused, and the comparison below would show it.
            costs.insert(costs.begin(), ingots(1));
            EXPECT_FALSE(pay(p, costs, a)) << costs[1].kind << ' ' << costs[1].id << ' ' << costs[1].count;
        }
        EXPECT_EQ(wire::print(p.items()) + wire::print(p.values()), before);

        // Two buns by kind and two from the stack leave 5 - 4 = 1. For the hero, the spare one of
        // level 1 goes, not the one of level 9 or the fighter, and his sword stays without an
        // owner. Item 20 stands for ingots, so 60 + 40 use up the 100. An unknown item is no
        // obstacle when its count is 0.
        EXPECT_TRUE(pay(p, {items(bun, 2), piece(buns, 2), items(hero, 1), ingots(60), items(20, 40), items(123456, 0)}, a));
        EXPECT_EQ(p.item(buns)->count, 1);
        EXPECT_TRUE(!p.item(spare) && p.item(grown) && p.item(fighter));
        EXPECT_EQ(p.item(worn)->ownerUuid, 0);
        EXPECT_EQ(p.value(RV_YUANBAO), 0);
        EXPECT_EQ(p.kept<Heard>().ingots, 100);
    });
}

TEST_F(Goods, ArePushedBeforeTheReplyWithOneUpdate) {
    server().answer([](Player& p, const STRUCT_NC_ROLE_MAIL_TAKE&, Answer& a) {
        ROLE_ITEM_INFO* first = p.change(p.items().begin()->first);
        did(p, Deed::Levy, 2, a, 7);
        a.reply(STRUCT_NS_ROLE_MAIL_TAKE{});
        // Set after the reply and long after change was called, yet the update must show 33: it is
        // written from the item's final state. The same holds for the level of the new hero below.
        first->level = 33;
        EXPECT_TRUE(pay(p, {items(bun, held(p, items(bun, 0))), items(10, 1), silver(1), ingots(1)}, a));
        p.change(give(p, {items(hero, 1), ingots(1)}, a)[0].uuid)->level = 5;
    });
    BareLine& player = line("veteran");
    player.ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{});
    // Equality also means that each of these ids arrives exactly once, although the handler
    // changes several things on both sides of its reply.
    const std::vector<uint32_t> inOrder{5000021, 5000002, 5000003, 5000004, 5000461, 5000072};
    EXPECT_EQ(player.ids({inOrder.begin(), inOrder.end()}), inOrder);
    EXPECT_EQ(player.last<STRUCT_NS_ROLE_VALUE>().kind, RV_SILVER);
    EXPECT_EQ(player.last<STRUCT_NS_ROLE_ITEM_ADD>().item.level, 5);
    EXPECT_EQ(player.last<STRUCT_NS_ROLE_ITEM_UPDATE>().items.at(0).level, 33);
    EXPECT_EQ(wire::print(player.last<STRUCT_NCS_ROLE_ROLE_RECORD_DATA>()), "7 2");
}

TEST_F(Goods, OfLettersThatHeHasReadTheNewestStay) {
    constexpr size_t most = 300;
    BareLine& player = beginner();
    size_t before = 0;
    player.happen([&](Player& p, Answer& a) {
        before = mailsOf(p).size();
        deliver(p, {.title = "Unread"}, a);
        deliver(p, {.flags = ROLE_MAIL_INFO::Read, .title = "A gift", .annexes = annexes({silver(3)})}, a);
        // Titles run from 0 to 599 and the newest 300 stay, so the oldest one left is 300. The
        // unread letter and the one with a gift are older still, but don't count towards the
        // limit.
        for (size_t i = 0; i < 2 * most; ++i) deliver(p, {.flags = ROLE_MAIL_INFO::Read, .title = format("%d", i)}, a);
    });
    player.logIn();
    const auto mails = player.last<STRUCT_NS_ROLE_SELF_SYNC>().mails;
    ASSERT_EQ(mails.size(), before + 2 + most);
    EXPECT_EQ(mails[before].title, "Unread");
    EXPECT_EQ(mails[before + 1].title, "A gift");
    EXPECT_EQ(mails[before + 2].title, format("%d", most));
}

TEST_F(Goods, WhoHasTakenNoGiftInYearsCanStillLogIn) {
    BareLine& player = beginner();
    player.happen([&](Player& p, Answer& a) {
        for (int i = 0; i < 20000; ++i)
            deliverGoods(p, "The arena's prizes", "Nobody but a few lords has fought better than you today.", {silver(i)}, a);
    });
    player.logIn();
    // The whole login message with its header has to fit in one frame, so old letters may be left
    // out of it. The newest, with 19999 silver, must be there.
    EXPECT_LT(player.bodies(STRUCT_NS_ROLE_SELF_SYNC::message_id_).at(0).size() + frame::head, size_t(frame::longestMessage));
    EXPECT_EQ(player.last<STRUCT_NS_ROLE_SELF_SYNC>().mails.back().annexes.at(0).count, 19999);
}

TEST_F(Goods, OfEveryKindCanBeGivenMailedAndPaid) {
    BareLine& player = beginner();
    for (int32_t kind = 2; kind <= 23; ++kind) {
        SCOPED_TRACE(kind);
        // Kinds 5, 22 and 23 need the id of an item; the others go without one.
        const Amount three(kind, kind == 5 || kind > 21 ? bun : 0, 3);
        const bool mailed = kind != 4 && kind != 8;    // no item stands for them
        int64_t before = 0, mail = 0;
        player.happen([&](Player& p, Answer& a) {
            before = held(p, three);
            EXPECT_EQ(give(p, {three}, a).at(0).count, 3);
            deliver(p, {.annexes = annexes(mailed ? Amounts{three} : Amounts{})}, a);
            mail = mailsOf(p).back().id;
        });
        player.send(STRUCT_NC_ROLE_MAIL_TAKE{mail});
        player.happen([&](Player& p, Answer& a) {
            EXPECT_TRUE(pay(p, {three}, a));
            // Three are given, three come by mail and three are paid, which leaves three more than
            // before, or none where the letter was empty.
            EXPECT_EQ(held(p, three), before + (mailed ? 3 : 0));
        });
    }
    player.happen([](Player& p, Answer& a) {
        const int32_t coins = p.value(RV_CONTEST_COINS);
        // As an item the contest coin turns into a value, and inBag keeps it in the bag. Silver
        // stops at INT32_MAX instead of overflowing, and a negative amount takes nothing away.
        give(p, {items(contestCoin, 2), inBag(contestCoin, 5), silver(INT32_MAX), silver(-5), items(bun, -5)}, a);
        EXPECT_EQ(p.value(RV_CONTEST_COINS), coins + 2);
        EXPECT_EQ(held(p, inBag(contestCoin, 0)), 5);
        EXPECT_EQ(p.value(RV_SILVER), INT32_MAX);
    });
}

TEST_F(Goods, HeroesAndThingsAreWhole) {
    line("veteran").happen([](Player& p, Answer& a) {
        const int32_t pet = PetTableData::dataMap.begin()->first;
        for (const RewardItem& given : give(p, {items(hero, 2), items(sword, 1), items(pet, 1)}, a))
            EXPECT_EQ(p.items().at(given.uuid).level, given.id == pet ? 0 : 1);
        for (const auto& [uuid, item] : p.items())
            if (const HeroTableData* row = HeroTableData::getById(item.itemId))
                EXPECT_EQ(RoleAssist::getLevelByExp(item.exp, row->rarity, row->heroType), item.level) << item.itemId;
    });
}

TEST_F(Goods, ExperienceRaisesTheLevelWithItsGiftsUpToTheTop) {
    beginner().happen([](Player& p, Answer& a) {
        const PlayerLvTableData &first = *PlayerLvTableData::getById(1), &second = *PlayerLvTableData::getById(2);
        give(p, {experience(first.exp + second.exp + 1)}, a);
        EXPECT_EQ(p.kept<Heard>().levels, (std::vector{2, 3}));
        EXPECT_EQ(p.value(RV_EXP), 1);
        EXPECT_EQ(p.value(RV_SILVER), 5000 + first.gifts[0] + second.gifts[0]);
        EXPECT_EQ(p.value(RV_STAMINA), 120 + first.gifts[2] + second.gifts[2]);
        // Two such amounts together exceed 32 bits; the level must still stop at 120.
        give(p, {experience(INT32_MAX), experience(INT32_MAX)}, a);
        EXPECT_EQ(p.level(), 120);
    });
}

TEST_F(Goods, DropsFallByTheirChancesAndTheSeed) {
    DropTableData& row = *DropTableData::getById(101);
    // The table is shared by the whole process, so the row is put back at the end for later tests.
    const auto usual = row.groups;
    // The last number of an entry is its chance. With 0 it falls in each roll: 2000 times 10 is
    // 20000. In the first group 10 and 30 give a tenth and three tenths of the rolls, and the rest
    // bring neither. In the second they add up to 400, so 100 gives a quarter, and each roll
    // brings one of the two.
    row.groups = {{{{2, 0, 10, 0}, {5, 1, 1, 10}, {5, 2, 1, 30}}, {{5, 3, 1, 100}, {5, 4, 1, 300}}}};
    const auto rolled = [&] {
        std::map<int64_t, int64_t> counts;
        order("seed 7");
        server().happen([&](Answer&) {
            for (const Amount& amount : roll(101, 2000)) counts[amount.id] = amount.count;
        });
        return counts;
    };
    auto counts = rolled();
    EXPECT_EQ(counts, rolled());
    EXPECT_EQ(counts[0], 20000);
    // The margins here and below are nearly four standard deviations or more; for 200 of 2000 one
    // is about 13.
    EXPECT_NEAR(double(counts[1]), 200, 50);
    EXPECT_NEAR(double(counts[2]), 600, 80);
    EXPECT_NEAR(double(counts[3]), 500, 80);
    EXPECT_EQ(counts[3] + counts[4], 2000);
    row.groups = usual;
}

}    // namespace
}    // namespace server
