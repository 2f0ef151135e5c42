// Small displays that many screens share: dates, countdowns, what is held and needed, bars, the dark behind dialogs, and signs
// that draw the eye.
#pragma once

#include "base/Callback.h"
#include "stage/Geometry.h"

#include <string>
#include <string_view>

namespace stage {
class Label;
class Node;
class ProgressTimer;
class Sprite;
class TextNode;
}    // namespace stage

// ---- Times

// A server time on the device's calendar: the format gets year, month, day, hour, minute and second, from the one named on.
enum class DateFrom : uint8_t { Year, Month, Day, Hour };
std::string dateText(std::string_view form, int64_t second, DateFrom = DateFrom::Year);

std::string clockText(int rest);      // "02:03:05", "1d 02:03:05"
std::string minutesText(int rest);    // "63:05"

// Shows how long it is until a server second, and calls `done` once it is over and the text is shown. Another countdown
// of the same text replaces it; stopCountdown ends it.
void countdown(stage::TextNode&, int64_t end, std::string (*text)(int rest), const Callback<>& done = {});
void stopCountdown(stage::TextNode&);

// ---- Amounts

std::string bigNumber(int64_t);    // from 100000 on in ten-thousands

struct CountStyle {
    const char* text = "%d/%d";
    stage::TextNode* need = nullptr;    // has a text of its own for the cost
    stage::Color enough = stage::white, shortage = stage::red;
    stage::Sprite* icon = nullptr;    // grey while it is short
};
void setCount(stage::TextNode& have, int64_t own, int64_t cost, const CountStyle& = {});

void setGreyWithChildren(stage::Sprite& icon, bool grey);    // a dressed one is several pictures

// A bar in the place of a picture, of which it shows a share.
enum class Grow : uint8_t { Right, Up, Radial };
class Gauge {
public:
    Gauge() = default;
    void set(int64_t value, int64_t of);    // empty when there is nothing to fill
    stage::ProgressTimer* timer() const { return timer_.get(); }

private:
    friend Gauge gauge(stage::Sprite&, Grow);
    Weak<stage::ProgressTimer> timer_;
};
Gauge gauge(stage::Sprite&, Grow);

// ---- Behind dialogs

stage::Sprite* backdrop();    // dark, as large as the window

// ---- What draws the eye

void blink(stage::Node&);                    // on and off
void unblink(stage::Node&);                  // and wholly visible
void showBlinking(stage::Node&, bool on);    // or hides it
void bob(stage::Node&);                      // up and down
