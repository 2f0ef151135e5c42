/*
 * Fills one cell for an enemy: his number, the badge of his type and a still picture of him. The
 * picture is the first frame of his downward walk, taken from a figure that is loaded just for
 * this. An unknown id leaves the cell as it was.
 */
#include "Classes/GameMain/kit/Enemies/AssociationBattleRole.h"

#include "Classes/GameMain/widgets/GameObjAvatar.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PveFightTables.h"

SCREEN(AssociationBattleRole)

void AssociationBattleRole::setData(int npcId, int count) {
    if (!NPCTableData::getById(npcId)) return;
    lblName->setString("%d", count);
    // The index is the type. Type 4 has no badge, so the null is skipped and the five others are
    // hidden, as they are for a type outside 0 to 5.
    const Bound<Node>* const badges[] = {&spNormal, &spWukang, &spFakang, &spBoss, nullptr, &spSpecial};    // by type
    const int type = RoleAssist::getNpcTypeById(npcId);
    for (int i = 0; i < int(std::size(badges)); ++i)
        if (badges[i]) (*badges[i])->setVisible(i == type);
    if (stage::SpriteFrame* frame = getNpcSpriteFrame(npcId)) spAvatar->initWithFrame(frame);
}

stage::SpriteFrame* getNpcSpriteFrame(int npcId) {
    const NPCTableData* npc = NPCTableData::getById(npcId);
    GameObjAvatar* figure = GameObjAvatar::create();
    return npc && figure->Load(npc->avatarId, false) ? figure->getFirstSpriteFrame(AnimateType::Walk, Direction::Down) : nullptr;
}
