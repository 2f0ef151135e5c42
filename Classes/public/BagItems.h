// The kinds of items without much of their own. Heroes, equipment, treasures and divine weapons have headers.
#pragma once

#include "Classes/public/Item.h"

struct DoubleDutchTableData;
struct FlagTableData;
struct FuWenTableData;
struct GemTableData;
struct GiftBagTableData;
struct ItemBoxChooseTableData;
struct PetTableData;
struct PieceTableData;
struct PropStoneTableData;
struct PvpFlyUpSkillTableData;
struct QianZhiTableData;

float zijinshiOfQuality(int quality);    // purple stones given back for materials and equipment
int bookLevelCap(int color);             // of profession books; 0 for no color

class Material : public Item {
public:
    using Item::Item;
    const char* getCCBName() const override { return "Material"; }
};

// Every type of item without a class of its own.
class OtherItem : public Item {
public:
    using Item::Item;
    const char* getCCBName() const override { return "Material"; }
};

// A mount.
class Flag : public ItemOf<FlagTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "Flag"; }

    bool canUpLevel() const;
    int addExp(int);              // what is left over at the last level
    int getMaxNeedExp() const;    // up to the last level
    int addJieJIExp(int);         // for its transformation; gives the whole sum, even beyond the last grade
    bool hasZhuanLing() const;
    static int getDelItemByExp(int steps, int stage, int exp);    // items that so many steps of experience cost
};

class GiftBag : public ItemOf<GiftBagTableData> {
public:
    GiftBag(const ROLE_ITEM_INFO&, RoleItemsAttr* bag);
    const char* getCCBName() const override { return "GiftBag"; }

    ItemBoxChooseTableData* choice;    // null unless the player chooses from it
};

class ItemPiece : public ItemOf<PieceTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "ItemPiece"; }
    bool isEnough() const;    // an item can be made of it
};
bool hasEnoughPieces(const RoleItemsAttr&, std::initializer_list<int> itemTypes);    // for any of these types

class PropStone : public ItemOf<PropStoneTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "Material"; }
};

// A profession book.
class DoubleDutch : public ItemOf<DoubleDutchTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "DoubleDutch"; }

    int getAttack() const override;    // what it gives at its level
    bool inPalace() const;
    bool canUpLevel() const;
    int addExp(int);            // what is left over at the last level
    int getEatenExp() const;    // what it is worth to another book
    int getExpMax() const;      // what it can still take
};

class Pet : public ItemOf<PetTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "Pet"; }
    bool canUpLevel() const;
};

class Gem : public ItemOf<GemTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return ""; }
    bool canUpLevel() const;
};

// Turns a hero into a variant.
class QianZhi : public ItemOf<QianZhiTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "QianZhi"; }
};

// A rune.
class FuWen : public ItemOf<FuWenTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "FuWen"; }
};

class FlyUpSkill : public ItemOf<PvpFlyUpSkillTableData> {
public:
    using ItemOf::ItemOf;
    const char* getCCBName() const override { return "FlyUpSkill"; }
};
