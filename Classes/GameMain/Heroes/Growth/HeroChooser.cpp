/*
 * Draws a row for one hero and passes its taps on to the screen that holds the list. The row keeps
 * no separate record of being picked: the visible Chooseing node tells whether a tap picks or
 * gives back, and the chooser has the last word on a pick.
 */
#include "Classes/GameMain/Heroes/Growth/HeroChooser.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"

SCREEN(ChooseLevelupHeroInfoLayer)

void ChooseLevelupHeroInfoLayer::Show(int64_t uuid, int mode, bool chosen) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    if (!hero) return;
    uuid_ = uuid;
    if (Sprite* head = hero->row ? Sprite::create(hero->row->headIcon) : nullptr) {
        HeroHead->setNormalImage(head);
        HeroHead->setSelectedImage(nullptr);
    }
    Chooseing->setVisible(chosen);
    setAllTextInfo(uuid, mode);
}

void ChooseLevelupHeroInfoLayer::setAllTextInfo(int64_t uuid, int mode) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    if (!hero) return;
    HeroSrongLevel->setString("%d", hero->info.level);
    HeroAbility->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    showNameInQuality(*HeroName, *hero);
    // Any other mode leaves the two experience nodes as the last call or the layout set them.
    if (mode != WithoutExperience && mode != WithExperience) return;
    HeroExpText->setVisible(mode == WithExperience);
    HeroExp->setVisible(mode == WithExperience);
    HeroExp->setString("%d", RoleAssist::getQianghuaGiveExp(hero));
}

void ChooseLevelupHeroInfoLayer::ChooseClick() {
    Node* above = this;
    for (int i = 0; i < 3 && above; ++i) above = above->getParent();    // the list's content, the list, its screen
    auto* chooser = dynamic_cast<HeroChooser*>(above);
    if (!chooser) return;
    if (Chooseing->isVisible()) {
        Chooseing->setVisible(false);
        chooser->UnChooseHero(uuid_);
    } else {
        // The mark follows the answer, so a refused hero stays unmarked while another is picked.
        Chooseing->setVisible(chooser->ChooseHero(uuid_));
    }
}
