// What shows when the server answers about things in the bag, from whichever screen it was asked.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/names/DropKind.h"
#include "protocol/MessageId.h"
#include "protocol/gift.h"
#include "protocol/hero.h"
#include "protocol/role.h"
#include "protocol/treasure.h"

static void showOpened(const STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE& r) {
    mainScene().hideWaittingLayer();
    mainScene().enterGiftBagPrompt(r.rewards);
}

// ---- Pieces

// Only a hero who comes alone gets his painting.
static void showMade(const std::vector<RewardItem>& rewards) {
    mainScene().enterGiftBagPrompt(rewards);
    if (rewards.size() > 1) mainScene().skipGiftBagPainting();
}

// A bag over its limit takes nothing that is made.
static bool madeNothing(const STRUCT_NS_ROLE_PIECE_COMPOUND& r) {
    if (r.rewards.empty()) bagRoom(0);
    return r.rewards.empty();
}

static void showComposed(const STRUCT_NS_ROLE_PIECE_COMPOUND& r) {
    constexpr int shownAsItem = 256;    // though it has a hero's row
    GameMainScene& scene = mainScene();
    scene.hideWaittingLayer();
    if (madeNothing(r)) return;
    const auto made = std::ranges::find_if(r.rewards, [](const RewardItem& reward) { return reward.kind == DropKind::Item; });
    if (made == r.rewards.end() || made->id == 0) return;

    if (HeroTableData::getById(made->id) && made->id != shownAsItem) {
        showMade(r.rewards);
    } else if (PetTableData::getById(made->id)) {
        broadcast(petComposed);
        calls::playPetAnimation();
    } else {
        if (r.rewards.size() > 1) scene.enterGiftBagPrompt(r.rewards);
        else scene.enterRewardItemInfo(made->id, made->count);
        broadcast(piecesComposed);
    }
}

static void showAllComposed(const STRUCT_NS_ROLE_PIECE_COMPOUND& r) {
    mainScene().hideWaittingLayer();
    if (madeNothing(r)) return;
    showMade(r.rewards);
    broadcast(piecesComposed);
}

// ---- Treasures that were taken apart. Their own screens hear of it first, and pass it on.

template<class Reply> static void showDecomposed(const Reply& r) {
    constexpr int tooPoor = 1;
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
    else toast(r.result == tooPoor ? "TREASURE_FENJIE_NO_MONEY" : "TREASURE_FENJIE_FAIL");
    mainScene().hideWaittingLayer();
}

// ---- Heroes

static void showNewHeroes(const STRUCT_NCS_ROLE_ADD_NEW_HEROS&) { mainScene().refreshMenuTips(); }
static void showHeroTurned(const STRUCT_NS_ROLE_HERO_TO_ITEM&) { toast("HERO_TO_ITEM"); }

static const SceneRows shown{showOpened,
                             {showComposed, MessageId::PieceCompose},
                             {showAllComposed, MessageId::PieceComposeAll},
                             showDecomposed<STRUCT_NCS_ROLE_TREASURE_DECOMPOSE_RESPONSE>,
                             showDecomposed<STRUCT_NCS_ROLE_TREASURE_QUICK_DECOMPOSE_RESPONSE>,
                             showNewHeroes,
                             showHeroTurned};
