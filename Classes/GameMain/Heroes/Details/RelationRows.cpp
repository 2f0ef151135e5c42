/*
 * Builds the section on a hero's bonds: a heading, then a row for each relation that the table
 * lists. relationRows asks the owned hero which relations are active and whether his level
 * suffices, and hands both answers to the row. The row fills its locked and its active look alike
 * and shows the one that applies. The nodes are only returned; the caller puts them into its list.
 */
#include "Classes/GameMain/Heroes/Details/RelationRows.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/ItemType.h"

// The heading. It needs no data, so creating it is enough.
class FightHeroDetail6 : public Screen<FightHeroDetail6> {};
SCREEN(FightHeroDetail6, "FightHeroDetail6", "HeroDetail6")

namespace {

// A row has two of these, of which it shows one.
struct RelationLook {
    Bound<Node> node;
    Bound<Sprite> ground, icon;
    Bound<Label> name, description, bonus;

    void show(const RelationTableData& row) {
        name->setString(row.name);
        description->setString(row.description);
        bonus->setString(row.bonusText);
        // Only the first partner is pictured. With no partner, or one that the item table lacks,
        // the texts are still set and the picture stays as it was.
        const ItemTableData* partner = row.partners.empty() ? nullptr : ItemTableData::getById(row.partners.front());
        if (!partner) return;
        if (partner->type == ItemType::Hero) initHeroIconAndQuiltlyWithID(ground.get(), icon.get(), partner->id);
        else initItemIconWithID(*icon, partner->id);
    }
};

}    // namespace

class FightHeroDetail6CCB : public Screen<FightHeroDetail6CCB> {
public:
    void initWithData(const RelationTableData& row, bool active, bool levelReached) {
        // The hidden look is filled too: the hint below is placed by the name in locked_,
        // whichever look is shown.
        for (RelationLook* look : {&locked_, &active_}) {
            look->node->setVisible(active == (look == &active_));
            look->show(row);
        }
        // The level is told only while it is what's lacking. A locked relation whose level is
        // reached gets no hint; without an owned hero the level counts as not reached.
        levelHint_->setString(active || levelReached ? "" : textOf("RELATION_LIMIT_LEVEL", row.level));
        // Must follow show(), since the width depends on the name just written. The hint starts 2
        // to the right of its end.
        levelHint_->setPositionX(locked_.name->getPositionX() + locked_.name->getContentSize().width + 2);
    }

private:
    RelationLook locked_{{*this, "lock"},      {*this, "heroBg"}, {*this, "heroIcon"},
                         {*this, "storyName"}, {*this, "des"},    {*this, "buff"}};
    RelationLook active_{{*this, "unlock"},           {*this, "heroBg_unlock"}, {*this, "heroIcon_unlock"},
                         {*this, "storyName_unlock"}, {*this, "des_unlock"},    {*this, "buff_unlock"}};
    Bound<Label> levelHint_{*this, "locked"};
};
SCREEN(FightHeroDetail6CCB)

std::vector<Node*> relationRows(int heroId, const Hero* owned) {
    if (relationsOf(heroId).empty()) return {};
    const std::vector<RelationTableData*> active = owned ? owned->getRelation() : std::vector<RelationTableData*>();
    std::vector<Node*> rows{FightHeroDetail6::createInstance()};
    for (const RelationTableData* relation : relationsOf(heroId)) {
        auto* row = FightHeroDetail6CCB::createInstance();
        // Active relations are matched by address, not by content, so getRelation() has to return
        // pointers to the same table rows as relationsOf().
        row->initWithData(*relation, std::ranges::count(active, relation), owned && owned->info.level >= relation->level);
        rows.push_back(row);
    }
    return rows;
}
