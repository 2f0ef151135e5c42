/*
 * Opens what the chapter map shows unasked: the level-up screen, three offers and two kinds of
 * sharing. The openers return true when they have shown or sent something, so a caller can stop at
 * the first that does. Some conditions use up what they test, through std::exchange or a request
 * to the server, so their place among the other conditions matters.
 */
#include "Classes/GameMain/Pve/Campaign/prompts.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleGuides.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleShops.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/names/Building.h"
#include "base/UserDefaults.h"
#include "protocol/MessageId.h"
#include "protocol/offer.h"
#include "protocol/role.h"

bool isCornerGuided() {
    const RoleGuides& guides = role<RoleGuides>();
    return guides.m_bIsShenqiGuide || guides.m_bIsFindGuide || guides.m_bIsGuajiGuide;
}

bool openPlayerLeverUPUI() {
    if (!role<RoleCampaign>().levelUpNoticePending) return false;
    role<RoleTutorial>().m_CanGuild = false;
    mainScene().enterPlayerLevelUp(true);
    Sound::playSound("Sound/playerlevelup_new.ogg");
    return true;
}

// ---- Offers, each once for a role

static bool isFirstVictoryShortOfStars() {
    const std::string key = format("FIRST_NOT_STAR3%d", Role::self()->roleId);
    // The exchange comes first and sets the flag back to true, so a win short of three stars
    // counts for one call, even if the key has already ruled the offer out. A role without a
    // stored key reads true.
    if (std::exchange(role<RoleCampaign>().lastWinHadThreeStars, true) || !userDefaults().getBool(key, true)) return false;
    userDefaults().setBool(key, false);
    return true;
}

bool offerFirstRecharge() {
    constexpr int campaign = 2, gate = 1;
    const bool recharged = role<RoleEvents>().activityBlock.firstRecharge.firstTime >= 1;
    if (isCornerGuided() || recharged || Role::self()->GetRoleValue(RV_FIRST_RECHARGE_SEEN)) return false;
    // Until gate 1 of campaign 2 is passed, the layer opens for a weak first win without telling
    // the server, so it can open again after that gate.
    if (Role::self()->isPassTheGampaignGate(campaign, gate, false))
        mainScene().request(STRUCT_NCS_OPEN_FIRST_RECHARGE{},
                            {.id = MessageId::FirstRechargeSeen, .log = "SendData STRUCT_NCS_OPEN_FIRST_RECHARGE Error!"});
    else if (!isFirstVictoryShortOfStars()) return false;
    mainScene().enterFirstRechargeLayer();
    return true;
}

// The server keeps a record of what has been offered.
static bool isFirstOffer(int record) {
    // A record below 0 has not been offered yet. The test itself sends the 1, so callers put it
    // after their other conditions.
    if (isCornerGuided() || Role::self()->getRoleRecordData(record) >= 0) return false;
    mainScene().request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{record, 1}, {.log = "SendData NCS_ROLE_ROLE_RECORD_DATA Error!"});
    return true;
}

bool offerSevenDays() {
    constexpr int record = 4, campaign = 5;
    if (!Role::self()->isPassTheGampaignGate(campaign, 0, false) || !functionOpen(Building::SevenDays, nullptr)) return false;
    if (!isFirstOffer(record)) return false;
    mainScene().enter7DayLayer();
    return true;
}

bool offerSuperMonthCard() {
    constexpr int record = 2, twoDays = 172800;
    const auto& card = role<RoleShops>().monthCard;
    // With an offerTime of 1000000 the last second on offer is 1172799.
    const bool onOffer = !card.bought && int64_t(TimeOffSetManager::getServerUTCSecond()) - card.offerTime < twoDays;
    if (!onOffer || !functionOpen(Building::SuperMonthOffer, nullptr) || !isFirstOffer(record)) return false;
    mainScene().enterActivity_SuperMonthNew();
    return true;
}

// ---- Sharing

bool isShareAsked() { return role<RoleCampaign>().shareChapter || role<RoleCampaign>().shareFriendsRank; }

bool shareChapterClear(int chapter) {
    // The wish to share is cleared even when shareFlag is off, so it doesn't come up again later.
    if (!std::exchange(role<RoleCampaign>().shareChapter, false) || !role<RoleScreens>().shareFlag) return false;
    calls::shareChapter(chapter);
    return true;
}

bool shareFriendsRank() {
    const int rank = std::exchange(role<RoleCampaign>().shareFriendsRank, 0);
    if (rank) mainScene().enterShareFriendPveRank(rank);
    return rank != 0;
}
