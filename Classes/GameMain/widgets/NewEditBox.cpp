/*
 * Makes a text box that tells taps from drags when the finger lifts, and puts such boxes into
 * layouts, either inside a frame or in exchange for a placeholder.
 */
#include "Classes/GameMain/widgets/NewEditBox.h"

#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "stage/Sprite.h"

void NewEditBox::ccTouchEnded(stage::Touch& touch) {
    // Either way the base class hears that the touch is over.
    if (isClick(length(touch.location - touch.start))) EditBox::ccTouchEnded(touch);
    else ccTouchCancelled(touch);
}

NewEditBox* NewEditBox::inside(stage::Node& frame, stage::Color color) {
    NewEditBox* box = create(frame.getContentSize(), stage::NineSlice::create());
    box->setFont(FontsManager::DEAFAULT_FONT, 18);
    box->setFontColor(color);
    box->setAnchorPoint({0, 0});
    frame.addChild(box);
    return box;
}

NewEditBox* NewEditBox::inPlaceOf(stage::Node& placeholder, stage::Size size) {
    NewEditBox* box = create(size, stage::NineSlice::create());
    box->setFont(FontsManager::DEAFAULT_FONT, 24);
    box->setPosition(placeholder.getPosition());
    box->setAnchorPoint(placeholder.getAnchorPoint());
    // The box gets its own copy of the origin, independent of the placeholder's.
    if (const auto* origin = placeholder.getOrigin()) box->setOrigin(std::make_shared<const stage::Node::Origin>(*origin));
    if (stage::Node* parent = placeholder.getParent()) parent->addChild(box, placeholder.getZOrder());
    // Comes last, because everything above still reads from the placeholder.
    placeholder.removeFromParent();
    return box;
}
