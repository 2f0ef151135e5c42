// What the lord's skills are paid with. It never grows by itself: it flies in from fallen enemies.
#pragma once

#include "Classes/Core/net/Encryptor.h"
#include "Classes/Fight/Field/Extremes.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

class EnergyBar : public Screen<EnergyBar, stage::Layer> {
public:
    static void describe(Spec& s) { s.file("PveEnergyBar"); }

    void begin(int energy, int most);
    int energy() const { return energy_.read(); }
    void add(int amount, int npcType = 0);    // of the enemy who has left it. Below 0 it spends; what exceeds the maximum is lost
    void flyIn(Node& over, Point from, int amount, int npcType);    // counts when it lands

    struct Gains : Extremes {
        int count = 0, ofBosses = 0;
    };
    const Gains& gains() const { return gains_; }    // for the server

    Callback<> changed;

private:
    void loaded() override;
    void refresh();

    EncryptorType<int> energy_;
    int most_ = 1;
    Gains gains_;
    Gauge bar_;
    BIND(Sprite, Energy)
    BIND(Label, EnergyText)
    BIND(Node, nodeOrb, nodeGlow)
    Bound<Node> fullMark{*this, "MAX"};
};
