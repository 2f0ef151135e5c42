// The loading screen between the big scenes.
#include "tests/Game.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Files.h"
#include "stage/Texture.h"

using stage::director;

namespace {

struct Loading : Game {
    // Starts a battle the way the city does, from the campaign and gate in the role, and waits
    // until its resources are loaded. The role data must be set before startPve().
    static void loadABattle() {
        role<RoleCampaign>().pveCampaignId = 3;
        role<RoleCampaign>().pveGateIndex = 0;
        mainScene().startPve();
        play::wait(2);
    }
    // stoi reads the leading digits and ignores what follows, such as a percent sign. It throws if
    // the label doesn't begin with a number.
    static int percent() { return std::stoi(play::shownText("Percentage")); }
};

}    // namespace

TEST_F(Loading, LeadsBackFromEveryKindOfBattle) {
    for (const int type : {1, 5, 6, 10, 14, 16, 18, 20, 22, 24, 26, 28}) {
        SCOPED_TRACE(type);
        // The city's interface is released and the fighting mark set by hand, as a battle would
        // leave them. Without this the checks at the end of the round would hold even if the
        // loader did nothing.
        mainScene().clearCanReleaseItemInterface();
        mainScene().bFighting = true;
        director().push(ResourceLoaderLayer::scene(type));    // in the place of the battle
        play::wait(0.4f);
        // The bar still stands at 0 after 0.4 seconds, is at 90 or more after 0.7, and the city is
        // back after 1.7.
        EXPECT_EQ(percent(), 0);
        play::wait(0.3f);
        EXPECT_GE(percent(), 90);
        play::wait(1);
        EXPECT_EQ(director().running(), GameMainScene::scene());
        EXPECT_FALSE(mainScene().bFighting);
        EXPECT_TRUE(mainScene().loadCanReleaseItemInterface());    // all stand again
    }
}

TEST_F(Loading, BringsThePicturesOfABattle) {
    // burn.plist names two sheets, and the second doesn't exist. That may cost an error in the
    // log, but the first sheet and the animation must still arrive.
    expectError("none.plist");
    for (const auto& [name, text] :
         {std::pair("burn.plist",
                    "<plist><dict><key>properties</key><dict><key>format</key><integer>1</integer><key>spritesheets</key><array>"
                    "<string>fire.plist</string><string>none.plist</string></array></dict><key>animations</key><dict><key>burn</"
                    "key><dict>"
                    "<key>frames</key><array><string>fire one</string></array></dict></dict></dict></plist>"),
          std::pair(
              "fire.plist",
              "<plist><dict><key>metadata</key><dict><key>textureFileName</key><string>fire.png</string></dict><key>frames</key>"
              "<dict><key>fire one</key><dict><key>rect</key><string>0 0 4 4</string></dict></dict></dict></plist>")})
        files::write(name, text);
    stage::Image(4, 4).save(files::writablePath() + "fire.png");
    // Makes the loader look in the writable folder, where the three files were just written. The
    // empty list at the end undoes it for later tests.
    files::setSearchPaths({files::writablePath()});

    constexpr int skill = 2000;
    Role::self()->skillCId = skill;
    // The way to the picture goes from the role's skill to its cast effect and from there to the
    // effect's file, so changing that one row is enough to bring burn.plist into the battle.
    EffectTableData* effect = EffectTableData::getById(SkillTableData::getById(skill)->castEffectId);
    ASSERT_TRUE(effect);
    // The row belongs to a table that all tests share, so a full copy is kept and written back.
    const EffectTableData before = *effect;
    effect->kind = 1;
    effect->file = "burn.plist";

    loadABattle();
    EXPECT_TRUE(stage::frames().find("fire one"));
    EXPECT_TRUE(AnimationCacheMgr::getAnimationCache("burn.plist")->animationByName("burn"));
    *effect = before;
    files::setSearchPaths({});
}

// The first creation puts the skeleton into the cache. The table is then pointed at a file that
// doesn't exist, so the second can succeed only from the cache, and after clearing, the third must
// fail.
TEST_F(Loading, KeepsTheSkeletonsOfABattleUntilItEnds) {
    expectError("no skeleton none");
    constexpr int unlisted = 412;
    loadABattle();
    ASSERT_TRUE(SpineMaker::createSpine(unlisted));
    play::wait(1);    // that node is gone
    std::string& file = SpineTableData::getById(unlisted)->skeleton;
    // exchange() writes the new name and returns the old one. As file is a reference into the
    // shared table, the old name has to be put back at the end.
    const std::string before = std::exchange(file, "none");
    EXPECT_TRUE(SpineMaker::createSpine(unlisted));
    play::wait(1);
    FightResources::clearFightResources();
    EXPECT_FALSE(SpineMaker::createSpine(unlisted));
    file = before;
}

TEST_F(Loading, CanBringEverySoundThatTablesName) {
    Sound::loadSoundFile();
    // A talk may have no sound, but one that it names must be loaded. Heroes get no such
    // exception.
    for (const auto& [id, talk] : ChatConfigTableData::dataMap) EXPECT_TRUE(talk->sound.empty() || Sound::hasLoaded(talk->sound));
    for (const auto& [id, hero] : HeroTableData::dataMap) EXPECT_TRUE(Sound::hasLoaded(hero->attackSound)) << id;
}

TEST_F(Loading, EndsWithALogOutAtWhateverStep) {
    // Twenty rounds, with 1, 3, 5 up to 39 frames at 45 a second, so the log-out falls at another
    // step each time, the last after about 0.87 seconds.
    for (int frames = 1; frames < 40; frames += 2) {
        director().push(ResourceLoaderLayer::scene(0));
        // Stepped by hand, because the exact number of frames matters here and not the time.
        for (int i = 0; i < frames; ++i) director().step(1 / 45.f);
        GameUtils::ZhuXiao(false);
        play::wait(0.1f);
        EXPECT_TRUE(LoginScene::s_pLoginScene && LoginScene::s_pLoginScene->isOnStage()) << frames;
    }
}

TEST_F(Loading, HasASceneryThatPasses) {
    // With this type the loader has no scene to go to, so it stays up for the whole minute that
    // the scenery is watched.
    constexpr int leadsNowhere = 12;
    stage::Scene* scene = ResourceLoaderLayer::scene(leadsNowhere);
    director().push(scene);
    // A cast to a reference throws if the first child is something else, so the test can't go on
    // with a wrong layer.
    auto& loading = dynamic_cast<ResourceLoaderLayer&>(*scene->getChildren().front());
    loading.initLoader();
    loading.runLoader();
    // The scenery is the last child once the loader runs. It is only referred to, so it has to
    // live as long as the scene.
    const stage::Node& scenery = *loading.getChildren().back();
    EXPECT_GE(scenery.getChildrenCount(), 4);
    play::wait(15);
    // After 15 seconds it has moved 636 to the left, and after 60 in all it is back where it
    // began.
    EXPECT_NEAR(scenery.getPositionX(), -636, 2);
    play::wait(45);
    EXPECT_NEAR(scenery.getPositionX(), 0, 4);
    EXPECT_EQ(director().running(), scene);
}

TEST_F(Loading, ShowsEachTipOnce) {
    // While this is held the loading can't finish, so the scene stays until the last tip has
    // passed.
    server().hold(5000000);
    director().push(ResourceLoaderLayer::scene(0));
    std::set<std::string> tips;
    // Ten half seconds for each tip make 5 seconds, more than the 4 it stands, which leaves room
    // for the gaps between them.
    for (size_t i = 0; i < 10 * LoadingTipsTableData::dataMap.size(); ++i) {    // each stands for four seconds
        play::wait(0.5f);
        if (shown("TipText")) tips.insert(play::shownText("TipText"));
    }
    // The set drops repeats, so an equal size means that every tip came. That none is shown
    // afterwards means that they don't begin again.
    EXPECT_EQ(tips.size(), LoadingTipsTableData::dataMap.size());
    EXPECT_FALSE(shown("TipText"));
    server().release();
    play::wait(1);
}
