// One who fights in the guild war, member or beast, as a replay shows him: in his row, and large in the middle. 190 x 120.
#pragma once

#include "Classes/GameMain/Guild/Beast/beasts.h"
#include "Classes/public/GuildWarRules.h"

class AssociationWarFightInfo1 : public Screen<AssociationWarFightInfo1> {
public:
    static void describe(Spec& s) { s.timelines("moren", "effectStart", "effectStart01", "effectEnd", "end"); }
    void show(const guildwar::Fighter&, bool left);
    void win(int inARow, bool tires);
    void end(bool won);    // a loser is dark
    void rest() { play("moren"); }
    void shake() { play("effectStart"); }
    void enter() { play("effectStart01"); }

private:
    void play(const char* timeline);
    void showResult(bool won);

    bool left_ = false, empty_ = false;
    std::string timeline_;
    BIND(Node, leftwin, rightwin, leftlose, rightlose, killbg, tired, emptyL, shenweinode)
    BIND(BitmapLabel, Num, fightPointNum)
    BIND(Label, lblName, shenweiNum)
    BIND(Sprite, spHeroIconL, fightpointbgl)
    OneOfBeasts beasts_{*this};
};

void darken(Node&);    // a sprite, or the sprites in it
