// What the panels of normal and elite gates share: the gate's name, cost and drops, and the place in the star ranking.
#pragma once

#include "Classes/GameMain/Pve/Campaign/PveRecordCCB.h"
#include "Classes/GameMain/scene/messages/Activity.h"

bool hasStamina(int needed);                            // else the stamina tip opens
bool isMastered(int campaign, int gate, bool elite);    // three stars; else he is told so
bool maySweepSeveral();                                 // from a level on; else he is told so
int vipForMoreEliteFights();                            // -1: no VIP level allows more
void tellEliteLimit();
void startBattleAt(int campaign, int gate, bool elite);    // without any check

void chooseGateInPanel(int gate);    // of normal gates, which is open; one that he hasn't reached is ignored
void chooseNewestGateInPanel();      // open or not: it keeps its choice while the campaign is the same

class GatePanel : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackDropItem", &GatePanel::menuCallbackDropItem).hear(eventChanged, &GatePanel::showDoubling);
    }

protected:
    void loaded() override;
    void showGate(int gate, bool elite);

    int campaignId = 0;

private:
    void showDoubling();
    void menuCallbackDropItem(MenuItem*);

    static constexpr int dropSlots = 5;
    std::vector<int> dropItemIds;
    RankFaces faces{*this};
    BIND(Label, campaignName, lblCampName, lblTiliCost, lblPower)
    BIND(Node, mark_double, NodeEffect_pvejinru, NodeRankBubble)
    BoundList<Node> nodeDrop{*this, "nodeDrop", dropSlots};
    BoundList<Sprite> spDropIcon{*this, "spDropIcon", dropSlots};
    BoundList<MenuItem> miDrop{*this, "miDrop", dropSlots};
};
