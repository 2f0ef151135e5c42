/*
 * Places children in a column, a row or a grid and sets the container's own size to fit them. Each
 * layout makes two passes over the children: the first adds up the total size, the second gives
 * out positions within it. Sizes are taken after scaling, and children get their anchor in the
 * lower left corner, so a position is the corner of the box. Nothing is laid out again by itself:
 * after children or their scales change, the layout has to be called once more.
 */
#include "Classes/GameMain/widgets/NodeContainer.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "base/Machine.h"

LAYOUT_CLASS(NodeContainer)

static Size sizeOf(const Node& n) {
    return {n.getContentSize().width * n.getScaleX(), n.getContentSize().height * n.getScaleY()};
}

// Both tell the log, with the name of the layout.
static void put(Node& node, float x, float y, const char* layout) {
    node.setAnchorPoint({0, 0});
    node.setPosition(x, y);
    logLine(Level::Debug, "list", "%s, x[%.2f], y[%.2f]", layout, x, y);
}
static void enclose(Node& container, Size all, const char* layout) {
    container.setContentSize(all);
    logLine(Level::Debug, "list", "%s, width[%.2f], height[%.2f]", layout, all.width, all.height);
}

bool NodeContainer::init() {
    if (!NodeNameLayer::init()) return false;
    setContentSize({});
    return true;
}

void NodeContainer::alignItemsVerticallyWithPadding(float padding) {
    const auto& children = getChildren();
    // Without children the container keeps the size it had.
    if (children.empty()) return;
    // Starting at minus one padding leaves gaps only between children. Heights 30 and 20 with
    // padding 10 give -10 + 40 + 30 = 60; the first child then lands at y = 30, the second at 0.
    Size all{0, -padding};
    for (const auto& child : children) {
        const Size size = sizeOf(*child);
        all = {std::max(all.width, size.width), all.height + size.height + padding};
    }
    enclose(*this, all, __func__);
    float y = all.height;
    for (const auto& child : children) {
        y -= sizeOf(*child).height;
        put(*child, 0, y, __func__);
        y -= padding;
    }
}

void NodeContainer::alignItemsHorizontallyWithPadding(float padding) {
    const auto& children = getChildren();
    if (children.empty()) return;
    Size all{-padding, 0};
    for (const auto& child : children) {
        const Size size = sizeOf(*child);
        all = {all.width + size.width + padding, std::max(all.height, size.height)};
    }
    enclose(*this, all, __func__);
    float x = 0;
    for (const auto& child : children) {
        put(*child, x, 0, __func__);
        x += sizeOf(*child).width + padding;
    }
}

void NodeContainer::alignItemsGrid(float padding, int columns, float spacing) {
    const auto& children = getChildren();
    // Fewer than one column counts as one, which also keeps the division and the remainder below
    // from a zero.
    const size_t count = children.size(), perRow = size_t(std::max(columns, 1));
    if (count == 0) return;
    Size all{padding, 0};
    std::vector<float> heights;
    for (size_t first = 0; first < count; first += perRow) {
        // The first child brings one spacing too many, so it is taken off in advance: padding 5,
        // spacing 10 and widths 40 and 30 give 5 - 10 + 50 + 40 = 85.
        float width = padding - spacing, height = 0;
        for (size_t i = first; i < std::min(first + perRow, count); ++i) {
            const Size size = sizeOf(*children[i]);
            width += size.width + spacing;
            height = std::max(height, size.height);
        }
        heights.push_back(height);
        all = {std::max(all.width, width), all.height + height};
    }
    enclose(*this, all, __func__);
    float top = all.height;
    for (size_t i = 0; i < count; ++i) {
        const size_t column = i % perRow;
        // A new row starts below the tallest child of the row before. With two columns, child 2
        // opens row 1 and takes off heights[0].
        if (i > 0 && column == 0) top -= heights[i / perRow - 1];
        const Size size = sizeOf(*children[i]);
        // Children hang from the top edge of their row, so shorter ones leave their free room
        // below.
        put(*children[i], padding + float(column) * (size.width + spacing), top - size.height, __func__);
    }
}
