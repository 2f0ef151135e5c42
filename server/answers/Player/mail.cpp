// The mailbox.
#include "server/mail.h"

#include "Classes/public/MailRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "protocol/gift.h"
#include "server/Clock.h"
#include "server/guilds.h"

namespace server {

namespace {

// Keeps each player's mails by id, and handles their arrival, reading, taking and deletion. Other
// features hand over goods, which become annexes, merged where equal; taking turns them back into
// amounts and gives them. Two flags in the mail, Read and Taken, steer the rest: gifts are handed
// out while Taken isn't set, and a mail can be deleted once it is read and holds no more gifts.
struct Mailbox : std::map<int64_t, ROLE_MAIL_INFO> {};    // by id

}    // namespace

KEPT(Mailbox, "mails")

// ---- Annexes

static Amount amountOf(const MailAnnexClient& annex) {
    if (annex.kind == MailAnnexClient::InBag) return inBag(annex.itemId, annex.count);
    return items(itemOfAnnex(annex), annex.count);
}

// Equal things come together.
static void append(std::vector<MailAnnexClient>& all, const MailAnnexClient& annex) {
    // Kind and item must both agree. Guild coins and the like come without an item id and are told
    // apart by kind alone. Three and then five of one item leave a single annex of eight.
    const auto same = std::ranges::find_if(
        all, [&](const MailAnnexClient& known) { return known.kind == annex.kind && known.itemId == annex.itemId; });
    if (same == all.end()) all.push_back(annex);
    else countOn(same->count, annex.count);
}

std::vector<MailAnnexClient> annexes(const Amounts& goods) {
    std::vector<MailAnnexClient> all;
    for (const Amount& good : goods) {
        const int32_t count = toInt(double(good.count));
        // The order matters: a good with an annex kind of its own is stored by that, and only the
        // rest by item id. What has neither is logged and left out, while the others still go.
        if (const int32_t own = annexKindOf(DROP_TYPE{dropKindOf(good)})) append(all, {.kind = own, .count = count});
        else if (const int32_t itemId = itemOf(good)) append(all, {.count = count, .itemId = itemId});
        else logError("server", "no mail can hold %d of kind %d", good.id, good.kind);
    }
    return all;
}

void deliverGoods(Player& p, const std::string& title, const std::string& content, const Amounts& goods, Answer& a,
                  const std::string& sender) {
    // No goods, no mail: the words alone are never sent from here.
    if (!goods.empty()) deliver(p, {.title = title, .content = content, .sender = sender, .annexes = annexes(goods)}, a);
}

// ---- For other features

void deliver(Player& p, ROLE_MAIL_INFO mail, Answer& a) {
    // Who has no account gets no mail, and nothing is stored for him.
    if (p.account().empty()) return;
    // The mail is a copy of our own, so its id and time can be set here. Both must stand before it
    // is stored and pushed, as the id is its key.
    mail.id = p.newUuid();
    if (mail.time == 0) mail.time = now();
    p.kept<Mailbox>().emplace(mail.id, mail);
    a.to(p).push(STRUCT_NS_ROLE_MAIL_ADD{mail});
}

std::vector<ROLE_MAIL_INFO> mailsOf(const Player& p) {
    constexpr size_t most = 1500;
    std::vector<ROLE_MAIL_INFO> mails;
    for (const auto& [id, mail] : p.kept<Mailbox>()) mails.push_back(mail);
    // Cuts from the front, where the lowest ids are: of 1600 mails the first 100 are left out.
    // This shortens just the list; the mailbox keeps them.
    if (mails.size() > most) mails.erase(mails.begin(), mails.end() - most);
    return mails;
}

// ---- Answers

static bool holdsGifts(const ROLE_MAIL_INFO& mail) { return !mail.annexes.empty() && !mail.isTaken(); }

// The game offers no guild coins to one without a guild.
static bool waitsForGuild(const Player& p, const ROLE_MAIL_INFO& mail) {
    // Used by takeAll alone, which leaves such a mail unread and untaken until he has joined one.
    return !guildOf(p) && std::ranges::count(mail.annexes, MailAnnexClient::GuildCoins, &MailAnnexClient::kind);
}

static std::vector<MailAnnexClient> takeGifts(ROLE_MAIL_INFO& mail) {
    // Must be asked before the flags are set, since holdsGifts looks at Taken. The other way round
    // nobody would get anything.
    const bool untaken = holdsGifts(mail);
    mail.flags |= ROLE_MAIL_INFO::Read | ROLE_MAIL_INFO::Taken;
    return untaken ? mail.annexes : std::vector<MailAnnexClient>();
}

static Rewards giveAnnexes(Player& p, const std::vector<MailAnnexClient>& gifts, Answer& a) {
    Amounts goods;
    std::ranges::transform(gifts, std::back_inserter(goods), amountOf);
    return give(p, goods, a);
}

static void read(Player& p, const STRUCT_NC_ROLE_MAIL_READ& ask, Answer& a) {
    if (ROLE_MAIL_INFO* mail = findIn(p.kept<Mailbox>(), ask.mailId)) mail->flags |= ROLE_MAIL_INFO::Read;
    a.empty();
}

static void take(Player& p, const STRUCT_NC_ROLE_MAIL_TAKE& ask, Answer& a) {
    constexpr uint8_t noSuchMail = 1;
    ROLE_MAIL_INFO* mail = findIn(p.kept<Mailbox>(), ask.mailId);
    if (!mail) return a.refuse(STRUCT_NS_ROLE_MAIL_TAKE{noSuchMail});
    // Taking the same mail twice yields an empty list the second time: nothing more is given,
    // though the answer is the same as before.
    const std::vector<MailAnnexClient> gifts = takeGifts(*mail);
    const Rewards given = giveAnnexes(p, gifts, a);
    // The game shows nothing by itself for a mail whose only annex is a gift of the bag.
    if (gifts.size() == 1 && gifts[0].kind == MailAnnexClient::Item && GiftBagTableData::getById(gifts[0].itemId))
        a.push(STRUCT_NS_ROLE_OPEN_GIFTBAG_RESPONSE{given});
    a.reply(STRUCT_NS_ROLE_MAIL_TAKE{});
}

// Equal things come as one: the game shows only four at a time.
static void takeAll(Player& p, const STRUCT_NCS_ROLE_MAIL_TAKE_ALL&, Answer& a) {
    std::vector<int64_t> taken;
    std::vector<MailAnnexClient> gifts;
    for (auto& [id, mail] : p.kept<Mailbox>()) {
        // Skipped mails keep their flags and aren't in the answer, so he can still take them
        // later.
        if (!holdsGifts(mail) || waitsForGuild(p, mail)) continue;
        taken.push_back(id);
        for (const MailAnnexClient& gift : takeGifts(mail)) append(gifts, gift);
    }
    // Given in one go after the loop, so that what several mails hold is already added up. The ids
    // tell the game which mails were emptied.
    a.reply(STRUCT_NCS_ROLE_MAIL_TAKE_ALL_RTN{taken, giveAnnexes(p, gifts, a)});
}

// The oldest first.
static std::vector<int64_t> readMails(const Player& p) {
    std::vector<int64_t> ids;
    // A mail that is read but still holds gifts isn't among them, so neither way of deleting can
    // cost him any.
    for (const auto& [id, mail] : p.kept<Mailbox>())
        if (mail.isRead() && !holdsGifts(mail)) ids.push_back(id);
    return ids;
}

static void deleteRead(Player& p, const STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ&, Answer& a) {
    // The ids are gathered first, as erasing while walking the map would break the walk; the
    // answer needs them too.
    const std::vector<int64_t> ids = readMails(p);
    for (const int64_t id : ids) p.kept<Mailbox>().erase(id);
    a.reply(STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ_RTN{ids});
}

// Who never deletes any has too many for one message after some years, and couldn't log in.
static void deleteOldest(Player& p, Answer&) {
    constexpr size_t mostRead = 300;
    const std::vector<int64_t> ids = readMails(p);
    // With 350 read mails, i runs from 0 to 49 and 300 remain. Written as a sum because ids.size()
    // - mostRead is unsigned and would wrap to a huge number for fewer than 300.
    for (size_t i = 0; i + mostRead < ids.size(); ++i) p.kept<Mailbox>().erase(ids[i]);
}

// A sample says how long ago its mails came.
static void dateSamples(Player& p, Answer&) {
    // A time of 0 or less is an offset from now: -3600 becomes an hour ago. Real times are above 0
    // and stay.
    for (auto& [id, mail] : p.kept<Mailbox>())
        if (mail.time <= 0) mail.time += now();
}

ANSWERS(read, take, takeAll, deleteRead)
HOOKS(onFirstLogin(dateSamples), onLogin(deleteOldest))

}    // namespace server
