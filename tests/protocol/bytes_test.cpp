// Bodies worked out by hand: what reader and writer could get wrong together.
#include "protocol/Catalogue.h"
#include "protocol/bookhole.h"
#include "protocol/cityfight.h"
#include "protocol/finalladder.h"
#include "tests/protocol/written.h"

#include <gtest/gtest.h>

namespace {

// Turns hex digits into the bytes they stand for. Spaces may stand between bytes, to set fields
// apart, but not inside a pair of digits.
std::string bytes(std::string_view hex) {
    std::string out;
    for (size_t i = 0; i < hex.size(); ++i) {
        if (hex[i] == ' ') continue;
        // Two digits are used up: one step is taken here, the other by the loop. In "05 02" the
        // index goes from 0 to 1 here, the loop moves it to the space at 2, and the next pair
        // starts at 3. A lone last digit would become a byte of its own, so each byte needs both
        // digits.
        out += char(std::stoi(std::string(hex.substr(i++, 2)), nullptr, 16));
    }
    return out;
}

// Searches the catalogue from its start and compares the text of the names. An unknown name
// throws, which fails the test that asked and skips the rest of its cases.
const catalogue::Record& named(std::string_view name) {
    for (const catalogue::Record* r : catalogue::records()) {
        if (r->name == name) return *r;
    }
    throw std::runtime_error("no record " + std::string(name));
}

}    // namespace

// Each body is read into a fresh record, printed and written back. Numbers have their low byte
// first: 65000000 is 101. Whether FFFFFFFF means -1 or 4294967295 depends on the field's type.
// Texts and lists start with a count of four bytes, so 02000000 6869 is "hi".
TEST(Bytes, AreThoseOfTheProtocol) {
    // In the first two rows the leading number decides what follows: after 5 come the count 2 and
    // then 101 and -2, while after 1 the body ends with the 2. The PvpTimeline rows differ in the
    // same way: a 0 after the 50 ends the record, a 1 is followed by 5, 6 and two lists.
    const struct {
        // The values are written as wire::print() shows them: lists and maps in square brackets,
        // nested records in braces. A map shows key and value side by side, so 01000000 01 03, one
        // entry from 1 to 3, becomes [1 3]. When adding a row, check the count in the bytes, as
        // the brackets don't tell one pair from two elements.
        const char *record, *hex, *values;
    } cases[] = {
        // parts that hang on an earlier field
        {"FightBooties", "05 02000000 65000000 FEFFFFFFFFFFFFFF", "5 2 101 -2"},
        {"FightBooties", "01 02000000", "1 2"},
        {"PvpTimeline", "80 01 0A000000 14000000 32 00", "128 1 10 20 50 0"},
        {"PvpTimeline", "01 02 0B000000 14000000 32 01 0500 0600 00000000 01000000 0700 02 FFFFFFFF",
         "1 2 11 20 50 1 5 6 [] [{7 2 4294967295}]"},
        {"PvpFightHeroInfo", "07000000 C8 FFFFFFFF 01000000 00000000 01000000 01000000 09000000 07000000 0000C03F",
         "7 200 4294967295 1 0 1 [9] 7 1.5"},
        {"STRUCT_NS_BROTHERS_GET_BROTHERS_INFO", "00 3C000000", "0 60"},
        {"STRUCT_NS_BROTHERS_KICK_RESULT", "FFFFFFFF 05000000 0600000000000000", "-1 5 6"},
        {"RefreshAchievement", "00 07000000 02000000 6869", "0 7 \"hi\""},
        {"CROSS_SHENWANG_DAMAGE_RANKINFO", "00000000", "0"},
        {"STRUCT_NS_ACTIVITY_REFRESH", "D3000000 00", "211 0"},
        {"TreasureHuntLogData", "00000000 04000000 05000000 06000000 07000000 08000000 01", "0 4 5 6 7 8 1"},
        // no shots yet: no list of them, but what follows it
        {"STRUCT_NS_ACTIVITY_SHOOTBALL_ENTER",
         "00000000 00000000 00000000 0A000000 01000000 00000000 F4010000 03000000 01 01000000 04000000",
         "0 0 [] 10 1 0 500 3 1 [4]"},
        // the price is there when no free refresh is left
        {"STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH", "00000000 00000000 00000000 32000000 02000000", "0 [] 0 50 2"},
        {"STRUCT_NS_ACTIVITY_WALKSHOP_REFRESH", "00000000 00000000 01000000 02000000", "0 [] 1 2"},
        // one part for each state; refused, the answer ends early
        {"STRUCT_NS_ROLE_PARTROL_DATA", "01000000 02000000 01000000 00000000 3C000000", "1 2 1 0 60"},
        {"STRUCT_NS_ROLE_PARTROL_DATA", "01000000 02000000 02000000 07000000 01000000 00000000", "1 2 2 7 1 []"},
        {"STRUCT_NCS_FAMILY_START_FAMILY_FIGHT_RESPONSE", "03000000 00000000 07000000 01000000 41", "3 0 7 \"A\""},
        {"STRUCT_NS_ROLE_ZHAOXIAN", "FFFFFFFF 01000000 02000000 03000000 04000000 05000000", "-1 {1 2 3 4 5}"},
        {"STRUCT_NCS_ACTIVITY_PVE_RESULT_REQUEST", "38000000 0200 00 03 01", "56 2 0 3 1"},
        {"FAMILY_SS_FIGHT_ASK_DATA_ITEM", "02000000 01 03000000 04000000", "2 1 3 4"},
        {"FamilyCityFightRoundSelfLogClient", "01000000 02000000 00 01 00 01", "1 2 0 1 0 1"},
        // today's report: the war has begun
        {"STRUCT_NCS_FAMILY_WAR_FIGHT_REPORT_RESPONSE",
         "00 00000000 01000000 41 00000000 00000000 01000000 02000000 03000000 04000000 05000000 06000000"
         "00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 FFFFFFFF 04000000 3C000000",
         "0 0 {\"A\" \"\" \"\" 1 2 3 4 5 6} {\"\" \"\" \"\" 0 0 0 0 0 0} -1 4 60"},
        // another guild's city while defences are built: everything but the sign-up
        {"STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE",
         "00000000 01000000 02000000 04000000 05000000 02000000 01000000"
         "FFFFFFFF 00000000 00000000 00000000 00000000 00000000 00000000 00000000"
         "01000000 41 0600000000000000 01000000 42 01000000 43 00000000 07000000 08000000"
         "00000000 00000000 0900000000000000 00000000 00000000 0A000000 0B000000 01 0C000000 01000000 44 0D000000",
         "0 1 2 4 5 2 1 {-1 0 \"\" 0 0 0 [] 0} \"A\" 6 \"B\" \"C\" [] 7 8 {0 \"\" 9 \"\" \"\" 10 11} 1 12 \"D\" 13"},
        // the last phase of the battle has the longest tail
        {"STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_RESPONSE",
         "00000000 0C000000 01000000 02000000 03000000 01000000 00000000 01000000 41 00000000 04000000"
         "00000000 00000000 01000000 42 05000000 00000000 06000000 07000000 08000000 01000000 01000000 02000000"
         "09000000 00000000 01000000 0A000000 01000000 03000000 0A000000 01000000 03000000",
         "0 12 1 2 3 1 \"\" \"A\" \"\" 4 \"\" \"\" \"B\" 5 [] 6 7 8 [1 2] 9 0 1 10 [{3 10}] [3]"},
        // the two maps of the divination change places: states and cards, cards and states
        {"STRUCT_NCS_ACTIVITY_BUGUA_HERO_INFO",
         "01000000 02000000 00 01 09000000 14000000 01000000 03000000 01000000 01000000 03000000 10000000 02000000",
         "1 2 0 1 9 20 [3 1] [3 {16 2}]"},
        {"STRUCT_NCS_ACTIVITY_BUGUA_OPENCARD_RES",
         "01000000 03000000 09000000 14000000 01 01000000 03000000 10000000 02000000 01000000 03000000 01000000",
         "1 3 9 20 1 [3 {16 2}] [3 1]"},
        // keys of one, two and eight bytes
        {"CampaignInfo",
         "01000000 01 03 01000000 00 0500000000000000 06 00000000 01000000 02 FFFFFFFF 01000000 01000000 01 00000000 00000000",
         "[1 3] [0 {5 6}] [] [2 -1] [1 1] [] []"},
        {"STRUCT_NC_PVE_SAVE_TEAM_INFO", "0201 03 01000000 04 0500000000000000 06", "258 3 [4 {5 6}]"},
        {"STRUCT_NC_ROLE_ITEM_UP_STAR", "0100000000000000 01000000 0000000001000000 02000000", "1 [4294967296 2]"},
        // raw doubles
        {"PveTowerAttackItem", "01000000 02000000 03000000 04000000 000000000000F83F 0000000000000040 0000003F",
         "1 2 3 4 1.5 2 0.5"},
        // fight types: 5 has own flags, 12 flags and values, 2 a last number
        {"PVPFightInfo",
         "00000000 00000000 00000000 00000000 00000000 01000000 01 05000000 00000000 02000000 03000000 01000000 41 04000000 "
         "00000000"
         " 05000000 01000000 09000000 0A000000 0B000000 0C000000 0D000000 0E000000 0F000000 00000000",
         R"([] [] [] [] [] 1 1 5 [] 2 3 "A" 4 "" 5 [9] {10 11 12 13 14 15} [])"},
        {"PVPFightInfo",
         "00000000 00000000 00000000 00000000 00000000 01000000 00 0C000000 00000000 00000000 00000000 00000000 00000000 00000000"
         " 00000000 00000000 01000000 07000000 08000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000",
         R"([] [] [] [] [] 1 0 12 [] 0 0 "" 0 "" 0 [] [7 8] {0 0 0 0 0 0} [])"},
        {"PVPFightInfo",
         "00000000 00000000 00000000 00000000 00000000 01000000 00 02000000 00000000 00000000 00000000 00000000 00000000 00000000"
         " 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 06000000",
         R"([] [] [] [] [] 1 0 2 [] 0 0 "" 0 "" 0 {0 0 0 0 0 0} [] 6)"},
        // a system text in the guild's channel still ends in the job
        {"STRUCT_NS_ROLE_CHAT_BROADCAST",
         "01000000 02000000 6869 07000000 00000000 08000000 09000000 01000000 01000000 78 02000000",
         R"(1 "hi" 7 "" 8 9 ["x"] 2)"},
        // a swept gate names no team, but has the statistics
        {"STRUCT_NCS_PVE_RESULT_REQUEST",
         "0100 02 03 00 01 00000000 00000000 00000000 00000000 00000000 00000000 00000000 FF000000 00000000 00000000 00000000 "
         "00000000"
         " 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 04000000",
         R"(1 2 3 0 1 "" 0 {{[] [] [] [] [] {255 0 0}} 0 0 0 0 0 0 0 0 0 {0 0 0} 4})"},
        // the team is there when the start was refused
        {"STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE", "02000000 01000000 05000000 06000000 07", "2 [5 {6 7}]"},
        {"STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA", "01000000 02000000 03000000 01000000 05000000 01 FFFFFFFF 01",
         "1 2 3 [5 1] -1 1"},
        // two fields share a place; the state 2 has the second one
        {"STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE", "01 00 07000000 02000000 09000000 00 03000000 00 00 00",
         "1 0 7 2 9 0 3 0 0 0"},
        {"STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE", "00000000 03000000 04000000", "0 3 4"},
    };
    for (const auto& c : cases) {
        const catalogue::Record& record = named(c.record);
        // The body is a named string, so it outlives the buffer that views it and can be compared
        // again at the end.
        const std::string body = bytes(c.hex);
        // The checks stand inside the callback, where the record that make() hands over is at
        // hand.
        record.make([&](const wire::Field& fresh) {
            csv::Buffer b = csv::Buffer::view(body);
            // These expectations don't stop the test, so a record that fails here still shows its
            // printed values, and the later cases still run.
            EXPECT_TRUE(wire::read(fresh, b, wire::newest)) << c.record;
            // Nothing may be left over. This is checked apart from the result of reading, since a
            // reader that misses a field at the end could succeed all the same.
            EXPECT_EQ(b.pos, b.end) << c.record;
            // This catches what writing back can't: if reader and writer both took
            // FEFFFFFFFFFFFFFF for two numbers of four bytes, the same bytes would come out again,
            // but the print would show two numbers instead of -2.
            EXPECT_EQ(wire::print(fresh), c.values) << c.record;
            // The way back must give the same bytes, including the parts that are there only under
            // a condition.
            EXPECT_EQ(written(fresh), body) << c.record;
        });
    }
}

// Nothing is read here: what is written comes from the initial values of the members alone. A
// default that gets lost or changed shows up as different bytes.
TEST(Bytes, OfAFreshRecordHoldItsStartingValues) {
    const struct {
        // Most numbers start at 0, so the others are the point of a row: FFFFFFFF is -1, 64000000
        // is 100, and the closing 03000000 of HoleDBBlob is the 3 that its old versions keep.
        const char *record, *hex;
    } cases[] = {
        {"SPetSkill", "00000000 00000000 00000000 01"},
        {"HoleDBBlob", "00000000 00000000 00000000 00000000 00000000 00000000 03000000"},
        {"STRUCT_NS_ROLE_DISCOVER_TREASURE", "00000000 00000000 FFFFFFFF FFFFFFFF"},
        {"STRUCT_NS_ACTIVITY_GET_BAOXIANGDAZHE_INFO", "00 00000000 00000000 64000000"},
        {"STRUCT_NCS_ROLE_EQUIPSOUL_OPENTIPS", "FFFFFFFF FFFFFFFF 00 00 00 00"},
        {"RoleZhanQiInfo", "00000000 01"},
    };
    for (const auto& c : cases) {
        named(c.record).make([&](const wire::Field& fresh) { EXPECT_EQ(written(fresh), bytes(c.hex)) << c.record; });
    }
}

// The table above can't tell which of two members took a value, as the printed number looks the
// same. Here the members themselves are compared: 7 and 9 must land in the two "close" fields, and
// the "open" ones stay 0.
TEST(Bytes, FieldsThatShareAPlaceAreToldApart) {
    // Differs from the body in the table only in its second byte, which is 1 here and 0 there.
    const std::string body = bytes("01 01 07000000 02000000 09000000 00 03000000 00 00 00");
    STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE hub;
    csv::Buffer b = csv::Buffer::view(body);
    // Stops at a failure, because the members say nothing about a body that wasn't read.
    ASSERT_TRUE(hub.read(b));
    EXPECT_EQ(std::pair(hub.scoreCloseSeconds, hub.scoreOpenSeconds), std::pair(7, 0));
    EXPECT_EQ(std::pair(hub.finalCloseSeconds, hub.finalOpenSeconds), std::pair(9, 0));
}

// The second map may be missing from the end of the body, and reading must succeed with and
// without it.
TEST(Bytes, PrizesOfRanksCanBeLeftOut) {
    // Each part is a map with one entry whose value has a count of 0: key 7 for the cities, key 10
    // for the ranks.
    const std::string cities = bytes("01000000 07000000 00000000"), ranks = bytes("01000000 0A000000 00000000");
    // The first round has 12 bytes and expects no ranks, the second has 24 and expects one. The
    // strings live in the loop's list, so each body lasts as long as its round.
    for (const auto& [body, count] : {std::pair{cities, 0u}, {cities + ranks, 1u}}) {
        // A new record for each round, so that no entry of the first can be counted in the second.
        STRUCT_NS_ROLE_FIGHT_PVE_PUSH_PREVIEW_REWARD prizes;
        csv::Buffer b = csv::Buffer::view(body);
        ASSERT_TRUE(prizes.read(b));
        EXPECT_EQ(std::pair(prizes.cities.size(), prizes.ranks.size()), std::pair(size_t(1), size_t(count)));
    }
}

// The same 28 bytes are read as two versions. Version 67 takes the seventh number, 6. Version 66
// stops after the sixth, so secretCount keeps its starting value.
TEST(Bytes, OldHolesOfBooksLackTheirLastNumber) {
    const std::string body = bytes("01000000 02000000 03000000 00000000 04000000 05000000 06000000");
    // The expected 3 is the default of a fresh record, not the third number of the body, which
    // happens to be equal.
    for (const auto& [version, secretCount] : {std::pair{66, 3}, {67, 6}}) {
        HoleDBBlob holes;
        csv::Buffer b = csv::Buffer::view(body);
        // Succeeds for version 66 too, although four bytes remain, so the position isn't compared
        // here.
        EXPECT_TRUE(holes.read(b, version));
        EXPECT_EQ(holes.secretCount, secretCount);
    }
}
