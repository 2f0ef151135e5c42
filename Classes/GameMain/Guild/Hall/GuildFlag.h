// A guild's flag with its word and level, 100 x 120:
//
//     <include name="flag" file="UI/GuildFlag" at="10 4"/>
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

struct FamilyTableData;

class GuildFlag : public Screen<GuildFlag> {
public:
    const FamilyTableData* show(const std::string& word, int guildExp);    // the level; without one only the word changes
    void showSample(const std::string& word);                              // on the flag of the highest level, with no number
    void hideLevel() { lvNode->setVisible(false); }                        // where the flag is too small for it

private:
    BIND(Sprite, flagIcon)
    BIND(Label, flagWord, lv)
    BIND(Node, lvNode)
};
