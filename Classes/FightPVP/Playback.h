// The course of a duel as the server has told it: who stands on the field, what each blow does and shows, who was best.
// It knows no node and no clock. Whatever a record holds, every call is safe, and the events come to an end.
#pragma once

#include "Classes/FightPVP/FightTypes.h"

#include <array>

enum DuelSide : uint8_t { LeftSide, RightSide };    // the player's, and his opponent's
inline constexpr DuelSide bothSides[] = {LeftSide, RightSide};
inline DuelSide opposite(DuelSide side) { return side == LeftSide ? RightSide : LeftSide; }

struct Duellist {
    PvpFightHeroInfo hero;
    int hp = 0, maxHp = 0;

    void injure(int64_t amount);    // below 0 it heals
};

struct DuelTeam {
    std::vector<Duellist> fighters;    // in their order
    int at = 0;                        // all before him have fallen
    bool onField = false;              // else he is the next to come
    int streak = 0;                    // kills in a row

    bool isBeaten() const { return size_t(at) >= fighters.size(); }
    const Duellist& current() const { return fighters.at(size_t(at)); }
    Duellist& current() { return fighters.at(size_t(at)); }
};

struct PetEffect {
    DuelSide on;
    int animation;
    std::optional<int> gain;    // of HP; below 0 a loss
};

// One event, as it is shown. The fighters' HP have changed by then.
struct Blow {
    DuelSide attacker{};
    bool miss = false, skill = false, critical = false, combo = false, kills = false;
    bool rage = false;    // of a guild's beast: from now on all plain attacks are frenzied
    int damage = 0, heal = 0, counterDamage = 0;
    float budget = 0;    // seconds until this side acts again
    std::vector<PetEffect> petEffects;

    DuelSide target() const { return opposite(attacker); }
};

class Playback {
public:
    static constexpr float unlimited = 999;    // a budget

    // One fight or a series, at least one. The line-up fights where the record's type doesn't tell the own heroes.
    Playback(std::vector<PVPFightInfo> fights, std::vector<PvpFightHeroInfo> lineup);

    const FightTypeRow& type() const { return type_; }
    const PVPFightInfo& fight() const { return fights_[bout_]; }
    const std::vector<PVPFightInfo>& series() const { return fights_; }
    const DuelTeam& team(DuelSide side) const { return teams_[side]; }

    // ---- A bout. While it goes on: meet, then strike until a blow kills, then fall.
    bool goesOn() const;    // events are left, and both sides have somebody for them
    void meet();
    DuelSide nextAttacker() const;
    float nextDelay() const;    // seconds before that blow
    Blow strike();
    void fall(DuelSide);

    // ---- A series
    int bout() const { return int(bout_); }    // from 0
    bool hasNextBout() const { return bout_ + 1 < fights_.size(); }
    void beginNextBout();

    void skip();    // to the end of this bout

    // ---- The outcome
    int64_t damageToRight() const { return damageToRight_; }    // as it was shown so far
    int bestHero() const;                                       // 0 when nobody entered
    int damageDealt() const;                                    // what the enemies of the first bout lost

private:
    void lineUp();
    const PvpTimeline& nextEvent() const { return fight().timeline.at(event_); }
    float budgetOf(size_t event) const;
    int64_t settleDamage(Blow&) const;
    void applyPets(const std::vector<PetSkillTimeLineInfoNewClient>&, DuelSide on, Blow&);

    std::vector<PVPFightInfo> fights_;
    const std::vector<PvpFightHeroInfo> lineup_;
    const FightTypeRow& type_;
    size_t bout_ = 0, event_ = 0;
    std::array<DuelTeam, 2> teams_;

    std::vector<int> entered_;                 // the left heroes who came onto the field
    std::map<int, int64_t> damageOfFallen_;    // by hero
    int64_t damageOfCurrent_ = 0, damageToRight_ = 0;
};

// A skill's damage counts up hit by hit, and ends on the whole.
std::vector<int> splitDamage(int total, size_t hits);

// Whether a hero of one type has the better of one of another.
bool counters(int heroType, int otherType);
