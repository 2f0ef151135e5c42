// The kinds of events that lessons are made of.
#pragma once

#include "Classes/Fight/Lessons/RookiePveEvent.h"

namespace lesson {

using Event = Ref<RookiePveEvent>;

// ---- Time and words
Event openingDelay();    // takes no touches, once the card of a new enemy is closed
Event delay(int milliseconds);
Event waitForStart();    // then withdraws skills and menus
Event dialogue(int plotId);
Event pausedDialogue(int plotId);
Event report(int stepId);    // tells the server how far he is

// ---- Lent heroes, by their slot
Event introduce(int slot);    // his card, which holds the field until it is closed
Event tapWelcome();           // on that card
Event bringIn(int slot);
Event castHisSkill(int slot);
Event castHisSkillAndStay(int slot);

// ---- What the player has to do
Event tapStart();
Event tapSpeed();
Event tapSkillC();
Event dragHeroToSlot1();
Event dragSkillAToHero();
Event dragSkillBToField();
Event showSkillsAAndB();
Event placeTheOthers();    // who are left after his example

}    // namespace lesson
