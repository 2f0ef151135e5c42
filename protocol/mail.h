// The mailbox.
#pragma once

#include "protocol/reward.h"

namespace protocol {

struct MailAnnexClient {
    // Based on int32_t like kind, so the names compare with it directly. Kinds without a name here
    // are still valid.
    enum : int32_t { Item = 0, GuildCoins = 4, OneItem = 13, InBag = 14 };    // the last: also what stands for a currency
    int32_t kind{};    // most others are currencies, too
    int32_t count{}, itemId{};
    // Three fields of 4 bytes each.
    RECORD FIXED(12)
};

struct ROLE_MAIL_INFO {
    int64_t id{};
    int32_t value1{}, time{};
    enum : int32_t { Read = 1, Taken = 2 };
    // A set of bits: 1 is read only, 2 taken only, 3 both. Set one with |=, since a plain
    // assignment would clear the other.
    int32_t flags{};
    bool isRead() const { return flags & Read; }
    bool isTaken() const { return flags & Taken; }
    std::string title, content, sender;
    std::vector<MailAnnexClient> annexes;
    RECORD
};

struct STRUCT_NS_ROLE_MAIL_ADD { ROLE_MAIL_INFO mail; MESSAGE(5000070) };
struct STRUCT_NC_ROLE_MAIL_READ { int64_t mailId{}; MESSAGE(5000071) };
struct STRUCT_NS_ROLE_MAIL_READ { uint8_t result{}; RECORD };
struct STRUCT_NC_ROLE_MAIL_TAKE { int64_t mailId{}; MESSAGE(5000072) };

struct STRUCT_NS_ROLE_MAIL_TAKE {
    // One byte wide, while the answer to taking all mails has a result of four.
    uint8_t result{};
    bool more{};    // to come: the client goes on waiting
    MESSAGE(5000072)
};

struct STRUCT_NCS_ROLE_MAIL_TAKE_ALL { MESSAGE(5000443) };

struct STRUCT_NCS_ROLE_MAIL_TAKE_ALL_RTN {
    std::vector<int64_t> mailIds;
    std::vector<RewardItem> rewards;
    // Stands after the lists in the walk as well, so they cannot depend on it.
    int32_t result{};
    MESSAGE(5000443)
};

struct STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ { MESSAGE(5000444) };
// There is no result code: the list of ids alone tells what was done, and it may be empty.
struct STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ_RTN { std::vector<int64_t> mailIds; MESSAGE(5000444) };

}        // namespace protocol
