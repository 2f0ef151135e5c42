// The gates of the sample make a game: strong enough heroes win each, and it matters where they stand.
#include "tests/Fight/Fighting.h"

#include "Classes/public/BattleRules.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/PveFightTables.h"

namespace {

struct Gates : Fighting, testing::WithParamInterface<int> {
    // Of the lowest level that gives this fight power. The high ones stand in for stars and equipment.
    static void lineUpWithPower(const std::vector<int>& heroes, int fightPower) {
        for (int level = 1; level < 200; ++level) {
            lineUp(heroes, level);
            if (Role::self()->getFightPoint() >= fightPower) break;
        }
    }

    // As many plain heroes as a player has places by then.
    static std::vector<int> lineUpFor(int campaign, int fightPower) {
        constexpr size_t places[] = {1, 3, 4, 5, 5, 6};
        std::vector<int> heroes{archer, mage, warrior, warlock, secondArcher, secondMage};
        heroes.resize(places[std::min(size_t(campaign), std::size(places)) - 1]);
        lineUpWithPower(heroes, fightPower);
        return heroes;
    }

    // How much road this hero reaches from there.
    static int roadInReach(const GateFile& file, int slot, int heroId) {
        int steps = 0;
        for (const auto& [id, path] : *file.paths)
            for (size_t i = 1; i < path.size(); ++i) {
                const stage::Point leg = path[i] - path[i - 1];
                for (int way = 0; way < int(length(leg)); way += 10)
                    steps += length(path[i - 1] + leg * (float(way) / length(leg)) - file.slots->at(slot).at) <=
                             HeroJobTableData::getById(heroId)->range;
            }
        return steps;
    }

    enum Choice { Best = 1, Worst = -1 };
    static Towers choose(Choice choice, const GateFile& file, const std::vector<int>& heroes) {
        Towers towers;
        for (const int heroId : heroes) {
            std::multimap<int, int, std::greater<>> free;
            for (const auto& [slot, spot] : *file.slots)
                if (!towers.contains(slot)) free.emplace(choice * roadInReach(file, slot, heroId), slot);
            towers[free.begin()->second] = heroId;
        }
        return towers;
    }

    // With the gate's fight power and not a point more, and without the lord's skills. "Deploy" places whom no towers name.
    // It is given up once the grain is below `enough`.
    static int grainLeft(int gate, bool elite, const Towers& towers, int enough = 1) {
        play::enterBattle(GetParam(), gate, elite);
        place(towers);
        if (towers.empty()) tap("buzhenBtn");
        const double share = double(PveFightScene::gateEntry()->fightPoint) / Role::self()->getFightPoint();
        for (const auto& [slot, tower] : battle().towers()) tower->attr.attack = int(tower->attr.attack.read() * share);
        start();
        EXPECT_FALSE(battle().strengthened);
        stage::director().setTimeScale(Role::pveSpeedFactor4);
        EXPECT_TRUE(comes([&] { return battle().isFightEnded() || battle().grain() < enough; }, 130 / Role::pveSpeedFactor4));
        const int grain = battle().grain();
        quit();
        return grain;
    }
};

TEST_P(Gates, AreWonWithTheirFightPowerButNotAloneNorFromBadSlots) {
    const int campaign = GetParam();
    const PveCampaignTableData& row = *PveCampaignTableData::getById(campaign);
    const GateFile file = GateFile::read(row.battleFile);
    const int full = file.barn->grain;
    for (const auto& [slot, spot] : *file.slots) EXPECT_GT(roadInReach(file, slot, mage), 0) << "slot " << slot;
    for (size_t i = 0; i <= row.gates.size(); ++i) {
        const bool elite = i == row.gates.size();
        const CampaignLevel& gate = elite ? row.eliteGates.at(0) : row.gates[i];
        const int number = elite ? 1 : gate.id;
        SCOPED_TRACE(gate.name);
        order("seed 1");
        const std::vector<int> heroes = lineUpFor(campaign + elite, gate.fightPoint);
        const int grain = grainLeft(number, elite, choose(Best, file, heroes));
        EXPECT_EQ(grain > 0 ? starsAtGate(campaign, elite, grain, full) : 0, 3);
        if (campaign == 1) continue;
        EXPECT_LT(grainLeft(number, elite, choose(Worst, file, heroes), full), full);
        EXPECT_EQ(grainLeft(number, elite, choose(Best, file, {archer})), 0);
    }
}

// They are fought on the same battlefields, so it needn't be shown again that the slots matter.
struct LaterGates : Gates {};
TEST_P(LaterGates, AreWonWithTheirFightPowerButNotAlone) {
    const PveCampaignTableData& row = *PveCampaignTableData::getById(GetParam());
    const GateFile file = GateFile::read(row.battleFile);
    for (size_t i = 0; i <= row.gates.size(); ++i) {
        const bool elite = i == row.gates.size();
        const CampaignLevel& gate = elite ? row.eliteGates.at(0) : row.gates[i];
        order("seed 1");
        const int grain = grainLeft(elite ? 1 : gate.id, elite, choose(Best, file, lineUpFor(row.id, gate.fightPoint)));
        EXPECT_EQ(grain > 0 ? starsAtGate(row.id, elite, grain, file.barn->grain) : 0, 3)
            << row.id << "-" << gate.id << " " << gate.name;
        if (elite) EXPECT_EQ(grainLeft(1, elite, choose(Best, file, {archer})), 0);
    }
}

// The seven whom the game has given him by then. Four are warriors, who reach the shortest way and miss riders.
struct NewcomersGates : Gates {};
TEST_P(NewcomersGates, AreWonWithTheirFightPowerByWhoeverOnlyDeploys) {
    constexpr int zhaoYun = 25001, liaoHua = 25004, xuChu = 25025, huaTuo = 25037;
    for (const CampaignLevel& gate : PveCampaignTableData::getById(GetParam())->gates) {
        order("seed 1");
        lineUpWithPower({warrior, archer, mage, huaTuo, zhaoYun, liaoHua, xuChu}, gate.fightPoint);
        EXPECT_GT(grainLeft(gate.id, false, {}), 0) << gate.name;
    }
}

// The report of those who are left has ten rows.
TEST_F(Fighting, NoGateHasMoreKindsOfEnemiesThanItsReportShows) {
    for (const auto [id, campaign] : PveCampaignTableData::dataMap) {
        const GateFile file = GateFile::read(campaign->battleFile);
        ASSERT_TRUE(file.levels) << campaign->name;
        for (const auto& [level, releases] : *file.levels) {
            std::set<int> kinds;
            for (const GateFile::Release& release : releases) {
                kinds.insert(release.enemyId);
                const NPCTableData* npc = NPCTableData::getById(release.enemyId);
                if (const int heir = npc ? splitsInto(*npc) : 0) kinds.insert(heir);
            }
            EXPECT_LE(kinds.size(), 10u) << campaign->name << ", " << level;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Campaign, Gates, testing::Range(1, 7), testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Campaign, NewcomersGates, testing::Range(4, 7), testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Campaign, LaterGates, testing::Range(7, 22), testing::PrintToStringParamName());

}    // namespace
