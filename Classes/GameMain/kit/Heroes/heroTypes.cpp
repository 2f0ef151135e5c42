#include "Classes/GameMain/kit/Heroes/heroTypes.h"

#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

std::string heroTypeName(int heroType) {
    static constexpr std::pair<int, const char*> keys[] = {
        {0, "HERO_TYPE_ARCHER_NAME"},  {1, "HERO_TYPE_MAGICIAN_NAME"}, {2, "HERO_TYPE_WARLOCK_NAME"},
        {3, "HERO_TYPE_WARRIOR_NAME"}, {6, "HERO_TYPE_GOD_NAME"},      {12, "HERO_TYPE_GUANG_NAME"},
        {13, "HERO_TYPE_AN_NAME"},
    };
    for (const auto& [type, key] : keys)
        if (type == heroType) return textOf(key);
    return "";
}

void showTypeChart(Node& small, Node& large) {
    const bool rarestOpen = role<RoleHeroes>().isUrLightHeroOpen || role<RoleHeroes>().isUrDarkHeroOpen;
    small.setVisible(!rarestOpen);
    large.setVisible(rarestOpen);
}

class FightHeroTypeRelation : public Screen<FightHeroTypeRelation> {
public:
    // What can be had is told only after the first screens have been built.
    void setVisible(bool on) override {
        if (on) loaded();
        Screen::setVisible(on);
    }

private:
    void loaded() override { showTypeChart(*relation1_node, *relation2_node); }

    BIND(Node, relation1_node, relation2_node)
};
SCREEN(FightHeroTypeRelation)
