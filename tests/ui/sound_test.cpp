/*
 * Checks the choice of music by screen, the switches for music and sound, and the reading of frame
 * animations from property lists. The sound cases look at the simulated audio device, which
 * records what was played and holds the two volumes. The animation case writes small files, loads
 * them into a cache of its own and compares the frames, times and loops that come out.
 */
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/public/names/Page.h"
#include "base/Files.h"
#include "base/UserDefaults.h"
#include "stage/Sprite.h"
#include "tests/ui/Ui.h"

using stage::audio;

TEST_F(Ui, MusicChangesOnlyWhereTheScreenHasAnother) {
    // Stopping first makes sure that no track counts as running. The list is emptied after it, so
    // that this stop isn't among the expected entries.
    Sound::stopMusic();
    audio().played.clear();
    // Six screens lead to three starts of music: a screen whose track is already running must not
    // start it again.
    for (const auto state :
         {Page::HeroInfo, Page::Leaderboards, Page::Peak, Page::FinalLadderGuesses, Page::ScoreRanking, Page::DailyCityFight})
        Sound::playMusicForState(state);
    // After a stop the same track has to start anew, hence the second pvp.ogg. The empty name that
    // follows adds no entry.
    Sound::stopMusic();
    Sound::playMusicForState(Page::DailyCityFight);
    Sound::playMusic("", true);
    EXPECT_EQ(audio().played, (Texts{"music Sound/main.ogg", "music Sound/pvpcross.ogg", "music Sound/pvp.ogg", "stop music",
                                     "music Sound/pvp.ogg"}));
}

TEST_F(Ui, SwitchesOfSoundTurnOnlyTheVolume) {
    // Without stored choices the two init calls have to fall back on their defaults.
    for (const char* key : {"ClientMusic", "ClientSound"}) userDefaults().remove(key);
    Sound::initVolumeMusic();
    Sound::initVolumeSound();
    EXPECT_EQ(audio().getMusicVolume() + audio().getEffectsVolume(), 2);    // never touched: on
    Sound::disableSound();
    EXPECT_EQ(audio().getMusicVolume(), 1);
    EXPECT_EQ(audio().getEffectsVolume(), 0);
    // A sound that is switched off is still played, at volume 0, and gets a valid number; 0 is the
    // answer when there is nothing to play.
    EXPECT_NE(Sound::playSound("Sound/equip.ogg", false), 0u);
    EXPECT_EQ(Sound::playSound("", false), 0u);
    Sound::enableSound();
    Sound::disableMusic();
    EXPECT_EQ(audio().getMusicVolume(), 0);
    EXPECT_EQ(audio().getEffectsVolume(), 1);
    // Leaves both switches on for the cases that follow.
    Sound::enableMusic();
}

TEST_F(Ui, FrameAnimationsComeFromFiles) {
    // The property lists name frames, not files, so both frames have to be registered before
    // anything is read.
    stage::Texture* picture = stage::Texture::create(stage::Image(10, 10));
    for (const char* name : {"walk1.png", "walk2.png"})
        stage::frames().add(name, make<stage::SpriteFrame>(picture, stage::Rect{{}, {10, 10}}).get());
    // Writes one property list, in place of the one before, and loads it into the given cache. An
    // empty first part leaves out the properties altogether.
    const auto read = [](AnimationCacheLocal& cache, const std::string& properties, const std::string& animations) {
        files::write("walk.plist",
                     "<plist><dict>" + properties + "<key>animations</key><dict>" + animations + "</dict></dict></plist>");
        cache.addAnimationsWithFile(files::writablePath() + "walk.plist");
    };
    // In this notation the delay holds for each frame. The name none.png isn't registered: "old"
    // has to do without that frame, and "empty" has none left.
    const std::string old =
        "<key>old</key><dict><key>delay</key><real>0.5</real><key>frames</key>"
        "<array><string>walk1.png</string><string>none.png</string><string>walk2.png</string></array></dict>"
        "<key>empty</key><dict><key>frames</key><array><string>none.png</string></array></dict>";
    const auto format = [](const char* number) {
        return std::string("<key>properties</key><dict><key>format</key><integer>") + number + "</integer></dict>";
    };

    const Ref<AnimationCacheLocal> cache = make<AnimationCacheLocal>();
    // Neither an unknown format nor properties without a format may add animations. A file with no
    // properties at all is read in the old notation.
    read(*cache, format("3"), old);
    read(*cache, "<key>properties</key><dict><key>spritesheets</key><array/></dict>", old);
    EXPECT_EQ(cache->animationByName("old"), nullptr);
    read(*cache, "", old);
    ASSERT_TRUE(cache->animationByName("old"));
    EXPECT_EQ(cache->animationByName("old")->getFrames().size(), 2u);
    // Two frames of 0.5 seconds; the missing one takes no time.
    EXPECT_EQ(cache->animationByName("old")->getDuration(), 1);
    EXPECT_EQ(cache->animationByName("empty"), nullptr);

    // A frame lasts its units times the common delay, 3 * 0.1 = 0.3 seconds, and carries its
    // notification along as user data.
    const std::string frames =
        "<key>delayPerUnit</key><real>0.1</real><key>frames</key><array><dict><key>spriteframe</key><string>walk1.png</string>"
        "<key>delayUnits</key><real>3</real><key>notification</key><dict><key>hit</key><integer>7</integer></dict></dict></"
        "array>";
    read(*cache, format("2"),
         "<key>a</key><dict><key>loop</key><true/><key>loops</key><integer>3</integer>" + frames +
             "</dict><key>b</key><dict><key>loops</key><integer>3</integer>" + frames + "</dict><key>c</key><dict>" + frames +
             "</dict>");
    // "loop" wins over the count beside it and means endless, -1; with neither of them an
    // animation runs once.
    const std::pair<const char*, int> loops[] = {{"a", -1}, {"b", 3}, {"c", 1}};
    for (const auto& [name, count] : loops) {
        const stage::Animation* animation = cache->animationByName(name);
        ASSERT_TRUE(animation) << name;
        EXPECT_EQ(animation->loops, count) << name;
        EXPECT_FLOAT_EQ(animation->getDuration(), 0.3f) << name;
        const auto* notice = dynamic_cast<FrameNotification*>(animation->getFrames()[0].userData.get());
        // Missing user data gives 0 here, which fails the comparison instead of crashing.
        EXPECT_EQ(notice ? notice->values["hit"].integer() : 0, 7) << name;
    }
    AnimationCacheLocal::sharedAnimationCache()->purgeSharedAnimationCache();    // itself
    // The frames are registered globally and would otherwise remain for later cases.
    stage::frames().remove("walk1.png");
    stage::frames().remove("walk2.png");
}
