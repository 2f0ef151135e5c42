// The state that a dialog gives the game while it is up, as a page does. Afterwards that of the page below it counts again.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"

#include <optional>

class DialogState {
public:
    explicit DialogState(GameMainLayerState own) : own_(own) {}

    void begin() {
        below_ = mainScene().m_nLayerState;
        mainScene().setCurrentLayerState(own_);
    }
    // Another page may have come meanwhile.
    void end() {
        const std::optional<GameMainLayerState> below = std::exchange(below_, {});
        if (below && mainScene().m_nLayerState == own_) mainScene().setCurrentLayerState(*below);
    }
    bool isOver(GameMainLayerState page) const { return below_ == page; }

private:
    GameMainLayerState own_;
    std::optional<GameMainLayerState> below_;
};
