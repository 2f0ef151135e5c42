// The package's tables, and its files of maps and gates, which the build enciphers. The key is a setting of the build and stands
// nowhere else.
#pragma once

#include <optional>
#include <string>
#include <string_view>

// A whole file in plain text. Nothing when it is missing, empty, or enciphered with another key.
std::optional<std::string> getFileDataCrypto(const std::string& path);

std::string encipher(std::string_view text);
std::optional<std::string> decipher(std::string bytes);

extern const char sceneExtension[];    // ".2208": what the package calls scene files (.scene), a setting of the build
