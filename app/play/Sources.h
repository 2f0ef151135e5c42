// The work tree from which this program was built: it runs in build/TYPE of it.
#pragma once

#include <filesystem>
#include <vector>

namespace play {

std::filesystem::path buildFolder();
std::filesystem::path sourceRoot();
std::vector<std::filesystem::path> sourceFiles(const std::filesystem::path& folder);    // also those further down, by name

}    // namespace play
