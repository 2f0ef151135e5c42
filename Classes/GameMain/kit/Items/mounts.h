// What all screens of mounts share: their attributes in words, their riders, and the ways to and from them.
#pragma once

#include <string>

class Flag;
class Hero;
struct FlagTableData;

// Both are empty for a type that mounts don't have.
struct FlagTip {
    std::string name, value;
};
FlagTip getFlagTip(int type, float value);         // a main attribute
FlagTip getExtraFlagTip(int type, float value);    // an extra one

FlagTip mainAttributeOf(const FlagTableData*);
FlagTip extraAttributeAt(int type, int rank);    // without a value where its row has none for the rank

Hero* riderOf(const Flag&);         // null: nobody
void showMountInfo(const Flag&);    // the pop-up that fits it

// Where the screens that feed a mount lead back to.
namespace MountReturn {
inline constexpr int ToRider = 0, ToBag = 1;
}
