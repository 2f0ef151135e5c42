/*
 * Tries the two ways data comes in: tables as quoted text and records as bytes. For a table, Cells
 * cuts the text, Columns hands the cells to a row's fields by number, and an index finds rows by
 * key. For a record, a single walk lists the fields and serves reading, writing, printing and
 * scanning, so their order there is the format itself. Broken input has to be refused without harm
 * to what lies beyond it.
 */
#include "base/Table.h"
#include "base/Walk.h"
#include "tests/Quiet.h"

#include <gtest/gtest.h>

#include <map>

namespace {

struct Pair {
    int a{}, b{};
    void columns(csv::Columns& c) { c(1, a)(2, b); }
};

struct SampleTableData : Row<SampleTableData> {
    int id{};
    std::string text;
    std::vector<Pair> pairs;
    std::vector<int> numbers;
    std::array<std::vector<int>, 2> runs;
    // Numbers count from 1. Column 3 is left out and so passed over, while runs takes one column
    // for each element of the array, 6 and 7.
    void columns(csv::Columns& c) { c(1, id)(2, text)(4, pairs)(5, numbers)(6, runs); }
};

struct Gift {
    uint8_t kind{};
    int32_t count = -1;
    // Five bytes are one for kind and four for count, the same fields that walk passes on.
    RECORD FIXED(5)
};
struct Reply {
    int32_t result{};
    std::string name;
    std::vector<Gift> gifts;
    std::map<uint16_t, std::string> names;
    bool more{};
    RECORD
};
struct EventReply {
    std::vector<Gift> gifts;
    int32_t after{};
    RECORD EVENT
};

void Gift::walk(wire::Walk& w) { w(kind, count); }
void Reply::walk(wire::Walk& w) {
    w(result);
    // result has to be walked first, because its value decides whether the next three fields are
    // there at all. With any result but 0 they are neither written nor expected.
    if (result == 0) w(name, gifts, names);
    w.since(66, more);
}
void EventReply::walk(wire::Walk& w) { w(gifts, after); }

csv::Buffer body(std::string_view bytes) { return csv::Buffer::view(bytes); }

}    // namespace

TABLE(SampleTableData)

TEST(Cells, FollowQuotesAndRows) {
    // A bar marks a cell that ended its row. Commas and line ends inside quotes belong to the
    // cell, a doubled quote there stands for one, and text behind the closing quote is appended.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {"a,b\nc,", {"a", "b|", "c|"}},           {"a,b\nc,\n", {"a", "b|", "c", "|"}},
        {"\"a,b\"\r\nc", {"a,b|", "c|"}},         {"\"ab\"\"c\",x\"y\r\n", {"ab\"c", "x\"y|"}},
        {"\"a,\nb\"cd,\"\"\n", {"a,\nbcd", "|"}}, {"\n\"open,1\n2", {"|", "open,1\n2|"}},
    };
    for (const auto& [text, expected] : cases) {
        csv::Cells cells(text);
        std::vector<std::string> got;
        for (std::string_view cell; cells.next(cell);) got.push_back(std::string(cell) + (cells.rowEnded() ? "|" : ""));
        EXPECT_EQ(got, expected) << text;
    }
    // Numbers end at the first character that doesn't fit, and those out of range stop at the
    // nearest limit.
    EXPECT_EQ(csv::toInt(" 12abc"), 12);
    EXPECT_EQ(csv::toInt("99999999999"), 2147483647);
    EXPECT_EQ(csv::toInt64("-9223372036854775809"), INT64_MIN);
    EXPECT_EQ(csv::toFloat("1.5x"), 1.5f);
}

TEST(Columns, ReadNestedTablesAndReportShortRows) {
    // In the first row the cell "1,2\n3,4" is a table of its own and gives the pairs {1, 2} and
    // {3, 4}. In "5\n6,x" each line gives one number, and x is left over. The second row has a
    // pair with only one column.
    csv::Cells cells("7,text,skipped,\"1,2\n3,4\",\"5\n6,x\",1,\"2\n3\"\n8,short,,\"1\",2,,\n9,too short\n");
    SampleTableData row, bad, shorter;
    csv::Columns first(cells), second(cells), third(cells);
    row.columns(first);
    EXPECT_FALSE(first.tooShort());
    ASSERT_EQ(row.pairs.size(), 2u);
    EXPECT_EQ(row.pairs[1].b, 4);
    EXPECT_EQ(row.numbers, (std::vector{5, 6}));
    EXPECT_EQ(row.runs[0], (std::vector{1}));
    EXPECT_EQ(row.runs[1], (std::vector{2, 3}));
    bad.columns(second);
    EXPECT_TRUE(second.tooShort());    // an element too short spoils its row
    cells.skipRow();
    shorter.columns(third);
    EXPECT_TRUE(third.tooShort());
    EXPECT_TRUE(cells.atEnd());
}

TEST(Rows, AreFoundByKeyAndByColumn) {
    SampleTableData rows[4];
    const int order[] = {30, 10, 20, 40};
    for (int i = 0; i < 4; ++i) {
        rows[i].id = order[i];
        EXPECT_TRUE(SampleTableData::dataMap.index.insert(order[i], &rows[i]));
    }
    // A key that is taken is refused, so 20 still leads to rows[2].
    EXPECT_FALSE(SampleTableData::dataMap.index.insert(20, &rows[0]));
    std::vector<int> keys;
    // A key that disagrees with its row becomes -1 and spoils the comparison.
    for (auto [key, row] : SampleTableData::dataMap) keys.push_back(key == row->id ? key : -1);
    EXPECT_EQ(keys, (std::vector{10, 20, 30, 40}));
    EXPECT_EQ(SampleTableData::getById(30), &rows[0]);
    EXPECT_EQ(SampleTableData::getById(31), nullptr);
    EXPECT_EQ(firstAtLeast(&SampleTableData::id, 20)->id, 20);
    EXPECT_EQ(firstAbove(&SampleTableData::id, 20)->id, 30);
    EXPECT_EQ(lastAtMost(&SampleTableData::id, 39)->id, 30);
    // Sums run in key order: 10, 30, 60, 100. The row found is the first whose sum is above the
    // limit, so 30 gives the row with id 30, where the sum is 60, and 100 gives none.
    EXPECT_EQ(runningSum(&SampleTableData::id, 30)->id, 30);
    EXPECT_EQ(runningSum(&SampleTableData::id, 100), nullptr);
    // The index outlives this test, but the rows are on its stack; left in, their pointers would
    // dangle.
    SampleTableData::dataMap.index.clear();
}

TEST(Buffer, NeverTouchesABytePastItsWindow) {
    Quiet log;
    csv::Buffer b(6);
    csv::Writer::WriteBinBase<int>(b, -2);
    EXPECT_EQ(std::string(b.base, b.base + 4), "\xFE\xFF\xFF\xFF");
    EXPECT_EQ(b.end, 0);
    // Four of the six bytes are used, so another int would need eight. The write is refused and
    // logged.
    csv::Writer::WriteBinBase<int>(b, 1);
    EXPECT_TRUE(b.overflowed);
    ASSERT_FALSE(log.lines.empty());
    EXPECT_EQ(log.lines[0], "advance assert pos(8) > cap(6), num=4");
    b.pos = 4;
    b.end = 4;
    // The copy reaches only to the end set above, which is why the log below tells cap=4 and not
    // 6.
    csv::Buffer copy(b);
    EXPECT_EQ(csv::Reader::ReadBinBase<uint8_t>(copy), 0);
    std::string text = "kept?";
    copy.pos = 0;
    // A negative length empties the text and leaves the position where it was.
    csv::Reader::ReadBinString(copy, -1, text);
    EXPECT_EQ(text, "");
    EXPECT_EQ(copy.pos, 0);
    copy[4] = 1;
    EXPECT_EQ(log.lines.back(), "Assert failed: out of range index=4, pos=0, cap=4");

    csv::Buffer table(2, csv::Buffer::Growing);
    csv::Writer::WriteString(table, "a\"b", 3);
    EXPECT_EQ(std::string(table.base, table.base + table.pos), "\"a\"\"b\",");
}

TEST(Records, ReadOnlyWhatIsWholeAndKeepTheFirstOfEqualKeys) {
    Quiet log;
    Reply sent;
    sent.name = "Zhao Yun";
    sent.gifts = {{1, 2}, {3, 4}};
    sent.names = {{7, "seven"}, {8, "eight"}};
    sent.more = true;
    csv::Buffer b(6144);
    sent.write(b);
    EXPECT_EQ(b.end, b.pos);
    const std::string bytes(b.base, b.base + b.end);
    // In turn: result, name (4 for its length + 8), gifts (4 for their count + 2 * 5), the count
    // of names, two names (2 for the key + 4 + 5 each) and the bool.
    EXPECT_EQ(bytes.size(), 4u + 12 + 14 + 4 + 11 + 11 + 1);
    Reply got;
    const std::string longer = bytes + "more bytes";
    csv::Buffer whole = body(longer);
    EXPECT_TRUE(got.read(whole));
    EXPECT_EQ(wire::print(got), wire::print(sent));
    // Each shorter beginning of the record has to fail, whichever field the cut falls into, and
    // without a line in the log.
    for (size_t length = 0; length < bytes.size(); ++length) {
        Reply cut;
        csv::Buffer shorter = body(std::string_view(bytes).substr(0, length));
        EXPECT_FALSE(cut.read(shorter)) << length;
        EXPECT_LE(shorter.pos, shorter.end);
    }
    EXPECT_TRUE(log.lines.empty());

    Reply older;
    csv::Buffer again = body(bytes);
    // A reader told 66 leaves out the field marked since(66), though its byte is there.
    EXPECT_TRUE(older.read(again, 66));
    EXPECT_FALSE(older.more);

    // Result, name length and gift count are 0, then come two names, both with key 7. got still
    // holds seven and eight from the read above, so the old entries must go as well.
    const std::string twice("\0\0\0\0\0\0\0\0\0\0\0\0\2\0\0\0\7\0\1\0\0\0a\7\0\1\0\0\0b\2", 31);
    csv::Buffer repeated = body(twice);
    EXPECT_TRUE(got.read(repeated));
    EXPECT_EQ(got.names, (std::map<uint16_t, std::string>{{7, "a"}}));
    EXPECT_TRUE(got.more);    // a bool of 2
}

TEST(Records, ReadBackFromText) {
    Reply sent, got;
    sent.name = "\"Zhao\\Yun\"\nand [others]";
    sent.gifts = {{1, -2}, {255, 4}};
    sent.names = {{7, "seven"}, {65535, ""}};
    std::string text = wire::print(sent) + " next";
    std::string_view rest = text;
    ASSERT_TRUE(wire::scan(rest, wire::field(got)));
    EXPECT_EQ(rest, " next");
    EXPECT_EQ(wire::print(got), wire::print(sent));
    EXPECT_EQ(got.name, sent.name);

    std::map<uint16_t, std::vector<float>> lists = {{1, {0.1f, -3e30f}}, {2, {}}}, again;
    text = wire::print(wire::field(lists));
    EXPECT_EQ(text, "[\n  1 [0.1 -3e+30]\n  2 []\n]");
    rest = text;
    EXPECT_TRUE(wire::scan(rest, wire::field(again)));
    EXPECT_EQ(again, lists);

    std::vector<Gift> gifts;
    // Besides broken brackets and missing fields, these hold numbers just outside their types: 256
    // and -1 for a uint8_t, 2147483648 for an int32_t. A failed scan must leave rest where it
    // began.
    for (const std::string_view bad :
         {"", "[", "[{1 2}", "[{1 2]", "[{1}]", "[{256 1}]", "[{-1 1}]", "[{1 2147483648}]", "[x]", "{}"}) {
        rest = bad;
        EXPECT_FALSE(wire::scan(rest, wire::field(gifts))) << bad;
        EXPECT_EQ(rest, bad);
    }
}

TEST(Records, CheckCountsBeforeTheyEmptyAList) {
    // The last four bytes are the gift count, 2147483647 in one and -1 in the other, with no gifts
    // behind it.
    const std::string huge("\0\0\0\0\0\0\0\0\xFF\xFF\xFF\x7F", 12), negative("\0\0\0\0\0\0\0\0\xFF\xFF\xFF\xFF", 12);
    for (const auto& bytes : {huge, negative}) {
        Reply r;
        r.gifts.resize(3);
        csv::Buffer b = body(bytes);
        EXPECT_FALSE(r.read(b));
        EXPECT_EQ(r.gifts.size(), 3u);
    }
    EventReply e;
    e.gifts.resize(3);
    const std::string event("\xFF\xFF\xFF\xFF\5\0\0\0", 8);
    csv::Buffer b = body(event);
    EXPECT_TRUE(e.read(b));    // this family takes a negative count for an empty list
    EXPECT_TRUE(e.gifts.empty());
    EXPECT_EQ(e.after, 5);
}
