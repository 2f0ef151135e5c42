// Making a role.
#include "Classes/Core/role/Role.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/Renaming.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "protocol/login.h"
#include "stage/EditBox.h"
#include "tests/login/Login.h"

#include <set>

namespace {

// Each test starts just behind the tap on Enter, where a new account has to make its role. gtest
// builds a new fixture for every test, so the login runs afresh each time.
class Creation : public Login {
protected:
    Creation() {
        begin();
        tap("Enter");
    }
};

}    // namespace

TEST_F(Creation, RefusesSomeNames) {
    // The server refuses whatever it is asked, so CREATE_ROLE_NAME_CONFLICT shows that a name has
    // passed the client's own checks and was sent.
    server().answer(
        [](const STRUCT_NCS_LOGIN_CREATE_ROLE&, server::Answer& a) { a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{-1}); });
    // Twelve is the limit, and a Chinese character counts as two: six of them (12) pass and seven
    // (14) don't, just as 12 letters pass and 13 don't. The eight Cyrillic letters pass, so they
    // count once each, whatever their length in bytes.
    const std::pair<const char*, const char*> cases[] = {
        {"abcdefghijklm", "ROLE_NAME_OVER_LENGTH"},
        {"刘关张赵马黄魏", "ROLE_NAME_OVER_LENGTH"},
        {"", "ROLE_NAME_ZERO_LENGTH"},
        {"   ", "ROLE_NAME_ZERO_LENGTH"},
        {"an Idiot", "ROLE_NAME_BAD_TEXT"},
        {"Владимир", "CREATE_ROLE_NAME_CONFLICT"},
        {"abcdefghijkl", "CREATE_ROLE_NAME_CONFLICT"},
        {"刘关张赵马黄", "CREATE_ROLE_NAME_CONFLICT"},
    };
    for (const auto& [name, text] : cases) {
        play::type("name", name);
        tap("enterC");
        EXPECT_TRUE(reads(text)) << name;
        EXPECT_TRUE(shown("PlayerSetUpLayer"));
        play::wait(4);    // the notice goes
        // Neighbouring cases expect the same text, so a notice still standing would let the next
        // case pass without a check of its own.
        EXPECT_FALSE(reads(text));
    }
}

TEST_F(Creation, MakesOneRoleForTwoTaps) {
    server().hold(2000003);
    tap("WC");
    tap("playIcon3C");
    play::type("name", "Shangxiang");
    play::rest = 0;
    tap("enterC");
    tap("enterC");
    play::rest = 0.25f;
    int asked = 0;
    // This handler must be in place before the release: the request of the taps above is still
    // held, and only so is it counted here.
    server().answer([&](const STRUCT_NCS_LOGIN_CREATE_ROLE& ask, server::Answer& a) {
        ++asked;
        EXPECT_EQ(ask.headId, 6);
        EXPECT_TRUE(ask.female);
        a.reply(STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT{0, 1, ask.name});
    });
    server().release();
    play::wait(0.5f);
    EXPECT_TRUE(reads("CHOOSE_ROLE_FAIL"));
    tap("enterC");    // it is there: only the choice is repeated
    EXPECT_EQ(asked, 1);
}

// Whoever has a role goes straight on, as the one he is.
TEST_F(Creation, LeadsIntoTheCityOnce) {
    tap("WC");
    play::type("name", "Xiao Qiao");
    tap("enterC");
    EXPECT_TRUE(reachCity());
    EXPECT_EQ(Role::self()->name, "Xiao Qiao");
    // The second login types no name: Enter alone has to lead to the city, with the name and sex
    // chosen before.
    begin();
    tap("Enter");
    EXPECT_TRUE(reachCity());
    EXPECT_EQ(AccountData::s_strRoleName, "Xiao Qiao");
    EXPECT_EQ(AccountData::s_iSex, 1);
}

// A typed name outlives a change of sex, even after the field was opened and left unchanged. A
// rolled one doesn't: the change replaces it.
TEST_F(Creation, KeepsWhatHeHasTypedUntilHeEnters) {
    play::type("name", "Mulan");
    tap("name");
    stage::keyboard().enter();
    tap("WC");
    EXPECT_EQ(play::shownText("name"), "Mulan");
    tap("RedC");
    const std::string rolled = play::shownText("name");
    tap("MC");
    EXPECT_NE(play::shownText("name"), rolled);
    EXPECT_TRUE(shown("PlayerSetUpLayer"));
}

TEST_F(Creation, ProposesNamesOfTheChosenSex) {
    const auto drawn = [&] {
        std::set<std::string> names;
        for (int i = 0; i < 60; ++i) {
            tap("RedC");
            names.insert(play::shownText("name"));
        }
        return names;
    };
    const std::set<std::string> men = drawn();
    tap("WC");
    const std::set<std::string> women = drawn();
    // A generator stuck on one name for each sex would pass the comparison below, so the draws
    // must also differ among themselves.
    EXPECT_GT(men.size(), 5u);
    for (const std::string& name : women) EXPECT_FALSE(men.contains(name)) << name;
}

// Goes through each pair of family and given name of the same sex instead of drawing, since a
// sample could miss the one bad pair. The two ids printed on failure name its rows.
TEST_F(Creation, ProposesOnlyNamesThatARoleMayHave) {
    for (const auto [familyId, family] : NameTableData::dataMap)
        for (const auto [givenId, given] : NameTableData::dataMap)
            if (family->sex == given->sex) EXPECT_TRUE(renaming::isName(family->first + given->second)) << familyId << givenId;
}
