/*
 * Finds the work tree from the path of the running executable, whatever the current directory is,
 * and sorts the files found, as a directory iterator promises no order of its own.
 */
#include "app/play/Sources.h"

#include <algorithm>

namespace fs = std::filesystem;

fs::path play::buildFolder() { return fs::read_symlink("/proc/self/exe").parent_path(); }
fs::path play::sourceRoot() { return buildFolder().parent_path().parent_path(); }

std::vector<fs::path> play::sourceFiles(const fs::path& folder) {
    std::vector<fs::path> found;
    std::error_code none;    // a folder that isn't there has no files
    for (const auto& entry : fs::recursive_directory_iterator(sourceRoot() / folder, none))
        if (entry.is_regular_file()) found.push_back(entry.path());
    std::ranges::sort(found);
    return found;
}
