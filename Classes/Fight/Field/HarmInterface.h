// The one rule by which a skill hurts an enemy.
#pragma once

class Enemy;
class Skill;

struct HarmInterface {
    static void attckTarget(const Skill&, Enemy&);    // with the skill's buff; nothing for the dead
};
