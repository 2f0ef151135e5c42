// What others may call of the room Social. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace stage {
class Node;
}

namespace calls {

// ---- Chat
void addChatStrip(stage::Node& scene, int z, int touchPriority);    // the button, and the panel that it opens
void removeChatStrip();                                              // these two mean the main scene's
void showChatStrip(bool);

// ---- Friends

// ---- Flowers

// ---- Ranking

// ---- Share
void shareArenaRank();         // opens the share layer with the card of the arena
void shareHero(int heroId);    // opens the share layer with him

// ---- PeaceGard

}    // namespace calls
