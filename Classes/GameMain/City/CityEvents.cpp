// What waits for the player in the city: red dots on its buildings, and the buttons of events, which close up when one is
// missing. All of it is worked out after nearly every message, so nothing here allocates or sends anything.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/GuildDots.h"
#include "Classes/Core/role/HubMarks.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLadders.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/City/GameMainLayer.h"
#include "Classes/GameMain/kit/CitySigns.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ArenaRules.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/CelebrationRules.h"
#include "Classes/public/CityFights.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/FinalLadderRules.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/GreatGiftRules.h"
#include "Classes/public/GuessingRules.h"
#include "Classes/public/LevyRules.h"
#include "Classes/public/LuckyRunRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/MissionRules.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/StepHeroRules.h"
#include "Classes/public/StrawBoatRules.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/TributeRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"
#include "base/Cells.h"
#include "stage/Skeleton.h"
#include "stage/Texture.h"

namespace {

const Role& player() { return *Role::self(); }
int value(ROLE_ATTR_VALUES kind) { return player().GetRoleValue(kind); }
int64_t now() { return TimeOffSetManager::getServerUTCSecond(); }
// Whole days from that time until the server's now, as getSpanDays counts them. The offers below
// compare this number with their limits, so the device's clock plays no part in them.
int daysSince(int64_t time) { return RoleAssist::getSpanDays(now(), time); }
bool open(BuildingType feature) { return FunctionInterface::isFunctionOpened(feature, false); }
bool building(BuildingType type) { return FunctionInterface::isBuildingOpen(type, false); }
bool has(int itemId) { return player().GetItemCountByItemId(itemId) > 0; }
template<class List> bool contains(const List& list, int value) { return std::ranges::count(list, value) > 0; }
const ROLE_ACTIVITY_INFO& account() { return role<RoleEvents>().activityBlock; }

bool always() { return true; }
bool runs(ActivityType event) { return player().activities.checkActivityOpenByType(event); }
template<ActivityType event> bool runs() { return runs(event); }
// The opposite of isNewEvent, with key and event fixed at compile time, so that it fits the plain
// function pointers of the tables. As an isRed rule it keeps the "waits" node off until the event
// is no longer new.
template<RoleKey key, ActivityType event> bool hasSeen() { return !isNewEvent(key, event); }

// ================================================================ Behind the buildings

bool tasksWait() { return open(Building::Tasks) && (livenessBoxWaits() || calls::isCanTakeTask() || calls::isCanTakeRiChang()); }
// Any mark but None lights this one, while hubWaits below asks for Waits alone. The two drive
// separate nodes: with a weaker mark TipHD shows without HDWaits, and with Waits both conditions
// hold.
template<bool limited> bool hubHasNews() { return open(Building::Events) && calls::strongestHubMark(limited) != HubMark::None; }
template<bool limited> bool hubWaits() { return calls::strongestHubMark(limited) == HubMark::Waits; }

bool levyWaits() {
    const RoleZhengShou& levy = role<RoleLevy>().levy;
    // A free worker counts only together with a free place on the farm; the gift, the stored
    // silver and the visit rewards each suffice alone. The outer parentheses keep all four behind
    // the opened feature.
    return open(Building::Levy) && ((levy::canSendWorker(levy) && role<RoleLevy>().farmHasPlace) || levy.workGiftReady ||
                                    levy.storedSilver != 0 || !role<RoleLevy>().visitRewards.empty());
}

bool guildWaits() {
    const RoleGuild& own = role<RoleGuild>();
    // Guild id 0 stands for a player without a guild. He leaves here, before any of the questions
    // about guild life is asked.
    if (!building(Building::Guild) || own.guild.common.guildId == 0) return false;
    return guilds::worshipWaits() || guilds::stageWaits() || guilds::campaignWaits() || guilds::applicantsWait() ||
           guilds::donationWaits() || guilds::beastPrayerWaits() || guilds::summonWaits() || guilds::warWaits();
}

bool gamesWait() {
    // A box to take lights the dot at any time. Games that are left do so only while the
    // firstVisit flag is still up, so unused games alone don't keep it lit afterwards.
    return building(Building::GuessingGame) &&
           (guessGame::boxWaits() ||
            (role<RoleScreens>().firstVisit.guessingGame && guessGame::gamesLeft(role<RoleGameEvents>().guessGame) > 0));
}

bool dungeonsWait() {
    constexpr int free = 2, diamondEvent = 350;
    const auto& dungeons = role<RoleDailyDungeon>();
    // The index picks the dungeon's own flag in dailyEventButtons: 0 for exp, 1 for coins, 2 for
    // diamonds. With the dungeon open and its flag set, a count of 1 still lights the dot, and a
    // count of 2 no longer does.
    const auto waits = [&](int i, bool isOpen, int fights) { return isOpen && fights < free && dungeons.dailyEventButtons[i]; };
    if (!open(Building::Dungeons)) return false;
    if (waits(0, dungeons.dailyEventInfo.expOpen, account().expDungeonCount)) return true;
    if (waits(1, dungeons.dailyEventInfo.coinOpen, account().coinDungeonCount)) return true;
    const ActivityTableData* diamonds = ActivityTableData::getById(diamondEvent);
    // The row of the table is tested before its level is read, so a missing row means no dot for
    // diamonds instead of a null access. The required level comes from that row and not from the
    // code.
    return diamonds && value(RV_LEVEL) >= diamonds->level &&
           waits(2, dungeons.dailyEventInfo.diamondOpen, account().diamondDungeonCount);
}

bool tributeHasNews() { return open(Building::Tribute) && (!role<RoleScreens>().seen.tribute || tribute::canOffer()); }

bool recruitsWait() {
    const auto& isNew = role<RoleScreens>().firstVisit;
    // Each item is tied to its own flag: holding item 10 after its flag is down doesn't light the
    // dot, even if the flag for item 133 is still up.
    return building(Building::Recruitment) && ((isNew.recruitCard && has(10)) || (isNew.purpleRecruitCard && has(133)));
}

bool arenaWaits() {
    const STRUCT_NCS_ROLE_ARENA_GETBOXDATA& today = role<RoleArena>().arenaBoxes;
    // Boxes count even when the building test fails, because that test belongs to the second half
    // only. There the last two digits of the value decide: 305 leaves 5 and can light the dot, 300
    // leaves 0 and can't.
    return boxWaits(arena::boxes(), today.fights, today.boxes) ||
           (building(Building::Arena) && role<RoleScreens>().firstVisit.arena && value(RV_ARENA_CHALLENGES) % 100 > 0);
}

bool towerWaits() {
    // From VIP 10 on, a player with no challenges left still gets the dot as long as he has bought
    // none. At VIP 9 with 0 challenges it stays dark.
    return building(Building::TowerClimb) && role<RoleScreens>().firstVisit.towerClimb &&
           (value(RV_TOWER_CHALLENGES) > 0 || (value(RV_VIP) > 9 && value(RV_TOWER_BOUGHT) < 1));
}

bool canSupportDemonGod() {
    return building(Building::DemonGod) && !role<RoleScreens>().seen.demonGodSupport && player().isCanSupportMonster();
}

// A table of member pointers and conditions, which addEvents binds one by one to the nodes of
// buildings_. The lambdas capture nothing, since otherwise they couldn't turn into plain function
// pointers. A new sign needs just one more line here.
const struct {
    Bound<Node> MainMoveButton::* node;
    bool (*holds)();
} onBuildings[] = {
    {&MainMoveButton::Tip_collect, levyWaits},
    {&MainMoveButton::Tip_Bang, guildWaits},
    {&MainMoveButton::Tip_relax, gamesWait},
    {&MainMoveButton::Tip_door, dungeonsWait},
    {&MainMoveButton::Tip_trust, tributeHasNews},
    {&MainMoveButton::Tip_trustWaits, tribute::canOffer},
    {&MainMoveButton::Tip_club, recruitsWait},
    {&MainMoveButton::Tip_JJC, arenaWaits},
    {&MainMoveButton::Tip_tower, towerWaits},
    {&MainMoveButton::Tip_garden, [] { return role<RoleBrotherhood>().newInvitation || brotherhood::missionWaits(); }},
    {&MainMoveButton::ClubBubble, canRecruitTen},
    {&MainMoveButton::IMGCanSupport, canSupportDemonGod},
    {&MainMoveButton::IMGCanPK, [] { return building(Building::DemonGod) && canFightDemonGod(); }},
    {&MainMoveButton::MonsterPlayer, [] { return building(Building::DemonGod); }},
    {&MainMoveButton::MonsterClock,
     [] { return building(Building::DemonGod) && role<RoleBosses>().demonGodStatus.openTime > now(); }},
};

// ================================================================ Offers, each of which leads on to the next

const FirstRechargeData& recharge() { return account().firstRecharge; }
bool hasFirstGift() { return recharge().firstTime > 0 && !recharge().firstTaken.empty(); }
// All gifts means at least three entries in hundredTaken, and the recharge itself must be recorded
// too. Until then sumRecharge stays on offer.
bool hasAllGifts() { return recharge().hundred > 0 && recharge().hundredTaken.size() > 2; }
bool hasCard(int kind) {
    // Looked up with find, because the purchases are read through a const reference and a kind
    // that was never bought may have no entry. No entry and a count of 0 both mean that he hasn't
    // the card.
    const auto bought = account().purchases.find(kind);
    return bought != account().purchases.end() && bought->second > 0;
}
bool hasMonthCard() { return hasCard(mall::monthCard.kind); }
bool hasForeverCard() { return hasCard(mall::lifetimeCard.kind); }
bool isYoung() { return daysSince(role<RoleEvents>().roleStartTime) < 30; }
bool isBelowVip7() { return value(RV_VIP) <= 6; }
// The level must match exactly, so a player who rises from VIP 7 to 8 loses VipA and gets VipB. No
// two of these eight buttons are offered at once, and below VIP 7 none is.
template<int level> bool isVip() { return hasFirstGift() && value(RV_VIP) == level; }

bool offersFirstGift() { return !hasFirstGift(); }
bool offersGifts() { return hasFirstGift() && !hasAllGifts(); }
bool giftsWait() {
    // One gift comes free per day: with none taken the first waits on day 0, with one taken the
    // next waits from day 1 on, with two from day 2. The size is cast to int so that the
    // comparison stays signed. Without the recharge recorded in hundred, the button shines until
    // totalRecharge is marked as seen.
    return offersGifts() && (recharge().hundred > 0 ? daysSince(recharge().firstTime) >= int(recharge().hundredTaken.size())
                                                    : !role<RoleScreens>().seen.totalRecharge);
}
// This offer and the three below exclude each other. At VIP 3 without a month card he gets this
// one; with it, on day 10, the forever card, and once he has that too, Vip7. From day 30 on the
// club takes their place. All four end at VIP 7, where the isVip buttons begin. Change one
// condition only together with its neighbours, or two buttons compete for one place in the column.
bool offersMonthCard() { return recharge().firstTime > 0 && !hasMonthCard() && isBelowVip7(); }
bool offersClub() { return recharge().firstTime > 0 && hasMonthCard() && isBelowVip7() && !isYoung(); }
bool offersForeverCard() { return recharge().firstTime > 0 && hasMonthCard() && isBelowVip7() && isYoung() && !hasForeverCard(); }
bool offersVip7() { return isBelowVip7() && hasMonthCard() && isYoung() && hasForeverCard(); }

// Something in the mall costs nothing today: what the three cards bring, and the gift of the VIP level.
bool mallWaits() { return mall::cardGiftWaits() || !account().vipFreeGiftTaken; }

// ================================================================ Events

bool celebrationRuns() {
    int period = 0, begin = 0;
    RoleAssist::getKaiFuQingDianTime(role<RoleEvents>().openServerTime, period, begin);
    // The call above fills period, which must not lie beyond the last one there is. Day 7 still
    // counts as running, day 8 doesn't.
    return open(Building::Celebration) && celebration::getOpenDays() <= 7 && period <= celebration::getMaxQiShu();
}
bool celebrationWaits() {
    if (!celebrationRuns()) return false;
    const int today = celebration::getOpenDays();
    const auto& days = role<RoleEvents>().openCelebration;
    // A day without an entry counts as a gift not taken. The test for end() has to come first,
    // since the iterator may be read only when an entry exists.
    if (const auto gift = days.find(today); gift == days.end() || !gift->second.freeTaken) return true;
    // Earlier days are asked too, because a reward left on day 2 can still wait on day 5. As
    // celebrationRuns has passed, today is at most 7 and the loop stays short.
    for (int day = 1; day <= today; ++day)
        if (celebration::taskIsCanTake(day) || celebration::taskXinRenIsCanTake(day) || celebration::taskJinJieIsCanTake(day))
            return true;
    return false;
}

bool carnivalWaits() {
    const int event = player().activities.getOpenActivityIdByType(EventType::Carnival);
    return firstWhere<ActivityKuangHuanTableData>([&](const auto& pack) {
        // A pack counts if it belongs to the event that is open now, has kind 1 and isn't among
        // those taken once. Packs of other carnivals in the same table are passed over by their
        // activity number.
        return pack.activity == event && pack.kind == 1 && !contains(account().carnival.onceTaken, pack.id);
    });
}

bool timeHeroWaits() {
    const RoleHeroEvents& events = role<RoleHeroEvents>();
    const auto canTake = [&](const auto& gift) {
        // Reaching the required score exactly is enough: a gift for 100 waits at 100 until it is
        // claimed. An empty list of gifts also makes the button shine, as the first condition
        // below shows.
        return gift.second.requiredScore <= events.timeHeroScore && !gift.second.claimed;
    };
    return events.timeHeroPoints.empty() || std::ranges::any_of(events.timeHeroPoints, canTake) ||
           player().GetItemCountByItemId(CMakeConfigInt::GetValueToInt("limit_hero_itemId")) > 9 ||
           !role<RoleScreens>().clubFlag || player().isStandardLayerRedPoint();
}

bool loginGiftWaits() { return player().hasContinusLoginToTakeGift(); }

bool missionWaits() {
    return mission::updateTaskRedPoint(1) || mission::updateTaskRedPoint(2) || mission::updateTaskRedPoint(3) ||
           mission::getGiftRed();
}

// One that costs nothing, or the box of the day.
bool salePackWaits() {
    const TeHuiGiftData& today = role<RoleShops>().salePacks.state;    // without an end until the server has told it
    return (today.weekEnd > 0 && !today.boxTaken) || player().getRedPointByType(1) || player().getRedPointByType(2) ||
           player().getRedPointByType(3);
}
// One that the player couldn't see when he looked last.
bool salePackIsNew() {
    // Without a stored mark both values are 0, so a pack that needs any VIP or level above that
    // counts as new for someone who has never looked.
    const int seenVip = storedMark(Role::getSalePackVipLevel, 0), seenLevel = storedMark(Role::getSalePackPlayerLevel, 0);
    const auto isNew = [&](int id) {
        const ActivityTeHuiGiftTableData* pack = ActivityTeHuiGiftTableData::getById(id);
        // Only packs that are listed and that he may buy now are considered. One with vipToSee 3
        // and level 20 is new after a last look at VIP 3 and level 19, because one of the two
        // limits was unmet; after a look at VIP 3 and level 20 it isn't.
        return pack && isSalePackListed(*pack) && value(RV_VIP) >= pack->vipToBuy &&
               (seenVip < pack->vipToSee || seenLevel < pack->level);
    };
    return std::ranges::any_of(role<RoleShops>().salePackLists,
                               [&](const auto& list) { return std::ranges::any_of(list, isNew); });
}

bool stepHeroRuns() {
    // Open on days 0 and 1 of the server, and gone earlier once all gifts are taken.
    return open(Building::StepHero) && !stepHero::isAllTakeGift() && daysSince(role<RoleEvents>().openServerTime) < 2;
}
bool stepHeroCanBeTaken() {
    const bool wonAll = stepHero::goalsDone() == int(std::size(stepHero::goals));
    // Three separate reasons: a stepGift of 1, all goals won with the last gift still to take, or
    // the reward of a single goal. The second compares with lastGiftTaken, so it ends when that
    // gift has been taken.
    return account().stepGift == 1 || (wonAll && account().stepGift != stepHero::lastGiftTaken) ||
           std::ranges::any_of(stepHero::goals, [](int goal) { return player().canTakeAchievementReward(goal); });
}
bool stepHeroWaits() {
    // The purchase that counts depends on the level: from VIP 7 on it is the first gift, below
    // that the month card. The parentheses keep this choice apart from the two other reasons,
    // which hold at every level.
    return (value(RV_VIP) > 6 ? hasFirstGift() : hasMonthCard()) || !role<RoleScreens>().seen.stepHero || stepHeroCanBeTaken();
}

bool offersRegistrationGift() {
    return open(Building::RegistrationGift) && value(RV_REGISTRATION) != -1 && player().isPassTheGampaignGate(1, 1, false);
}

bool championshipRuns() { return open(Building::Championship) && role<RoleChampionship>().status >= 2; }
bool championshipWaits() {
    static constexpr int betting[] = {3, 6, 9, 11, 13, 15, 17, 19};
    constexpr int day = 86400;
    // The stored mark is compared with the number of the day in UTC: second 86399 belongs to day
    // 0, second 86400 to day 1. A mark of today stops the ring, and the next day brings it back if
    // the status is still one of those above.
    return contains(betting, role<RoleChampionship>().status) && storedMark(Role::getPvpTopBattleClickKey, 0) != now() / day;
}

bool finalLadderRuns() {
    const int phase = finalLadder::CheckTopPeakState();
    // On the eve everyone sees the button; during the fights only those who have qualified do. In
    // any other phase it is hidden.
    return phase == finalLadder::Eve || (phase == finalLadder::Fights && role<RoleLadders>().qualified);
}
bool finalLadderWaits() {
    return canFightOnFinalLadder() ||
           (finalLadder::CheckTopPeakState() == finalLadder::Eve && role<RoleScreens>().firstVisit.peak);
}

bool godKingIsFought() {
    const int state = role<RoleBosses>().crossGodKingStatus.state;
    return crossMonster::IsFunctionOpen() && (state == 2 || state == 3);
}

bool rechargeSumRuns() {
    // This is looked up before runs is asked, so it may be null when no such event is open. The
    // return tests it before reading its level.
    const ActivityTableData* event =
        ActivityTableData::getById(player().activities.getOpenActivityIdByType(EventType::DailyRebate));
    return runs(EventType::DailyRebate) && event && value(RV_LEVEL) >= event->level;
}

bool loveGodWaits() {
    // These four only give the call somewhere to put its separate answers. They have no value
    // before it, and the dot depends on what it returns.
    bool find, treasure, delegate, feedback;
    return player().isActLoveGodRedPoint(find, treasure, delegate, feedback);
}

}    // namespace

// ================================================================ The buttons

struct GameMainLayer::Event {
    // A pointer to a member and not to a node, so the table can be static and serve whichever
    // layer walks through it.
    Bound<Node> GameMainLayer::* button;
    // Picks the list in places_. Column is filled from its far end, Apart leaves a button where
    // the layout put it, and the other rows are filled from their first place.
    Row row;
    bool (*shown)() = nullptr;     // null: it shows itself
    bool (*shines)() = nullptr;    // with a ring of light
    bool (*waits)() = nullptr;     // the red dot in its own layout
    bool (*isRed)() = nullptr;     // null: always
};

// Those of a row take its places in this order. Rules that a feature gives itself count before these: see CitySigns.h.
const GameMainLayer::Event GameMainLayer::events[] = {
    {&GameMainLayer::sevenDays, Column, [] { return open(Building::SevenDays) && player().hasContinusLoginALLTakeGift(); },
     loginGiftWaits},
    {&GameMainLayer::Mission, Column, runs<EventType::Mission>, missionWaits},
    {&GameMainLayer::SalePack, Column, [] { return open(Building::SalePacks); }, salePackWaits},
    {&GameMainLayer::monthCard, Column, offersMonthCard, always},
    {&GameMainLayer::foreverCard, Column, offersForeverCard, always},
    {&GameMainLayer::clubVip, Column, offersClub, always},
    {&GameMainLayer::Vip7, Column, offersVip7, always},
    {&GameMainLayer::VipA, Column, isVip<7>, always},
    {&GameMainLayer::VipB, Column, isVip<8>, always},
    {&GameMainLayer::VipC, Column, isVip<9>, always},
    {&GameMainLayer::VipD, Column, isVip<10>, always},
    {&GameMainLayer::VipE, Column, isVip<11>, always},
    {&GameMainLayer::VipF, Column, isVip<12>, always},
    {&GameMainLayer::VipG, Column, isVip<13>, always},
    {&GameMainLayer::VipH, Column, isVip<14>, always},
    {&GameMainLayer::firstRecharge, Column, offersFirstGift, always},
    {&GameMainLayer::sumRecharge, Column, offersGifts, giftsWait},

    {&GameMainLayer::ActOpenBtn, Row1, celebrationRuns, celebrationWaits, celebrationWaits},
    {&GameMainLayer::HolidayBtn, Row1, runs<EventType::Carnival>, nullptr, carnivalWaits},
    {&GameMainLayer::SuperKindBtn, Row1, [] { return !role<RoleShops>().lifeCard.bought && now() < lifeCardOfferEnd(); }, always},
    {&GameMainLayer::SuperMonthBtn, Row1, [] { return !role<RoleShops>().monthCard.bought && now() < monthCardOfferEnd(); },
     always},
    {&GameMainLayer::ForceUpBtn, Row1},
    {&GameMainLayer::ForceUpWeaponBtn, Row1},
    {&GameMainLayer::LuckyRunBtn, Row1, runs<EventType::LuckyRun>, nullptr,
     [] { return luckyRun::isShowTips() || luckyRun::isshowRedPoint(); }},
    {&GameMainLayer::LuckyRollBtn, Row1, runs<EventType::LuckyRoll>, nullptr, [] { return player().isActLuckyRollRedPoint(); },
     hasSeen<Role::getActLuckyRollStr, EventType::LuckyRoll>},

    {&GameMainLayer::herotrial_btn1, Row2, [] { return open(Building::HeroTrial) && runs(EventType::HeroTrial1); }},
    {&GameMainLayer::herotrial_btn2, Row2, [] { return open(Building::HeroTrial) && runs(EventType::HeroTrial2); }},
    {&GameMainLayer::herotrial_btn3, Row2, [] { return open(Building::HeroTrial) && runs(EventType::HeroTrial3); }},
    {&GameMainLayer::herotrial_btn4, Row2, [] { return open(Building::HeroTrial) && runs(EventType::HeroTrial4); }},
    {&GameMainLayer::weapondevelop_btn, Row2, runs<EventType::WeaponDevelopment>},
    {&GameMainLayer::herodevelop_btn, Row2, runs<EventType::HeroDevelopment>},
    {&GameMainLayer::ClubSSR, Row2, runs<EventType::TimeHero>, timeHeroWaits},
    {&GameMainLayer::CaochuanBtn, Row2, runs<EventType::StrawBoats>, nullptr, strawBoats::waits},

    {&GameMainLayer::guoqingBtn, Row2, runs<EventType::NationalDay>},

    {&GameMainLayer::HeroPackBtn, Row3},
    {&GameMainLayer::LevelPackBtn, Row3},
    {&GameMainLayer::LimitPackBtn, Row3},
    {&GameMainLayer::GrowthPackBtn, Row3},
    {&GameMainLayer::HolidayRollBtn, Row3},

    {&GameMainLayer::PeakBtn, Row4, finalLadderRuns, finalLadderWaits, canFightOnFinalLadder},
    {&GameMainLayer::MonsterCrossBtn, Row4, godKingIsFought},
    {&GameMainLayer::PveNewBtn, Row4,
     [] { return value(RV_LEVEL) >= cityfight::firstLevel && role<RoleCityFight>().newPve.open; },
     [] { return player().hasActivityNotification(HubEntry::NewCities); }},

    {&GameMainLayer::Main_Task, Apart, [] { return getTaskId(TaskGroup::MainBar) >= 0 && value(RV_GUIDE) > 2; }},
    {&GameMainLayer::Main_TaskStep, Apart, [] { return getTaskId(TaskGroup::StepBar) >= 0 && value(RV_GUIDE) > 2; }},
    {&GameMainLayer::MainRecharge, Apart, nullptr, always},
    {&GameMainLayer::jiangliBtn, Apart, [] { return open(Building::Tasks); }},
    {&GameMainLayer::huodongBtn, Apart, [] { return open(Building::Events); }},
    {&GameMainLayer::AmassRechargeBtn, Apart, rechargeSumRuns, nullptr,
     [] { return player().hasActivityNotification(HubEntry::DailyRebate); },
     [] { return markOf(HubEntry::DailyRebate) == HubMark::Waits; }},
    {&GameMainLayer::BirthdayBtn, Apart, runs<EventType::Anniversary>},
    {&GameMainLayer::LoveGodBtn, Apart, runs<EventType::LoveGod>, nullptr, loveGodWaits,
     hasSeen<Role::getActLoveGodStr, EventType::LoveGod>},
    {&GameMainLayer::StepHeroBtn, Apart, stepHeroRuns, stepHeroWaits, stepHeroCanBeTaken},
    {&GameMainLayer::PvpTBBtn, Apart, championshipRuns, championshipWaits},
    {&GameMainLayer::ZhuiHuiBtn, Apart},
    {&GameMainLayer::zhenjiBtn, Apart, offersRegistrationGift,
     [] { return value(RV_REGISTRATION) != -1 && !role<RoleScreens>().seen.heroines; }},
};

// Over the button's picture, and under its name.
static Node* addCentred(Node& button, stage::SkeletonNode* light, int tag) {
    // Without a light nothing is added and the caller gets null. Otherwise the light is placed in
    // the button's own coordinates: in one of 120 by 80 it stands at 60, 40.
    if (!light) return nullptr;
    light->setPosition(button.getContentSize().width / 2, button.getContentSize().height / 2);
    button.addChild(light, -1, tag);
    return light;
}

static Node* addRing(Node& button) {
    constexpr int tag = 666;
    Node* ring = addRingOfLight(button);
    // The ring is handed back so that addEvents can tie the shines rule to it. On null that step
    // is skipped and the button works without a ring.
    if (!ring) return nullptr;
    ring->setTag(tag);
    ring->setZOrder(-1);
    return ring;
}

// The view points into the name held by the node's origin and must not outlive it. A node without
// an origin gives an empty view.
static std::string_view nameOf(const Node& node) { return node.getOrigin() ? node.getOrigin()->name : std::string_view(); }

static Node* dotOf(Node& button) {
    // The layouts name this node differently; the names are tried in this order and the first one
    // found wins. The counter starts at 1 again for each. A button with none of them gives null,
    // and its waits rule is then left unbound.
    for (const char* name : {"Tip", "tips", "redtips", "battle_bubble"})
        if (int first = 1; Node* dot = NodeNameLayer::getNodeByName(&button, name, first)) return dot;
    return nullptr;
}

void GameMainLayer::addEvents() {
    for (const Event& event : events) {
        Node& button = *(this->*event.button);
        button.ignoreAnchorPointForPosition(false);    // whatever its kind, it stands by its middle
        // The places are noted in the order of the table, before arrange moves anything, so the
        // layout's positions become the fixed places of a row. They are appended: running this
        // twice on one layer would double them and upset the column, which counts from the end.
        if (event.row != Column) places_[event.row].push_back(button.getPosition());
        // The sign for this button's name, with the table's rules as the fallback. A rule that is
        // null in the result binds nothing below, so a button without shown keeps the visibility
        // it gets elsewhere.
        const CitySign sign = CitySigns::orElse({nameOf(button), event.shown, event.shines, event.waits, event.isRed});
        if (sign.shown) dot(button, sign.shown);
        // A ring is made only where a rule for it exists. The rule is bound to the ring and not to
        // the button, so it goes out while the button stays.
        if (Node* ring = sign.shines ? addRing(button) : nullptr) dot(*ring, sign.shines);
        if (Node* tip = sign.waits ? dotOf(button) : nullptr) dot(*tip, sign.waits);
        // The result is dereferenced at once: every button with an isRed rule must have a child
        // named "waits" in its layout.
        if (int first = 1; sign.isRed) dot(*NodeNameLayer::getNodeByName(&button, "waits", first), sign.isRed);
    }
    // The column's 17 entries share the places of these five buttons, listed here from the first
    // place to the last. By the rules of the table at most five show together: the first three,
    // one of the cards or VIP offers, and one of the two recharge gifts.
    for (const auto* button : {&Mission, &sevenDays, &SalePack, &monthCard, &firstRecharge})
        places_[Column].push_back((*button)->getPosition());
    // The number goes up by one per button, so the four trial events must have consecutive values
    // and the buttons must stand in the same order.
    int trial = EventType::HeroTrial1;
    for (const auto* button : {&herotrial_btn1, &herotrial_btn2, &herotrial_btn3, &herotrial_btn4})
        calls::setHeroTrialButton(**button, trial++);
    addCentred(*firstRecharge, SpineMaker::createSpine(215), -1);

    // For nodes that aren't entries of the table. The condition goes in as the shown rule under
    // the node's name, so a rule that CitySigns holds for that name takes precedence here too.
    const auto light = [this](Node& node, bool (*holds)()) { dot(node, CitySigns::orElse({nameOf(node), holds}).shown); };
    light(*Tip, tasksWait);
    light(*TipHD, hubHasNews<false>);
    light(*HDWaits, hubWaits<false>);
    light(*TipLimitAct, hubHasNews<true>);
    light(*LimitActWaits, hubWaits<true>);
    light(*TipRecharge, mallWaits);
    light(*TipSevenDays, loginGiftWaits);
    light(*TipMission, missionWaits);
    light(*TipSalePack, [] { return open(Building::SalePacks) && salePackIsNew(); });
    // This dot and the two for the great gifts stand beside their buttons and not inside them;
    // arrange moves them there. They don't vanish with a hidden button, so each asks for itself
    // whether the event runs.
    light(*TipClubSSR, [] { return runs(EventType::TimeHero) && player().isStandardLayerRedPoint(); });
    light(*ClubSSRWaits, hasSeen<Role::getStandardLayerStr, EventType::TimeHero>);
    light(*TipGreatHero, [] { return runs(EventType::HeroDevelopment) && greatGift::isShowTips(1); });
    light(*TipGreatWeapon, [] { return runs(EventType::WeaponDevelopment) && greatGift::isShowTips(2); });
    // The layer can exist without its buildings. Their signs are bound only if buildings_ is
    // already set when this runs.
    if (buildings_)
        for (const auto& sign : onBuildings) light(*(*buildings_.*sign.node), sign.holds);
}

void GameMainLayer::refreshDots() {
    // The base class goes first and arrange last, because arrange reads which buttons are visible.
    // In the reverse order the rows would close up according to the state before this message.
    ScreenCore::refreshDots();
    MainOtherbtn->refreshTip();
    if (buildings_) {
        buildings_->refreshSmithCanComound();
        showDemonGod();
    }
    showWeek();
    arrange();
}

// The buttons of a row take its places from the first one on; the column fills from below.
void GameMainLayer::arrange() {
    size_t taken[Rows] = {};
    for (const Event& event : events) {
        Node& button = *(this->*event.button);
        const auto& places = places_[event.row];
        // Hidden buttons take no place. In Row4, if MonsterCrossBtn is hidden, PeakBtn gets place
        // 0 and PveNewBtn place 1. The index can't run over, as every button of the row added one
        // place in addEvents.
        if (event.row != Apart && event.row != Column && button.isVisible()) button.setPosition(places[taken[event.row]++]);
    }
    // Read backwards, the table gives its last visible entry the last place. With sevenDays,
    // Mission, SalePack and firstRecharge visible, they get places 1, 2, 3 and 4, and place 0
    // stays empty. The test left > 0 keeps the unsigned counter from wrapping when the places are
    // used up.
    size_t left = places_[Column].size();
    for (auto event = std::rbegin(events); event != std::rend(events); ++event)
        if (Node& button = *(this->*event->button); event->row == Column && button.isVisible() && left > 0)
            button.setPosition(places_[Column][--left]);

    // Counts from the button's position, 40 short of its full width and height: a button of 120 by
    // 120 at 100, 200 puts the tip at 180, 280. It has to follow the loops above, or the tips
    // would stay at the old places.
    const auto toCorner = [](Node& tip, const Node& button) {
        tip.setPosition(button.getPosition() + Point{button.getContentSize().width - 40, button.getContentSize().height - 40});
    };
    toCorner(*TipClubSSR, *ClubSSR);
    toCorner(*TipGreatHero, *herodevelop_btn);
    toCorner(*TipGreatWeapon, *weapondevelop_btn);
    // A fixed offset from the button, taken after the column has been filled, so that this tip
    // follows when SalePack moves up or down.
    TipSalePack->setPosition(SalePack->getPosition() - Point{311, 1003});
}

// The gifts of each week have a picture of their own.
void GameMainLayer::showWeek() {
    const int week = calls::CheckNeewShowWeekNum();
    auto* button = dynamic_cast<MenuItemImage*>(&*sevenDays);
    // This runs with every refresh, and the exchange lets the pictures change only when the week
    // does. A week of 0 or less stops before the exchange and leaves the remembered one alone. The
    // week is remembered even if the button turns out to be of another kind.
    if (week <= 0 || week == std::exchange(week_, week) || !button) return;
    stage::frames().addFile("UI/MainUi_Btn_UI.plist");
    // Week 2 looks for button_14days here and button_14days_1 for the pressed state. The sheet
    // must be loaded before the search. A frame that isn't found leaves the present picture in
    // place.
    if (auto* picture = stage::frames().find(format("button_%ddays", 7 * week))) button->setNormalSpriteFrame(picture);
    if (auto* picture = stage::frames().find(format("button_%ddays_1", 7 * week))) button->setSelectedSpriteFrame(picture);
}

// Who holds the demon god's seat.
void GameMainLayer::showDemonGod() {
    // Reads buildings_ without a test of its own, so the caller has to make sure that they exist,
    // as refreshDots does.
    const STRUCT_NCS_ACTIVITY_MOSHEN_NEWBOSSNAME_RTN& holder = role<RoleBosses>().demonGodBossName;
    // An id without a name still counts as an empty seat, and the text for that is shown.
    const bool taken = holder.roleId > 0 && !holder.name.empty();
    const std::string& name = taken ? holder.name : StringManager::getString("NO_MONSTER_TIP");
    // The label is set only when the text differs, since this runs with every refresh and the
    // holder seldom changes.
    if (buildings_->MonsterName->getString() != name) buildings_->MonsterName->setString(name);

    const RoleHeadTableData* head = taken ? RoleHeadTableData::getById(holder.headId) : nullptr;
    // Hidden when the seat is empty, and also when the holder's head id has no row in the table.
    buildings_->head->setVisible(head);
    // Picture and frame are redone when either id changes. The ids are kept while the seat is
    // empty, so if the same holder returns unchanged, the picture already loaded is simply shown
    // again.
    if (!head || (holderHead_ == holder.headId && holderFrame_ == holder.headFrameId)) return;
    holderHead_ = holder.headId, holderFrame_ = holder.headFrameId;
    buildings_->head->initWithFile(head->picture);
    addHeadFrameToHead(*buildings_->head, holder.headFrameId);
}
