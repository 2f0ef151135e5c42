// Rows about the player's friends on the social platform. No list has them, and the server takes no request of theirs.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

// Platform ids of those whose presents have been opened, or have run out.
struct PresentLists {
    std::vector<std::string> opened, expired;
};

// The marks of a platform's members.
struct PlatformBadges {
    explicit PlatformBadges(ScreenCore& s) : all{{s, "spQQVip"}, {s, "spQQSVip"}, {s, "spWX"}, {s, "spQQGameCenter"}} {}
    void hide();

    Bound<Sprite> all[4];
};

// A present, which keeps for two days.
class FriendInfo2 : public Screen<FriendInfo2> {
public:
    struct Present {
        enum Status { Open, Taken, Expired };
        std::string platformId, nickname;
        int level = 0, sentAt = 0;
        Status status = Open;
    };
    static void describe(Spec&);
    void setData(const Present&);

private:
    void showTaken();
    void showExpired();
    void listsCame(const PresentLists&);
    void menuCallbackTake() {}

    std::string platformId;
    PlatformBadges badges{*this};
    BIND(Label, lblDay, lblDone, lblLv, lblName, lblTake, lblMsg, lblExpired)
    BIND(MenuItemImage, miTake)
};

// A place among these friends.
class FriendInfo3 : public Screen<FriendInfo3> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackGift", &Self::withoutEffect, "miGift").click("menuCallbackHead", &Self::withoutEffect, "miIcon");
    }
    void setData() { badges.hide(); }
    void setRank(int rank) { lblRank->setString("%d", rank); }

private:
    void withoutEffect() {}

    PlatformBadges badges{*this};
    BIND(Label, lblRank)
};

// Leads to the rewards for invitations.
class FriendInfo4 : public Screen<FriendInfo4> {
public:
    static void describe(Spec& s) { s.click("menuCallbackInvite", &Self::menuCallbackInvite); }

private:
    void menuCallbackInvite();
};
