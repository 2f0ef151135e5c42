/*
 * Fills the registered tables from their files, at start-up on several threads and later one at a
 * time. Each file is read into its table while its messages gather in a Report, which the calling
 * thread prints afterwards. Threads share only the counter that hands out work, so no table may be
 * given to two of them.
 */
#include "Classes/public/StaticData/TableLoader.h"

#include "base/Buffer.h"
#include "base/DataFile.h"
#include "base/Table.h"

#include <atomic>
#include <charconv>
#include <thread>

namespace {

// Skipped but still counted, so the first row of data is reported as row 4.
constexpr int headerRows = 3;

// What a load has to say. Tables are read side by side, but reported in their order.
struct Report {
    template<class... A> void error(const char* form, const A&... a) { lines.push_back({true, format(form, a...)}); }
    template<class... A> void note(const char* form, const A&... a) { lines.push_back({false, format(form, a...)}); }

    void print() const {
        for (const Line& line : lines) {
            if (line.failed) csv::report(line.text);
            else csv::Log("%s", line.text);
        }
    }

    struct Line {
        bool failed;
        std::string text;
    };
    std::vector<Line> lines;
};

// Gets the key without moving the caller's cursor, as the row must still be read from its first
// cell. A row starting 12,abc takes the quick way; a quoted number, or one that no comma follows,
// goes through Cells.
int firstNumber(std::string_view row) {
    int plain = 0;
    const auto [end, fault] = std::from_chars(row.data(), row.data() + row.size(), plain);
    if (fault == std::errc() && end < row.data() + row.size() && *end == ',') return plain;    // as in nearly every row
    csv::Cells cells(row);    // may hold what the cell shows
    std::string_view cell;
    cells.next(cell);
    return csv::toInt(cell);
}

void readRow(TableInfo& table, csv::Cells& cells, int key, int number, Report& report) {
    void* row = table.make();
    csv::Columns columns(cells);
    table.columns(row, columns);
    // Comes before the checks, so that a rejected row is passed too and the next one starts at its
    // own first cell.
    cells.skipRow();
    if (columns.tooShort()) {
        report.error("Error: %s(%d) read error!\n", table.name, number);
        return table.remove(row);
    }
    // Must be worked out before the insert, which makes the table non-empty. Ids 0, 1, 2 pass
    // silently; with 1, 2, 0 the last is warned about but still stored.
    const bool countsFromZero = key == 0 && table.rows.empty();    // such as levels. Further down the id was forgotten
    if (key <= 0 && !countsFromZero) report.note("Warning: %s(%d): id <= 0.\n", table.name, number);
    // On success the table keeps the row. A refused duplicate is removed below, so the first row
    // with an id wins.
    if (table.rows.insert(key, row)) return;
    report.note("Error: %s(%d): duplicate id.\n", table.name, number);
    table.remove(row);
}

void readRows(TableInfo& table, std::string_view text, Report& report) {
    csv::Cells cells(text);
    for (int number = 1; !cells.atEnd(); ++number) {
        if (number <= headerRows) {
            std::string_view cell;
            cells.next(cell);
            cells.skipRow();
        } else {
            // Only stored rows count: if the second row of data is too short, the third gets key
            // 2.
            const int key = table.byRow ? int(table.rows.size()) + 1 : firstNumber(text.substr(cells.position()));
            readRow(table, cells, key, number, report);
        }
        if (cells.quoteOpen()) report.error("Error: %s(%d): a quote is not closed.\n", table.name, number);
    }
}

Report readFile(TableInfo& table) {
    Report report;
    // Makes a repeated call harmless. A table that stayed empty is tried again and reports again.
    if (!table.rows.empty()) return report;
    const std::string path = format("StaticData/%s.csv", table.name);
    if (const auto text = getFileDataCrypto(path)) readRows(table, *text, report);
    else report.error("getFileData Error: %s", path);
    return report;
}

TableInfo* findTable(const std::string& name) {
    TableInfo* table = TableInfo::find(name);
    // Callers still test the result for null after this.
    csv::Assert(table, "no table %s", name);
    return table;
}

}        // namespace

void csv::readTable(const std::string& name) {
    if (TableInfo* table = findTable(name)) readFile(*table).print();
}

void loadStaticData() {
    struct Load {
        TableInfo* table;
        bool again;        // a table's second call comes after the messages of its first
        Report report;
    };
    // Complete before any thread starts, since growing it would move the entries that threads
    // write to.
    std::vector<Load> loads;
    for (const char* name : startUpTables) {
        TableInfo* table = findTable(name);
        const bool again = std::ranges::any_of(loads, [&](const Load& l) { return l.table == table; });
        if (table) loads.push_back({table, again, {}});
    }
    std::atomic<size_t> next = 0;
    const auto work = [&] {
        // The atomic step gives each index to one thread, so reports need no lock. Repeats are
        // left out, or two threads could fill the same table.
        for (size_t i; (i = next++) < loads.size();)
            if (!loads[i].again) loads[i].report = readFile(*loads[i].table);
    };
    {
        // The calling thread works too: 8 cores give 7 helpers. An unknown count is 0, which
        // becomes 1 and gives none. Leaving the block joins them, so the reports are finished
        // before printing.
        std::vector<std::jthread> helpers(std::max(std::thread::hardware_concurrency(), 1u) - 1);
        for (std::jthread& helper : helpers) helper = std::jthread(work);
        work();
    }
    // A repeat is read only here, once its first load is done and printed.
    for (const Load& load : loads) (load.again ? readFile(*load.table) : load.report).print();
}
