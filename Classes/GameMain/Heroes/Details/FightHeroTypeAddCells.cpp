/*
 * Fills three kinds of list cell about heroes of a special type: a heading, a mark for the kind of
 * battle, and the bonuses for one head count. The cells keep none of the values they are given, so
 * a change is shown only by calling setData again. The bonus lines are written by a free function
 * that takes the labels from its caller, so other pages can use it too.
 */
#include "Classes/GameMain/Heroes/Details/FightHeroTypeAddCells.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/HeroClass.h"
#include "base/Whole.h"

SCREEN(FightHeroTypeAddCCB1)
SCREEN(FightHeroTypeAddCCB2)
SCREEN(FightHeroTypeAddCCB3)

void FightHeroTypeAddCCB1::setData(int heroType, int count) {
    NodeAct->setVisible(count > 0);
    NodeUn->setVisible(count == 0);
    for (const auto& [picture, type] :
         {std::pair{&*IMGType4, HeroClass::God}, {&*IMGLight, HeroClass::Light}, {&*IMGDark, HeroClass::Dark}}) {
        picture->setVisible(heroType == type);
        picture->setGrey(count == 0);
    }
}

void FightHeroTypeAddCCB2::setData(bool inDuels) {
    pvp->setVisible(inDuels);
    pve->setVisible(!inDuels);
}

void FightHeroTypeAddCCB3::setData(int count, bool active, const std::vector<HeroZhenRongBuff>& bonuses) {
    const Color color = active ? Color{133, 225, 82} : Color{254, 255, 255};
    Title->setString(textOf("GOD_HERO_COUNT", count));
    Title->setColor(color);
    showLineUpBonuses(lines, bonuses, color);
}

void showLineUpBonuses(const BoundList<Label>& lines, const std::vector<HeroZhenRongBuff>& bonuses, Color color) {
    for (int i = 0; i < lines.size(); ++i) {
        // Lines without a bonus are hidden and bonuses without a line are dropped: two bonuses on
        // three lines hide the third.
        const bool filled = size_t(i) < bonuses.size();
        lines[i]->setVisible(filled);
        if (!filled) continue;
        const auto [type, share] = bonuses[size_t(i)];
        // The type picks the text's key. The share is a fraction and is told as a percentage: 0.25
        // becomes 25.
        lines[i]->setString(textOf(format("ZHENGRONG_ATTR_TYPE_%d", type), toInt(share * 100)));
        lines[i]->setColor(color);
    }
}
