/*
 * Formats a message with time, channel and place, writes it to the machine's log, and for warnings
 * and errors also opens a message box. The three level methods all lead into out, which first asks
 * whether the channel is heard. The channel switches live in two static sets, one for full names
 * and one for prefixes, and count only while enable_logging_all is off.
 */
#include "Classes/NS_Library/Log.h"

#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/NS_Library/Text.h"
#include "base/Machine.h"
#include "platform/MessageBox.h"

namespace NS {

// One at a time, and none for what has been shown: a fault that repeats must not bury the game.
static void showOnce(const char* title, const std::string& message, const std::string& line) {
    static auto& shown = *new std::set<std::string>;
    // The open box is tested first, so a message that arrives behind it isn't marked as shown and
    // gets its chance when it comes again. The message is the key, because the line can hold the
    // time and would then differ.
    if (!isMessageBoxOpen() && shown.insert(message).second) showMessageBox(title, line);
}

void DebugSpewer::error(const std::string& message, const char* channel, const char* file, const char* function, int line) {
    out({"ERR", message, channel, file, function, line}, default_print_time, default_print_date);
}
void DebugSpewer::warning(const std::string& message, const char* channel, const char* file, const char* function, int line) {
    out({"WAR", message, channel, file, function, line}, default_print_time, default_print_date);
}
void DebugSpewer::info(const std::string& message, const char* channel, const char* file, const char* function, int line) {
    out({"INF", message, channel, file, function, line}, default_print_time, default_print_date);
}

void DebugSpewer::out(const Entry& e, bool printTime, bool printDate) {
    // A channel that is off silences errors too, both in the log and as a box.
    if (!isEnableLogMode(e.channel)) return;
    const std::string time = printTime && printDate ? BasicClock::dateTimeString()
                             : printDate            ? BasicClock::dateString()
                             : printTime            ? BasicClock::timeString()
                                                    : "";
    const std::string line = format("%s>>%s:%s ([%s]%s:%d<%s>)", time, e.level, e.message, e.channel, e.file, e.line, e.function);
    machine->log(Level::Info, "****", line);
    if (e.level == std::string_view("WAR")) showOnce("Warning", e.message, line);
    if (e.level == std::string_view("ERR")) showOnce("Error", e.message, line);
}

// ---- Channels

bool DebugSpewer::isEnableLogMode(const char* channel) {
    // A message without a channel can't be switched off.
    if (!channel || enable_logging_all) return true;
    std::string prefix, ending;
    StrUtil::splitFileExtName(channel, prefix, ending);
    return debug_modes_wildcard.contains(prefix) || debug_modes.contains(channel);
}

void DebugSpewer::enableLogMode(const std::string& name) {
    std::string prefix, ending;
    StrUtil::splitFileExtName(name, prefix, ending);
    // "object.*" is kept as "object", which then matches "object.maker".
    if (ending.starts_with('*')) debug_modes_wildcard.insert(prefix);
    else debug_modes.insert(name);
}

void DebugSpewer::disableLogMode(const std::string& name) {
    std::string prefix, ending;
    StrUtil::splitFileExtName(name, prefix, ending);
    debug_modes.erase(name);
    if (!ending.starts_with('*')) return;
    debug_modes_wildcard.erase(prefix);
    // The dot matters: dropping "object.*" takes "object.maker" along but leaves "objects.maker".
    std::erase_if(debug_modes, [&](const std::string& channel) { return channel.starts_with(prefix + "."); });
}

// ---- Clock

std::string BasicClock::timeString() { return dateText("%2d:%02d:%02d", nowSeconds(), DateFrom::Hour); }
std::string BasicClock::dateString() { return dateText("%4d-%02d-%02d", nowSeconds()); }
std::string BasicClock::dateTimeString() { return dateString() + " " + timeString(); }

}    // namespace NS
