// One stronghold with all places in it. Members take theirs here, and officers move them; while towers are built it leads to the
// next level.
#include "Classes/GameMain/Guild/SiegeBattle/SiegeState.h"
#include "Classes/GameMain/Guild/SiegeBattle/places.h"
#include "Classes/GameMain/Guild/SiegeBattle/siegebattle.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleSiege.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "protocol/citywarcamp.h"

using citywar::Phase;

// Draws one stronghold as a grid of place cells and follows the changes its members make. A
// details reply enters through enterSiegelordDefenseLvUpInfo(); show() keeps a copy in
// stronghold_, and showPlaces() builds one cell for each entry of roleList. Each cell gets
// openMoves() as its callback, which stores the picked place in RoleSiege and then puts the
// three-button panel beside the cell. When siegePlacesChanged is heard, membersMoved() fetches the
// stronghold from the open siege and builds the cells again, so pointers to cells must be weak.
SCREEN(Siegelord_Defense_LvupCCB)

// Where the picked member can go.
class Siegelord_Defense_Lvup3BtnCCB : public Screen<Siegelord_Defense_Lvup3BtnCCB> {
public:
    static void describe(Spec& s) {
        s.click("ChangeBtn", &Self::ChangeBtn, "Change")
            .click("UpdateZhufangBtn", &Self::UpdateZhufangBtn, "UpdateZhufang")
            .click("ZhangchangBtn", &Self::ZhangchangBtn, "Zhangchang");
    }
    void show(const std::vector<CFamilyCityFightCityAtlasRoleInfo>& places) { places_ = places; }

private:
    void ChangeBtn() { mainScene().enterSiegelordPlayerPositionSet(places_); }
    void UpdateZhufangBtn();
    void ZhangchangBtn() { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_BATTLEFIELD_INFO_REQUEST{}); }

    // A copy of the place list from the moment the panel opened. Later changes to stronghold_
    // don't reach it, so the panel has to close when the list is replaced.
    std::vector<CFamilyCityFightCityAtlasRoleInfo> places_;
};
SCREEN(Siegelord_Defense_Lvup3BtnCCB)

class Siegelord_Defense_Lvup : public Screen<Siegelord_Defense_Lvup> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackBack", &Self::close)
            .click("closeBtn_handler", &Self::raise, "closeBtn")
            .reply(&Self::placeTaken)
            .reply(&Self::lineUpSent)
            .hear(siegePlacesChanged, &Self::membersMoved);
    }
    void show(const CFamilyCityFightCityAtlasInfo&);

private:
    void loaded() override { setTouchEnabled(true); }
    // The -1000 comes ahead of the -700 that openMoves() gives the panel's buttons, so
    // ccTouchBegan() sees a touch before they do.
    void registerWithTouchDispatcher() override { stage::touches().add(this, -1000, false); }
    bool ccTouchBegan(stage::Touch&) override;
    void showPlaces();
    void close() { dismiss(); }
    void raise();
    void openMoves(Siegelord_Defense_LvupCCB*);
    void closeMoves();
    void placeTaken(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_RESPONSE&);
    void lineUpSent(const STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_RESPONSE&);
    void membersMoved();

    CFamilyCityFightCityAtlasInfo stronghold_;
    // Weak because the screen owns the panel as its child; removing it there is enough to empty
    // this.
    Weak<Siegelord_Defense_Lvup3BtnCCB> moves_;
    // Both point at cells of huadong, which showPlaces() throws away on each redraw, so they are
    // weak and need a check before use.
    Weak<Siegelord_Defense_LvupCCB> movesOf_, own_;
    BIND(NewScrollViewV2, huadong)
    BIND(Label, atlasname, chengfangweizhi, lblPlayerLv, renshuNum, shuxing1, Defense1, shuxing3, Attack1)
    BIND(Sprite, spPlayerIcon)
    BIND(Node, lvupnode)
};
SCREEN(Siegelord_Defense_Lvup)

void GameMainScene::enterSiegelordDefenseLvUpInfo(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_ATLAS_DETAILS_RESPONSE& reply) {
    if (auto* s = pop<Siegelord_Defense_Lvup>(1, 1110)) {
        s->show(reply.atlas);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void Siegelord_Defense_Lvup::show(const CFamilyCityFightCityAtlasInfo& stronghold) {
    stronghold_ = stronghold;
    // Shared through RoleSiege, so code outside this screen can tell which stronghold is being
    // looked at.
    role<RoleSiege>().viewedAtlasId = stronghold.atlasId;
    closeMoves();
    const auto* building = strongholds::buildingOf(stronghold);
    const SiegeState* siege = openSiege();
    // A wood cost of zero marks a building with no next level, the same test that raise() makes.
    lvupnode->setVisible(war().cityFightPhase == Phase::Build && building && building->woodCost);
    atlasname->setString(building ? building->name : strongholds::nameOf(stronghold.atlasId));
    chengfangweizhi->setString(strongholds::placeOf(stronghold.atlasId));
    // Without an open siege or a building, the guild name and picture stay as they were.
    if (siege && building) {
        const bool own = strongholds::isOwn(stronghold.sideFlag, siege->city.side);
        lblPlayerLv->setString(own ? siege->city.guildNameA : siege->city.guildNameB);
        spPlayerIcon->initWithFile(own ? building->pictureA : building->pictureB);
    }
    const BonusLine lines[] = {{&*shuxing1, &*Defense1}, {&*shuxing3, &*Attack1}};
    showBonuses(lines, building ? strongholds::bonusesOf(*building) : std::vector<WarBonus>());
    showPlaces();
}

void Siegelord_Defense_Lvup::showPlaces() {
    renshuNum->setString("%d/%d", strongholds::membersIn(stronghold_), strongholds::capacityOf(stronghold_));
    const int self = Role::self()->roleId;
    huadong->clearItem();
    // The place is the index in roleList, counted from zero. The third entry gets place 2, which
    // its cell shows as 3 but sends as 2.
    for (int place = 0; const CFamilyCityFightCityAtlasRoleInfo& member : stronghold_.roleList) {
        auto& cell = addCell<Siegelord_Defense_LvupCCB>(*huadong);
        cell.show(member, stronghold_.atlasId, place++);
        cell.moves = {this, &Self::openMoves};
        if (member.roleId == self) own_ = &cell;
    }
    huadong->align({.flow = Flow::Grid, .columns = 4});
}

void Siegelord_Defense_LvupCCB::show(const CFamilyCityFightCityAtlasRoleInfo& member, int atlasId, int place) {
    constexpr float figureScale = 0.5f;
    member_ = member;
    atlasId_ = atlasId;
    place_ = place;
    const bool taken = member.roleId > 0;
    NUM->setString("%d", place + 1);
    PlayerName->setString(taken ? member.name : "");
    // An empty place gets no figure or power; showPhase() hides firstview for it.
    if (taken) {
        firstview->setScale(figureScale);
        addFigure(*firstview, member.figureId);
        zhanli->setString(textOf("SIEGELORD_CITY_ROLE_ZHANLI", member.power));
    }
    showPhase();
}

// Places are taken in one phase, and moved in the next; before and after they are only shown.
void Siegelord_Defense_LvupCCB::showPhase() {
    const int phase = war().cityFightPhase;
    const bool taken = member_.roleId > 0, own = taken && member_.roleId == Role::self()->roleId;
    const bool signingUp = phase == Phase::SignUp, moving = phase == Phase::LineUp;
    for (Node* node : {&*realNode, &*firstview}) node->setVisible(taken);
    // The cast gives the braced list a single element type, without which the loop doesn't
    // compile.
    for (Node* node : {&*guang, &*clothSign, static_cast<Node*>(&*ClickEnter)}) node->setVisible(!taken && signingUp);
    nobody->setVisible(!taken && !signingUp && !moving);
    NoPlayerName->setVisible(nobody->isVisible());
    wenhao->setVisible(!taken && phase == Phase::Build);
    Update->setVisible(own && signingUp);
    nowzhufang->setVisible(taken && !own && signingUp);
    Clickweiren->setVisible(taken && moving);
    tai1->setVisible(moving);
    tai2->setVisible(false);
    tai3->setVisible(!moving);
}

// Call it after show(): that ends in showPhase(), which sets these same nodes by phase and would
// undo the choice made here.
void Siegelord_Defense_LvupCCB::showZhufang(bool enemy) {
    for (Node* node : {&*wenhao, &*nowzhufang, &*tai3, static_cast<Node*>(&*ClickEnter), static_cast<Node*>(&*Update)})
        node->setVisible(false);
    tai1->setVisible(!enemy);
    tai2->setVisible(enemy);
}

// Rewrites only the label, with the player's own present power, so it belongs on the player's own
// cell; member_ keeps the old figure.
void Siegelord_Defense_LvupCCB::showPower() {
    zhanli->setString(textOf("SIEGELORD_CITY_ROLE_ZHANLI", Role::self()->getFightPoint()));
}

// ---- What each tap does

void Siegelord_Defense_Lvup::raise() {
    constexpr int highestLevel = 247;
    const auto* building = strongholds::buildingOf(stronghold_);
    if (!building) return;
    if (building->woodCost) mainScene().enterSiegelordDefenseLvUp(stronghold_.type, stronghold_.level);
    else toastError(highestLevel);
}

void Siegelord_Defense_LvupCCB::ClickEnterBtn() {
    // Sends the zero-based place, not the number on NUM. Once the choice is accepted, placeTaken()
    // asks for the stronghold again.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_REQUEST{war().siegeCityId, atlasId_, place_}, {.once = true});
}
void Siegelord_Defense_LvupCCB::UpdateBtn() {
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_REQUEST{}, {.once = true});
}

void Siegelord_Defense_Lvup::openMoves(Siegelord_Defense_LvupCCB* cell) {
    // Must be read before closeMoves(), which clears movesOf_. A second tap on the same cell then
    // only closes the panel.
    const bool again = movesOf_.get() == cell;
    closeMoves();
    if (again) return;
    RoleSiege& mine = role<RoleSiege>();
    // UpdateZhufangBtn() reads the atlas and slot from here, so they are set before the panel can
    // be tapped.
    mine.pickedRole = cell->member();
    mine.pickedAtlasId = stronghold_.atlasId;
    mine.pickedSlot = cell->place();
    moves_ = Siegelord_Defense_Lvup3BtnCCB::createInstance();
    movesOf_ = cell;
    moves_->show(stronghold_.roleList);
    // The middle of the cell's right edge, taken through world space because the cell sits in the
    // scroll list and the panel in this screen.
    const Point at =
        convertToNodeSpace(cell->convertToWorldSpace({cell->getContentSize().width, cell->getContentSize().height / 2}));
    const Size size = moves_->getContentSize();
    // Flips the panel when it would pass the right edge. With a screen 960 wide, a cell 150 wide
    // ending at 900 and a panel of 200, 1100 is too far, so the panel goes to 900 - 150 - 200 =
    // 550 and ends where the cell begins.
    const bool onTheLeft = at.x + size.width > getContentSize().width;
    moves_->setPosition(onTheLeft ? at.x - cell->getContentSize().width - size.width : at.x, at.y - size.height / 2);
    addChild(moves_.get(), 10);
    setMenuChildrenTouchPriority(moves_.get(), -700);
}

void Siegelord_Defense_Lvup::closeMoves() {
    movesOf_ = nullptr;
    // The strong reference keeps the panel alive while its parent lets go of it. With no panel
    // open this does nothing.
    if (const Ref<Siegelord_Defense_Lvup3BtnCCB> open = moves_.get()) open->removeFromParent();
}

// Comes before the buttons: a touch beside the three of them closes them.
bool Siegelord_Defense_Lvup::ccTouchBegan(stage::Touch& touch) {
    // A touch on the panel's own cell is left to openMoves(). Closing here would clear movesOf_,
    // and the same tap would open the panel again.
    const bool onCell = movesOf_ && movesOf_->isUnder(touch.location);
    if (moves_ && !moves_->isUnder(touch.location) && !onCell) closeMoves();
    // The touch isn't claimed, so it goes on to the buttons and cells below.
    return false;
}

void Siegelord_Defense_Lvup3BtnCCB::UpdateZhufangBtn() {
    const RoleSiege& mine = role<RoleSiege>();
    if (openSiege()) mainScene().enterSiegelordDefenseChengfangExchange(mine.pickedAtlasId, mine.pickedSlot);
}

// ---- What each reply does

void Siegelord_Defense_Lvup::placeTaken(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHOOSE_PLACE_RESPONSE& r) {
    if (passed(r.result)) askForStronghold(stronghold_.atlasId, AskFor::Details);
}

void Siegelord_Defense_Lvup::lineUpSent(const STRUCT_NCS_FAMILY_CITY_FIGHT_UPLOAD_LINEUP_TO_CENTER_RESPONSE& r) {
    constexpr int sent = 269;
    // own_ is empty when the player holds no place in this stronghold; then there is neither a
    // message nor a label to update.
    if (r.result != 0 || !own_) return;
    toastError(sent);
    own_->showPower();
}

void Siegelord_Defense_Lvup::membersMoved() {
    const SiegeState* siege = openSiege();
    const CFamilyCityFightCityAtlasInfo* now = siege ? siege->at(stronghold_.atlasId) : nullptr;
    // With no open siege, or none of its strongholds matching, the old drawing stays.
    if (!now) return;
    stronghold_ = *now;
    // The open panel belongs to a cell that showPlaces() is about to remove, and holds the old
    // list. Name, building and bonuses are not drawn again here.
    closeMoves();
    showPlaces();
}
