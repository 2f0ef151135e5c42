// What the player shares of his deeds, and the notice of his rank among friends. Nothing sets the share flag: the buttons
// that lead here stay hidden.
#include "Classes/GameMain/kit/Share/ShareLayer.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Share/ShareLayerInfo.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/Hero.h"
#include "base/UserDefaults.h"
#include "stage/Timeline.h"

static void noteBossShared(bool withEverybody) {
    // Sharing with fewer than everybody leaves no trace: no time is stored and nothing is pushed.
    if (!withEverybody) return;
    // The key holds role and server, so each character keeps a time of its own: role 12 on server
    // 3 uses MonsterShareTime_12_3. The time is the server's, and it is written before the push so
    // that a listener can already read it.
    userDefaults().setInt(format("%s_%d_%d", "MonsterShareTime", AccountData::s_iRoleID, Servers::s_iCurrentIndex),
                          int(TimeOffSetManager::getServerUTCSecond()));
    push(bossShared);
}

// Only the demon god's card gets a callback for the sharing itself; the other kinds leave it
// empty. Closing is broadcast for all of them, with the kind as its number.
static void open(ShareKind kind) {
    auto* card = ShareLayerInfo::createInstance();
    card->setShowByData(kind);
    GameMainScene* scene = &mainScene();
    Callback<bool> shared;
    if (kind == ShareKind::Boss) shared = {scene, [](GameMainScene*, bool withEverybody) { noteBossShared(withEverybody); }};
    shareCard(*card, shared, {scene, [kind](GameMainScene*) { broadcast(shareClosed, int(kind)); }});
}

// What the card is about is kept here in the role's data. The calls below write it before open(),
// which passes on nothing but the kind.
static auto& news() { return role<RoleScreens>().share; }

void calls::shareArenaRank() {
    const std::vector<Hero*> lineUp = Role::self()->getChosedHeroArray();
    // An empty line-up gives 0, since front() may not be called on it.
    news().arenaHero = lineUp.empty() ? 0 : lineUp.front()->info.itemId;
    open(ShareKind::Arena);
}
void calls::shareChapter(int chapter) {
    news().chapter = chapter;
    open(ShareKind::Chapter);
}
void calls::shareHero(int heroId) {
    news().newHero = heroId;
    open(ShareKind::Hero);
}
void calls::shareTower(int tower, int floor) {
    news().tower = tower;
    news().floor = floor;
    open(ShareKind::Tower);
}
void calls::shareDemonGod(int rank, int damage, int title) {
    news().bossRank = rank;
    news().bossDamage = damage;
    news().bossTitle = title;
    open(ShareKind::Boss);
}
void GameMainScene::enterShareLayer() { open(ShareKind::Player); }

// ================================================================ The rank among friends

class ShareFriendEffect : public Screen<ShareFriendEffect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("shareClick", &Self::shareClick).click("continueClick", &Self::continueClick).timelines("moren");
    }
    // The rank is shown as handed in, with nothing added, unlike on the leaderboards, which count
    // from 0.
    void setData(int rank) { lblMyRank->setString("%d", rank); }

private:
    void loaded() override { setOperatorState(); }
    void actionFinished() override {
        // A screen without timelines simply stays still.
        if (auto* timelines = stage::timelineOf(this)) timelines->run(0);
    }
    void shareClick() {
        // Goes through continueClick(), so the rank counts as seen whichever button is used. The
        // screen is dismissed before the share card opens.
        continueClick();
        mainScene().enterShareLayer();
    }
    void continueClick() {
        dismiss();
        push(friendsRankSeen);
    }

    BIND(BitmapLabel, lblMyRank)
};
SCREEN(ShareFriendEffect)

void GameMainScene::enterShareFriendPveRank(int rank) {
    if (auto* s = pop<ShareFriendEffect>(1, 94)) {
        s->setData(rank);
        s->setVisible(true);
    }
}
