// The local messages of the room Pvp, by number. What they carry is declared, not included.
#pragma once

#include "Classes/Core/net/LocalMessage.h"

#include <string>

inline constexpr LocalMessage<> pvpReplayLeft{9000080};           // back from a fight between players
inline constexpr LocalMessage<> finalFightCancelled{9000082};     // since the opponent has fallen
inline constexpr LocalMessage<> finalLadderMoved{9000083};        // its floors are to be asked for again
inline constexpr LocalMessage<> finalLadderLogged{9000084};       // somebody has attacked the player there
inline constexpr LocalMessage<> finalLadderAnnounced{9000086};    // it is open
inline constexpr LocalMessage<> scoreFightWon{9000089};
inline constexpr LocalMessage<> championWorshipped{9000090};
inline constexpr LocalMessage<> tournamentChanged{9000134};    // its state, or what the player has of it
inline constexpr LocalMessage<> fourSeasChanged{9000135};      // its bracket of players
inline constexpr LocalMessage<> eightWildsChanged{9000136};    // its bracket of teams
inline constexpr LocalMessage<const std::string&> tournamentTeamRenamed{9000202};
inline constexpr LocalMessage<> championshipChanged{9000249};        // its status
inline constexpr LocalMessage<> championshipLineUpSaved{9000250};    // the player's
inline constexpr LocalMessage<> championshipEnvelopeTaken{9000252};
inline constexpr LocalMessage<> meleeChanged{9000256};    // when it begins
inline constexpr LocalMessage<> meleeFought{9000259};     // by him
