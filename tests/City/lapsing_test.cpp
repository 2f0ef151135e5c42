// What a player can take today and not tomorrow shines on each button from the city to it, also right after a login.
#include "app/play/WayHome.h"
#include "protocol/MessageId.h"
#include "server/Deeds.h"
#include "server/answers/Guild/PvpSiegelord/camp.h"
#include "server/brotherhoods.h"
#include "server/guilds.h"
#include "tests/Hands.h"
#include "tests/Signs.h"

namespace {

// One place on the way: the mark that has to shine there, and the button that leads to the next
// place.
struct Step {
    const char* mark;
    const char* button;    // null: this is the gift
};

// What the server must do before the gift is due, and how the player gets to it. Orders are texts
// for the server; earn changes its state directly and stays null where orders, or nothing at all,
// are enough.
struct Gift {
    const char* name;
    std::vector<const char*> orders;
    std::vector<Step> way;
    void (*earn)(server::Player&, server::Answer&) = nullptr;
};
// GoogleTest finds this by the type of its argument and uses it in failure messages. Without it a
// gift would be printed as raw bytes.
void PrintTo(const Gift& gift, std::ostream* out) { *out << gift.name; }

// The player must be in a guild, since the result of guildOf is used unchecked. The veteran, who
// plays these gifts, is in one.
void beActiveInGuild(server::Player& p, server::Answer& a) {
    constexpr int activity = 400;
    server::contribute(server::toChange(*server::guildOf(p), a), p.id, activity, 0);
}
void forgeForTheWar(server::Player& p, server::Answer& a) { server::didInWar(*server::guildOf(p), server::WarDeed(6), 99, a); }

// Founds a brotherhood with the player in its first place. Both gifts of the brothers need it
// before anything is done or gained in it.
void swear(server::Player& p) {
    server::Brotherhood& own = server::newBrotherhood(p.worldToChange(), "Peach Three");
    own.sworn = true;
    own.brothers.at(0) = {.roleId = p.id, .title = "Eldest"};
}
void doMissions(server::Player& p, server::Answer& a) {
    swear(p);
    // Runs through the deeds by number, so whichever ones the missions ask for are done 50 times,
    // as long as their numbers lie below 100.
    for (int deed = 0; deed < 100; ++deed) server::did(p, server::Deed(deed), 50, a);
}
void gainReputation(server::Player& p, server::Answer& a) {
    swear(p);
    server::did(p, server::Deed::Levy, 1, a);
    // Set after the deed, so the gain is exactly 40 whatever the deed itself added. Without swear
    // before it there would be no brotherhood to look up.
    server::toChange(*server::brotherhoodOf(p), a).find(p.id)->gained = 40;
}

// A way is read from left to right. For MilitaryRank, MixTip shines and SelectMixBtn is pressed,
// TipWar shines and the tile is pressed, then TipRank shines on the gift itself, which has no
// button.
const Gift gifts[] = {
    {"DailyTask", {"task 2 3"}, {{"GameMainLayer.Tip", "jiangliBtn"}, {"RewardCCB.TakeButton"}}},
    {"DailyChest", {"liveness 30"}, {{"GameMainLayer.Tip", "jiangliBtn"}, {"Box01.boxBG"}}},
    {"Meal", {"skip 2h"}, {{"HDWaits", "huodongBtn"}, {"svMenu.waits"}}},
    {"SignIn", {"event open 752026 20d"}, {{"HDWaits", "huodongBtn"}, {"svMenu.waits"}}},
    {"SuperMonthCard", {"pay 22"}, {{"HDWaits", "huodongBtn"}, {"svMenu.waits"}}},
    {"MonthCard", {"pay 1"}, {{"TipRecharge", "MainRecharge"}, {"monthCardTip1"}}},
    {"VipGift", {}, {{"TipRecharge", "MainRecharge"}, {"vipWelfareTip1"}}},
    {"WeaponCard", {"pay 34"}, {{"Tip_smithWaits", "smith"}, {"tips_SWVIP"}}},
    {"HappyPoints", {"event open 753051 9d"}, {{"HDWaits", "huodongBtn"}, {"svMenu.waits"}}},
    {"DailyBox", {}, {{"SalePack.ring", "SalePack"}, {"TipFreeDailyPack"}}},
    {"GuildBox", {}, {{"Tip_Bang", "HorseBtn"}, {"nonateTips"}}, beActiveInGuild},
    {"Offering", {}, {{"Tip_Bang", "HorseBtn"}, {"gongfengTips"}}},
    {"GuildWar", {}, {{"Tip_Bang", "HorseBtn"}, {"juntuanzhanTips"}}},
    {"MilitaryRank", {}, {{"MixTip", "SelectMixBtn"}, {"TipWar", "cityWarTile.gongchengluedi"}, {"TipRank"}}},
    {"WarTask", {}, {{"MixTip", "SelectMixBtn"}, {"TipWar", "cityWarTile.gongchengluedi"}, {"TipGQHD"}}, forgeForTheWar},
    {"BrothersMission", {}, {{"Tip_garden", "PeachGardenBtn"}, {"TipGQHD2", "MissionBtn"}, {"TipGQHD3"}}, doMissions},
    {"BrothersBox", {}, {{"Tip_garden", "PeachGardenBtn"}, {"TipGQHD2", "MissionBtn"}, {"B_5"}}, gainReputation},
    {"ContestBox",
     {"value 18 99"},
     {{"MixTip", "SelectMixBtn"}, {"Tip_contestPvp", "ContestPvpBtn"}, {"PvpJJCStepBox.NodeEffect"}}},
};

class Marks : public Signs {
protected:
    // The role is deleted between logout and login, so no mark can live on from the last visit.
    // The server keeps its side, and what orders have changed there comes back with the login.
    void comeBack(const char* account = "veteran") {    // into a game that knows nothing of him
        mainScene().dealLoginOut();
        Role::delSelf();
        enter(account);
    }
};
struct Lapsing : Marks, testing::WithParamInterface<Gift> {};

}    // namespace

TEST_P(Lapsing, ShinesOnTheWayToIt) {
    const Gift& gift = GetParam();
    // The veteran has to be in the game first, so that the orders and deeds meet him and not the
    // player the test began with.
    comeBack();
    for (const char* each : gift.orders) order(each);
    if (gift.earn) server().happen(gift.earn);
    // The second login is the point of the test: marks lit by messages during the deeds are gone,
    // and the login alone must light them again.
    comeBack();
    for (const Step& step : gift.way) {
        EXPECT_TRUE(shines(step.mark)) << step.mark;
        // The last step presses nothing, so the gift is seen but not taken.
        if (step.button) press(step.button, 1, 1);
    }
}
// The gift's name becomes the end of the test's name, as in Each/Lapsing.ShinesOnTheWayToIt/Meal.
// GoogleTest wants these unique and made of letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Each, Lapsing, testing::ValuesIn(gifts), [](const auto& each) { return each.param.name; });

TEST_F(Marks, ShineAgainWhenTheDayTurnsInTheCity) {
    // Each mark with the buttons that lead to what it stands for. Going the whole way puts the
    // mark out.
    const std::pair<const char*, std::vector<const char*>> places[] = {{"IMGCanSupport", {"MS", "zhichiBtn"}},
                                                                       {"Tip_JJC", {"arena"}},
                                                                       {"Tip_tower", {"LeiTaiBtn"}},
                                                                       {"Tip_relax", {"ShenJiangBtn"}},
                                                                       {"Tip_door", {"thief", "DaQiangdaoBtn"}}};
    comeBack();
    // The last of these takes the pay of his rank, so TipWar must be dark after the next login.
    for (const char* button : {"SelectMixBtn", "cityWarTile.gongchengluedi", "RankBtn", "lingquBtn"}) press(button, 1, 1);
    play::goHome();
    comeBack();    // the game knows no more of his military rank than whether it pays
    press("SelectMixBtn", 1, 1);
    EXPECT_FALSE(shines("TipWar"));
    play::goHome();
    userDefaults().setBool("MonsterLayerIntrPic", true);
    for (const auto& [mark, way] : places) {
        EXPECT_TRUE(shines(mark)) << mark;
        for (const char* button : way) press(button, 1, 1);
        play::goHome();
        EXPECT_FALSE(shines(mark)) << mark;
    }
    // No login happens from here on. The marks have to come back while the player simply stays in
    // the game.
    order("skip 14h");
    press("SelectMixBtn", 1, 1);
    EXPECT_TRUE(shines("TipWar")) << "his rank pays each day";
    play::goHome();
    order("skip 1d");    // each dungeon is open every other day
    for (const auto& [mark, way] : places) EXPECT_TRUE(shines(mark)) << mark;
}

TEST_F(Marks, OfWhatIsNewEndWithALook) {
    constexpr const char* account = "Zhao Yun";
    order("level 50");
    order("event open 736012 9d");    // boxes for less
    comeBack(account);
    // The first pair is spelled out because the type of the list is deduced from it; the second
    // then needs only braces.
    for (const auto& [mark, place] : {std::pair{"Tip_smith", "smith"}, {"PveNewBtn.ring", "PveNewBtn"}}) {
        EXPECT_TRUE(shines(mark)) << mark;
        press(place, 1, 1);
        // The login starts with a new role, so the mark stays dark only if the look was remembered
        // somewhere else.
        comeBack(account);
        EXPECT_FALSE(shines(mark)) << mark;
    }
}
