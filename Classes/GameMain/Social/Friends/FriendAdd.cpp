// The search for players by name, to make friends of them.
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Renaming.h"

class FriendAddInfo : public Screen<FriendAddInfo> {
public:
    static void describe(Spec& s) { s.click("AddBtnClick", &Self::AddBtnClick, "AddBtn"); }
    void show(const CSFriendRoleBase&);

private:
    void AddBtnClick();

    // Kept from the last show(), for the tap on the button.
    int32_t roleId_ = 0;
    BIND(Label, Lv, PlayerName)
    BIND(Sprite, otherNode)
    BIND(Node, NodeTitle)
};
SCREEN(FriendAddInfo)

class FriendAdd : public Screen<FriendAdd, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::guanbi).click("findClick", &Self::findClick); }
    void show();
    void guanbi();

private:
    void loaded() override;
    void search();
    void searchAnew();
    void findClick();

    Ref<NewEditBox> name_;
    // The text last sent to the server. searchAnew() compares with it, so that the same name isn't
    // sought twice.
    std::string lastSearch;
    bool searched = false;    // since the list was last filled
    BIND(Node, Tips, shurukuang)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(FriendAdd)

static std::vector<CSFriendRoleBase>& foundList() { return role<RoleFriends>().friendSearch.found; }

void GameMainScene::enterFriendAdd() {
    if (auto* s = showLocked<FriendAdd>(1, 85)) s->show();
}

// The end of typing doesn't search directly. It starts a repeated check, searchAnew(), which waits
// for the finger to be lifted.
void FriendAdd::loaded() {
    name_ = NewEditBox::inside(*shurukuang);
    name_->setMaxLength(renaming::longest);
    name_->setPlaceHolder(textOf("FRIEND_SEARCH_HINT"));
    name_->onEnded({this, [](Self* s, stage::EditBox*) { s->every(0, &Self::searchAnew); }});
}

// ---- How it draws itself

void FriendAdd::show() {
    // The note about an empty result shows only if a search was made since the last filling.
    // Reading the flag also clears it, so simply opening the dialog with an empty list shows no
    // note.
    Tips->setVisible(std::exchange(searched, false) && foundList().empty());
    fillList<FriendAddInfo>(*scrollview, foundList(), &FriendAddInfo::show);
}

void FriendAddInfo::show(const CSFriendRoleBase& player) {
    roleId_ = player.roleId;
    PlayerName->setString(player.name);
    Lv->setString("%d", player.level);
    showHeadById(*otherNode, player.headId, player.headFrameId);
    showTitleById(*NodeTitle, player.titleId);
}

// ---- What each tap does

void FriendAdd::search() {
    // The text and the flag are set before the request, so they are ready when the result is
    // shown.
    lastSearch = name_->getString();
    searched = true;
    startListsAnew(*scrollview);
    mainScene().NCFindFriend(lastSearch);
}

// The tap that has ended his typing comes first, whatever it is meant for.
void FriendAdd::searchAnew() {
    // While something still claims the touch, the check is left running and tries again. Once it
    // is free, the check stops itself and so acts once. If the tap was on the search button,
    // findClick() has already sent this text and nothing more is sent.
    if (!stage::touches().claimers(0).empty()) return;
    stop(&Self::searchAnew);
    if (name_->getString() != lastSearch) search();
}

void FriendAdd::findClick() {
    // With no name to look for, the tap opens the keyboard instead of sending an empty search.
    if (name_->getString().empty()) name_->openKeyboard();
    else search();
}

void FriendAdd::guanbi() {
    // A check still waiting would otherwise search after the dialog is closed. The results are
    // cleared too, so the next opening starts empty.
    stop(&Self::searchAnew);
    foundList().clear();
    dismiss();
}

void FriendAddInfo::AddBtnClick() {
    if (auto* search = shownScreen<FriendAdd>()) search->guanbi();
    mainScene().NCAddFriend(roleId_);
}
