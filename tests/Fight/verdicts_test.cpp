// How our server judges a battle's result, and what it pays.
#include "Classes/public/BattleRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "base/Md5.h"
#include "protocol/campaign.h"
#include "protocol/gift.h"
#include "server/goods.h"
#include "tests/OnServer.h"

namespace {

using server::Answer, server::Player;
using Result = STRUCT_NCS_PVE_RESULT_REQUEST;
using Verdict = STRUCT_NCS_PVE_RESULT_RESPONSE;

// Plays the client's part against the server: start() announces a gate and lets time pass, sign()
// adds the digest and report() sends the result and brings back the verdict. fight() does all
// three in that order. The server holds a result against the gate last started, the time since
// then and the player's state, so leaving out a step leads to a refusal. What was paid is read
// from the verdict and, through his(), from the player's own data. A test that uses another
// account sets it before its first message.
struct Verdicts : OnServer {
    // Three stars go with a full granary. A test that lowers granaryLeft must lower the stars too,
    // or the result is refused.
    static Result victory(int campaign, int index, bool elite = false) {
        return {.campaignId = uint16_t(campaign),
                .gate = uint8_t(index),
                .stars = 3,
                .elite = elite,
                .powers = {{7, 100}},
                .check = {.granaryFull = 10, .granaryLeft = 10}};
    }
    // Works on a copy, so the caller's result stays unsigned. A field covered by the digest must
    // be changed before this call.
    static Result sign(Result r) {
        r.digest = generatePveMd5(r);
        return r;
    }
    void start(const Result& r, int seconds = 120) {
        line(account).send(STRUCT_NC_PVE_START{r.campaignId, r.gate, r.elite});
        wait(seconds);
    }
    Verdict report(const Result& r) { return line(account).ask<Verdict>(r); }
    Verdict fight(const Result& r) {
        start(r);
        return report(sign(r));
    }
    // The reader runs while the server has the player at hand, and its result is carried out
    // through value. It must therefore return something that can be default-made and copied, not a
    // reference.
    template<class F> auto his(F read) {
        decltype(read(std::declval<const Player&>())) value{};
        line(account).happen([&](Player& p, Answer&) { value = read(p); });
        return value;
    }
    // Only the kind of the amount matters here, so callers pass 0 as its count.
    int64_t held(const server::Amount& what) {
        return his([&](const Player& p) { return server::held(p, what); });
    }
    int64_t stamina() { return held(server::points(RV_STAMINA, 0)); }
    // Looks at the first booty of the kind only. None at all gives 0.
    static int countOf(const Verdict& v, DROP_TYPE kind) {
        const auto found = std::ranges::find(v.booties, uint8_t(int(kind)), &FightBooties::kind);
        return found == v.booties.end() ? 0 : found->count;
    }
    std::string account = "veteran";
};

TEST_F(Verdicts, TheDigestTakesGateAndStarsAsRawBytes) {
    // A known digest proves md5Of itself before the others are compared with it.
    ASSERT_EQ(md5Of("abc"), "900150983cd24fb0d6963f7d28e17f72");
    // The powers go in by ascending key, not as listed: the 100 of key 4 comes before the 250 of
    // key 9.
    Result r{.campaignId = 12, .gate = 3, .stars = 2, .powers = {{9, 250}, {4, 100}}};
    // The digits stand in a string of their own, because right after \x02 they would be read as
    // part of that escape.
    EXPECT_EQ(generatePveMd5(r), md5Of("12\x03\x02" + std::string("00100250") + RoleAssist::MD5_KEY()));
    r.gate = 0;
    // Gate 0 is a zero byte, at which a plain literal would end; the list of characters keeps all
    // four.
    EXPECT_EQ(generatePveMd5(r), md5Of(std::string{'1', '2', 0, 2} + "00100250" + RoleAssist::MD5_KEY()));
}

TEST_F(Verdicts, AVictoryIsPaidOnceHoweverOftenItIsSent) {
    const int64_t silver = held(server::silver(0)), before = stamina();
    const Verdict first = fight(victory(2, 1));
    EXPECT_EQ(first.result, ResultAccepted);
    EXPECT_GE(countOf(first, DropKind::Experience), 60);    // with that of the drop
    EXPECT_EQ(countOf(first, DropKind::HeroExperience), 60);
    // The verdict is the last message, after those about the changes it brought.
    EXPECT_EQ(line(account).ids().back(), Verdict::message_id_);

    // The verdict must outlast the server's memory: the same report gets the same answer, and
    // stamina and silver change only once.
    restart();
    EXPECT_EQ(wire::print(report(sign(victory(2, 1)))), wire::print(first));
    EXPECT_EQ(stamina(), before - 6);
    EXPECT_EQ(held(server::silver(0)), silver + countOf(first, DropKind::Silver));

    // The same result after a new start is a new battle, so another 6 of stamina go, 12 in all.
    EXPECT_EQ(fight(victory(2, 1)).stars, 3);    // a new battle may end just as the last one
    EXPECT_EQ(stamina(), before - 12);
}

TEST_F(Verdicts, NoHeroOutgrowsHisLord) {
    line(account).happen([](Player& p, Answer&) {    // five points before the next level
        // Walks a copy of the items, since change() works on the player's own.
        for (const auto& [uuid, thing] : std::map(p.items()))
            if (const HeroTableData* row = thing.fightPos ? HeroTableData::getById(thing.itemId) : nullptr)
                p.change(uuid)->exp = RoleAssist::getBeginExpByLevel(p.level() + 1, row->rarity, row->heroType) - 5;
    });
    // Five points are missing to the level above the lord's. The verdict still names 60, but no
    // hero may pass the lord.
    EXPECT_EQ(countOf(fight(victory(2, 1)), DropKind::HeroExperience), 60);
    const auto grown = his([](const Player& p) {
        std::vector<int> levels;
        for (const auto& [uuid, thing] : p.items())
            if (thing.fightPos && HeroTableData::getById(thing.itemId)) levels.push_back(thing.level - p.level());
        return levels;
    });
    EXPECT_EQ(grown, std::vector<int>(grown.size(), 0));
    // Without this, an empty list would pass the comparison above.
    EXPECT_GT(grown.size(), 0u);
}

TEST_F(Verdicts, WhatCannotBePaysNothing) {
    account = "graduate";
    const int64_t before = stamina();
    // The stamina is compared with that of the beginning each time, so no attempt in this test may
    // have cost anything up to then.
    const auto expect = [&](const Verdict& v, int result, const char* why) {
        EXPECT_EQ(v.result, result) << why;
        EXPECT_TRUE(v.stars == 0 && v.booties.empty() && stamina() == before) << why;
    };
    const Result first = victory(1, 0);
    expect(report(sign(first)), ResultImpossible, "no start");
    start(first, 3);
    expect(report(sign(first)), ResultImpossible, "too soon");
    wait(300);
    // The refusal used up the start: waiting longer doesn't help without a new one.
    expect(report(sign(first)), ResultImpossible, "too soon, and sent again");
    start(victory(1, 1));
    expect(report(sign(first)), ResultImpossible, "another gate was started");
    // Each of these is started and given its time by fight(), so only the gate itself can be the
    // reason.
    for (const Result& closed : {victory(1, 1), victory(2, 0), victory(1, 0, true), victory(1, 9), victory(77, 0)})
        expect(fight(closed), ResultImpossible, "not open");

    Result forged = sign(first);
    // Changed after signing, so the digest no longer fits the powers.
    forged.powers[7] = 99999;
    start(first);
    expect(report(forged), DigestWrong, "changed after signing");

    Result starved = first, lost = first;
    // Sets both to 0: starved still claims three stars, while lost keeps its full granary.
    starved.check.granaryLeft = lost.stars = 0;
    expect(fight(starved), StarsImpossible, "an empty granary");
    start(lost, 1);
    expect(report(sign(lost)), ResultAccepted, "a defeat is free, and may be quick");

    // Five is less than the six that a victory took above.
    line(account).happen([](Player& p, Answer&) { p.value(RV_STAMINA) = 5; });
    EXPECT_EQ(fight(first).result, ResultImpossible);
}

TEST_F(Verdicts, TheFirstVictoryHasDropsOfItsOwnAndOpensTheNextGate) {
    account = "graduate";
    const int atFirst = countOf(fight(victory(1, 0)), DropKind::Silver);
    // The same gate again pays less silver, as the drops of the first victory are gone.
    EXPECT_GT(atFirst, countOf(fight(victory(1, 0)), DropKind::Silver));
    // This gate was refused to the same account in the test before; the victory at gate 0 opens
    // it.
    EXPECT_EQ(fight(victory(1, 1)).result, ResultAccepted);
}

TEST_F(Verdicts, EliteAttemptsEndAndReturnAtMidnight) {
    Result narrow = victory(2, 0, true);
    // Four of ten is worth one star, so the three still claimed are refused. That attempt isn't
    // counted: the loop below begins at 1.
    narrow.check.granaryLeft = 4;
    EXPECT_EQ(fight(narrow).result, StarsImpossible);
    narrow.stars = 1;
    // Plenty of stamina, so that only the number of attempts can end the loop.
    line(account).happen([](Player& p, Answer&) { p.value(RV_STAMINA) = 9999; });
    for (int i = 1; i <= RoleAssist::getJingyingChuangguanNum(8); ++i) {
        ASSERT_EQ(fight(narrow).stars, 1);
        EXPECT_EQ(line(account).last<STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO>().campaigns[2].counts[0], i);
    }
    EXPECT_EQ(fight(narrow).result, ResultImpossible);
    // The victories with one star haven't lowered the three that were there.
    EXPECT_EQ(his([](const Player& p) { return p.role().campaigns.at(2).eliteStars.at(0); }), 3);    // the best stay
    order("skip 1d");
    EXPECT_EQ(fight(narrow).result, ResultAccepted);
}

TEST_F(Verdicts, WarBooksAreCountedAndStayUntilTheGateIsWon) {
    const auto use = [&](int book) {
        return BookUse(line(account).ask<STRUCT_NCS_USE_BOOK_RESPONSE>(STRUCT_NCS_USE_BOOK_REQUEST{0, 2, 1, book}).result);
    };
    const auto books = [&] { return his([](const Player& p) { return p.role().campaigns.at(2).counters; }); };
    // Takes away all books of both kinds, so the uses that follow start from an empty bag.
    line(account).happen([](Player& p, Answer& a) {
        for (const int book : {juniorWarBook, seniorWarBook})
            EXPECT_TRUE(pay(p, {server::inBag(book, server::held(p, server::inBag(book, 0)))}, a));
    });
    // The first junior book of the day is allowed with none in the bag; a senior one isn't.
    EXPECT_EQ(use(juniorWarBook), BookUse::Allowed);
    EXPECT_EQ(use(juniorWarBook), BookUse::NoBook);
    EXPECT_EQ(use(seniorWarBook), BookUse::NoBook);
    line(account).happen(
        [](Player& p, Answer& a) { give(p, {server::inBag(juniorWarBook, 9), server::inBag(seniorWarBook, 2)}, a); });
    for (int i = 0; i < 4; ++i) EXPECT_EQ(use(juniorWarBook), BookUse::Allowed);
    // Four from the bag and the one before make five, the most for a day. Nine were given, so five
    // are left.
    EXPECT_EQ(line(account).last<STRUCT_NS_PVE_BOOK_TIMES_UPDATE>().juniorWarBooks, 5);
    EXPECT_EQ(use(juniorWarBook), BookUse::NoUsesLeft);
    EXPECT_EQ(held(server::inBag(juniorWarBook, 0)), 5);
    EXPECT_EQ(use(seniorWarBook), BookUse::Allowed);
    EXPECT_EQ(use(seniorWarBook), BookUse::NoUsesLeft);

    Result lost = victory(2, 1);
    lost.stars = 0;
    fight(lost);
    // Gate 1 keeps the book used last, and a defeat doesn't take it away; the victory that follows
    // does.
    EXPECT_EQ(books(), (std::map<int32_t, int32_t>{{1, seniorWarBook}}));
    fight(victory(2, 1));
    EXPECT_TRUE(books().empty());
    // The next day brings back the uses, and the second senior book is still in the bag.
    order("skip 1d");
    EXPECT_EQ(use(seniorWarBook), BookUse::Allowed);
}

}    // namespace
