/*
 * Fills in the small displays that screens share: times, countdowns, amounts, bars and signs that
 * draw the eye. A countdown, a blink or a bob is kept on the node itself under a fixed key or tag,
 * so a later call finds it there and needs no other record. Countdowns measure against the
 * server's clock and look at it again in each frame instead of adding up frame times.
 */
#include "Classes/GameMain/widgets/Displays.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Machine.h"
#include "stage/Director.h"

using stage::TextNode;

// ---- Times

std::string dateText(std::string_view form, int64_t second, DateFrom from) {
    std::tm t{};
    if (!machine->local(second, t)) return {};
    // std::tm counts years from 1900 and months from 0. The subspan drops the parts before `from`,
    // so with Day the form's first place gets the day.
    const FormatArg parts[] = {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec};
    return formatText(form, std::span(parts).subspan(size_t(from)));
}

std::string clockText(int rest) {
    constexpr int day = 86400, hour = 3600;
    // 93785 s gives 1 day, 2 hours, 3 minutes and 5 seconds.
    if (rest >= day) return textOf("KAIFUQINGDIANDAOJISHI", rest / day, rest % day / hour, rest / 60 % 60, rest % 60);
    return textOf("TIMEXIAOSHI_GESHI", rest / hour, rest / 60 % 60, rest % 60);
}
std::string minutesText(int rest) { return format("%02d:%02d", rest / 60, rest % 60); }

static const stage::CallKey countdownKey(&countdown);

void countdown(TextNode& label, int64_t end, std::string (*text)(int rest), const Callback<>& done) {
    // An end in the past gives 0, and a very distant one INT_MAX, so the cast to int can't
    // overflow.
    const auto rest = [end] { return int(std::clamp<int64_t>(end - TimeOffSetManager::getServerUTCSecond(), 0, INT_MAX)); };
    label.setString(text(rest()));
    // Asked in each frame, so that no second is skipped; a text that ended while nobody saw it tells so when it is shown.
    const auto tick = [=, last = rest(), began = TimeOffSetManager::getServerUTCSecond()](TextNode* label) mutable {
        const int now = rest();
        // At 0 it goes on past this line even if nothing changed, since `done` may still be due.
        // While hidden it keeps `last`, so the text catches up when shown.
        if (!label->isShown() || (now == last && now > 0)) return;
        last = now;
        label->setString(text(now));
        // A countdown that is over from the start waits until the server's second has moved on
        // before it calls `done`.
        if (now > 0 || TimeOffSetManager::getServerUTCSecond() == began)
            return;    // whoever asks the server again can't do so in each frame
        // Copied before stopping, which may drop this lambda and what it holds. Stopping comes
        // before the call, so that `done` can start a new countdown on the same label.
        const Callback<> over = done;
        stopCountdown(*label);
        over();
    };
    label.scheduleCall(countdownKey, Callback<float>(&label, tick), {});
}

void stopCountdown(TextNode& label) { label.unscheduleCall(countdownKey); }

// ---- Amounts

std::string bigNumber(int64_t n) {
    // Cut down: 129999 shows 12.
    return n < 100000 ? format("%d", n) : textOf("ACTIVITY_JIJIN_CHONGZHI_JIJIN_NUM_FORMAT", n / 10000);
}

void setCount(TextNode& have, int64_t own, int64_t cost, const CountStyle& style) {
    if (style.need) {
        have.setString("%d", own);
        style.need->setString("%d", cost);
    } else {
        have.setString(style.text, own, cost);
    }
    const bool enough = own >= cost;
    have.setColor(enough ? style.enough : style.shortage);
    if (style.icon) style.icon->setGrey(!enough);
}

void setGreyWithChildren(Sprite& icon, bool grey) {
    icon.setGrey(grey);
    for (const auto& child : icon.getChildren())
        if (auto* part = dynamic_cast<Sprite*>(child.get())) part->setGrey(grey);
}

void Gauge::set(int64_t value, int64_t of) {
    // The doubles keep large products from overflowing. Values above `of` are passed on as more
    // than 100.
    if (timer_) timer_->setPercentage(of < 1 ? 0 : float(100 * double(value) / double(of)));
}

Gauge gauge(Sprite& picture, Grow grow) {
    auto* timer = ProgressTimer::create(&picture);
    timer->setType(grow == Grow::Radial ? ProgressTimer::Radial : ProgressTimer::Bar);
    // A bar grows from its midpoint, here the lower left corner; the change rate below picks the
    // axis along which it grows.
    if (grow != Grow::Radial) timer->setMidpoint({0, 0});
    timer->setBarChangeRate(grow == Grow::Up ? Point{0, 1} : Point{1, 0});
    timer->setScaleX(picture.getScaleX());
    timer->setScaleY(picture.getScaleY());
    timer->setAnchorPoint(picture.getAnchorPoint());
    timer->setPosition(picture.getPosition());
    // The timer takes over the picture's place and order among its siblings. The Gauge holds it
    // weakly, so the parent decides how long it lives.
    if (Node* parent = picture.getParent()) {
        parent->addChild(timer, picture.getZOrder());
        picture.removeFromParent();
    }
    Gauge gauge;
    gauge.timer_ = timer;
    return gauge;
}

// ---- Behind dialogs

Sprite* backdrop() {
    Sprite* dark = Sprite::create();
    dark->setAnchorPoint({});
    dark->setTextureRect({{}, stage::director().getWinSize()});
    dark->setColor(black);
    dark->setOpacity(160);
    return dark;
}

// ---- What draws the eye

static constexpr int blinkTag = 8089, bobTag = 8090;

void blink(Node& node) {
    unblink(node);
    node.runAction(RepeatForever::create(Sequence::create({FadeIn::create(0.3f), DelayTime::create(0.4f), FadeOut::create(0.4f)}))
                       ->setTag(blinkTag));
}

void unblink(Node& node) {
    node.stopActionByTag(blinkTag);
    // A fade may be stopped halfway, which would leave the node half transparent.
    node.setOpacity(255);
}

void showBlinking(Node& node, bool on) {
    node.setVisible(on);
    if (!on) unblink(node);
    else if (!node.getActionByTag(blinkTag)) blink(node);
}

void bob(Node& node) {
    // Callers may repeat this freely: a second motion would otherwise run beside the first.
    if (node.getActionByTag(bobTag)) return;
    node.runAction(
        RepeatForever::create(Sequence::create({MoveBy::create(0.5f, {0, 20}), MoveBy::create(0.5f, {0, -20})}))->setTag(bobTag));
}
