// Declaring war on a city: the bids so far, and a second pop-up for the amount. That one asks other questions of the war, too.
#include "Classes/GameMain/Guild/PvpSiegelord/bids.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"

namespace {

// Two pop-ups work together here. The first draws the bids on a city, checks the guild's funds and
// opens the second, which holds an amount, lets the player step it up or down and sends the bid or
// its withdrawal. The second also serves questions without an amount, told apart by the values
// below. Both listen to pushed bids while open, so what they show follows the server and not only
// the player's taps. The war's clock can close both when the city's level no longer fits the
// phase.
enum Question { Bid, AboutStronghold, Nothing, ChangeCity };

}    // namespace

class Siegelord_Bigmap_Xuanzhan : public Screen<Siegelord_Bigmap_Xuanzhan, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKBtn", &Self::OKBtn, "OK")
            .click("CanselBtn", &Self::CanselBtn, "Cansel")
            .click("OKClick", &Self::leave, "closeBtn")
            .hear(warClockChanged, &Self::closeInTime)
            .hear(warBidsChanged, &Self::bidsCame);
    }
    void show(int city, const std::vector<CFamilyCityFightApplyFamilyInfo>&, int highest);

private:
    void refresh();
    // What the guild still has to add, not its total bid: its own bid counts towards the highest.
    // With a highest bid of 500 and 200 of its own, it needs 300 and one step more. Without bids,
    // highest_ is the city's price and no step is added.
    int required() const { return plus(minus(highest_, bids_.own), bids_.bids.empty() ? 0 : citywar::bidStep); }
    void OKBtn();
    void CanselBtn();
    void leave();
    void closeInTime();
    void bidsCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA&);

    int city_ = 0, highest_ = 0;    // without bids: what the city costs at least
    BidList bids_;
    BIND(NewScrollViewV2, pvpList)
    BIND(Label, HeroAbility, HeroAbility2, lblYuanbao)
    BIND(Node, noBids)
};
SCREEN(Siegelord_Bigmap_Xuanzhan)

class Siegelord_Bigmap_XuanzhanConsume : public Screen<Siegelord_Bigmap_XuanzhanConsume, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("MaxNumBtn", &Self::MaxNumBtn, "MaxNum")
            .click("MinNumBtn", &Self::MinNumBtn, "MinNum")
            .click("OKBtn", &Self::OKBtn)
            .click("CancelBtn", &Self::dismiss)
            .click("GoBackClick", &Self::dismiss)
            .hear(warResourcesChanged, &Self::showFunds)
            .hear(warBidsChanged, &Self::bidsCame);
    }
    void show(int city, bool raises, int value, int minimum, int question);
    void setType(bool first) { first_ = first; }

private:
    void showFunds() { HeroAbility->setString("%d", warStock(citywar::Funds)); }
    void showAmount();
    int leastError() const { return first_ ? citywar::BelowMinimum : citywar::BidTooLow; }
    void MaxNumBtn();
    void MinNumBtn();
    void OKBtn();
    void bidsCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA&);

    int question_ = Bid, city_ = 0;
    bool raises_ = true, first_ = false;                // or withdraws; nobody else has bid yet
    int amount_ = 0, shownAmount_ = 0, minimum_ = 0;    // a rival's bid raises the first alone
    BIND(Label, Num, HeroAbility, HeroAbility2, Siegelord1)
    BIND(Node, Tips4, Tips5, Tips7, name2, Siegelordnode)
};
SCREEN(Siegelord_Bigmap_XuanzhanConsume)

void GameMainScene::enterSiegelordCityXuanZhan(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE& reply, int highest) {
    if (auto* s = showLocked<Siegelord_Bigmap_Xuanzhan>(1, 1093)) s->show(reply.cityId, reply.applicants, highest);
}

// The two overloads belong together: this one opens and fills the pop-up, the one with a single
// bool only adjusts a pop-up already shown.
void GameMainScene::enterSiegelordCityXuanZhanConsume(int cityId, bool isApply, int value, int minimum, int type) {
    if (auto* s = showLocked<Siegelord_Bigmap_XuanzhanConsume>(2, 1043)) s->show(cityId, isApply, value, minimum, type);
}

void GameMainScene::enterSiegelordCityXuanZhanConsume(bool noApplicants) {
    if (auto* s = shownScreen<Siegelord_Bigmap_XuanzhanConsume>()) s->setType(noApplicants);
}

// ---- How they draw themselves

void Siegelord_Bigmap_Xuanzhan::show(int city, const std::vector<CFamilyCityFightApplyFamilyInfo>& bids, int highest) {
    city_ = city;
    bids_ = BidList(bids);
    highest_ = highest;
    refresh();
}

void Siegelord_Bigmap_Xuanzhan::refresh() {
    showBids(*pvpList, bids_);
    noBids->setVisible(bids_.bids.empty());
    lblYuanbao->setString(rankText(bids_.rank));
    HeroAbility->setString("%d", warStock(citywar::Funds));
    HeroAbility2->setString("%d", bids_.own);
}

// For a question about a stronghold, city is an id in the atlas table and not in the table of
// cities. That is why the name is looked up separately, and why bidsCame must look at the question
// before it trusts a matching id.
void Siegelord_Bigmap_XuanzhanConsume::show(int city, bool raises, int value, int minimum, int question) {
    question_ = question;
    city_ = city;
    raises_ = raises;
    // Reset on each opening, so setType has to be called after show; called before, its value
    // would be lost.
    first_ = false;
    amount_ = value;
    minimum_ = minimum;
    const bool bids = question == Bid;
    // The cast gives the list one element type, since Siegelord1 is a Label and the other two are
    // Nodes.
    for (Node* node : {&*name2, &*Siegelordnode, static_cast<Node*>(&*Siegelord1)}) node->setVisible(question == AboutStronghold);
    Tips7->setVisible(question == ChangeCity);
    Tips4->setVisible(bids);
    Tips5->setVisible(bids && raises);
    HeroAbility2->setVisible(bids);
    if (question == AboutStronghold)
        if (const auto* stronghold = CityFightAtlasTableData::getById(city)) Siegelord1->setString(stronghold->name);
    showFunds();
    HeroAbility2->setString("%d", value);
    showAmount();
}

void Siegelord_Bigmap_XuanzhanConsume::showAmount() {
    // Remembers what the player has really read. OKBtn compares it with amount_ to notice a rise
    // that came from a push and not from his tap.
    shownAmount_ = amount_;
    Num->setString("%d", amount_);
}

// ---- What each tap does

void Siegelord_Bigmap_Xuanzhan::OKBtn() {
    const bool first = bids_.bids.empty();
    if (warStock(citywar::Funds) < required()) return toastError(first ? citywar::BelowMinimum : citywar::BidTooLow);
    // The same sum is the proposed value and the minimum, so the player can raise it but never go
    // below it.
    mainScene().enterSiegelordCityXuanZhanConsume(city_, true, required(), required(), Bid);
    // Must follow the line above, which resets the mark that tells a first bid from an overbid.
    // The mark only decides which error the player reads at the minimum.
    mainScene().enterSiegelordCityXuanZhanConsume(first);
}

void Siegelord_Bigmap_Xuanzhan::CanselBtn() {
    // Without a rank the guild has no bid on this city, so there is nothing to withdraw.
    if (!bids_.rank) return toastError(citywar::NotDeclared);
    mainScene().enterSiegelordCityXuanZhanConsume(city_, false, bids_.own, 0, Bid);
}

// Closing goes through the server: the tap asks for the city's details again, and nothing here
// dismisses the pop-up itself.
void Siegelord_Bigmap_Xuanzhan::leave() {
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_REQUEST{city_}, {.wait = true, .id = MessageId::CityWarCity});
}

void Siegelord_Bigmap_XuanzhanConsume::MaxNumBtn() {
    const int funds = warStock(citywar::Funds);
    if (funds < amount_) return toastError(citywar::BidTooLow);
    // Goes up by a single step, and only if the funds cover the whole step. With a step of 100 and
    // funds of 1050, an amount of 1000 stays as it is and the player is told why.
    if (minus(funds, amount_) < citywar::bidStep) toastError(citywar::NoMoreFunds);
    else amount_ += citywar::bidStep;
    showAmount();
}

void Siegelord_Bigmap_XuanzhanConsume::MinNumBtn() {
    if (warStock(citywar::Funds) < amount_) return toastError(citywar::BidTooLow);
    countOn(amount_, -citywar::bidStep);
    // Stops at the minimum instead of refusing the tap. With a step of 100 and a minimum of 300,
    // 350 falls to 250 and is set back to 300, with the error for a first bid or for an overbid.
    if (amount_ < minimum_) {
        amount_ = minimum_;
        toastError(leastError());
    }
    showAmount();
}

void Siegelord_Bigmap_XuanzhanConsume::OKBtn() {
    // A push has raised the amount behind the number on the screen, so sending it would bid more
    // than the player has read. A withdrawal sends no amount and isn't held up.
    if (question_ == Bid && raises_ && amount_ > shownAmount_) return toastError(citywar::BidsHaveRisen);
    // A stronghold's question is only answered by a broadcast, and whoever asked has to listen for
    // it. Nothing matches no branch and just closes the pop-up.
    if (question_ == AboutStronghold) broadcast(warQuestionConfirmed);
    else if (question_ == ChangeCity) mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{city_});
    else if (question_ == Bid && raises_)
        mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_APPLY_CITY_REQUEST{city_, amount_}, {.once = true});
    else if (question_ == Bid) mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_CANCEL_APPLY_CITY_REQUEST{city_}, {.once = true});
    dismiss();
}

// ---- What comes meanwhile

void Siegelord_Bigmap_Xuanzhan::closeInTime() {
    const auto* row = CityFightCityTableData::getById(city_);
    const int level = row ? row->level : 0, phase = war().cityFightPhase;
    // While the great cities are declared on, levels 1 and 2 are shut out; in later phases the
    // great ones are. A city without a row counts as level 0, which is neither 1 nor 2.
    const char* reason = phase == citywar::DeclareGreat && (level == 1 || level == 2)   ? "SIEGELORD_CITY_LEVEL_1_2"
                         : phase > citywar::DeclareGreat && level == citywar::greatCity ? "SIEGELORD_CITY_LEVEL_3"
                                                                                        : nullptr;
    if (!reason) return;
    toast(reason);
    // The pop-up for the amount goes first, or it would stay open over a city that can't be bid on
    // now.
    closeIfShown<Siegelord_Bigmap_XuanzhanConsume>();
    dismiss();
}

void Siegelord_Bigmap_Xuanzhan::bidsCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA& r) {
    if (r.cityId != city_) return;
    const auto* row = CityFightCityTableData::getById(city_);
    // The first applicant is taken as the highest, so the list has to come with the best bid in
    // front. If the last bid has been withdrawn, the city's own price takes its place, or 0
    // without a row.
    show(city_, r.applicants, r.applicants.empty() ? row ? row->minBid : 0 : r.applicants.front().bid);
}

// What he has chosen may be too little now. He reads so, and what is proposed then is a total.
void Siegelord_Bigmap_XuanzhanConsume::bidsCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA& r) {
    if (r.cityId != city_ || question_ != Bid) return;
    // The minimum only rises here: a push with lower bids, or with none, leaves it where it was.
    for (const auto& bid : r.applicants) minimum_ = std::max(minimum_, bid.bid);
    amount_ = plus(minimum_, citywar::bidStep);
}
