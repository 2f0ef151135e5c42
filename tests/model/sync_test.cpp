// What the server sends after the login and later, as the player sees it then.
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/names/HubEntry.h"
#include "base/UserDefaults.h"
#include "protocol/account.h"
#include "protocol/rolesync.h"

namespace {

// The account's id and name stand in for a finished login. The three item rows must exist before a
// sync arrives, since the items sent below refer to them.
struct Sync : Model {
    Sync() {
        AccountData::s_iRoleID = 77;
        AccountData::s_strRoleName = "Guan";
        for (int id : {1001, 1002, 1003}) row<ItemTableData>(id).type = 0;
    }
    ~Sync() override { AccountData::s_iRoleID = 0; }

    // Keeps the order of getChosedHeroArray, so that comparisons check the places as well as who
    // is there.
    std::vector<int64_t> lineup() const {
        std::vector<int64_t> uuids;
        for (const Hero* hero : player.getChosedHeroArray()) uuids.push_back(hero->info.uuid);
        return uuids;
    }
};

}    // namespace

TEST_F(Sync, LineupFollowsTheBagThroughSyncPushesAndSyncAgain) {
    // Hero 2 stands on place 1 and hero 1 on place 5, which gives {2, 1}. Hero 3 has only a
    // relation slot and so goes into the other list.
    arrive(STRUCT_NS_ROLE_SELF_SYNC_ITEM{{{.uuid = 1, .itemId = 1001, .fightPos = 5},
                                          {.uuid = 2, .itemId = 1002, .fightPos = 1},
                                          {.uuid = 3, .itemId = 1003, .relationSlot = 2},
                                          {.uuid = 4, .itemId = 1003, .fightPos = 200}}});
    EXPECT_EQ(lineup(), (std::vector<int64_t>{2, 1}));    // by place, without gaps, and only places that exist
    ASSERT_EQ(player.getRelationHeroList().size(), 1u);
    EXPECT_EQ(player.getHeroByPos(5)->info.uuid, 1);

    // An update replaces the whole record: hero 1 comes without a place and leaves the lineup,
    // hero 3 gets place 2 and loses its relation slot. Hero 2 isn't mentioned and stays.
    arrive(STRUCT_NS_ROLE_ITEM_UPDATE{{{.uuid = 1, .itemId = 1001, .count = 1}, {.uuid = 3, .itemId = 1003, .fightPos = 2}}});
    EXPECT_EQ(lineup(), (std::vector<int64_t>{2, 3}));
    EXPECT_TRUE(player.getRelationHeroList().empty());

    // The bag holds no 99; such an id in a deletion must do no harm to the rest.
    arrive(STRUCT_NS_ROLE_ITEM_DEL{{1, 99}});
    EXPECT_EQ(player.getHeroByUUID(1), nullptr);
    // Unlike an update, a full sync replaces the bag: heroes 2 and 3 go without having been
    // deleted.
    arrive(STRUCT_NS_ROLE_SELF_SYNC_ITEM{{{.uuid = 9, .itemId = 1001, .fightPos = 1}}});
    EXPECT_EQ(lineup(), std::vector<int64_t>{9});
}

TEST_F(Sync, RoleSyncFillsThePlayerAndKeepsWhatItLacks) {
    // The sync below says nothing about silver, so these 50 must survive it.
    player.SetRoleValue(RV_SILVER, 50);
    // Mail 7 isn't in the sync and must go, 6 is new, and 5 comes twice, where the first one
    // counts: two mails remain.
    for (const int64_t id : {5, 7}) player.mails[id].title = "held";
    player.roleSkillGroups[2] = {{2001, 9, true}, {2002, 12, false}};
    // The second star names skill 2002 and the third 2001. The sync reports 2 for row 4, which is
    // enough to open 2002, though its group holds it as closed.
    row<PveSkillStarTableData>(4).stars = {{1, 10, 0, 0}, {1, 10, 2002, 0}, {1, 10, 2001, 0}};

    STRUCT_NS_ROLE_SELF_SYNC sync;
    // Number 0 carries the level and 16 the chosen skill, as the checks on 30 and 2002 show.
    sync.base.values = {{0, 30}, {16, 2002}, {33, 1}, {34, 0}};
    sync.skillStars = {{4, 2}};
    sync.mails = {{.id = 5, .title = "told"}, {.id = 6}, {.id = 5, .title = "told again"}};
    sync.mall.bought = {{100, 3}};
    sync.treasureMap = {true, false};
    sync.campaigns[3].stars = {{0, 2}};
    arrive(sync);

    EXPECT_EQ(player.GetRoleValue(RV_LEVEL), 30);
    EXPECT_EQ(player.GetRoleValue(RV_SILVER), 50);
    // The sync is sent without id and name; both come from the account that the fixture filled in.
    EXPECT_EQ(player.roleId, 77);
    EXPECT_EQ(player.name, "Guan");
    EXPECT_EQ(AccountData::s_iSex, 1);
    EXPECT_EQ(player.mails.size(), 2u);    // a deleted one is gone, though the answer got lost
    EXPECT_EQ(player.mails[5].title, "told");
    EXPECT_TRUE(player.isRoleSkillOpen(2002));    // its star is lit
    EXPECT_EQ(player.skillCId, 2002);
    EXPECT_EQ(player.skillCCd, 9);    // the cool-down of the group's first
    EXPECT_EQ(role<RoleShops>().boughtToday[100], 3);
    EXPECT_TRUE(player.isPassTheGampaignGate(3, 0, false));
    EXPECT_TRUE(player.hasActivityNotification(HubEntry::FirstRecharge));    // never recharged, never looked

    // The mark that the player has looked is kept on the device, so the same sync doesn't bring
    // the notification back.
    userDefaults().setBool(Role::getShouChongKey(), true);
    arrive(sync);
    EXPECT_FALSE(player.hasActivityNotification(HubEntry::FirstRecharge));
}

TEST_F(Sync, NumbersAndNamesChangeByPushes) {
    player.SetRoleValue(RV_VIP, 3);
    // Value 6 is the VIP level. The push leaves the old number, 3, in valueBefore, so that the
    // change can still be told afterwards.
    arrive(STRUCT_NS_ROLE_VALUE{6, 4});
    EXPECT_EQ(player.valueBefore, 3);

    // A result other than 0 is a refusal, which must not start the waiting time for the next
    // change of name.
    arrive(STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE{1, "Zhang"});
    EXPECT_EQ(role<RoleEvents>().activityBlock.nameChangeTime, 0);
    arrive(STRUCT_NCS_ROLE_CHANGE_NAME_RESPONSE{0, "Zhang"});
    EXPECT_EQ(player.name, "Zhang");
    EXPECT_EQ(role<RoleEvents>().activityBlock.nameChangeTime, int(device.second));

    player.campaigns[2].eliteFights = {{0, 3}};
    // The daily numbers replace those of all campaigns: campaign 2 isn't mentioned and loses its
    // fights, 7 gets two at gate 1.
    arrive(STRUCT_NS_ROLE_PVE_ELITE_DAILY_INFO{{{7, {{{1, 2}}}}}});
    EXPECT_TRUE(player.campaigns[2].eliteFights.empty());
    EXPECT_EQ(player.campaigns[7].eliteFights[1], 2);
}
