// What the lucky wheel and the treasure search hold, worked out from their tables.
#pragma once

#include <map>
#include <vector>

struct DiscoverTreasureItemTableData;
struct DiscoverTreasureModelTableData;
namespace protocol {
struct STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN;
struct reward_item_info;
}    // namespace protocol

// The treasure search has models, each with wheels of numbered places. Outputs stay as they are when there is nothing.
class ActivityStaticTableAssist {
public:
    static void getLuckyTurnTableDataByTime(int period, protocol::STRUCT_NS_ACTIVITY_LUCKY_DATA_RTN&);
    static void getLuckyTurnTableGiftBox(int period, std::map<int, int>& boxes);    // count by item
    static void getMaxDiscoverTreasureLattice(int model, int wheel, int& place);
    static DiscoverTreasureItemTableData* getItemTable(int model, int wheel, int place);
    static void getUltimateReward(int model, int wheel, int& itemId, int& count);
    static void getRareTypeByItemId(int model, int wheel, int itemId, int& rare);
    static void caculOverPlusRare(const std::map<int, int>& total, const std::map<int, int>& used, std::map<int, int>& left);
    static void PreviewRewardPool(int model, int wheel, const std::map<int, int>& opened,
                                  std::vector<protocol::reward_item_info>& pool);
};
