/*
 * Fills the rows about friends on the social platform, above all that of a present with the days
 * it has left. setData() works out the state of the present from the server's time, and
 * showTaken() and showExpired() draw how it ended. When lists of presents are broadcast,
 * listsCame() uses the same two methods, so a row that is already filled follows along.
 */
#include "Classes/GameMain/Social/Friends/PlatformRows.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "base/Utf8.h"

SCREEN(FriendInfo2)
SCREEN(FriendInfo3)
SCREEN(FriendInfo4)

void PlatformBadges::hide() {
    for (Bound<Sprite>& badge : all) badge->setVisible(false);
}

// A character of more than two bytes is as wide as two letters.
static std::string shortened(const std::string& nickname) {
    constexpr int widest = 16;
    int width = 0;
    for (std::string_view rest = nickname; !rest.empty();) {
        const size_t before = rest.size();
        takeCharacter(rest);
        width += before - rest.size() > 2 ? 2 : 1;
        // Cuts before the character that went over. Nine characters of three bytes reach width 16
        // with the eighth and 18 with the ninth. Then before is 3 of 27 bytes, so the first 24 are
        // kept.
        if (width > widest) return nickname.substr(0, nickname.size() - before) + "...";
    }
    return nickname;
}

void FriendInfo2::describe(Spec& s) {
    s.click("menuCallbackTake", &Self::menuCallbackTake, "miTake").hear(presentsListed, &Self::listsCame);
}

void FriendInfo2::setData(const Present& present) {
    constexpr int64_t day = 86400;
    platformId = present.platformId;
    lblName->setString(shortened(present.nickname));
    lblLv->setString("%d", present.level);
    lblDone->setVisible(false);
    lblTake->setVisible(true);
    badges.hide();
    const int64_t left = present.sentAt + 2 * day - TimeOffSetManager::getServerUTCSecond();
    // Time comes before the status: a present that was taken but has since run out is drawn as
    // expired.
    if (left <= 0 || present.status == Present::Expired) return showExpired();
    lblExpired->setVisible(false);
    // Rounds up, so a started day counts as whole: 86401 seconds left give 2, and a single second
    // gives 1.
    lblDay->setString("%d", (left + day - 1) / day);
    if (present.status == Present::Taken) showTaken();
}

void FriendInfo2::showTaken() {
    lblDone->setVisible(true);
    lblTake->setVisible(false);
    miTake->setEnabled(false);
}

void FriendInfo2::showExpired() {
    lblExpired->setVisible(true);
    for (Label* label : {&*lblTake, &*lblDone, &*lblMsg, &*lblDay}) label->setVisible(false);
}

void FriendInfo2::listsCame(const PresentLists& lists) {
    if (std::ranges::count(lists.opened, platformId)) showTaken();
    // Tested second, so that an id in both lists ends up expired, as in setData().
    if (std::ranges::count(lists.expired, platformId)) {
        showExpired();
        miTake->setEnabled(false);
    }
}

void FriendInfo4::menuCallbackInvite() { mainScene().enterFriendsBonus(); }
