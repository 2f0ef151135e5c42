/*
 * Checks how tables and XML files are read from disk: which rows survive a fault, what is logged,
 * and when a file is read again. The fixture puts a folder of its own into the search paths, write
 * fills it, and load writes an enciphered table, clears the old rows, reads it and gives back the
 * log. Tables are global, so they have to be cleared between tests; one that has rows is not read
 * again.
 */
#include "Classes/public/StaticData/TableLoader.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "base/Table.h"
#include "base/XmlReader.h"
#include "tests/Quiet.h"

#include <gtest/gtest.h>
#include <tinyxml2.h>

#include <filesystem>
#include <fstream>

namespace {

struct NumberedTableData : Row<NumberedTableData> {
    int id{}, price{};
    std::string text;
    void columns(csv::Columns& c) { c(1, id)(2, price)(3, text); }
};

// Has no id column; its rows get their keys by number, as TableKey::RowNumber below asks.
struct OrderedTableData : Row<OrderedTableData> {
    int price{};
    std::string text;
    void columns(csv::Columns& c) { c(1, price)(2, text); }
};

// Files of a test, ahead of the package's own; the tables are empty before and after.
struct Tables : testing::Test {
    // `folder` is set by its initializer before this body runs, although it is declared further
    // down.
    Tables() { files::setSearchPaths({folder}); }
    ~Tables() override {
        for (TableInfo* table : TableInfo::all()) table->clear();
        std::filesystem::remove_all(folder);
        files::setSearchPaths({});
    }

    void write(const std::string& name, std::string_view bytes) {
        std::filesystem::create_directories(std::filesystem::path(folder + name).parent_path());
        // Binary, so that line ends and enciphered bytes reach the disk unchanged. The stream
        // closes at the end of the statement, before anyone reads the file.
        std::ofstream(folder + name, std::ios::binary) << bytes;
    }

    // What is logged while a table of this text is read.
    std::vector<std::string> load(const std::string& table, std::string_view rows) {
        // Three records come before the data, the third with a line feed inside its quotes. Rows
        // are counted by record, not by line, so the first row of a case is reported as 4 and the
        // second as 5.
        write("StaticData/" + table + ".csv", encipher("field names\nnotes\n\"links,\n\"\n" + std::string(rows)));
        // Without this the rows of the case before would stay and readTable would do nothing.
        TableInfo::find(table)->clear();
        Quiet log;
        csv::readTable(table);
        return log.lines;
    }

    const std::string folder = files::writablePath() + "updates/";
};

// Some tables have a row 0, which is only a warning.
std::vector<std::string> startUpErrors() {
    Quiet log;
    loadStaticData();
    std::erase_if(log.lines, [](const std::string& line) { return line.starts_with("Warning"); });
    return log.lines;
}

// Such an error is logged twice, as itself and as a failed assert.
std::vector<std::string> failed(const std::string& line) { return {line, "Assert failed: " + line}; }
std::vector<std::string> readError(const std::string& row) {
    return failed("Error: NumberedTableData(" + row + ") read error!\n");
}

}    // namespace

TABLE(NumberedTableData)
TABLE(OrderedTableData, TableKey::RowNumber)

TEST_F(Tables, ReportFaultyRowsAndKeepTheOthers) {
    // A quote that is not closed swallows the rest of the file: row 8 is kept, 9 is lost inside
    // its text. A short or empty row is reported and left out, and the rows after it are still
    // read. Of two rows with the same id the first stays, which its price of 1 proves.
    const struct {
        std::string rows;
        std::vector<std::string> lines;
        std::vector<int> keys;
    } cases[] = {
        {"", {}, {}},
        {"7,1,a\r\n9,1,b", {}, {7, 9}},
        {"9,1,\"a\nb\",more,cells\n7,1,c\n", {}, {7, 9}},
        {"\"00000000000000000007\r\",1,a\n", {}, {7}},
        {"7,1,a\n8,1\n9,1,b\n", readError("5"), {7, 9}},
        {"7,1,a\n\n9,1,b\n", readError("5"), {7, 9}},
        {"7,1,\n", {}, {7}},
        {"7,1,", readError("4"), {}},    // a last comma without a line feed opens no cell
        {"0,1,a\n1,1,b\n", {}, {0, 1}},
        {"-1,1,a\n,1,b\n", {"Warning: NumberedTableData(4): id <= 0.\n", "Warning: NumberedTableData(5): id <= 0.\n"}, {-1, 0}},
        {"7,1,a\n7,2,b\n", {"Error: NumberedTableData(5): duplicate id.\n"}, {7}},
        {"7,1,a\n8,1,\"b\n9,1,c\n", failed("Error: NumberedTableData(5): a quote is not closed.\n"), {7, 8}},
        {"7,1,\"" + std::string(1 << 20, '\n') + "\"\n8,1,a\n", {}, {7, 8}},
    };
    for (const auto& [rows, lines, keys] : cases) {
        EXPECT_EQ(load("NumberedTableData", rows), lines) << rows.substr(0, 50);
        std::vector<int> got;
        // Every good row has price 1, so a row under a wrong key or with a wrong price turns into
        // -99 and fails the comparison. The keys come in ascending order, not in that of the file.
        for (auto [key, row] : NumberedTableData::dataMap) got.push_back(row->id == key && row->price == 1 ? key : -99);
        EXPECT_EQ(got, keys) << rows.substr(0, 50);
    }
}

TEST_F(Tables, WithoutIdsNumberTheRowsThatCouldBeRead) {
    // Two lines are the report of the one short row. It uses up no number: a, c and d become 1, 2
    // and 3, and two rows with 5 in front are no duplicates.
    EXPECT_EQ(load("OrderedTableData", "0,a\nshort\n5,c\n5,d\n").size(), 2u);
    ASSERT_EQ(OrderedTableData::dataMap.size(), 3u);
    EXPECT_EQ(OrderedTableData::getById(2)->text, "c");
    EXPECT_EQ(OrderedTableData::getById(3)->text, "d");
}

TEST_F(Tables, StayEmptyWithoutAReadableFileAndAreReadAgain) {
    const std::string good = encipher("1\n2\n3\n7,1,a\n");
    // A few bytes of noise read as a text under one key in 256, and every build has another key. This much noise never does.
    std::string rows;
    for (int id = 1; id <= 1000; ++id) rows += std::to_string(id) + ",1,a\n";
    std::string otherKey = encipher(rows);
    for (char& c : otherKey) c = char(c + 1);
    // The enciphered picture is given its length of 16, because it contains zero bytes and would
    // otherwise end at the first of them, after 8.
    const std::string unreadable[] = {"",
                                      good.substr(1),
                                      otherKey,
                                      "\x89PNG\r\n\x1a\n0123",
                                      encipher(std::string("\x89PNG\r\n\x1a\n\0\0\0\x0dIHDR", 16)),
                                      encipher(""),
                                      good.substr(0, 8)};
    const std::string file = "StaticData/NumberedTableData.csv";
    for (const std::string& bytes : unreadable) {
        write(file, bytes);
        Quiet log;
        // The table is still empty after each failure, so it is tried again and reports again.
        csv::readTable("NumberedTableData");
        EXPECT_EQ(log.lines, failed("getFileData Error: " + file));
        EXPECT_TRUE(NumberedTableData::dataMap.empty());
    }
    write(file, good);
    csv::readTable("NumberedTableData");
    // From here on the file is broken, but the rows already read must stay as they are.
    write(file, unreadable[1]);
    csv::readTable("NumberedTableData");    // has its rows, and reads nothing
    EXPECT_EQ(NumberedTableData::getById(7)->text, "a");
}

TEST_F(Tables, AreReportedInTheOrderOfStartUp) {
    std::vector<std::string> expected;
    // PveSkillStarTableData is listed twice because start-up asks for it twice, and a table that
    // failed is still empty the second time. Five failed reads give ten lines.
    for (const char* name : {"GemTableData", "HeroTableData", "PveSkillStarTableData", "PveSkillStarTableData", "VipTableData"}) {
        const std::string file = std::string("StaticData/") + name + ".csv";
        write(file, "broken");
        for (const std::string& line : failed("getFileData Error: " + file)) expected.push_back(line);
    }
    EXPECT_EQ(startUpErrors(), expected);
}

// Nothing is written to the test's folder here, so the package's own files are the ones read.
TEST_F(Tables, OfThePackageHaveNoFault) { EXPECT_EQ(startUpErrors(), std::vector<std::string>()); }

TEST_F(Tables, LieBesideXmlFilesThatKeepTheirBlanks) {
    write("config.xml", encipher("<a> x &amp;\n</a>"));
    XmlReader reader("config.xml");
    ASSERT_TRUE(reader.getRootElement());
    // The leading blank and the line feed at the end survive, and the entity is decoded.
    EXPECT_STREQ(reader.getRootElement()->GetText(), " x &\n");
    // The number is that of the lines logged: a missing file brings two more than a torn one, and
    // both end with the same assert.
    const std::pair<std::string, size_t> broken[] = {{"missing.xml", 4}, {"torn.xml", 2}};
    write("torn.xml", encipher("<a"));
    for (const auto& [name, lines] : broken) {
        Quiet log;
        EXPECT_FALSE(XmlReader(name).getRootElement());
        EXPECT_EQ(log.lines.size(), lines);
        EXPECT_EQ(log.lines.back(), "Assert failed: Xml Parse Error: " + name);
    }
}
