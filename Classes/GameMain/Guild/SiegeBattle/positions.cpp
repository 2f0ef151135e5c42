// Two ways in which officers move members: they swap two places of one stronghold, or send a member to another city.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/kit/TwoPicks.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"

using Member = CFamilyCityFightCityAtlasRoleInfo;

// ---- The places of one stronghold

class Siegelord_Player_PositonSetCCD : public Screen<Siegelord_Player_PositonSetCCD> {
public:
    static void describe(Spec& s) {
        s.click("buttonClick", &Self::buttonClick, "button").timelines("moren", "xuanze", "daixuan");
    }
    void show(const Member&, int place);
    int place() const { return place_; }

    Callback<int> tapped;

private:
    void buttonClick() { tapped(place_); }

    int place_ = 0;
    BIND(Label, Number, ATKnumber, lblDropName)
    BIND(Sprite, icon)
};
SCREEN(Siegelord_Player_PositonSetCCD)

class Siegelord_Player_PositionSetCCB : public Screen<Siegelord_Player_PositionSetCCB> {
public:
    BoundList<Siegelord_Player_PositonSetCCD> items{*this, "item%d", 1, 4};
};
SCREEN(Siegelord_Player_PositionSetCCB)

class Siegelord_Player_PositionSet : public Screen<Siegelord_Player_PositionSet, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close).reply(&Self::swapped).hear(siegePlacesChanged, &Self::refresh);
    }
    void show(const std::vector<Member>&);

private:
    void loaded() override { setTouchEnabled(true); }
    void registerWithTouchDispatcher() override { stage::touches().add(this, -1000, false); }
    bool ccTouchBegan(stage::Touch&) override;
    void refresh();
    void highlight();
    void tap(int place);
    void close();
    void swapped(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE&);

    std::vector<Member> members_;
    std::vector<Weak<Siegelord_Player_PositonSetCCD>> cells_;
    TwoPicks picks_;
    BIND(NewScrollViewV2, list)
};
SCREEN(Siegelord_Player_PositionSet)

// ---- The guild's other battles

class Siegelord_Player_ZhufangCCD : public Screen<Siegelord_Player_ZhufangCCD> {
public:
    static void describe(Spec& s) { s.click("buttonClick", &Self::buttonClick, "button"); }
    void show(const stFamilyCityFightBattleFieldInfo&);
    void choose(bool on) { Zhuangtai->setVisible(on); }
    int city() const { return city_; }

    Callback<int> chosen;

private:
    void buttonClick() { chosen(city_); }

    int city_ = 0;
    BIND(Label, CityName, JuntuanName, juntuantips, lblDropName, num, chengwei)
    BIND(Sprite, icon)
    BIND(Node, Peace, shoucheng, Zhuangtai)
};
SCREEN(Siegelord_Player_ZhufangCCD)

class Siegelord_Player_ZhanchangSet : public Screen<Siegelord_Player_ZhanchangSet, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::move).click("OKClick", &Self::back).reply(&Self::moved); }
    void show(const std::vector<stFamilyCityFightBattleFieldInfo>&);

private:
    void choose(int city);
    void move();
    void back() { returnToStronghold(); }
    void moved(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE&);

    std::vector<stFamilyCityFightBattleFieldInfo> fields_;
    std::vector<Weak<Siegelord_Player_ZhufangCCD>> cards_;
    int chosen_ = 0;
    BIND(NewScrollViewV2, list)
};
SCREEN(Siegelord_Player_ZhanchangSet)

// ---- Older forms of both, which no screen shows

class Siegelord_Player_ZhufangCCB : public Screen<Siegelord_Player_ZhufangCCB> {
    BoundList<Node> items{*this, "item%d", 1, 4};
};
SCREEN(Siegelord_Player_ZhufangCCB)

class Siegelord_Player_ZhufangInfo : public Screen<Siegelord_Player_ZhufangInfo> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::nothing)
            .click("PageDownClick", &Self::nothing, "PageDown")
            .click("PageUpClick", &Self::nothing, "PageUp");
    }

private:
    void nothing() {}
    BIND(Label, Page)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(Siegelord_Player_ZhufangInfo)

class Siegelord_Player_ZhufangInfoCCB : public Screen<Siegelord_Player_ZhufangInfoCCB> {
public:
    static void describe(Spec& s) { s.click("playericonBtn", &Self::nothing, "Icon"); }

private:
    void nothing() {}
    BIND(Label, Lv, PlayerName, Zhanli)
};
SCREEN(Siegelord_Player_ZhufangInfoCCB)

void GameMainScene::enterSiegelordPlayerPositionSet(const std::vector<Member>& places) {
    if (auto* s = showLocked<Siegelord_Player_PositionSet>(1, 1113)) s->show(places);
}
void GameMainScene::enterSiegelordPlayerZhanchangSet(const std::vector<stFamilyCityFightBattleFieldInfo>& fields) {
    if (auto* s = showLocked<Siegelord_Player_ZhanchangSet>(1, 1116)) s->show(fields);
}

// ---- How they draw themselves

void Siegelord_Player_PositionSet::show(const std::vector<Member>& members) {
    members_ = members;
    cells_.clear();
    list->clearItem();
    for (int place = 0; place < std::ssize(members_);) {
        auto& row = addCell<Siegelord_Player_PositionSetCCB>(*list);
        for (const auto& cell : row.items) {
            cell->setVisible(place < std::ssize(members_));
            if (!cell->isVisible()) continue;
            cell->show(members_[size_t(place)], place);
            cell->tapped = {this, &Self::tap};
            cells_.emplace_back(cell.get());
            ++place;
        }
    }
    list->align({});
    highlight();
}

void Siegelord_Player_PositionSet::refresh() {
    const SiegeState* siege = openSiege();
    if (const auto* now = siege ? siege->at(role<RoleSiege>().viewedAtlasId) : nullptr) show(now->roleList);
}

void Siegelord_Player_PositionSet::highlight() {
    for (const auto& cell : cells_)
        if (cell) picks_.dress(*cell, cell->place());
}

void Siegelord_Player_PositonSetCCD::show(const Member& member, int place) {
    place_ = place;
    Number->setString("%d", place + 1);
    ATKnumber->setString("%d", member.roleId ? member.power : 0);
    lblDropName->setString(member.roleId ? member.name : "");
    icon->setVisible(member.roleId);
    if (member.roleId) showHeadById(*icon, member.headId, 0);
}

void Siegelord_Player_ZhanchangSet::show(const std::vector<stFamilyCityFightBattleFieldInfo>& fields) {
    fields_ = fields;
    cards_.clear();
    list->clearItem();
    for (const stFamilyCityFightBattleFieldInfo& field : fields_) {
        if (field.cityId == war().siegeCityId) continue;
        auto& card = addCell<Siegelord_Player_ZhufangCCD>(*list);
        card.show(field);
        card.chosen = {this, &Self::choose};
        cards_.emplace_back(&card);
    }
    list->align({.flow = Flow::Across});
    choose(chosen_);
}

void Siegelord_Player_ZhufangCCD::show(const stFamilyCityFightBattleFieldInfo& field) {
    city_ = field.cityId;
    const auto* row = CityFightCityTableData::getById(city_);
    if (!row) return;
    CityName->setString(row->name);
    if (!row->picture.empty()) icon->initWithFile(row->picture);
    num->setString(textOf("SIEGELORD_CITY_LV_WENZI", row->level));
    chengwei->setString(textOf(format("SIEGELORD_CITY_LV_NAME_%d_1", std::clamp(row->level, 1, 3))));
    Peace->setVisible(field.peaceFlag);
    shoucheng->setVisible(!field.peaceFlag);
    juntuantips->setString(textOf(field.peaceFlag ? "SIEGELORD_CITY_ZHANBAO_JUNTUAN_2" : "SIEGELORD_CITY_ZHANBAO_JUNTUAN_1"));
    JuntuanName->setString(field.guildName);
    lblDropName->setString("%d/%d", field.atlas.roleCount, field.atlas.roleList.size());
}

// ---- What each tap does

void Siegelord_Player_PositionSet::tap(int place) {
    const bool empty = members_[size_t(place)].roleId == 0;
    if (empty && !picks_.first()) return;
    if (const std::optional<int> from = picks_.tap(place)) {
        RoleSiege& mine = role<RoleSiege>();
        mine.pickedRole = members_[size_t(*from)];
        mine.pickedAtlasId = mine.viewedAtlasId;
        mine.pickedSlot = *from;
        askToMove(war().siegeCityId, mine.viewedAtlasId, place, members_[size_t(place)].roleId);
    }
    highlight();
}

// Comes before the cells: a touch beside all of them lets go.
bool Siegelord_Player_PositionSet::ccTouchBegan(stage::Touch& touch) {
    if (std::ranges::none_of(cells_, [&](const auto& cell) { return cell && cell->isUnder(touch.location); })) {
        picks_.clear();
        highlight();
    }
    return false;
}

void Siegelord_Player_PositionSet::close() {
    dismiss();
    returnToStronghold();
}

void Siegelord_Player_ZhanchangSet::choose(int city) {
    chosen_ = city;
    for (const auto& card : cards_)
        if (card) card->choose(card->city() == city);
}

// To the first free place there. When none is free, the server says so.
void Siegelord_Player_ZhanchangSet::move() {
    constexpr int chooseFirst = 239;
    if (!chosen_) return toastError(chooseFirst);
    int atlas = 0, place = 0;
    for (const stFamilyCityFightBattleFieldInfo& field : fields_) {
        const auto free = std::ranges::find(field.atlas.roleList, 0, &Member::roleId);
        if (field.cityId != chosen_ || free == field.atlas.roleList.end()) continue;
        atlas = field.atlas.atlasId;
        place = int(free - field.atlas.roleList.begin());
    }
    askToMove(chosen_, atlas, place);
}

// ---- What each reply does

void Siegelord_Player_PositionSet::swapped(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE& r) {
    picks_.clear();
    highlight();
    if (passed(r.result)) toastError(memberMoved);
}

void Siegelord_Player_ZhanchangSet::moved(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE& r) {
    if (!passed(r.result)) return;
    toastError(memberMoved);
    returnToStronghold();
}

static void showBattlefields(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_RESPONSE& r) {
    constexpr int onlyThisOne = 246;
    if (!passed(r.result)) return;
    if (r.battlefields.size() == 1 && r.battlefields.front().cityId == war().siegeCityId) return toastError(onlyThisOne);
    mainScene().enterSiegelordPlayerZhanchangSet(r.battlefields);
}
static const SceneRows shown{showBattlefields};
