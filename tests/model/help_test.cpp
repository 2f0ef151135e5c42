// Help names prices, limits and levels. Whoever changes one in a table or a rule finds here the page that still has the old one.
#include "Classes/public/BookRules.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/BuyBackRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/ChampionshipRules.h"
#include "Classes/public/CityFights.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/EquipSoul.h"
#include "Classes/public/FinalGuesses.h"
#include "Classes/public/GemRules.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/MeleeRules.h"
#include "Classes/public/MiningRules.h"
#include "Classes/public/RaidRules.h"
#include "Classes/public/ReturnRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/SecretPathRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/StrawBoatRules.h"
#include "base/Files.h"
#include "base/Table.h"
#include "protocol/flower.h"

#include <gtest/gtest.h>

// Loads the tables, builds phrases from the constants and table values, and looks for them in the
// text of the pages. Once a number changes, its phrase no longer matches, and the failure names
// the file and the words it should hold. Rewording a page breaks its claim too, so the two have to
// be changed together.
TEST(Help, NamesTheNumbersOfTablesAndRules) {
    loadStaticData();
    // Gives a copy of the row. The id must be in the table, since the pointer is followed without
    // a check.
    const auto event = [](int id) { return *ActivityTableData::getById(id); };
    const auto vipFor = [](int flowers) { return RoleAssist::getFlowerTypeNeed(flowers).vipLevel; };
    // Some texts stand in this common file and not on a page of their own. The path also serves as
    // the mark by which the loop below tells the two apart.
    const std::string texts = "config/language_ch.xml";
    const struct {
        // A full stop after a number pins its end: "up to 5" is also found in "up to 50.", but "up
        // to 5." is not. Numbers written out in a phrase, such as the 30 minutes, are tied to no
        // constant and have to be kept by hand.
        std::string page, words;
    } claims[] = {
        {"Activity_MissionHelp", format("every %d points", CMakeConfigInt::GetValueToInt("mission_everyLevel_exp"))},
        {"ActivitycaochuanHelp", format("After %d shots", strawBoats::fullBar)},
        {"HolidayRollHelp", format("You need %d points", event(756085).values.at(0))},
        {"Activity_AllMalesReturnHelp", format("Reach %d points", returning::livenessNeeded)},
        {"ContestPvpLayerHelp", format("A fight costs %d endurance", contest::fightCost)},
        {"ContestPvpLayerHelp", format("without a duel costs %d.", contest::plunderCost)},
        {"ContestPvpLayerHelp", format("up to %d.", contest::mostEndurance)},
        {"PvpRandomLayerHelp", format("a won fight %d more", melee::attackersScore(4) - 40)},
        {"PvpTopGuessHelp", format("costs %d ingots", guesses::changePrice)},
        {"PvpTopBattleHelpWords",
         format("A victory or a bye brings %d points, a defeat %d.", championship::pointsForWin, championship::pointsForLoss)},
        {"PvpTopBattleHelpWords", format("The best %d of each division", championship::places)},
        {"PvpCityHelp", format("new orders, up to %d.", raid::tokensADay)},
        {"PvpCityHelp", format("adds %d%% to your damage", raid::bonusOfAWonStage)},
        {"BaoWuMysteryHelp", format("each other costs %d ingots", SecretPath::searchPrice)},
        {"BaoWuMysteryHelp",
         format("At %d points the silver box opens, and at %d the gold one", SecretPath::silverBox, SecretPath::goldBox)},
        {"WeaponForgeHelp", format("From level %d", forgingLevel)},
        {"WeaponSoulHelp", format("From level %d", soulFromLevel)},
        {"GemstoneMainHelpWords", format("up to level %d.", gems::topLevel)},
        {"ProfessionalBook_HelpWord", format("there is room for %d", books::room)},
        {"PveNewHelp", format("For %d silver it is %d more", cityfight::moreCostPrice, cityfight::moreCost)},
        {"PveNewCityHelp", format("every 30 minutes, up to %d.", cityfight::fullEnergy)},
        {"FriendFlowerHelp", format("Bunches need VIP %d, baskets VIP %d.", vipFor(1), vipFor(2))},
        {"PeachGarden_Help", format("players of level %d", brotherhood::lowestLevel)},
        {texts, format("The rest of the mansion opens at level %d", mansion::lowestLevel)},
        {texts, format("Only guilds from level %d on may mine", mining::lowestGuildLevel)},
        {texts, format("Rewards can be bought back from level %d", buyBack::fromLevel)},
        {texts, format("The forge opens at level %d", forgingLevel)},
    };
    // A failed expectation does not end the loop, so one run lists all the stale phrases.
    for (const auto& [page, words] : claims) {
        const std::string file = page == texts ? texts : "UI/" + page + ".xml";
        // A file that cannot be read counts as empty text, in which no phrase is found, so a
        // renamed page fails as well.
        EXPECT_NE(files::read(file).value_or("").find(words), std::string::npos) << file << ": " << words;
    }
    // The tables are static and outlive the test. Left filled, they could mix these rows with
    // those that other tests write for themselves.
    for (TableInfo* table : TableInfo::all()) table->clear();
}

// Here the text comes from the tables as well, and is compared with numbers in the same row or in
// the row of another table with the same id.
TEST(Help, DescriptionsNameTheNumbersOfTheirRows) {
    loadStaticData();
    const auto expectWords = [](const std::string& text, const std::string& words) {
        EXPECT_NE(text.find(words), std::string::npos) << text << " But it is " << words;
    };
    // Values are tenths of a percent, so 125 reads 12.5%, except for kind 12, which holds whole
    // percents. %g drops empty decimals, and the leading space keeps 5% from being found inside
    // 15%.
    const auto percent = [](int kind, float value) { return format(" %g%%", kind == 12 ? value : value / 10); };
    for (const auto [id, skill] : TreasureBuffTableData::dataMap)
        expectWords(skill->description, percent(skill->kind, float(skill->value)));
    for (const auto [id, awakening] : ShenBingJueXingTableData::dataMap)
        for (const auto& [kind, value] : awakening->buffs) expectWords(awakening->skillDescription, percent(kind, value));

    for (const auto [id, pieces] : PieceTableData::dataMap) {
        // Pieces share their id with an item, whose row must exist. Descriptions without the
        // phrase below name no count and are passed over.
        const std::string& text = ItemTableData::getById(id)->description;
        if (text.find("of them make") != std::string::npos) expectWords(text, format("%d of them", pieces->needed));
    }
    for (const auto [id, task] : AchievementTableData::dataMap) {    // a gate is told by its number, but counted from 0
        // parameter2 is accepted as it stands and one higher: a stored 4 may be told as gate 5.
        const std::set<long> known{task->target, task->parameter1, task->parameter2, task->parameter2 + 1};
        for (const char* at = task->title.c_str(); *at;) {
            char* end = nullptr;
            // Where no number begins, strtol leaves end at the start, and the walk moves on by one
            // character; without that step it would never finish. A title with 3-5 is read as 3
            // and then -5, which is why the sign is dropped before the comparison.
            const long number = std::strtol(at, &end, 10);
            if (end != at) EXPECT_TRUE(known.contains(std::abs(number))) << id << ": " << task->title;
            at = end != at ? end : at + 1;
        }
    }
    for (TableInfo* table : TableInfo::all()) table->clear();
}
