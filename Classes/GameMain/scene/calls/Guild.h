// What others may call of the room Guild. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace calls {

// ---- Hall
void showGuildListEntry();    // when the curtain before the list of guilds is gone

// ---- Beast

// ---- FamilyPve

// ---- TreasureMap

// ---- War

// ---- PvpSiegelord

}    // namespace calls
