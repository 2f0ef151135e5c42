// Tests of the signs that tell the player in the city where something waits: red dots, bubbles, rings of light, and buttons
// that come and go. A feature states its own beside its other tests:
//
//     TEST_F(Signs, OfTheMail) {
//         using namespace signs;
//         expect({{"TipMail", 0, [] { player().mails[1] = {}; }, {[] { player().mails[1].flags = ROLE_MAIL_INFO::Read; }}}});
//     }
#pragma once

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleLevy.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/TableCache.h"
#include "base/UserDefaults.h"
#include "protocol/bag.h"
#include "protocol/campaign.h"
#include "tests/Game.h"

// What cases change in the model.
namespace signs {

constexpr int hour = 3600, day = 24 * hour;
inline int now() { return int(TimeOffSetManager::getServerUTCSecond()); }

inline Role& player() { return *Role::self(); }
inline void value(int kind, int is) { player().SetRoleValue(ROLE_ATTR_VALUES{kind}, is); }
inline void level(int is) { player().SetRoleValue(RV_LEVEL, is); }
inline void vip(int is) { player().SetRoleValue(RV_VIP, is); }

inline void page(GameMainLayerState is) { mainScene().setCurrentLayerState(is); }

// The row with this id, made when there is none.
template<class T> T& row(int id) {
    if (T* found = T::getById(id)) return *found;
    T* fresh = new T;
    fresh->id = id;
    T::dataMap.index.insert(id, fresh);
    TableCaches::empty();
    return *fresh;
}

// At the end of a suite: other tests get the tables as they were.
inline void restoreRows() {
    TableCaches::empty();
    for (TableInfo* table : TableInfo::all()) table->clear();
    loadStaticData();
}

inline void own(int itemId, int count) {
    if (const Item* stack = player().bag.getItemByID(itemId)) player().deleteItem(stack->info.uuid, 0);
    player().addItem({.uuid = 100000 + itemId, .itemId = itemId, .count = count});
}

// ---- Events: one of each type
constexpr int eventBegin = 1000;
constexpr int eventOf(int type) { return 900000 + type; }
template<int type> void runs() {
    row<ActivityTableData>(eventOf(type)).type = type;
    player().activities.refreshActivityCommonInfo(eventOf(type), true, eventBegin, 1 << 30);
}
template<int type> void stops() { player().activities.refreshActivityCommonInfo(eventOf(type), false, 0, 0); }
template<auto key> void seen() {    // since it began
    userDefaults().setInt(key(), eventBegin);
}
template<auto key> void unseen() { userDefaults().setInt(key(), 0); }
inline std::string heroesRiseKey() { return Role::getCombatPowerSoared(eventOf(70)); }
inline std::string bladesRiseKey() { return Role::getCombatPowerSoared(eventOf(71)); }

// Who has seen everything, owns nothing, and never paid. All places are open to him, and all explorations under way.
inline void nobody() {
    Role::delSelf();
    TimeOffSetManager::s_ServerClientTimeOffset = 0;
    player().roleId = 1, player().name = "Zhao Yun";
    for (const auto& [id, chapter] : PveCampaignTableData::dataMap)
        player().campaigns[uint16_t(id)].stars = {{0, 3}, {1, 3}, {2, 3}, {3, 3}};
    for (const auto& [id, slot] : ExploreTableData::dataMap) role<RoleLevy>().explorations[id] = {id, now() + day, {}, true};
    level(100), value(25, 99);
    page(GameMainLayerState{999});
    role<RoleEvents>().openServerTime = role<RoleEvents>().roleStartTime = 1;
    RoleScreens& screens = role<RoleScreens>();
    screens.seen = {true, true, true, true, true, true};
    screens.firstVisit.championship = screens.firstVisit.peak = screens.firstVisit.melee = false;
    screens.firstVisit.guessingGame = false;
    role<RoleScreens>().clubFlag = true;
    role<RoleEvents>().activityBlock.vipFreeGiftTaken = true;
    role<RoleHeroEvents>().timeHeroPoints[1].requiredScore = 10;
    role<RoleBosses>().heroStory.bosses[1].fights = 3;
    row<BuildingOpenTableData>(91).level = 9;
    row<EquipQualityTableData>(410).unlockLevel = 1;
    for (const auto see :
         {seen<Role::getStandardLayerStr>, seen<Role::getActLoveGodStr>, seen<Role::getActLuckyRollStr>, seen<heroesRiseKey>,
          seen<bladesRiseKey>, seen<Role::getSalePackVipLevel>, seen<Role::getSalePackPlayerLevel>})
        see();
}

// The server's clock shows such an hour: of this week, or of the next one if that day is over.
enum Weekday { sunday, friday = 5, saturday };
inline void weekIs(Weekday weekday, int hour) {
    std::tm time{};
    machine->local(now(), time);
    TimeOffSetManager::s_ServerClientTimeOffset.get() +=
        (weekday - time.tm_wday + 7) % 7 * day + (hour - time.tm_hour) * signs::hour;
}

using Change = void (*)();
struct Case {                    // best read in one line
    const char* sign;            // "Mission.ring": the light around the button; "PeakBtn.dot": in its own layout
    int place;                   // dark below this one's level; 0: it asks for none
    Change lights;               // null: it shines from the start
    std::vector<Change> ends;    // each of these alone puts it out
};

}    // namespace signs

class Signs : public Game {
protected:
    Signs() : Game(false) { enter(); }
    static void TearDownTestSuite() { signs::restoreRows(); }

    static void expect(const signs::Case& c) {
        const auto begin = [&](bool happens) {
            signs::nobody();
            if (c.place) signs::level(BuildingOpenTableData::getById(c.place)->level);
            if (happens && c.lights) c.lights();
        };
        if (c.lights) {
            begin(false);
            EXPECT_FALSE(shines(c.sign)) << "before";
        }
        begin(true);
        EXPECT_TRUE(shines(c.sign));
        if (c.place) {
            signs::level(Role::self()->GetRoleValue(RV_LEVEL) - 1);
            EXPECT_FALSE(shines(c.sign)) << "below the level of its place";
        }
        for (size_t i = 0; i < c.ends.size(); ++i) {
            begin(true);
            c.ends[i]();
            EXPECT_FALSE(shines(c.sign)) << "after end " << i;
        }
    }
    static void expect(std::initializer_list<signs::Case> cases) {
        for (const signs::Case& c : cases) {
            SCOPED_TRACE(format("%s, case %d", c.sign, int(&c - cases.begin())));
            expect(c);
        }
    }

    static void refresh() {
        mainScene().refreshMenuTips();
        mainScene().refreshCityTips();
    }
    static Node* named(const std::string& name, Node* below = &mainScene()) {
        int first = 1;
        return NodeNameLayer::getNodeByName(below, name, first);
    }
    static bool shines(const std::string& sign) {
        refresh();
        const size_t dot = sign.find('.');
        const std::string part = sign.substr(dot + 1);
        if (part != "ring" && part != "dot") return play::shown(sign);
        Node* button = named(sign.substr(0, dot));
        const Node* light = part == "ring" ? button->getChildByTag(666) : nullptr;
        for (const char* name : {"Tip", "tips", "redtips", "battle_bubble"})
            if (part == "dot" && !light) light = named(name, button);
        if (!light) throw play::Trouble(sign + " isn't there");
        return light->isVisible();
    }
};
