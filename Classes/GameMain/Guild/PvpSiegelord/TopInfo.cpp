// The bar of the siege screens: who the player is, and what he owns for the war. And the card with all the rest.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Lookup.h"

// Layouts of the siege screens include it.
class Siegelord_Common_TopInfo : public Screen<Siegelord_Common_TopInfo> {
public:
    static void describe(Spec& s) {
        // Both messages lead to the same full redraw, since the labels mix war stock from war()
        // with values read from Role.
        s.click("playerinfo", &Self::playerinfo, "RoleDetailBtn")
            .hear(warResourcesChanged, &Self::refresh)
            .hear(roleChanged, &Self::refresh);
    }

private:
    // Fills the labels at once, because the messages tell only of later changes.
    void loaded() override { refresh(); }
    void refresh();
    void playerinfo();

    BIND(Label, CoinNum, FestsNum, FodderNum, IronNum, StoneNum, WoodNum, RoleName, zhanli, lblPlayerLv)
    BIND(Sprite, spPlayerIcon)
};
SCREEN(Siegelord_Common_TopInfo)

class Siegelord_Bigmap_PlayerInfo : public Screen<Siegelord_Bigmap_PlayerInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::dismiss, "closeBtn")
            .hear(warResourcesChanged, &Self::showRes)
            .hear(ownCityChanged, &Self::showCity);
    }
    void show(int garrisonCityId, int fightPower);

private:
    void showRes();
    // Takes the city from war() and nothing from the message, so the stored details must be up to
    // date before ownCityChanged goes out.
    void showCity() { showGarrison(war().cityFightRoleDetails.garrisonCityId); }
    void showGarrison(int city);

    BIND(Sprite, playericon)
    BIND(Label, name, lv, juntuanName, Junxian, zhangongNum, ZhanliNum, ZhushoubiNum, ZhushouName, Wood, Iron, Stone, Fodder)
};
SCREEN(Siegelord_Bigmap_PlayerInfo)

void GameMainScene::enterSiegelordRoleInfo(const CFamilyCityFightRoleDetails& details) {
    // Stored before the broadcast, because the listeners take the details from war(): in the other
    // order Siegelord_Common_TopInfo::refresh could draw the old name, power and level.
    war().cityFightRoleDetails = details;
    broadcast(warResourcesChanged);
}

void GameMainScene::enterSiegelordPlayerInfo(int garrisonCityId, int fightPower) {
    if (auto* s = showLocked<Siegelord_Bigmap_PlayerInfo>(1, 1091)) s->show(garrisonCityId, fightPower);
}

// ---- How they draw themselves

static void showStock(Label& label, citywar::Resource resource) {
    // A resource missing from the map leaves the label as it was, while a stock of 0 is written as
    // "0".
    if (const int* held = findIn(war().cityFightResources, resource)) label.setString("%d", *held);
}

void Siegelord_Common_TopInfo::refresh() {
    const Role& player = *Role::self();
    const CFamilyCityFightRoleDetails& details = war().cityFightRoleDetails;
    showStock(*FodderNum, citywar::Fodder);
    showStock(*WoodNum, citywar::Wood);
    showStock(*StoneNum, citywar::Stone);
    showStock(*IronNum, citywar::Iron);
    FestsNum->setString("%d", player.GetRoleValue(RV_YUANBAO));
    CoinNum->setString("%d", player.GetItemCountByItemId(citywar::siegeCoin));
    const int head = player.GetRoleValue(RV_HEAD);
    // Stock and coins are written above this check, so they stay current even when the head has no
    // table row; the picture, name, power and level then keep what they showed.
    if (!RoleHeadTableData::getById(head)) return;
    showHeadById(*spPlayerIcon, head, player.getUsedHeadFrame());
    RoleName->setString(details.name);
    zhanli->setString("%d", details.power);
    lblPlayerLv->setString("%d", details.level);
}

void Siegelord_Common_TopInfo::playerinfo() {
    // The player's own garrison and power travel as arguments; the card reads the rest from Role,
    // RoleGuild and war() itself.
    const CFamilyCityFightRoleDetails& details = war().cityFightRoleDetails;
    mainScene().enterSiegelordPlayerInfo(details.garrisonCityId, details.power);
}

void Siegelord_Bigmap_PlayerInfo::show(int garrisonCityId, int fightPower) {
    const Role& player = *Role::self();
    const int head = player.GetRoleValue(RV_HEAD);
    // Checked before anything is drawn: with no row for the head, the call leaves the whole card
    // untouched.
    if (!RoleHeadTableData::getById(head)) return;
    showHeadById(*playericon, head, player.getUsedHeadFrame());
    name->setString(player.name);
    lv->setString("%d", player.GetRoleValue(RV_LEVEL));
    // Without a rank the label keeps its former text.
    if (const auto* rank = ownMilitaryRank()) Junxian->setString(rank->titleName);
    juntuanName->setString(role<RoleGuild>().guild.common.name);
    ZhanliNum->setString("%d", fightPower);
    showStock(*zhangongNum, citywar::RankExperience);
    ZhushoubiNum->setString("%d", player.GetItemCountByItemId(citywar::siegeCoin));
    // The city comes from the argument here, but from war() once ownCityChanged arrives.
    showGarrison(garrisonCityId);
    showRes();
}

void Siegelord_Bigmap_PlayerInfo::showGarrison(int city) {
    // An id without a table row gives a fixed text in place of the city's name.
    const auto* row = CityFightCityTableData::getById(city);
    ZhushouName->setString(row ? row->name : textOf("SIEGELORD_CITY_ZHUSHOU_NO"));
}

void Siegelord_Bigmap_PlayerInfo::showRes() {
    constexpr int most = 99999;
    const auto* rank = ownMilitaryRank();
    const auto showHeld = [](Label& label, citywar::Resource resource, int limit) {
        if (const int* held = findIn(war().cityFightResources, resource)) label.setString("%d/%d", *held, limit);
    };
    // The limit for fodder depends on the rank and is 0 without one, so 300 held then reads
    // "300/0"; the other three share most, so 300 wood reads "300/99999".
    showHeld(*Fodder, citywar::Fodder, rank ? rank->points : 0);
    showHeld(*Wood, citywar::Wood, most);
    showHeld(*Iron, citywar::Iron, most);
    showHeld(*Stone, citywar::Stone, most);
}
