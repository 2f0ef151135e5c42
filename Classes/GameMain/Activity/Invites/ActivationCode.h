// What the pieces of the invitation page share.
#pragma once

#include "Classes/GameMain/widgets/NodeContainer.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "protocol/invitation.h"
#include "stage/EditBox.h"

// 0 is a success; of any other the player reads the text of an error code.
struct InviteRefusal {
    int result, text;
};
bool accepted(int result, std::initializer_list<InviteRefusal>, int otherwise);

void showPlatform(Node& android, Node& apple, int zone);    // zones from 5000 on are Apple's; 0: no mark at all

// The second row of the page: the player's own code, or the place where he enters somebody else's.
class ActivationCodeSendTopInfo : public Screen<ActivationCodeSendTopInfo> {
public:
    struct Inviter {
        int zone = 0;
        std::string server, name;
    };

    static void describe(Spec&);
    void showOwn(const std::string& code, int used);
    void showEntry(const std::string& usedCode, const Inviter&);

private:
    void loaded() override;
    void showInviter(const std::string& code, const Inviter&);
    void makeInput();
    void useBtn();
    void copyshareBtn();
    void wholistBtn();
    void used(const STRUCT_NS_ACTIVITY_HEROSREPLY_USE_KEY&, const STRUCT_NC_ACTIVITY_HEROSREPLY_USE_KEY&);

    std::string usedCode_;
    Weak<stage::EditBox> input_;
    BIND(Node, layerone, layertwo, firstview, acitivtycode, kuangkuang, addactivitycodeuse, antriod, apple)
    BIND(Label, LittleTitleName, Code, TXT, whatcode, addactivitycodeseiver, addactivitycodename)
    BIND(NodeContainer, addactivitycode)
    BIND(MenuItem, use)
};
