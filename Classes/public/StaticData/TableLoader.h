// Reads the tables' files into their rows. A fault is reported and never stops the program: a table without a readable
// file stays empty, a row that can't be read is left out.
#pragma once

#include <span>
#include <string>

extern const std::span<const char* const> startUpTables;

void loadStaticData();        // all of them, once, before anything reads a row

namespace csv {

// One table; does nothing when it has rows. Once start-up is over, only for tables that it left out.
void readTable(const std::string& name);

}        // namespace csv
