// The god-king: a player of any of the servers, who holds the throne, against all others.
#include "protocol/godking.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "server/answers/Pve/SeatAnswers.h"

namespace server {

namespace {

// The same names as the demon god's parameters, filled with the messages and tables that cross
// servers. SeatAnswers looks these names up, so both structs must keep offering the full set.
struct OfGodKing {
    static constexpr const Boss& boss = godKing;
    using Status = STRUCT_NS_CROSS_SHENWANG_STATUS;
    using Nameplate = STRUCT_NS_CROSS_SHENWANG_NEWBOSSNAME_RESPONSE;
    using Info = STRUCT_NCS_CROSS_SHENWANG_INFO_RESPONSE;
    using Harm = STRUCT_NCS_CROSS_SHENWANG_HARM_RESPONSE;
    // Here the five outcomes have five numbers, and 0 means that the fight takes place, where for
    // the demon god 0 means that it does not.
    enum FightResult : int32_t { Fights, NoFight, Dead, OwnSeat, NoneLeft };

    static constexpr const char* minutes = "godkingminutes";
    // Paid by the day: the mail's text and the onZoneNewDay hook of payTheBest say the same and
    // must change with it.
    static constexpr Since paidFor = Since::Day;
    static constexpr const char* mail = "The day against the god-king";
    using Prizes = CrossShenWangRewardTableData;
    using GuildPrizes = CrossShenWangFamilyRewardTableData;
};
using Seat = SeatAnswers<OfGodKing>;

}    // namespace

// Also a round every 3 hours, but support begins after 2 hours, so the fight lasts 110 minutes
// against the demon god's 15.
static const Mode rounds{"godking", 3h, {{"prepare", 0h, 2}, {"fight", 10min, 3}, {"support", 2h, 1}}};
// A day has 24 / 3 = 8 rounds, and 8 * 0.625 gives the five fights of a rival, as many as
// fightsADay grants. If the length of a round changes, rivalFights must follow.
const Boss godKing{.hero = 150001,
                   .building = Building::GodKing,
                   .rounds = rounds,
                   .settings = "support",
                   .fightType = FightType::GodKing,
                   .booty = 743002,
                   .ranked = Since::Day,
                   .fightsADay = 5,
                   .rivalFights = 0.625,    // five a day
                   .autoFee = 50,
                   .inspirePrice = RoleAssist::calculateNeedMoneyToCrossShenWangGuwu,
                   .inspireBonus = RoleAssist::calculateCrossShenWangGuwuAdditionFactor,
                   .guildInspires = &VipTableData::monsterInspires,
                   .tellAll = Seat::tellAll,
                   .nextMinute = Seat::nextMinute};

// Sells one more fight. The price list sets both the cost and the limit: with three prices, the
// third purchase costs prices[2] and a fourth is refused.
static void buyFight(Player& p, const STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_REQUEST&, Answer& a) {
    const std::vector<int> prices = CMakeConfigInt::GetValueToInts("crossShenWangBuyCost");
    // The number already bought is the index of the next price.
    const size_t bought = size_t(fighterOf(p, godKing).bought);
    // The order matters: the bound is checked before prices[bought] is read, and pay comes last,
    // so that no ingots go while the seat is closed or the list used up. A refusal returns the
    // unchanged count.
    if (!isOpen(p, godKing) || bought >= prices.size() || !pay(p, {ingots(prices[bought])}, a))
        return a.refuse(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE{1, int32_t(bought)});
    // Counted after the payment, and the reply carries the new count.
    a.reply(STRUCT_NCS_CROSS_SHENWANG_BUYFIGHTTIME_RESPONSE{0, ++fighterToChange(p, godKing).bought});
}

// buyFight is the one answer written in this file; the others are templates that take the request
// type first and then, where it is named, the response.
ANSWERS(
    Seat::info<STRUCT_NCS_CROSS_SHENWANG_INFO_REQUEST>,
    Seat::hall<STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_REQUEST, STRUCT_NCS_CROSS_SHENWANG_GET_SHENWANGDIAN_DATA_RESPONSE>,
    Seat::candidates<STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_REQUEST, STRUCT_NCS_CROSS_SHENWANG_GET_SUPPORT_DATA_RESPONSE>,
    Seat::choose<STRUCT_NCS_CROSS_SHENWANG_SUPPORT_REQUEST, STRUCT_NCS_CROSS_SHENWANG_SUPPORT_RESPONSE>,
    Seat::cheer<STRUCT_NCS_CROSS_SHENWANG_GUWU_REQUEST, STRUCT_NCS_CROSS_SHENWANG_GUWU_RESPONSE>,
    Seat::challenge<STRUCT_NCS_CROSS_SHENWANG_FIGHT_REQUEST, STRUCT_NCS_CROSS_SHENWANG_FIGHT_RESPONSE>, buyFight,
    Seat::addHisBars<STRUCT_NCS_CROSS_SHENWANG_ADD_HP_REQUEST, STRUCT_NCS_CROSS_SHENWANG_ADD_HP_RESPONSE>,
    Seat::setAuto<STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST, STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_RESPONSE>,
    Seat::cancelAuto<STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_REQUEST, STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_RESPONSE>)
HOOKS(afterRoleSync(Seat::tell), onPhase(rounds, Seat::phaseChanged), onZoneNewDay(Seat::payTheBest),
      everyWhileOn(2s, Seat::showBlows))

}    // namespace server
