#include "Classes/GameMain/Activity/eventTexts.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/eventstate.h"

std::string periodText(const STRUCT_NS_ACTIVITY_REFRESH& event) {
    return periodText("RED_ENVELOPE_TIMETOTIME", event.beginTime, int64_t(event.beginTime) + event.lengthSeconds, UpTo::Minute);
}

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
