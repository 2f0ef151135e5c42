// Worship: the dialog in which the player worships a member, and the one in which he collects what others left for him.
#include "Classes/GameMain/Guild/Hall/AssociationMember.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "Classes/public/names/Module.h"
#include "protocol/login.h"

// Offers worship for silver or for ingots. It remembers only whom it is about; the price is looked
// up again at each tap, by the player's level at that moment.
class AssociationMemberPray : public Screen<AssociationMemberPray, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("silverprayBtn", &Self::withSilver).click("goldprayBtn", &Self::withIngots);
        s.click("closeC", &Self::dismiss, "close");
    }
    void show(const CSFamilyerData&);

private:
    void withSilver();
    void withIngots();

    int roleId_ = 0;
    BIND(Label, costSliver, costGold, silver, gold)
};
SCREEN(AssociationMemberPray)

class AssociationPray : public Screen<AssociationPray, PopLayerInterface> {
public:
    // An open dialog draws itself again when the day changes, since beginDay() sets the count of
    // worships back to 0.
    static void describe(Spec& s) {
        s.click("getBtn", &Self::getBtn)
            .click("gotoBtn", &Self::gotoBtn)
            .click("closeBtnClick", &Self::dismiss, "closeBtn")
            .hear(dayChanged, &Self::show);
    }
    void show();

private:
    void getBtn() { mainScene().NCGetFans(); }
    void gotoBtn();

    BIND(Label, number, silvernumber, time)
};
SCREEN(AssociationPray)

void GameMainScene::enterAssociationMemberPray(const CSFamilyerData& member) {
    if (auto* s = showLocked<AssociationMemberPray>(1, 58)) s->show(member);
}

void GameMainScene::enterAssociationPray() {
    if (auto* s = showLocked<AssociationPray>(1, 57)) s->show();
}

// ---- How they draw themselves

static const FansTableData* worshipPrice() { return FansTableData::getById(Role::self()->GetRoleValue(RV_LEVEL)); }

void AssociationMemberPray::show(const CSFamilyerData& member) {
    // Stored before the price is looked up, so the id is right even when the level has no row.
    // Both buttons then send nothing, as they check the price themselves.
    roleId_ = member.roleId;
    const FansTableData* price = worshipPrice();
    if (!price) return;
    costSliver->setString("%d", price->silver);
    costGold->setString("%d", price->gold);
    silver->setString("+%d", guilds::worshipCoins(true));
    gold->setString("+%d", guilds::worshipCoins(false));
}

void AssociationPray::show() {
    const RoleGuild& own = role<RoleGuild>();
    number->setString("%d", own.timesWorshipped);
    silvernumber->setString("%d", own.worshipSilver);
    // Shows what is left: with 5 allowed and 2 done it reads 3/5. Without a row for the VIP level
    // the old text stays.
    if (const VipTableData* vip = ownVip())
        time->setString("%d/%d", int64_t(vip->guildPrayers) - own.worshipsDone, vip->guildPrayers);
}

// ---- What each tap does

void AssociationMemberPray::withSilver() {
    const FansTableData* price = worshipPrice();
    if (!serverAllows(Module::GuildWorship) || !price) return;
    // No text key is passed here, because a lack of silver opens a dialog of its own; withIngots()
    // passes one instead.
    if (holds(RV_SILVER, price->silver, nullptr)) mainScene().NCFansRole(roleId_, true);
    else mainScene().enterCommGoldTip();
}

void AssociationMemberPray::withIngots() {
    const FansTableData* price = worshipPrice();
    // The VIP level is checked before the price, so a player below it is told so even when his
    // level has no price.
    if (!serverAllows(Module::GuildWorship) || !vipFrom(guilds::vipForIngotWorship, "FAMILY_OPEN_BY_VIP_LEVEL")) return;
    if (price && holds(RV_YUANBAO, price->gold, "FAMILY_JINBI_BUZU")) mainScene().NCFansRole(roleId_, false);
}

void AssociationPray::gotoBtn() {
    dismiss();
    showHallMembers();
}

// ---- What each reply does

static void worshipped(const STRUCT_NS_FAMILY_FANS& r) {
    int& done = role<RoleGuild>().worshipsDone;
    // Counts successes only, and stops at INT_MAX because one more would overflow a signed int,
    // which is undefined.
    if (r.result == 0 && done < INT_MAX) ++done;
}

static void giftsCame(const STRUCT_NS_FAMILY_ASK_FANS_DATA& r) {
    RoleGuild& own = role<RoleGuild>();
    // The server's figures replace those counted here, including what worshipped() has added.
    own.worshipsDone = r.prayers;
    own.timesWorshipped = r.received;
    own.worshipSilver = r.gifts;
}

static void collected(const STRUCT_NS_FAMILI_GET_FANS& r) {
    // Only the news is cleared. The silver stays in the role, because showCollected() still names
    // the amount in its message.
    if (r.result == 0) role<RoleGuild>().news[GuildNews::Worship] = false;
}

static void beginDay(const STRUCT_NS_ROLE_SERVER_ZERO&) { role<RoleGuild>().worshipsDone = 0; }
// These rows change the role; the rows in shown at the end draw from it. The dialog that
// showGifts() opens reads its figures there, so they must be stored by then.
static const ModelRows stored{worshipped, giftsCame, collected, beginDay};

static void showWorshipped(const STRUCT_NS_FAMILY_FANS& r, const STRUCT_NC_FAMILY_FANS& asked) {
    constexpr int vipTooLow = -10;
    // Handled apart from the list below because its text needs the VIP level as a number.
    if (r.result == vipTooLow) return toast("FAMILY_OPEN_BY_VIP_LEVEL", guilds::vipForIngotWorship);
    // A row with two numbers covers a range, so -4 and -3 share a text. A code without a row, such
    // as -7, falls to the last one.
    if (!passed(r.result, {{-2, -1, "FAMILY_JOB_ERR"},
                           {-4, -3, "FAMILY_NOT_FAMILYER"},
                           {-5, "FAMILY_HAD_NO_TIMES"},
                           {-6, "FAMILY_LEVEL_ERR"},
                           {-8, "FAMILY_YINBI_BUZU"},
                           {-9, "FAMILY_JINBI_BUZU"},
                           otherwise("FAMILY_DATA_ERR")}))
        return;
    closeIfShown<AssociationMemberPray>();
    // Whether it was silver or ingots is read from the request that this reply answers.
    toast(asked.silver ? "FAMILY_OPERATOR_SUCCEED_PUTONGMOBAI" : "FAMILY_OPERATOR_SUCCEED_HAOHUAMOBAI");
}

static void showGifts(const STRUCT_NS_FAMILY_ASK_FANS_DATA&) {
    // The figures may arrive while another screen is shown; they are stored all the same, but the
    // dialog opens only over the hall.
    if (isHallShown()) mainScene().enterAssociationPray();
}

static void showCollected(const STRUCT_NS_FAMILI_GET_FANS& r) {
    if (!passed(r.result, {{-2, -1, "FAMILY_JOB_ERR"}, {-3, "FAMILY_HAD_NO_GIFTS"}, otherwise("FAMILY_DATA_ERR")})) return;
    closeIfShown<AssociationPray>();
    toast("FAMILY_TAKE_FANS", role<RoleGuild>().worshipSilver);
}
static const SceneRows shown{showWorshipped, showGifts, showCollected};
