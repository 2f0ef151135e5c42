// How books and how the gold palace work.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"

// Neither this nor the next adds a tap or a bound node to what Screen gives it.
struct ProfessionalBook_HelpWord : Screen<ProfessionalBook_HelpWord> {};
SCREEN(ProfessionalBook_HelpWord)
struct ProfessionalBook_HelpWord2 : Screen<ProfessionalBook_HelpWord2> {};
SCREEN(ProfessionalBook_HelpWord2)

class ProfessionalBook_Help : public Screen<ProfessionalBook_Help, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::close, "close"); }
    void show(bool palace);

private:
    void close() { dismiss(); }
    BIND(Node, TianBook, GoldPalace)
};
SCREEN(ProfessionalBook_Help)

void GameMainScene::enterGoldPalaceHelpLayer(int page) {
    if (auto* s = pop<ProfessionalBook_Help>(1, 1099)) {
        // The half is chosen before the window is made visible. Any page but 0 means the gold
        // palace, which itself passes 1; page 0 brings up TianBook.
        s->show(page != 0);
        s->setVisible(true);
    }
}

void ProfessionalBook_Help::show(bool palace) {
    GoldPalace->setVisible(palace);
    TianBook->setVisible(!palace);
}
