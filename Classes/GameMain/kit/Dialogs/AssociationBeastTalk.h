// A speech bubble, 264 x 130, whose tail points down at x 106. A beast of the guild chats on by itself; anybody else says one
// thing:
//
//     <include name="talk" file="UI/AssociationBeastTalk" at="300 700"/>
//     talk->setSay(textOf("GOOD_LUCK"));
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

enum class SSTalkType { Idle, Offering, DoubleOffering };

class AssociationBeastTalk : public Screen<AssociationBeastTalk> {
public:
    static void describe(Spec& s) { s.timelines("talk"); }
    void setType(SSTalkType, int beastType);    // one of its lines for that; then idle ones
    void setSay(const std::string& text);       // from now on it doesn't chat

private:
    void loaded() override;
    void completedAni();
    void speak(const std::string& text);

    bool chats_ = true;
    int beastType_ = 0;
    BIND(Label, maopao)
};
