/*
 * Reads a world's list from its text file: lines that begin with # are dropped, and the rest goes
 * to the scanner for stored text, which fills the list.
 */
#include "server/worldfiles.h"

#include "base/Files.h"
#include "base/Machine.h"

#include <sstream>

namespace server {

bool readWorldFile(const std::string& name, const wire::Field& list) {
    const std::string file = "server/world/" + name + ".txt";
    std::string text;
    std::istringstream lines(files::read(file).value_or(""));
    for (std::string line; std::getline(lines, line);)
        if (!line.starts_with('#')) text += line + '\n';
    if (wire::scanStored(text, list)) return true;
    logError("server", "can't read %s", file);
    return false;
}

}    // namespace server
