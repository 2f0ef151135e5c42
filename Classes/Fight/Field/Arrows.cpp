/*
 * Builds the flight animation of an arrow from a sheet of pictures, one row for each direction and
 * one column for each moment. An XML file names the picture and the size of the grid. It is parsed
 * on first use and kept in a table, from which arrowAnimation picks the row that fits the flight
 * and spreads its pictures over the flight's time. A file that can't be used, or a direction
 * without a row, gives null, so callers must check.
 */
#include "Classes/Fight/Field/Arrows.h"

#include "Classes/Fight/Field/rules.h"
#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/XmlReader.h"
#include "stage/Animation.h"

#include <tinyxml2.h>

namespace {
struct Grid {
    // The cell at a row and column has the index row * moments + column.
    Ref<stage::Animation> cells;    // row by row
    int directions = 0, moments = 0;
};
}    // namespace

static std::optional<Grid> parseArrowAnimation(const std::string& file) {
    XmlReader reader(file);
    const tinyxml2::XMLElement* root = reader.getRootElement();
    const auto element = [root](const char* name) { return root ? root->FirstChildElement(name) : nullptr; };
    const tinyxml2::XMLElement *picture = element("EffectIMG"), *rows = element("EffectDIRECTION"),
                               *columns = element("EffectFRAME");
    if (!picture || !picture->GetText() || !rows || !columns) {
        logError("fight", "%s: %s", picture ? "pCountElement null" : "pBackgroundElt null", file);
        return {};
    }
    // Bounds the grid before it is cut up. A missing attribute reads as 0 and is refused as well.
    constexpr int most = 360;
    const int directions = rows->IntAttribute("nums"), moments = columns->IntAttribute("countf");
    stage::Texture* texture = stage::textures().add(files::beside(file, picture->GetText()));
    if (!texture || directions < 1 || moments < 1 || directions > most || moments > most) return {};
    return Grid{stage::Animation::createFromGrid(texture, directions, moments, 0), directions, moments};
}

static const Grid* gridOf(const std::string& file) {
    // Lives until the program ends, and a map's entries don't move, so the returned pointers stay
    // valid. A file that failed is not stored and is parsed again at the next call.
    static auto& known = *new std::map<std::string, Grid>;
    if (!known.contains(file))
        if (const std::optional<Grid> grid = parseArrowAnimation(file)) known.emplace(file, *grid);
    return findIn(known, file);
}

stage::Animation* arrowAnimation(const std::string& file, Point from, Point to, float seconds) {
    const Grid* grid = gridOf(file);
    const int row = grid ? getArrowDir(from, to, grid->directions) : -1;
    if (row < 0) return nullptr;
    // The flight's length is shared equally: 0.6 seconds over 6 moments gives 0.1 for each.
    stage::Animation* flight = stage::Animation::create({}, seconds / float(grid->moments));
    // With 6 moments, row 2 takes the cells 12 to 17.
    for (int column = 0; column < grid->moments; ++column)
        flight->add(grid->cells->getFrames()[size_t(row * grid->moments + column)].picture.get());
    return flight;
}
