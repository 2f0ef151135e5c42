// The cells of the arena's three lists.
#pragma once

#include "Classes/FightPVP/Arena/arena.h"

// ---- Opponents

// One who stands above the player.
class PVPTargetSelectorItem : public Screen<PVPTargetSelectorItem> {
public:
    static void describe(Spec&);
    // Virtual because PVPTargetSelector fills all kinds of cell through a pointer to this class,
    // and the player's own cell adds its coins.
    virtual void setRole(const PVP_LIST_INFO&);

protected:
    void loaded() override;
    // Sends the entry as it was drawn. The ranks may have moved since, and
    // PVPTargetSelector::refused deals with that.
    void fight_handler() { arena::challenge(entry_); }
    void playerheadimage_handler();

    // What the cell shows now. Derived cells read it too, for sweeps and for redrawing.
    PVP_LIST_INFO entry_;

private:
    BIND(MenuItemImage, playerheadimage)
    BIND(Node, NodeTitle, first, second, third)
    BIND(BitmapLabel, rank)
    BIND(Label, name, level, HeroAbility)
};

// One below him, who can also be swept.
class PvpEnemyInfoCCB3 : public Screen<PvpEnemyInfoCCB3, PVPTargetSelectorItem> {
public:
    static void describe(Spec&);

private:
    void manyTimesClick() { arena::beginSweeps(entry_); }
};

class PVPSelfItem : public Screen<PVPSelfItem, PVPTargetSelectorItem> {
public:
    static void describe(Spec&);
    void setRole(const PVP_LIST_INFO&) override;

private:
    void refresh();
    void exchangeHandler();

    BIND(Label, itemNum)
};

// ---- Ranks

// One of the first three.
class PvpLayerRankCCB1 : public Screen<PvpLayerRankCCB1> {
public:
    static void describe(Spec&);
    // Virtual because one pointer type fills both the rows with medals and those with a number.
    virtual void setPvpData(const PVP_LIST_INFO&);
    void updateGoodBtnState();    // the player's like has counted
    // Lets PVPTargetSelector::liked find the row that a reply belongs to.
    int32_t roleId() const { return roleId_; }

protected:
    // The result isn't used here, so the button stays on until updateGoodBtnState;
    // PvpLayerRankCCB2 turns it off sooner.
    virtual void goodBtnClick() { arena::like(roleId_); }
    BIND(MenuItem, goodBtn)
    BIND(Node, first, second, third)

private:
    void click() { arena::askForDetails(roleId_); }

    int32_t roleId_ = 0;
    // With 64 bits, counting up needs no check at the 32-bit limit.
    int64_t likes_ = 0;
    BIND(Node, pvpInfo, NodeTitle, selfNode)
    BIND(Label, pvpplayername, pvpplayerlv, pvpfightpoint, goodCount)
    BIND(Sprite, pvpplayericon)
};

class PvpLayerRankCCB2 : public Screen<PvpLayerRankCCB2, PvpLayerRankCCB1> {
public:
    void setPvpData(const PVP_LIST_INFO&) override;

private:
    void goodBtnClick() override;

    BIND(Node, other)
    BIND(BitmapLabel, pvprank)
};

// ---- Rewards

class PvpJJCgzCCB1 : public Screen<PvpJJCgzCCB1> {
public:
    void setData(int place, const std::vector<RewardItem>&);

private:
    BoundList<CommItemCCB> cells{*this, "BotItem%d", 1, 4};
    // Node_1 to Node_3 stand at indexes 0 to 2.
    BoundList<Node> medals{*this, "Node_%d", 1, 3};
};

class PvpJJCgzCCB2 : public Screen<PvpJJCgzCCB2> {
public:
    void setRank(const arena::Band&, const std::vector<RewardItem>&);

private:
    BoundList<CommItemCCB> cells{*this, "BotItem%d", 1, 3};
    BIND(Label, lblRank)
};
