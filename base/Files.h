// Files by name: the player's own in a writable folder, the package's under its root, behind replaceable search paths.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace files {

std::string writablePath();    // ends in "/"; the variable WRUX_HOME names another one

// Folders that are asked before the package, such as the one of updates. Set before other threads look for files.
void setSearchPaths(std::vector<std::string> paths);
std::vector<std::string> searchPaths();

// Where a name leads: "UI/a.png" to the first folder that has it. The bare name comes back when none has.
std::string fullPath(const std::string& name);
bool exists(const std::string& name);
std::optional<std::string> read(const std::string& name);    // whole; nothing when it can't be read

// Into the writable folder: wholly or not at all, even if the power fails. Only the player can read it.
bool write(const std::string& name, std::string_view bytes);

// The path of a file that another one names: "b.png" in "UI/a.plist" is "UI/b.png".
std::string beside(std::string_view file, std::string_view name);

}    // namespace files
