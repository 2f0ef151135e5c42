// What the screens of the sworn brotherhood ask about it.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "protocol/brotherhood.h"

struct PeachGardenLvTableData;
struct PeachGardenMyLvTableData;
namespace stage {
class Label;
}

namespace brothers {

using Member = BrothersInfo::Member;

// ---- The player's own brotherhood
const BrothersInfo& info();
int secondsLeft(int told);    // of a countdown in it
int place();                  // his, from 0; -1: he isn't in it
bool isLeader();
bool isSworn();
int reputation();
bool isTaken(int roleId);    // a brother already
bool isInvited(int roleId);
int placesTaken();    // by brothers, and by friends who haven't answered

const PeachGardenLvTableData* level();    // null without a row
const PeachGardenMyLvTableData* ownLevel(int reputation);
template<class Row> const Row* after(const Row* row) {    // the last one is its own next
    const Row* next = row ? Row::getById(row->id + 1) : nullptr;
    return next ? next : row;
}
void showName(stage::Label&, const std::string& name, int quality);    // of a level, in its colour

void tellRenamePause(int seconds);

// ---- Questions
void askToLeave(int source);    // RoleBrotherhood::QuitSource
void askToRemove(int roleId);
void chooseFriend();    // for a free place

}    // namespace brothers
