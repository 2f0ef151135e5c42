// A hero's story: as a dialog, and as a panel with those of all his variants, which no page embeds.
#include "Classes/GameMain/Heroes/Details/FightHeroStory.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/Heroes/Details/HeroTexts.h"
#include "Classes/GameMain/Heroes/Details/RelationRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"

class FightHeroInfoStory : public Screen<FightHeroInfoStory, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("BtnCloseClick", &Self::dismiss, "BtnClose"); }

    void setData(const Hero& hero) {
        initItemIconWithID(*heroIcon, hero.info.itemId);
        // The list holds one cell, the story of the variant that he is now. It goes through a list
        // all the same, which gives the text room to scroll.
        fillList<FightHeroDetail5>(*HeroInfoList, std::array{hero.info.itemId}, &FightHeroDetail5::setData);
    }

private:
    void loaded() override { setOperatorState(); }

    BIND(Sprite, heroIcon)
    BIND(NewScrollViewV2, HeroInfoList)
};
SCREEN(FightHeroInfoStory)

void GameMainScene::enterHeroInfoStory(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // setData takes the hero by reference, so he must be found before the dialog is popped.
    if (auto* s = hero ? pop<FightHeroInfoStory>(2) : nullptr) {
        s->setData(*hero);
        s->setVisible(true);
    }
}

SCREEN(FightHeroStory)

void FightHeroStory::setData(int64_t uuid) {
    constexpr size_t mostVariants = 4;
    // Emptied before the hero is looked up, so an unknown one leaves an empty panel and not the
    // pages of the hero before him.
    wjStory->clearItem();
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    if (!hero || !hero->row) return;
    addCell<FightHeroDetail2>(*wjStory).setStaticData(hero->row->id);
    for (Node* row : relationRows(hero->row->baseHero, hero)) wjStory->addItem(row);
    // Looked up by the base hero, so the panel lists the same variants whichever of them he is
    // now.
    const std::vector<int> variants = Role::self()->getSameHeroStaticIdByBeforeQianZhiHeroId(hero->row->baseHero);
    // At most four variants get a cell: of six, slots 0 to 3 are shown, and with two the loop ends
    // after slot 1.
    for (size_t slot = 0; slot < std::min(variants.size(), mostVariants); ++slot) {
        // The story is told only for a variant that he has obtained. The cell for the others
        // receives the slot, counted from 0, and not the hero's id.
        if (hero->IsHaveGetQianZhiByHeroId(variants[slot])) addCell<FightHeroDetail5>(*wjStory).setData(variants[slot]);
        else addCell<FightHeroDetail5a>(*wjStory).setData(int(slot));
    }
    addCell<FightHeroDetail4>(*wjStory).setData(hero->row->id);
    wjStory->align({});
}
