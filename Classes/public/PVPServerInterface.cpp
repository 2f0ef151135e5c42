/*
 * Plays out whole fights between two line-ups and returns who won, the HP left and a list of
 * events for the replay. The entry points at the end build a Fight, whose run() repeats act()
 * until one Team has no fighter left or the limit of events is reached. Each act() picks the side
 * whose wait ends first, ticks buffs, works out one blow, deals it and stores one event. Teams
 * fight with copies, and the caller's fighters are reset when the Fight dies. The settings belong
 * to a thread, so readSettings has to run on the thread that fights, before the fight.
 */
#include "Classes/public/PVPServerInterface.h"

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PetInfluence.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/TableCache.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/HeroClass.h"
#include "Classes/public/names/PetSkillKind.h"
#include "base/CountOn.h"
#include "base/Format.h"
#include "base/Lookup.h"
#include "base/Utf8.h"
#include "base/Whole.h"
#include "base/XmlReader.h"

#include <tinyxml2.h>
#include <cmath>
#include <optional>

// A thread that hasn't called readSettings fights with these defaults. The log list is per thread
// too, so fights on several threads don't mix their lines.
thread_local int PVPServerInterface::RANDHITNUM = 1000, PVPServerInterface::LOWESTHARM = 77;
thread_local float PVPServerInterface::FIRSTROUNDONETIME = 0.2f, PVPServerInterface::FIRSTROUNDTWOTIME = 0;
thread_local std::vector<std::string>* PVPServerInterface::strPrintList = nullptr;
thread_local bool PVPServerInterface::bLog = false;

static constexpr float MAXATTSPEED = 1.5f;    // seconds between two actions, at most
static constexpr int RANDHARM = 20;
static constexpr int maxChuShou = 100;
static constexpr float MAX_DAMAGE_1 = 199999, MAX_DAMAGE_FACTOR = 100000;
static constexpr int MAX_DAMAGE = 299999;
static constexpr size_t MOST_EVENTS = 100000;    // who hasn't won by then has lost

// What an event's flags tell.
enum : uint8_t { WeAct = 1, Missed = 2, Skill = 4, Critical = 8, Twice = 0x10, Controlled = 0x20, Died = 0x80 };
// What an event's kind tells of the HP of who acts.
enum : uint8_t { Regained = 1, Lost = 2, Stolen = 3 };

// ================================================================ Rules that need no fight

void PVPServerInterface::readSettings() {
    struct Settings {
        int hitRange, lowestHarm;
        float firstWait, secondWait;
    };
    static TableCache<std::optional<Settings>> settings([](auto& read) {
        XmlReader file("config.xml");
        const tinyxml2::XMLElement* root = file.getRootElement();
        // Without the file or the element nothing is read and the defaults stay. An attribute
        // missing from an existing element counts as 0, not as the default, so all four have to be
        // there.
        if (const tinyxml2::XMLElement* data = root ? root->FirstChildElement("pvpData") : nullptr)
            read = Settings{data->IntAttribute("randhitnum"), data->IntAttribute("lowestharm"),
                            data->FloatAttribute("firstroundonetime"), data->FloatAttribute("firstroundtwotime")};
    });
    const std::optional<Settings>& read = *settings;
    if (!read) return;
    RANDHITNUM = read->hitRange;
    LOWESTHARM = read->lowestHarm;
    FIRSTROUNDONETIME = read->firstWait;
    FIRSTROUNDTWOTIME = read->secondWait;
}

bool PVPServerInterface::getFormationBuff(int formation, int& kind, int& value) {
    // The low 16 bits are the id of the formation, the high ones the count that a bonus is looked
    // up by: formation 5 with count 3 arrives as 3 * 65536 + 5 = 196613. When no bonus fits,
    // `kind` is already set but `value` is untouched, so callers start it at 0, as Team does.
    const FormationTableData* row = FormationTableData::getById(formation & 0xffff);
    if (!row) return false;
    kind = row->favouredType;
    const auto bonus = std::ranges::find(row->bonuses, formation >> 16, &FormationBuff::count);
    if (bonus == row->bonuses.end()) return false;
    value = bonus->percent;
    return true;
}

float PVPServerInterface::getCareerHarm(int attackerCareer, int defenderCareer) {
    // The attacker picks the row, the defender the column. Whatever the table doesn't know is
    // neutral, a factor of 1.
    const CareerHarmTableData* row = CareerHarmTableData::getById(attackerCareer);
    if (!row) return 1;
    switch (defenderCareer) {
        case HeroClass::Archer: return row->against0;
        case HeroClass::Magician: return row->against1;
        case HeroClass::Warlock: return row->against2;
        case HeroClass::Warrior: return row->against3;
        case HeroClass::God: return row->against6;
        case HeroClass::Light: return row->against12;
        case HeroClass::Dark: return row->against13;
        default: return 1;
    }
}

float PVPServerInterface::maxDamageCalculate(float damage) {
    // Damage up to 199999 passes unchanged. What lies over it is squeezed: 100000 over gives
    // 100000 * 100000 / 200000 = 50000, so 299999 becomes 249999. However large the damage, the
    // result doesn't pass 299999.
    const float over = damage - MAX_DAMAGE_1;
    return over > 0 ? over * (MAX_DAMAGE_FACTOR / (over + MAX_DAMAGE_FACTOR)) + MAX_DAMAGE_1 : std::max(damage, 0.f);
}

static float specialOf(const PVPFightAttr& fighter, int key) { return valueIn(fighter.m_specialAttr, key); }

// How well the one hurts the other: by what they are, by formation, and by special equipment.
static float advantage(const PVPFightAttr& actor, const PVPFightAttr& target, int formationPercent) {
    const auto ofClass = [](const PVPFightAttr& fighter, int heroType, int firstKey) {
        // Battle classes 0 to 3 have keys of their own, counted in thousandths; the cast turns a
        // negative class into a huge number, so it gets 0 as well.
        return unsigned(heroType) < 4 ? specialOf(fighter, firstKey + heroType) / 1000 : 0;
    };
    // The parts are added, not multiplied: career 1.2, formation 10, 50 at the class key, 5 at key
    // 12 and 30 on the target's side give 1.2 + 0.1 + 0.05 + 0.05 - 0.03 = 1.37. The sum may fall
    // below 0, which Fight::hit cuts off.
    return PVPServerInterface::getCareerHarm(actor.m_career, target.m_career) + formationPercent / 100.f +
           ofClass(actor, target.m_heroType, 0) + specialOf(actor, 12) / 100 - ofClass(target, actor.m_heroType, 13);
}

// He counts in the form that the player sees, also while he fights with the strength of a better one.
static const HeroTableData* shownRowOf(const PVPFightAttr& fighter) {
    return HeroTableData::getById(fighter.m_showHeroId > 0 ? fighter.m_showHeroId : fighter.m_heroId);
}

static void dealHeroZhenRongBuff(std::vector<PVPFightAttr>& fighters) {
    // The whole line-up has to be counted before the second loop, since a bonus for one fighter
    // depends on all the others.
    LineupKinds lineup;
    for (const PVPFightAttr& fighter : fighters)
        if (const HeroTableData* row = shownRowOf(fighter)) lineup.add(row->rarity, row->heroType);
    for (PVPFightAttr& fighter : fighters) {
        const HeroTableData* row = shownRowOf(fighter);
        if (!row) continue;
        for (const HeroZhenRongBuffTableData* bonus : lineup.bonusesFor(row->rarity)) {
            for (auto [kind, value] : bonus->pvpBonuses) {
                // Kinds other than 1 and 3 are passed over. As a fighter holds one buff of a kind,
                // the first bonus laid wins over later ones.
                const auto buff = kind == 1 ? BuffLineupAttack : BuffLineupSkill;
                if (kind == 1 || kind == 3)
                    fighter.m_buffs.try_emplace(buff, PVPFightBuff{.kind = buff, .value = value, .turns = 1000});
            }
        }
    }
}

// ================================================================ A fight

namespace {

// One side during a fight. `side` is a reference, so the caller's PVPSide must outlive the Team.
// The vector of copies isn't resized afterwards, which keeps references and m_pLink valid.
struct Team {
    explicit Team(const PVPSide& side) : side(side), fighters(*side.fighters) {
        PVPServerInterface::getFormationBuff(side.formation, formationKind, formationValue);
        for (PVPFightAttr& fighter : fighters) fighter.m_petBuffs.clear();
    }
    // Whatever the fight has done, the player's fighters are as before, and rested.
    ~Team() {
        // This touches the caller's fighters, not the copies. Buffs laid on them before the fight
        // are gone too, and HP below the maximum is filled up, so whoever needs the old HP must
        // read it before the fight.
        for (PVPFightAttr& fighter : *side.fighters) {
            fighter.clearBuff();
            fighter.m_petBuffs.clear();
            fighter.m_hp = fighter.m_maxHp;
        }
    }
    Team(const Team&) = delete;

    // Valid only while beaten() is false; after the last fighter `at` is one past the end.
    PVPFightAttr& now() { return fighters[at]; }
    bool beaten() const { return at == fighters.size(); }

    const PVPSide& side;
    std::vector<PVPFightAttr> fighters;
    size_t at = 0;
    int formationKind = 0, formationValue = 0;
    // Seconds until this side acts next.
    float wait = 0;
};

// Good for one fight: run() moves the result out, and the counters aren't set back for another.
class Fight {
public:
    Fight(const PVPSide& attackers, const PVPSide& defenders, int kind, int killAt, bool beasts)
        : us_(attackers), them_(defenders), kind_(kind), killAt_(killAt), beasts_(beasts) {}

    PVPResult run();
    int rageRound() const { return nSSKuangBaoRoundNum; }

private:
    void act();
    void beginDuel();
    bool weAreFirst(bool atStart);
    void endDuel(bool weWon);
    void doBuffEffect(PVPFightAttr& actor, PVPFightAttr& target);
    bool hits(const Team& acting, const PVPFightAttr& actor, const Team& other, const PVPFightAttr& target);
    int hit(const Team& acting, PVPFightAttr& actor, PVPFightAttr& target);
    bool isControlled(const PVPFightAttr&) const;
    bool castsSkill(const PVPFightAttr& actor, float skillWeight);
    void doDamage(PVPFightAttr& actor, PVPFightAttr& target, int damage);
    int settle(const PVPFightAttr& target, int damage, const char* line);
    void doDamageAntiDamage(PVPFightAttr& actor, const PVPFightAttr& target, int damage);
    void doDamageXiXue(PVPFightAttr& actor, int damage);
    void doPvPFightPetBuffTimeLineInfo(const PVPFightAttr& actor, const PVPFightAttr& target);
    void doPvPFightFlyUpBuffTimeLineInfo(const PVPFightAttr& actor, const PVPFightAttr& target);
    void finishEvent();
    template<class... A> void say(const char* line, A... args) const {
        if (PVPServerInterface::bLog && PVPServerInterface::strPrintList)
            PVPServerInterface::strPrintList->push_back(toGbk(format(line, args...)));
    }

    Team us_, them_;
    const int kind_, killAt_;
    const bool beasts_;

    PVPResult result_;
    PvpTimeline event_;
    bool duelBegins_ = true;
    int enemyActions_ = 0;           // in this duel
    std::set<int> m_fightHeroIds;    // who have struck in this duel
    // The remainder below 1000 that settle() carries over to the next damage, also into the next
    // duel.
    int unSettledDamageValue = 0;    // damage to bosses whose HP counts in thousands
    // Damage dealt to beasts adds up over all duels of the fight. The second number is 0 until the
    // beasts rage, then the number of the event at which that starts.
    int nSSDamageValue = 0, nSSKuangBaoRoundNum = 0;
};

// Of all fights since the start, for the log.
thread_local int nRound = 0, selfWinTimes = 0, targetWinTimes = 0;

PVPResult Fight::run() {
    if (!beasts_) {
        dealHeroZhenRongBuff(us_.fighters);
        dealHeroZhenRongBuff(them_.fighters);
        // With no attackers there is no duel that could set hpLeft, so the first defender's HP is
        // the answer from the start.
        if (!them_.beaten()) result_.hpLeft = int(them_.now().m_hp);
    }
    while (!us_.beaten() && !them_.beaten() && result_.events.size() < MOST_EVENTS) act();
    result_.won = !us_.beaten() && them_.beaten();
    // Reached when the limit of events ended the fight: hpLeft still holds the winner's HP from
    // the last finished duel, so the current defender's replaces it.
    if (!us_.beaten() && !them_.beaten()) result_.hpLeft = int(them_.now().m_hp);
    if (PVPServerInterface::strPrintList)
        PVPServerInterface::strPrintList->push_back(
            toGbk(format("我方胜利[%d]次 敌方胜利[%d]次 一共经历[%d]回合\n", selfWinTimes, targetWinTimes, nRound)));
    return std::move(result_);
}

// The faster one; when both are, the stronger one. Beasts are asked differently before and in the duel.
bool Fight::weAreFirst(bool atStart) {
    const PVPFightAttr &a = us_.now(), &d = them_.now();
    const float ours = a.getAttackInterval(), theirs = d.getAttackInterval();
    // With equal intervals against beasts we open the duel, but a later tie goes to the beast. In
    // other fights the fight points decide, and equal points favour us.
    if (ours != theirs || beasts_) return ours < theirs || (atStart && ours == theirs);
    return RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(a, true) >=
           RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(d, true);
}

void Fight::beginDuel() {
    duelBegins_ = false;
    const bool weFirst = weAreFirst(true);
    Team &first = weFirst ? us_ : them_, &second = weFirst ? them_ : us_;
    // Both waits are set anew, so what the survivor of the last duel had left is dropped. With the
    // default 0.2 and an interval of 1.3, the second side starts at 0.65 + 0.2 = 0.85.
    first.wait = PVPServerInterface::FIRSTROUNDONETIME;
    second.wait = std::min(second.now().getAttackInterval(), MAXATTSPEED) * 0.5f + PVPServerInterface::FIRSTROUNDONETIME;

    if (!PVPServerInterface::bLog) return;
    const PVPFightAttr &a = us_.now(), &d = them_.now();
    say("***********************两人相遇第一回合*************************\n");
    say("我方武将ID：[%d], 对方武将ID：[%d]\n", a.m_heroId, d.m_heroId);
    if (!beasts_) return;
    say("我方武将攻击：[%d], 对方武将攻击：[%d]\n", a.getAttack(), d.getAttack());
    say("我方武将护甲：[%d], 对方武将护甲：[%d]\n", a.getArmor(), d.getArmor());
    say("我方武将血量：[%d], 对方武将血量：[%d]\n", a.m_hp, d.m_hp);
    say("我方武将命中率：[%f], 对方武将命中率：[%f]\n", a.getHitPercent(), d.getHitPercent());
    say("我方武将闪躲率：[%f], 对方武将闪躲率：[%f]\n", a.getMissPercent(), d.getMissPercent());
    say("我方武将攻击间隔：[%f], 对方武将攻击间隔：[%f]\n", a.getAttackInterval(), d.getAttackInterval());
    say("我的攻击剩余时间：[%f], 对方攻击剩余时间：[%f]\n", us_.wait, them_.wait);
}

void Fight::act() {
    ++nRound;
    event_ = {};
    PVPFightAttr &a = us_.now(), &d = them_.now();
    // Skills of moment 0 are laid for both sides at every action; those of moment 1 follow below,
    // for the actor alone and after the buffs have ticked.
    a.addPetBuff(d, 0, event_);
    d.addPetBuff(a, 0, event_);
    a.addFlyUpSkillBuff(d, 0, event_);
    d.addFlyUpSkillBuff(a, 0, event_);
    if (duelBegins_) beginDuel();

    const bool ours = us_.wait < them_.wait || (us_.wait == them_.wait && weAreFirst(false));
    Team &acting = ours ? us_ : them_, &other = ours ? them_ : us_;
    PVPFightAttr &actor = acting.now(), &target = other.now();
    say(ours ? "我方行动\n" : "对方行动\n");
    // Hundredths of a second in one byte: 0.2 becomes 20, and anything over 2.55 seconds is told
    // as 255.
    event_.delay = uint8_t(std::clamp(toInt(acting.wait * 100), 0, 255));
    event_.flags = ours ? WeAct : 0;
    // Time moves on by the wait of who acts. From 0.2 and 0.85 it goes to 0 and 0.65; the acting
    // side has the smaller wait, so the other doesn't fall below 0.
    other.wait -= acting.wait;
    acting.wait = 0;
    // Set before the blow, as getArmor reads the link. endDuel clears it again.
    a.m_pLink = ours ? &d : &a;
    d.m_pLink = ours ? &a : &d;
    doBuffEffect(actor, target);
    if (!ours) ++enemyActions_;
    actor.addPetBuff(target, 1, event_);
    actor.addFlyUpSkillBuff(target, 1, event_);

    // With killAt 3, the enemy's third action in a duel kills, without a throw for hit or miss. At
    // 0 the rule is off.
    if (!ours && killAt_ && enemyActions_ == killAt_) {
        event_.flags |= Skill | Critical;
        event_.damage = uint32_t(target.m_hp);
        target.decreaseHp(target.m_maxHp);    // only a shield can save him
    } else if (!ours && nSSKuangBaoRoundNum) {
        event_.damage = MAX_DAMAGE;
        target.decreaseHp(target.m_maxHp);
        say("进行boss大招攻击， 最终伤害: [%f]\n", float(MAX_DAMAGE));
    } else if (hits(acting, actor, other, target)) {
        // hit() works out the damage and writes it into the event; doDamage() applies it. What the
        // replay shows is therefore the figure before settle() and the hurt discount.
        doDamage(actor, target, hit(acting, actor, target));
        // The current event isn't stored yet. With ten in the list the eleventh is being played,
        // and 10 + 2 = 12 names the next one, from which the rage can act.
        if (beasts_ && target.m_heroType == HeroClass::GuildBeast && !nSSKuangBaoRoundNum &&
            nSSDamageValue >= target.getHitSSMaxHarm())
            nSSKuangBaoRoundNum = int(result_.events.size()) + 2;
    } else {
        event_.flags |= Missed;
        say("攻击miss掉了\n");
    }

    if (target.isAlive()) {
        // Taken after the blow, because the skill may just have changed the actor's speed. The two
        // calls below must come before finishEvent, which moves the event away.
        acting.wait = std::min(actor.getAttackInterval(), MAXATTSPEED);
        doPvPFightPetBuffTimeLineInfo(actor, target);
        doPvPFightFlyUpBuffTimeLineInfo(actor, target);
        finishEvent();
    } else {
        endDuel(ours);
    }
    say("####################交手一回合结束#########################\n");
}

void Fight::endDuel(bool weWon) {
    Team &winner = weWon ? us_ : them_, &loser = weWon ? them_ : us_;
    ++(weWon ? selfWinTimes : targetWinTimes);
    say(weWon ? "敌方挂掉了\n" : "我方挂掉了\n");
    // The winner stays for the next opponent with the HP and buffs he has now.
    result_.hpLeft = int(winner.now().m_hp);
    event_.flags |= Died;
    finishEvent();
    // Must come before `at` moves on: after that now() is another fighter, or past the end, and
    // the winner would keep a link to the dead one.
    winner.now().m_pLink = loser.now().m_pLink = nullptr;
    m_fightHeroIds.clear();
    enemyActions_ = 0;
    ++loser.at;
    duelBegins_ = true;
}

void Fight::finishEvent() {
    // Worked out before the move, which empties the lists of effects. act() starts a fresh event
    // next time.
    event_.hasPetSkills = event_.attackerPetSkill || event_.targetPetSkill || !event_.attackerPetEffects.empty() ||
                          !event_.targetPetEffects.empty();
    result_.events.push_back(std::move(event_));
}

void Fight::doBuffEffect(PVPFightAttr& actor, PVPFightAttr& target) {
    const int64_t before = actor.m_hp;
    actor.updateBuff(0);
    // The event tells the net change of all buffs together: a heal of 300 and a harm of 100 show
    // as 200 regained. What a shield took doesn't appear.
    const int64_t change = minus(actor.m_hp, before);
    if (change > 0) {
        event_.kind = Regained;
        event_.heal = uint32_t(change);
    }
    if (change < 0) {
        event_.kind = Lost;
        event_.counterDamage += uint32_t(-change);
    }
    target.updateBuff(1);
}

// ================================================================ One hit

bool Fight::hits(const Team& acting, const PVPFightAttr& actor, const Team& other, const PVPFightAttr& target) {
    const int range = PVPServerInterface::RANDHITNUM, draw = FunctionInterface::getRand(range);
    BlowValues hitting{.hit = actor.getHitPercent()}, dodging{.dodge = target.getMissPercent()};
    petInfluenceMeiYing(target, dodging);
    petInfluenceBaGua(target, actor, dodging);
    petInfluenceAttrInPvpFight(target, dodging);
    petInfluenceAttrInPvpFight(actor, hitting);
    const float miss = std::max(dodging.dodge * other.side.suppressed, 0.f);
    // The first 0.8 of the hit value doesn't count as aim: 1.0 leaves 0.2.
    const float aim = std::max(hitting.hit - 0.8f, 0.f);

    double chance = 0;    // in percent
    if (aim != 0 || miss != 0) {
        const double h = aim, m = miss, exponent = 0.2f;
        // The share of aim in aim plus miss, times the fifth root of their ratio, plus 30. Aim 0.2
        // against miss 0.2 gives 50 * 1 + 30 = 80; aim 0 against some miss still gives 30. The cap
        // is 99.
        chance = h / (h + m) * 100 * std::pow(h * 100, exponent) / std::pow(m * 100, exponent) + 30;
        if (toInt(chance) > 99) chance = 99;
    }
    const int base = toInt(chance / 100 * range);
    say("攻击方命中：[%f]\n", hitting.hit);
    say("被攻击方闪避：[%f]\n", miss);
    say("行动方命中数：[%d], 随机值：[%d]\n", base, draw);
    if (beasts_) return draw + 1 <= base;
    // Timed buffs shift the threshold after the cap: 800 of 1000 with 0.1 more hit becomes 900,
    // and the sum may pass the range, so that the blow surely lands. Against beasts these buffs
    // don't count.
    return draw < toInt(base + (actor.getBuffHitPercent() - target.getBuffMissPercent()) * range);
}

bool Fight::isControlled(const PVPFightAttr& fighter) const {
    // One of these is enough to lose the blow. doPvPFightPetBuffTimeLineInfo shows the same four
    // pet kinds, so the two lists should change together.
    for (int kind : {6, 5, 21, 25})
        if (fighter.getFirstPetSkillIdByPetBuffType(kind).skill.skillId > 0) return true;
    return fighter.m_flyUpBuffs.count(11) || fighter.m_flyUpBuffs.count(12);
}

// In some modes the first blow of every hero in a duel is his skill.
bool Fight::castsSkill(const PVPFightAttr& actor, float skillWeight) {
    using namespace FightType;
    static constexpr int modes[] = {Arena, FinalLadder, Sparring, Contest, TowerClimb, Championship, Melee, WorldBoss, HeroTrial};
    // A skill weight of 30 leaves 70 for the normal blow, and a roll above 70 casts the skill. At
    // 120 the normal weight is 0 and the roll goes up to 120.
    float normalWeight = std::max(0.f, maxChuShou - skillWeight);
    float roll = FunctionInterface::getRand(toInt(normalWeight + skillWeight));
    // The insertion succeeds once for a hero until endDuel clears the set. At -1 any roll is high
    // enough.
    if (std::ranges::count(modes, kind_) && m_fightHeroIds.insert(actor.m_heroId).second) normalWeight = -1;
    const PvpSkillTableData* skill = PvpSkillTableData::getById(actor.m_skillId);
    const HeroTableData* hero = HeroTableData::getById(actor.m_heroId);
    // A roll of 0 loses against any normal weight from 0 up, so a hero of lower rarity than his
    // skill doesn't cast it by chance. On a first blow it still beats -1.
    if (skill && hero && hero->rarity < skill->rarity) roll = 0;
    return roll > normalWeight && actor.m_skillId != 0;
}

int Fight::hit(const Team& acting, PVPFightAttr& actor, PVPFightAttr& target) {
    // The action is used up all the same: the caller deals 0 damage, and the wait starts again.
    if (isControlled(actor)) {
        event_.flags |= Controlled;
        return 0;
    }
    BlowValues mine{.attack = actor.getAttack(),
                    .penetration = actor.m_penetration,
                    .skill = actor.getSkillWeight(),
                    .critical = actor.getCriticalWeight()};
    petInfluenceMeiYing(actor, mine);
    petInfluenceBaGua(actor, target, mine);
    petInfluenceBaseAttrInPvpFight(actor, 1, mine);
    petInfluenceAttrInPvpFight(actor, mine);
    BlowValues theirs{.armor = target.getArmor()};
    petInfluenceMeiYing(target, theirs);
    petInfluenceBaGua(target, actor, theirs);
    petInfluenceBaseAttrInPvpFight(target, -1, theirs);

    // Levels below 100 count as 100, so the divisor is at least 100000. A penetration of 5000
    // above the resistance then adds 0.05 of the attack; the share stays between 0.01 and 0.1,
    // even without penetration.
    const float level = std::max(actor.m_level, 100);
    const float pierced =
        std::clamp(minus(mine.penetration, target.m_penetrationResist) / (level * level * 10), 0.01f, 0.1f) * mine.attack;
    // The floor comes before the random part and the pierced part. Attack 1000 against armour 950
    // gives 50, raised to 77 by default; with 1 to 20 and 10 pierced it ends between 88 and 107.
    float harm = std::max(float(int64_t(mine.attack) - theirs.armor), float(PVPServerInterface::LOWESTHARM));
    harm = harm + float(FunctionInterface::getRand(RANDHARM) + 1) + pierced;

    const bool skill = castsSkill(actor, mine.skill * acting.side.suppressed);
    if (skill) {
        event_.flags |= Skill;
        if (PvpSkillTableData::getById(actor.m_skillId)) {
            // Attack and armour were read above, so these buffs don't change the harm of this
            // blow. A reflection, life steal or shield among them already works in doDamage.
            actor.addBuff(actor.m_skillId, 1, target);
            target.addBuff(actor.m_skillId, 2, actor);
            harm *= actor.m_skillRate;
        }
    }
    const int formation = target.m_heroType == acting.formationKind ? acting.formationValue : 0;
    harm = std::max(0.f, harm * advantage(actor, target, formation));
    if (kind_ != FightType::TreasureRaid) harm = PVPServerInterface::maxDamageCalculate(harm);
    // Only cut here, not yet counted: the second blow, the critical and the factors below can
    // raise it again, so settle() cuts once more and does the counting.
    if (target.m_heroType == HeroClass::GuildBeast) harm = target.calcHitSSHarm(toInt(harm), nSSDamageValue);

    const int damage = std::max(toInt(harm), 0);
    int sum = damage;
    const float lead = actor.getSpeed() - target.getSpeed();
    // The chance grows with the lead in speed but stays below 30 per cent: a lead of 12 gives 30 -
    // 400 / 24, so 13; a lead of 1 gives none. A skill doesn't strike twice.
    if (!skill && lead > 0 && FunctionInterface::getRand(100) < toInt(30 - 400 / (lead + 12))) {
        // The second blow adds a fifth, and a critical multiplies both: 1000 becomes 1200, and
        // with a factor of 1.5 it is 1800.
        sum = toInt(sum + damage * 0.2f);
        event_.flags |= Twice;
    }
    if (FunctionInterface::getRand(100) < mine.critical * acting.side.suppressed - target.getAntiCriticalWeight()) {
        sum = toInt(sum * actor.getCriticalDamageFactor());
        event_.flags |= Critical;
    }
    // Only the attackers get this bonus, and only in this mode: 20 per cent gives 1.2.
    const float bonus = kind_ == FightType::HeroStory && &acting == &us_ ? 1 + actor.m_damageBonusPercent / 100.f : 1;
    if (const float factor = acting.side.damageFactor * bonus; factor != 1) sum = toInt(sum * factor);
    event_.damage = uint32_t(std::max(sum, 0));
    say("最终伤害: [%f], type：[%d]\n", float(event_.damage), event_.flags);
    return int(event_.damage);
}

// ================================================================ What a hit does

// What remains of damage to bosses, whose HP counts in thousands, and to beasts, which take only so much in a fight.
int Fight::settle(const PVPFightAttr& target, int damage, const char* line) {
    if (target.countsInThousands()) {
        // With 700 carried over, damage of 2600 makes 3300: 3 points of HP now, and 300 kept. Call
        // this once for a piece of damage, since both branches change counters.
        const int64_t sum = int64_t(damage) + unSettledDamageValue;
        unSettledDamageValue = int(sum % 1000);
        damage = int(sum / 1000);
        say(line, damage);
    } else if (target.m_heroType == HeroClass::GuildBeast) {
        damage = target.calcHitSSHarm(damage, nSSDamageValue);
        countOn(nSSDamageValue, damage);
    }
    return damage;
}

void Fight::doDamage(PVPFightAttr& actor, PVPFightAttr& target, int damage) {
    damage = settle(target, damage, "对魔神英雄的真实伤害缩小，  [%d]\n");
    // A discount of 0.25 turns 1000 into 750. Values outside this range are ignored, so the damage
    // can't turn into healing.
    if (target.m_hurtDiscount > 0.00001f && target.m_hurtDiscount < 1.00001f)
        damage = toInt(damage * (1 - target.m_hurtDiscount));
    target.decreaseHp(damage);
    // The dead reflect nothing. Life steal comes after and works on a killing blow too; it goes by
    // the damage dealt, including what a shield took.
    if (target.isAlive()) doDamageAntiDamage(actor, target, damage);
    doDamageXiXue(actor, damage);
}

// Never kills, and takes three tenths of the actor's HP at most.
void Fight::doDamageAntiDamage(PVPFightAttr& actor, const PVPFightAttr& target, int damage) {
    // A purge laid on the holder removes his buffs only when he acts next, so until then it has to
    // be asked for here.
    if (!target.isBuffExisted(BuffReflect) || target.isBuffExisted(BuffPurge)) return;
    int back = toInt(std::ceil(damage * target.getBuffValue(BuffReflect)));
    if (back <= 0 || !actor.isAlive()) return;
    back = std::min(back, toInt(std::ceil(double(actor.m_maxHp) * 0.3)));
    // One point of HP is left to the actor; at 1 HP nothing is reflected, and the event stays as
    // it was.
    back = int(std::min<int64_t>(back, actor.m_hp - 1));
    if (back <= 0) return;
    event_.kind = Lost;
    event_.counterDamage += uint32_t(back);
    actor.decreaseHp(settle(actor, back, "反伤对魔神英雄的真实伤害缩小，  [%d]\n"));
}

void Fight::doDamageXiXue(PVPFightAttr& actor, int damage) {
    if (!actor.isBuffExisted(BuffLifeSteal) || actor.isBuffExisted(BuffPurge)) return;
    const int gain = toInt(std::ceil(damage * actor.getBuffValue(BuffLifeSteal)));
    if (gain <= 0 || !actor.isAlive()) return;
    // The event has one kind, so this replaces a loss by reflection from the same blow, while
    // counterDamage keeps its amount.
    event_.kind = Stolen;
    event_.heal = uint32_t(gain);
    actor.decreaseHp(-int64_t(gain));
}

// ================================================================ Skills that the replay shows

void Fight::doPvPFightPetBuffTimeLineInfo(const PVPFightAttr& actor, const PVPFightAttr& target) {
    const auto show = [](const PVPFightAttr& fighter, std::initializer_list<int> kinds, auto& list) {
        for (int kind : kinds) {
            // Of each kind only the first skill laid is shown, in the order of `kinds`.
            const int id = fighter.getFirstPetSkillIdByPetBuffType(kind).skill.skillId;
            if (id > 0 && (kind != PetSkillKind::Phantom || meiYingActs(fighter))) list.push_back({.petSkillId = uint16_t(id)});
        }
    };
    show(actor, {6, 5, 21, PetSkillKind::Phantom, 25}, event_.attackerPetEffects);
    show(target, {2, 4}, event_.targetPetEffects);
}

// The actor's only while little of his HP is left.
void Fight::doPvPFightFlyUpBuffTimeLineInfo(const PVPFightAttr& actor, const PVPFightAttr& target) {
    const auto show = [](const PVPFightAttr& fighter, std::initializer_list<int> kinds, float left, auto& list) {
        for (int kind : kinds) {
            const auto buff = fighter.m_flyUpBuffs.find(kind);
            if (buff != fighter.m_flyUpBuffs.end() && left < buff->second->rate / 100.f)
                list.push_back({.petSkillId = uint16_t(buff->second->id)});
        }
    };
    // A rate of 30 shows the skill when the actor has less than 0.3 of his HP. The -1 for the
    // target lies below any rate from 0 up, so his are shown at whatever HP.
    show(actor, {12, 7, 8}, float(actor.m_hp) / float(actor.m_maxHp), event_.attackerPetEffects);
    show(target, {10, 5, 6, 9, 11}, -1, event_.targetPetEffects);
}

}    // namespace

// ================================================================ The kinds of fights

PVPResult PVPServerInterface::pvpFight(const PVPSide& attackers, const PVPSide& defenders, int fightKind, int killAt) {
    return Fight(attackers, defenders, fightKind, killAt, false).run();
}

PVPResult PVPServerInterface::pvpSSFight(const PVPSide& attackers, const PVPSide& beasts, int& rageRound) {
    Fight fight(attackers, beasts, 0, 0, true);
    PVPResult result = fight.run();
    rageRound = fight.rageRound();
    return result;
}

// Four fights of two against two.
Pvp2v2Result PVPServerInterface::pvpFight_2vs2(const PVPSide& attackers, const PVPSide& defenders, int fightKind, int killAt) {
    Pvp2v2Result result;
    // Other sizes give an empty result without fights.
    if (attackers.fighters->size() != 8 || defenders.fighters->size() != 8) return result;
    for (int first = 0; first < 8; first += 2) {
        const auto pair = [first](const PVPSide& side) {
            return std::vector(side.fighters->begin() + first, side.fighters->begin() + first + 2);
        };
        // The pairs are copies, so the reset at the end of each fight reaches them and not the
        // caller's eight. Line-up bonuses are counted within a pair.
        std::vector<PVPFightAttr> ours = pair(attackers), theirs = pair(defenders);
        // Formation and factors are those of the whole side; only the fighters are exchanged.
        PVPSide us = attackers, them = defenders;
        us.fighters = &ours;
        them.fighters = &theirs;
        result.fights.push_back(pvpFight(us, them, fightKind, killAt));
        result.won += result.fights.back().won;
    }
    return result;
}

PVPResult PVPServerInterface::pvpBossFight(std::vector<PVPFightAttr>& attackers, std::vector<PVPFightAttr>& bosses, int& damage,
                                           int fightKind, int killAt) {
    // Read before the fight, which fills the boss up to full HP when it ends.
    const int hp = bosses.empty() ? 0 : int(bosses.front().m_hp);
    PVPResult result = pvpFight({.fighters = &attackers}, {.fighters = &bosses}, fightKind, killAt);
    // A win counts all HP the boss came with. Otherwise it is the difference: 5000 before and 3200
    // left give 1800, and a boss who healed beyond his start gives 0.
    damage = result.won ? hp : std::max(minus(hp, result.hpLeft), 0);
    return result;
}
