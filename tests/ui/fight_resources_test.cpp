// What a battle needs, by the tables and the player.
#include "Classes/GameMain/widgets/FightResources.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "stage/Texture.h"
#include "tests/ui/Ui.h"

namespace {

// Puts the player before the second gate of a campaign whose battle file holds two levels, with
// enemies of different numbers, so that a result tells which level was read.
struct FightResourcesOf : Ui {
    FightResourcesOf() {
        files::write("gate.xml",
                     encipher("<Gate><GateLvInfo>"
                              "<GateLv id='1'><TimeLine type='1' enemyid='11'/><TimeLine type='2' enemyid='99'/></GateLv>"
                              "<GateLv id='2'><TimeLine type='1' enemyid='22'/><TimeLine type='1' enemyid='21'/></GateLv>"
                              "</GateLvInfo></Gate>"));
        // The search paths outlast a test, so the destructor takes this one back.
        files::setSearchPaths({files::writablePath()});
        PveCampaignTableData& campaign = row<PveCampaignTableData>(1);
        campaign.battleFile = "gate.xml";
        campaign.gates.resize(2);
        campaign.gates[0].id = 1;
        campaign.gates[1].id = 2;
        role<RoleCampaign>().pveCampaignId = 1;
        // Counted from 0: index 1 is the gate with id 2, hence enemies 21 and 22.
        role<RoleCampaign>().pveGateIndex = 1;
    }
    ~FightResourcesOf() override { files::setSearchPaths({}); }
};

}    // namespace

TEST_F(FightResourcesOf, TheGateThatIsFought) {
    // All ways to a battle share one file, and only the level chosen in it differs.
    row<FamilyPveTableData>(2).battleFile = row<NewPveGateTableData>(7).battleFile = "gate.xml";
    FightPveChapterTableData& chapter = row<FightPveChapterTableData>(3);
    chapter.gates.resize(1);
    chapter.gates[0].id = 5;
    chapter.gates[0].battleFile = "gate.xml";

    using Enemies = std::set<int>;
    EXPECT_EQ(FightResources::getFightEnemyIds(), (Enemies{21, 22}));
    role<RoleCityFight>().fightPve.chapterId = 3;
    role<RoleCityFight>().fightPveCityId = 5;
    // The city's gate reads level 1. Enemy 99 is missing from the result because its TimeLine has
    // type 2.
    EXPECT_EQ(FightResources::getFightEnemyIds(), Enemies{11});
    role<RoleCityFight>().newPveId = 7;
    EXPECT_EQ(FightResources::getFightEnemyIds(), Enemies{11});
    // The guild's gate goes before the city and the campaign, which are both still set. It does so
    // even without a row: the result is then empty and doesn't fall back to them.
    role<RoleGuild>().guildPveGate = 2;
    EXPECT_EQ(FightResources::getFightEnemyIds(), (Enemies{21, 22}));
    role<RoleGuild>().guildPveGate = 4;    // has no row
    EXPECT_EQ(FightResources::getFightEnemyIds(), Enemies());
}

TEST_F(FightResourcesOf, SoundsForANewcomer) {
    row<SoundTableData>(1).file = "city.ogg";
    row<SoundTableData>(2).file = "battle.ogg";
    // This marks a sound as one for battles; city.ogg lacks the mark and stays out of the list.
    row<SoundTableData>(2).use = 1;
    row<SkillTableData>(2003).castSound = "cast.ogg";
    row<SkillTableData>(2003).hitSound = "hit.ogg";
    player.skillCId = 2003;
    // The gate has enemies 21 and 22. While one of them has no row, the newcomer's sounds are left
    // out; with both known, 9 to 12 follow the sounds of the skill.
    row<NPCTableData>(21);
    EXPECT_EQ(FightResources::getPveNeedFightSound(), (Texts{"battle.ogg", "cast.ogg", "hit.ogg"}));    // an enemy is unknown
    row<NPCTableData>(22);
    EXPECT_EQ(FightResources::getPveNeedFightSound(),
              (Texts{"battle.ogg", "cast.ogg", "hit.ogg", "Sound/newbie/9.ogg", "Sound/newbie/10.ogg", "Sound/newbie/11.ogg",
                     "Sound/newbie/12.ogg"}));
}

TEST_F(FightResourcesOf, PicturesGoWhenThereAreMany) {
    const auto has = [](const char* name) { return stage::textures().find(name) != nullptr; };
    // Clears regardless of size, so that textures of earlier tests don't count towards the limit.
    removeUnUsedFrameAndTexture(true);
    stage::textures().add("small", stage::Image(10, 10));
    removeUnUsedFrameAndTexture(false);
    EXPECT_TRUE(has("small"));
    // 6400 * 6400 pixels of 4 bytes. Beyond the limit everything unused goes, the small picture
    // too, which had stayed while it was alone.
    stage::textures().add("large", stage::Image(6400, 6400));    // 156 MB
    stage::director().step(0);
    removeUnUsedFrameAndTexture(false);
    EXPECT_FALSE(has("small") || has("large"));
}
