// fonts SAMPLE: see tools/fonts.
#include "stage/Label.h"
#include "stage/Sprite.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>

using namespace stage;

namespace {

// Renders the picture fonts of the table below, each as an image of outlined letters and a list of
// their cells, into UI in the given folder. main sets folder, then draw handles one font at a
// time, in its own size and thickness. Failed writes are noted in failed and end in exit code 1,
// after the remaining fonts have been tried.
std::string folder;
bool failed = false;

void save(const Image& image, const std::string& name) {
    if (image.save(folder + "/UI/" + name)) return;
    std::fprintf(stderr, "can't write %s\n", name.c_str());
    failed = true;
}

struct PictureFont {
    const char* name;
    bool digitsOnly;
    Color color;
    float size = 34;
    float bold = 0;    // so much thicker to each side
};
constexpr PictureFont fonts[] = {
    {"pveChapNum", false, {255, 226, 140}},
    {"pveChapNum_0", true, {176, 176, 176}},
    {"pveHurtBlood", true, {255, 104, 84}, 34, 0.8f},
    {"pveHurtGold", true, {255, 206, 70}, 34, 0.8f},
    {"pveHurtPurple", true, {222, 156, 255}, 34, 0.8f},
    {"pvpNum_add", true, {120, 236, 96}, 50, 1.5f},
    {"pvpNum_duang", true, {255, 214, 60}, 62, 2},
    {"pvpNum_hurt", true, {255, 104, 80}, 50, 1.5f},
    {"Img_pve_dazhao_shuzi", true, {255, 206, 70}},
};

// Outlined letters side by side, and the list that says where each of them is.
void draw(const PictureFont& font) {
    constexpr int rim = 3;
    // extra makes room for thick letters: with bold 1.5 the outline reaches 2 + 3 = 5 pixels out,
    // and rim + extra leaves 6. Bold fonts get a wider image, as their characters must fit in one
    // row.
    const int width = font.bold > 0 ? 1024 : 512, extra = int(std::ceil(2 * font.bold));
    std::string letters = "0123456789+-x/%.,:";
    if (!font.digitsOnly)
        for (char c = '!'; c <= '~'; ++c)
            if (letters.find(c) == letters.npos) letters += c;
    const int rowHeight = int(std::ceil(Label::create("0", {.size = font.size})->getContentSize().height));
    const int height = (font.digitsOnly ? 1 : 5) * (rowHeight + 1);
    RenderTexture* easel = RenderTexture::create(width, height);
    std::ofstream list(folder + "/UI/" + font.name + ".fnt");
    list << font.name << ".png\n";
    easel->begin();
    int x = 0, y = 0;
    for (const char c : letters) {
        Label* letter = Label::create(std::string(1, c), {.size = font.size});
        const int wide = int(std::ceil(letter->getContentSize().width)) + 2 * (rim + extra);
        if (x + wide > width) x = 0, y += rowHeight + 1;
        const Point middle{float(x) + float(wide) / 2, float(height - y) - float(rowHeight) / 2};
        const auto ring = [&](Color color, float radius) {
            letter->setColor(color);
            // Without a radius all twelve copies would fall on one spot and harden the soft edges,
            // so one is drawn.
            for (int i = 0; i < (radius > 0 ? 12 : 1); ++i) {
                letter->setPosition(middle + Point{std::cos(float(i) * 0.5236f), std::sin(float(i) * 0.5236f)} * radius);
                easel->render(letter);
            }
        };
        // The outline comes first, or it would cover the letter.
        ring({58, 30, 16}, 2 + 2 * font.bold);
        ring(font.color, font.bold);
        // The last number grows with the thickness but leaves out the rims: for a letter 30 wide
        // with bold 1.5, the cell is 42 and this is 34.
        list << c << ' ' << x << ' ' << y << ' ' << wide << ' ' << rowHeight << ' ' << wide - 2 * rim - extra + 1 << '\n';
        x += wide + 1;
    }
    list << "  0 0 0 0 12\n";    // the blank
    easel->end();
    save(*easel->image(), font.name + std::string(".png"));
    // Catches a list that couldn't be opened as well as one that couldn't be written.
    failed |= !list.flush();
}

}    // namespace

int main(int count, char** arguments) {
    if (count != 2) return std::fputs("fonts SAMPLE\n", stderr), 2;
    folder = arguments[1];
    for (const PictureFont& font : fonts) draw(font);
    return failed;
}
