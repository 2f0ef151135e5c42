// Another player: who he is, his line-up, and what can be done with him.
#include "Classes/GameMain/Player/Profile/OtherHeroInfo.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleFriends.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Player.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Cells.h"
#include "protocol/MessageId.h"
#include "protocol/chat.h"
#include "protocol/crossscore.h"
#include "protocol/role.h"

namespace {

// Of the players of other servers whose details are on their way: the pop layer in which each shall show.
struct RolePlayerInquiries {
    // From role id to pop layer. askForCrossPlayer adds an entry, and showCrossPlayer takes it out
    // when the answer comes.
    std::map<int, int> popLayers;
};

constexpr int skipRecord = 5;    // above 0: contest fights aren't replayed

}    // namespace

ROLE_STATE(RolePlayerInquiries)

class PlayerOtherInfo : public Screen<PlayerOtherInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("menuCallbackChat", &Self::menuCallbackChat, "miChat")
            .click("AddBtnClick", &Self::AddBtnClick, "AddBtn")
            .click("DelBtnClick", &Self::DelBtnClick, "DelBtn")
            .click("songhuaBtnClick", &Self::songhuaBtnClick, "songhua")
            .click("menuCallbackBlacklist", &Self::menuCallbackBlacklist, "miBlacklist")
            .click("PkBtnClick", &Self::PkBtnClick, "PkBtn")
            .click("LTSkipBtnClick", &Self::LTSkipBtnClick);
    }
    // Only brings the panel up and notes its layer. show or setData has to follow, otherwise the
    // panel has no details of this player. Null if there is no panel to show.
    static PlayerOtherInfo* open(int popLayer);
    void show(const Ranklist_Role_Details&, bool hideButtons, int zoneId);
    void setData(const Ranklist_Role_Details&, int stake);    // as an opponent of the contest

private:
    void loaded() override { setOperatorState(); }
    // The ids 0 to 99999 are robots. The cast turns a negative id into a very large number, so -1
    // doesn't count as one.
    bool isRobot() const { return uint32_t(details_.roleId) <= 99999; }
    // A player counts as blocked while roleTexts holds an entry under his id, whatever the entry
    // says.
    bool isBlocked() const { return role<RoleScreens>().roleTexts.contains(details_.roleId); }
    void selectHeroCallback(int heroId);
    void menuCallbackChat();
    void AddBtnClick();
    void DelBtnClick();
    void songhuaBtnClick();
    void menuCallbackBlacklist();
    void PkBtnClick();
    void LTSkipBtnClick();

    // A copy, because the taps need the details long after the response they came in has been
    // handled.
    Ranklist_Role_Details details_;
    int popLayer_ = 1;
    BIND(NewScrollViewV2, HeroList)
    BIND(Sprite, Icon, IMGVIP)
    BIND(Label, lblRoleName, lblLv, lblJuntuanName, lblZoneName, lblMoney_LT)
    BIND(BitmapLabel, lblPower)
    BIND(Node, NodeTitle, NodeBtn, NodePvpLT, onlyClose, SkipOn, AddBtn, DelBtn, lblBlackList, lblCancelBlackList)
};
SCREEN(PlayerOtherInfo)

PlayerOtherInfo* PlayerOtherInfo::open(int popLayer) {
    auto* s = mainScene().pop<PlayerOtherInfo>(popLayer);
    if (!s) return nullptr;
    s->popLayer_ = popLayer;
    s->setVisible(true);
    return s;
}

void GameMainScene::enterPlayerOtherInfoUI(const Ranklist_Role_Details& details, bool hideButtons, int zone) {
    if (auto* s = PlayerOtherInfo::open(1)) s->show(details, hideButtons, zone);
}

void GameMainScene::enterPlayerOtherInfoUI(const Ranklist_Role_Details& details, int stake) {
    if (auto* s = PlayerOtherInfo::open(1)) s->setData(details, stake);
}

void calls::askForCrossPlayer(int zoneId, int roleId, int popLayer) {
    const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST ask{.zoneId = zoneId, .roleId = roleId};
    // The layer is noted only if the request went out, so that no entry waits for an answer that
    // can't come. A second request for the same player replaces the layer of the first.
    if (mainScene().request(ask, {.wait = true, .id = MessageId::CrossPlayer}))
        role<RolePlayerInquiries>().popLayers[roleId] = popLayer;
}

// ---- The panel

void PlayerOtherInfo::show(const Ranklist_Role_Details& details, bool hideButtons, int zoneId) {
    details_ = details;
    lblRoleName->setString(details.name);
    lblLv->setString("%d", details.level);
    lblPower->setString("%d", details.power);
    lblJuntuanName->setString(details.guildName.empty() ? textOf("PANGHANGBANG_ZANWU") : details.guildName);
    showHeadById(*Icon, details.headId, details.headFrameId);
    showTitleById(*NodeTitle, details.titleId);
    // The result of loading decides the visibility: a VIP level without a picture shows no badge.
    IMGVIP->setVisible(IMGVIP->initWithFile(format("UI/Icon/VIPtitle/VIP_lbl%d.png", details.vipLevel)));
    // A zone of 0 or below means that none shall be named, as for players reached through
    // showPlayer. The label is also hidden if the table doesn't know the zone.
    const ZoneNameTableData* zone = zoneId > 0 ? ZoneNameTableData::getById(zoneId) : nullptr;
    lblZoneName->setVisible(zone);
    if (zone) lblZoneName->setString(textOf("ZONE_SHILIAN_CANFIGHT1", zone->name));
    fillHeroCards(*HeroList, details, HERO_UP_CCB_TYPE::OtherPlayer, {this, &Self::selectHeroCallback});

    const bool isFriend = role<RoleFriends>().isFriend(details.roleId);
    AddBtn->setVisible(!isFriend);
    DelBtn->setVisible(isFriend);
    lblBlackList->setVisible(!isBlocked());
    lblCancelBlackList->setVisible(isBlocked());
    const bool isHimself = details.roleId == Role::self()->roleId;
    // Robots and the player himself get no buttons, even if the caller would allow them. onlyClose
    // takes their place, so one of the two is visible.
    NodeBtn->setVisible(!isRobot() && !isHimself && !hideButtons);
    onlyClose->setVisible(!NodeBtn->isVisible());
    // The panel may have served as the contest view before, so what setData turns on has to be
    // turned off here.
    NodePvpLT->setVisible(false);
}

void PlayerOtherInfo::setData(const Ranklist_Role_Details& details, int stake) {
    // This must come first: it hides NodePvpLT and, having been told to hide the buttons, shows
    // onlyClose. The lines after it reverse both for the contest.
    show(details, true, 0);
    onlyClose->setVisible(false);
    NodePvpLT->setVisible(true);
    lblMoney_LT->setString("%d", stake);
    SkipOn->setVisible(Role::self()->getRoleRecordData(skipRecord) > 0);
}

// ---- Taps

void PlayerOtherInfo::selectHeroCallback(int heroId) {
    // Robots have no hero page to open. For others it goes one layer above the panel, which stays
    // underneath.
    if (!isRobot()) showOtherHero(details_, heroId, popLayer_ + 1);
}

void PlayerOtherInfo::menuCallbackChat() {
    // details_ is still read after dismiss, here and in the taps that follow, so the panel has to
    // outlive that call.
    dismiss();
    mainScene().openPrivateChat(details_.roleId, details_.name);
}

void PlayerOtherInfo::AddBtnClick() {
    dismiss();
    mainScene().NCAddFriend(details_.roleId);
}

void PlayerOtherInfo::DelBtnClick() {
    dismiss();
    mainScene().NCDelFriend(details_.roleId);
}

void PlayerOtherInfo::songhuaBtnClick() {
    dismiss();
    mainScene().selectRoleFlower(details_.roleId);
}

void PlayerOtherInfo::menuCallbackBlacklist() {
    dismiss();
    // The last value is the wanted state: true puts the player on the list, false takes him off.
    // It is worked out from the present state, so one method serves both labels.
    mainScene().request(STRUCT_NCS_ROLE_ADD_TO_BLACKLIST_REQUEST{details_.roleId, details_.name, !isBlocked()}, {.wait = true});
}

void PlayerOtherInfo::PkBtnClick() { calls::fightInContest(details_.roleId); }

// Either a level or a VIP level allows it.
static bool maySkipFights() {
    const std::string setting = CMakeConfigInt::GetValueToString("leitai_skip");
    // A setting of "30,5" gives level 30 and VIP 5. Without a comma the whole text is the level
    // and the VIP part is empty. Both std::min calls keep the positions within the text, since
    // substr throws if it starts beyond the end.
    const size_t comma = std::min(setting.find(','), setting.size());
    const int level = csv::toInt(setting.substr(0, comma)), vip = csv::toInt(setting.substr(std::min(comma + 1, setting.size())));
    if (Role::self()->GetRoleValue(RV_LEVEL) >= level || Role::self()->GetRoleValue(RV_VIP) >= vip) return true;
    // Both thresholds are named, since reaching either would do.
    toast("FIGHT_SKIP_BATTLE", level, vip);
    return false;
}

void PlayerOtherInfo::LTSkipBtnClick() {
    const bool skip = Role::self()->getRoleRecordData(skipRecord) < 0;
    // Only switching on has a condition; switching off is allowed at any level.
    if (skip && !maySkipFights()) return;
    const int value = skip ? 1 : -1;
    request(STRUCT_NCS_ROLE_ROLE_RECORD_DATA{skipRecord, value});
    // The local record changes along with the request, without waiting for an answer, so the next
    // opening of the panel can already go by the new value.
    role<RoleScreens>().roleRecords[skipRecord] = value;
    SkipOn->setVisible(skip);
}

// ---- Details that somebody has asked for

static void showPlayer(const STRUCT_NCS_ROLE_ROLE_DETAILS_RESPONSE& r) {
    // A failed request shows nothing. The zone 0 leaves the zone label hidden, and the buttons are
    // allowed, subject to the checks in show.
    if (r.success) mainScene().enterPlayerOtherInfoUI(r.details, false, 0);
}

static void showCrossPlayer(const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_RESPONSE& r,
                            const STRUCT_NCS_ROLE_PVPCS_RANKLIST_ROLE_DETAILS_REQUEST& asked) {
    // Reads the entry and removes it in one step, before success is checked, so a failed request
    // leaves nothing behind.
    const auto inquiry = role<RolePlayerInquiries>().popLayers.extract(asked.roleId);
    if (!r.success) return toast("OPERATION_FAILED");
    // Only a noted layer of 2 is honoured; another value or a missing entry opens the panel in
    // layer 1. The buttons are hidden for players asked for in this way.
    if (auto* s = PlayerOtherInfo::open(inquiry && inquiry.mapped() == 2 ? 2 : 1)) s->show(r.details, true, r.zoneId);
}

// The id is the one askForCrossPlayer gives its request, which ties the answer to its handler.
static const SceneRows shown{showPlayer, {showCrossPlayer, MessageId::CrossPlayer}};
