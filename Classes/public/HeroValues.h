// Small results of the rules about heroes.
#pragma once

// What the line-up has of one rarity: whether a hero of type 0 to 3.
struct ZhenrongTypeAll {
    bool types[4] = {};
};

// What the screens of variants show of an owned hero.
struct QZGotValue {
    int aptitude = 0, attack = 0, armor = 0, hp = 0;
    float speed = 0;
    int range = 0, attackSpeed = 0;
    float hurtAdd = 0, pveHurt = 0;
};
