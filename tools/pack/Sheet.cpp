/*
 * Packs frames into one picture and writes it beside a plist of where each one lies. arrange hands
 * out the places from the tallest frame to the lowest, but stores them under the frame's own
 * index, so saveSheet can copy pixels and write entries in the order it was given. saveText makes
 * the folder first and throws when the bytes can't be written.
 */
#include "tools/pack/Sheet.h"

#include "base/Format.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <numeric>

namespace fs = std::filesystem;

namespace {

struct Place {
    int x, y;
};

struct Shelves {
    std::vector<Place> places;    // of each frame
    // At least 1 by 1, so that even an empty list of frames gives a picture with a size.
    int width = 1, height = 1;
};

// The tallest first, in rows that make about a square.
Shelves arrange(const std::vector<Frame>& frames) {
    constexpr int gap = 1;
    std::vector<size_t> order(frames.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return frames[i].picture.height; });
    int area = 0;
    for (const Frame& frame : frames) area += (frame.picture.width + gap) * (frame.picture.height + gap);
    // 100 frames of 9 by 9 take 100 pixels each with their gap: the root of 10000 is 100, the room
    // 120, and twelve frames fit in a row.
    const int room = int(std::sqrt(area) * 1.2);

    Shelves shelves{std::vector<Place>(frames.size())};
    Place next{0, 0};
    for (const size_t i : order) {
        const Bitmap& picture = frames[i].picture;
        // The first frame of a row stays there even when it is wider than the room. A new row
        // starts below the lowest edge so far, so rows can't overlap.
        if (next.x > 0 && next.x + picture.width > room) next = {0, shelves.height + gap};
        shelves.places[i] = next;
        shelves.width = std::max(shelves.width, next.x + picture.width);
        shelves.height = std::max(shelves.height, next.y + picture.height);
        next.x += picture.width + gap;
    }
    return shelves;
}

std::string escaped(const std::string& text) {
    std::string safe;
    // A bare & or < in a name would break the XML of the list.
    for (const char c : text) safe += c == '&' ? "&amp;" : c == '<' ? "&lt;" : std::string(1, c);
    return safe;
}

}    // namespace

void saveSheet(const std::vector<Frame>& frames, const fs::path& stem) {
    const Shelves shelves = arrange(frames);
    Bitmap sheet(shelves.width, shelves.height);
    std::string list = format(
        "<plist><dict>\n<key>metadata</key><dict><key>textureFileName</key><string>%s.png</string></dict>\n"
        "<key>frames</key><dict>\n",
        stem.filename().string());
    for (size_t i = 0; i < frames.size(); ++i) {
        const auto& [name, picture, offset, whole] = frames[i];
        const auto [x, y] = shelves.places[i];
        for (int row = 0; row < picture.height; ++row) std::copy_n(picture.row(row), picture.width, sheet.row(y + row) + x);
        list += format(
            "<key>%s</key><dict><key>rect</key><string>%d %d %d %d</string><key>offset</key><string>%g %g</string>"
            "<key>size</key><string>%g %g</string></dict>\n",
            escaped(name), x, y, picture.width, picture.height, offset.x, offset.y, whole.width, whole.height);
    }
    savePicture(sheet, stem.string() + ".png");
    saveText(list + "</dict></dict></plist>\n", stem.string() + ".plist");
}

void saveText(const std::string& bytes, const fs::path& path) {
    fs::create_directories(path.parent_path());
    std::ofstream out(path, std::ios::binary);
    // Flushed before the test, as a full disk may show only when the buffer is written out.
    if (!out.write(bytes.data(), std::streamsize(bytes.size())).flush())
        throw fs::filesystem_error("can't write", path, std::error_code());
}
