// What others may call of the room Pve. Each is defined beside its feature, as `calls::name`.
#pragma once

#include <string>

namespace stage {
class Node;
}

namespace calls {

// ---- Campaign
void showNewestCity();                     // on the chapter map, which is open: the city of the newest gate
void showNewestGate(bool elite);           // on the chapter map, which is open: that mode, at its newest gate
void showIdleCorner(bool withWeekCard);    // of the chapter map, anew
void showReachedCity();                    // on the chapter map: the gates of the city at which the player has arrived
stage::Node* chapterMapButton(const std::string& name);        // null while the map is not there
void enterCampaignGate(int campaign, int gate, bool elite);    // on the chapter map, which is open
void enableChapterGuide();                                     // on the chapter map, when it is open
void closePlayerLeverUPUI();                                   // the player has read the level-up notice that a battle brought

// ---- Dungeons
void enterDungeon(int button);              // 1 to 3, when their hub is open
void offerDungeonChallenge(int dungeon);    // to buy one more, when their hub lives

// ---- HeroStory
void refreshHeroStoryFight();    // when its screen lives

}    // namespace calls
