/*
 * Offers four buttons around a slot, one for each class, with the number of free heroes on each.
 * adjustPos must come before a click counts: it remembers the slot and its place, which
 * showHeroPickerPanel passes on to the HeroPicker it opens. Both ask the running battle for the
 * free heroes, and without a battle neither shows any.
 */
#include "Classes/Fight/HeroTypePicker.h"

#include "Classes/Fight/HeroPicker.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "stage/Director.h"

SCREEN(HeroTypePicker)

void HeroTypePicker::describe(Spec& s) {
    s.click("gongButtonClick", &Self::showHeroPickerPanel, "gongButton", 0)
        .click("faButtonClick", &Self::showHeroPickerPanel, "faButton", 1)
        .click("junButtonClick", &Self::showHeroPickerPanel, "junButton", 2)
        .click("paoButtonClick", &Self::showHeroPickerPanel, "paoButton", 3);
}

void HeroTypePicker::loaded() {
    menu->setAutoHideObject(this);
    // Read before the loop below paints the labels white, or the colour of the design would be
    // lost.
    normalColor_ = gongNum->getColor();
    for (Label* count : counts()) count->setColor(white);
}

void HeroTypePicker::adjustPos(Point slotPoint, int slot) {
    slotPoint_ = slotPoint;
    slot_ = slot;
    const Size size = getContentSize();    // around the slot, but never over the side of the screen
    setPosition(std::max(std::min(slotPoint.x - size.width / 2, stage::director().getWinSize().width - size.width), 0.f),
                slotPoint.y - size.height / 2);
    const PveFightScene* battle = PveFightScene::running();
    if (!battle) return;
    int battleClass = 0;
    // The labels must come in the order of the classes, 0 to 3, because battleClass simply counts
    // along.
    for (Label* count : counts()) {
        const size_t free = battle->freeHeroes(battleClass++).size();
        count->setString(textOf("HERO_TYPE_PICKER_ITEM_HERO_NUM", free));
        if (battle->isHeroTypePickerColorChangeable()) count->setColor(free > 0 ? normalColor_ : red);
    }
}

void HeroTypePicker::showHeroPickerPanel(int battleClass) {
    PveFightScene* battle = PveFightScene::running();
    if (!battle) return;
    // Asked anew at the click, so the list doesn't depend on the numbers shown earlier.
    const std::vector<FreeHero> heroes = battle->freeHeroes(battleClass);
    if (heroes.empty()) return toast("NO_IDLE_HERO_BY_TYPE");
    HeroPicker* picker = HeroPicker::create();
    picker->setHeroList(heroes);
    picker->slot = slot_;
    battle->addUI(picker, FightTag::heroPicker);
    picker->adjustPos(slotPoint_);
}
