// Texts of the screens: with an outline, and with a number that runs.
#pragma once

#include "Classes/GameMain/widgets/ClockUpdate.h"
#include "stage/Label.h"
#include "stage/Layout.h"

// Its outline is told by the layout: R, G and B, and A in per cent.
class LabelOutline : public stage::Label, public stage::LayoutOwner {
public:
    static LabelOutline* create() { return stage::create<LabelOutline>(); }
    static LabelOutline* create(std::string_view text, const stage::TextStyle& style) {
        return stage::create<LabelOutline>(text, style);
    }
    using stage::Label::setString;
    void setString(std::string_view) override;
    void setOpacity(int) override;    // of the outline, too

    bool onCustomProperty(const std::string& name, const std::string& value) override;
    void onNodeLoaded() override;

private:
    void drawOutline();
    stage::Color outline_ = stage::black;
    int outlineOpacity_ = 100;
};

// Makes every text of a layout. A font that isn't one of ours gives the game's.
class LabelTTFLoader : public stage::LabelLoader {
public:
    stage::Node* createNode() override { return stage::Label::create(); }
    bool setProperty(stage::Node*, const std::string& name, const std::string& value) override;
};

// Counts the number in a text up or down.
class LabelNumUpdate : public ClockUpdate {
public:
    static LabelNumUpdate* getInstance();
    int add(stage::TextNode*, int from, int to, int64_t start, int64_t end, const std::string& form);    // "%09d"
};
