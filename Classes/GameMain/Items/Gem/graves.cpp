/*
 * Draws the panel of graves and sends its raids, one at a time or as a series. The role's
 * GraveRaids is the shared state: stored copies a reply into it, and the drawing and the taps read
 * it from there. A series runs by way of the server: raidOn sends one request, raided shows the
 * finds and calls raidOn again after a pause, until mayRaid refuses or refresh sees the last
 * stage. raided reads the isDeeper that stored works out, so the reply must reach the model before
 * the screen.
 */
#include "Classes/GameMain/Items/Gem/graves.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/JewelRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/CountOn.h"
#include "stage/Director.h"

SCREEN(JewelDaobaoItem)
SCREEN(JewelDaobao)
ROLE_STATE(GraveRaids)

using graves::raidsADay, graves::freeRaids;
constexpr ConsumeTipsType jumpIntoGrave{2};
static const ConsumeKinds questions{{.kind = jumpIntoGrave, .group = "JewelQuestions.DaobaoJumpinLabel"}};

void JewelDaobao::describe(Spec& s) {
    s.file("JewelSteal")
        .click("startDaobalHandler", &Self::raid, "startDaobal")
        .click("quickDaobaoHandler", &Self::startSeries, "quickDaobao")
        .reply(&Self::raided)
        .hear(roleValueChanged, &Self::refresh);
}

// ---- How they draw themselves

void JewelDaobao::refresh() {
    const GraveRaids& raids = role<GraveRaids>();
    // Reaching this grave ends a series. raided calls refresh before it looks at series_, so no
    // further raid is planned then.
    if (raids.grave == graves::count) series_ = false;
    // Places count from 0 and the table's ids from 1: grave_[0] shows row 1. A place without a row
    // keeps what it showed.
    for (int i = 0; i < grave_.size(); ++i)
        if (const auto* row = DaobaoTableData::getById(i + 1)) grave_[i]->setData(*row, raids.grave == row->id);
    PlayerJinBi->setString("%d", Role::self()->GetRoleValue(RV_SILVER));
    PlayerYuanBao->setString("%d", Role::self()->GetRoleValue(RV_YUANBAO));
    TotalStealTimes->setString("%d/%d", leftOf(raidsADay, raids.raids), raidsADay);
    FreeStealTimes->setString("%d/%d", std::min<int>(raids.raids, freeRaids), freeRaids);
}

void JewelDaobaoItem::setData(const DaobaoTableData& row, bool highlighted) {
    constexpr int fading = 8089;
    grave_ = row.id;
    price_ = row.ingotCost;
    jumpIn->setVisible(row.canJump && !highlighted);
    name->setString(row.name);
    jinbiNum->setString("%d", row.coinCost);
    yuanbaoNum->setString("%d", row.ingotCost);
    ingots->setVisible(row.canJump);
    normalSprite->initWithFile(row.picture);
    highLightSprite->initWithFile(row.selectedPicture);
    // refresh runs at each change of a role value, so the fades start only when the highlight
    // really changes. The first state, false, fits loaded(), which hides the highlighted picture.
    if (std::exchange(highlighted_, highlighted) == highlighted) return;
    for (const auto& [sprite, on] : {std::pair{&*highLightSprite, highlighted}, {&*normalSprite, !highlighted}}) {
        // A fade that still runs is stopped by its tag, or it would pull the opacity against the
        // new one.
        sprite->stopActionByTag(fading);
        sprite->runAction(FadeTo::create(0.3f, on ? 255 : 0)->setTag(fading));
    }
}

// ---- What each tap does

bool JewelDaobao::mayRaid() const {
    const GraveRaids& raids = role<GraveRaids>();
    const auto* row = DaobaoTableData::getById(raids.grave);
    // While free raids are left the silver isn't compared with the price. Both conditions are
    // worked out before the notices, so he may get two at once.
    const bool hasRaids = raids.raids < raidsADay, isFree = raids.raids < freeRaids;
    const bool hasSilver = row && (isFree || Role::self()->GetRoleValue(RV_SILVER) >= row->coinCost);
    if (!hasRaids) toast("ACTIVITY_DA_LEFT_NULL");
    if (!hasSilver) toast("FAMILY_YINBI_BUZU");
    return hasRaids && hasSilver;
}

void JewelDaobao::raid() {
    if (mayRaid()) request(STRUCT_NC_ROLE_DAOBAO{role<GraveRaids>().grave}, {.once = true});
}

void JewelDaobao::startSeries() {
    series_ = true;
    raidOn();
}

void JewelDaobao::raidOn() {
    // Between planning this call and its coming, refresh may have ended the series.
    if (!series_) return;
    series_ = mayRaid();
    if (series_) request(STRUCT_NC_ROLE_DAOBAO{role<GraveRaids>().grave}, {.once = true});
}

// The day's limit is checked before the question of payment, so he isn't asked to pay for a jump
// that the limit forbids.
void JewelDaobaoItem::askToJump() {
    if (role<GraveRaids>().raids >= raidsADay) toast("ACTIVITY_DA_LEFT_NULL");
    else pay({.kind = jumpIntoGrave, .amount = price_}, {this, &Self::jump});
}

void JewelDaobaoItem::jump() { request(STRUCT_NC_ROLE_DAOBAO{uint8_t(grave_), true}, {.once = true}); }

// ---- What the server says

static std::string findsText(const std::vector<RewardItem>& finds) {
    std::string text;
    for (const RewardItem& find : finds) {
        const std::string one = generateStrFromRewardItem(find);
        // The comma depends on the text so far, so finds without words leave no gap: "A", "" and
        // "B" give "A, B".
        if (!one.empty()) text += (text.empty() ? "" : ", ") + one;
    }
    return text;
}

static void stored(const STRUCT_NS_ROLE_DAOBAO& r) {
    GraveRaids& raids = role<GraveRaids>();
    // Compared before the next line overwrites the old grave. From 2 to 3 is deeper; from 3 to 1
    // isn't, nor is the step from 0 to 1, as there was no grave before. Only the base part is then
    // assigned, which leaves isDeeper alone.
    raids.isDeeper = raids.grave > 0 && r.state.grave > raids.grave;
    static_cast<RoleDaobao&>(raids) = r.state;
}
static const ModelRows rows{stored};

void JewelDaobao::raided(const STRUCT_NS_ROLE_DAOBAO& r) {
    constexpr float pause = 0.3f;    // of a series
    constexpr NoticeStyle shortly{.fade = 0.1f, .stay = 0.1f};
    const auto* deeper = role<GraveRaids>().isDeeper ? DaobaoTableData::getById(r.state.grave) : nullptr;
    std::string text = findsText(r.rewards);
    if (deeper) text = text.empty() ? deeper->name : deeper->name + ": " + text;
    const Size window = stage::director().getWinSize();
    StringManager::PopString(text, stage::director().running(), {window.width / 2, window.height / 2},
                             series_ ? shortly : NoticeStyle());
    refresh();
    if (series_) later(pause, &JewelDaobao::raidOn);
}
