// The screen between the big scenes of the game: it loads what the next one needs, shows how far it is, and hands over.
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/GameMain/widgets/ExitLayer.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/public/Kinds.h"
#include "stage/Preloader.h"

#include <optional>

class GameLoadingNew;

// What is loaded, and where it leads: 0 into the game, 3 and 4 into a battle, most others from a battle to some screen.
using ResourceType = Kind<struct ResourceTypeTag>;

class ResourceLoaderLayer : public ExitLayer, public MessageHandlerInterface {
public:
    static stage::Scene* scene(ResourceType);

    explicit ResourceLoaderLayer(ResourceType);
    bool init() override;
    void onEnter() override;
    void update(float);
    bool onSocketClose(SOCKET_TAG) override;

    void initLoader();    // a scenery behind all,
    void runLoader();     // which moves to and fro

private:
    // ---- What the next scene needs
    void startLoadResource(float);
    void load();
    bool loadGameMainSceneLayer(float& shown);
    bool buildInterface(float& shown);
    bool initFightSound(float& shown);

    // ---- To the next scene
    void handOver(bool reconnected);
    void askForPlayer();
    void noAnswer(float);
    void playerCame();
    void ReplaceSceneFromResourceLoaderLayerToGameMainScene(float);
    void showReconnect();
    void onReconnectCallback();

    enum class Step : uint8_t { Begins, Loads, WaitsForPlayer, Reconnects, Over } step_ = Step::Begins;
    const ResourceType type_;
    Ref<GameLoadingNew> face_;
    bool lineClosed_ = false;
    Weak<stage::ParallaxNode> scenery_;
    float sceneryWidth_ = 0;

    FightResources needed_;
    std::optional<stage::Preloader> preloader_;    // from the start of loading on
    int climbed_ = 0;                              // percent since all lists are read
    bool built_ = false;

    enum class Group : uint8_t { Base, Releasable, Resident } group_ = Group::Base;    // of the main scene's pieces
    float builtPercent_ = 0;
    std::optional<std::vector<std::string>> sounds_;
    size_t nextSound_ = 0;
};
