// What others may call of the room Guild. Each is defined beside its feature, as `calls::name`.
#pragma once

#include "base/Callback.h"

#include <cstdint>
#include <string>

namespace stage {
class Node;
}

enum class GuildPlace { Stage, Store, Campaign, BeastWorship, BeastChallenge, Donation };

namespace calls {

// ---- Hall
void enterGuildPlace(GuildPlace place);    // as by its button in the hall, which has just been opened
void askToLeaveGuild(int post);            // the player's; a leader with members is told that he can't
void showGuildListEntry();                 // when the curtain before the list of guilds is gone

// ---- FamilyPve. The battle adds what these make.
stage::Node* makeGuildGateBanner(const std::string& gateName, const Callback<>& passed);    // AssociationBattleEffect, playing
stage::Node* makeGuildBattleClouds();
// It counts, unless `refusal` says why it doesn't.
stage::Node* makeGuildBattleEnd(int64_t damage, const std::string& refusal, int bestHero, const Callback<>& leave);

// ---- War
void enterGuildWar();

}    // namespace calls
