// A form for reports of bugs. It sends nothing, and no button opens it.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "stage/EditBox.h"

// A pop-up with one text field: a tap on it opens the keyboard, any other closes that, and the pop-up makes room for it.
class KeyboardNotificationLayer : public PopLayerInterface {
protected:
    void track(stage::TextField& field) {
        field_ = &field;
        field.onKeyboard({this, &KeyboardNotificationLayer::makeRoom});
        setTouchEnabled(true);
    }

private:
    void registerWithTouchDispatcher() override { stage::touches().add(this, -768, true); }

    bool ccTouchBegan(stage::Touch& touch) override {
        if (!field_ || !isShown()) return false;
        const bool inside = field_->isUnder(touch.location);
        if (inside) field_->attachWithIME();
        else field_->detachWithIME();
        return inside;
    }

    void makeRoom(Rect keyboard, bool shows) {
        const Rect field = field_->inputRect();
        if (!shows || !keyboard.intersects(field)) return;
        const float by = keyboard.origin.y + keyboard.size.height - field.origin.y;
        for (const auto& child : getChildren()) child->setPositionY(child->getPositionY() + by);
    }

    Weak<stage::TextField> field_;
};

class BugSubmitLayer : public Screen<BugSubmitLayer, KeyboardNotificationLayer> {
public:
    static void describe(Spec& s) {
        s.click("OkClick", &Self::ok).click("CancelClick", &Self::cancel).click("closeBtnClick", &Self::cancel, "closeBtn");
    }

private:
    void loaded() override;
    void ok() {}
    void cancel() { mainScene().exitBugSubmitLayer(); }

    BIND(Node, TextFiledBg)
};
SCREEN(BugSubmitLayer, "BugSubmit")

void BugSubmitLayer::loaded() {
    auto* field = stage::TextField::create("", {"Arial", 18, TextFiledBg->getContentSize(), stage::Align::Left});
    field->setColor(black);
    field->setAnchorPoint({0, 0});
    TextFiledBg->addChild(field, 10);
    track(*field);
}

void GameMainScene::exitBugSubmitLayer() {
    if (auto* form = live<BugSubmitLayer>()) dismiss(*form);
}
