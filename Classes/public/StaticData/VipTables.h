// What a VIP level allows, and the recruitment's choices and banners.
#pragma once

#include "base/Table.h"

struct libaoItemData {
    int unused1{}, unused2{};
    void columns(csv::Columns&);
};

struct VipTableData : Row<VipTableData> {
    int id{};
    int recharge{};                         // the total that reaches the level
    std::array<int, 6> mallAllowances{};    // purchases a day
    std::string unused9;
    std::vector<libaoItemData> unused10;
    int forcedLevies{}, eliteAttempts{};
    int welfareDrop{}, freeWelfareDrop{}, welfarePrice{}, welfareFullPrice{};
    int arenaResets{};
    int arenaCoolDown{};    // in seconds
    int guildPrayers{}, guildSignIns{}, guildBattles{}, guildMallRefreshes{};
    int beastFeedings{}, beastCoolDown{};
    int guildBossInspires{}, buyBackItem{}, stoneMallRefreshes{};
    std::string levelPicture, caption, titlePicture, secondCaption;
    std::vector<int> towerPurchases;    // by kind of tower
    int heroStoryAttempts{};
    int shownFrom{};    // the VIP level from which the mall lists this one
    int guesses{}, monsterInspires{};
    void columns(csv::Columns&);
};

struct ZhaoxianTableData : Row<ZhaoxianTableData> {
    int id{};
    std::array<int, 7> unused2{};
    std::vector<int> choices, counts, heroes;    // side by side
    void columns(csv::Columns&);
};

struct ZhaoxianPurpleUpTableData : Row<ZhaoxianPurpleUpTableData> {
    int id{};
    std::array<int, 4> unused2{};
    std::string banner;
    int unused7{};
    void columns(csv::Columns&);
};
