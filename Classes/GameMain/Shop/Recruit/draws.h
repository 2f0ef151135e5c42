// Asking the server for a draw, from the tavern, a result or the question about ingots.
#pragma once

#include "Classes/public/RecruitRules.h"

namespace stage {
class Label;
class Node;
class SkeletonNode;
}    // namespace stage

namespace recruiting {

// What the player is asked before ingots pay for missing tokens.
enum Question { AboutOne, AboutTen, AboutEventOne, AboutEventTen };
bool* skipFlagOf(int question);    // set: he wants it no more. Null for a number that is no question

// Each is true when the draw may go on. Else the player is told why not, asked, or offered ingots.
bool holdsTokens(const Price&);
bool agreesToPay(const Price&, Question);
bool holdsIngots(const Price&);

// Of the kind that he is at. Each tells whether the request went out.
bool doZhaoxian(bool payCurrency);
bool doZhaoxianTen();
bool zikazhaoxian();    // these two once he has agreed to the price
bool zikazhaoxianTen(const Price&);

// ---- For their screens
void showPrice(stage::Label&, const Price&);
stage::SkeletonNode* addEffect(stage::Node& holder, int spineId, const char* loop = nullptr);    // null without its files

}    // namespace recruiting
