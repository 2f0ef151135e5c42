// draw SAMPLE: see tools/draw.
#include "stage/Label.h"
#include "stage/Sprite.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>

using namespace stage;

namespace {

// Paints plates, a star, a spinner and outlined picture fonts from the tables below, and writes
// them to UI in the given folder. main sets folder first, then runs through three tables, and the
// type of an entry picks the overload of draw. Plates and figures are computed pixel by pixel;
// fonts are rendered from labels and get a list beside their picture. A failed write sets failed,
// which becomes the exit code, but the rest is still drawn.
std::string folder;
bool failed = false;

void save(const Image& image, const std::string& name) {
    if (image.save(folder + "/UI/" + name)) return;
    std::fprintf(stderr, "can't write %s\n", name.c_str());
    failed = true;
}

// A rounded plate with a rim, lighter at the top.
struct Plate {
    const char* name;
    int width, height;
    float radius, rim;
    Color edge, top, bottom;
};
constexpr Color gold{214, 172, 96};
constexpr Plate plates[] = {
    {"button.png", 150, 52, 12, 3, gold, {178, 52, 40}, {122, 26, 24}},
    {"pressed.png", 150, 52, 12, 3, {170, 134, 70}, {112, 26, 22}, {140, 38, 30}},
    {"panel.png", 96, 96, 16, 4, gold, {58, 42, 36}, {46, 33, 29}},
    {"row.png", 48, 48, 8, 2, {120, 92, 62}, {84, 62, 50}, {72, 52, 43}},
    {"picture.png", 64, 64, 10, 3, gold, {38, 52, 60}, {24, 34, 42}},
    {"tip.png", 24, 24, 12, 3, {255, 226, 190}, {236, 62, 40}, {206, 30, 24}},
};

void draw(const Plate& p) {
    Image image(p.width, p.height);
    const float halfWidth = float(p.width) / 2, halfHeight = float(p.height) / 2;
    const auto mix = [](int a, int b, float share) { return float(a) + float(b - a) * std::clamp(share, 0.f, 1.f); };
    for (int y = 0; y < p.height; ++y) {
        for (int x = 0; x < p.width; ++x) {
            // Zero between the round corners, else how far the pixel's middle reaches into them.
            // On the button, x = 0 gives 74.5 - 75 + 12 = 11.5, so depth at mid-height is 0.5 and
            // the pixel is half opaque.
            const float dx = std::max(0.f, std::abs(float(x) + 0.5f - halfWidth) - halfWidth + p.radius);
            const float dy = std::max(0.f, std::abs(float(y) + 0.5f - halfHeight) - halfHeight + p.radius);
            const float depth = p.radius - std::hypot(dx, dy);        // how far inside of the edge
            // ground goes from 0 on the rim to 1 on the plate within one pixel: with a rim of 3,
            // depth 2.5 is all edge and 3.5 all plate. Only the edge is lit, by 1.15 at the top,
            // hence the cap at 255 below.
            const float down = float(y) / float(p.height), light = 1.15f - 0.45f * down, ground = depth - p.rim + 0.5f;
            uint8_t* pixel = image.at(x, y);
            const auto part = [&](int edge, int top, int bottom) {
                return uint8_t(mix(std::min(255, int(float(edge) * light)), int(mix(top, bottom, down)), ground));
            };
            pixel[0] = part(p.edge.r, p.top.r, p.bottom.r);
            pixel[1] = part(p.edge.g, p.top.g, p.bottom.g);
            pixel[2] = part(p.edge.b, p.top.b, p.bottom.b);
            pixel[3] = uint8_t(255 * std::clamp(depth, 0.f, 1.f));
        }
    }
    save(image, p.name);
}

// A figure by its opacity at a place, -1 to 1 from its middle.
struct Figure {
    const char* name;
    int size;
    Color color;
    float (*opacity)(float x, float y);
};
constexpr Figure figures[] = {
    {"star.png", 24, {255, 210, 74}, [](float x, float y) {
         // turn is the angle to the nearest of five tips, the first pointing up. The test is the
         // straight line from a tip at 1 to a notch at 0.38, multiplied out: turn 0 allows far <
         // 1, turn corner / 2 allows far < 0.38.
         const float corner = 1.2566f, turn = std::abs(std::remainder(std::atan2(x, -y), corner)), far = std::hypot(x, y);
         return far * (0.38f * std::sin(corner / 2 - turn) + std::sin(turn)) < 0.38f * std::sin(corner / 2) ? 1.f : 0.f;        // within the edge from tip to notch
     }},
    {"spinner.png", 96, gold, [](float x, float y) {
         // A ring that is clear at the left and gains opacity over the top (0.25), the right (0.5)
         // and the bottom (0.75).
         const float far = std::hypot(x, y);
         return far > 0.68f && far < 0.98f ? (std::atan2(y, x) + 3.1416f) / 6.2832f : 0.f;
     }},
};

void draw(const Figure& f) {
    constexpr int parts = 4;        // of a pixel, each way
    Image image(f.size, f.size);
    const auto place = [&](int pixel, int part) { return (float(pixel) + (float(part) + 0.5f) / parts) * 2 / float(f.size) - 1; };
    for (int y = 0; y < f.size; ++y) {
        for (int x = 0; x < f.size; ++x) {
            float sum = 0;
            // Sixteen samples smooth the edges: with 4 of them inside, the opacity is 255 * 4 /
            // 16, cut to 63.
            for (int i = 0; i < parts * parts; ++i) sum += f.opacity(place(x, i % parts), place(y, i / parts));
            uint8_t* pixel = image.at(x, y);
            pixel[0] = f.color.r, pixel[1] = f.color.g, pixel[2] = f.color.b;
            pixel[3] = uint8_t(255 * sum / (parts * parts));
        }
    }
    save(image, f.name);
}

struct PictureFont {
    const char* name;
    bool digitsOnly;
    Color color;
};
constexpr PictureFont fonts[] = {
    {"pveChapNum", false, {255, 226, 140}},   {"pveChapNum_0", true, {176, 176, 176}}, {"pveHurtBlood", true, {255, 92, 70}},
    {"pveHurtGold", true, {255, 206, 70}},    {"pveHurtPurple", true, {214, 130, 255}}, {"pvpNum_add", true, {120, 236, 96}},
    {"pvpNum_duang", true, {255, 160, 50}},   {"pvpNum_hurt", true, {255, 92, 70}},     {"Img_pve_dazhao_shuzi", true, {255, 206, 70}},
};

// Outlined letters side by side, and the list that says where each of them is.
void draw(const PictureFont& font) {
    constexpr int width = 512, rim = 3;
    std::string letters = "0123456789+-x/%.,:";
    if (!font.digitsOnly)
        for (char c = '!'; c <= '~'; ++c)
            if (letters.find(c) == letters.npos) letters += c;
    const int rowHeight = int(std::ceil(Label::create("0", {.size = 34})->getContentSize().height));
    // The rows are fixed beforehand, one for 18 characters and five for all 94, so more or larger
    // letters need another number here.
    const int height = (font.digitsOnly ? 1 : 5) * (rowHeight + 1);
    RenderTexture* easel = RenderTexture::create(width, height);
    std::ofstream list(folder + "/UI/" + font.name + ".fnt");
    list << font.name << ".png\n";
    easel->begin();
    int x = 0, y = 0;
    for (const char c : letters) {
        Label* letter = Label::create(std::string(1, c), {.size = 34});
        const int wide = int(std::ceil(letter->getContentSize().width)) + 2 * rim;
        if (x + wide > width) x = 0, y += rowHeight + 1;
        // The easel counts y upwards, the list counts it from the top.
        const Point middle{float(x) + float(wide) / 2, float(height - y) - float(rowHeight) / 2};
        letter->setColor({58, 30, 16});
        for (int i = 0; i < 12; ++i) {
            // Twelve dark copies, 30 degrees apart and 2 pixels out, make the outline; the
            // coloured letter must come after them to lie on top.
            letter->setPosition(middle + Point{std::cos(float(i) * 0.5236f), std::sin(float(i) * 0.5236f)} * 2);
            easel->render(letter);
        }
        letter->setColor(font.color);
        letter->setPosition(middle);
        easel->render(letter);
        // The last number leaves out the rims, so outlines of neighbours may overlap: a letter 18
        // wide has a cell of 24 and ends its line with 19.
        list << c << ' ' << x << ' ' << y << ' ' << wide << ' ' << rowHeight << ' ' << wide - 2 * rim + 1 << '\n';
        x += wide + 1;
    }
    list << "  0 0 0 0 12\n";        // the blank
    easel->end();
    save(*easel->image(), font.name + std::string(".png"));
    // A stream that failed to open or to write stays failed, so this one test covers the whole
    // list.
    failed |= !list.flush();
}

}        // namespace

int main(int count, char** arguments) {
    if (count != 2) return std::fputs("draw SAMPLE\n", stderr), 2;
    folder = arguments[1];
    for (const Plate& plate : plates) draw(plate);
    for (const Figure& figure : figures) draw(figure);
    for (const PictureFont& font : fonts) draw(font);
    return failed;
}
