// The demon god: a player of the server, who holds the seat, against all others.
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "server/Deeds.h"
#include "server/answers/Pve/SeatAnswers.h"

namespace server {

namespace {

// These are the parameters of the demon god's copy of SeatAnswers: the shared handlers get the
// boss, message types, reward tables and texts from here at compile time.
struct OfDemonGod {
    // A reference needs just the address, so it can be constexpr although demonGod is filled
    // further down and itself points back to functions of Seat.
    static constexpr const Boss& boss = demonGod;
    using Status = NS_ACTIVITY_MOSHEN_STATUS;
    using Nameplate = STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN;
    using Info = STRUCT_NS_ACTIVITY_MOSHEN_INFO;
    using Harm = STRUCT_NCS_ACTIVITY_MOSHEN_HARM_RTN;
    // OwnSeat and NoneLeft share the 0 of NoFight, so the game cannot tell these three apart, and
    // a switch could not list them as separate cases. The god-king numbers the same names
    // differently; shared code must use the names.
    enum FightResult : int32_t { NoFight, Dead, Fights, OwnSeat = NoFight, NoneLeft = NoFight };

    static constexpr const char* minutes = "demongodminutes";
    // Goes together with the mail's words "The week" and with payTheBest hanging on the new week
    // below. Change the three as one.
    static constexpr Since paidFor = Since::Week;
    static constexpr const char* mail = "The week against the demon god";
    using Prizes = BossFightRewardTableData;
    using GuildPrizes = BossFightFamilyRewardTableData;
};
using Seat = SeatAnswers<OfDemonGod>;

}    // namespace

static const Mode rounds{"demongod", 3h, {{"prepare", 0h, 2}, {"fight", 10min, 3}, {"support", 25min, 1}}};
// The hero id is also the key under which seats.cpp keeps holder, bars and hall, so another id
// would start with an empty seat.
const Boss demonGod{.hero = 150000,
                    .building = Building::DemonGod,
                    .rounds = rounds,
                    .settings = "support",
                    .fightType = FightType::DemonGod,
                    .booty = 743001,
                    .ranked = Since::Day,
                    .rivalFights = 3,
                    .autoFee = 50,
                    .inspirePrice = RoleAssist::calculateNeedMoneyToGuwu,
                    .inspireBonus = RoleAssist::calculateMoshenGuwuAdditionFactor,
                    .guildInspires = &VipTableData::guildBossInspires,
                    .deed = Deed::DemonGodFight,
                    .tellAll = Seat::tellAll,
                    .nextMinute = Seat::nextMinute};

// The god-king's list has no such answer, so this one is written here and not in SeatAnswers.
static void rise(Player& p, const STRUCT_NC_ACTIVITY_MOSHEN_REBORN&, Answer& a) {
    // A refusal by revive ends it with result 1, and no new info is pushed.
    if (!revive(p, demonGod, a)) return a.refuse(STRUCT_NS_ACTIVITY_MOSHEN_REBORN{1});
    a.reply(STRUCT_NS_ACTIVITY_MOSHEN_REBORN{});
    a.push(Seat::infoFor(p));    // his page learns of it only from this
}

ANSWERS(
    Seat::info<STRUCT_NC_ACTIVITY_MOSHEN_INFO>,
    Seat::hall<STRUCT_NC_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA, STRUCT_NS_ACTIVITY_MOSHEN_GET_MOSHENDIAN_DATA>,
    Seat::candidates<STRUCT_NC_ACTIVITY_MOSHEN_GET_SUPPORT_DATA, STRUCT_NS_ACTIVITY_MOSHEN_GET_SUPPORT_DATA>,
    Seat::choose<STRUCT_NC_ACTIVITY_MOSHEN_SUPPORT, STRUCT_NS_ACTIVITY_MOSHEN_SUPPORT>,
    Seat::cheer<STRUCT_NC_ACTIVITY_MOSHEN_GUWU, STRUCT_NS_ACTIVITY_MOSHEN_GUWU>,
    Seat::challenge<STRUCT_NC_ACTIVITY_MOSHEN_FIGHT, STRUCT_NS_ACTIVITY_MOSHEN_FIGHT>,
    Seat::addHisBars<STRUCT_NC_ACTIVITY_MOSHEN_ADD_HP, STRUCT_NS_ACTIVITY_MOSHEN_ADD_HP>, rise,
    Seat::setAuto<STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST, STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_RESPONSE>,
    Seat::cancelAuto<STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_REQUEST, STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_RESPONSE>)
HOOKS(afterRoleSync(Seat::tell), onPhase(rounds, Seat::phaseChanged), onZoneNewWeek(Seat::payTheBest),
      everyWhileOn(2s, Seat::showBlows))

}    // namespace server
