// The last message about a player who entered the game, or came back after his line was lost: the city opens.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/Shell/ReconnectLayer.h"
#include "protocol/MessageId.h"

static void finishReconnect(const ReconnectLayer& layer) {
    constexpr int darkBackground = 1170;    // of a story: it goes on
    const bool overCity = layer.getParent() == GameMainScene::scene() && !GameMainScene::scene()->getChildByTag(darkBackground);
    layer.onSync();
    if (overCity) mainScene().enterMainPage();
    ReconnectLayer::CloseReconnectLayer();
}

static void complete(const None&) {
    GameMainScene& scene = mainScene();
    scene.RefreshRoleInfoLayer();
    broadcast(roleChanged);
    broadcast(roleComplete);
    scene.refreshOpenBuilding();
    if (const Ref<ReconnectLayer> layer = ReconnectLayer::getInstance()) finishReconnect(*layer);
    else scene.enterMainPage(true, false, false);
    scene.updateUIWithItem();
}
static const SceneRows shown{{complete, MessageId::RoleComplete}};
