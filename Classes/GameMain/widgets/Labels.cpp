#include "Classes/GameMain/widgets/Labels.h"

#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/FunctionInterface.h"
#include "stage/Director.h"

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
    const bool foreign = name == "font" && value.find("fonts") == value.npos;
    return LabelLoader::setProperty(node, name, foreign ? FontsManager::DEAFAULT_FONT : value);
}

// ---- Running numbers

LabelNumUpdate* LabelNumUpdate::getInstance() {
    static auto& one = *new LabelNumUpdate;
    return &one;
}

int LabelNumUpdate::add(TextNode* label, int from, int to, int64_t start, int64_t end, const std::string& form) {
    items_.emplace(next_, Item{Ref<TextNode>(label), from, to, start, end, form});
    director().scheduleCall(this, CallKey(&LabelNumUpdate::tick), Callback<float>(this, &LabelNumUpdate::tick), {});
    return next_++;
}

void LabelNumUpdate::tick() {
    update(RuntimeCounter::getCurrentMSTime());
    if (items_.empty()) director().unscheduleAll(this);
}

void LabelNumUpdate::cancel(int id) { items_.erase(id); }

void LabelNumUpdate::update(int64_t now) {
    std::erase_if(items_, [now](const auto& entry) {
        const Item& item = entry.second;
        if (item.start > now || !item.label) return !item.label;
        const bool over = now >= item.end;
        const float way = float(int64_t(item.to) - item.from);
        item.label->setString(item.form, over ? item.to : int(float(item.from) + way / float(item.end - item.start) * float(now - item.start)));
        return over;
    });
}
