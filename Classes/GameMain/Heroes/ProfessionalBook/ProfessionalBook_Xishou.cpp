// Which colours the best book shall eat.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleItemsAttr.h"
#include "base/UserDefaults.h"

class ProfessionalBook_Xishou : public Screen<ProfessionalBook_Xishou, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("close", &Self::close)
            .click("esc", &Self::close)
            .click("ok", &Self::absorb)
            .click("WhitelClick", &Self::toggle, {}, 0)
            .click("GreenClick", &Self::toggle, {}, 1)
            .click("BlueClick", &Self::toggle, {}, 2)
            .click("PurpleClick", &Self::toggle, {}, 3)
            .click("OrangeClick", &Self::refuse)
            .click("GoldClick", &Self::refuse);
    }
    void show(bool inPalace);

private:
    static constexpr int colours = 4;

    void close() { dismiss(); }
    void toggle(int colour);
    void absorb();
    void refuse() { toast("BOOK_TOO_GOOD_TO_EAT"); }

    bool inPalace_ = false;
    Bound<Node> tick_[colours] = {
        {*this, "SelectedWhite"}, {*this, "SelectedGreen"}, {*this, "SelectedBlue"}, {*this, "SelectedPurple"}};
    BIND(Node, SelectedOrange, SelectedGold)
};
SCREEN(ProfessionalBook_Xishou)

void GameMainScene::enterGoldPalaceXishouLayer(int mode) {
    if (auto* s = pop<ProfessionalBook_Xishou>(1, 1098)) {
        s->show(mode != 0);
        s->setVisible(true);
    }
}

// The device remembers the choice of each role.
static std::string keyOf(int colour) {
    static constexpr const char* keys[] = {"SelectedWhite%d", "SelectedGreen%d", "SelectedBlue%d", "SelectedPurple%d"};
    return format(keys[colour], Role::self()->roleId);
}
enum { Ticked = 1, NotTicked = 2 };

void ProfessionalBook_Xishou::show(bool inPalace) {
    inPalace_ = inPalace;
    for (int colour = 0; colour < colours; ++colour)
        tick_[colour]->setVisible(userDefaults().getInt(keyOf(colour), Ticked) == Ticked);
    SelectedOrange->setVisible(false);
    SelectedGold->setVisible(false);
}

void ProfessionalBook_Xishou::toggle(int colour) {
    const bool on = !tick_[colour]->isVisible();
    tick_[colour]->setVisible(on);
    userDefaults().setInt(keyOf(colour), on ? Ticked : NotTicked);
}

void ProfessionalBook_Xishou::absorb() {
    std::set<int> chosen;
    for (int colour = 0; colour < colours; ++colour)
        if (tick_[colour]->isVisible()) chosen.insert(colour);
    const RoleItemsAttr& bag = Role::self()->bag;
    const Meal meal = mealByColours(inPalace_ ? bag.palaceBooks : bag.bagBooks, chosen, !inPalace_);
    if (!meal.refusal) dismiss();
    askToMerge(meal);
}
