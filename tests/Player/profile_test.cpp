// The player's own panel with all that it leads to, the notice of a new level, and what he sees of others.
#include "server/Profile.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Gifts/newLevel.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/Login/LoginScene.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "app/play/WayHome.h"
#include "base/UserDefaults.h"
#include "protocol/account.h"
#include "protocol/gift.h"
#include "server/Rivals.h"
#include "server/guilds.h"
#include "tests/Hands.h"
#include "tests/Looks.h"
#include "tests/OnServer.h"
#include "tests/Signs.h"

namespace {

// Looks at the screen at once and only then waits, so call it straight after the step that raises
// the notice. The three seconds pass on the stage before the next step is played, and a miss
// prints the words without ending the test.
void expectNotice(const std::string& words) {
    EXPECT_TRUE(play::reads(words)) << words;
    play::wait(3);
}

class OwnPanel : public Looks {
protected:
    // Starts from the main page each time, so a test can call it from wherever it stands, also to
    // have the panel built anew. Without a button it stops at the panel; with one it goes on to
    // the dialog or action behind that button.
    static void open(const char* button = nullptr) {
        mainScene().enterMainPage();
        play::wait(1);
        tap("playerinfo");
        if (button) tap(button);
    }
    // Opens the dialog only if it is not there yet. After a refusal the next name is typed into
    // the dialog that still stands, while after a new login the whole way through the panel is
    // taken again.
    static void rename(const std::string& name) {
        if (!shown("PlayerChangeName")) open("changeBtn");
        play::type("shurukuang", name);
        tap("OkClick");
    }
};

class OtherPlayer : public Looks {
protected:
    // GoogleTest calls this once, after the last test of the suite, not after each. It is needed
    // because OnlyPiecesOfOneSetWave writes its suits into the static equipment table, which
    // belongs to no single test.
    static void TearDownTestSuite() { signs::restoreRows(); }

    // A rival whose first hero has all that one can carry.
    Ranklist_Role_Details showpiece() {
        // Each rival's profile is written here before it is judged, so if none fits, the last one
        // looked at is returned, and an empty one if there are no rivals. Tests get their own copy
        // and may alter it freely.
        Ranklist_Role_Details found;
        server().happen([&](server::Answer& a) {
            for (const int id : server::rivalsOf(a.world)) {
                found = server::profileOf(*a.world.player(id));
                // This return leaves the lambda, not showpiece, and so keeps the first match in
                // found. The robot check stands first, so the front hero is read only for real
                // players.
                if (!server::isRobot(id) && !found.heroes.front().runes.empty()) return;
            }
        });
        return found;
    }
    static void show(const Ranklist_Role_Details& details) {
        mainScene().enterPlayerOtherInfoUI(details, false, 0);
        play::wait(0.5f);
    }
    // Cards count from 1. The screen belongs in the name because the player's panel and the hero's
    // panel both have HeroHead cards and can be open together.
    static void tapCard(const std::string& screen, int number) { tap(screen + ".HeroHead", number); }
};

// Asks over a bare line with no dialog in between, so a name that the dialog would already refuse
// still reaches the server's own check.
class Renaming : public OnServer {};

class NewLevel : public Looks {
protected:
    static void TearDownTestSuite() { signs::restoreRows(); }
};

}    // namespace

// ================================================================ The own panel

TEST_F(OwnPanel, SwitchesMusicAndSoundAsTheSettingsDo) {
    open("menuMusicSwitchClick");
    // With the "or" inside EXPECT_FALSE both must be false: the setting itself and the picture
    // that shows it. The sound is checked next to it because one switch must not move the other.
    EXPECT_FALSE(Sound::isMusicEnable() || shown("spMusicOn"));
    EXPECT_TRUE(Sound::isSoundEnable() && shown("spSoundOn"));
    tap("menuSoundSwitchClick");
    EXPECT_FALSE(Sound::isSoundEnable() || shown("spSoundOn"));
    tap("menuSoundSwitchClick");
    tap("OKClick");
    play::wait(0.5f);

    tap("shezhiBtn");
    look("SystemSetUpLayer");
    EXPECT_FALSE(shown("musicbtnclose"));
    tap("musicbtnopen");
    EXPECT_TRUE(shown("musicbtnclose"));
    // The music was switched off in the panel and on again in the settings. Opening the panel once
    // more shows that both screens read one and the same setting.
    open();
    EXPECT_TRUE(shown("spMusicOn") && shown("spSoundOn"));
}

TEST_F(OwnPanel, LeavesTheAccountOnlyWhenHeAgrees) {
    // An id is stored by hand so that there is something to lose. Cancelling must leave both the
    // id and the role, and agreeing must empty both before the login scene comes.
    userDefaults().setText("MSDK_OPENID", "somebody");
    open("ChangeAccountClick");
    tap("CancelButton");
    EXPECT_EQ(userDefaults().getText("MSDK_OPENID"), "somebody");
    EXPECT_EQ(Role::self()->name, "Zhao Yun");

    mainScene().enterMainPage();
    tap("shezhiBtn");
    tap("chongxindengruclick");
    tap("OKButton");
    play::wait(1);
    EXPECT_EQ(userDefaults().getText("MSDK_OPENID"), "");
    EXPECT_EQ(Role::self()->name, "");
    EXPECT_TRUE(shown("LoginScene"));
}

TEST_F(OwnPanel, AMemberLeavesHisGuildButALeaderCannot) {
    open();
    EXPECT_FALSE(shown("leaveGuild"));
    enter("veteran");
    becomeGreat(longName);
    open();
    look("Player");
    tap("leaveGuild");
    expectNotice(textOf("FAMILY_HUIZHANG_BUNENG_TUICHU"));    // though he has never looked at their list

    enter("comrade");
    server().happen([](server::Player& p, server::Answer& a) {
        // He joins as a plain Member, as a leader would only be refused again. The world must hold
        // at least one guild, since the first of its map is taken.
        server::admit(p, server::guildsOf(a.world).begin()->second, GuildPost::Member, a);
        server::tellGuild(p, a);
    });
    open();
    // The panel with its leave button is open when the way home begins. Less than two stage
    // seconds may pass, and the tap on leaveGuild further down works only if he is still a member
    // then.
    const double before = stage::director().now();
    play::goHome();
    EXPECT_LT(stage::director().now() - before, 2) << "the way home leads out of no guild";
    open("leaveGuild");
    tap("AssociationOutTip.confirm");
    open();
    EXPECT_FALSE(shown("leaveGuild"));
}

TEST_F(OwnPanel, ANewNameIsFreeOnceAndThenCostsAndWaits) {
    open("changeBtn");
    look("PlayerChangeName");
    EXPECT_TRUE(shown("lblFree"));
    // Nothing is typed here: this button fills in a name by itself, which is why the test can only
    // say that the name is no longer the old one.
    tap("Red");
    tap("OkClick");
    EXPECT_NE(Role::self()->name, "Zhao Yun");
    EXPECT_EQ(play::shownText("Player.name"), Role::self()->name);
    EXPECT_EQ(value(RV_YUANBAO), 100);
    expectNotice(textOf("CHANGE_NAME_SUCCEED"));

    rename("Zilong");
    EXPECT_TRUE(shown("nodeGold"));
    // The numbers are days and hours still to wait. Right after a change that is 1 and 0, and 22
    // hours later 0 and 2.
    expectNotice(textOf("CHANGE_NAME_TIME", 1, 0));
    order("skip 22h");
    enter();
    rename("Zilong");
    expectNotice(textOf("CHANGE_NAME_TIME", 0, 2));
    order("skip 2h");
    rename("Zilong");
    // The money is looked at only once the wait is over. His 100 are too few, and 500 leave
    // exactly 0, so the second name costs 500.
    expectNotice(textOf("PVP_TOWER_NO_YUANBAO"));
    order("value 3 500");
    rename("Zilong");
    EXPECT_EQ(Role::self()->name, "Zilong");
    EXPECT_EQ(value(RV_YUANBAO), 0);
}

TEST_F(OwnPanel, TellsWhyANameWontDo) {
    server().bareLine("comrade");
    // A name may be 12 wide, and a Chinese character counts as two. "Thirteen ones" is 13, and six
    // characters with one letter are 6 x 2 + 1 = 13, so both are too long. A space at the end gets
    // the same answer as no name at all.
    const std::pair<const char*, const char*> cases[] = {{"", "CHANGE_NAME_EMPTY"},
                                                         {"Zhao Yun ", "CHANGE_NAME_EMPTY"},
                                                         {"Thirteen ones", "ROLE_NAME_OVER_LENGTH"},
                                                         {"諸葛孔明先生a", "ROLE_NAME_OVER_LENGTH"},
                                                         {"The admin", "ROLE_NAME_BAD_TEXT"},
                                                         {"Wei Yan", "CREATE_ROLE_NAME_CONFLICT"}};
    for (const auto& [name, key] : cases) {
        rename(name);
        expectNotice(textOf(key));
    }
    // This one is 3 x 2 + 1 + 5 = 12 wide and just fits. It would be 15 in UTF-8 bytes, so bytes
    // are not what is counted.
    rename("諸葛孔 Liang");
    EXPECT_EQ(Role::self()->name, "諸葛孔 Liang") << "no refusal used up the free one";
}

TEST_F(Renaming, IsCheckedByOurServerToo) {
    const auto rename = [&](const std::string& name) {
        return line("poor").ask<STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE>(STRUCT_NCS_ROLE_CHANGE_NAME_REQUEST{name});
    };
    // Where the dialog has a text for each reason, the server gives one result for them all. A
    // space in front and a line break inside are tried here as well.
    for (const char* name : {"", " Zilong", "Zi\nlong", "Thirteen ones", "諸葛孔明先生a", "The admin"})
        EXPECT_EQ(rename(name).result, renaming::BadName) << name;
    EXPECT_EQ(rename("Zilong").result, renaming::Done);
    // One second short of a day, so the answer must be exactly 1. The restart in between also
    // shows that the time of the last change is kept. Once that second is over, only the money
    // stands in the way.
    restart(86399);
    EXPECT_EQ(rename("Mengde").secondsLeft, 1);
    wait(1);
    EXPECT_EQ(rename("Mengde").result, renaming::TooPoor);
}

TEST_F(OwnPanel, AGiftCodePaysOnce) {
    const auto redeem = [](const std::string& code) {
        if (!shown("PlayerCodeExchange")) open("CodeExchangeClick");
        play::type("shurukuang", code);
        // The screen is part of the name because the player's panel has an OKClick of its own.
        tap("PlayerCodeExchange.OKClick");
    };
    const std::pair<std::string, const char*> refused[] = {
        {"", "CODE_GIFT_ERROR_CODE"}, {"WELCOM", "CODE_GIFT_ERROR_CODE"}, {"SPRINGFEAST", "CODE_GIFT_USED_CODE"}};
    for (const auto& [code, key] : refused) {
        redeem(code);
        expectNotice(textOf(key));
    }
    look("PlayerCodeExchange");
    redeem("WELCOME");
    play::wait(1);
    EXPECT_TRUE(shown("BagGiftOpenInfo"));
    EXPECT_EQ(value(RV_YUANBAO), 300);
    // He comes in anew and writes the code in small letters. That it still counts as used by him
    // shows that the server remembers it beyond a login and does not tell the two spellings apart.
    enter();
    redeem("welcome");
    expectNotice(textOf("CODE_GIFT_ERROR_HAD_CODE"));
    EXPECT_EQ(value(RV_YUANBAO), 300);
}

TEST_F(OwnPanel, ThePlayTimeReminderWaitsForABattleButNotForADialog) {
    open();
    // The reminder comes while the panel is open and is not put off: once he is back on the main
    // page, none is left waiting.
    order("remind 1");
    mainScene().enterMainPage();
    play::wait(1);
    EXPECT_FALSE(shown("CommonConsumeTip1"));

    // The flag alone stands for a battle here. The reminder is held back while it is set and comes
    // with the next main page, without a second order.
    mainScene().bFighting = true;
    order("remind 2");
    EXPECT_FALSE(shown("CommonConsumeTip1"));
    mainScene().bFighting = false;
    mainScene().enterMainPage();
    EXPECT_TRUE(shown("tishi2"));
    tap("CheckBtn");

    order("remind 1");
    EXPECT_TRUE(shown("tishi1"));
}

// ================================================================ A new level

TEST_F(NewLevel, TellsWhatOpensNowAndNext) {
    // Folds the notice into one line, so that a single comparison covers both places: a name with
    // "now" if it opens at this level, otherwise with its level, as in "Kitchen 114, Mint 116". If
    // neither place is used the line is empty.
    const auto notice = [&](int level) {
        order(format("level %d", level));
        mainScene().enterPlayerLevelUp(false);
        look("PlayerLevelUp");
        std::string all;
        if (shown("NodeCurrent"))
            all +=
                play::shownText("CurrentUnlock") + (shown("lblCurrentUnlock") ? " now" : ' ' + play::shownText("NextUnlockLv"));
        if (shown("NodeNext"))
            all += ", " + play::shownText("NextUnlock") +
                   (shown("lblCurrentUnlock_2") ? " now" : ' ' + play::shownText("NextUnlockLv_2"));
        return all;
    };
    static const auto opens = [](int id, int level, const char* name, int days = 0) {
        auto& row = signs::row<BuildingOpenTableData>(id);
        // The whole row is replaced, so whatever is not named here falls back to its default, and
        // the days are 0 unless a test asks for an older server.
        row = {.id = id, .level = level, .openServerDays = days};
        row.name = name;
    };
    opens(901, 114, "Kitchen");
    opens(902, 111, "Library");
    opens(903, 111, "Garden");
    opens(904, 113, "Harbour", 100000);
    opens(905, 116, "Mint");
    // Two things open at 111 and take both places, so no later one is named. At 112 nothing opens
    // and the next two levels fill them, leaving out the harbour of 113. At 114 one place goes to
    // each kind.
    EXPECT_EQ(notice(111), "Library now, Garden now");
    EXPECT_EQ(notice(112), "Kitchen 114, Mint 116") << "the server is too young for the harbour";
    EXPECT_EQ(notice(114), "Kitchen now, Mint 116");
    EXPECT_EQ(notice(116), "Mint now");
    opens(906, 116, "Baths");
    opens(907, 116, "Shrine");
    opens(908, 116, "Stables");
    // Four things open at 116 but there are two places, so the third and fourth go into the line
    // below. Past the last row, at 117, both places are gone and allOpen takes over.
    EXPECT_EQ(notice(116), "Mint now, Baths now");
    EXPECT_EQ(play::shownText("others"), "Also open now: Shrine, Stables");
    EXPECT_EQ(notice(117), "");
    EXPECT_TRUE(shown("allOpen"));
}

TEST_F(NewLevel, EachIsToldWhenATaskRaisesHimBySeveral) {
    order("level 13");
    // The level before the rewards is what has been told so far. From 10 to 13 there are three
    // notices, and each tap beside one closes it and brings the next. Afterwards nothing is untold
    // and the second call says no.
    role<RoleScreens>().levelBeforeRewards = 10;
    EXPECT_TRUE(celebrateNewLevel());
    for (const char* level : {"11", "12", "13"}) {
        play::wait(0.5f);
        EXPECT_EQ(play::shownText("PlayerLevelUp.newLv"), level);
        play::tap({20, 20});
    }
    play::wait(0.5f);
    EXPECT_FALSE(shown("PlayerLevelUp"));
    EXPECT_FALSE(celebrateNewLevel());

    role<RoleScreens>().levelBeforeRewards = 11;    // a cut line has closed the notice of the next
    mainScene().enterPlayerLevelUp(true);
    play::wait(0.5f);
    play::tap({20, 20});
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("PlayerLevelUp.newLv"), "13") << "a battle tells what is still untold, too";
    play::tap({20, 20});
    play::wait(0.5f);

    role<RoleScreens>().levelBeforeRewards = 11;
    // Level 12 is still untold, so noting 13 must not replace the 11 that is remembered. If it
    // did, the notices of 12 and 13 would be lost.
    noteLevelBeforeRewards(13);    // he claims a task next
    EXPECT_TRUE(celebrateNewLevel());
    play::wait(0.5f);
    EXPECT_EQ(play::shownText("PlayerLevelUp.newLv"), "12");
}

TEST_F(NewLevel, ShowsWhatWasGivenAndLeadsToWhatOpens) {
    const int silver = value(RV_SILVER);
    order("give 15 120");
    mainScene().enterTaskLayer(false, 1);
    mainScene().enterPlayerLevelUp(false);
    play::wait(0.5f);
    // The expected sum is the silver he really gained since the start of the test, so it needs no
    // change when the level's gift does.
    EXPECT_EQ(play::shownText("Gift1Num"), format("+ %d", value(RV_SILVER) - silver));

    // The task screen lies below the notice. What opens at 7 leaves it standing, and what opens at
    // 12 lies in the city and closes it, so the city's case has to come last.
    for (const auto& [level, inCity] : {std::pair{7, false}, {12, true}}) {
        order(format("level %d", level));
        mainScene().enterPlayerLevelUp(false);
        play::wait(0.5f);
        play::tap({20, 20});
        play::wait(0.5f);
        EXPECT_FALSE(shown("PlayerLevelUp"));
        EXPECT_EQ(shown("TaskLayer"), !inCity) << level;
    }
}

// ================================================================ Another player

TEST_F(OtherPlayer, HisPanelOffersWhatItsFormAllows) {
    Ranklist_Role_Details lord = showpiece();
    // The longest name and the largest power are set for the picture, to show whether they still
    // fit.
    lord.name = lord.guildName = longName;
    lord.power = muchMoney;
    show(lord);
    look("PlayerOtherInfo");
    EXPECT_TRUE(shown("AddBtn") && !shown("DelBtn") && !shown("NodePvpLT") && !shown("lblZoneName"));

    // Written into the client's own list without asking the server. That is enough for the panel
    // to offer removing him instead of adding him.
    role<RoleFriends>().friends.friends.push_back({.roleId = lord.roleId});
    lord.guildName = "";
    show(lord);
    EXPECT_TRUE(shown("DelBtn") && !shown("AddBtn"));
    EXPECT_EQ(play::shownText("lblJuntuanName"), "No guild");

    lord.roleId = Role::self()->roleId;    // he has found himself in a ranking
    show(lord);
    EXPECT_TRUE(shown("onlyClose") && !shown("NodeBtn"));

    // With a price the same panel becomes a challenge: the fight button replaces the usual row,
    // and the 25 is shown as what can be won or paid.
    mainScene().enterPlayerOtherInfoUI(lord, 25);
    look("PlayerOtherInfo");
    EXPECT_TRUE(shown("PkBtn") && !shown("NodeBtn"));
    EXPECT_EQ(play::shownText("lblMoney_LT"), "25");

    lord.roleId = 99999;
    show(lord);
    tapCard("PlayerOtherInfo", 1);
    EXPECT_FALSE(shown("NodeBtn") || shown("OtherHeroInfo")) << "a robot";
}

TEST_F(OtherPlayer, OverADialogHeAndHisHeroStandOneLayerHigher) {
    mainScene().enterPlayerLayer();
    calls::askForCrossPlayer(1, showpiece().roleId, 2);
    play::wait(0.5f);
    tapCard("PlayerOtherInfo", 1);
    EXPECT_TRUE(shown("Player") && shown("PlayerOtherInfo") && shown("OtherHeroInfo"));

    mainScene().enterMainPage();
    calls::askForCrossPlayer(1, 42, 1);
    play::wait(0.5f);
    expectNotice(textOf("OPERATION_FAILED"));
}

TEST_F(OtherPlayer, AChallengeNeedsEnduranceAndSkippingALevelOrVip) {
    std::vector<int> challenged;
    // Takes the place of the server's usual reply and just notes who was challenged, so no battle
    // starts. The list shows which taps really sent a request.
    server().answer(
        [&](const STRUCT_NCS_ROLE_START_CONTEST_FIGHT_REQUEST& ask, server::Answer&) { challenged.push_back(ask.roleId); });
    const Ranklist_Role_Details lord = showpiece();
    const auto open = [&] {
        mainScene().enterMainPage();
        mainScene().enterPlayerOtherInfoUI(lord, 25);
        play::wait(0.5f);
    };
    open();
    tap("LTSkipBtnClick");
    expectNotice(textOf("FIGHT_SKIP_BATTLE", 30, 2));
    order("value 6 2");
    tap("LTSkipBtnClick");
    enter();
    // What allowed the skipping is taken away again. The switch stays on after a new login, and he
    // may still turn it off without fulfilling the condition.
    order("value 6 0");
    open();
    EXPECT_TRUE(shown("SkipOn")) << "the server has kept it";
    tap("LTSkipBtnClick");
    EXPECT_FALSE(shown("SkipOn"));

    // Three are too few for a challenge and four are enough. Both taps are made, but a single
    // entry in the list shows that the first sent nothing.
    order("value 20 3");
    tap("PkBtn");
    order("value 20 4");
    open();
    tap("PkBtn");
    EXPECT_EQ(challenged, std::vector{lord.roleId});
}

TEST_F(OtherPlayer, HisHeroShowsAllThatHeCarries) {
    Ranklist_Role_Details lord = showpiece();
    const Ranklist_Hero_Details hero = lord.heroes.front();
    // The second hero keeps just his id at level 1, with all else at its default. He is the bare
    // contrast to the first, whose parts must vanish when his card is tapped in the same panel.
    lord.heroes.at(1) = {.heroId = lord.heroes.at(1).heroId, .level = 1};
    show(lord);
    tapCard("PlayerOtherInfo", 1);
    look("OtherHeroInfo");
    const char* const carried[] = {"AttackImg", "SpeedImg", "NodeBaowu", "baowuSkill", "NodeShenbing", "RuneIcon1", "IMGFly"};
    for (const char* part : carried) EXPECT_TRUE(shown(part)) << part;
    EXPECT_EQ(play::shownText("AttackLv"), format("+%d", hero.equips.front().level));
    EXPECT_TRUE(shown("NodeClose5"));

    tap("QZBtn");
    look("OtherHeroInfo");
    EXPECT_TRUE(shown("heroicon0") && shown("usingMark") && shown("Mark_QZlocked2"));
    tap("icon2Click");
    EXPECT_TRUE(shown("heroicon1") && !shown("heroicon0"));
    tap("backEquipBtn");

    tapCard("OtherHeroInfo", 2);
    for (const char* part : carried) EXPECT_FALSE(shown(part)) << part;
    EXPECT_TRUE(shown("emptyAttack"));
}

TEST_F(OtherPlayer, HisAwakeningShowsInTheNameButNotAmongTheVariants) {
    Ranklist_Role_Details lord = showpiece();
    Ranklist_Hero_Details& hero = lord.heroes.front();
    hero.jueXingLevel = 2;
    // The plain name is declared first because the awakened one is built from it. Level 2 gives a
    // single plus, which the page of variants leaves out and the way back must restore.
    const std::string plain = getItemNameWithStarByStarNum(hero.heroId, 1), awakened = plain + "+";
    show(lord);
    tapCard("PlayerOtherInfo", 1);
    EXPECT_EQ(play::shownText("OtherHeroInfo.HeroName"), awakened);
    tap("QZBtn");
    EXPECT_EQ(play::shownText("OtherHeroInfo.HeroName"), plain);
    tap("backEquipBtn");
    EXPECT_EQ(play::shownText("OtherHeroInfo.HeroName"), awakened);
}

TEST_F(OtherPlayer, OnlyPiecesOfOneSetWave) {
    Ranklist_Role_Details lord = showpiece();
    const auto waving = [&](std::array<int, 4> suits) {
        // The suit belongs to the item's table row, not to the piece he carries, so it is changed
        // there. The panel is then entered anew, and the slots whose wave node runs an action are
        // returned as digits.
        for (size_t slot = 0; slot < suits.size(); ++slot)
            signs::row<EquipTableData>(lord.heroes.front().equips.at(slot).itemId).suit = suits[slot];
        mainScene().enterOtherHeroInfo(lord, 0);
        std::string slots;
        for (const char slot : {'1', '2', '3', '4'})
            if (play::find(std::string("wave") + slot).numberOfRunningActions() > 0) slots += slot;
        return slots;
    };
    EXPECT_EQ(waving({500, 601, 500, 601}), "1234");
    // Being a pair is not enough: the two of 499 stay still, and 600 and 601 are no pair. In the
    // next case 510 waves in slots 1 and 4, while the pair of 520 between them does not.
    EXPECT_EQ(waving({499, 499, 600, 601}), "");
    EXPECT_EQ(waving({510, 520, 520, 510}), "14");
}
