/*
 * Draws a reward box as locked, claimable or taken, and decides what a tap on it does. A claimable
 * box is requested from the server if the bag has room; in the other states a tap shows what it
 * would drop. setState has to come before a tap, because open goes by the number and state stored
 * there. The answer to a claim arrives in showTaken, which plays the chest effect or names the
 * reason for a refusal.
 */
#include "Classes/GameMain/Guild/Beast/AssociationBeastRewardBox.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "base/Machine.h"
#include "protocol/guildfight.h"

SCREEN(AssociationBeastRewardBox)

void AssociationBeastRewardBox::loaded() { addRingOfLight(*NodeEffect); }

void AssociationBeastRewardBox::setState(int beastType, int index, RewardBoxState state) {
    constexpr int boxesOfABeast = 4;
    // Numbers run through all beasts, four to each: beast 2 with index 3 is box 11.
    number_ = beastType * boxesOfABeast + index;
    state_ = state;
    int type = 0;
    // The nodes stand in the order of the beast types, since type counts along with them.
    for (Node* closed : {&*chiyan, &*chaofeng, &*qiongqi})
        closed->setVisible(type++ == beastType && state != RewardBoxState::Taken);
    NodeEffect->setVisible(state == RewardBoxState::Claimable);
    Icon03->setVisible(state == RewardBoxState::Taken);
}

void AssociationBeastRewardBox::open() {
    if (state_ != RewardBoxState::Claimable) mainScene().enterAssociationBeastRewardCheck(number_);
    else if (bagRoom(0)) mainScene().NCFamilySSTakeBox(number_);
}

// A box has a drop for each ten levels of the player. Its last one holds for all above.
void GameMainScene::enterAssociationBeastRewardCheck(int box) {
    // Boxes count from 0 and table rows from 1, so box 11 is row 12.
    const SSBoxTableData* row = SSBoxTableData::getById(box + 1);
    if (!row || row->drops.empty()) {
        logError("guild", "the beasts' box %d has no drops", box);
        return;
    }
    // Level 37 gives band 3. With five drops, level 80 would give 8 and is held at 4, the last.
    const int band = std::clamp(Role::self()->GetRoleValue(RV_LEVEL) / 10, 0, int(row->drops.size()) - 1);
    enterShowDropId(row->drops[size_t(band)], 0);
}

static void showTaken(const STRUCT_NS_FAMILY_SS_TAKE_BOX& reply) {
    switch (reply.result) {
        case 0: mainScene().enterBoxEffect(reply.rewards); break;
        case -1:
        case -3: toast("FAMILY_DATA_ERR"); break;
        case -2: toast("FAMILY_NOT_FAMILYER"); break;
        case -4: toast("FAMILY_HAD_NO_EXP"); break;
        case -5: toast("FAMILY_SS_BOX_TAKED"); break;
    }
}
static const SceneRows shown{showTaken};
