// pack SAMPLE CODE TO: makes the game's data package from a folder of plain files. What the game reads as data is enciphered,
// drawings (.svg) become pictures (.png), scenes (.scene) get the extension that the build gives them, and what tables,
// layouts or code name without a file is drawn. All else is copied. A file that hasn't changed since the last time is left
// alone, one that is gone from there goes here, too.
#include "base/DataFile.h"
#include "base/Files.h"
#include "tools/pack/Art.h"
#include "tools/pack/Maps.h"
#include "tools/pack/Sample.h"
#include "tools/pack/Sheet.h"

#include <cstdio>

namespace fs = std::filesystem;

// Tables, config.xml, and the maps and gates in the folders of config/; its other files are the interface's.
static bool isData(const std::string& path) {
    return path.ends_with(".csv") || path == "config.xml" || (path.starts_with("config/") && path.find('/', 7) != path.npos);
}

static void copy(const fs::path& file, const std::string& name, const fs::path& target) {
    static const auto built = fs::last_write_time("/proc/self/exe");    // with another key, perhaps
    if (fs::exists(target) && fs::last_write_time(target) > std::max(fs::last_write_time(file), built)) return;
    const std::string bytes = files::read(file).value();
    saveText(isData(name) ? encipher(bytes) : bytes, target);
}

int main(int count, char** arguments) try {
    if (count != 4) return std::fputs("pack SAMPLE CODE TO\n", stderr), 2;
    const fs::path from = fs::absolute(arguments[1]), code = fs::absolute(arguments[2]), to = fs::absolute(arguments[3]);
    const Tables tables = readTables(from);
    Art art(from / "art", tables, to);
    constexpr const char* language = "config/language_ch.xml";
    saveText(joinTexts(from), to / language);
    std::set<std::string> names{language};
    for (const auto& source : findSources(from)) {
        const std::string& name = source.first;
        const fs::path& file = source.second;
        if (file.extension() == ".svg") art.orderOwn(name, files::read(file).value());
        else copy(file, name, to / name);
        names.insert(name);
        if (!isData(name) || file.extension() != ".xml") continue;
        for (const MapDrawing& map : drawMap(files::read(file).value(), art.recipes())) {
            art.orderOwn(map.name, map.svg);
            names.insert(map.name);
        }
    }
    for (const auto& asked : findNames(from, code, tables, [&](const std::string& name) { return art.recipes().numbers(name); }))
        if (!names.contains(Art::fileOf(asked.first))) art.order(asked.first, asked.second);
    names.merge(art.finish());

    std::vector<fs::path> gone;
    for (const auto& entry : fs::recursive_directory_iterator(to))
        if (const std::string name = entry.path().lexically_relative(to); entry.is_regular_file() && !names.contains(name))
            gone.push_back(entry.path());
    for (const fs::path& file : gone) fs::remove(file);
} catch (const std::exception& error) {
    return std::fprintf(stderr, "pack: %s\n", error.what()), 1;
}
