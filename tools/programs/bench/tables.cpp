// How long start-up takes to load all tables at their real size, against deciphering the same files.
#include <filesystem>
#include <fstream>
#include <numeric>

#include "Classes/public/StaticData/TableLoader.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "base/Format.h"
#include "base/Table.h"
#include "tools/programs/bench/Bench.h"

namespace {

std::string join(const std::vector<std::string>& cells) {
    std::string row;
    for (const std::string& cell : cells) row += cell + ',';
    row.back() = '\n';
    return row;
}

bool canRead(const TableInfo& table, const std::vector<std::string>& row) {
    const std::string text = join(row) + "\n";    // a last empty cell counts only before another row
    csv::Cells cells(text);
    csv::Columns columns(cells);
    void* record = table.make();
    table.columns(record, columns);
    table.remove(record);
    return !columns.tooShort();
}

// A row that the table takes: numbers, texts, and two records in each list of records. What comes after its id.
std::string sampleRow(const TableInfo& table) {
    const std::string plenty = "\"1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16\"";    // enough for any record
    std::vector<std::string> cells(size_t(table.columnCount()), plenty);
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i] = i % 5 == 1 ? "Guan Yu the " + std::to_string(i) : std::to_string(i * i * 131);
        for (std::string record = "5"; !canRead(table, cells);) {
            record += ",50010";
            cells[i] = '"' + record + '\n' + record + '"';
        }
    }
    cells[0].clear();
    return join(cells);
}

// A few large tables and many small ones.
std::vector<std::string> writeTables(const std::string& folder, double bytes) {
    std::filesystem::create_directories(folder + "StaticData");
    std::vector<std::string> paths;
    for (const TableInfo* table : TableInfo::all()) {
        if (std::ranges::find(startUpTables, std::string_view(table->name)) == startUpTables.end()) continue;
        const double size = bytes / 6.3 / double(paths.size() * 37 % 318 + 1);    // 1 + 1/2 + ... + 1/318 is 6.3
        const std::string row = sampleRow(*table);
        std::string text = "names\nnotes\nlinks\n";
        for (int id = 1; double(text.size()) < size; ++id) text += std::to_string(id) + row;
        paths.push_back(format("StaticData/%s.csv", table->name));
        std::ofstream(folder + paths.back(), std::ios::binary) << encipher(text);
    }
    return paths;
}

// On one thread, and table by table in turns: threads side by side slow each other down, and the machine's load changes.
double loadAgainstDecipher() {
    const std::vector<std::string> paths = writeTables(files::writablePath(), 30e6);
    files::setSearchPaths({files::writablePath()});
    std::vector<double> decipher(paths.size(), 1e9), load = decipher;
    for (int round = 0; round < 7; ++round) {
        for (size_t i = 0; i < paths.size(); ++i) {
            const std::string table = std::filesystem::path(paths[i]).stem();
            decipher[i] = std::min(decipher[i], milliseconds(1, [&] { getFileDataCrypto(paths[i]); }));
            load[i] = std::min(load[i], milliseconds(1, [&] { csv::readTable(table); }));
            if (TableInfo::find(table)->rows.empty()) throw std::runtime_error(table + " has no rows");
        }
        for (TableInfo* table : TableInfo::all()) table->clear();
    }
    return std::reduce(load.begin(), load.end()) / std::reduce(decipher.begin(), decipher.end());
}

const Bench bench{"all tables (30 MB) loaded, against deciphering them", 1.3, loadAgainstDecipher, "times"};

}    // namespace
