// pack FROM TO: makes the game's data package from a folder of plain files. What the game reads as data is enciphered,
// drawings (.svg) become pictures (.png), scenes (.scene) get the extension that the build gives them, all else is copied.
// A file that hasn't changed since the last time is left alone, one that is gone from there goes here, too.
#include "base/DataFile.h"
#include "base/Files.h"

#include <SDL_image.h>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

namespace fs = std::filesystem;

// Tables, config.xml, and the maps and gates in the folders of config/; its other files are the interface's.
static bool isData(const fs::path& name) {
    const std::string path = name.generic_string();
    return path.ends_with(".csv") || path == "config.xml" || (path.starts_with("config/") && path.find('/', 7) != path.npos);
}

static bool draw(const fs::path& drawing, const fs::path& target) {
    SDL_Surface* picture = IMG_Load(drawing.c_str());
    const bool good = picture && IMG_SavePNG(picture, target.c_str()) == 0;
    SDL_FreeSurface(picture);
    return good;
}

int main(int count, char** arguments) {
    if (count != 3) return std::fputs("pack FROM TO\n", stderr), 2;
    const fs::path from = fs::absolute(arguments[1]), to = arguments[2];
    const auto built = fs::last_write_time("/proc/self/exe");        // with another key, perhaps
    std::set<fs::path> made;
    for (const auto& entry : fs::recursive_directory_iterator(from)) {
        if (!entry.is_regular_file()) continue;
        const fs::path name = entry.path().lexically_relative(from);
        const bool drawing = name.extension() == ".svg";
        fs::path target = to / name;
        if (drawing) target.replace_extension(".png");
        if (name.extension() == ".scene") target.replace_extension(sceneExtension);
        made.insert(target);
        if (fs::exists(target) && fs::last_write_time(target) > std::max(entry.last_write_time(), built)) continue;
        fs::create_directories(target.parent_path());
        if (drawing) {
            if (!draw(entry.path(), target)) return std::fprintf(stderr, "%s can't be drawn: %s\n", name.c_str(), SDL_GetError()), 1;
            continue;
        }
        std::string bytes = files::read(entry.path()).value();
        if (isData(name)) bytes = encipher(bytes);
        std::ofstream out(target, std::ios::binary);
        if (!out.write(bytes.data(), std::streamsize(bytes.size())).flush()) return std::perror(target.c_str()), 1;
    }
    std::vector<fs::path> gone;
    for (const auto& entry : fs::recursive_directory_iterator(to))
        if (entry.is_regular_file() && !made.contains(entry.path())) gone.push_back(entry.path());
    for (const fs::path& file : gone) fs::remove(file);
}
