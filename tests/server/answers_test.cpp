// Whatever the game can send, our server answers.
#include "server/Answers.h"

#include "protocol/MessageId.h"

#include <gtest/gtest.h>

TEST(Answers, ThereIsOneForEachRequest) {
    // These belong to the protocol, but no button leads to them.
    const std::set<uint32_t> neverSent{MessageId::ArenaReward,    MessageId::HeroJobUp,        MessageId::GrowthPlanJoin,
                                       MessageId::HeroStoryReset, MessageId::HeroStoryRevive,  MessageId::SignInOpen,
                                       MessageId::SignInTakeBox,  MessageId::GuessingExchange, MessageId::GuessingAskLog,
                                       MessageId::GuessingShown,  MessageId::FlowerRanks};
    for (const catalogue::Message* message : catalogue::messages())
        if (message->sent)
            EXPECT_NE(server::Answers::find(message->sent) != nullptr, neverSent.contains(message->id)) << message->name;
}
