/*
 * Keeps the hall's doors in one table: each row ties a button to its gate, its dot and the
 * function that opens the place. A tap first runs the row's seen step, then enters or names the
 * level that is needed, and at last refreshes all dots. Shortcuts from elsewhere go through the
 * same tap and so meet the same gate. Gates and dots are held as functions, so their answers are
 * asked anew at each use.
 */
#include "Classes/GameMain/Guild/Hall/entries.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/GuildDots.h"
#include "Classes/Core/role/RoleKeys.h"
#include "Classes/GameMain/Guild/Hall/hall.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/names/Building.h"
#include "base/UserDefaults.h"
#include "protocol/guildcampaign.h"

// Gate::level is a plain function pointer and can carry no data, so the place is a template
// argument and each place gets a function of its own.
template<const BuildingType& place> static int levelFor() {
    return FunctionInterface::getOpenCampGateByBuildingType(place).guildLevel;
}

// Turns a scene method without arguments into the plain function that HallEntry::enter takes.
template<void (GameMainScene::*open)()> static void by() { (mainScene().*open)(); }

static void seeCampaign() { role<RoleGuild>().campaignNewsSeen = true; }

static void enterCampaign() {
    if (bagRoom(0)) mainScene().request(STRUCT_NCS_FAMILY_GET_PVE_SUMMARY_REQUEST{}, {.wait = true});
}

static void enterBeastPrayer() {
    mainScene().enterAssociationBeastMainLayer(true);
    mainScene().NCAskFamilySSData();
}

static void enterBeastChallenge() {
    // A visit while no summons waits leaves the flag as it was.
    if (guilds::summonWaits()) role<RoleGuild>().summonsSeen = true;
    mainScene().enterAssociationShengshou_Tiaozhan();
}

static void enterScience() { mainScene().request(STRUCT_NCS_FAMILY_KEJI_REQ_ALL_DATA{}, {.wait = true}); }

static void enterWar() {
    constexpr int justBefore = 10;    // only a past second counts as seen
    if (!functionOpen(Building::GuildWar)) return;
    // At server second 1000 this stores 990. A closed function returns above and stores nothing.
    userDefaults().setInt(RoleKeys::getAssociationWarMainBtnKey(), int(TimeOffSetManager::getServerUTCSecond()) - justBefore);
    calls::enterGuildWar();
}

static const HallEntry entries[] = {
    {.selector = "donateBtn",
     .dot = {"nonateTips", guilds::donationWaits},
     .enter = by<&GameMainScene::enterAssociationDonateLayer>,
     .shortcut = GuildPlace::Donation},
    {.selector = "manageBtn", .dot = {"applytips", guilds::applicantsWait}, .enter = by<&GameMainScene::enterAssociationManage>},
    {.selector = "logBtn", .enter = by<&GameMainScene::enterAssociationLog>},
    {.selector = "mobaiBtn",
     .gate = {levelFor<Building::GuildWorship>, "worshipOpenNode"},
     .dot = {"bubble_worship", guilds::worshipWaits},
     .enter = by<&GameMainScene::NCAskFansData>},
    {.selector = "jiangxingtaiBtn",
     .gate = {levelFor<Building::GuildStarStage>, "stageOpenNode"},
     .dot = {"jiangxingtaiTips", guilds::stageWaits},
     .enter = by<&GameMainScene::NCAskHeroStarData>,
     .shortcut = GuildPlace::Stage},
    {.selector = "rankBtn",
     .gate = {levelFor<Building::GuildRanking>, "rankOpenNode"},
     .enter = by<&GameMainScene::NCAskFamilyRankData>},
    {.selector = "storeBtn",
     .gate = {levelFor<Building::GuildMall>, "storeOpenNode"},
     .enter = by<&GameMainScene::enterAssociationMall>,
     .shortcut = GuildPlace::Store},
    {.selector = "fubenBtn",
     .gate = {levelFor<Building::GuildCampaign>, "fubenOpenNode"},
     .dot = {"fubenTips", guilds::campaignWaits},
     .enter = enterCampaign,
     .seen = seeCampaign,
     .shortcut = GuildPlace::Campaign},
    {.selector = "gongfengBtn",
     .gate = {levelFor<Building::GuildBeastPrayer>, "beastPrayOpenNode"},
     .dot = {"gongfengTips", guilds::beastPrayerWaits},
     .enter = enterBeastPrayer,
     .shortcut = GuildPlace::BeastWorship},
    {.selector = "shengshoutiaozhanBtn",
     .gate = {levelFor<Building::GuildBeastChallenge>, "beastPKOpenNode"},
     .dot = {"zhaohuanTips", guilds::summonWaits},
     .enter = enterBeastChallenge,
     .shortcut = GuildPlace::BeastChallenge},
    {.selector = "sienceBtn",
     .gate = {guilds::levelForSciences, "scienceOpenNode", "FAMILY_SCIENCE_OPEN_TIP"},
     .enter = enterScience},
    {.selector = "juntuanzhanBtn", .dot = {"juntuanzhanTips", guilds::warWaits}, .enter = enterWar},
};

std::span<const HallEntry> hallEntries() { return entries; }

// A row without a level function is open to all, and the null pointer is not called.
bool HallEntry::isOpen() const { return !gate.level || guilds::hasOpened(gate.level()); }

void HallEntry::tap() const {
    if (seen) seen();
    // The refusal can ask gate.level() for its number, since a row without one counts as open and
    // never gets there.
    if (isOpen()) enter();
    else toast(gate.refusal, gate.level());
    // Comes last because seen and enter may change what the dots ask about.
    ScreenCore::refreshAllDots();
}

void calls::enterGuildPlace(GuildPlace place) {
    // Rows without a shortcut hold an empty optional, which equals no place. A place that has no
    // row does nothing.
    for (const HallEntry& entry : entries)
        if (entry.shortcut == place) entry.tap();
}
