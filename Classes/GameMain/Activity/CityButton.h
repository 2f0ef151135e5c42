// The small button of an event in the city. When it is there, shines or has a red dot is the city's matter: see kit/CitySigns.h.
//
//     static constexpr ButtonKind carnival{"ActHolidayBtnClick", opens<&GameMainScene::enterActivityHoliday>, carnivalLeft};
//     class Activity_Holiday_btn : public CityButton<Activity_Holiday_btn, carnival> {};
//
// Its layout is an <eventButton>, with an <eventClock> if it counts down.
#pragma once

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"

struct ButtonKind {
    const char* selector;
    void (*tapped)();
    std::string (*timeLeft)() = nullptr;    // empty: the text stays
};
template<void (GameMainScene::*opener)()> void opens() { (mainScene().*opener)(); }

void setPictures(MenuItemImage&, const std::string& normal, const std::string& selected);    // each stays if it has no file

template<class S, const ButtonKind& kind> class CityButton : public Screen<S> {
public:
    static void describe(Spec& s) {
        if (kind.selector) s.click(kind.selector, &CityButton::tapped);
    }

protected:
    void loaded() override { this->every(0, &CityButton::tick); }
    virtual void refresh() {}    // once a second, while it is shown

    static int64_t now() { return TimeOffSetManager::getServerUTCSecond(); }

private:
    // In each frame, so that a city that comes back shows no old second.
    void tick() {
        if (std::exchange(second_, now()) == now()) return;
        if (const std::string left = kind.timeLeft ? kind.timeLeft() : ""; !left.empty()) daojishi->setString(left);
        this->refreshDots();
        refresh();
    }
    void tapped() { kind.tapped(); }

    int64_t second_ = 0;
    Bound<Label> daojishi{*this, kind.timeLeft ? "daojishi" : nullptr};
};
