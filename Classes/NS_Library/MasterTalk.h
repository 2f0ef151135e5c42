// What somebody in the city says, in a bubble.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class MasterTalk : public Screen<MasterTalk> {
public:
    bool setData(const std::string& text);    // whether its end will be told
    void setCallBack(const Callback<>& ended);

private:
    BIND(Label, maopao)
    BIND(Sprite, maopaobg)
    BIND(Node, tip)    // where it points
};
