// What a seat answers. The demon god and the god-king are asked the same, each in messages of his own, which `Of` names.
#pragma once

#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/bandOf.h"
#include "server/answers/Pve/BossLines.h"
#include "server/answers/Pve/seats.h"

namespace server {

// Turns asks, alarms and changes of phase into calls of the functions for bosses, and their
// results into messages. All members are static and the state lies in the world and the player, so
// an answer reads again what it has just changed. `Of` supplies the boss, the message types, the
// result codes, the mail and the period that is paid. Where only one of the two messages has a
// field, a `requires` test leaves it out for the other.
template<class Of> class SeatAnswers {
    static constexpr const Boss& boss = Of::boss;
    using Info = typename Of::Info;
    using Line = decltype(Info::myToday);

public:
    // ---- Everybody's news

    static void tell(const Player& p, Answer& a) {
        if (rivalWithId(p.id)) return;    // he plays no game
        a.push(statusFor(p));
        a.push(nameplate(p.world));
    }

    static void tellAll(Answer& a) {
        for (const Player* p : a.world.online()) {
            // Each player gets an answer of his own, because the status depends on who reads it.
            Answer his = a.to(*p);
            tell(*p, his);
        }
    }

    static void showBlows(Answer& a) {
        for (const Player* p : a.world.online())
            if (const auto blow = blowFor(*p, boss, a.dice)) a.to(*p).push(typename Of::Harm{*blow});
    }

    // ---- The page and the hall

    template<class Ask> static void info(Player& p, const Ask&, Answer& a) {
        // Both calls come before infoFor, so the page is built from the state that they leave.
        noteFall(boss, a);
        look(p, boss);
        a.reply(infoFor(p));
    }

    static Info infoFor(const Player& p) {
        // A player for whom the boss is closed gets an empty page, not a refusal.
        if (!isOpen(p, boss)) return {};
        const BossFighter his = fighterOf(p, boss);
        Info info{.state = stateOf(p.world, boss),
                  .phaseSeconds = secondsLeft(p.world, boss),
                  .selfInspireCount = his.inspires,
                  .guildInspireCount = his.guildInspires,
                  .guildInspireTotal = guildInspiresFor(p, boss),
                  .days = daysHeld(p.world, boss),
                  .reliveTime = his.deadUntil,
                  .autoFight = isAutomatic(p, boss),
                  .autoInspireCount = his.autoInspires};
        if constexpr (requires { info.autoReliveCount; }) info.autoReliveCount = his.autoRelives;
        // Holding the seat goes before having struck last: a holder who also struck last gets 1,
        // not 2.
        if constexpr (requires { info.titleResult; }) info.titleResult = isHolder(p) ? 1 : his.struckLast ? 2 : 0;
        // Without a holder the boss's entry keeps its defaults.
        if (const Player* holder = p.world.player(holderOf(p.world, boss))) info.boss = holderFor(*holder);
        if (const Player* chosen = hasSupported(p, boss) ? p.world.player(his.supported) : nullptr)
            info.supportTarget = about<Line>(*chosen);
        addRanks(info, p);
        return info;
    }

    template<class Ask, class Hall> static void hall(const Player& p, const Ask&, Answer& a) {
        Hall reply;
        for (const FormerHolder& f : hallOf(p.world, boss)) {
            auto& entry = add(reply.entries, *f.who);
            // The size after adding, so the first entry has rank 1. Ranks thus follow the order in
            // which hallOf lists them.
            entry.rank = int32_t(reply.entries.size());
            entry.kingCount = f.times;
            entry.titleCount = f.bestDays;
        }
        a.reply(reply);
    }

    // ---- Support

    template<class Ask, class Candidates> static void candidates(const Player& p, const Ask&, Answer& a) {
        Candidates reply;
        for (const Candidate& c : candidatesFor(p.world, boss)) add(reply.candidates, *c.who).supportCount = c.supporters;
        a.reply(reply);
    }

    template<class Ask, class Reply> static void choose(Player& p, const Ask& ask, Answer& a) {
        // A closed boss and a choice that `support` does not accept give the same result, 1.
        const std::optional<Candidate> chosen = isOpen(p, boss) ? support(p, boss, ask.roleId) : std::nullopt;
        if (!chosen) return a.refuse(Reply{.result = 1});
        Reply reply{.roleId = ask.roleId, .supportTarget = about<Line>(*chosen->who)};
        reply.supportTarget.supporters = chosen->supporters;    // where the pop-up reads it
        if constexpr (requires { ask.serverId; }) {
            reply.serverId = ask.serverId;
            if (serverOf(*chosen->who) != ask.serverId) return a.refuse(Reply{.result = 1});
        }
        a.push(statusFor(p));
        a.reply(reply);
    }

    // ---- Fighting

    template<class Ask, class Reply> static void cheer(Player& p, const Ask& ask, Answer& a) {
        // inspire is called only if the boss is open to him. The numbers in the reply are read
        // after it, so they include this cheer.
        const int32_t result = isOpen(p, boss) ? inspire(p, boss, ask.inspireKind, a) : int32_t(CannotInspire);
        if (result != Inspires) return a.refuse(Reply{.result = result});
        const BossFighter his = fighterOf(p, boss);
        a.reply(Reply{.selfInspireCount = his.inspires,
                      .guildInspireCount = his.guildInspires,
                      .guildInspireTotal = guildInspiresFor(p, boss)});
    }

    template<class Ask, class Reply> static void challenge(Player& p, const Ask&, Answer& a) {
        const auto refuse = [&](int32_t why) { a.reply(Reply{.result = why}); };
        noteFall(boss, a);
        const BossFighter his = fighterOf(p, boss);
        // The checks run from the general to the personal, and the first that fails gives the
        // result. All of them stand before the blow, so a refused challenge strikes nothing.
        if (!isOpen(p, boss) || !isFighting(p.world, boss) || isAutomatic(p, boss)) return refuse(Of::NoFight);
        if (isHolder(p)) return refuse(Of::OwnSeat);
        if (his.deadUntil > now()) return refuse(Of::Dead);
        // With 10 fights a day and 2 bought, a player who has fought 11 times may fight once more,
        // and at 12 he is refused. The sum is made in 64 bits so that it cannot overflow.
        if (his.fights >= int64_t(boss.fightsADay) + his.bought) return refuse(Of::NoneLeft);
        const Blow blow = strike(p, boss, a);
        // Asked again with the player named, as his blow may be the one that fells the boss.
        noteFall(boss, a, &p);
        a.reply(Reply{.result = Of::Fights,
                      .fight = blow.fight,
                      .hero = blow.enemy,
                      .rankBefore = blow.rankBefore,
                      .rankAfter = blow.rankAfter});
    }

    template<class Ask, class Reply> static void addHisBars(Player& p, const Ask&, Answer& a) {
        // Any result but 0 is a refusal and is passed on as it is.
        if (const int32_t result = addBars(p, boss, a)) return a.refuse(Reply{result});
        a.reply(Reply{});
        a.push(infoFor(p));    // his page learns of the bars only from this
    }

    // ---- Automatic fighting

    template<class Ask, class Reply> static void setAuto(Player& p, const Ask& ask, Answer& a) {
        if (isHolder(p)) return a.refuse(Reply{HoldsSeat});
        AutoFight wish{.inspires = ask.autoInspireCount};
        // If the ask has no such field, `relives` keeps its default.
        if constexpr (requires { ask.autoReliveCount; }) wish.relives = ask.autoReliveCount;
        const int32_t result = isOpen(p, boss) ? setAutomatic(p, boss, wish, a) : int32_t(WrongTime);
        if (result != IsSet) return a.refuse(Reply{result});
        a.push(statusFor(p));
        a.reply(Reply{});
    }

    template<class Ask, class Reply> static void cancelAuto(Player& p, const Ask&, Answer& a) {
        int32_t refund = 0;
        // cancelAutomatic fills in `refund`, so the reply must be made after it.
        if (const int32_t result = cancelAutomatic(p, boss, refund, a)) return a.refuse(Reply{result});
        a.push(statusFor(p));
        a.reply(Reply{IsCancelled, refund});
    }

    // ---- The calendar

    static void passMinute(int64_t, Answer& a) {
        // Fights the round that now lies in, and sends a new status only to the players whom
        // fightForAll returns.
        for (const Player* p : fightForAll(boss, boss.rounds.at(now()), a)) a.to(*p).push(statusFor(*p));
    }
    // A static member of a class template is created only if something uses it or the class is
    // instantiated explicitly, so each `Of` needs one of the two for its alarm to ring.
    inline static const Alarm nextMinute{Of::minutes, passMinute};

    static void phaseChanged(const Period& ended, const Period& begun, Answer& a) {
        // The ended period is fought out before the new one starts, and the news goes out last, so
        // that it shows the state after both.
        fightForAll(boss, ended, a);
        fightForAll(boss, begun, a);
        tellAll(a);
    }

    // At the stroke of midnight, now() already belongs to the new day, while one less still lies
    // in the day to be paid.
    static void payTheBest(Answer& a) { payRanks(boss, Of::paidFor, now() - 1, {Of::mail, prizeOf, guildPrizeOf}, a); }

private:
    static bool isHolder(const Player& p) { return p.id == holderOf(p.world, boss); }

    // The reference holds only until the next entry is added, since the list may then move.
    template<class List> static auto& add(List& list, const Player& who) {
        return list.emplace_back(about<typename List::value_type>(who));
    }

    static typename Of::Status statusFor(const Player& p) {
        typename Of::Status status{.state = stateOf(p.world, boss),
                                   .openTime = opened(p.world),
                                   .supported = hasSupported(p, boss),
                                   .supportable = 1,
                                   .autoFight = isAutomatic(p, boss)};
        if constexpr (requires { status.usedFightTimes; }) {
            // Only a message with these counters pays for looking up the fighter.
            const BossFighter his = fighterOf(p, boss);
            status.usedFightTimes = his.fights;
            status.boughtFightTimes = his.bought;
            status.usedAddHpTimes = barsBoughtFor(p.world, boss).steps;
        }
        return status;
    }

    static typename Of::Nameplate nameplate(const World& world) {
        const Player* holder = world.player(holderOf(world, boss));
        if (!holder) return {};
        typename Of::Nameplate plate{.name = holder->name(), .roleId = holder->id, .headId = holder->value(RV_HEAD)};
        if constexpr (requires { plate.serverId; }) plate.serverId = serverOf(*holder);
        // The profile is read for real players only; a rival's plate keeps the default frame.
        if (!rivalWithId(holder->id)) plate.headFrameId = profileOf(*holder).headFrameId;
        return plate;
    }

    static auto holderFor(const Player& holder) {
        const BossHealth health = healthOf(holder.world, boss);
        const SeatBars bought = barsBoughtFor(holder.world, boss);
        auto his = about<decltype(Info::boss)>(holder);
        his.barHp = health.inBar;
        his.barsLeft = health.bars;
        his.barHpMax = health.ofBar;
        his.addHpCount = bought.steps;
        his.nextAddHpTime = bought.next;
        return his;
    }

    // The guilds stand in the ranking that is paid.
    static void addRanks(Info& info, const Player& p) {
        const std::vector<BossRank> day = ranking(p.world, boss, Since::Day), week = ranking(p.world, boss, Since::Week);
        // Refers to one of the two local rankings, so it must not leave this function. Shares are
        // always of the sum of the ranking that the lines come from.
        const std::vector<BossRank>& paid = Of::paidFor == Since::Day ? day : week;
        fillLines(info.todayRanks, day, sumOf(day));
        fillLines(info.totalRanks, week, sumOf(week));
        fillGuildLines(info.guildRanks, paid, sumOf(paid));
        // Must follow the filling, because his own line is searched for in the finished list. If
        // he is not in it, he gets a line about himself without rank or damage.
        info.myToday = lineOf(p, info.todayRanks);
        info.myTotal = lineOf(p, info.totalRanks);
        info.myGuild = guildLineOf(p, info.guildRanks);
    }

    static Amounts prizeOf(int32_t rank) { return roll(dropOfRank<typename Of::Prizes>(rank)); }
    static Amounts guildPrizeOf(int32_t rank) {
        const auto* band = bandOf<typename Of::GuildPrizes>(rank);
        // A rank outside every band wins nothing.
        return band ? amounts(band->rewards) : Amounts();
    }
};

}    // namespace server
