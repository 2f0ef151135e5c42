// The player's name, silver, ingots and power, at the top of a page that hides his bar: <include file="UI/TopPlayerInfo"/>.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class TopPlayerInfo : public Screen<TopPlayerInfo> {
public:
    static void describe(Spec&);
    void refresh();

    Callback<> onIngots;    // the plus beside them; by default it leads to the recharge

private:
    void addGoldClick();
    void addDemondClick();

    BIND(Label, RoleName, JinBi, YuanBao)
    BIND(BitmapLabel, lblFightPoint)
};
