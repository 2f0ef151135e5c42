/*
 * Judges a name; isDecent runs only once emptiness, trimming and width pass.
 */
#include "Classes/public/Renaming.h"

#include "Classes/public/BannedWords.h"

bool renaming::isName(std::string_view name, int longest) {
    return !name.empty() && utf8_trim(name) == name && widthOf(name) <= longest && isDecent(name);
}
