/*
 * Builds the awakening section of a hero's page. awakeningGiftRows makes a heading, then walks the
 * levels from 2 to the highest one he can reach and makes a row for each that has gift data, drawn
 * as owned or as locked. The rows come back in display order without a parent, so the caller has
 * to put them into a list.
 */
#include "Classes/GameMain/Heroes/Details/AwakeningGifts.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"

class FightHeroDetail8 : public Screen<FightHeroDetail8> {};
SCREEN(FightHeroDetail8)

class FightHeroDetail8CCB : public Screen<FightHeroDetail8CCB> {
public:
    void setData(int level, bool owned, const std::string& name, const std::string& text) {
        NodeActive1->setVisible(owned);
        openLimit1->setVisible(!owned);
        openLimit1->setString(textOf("JUEXING_JIHUO", level));
        lblCompany1->setString(name);
        lblAtt1->setString(text);
        // The layout gives the text the colour of what he has, and the name that of what he hasn't.
        if (owned) lblCompany1->setColor(lblAtt1->getColor());
        else lblAtt1->setColor(lblCompany1->getColor());
    }

private:
    BIND(Node, NodeActive1)
    BIND(Label, lblAtt1, lblCompany1, openLimit1)
};
SCREEN(FightHeroDetail8CCB)

std::vector<Node*> awakeningGiftRows(int heroId, int awakening) {
    const int highest = Role::self()->getHeroMaxJXLvByHeroId(heroId);
    if (highest <= 1) return {};
    std::vector<Node*> rows{FightHeroDetail8::createInstance()};
    // Rows start at level 2 but are numbered from 1. With highest 3 and awakening 2, level 2 is
    // owned, and level 3 is locked with the number 2 in its text.
    for (int level = 2; level <= highest; ++level) {
        const HeroJueXingTableData* gift = RoleAssist::getJueXingPData(heroId, level);
        // A level without a gift leaves no gap in the list, and the later rows keep their numbers
        // because these come from the level.
        if (!gift) continue;
        auto* row = FightHeroDetail8CCB::createInstance();
        row->setData(level - 1, awakening >= level, gift->giftName, gift->giftText);
        rows.push_back(row);
    }
    return rows;
}
