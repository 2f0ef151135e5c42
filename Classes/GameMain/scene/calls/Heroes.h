// What others may call of the room Heroes. Each is defined beside its feature, as `calls::name`;
// until then a stand-in logs the name.
#pragma once

namespace stage {
class Node;
}

namespace calls {

// ---- LineUp
void refreshLineUp();    // when it is up

// ---- Details
stage::Node* makeHeroTypeBonusesOverDuel();    // FightHeroTypeAdd, locked, in its state 1; the duel adds and shows it

// ---- Growth
void showHeroSkillTip(stage::Node& over, int heroId, int kind);    // HeroTransformSkill as its child 100000, at z 1000

// ---- Assistant
void refreshHeroDetail();    // the hero that its details show, when they are open

// ---- Ascension

// ---- Handbook
void enableHandbookGuide();    // when it is open

// ---- Towers

// ---- SkillStar

// ---- Pet

// ---- ProfessionalBook

}    // namespace calls
