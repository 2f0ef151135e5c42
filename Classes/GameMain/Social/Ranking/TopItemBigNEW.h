// The first three of a board in a panel of their own, for screens that don't list the others.
#pragma once

#include "Classes/GameMain/Social/Ranking/ranking.h"
#include "Classes/GameMain/widgets/Screen.h"

class TopItemBigNEW : public Screen<TopItemBigNEW> {
public:
    static void describe(Spec&);
    void setData(const std::vector<STRUCT_HERO_RANKINFO>&);
    void setData(const std::vector<STRUCT_ZHUGONG_RANKINFO>&, RANK_LIST_TYPE);    // by power or stars

private:
    struct View {
        void tell(const std::string& playerName, int playerLevel);

        Bound<Sprite> picture, hero;
        Bound<Label> name, level;
        Bound<Node> figure;
    };
    void loaded() override;
    void clear();
    void click(int entry);

    std::vector<int32_t> roleIds;
    View views[3] = {
        {{*this, "first"}, {*this, "first_hero"}, {*this, "FirstName"}, {*this, "FirstLV"}, {*this, "firstview"}},
        {{*this, "second"}, {*this, "second_hero"}, {*this, "secondName"}, {*this, "secondLV"}, {*this, "secondview"}},
        {{*this, "third"}, {*this, "third_hero"}, {*this, "thirdName"}, {*this, "thirdLV"}, {*this, "thirdview"}},
    };
    BIND(MenuItemImage, first_Click, second_Click, third_Click)
};
