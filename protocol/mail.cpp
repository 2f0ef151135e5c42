/*
 * Sets the order in which a walker visits the fields of the mailbox messages.
 */
#include "protocol/mail.h"

#include "protocol/Catalogue.h"

WALK(MailAnnexClient) { w(kind, count, itemId); }
WALK(ROLE_MAIL_INFO) { w(id, value1, time, flags, title, content, sender, annexes); }
WALK(STRUCT_NS_ROLE_MAIL_ADD) { w(mail); }
WALK(STRUCT_NC_ROLE_MAIL_READ) { w(mailId); }
WALK(STRUCT_NS_ROLE_MAIL_READ) { w(result); }
WALK(STRUCT_NC_ROLE_MAIL_TAKE) { w(mailId); }
// After any result but 0, more keeps its value, false in a fresh object.
WALK(STRUCT_NS_ROLE_MAIL_TAKE) { w(result); if (result == 0) w(more); }
WALK(STRUCT_NCS_ROLE_MAIL_TAKE_ALL) {}
// Here result comes last and decides nothing: both lists are visited even when it is not 0.
WALK(STRUCT_NCS_ROLE_MAIL_TAKE_ALL_RTN) { w(mailIds, rewards, result); }
WALK(STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ) {}
WALK(STRUCT_NCS_ROLE_MAIL_DELETE_ALL_READ_RTN) { w(mailIds); }

#include "protocol/mail.ids"
