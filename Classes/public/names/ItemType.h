// What an item is: the `type` of its row.
#pragma once

namespace ItemType {

inline constexpr int Hero = 0;
inline constexpr int Equipment = 1;
inline constexpr int Jewel = 2;
inline constexpr int Material = 3;
inline constexpr int Mount = 4;
inline constexpr int GiftBag = 5;
inline constexpr int EquipmentPiece = 6;
inline constexpr int HeroPiece = 7;
inline constexpr int TreasurePiece = 8;
inline constexpr int SuitBox = 9;
inline constexpr int MaterialPiece = 10;
inline constexpr int HeadFrame = 11;
inline constexpr int Treasure = 12;
inline constexpr int RefiningSand = 13;    // for treasures
inline constexpr int DivineWeapon = 17;
inline constexpr int ChoiceBox = 19;
inline constexpr int MountItem = 20;
inline constexpr int Book = 21;
inline constexpr int Pet = 22;
inline constexpr int PetPiece = 23;
inline constexpr int Gem = 24;
inline constexpr int VariantPiece = 25;
inline constexpr int Variant = 26;
inline constexpr int Rune = 27;
inline constexpr int BlankVariant = 28;
inline constexpr int UniversalPiece = 29;
inline constexpr int Title = 31;    // it has the id of the title that it is
inline constexpr int WeaponPiece = 32;    // of a divine weapon
inline constexpr int AscensionSkill = 33;
inline constexpr int Master = 34;    // a figure for the player, with the id of its row

}    // namespace ItemType
