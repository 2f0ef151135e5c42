// How features send mail.
#pragma once

#include "protocol/mail.h"
#include "server/goods.h"

namespace server {

// A new mail for any player, online or not; sent now unless it says otherwise. Rivals get none.
//
//     deliver(p, {.title = "Thanks", .content = "You have helped us.", .sender = "The court"}, a);
void deliver(Player&, ROLE_MAIL_INFO, Answer&);
std::vector<MailAnnexClient> annexes(const Amounts&);    // an item that stands for a currency arrives as that currency

// Only if there are any. What is news in itself goes by deliver().
void deliverGoods(Player&, const std::string& title, const std::string& content, const Amounts&, Answer&,
                  const std::string& sender = "The court");

std::vector<ROLE_MAIL_INFO> mailsOf(const Player&);    // as many of the newest as one message holds

}    // namespace server
