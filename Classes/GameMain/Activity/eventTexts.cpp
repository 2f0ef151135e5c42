#include "Classes/GameMain/Activity/eventTexts.h"

#include "Classes/GameMain/widgets/Texts.h"

constexpr int day = 86400, hour = 3600;

std::string daysText(int rest) {
    return textOf("KAIFUQINGDIANDAOJISHI", rest / day, rest % day / hour, rest % hour / 60, rest % 60);
}

std::string daysOrHoursText(int rest) {
    return rest >= day ? daysText(rest) : textOf("TIMEXIAOSHI_GESHI", rest % day / hour, rest % hour / 60, rest % 60);
}

bool orClosed(bool open) {
    if (!open) toast("ACTIVITY_CLOSED");
    return open;
}
