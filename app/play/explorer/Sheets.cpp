/*
 * Gathers the pictures of each folder below a gallery into sheets of up to ten, at half size. The
 * paths are collected and sorted before the first sheet is written, so no sheet of this run is
 * taken for a picture. Each sheet is then built as a scene, drawn by the director and saved as a
 * shot, which changes the director's resolution and scene.
 */
#include "app/play/explorer/Explorer.h"
#include "stage/Director.h"
#include "stage/Label.h"
#include "stage/Layer.h"
#include "stage/Sprite.h"
#include "stage/Window.h"

using namespace stage;
namespace fs = std::filesystem;

constexpr int columns = 5, rows = 2;
constexpr Size cell{330, 610};    // a picture of half its size, with its name above

// Each pixel is the mean of a two by two block, channel by channel. An odd last column or row is
// dropped: 641 pixels give 320.
static Image halved(const Image& whole) {
    Image half(whole.width / 2, whole.height / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const uint8_t *upper = whole.at(2 * x, 2 * y), *lower = whole.at(2 * x, 2 * y + 1);
            for (int c = 0; c < 4; ++c) half.at(x, y)[c] = uint8_t((upper[c] + upper[c + 4] + lower[c] + lower[c + 4]) / 4);
        }
    return half;
}

static void makeSheet(const std::vector<fs::path>& pictures, const fs::path& file) {
    const int count = int(pictures.size());
    const Size size{cell.width * float(std::min(count, columns)), cell.height * float((count + columns - 1) / columns)};
    director().setDesignResolutionSize(size.width, size.height);
    Scene* sheet = Scene::create();
    for (int i = 0; i < count; ++i) {
        const auto whole = Image::load(pictures[size_t(i)]);
        if (!whole) continue;
        // Rows count from the top while y grows upwards: of seven pictures, the one with i = 6
        // gets its top at (495, 610). An unreadable one leaves its cell empty.
        const Point top{cell.width * (float(i % columns) + 0.5f), size.height - cell.height * float(i / columns)};
        Sprite* picture = Sprite::createWithTexture(Texture::create(halved(*whole)));
        picture->setPosition(top - Point{0, 320});
        Label* name = Label::create(pictures[size_t(i)].stem().string(), {.size = 18, .box = {cell.width, 26}});
        name->setPosition(top - Point{0, 22});
        for (Node* node : {static_cast<Node*>(picture), static_cast<Node*>(name)}) sheet->addChild(node);
    }
    director().replace(sheet);
    director().step(0);
    takeShot()->save(file);
}

void explorer::makeSheets(const fs::path& gallery) {
    std::map<fs::path, std::set<fs::path>> rooms;
    std::error_code none;    // nothing was reached
    // Files directly in the gallery are passed over, for the sheets of its folders are written
    // there.
    for (const auto& entry : fs::recursive_directory_iterator(gallery, none))
        if (entry.is_regular_file() && entry.path().parent_path() != gallery) rooms[entry.path().parent_path()].insert(entry);
    for (const auto& [room, pictures] : rooms) {
        std::vector<std::vector<fs::path>> sheets;
        for (const fs::path& picture : pictures) {
            if (sheets.empty() || sheets.back().size() == columns * rows) sheets.emplace_back();
            sheets.back().push_back(picture);
        }
        for (size_t i = 0; i < sheets.size(); ++i) makeSheet(sheets[i], format("%s-%d.png", room.string(), i + 1));
    }
    director().reset();
}
