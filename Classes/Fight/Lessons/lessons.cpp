/*
 * Prepares the battlefield for the gate at hand and returns the events to be played there.
 * prepareLesson picks a builder by campaign and level, and only that one runs. Each builder places
 * heroes and hides controls right away, while the events it strings together act later, when their
 * turn comes. For other gates the battle is left as it was.
 */
#include "Classes/Fight/Lessons/lessons.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/Lessons/events.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/PlayerTables.h"

using namespace lesson;

// As far as there are heroes.
static void place(PveFightScene& battle, const std::vector<Hero*>& heroes, const std::vector<int>& slots) {
    // The shorter list decides: five heroes for the slots {2, 3} make two towers, one hero makes
    // one. Heroes and slots are paired by position.
    for (size_t i = 0; i < std::min(heroes.size(), slots.size()); ++i) battle.buildNewTower(heroes[i], slots[i], {});
    battle.panel().CirclePoint->setCardPositionAndZOrder(CREATE_CENTER_POINT_TYPE::Battle, 0);
}

static void hideBadges(PveFightScene& battle) {
    for (const auto& [slot, tower] : battle.towers()) tower->showBadges(false, false);
}

// Starting a fight, three allies, and the skills A and B.
static Lesson firstLesson(PveFightScene& battle) {
    const std::vector<Hero*> lineUp = Role::self()->getChosedHeroArray();
    // Reversed and with a single slot, the list places just one hero, the last of the line-up, on
    // slot 2.
    place(battle, {lineUp.rbegin(), lineUp.rend()}, {2});
    battle.panel().CirclePoint->setVisible(false);
    hideBadges(battle);
    battle.panel().GodEquipBtn->setVisible(false);
    // Hidden and not removed, because bringIn shows these same towers later. A slot without a
    // tower is skipped.
    for (const int slot : {1, 3, 4})    // they come one by one
        if (Tower* ally = battle.getTower(slot)) ally->setVisible(false);

    std::vector<int> times = CMakeConfigInt::GetValueToInts("diyichengyindao_time");
    // The events below read times[0] to times[7]. A shorter list is filled up with zeros, and a
    // delay of 0 ends as soon as the clock has moved.
    times.resize(8);
    // clang-format off
    return {openingDelay(),
            dialogue(4), report(10001), dialogue(5), tapStart(), report(10002), waitForStart(),

            delay(times[0]), pausedDialogue(500), report(10003),
            introduce(1), report(10004), delay(300), tapWelcome(), report(10005), bringIn(1),
            delay(times[1]), castHisSkill(1), report(10006),

            delay(times[2]), pausedDialogue(6), report(10007), pausedDialogue(7), dragSkillAToHero(), report(10008),

            delay(times[3]), pausedDialogue(502), report(10009),
            introduce(3), report(10010), delay(300), tapWelcome(), report(10011), bringIn(3),
            delay(times[4]), castHisSkill(3), report(10012),

            delay(times[5]), pausedDialogue(18), report(10013), dragSkillBToField(), report(10014),

            delay(times[6]), pausedDialogue(504), report(10015),
            introduce(4), report(10016), delay(300), tapWelcome(), report(10017), bringIn(4),
            delay(times[7]), report(10018), castHisSkillAndStay(4)};
    // clang-format on
}

// Skill B once more.
static Lesson secondLesson(PveFightScene& battle) {
    // The order of the slots matters: the second hero goes to slot 3 and the third to slot 2.
    place(battle, Role::self()->getChosedHeroArray(), {1, 3, 2, 4});
    hideBadges(battle);
    return {openingDelay(),     tapStart(),         waitForStart(),     delay(10000),
            pausedDialogue(18), pausedDialogue(19), dragSkillBToField()};
}

// For as long as the battle lasts.
class LentArtifact : public stage::Node {
public:
    static void to(PveFightScene& battle, const ShenQiTableData& artifact) {
        Role& player = *Role::self();
        // Has to come before setSkill, which fills the button from the player's own fields.
        player.setSkillC(artifact.skillId);
        battle.panel().buttonOf(LordSkill::C).setSkill(player.skillCId, player.skillCCd, "");
        battle.addChild(stage::create<LentArtifact>());
    }
    // As a child of the battle the node dies with it, and the loan ends there. Zero is what the
    // player had before, since thirdLesson lends only to someone without a skill C.
    ~LentArtifact() override { Role::self()->setSkillC(0); }
};

// Placing a hero, the speed, and skill C.
static Lesson thirdLesson(PveFightScene& battle) {
    battle.panel().withdrawMenus();
    battle.panel().zhanbaoBtn->setVisible(false);
    battle.panel().GodEquipBtn->setVisible(false);
    // Slot 1 stays free for dragHeroToSlot1, which would otherwise finish at once; placeTheOthers
    // sees to the heroes who are left.
    place(battle, Role::self()->getChosedHeroArray(), {2, 3});
    const ShenQiTableData* first = ShenQiTableData::getById(1);
    if (first && !Role::self()->skillCId) LentArtifact::to(battle, *first);
    // clang-format off
    return {openingDelay(),
            dialogue(48), report(11001), dialogue(49), dragHeroToSlot1(), placeTheOthers(), report(11002),
            tapStart(), report(11003), waitForStart(),
            delay(5000), tapSpeed(), report(11004), showSkillsAAndB(),
            delay(CMakeConfigInt::GetValueToInt("dierchengyindao_time")), pausedDialogue(50), report(11005), tapSkillC()};
    // clang-format on
}

Lesson prepareLesson(PveFightScene& battle) {
    const auto isGate = [&](int campaign, int level) { return battle.campaignId() == campaign && battle.level() == level; };
    return isGate(1, 1)   ? firstLesson(battle)
           : isGate(1, 2) ? secondLesson(battle)
           : isGate(2, 1) ? thirdLesson(battle)
                          : Lesson();
}
