// What the lord's skills are paid with. It never grows by itself: it flies in from fallen enemies.
#pragma once

#include "Classes/Core/net/Encryptor.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Screen.h"

class EnergyBar : public Screen<EnergyBar, stage::Layer> {
public:
    static void describe(Spec& s) { s.file("PveEnergyBar"); }

    void begin(int energy, int most);
    int energy() const { return energy_.read(); }
    void add(int amount);                              // or spends; what exceeds the maximum is lost
    void flyIn(Node& over, Point from, int amount);    // counts when it lands

    Callback<> changed;

private:
    void loaded() override;
    void refresh();

    EncryptorType<int> energy_;
    int most_ = 1;
    Gauge bar_;
    BIND(Sprite, Energy)
    BIND(Label, EnergyText)
    BIND(Node, nodeOrb, nodeGlow)
    Bound<Node> fullMark{*this, "MAX"};
};
