// An officer sends a member to another of the guild's battles.
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/Guild/SiegeBattle/ChoiceCards.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"

// A card for one battlefield; its id_ is the city, which is what choose() and move() work with.
class Siegelord_Player_ZhufangCCD : public Screen<Siegelord_Player_ZhufangCCD, ChoiceCard> {
public:
    void show(const stFamilyCityFightBattleFieldInfo&);

private:
    BIND(Label, CityName, JuntuanName, juntuantips, lblDropName, num, chengwei)
    BIND(Sprite, icon)
    BIND(Node, Peace, shoucheng)
};
SCREEN(Siegelord_Player_ZhufangCCD)

class Siegelord_Player_ZhanchangSet : public Screen<Siegelord_Player_ZhanchangSet, PopLayerInterface> {
public:
    // The handler names mislead: menuCallbackClose sends the member off, while OKClick goes back
    // to the stronghold without moving anybody.
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::move).click("OKClick", &Self::back).reply(&Self::moved); }
    void show(const std::vector<stFamilyCityFightBattleFieldInfo>&);

private:
    void choose(int city) { cities_.choose(city); }
    void move();
    void back() { returnToStronghold(); }
    void moved(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE&);

    // Kept because move() looks for a free place only when the officer confirms. It is as old as
    // the reply that opened the screen, so a place may have been taken since.
    std::vector<stFamilyCityFightBattleFieldInfo> fields_;
    ChoiceCards<Siegelord_Player_ZhufangCCD> cities_;
    BIND(NewScrollViewV2, list)
};
SCREEN(Siegelord_Player_ZhanchangSet)

void GameMainScene::enterSiegelordPlayerZhanchangSet(const std::vector<stFamilyCityFightBattleFieldInfo>& fields) {
    if (auto* s = showLocked<Siegelord_Player_ZhanchangSet>(1, 1116)) s->show(fields);
}

// ---- How it draws itself

void Siegelord_Player_ZhanchangSet::show(const std::vector<stFamilyCityFightBattleFieldInfo>& fields) {
    fields_ = fields;
    cities_.clear(*list);
    for (const stFamilyCityFightBattleFieldInfo& field : fields_) {
        // The battle he is in now is no target; places within it are changed on other screens.
        if (field.cityId == war().siegeCityId) continue;
        cities_.add(*list, {this, &Self::choose}).show(field);
    }
    list->align({.flow = Flow::Across});
    choose(cities_.chosen);
}

void Siegelord_Player_ZhufangCCD::show(const stFamilyCityFightBattleFieldInfo& field) {
    // Set before the row is looked up, so a card without a row still stands for its city, though
    // its labels stay as laid out.
    id_ = field.cityId;
    const auto* row = CityFightCityTableData::getById(id_);
    if (!row) return;
    CityName->setString(row->name);
    if (!row->picture.empty()) icon->initWithFile(row->picture);
    num->setString(textOf("SIEGELORD_CITY_LV_WENZI", row->level));
    // Names exist for levels 1 to 3, so the level is clamped: 0 takes the name of 1, and 5 that of
    // 3.
    chengwei->setString(textOf(format("SIEGELORD_CITY_LV_NAME_%d_1", std::clamp(row->level, 1, 3))));
    Peace->setVisible(field.peaceFlag);
    shoucheng->setVisible(!field.peaceFlag);
    juntuantips->setString(textOf(field.peaceFlag ? "SIEGELORD_CITY_ZHANBAO_JUNTUAN_2" : "SIEGELORD_CITY_ZHANBAO_JUNTUAN_1"));
    JuntuanName->setString(field.guildName);
    // The list holds an entry for each place, free ones included, so its size serves as the
    // capacity: 7 members in 20 places read "7/20".
    lblDropName->setString("%d/%d", field.atlas.roleCount, field.atlas.roleList.size());
}

// ---- What each tap does

// To the first free place there. When none is free, the server says so.
void Siegelord_Player_ZhanchangSet::move() {
    constexpr int chooseFirst = 239;
    const int city = cities_.chosen;
    // 0 means that no card is chosen; the player is told to choose, and nothing is sent.
    if (!city) return toastError(chooseFirst);
    // These stay 0 when the chosen city has no free place, and the request goes out all the same.
    int atlas = 0, place = 0;
    for (const stFamilyCityFightBattleFieldInfo& field : fields_) {
        // Free is the first entry with roleId 0: for the roles 41, 0, 57, 0 it is place 1. The
        // index in the list is the place number the server expects.
        const auto free = std::ranges::find(field.atlas.roleList, 0, &CFamilyCityFightCityAtlasRoleInfo::roleId);
        if (field.cityId != city || free == field.atlas.roleList.end()) continue;
        atlas = field.atlas.atlasId;
        place = int(free - field.atlas.roleList.begin());
    }
    // standsThere is left at its default of 0, as the place was free: this is a move, never a
    // swap.
    askToMove(city, atlas, place);
}

// ---- What each reply does

void Siegelord_Player_ZhanchangSet::moved(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE& r) {
    // After a refusal the screen stays, so that another city can be chosen.
    if (!passed(r.result)) return;
    toastError(memberMoved);
    returnToStronghold();
}

static void showBattlefields(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_RESPONSE& r) {
    constexpr int onlyThisOne = 246;
    if (!passed(r.result)) return;
    // If the only battle is the one already open, there is nowhere to send the member, so a
    // message takes the place of an empty list.
    if (r.battlefields.size() == 1 && r.battlefields.front().cityId == war().siegeCityId) return toastError(onlyThisOne);
    mainScene().enterSiegelordPlayerZhanchangSet(r.battlefields);
}
// Ties the reply to showBattlefields() at program start. The screen opens from the reply, not from
// the tap that asked for it.
static const SceneRows shown{showBattlefields};
