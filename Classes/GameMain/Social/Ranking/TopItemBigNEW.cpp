/*
 * Fills a panel of three places from a list of heroes or players, and asks for a player's details
 * on a tap. Both ways of filling it clear the panel first, then show only the places the list has
 * entries for. Names and pictures go to the view of an entry's rank, while a tap finds its player
 * by position in the list. The list must therefore come in rank order for the two to agree.
 */
#include "Classes/GameMain/Social/Ranking/TopItemBigNEW.h"

#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"

SCREEN(TopItemBigNEW)

void TopItemBigNEW::describe(Spec& s) {
    s.file("TopZgzlCCB1NEW")
        .click("first_click", &Self::click, "first_Click", 0)
        .click("second_click", &Self::click, "second_Click", 1)
        .click("third_click", &Self::click, "third_Click", 2);
}

void TopItemBigNEW::loaded() {
    // Transparent and not hidden: the tap areas keep their place without being drawn.
    for (const auto* area : {&first_Click, &second_Click, &third_Click}) (*area)->setOpacity(0);
}

void TopItemBigNEW::clear() {
    roleIds.clear();
    for (const View& v : views) {
        for (Node* node : std::initializer_list<Node*>{&*v.picture, &*v.hero, &*v.name, &*v.level}) node->setVisible(false);
        v.figure->removeAllChildren();
    }
}

void TopItemBigNEW::setData(const std::vector<STRUCT_HERO_RANKINFO>& entries) {
    clear();
    for (const STRUCT_HERO_RANKINFO& entry : entries) {
        roleIds.push_back(entry.roleId);
        // The id is kept even for a rank outside 0 to 2, so positions in roleIds match the list.
        if (entry.rank < 0 || entry.rank > 2) continue;
        View& view = views[entry.rank];
        view.picture->setVisible(true);
        if (const HeroTableData* hero = HeroTableData::getById(entry.heroId)) {
            view.hero->initWithFile(hero->headIcon);
            view.hero->setScale(0.3f);
            view.hero->setVisible(true);
        }
        view.tell(entry.name, entry.level);
    }
}

void TopItemBigNEW::setData(const std::vector<STRUCT_ZHUGONG_RANKINFO>& entries, RANK_LIST_TYPE kind) {
    clear();
    for (const STRUCT_ZHUGONG_RANKINFO& entry : entries) {
        const size_t position = roleIds.size();    // figures stand in the order of the list, all else by place
        roleIds.push_back(entry.roleId);
        // Any kind but power or stars gives -1: ids are kept, nothing is drawn.
        const int place = kind == ByPower ? entry.powerRank : kind == ByStars ? entry.starRank : -1;
        if (place < 0 || place > 2) continue;
        views[place].picture->setVisible(true);
        const MasterTableData* lord = MasterTableData::getById(entry.figureId);
        // Without a lord's row or a figure, name and level stay hidden. An entry at position 3
        // with place 1 gets no figure, but its name still goes to views[1].
        const bool drawn = lord && (position > 2 || addFigure(*views[position].figure, lord->figure));
        if (drawn) views[place].tell(entry.name, entry.level);
    }
}

void TopItemBigNEW::View::tell(const std::string& playerName, int playerLevel) {
    name->setVisible(true);
    name->setString(playerName);
    level->setVisible(true);
    level->setString(textOr("LEVEL_FORMAT", "%d级", playerLevel));
}

void TopItemBigNEW::click(int entry) {
    // With one entry, a tap on the second place is ignored.
    if (size_t(entry) < roleIds.size()) askForPlayer(roleIds[size_t(entry)]);
}
