#include "server/answers/Player/mail.h"

#include "server/goods.h"

namespace server {

// Annexes have kinds of their own. From 1 on, these are what the drop tables call them; all others are items.
static RewardItem rewardOf(const MailAnnexClient& annex) {
    static constexpr uint8_t kinds[] = {6, 2, 11, 12, 5, 13, 14, 15, 16, 17, 18, 19};
    const bool item = annex.kind < 1 || annex.kind > int(std::size(kinds));
    const int32_t id = annex.kind == 5 ? 13 : annex.itemId;    // this one stands for a single item
    return {.kind = item ? uint8_t(5) : kinds[annex.kind - 1], .id = id, .count = annex.count};
}

static bool holdsGifts(const ROLE_MAIL_INFO& mail) { return !mail.annexes.empty() && !mail.isTaken(); }

static void read(Player& p, const STRUCT_NC_ROLE_MAIL_READ& ask, Answer& a) {
    if (const auto mail = p.mails.find(ask.mailId); mail != p.mails.end()) mail->second.flags |= ROLE_MAIL_INFO::Read;
    a.empty();
}

static std::vector<RewardItem> empty(Player& p, ROLE_MAIL_INFO& mail, Answer& a) {
    std::vector<RewardItem> rewards;
    for (const MailAnnexClient& annex : mail.annexes) rewards.push_back(rewardOf(annex));
    for (const RewardItem& reward : rewards) give(p, reward, a);
    mail.flags |= ROLE_MAIL_INFO::Read | ROLE_MAIL_INFO::Taken;
    return rewards;
}

static void take(Player& p, const STRUCT_NC_ROLE_MAIL_TAKE& ask, Answer& a) {
    const auto mail = p.mails.find(ask.mailId);
    if (mail == p.mails.end()) return a.reply(STRUCT_NS_ROLE_MAIL_TAKE{1});
    if (holdsGifts(mail->second)) empty(p, mail->second, a);
    mail->second.flags |= ROLE_MAIL_INFO::Read | ROLE_MAIL_INFO::Taken;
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
        if (mail.isRead() && !holdsGifts(mail)) deleted.mailIds.push_back(id);
    for (const int64_t id : deleted.mailIds) p.mails.erase(id);
    a.reply(deleted);
}

void deliver(Player& p, ROLE_MAIL_INFO mail, Answer& a) {
    mail.id = p.newUuid();
    if (mail.time == 0) mail.time = int32_t(nowSeconds());
    p.mails.emplace(mail.id, mail);
    a.push(STRUCT_NS_ROLE_MAIL_ADD{mail});
}

ANSWERS(read, take, takeAll, deleteRead)

}    // namespace server
