#include "Classes/GameMain/Activity/eventTexts.h"

#include "Classes/GameMain/widgets/Texts.h"
#include "base/Machine.h"
#include "protocol/eventstate.h"

std::string periodText(const char* key, int64_t begin, int64_t end, UpTo last) {
    std::vector<int> numbers;
    for (const int64_t time : {begin, end}) {
        std::tm date{};
        if (!machine->local(time, date)) return {};
        const int parts[] = {date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min};
        numbers.insert(numbers.end(), parts, parts + int(last));
    }
    return formatText(textOf(key), std::vector<FormatArg>(numbers.begin(), numbers.end()));
}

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
