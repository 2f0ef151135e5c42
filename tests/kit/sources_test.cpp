// Where items are found, the way there, and the way back.
#include "Classes/GameMain/kit/Items/sources.h"
#include "Classes/Core/role/RoleDailyDungeon.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Shop/Shops/shopTabs.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "Classes/public/TaskRules.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/Page.h"
#include "base/Files.h"
#include "protocol/campaign.h"
#include "server/goods.h"
#include "tests/Game.h"
#include "tests/kit/OwnRows.h"

#include <set>
#include <sstream>

namespace {

// Follows an item from the list of its sources to the place that gives it, and back. source() adds
// a source for the bun, open() shows its details as if called from the bag, and a tap on the
// button there leads on. RoleScreens::returnTarget holds the way back meanwhile: going sets it,
// and the return uses it up. The last three tests take the game's own tables instead and compare
// the sources with shops, tavern, smithy, gates and daily chests.
constexpr int bun = 98, fromBag = 2, backToBag = 6;

class Sources : public Game {
protected:
    ~Sources() override { OwnServer::stop(); }    // it reads the rows

    void source(int kind, int target = 0, int secondTarget = 0) {
        // Rows are numbered from 1 without gaps, so the size plus one is the next free id and a
        // test can add several sources.
        PropsGetTableData& row = sources.add(int(PropsGetTableData::dataMap.size()) + 1);
        row.itemId = bun;
        row.kind = kind;
        row.target = target;
        row.secondTarget = secondTarget;
    }
    static void open() {
        mainScene().enterPropsGetDetails(bun, fromBag);
        play::wait(0.4f);
    }
    static void clear(int campaign, bool elite = false) {
        const PveCampaignTableData& row = *PveCampaignTableData::getById(campaign);
        // operator[] makes the record if the player has none for this campaign yet. Its gates
        // count from 0, whereas a source names them from 1.
        CampaignInfo& record = Role::self()->campaigns[uint16_t(campaign)];
        for (size_t gate = 0; gate < (elite ? row.eliteGates : row.gates).size(); ++gate)
            (elite ? record.eliteStars : record.stars)[uint8_t(gate)] = 1;
    }

    OwnRows<PropsGetTableData> sources;
    OwnRows<BuildingOpenTableData> functions;    // one without a row is open
};

}    // namespace

TEST_F(Sources, EachPlaceIsOpenWithItsFunction) {
    role<RoleGuild>().guild.common.guildId = 1;
    role<RoleDailyDungeon>().dailyEventInfo = {.coinOpen = true};
    const struct {
        int kind, target, function;
    } places[] = {{3, 2, 23},  {3, 5, 4},   {3, 3, 53},  {3, 6, 85},  {4, 0, 6},   {5, 0, 10},  {5, 1, 78},  {5, 2, 104},
                  {5, 3, 105}, {6, 0, 8},   {7, 0, 38},  {8, 2, 63},  {10, 0, 11}, {11, 0, 11}, {12, 0, 11}, {13, 0, 11},
                  {14, 0, 11}, {16, 0, 79}, {17, 0, 54}, {18, 0, 81}, {19, 1, 40}, {19, 2, 81}, {20, 0, 11}};
    // Each round has a table with one function's row. Without a level the place is open; `level`
    // refers into that row, so setting it to 2, above the new player's level, must close the
    // place. A place that asked for another function would stay open and fail the second check.
    for (const auto& place : places) {
        OwnRows<BuildingOpenTableData> only;
        int& level = only.add(place.function).level;
        EXPECT_TRUE(isOpen({place.kind, place.target})) << place.kind << ' ' << place.target;
        level = 2;
        EXPECT_FALSE(isOpen({place.kind, place.target})) << place.kind << ' ' << place.target;
    }

    functions.add(49).guildLevel = 9;
    for (const ItemSource closed : {ItemSource{5, 4}, {8, 1}, {8, 4}, {9, 777}, {13}, {15, 777}, {19, 3}, {21}})
        EXPECT_FALSE(isOpen(closed)) << closed.kind;
    // Kind 11 was open above with a guild. No row for its function forbids it now, so only the
    // missing guild closes it.
    role<RoleGuild>().guild.common.guildId = 0;
    EXPECT_FALSE(isOpen({11}));
}

TEST_F(Sources, GatesOpenOneAfterAnother) {
    Role::self()->SetRoleValue(RV_LEVEL, 50);
    Role::self()->campaigns = {{1, {}}, {2, {}}};
    const auto open = [] {
        std::string marks;
        for (const ItemSource s : {ItemSource{1, 1, 1}, {1, 1, 2}, {1, 2, 1}, {1, 2, 3}, {2, 2, 1}})
            marks += isOpen(s) ? 'x' : '.';
        return marks;
    };
    // The marks follow the list: gates 1 and 2 of campaign 1, gates 1 and 3 of campaign 2, and an
    // elite gate of campaign 2. Clearing campaign 1 opens the second and third, clearing campaign
    // 2 the fourth, and the last needs the elite gates of campaign 1.
    EXPECT_EQ(open(), "x....");
    clear(1);
    EXPECT_EQ(open(), "xxx..");
    clear(2);
    EXPECT_EQ(open(), "xxxx.");
    clear(1, true);
    EXPECT_EQ(open(), "xxxxx");
}

TEST_F(Sources, AreListedOpenClosedOrWithoutAWay) {
    open();
    EXPECT_TRUE(shown("NodeNull"));
    source(ItemSource::NoPlace);
    open();
    EXPECT_FALSE(shown("NodeNull") || shown("qianwangBtn") || shown("weikaiqi"));
    source(11);
    source(ItemSource::EliteGate, 1, 1);
    const int allowed = RoleAssist::getJingyingChuangguanNum(0);
    // Index 0 is the gate that the source calls 1. All its fights are used, so the count shows
    // allowed - allowed = 0 left.
    Role::self()->campaigns[1].eliteFights[0] = allowed;
    open();
    EXPECT_TRUE(shown("weikaiqi"));
    EXPECT_EQ(play::shownText("PayTributeLayer_detailsccb.count"), format("(0/%d)", allowed));
    tap("Close");
    EXPECT_EQ(role<RoleScreens>().sourceScreen + role<RoleScreens>().farmedItem, 0);
}

TEST_F(Sources, ACurrencyIsCountedInThePurse) {
    constexpr int silver = 16;
    Role::self()->SetRoleValue(RV_SILVER, 1234);
    mainScene().enterPropsGetDetails(silver, 0);
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("PayTributeLayer_details.Num"), "1234");
}

TEST_F(Sources, GoLeadsThereAndTheMainPageBackOnce) {
    source(6);
    open();
    tap("qianwangBtn");
    EXPECT_EQ(mainScene().m_nLayerState, Page::Levy);
    // The first return leads to the bag and uses the target up; without that, the second would
    // lead there again and not to the city.
    mainScene().enterMainPage();
    EXPECT_EQ(mainScene().m_nLayerState, Page::Bag);
    mainScene().enterMainPage();
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);

    constexpr int backToPeak = 21;    // which is closed, and so leads to the main page
    role<RoleScreens>().returnTarget = backToPeak;
    mainScene().enterMainPage();
    // A target that can't be followed is cleared too, or a later return would try it again.
    EXPECT_EQ(role<RoleScreens>().returnTarget, 0);
}

TEST_F(Sources, WhoShopsForAHeroIsLedBackToHimAndNoFurther) {
    enter("veteran");
    source(3, 1);
    mainScene().enterFightHeroInfo(0);
    open();
    tap("qianwangBtn");
    play::wait(1);
    // Closing the shop takes the way back at once, and to the hero, although open() passes
    // fromBag. The next return is then an ordinary one.
    tap("ShopLayer.closeBtn");
    EXPECT_EQ(mainScene().m_nLayerState, Page::HeroInfo);
    mainScene().enterMainPage();
    EXPECT_EQ(mainScene().m_nLayerState, Page::City);
}

TEST_F(Sources, TheWayBackLeadsToAHeroOutsideTheLineUpToo) {
    constexpr int liaoHua = 25004;
    const auto leadsTo = [](int64_t hero) {
        role<RoleScreens>().returnTarget = ToHeroGrowth;
        role<RoleHeroes>().returnHeroUUID = hero;
        mainScene().selectBag(0, false);
        mainScene().enterMainPage();
        return mainScene().m_nLayerState;
    };
    int64_t hero = 0;
    // addItems() returns the ids of what it has added, and the last is the new hero's. That number
    // plus one serves below as a hero whom the player doesn't have.
    server().happen([&](server::Player& p, server::Answer&) { hero = server::addItems(p, server::newItem(liaoHua), 1).back(); });
    play::wait(0.1f);
    EXPECT_EQ(leadsTo(hero), Page::HeroUpAll);
    EXPECT_EQ(leadsTo(hero + 1), Page::City) << "he is gone, and there is no other";
}

TEST_F(Sources, EachPlaceHasItsWay) {
    enter("veteran");
    const struct {
        ItemSource source;
        GameMainLayerState page;
    } ways[] = {
        {{1, 2, 1}, Page::Campaign}, {{3, 1}, Page::Shop},    {{4}, Page::Recruitment},      {{7}, Page::Tribute},
        {{8, 1}, Page::Dungeons},    {{11}, Page::GuildMall}, {{16}, Page::TreasureMystery}, {{19, 2, 1}, Page::EquipRecycle}};
    for (const auto& way : ways) {
        mainScene().enterMainPage(false);
        goTo(way.source);
        play::wait(1);
        EXPECT_EQ(mainScene().m_nLayerState, way.page) << way.source.kind;
    }
}

TEST_F(Sources, APlaceThatHasClosedMeanwhileStillSetsTheWayBack) {
    source(7);
    open();
    // Kind 7 goes by function 38. It closes only after the dialog has listed it as open, so the
    // button is still there to be tapped.
    functions.add(38).level = 50;
    tap("qianwangBtn");
    EXPECT_NE(mainScene().m_nLayerState, Page::Tribute);
    EXPECT_EQ(role<RoleScreens>().returnTarget, backToBag);
}

TEST_F(Sources, ACampaignAboveThePlayersLevelSetsNoWayBack) {
    // With the first gate won, the second is open by order, and the campaign's level alone holds
    // the player back. Once the level has risen, the button of the same dialog works without
    // opening it again.
    Role::self()->campaigns[3].stars[0] = 1;
    source(ItemSource::Gate, 3, 2);
    open();
    tap("qianwangBtn");
    EXPECT_TRUE(play::reads(textOf("PVP_BUTTON_OPEN_BY_LEVEL", PveCampaignTableData::getById(3)->level)));
    EXPECT_EQ(role<RoleScreens>().returnTarget, 0);
    Role::self()->SetRoleValue(RV_LEVEL, 50);
    tap("qianwangBtn");
    EXPECT_EQ(role<RoleScreens>().returnTarget, backToBag);
}

TEST_F(Sources, ATributeItemListsItsGates) {
    OwnRows<GongPinTableData> offerings;
    GongPinTableData& offering = offerings.add(1);
    offering.itemId = bun;
    offering.sources = {{false, 1, 3}};
    // Set beforehand, so that the 0 at the end shows that this page clears it.
    role<RoleScreens>().returnTarget = backToBag;
    mainScene().enterPayTributeLayerDetails(1);
    play::wait(0.4f);
    EXPECT_EQ(play::shownText("chanchudidian"), "Normal " + PveCampaignTableData::getById(1)->name + ", gate 3");
    EXPECT_EQ(role<RoleScreens>().farmedTributeItem, bun);
    EXPECT_EQ(role<RoleScreens>().returnTarget, 0);
}

TEST_F(Game, ItemsAreWhereTheirSourcesSay) {
    constexpr int shop = 3, tavern = 4, smithy = 19, equipment = 1;
    constexpr int paperLantern = 754002, heroTicket = 229;    // which events add to all gates and draws
    // An ingot tab is compared with the mall's goods. On other tabs a page must offer the item,
    // and the source's text must name the coin of that same page; an offer for another coin
    // doesn't count.
    const auto sells = [](const ShopTab& tab, const PropsGetTableData& source) {
        const auto isIt = [&](const auto* row) { return row->itemId == source.itemId; };
        const auto offers = [&](const ShopPage& page) {
            return std::ranges::any_of(shops::goodsOf(tab.kind, page.number), isIt) &&
                   source.place.find(ItemTableData::getById(page.coin)->name) != std::string::npos;
        };
        return tab.kind == shops::Ingots ? std::ranges::any_of(mall::rowsOf(mall::Props), isIt)
                                         : std::ranges::any_of(tab.pages, offers);
    };
    const auto holds = [](int drop, int item) {
        const DropTableData* row = DropTableData::getById(drop);
        // A drop id without a row is searched as an empty list, so it holds nothing and no null
        // pointer is followed.
        for (const auto& group : row ? row->groups : decltype(row->groups){})
            if (std::ranges::count(group, item, &DROPITEM::id)) return true;
        return false;
    };
    std::set<int> ofTokens;    // rarities of which the tavern gives tokens
    std::istringstream lots(files::read("server/world/recruit.txt").value());
    // A line counts if it starts with four numbers and the fourth is above 0; others, such as
    // blank ones, fail to parse and are passed over.
    for (std::string line; std::getline(lots, line);)
        if (int kind, weight, rarity, tokens; std::istringstream(line) >> kind >> weight >> rarity >> tokens && tokens > 0)
            ofTokens.insert(rarity);
    const auto tavernGives = [&](int item) {
        return firstWhere<HeroTableData>(
            [&](const auto& hero) { return hero.tokenItem == item && hero.inHandbook && ofTokens.contains(hero.rarity); });
    };
    static constexpr int smithsBoxes[] = {736111, 736112, 736113};
    Role::self()->SetRoleValue(RV_LEVEL, 100);
    for (const auto [id, row] : PropsGetTableData::dataMap) {
        if (row->itemId == paperLantern || row->itemId == heroTicket) continue;
        if (row->kind == shop) EXPECT_TRUE(sells(shopTabs[row->target], *row)) << id;
        if (row->kind == tavern) EXPECT_TRUE(tavernGives(row->itemId)) << id;
        if (row->kind == smithy && row->target == equipment)
            EXPECT_TRUE(std::ranges::any_of(smithsBoxes, [&, item = row->itemId](int drop) { return holds(drop, item); })) << id;
        if (row->kind != ItemSource::Gate && row->kind != ItemSource::EliteGate) continue;
        const PveCampaignTableData& campaign = *PveCampaignTableData::getById(row->target);
        // Gates in a source count from 1, so 3 is at(2). A gate of 0 turns into the largest
        // size_t, and at() throws instead of reading a wrong place.
        const CampaignLevel& gate =
            (row->kind == ItemSource::Gate ? campaign.gates : campaign.eliteGates).at(size_t(row->secondTarget - 1));
        // The text decides which drops are searched: an item that comes only with the first
        // victory must say so, or it is looked for among the ordinary drops and not found.
        const bool once = row->place.ends_with(": first victory");
        EXPECT_TRUE(holds(once ? gate.firstDrop : gate.dropId, row->itemId) ||
                    holds(once ? gate.firstSecondDrop : gate.secondDrop, row->itemId))
            << id;
    }
}

// The bag says of things without a source that events bring them.
TEST_F(Game, WhatTheDailyChestsHoldHasASource) {
    constexpr int level = 40, sunday = 0, monday = 1;
    for (const auto [id, box] : AchievementBoxTableData::dataMap)
        for (const int weekday : {sunday, monday})
            for (const RewardItem& good : drops(livenessDrop(*box, level, weekday))) {
                // Looked up for rewards of other kinds too, whose id may have no row; `item` is
                // used only once the kind is known to be Item.
                const ItemTableData* item = ItemTableData::getById(good.id);
                if (good.kind != DropKind::Item || item->type != ItemType::Material) continue;
                EXPECT_TRUE(firstWhere(&PropsGetTableData::itemId, good.id)) << item->name;
            }
}

// Everybody has ingots, so it is the first place to go.
TEST_F(Game, SourcesNameTheMarketIfItSellsTheThing) {
    constexpr int shop = 3, market = 1;
    Role::self()->SetRoleValue(RV_LEVEL, 100);
    // The reverse of the shop check above: there a source must name a shop that sells the item,
    // here a material on sale must have a source that names the market.
    for (const MallTableData* good : mall::rowsOf(mall::Props)) {
        const ItemTableData& item = *ItemTableData::getById(good->itemId);
        if (item.type != ItemType::Material) continue;    // the bag tells of other things what they do
        EXPECT_TRUE(firstWhere<PropsGetTableData>([&](const auto& row) {
            return row.itemId == item.id && row.kind == shop && row.target == market;
        })) << item.name;
    }
}
