// Whom the leader may invite, and who has invited the player.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/StaticData/PlayerTables.h"

using namespace brothers;

// Shows one of two lists in the same panel: friends whom the leader may invite, or invitations
// that the player has received. Each setter fills its own list and empties the other, and show and
// showPage tell from that which kind to draw. Cells hold the id they need and send the requests
// themselves, without changing their own buttons. What has changed becomes visible when a fresh
// list arrives and the setter runs again.
class PeachGarden_InvitePanelCCB : public Screen<PeachGarden_InvitePanelCCB> {
public:
    static void describe(Spec& s) {
        s.click("InviteBtn", &Self::invite)
            .click("OutBtn", &Self::withdraw)
            .click("JoinBtn", &Self::join, "Join")
            .click("RefuseBtn", &Self::refuse, "Refuse");
    }
    void setFriend(const InviteFriendList&);
    void setInvitation(const BrothersInviteInfo&);

private:
    void showKind(bool invitation);
    void invite();
    void withdraw() { request(STRUCT_NC_BROTHERS_CANCEL_INVITE{friendId_}, {.wait = true, .once = true}); }
    // Passes on the name and id that setInvitation stored. The id makes the next form open for
    // joining rather than founding.
    void join() { mainScene().enterCreatPeachGraden(chengweiName->getString(), brothersId_); }
    void refuse() { request(STRUCT_NC_BROTHERS_NO_INVITE{brothersId_}, {.wait = true, .once = true}); }

    // A friend's cell uses this id, an invitation's cell the one below; the other stays 0.
    int friendId_ = 0;
    int64_t brothersId_ = 0;
    BIND(BitmapLabel, ATKnumber)
    BIND(Node, BrotherInvite, Button1, Button2, List, yiyaoqing)
    BIND(Sprite, Icon)
    BIND(Label, NoPlayerName1, NoPlayerName2, PlayerLv, PlayerName, PlayerName1, PlayerName2, chengweiName, lixian, mingwangNum,
         zaixian)
};
SCREEN(PeachGarden_InvitePanelCCB)

class PeachGarden_InvitePanel : public Screen<PeachGarden_InvitePanel, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss)
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .click("qianwangClick", &Self::findFriends, "qianwang");
    }
    void setFriends(const std::vector<InviteFriendList>&);
    void setInvitations(const std::vector<BrothersInviteInfo>&);

private:
    void show(bool friends, size_t entries);
    size_t entries() const { return friends_.size() + invitations_.size(); }    // one of them is empty
    void showPage();
    // Redraws only if the page did change, so a tap at either end costs nothing.
    void turn(int by) {
        if (pages_.turn(*scrollview, by, entries())) showPage();
    }
    void findFriends() { mainScene().enterFriends(0); }

    std::vector<InviteFriendList> friends_;
    std::vector<BrothersInviteInfo> invitations_;
    Pages pages_;
    BIND(Label, BrotherInvite, List, Page, yincang)
    BIND(MenuItemImage, PageDown, PageUp, qianwang)
    BIND(Node, PageImage)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(PeachGarden_InvitePanel)

// ---- Opening

void GameMainScene::enterPeachGradenFirendList(const std::vector<InviteFriendList>& friends) {
    if (auto* s = showLocked<PeachGarden_InvitePanel>(1)) s->setFriends(friends);
}

void GameMainScene::enterPeachGradenInvite(const std::vector<BrothersInviteInfo>& invitations) {
    if (auto* s = showLocked<PeachGarden_InvitePanel>(1)) s->setInvitations(invitations);
}

// ---- Drawing

// It comes anew after each invitation and refusal, and may be shorter then.
void PeachGarden_InvitePanel::show(bool friends, size_t count) {
    // BrotherInvite still tells which kind was shown before, so this must stand above the line
    // that sets it. Paging starts anew when the kind changes; a fresh list of the same kind keeps
    // its place.
    if (BrotherInvite->isVisible() != friends) pages_.open(*scrollview);
    // A turn by 0 gives the paging the new count without moving on, for a list that has become
    // shorter than the current page needs.
    pages_.turn(*scrollview, 0, count);
    for (const auto* part : {&PageUp, &PageDown}) (*part)->setVisible(count > 0);
    Page->setVisible(count > 0);
    PageImage->setVisible(count > 0);
    BrotherInvite->setVisible(friends);
    List->setVisible(!friends);
    // An empty list of friends offers the way to the friends screen. Invitations need no such
    // hint, since setInvitations closes the panel when there are none.
    qianwang->setVisible(friends && count == 0);
    yincang->setVisible(friends && count == 0);
    showPage();
}

// Those who are invited first, then those who play now, the strongest before others.
void PeachGarden_InvitePanel::setFriends(const std::vector<InviteFriendList>& all) {
    friends_ = all;
    invitations_.clear();
    // Tuples compare from the left and true counts as greater. An invited friend who is offline
    // with power 10 comes before an uninvited one online with 900. Equal entries keep the order in
    // which they arrived.
    std::ranges::stable_sort(friends_, std::greater(),
                             [](const InviteFriendList& f) { return std::tuple(isInvited(f.roleId), f.online, f.fightPower); });
    show(true, friends_.size());
}

void PeachGarden_InvitePanel::setInvitations(const std::vector<BrothersInviteInfo>& all) {
    // Has to be emptied, since entries adds up both lists and would otherwise count friends as
    // invitations.
    friends_.clear();
    invitations_ = all;
    if (all.empty()) return dismiss();    // he has answered them all
    show(false, all.size());
}

void PeachGarden_InvitePanel::showPage() {
    // The slice runs from first up to but not including end: 10 and 14 would draw entries 10 to
    // 13.
    const size_t first = pages_.first(entries()), end = pages_.end(entries());
    // Testing invitations_ sends the case of two empty lists to the friends' branch, which draws
    // an empty page.
    if (invitations_.empty())
        fillList<PeachGarden_InvitePanelCCB>(*scrollview, std::span(friends_).subspan(first, end - first),
                                             &PeachGarden_InvitePanelCCB::setFriend);
    else
        fillList<PeachGarden_InvitePanelCCB>(*scrollview, std::span(invitations_).subspan(first, end - first),
                                             &PeachGarden_InvitePanelCCB::setInvitation);
    // Pages are counted from 0 inside and from 1 on the label.
    Page->setString("%d / %d", pages_.page() + 1, pages_.count(entries()));
    showArrows(pages_, entries(), *PageUp, *PageDown);
}

// An unknown head id leaves the picture that the icon already has.
static void showHead(Sprite& icon, int headId) {
    if (const RoleHeadTableData* row = RoleHeadTableData::getById(headId)) icon.initWithFile(row->picture);
}

// Both kinds share one cell layout. It also hides yiyaoqing, which setFriend may turn on again, so
// it has to be called before that.
void PeachGarden_InvitePanelCCB::showKind(bool invitation) {
    List->setVisible(!invitation);
    BrotherInvite->setVisible(invitation);
    yiyaoqing->setVisible(false);
}

void PeachGarden_InvitePanelCCB::setFriend(const InviteFriendList& entry) {
    friendId_ = entry.roleId;
    showKind(false);
    showHead(*Icon, entry.headId);
    PlayerLv->setString("%d", entry.level);
    PlayerName->setString(entry.playerName);
    mingwangNum->setString("%d", entry.reputation);
    ATKnumber->setString("%d", entry.fightPower);
    zaixian->setVisible(entry.online);
    lixian->setVisible(!entry.online);
    // The same test that puts invited friends at the top of the list; here it swaps Button1 for
    // Button2.
    const bool invited = isInvited(entry.roleId);
    Button1->setVisible(!invited);
    Button2->setVisible(invited);
    yiyaoqing->setVisible(invited);
}

void PeachGarden_InvitePanelCCB::setInvitation(const BrothersInviteInfo& entry) {
    brothersId_ = entry.brothersId;
    showKind(true);
    showHead(*Icon, entry.inviterHeadId);
    chengweiName->setString(entry.brothersName);
    // Shows either the name or its NoPlayerName label, never both; an empty text stands for a
    // vacant place.
    const auto show = [](Label& name, Node& nobody, const std::string& text) {
        name.setString(text);
        name.setVisible(!text.empty());
        nobody.setVisible(text.empty());
    };
    show(*PlayerName1, *NoPlayerName1, entry.member1Name);
    show(*PlayerName2, *NoPlayerName2, entry.member2Name);
}

// ---- Inviting

void PeachGarden_InvitePanelCCB::invite() {
    constexpr int brotherAlready = 156, noPlace = 159;
    if (isTaken(friendId_)) return toastError(brotherAlready);
    if (placesTaken() >= brotherhood::places) return toastError(noPlace);
    request(STRUCT_NC_BROTHERS_INVITE{friendId_}, {.wait = true, .once = true});
}
