// How a player looks to others: his head picture, and the frames and titles that he holds for a time or for good.
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/ItemType.h"
#include "base/Files.h"
#include "protocol/MessageId.h"
#include "protocol/account.h"
#include "protocol/profile.h"
#include "server/Clock.h"
#include "server/Deeds.h"
#include "server/Rivals.h"
#include "server/goods.h"
#include "server/titles.h"

#include <sstream>

namespace server {

namespace {

// Keeps the frames and titles that a player holds, what he wears of them, and the heads he has
// unlocked. Frames and titles share one structure and the same helpers: grants and renewals set an
// end and an alarm for the soonest one, and the alarm drops what has ended, tells the game and
// sets itself for the next. An end of 0 means forever throughout. Deeds and items bring new ones,
// and rivals are fitted out when they are made.
struct Adornment {
    int32_t id{}, end{};    // 0: it stays
    bool isNew{};
    FIELDS(id, end, isNew)
};

// What is worn is the id of something held, or 0 for nothing. wear and dropEnded keep it so;
// whoever removes from the list by other means must see to it too.
struct Adornments {
    std::vector<Adornment> held;
    int32_t worn{};
    FIELDS(held, worn)
};
// Two types of the same shape, because kept finds its data by type.
struct Frames : Adornments {};
struct Titles : Adornments {};

// Lists hero heads alone. Others need no entry, as isUnlocked lets them pass by their row.
struct HeroHeads : std::vector<int32_t> {};    // unlocked ones

}    // namespace

KEPT(Frames, "frames")
KEPT(Titles, "titlesHeld")
KEPT(HeroHeads, "heroHeads")

// ---- What the game hears

static std::vector<RoleHeadFrameInfo> entriesOf(const Adornments& all) {
    std::vector<RoleHeadFrameInfo> entries;
    // The game gets the seconds left, where 0 means that it stays. One that has ended but isn't
    // dropped yet therefore shows 1: with end 500 at time 503, max(-3, 1) gives 1.
    for (const Adornment& one : all.held)
        entries.push_back({one.id, one.id == all.worn, one.end ? std::max(one.end - now(), 1) : 0, one.isNew});
    return entries;
}

static bool isUnlocked(const Player& p, int32_t head) {
    const RoleHeadTableData* row = RoleHeadTableData::getById(head);
    return row && (!row->isHeroHead || std::ranges::count(p.kept<HeroHeads>(), head) > 0);
}

static STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA framesOf(const Player& p) {
    STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA data{entriesOf(p.kept<Frames>())};
    for (const auto [id, row] : RoleHeadTableData::dataMap)
        if (isUnlocked(p, id)) data.headIds.push_back(id);
    return data;
}
static STRUCT_NCS_ROLE_GET_TITLE_DATA titlesOf(const Player& p) { return {.titles = entriesOf(p.kept<Titles>())}; }

static void tell(const Player& p, Answer& a) {
    a.push(MessageId::HeadFrames, framesOf(p));
    a.push(titlesOf(p));
}

static void show(const Player& p, const STRUCT_NCS_ROLE_GET_HEAD_FRAME_DATA&, Answer& a) {
    // Both lists are asked for with the same structure, so the id of the message decides which one
    // he gets.
    if (a.id == MessageId::Titles) a.reply(titlesOf(p));
    else a.reply(framesOf(p));
}

// ---- Getting and losing them

static int32_t nextEnd(const Player& p) {
    // The soonest end among frames and titles together, or 0 if nothing runs out. Ends of 0, 900
    // and 400 give 400: the 0 is passed over, not taken for the smallest.
    int32_t next = 0;
    for (const Adornments* all :
         {static_cast<const Adornments*>(&p.kept<Frames>()), static_cast<const Adornments*>(&p.kept<Titles>())})
        for (const Adornment& one : all->held)
            if (one.end && (!next || one.end < next)) next = one.end;
    return next;
}

static void dropEnded(Adornments& all) {
    // Those with end 0 must be left out here, or all that stay forever would go at once.
    std::erase_if(all.held, [](const Adornment& one) { return one.end && one.end <= now(); });
    // What he wore may just have been dropped; then he wears nothing.
    if (std::ranges::count(all.held, all.worn, &Adornment::id) == 0) all.worn = 0;
}

// Declared ahead, as the alarm needs the function and the function sets the alarm again.
static void runOut(int64_t roleId, Answer& a);
static const Alarm end{"adornmentEnds", runOut};

static void runOut(int64_t roleId, Answer& a) {
    Player* p = a.world.player(int32_t(roleId));
    if (!p) return;
    dropEnded(p->kept<Frames>());
    dropEnded(p->kept<Titles>());
    Answer his = a.to(*p);
    tell(*p, his);
    // Comes after the dropping: otherwise nextEnd would find the end that has just passed and set
    // the alarm for it again.
    if (const int32_t next = nextEnd(*p)) end.set(a.world, roleId, next);
}

// Another one of a kind that runs out lasts so much longer.
static void grant(Player& p, Adornments& all, int32_t id, int32_t days, Answer& a) {
    constexpr int32_t day = 86400;
    auto one = std::ranges::find(all.held, id, &Adornment::id);
    // A new one begins with its end at now, so that the next line can add the days in the same way
    // for new and known ones.
    if (one == all.held.end()) one = all.held.insert(one, {.id = id, .end = now(), .isNew = true});
    // No days make it stay for good, and one that stays already is never cut short. Seven days at
    // time 1,000,000 give an end of 1,604,800; seven more before it is dropped give 2,209,600.
    one->end = days && one->end ? one->end + days * day : 0;
    if (const int32_t next = nextEnd(p)) end.set(a.world, p.id, next);
    tell(p, a);
}

// For how long stands in server/world/frames.txt. Others stay.
static int32_t daysOfFrame(int32_t frame) {
    // Read anew at each grant, so a change of the file counts from the next one on. Lines that
    // don't start with two numbers are skipped. A frame that isn't listed gets 0 days, which grant
    // takes as forever.
    std::istringstream lines(files::read("server/world/frames.txt").value_or(""));
    for (std::string line; std::getline(lines, line);)
        if (int32_t id = 0, days = 0; std::istringstream(line) >> id >> days && id == frame) return days;
    return 0;
}
static void grantFrame(Player& p, int32_t frame, int32_t count, Answer& a) {
    // Several at once add up: three of a frame for 7 days last 21. For one that stays, 0 times any
    // count is still 0.
    grant(p, p.kept<Frames>(), frame, daysOfFrame(frame) * count, a);
}

static void grantTitle(Player& p, int32_t title, int32_t count, Answer& a) {
    const ChengHaoTableData* row = ChengHaoTableData::getById(title);
    // A negative validity counts as 0, so such a title stays for good. Without the max it would
    // get an end in the past.
    if (row) grant(p, p.kept<Titles>(), title, std::max(row->validity, 0) * count, a);
}

static bool holds(const Adornments& all, int32_t id) { return std::ranges::count(all.held, id, &Adornment::id) > 0; }

// Earned again, one that runs out has its whole time anew. He goes on wearing it.
static void renew(Player& p, int32_t title, Answer& a) {
    constexpr int32_t day = 86400;
    const ChengHaoTableData* row = ChengHaoTableData::getById(title);
    if (!row || row->validity <= 0) return;
    Titles& titles = p.kept<Titles>();
    const auto one = std::ranges::find(titles.held, title, &Adornment::id);
    // A title that he holds for good needs no new time, and must not get an end here.
    if (one == titles.held.end() || !one->end) return;
    // Counted from now, not from the old end: a title for 30 days with 10 left has 30 again, where
    // grant would make it 40.
    one->end = now() + row->validity * day;
    end.set(a.world, p.id, nextEnd(p));
    tell(p, a);
}

void earn(Player& p, Title title, Answer& a) {
    // Speaks to p himself, whoever the answer at hand is for.
    Answer his = a.to(p);
    // A title already held must not go through grantTitle, which would add its days to those left.
    if (holds(std::as_const(p).kept<Titles>(), int32_t(title))) renew(p, int32_t(title), his);
    else grantTitle(p, int32_t(title), 1, his);
}

void lose(Player& p, Title title, Answer& a) {
    if (!holds(std::as_const(p).kept<Titles>(), int32_t(title))) return;
    Titles& titles = p.kept<Titles>();
    std::erase_if(titles.held, [&](const Adornment& one) { return one.id == int32_t(title); });
    // Called for its second half too: it takes the lost title off if he wore it.
    dropEnded(titles);
    Answer his = a.to(p);
    tell(p, his);
}

static bool hasAllStars(const Player& p, int32_t campaign) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    const auto played = p.role().campaigns.find(campaign);
    // Counts the gates with exactly 3 stars and compares with all gates of the table. With 10
    // gates, nine at 3 stars and one at 2 give 9, which isn't enough. A campaign he never played
    // has no entry and fails before that.
    return row && played != p.role().campaigns.end() && std::ranges::count(played->second.stars, 3, [](const auto& gate) {
                                                            return int(gate.second);
                                                        }) == std::ssize(row->gates);
}

static void reward(Player& p, const Done& done, Answer& a) {
    constexpr int32_t plainFrame = 11001, zhuo = 1;
    if (done.deed == Deed::GuildJoin) {
        earn(p, Title::Recruit, a);
        // Asked first, because who joins guilds again and again would otherwise lengthen a frame
        // that runs out.
        if (!holds(std::as_const(p).kept<Frames>(), plainFrame)) grantFrame(p, plainFrame, 1, a);
    }
    // Looked at after each gate won, since any of them may bring the last missing star.
    if (done.deed == Deed::GateWon && hasAllStars(p, zhuo)) earn(p, Title::KeeperOfZhuo, a);
}

// ---- Wearing them

static void wear(Adornments& all, int32_t id) {
    // An id that he doesn't hold changes nothing. The answers then carry what he still wears, so
    // the game can set itself right.
    if (holds(all, id)) all.worn = id;
}

static void wearFrame(Player& p, const STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA& ask, Answer& a) {
    wear(p.kept<Frames>(), ask.frameId);
    a.reply(STRUCT_NCS_ROLE_CHANGE_HEAD_FRAME_DATA_RET{p.kept<Frames>().worn});
}

static void wearTitle(Player& p, const STRUCT_NCS_ROLE_CHANGE_TITLE_DATA& ask, Answer& a) {
    wear(p.kept<Titles>(), ask.titleId);
    a.reply(titlesOf(p));
}

// Id -1 stands for all.
static void markSeen(Adornments& all, int32_t id) {
    for (Adornment& one : all.held)
        if (id == -1 || one.id == id) one.isNew = false;
}
static void frameSeen(Player& p, const STRUCT_NCS_ROLE_READ_NEW_HEADFRAME& seen, Answer&) {
    markSeen(p.kept<Frames>(), seen.frameId);
}
static void titleSeen(Player& p, const STRUCT_NCS_ROLE_ROLE_READ_NEW_TITLE& seen, Answer&) {
    markSeen(p.kept<Titles>(), seen.titleId);
}

// ---- Head pictures

static void changeHead(Player& p, const STRUCT_NCS_ROLE_CHANGE_HEAD& ask, Answer& a) {
    if (!isUnlocked(p, ask.headId)) return a.refuse(STRUCT_NCS_ROLE_CHANGE_HEAD{});
    p.value(RV_HEAD) = ask.headId;
    a.reply(ask);
}

static void unlockHead(Player& p, const STRUCT_NCS_ROLE_JIESUO_HEAD_REQUEST& ask, Answer& a) {
    constexpr int32_t refused = 1;
    const RoleHeadTableData* row = RoleHeadTableData::getById(ask.headId);
    // Paying comes last, as it takes the price: an unknown head or one he has already costs him
    // nothing.
    if (!row || isUnlocked(p, ask.headId) || !pay(p, amounts(row->unlockCosts), a))
        return a.refuse(STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE{ask.headId, refused});
    p.kept<HeroHeads>().push_back(ask.headId);
    a.reply(STRUCT_NCS_ROLE_JIESUO_HEAD_RESPONSE{ask.headId});
}

// ---- Rivals. The better one is, the surer he has something to show, and the better it may be.

static int32_t oneOf(const std::multimap<int32_t, int32_t>& byRank, const Rival& rival, Dice& dice) {
    // The test for empty must come first, as the next line counts on an entry. The chance is 20
    // percent and up to 80 more by the rival's rank.
    if (byRank.empty() || !dice.percent(20 + rival.upTo(80))) return 0;
    // The map is sorted from low to high, and the rank limits how far up the dice may reach. With
    // 10 entries and an upTo of 4, it is one of the lowest five.
    return std::next(byRank.begin(), dice.below(1 + rival.upTo(int32_t(byRank.size()) - 1)))->second;
}

// One lord at a time has it, by what he does. Rivals wear the next one below.
static bool isOfOne(Title title) {
    using enum Title;
    return title == PillarOfTheRealm || title == PeonyCrown || title == OrchidCrown || title == KingOfKings;
}

static void outfit(Player& p, const Rival& rival, Dice& dice) {
    std::multimap<int32_t, int32_t> titles, frames;
    for (const auto [id, row] : ChengHaoTableData::dataMap)
        if (row->order > 0) titles.emplace(row->order, id);    // the others are only won, on top of all servers
    int32_t below = 0;
    // Goes from low to high, so a replaced title passes its substitute on: in the order A,
    // PeonyCrown, OrchidCrown, both crowns become A. If such a title is the very lowest it becomes
    // 0, and a rival who draws it gets no title.
    for (auto& [order, title] : titles) {
        if (isOfOne(Title{title})) title = below;
        below = title;
    }
    for (const auto [id, row] : ItemTableData::dataMap)
        if (row->type == ItemType::HeadFrame) frames.emplace(row->quality, id);
    // Replaces all he held by this single title, which has no end and is worn at once.
    if (const int32_t title = oneOf(titles, rival, dice)) static_cast<Adornments&>(p.kept<Titles>()) = {{{.id = title}}, title};
    Dice ofFrames{uint64_t(p.id)};    // what else he gets doesn't depend on these
    if (const int32_t frame = oneOf(frames, rival, ofFrames))
        static_cast<Adornments&>(p.kept<Frames>()) = {{{.id = frame}}, frame};
}

ANSWERS(show, wearFrame, wearTitle, frameSeen, titleSeen, changeHead, unlockHead)
HOOKS(afterRoleSync(tell), onRivalMade(outfit), onDeed(reward), takesItems(ItemType::HeadFrame, grantFrame),
      takesItems(ItemType::Title, grantTitle))

}    // namespace server
