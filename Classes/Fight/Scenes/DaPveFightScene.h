// The battle of a daily dungeon: a gate like any other, with a result of its own and another way back.
#pragma once

#include "Classes/Fight/PveFightScene.h"

class DaPveFightScene : public PveFightScene {
public:
    static DaPveFightScene* create() { return stage::create<DaPveFightScene>(); }
    bool init() override;

    void startGameCallback() override;
    void fightEnd(bool win) override;
    void onBackGame(ResourceType) override;
    bool onMessage(NetworkMsg&) override;

private:
    PanelRules panelRules() override;
    void reportResult() override;
    void reconnectInCity(ReconnectLayer&) override {}    // the player is asked
};
