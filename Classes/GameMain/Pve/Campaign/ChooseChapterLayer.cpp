/*
 * Lays out one menu entry for each chapter in a centred grid, and a tap goes back to the campaign
 * map at that chapter. The map is switched while this scene still lies above it, and the city's
 * panel is asked for last, since it opens at the city that showChapter has just noted.
 */
#include "Classes/GameMain/Pve/Campaign/ChooseChapterLayer.h"

#include "Classes/GameMain/Pve/Campaign/ChoosePveLayer.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Director.h"
#include "stage/Menu.h"

using namespace stage;

static void choose(int chapter) {
    showChapter(chapter, showsEliteChapters());
    if (Scene* below = director().below()) {
        director().pop();
        below->setVisible(true);
    }
    calls::showReachedCity();
}

bool ChooseChapterLayer::init(int chapters) {
    constexpr int inARow = 3;
    constexpr Size room{180, 80};
    if (!Layer::init()) return false;
    auto* menu = Menu::create();
    menu->setPosition(director().getWinSize().width / 2, director().getWinSize().height / 2);
    addChild(menu);

    // Seven chapters make (7 + 2) / 3 = 3 rows. Two chapters make 2 columns, at x = -90 and 90, so
    // a short menu stays centred.
    const int rows = (chapters + inARow - 1) / inARow, columns = std::min(chapters, inARow);
    bool pastOpenOne = false;
    for (int i = 0; i < chapters; ++i) {
        const int chapter = i + 1;
        MenuItem* item = MenuItemLabel::create(Label::create(textOf("PVE_CHAPTER", chapter), {.size = 30}));
        item->setPosition(room.width * (float(i % inARow) - float(columns - 1) / 2),
                          room.height * (float(rows - 1) / 2 - float(i / inARow)));
        item->setTarget({this, [chapter](ChooseChapterLayer*) { choose(chapter); }});
        // Clear chapters are enabled without touching the flag; the first unclear one finds it
        // false and sets it, so later unclear ones stay disabled.
        item->setEnabled(isChapterClear(chapter, showsEliteChapters()) || !std::exchange(pastOpenOne, true));
        menu->addChild(item, 0, chapter);
    }
    return true;
}
