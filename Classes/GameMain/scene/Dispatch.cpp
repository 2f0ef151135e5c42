// The main scene hears last what the server says: the rows here and beside the features show it.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/MessageRows.h"
#include "Classes/GameMain/scene/messages/Fight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/MessageId.h"
#include "protocol/playerdetails.h"

#include <cstdlib>

constexpr uint32_t bagSync = MessageId::BagSync;

static MessageRows& rows() {
    static auto& all = *new MessageRows;
    return all;
}

SceneRows::SceneRows(std::initializer_list<MessageRow> list) {
    for (const MessageRow& row : list) {
        if (rows().has(row.id)) {
            logError("scene", "two functions of the main scene take message %d", row.id);
            std::abort();
        }
        rows().add({row});
    }
}

// The first bag after a login opens the gate, whether it can be read or not. Before it, no message belongs to this player.
static const bool gated = [] {
    MessagePump::GetInstance()->hooks.gate = [](const NetworkMsg& msg) {
        if (uint32_t(msg.id) == bagSync) GameMainScene::doMsg = true;
        return GameMainScene::doMsg;
    };
    return true;
}();

bool GameMainScene::hasRow(uint32_t id) const { return rows().has(id); }

bool GameMainScene::onMessage(NetworkMsg& msg) {
    logInfo("scene", "#####onmessage %d", msg.id);
    if (!doMsg) return false;
    const bool handled = rows().call(msg);
    if (isOnStage()) {
        refreshMenuTips();
        ScreenCore::refreshAllDots();
    }
    return handled;
}

// ---- What no feature shows

static void cheated(const None&) {
    toast("PVE_ERROR_CODE_CHEAT");
    broadcast(cheatFound);
}
static void taken(const None&) {}

// Another player, whom a list or the chat asked about.
static void showPlayer(const STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_RESPONSE& r) {
    GameMainScene& scene = mainScene();
    if (!r.success) toast("RANKLIST_ROLE_DETAILS_ERROR");
    else if (scene.m_nLayerState == Page::PeachGarden) scene.enterOtherHeroInfo(r.details, 0);
    else scene.enterPlayerOtherInfoUI(r.details, false, 0);
}

static const SceneRows own{{cheated, MessageId::PveCheated},
                           {taken, MessageId::RedDots1},
                           {taken, MessageId::RedDots2},
                           {showPlayer, MessageId::RankedPlayer},
                           {showPlayer, MessageId::ArenaRankedPlayer}};
