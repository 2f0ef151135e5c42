// Makes a role: man or woman, one of three heads, and a name.
#pragma once

#include "Classes/GameMain/widgets/ExitLayer.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Screen.h"

class NewEditBox;
namespace protocol {
struct STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT;
struct STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT;
}    // namespace protocol
namespace stage {
class SkeletonNode;
}

class PlayerSetUpLayer : public Screen<PlayerSetUpLayer, ExitLayer> {
public:
    static stage::Scene* scene();
    static void describe(Spec&);
    void onEnter() override;
    void onExit() override;
    bool onSocketClose(SOCKET_TAG) override;

private:
    void loaded() override;
    void initSpine();
    void randomName();
    void chooseSex(int woman);
    void setHeadId(int head);
    void OK();
    void play();
    void created(const protocol::STRUCT_NCS_LOGIN_CREATE_ROLE_RESULT&);
    void chosen(const protocol::STRUCT_NCS_LOGIN_CHOOSE_ROLE_RESULT&);
    void leave();

    bool woman_ = false;
    int head_ = 1;    // 4 to 6 are women's
    int made_ = 0;    // the role, once the server has made it
    Ref<NewEditBox> nameBox_;
    std::string rolled_;
    Ref<stage::SkeletonNode> man_, lady_;
    BIND(MenuItemImage, Mbtn, Wbtn)
    BIND(MenuBiaoQian, heads)
    BIND(Node, NodeSpine, NodeWord_man, NodeWord_woman)
    BIND(Sprite, BgInput, name)
};
