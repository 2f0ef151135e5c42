// What others may call of the room Social. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace stage {
class Node;
}

namespace calls {

// ---- Chat
void addChatStrip(stage::Node& scene, int z, int touchPriority);    // the button, and the panel that it opens
void removeChatStrip(stage::Node& scene);                           // before it covers them, or they would take its touches
void showChatStrip(bool);                                           // that of the main scene
void settleChatStrip(bool overMenu);                                // the same: the bottom menu has come or gone

// ---- Friends
void refreshFriends();    // back to their page, when it is up: it asks anew for what its tab shows

// ---- Share
void shareArenaRank();                                  // opens the share layer with the card of the arena
void shareChapter(int chapter);                         // opens the share layer with the card of a chapter that is cleared
void shareHero(int heroId);                             // opens the share layer with him
void shareTower(int tower, int floor);                  // opens the share layer with a floor of the tower climb
void shareDemonGod(int rank, int damage, int title);    // opens the share layer with what he did to the demon god today

}    // namespace calls
