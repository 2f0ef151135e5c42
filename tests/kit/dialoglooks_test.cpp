// The shared dialogs and the tutorial's layers with the longest texts that they can show.
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "protocol/guildfight.h"
#include "tests/Looks.h"
#include "tests/kit/OwnRows.h"

namespace {

// Fills dialogs with long texts, large numbers or many entries and passes the name of each to
// look. A test puts its goods or rows in place first, then opens the dialog, then looks. The Items
// test picks its rows through itemWithLongest, so it follows the item table when the texts there
// change.
class DialogLooks : public Looks {
protected:
    ~DialogLooks() override { OwnServer::stop(); }    // it reads the rows

    // The pointer to a member lets one scan serve names and descriptions. Only a strictly longer
    // text replaces the one found, so the earliest row in map order wins a tie. Length counts
    // bytes, not letters, and the table needs at least one row.
    static int itemWithLongest(std::string ItemTableData::* text) {
        const ItemTableData* longest = nullptr;
        for (const auto& [id, row] : ItemTableData::dataMap)
            if (!longest || (row->*text).size() > (longest->*text).size()) longest = row;
        return longest->id;
    }
};

}    // namespace

TEST_F(DialogLooks, Questions) {
    bool skip = false;
    for (const int kind : {3, 6, 12, 23, 26, 30, 33, 43, 77, 81, 96}) {
        SCOPED_TRACE(kind);
        pay({.kind = kind, .amount = 99999, .data = kind == 77 ? 4 : 201, .skip = &skip});
        look("CommonConsumeTip", 0.4f);
    }
}

TEST_F(DialogLooks, Items) {
    for (const int item : {itemWithLongest(&ItemTableData::name), itemWithLongest(&ItemTableData::description)}) {
        SCOPED_TRACE(item);
        // A fresh row for each pass, handed over by address, so it has to live until the pass ends
        // on the main page.
        ExchangeTableData entry;
        entry.itemId = item;
        entry.count = 100;
        entry.costItemId = 96;
        entry.price = muchMoney;
        mainScene().enterPvpExchangeBuy(&entry, 0, true);
        look("PvpExchangeBuy", 0.4f);
        mainScene().enterItemInfoPropNewPop(item, muchMoney);
        look("BagStuffInfo", 0.4f);
        mainScene().enterPropsGetDetails(item, 0);
        look("PayTributeLayer_details", 0.4f);
        mainScene().enterRewardItemInfo(item, 99999);
        look("RewardItemInfo", 0.4f);
        mainScene().enterMainPage(false);
    }
}

TEST_F(DialogLooks, TheWeaponPicker) {
    constexpr int zhaoYun = 25001, spear = 170001, blade = 170002;
    server().happen([](server::Player& p, server::Answer&) {
        for (const int id : {zhaoYun, spear, spear, blade, blade, blade}) p.add({.itemId = id, .level = 1, .count = 1});
    });
    // The hero has to reach the bag first, as the next line dereferences what the lookup finds.
    play::wait(0.1f);
    mainScene().enterCommChangeLayer(Role::self()->bag.GetHeroByStaticId(zhaoYun)->info.uuid, 0, 0);
    look("CommChangeLayer", 0.4f);
}

TEST_F(DialogLooks, AChoiceOfTheTutorial) {
    OwnRows<GuideBranchTableData> branches;
    // A long label next to a short one shows how the choices cope with unequal texts.
    branches.add(1).label = "Ride to the capital at once, with all our men";
    branches.add(2).label = "Wait";
    GuideTableData step;
    step.plotId = 10001;
    step.branches = {1, 2, 3};
    GuideBranchStoryLayer::create(step);
    look("PveChoose3");
}
