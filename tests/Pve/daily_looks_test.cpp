// The world boss, the hero stories and the dungeons with their longest texts; some of these screens no button opens.
#include "tests/Looks.h"

#include "Classes/Core/role/RoleBosses.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/HeroStoryTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/herostory.h"
#include "protocol/worldboss.h"

namespace {

// Brings up the screens of the world boss, the hero stories and the dungeons one after another and
// hands each to look(). The role gets a long name and high values, and the server's answers are
// filled in the same way, so that the texts take up as much room as they can. Screens are mostly
// opened through the main scene directly, with taps only for what lies inside them. What a screen
// shows must therefore be pushed, ordered or written into the role before it opens.
struct DailyLooks : Looks {
    DailyLooks() : Looks(false) {
        // Emptied before the marks below are set; the other way round they would be lost.
        userDefaults() = {};
        enter("veteran");
        becomeGreat(longName);
        for (const char* page : {"HeroStoryLayerIntrPic", "HeroStoryFightLayerIntrPic"}) userDefaults().setBool(page, true);
        // This mark is kept per account, so its key ends with the account's id.
        userDefaults().setBool(format("BossLayerIntrPic%d", server::Worlds::firstAccountId), true);
    }
    static constexpr int titled = 1;
};

TEST_F(DailyLooks, TheWorldBoss) {
    std::vector<BossRankInfo> ranks;
    // Odd ranks carry the long name and even ones the long Chinese name, so both scripts appear in
    // one list.
    for (int rank = 1; rank <= 12; ++rank)
        ranks.push_back({.rank = rank,
                         .headId = 1,
                         .titleId = titled,
                         .level = highest,
                         .name = rank % 2 ? longName : longChineseName,
                         .fightPoints = muchMoney,
                         .damage = muchMoney,
                         .serverName = "Peach Garden"});
    // Must stand before the rank screen opens, for that list comes as an answer to a request. The
    // lord himself is given the tenth row, ranks[9].
    server().answer([&](server::Player&, const STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO&, server::Answer& a) {
        a.reply(STRUCT_NCS_ROLE_WORLD_BOSS_RANK_INFO_RTN{.ranks = ranks, .ownRank = ranks[9]});
    });
    for (const auto& [id, row] : WorldBossTableData::dataMap)
        for (const bool present : {true, false}) {
            // Each boss of the table is seen twice, once present and once absent, with the third
            // row as the lord's own.
            server().push(STRUCT_NCS_ROLE_WORLD_BOSS_MAIN_INFO_RTN{.bossId = id,
                                                                   .bossPresent = present,
                                                                   .bossTime = INT32_MAX,
                                                                   .challengeCount = 5,
                                                                   .rankGroupId = 3,
                                                                   .achievementProgress = muchMoney,
                                                                   .topRanks = ranks,
                                                                   .ownRank = ranks[2]});
            look("BossLayer");
        }
    mainScene().openBossRankLayer(3);
    look("BossRankLayer");
    tap("logBtn");
    look("BossRankLayer", 0.3f);
    mainScene().openBossRewardLayer();
    look("BossRewardLayer");
    // The last push left muchMoney here; the rewards are looked at again with another progress.
    role<RoleBosses>().worldBoss.achievementProgress = 99999;
    mainScene().openBossRewardLayer();
    look("BossRewardLayer");
    mainScene().openBossHelp();
    look("BossHelp");
}

TEST_F(DailyLooks, TheHeroStories) {
    order("skip 3d");    // to the weekend
    mainScene().enterHeroStory();
    look("HeroStoryLayer");
    for (const auto& [id, boss] : HeroStoryNewTableData::dataMap) {
        // The look below is the same line for every boss, so the trace tells which one failed.
        SCOPED_TRACE(boss->name);
        role<RoleBosses>().heroStory.bosses[id].level = 9;
        // Chosen before the screen opens, since entering it takes no id.
        role<RoleBosses>().heroStoryId = id;
        mainScene().enterHeroStoryLayer();
        look("HeroStoryFightLayer", 0.4f);
    }
    mainScene().OpenHeroStoryRank(1);
    look("HeroStoryRankLayer");
    tap("logBtn");
    look("HeroStoryRankLayer", 0.3f);
    mainScene().enterHeroStoryOutHelp();
    look("HeroStoryOutHelp");
    mainScene().enterHeroStoryInHelp();
    look("HeroStoryInHelp");
    mainScene().OpenHeroSkillGuid();
    look("HeroStoryGuide");
}

TEST_F(DailyLooks, TheDungeons) {
    order("skip 4d");    // to a Sunday, on which all are open
    // The weekday does not open the third dungeon by itself; this event does.
    order("event open 350");
    for (const char* dungeon : {"DaQiangdaoBtn", "DaDaoshiBtn", "thirdBtn"}) {
        // Entered anew for each dungeon, so that no difficulty list of the one before is still
        // unfolded.
        mainScene().enterActivityDaLayer();
        look("ActivityDaLayer");
        tap(dungeon);
        look("ActivityDaLayer", 0.3f);
        // The list has to be unfolded before its sixth entry can be tapped.
        tap("HardLevelChangeBtnClick");
        tap("hardLv6Click");
        look("ActivityDaLayer", 0.3f);
    }
    for (const ActivityType type : {EventType::ExpDungeon, EventType::CoinDungeon}) {
        mainScene().enterActivityDaLvLayer(type);
        look("ActivityDaLvLayer");
    }
}

}    // namespace
