#include "Classes/GameMain/widgets/Sound.h"

#include "stage/Audio.h"

unsigned Sound::playSound(const std::string& file, bool loop) { return file.empty() ? 0 : stage::audio().playEffect(file, loop); }
