/*
 * Looks up settings and error codes by name, through maps that are filled from the rows of the
 * tables. The number getters ask for the text "-1" where a row is missing, so a missing setting
 * and one of -1 take the same path to the caller's default. Both questions about error codes go
 * through errorCodes(), because their table has to be read before it is searched.
 */
#include "Classes/public/CMakeConfigInt.h"

#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/TableCache.h"
#include "base/Buffer.h"

#include <cmath>

static std::string_view setting(std::string_view name, std::string_view missing) {
    static TableCache<std::unordered_map<std::string_view, std::string_view>> values([](auto& map) {
        // The first row of a name wins. Names and values are views, so the texts they point to
        // must outlive the map.
        for (auto [id, row] : ConfigIntTableData::dataMap) map.try_emplace(row->name, row->value);
    });
    const auto found = values->find(name);
    return found == values->end() ? missing : found->second;
}

int CMakeConfigInt::GetValueToInt(std::string_view name, int missing) {
    const int value = csv::toInt(setting(name, "-1"));
    return value == -1 ? missing : value;
}

float CMakeConfigInt::GetValueToFloat(std::string_view name, float missing) {
    const float value = csv::toFloat(setting(name, "-1"));
    // The tolerance makes a value such as -0.995 count as missing, too.
    return std::abs(value + 1) <= 0.01f ? missing : value;
}

std::string CMakeConfigInt::GetValueToString(std::string_view name, std::string_view missing) {
    const std::string_view value = setting(name, missing);
    // A setting that is there but empty gives the default as well.
    return std::string(value.empty() ? missing : value);
}

std::vector<int> CMakeConfigInt::GetValueToInts(std::string_view name) {
    std::vector<int> numbers;
    csv::Cells cells(setting(name, ""));
    for (std::string_view cell; cells.next(cell);) numbers.push_back(csv::toInt(cell));
    return numbers;
}

// Read with the first question: start-up leaves this table out.
static const std::unordered_map<std::string_view, int>& errorCodes() {
    static TableCache<std::unordered_map<std::string_view, int>> codes([](auto& map) {
        csv::readTable("ErrorCodeTableData");
        for (auto [code, row] : ErrorCodeTableData::dataMap)
            if (!map.try_emplace(row->type, code).second)
                return csv::report(format("ErrorCodeTableData :the type %sis same!!!!!", row->type));
    });
    return *codes;
}

std::string ErrorCode::getDesById(int code) {
    // Called only for its effect: getById needs the table to be loaded.
    errorCodes();
    const ErrorCodeTableData* row = ErrorCodeTableData::getById(code);
    return row ? row->text : std::string();
}

int ErrorCode::getIdByType(std::string_view type, int missing) {
    const auto found = errorCodes().find(type);
    return found == errorCodes().end() ? missing : found->second;
}
