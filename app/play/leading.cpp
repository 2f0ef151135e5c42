// Steps of play scripts for what the player does in a battle, and for its other kinds.
#include "app/play/leading.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/Weather/WeatherEffect.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "app/play/battle.h"
#include "platform/PlayScript.h"
#include "stage/Director.h"

namespace play {

// Turns the words of a script into deeds in a battle, by taps, drags and raw touches on what is
// shown, or by direct calls to the battle and the models. A lesson goes one action at a time:
// followLessonOnce looks at the screen and acts once, and follow repeats that until its target or
// the result is shown. Energy, weather and lessons act on the battle that runs, while
// enterGuildBattle starts one.
static int whole(const Words& w, size_t i) { return int(w.number(i)); }

// ---- The guild's battle

void enterGuildBattle(int gateId, int healthPercent) {
    const FamilyPveTableData* gate = FamilyPveTableData::getById(gateId);
    // An unknown gate gets an empty file, so the check below refuses it like a gate without
    // releases.
    const GateFile file = gate ? GateFile::read(gate->battleFile) : GateFile();
    if (!file.releases(gateId)) throw Trouble("there is no such gate");
    RoleGuild& guild = role<RoleGuild>();
    guild.guildPveGate = gateId;
    // Enemies of an earlier battle would otherwise stay among the new ones.
    guild.guildPveEnemies.clear();
    // An enemy without a table row is left out. Health is multiplied first, as 50 / 100 alone is 0
    // in whole numbers: 300 * 50 / 100 gives 150.
    for (const GateFile::Release& release : *file.releases(gateId))
        if (const NPCTableData* npc = NPCTableData::getById(release.enemyId))
            guild.guildPveEnemies.push_back({npc->id, int(release.time * 1000), release.pathId, npc->hp * healthPercent / 100});
    mainScene().startFamilyPve();
    awaitBattle();
}

// ---- Lessons

// Where it jumps back, it shows both ends of its way.
static void dragAsTheHandDoes() {
    // Weak, because the hand can vanish while a frame passes.
    const Weak<Node> hand = &find("guideHand");
    constexpr float jump = 100, longestTurn = 5;
    // Compares its place before and after each frame. From (400, 300) to (100, 300) is 300, more
    // than a jump, so the drag starts at (100, 300) and goes by (300, 0).
    for (const double end = stage::director().now() + longestTurn; hand && stage::director().now() < end;) {
        const Point to = hand->convertToWorldSpace({});
        nextFrame();
        if (!hand) return;
        if (const Point from = hand->convertToWorldSpace({}); length(to - from) > jump) return drag(from, to - from);
    }
    throw Trouble("the hand shows no way");
}

bool followLessonOnce() {
    if (shown("guideHand")) dragAsTheHandDoes();
    else if (shown("guideRing")) tap(find("guideRing").convertToWorldSpaceAR({}));
    else if (shown("NewTalk")) tap(Point{320, 700});
    else if (shown("NewzhaobaoNewUI")) tap("closezhanbao");
    else return false;
    return true;
}

static void follow(const Words& w) {
    const double end = stage::director().now() + 300;
    // Without a target only the result ends this. It waits only when the lesson shows nothing to
    // do.
    while (!(w.count() && shown(w.text(0))) && battle().state() != FightState::ResultShown) {
        if (stage::director().now() > end) throw Trouble("the lesson doesn't go on");
        if (!followLessonOnce()) wait(0.1f);
    }
}

// ---- The lord's skills

static void cast(const Words& w) {
    const std::string button = "PveFightSkill" + w.text(0);
    if (w.count() == 1) return tap(find(button).convertToWorldSpace({40, 40}));
    const Point from = find(button).convertToWorldSpace({40, 40});
    // A drag takes an offset, not its end: from (60, 80) to (300, 400) it is (240, 320).
    drag(from, (w.count() == 2 ? slotPoint(whole(w, 1)) : Point{w.number(1), w.number(2)}) - from);
}

// It stays on the screen while other steps go on, as it does when it leads the beam.
static void finger(const Words& w) {
    constexpr int id = 7;
    // Kept between steps, since "up" names no place and the touch ends where it last began.
    static Point at;
    if (w.text(0) == "up") return stage::touches().ended(id, at);
    stage::touches().began(id, at = {w.number(0), w.number(1)});
}

// ---- Weather

static void weather(const Words& w) {
    constexpr const char* kinds[] = {"snow", "rain", "wind", "thunder"};
    constexpr int tag = 900;
    // The order of the names counts: "wind" has index 2 and becomes Weather_Type 3.
    const auto* kind = std::ranges::find(kinds, w.text(2));
    const bool still = w.count() > 3;
    if (kind == std::end(kinds) || (still && w.text(3) != "still")) throw Trouble("there is no such weather");
    // Weather from an earlier step goes first, but only after the words have proved valid.
    battle().removeChildByTag(tag);
    battle().addChild(WeatherEffect::createParticle(whole(w, 0), whole(w, 1), Weather_Type(kind - kinds + 1), !still),
                      still ? WeatherEffect::zOnGround : WeatherEffect::zOverBattle, tag);
}

static const Steps steps{
    {"guildBattle", "GATE [PERCENT OF HEALTH]", [](const Words& w) { enterGuildBattle(whole(w, 0), int(w.number(1, 100))); }},
    {"follow", "[TARGET]: the lesson, to the result or until this is shown", follow},
    {"skillC", "SKILL, as by an artifact", [](const Words& w) { Role::self()->setSkillC(whole(w, 0)); }},
    {"energy", "AMOUNT", [](const Words& w) { battle().panel().AddEnergy(whole(w, 0)); }},
    {"cast", "A SLOT, B X Y, or C", cast},
    {"finger", "X Y, or up", finger},
    {"weather", "CHAPTER GATE snow|rain|wind|thunder [still]", weather},
};

}    // namespace play
