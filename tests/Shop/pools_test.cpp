// What our server's tavern gives and refuses.
#include "Classes/public/RecruitRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/recruit.h"
#include "server/goods.h"
#include "tests/OnServer.h"

using namespace recruiting;

namespace {

// Every helper uses the one line named "guest", so what gets() hands out is what drawTen() and
// box() then spend.
class Pools : public OnServer {
protected:
    server::BareLine& guest() { return line("guest"); }
    void gets(const server::Amounts& things) {
        guest().happen([&](server::Player& p, server::Answer& a) { server::give(p, things, a); });
    }
    int64_t holds(const server::Amount& thing) {
        int64_t count = 0;
        guest().happen([&](server::Player& p, server::Answer&) { count = server::held(p, thing); });
        return count;
    }
    std::vector<int32_t> drawTen(int kind) {
        return guest().ask<STRUCT_NS_ROLE_ZHAOXIAN_TEN>(STRUCT_NC_ROLE_ZHAOXIAN_TEN{uint8_t(kind)}).itemIds;
    }
    void emptyBag() {
        guest().happen([](server::Player& p, server::Answer&) {
            while (!p.items().empty()) p.remove(p.items().begin()->first);
        });
    }
    // The 9999 in the request is only a claim. The tests expect 0 or 50 back, so the reply has to
    // carry the server's own count.
    int32_t box(int32_t choice) {
        using Box = STRUCT_NS_ROLE_ZHAOXIAN_PURPLE_TEN_BOX;
        return guest().ask<Box>(Box{choice, 9999}).count;
    }
};

}    // namespace

TEST_F(Pools, PurpleTensKeepTheirPromisesAndReachEveryHero) {
    order("seed 23");
    gets({server::ingots(100'000'000)});
    std::set<int> unseen;
    for (const auto [id, hero] : HeroTableData::dataMap)
        if (hero->inHandbook) unseen.insert(id);
    // Draws at least 50 tens, then goes on until every handbook hero has come, stopping after 4999
    // at the latest.
    for (int tens = 1; tens <= 50 || (!unseen.empty() && tens < 5000); ++tens) {
        int best = 0;
        for (const int32_t id : drawTen(Purple))
            if (const HeroTableData* hero = HeroTableData::getById(id)) {
                best = std::max(best, hero->rarity);
                unseen.erase(id);
            }
        // Tens 5, 10, 15 and so on must hold a hero of rarity 4, the others one of at least 3. A
        // ten without heroes leaves best at 0 and fails.
        ASSERT_GE(best, tens % 5 ? 3 : 4) << tens;
        emptyBag();
    }
    EXPECT_EQ(unseen, std::set<int>{});
}

TEST_F(Pools, RefusesWithoutTakingAnything) {
    // Both are just short: nine tokens for a ten, and ingots topped up to exactly 2800 where ten
    // purple draws at 288 cost 2880.
    gets({server::inBag(greenToken, 9), server::ingots(2800 - holds(server::ingots(0)))});
    for (const int kind : {0, int(Green), int(Blue), int(Purple), 200}) EXPECT_TRUE(drawTen(kind).empty()) << kind;
    EXPECT_EQ(guest().ask<STRUCT_NS_ROLE_ZHAOXIAN>(STRUCT_NC_ROLE_ZHAOXIAN{false, Purple}).result, 0);
    EXPECT_EQ(holds(server::inBag(greenToken, 0)), 9);
    EXPECT_EQ(holds(server::ingots(0)), 2800);
}

TEST_F(Pools, TheBoxGivesOneOfItsChoicesOnce) {
    constexpr int guanYuToken = 50020, diaoChan = 25019;
    gets({server::inBag(purpleToken, 30)});
    drawTen(Purple);
    drawTen(Purple);
    EXPECT_EQ(box(guanYuToken), 0);
    drawTen(Purple);
    // A thing outside the choices is refused without using up the chance, so the next call still
    // pays 50.
    EXPECT_EQ(box(diaoChan), 0);
    EXPECT_EQ(box(guanYuToken), 50);
    // That the box was taken has to outlast a restart.
    restart();
    EXPECT_EQ(box(guanYuToken), 0);
}
