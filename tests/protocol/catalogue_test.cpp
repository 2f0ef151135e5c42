/*
 * Looks up messages by id, prints bodies through the type found there, and then goes through the
 * whole list to check that ids, names and answers fit together.
 */
#include "protocol/Catalogue.h"
#include "protocol/tribute.h"

#include <gtest/gtest.h>

#include <set>

TEST(Catalogue, KnowsWhatTravelsUnderAnId) {
    const catalogue::Message* refresh = catalogue::message(9000001);
    ASSERT_TRUE(refresh);
    EXPECT_EQ(refresh->answer, 9000003u);
    // A message may name its own id as its answer.
    EXPECT_EQ(catalogue::message(9000002)->answer, 9000002u);
    EXPECT_EQ(catalogue::message(9000099), nullptr);
    EXPECT_TRUE(catalogue::sentAs<STRUCT_NCS_CHAOGONG_REFRESH_GONGPIN>(9000001));
    EXPECT_FALSE(catalogue::sentAs<STRUCT_NCS_CHAOGONG_JINGONG>(9000001));

    // The length is given because the text holds zero bytes and would otherwise end after the
    // first byte.
    const std::string body("\1\0\0\0\2\0\0\0\3\0\0\0\4\0\0\0\5\0\0\0\6\0\0\0\xFF\xFF\xFF\xFF", 28);
    EXPECT_EQ(catalogue::print(refresh->read, csv::Buffer::view(body)), "STRUCT_NCS_CHAOGONG_INFO 1 2 3 4 5 6 -1");
    // Three bytes are too few for the first number.
    EXPECT_EQ(catalogue::print(refresh->read, csv::Buffer::view("123")), "STRUCT_NCS_CHAOGONG_INFO unreadable");
    EXPECT_EQ(catalogue::print(nullptr, csv::Buffer::view("123")), "");
}

TEST(Catalogue, HoldsEveryIdAndNameOnceAndEveryAnswer) {
    uint32_t last = 0;
    std::set<std::string> names;
    for (const catalogue::Message* m : catalogue::messages()) {
        // Ids must rise strictly, which rules out duplicates and 0 as well.
        EXPECT_GT(m->id, last) << m->name;
        EXPECT_TRUE(names.insert(m->name).second) << m->name;
        EXPECT_TRUE(catalogue::message(m->answer)) << m->name;
        last = m->id;
    }
}
