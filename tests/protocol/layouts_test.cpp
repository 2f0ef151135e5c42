// Bytes worked out by hand against what the records make of them: a mistake that reader and writer share shows here.
#include "protocol/Catalogue.h"
#include "protocol/bookhole.h"
#include "protocol/campaign.h"
#include "protocol/chat.h"
#include "protocol/cityfight.h"
#include "protocol/fight.h"
#include "protocol/finalladder.h"
#include "protocol/pvestats.h"
#include "protocol/secretpath.h"
#include "protocol/tournament.h"

#include <gtest/gtest.h>

namespace {

// Each byte is two hex digits; spaces between bytes are skipped.
std::string bytes(std::string_view hex) {
    std::string out;
    for (size_t i = 0; i < hex.size(); ++i) {
        // The index moves once here and once in the loop, which makes the two steps of a pair; a
        // space takes the loop's step alone.
        if (hex[i] != ' ') out += char(std::stoi(std::string(hex.substr(i++, 2)), nullptr, 16));
    }
    return out;
}

// One row of the table: the record's type, its body in hex, and the values as they are printed,
// without the record's name.
struct Layout {
    const wire::Type* type;
    const char* hex;
    const char* values;
};

// Names a record by its C++ type, so a misspelt one fails to compile instead of failing a search
// at run time.
template<class R> constexpr const wire::Type* of = &wire::TypeOf<R>::type;

}        // namespace

// Each body is printed twice, whole and without its last byte. In the first row 07000000 09000000
// 64 00 gives 7, 9, 100 and 0; without the final 00 the record must count as unreadable.
TEST(Layouts, AreThoseOfTheServer) {
    // A row fits only if its body can't end one byte sooner. Fractions are raw IEEE numbers, low
    // byte first: 0000000000000440 is the double 2.5 and 00002041 the float 10.
    const Layout layouts[] = {
        // a blow that is paid back; without pets
        {of<PvpTimeline>, "01 02 07000000 09000000 64 00", "1 2 7 9 100 0"},
        {of<PvpTimeline>, "80 00 09000000 00 01 0500 0600 01000000 0700 01 08000000 00000000", "128 0 9 0 1 5 6 [{7 1 8}] []"},
        // fight types: 5 has own flags, 12 flags and values, 2 a last number
        {of<PVPFightInfo>,
         "00000000 00000000 00000000 00000000 00000000 01000000 02 05000000 00000000 02000000 03000000 01000000 41 04000000 00000000"
         " 05000000 01000000 09000000 0A000000 0B000000 0C000000 0D000000 0E000000 0F000000 00000000",
         R"([] [] [] [] [] 1 1 5 [] 2 3 "A" 4 "" 5 [9] {10 11 12 13 14 15} [])"},
        {of<PVPFightInfo>,
         "00000000 00000000 00000000 00000000 00000000 01000000 00 0C000000 00000000 00000000 00000000 00000000 00000000 00000000"
         " 00000000 00000000 01000000 07000000 08000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000",
         R"([] [] [] [] [] 1 0 12 [] 0 0 "" 0 "" 0 [] [7 8] {0 0 0 0 0 0} [])"},
        {of<PVPFightInfo>,
         "00000000 00000000 00000000 00000000 00000000 01000000 00 02000000 00000000 00000000 00000000 00000000 00000000 00000000"
         " 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 06000000",
         R"([] [] [] [] [] 1 0 2 [] 0 0 "" 0 "" 0 {0 0 0 0 0 0} [] 6)"},
        // a system text in the guild's channel still ends in the job
        {of<STRUCT_NS_ROLE_CHAT_BROADCAST>,
         "01000000 02000000 6869 07000000 00000000 08000000 09000000 01000000 01000000 78 02000000", R"(1 "hi" 7 "" 8 9 ["x"] 2)"},
        // a swept gate names no team, but has the statistics
        {of<STRUCT_NCS_PVE_RESULT_REQUEST>,
         "0100 02 03 00 01 00000000 00000000 00000000 00000000 00000000 00000000 00000000 FF000000 00000000 00000000 00000000 00000000"
         " 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 00000000 04000000",
         R"(1 2 3 0 1 "" 0 {{[] [] [] [] [] {255 0 0}} 0 0 0 0 0 0 0 0 0 {0 0 0} 4})"},
        {of<PveTowerAttackItem>, "01000000 02000000 03000000 04000000 000000000000F83F 0000000000000440 00002041", "1 2 3 4 1.5 2.5 10"},
        // the team is there when the start was refused
        {of<STRUCT_NCS_ROLE_NEW_PVE_START_RESPONSE>, "02000000 01000000 05000000 06000000 07", "2 [5 {6 7}]"},
        {of<STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA>, "01000000 02000000 03000000 01000000 05000000 02 FFFFFFFF 01", "1 2 3 [5 1] -1 1"},
        // two fields share a place; the state 2 has the second one
        {of<STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE>, "01 00 07000000 02000000 09000000 00 03000000 00 00 00",
         "1 0 7 2 9 0 3 0 0 0"},
        {of<STRUCT_NCS_ROLE_LEITAI_HISTORY_RESPONSE>, "00000000 03000000 04000000", "0 3 4"},
    };
    for (const Layout& l : layouts) {
        const std::string body = bytes(l.hex);
        // The print starts with the catalogue's name for the type, so it is looked up here rather
        // than repeated in each row.
        const std::string name = catalogue::record(l.type)->name;
        EXPECT_EQ(catalogue::print(l.type, csv::Buffer::view(body)), name + ' ' + l.values);
        // The shorter view is taken from the same string. A reader that overlooked the missing
        // byte would print values instead of "unreadable".
        EXPECT_EQ(catalogue::print(l.type, csv::Buffer::view(std::string_view(body).substr(0, body.size() - 1))), name + " unreadable");
    }
}

// Where two members share a place in the body, the printed line shows the number but not its
// owner, so the members are read directly.
TEST(Layouts, FieldsThatShareAPlaceAreToldApart) {
    const std::string body = bytes("01 01 07000000 02000000 09000000 00 03000000 00 00 00");
    STRUCT_NCS_ROLE_PVP_CROSS_SERVER_SUMMARY_RESPONSE hub;
    csv::Buffer b = csv::Buffer::view(body);
    // Must hold before the comparisons, or they would look at starting values.
    ASSERT_TRUE(hub.read(b));
    // Comparing pairs checks both at once: 7 went to the first member, and the other kept its 0.
    EXPECT_EQ(std::pair(hub.scoreCloseSeconds, hub.scoreOpenSeconds), std::pair(7, 0));
    EXPECT_EQ(std::pair(hub.finalCloseSeconds, hub.finalOpenSeconds), std::pair(9, 0));
}

// Version 66 knows six numbers and version 67 seven, so the closing 6 reaches secretCount only in
// the newer one; the older keeps the default 3.
TEST(Layouts, OldHolesOfBooksLackTheirLastNumber) {
    const std::string body = bytes("01000000 02000000 03000000 00000000 04000000 05000000 06000000");
    for (const auto& [version, secretCount] : {std::pair{66, 3}, {67, 6}}) {
        // Made anew for each version, since a 6 left from another round would hide a number that
        // wasn't read.
        HoleDBBlob holes;
        csv::Buffer b = csv::Buffer::view(body);
        EXPECT_TRUE(holes.read(b, version));
        EXPECT_EQ(holes.secretCount, secretCount);
    }
}
