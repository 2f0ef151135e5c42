// Settings by name, from ConfigIntTableData, and the texts of the server's error codes.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class CMakeConfigInt {
public:
    // Without the default a missing setting is -1, or an empty text. A setting of -1 counts as missing, too.
    static int GetValueToInt(std::string_view name, int missing = -1);
    static float GetValueToFloat(std::string_view name, float missing = -1);
    static std::string GetValueToString(std::string_view name, std::string_view missing = "");
    static std::vector<int> GetValueToInts(std::string_view name);    // between commas
};

class ErrorCode {
public:
    static std::string getDesById(int code);    // "" without a text
    static int getIdByType(std::string_view type, int missing);
};
