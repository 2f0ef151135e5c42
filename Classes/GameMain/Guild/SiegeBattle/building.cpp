// Towers for the defence of a city: they are chosen, pulled down again, and raised by levels.
#include "Classes/GameMain/Guild/SiegeBattle/pickers.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/kit/Dialogs/AutoHideMenu.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "stage/SecondTap.h"

class Siegelord_Defense_Set : public Screen<Siegelord_Defense_Set> {
public:
    static void describe(Spec& s) {
        s.click("faButtonClick", &Self::build, "faButton", strongholds::mages)
            .click("gongButtonClick", &Self::build, "gongButton", strongholds::archers)
            .click("paoButtonClick", &Self::build, "paoButton", strongholds::catapults)
            .click("junButtonClick", &Self::junButtonClick, "junButton");
    }
    void show(const SiegeState&, int atlasId);

private:
    void loaded() override {
        menu->setAutoHideObject(this);
        stage::skipSecondTap();    // it would choose
    }
    void build(int type);
    void junButtonClick() {}

    int city_ = 0, atlas_ = 0;
    BIND(AutoHideMenu, menu)
    BIND(MenuItem, faButton, gongButton, paoButton)
    BIND(Label, faNum, gongNum, paoNum)
};
SCREEN(Siegelord_Defense_Set)

class Siegelord_Defense_2Btn : public Screen<Siegelord_Defense_2Btn> {
public:
    static void describe(Spec& s) {
        s.click("infoButtonClick", &Self::infoButtonClick, "infoButton")
            .click("chaiButtonClick", &Self::chaiButtonClick, "chaiButton");
    }
    void show(int cityId, int atlasId) { city_ = cityId, atlas_ = atlasId; }

private:
    void loaded() override {
        menu->setAutoHideObject(this);
        stage::skipSecondTap();    // it would choose
    }
    void infoButtonClick() { askForStronghold(atlas_, AskFor::Details); }
    void chaiButtonClick() { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_REMOVE_ATLAS_REQUEST{city_, atlas_}); }

    int city_ = 0, atlas_ = 0;
    BIND(AutoHideMenu, menu)
};
SCREEN(Siegelord_Defense_2Btn)

// What the guild has for building. No screen shows it.
class Siegelord_Defense_BottomInfo : public Screen<Siegelord_Defense_BottomInfo> {
    BIND(Label, WoodNum, StoneNum, IronNum)
};
SCREEN(Siegelord_Defense_BottomInfo)

class Siegelord_Defense_Lvup2 : public Screen<Siegelord_Defense_Lvup2> {
public:
    static void describe(Spec& s) {
        // closeBtn raises the tower in spite of its name, and guanbi is what closes. The answer
        // comes to raised together with the request it belongs to.
        s.click("closeBtn_handler", &Self::raise, "closeBtn").click("guanbi", &Self::close).reply(&Self::raised);
    }
    void show(int type, int level);

private:
    void raise();
    void close() { dismiss(); }
    void raised(const STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_RESPONSE&,
                const STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_REQUEST&);

    BIND(Label, atlasname1, atlasname2, shuxing1, shuxing2, Defense1, Attack1, Defense2, Attack2, WoodNum, IronNum, StoneNum)
    BIND(Sprite, spPlayerIcon1, spPlayerIcon2)
    BIND(Node, jiantou1, jiantou2, lvupnode)
};
SCREEN(Siegelord_Defense_Lvup2)

Node* makeBuildPicker(const SiegeState& siege, int atlasId) {
    // Handed back without a parent: whoever asks for a picker has to add it to a layer and place
    // it.
    auto* picker = Siegelord_Defense_Set::createInstance();
    picker->show(siege, atlasId);
    return picker;
}
Node* makeTowerPicker(int cityId, int atlasId) {
    auto* picker = Siegelord_Defense_2Btn::createInstance();
    picker->show(cityId, atlasId);
    return picker;
}

// These two stand in a pop layer; the battlefield has its own.
void GameMainScene::enterSiegelordDefenseBuildSet(stage::Point at) {
    if (auto* s = pop<Siegelord_Defense_Set>(1, 1108)) {
        s->setPosition(at);
        s->setVisible(true);
    }
}
void GameMainScene::enterSiegelordDefenseRemoveorInfo(int cityId, int atlasId, stage::Point at) {
    if (auto* s = pop<Siegelord_Defense_2Btn>(1, 1109)) {
        s->setPosition(at);
        s->show(cityId, atlasId);
        s->setVisible(true);
    }
}

void GameMainScene::enterSiegelordDefenseLvUp(int type, int level) {
    if (auto* s = pop<Siegelord_Defense_Lvup2>(1, 1112)) {
        s->show(type, level);
        s->setVisible(true);
    }
}

// ---- How they draw themselves

void Siegelord_Defense_Set::show(const SiegeState& siege, int atlasId) {
    constexpr int usual = 2;    // for a city without a row
    city_ = siege.city.cityId;
    atlas_ = atlasId;
    const auto* row = CityFightCityTableData::getById(city_);
    // What is left is the limit less what already stands. With a limit of 2 and one tower of the
    // type the label says 1 and the button works; with two towers it says 0 and the button is off.
    const auto offer = [&](int type, int limit, MenuItem& button, Label& label) {
        const int left = limit - siege.countOf(type);
        label.setString("%d", left);
        button.setEnabled(left > 0);
    };
    offer(strongholds::mages, row ? row->faBuildLimit : usual, *faButton, *faNum);
    offer(strongholds::archers, row ? row->gongBuildLimit : usual, *gongButton, *gongNum);
    offer(strongholds::catapults, row ? row->paoBuildLimit : usual, *paoButton, *paoNum);
}

void Siegelord_Defense_Lvup2::show(int type, int level) {
    // The dialog sets a level beside the one after it. A tower at its highest level has no row for
    // the next, which leaves next null.
    const auto *now = strongholds::buildingOf(type, level), *next = strongholds::buildingOf(type, level + 1);
    // The wood cost alone decides: a row that costs no wood hides this node. It is set before the
    // return, so a tower without a next level gets it too.
    lvupnode->setVisible(now && now->woodCost);
    // Without both rows there is nothing to compare, and texts and pictures stay as they are.
    if (!now || !next) return;
    atlasname1->setString(now->name);
    atlasname2->setString(next->name);
    spPlayerIcon1->initWithFile(now->pictureA);
    spPlayerIcon2->initWithFile(next->pictureA);
    // The present level goes through showBonuses, which takes label and value in pairs. The next
    // level is written by the loop below, because it has arrows to switch.
    const BonusLine before[] = {{&*shuxing1, &*Defense1}, {&*shuxing2, &*Attack1}};
    const std::vector<WarBonus> gains = strongholds::bonusesOf(*next, false);
    showBonuses(before, strongholds::bonusesOf(*now, false));
    // Bonuses are placed by order, not by kind: the first goes to jiantou1 and Defense2, the
    // second to jiantou2 and Attack2. A single bonus of 15 shows 15% in the first place and hides
    // the second arrow with its value.
    for (size_t i = 0; const auto& [arrow, value] : {std::pair(&*jiantou1, &*Defense2), std::pair(&*jiantou2, &*Attack2)}) {
        const bool some = i < gains.size();
        arrow->setVisible(some);
        value->setVisible(some);
        if (some) value->setString("%d%%", gains[i].percent);
        ++i;
    }
    // The price is in the row of the present level, not of the one to come: a tower of level 2
    // shows what the row of level 2 costs.
    WoodNum->setString("%d", now->woodCost);
    IronNum->setString("%d", now->ironCost);
    StoneNum->setString("%d", now->stoneCost);
}

// ---- What each tap does

void Siegelord_Defense_Set::build(int type) {
    mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_BUILD_ATLAS_REQUEST{city_, atlas_, {type, 1}}, {.once = true});
}

void Siegelord_Defense_Lvup2::raise() {
    // show gets just a type and a level, so the place is read from shared state at the moment of
    // the tap. Both values must still mean the tower in the dialog by then.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_REQUEST{war().siegeCityId, role<RoleSiege>().viewedAtlasId},
            {.once = true});
}

void Siegelord_Defense_Lvup2::raised(const STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_RESPONSE& r,
                                     const STRUCT_NCS_FAMILY_CITY_FIGHT_UPGRADE_ATLAS_REQUEST& asked) {
    // After a refusal the dialog stays open, so he can try again.
    if (!passed(r.result)) return;
    dismiss();
    // The stronghold is taken from the request and not from viewedAtlasId, which may have changed
    // while the answer was on its way. No field of this screen is read after dismiss.
    showUpgrade(asked.atlasId, r.status);
}
