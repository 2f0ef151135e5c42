// The war for cities in pictures, one page at a time, and its timetable.
#include "Classes/GameMain/Guild/PvpSiegelord/SwipeStrip.h"
#include "Classes/GameMain/scene/shown.h"

// Shows the help as a strip of pictures with arrows and a page counter, or a single fixed sheet
// for the camp. The kind chosen on opening decides which pictures are loaded, and the strip
// reports each turn so that the counter follows.
class Sigelord_Help : public Screen<Sigelord_Help, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("left", &Self::turn, "previous", -1)
            .click("right", &Self::turn, "next", 1)
            .click("closeBtnClick", &Self::dismiss, "closeBtn");
    }
    void show(int kind);

private:
    void loaded() override;
    void turn(int by) { picture->turn(by); }
    void showPage() { page->setString("%d/%d", picture->page() + 1, picture->getItemCount()); }

    BIND(Node, Help1, Help2, Help3)
    BIND(SwipeStrip, picture)
    BIND(MenuItem, previous, next)
    BIND(Label, page)
};
SCREEN(Sigelord_Help)

struct Sigelord_TimeHelp : Screen<Sigelord_TimeHelp, PopLayerInterface> {
    static void describe(Spec& s) { s.click("guanbi", &Self::dismiss); }
};
SCREEN(Sigelord_TimeHelp)

void GameMainScene::enterSiegelordHelp(int kind) {
    if (auto* s = showLocked<Sigelord_Help>(1, 1123)) s->show(kind);
}

void GameMainScene::enterSiegelordTimeHelp() { showLocked<Sigelord_TimeHelp>(1, 1124); }

void Sigelord_Help::loaded() {
    m_bPopAction = false;
    // The strip calls back after a turn, so the counter needn't be updated in turn() itself.
    picture->setTurned({this, &Self::showPage});
}

void Sigelord_Help::show(int kind) {
    enum Kind { Battle, WholeWar, Camp };
    constexpr int lastPicture = 24, firstOfBattle = 10;
    Help1->setVisible(kind == Camp);
    Help2->setVisible(false);
    Help3->setVisible(kind != Camp);
    // The camp's help is part of the layout and needs no strip, arrows or counter.
    if (kind == Camp) return;
    picture->clearItem();
    // Help on battles begins at picture 10 and has up to 15 pages, help on the whole war up to 24.
    // A picture that can't be loaded is left out, and the counter uses the number really added.
    for (int i = kind == Battle ? firstOfBattle : 1; i <= lastPicture; ++i)
        if (Sprite* sheet = Sprite::create(format("UI/Siegelord_Help/Siegelord_Help%d.png", i))) picture->addItem(sheet);
    picture->align({.flow = Flow::Across});
    picture->setArrows(*previous, *next);
    showPage();
}
