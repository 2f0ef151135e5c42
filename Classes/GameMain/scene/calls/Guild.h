// What others may call of the room Guild. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

enum class GuildPlace { Statue, Store, Campaign, BeastWorship, BeastChallenge, Donation };

namespace calls {

// ---- Hall
void enterGuildPlace(GuildPlace place);    // as by its button in the hall, which has just been opened
void showGuildListEntry();                 // when the curtain before the list of guilds is gone

// ---- Beast

// ---- FamilyPve

// ---- TreasureMap

// ---- War

// ---- PvpSiegelord

}    // namespace calls
