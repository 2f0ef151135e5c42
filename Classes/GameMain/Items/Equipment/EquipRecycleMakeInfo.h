// Makes a piece of a suit out of a scroll, stones, and perhaps a lesser piece. 544 x 440; no screen embeds it so far.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct EquipTableData;

class EquipRecycleMakeInfo : public Screen<EquipRecycleMakeInfo> {
public:
    static void describe(Spec&);
    void setItemId(int suitItemId);

private:
    const EquipTableData* recipe() const;
    void updateUI();
    void showNeed(int slot, int itemId, int count, int held);
    void showScrollPieces(const EquipTableData&, bool lacksScroll);
    void make();
    void tellOfResult();
    void tellOfNeed(int number);

    int itemId_ = 0;
    BIND(Sprite, makeicon)
    BIND(MenuItem, makebutton)
    BIND(Label, name, HeroAbility)
    BIND(Node, scrollNotEnough, kehecheng)
    BoundList<Node> need_{*this, "need%d", 1, 3};
    BoundList<Sprite> icon_{*this, "heroheadimage%d", 1, 3};
    BoundList<Label> name_{*this, "name%d", 1, 3}, count_{*this, "Number0%d", 1, 3};
};
