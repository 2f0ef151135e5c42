// The tab that shows one variant of a hero at a time, unlocks it and switches to it.
#pragma once

#include "Classes/GameMain/Heroes/Assistant/VariantSkills.h"
#include "Classes/GameMain/Heroes/Assistant/variants.h"

class FightHeroInfo_3_QZ : public Screen<FightHeroInfo_3_QZ> {
public:
    static void describe(Spec&);
    void setData(int heroId);            // the variant in which he is
    void setQiZhiData(int variantId);    // shows another
    void showInfusionDot();
    void hideInfoNode() { moreInfoCCB->setVisible(false); }

private:
    void showFamily(const HeroTableData& shown, const Hero&);
    void showBonuses(const HeroTableData&);

    void toggleInfo() { moreInfoCCB->setVisible(!moreInfoCCB->isVisible()); }
    void choose(int number);
    void openComments();
    void openInfusion();
    bool ownsFamily();    // or tells him
    void unlock();
    void switchTo();

    int current_ = 0, shown_ = 0, base_ = 0;
    BIND(Node, NodeSpine, moreInfoCCB, unlockBtn, changeBtn, infuseBtn, infuseTip)
    BIND(Sprite, HeadImg, HeroProIcon)
    BIND(Label, HeroName, ZZ_info, speed_info, range_info, Damage_info)
    BIND(VariantSkills, skills)
    BoundList<Node> buttons_{*this, "icon%dBtn", 1, mostVariants}, inUse_{*this, "usingMark", mostVariants};
    BoundList<Node> frames_{*this, "heroicon%d", 0, mostVariants - 1}, canUnlock_{*this, "CanUnlockMark%d", 0, mostVariants - 1};
    BoundList<Sprite> icons_{*this, "QZicon%d", 0, mostVariants - 1};
};
