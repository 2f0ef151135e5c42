/*
 * Turns two times into local dates and puts their numbers into a text looked up by key. The public
 * functions differ in the key and in the first and last part they show. All but the one with the
 * dash go through datesText, which returns an empty text if a time can't be converted.
 */
#include "Classes/GameMain/kit/periods.h"

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Machine.h"
#include "protocol/eventstate.h"

enum class SaysFrom : uint8_t { Year, Month };

static std::string datesText(const char* key, int64_t begin, int64_t end, SaysFrom first, UpTo last) {
    std::vector<int> numbers;
    for (const int64_t time : {begin, end}) {
        std::tm date{};
        if (!machine->local(time, date)) return {};
        const int parts[] = {date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min};
        // The enums are positions in parts. Month to Day copies places 1 and 2, month and day;
        // Month to Hour copies 1 to 3.
        numbers.insert(numbers.end(), parts + int(first), parts + 1 + int(last));
    }
    return formatText(textOf(key), std::vector<FormatArg>(numbers.begin(), numbers.end()));
}

std::string periodText(const char* key, int64_t begin, int64_t end, UpTo last) {
    // One second less moves an end at midnight into the day before: a run until 8 May, 0:00, reads
    // as ending on 7 May.
    return datesText(key, begin, last == UpTo::Day ? end - 1 : end, SaysFrom::Month, last);
}
static std::string periodText(const char* key, const STRUCT_NS_ACTIVITY_REFRESH& run, UpTo last) {
    // The cast makes the sum 64 bits wide.
    return periodText(key, run.beginTime, int64_t(run.beginTime) + run.lengthSeconds, last);
}
std::string periodText(const STRUCT_NS_ACTIVITY_REFRESH& run) { return periodText("RED_ENVELOPE_TIMETOTIME", run, UpTo::Minute); }
std::string periodTextToTheHour(const STRUCT_NS_ACTIVITY_REFRESH& run) {
    return periodText("ACTIVITY_CAISHEN_OPEN_TIME", run, UpTo::Hour);
}
std::string periodTextWithDash(int64_t begin, int64_t seconds) {
    const auto text = [](int64_t time) { return dateText(textOf("ACTIVITY_ICEGIFT_TIME"), time, DateFrom::Month); };
    return text(begin) + "-" + text(begin + seconds);
}
std::string periodTextWithYears(int64_t begin, int64_t seconds) {
    return datesText("MASTER_FLAG_TIMETOTIME", begin, begin + seconds, SaysFrom::Year, UpTo::Minute);
}
