/*
 * Keeps a label's outline in step with its text, and turns moments of a clock into the number a
 * label shows. Layout properties only fill fields; onNodeLoaded draws with them if there is text
 * by then.
 */
#include "Classes/GameMain/widgets/Labels.h"

#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "base/Whole.h"

using namespace stage;

LAYOUT_CLASS(LabelOutline)

void LabelOutline::setString(std::string_view text) {
    Label::setString(text);
    drawOutline();
}

void LabelOutline::drawOutline() { FontsManager::addOutline(this, 2, outline_, outlineOpacity_); }

void LabelOutline::setOpacity(int opacity) {
    Label::setOpacity(opacity);
    if (const Node* holder = getChildByTag(FontsManager::TAG_OUTLINE))
        for (const auto& copy : holder->getChildren()) copy->setOpacity(opacity);
}

bool LabelOutline::onCustomProperty(const std::string& name, const std::string& value) {
    const int number = std::atoi(value.c_str());
    // Percent becomes 0 to 255 and is cut, not rounded: an A of 50 gives 127.
    if (name == "R") outline_.r = uint8_t(number);
    else if (name == "G") outline_.g = uint8_t(number);
    else if (name == "B") outline_.b = uint8_t(number);
    else if (name == "A") outlineOpacity_ = int(number / 100.0 * 255);
    else return false;
    return true;
}

void LabelOutline::onNodeLoaded() {
    if (!getString().empty()) drawOutline();
}

bool LabelTTFLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    // A font counts as ours when its value contains "fonts" anywhere.
    const bool foreign = name == "font" && value.find("fonts") == value.npos;
    return LabelLoader::setProperty(node, name, foreign ? FontsManager::DEAFAULT_FONT : value);
}

// ---- Running numbers

LabelNumUpdate* LabelNumUpdate::getInstance() {
    static auto& one = *new LabelNumUpdate;
    return &one;
}

int LabelNumUpdate::add(TextNode* label, int from, int to, int64_t start, int64_t end, const std::string& form) {
    return ClockUpdate::add(start, end, [=, label = Ref<TextNode>(label)](const Moment& m) {
        // The last moment writes `to` itself, as a float can't hold every int above 16777216. The
        // difference is taken in 64 bits, since from -2000000000 to 2000000000 would overflow an
        // int.
        if (label) label->setString(form, m.last ? to : toInt(m.on(float(from), float(int64_t(to) - from))));
    });
}
