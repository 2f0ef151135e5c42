// What the main scene consists of. Only its own sources include this.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

#include <array>
#include <functional>

// The pieces that stand before a screen is opened, in the order in which they are built.
enum class Piece {
    Menu,
    Pages,
    Bar,
    Pop1,
    Pop2,
    Pop3,
    City,
    Friends,
    GatesNormal,
    GatesElite,
    Bag,
    HeroBag,
    LineUp,
    Chapters,
    Count
};

struct GameMainScene::Interface : Counted {
    std::array<Weak<Node>, size_t(Piece::Count)> pieces;
    Node* at(Piece p) const { return pieces[size_t(p)].get(); }
    PopNodeLayer* popLayer(int number) const;    // 1 to 3, or null
    int layerOverOthers(const ScreenClass&) const;
    Weak<Node>* resident(const ScreenClass&);    // the place of a screen that stays when it is hidden, or null

    // What the screens that are up say of themselves: see DialogState.h.
    struct Stated {
        Weak<Node> dialog;
        GameMainLayerState state;
    };
    std::vector<Stated> dialogStates;    // the newest last
    GameMainLayerState pageState;
    bool pageIsNew = false;    // and has said nothing yet
    void settleState(const PopNodeLayer* closing = nullptr);

    struct Unasked {    // what opens by itself: see shown.h
        int layer;
        std::function<void()> show;
    };
    std::vector<Unasked> unasked;
    void showNextUnasked();

    std::vector<int> openings;    // of buildings that have come with a new level, and that he hasn't seen yet
    bool showNextOpening();

    RunActionTypeWithScene afterCurtain = RunActionTypeWithScene::Nothing;

    int day = 0;    // that he has seen begin, or on which he came; since 1970
    float sinceTimeReport = 0, sinceSecond = 0, sinceCleaning = 0;
    bool firstRechargeMayPop = true, buildingOpens = false, dayBeganInBattle = false, reloginUnchecked = true,
         treasureMapNews = true;
};
