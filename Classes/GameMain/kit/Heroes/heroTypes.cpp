/*
 * Turns a hero type into its display name and picks one of two type charts, the large one as soon
 * as either the light or the dark UR hero is open. The embeddable screen at the end makes that
 * choice when it is loaded and again whenever it is made visible.
 */
#include "Classes/GameMain/kit/Heroes/heroTypes.h"

#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/HeroClass.h"

std::string heroTypeName(int heroType) {
    // The table holds keys and not texts, so each call looks the text up anew.
    static constexpr std::pair<int, const char*> keys[] = {
        {HeroClass::Archer, "HERO_TYPE_ARCHER_NAME"},   {HeroClass::Magician, "HERO_TYPE_MAGICIAN_NAME"},
        {HeroClass::Warlock, "HERO_TYPE_WARLOCK_NAME"}, {HeroClass::Warrior, "HERO_TYPE_WARRIOR_NAME"},
        {HeroClass::God, "HERO_TYPE_GOD_NAME"},         {HeroClass::Light, "HERO_TYPE_GUANG_NAME"},
        {HeroClass::Dark, "HERO_TYPE_AN_NAME"},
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
