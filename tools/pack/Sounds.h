// Stand-ins for sounds: short noises, and a tune that repeats.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

// Kinds: tune, click, blow, cast, voice, win, lose. The seed makes each one a little different.
void writeSound(const std::string& kind, uint64_t seed, const std::filesystem::path&);
