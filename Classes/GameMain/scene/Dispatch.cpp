// The main scene hears last what the server says: the rows here and beside the features show it.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/MessageRows.h"
#include "Classes/Core/role/Role.h"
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
    return rows().call(msg);
}

// ---- Red dots

static void workOutDots() {
    if (!GameMainScene::doMsg) return;    // the player has logged out with that message
    Role::self()->updateChengzhangjihua();
    if (!mainScene().isOnStage()) return;
    mainScene().refreshMenuTips();
    mainScene().refreshCityTips();
    ScreenCore::refreshAllDots();
}

namespace {

// Whatever the server says may be the reason of a dot or its end, whoever takes the message.
class DotKeeper : public MessageHandlerInterface {
    Standing standing() const override { return Standing::Model; }
    bool onMessage(NetworkMsg&) override {
        MessagePump::GetInstance()->afterMessages(workOutDots);
        return false;
    }
};
const DotKeeper& keeper = *new DotKeeper;    // outlives every scene

}    // namespace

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
