// Events advertise themselves, one banner after the other: see scene/Greeting.h.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Banners.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/Greeting.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "protocol/MessageId.h"

// One layer serves all the banners: setDataByType() changes its content, and closing it leads to
// the next banner or on into the game.
class ActBigBannerLayer : public Screen<ActBigBannerLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("BtnGotoClick", &Self::BtnGotoClick)
            .click("SwitchClick", &Self::SwitchClick)
            .click("menuCallbackClose", &Self::menuCallbackClose);
    }
    void setDataByType(int banner);

private:
    void loaded() override { setOperatorState(); }
    void BtnGotoClick();
    void SwitchClick();
    void menuCallbackClose();

    int banner_ = 0;
    BIND(Sprite, IMG, spMusicOn)
    BIND(Label, lblTime)
};
SCREEN(ActBigBannerLayer)

void GameMainScene::enterActBigBannerLayer(ActBigBannerState banner) {
    if (auto* s = pop<ActBigBannerLayer>(1)) {
        s->setDataByType(banner);
        s->setVisible(true);
    }
}

// Banners count from 1 while the array counts from 0, so number 1 is eventBanners[0]. Zero,
// negative numbers and anything from noBanner up give null.
static const EventBanner* bannerOf(int number) { return number >= 1 && number < noBanner ? &eventBanners[number - 1] : nullptr; }

void ActBigBannerLayer::setDataByType(int number) {
    // The number is kept twice: in the role, where it outlasts this layer, and here for
    // BtnGotoClick().
    role<RoleEvents>().lastBanner = banner_ = number;
    const EventBanner* banner = bannerOf(number);
    const ActivityCommonInfo::Notice run =
        banner ? Role::self()->activities.getOpenActivityInfo(banner->event) : ActivityCommonInfo::Notice();
    // Without a row for the event, the picture stays as it was.
    if (const ActivityTableData* event = ActivityTableData::getById(run.activityId)) {
        IMG->initWithFile(event->banner);
        IMG->setAnchorPoint({0.5f, 0});
    }
    spMusicOn->setVisible(role<RoleEvents>().bannersOff == 1);
    lblTime->setString(run.activityId < 1 ? "" : periodText(run));
}

void ActBigBannerLayer::BtnGotoClick() {
    const EventBanner* banner = bannerOf(banner_);
    if (!banner) return;
    // The other events open in the hub straight away. This one first asks the server for its
    // state, and the player waits for the answer.
    if (banner->event != EventType::TimeHero) openLimitedHubAt(banner->entry, banner->event);
    else
        request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{role<RoleHeroEvents>().timeHeroActivityId},
                {.wait = true, .id = MessageId::TimeHero});
}

void ActBigBannerLayer::SwitchClick() {
    switchBanners();
    // Read again after the switch, so that the mark follows the stored setting and not the tap.
    spMusicOn->setVisible(role<RoleEvents>().bannersOff == 1);
}

void ActBigBannerLayer::menuCallbackClose() {
    // Once the banners are switched off, the chain ends here without asking for the next.
    const int next = role<RoleEvents>().bannersOff ? noBanner : Role::self()->getNextActBigBannerState();
    if (next != noBanner) return mainScene().enterActBigBannerLayer(ActBigBannerState{next});
    // A player whose guide value is still below 1 goes to the PVE layer, and only later ones get
    // the recharge offer and the main page.
    if (Role::self()->GetRoleValue(RV_GUIDE) < 1) return mainScene().enterPveLayer(false);
    letFirstRechargePop();
    mainScene().enterMainPage();
}

// ---- Whether he wants them

static void switched(const STRUCT_NCS_ROLE_ROLE_ACTIVITY_ADVERTISING& r) { role<RoleEvents>().bannersOff = r.state; }
// The server's answer is handled twice: this row stores the setting in the role, and the one below
// takes the waiting layer off the screen.
static const ModelRows stored{switched};

static void showSwitched(const STRUCT_NCS_ROLE_ROLE_ACTIVITY_ADVERTISING&) { mainScene().hideWaittingLayer(); }
static const SceneRows shown{showSwitched};
