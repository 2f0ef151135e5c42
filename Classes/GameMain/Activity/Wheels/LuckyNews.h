// The strip of the lucky run. Each winner flips into it; then announcements scroll through.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/luckywheel.h"

#include <array>

struct LuckyRunMessageTableData;

// Which announcement comes next. Those of the three kinds take turns; each is drawn into an order of its own.
class Announcements {
public:
    Announcements();
    const LuckyRunMessageTableData* next();    // null: there are none
    void shown() { --showingsLeft_; }

private:
    const LuckyRunMessageTableData* current() const { return kinds_[kind_][place_]; }
    void leaveKind();

    std::array<std::vector<const LuckyRunMessageTableData*>, 3> kinds_;
    size_t kind_ = 0, place_ = 0;
    int showingsLeft_ = 0;
};

class LuckyNews : public Screen<LuckyNews> {
public:
    void show(const std::vector<STRUCT_LUCKYRUN_BROADCAST_ITEM>& winners);

private:
    void loaded() override;
    void showNext();
    void write(const STRUCT_LUCKYRUN_BROADCAST_ITEM&);
    void announce();
    void announceLater();

    Announcements announcements_;
    std::vector<STRUCT_LUCKYRUN_BROADCAST_ITEM> waiting_;    // the next one is the last
    BIND(Label, gonggao, before, player, between, prize)
    BIND(Node, winner)
};
