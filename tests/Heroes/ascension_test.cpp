// The potential and the training of a hero of the highest quality.
#include "Classes/GameMain/Heroes/Ascension/training.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "server/Fight.h"
#include "tests/Heroes/Veteran.h"

namespace {

using namespace ascension;

// Plays the training of one hero from the first roll to the top. The constructor puts him into the
// line-up, so that his training counts in the player's power, and opens his page. A roll is paid
// at once but stays pending until it is saved or cancelled, and the tests compare what the page
// shows of it with the saved training, the bag and the power.
class Ascension : public Veteran {
protected:
    static constexpr int immortal = 25090;

    Ascension() {
        // Rolls are random; a fixed seed lets each run see the same ones.
        order("seed 1");
        happen([&, first = fighter(0)](server::Player& p) {
            for (const auto& [id, thing] : p.items())
                if (thing.itemId == immortal) uuid = id;
            // He takes over the place number of the first fighter, who gets 0, so that no place is
            // held twice.
            p.change(uuid)->fightPos = std::exchange(p.change(first)->fightPos, 0);
        });
        mainScene().enterHeroFlyQinali(uuid);
        play::wait(1);
        tap("miXiulian");
        play::wait(1);
    }
    // A value that the roll leaves as it was has no such label and counts as 0.
    int shownChange(const std::string& ball) { return shown(ball + ".jieji") ? number(ball + ".jieji") : 0; }

    int64_t uuid = 0;
};

TEST(TrainedText, TellsSpeedInTenths) {
    // Amounts are in hundredths and are cut to tenths, not rounded: 1205 gives 12. A zero after
    // the point is dropped.
    for (const auto& [amount, text] :
         {std::pair{1250, "12.5"}, {1200, "12"}, {1205, "12"}, {10, "0.1"}, {-150, "-1.5"}, {-200, "-2"}, {0, "0"}})
        EXPECT_EQ(trainedText(Speed, amount), text);
}

TEST_F(Ascension, SavingKeepsTheShownRollAndCancellingNone) {
    const auto before = stock();
    const int power = player().getFightPoint();
    tap("miXiulian");
    // The kind of training can't be changed while a roll is pending.
    tap("Blue2Click");
    EXPECT_TRUE(says("HERO_FLY_CANT_CUT_MODEL"));
    const int rolled = shownChange("xue");
    mainScene().enterMainPage();    // by the menu
    openTraining(uuid, {});
    EXPECT_EQ(shownChange("xue"), rolled) << "what is paid waits for him";
    tap("cansel");
    EXPECT_EQ(trainingOf(uuid).hp, 0);

    tap("Blue2Click");
    tap("miXiulian2");
    const std::array roll{shownChange("gong"), shownChange("fang"), shownChange("xue")};
    // With a roll of 0, saving it twice would look the same as saving it once.
    ASSERT_GT(roll[2], 0);
    tap("Save");
    const Sitem_special saved = trainingOf(uuid);
    EXPECT_EQ((std::array{saved.attack, saved.armor, saved.hp}), roll);
    // The cancelled roll stays paid: it took one pill, and the advanced one took a pill and an
    // advanced pill.
    EXPECT_EQ(changeSince(before), (std::map<int, int>{{pill, -2}, {advancedPill, -1}}));
    EXPECT_GT(player().getFightPoint(), power);

    mainScene().request(STRUCT_NCS_ROLE_HERO_FEISHENG_XIULIAN_SAVE{uuid});    // the same roll again
    play::wait(0.2f);
    EXPECT_EQ(trainingOf(uuid).hp, saved.hp);
}

TEST_F(Ascension, APaidRollWaitsForHimAlsoOverALogin) {
    const int64_t other = gain(immortal);
    tap("miXiulian");
    const int rolled = shownChange("xue");
    logInAnew();
    openTraining(other, {});
    play::wait(1);
    tap("miXiulian");
    // Only one roll can be pending for the player, so the other hero has to wait, and the message
    // names whose roll it is.
    EXPECT_TRUE(says("HERO_FLY_OTHER_WAITS", hero(uuid).itemRow->name));
    openTraining(uuid, {});
    EXPECT_TRUE(shown("Save") && shownChange("xue") == rolled);
    tap("cansel");
    logInAnew();
    openTraining(uuid, {});
    EXPECT_FALSE(shown("Save")) << "he has dropped it";
}

TEST_F(Ascension, EndsExactlyAtTheTop) {
    gain(pill, 100);
    gain(advancedPill, 100);
    tap("Blue2Click");
    bool celebrated = false;
    // The button vanishes at the top, which ends the loop. The limit of 200 keeps a training that
    // never gets there from running forever.
    for (int rolls = 0; rolls < 200 && shown("miXiulian2"); ++rolls) {
        tap("miXiulian2");
        tap("Save");
        celebrated |= shown("newStep");
    }
    EXPECT_TRUE(celebrated);
    EXPECT_TRUE(shown("full"));
    const Sitem_special saved = trainingOf(uuid);
    // The sums equal the last thresholds exactly, so the final roll doesn't go beyond them.
    EXPECT_EQ((std::array{saved.attack, saved.armor, saved.hp, saved.speed}), HeroFlyLvTableData::getById(topStep)->thresholds);

    tap("ReturnButton");    // also in the middle of the celebration, the power follows
    play::wait(1);
    int power = 0;
    happen([&](server::Player& p) { power = server::sideOf(p).power; });
    EXPECT_EQ(player().getFightPoint(), power);
    EXPECT_EQ(play::shownText("PlusNum"), "34%");
    // The 34% on a base of 6500 give 8710.
    EXPECT_EQ(number("EachHeroAttack"), 6500 * 134 / 100);
}

TEST_F(Ascension, AdvancedTrainingNeedsBothItems) {
    loseSpare({advancedPill});
    tap("Blue2Click");
    tap("miXiulian2");
    EXPECT_TRUE(says("HERO_FLY_XL_NOTENOUGH"));
    EXPECT_FALSE(shown("Save"));
}

}    // namespace
