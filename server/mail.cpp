/*
 * Answers what a player does with his mailbox: he reads a mail, takes the gifts of one or of all,
 * or deletes the old ones. All of it works on p.mails, where two flag bits tell whether a mail was
 * opened and whether its gifts were handed out; the annexes themselves stay in it. Both ways of
 * taking go through empty(), which pays without looking at the flags, so its callers must test
 * holdsGifts() first.
 */
#include "protocol/mail.h"

#include "server/goods.h"

namespace server {

constexpr int opened = 1, emptied = 2;        // flags of a mail

// What a mail's annex is among the kinds of the drop tables: 5, an item, unless it stands here.
static RewardItem rewardOf(const MailAnnexClient& annex) {
    static const std::map<int, int> kinds = {{1, 6}, {2, 2}, {3, 11}, {4, 12}, {6, 13}, {7, 14}, {8, 15}, {9, 16}, {10, 17}, {11, 18}, {12, 19}};
    const auto kind = kinds.find(annex.kind);
    return {.kind = uint8_t(kind == kinds.end() ? 5 : kind->second), .id = annex.itemId, .count = annex.count};
}

static bool holdsGifts(const ROLE_MAIL_INFO& mail) { return !mail.annexes.empty() && !(mail.flags & emptied); }

static void read(Player& p, const STRUCT_NC_ROLE_MAIL_READ& ask, Answer& a) {
    if (const auto mail = p.mails.find(ask.mailId); mail != p.mails.end()) mail->second.flags |= opened;
    a.empty();
}

static std::vector<RewardItem> empty(Player& p, ROLE_MAIL_INFO& mail, Answer& a) {
    std::vector<RewardItem> rewards;
    for (const MailAnnexClient& annex : mail.annexes) rewards.push_back(rewardOf(annex));
    for (const RewardItem& reward : rewards) give(p, reward, a);
    // From here on holdsGifts() is false, so asking again for the same mail pays nothing.
    mail.flags |= opened | emptied;
    return rewards;
}

static void take(Player& p, const STRUCT_NC_ROLE_MAIL_TAKE& ask, Answer& a) {
    const auto mail = p.mails.find(ask.mailId);
    if (mail == p.mails.end()) return a.reply(STRUCT_NS_ROLE_MAIL_TAKE{1});
    if (holdsGifts(mail->second)) empty(p, mail->second, a);
    // A mail with nothing to give gets here too, and is marked and answered with 0 all the same.
    mail->second.flags |= opened | emptied;
    a.reply(STRUCT_NS_ROLE_MAIL_TAKE{0});
}

static void takeAll(Player& p, const STRUCT_NCS_ROLE_MAIL_TAKE_ALL&, Answer& a) {
    STRUCT_NCS_ROLE_MAIL_TAKE_ALL_RTN taken;
    for (auto& [id, mail] : p.mails) {
        if (!holdsGifts(mail)) continue;
        taken.mailIds.push_back(id);
        for (const RewardItem& reward : empty(p, mail, a)) taken.rewards.push_back(reward);
    }
    a.reply(taken);
}

static void deleteRead(Player& p, const STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ&, Answer& a) {
    STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ_RTN deleted;
    for (const auto& [id, mail] : p.mails)
        if ((mail.flags & opened) && !holdsGifts(mail)) deleted.mailIds.push_back(id);
    // Erased in a second pass, since erasing a mail inside the loop above would invalidate the
    // iterator that stands on it.
    for (const int64_t id : deleted.mailIds) p.mails.erase(id);
    a.reply(deleted);
}

ANSWERS(read, take, takeAll, deleteRead)

}        // namespace server
