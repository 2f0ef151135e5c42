// World bosses, sign-in, sharing, sources of items, announcements, weather, and events that no longer run.
#pragma once

#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"

using shareReward = ItemCount;
using TaskStepInfo = Numbers<2>;
using SKYGiftItem = Numbers<3>;
using ShopItemConfig = Numbers<3>;
using XSDHConfig = Numbers<3>;

// Row takes the record itself as its template argument, so every table here has a base class of
// its own and rows of different tables share no common base through it.
struct WorldBossTableData : Row<WorldBossTableData> {
    int id{}, unused2{}, heroId{}, dropId{}, unused5{};
    // Has to be kept in step with the fields: one that gets no column number in the definition is
    // not filled from the table and stays at its initial zero.
    void columns(csv::Columns&);
};

// Holds both ends of its span of ranks, so unlike a RankDrop it can be read without the entry
// before it.
struct RankRewardInfo {
    int from{}, to{}, dropId{};
    void columns(csv::Columns&);
};

// The reward is found in two steps: the row is chosen by the span of levels, then the entry of
// ranks by the span of ranks, and that entry names the drop.
struct WorldBossRankRewardTableData : Row<WorldBossRankRewardTableData> {
    int id{}, levelFrom{}, levelTo{};
    std::vector<RankRewardInfo> ranks;
    void columns(csv::Columns&);
};

struct WorldBossAchievementRewardTableData : Row<WorldBossAchievementRewardTableData> {
    int id{}, need{};
    int kind{};    // 0 taken by the player, 1 shown as a tier
    int dropId{}, state{};
    void columns(csv::Columns&);
};

struct SigninRewardTableData : Row<SigninRewardTableData> {
    int id{}, period{}, day{};
    // Read from columns 4, 5 and 6 in this order, so swapping two columns of the table swaps the
    // difficulties.
    std::array<int, 3> drops{};    // normal, advanced, extreme
    void columns(csv::Columns&);
};

struct ShareTableData : Row<ShareTableData> {
    // This count belongs to the row; each entry of rewards has another one for its own item.
    int id{}, count{};
    std::vector<shareReward> rewards;
    void columns(csv::Columns&);
};

struct ReceiveCardRewardTableData : Row<ReceiveCardRewardTableData> {
    // An ordinary column, not the key, since the table is keyed by row number.
    int id{};
    std::vector<int> cards;
    int dropId{};
    std::string icon, name;
    void columns(csv::Columns&);
};

// Has no id: the key is the row number, so a boat is not a key, and finding its rows means
// comparing this field.
struct ShipTypeRewardTableData : Row<ShipTypeRewardTableData> {
    int boat{}, dropId{}, group{}, unused4{};
    void columns(csv::Columns&);
};

struct ZJDMaoPaoTableData : Row<ZJDMaoPaoTableData> {
    int egg{};
    std::string text;
    int weight{};
    void columns(csv::Columns&);
};

// A recommended line-up.
struct RecommendTableData : Row<RecommendTableData> {
    int id{};
    std::string title;
    std::vector<int> heroes;
    // The heroes for PVE and PVP are read as plain text, unlike the list of numbers above, so code
    // that needs single heroes from them has to take the text apart.
    std::string pveHeroes, pvpHeroes, pveDescription, pvpDescription;
    void columns(csv::Columns&);
};

struct ProfessionalBookShopTableData : Row<ProfessionalBookShopTableData> {
    int id{}, dropId{}, unused3{}, price{};
    void columns(csv::Columns&);
};

// Where an item comes from.
struct PropsGetTableData : Row<PropsGetTableData> {
    // The item is kept apart from the id, so one item can have several rows, one for each place it
    // comes from.
    int id{}, itemId{};
    std::string title, place;
    int kind{}, target{}, secondTarget{};
    int cityMenu{};    // a campaign that can be reached at any time
    void columns(csv::Columns&);
};

// An announcement.
struct PublicTableData : Row<PublicTableData> {
    int id{};
    std::string text;
    int unused3{};
    std::vector<int> colours;    // rows of ColorTableData, for its parts
    int background{};
    std::string unused6;
    void columns(csv::Columns&);
};

// One entry of points; x and y are parts of that entry, not columns of the table.
struct WeatherPicPoint {
    int x{}, y{};
    void columns(csv::Columns&);
};

struct WeatherPicPointTableData : Row<WeatherPicPointTableData> {
    int id{};
    // Two values in columns 2 and 3, so a third would run into weather at column 4 unless the
    // numbers after it move up.
    std::array<int, 2> keys{};
    int weather{};
    // Pictures, points, scales and rotations are filled from four separate columns. Their sizes
    // agree only if the table's data does, so an index that is valid in one list need not be valid
    // in another.
    std::vector<std::string> pictures;
    std::vector<WeatherPicPoint> points;
    std::vector<float> scales;
    std::vector<int> rotations;
    void columns(csv::Columns&);
};

// What can be wished for; our server tells the game.
struct QiXingXuYuanTableData : Row<QiXingXuYuanTableData> {
    int id{}, itemId{}, count{};
    void columns(csv::Columns&);
};

struct TaskTableData : Row<TaskTableData> {
    // The first column is text here, where most tables have a number.
    std::string unused1;
    std::vector<TaskStepInfo> unused2;
    void columns(csv::Columns&);
};

struct SkyGiftTableData : Row<SkyGiftTableData> {
    int id{}, unused2{};
    // Each entry is three plain numbers that are told apart only by their position.
    std::vector<SKYGiftItem> unused3;
    int unused4{};
    void columns(csv::Columns&);
};

struct SigninBoxRewardTableData : Row<SigninBoxRewardTableData> {
    int id{};
    // Five values in columns 2 to 6.
    std::array<int, 5> unused2{};
    void columns(csv::Columns&);
};

struct SummerLcyTableData : Row<SummerLcyTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct ShootBallCostMoneyTableData : Row<ShootBallCostMoneyTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct ShootBallRoundsRandTableData : Row<ShootBallRoundsRandTableData> {
    int id{}, unused2{}, unused3{};
    void columns(csv::Columns&);
};

struct ShootBallProgressRewardTableData : Row<ShootBallProgressRewardTableData> {
    int id{}, unused2{};
    std::vector<DROPITEM> unused3;
    std::string unused4;
    void columns(csv::Columns&);
};

struct ShootBallRewardTableData : Row<ShootBallRewardTableData> {
    int id{};
    // Its size fixes where the next field starts: column 2 plus four values gives 6.
    std::array<int, 4> unused2{};
    std::vector<DROPITEM> unused6;
    int unused7{};
    void columns(csv::Columns&);
};

struct QiXingXuYuanItemTableData : Row<QiXingXuYuanItemTableData> {
    int id{};
    std::array<int, 5> unused2{};
    void columns(csv::Columns&);
};

struct PocketProductTableData : Row<PocketProductTableData> {
    std::string unused1;
    double unused2{};
    std::string unused3;
    int unused4{};
    void columns(csv::Columns&);
};

struct WalkingShopRefreshTableData : Row<WalkingShopRefreshTableData> {
    int id{}, unused2{};
    void columns(csv::Columns&);
};

struct WalkingShopTableData : Row<WalkingShopTableData> {
    int id{};
    // ShopItemConfig, XSDHConfig and SKYGiftItem are aliases of the same Numbers<3>, so the
    // compiler does not tell them apart and functions cannot be overloaded on them.
    std::vector<ShopItemConfig> unused2, unused3;
    std::array<int, 5> unused4{};
    void columns(csv::Columns&);
};

struct XianShiDuiHuanTableData : Row<XianShiDuiHuanTableData> {
    int id{}, unused2{}, unused3{};
    std::vector<XSDHConfig> unused4, unused5;
    // Four values from column 6 on, thus 6 to 9.
    std::array<int, 4> unused6{};
    void columns(csv::Columns&);
};

// Has the same fields as XianShiDuiHuanTableData but is a separate type with its own table, so a
// row of one cannot stand in for a row of the other.
struct XianShiDuiHuanKaiFuTableData : Row<XianShiDuiHuanKaiFuTableData> {
    int id{}, unused2{}, unused3{};
    std::vector<XSDHConfig> unused4, unused5;
    std::array<int, 4> unused6{};
    void columns(csv::Columns&);
};
