/*
 * Reads the starts from the test sources, one for each paragraph, and keeps those of the chosen
 * files, along with those that only expect something.
 */
#include "app/play/Sources.h"
#include "app/play/explorer/Explorer.h"
#include "base/Format.h"

#include <fstream>

using namespace explorer;
namespace fs = std::filesystem;

static std::vector<Start> paragraphsOf(const fs::path& file) {
    std::vector<Start> starts;
    std::ifstream in(file);
    bool inParagraph = false;
    int number = 1;
    for (std::string line; std::getline(in, line); ++number) {
        const size_t first = line.find_first_not_of(" \t\r");
        if (first == line.npos) inParagraph = false;
        if (first == line.npos || line[first] == '#') continue;
        if (!std::exchange(inParagraph, true))
            starts.push_back({format("%s:%d", file.lexically_relative(play::sourceRoot()).string(), number), file.stem()});
        starts.back().lines.push_back(line.substr(first));
    }
    return starts;
}

std::vector<Start> explorer::readStarts(const Choice& choice) {
    std::vector<Start> starts;
    for (fs::path file : play::sourceFiles("tests")) {
        if (file.extension() != ".starts") continue;
        // Without its extension the file's name counts as a folder, so a choice can name it too.
        const bool chosen = choice.has(file.lexically_relative(play::sourceRoot() / "tests").replace_extension());
        for (Start& start : paragraphsOf(file))
            if (chosen || start.onlyExpects()) starts.push_back(std::move(start));
    }
    return starts;
}

bool Start::onlyExpects() const {
    return !lines.empty() && std::ranges::all_of(lines, [](const std::string& line) { return line.starts_with("expect "); });
}
