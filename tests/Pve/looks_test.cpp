// The campaign's screens with their longest texts.
#include "tests/Looks.h"

#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pve/Campaign/PveGateQuickFight.h"
#include "Classes/GameMain/kit/Results/SweepRows.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "protocol/exploration.h"

namespace {

// Each test starts in the veteran's account under the long name, then opens a screen through
// mainScene() and hands the name of its node to look(). Rows that no quick play would bring, such
// as the fullest sweeps, are built by hand and put into the real list.
struct CampaignLooks : Looks {
    CampaignLooks() : Looks(false) {
        enter("veteran");
        becomeGreat(longName);
    }
};

constexpr int longestItem = 50210;    // Token of Zhao Yun of the Dragon

TEST_F(CampaignLooks, GatesAndStories) {
    for (const auto& [id, row] : PveCampaignTableData::dataMap) {
        // A campaign without elite gates is passed over altogether, so its normal gates aren't
        // looked at either.
        if (row->eliteGates.empty()) continue;
        SCOPED_TRACE(row->name);
        mainScene().enterPveNormal(id);
        look("PveChoose1", 0.4f);
        mainScene().enterPveElite(id);
        look("PveChoose2", 0.4f);
    }
    for (const auto& [id, event] : PveBranchEventTableData::dataMap) {
        SCOPED_TRACE(id);
        // Type 0 is a talk. The other types open the duel's page, which takes the event's id.
        if (event->type != 0) {
            mainScene().enterPvpDetail1Layer(id);
            look("PvpDetail1", 0.1f);
            continue;
        }
        mainScene().enterPveTalkPopLayer(0, id, {});
        // Each tap moves the talk on by one line. The loop also has to stop at PvpTalk2, the
        // question, because the talk may still stand beneath it.
        for (; shown("PveTalk") && !shown("PvpTalk2"); play::tap(Point{320, 300})) look("PveTalk", 0.1f);
        if (shown("PvpTalk2")) look("PvpTalk2", 0.4f);
        mainScene().setHeroNodeHide();
    }
}

TEST_F(CampaignLooks, CornersAndStarGifts) {
    server().push(STRUCT_NS_ROLE_GUAJI_DATA_RTN{1});
    server().push(STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER{0.9999f, 315, 1});
    order("event open 727068");
    tap("StartPveBtn");
    for (const char* corner : {"dile_node", "NodeGodEquip", "NodeFind", "NodeStarBox"}) look(corner);
    tap("StarBox");
    look("PveStarBoxActInfo");
    mainScene().enterPveStarReward(21, 3);
    look("PveStarRewardLayer");
}

TEST_F(CampaignLooks, Sweeps) {
    role<RoleScreens>().farmedTributeItem = longestItem;
    mainScene().runPveQuickFight(19, 0, 1, false, -1);
    look("PveGateQuickFightInfo", 2);

    // Five stacks fill the five places of a row.
    std::vector<FightBooties> much(5, {.kind = 5, .count = 9999, .itemId = longestItem});
    auto& list = dynamic_cast<NewScrollViewV2&>(play::find("PveGateQuickFightInfo.ScrollView"));
    // The row of the real sweep goes, so that just the rows made here are seen.
    list.clearItem();
    auto* sum = PveGateQuickFightInfoCCB2::getOneInstance();
    sum->show(much);
    appendSweepRow(list, sum);
    // Added after the sum was filled, so the sum shows things alone and the two rows below show
    // the amounts too.
    much.insert(much.end(), {{.kind = 1, .count = 999999}, {.kind = 2, .count = 9999999}});
    // Both methods have the same signature, so a member pointer serves for either: first
    // showPlunder(10, much), then showFloor(100, much).
    for (const auto show : {&PveGateQuickFightInfoCCB::showPlunder, &PveGateQuickFightInfoCCB::showFloor}) {
        auto* row = PveGateQuickFightInfoCCB::createInstance();
        (row->*show)(show == &PveGateQuickFightInfoCCB::showFloor ? 100 : 10, much);
        appendSweepRow(list, row);
    }
    look("PveGateQuickFightInfo");

    mainScene().setHeroNodeHide();
    auto* chooser = mainScene().pop<PveGateQuickFight>(1, 0);
    chooser->setData(19, 0, false);
    chooser->setVisible(true);
    look("PveGateQuickFight");
}

}    // namespace
