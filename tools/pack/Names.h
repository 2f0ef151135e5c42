// Which pictures, skeletons and sounds the game asks for: what tables, layouts and code name.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>

using Values = std::map<std::string, std::string, std::less<>>;

// The rows of all tables, by table and first column; each by field name.
using Tables = std::map<std::string, std::map<std::string, Values>, std::less<>>;
Tables readTables(const std::filesystem::path& sample);

// Each name, with a table row that has it, if possible one with a name of its own; code and layouts have none.
using Names = std::map<std::string, const Values*>;
Names findNames(
    const std::filesystem::path& sample, const std::filesystem::path& code, const Tables&,
    const std::function<std::string(const std::string&)>& numbers);    // what stands for the %d and %s of a name, "1 2 3"
