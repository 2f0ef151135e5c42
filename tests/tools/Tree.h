// A small sample/ for a test of the tools.
#pragma once

#include "base/Files.h"

#include <filesystem>
#include <fstream>
#include <map>

// Keys are paths below the folder and values whole texts. The old tree is removed first, so a file
// dropped from the map doesn't linger.
inline std::filesystem::path sampleOf(const std::map<std::string, std::string>& tree) {
    const std::filesystem::path root = files::writablePath() + "sample";
    std::filesystem::remove_all(root);
    for (const auto& [path, text] : tree) {
        std::filesystem::create_directories((root / path).parent_path());
        std::ofstream(root / path) << text;
    }
    return root;
}
