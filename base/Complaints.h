// The errors of the log, kept for whoever must fail for them: tests of the whole game, play scripts, the explorer.
// Nothing is kept until somebody watches. Any thread may call these.
#pragma once

#include <string>
#include <string_view>

namespace complaints {

void watch();                      // from now on, with nothing kept and nothing expected
void expect(std::string words);    // lines that hold them are no complaint from now on; empty words: any line
std::string take();                // those since the last call, a line each

void note(std::string_view tag, std::string_view line);    // the log calls this for each error

}    // namespace complaints
