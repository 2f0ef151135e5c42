/*
 * Keeps the role's mails in step with the server and works out what mailbox screens need to know:
 * the order of the list, the gifts of a mail and the room they take in the bag. Server answers run
 * first through the rows in stored, which change the mails, then through those in shown, which
 * refresh the mailbox page and pop up rewards. The second group reads what the first has written,
 * so that order matters.
 */
#include "Classes/GameMain/Player/Mail/mail.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MailRules.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "base/Machine.h"

// ---- Rules

std::vector<ROLE_MAIL_INFO> mailsInOrder() {
    // An empty text must not count as a match, or mails with an empty sender would all be pinned
    // to the top.
    const std::string emperor = textOf("HanXianDi");
    const auto place = [&](const ROLE_MAIL_INFO& mail) -> int64_t {
        if (!emperor.empty() && mail.sender == emperor) return INT32_MIN;
        // The smallest place comes first. Halving sinks a read mail only while unread times exceed
        // half of its own: read at 1000 gives -500, unread at 900 gives -900 and leads, but unread
        // at 400 would come after it.
        return -int64_t(mail.time) / (mail.isRead() ? 2 : 1);    // the latest first, and read ones below the others
    };
    std::vector<ROLE_MAIL_INFO> list;
    for (const auto& [id, mail] : Role::self()->mails) list.push_back(mail);
    std::ranges::stable_sort(list, {}, place);
    return list;
}

// Annexes without a row in the item table are logged and left out, so the result can be shorter
// than the annexes and their indexes need not match.
std::vector<RewardItem> mailGifts(const ROLE_MAIL_INFO& mail) {
    std::vector<RewardItem> gifts;
    for (const MailAnnexClient& annex : mail.annexes) {
        const int32_t id = itemOfAnnex(annex);
        const int32_t count = annex.kind == MailAnnexClient::OneItem ? 1 : annex.count;
        if (ItemTableData::getById(id)) gifts.push_back({.kind = DropKind::Item, .id = id, .count = count});
        else logError("mail", "cannot find item:%d", id);
    }
    return gifts;
}

// Where bagPlace is 1 each piece takes an entry, otherwise a whole annex takes one: 3 pieces of
// the first sort and 50 of another need 3 + 1 = 4. Annexes of another kind than Item add nothing.
int64_t getAnnexNeedStackNum(const std::vector<MailAnnexClient>& annexes) {
    int64_t entries = 0;
    for (const MailAnnexClient& annex : annexes) {
        const ItemTableData* item = ItemTableData::getById(annex.itemId);
        if (item && annex.kind == MailAnnexClient::Item) entries += item->bagPlace == 1 ? annex.count : 1;
    }
    return entries;
}

bool isAnnexSingleGiftBag(const ROLE_MAIL_INFO& mail) {
    if (mail.annexes.size() != 1) return false;
    const MailAnnexClient& annex = mail.annexes.front();
    return annex.kind == MailAnnexClient::Item && GiftBagTableData::getById(annex.itemId);
}

// ---- What the server says: first stored,

static void mark(int64_t id, int32_t flags) {
    auto& mails = Role::self()->mails;
    // Bits are only added, and an id that isn't stored is ignored; indexing the map instead would
    // create an empty mail.
    if (const auto mail = mails.find(id); mail != mails.end()) mail->second.flags |= flags;
}
constexpr int32_t done = ROLE_MAIL_INFO::Read | ROLE_MAIL_INFO::Taken;

// A mail that is already stored stays as it is, flags included, if its id arrives again.
static void arrived(const STRUCT_NS_ROLE_MAIL_ADD& r) { Role::self()->mails.try_emplace(r.mail.id, r.mail); }
// The answer itself is empty, so the id comes from the request it belongs to.
static void opened(const None&, const STRUCT_NC_ROLE_MAIL_READ& asked) { mark(asked.mailId, ROLE_MAIL_INFO::Read); }
static void taken(const STRUCT_NS_ROLE_MAIL_TAKE& r, const STRUCT_NC_ROLE_MAIL_TAKE& asked) {
    if (r.result == 0) mark(asked.mailId, done);
}
static void takenAll(const STRUCT_NCS_ROLE_MAIL_TAKE_ALL_RTN& r) {
    if (r.result != 0) return;
    for (const int64_t id : r.mailIds) mark(id, done);
}
static void deleted(const STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ_RTN& r) {
    for (const int64_t id : r.mailIds) Role::self()->mails.erase(id);
}
static const ModelRows stored{arrived, opened, taken, takenAll, deleted};

// ---- then shown

static void showArrived(const STRUCT_NS_ROLE_MAIL_ADD&) { mainScene().updateRewardLayer(Page::Mailbox); }

static void showTaken(const STRUCT_NS_ROLE_MAIL_TAKE& r, const STRUCT_NC_ROLE_MAIL_TAKE& asked) {
    // The waiting layer is settled before the result is looked at, so a refusal can't leave it
    // standing.
    if (r.more) mainScene().showWaittingLayer(true, true);    // another answer follows
    else mainScene().hideWaittingLayer();
    mainScene().updateRewardLayer(Page::Mailbox);
    if (!passed(r.result)) return;
    const auto& mails = Role::self()->mails;
    const auto mail = mails.find(asked.mailId);
    if (mail == mails.end() || isAnnexSingleGiftBag(mail->second)) return;    // what a gift bag holds comes on its own
    mainScene().enterGiftBagPrompt(mailGifts(mail->second));
}

static void showAll(const STRUCT_NCS_ROLE_MAIL_TAKE_ALL_RTN& r) {
    if (r.result != 0) return;    // the server says why by another message
    if (r.mailIds.empty()) return toast("EMAIL_NO_GET");
    mainScene().updateRewardLayer(Page::Mailbox);
    mainScene().enterGiftBagPrompt(r.rewards);
}

static void showDeleted(const STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ_RTN& r) {
    if (r.mailIds.empty()) return toast("EMAIL_NO_DELETE");
    mainScene().updateRewardLayer(Page::Mailbox);
}
static const SceneRows shown{showArrived, showTaken, showAll, showDeleted};
