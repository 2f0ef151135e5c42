/*
 * Walks the recorded timeline of each bout with one index, event_, and keeps both teams' HP in
 * step with it. The constructor and beginNextBout() line the teams up; from there either meet(),
 * strike() and fall() take the bout event by event, or skip() runs through the rest at once. Both
 * ways move the same index and add to the same damage sums, so a bout can be skipped halfway.
 * Those sums and the list of entered heroes outlive a bout, and bestHero() reads them, while
 * damageDealt() works from the first record alone.
 */
#include "Classes/FightPVP/Playback.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/HeroClass.h"
#include "base/Machine.h"
#include "base/Whole.h"

namespace {

enum EventFlag : uint8_t { LeftActs = 1, Missed = 2, Skill = 4, Critical = 8, Combo = 0x10, Kills = 0x80 };
enum EventKind : uint8_t { Regained = 1, Stolen = 3 };

// Recorded delays are hundredths of a second: 150 becomes 1.5 s.
constexpr float secondsPerDelay = 0.01f;

DuelSide attackerOf(const PvpTimeline& event) { return event.flags & LeftActs ? LeftSide : RightSide; }
int narrowed(int64_t number) { return toInt(double(number)); }

DuelTeam teamOf(const std::vector<PvpFightHeroInfo>& heroes) {
    DuelTeam team;
    for (const PvpFightHeroInfo& hero : heroes) {
        // A hero without a table row is dropped here, which isBeast() relies on when it uses the
        // row unchecked.
        if (HeroTableData::getById(hero.heroId)) team.fighters.push_back({hero, narrowed(hero.curHp), narrowed(hero.maxHp)});
        else logError("duel", "heroInfo.id %d", hero.heroId);
    }
    return team;
}

bool isBeast(const Duellist& fighter) {
    constexpr int beastClass = 5;
    return HeroTableData::getById(fighter.hero.heroId)->battleClass == beastClass;
}

}    // namespace

// The sum is done in 64 bits and then held within 0 and maxHp: at 300 of 1000, an amount of 500
// leaves 0, and -900 leaves 1000.
void Duellist::injure(int64_t amount) { hp = int(std::clamp<int64_t>(hp - amount, 0, maxHp)); }

Playback::Playback(std::vector<PVPFightInfo> fights, std::vector<PvpFightHeroInfo> lineup)
    : fights_(std::move(fights)), lineup_(std::move(lineup)), type_(fightTypeRow(fights_.at(0).fightType)) {
    if (!type_.has(FightTypeRow::Series)) fights_.resize(1);
    // type_ is looked up once, from the first fight, so each later bout has to carry the same
    // type.
    for (PVPFightInfo& bout : fights_) bout.fightType = fights_.front().fightType;
    lineUp();
}

void Playback::lineUp() {
    event_ = 0;
    teams_ = {teamOf(type_.told >= Told::OwnHeroes ? fight().ownHeroes : lineup_), teamOf(fight().enemyHeroes)};
}

void Playback::beginNextBout() {
    if (!hasNextBout()) return;
    ++bout_;
    lineUp();
}

// ---- A bout

bool Playback::goesOn() const {
    // Ask this before nextEvent() or current(): both use at(), which throws past the end.
    return event_ < fight().timeline.size() && !teams_[LeftSide].isBeaten() && !teams_[RightSide].isBeaten();
}

void Playback::meet() {
    for (const DuelSide side : bothSides) {
        DuelTeam& team = teams_[side];
        // Skips whoever already stands there, so a repeated call doesn't enter a hero twice.
        if (team.onField || team.isBeaten()) continue;
        team.onField = true;
        if (side == LeftSide) entered_.push_back(team.current().hero.heroId);
    }
}

DuelSide Playback::nextAttacker() const { return attackerOf(nextEvent()); }
float Playback::nextDelay() const { return nextEvent().delay * secondsPerDelay; }

Blow Playback::strike() {
    const PvpTimeline& event = nextEvent();
    const bool miss = event.flags & Missed, skill = !miss && event.flags & Skill;
    Blow blow{.attacker = attackerOf(event),
              .miss = miss,
              .skill = skill,
              .critical = !miss && event.flags & Critical,
              .combo = !miss && !skill && event.flags & Combo,
              .kills = bool(event.flags & Kills),
              .damage = narrowed(event.damage),
              .heal = event.kind == Regained || event.kind == Stolen ? narrowed(event.heal) : 0,
              .counterDamage = narrowed(event.counterDamage),
              .budget = budgetOf(event_)};
    // From here event_ counts the events played, this one included. With crazyFromEvent 3, rage
    // starts on the third blow, as 3 <= 3. The budget above needed the index before this step.
    ++event_;
    const int rageFrom = fight().crazyFromEvent;
    blow.rage = type_.type == FightType::GuildBeast && rageFrom > 0 && size_t(rageFrom) <= event_;
    // Takes the recorded damage, not the settled one, just as skip() does, so bestHero() compares
    // like with like.
    if (blow.attacker == LeftSide) damageOfCurrent_ += event.damage;

    Duellist &attacker = teams_[blow.attacker].current(), &target = teams_[blow.target()].current();
    // Needs blow.rage to be set, and the target's HP from before the blow.
    const int64_t applied = settleDamage(blow);
    // Healing comes before the counter-damage because HP is capped: at 950 of 1000, a heal of 100
    // and a counter of 200 leave 800; the other way round it would be 850.
    attacker.injure(-blow.heal);
    if (!miss) target.injure(applied);
    attacker.injure(blow.counterDamage);
    damageToRight_ += blow.attacker == RightSide ? blow.counterDamage : miss ? 0 : blow.damage;
    applyPets(event.attackerPetEffects, blow.attacker, blow);
    applyPets(event.targetPetEffects, blow.target(), blow);
    return blow;
}

// Sets the damage that is shown, and answers what the target loses.
int64_t Playback::settleDamage(Blow& blow) const {
    constexpr int bossUnit = 1000, cappedBlow = 99999, spreadOfCapped = 50000;
    const Duellist &attacker = teams_[blow.attacker].current(), &target = teams_[blow.target()].current();
    if (type_.has(FightTypeRow::Boss)) {
        // A boss shows the full number but loses a thousandth of it: 5000 on screen takes 5 HP.
        if (isBossHero(target.hero.heroId)) return blow.damage / bossUnit;
        // A killing blow shows at least the HP that the target had left.
        if (blow.kills) blow.damage = std::max(blow.damage, target.hp);
        if (blow.damage == cappedBlow) blow.damage += FunctionInterface::getRand(spreadOfCapped);
    }
    if (blow.rage && isBeast(attacker)) blow.damage = target.hp;
    return blow.damage;
}

void Playback::applyPets(const std::vector<PetSkillTimeLineInfoNewClient>& effects, DuelSide on, Blow& blow) {
    for (const PetSkillTimeLineInfoNewClient& effect : effects) {
        const PvpPetSkillTableData* row = PvpPetSkillTableData::getById(effect.petSkillId);
        // An unknown pet skill is passed over whole, its HP change included. A known one of
        // another kind than 1 to 4 is still shown, without a number.
        if (!row) continue;
        std::optional<int> gain;
        if (effect.effectKind == 1 || effect.effectKind == 2) gain = narrowed(effect.value);
        if (effect.effectKind == 3 || effect.effectKind == 4) gain = -narrowed(effect.value);
        teams_[on].current().injure(-gain.value_or(0));
        blow.petEffects.push_back({on, row->buffAnimation, gain});
    }
}

// A death or a skill has all the time it needs, and gives it to whoever acts before.
float Playback::budgetOf(size_t event) const {
    const std::vector<PvpTimeline>& events = fight().timeline;
    int delays = 0;
    // Adds up delays until the same side acts again: left, right after 100, left after 150 gives
    // 2.5 s. A kill or skill on the way, or as the event itself, ends the loop and leaves the
    // budget unlimited.
    for (size_t i = event; i < events.size() && !(events[i].flags & (Kills | Skill)); ++i) {
        if (i == event) continue;
        delays += events[i].delay;
        if (attackerOf(events[i]) == attackerOf(events[event])) return float(delays) * secondsPerDelay;
    }
    return unlimited;
}

void Playback::fall(DuelSide side) {
    DuelTeam& team = teams_[side];
    if (team.isBeaten()) return;
    // The exchange runs even if the hero already has an entry, so his successor starts from 0.
    if (side == LeftSide) damageOfFallen_.try_emplace(team.current().hero.heroId, std::exchange(damageOfCurrent_, 0));
    // Must precede the step to the next fighter, since current() follows at.
    team.current().hp = 0;
    ++team.at;
    team.onField = false;
    team.streak = 0;
    ++teams_[opposite(side)].streak;
}

void Playback::skip() {
    // Meeting again after each fall records the next left hero as entered. HP isn't followed here,
    // only falls.
    for (meet(); goesOn(); meet()) {
        const PvpTimeline& event = nextEvent();
        ++event_;
        if (attackerOf(event) == LeftSide) damageOfCurrent_ += event.damage;
        if (event.flags & Kills) fall(opposite(attackerOf(event)));
    }
    // The record knows the HP of the winner alone. Whoever else still stands is shown close to his end.
    const DuelSide winner = fight().isWin && type_.type != FightType::WorldBoss ? LeftSide : RightSide;
    // For the winner the difference brings HP to winnerHpLeft. Others lose nine tenths of their
    // maximum: 1000 of 1000 becomes 100, 500 becomes 0. Dividing before multiplying keeps the
    // product within int.
    for (const DuelSide side : bothSides) {
        if (teams_[side].isBeaten()) continue;
        Duellist& fighter = teams_[side].current();
        fighter.injure(side == winner ? int64_t(fighter.hp) - fight().winnerHpLeft : 9 * (fighter.maxHp / 10));
    }
}

// ---- The outcome

int Playback::bestHero() const {
    if (entered_.empty()) return 0;
    // Starts from the last to enter; a fallen hero must have dealt more to replace him, so a tie
    // stays with the last.
    int best = entered_.back();
    int64_t most = damageOfCurrent_;
    for (const auto& [hero, damage] : damageOfFallen_)
        if (damage > most) std::tie(best, most) = std::pair{hero, damage};
    return best;
}

int Playback::damageDealt() const {
    const PVPFightInfo& first = fights_.front();
    // Enemies with 500 and 700 HP who won with 300 left have lost 900.
    int64_t lost = first.isWin ? 0 : -int64_t(first.winnerHpLeft);
    for (const PvpFightHeroInfo& enemy : first.enemyHeroes) lost += enemy.curHp;
    return narrowed(lost);
}

std::vector<int> splitDamage(int total, size_t hits) {
    if (hits == 0) return {};
    // For 1000 in 4 hits: average 250, spread 50, base -16, so a random 20 makes a step of 246.
    // The spread is at least 1 even for tiny damage.
    const int average = int(total / int64_t(hits)), spread = std::max(average / 5, 1), base = average / -15;
    std::vector<int> sums;
    for (int64_t sum = 0; sums.size() + 1 < hits;) {
        sum += int64_t(average) - (FunctionInterface::getRand(spread) + base);
        sums.push_back(narrowed(sum));
    }
    // The exact total closes the list, whatever the random steps added up to.
    sums.push_back(total);
    return sums;
}

bool counters(int heroType, int otherType) {
    using namespace HeroClass;
    // Each pair reads winner, loser; the reverse pair isn't in the ring and gives false.
    constexpr std::pair<int, int> ring[] = {{Archer, Magician}, {Magician, Warrior}, {Warrior, Warlock}, {Warlock, Archer}};
    if (heroType == Light || heroType == Dark) return otherType <= Warrior || otherType == God;
    if (heroType == God) return otherType <= Warrior;
    return std::ranges::count(ring, std::pair{heroType, otherType});
}
