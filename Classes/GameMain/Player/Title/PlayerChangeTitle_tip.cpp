/*
 * Shows attribute sums as text: six labels get whole numbers and three get percentages. Both
 * setHeadTipData() and updateAttr() end in show(), and neither makes the tip visible; loaded()
 * hides it, and so does a tap. updateAttr() also works out the fight points that the sums add to
 * the line-up.
 */
#include "Classes/GameMain/Player/Title/PlayerChangeTitle_tip.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "base/Lookup.h"

SCREEN(PlayerChangeTitle_tip)

namespace {
enum Attribute { Attack = 1, Armor, Hp, Speed, Critical, AntiCritical, Dodge, Hit, Skill = 17 };
}

void PlayerChangeTitle_tip::loaded() {
    setTouchEnabled(true);
    setVisible(false);
}

bool PlayerChangeTitle_tip::ccTouchBegan(stage::Touch&) {
    // A hidden tip refuses the touch and leaves it to others.
    if (!isShown()) return false;
    setVisible(false);
    return true;
}

void PlayerChangeTitle_tip::show(const std::map<int, float>& byKind) {
    const std::pair<Attribute, Label*> whole[] = {
        {Attack, &*lblAttack}, {Armor, &*lblDefense},          {Hp, &*lblBlood},
        {Speed, &*lblSpeed},   {Critical, &*lblViolentAttack}, {AntiCritical, &*lblTenacity}};
    const std::pair<Attribute, Label*> shares[] = {{Dodge, &*lblDodge}, {Hit, &*lblHit}, {Skill, &*lblSkillPer}};
    for (const auto& [kind, label] : whole) label->setString("%d", int(std::floor(valueIn(byKind, kind))));
    // A share of 0.125 becomes 12.5 and shows as 12%.
    for (const auto& [kind, label] : shares) label->setString("%d%%", int(std::floor(valueIn(byKind, kind) * 100)));
}

void PlayerChangeTitle_tip::setHeadTipData() { show(Hero::getHeadAddAttr()); }

void PlayerChangeTitle_tip::updateAttr(Label& power) {
    const size_t heroes = Role::self()->getChosedHeroArray().size();
    const std::map<int, float> sums = heroes ? Hero::getChengHaoAddAttr() : std::map<int, float>();
    // Cuts off the fraction before the fight points are calculated, while hit, dodge and skill
    // keep theirs.
    const auto whole = [&](Attribute kind) { return int(valueIn(sums, kind)); };
    const FightValues values{.attack = whole(Attack),
                             .armor = whole(Armor),
                             .speed = whole(Speed),
                             .hp = whole(Hp),
                             .hit = valueIn(sums, Hit),
                             .dodge = valueIn(sums, Dodge),
                             .critical = float(whole(Critical)),
                             .antiCritical = float(whole(AntiCritical)),
                             .skill = valueIn(sums, Skill)};
    // The sums hold for one hero, so 120 points with 5 heroes give 600, and an empty line-up gives
    // 0.
    power.setString("%d", int(heroes) * RoleAssist::calculateFightPoint_Hero_By_Value(values));
    show(sums);
}
