/*
 * Checks that the audio notes what it is asked to play even without a window, and that with one it
 * plays, stops and unloads a real sound file without complaint.
 */
#include "stage/Audio.h"
#include "stage/Window.h"
#include "tests/Quiet.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

using namespace stage;

TEST_F(Stage, SoundIsHeardOnlyWithAWindow) {
    audio().played.clear();
    audio().playMusic("Sound/none.ogg", true);
    EXPECT_TRUE(audio().isMusicPlaying());
    // An effect gets a number of its own even when its name is empty.
    const unsigned first = audio().playEffect("Sound/none.ogg", false), second = audio().playEffect("", false);
    EXPECT_TRUE(first && second && first != second);
    audio().stopAllEffects();
    EXPECT_TRUE(audio().isMusicPlaying());
    EXPECT_EQ(audio().played, (std::vector<std::string>{"music Sound/none.ogg", "effect Sound/none.ogg", "stop effects"}));

    const auto window = Window::open("test", 64, 64);
    ASSERT_TRUE(window);
    setView(window.get());
    // The length is given because the header contains zeros, at which a plain C string would end.
    // The size after RIFF is 0x1024: the 0x1000 bytes of sound and 36 of the header.
    std::string wave("RIFF\x24\x10\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x44\xac\0\0\x88\x58\1\0\2\0\x10\0data\0\x10\0\0",
                     44);    // 0x1000 bytes of silence
    ASSERT_TRUE(files::write("beep.wav", wave + std::string(0x1000, 0)));
    const std::string beep = files::writablePath() + "beep.wav";
    Quiet quiet;
    audio().playMusic(beep, true);
    const unsigned loop = audio().playEffect(beep, true);
    audio().playEffect(beep, false);
    audio().stopEffect(loop);
    audio().unloadEffect(beep);    // while it plays
    audio().stopAllEffects();
    EXPECT_TRUE(audio().isMusicPlaying());
    EXPECT_EQ(quiet.lines, std::vector<std::string>{});
    // The time in the name makes it one that wasn't reported before.
    audio().playEffect(format("Sound/none%d.ogg", nowSeconds()), false);    // each name is told once
    EXPECT_EQ(quiet.lines.size(), 1);
    audio().stopMusic();
    EXPECT_FALSE(audio().isMusicPlaying());
    // The window goes at the end of the test, so the view must let go of it first.
    setView(nullptr);
}
