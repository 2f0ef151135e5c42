// A god beside his UR form: what the preview promises, and what the result shows. 520 x 660.
#pragma once

#include "Classes/GameMain/Heroes/Details/FourLabels.h"

class Hero;

// His second innate skill, by which pages tell of a UR hero. They stay as they are without its row.
void showUrSkill(const Hero&, Sprite& icon, Label& name, Label& description);

class UrComparison : public Screen<UrComparison> {
public:
    void show(int godId, std::span<const float> ratesOfGod, const Hero& form);

private:
    struct Side {
        Bound<Sprite> icon, badge;
        Bound<Label> name;
        Bound<Node> mark;
        FourLabels growth, rates;

        void show(int heroId, int awakening, std::span<const float> rates);
    };
    Side god_{{*this, "oldImage"},
              {*this, "markWake1"},
              {*this, "oldName"},
              {*this, "spineold_node"},
              {*this, "heroAttrValue1grow", "heroAttrValue2grow", "heroAttrValue3grow", "heroAttrValue4grow"},
              {*this, "heroAttrValue1", "heroAttrValue2", "heroAttrValue3", "heroAttrValue4"}};
    Side form_{{*this, "newImage"},
               {*this, "markWake2"},
               {*this, "newName"},
               {*this, "spinenew_node"},
               {*this, "heropreviewAttrValue1grow", "heropreviewAttrValue2grow", "heropreviewAttrValue3grow",
                "heropreviewAttrValue4grow"},
               {*this, "heropreviewAttrValue1", "heropreviewAttrValue2", "heropreviewAttrValue3", "heropreviewAttrValue4"}};
    BIND(Sprite, skill_old)
    BIND(Label, skillname_txt, skillinfo_txt)
};
