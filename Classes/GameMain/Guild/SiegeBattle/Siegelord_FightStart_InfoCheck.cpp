// One stronghold while the battle runs: its building, whose it is, and the troops of both sides there.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/places.h"

#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/CityWarMapTables.h"

// Fills a view of one stronghold from a single details reply, with nothing kept on the screen
// afterwards. show() works out the building and whether the stronghold is the player's own, and
// that one answer picks the guild name, picture, title and the look of the first list. Both troop
// lists reuse the place cell of the defense screen, first filled by its show() and then adjusted
// by showZhufang(). A separate entry function places the small two-button panel at a given point.
class Siegelord_FightStart_InfoCheck : public Screen<Siegelord_FightStart_InfoCheck> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::close).click("menuCallbackBack", &Self::close); }
    void show(const CFamilyCityFightCityAtlasInfo&);

private:
    void close() { dismiss(); }

    BIND(Label, atlasname, chengfangweizhi, renshuNum, lblPlayerLv, shuxing1, shuxing3, Defense1, Attack1)
    BIND(Sprite, spPlayerIcon)
    BIND(NewScrollViewV2, huadong, huadong2)
    BIND(Node, smalltitle1, smalltitle2)    // "ours" and "theirs", over who stands there
};
SCREEN(Siegelord_FightStart_InfoCheck)

// Details or a move. No screen shows it.
class Siegelord_FightStart_2BtnCCB : public Screen<Siegelord_FightStart_2BtnCCB> {
public:
    static void describe(Spec& s) { s.click("InfoBtn", &Self::nothing, "Info").click("MoveBtn", &Self::nothing, "Move"); }

private:
    void nothing() {}
};
SCREEN(Siegelord_FightStart_2BtnCCB)

void GameMainScene::enterSiegelordDefenseLvUpInfoByFight(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE& reply) {
    if (auto* s = pop<Siegelord_FightStart_InfoCheck>(1, 1111)) {
        s->show(reply.atlas);
        s->setVisible(true);
    }
}

void GameMainScene::enterSiegelordStartAlastinfoormove(stage::Point at) {
    if (auto* s = pop<Siegelord_FightStart_2BtnCCB>(1, 1107)) {
        // The point is used unchanged, so it must be in the coordinates of the panel's parent.
        s->setPosition(at);
        s->setVisible(true);
    }
}

void Siegelord_FightStart_InfoCheck::show(const CFamilyCityFightCityAtlasInfo& stronghold) {
    const auto* building = strongholds::buildingOf(stronghold);
    const SiegeState* siege = openSiege();
    // Without an open siege this is false, so the stronghold is drawn with pictureB and
    // smalltitle2, while the guild name below is left alone.
    const bool own = siege && strongholds::isOwn(stronghold.sideFlag, siege->city.side);
    atlasname->setString(building ? building->name : strongholds::nameOf(stronghold.atlasId));
    chengfangweizhi->setString(strongholds::placeOf(stronghold.atlasId));
    // The count is the reply's own roleCount, not the length of either list shown below.
    renshuNum->setString("%d/%d", stronghold.roleCount, strongholds::capacityOf(stronghold));
    if (siege) lblPlayerLv->setString(own ? siege->city.guildNameA : siege->city.guildNameB);
    if (building) spPlayerIcon->initWithFile(own ? building->pictureA : building->pictureB);
    const BonusLine lines[] = {{&*shuxing1, &*Defense1}, {&*shuxing3, &*Attack1}};
    showBonuses(lines, building ? strongholds::bonusesOf(*building) : std::vector<WarBonus>());

    smalltitle1->setVisible(own);
    smalltitle2->setVisible(!own);
    // Clears the list before filling it, so showing another stronghold leaves no old cells. Places
    // count from zero in each list separately.
    const auto fill = [&](NewScrollViewV2& list, const std::vector<CFamilyCityFightCityAtlasRoleInfo>& troops, bool enemy) {
        list.clearItem();
        for (int place = 0; const auto& troop : troops) {
            auto& cell = addCell<Siegelord_Defense_LvupCCB>(list);
            cell.show(troop, stronghold.atlasId, place++);
            // Has to follow show(), which sets the same nodes by war phase. No moves callback is
            // set on these cells.
            cell.showZhufang(enemy);
        }
        list.align({.flow = Flow::Across});
    };
    // roleList follows the owner of the stronghold: its cells get tai1 when it is the player's own
    // side and tai2 otherwise.
    fill(*huadong, stronghold.roleList, !own);
    // The fixed false gives every cell of this list tai1, whoever owns the stronghold.
    fill(*huadong2, stronghold.roleList2, false);    // the enemy's marches stay hidden
}
