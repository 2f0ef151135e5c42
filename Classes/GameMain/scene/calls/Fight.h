// What others may call of the tower-defence battle. Each is defined beside its feature, as `calls::name`.
#pragma once

namespace stage {
class Node;
}

namespace calls {

// ---- Battle
stage::Node* makeHelpHeroInfo(int heroId, bool inLesson);    // the card with which a lent hero introduces himself

// ---- Scenes
void winCampaignBattle();    // the running one ends as won
void passRookieStory();      // the first battle skips its story, when it runs

}    // namespace calls
