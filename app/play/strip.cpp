// The step "strip": animations as rows of pictures, to look at them.
//
//     strip a.png 25001                        all that this skeleton of the table has
//     strip a.png 25001:attack 3101:effect     only these
//     strip a.png Avatar/soldier.plist         frame animations, likewise
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "base/Cells.h"
#include "base/PropertyList.h"
#include "platform/PlayScript.h"
#include "stage/Label.h"
#include "stage/Layer.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"

using namespace play;

namespace {

// Must stay odd and above one: addSkeleton divides by moments - 1, here 8, so that i = 4 falls on
// half the length.
constexpr int moments = 9;    // with the first and the last one, and one in the very middle
constexpr float captionHeight = 20, margin = 4;

// One animation: a row of the sheet, whose cells all have the same size. box grows with each
// picture from the standing point, so its origin is never above or right of that point.
struct Row {
    std::string caption;
    std::vector<Ref<stage::Node>> pictures;
    stage::Rect box;    // of all of them, and of the point that they stand on

    // Widens box to hold area as well. With the box still empty at 0 0, an area from -20 -5 to 30
    // 95 gives the origin -20 -5 and the size 50 by 100.
    void add(stage::Node* picture, const stage::Rect& area) {
        pictures.emplace_back(picture);
        const stage::Point low{std::min(box.origin.x, area.origin.x), std::min(box.origin.y, area.origin.y)};
        box = {low, {std::max(box.right(), area.right()) - low.x, std::max(box.top(), area.top()) - low.y}};
    }
    // Rounded up, so that cells begin at whole pixels: a box of 49.5 by 100 needs a cell of 54 by
    // 124.
    stage::Size cell() const { return {std::ceil(box.size.width) + margin, std::ceil(box.size.height) + captionHeight + margin}; }
};

// One row for each animation, or only for the one named. The first skeleton is just asked for
// names and lengths; each moment gets a figure of its own, since all are drawn later, side by
// side.
void addSkeleton(std::vector<Row>& rows, int id, const std::string& only) {
    const stage::SkeletonNode* known = SpineMaker::createSpine(id);
    if (!known) throw Trouble(format("there is no skeleton %d", id));
    for (const std::string& name : known->animationNames()) {
        if (!only.empty() && name != only) continue;
        const float length = known->getDuration(name);
        Row& row = rows.emplace_back(Row{format("%d %s, %g s", id, name, length)});
        for (int i = 0; i < moments; ++i) {
            stage::SkeletonNode* figure = SpineMaker::createSpine(id, SpineMaker::Idle::None);
            figure->setAnimation(0, name, false);
            // For an animation of 2 s the figures stand at 0, 0.25, 0.5 and so on up to 2. It
            // isn't looped, so the last shows the end and not the beginning again.
            figure->tick(length * float(i) / (moments - 1));
            row.add(figure, figure->boundingBox());
        }
    }
}

// The file gives the names, the cache the animations. Every frame becomes one picture, however
// long it is shown, so rows can differ in length.
void addFilm(std::vector<Row>& rows, const std::string& file, const std::string& only) {
    const PropertyList list = PropertyList::read(file);
    for (const PropertyList& entry : list["animations"].items()) {
        const stage::Animation* animation = AnimationCacheMgr::getAnimationCache(file)->animationByName(entry.key());
        if (!animation || (!only.empty() && entry.key() != only)) continue;
        Row& row = rows.emplace_back(Row{format("%s %s, %g s", file, entry.key(), animation->getDuration())});
        for (const stage::Animation::Frame& frame : animation->getFrames()) {
            stage::Sprite* sprite = stage::Sprite::createWithFrame(frame.picture.get());
            // The area as the parent sees it, so that frames of different sizes keep their places
            // around the common point.
            row.add(sprite, sprite->nodeToParentTransform().apply(sprite->pictureRect()));
        }
    }
}

// Each picture stands on a tile of its own, whose ground ends at the skeleton's 0 0.
void render(const Row& row, float bottom, stage::RenderTexture& sheet) {
    const stage::Size cell = row.cell();
    for (size_t i = 0; i < row.pictures.size(); ++i) {
        const stage::Point corner{float(i) * cell.width, bottom};
        const auto tile = [&](stage::Color color, float height) {
            stage::Sprite* tile = stage::Sprite::create();
            tile->setTextureRect({{}, {cell.width - 1, height}});
            tile->setColor(color);
            tile->setAnchorPoint({});
            tile->setPosition(corner);
            sheet.render(tile);
        };
        // The whole tile first, then the ground over its lower part. The missing pixel leaves a
        // line between neighbours.
        tile({92, 112, 104}, cell.height - 1);
        tile({78, 96, 80}, std::floor(-row.box.origin.y));
        stage::Node& picture = *row.pictures[i];
        // Moves the box's lower left corner to the tile's: with an origin of -20 -5, the standing
        // point comes 20 right of the corner and 5 above it. This adds to the picture's position,
        // so a row can be rendered only once.
        picture.setPosition(picture.getPosition() + corner -
                            stage::Point{std::floor(row.box.origin.x), std::floor(row.box.origin.y)});
        sheet.render(&picture);
    }
    stage::Label* caption = stage::Label::create(row.caption, {.size = 15});
    caption->setAnchorPoint({0, 1});
    caption->setPosition(margin, bottom + cell.height - 2);
    sheet.render(caption);
}

void strip(const Words& w) {
    const std::string& file = w.text(0);
    std::vector<Row> rows;
    // Runs at least once, so that a missing second word is asked for and doesn't end in an empty
    // sheet.
    for (size_t i = 1; i < std::max<size_t>(w.count(), 2); ++i) {
        const std::string& word = w.text(i);
        const size_t colon = word.find(':'), before = rows.size();
        const std::string what = word.substr(0, colon), only = colon == word.npos ? "" : word.substr(colon + 1);
        what.ends_with(".plist") ? addFilm(rows, what, only) : addSkeleton(rows, csv::toInt(what), only);
        if (rows.size() == before) throw Trouble("there is no animation " + word);
    }
    float width = 0, height = 0;
    for (const Row& row : rows)
        width = std::max(width, row.cell().width * float(row.pictures.size())), height += row.cell().height;

    stage::RenderTexture* sheet = stage::RenderTexture::create(int(width), int(height));
    if (!sheet) throw Trouble("this is too much for one picture");
    sheet->begin();
    // From the top down, as y grows upwards: rows 124 and 80 high begin at 80 and at 0.
    for (const Row& row : rows) render(row, height -= row.cell().height, *sheet);
    sheet->end();
    savePicture(*sheet->image(), file);
}

const Steps steps{{"strip", "FILE.png SKELETON-OR-FILE[:ANIMATION]...", strip}};

}    // namespace
