// What buildings and siege engines add: a text and a percentage, line by line.
#pragma once

#include <span>
#include <string>
#include <vector>

struct CityFightMachineTableData;
namespace stage {
class Node;
class TextNode;
}    // namespace stage

struct WarBonus {
    std::string text;
    int percent = 0;
};

struct BonusLine {
    stage::TextNode *text, *value;    // the value stands right behind
};
void showBonuses(std::span<const BonusLine>, const std::vector<WarBonus>&,
                 const char* form = "+%d%%");    // lines without one are hidden

std::vector<WarBonus> bonusesOf(const CityFightMachineTableData&);    // the last is what it does against a building
