// The peach garden: who is alone founds a brotherhood here, and sworn brothers stand under its trees.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/Social/Ranking/ranking.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/names/Page.h"

using namespace brothers;

// A brother in the garden.
class PeaceGarden_MainPanalCCB : public Screen<PeaceGarden_MainPanalCCB> {
public:
    void setData(const Member&);

private:
    BIND(Label, NUM, PlayerName, chengweiName, secondChengwei)
    BIND(Node, firstview)
};
SCREEN(PeaceGarden_MainPanalCCB)

// Only his names, which no screen shows.
class PeachGarden_MainPanalCCB : public Screen<PeachGarden_MainPanalCCB> {
public:
    void setData(const std::string& brothersName, const Member& member) {
        chengweiName->setString(brothersName);
        secondChengwei->setString(member.title);
        NUM->setString("%d", member.level);
        PlayerName->setString(member.playerName);
    }

private:
    BIND(Label, NUM, PlayerName, chengweiName, secondChengwei)
};
SCREEN(PeachGarden_MainPanalCCB)

class PeaceGarden_MainPanel : public Screen<PeaceGarden_MainPanel> {
public:
    // The two invitation buttons share one handler, as they are the same action in two places. The
    // three numbered buttons pass their number, counted from 1, to askAbout(). Both broadcasts
    // about the brothers lead to redraw().
    static void describe(Spec& s) {
        s.click("ReturnClick", &Self::leave)
            .click("menuCallbackHelp", &Self::openHelp, "WenpenSoulHelp")
            .click("check1Btn", &Self::openReputation)
            .click("check2Btn", &Self::openDetails)
            .click("DoAwake", &Self::found, "AwakeBnt")
            .click("InviteBtn", &Self::invite)
            .click("Invite2Btn", &Self::invite)
            .click("StartBtn", &Self::swear)
            .click("CancelBtn", &Self::quit)
            .click("OutBtn", &Self::askToQuit)
            .click("MissionBtn", &Self::openMissions)
            .click("PaihangBtn", &Self::openRanking)
            .click("jiuyanBtn", &Self::openBanquet)
            .clickEach("Chilck%d", 1, 3, &Self::askAbout)
            .reply(&Self::sworn)
            .hear(brothersChanged, &Self::redraw)
            .hear(brothersPushed, &Self::redraw)
            .dot("TipGQHD2", brotherhood::missionWaits);
    }
    // With false the page is drawn as for a player who is alone, whatever the stored brotherhood
    // says.
    void refresh(bool withBrothers);

private:
    void redraw();
    void showAlone();
    void showForming();
    void showSworn();
    void showBrothers();
    void showNotice();

    void leave() { mainScene().enterMainPage(); }
    void openHelp() { mainScene().enterPeachGardenHelp(3); }
    void openReputation() { mainScene().enterPeachGradenMyInfo(); }
    void openDetails() { mainScene().enterPeachGradenMoreInfo(); }
    void found();
    void invite() { chooseFriend(); }
    void swear() { request(STRUCT_NC_BROTHERS_DONE{info().brothersId}, {.wait = true, .once = true}); }
    void quit();
    void askToQuit() { askToLeave(RoleBrotherhood::MainPanel); }
    void openMissions();
    void openRanking();
    void openBanquet() { toastError(145); }
    void askAbout(int number);
    void sworn(const STRUCT_NS_BROTHERS_DONE&);

    // The parts of the page, by what the player may do.
    Bound<Node> alone_{*this, "Button0"}, inviteFirst_{*this, "Button1"}, disband_{*this, "Button2"}, oath_{*this, "Button3"},
        leaving_{*this, "Button4"}, inviteSecond_{*this, "Button6"};
    BIND(Node, allButton, BottomInfo, BrotherHead, TopMingwang, TipGQHD, TipGQHD1, yincang1, yincang2)
    BIND(MenuItemImage, AwakeBnt)
    BIND(Label, Mingwang, Mingwang2, Time, HeroAttack, HeroDefend, HeroSpeed, HeroHp, mingwangNum, xinjiazhi2, jieyichenghao,
         jieyichenghao2)
    BoundList<Node> free_{*this, "UseHeroHeadImage%d", 1, 3};
    // The leader stands in the middle.
    Bound<PeaceGarden_MainPanalCCB> cards_[3] = {{*this, "Brother2"}, {*this, "Brother1"}, {*this, "Brother3"}};
};
SCREEN(PeaceGarden_MainPanel)

// ---- Opening

void GameMainScene::selectPeachGradenLayer() { request(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{}, {.wait = true}); }

// It may come again while dialogs lie above: they stay.
void GameMainScene::enterPeachGradenLayer(bool showBrotherhood) {
    if (auto* s = shownScreen<PeaceGarden_MainPanel>()) return s->refresh(showBrotherhood);
    if (auto* s = page<PeaceGarden_MainPanel>()) {
        s->setVisible(true);
        setCurrentLayerState(Page::PeachGarden);
        showBar(true);
        s->refresh(showBrotherhood);
    }
}

// ---- Drawing

void PeaceGarden_MainPanel::redraw() {
    refresh(true);
    // Sent after the refresh, which first tidies the stored record, so that listeners read it in
    // its tidied state.
    broadcast(brothersRedrawn);
}

// Puts the page into one of three states: alone, forming or sworn. The parts are first set back to
// a common start, and then the method for the state turns on what it needs. A new part has to be
// reset here too, or it would linger when the state changes.
void PeaceGarden_MainPanel::refresh(bool withBrothers) {
    RoleBrotherhood& own = role<RoleBrotherhood>();
    // A vote against the player himself and the id of a dissolved brotherhood are cleared first,
    // before the rest of the page is drawn from the record.
    if (own.memberUnderVote == Role::self()->roleId) own.memberUnderVote = 0;
    if (own.brothers.state == brotherhood::Dissolved) own.brothers.brothersId = 0;

    // A negative place() means that the player has no place among the brothers, so he counts as
    // alone.
    const bool together = withBrothers && place() >= 0;
    alone_->setVisible(!together);
    for (const auto* part : {&inviteFirst_, &inviteSecond_, &disband_, &oath_, &leaving_}) (*part)->setVisible(false);
    for (const auto* part : {&BottomInfo, &TipGQHD, &TipGQHD1, &yincang1, &yincang2}) (*part)->setVisible(false);
    allButton->setVisible(true);
    BrotherHead->setVisible(together);
    TopMingwang->setVisible(!together || !isSworn());
    Time->setVisible(false);
    // All three places start out free. showBrothers() then swaps in a card for each brother
    // present, and a player who is alone keeps three free places because the method returns before
    // that.
    for (int i = 0; i < free_.size(); ++i) {
        free_[i]->setVisible(true);
        cards_[i]->setVisible(false);
    }
    Mingwang->setString("%d", reputation());
    if (!together) return showAlone();
    if (isSworn()) showSworn();
    else showForming();
    showBrothers();
    showNotice();
}

// Measured by the server's clock, as mayFoundAt is. At the very second it names, founding is
// allowed again.
static bool isBarred() { return role<RoleBrotherhood>().mayFoundAt > TimeOffSetManager::getServerUTCSecond(); }

void PeaceGarden_MainPanel::showAlone() {
    Mingwang2->setString("%d", reputation());
    const bool waits = isBarred();
    AwakeBnt->setEnabled(!waits);
    for (const auto* part : {&yincang1, &yincang2}) (*part)->setVisible(waits);
    Time->setVisible(waits);
    // Takes this same method as its callback, so that the button, the clock and the hidden parts
    // are set anew by a fresh look at isBarred() instead of being undone one by one.
    countdown(*Time, role<RoleBrotherhood>().mayFoundAt, clockText, {this, &Self::showAlone});
}

// In the order in which they stand. The record keeps the place of whoever has left.
static std::vector<Member> present() {
    std::vector<Member> members;
    // A role id of 0 marks an empty place. A record with the ids 7, 0 and 9 gives 7 and 9, so an
    // index into this list is not an index into info().members.
    std::ranges::copy_if(info().members, std::back_inserter(members), [](const Member& m) { return m.roleId != 0; });
    return members;
}

void PeaceGarden_MainPanel::showForming() {
    const size_t members = present().size();
    TipGQHD->setVisible(placesTaken() <= 1);
    if (isLeader()) {
        disband_->setVisible(true);
        // The leader has one invitation button with one member present and the other with two.
        // With three, neither is shown, as the garden has only three places. The oath needs at
        // least two members.
        inviteFirst_->setVisible(members == 1);
        inviteSecond_->setVisible(members == 2);
        oath_->setVisible(members > 1);
    } else leaving_->setVisible(true);
    request(STRUCT_NC_BROTHERS_UI{true});
}

void PeaceGarden_MainPanel::showSworn() {
    allButton->setVisible(false);
    BottomInfo->setVisible(true);
    xinjiazhi2->setString("%d", info().swornValue);
    // The player's own level follows from his reputation and gives the hero's attributes, while
    // the common level gives the bonus on experience. Either lookup may find nothing, and then its
    // labels keep what they showed before.
    if (const PeachGardenMyLvTableData* own = ownLevel(reputation())) {
        HeroAttack->setString("%d", own->attack);
        HeroDefend->setString("%d", own->armor);
        HeroSpeed->setString("%d", own->speed);
        HeroHp->setString("%d", own->hp);
        showName(*mingwangNum, own->name, own->quality);
    }
    if (const PeachGardenLvTableData* common = level()) {
        showName(*jieyichenghao, common->name, common->quality);
        jieyichenghao2->setString(textOf("PEACHGARDEN_JINGYANJIACHENG", common->expBonus));
    }
}

void PeaceGarden_MainPanel::showBrothers() {
    int at = 0;
    // Fills the cards without gaps, whatever places the record has left empty. Two brothers take
    // Brother2 and Brother1, and the third place stays free. There are three cards, so more than
    // three members present would run past the end.
    for (const Member& member : present()) {
        free_[at]->setVisible(false);
        cards_[at]->setVisible(true);
        cards_[at++]->setData(member);
    }
}

// Called again on the same card at each refresh, perhaps for another brother, so whatever the last
// one left behind has to be replaced.
void PeaceGarden_MainPanalCCB::setData(const Member& member) {
    constexpr int own = 4;    // the quality whose colour marks the player
    chengweiName->setString(info().name);
    secondChengwei->setString(member.title);
    NUM->setString("%d", member.level);
    PlayerName->setString(member.playerName);
    // White is set explicitly for the others, since the card may have shown the player himself
    // before.
    PlayerName->setColor(member.roleId == Role::self()->roleId ? getItemColorByQuality(own) : white);
    // Without this the figures would pile up, one for each refresh.
    firstview->removeAllChildren();
    if (const MasterTableData* master = MasterTableData::getById(member.masterId)) addFigure(*firstview, master->figure);
    // The colours by level belong to sworn brothers only. Before the oath the two titles keep the
    // colour they have.
    if (!isSworn()) return;
    // The name of the brotherhood is coloured by the level they share, and the brother's title by
    // the level of his own reputation.
    if (const auto* common = level()) chengweiName->setColor(getItemColorByQuality(common->quality));
    if (const auto* his = ownLevel(member.reputation)) secondChengwei->setColor(getItemColorByQuality(his->quality));
}

// The leader has changed. It is said once.
void PeaceGarden_MainPanel::showNotice() {
    constexpr ConsumeTipsType nowLeader = 78, newLeader = 79;
    // The mask has one bit for each place. For place 2 the bit is 1 << 2 = 4, so a mask of 5
    // brings the notice and a mask of 3 does not. place() must not be negative here, and refresh()
    // returns early when it is.
    if (!(role<RoleBrotherhood>().brothers.noticeMask & 1 << place())) return;
    // Cleared in the stored record before the dialog opens, so that the next refresh does not
    // bring the notice again.
    role<RoleBrotherhood>().brothers.noticeMask = 0;
    pay({.kind = isLeader() ? nowLeader : newLeader});
}

// ---- Taps

void PeaceGarden_MainPanel::found() {
    constexpr int tooSoon = 137;
    // The button is disabled during the wait, but askAbout() also leads here from a free place, so
    // the wait has to be tested once more.
    if (isBarred()) toastError(tooSoon);
    else mainScene().enterCreatPeachGraden("", 0);
}

void PeaceGarden_MainPanel::quit() {
    // A leader goes through the same dialog as the button for leaving. Anyone else sends the
    // request at once.
    if (isLeader()) return askToQuit();
    // The source is noted only if the request went out. showLeft() compares it to tell whether the
    // leaving began on this page.
    if (request(STRUCT_NC_BROTHERS_QUIT{info().brothersId}, {.wait = true, .once = true}))
        role<RoleBrotherhood>().quitSource = RoleBrotherhood::MainPanel;
}

void PeaceGarden_MainPanel::openMissions() {
    constexpr int oathFirst = 148;
    if (isSworn()) request(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{}, {.log = "SendData NCS_BROTHERS_ACHIEVEMENT_INFO Error!"});
    else toastError(oathFirst);
}

void PeaceGarden_MainPanel::openRanking() {
    constexpr int oathFirst = 147;
    // Both are asked, since a sworn brotherhood in the record does not by itself show that the
    // player has a place in it.
    if (isSworn() && place() >= 0) request(STRUCT_NCS_BROTHERS_PEACH_RANK_LIST_REQ{}, {.wait = true});
    else toastError(oathFirst);
}

void PeaceGarden_MainPanel::askAbout(int number) {
    const std::vector<Member> members = present();
    // Uses the same list as showBrothers(), so that a number means the card drawn there. With two
    // brothers present, 2 asks about members[1] and 3 invites a friend. With nobody present, any
    // of the three places leads to founding.
    if (size_t(number) <= members.size()) askForPlayer(members[size_t(number) - 1].roleId);
    else if (members.empty()) found();
    else chooseFriend();
}

// The server comes back to it once the time to think again is over. Then the player may be anywhere, and stays there.
static void showLeft(const STRUCT_NS_BROTHERS_QUIT& r) {
    const bool leftHere =
        role<RoleBrotherhood>().quitSource == RoleBrotherhood::MainPanel && shownScreen<PeaceGarden_MainPanel>();
    // The record is asked for anew only if the leaving succeeded, began here and the page is still
    // up. In the other cases, a failure included, the listeners are told to redraw from what is
    // stored.
    if (r.result == 0 && leftHere) mainScene().request(STRUCT_NC_BROTHERS_GET_BROTHERS_INFO{});
    else broadcast(brothersChanged);
}
static const SceneRows shown{showLeft};

// ---- The oath

void PeaceGarden_MainPanel::sworn(const STRUCT_NS_BROTHERS_DONE& r) {
    if (!passed(r.result)) return;
    // Redrawn before the effect opens, so that the page behind it is already up to date.
    refresh(true);
    mainScene().enterPeachGardenEffect();
}

// The button that scrolls the city to the garden.
class PeachGardenBtn : public Screen<PeachGardenBtn> {
public:
    static void describe(Spec& s) { s.click("click", &Self::click); }

private:
    void click() {
        // Below the lowest level the tap has no effect, and no message says why.
        if (Role::self()->GetRoleValue(RV_LEVEL) >= brotherhood::lowestLevel) mainScene().runToPeachGarden();
    }
};
SCREEN(PeachGardenBtn)
