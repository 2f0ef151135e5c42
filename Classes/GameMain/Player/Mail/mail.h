// The rules of the mailbox.
#pragma once

#include "protocol/mail.h"

std::vector<ROLE_MAIL_INFO> mailsInOrder();                           // from the top of the list
std::vector<RewardItem> mailGifts(const ROLE_MAIL_INFO&);             // what its annexes are, as items
int64_t getAnnexNeedStackNum(const std::vector<MailAnnexClient>&);    // new entries in the bag
bool isAnnexSingleGiftBag(const ROLE_MAIL_INFO&);
