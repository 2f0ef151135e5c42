// An officer moves a member to another stronghold: he picks that among its side's, and then a place in it.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/Guild/SiegeBattle/ChoiceCards.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/HeadButton.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/GuildRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"

// ---- The strongholds of the player's side

class Siegelord_Defense_ChengfangExchangeCCB : public Screen<Siegelord_Defense_ChengfangExchangeCCB, ChoiceCard> {
public:
    void show(const CFamilyCityFightCityAtlasInfo&, int side);

private:
    BIND(Label, JuntuanName, name)
    BIND(Sprite, icon)
    BIND(Node, Now)
};
SCREEN(Siegelord_Defense_ChengfangExchangeCCB)

class Siegelord_Defense_ChengfangExchange : public Screen<Siegelord_Defense_ChengfangExchange, PopLayerInterface> {
public:
    // menuCallbackClose is the button that goes on: it runs confirm(), which asks for the places
    // of the chosen stronghold and leaves this layer open. closeBtnClick is the one that closes.
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::confirm)
            .click("closeBtnClick", &Self::close)
            .hear(siegePlacesChanged, &Self::refresh);
    }
    void show(int pickedAtlasId);

private:
    void refresh();
    void choose(int atlasId) { strongholds_.choose(atlasId); }
    // Nothing is moved yet. AskFor::Places tells the request that the answer is wanted for picking
    // a place, not for the details or the panel.
    void confirm() { askForStronghold(strongholds_.chosen, AskFor::Places); }
    void close();

    ChoiceCards<Siegelord_Defense_ChengfangExchangeCCB> strongholds_;
    BIND(NewScrollViewV2, MallItems)
};
SCREEN(Siegelord_Defense_ChengfangExchange)

// ---- The places of the chosen one

class Siegelord_Denfense_MainCityCCB : public Screen<Siegelord_Denfense_MainCityCCB> {
public:
    static void describe(Spec& s) {
        // Both buttons run the same move(). Whether it becomes a plain move or a swap depends on
        // the roleId that goes with it, not on the button.
        s.click("GoBtn", &Self::move).click("ChangeBtn", &Self::move).click("playericonBtn", &Self::nothing, "Icon");
    }
    void show(const CFamilyCityFightCityAtlasRoleInfo&, int atlasId, int place);

private:
    // The target is this cell's place. For an empty one roleId is 0, which is also the default of
    // standsThere, so nobody is swapped. The member to be moved is not named here; he must have
    // been picked before.
    void move() { askToMove(war().siegeCityId, atlasId_, place_, member_.roleId); }
    void nothing() {}

    CFamilyCityFightCityAtlasRoleInfo member_;
    int atlasId_ = 0, place_ = 0;
    BIND(MenuItemImage, Icon)
    BIND(Label, PlayerName, PlayerLv, ATKnumber)
    BIND(Node, Lv, zhanIcon, Nobody, selfNode, Btn1, Btn2)
    BoundList<Node> posts{*this, "post%d", 0, 2};
};
SCREEN(Siegelord_Denfense_MainCityCCB)

class Siegelord_Denfense_MainCity : public Screen<Siegelord_Denfense_MainCity, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::close)
            .click("PrePageClick", &Self::turn, {}, -1)
            .click("NextPageClick", &Self::turn, {}, 1)
            .reply(&Self::moved)
            .hear(siegePlacesChanged, &Self::refresh);
    }
    void show(const std::vector<CFamilyCityFightCityAtlasRoleInfo>&, int atlasId);

private:
    void refresh();
    void turn(int by);
    void close();
    void moved(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE&);

    // Holds one entry for each place, empty ones included with roleId 0. An index into it is the
    // place number the server gets, so it must not be sorted or filtered.
    std::vector<CFamilyCityFightCityAtlasRoleInfo> places_;
    int atlasId_ = 0;
    Pages pages_;
    BIND(NewScrollViewV2, pvpList)
    BIND(Label, name, Page)
    BIND(Node, fanyenode)
    BIND(MenuItem, PrePage, NextPage)
};
SCREEN(Siegelord_Denfense_MainCity)

void GameMainScene::enterSiegelordDefenseChengfangExchange(int atlasId, int) {
    if (auto* s = showLocked<Siegelord_Defense_ChengfangExchange>(1, 1114)) s->show(atlasId);
}

void GameMainScene::enterSiegelordDenfenseMainCity(const std::vector<CFamilyCityFightCityAtlasRoleInfo>& places, int,
                                                   int toAtlasId, int) {
    if (auto* s = showLocked<Siegelord_Denfense_MainCity>(1, 1132)) s->show(places, toAtlasId);
}

// ---- How they draw themselves

void Siegelord_Defense_ChengfangExchange::show(int pickedAtlasId) {
    const SiegeState* siege = openSiege();
    if (!siege) return;
    strongholds_.clear(*MallItems);
    strongholds_.chosen = pickedAtlasId;
    for (const CFamilyCityFightCityAtlasInfo& a : siege->city.atlases) {
        // Own ground follows from the id and the side alone: an attacker gets strongholds 1 to 3,
        // a defender those from 4 up. Who holds them at the moment does not matter.
        if (!strongholds::isOwnGround(a.atlasId, siege->city.side)) continue;
        strongholds_.add(*MallItems, {this, &Self::choose}).show(a, siege->city.side);
    }
    MallItems->align({.flow = Flow::Across});
}

// Redraws the cards that exist instead of building new ones, which works because own ground never
// changes during a battle. A card that is gone, or whose stronghold is not found, is passed over.
void Siegelord_Defense_ChengfangExchange::refresh() {
    const SiegeState* siege = openSiege();
    for (const auto& card : strongholds_.all())
        if (const auto* a = siege && card ? siege->at(card->id()) : nullptr) card->show(*a, siege->city.side);
    // Must come after the loop: each card's show() calls mark() by where the player stands, so the
    // choice has to be applied again on top.
    choose(strongholds_.chosen);
}

void Siegelord_Defense_ChengfangExchangeCCB::show(const CFamilyCityFightCityAtlasInfo& a, int side) {
    id_ = a.atlasId;
    name->setString(strongholds::nameOf(a.atlasId));
    // Without a building row the icon keeps the picture it has. Otherwise pictureA stands for the
    // player's own side and pictureB for the other, judged by who holds the stronghold now.
    if (const auto* building = strongholds::buildingOf(a))
        icon->initWithFile(strongholds::isOwn(a.sideFlag, side) ? building->pictureA : building->pictureB);
    // Counts the places that carry the player's roleId; a count other than zero means that he
    // stands here.
    const bool here = std::ranges::count(a.roleList, Role::self()->roleId, &CFamilyCityFightCityAtlasRoleInfo::roleId);
    Now->setVisible(here);
    mark(here);
    JuntuanName->setString("%d/%d", strongholds::membersIn(a), strongholds::capacityOf(a));
}

void Siegelord_Denfense_MainCity::show(const std::vector<CFamilyCityFightCityAtlasRoleInfo>& places, int atlasId) {
    places_ = places;
    atlasId_ = atlasId;
    name->setString(strongholds::nameOf(atlasId));
    // Turning by 0 draws the page that is open. As pages_ is not reset, a refresh after a move
    // keeps the officer on the page he was looking at.
    turn(0);
}

// Takes the new list from the open battlefield and draws it through show(). With no battlefield
// open, or this stronghold not in it, the old list stays.
void Siegelord_Denfense_MainCity::refresh() {
    const SiegeState* siege = openSiege();
    if (const auto* now = siege ? siege->at(atlasId_) : nullptr) show(now->roleList, atlasId_);
}

// Draws one page of places_; by is -1 or 1 from the arrows and 0 for a plain redraw. pages_ has to
// turn first, because the page text, the arrows and the range of cells below are all read from it.
void Siegelord_Denfense_MainCity::turn(int by) {
    pages_.turn(*pvpList, by, places_.size());
    fanyenode->setVisible(pages_.count(places_.size()) > 1);
    Page->setString(pages_.text(places_.size()));
    showArrows(pages_, places_.size(), *PrePage, *NextPage);
    pvpList->clearItem();
    // i counts through the whole stronghold, not through the page. If a page began at 10, its
    // first cell would get place 10, and that number goes out with askToMove().
    for (size_t i = pages_.first(places_.size()); i < pages_.end(places_.size()); ++i)
        addCell<Siegelord_Denfense_MainCityCCB>(*pvpList).show(places_[i], atlasId_, int(i));
    pvpList->align({});
}

void Siegelord_Denfense_MainCityCCB::show(const CFamilyCityFightCityAtlasRoleInfo& member, int atlasId, int place) {
    member_ = member;
    atlasId_ = atlasId;
    place_ = place;
    // A roleId of 0 means an empty place. Everything below follows from these two flags, and each
    // branch sets visibility both ways.
    const bool taken = member.roleId, own = taken && member.roleId == Role::self()->roleId;
    for (Node* node : {&*Lv, &*zhanIcon, static_cast<Node*>(&*Icon)}) node->setVisible(taken);
    // An empty place gets blank labels rather than the name, level 0 and power 0 of an empty
    // record.
    for (const auto& [label, text] : {std::pair(&*PlayerName, member.name), std::pair(&*PlayerLv, std::to_string(member.level)),
                                      std::pair(&*ATKnumber, std::to_string(member.power))})
        label->setString(taken ? text : "");
    if (taken) showHeadOnButton(*Icon, member.headId, 0);
    // Lights the one sign whose index equals the member's post. A post without a sign lights none,
    // and neither does an empty place.
    for (int post = 0; post < posts.size(); ++post) posts[post]->setVisible(taken && member.post == post);
    selfNode->setVisible(own);
    // Btn1 is for a place that another member holds, Btn2 for an empty one. On the player's own
    // place both stay hidden, so he can't be swapped out from here.
    Btn1->setVisible(taken && !own);
    Btn2->setVisible(!taken);
    Nobody->setVisible(!taken);
}

// ---- What taps and replies do

void Siegelord_Defense_ChengfangExchange::close() {
    dismiss();
    returnToStronghold();
}
void Siegelord_Denfense_MainCity::close() {
    dismiss();
    returnToStronghold();
}

// A refused move leaves the page as it is, so the officer can pick another place. After a success
// the message comes from the error table too, hence toastError(), and the list is read again.
void Siegelord_Denfense_MainCity::moved(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_PLACE_RESPONSE& r) {
    if (!passed(r.result)) return;
    toastError(memberMoved);
    refresh();
}
