// The question before something is spent or done for good. A screen asks it by `pay` (GameMainScene.h). What it says is a row
// beside the feature that asks, and a small layout:
//
//     constexpr ConsumeTipsType buyTries = 27;
//     static const ConsumeKinds questions{{.kind = buyTries, .group = "GuildQuestions.nodeBuyFamilyPveChance"}};
//     pay({.kind = buyTries, .amount = 200}, {this, &Self::buy});
//
//     <questions>
//       <question name="nodeBuyFamilyPveChance" text="Buy another try?"><cost text="%d"/></question>
//     </questions>
//
// The box "Don't ask again" shows when the question has a `skip` flag, and writes it; unless he agrees, it is taken back. While
// it is set, `pay` calls back at once, and leaves the check of the purse to the callback.
#pragma once

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

// The words and pictures of one question, 480 x 180. Its nodes are reached by their names in the layout.
class ConsumeGroup : public Screen<ConsumeGroup> {
public:
    // A bare one, with a line in the log, when the layout lacks it.
    template<class T = Node> T& at(const std::string& name) {
        T* node = dynamic_cast<T*>(find(name));
        return node ? *node : *static_cast<T*>(missing(name, stage::lend<T>()));
    }
    Label& label(const std::string& name) { return at<Label>(name); }
    // The text that the layout has there is the format.
    template<class... A> void complete(const std::string& name, const A&... a) {
        Label& text = label(name);
        text.setString(format(text.getString(), a...));
    }

    bool confirmable = true;    // else OK is greyed out

private:
    Node* find(const std::string& name);
    Node* missing(const std::string& name, Node* standIn) const;
};

struct ConsumeKind {
    ConsumeTipsType kind;
    const char* group = nullptr;    // a layout, or "Layout.name" for one of its children; null: only the frame
    // Without one, each text of the group that has a %d takes the amount, and each that has a %s the data's text.
    void (*fill)(ConsumeGroup&, const Pay&) = nullptr;
    void (*ok)(const Pay&) = nullptr;    // in the place of the check of the amount and of the asker's callback
    void (*cancel)(const Pay&) = nullptr;
    bool stays = false;    // after OK, until somebody closes it
};

// Two rows for one kind end the program.
struct ConsumeKinds {
    ConsumeKinds(std::initializer_list<ConsumeKind>);
};

inline constexpr ConsumeTipsType rechargePrompt = 12;
inline constexpr ROLE_ATTR_VALUES noPrice{0};    // `of` a question whose amount is another number

void payOver(Node& battle, const Pay&, const Callback<bool>& confirmed = {});    // a battle has no pop layers
void closeConsumeTip();                                                          // one that has stayed
