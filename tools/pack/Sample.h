// What the files of sample/ are called in the package. Features keep theirs in folders of their own, which the game doesn't know:
//
//     layouts/Player/Mail/EmailCCB.xml    UI/EmailCCB.xml
//     layouts/Player/Mail/gift.svg        UI/Mail/gift.png
//     texts/Player/Mail.xml               a piece of config/language_ch.xml
#pragma once

#include <filesystem>
#include <map>
#include <string>

// Each name of the package with the file that it is made from. Throws when two files lead to one name.
std::map<std::string, std::filesystem::path> findSources(const std::filesystem::path& sample);

// The language file. Throws when a file is broken, or one key has two texts.
std::string joinTexts(const std::filesystem::path& sample);
