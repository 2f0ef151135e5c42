// One reward as many screens show it: icon, name and count, with a badge and a glow when it has just been won.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/reward.h"

struct ItemTableData;

class BagGiftOpenInfoCCB : public Screen<BagGiftOpenInfoCCB> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::iconClick, "btnIcon"); }
    static bool isValidData(const RewardItem&);    // whether there is anything to show of it

    void setData(const RewardItem&, bool clickable, bool showButton = true);    // a tap tells about the item
    void setBonusType(int type, int id);                                        // what a card of the player's added to it
    void addEffectSpineAndSetVisible();                                         // hidden, until
    void playSpineAnimation();                                                  // it appears with a flash
    Point getIconPos() const;                                                   // in the world
    const RewardItem& reward() const { return reward_; }

private:
    void loaded() override;
    void iconClick();

    RewardItem reward_;
    int badge_ = 0;
    BIND(Label, name, num)
    BIND(Sprite, icon, vip)
    Bound<stage::Node> body{*this, "Node"};
    BIND(stage::Node, NodeSpine, NodeSpine_whole)
    BIND(MenuItem, btnIcon)
};

const ItemTableData* itemOf(const RewardItem&);    // that it is, or that stands for it; null: none

// "Sword x3"; empty for what has no name.
std::string generateStrFromRewardItem(const RewardItem&);

// Fills a node with cells, five in a row, the first ones at the bottom.
void fillNode(stage::Node&, const std::vector<RewardItem>&, float scale = 1, bool showButton = true);
