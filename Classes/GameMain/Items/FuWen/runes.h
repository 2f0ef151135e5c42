// What the screens of runes share.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RuneRules.h"

using Runes = std::vector<const FuWen*>;

const FuWen* runeOf(int64_t uuid);    // null when the bag doesn't hold it
const FuWen* runeIn(int64_t hero, int slot);
inline bool isWorn(const FuWen& rune) { return rune.info.ownerUuid > 0; }
bool fitsHero(const FuWen&, int64_t hero, int slot);
bool anyRuneComposes();

// The stacks by grade, the best first; after them the worn ones. Among equals the higher id comes first.
Runes allRunes();
Runes freeRunes();

std::string runeAttributeText(int itemId);    // empty without a row

// A rune in picture and words: a member of the screen whose layout has these three names.
class RuneFace {
public:
    RuneFace(ScreenCore& screen, const char* icon, const char* name, const char* attribute)
        : icon_{screen, icon}, name_{screen, name}, attribute_{screen, attribute} {}
    void show(int itemId);    // 0 hides it

private:
    Bound<Sprite> icon_;
    Bound<Label> name_, attribute_;
};

// Each waits for its reply, which ends in the local message runesChanged.
void askToWear(MessageHandlerInterface& asker, int64_t hero, int64_t rune, int slot);
void askToTakeOff(MessageHandlerInterface& asker, int64_t hero, int slot);
