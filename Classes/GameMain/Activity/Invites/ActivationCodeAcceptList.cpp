// The pop-ups of the invitations: who has entered the player's code, the card that spreads it, and the rules of both sides.
#include "Classes/GameMain/Activity/Invites/ActivationCode.h"
#include "Classes/GameMain/kit/Share/ShareLayer.h"
#include "Classes/GameMain/kit/Share/ShareLayerInfo.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Machine.h"
#include "protocol/invitation.h"

// ================================================================ The invited

void showPlatform(Node& android, Node& apple, int zone) {
    constexpr int firstOfApple = 5000;
    const bool isApple = zone >= firstOfApple;
    // Zone 4999 shows the Android mark and 5000 the Apple one. The test for more than 0 keeps an
    // unknown zone from passing as Android.
    android.setVisible(zone > 0 && !isApple);
    apple.setVisible(isApple);
    (isApple ? android : apple).setContentSize({});    // it takes no place in a row
}

class ActivationCodeAcceptListItem : public Screen<ActivationCodeAcceptListItem> {
public:
    void show(const activity_herosinvite_role& player) {
        showPlatform(*antriod, *apple, player.zoneId);
        heroName->setString(player.roleName);
        heroLevel->setString(textOr("LEVEL_FORMAT", "%d级", player.level));
        heroRank->setString(player.serverName);
    }

private:
    BIND(Label, heroName, heroLevel, heroRank)
    BIND(Node, antriod, apple)
};
SCREEN(ActivationCodeAcceptListItem, "ActivityCodeAcceptListItem")

class ActivationCodeAcceptList : public Screen<ActivationCodeAcceptList, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::guanbi, "close").reply(&Self::show); }
    // The answer comes back to `show`, which `describe` has registered as the reply.
    void ask() { request(STRUCT_NC_ACTIVITY_GET_HEROSINVITE_LIST{}, {.wait = true}); }

private:
    void guanbi();
    void show(const STRUCT_NS_ACTIVITY_GET_HEROSINVITE_LIST&);

    BIND(NewScrollViewV2, intivelist)
    BIND(Node, nobody)
};
SCREEN(ActivationCodeAcceptList, "ActivityCodeAcceptList")

void GameMainScene::enterActivitionCodeInviteList() {
    // The pop-up opens before its data is there; the list is filled when the answer arrives.
    if (auto* s = showLocked<ActivationCodeAcceptList>(1, 1081)) s->ask();
}

void ActivationCodeAcceptList::show(const STRUCT_NS_ACTIVITY_GET_HEROSINVITE_LIST& r) {
    // A copy, because the answer is const and the sorting moves the rows.
    std::vector<activity_herosinvite_role> players = r.roles;
    // Highest level first. Being stable, it leaves equals in the server's order: levels 30, 45, 30
    // become 45, then the first 30, then the second.
    std::ranges::stable_sort(players, std::greater(), &activity_herosinvite_role::level);
    fillList<ActivationCodeAcceptListItem>(*intivelist, players, &ActivationCodeAcceptListItem::show);
    nobody->setVisible(players.empty());
}

// The page below is drawn anew by the answer.
void ActivationCodeAcceptList::guanbi() {
    // The pop-up closes only if the request reports success; otherwise it stays, and the player
    // can press again.
    if (request(STRUCT_NC_ACTIVITY_OPEN_HEROSINVITE_UI{})) dismiss();
}

// ================================================================ Spreading the code

// A social platform could take it from here.
static void sharePhotoandURL(const std::string& code) {
    // Only writes the address with the code to the log; nothing is sent from here.
    logInfo("invites", "https://%s/wrux/activity.php?cdkey=%s", GameUtils::getMetaData("SHARE_HOST"), code);
}

void GameMainScene::enterActivitionCodeShare(const std::string& code) {
    auto* card = ShareLayerInfo::createInstance();
    card->setShowByData(ShareKind::InviteCode);
    // The code is captured by value. The callback can run after this method has returned, when the
    // caller's string may be gone.
    shareCard(*card, {this, [code](GameMainScene*) { sharePhotoandURL(code); }});
}

// ================================================================ The rules

class ActivationCodeHelp : public Screen<ActivationCodeHelp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::guanbi); }
    void show(bool forNewPlayer) {
        // Both texts lie on the same pop-up, and exactly one of them is visible: the one for
        // entering a code, or the one for the owner of a code.
        NewHelp->setVisible(forNewPlayer);
        OldHelp->setVisible(!forNewPlayer);
    }

private:
    void guanbi() { dismiss(); }

    BIND(Node, NewHelp, OldHelp)
};
SCREEN(ActivationCodeHelp)

void GameMainScene::enterActivitionCodeHelp(bool forNewPlayer) {
    // The invitation page passes its own mode here, so the rules match the side the player is
    // looking at.
    if (auto* s = showLocked<ActivationCodeHelp>(1, 1082)) s->show(forNewPlayer);
}
