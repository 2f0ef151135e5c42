/*
 * Checks that giving Answers another handler for a message it already answers ends the program.
 */
#include "protocol/mail.h"
#include "server/Answers.h"

#include <gtest/gtest.h>

TEST(Answers, ASecondOneForARequestEndsTheProgram) {
    const auto another = [](const protocol::STRUCT_NC_ROLE_MAIL_READ&, server::Answer&) {};
    EXPECT_DEATH(server::Answers{another}, "two answers for STRUCT_NC_ROLE_MAIL_READ");
}
