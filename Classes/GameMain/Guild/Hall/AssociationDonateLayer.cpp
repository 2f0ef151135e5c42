// The day's donation, and the three boxes that the guild's activity opens.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "protocol/login.h"
#include "stage/Skeleton.h"

// Lets the player make one donation a day out of three kinds and open three boxes once the guild's
// activity has reached their thresholds. A tap checks tables and means on the spot and then sends
// a request. Replies that succeed are written to RoleGuild and ownGuild(), and the page draws
// itself again from these, so they must be stored before refresh runs. A new day resets the daily
// part. Kinds and boxes count from 1 in the tables and from 0 in the lists of the page.
constexpr int kinds = 3, boxes = 3;

class AssociationDonateLayer : public Screen<AssociationDonateLayer> {
public:
    static void describe(Spec& s) {
        s.clickEach("OnDonateBtn%dClick", 1, kinds, &Self::donate)
            .clickEach("OnItem%dBtnClick", 1, boxes, &Self::openBox)
            .click("helpClick", &Self::helpClick)
            .click("ReturnClick", &Self::ReturnClick)
            .reply(&Self::donated)
            .reply(&Self::boxOpened)
            .hear(dayChanged, &Self::refresh)
            .hear(guildChanged, &Self::refresh);
    }
    void refresh();

private:
    void loaded() override;
    void showDonations();
    void showBoxes();
    void donate(int kind);
    void openBox(int box);
    void helpClick() { mainScene().enterAssociationDonateHelp(); }
    void ReturnClick() { mainScene().enterAssociationLayer(); }
    bool donated(const STRUCT_NCS_FAMILY_DONATE_DONATE_RTN&, const STRUCT_NCS_FAMILY_DONATE_DONATE&);
    void showGains() { mainScene().enterGiftBagPrompt(gains_); }
    bool boxOpened(const STRUCT_NCS_FAMILY_DONATE_GET_BOX_RTN&);

    // The activity as showBoxes last drew it. The donation reply brings only the new total, and
    // donated needs this older value to tell what was gained.
    int activityShown_ = 0;
    // Kept as a member because showGains runs later, when the reply is no longer at hand.
    std::vector<RewardItem> gains_;
    Gauge expBar_, activityBar_;
    BIND(GuildFlag, flag)
    BIND(Label, exp, daymaxexp_txt, active_txt)
    BIND(Sprite, cdProgressSprite, cdProgressActive)
    BoundList<Label> expGains{*this, "exp_txt%d", 1, kinds}, coinGains{*this, "cion_txt%d", 1, kinds},
        activityGains{*this, "active_txt%d", 1, kinds}, costs{*this, "res_txt%d", 1, kinds};
    BoundList<MenuItem> donateButtons{*this, "donate_btn%d", 1, kinds};
    BoundList<Node> effectPlaces{*this, "effect_node%d", 1, kinds};
    BoundList<Node> boxNodes{*this, "box%d_node", 1, boxes}, closedBoxes{*this, "item%d_btn", 1, boxes},
        openBoxes{*this, "itemgot_img%d", 1, boxes}, glows{*this, "spine_node%d", 1, boxes};
    BoundList<Label> thresholds{*this, "itemnum_txt%d", 1, boxes};
};
SCREEN(AssociationDonateLayer)

void GameMainScene::enterAssociationDonateLayer() {
    if (auto* s = page<AssociationDonateLayer>()) {
        s->refresh();
        s->setVisible(true);
    }
}

void AssociationDonateLayer::loaded() {
    constexpr int glow = 308;
    expBar_ = gauge(*cdProgressSprite, Grow::Right);
    activityBar_ = gauge(*cdProgressActive, Grow::Right);
    // The glows are made once, as loops that go on by themselves. showBoxes merely shows or hides
    // the nodes that hold them.
    for (const Slot<Node>& place : glows)
        if (auto* spine = SpineMaker::createSpine(glow, SpineMaker::Idle::None)) {
            spine->setAnimation(0, "uitongyongquan", true);
            place->addChild(spine);
        }
}

// ---- How it draws itself

static bool isTaken(int box) { return std::ranges::count(role<RoleGuild>().boxesTaken, box); }

void AssociationDonateLayer::refresh() {
    // Without a row for the guild's level the daily limit is unknown, and the old text stays.
    if (const FamilyTableData* level = flag->show(ownGuild().flagWord, ownGuild().exp))
        daymaxexp_txt->setString("%d/%d", ownGuild().expToday, level->dailyExp);
    showGuildExp(expBar_, *exp);
    showDonations();
    showBoxes();
}

void AssociationDonateLayer::showDonations() {
    for (int i = 0; i < kinds; ++i) {
        const FamilyDonateTableData* row = FamilyDonateTableData::getById(i + 1);
        if (!row) continue;
        expGains[i]->setString("+%d", row->exp);
        coinGains[i]->setString("+%d", row->coins);
        activityGains[i]->setString("+%d", row->activity);
        costs[i]->setString("%d", row->cost);
        // All three buttons depend on the same value, so a donation of one kind locks the others
        // until the next day.
        donateButtons[i]->setEnabled(role<RoleGuild>().donationToday == guilds::noDonation);
    }
}

void AssociationDonateLayer::showBoxes() {
    activityShown_ = ownGuild().activity;
    active_txt->setString("%d", activityShown_);
    for (int i = 0; i < boxes; ++i) {
        const FamilyHuoYueRewardTableData* box = FamilyHuoYueRewardTableData::getById(i + 1);
        boxNodes[i]->setVisible(box);
        if (!box) continue;
        thresholds[i]->setString("%d", box->activity);
        closedBoxes[i]->setVisible(!isTaken(box->id));
        openBoxes[i]->setVisible(isTaken(box->id));
        // A box glows while it can be fetched. With a threshold of 50 and an activity of 60 it
        // glows until it is taken, and at 40 it is merely closed.
        glows[i]->setVisible(!isTaken(box->id) && activityShown_ >= box->activity);
        activityBar_.set(activityShown_, box->activity);    // the last box is its end
    }
}

// ---- What each tap does

void AssociationDonateLayer::donate(int kind) {
    const FamilyDonateTableData* row = FamilyDonateTableData::getById(kind);
    if (!row) return;
    // Currency 0 is paid in silver, every other value in RV_YUANBAO. No request is sent if the
    // player does not hold enough.
    if (row->currency == 0 ? holds(RV_SILVER, row->cost, "FAMILY_YINBI_BUZU")
                           : holds(RV_YUANBAO, row->cost, "FAMILY_MAIL_JINBIBUZU"))
        request(STRUCT_NCS_FAMILY_DONATE_DONATE{kind}, {.wait = true, .once = true});
}

void AssociationDonateLayer::openBox(int box) {
    const FamilyHuoYueRewardTableData* row = FamilyHuoYueRewardTableData::getById(box);
    if (!row) return;
    // A box that is not yet reached shows what it may contain instead of opening. Activity equal
    // to the threshold is enough to open it.
    if (ownGuild().activity < row->activity) mainScene().enterShowDropId(row->dropId);
    else request(STRUCT_NCS_FAMILY_DONATE_GET_BOX{box}, {.wait = true, .once = true});
}

// ---- What each reply does

static void storeDonation(const STRUCT_NCS_FAMILY_DONATE_DONATE_RTN& r) {
    // A failed donation changes nothing, so the buttons stay enabled.
    if (r.result != 0) return;
    role<RoleGuild>().donationToday = r.donationToday;
    ownGuild().exp = r.exp;
    ownGuild().activity = r.activity;
    countOn(ownGuild().expToday, r.guildExp);
}

static void storeBox(const STRUCT_NCS_FAMILY_DONATE_GET_BOX_RTN& r) {
    // isTaken compares with the id of the box's table row, so r.id has to be that id.
    if (r.result == 0) role<RoleGuild>().boxesTaken.push_back(r.id);
}

static void beginDay(const STRUCT_NS_ROLE_SERVER_ZERO&) {
    // Only the daily values go back: the donation, the boxes taken, the activity and the day's
    // experience. The guild's total experience is kept.
    role<RoleGuild>().donationToday = guilds::noDonation;
    role<RoleGuild>().boxesTaken.clear();
    ownGuild().activity = ownGuild().expToday = 0;
}
static const ModelRows stored{storeDonation, storeBox, beginDay};

// Both go on to the main scene, for its red dots.
bool AssociationDonateLayer::donated(const STRUCT_NCS_FAMILY_DONATE_DONATE_RTN& r, const STRUCT_NCS_FAMILY_DONATE_DONATE& asked) {
    constexpr int flash = 906, guildExpItem = 722, activityItem = 723;
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return false;
    // Must come before refresh, which sets activityShown_ to the new total and would leave a gain
    // of 0. With 120 shown and 150 in the reply, the gain is 30.
    gains_ = {{DropKind::Item, guildExpItem, r.guildExp},
              {DropKind::GuildCoins, guildCoinItem, r.guildCoins},
              {DropKind::Item, activityItem, minus(r.activity, activityShown_)}};
    refresh();
    const FamilyDonateTableData* row = FamilyDonateTableData::getById(asked.kind);
    // Less experience than the table promises means that the guild's limit cut it: a row of 100
    // with 40 credited brings the toast.
    if (row && r.guildExp < row->exp) toast("FAMILY_DONATE_EXP_FULL");
    // effectPlaces counts from 0, so the check keeps a kind below 1 from giving a negative index.
    if (asked.kind >= 1)
        if (auto* spine = SpineMaker::createSpine(flash, SpineMaker::Idle::Once)) effectPlaces[asked.kind - 1]->addChild(spine);
    // The window with the gains follows 0.66 seconds later, which leaves the flash on view first.
    later(0.66f, &Self::showGains);
    return false;
}

bool AssociationDonateLayer::boxOpened(const STRUCT_NCS_FAMILY_DONATE_GET_BOX_RTN& r) {
    if (!passed(r.result, {otherwise("OPERATION_FAILED")})) return false;
    // The box turns to its open picture here only because storeBox has already added its id to
    // boxesTaken.
    refresh();
    mainScene().enterGiftBagPrompt(r.rewards);
    return false;
}
