// One city of the map: who holds it and who wants it, and what the player can do about it in each phase of the war.
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/PvpSiegelord/bids.h"
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "base/CountOn.h"
#include "protocol/citywarcamp.h"
#include "protocol/citywarmap.h"

using CityDetails = STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_CITY_DETAILS_RESPONSE;

// ---- Rows

SCREEN(Siegelord_Bigmap_CityInfoCCB2)

// One of the first guilds in the war's ranking.
SCREEN(Siegelord_Bigmap_CityInfoCCB1)

// ---- The city

class Siegelord_Bigmap_CityInfo : public Screen<Siegelord_Bigmap_CityInfo, PopLayerInterface> {
public:
    // The check, Enter, ZhenrongChange and ChengfangSet buttons all run enterCity and send the
    // same request. Which of them can be seen is decided by showState.
    static void describe(Spec& s) {
        s.click("OKClick", &Self::dismiss, "closeBtn")
            .click("jinxingxuanzhanBtn", &Self::jinxingxuanzhanBtn, "jinxingxuanzhan")
            .click("qinbianjingBtn", &Self::qinbianjingBtn, "qinbianjing")
            .click("BaomingFightBtn", &Self::BaomingFightBtn, "BaomingFight")
            .click("ChangeBtn", &Self::ChangeBtn, "Change")
            .click("checkBtn", &Self::enterCity, "check")
            .click("EnterBtn", &Self::enterCity, "Enter")
            .click("ZhenrongChangeBtn", &Self::enterCity, "ZhenrongChange")
            .click("ChengfangSetBtn", &Self::enterCity, "ChengfangSet")
            .reply(&Self::signedUp)
            .reply(&Self::governorChanged)
            .reply(&Self::generalsCame)
            .hear(warClockChanged, &Self::showState)
            .hear(warBidsChanged, &Self::bidsCame)
            .hear(warGovernorChanged, &Self::governorCame)
            .hear(governorChallenged, &Self::challenged);
    }
    void show(const CityDetails&);

private:
    void showState();
    void showStatus();
    void showHolder(const CityFightCityTableData&);
    void showGovernor();
    void showOwnBid();
    void showBids();

    void jinxingxuanzhanBtn();
    void qinbianjingBtn();
    // Run by the timer that qinbianjingBtn starts.
    void allowChallenge() { resting_ = false; }
    void BaomingFightBtn();
    void ChangeBtn();
    void enterCity();

    void signedUp(const STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE&);
    void governorChanged(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_RESPONSE&);
    void generalsCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE&);
    void bidsCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA&);
    void governorCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO&);
    void challenged();

    // Looked up anew each time and null when the table lacks the city, so callers test it before
    // use.
    const CityFightCityTableData* row() const { return CityFightCityTableData::getById(city_.cityId); }

    // The last known state of the city. show replaces it whole; later replies and pushes change
    // single fields of it and then redraw the part concerned.
    CityDetails city_;
    // Derived from city_.applicants, so it has to be rebuilt whenever those change, as show and
    // bidsCame do.
    BidList bids_;
    bool resting_ = false;    // he has just challenged the governor
    BIND(Label, name, zhuangtai, zhushou, fuwuqi, zhanlingjuntuan, zhanli, WoodNum, IronNum, StoneNum, FodderNum, lblYuanbao2,
         lblYuanbao, HeroAbility)
    BIND(Sprite, spCityIcon, spPlayerIcon)
    BIND(NewScrollViewV2, pvpList)
    BIND(Node, changenode, nojuntuanxuanzhan, Tips, ysl, MyJuntuan, NoMyJuntuan, shengyucishu, xuanzhanxiangqingTxt,
         jinxingxuanzhanTxt, XuanzhanWin, NoFight, Start, FightIng, Win, Failed, check)
    BoundList<Node> groups_{*this, "Button%d", 1, 7};
};
SCREEN(Siegelord_Bigmap_CityInfo)

void GameMainScene::enterSiegelordCityInfo(const CityDetails& reply) {
    if (auto* s = showLocked<Siegelord_Bigmap_CityInfo>(1, 1092)) s->show(reply);
}

// ---- How it draws itself

void Siegelord_Bigmap_CityInfo::show(const CityDetails& reply) {
    city_ = reply;
    bids_ = BidList(reply.applicants);
    war().siegeCityId = reply.cityId;
    // Shared with other screens through the role. The declaration and governor buttons check this
    // value, while showState reads the post from city_.
    role<RoleGuild>().guildJob = reply.post;
    // Comes before the row check because it copes with a missing row: such a city still gets its
    // buttons, but no name, holder or bids.
    showState();
    const CityFightCityTableData* city = row();
    if (!city) return;
    name->setString(titleOf(*city));
    showStatus();
    if (!city->picture.empty()) spCityIcon->initWithFile(city->picture);
    showHolder(*city);
    zhanli->setString("%d", city->guildLevel);
    // Only the first entry counts. An empty list gives a default bonus, since front must not be
    // called on it.
    const CityToResBuff bonus = city->resources.empty() ? CityToResBuff() : city->resources.front();
    WoodNum->setString("+%d%%", bonus.wood);
    IronNum->setString("+%d%%", bonus.iron);
    StoneNum->setString("+%d%%", bonus.stone);
    FodderNum->setString("+%d%%", bonus.fodder);
    lblYuanbao2->setString("%d", leftOf(citywar::challengesADay, reply.challengesUsed));
    showBids();
}

void Siegelord_Bigmap_CityInfo::showStatus() {
    // Indexed directly by ownerState, so the first three entries must stay in the order of the
    // owner states in citywar. The fourth is for the guild's target.
    static constexpr struct {
        const char* text;
        Color color;
    } looks[] = {{"SIEGELORD_CITY_TYPE_1", {0, 186, 255}},
                 {"SIEGELORD_CITY_TYPE_2", {132, 230, 53}},
                 {"SIEGELORD_CITY_TYPE_3", {255, 87, 87}},
                 {"SIEGELORD_CITY_TYPE_4", {255, 127, 0}}};
    constexpr size_t target = 3;
    // Once the war is Over, the target shows its plain owner state again.
    const bool isTarget = war().cityFightDeclaredCityId == city_.cityId && war().cityFightPhase != citywar::Over;
    const size_t look = isTarget ? target : size_t(city_.ownerState);
    // A negative ownerState turns into a huge size_t, so this one test rejects values off either
    // end.
    if (look >= std::size(looks)) return;
    zhuangtai->setString(textOf(looks[look].text));
    zhuangtai->setColor(looks[look].color);
    // Compares the look, not the owner state, so the node stays hidden while the city is shown as
    // the target.
    changenode->setVisible(look == citywar::OwnGuild);
}

// A city held by a guild shows that guild and its governor. Otherwise the garrison named by the
// table's owner id stands in for both. If that id has no row either, the labels are left as they
// are.
void Siegelord_Bigmap_CityInfo::showHolder(const CityFightCityTableData& city) {
    if (city_.hasOwner) {
        fuwuqi->setString(city_.serverName);
        zhanlingjuntuan->setString(city_.guildName);
        showGovernor();
    } else if (const auto* garrison = CityFightNpcPlayerTableData::getById(city.owner)) {
        zhushou->setString(garrison->name);
        fuwuqi->setString(textOf("SIEGELORD_CITY_JUNTUAN_SYSTEM"));
        zhanlingjuntuan->setString(garrison->guild);
        spPlayerIcon->setVisible(true);
        showHeadById(*spPlayerIcon, garrison->head, 0);
    }
}

void Siegelord_Bigmap_CityInfo::showGovernor() {
    // A role id of 0 means the post is vacant: a fixed text replaces the name and the portrait is
    // hidden.
    const bool hasGovernor = city_.governor.roleId;
    zhushou->setString(hasGovernor ? city_.governor.name : textOf("SIEGELORD_CITY_ZHUSHOU_NO"));
    spPlayerIcon->setVisible(hasGovernor);
    showHeadById(*spPlayerIcon, city_.governor.headId, city_.governor.headFrameId);
}

// One group of buttons or one text tells what there is to do, or how things stand. Beside it is the governor's challenge.
void Siegelord_Bigmap_CityInfo::showState() {
    // The values index groups_, which is bound to Button1 to Button7, so Challenge is Button1 and
    // Defences is Button7. Reordering either side alone would show the wrong buttons.
    enum Group { Challenge, Declaration, Governor, Battlefield, Places, SigningUp, Defences };
    using namespace citywar;
    // Everything is hidden first, because this runs again on each change of the war clock, on new
    // bids and after signing up. Without it, the choice of an earlier phase would stay beside the
    // new one.
    for (const auto& group : groups_) group->setVisible(false);
    for (Node* text : {&*XuanzhanWin, &*NoFight, &*Start, &*FightIng, &*Win, &*Failed}) text->setVisible(false);

    const int phase = war().cityFightPhase;
    const bool own = city_.ownerState == OwnGuild, officer = guilds::isOfficer(city_.post);
    // An attacker with guild id 0 means nobody attacks. The player's guild fights here either as
    // the winner of the declaration or as the holder under attack.
    const bool attacked = city_.attacker.guildId, fights = city_.declarationWon || (own && attacked);
    // A challenge needs somebody to face, either a governor or the garrison of a city without an
    // owner. A guild's city with a vacant post offers none, nor does the player's own city or any
    // city during battle.
    const bool challengeable =
        phase != NoWar && !isBattle(phase) && phase <= Over && !own && (city_.governor.roleId || !city_.hasOwner);
    groups_[Challenge]->setVisible(challengeable);
    shengyucishu->setVisible(challengeable);

    const CityFightCityTableData* city = row();
    // In DeclareGreat only cities of level greatCity and above are open. A city without a table
    // row counts as closed there.
    const bool open = phase == Declare || (phase == DeclareGreat && city && city->level >= greatCity);
    // Shown up to Declared; after that only for an attacked city, until it has a result or the war
    // is Over.
    Tips->setVisible(phase <= Declared || (attacked && phase != Over && !city_.fightResult));
    // The first test matters when both ids are 0: comparing them alone would make an unfilled
    // screen the target.
    const bool isTarget = city_.cityId && war().cityFightDeclaredCityId == city_.cityId;
    xuanzhanxiangqingTxt->setVisible(isTarget);
    jinxingxuanzhanTxt->setVisible(!isTarget);

    // Picks the one group or text to show, or null for none. The phases are compared as ordered
    // numbers and each test relies on those above it having returned, so the order of the lines is
    // part of the logic.
    const auto choose = [&]() -> Node* {
        const auto group = [&](Group g) { return groups_[g].get(); };
        if (open) return group(own ? Governor : Declaration);
        if (phase == NoWar || phase > Over) return nullptr;
        // Stands before the Build test, so a guild that won the declaration sees that instead of
        // nothing.
        if (phase < citywar::SignUp && city_.declarationWon) return XuanzhanWin.get();
        if (phase < Build) return own ? group(Governor) : nullptr;
        // In an attacked city only officers of the holding guild get the defences. A city nobody
        // attacks goes on to the tests below.
        if (phase == Build && attacked) return own && officer ? group(Defences) : nullptr;
        // signedUp sets city_.signedUp and calls showState, which swaps SigningUp for Battlefield
        // here.
        if (phase == citywar::SignUp && fights) return group(city_.signedUp ? Battlefield : SigningUp);
        if (phase < LineUp) return own ? NoFight.get() : nullptr;
        // In an attacked city an officer of either fighting guild gets Places, while a plain
        // member or an outsider gets the Start text.
        if (phase == LineUp) return !attacked ? nullptr : officer && fights ? group(Places) : Start.get();
        if (!attacked) return NoFight.get();
        // After the war, outsiders see nothing, even if the fight has a result.
        if (phase == Over && !own && !city_.declarationWon) return nullptr;
        // 0 means no result yet, 1 shows Win and any other value shows Failed.
        if (city_.fightResult) return (city_.fightResult == 1 ? Win : Failed).get();
        return phase != Over && city_.signedUp ? group(Battlefield) : FightIng.get();
    };
    if (Node* chosen = choose()) chosen->setVisible(true);

    // Members of both guilds can look on, unless they fight elsewhere.
    const int signedUp = war().cityFightSignedCityId;
    // Decided apart from choose, so this button can stand beside whatever was chosen. A signed
    // city of 0 means the player has signed up nowhere.
    check->setVisible(fights && isBattle(phase) && (!signedUp || signedUp == city_.cityId));
}

void Siegelord_Bigmap_CityInfo::showBids() {
    ::showBids(*pvpList, bids_);
    // The empty notice depends on all bids, the nodes below only on whether the player's own guild
    // has a rank.
    nojuntuanxuanzhan->setVisible(bids_.bids.empty());
    // The labels are cast because a braced list needs one common pointer type to be deduced.
    for (Node* node : {&*ysl, &*MyJuntuan, static_cast<Node*>(&*lblYuanbao), static_cast<Node*>(&*HeroAbility)})
        node->setVisible(bids_.rank);
    NoMyJuntuan->setVisible(!bids_.rank);
    lblYuanbao->setString("%d", bids_.rank);
    HeroAbility->setString("%d", bids_.own);
}

// ---- Bids

BidList::BidList(const std::vector<CFamilyCityFightApplyFamilyInfo>& all) : bids(all) {
    // Searches the member copy, so the iterator can be measured against bids.begin(). The rank is
    // the place in the list as received, counted from 1: a guild at index 2 is third. Nothing is
    // sorted here, so the list must arrive in ranking order. If the guild has no bid, rank and own
    // keep their initial values.
    const auto his = std::ranges::find(bids, role<RoleGuild>().guild.common.guildId, &CFamilyCityFightApplyFamilyInfo::guildId);
    if (his == bids.end()) return;
    rank = int(his - bids.begin()) + 1;
    own = his->bid;
}

void showBids(NewScrollViewV2& list, const BidList& all) {
    // Cleared first, since each push of bids fills the same list again.
    list.clearItem();
    for (int rank = 1; const auto& bid : all.bids) addCell<Siegelord_Bigmap_CityInfoCCB2>(list).show(rank++, bid);
    list.align({});
}

void BidRow::fill(int rank, const std::string& guild, int value) {
    Name->setString(guild);
    rankLabel->setString("%d", rank);
    rewardItemNum->setString("%d", value);
}

void BidRow::show(int rank, const CFamilyCityFightApplyFamilyInfo& bid) {
    fill(rank, guildOn(bid.serverName, bid.guildName), bid.bid);
}

void Siegelord_Bigmap_CityInfoCCB2::setData(int rank, const CityFightFamilyRank& guild) {
    // Only ranking rows turn this on; show, which fills a row from a bid, does not touch it.
    jinfen->setVisible(true);
    fill(rank, guildOn(guild.serverName, guild.guildName), guild.activity);
}

void Siegelord_Bigmap_CityInfoCCB1::setData(int place, const CityFightFamilyRank& guild) {
    medals_.show(place);
    jinfen->setVisible(true);
    ATKNum->setString("%d", guild.activity);
    flag->show(guild.flagWord, guild.guildExp);
    name->setString(guildOn(guild.serverName, guild.guildName));
}

// ---- What each tap does

void Siegelord_Bigmap_CityInfo::jinxingxuanzhanBtn() {
    // The checks run from rank to money and the first that fails gives the message. Only when all
    // pass does the bidding window open.
    const CityFightCityTableData* city = row();
    const int target = war().cityFightDeclaredCityId, funds = warStock(citywar::Funds);
    if (!city) return;
    if (!guilds::isOfficer(role<RoleGuild>().guildJob)) return toastError(citywar::NoOfficer);
    // A target equal to this city passes, so the guild can come back to bid again where it has
    // already declared.
    if (target && target != city_.cityId) return toastError(citywar::DeclaredElsewhere);
    if (RoleAssist::getFamilyLevelByExp(role<RoleGuild>().guild.common.exp) < city->guildLevel)
        return toastError(citywar::GuildTooLow);
    // The first bid must reach minBid; a later one must beat the highest by bidStep. If the
    // highest were 500 and the step 100, the guild would need 600.
    const int least = bids_.bids.empty() ? city->minBid : plus(bids_.highest(), citywar::bidStep);
    // Skipped once this city is the target, so low funds do not keep the guild out of the window
    // then.
    if (!target && funds < least) return toastError(citywar::FundsTooLow);
    // The window is given the highest bid itself, or minBid if there is none, without the step
    // added.
    mainScene().enterSiegelordCityXuanZhan(city_, bids_.bids.empty() ? city->minBid : bids_.highest());
}

void Siegelord_Bigmap_CityInfo::qinbianjingBtn() {
    constexpr float rest = 2;
    // Sets the flag and tests its old value in one go. The first tap goes through, and further
    // taps are ignored until allowChallenge clears the flag two seconds later.
    if (std::exchange(resting_, true)) return;
    later(rest, &Self::allowChallenge);
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_PK_TAISHOU_REQUEST{city_.cityId}, {.once = true});
}

void Siegelord_Bigmap_CityInfo::BaomingFightBtn() {
    constexpr int changeOfMind = 3;
    // A player who has already signed up, here or elsewhere, gets a window instead, and no request
    // is sent from this method.
    if (war().cityFightSignedCityId) return mainScene().enterSiegelordCityXuanZhanConsume(city_.cityId, true, 0, 0, changeOfMind);
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_REQUEST{city_.cityId});
}

void Siegelord_Bigmap_CityInfo::ChangeBtn() {
    if (!guilds::isOfficer(role<RoleGuild>().guildJob)) return toastError(citywar::OnlyOfficersEnter);
    // The answer arrives in generalsCame, which opens the choice of generals.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_REQUEST{}, {.wait = true});
}

void Siegelord_Bigmap_CityInfo::enterCity() {
    // Sent before the screen is dismissed, because it reads city_. The screen closes without
    // waiting for an answer.
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_CITY_REQUEST{city_.cityId});
    dismiss();
}

// ---- What each reply does

void Siegelord_Bigmap_CityInfo::signedUp(const STRUCT_NCS_FAMILY_CITY_FIGHT_JOIN_FIGHT_RESPONSE& r) {
    if (!passed(r.result)) return;
    // The reply names its city, so the flag is set only if that is the one on screen. The message
    // is shown either way.
    if (r.cityId == city_.cityId) city_.signedUp = true;
    showState();
    toast("SIEGELORD_CITY_BAOMING_OK");
}

void Siegelord_Bigmap_CityInfo::governorChanged(const STRUCT_NCS_FAMILY_CITY_FIGHT_CHANGE_TAISHOU_RESPONSE& r) {
    // The portrait is not redrawn here: after show, the governor changes only when governorCame
    // receives the push.
    if (passed(r.result)) toast("SIEGELORD_CITY_TAISHOU_CHANGE");
}

void Siegelord_Bigmap_CityInfo::generalsCame(const STRUCT_NCS_FAMILY_CITY_FIGHT_ASK_MENGJIANG_RESPONSE& r) {
    enum Mode { Replace = 1, Appoint };
    if (!passed(r.result)) return;
    // Both the role id and value1 must be nonzero to count as governed; otherwise the window opens
    // in Appoint mode.
    const bool governed = city_.governor.roleId && city_.governor.value1;
    mainScene().enterSiegelordCampMengjiangying(r.members, governed ? Replace : Appoint, city_.cityId);
}

void Siegelord_Bigmap_CityInfo::bidsCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_APPLYDATA& r) {
    // Pushes can concern other cities, and taking one in would mix its bids into this screen.
    if (r.cityId != city_.cityId) return;
    // The raw list and the derived bids_ are replaced together so that they never disagree.
    city_.applicants = r.applicants;
    bids_ = BidList(r.applicants);
    showState();
    showBids();
}

void Siegelord_Bigmap_CityInfo::governorCame(const STRUCT_NS_FAMILY_CITY_FIGHT_PUSH_TAISHOU_INFO& r) {
    // As with the bids, a push for another city is ignored.
    if (r.cityId != city_.cityId) return;
    city_.governor = r.governor;
    showGovernor();
}

void Siegelord_Bigmap_CityInfo::challenged() {
    // The count is kept in city_, so the remaining challenges can be redrawn without asking for
    // the city again.
    countOn(city_.challengesUsed);
    lblYuanbao2->setString("%d", leftOf(citywar::challengesADay, city_.challengesUsed));
}
