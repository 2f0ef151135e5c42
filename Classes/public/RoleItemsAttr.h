// The bag: everything the player owns, by unique id. It owns its items; whoever keeps one keeps an ItemRef.
#pragma once

#include "Classes/public/Kinds.h"

#include <cstdint>
#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

class DoubleDutch;
class Equip;
class Flag;
class FlyUpSkill;
class FuWen;
class Gem;
class GiftBag;
class Hero;
class Item;
class ItemPiece;
class Jewel;
class Material;
class OtherItem;
class Pet;
class PropStone;
class QianZhi;
class ShenBing;
class Treasure;
namespace protocol {
struct ROLE_ITEM_INFO;
}

class RoleItemsAttr {
public:
    RoleItemsAttr();
    ~RoleItemsAttr();
    RoleItemsAttr& operator=(RoleItemsAttr&&);

    // ---- What the server says.
    void parseRoleBag(const std::vector<protocol::ROLE_ITEM_INFO>&);    // a whole new bag
    Item* addItem(const protocol::ROLE_ITEM_INFO&);    // what the bag holds under this id then; null for an unknown item
    bool updateItem(const std::vector<protocol::ROLE_ITEM_INFO>&);    // whether something was changed that heroes show
    bool deleteItem(int64_t uuid, int count);                         // 0: all. False when it is in use, or there are fewer
    void clearData();

    // ---- Look-ups.
    Item* getByUUID(int64_t uuid) const;
    template<class T> T* find(int64_t uuid) const;          // null also when it is of another kind
    const std::vector<Item*>& itemsOf(int itemId) const;    // all with this table id, by unique id
    Item* getItemByID(int itemId) const;                    // the first of them
    bool HasItem(int64_t uuid, int itemType) const;         // a thing of this type, or of one with the same class
    bool hasChild(int64_t uuid) const;                      // a jewel sits in it
    std::vector<Item*> getAllItems() const;                 // kind by kind
    int getAllStackNum() const;

    // ---- Heroes.
    Hero* GetHeroByStaticId(int heroId) const;              // or one that has been that hero
    Hero* GetHeroNotQianZhiByStaticId(int heroId) const;    // of the same base hero
    int getShangZhenHeroNum() const;                        // in the line-up
    int GetVioletHeroCount(int quality) const;
    int GetVioletHeroCountEx(int rarity) const;
    int getNumHeroStarEx(int rarity, int star) const;
    int getNumHeroJueXingLevelEx(int rarity, int awakening) const;
    int getNumHeroFlyUpLevelEx(int rarity, int flyUpClass) const;
    std::vector<Hero*> getAllPurpleHero() const;
    std::map<int, float> getAllShangZhenHeroAttr() const;    // bonuses of placed heroes for the whole line-up, by attribute code
    std::map<int, float> getTuJianAllHeroAttr() const;       // those of the handbook
    int getTuJianLoveLevel(int heroId) const;
    void setTuJianLoveLevel(int heroId, int level);    // only Role::setHandbookLove calls it
    const std::map<int, int>& getAllTuJianLoveLevel() const { return tuJianLoveLevels_; }

    // ---- The best and the number of other things.
    Equip* getHightestFightPointEquip(int slot, bool includeWorn, int& fightPoint) const;
    Flag* getHightestHorse(int kind, bool includeUsed) const;    // kind 0: any
    Treasure* getHightestTreasure(bool includeWorn) const;
    static bool compareTreasure(const Treasure*, const Treasure*);    // whether the first is the better one
    int GetEqByTypeQualityTao(int quality, int slot, bool suitOnly) const;
    int GetPinJinByType(int quality, int slot, bool suitOnly) const;
    int getEquipQualityNum(int quality) const;
    int getEquipStarQualityNum(int star, int quality) const;
    int getEquipStrengthQualityNum(int level, int quality) const;
    int getShengBingSelfCount(int bindingKind) const;
    int getShengBingSelfCountEx(int bindingKind, int aboveLevel) const;
    int getShengBingSelfCountJueXingLv(int bindingKind, int awakening) const;
    int GetAllGemLevel() const;

    // ---- The items by kind and unique id. Read them; only the operations above change them.
    std::map<int64_t, Equip*> equips;
    std::map<int64_t, Material*> materials;
    std::map<int64_t, Jewel*> jewels;
    std::map<int64_t, Hero*> heroes;
    std::map<int64_t, Flag*> flags;
    std::map<int64_t, GiftBag*> giftBags;
    std::map<int64_t, ItemPiece*> itemPieces;
    std::map<int64_t, Treasure*> treasures;
    std::map<int64_t, PropStone*> propStones;
    std::map<int64_t, DoubleDutch*> allBooks;
    std::map<int64_t, Pet*> pets;
    std::map<int64_t, OtherItem*> otherItems;
    std::map<int64_t, Gem*> gems;
    std::map<int64_t, QianZhi*> qianZhis;
    std::map<int64_t, FuWen*> fuWens;
    std::map<int64_t, FlyUpSkill*> flyUpSkills;
    std::map<int64_t, ShenBing*> shenBings;
    std::map<int64_t, DoubleDutch*> palaceBooks, bagBooks;    // of allBooks: those in the palace, and the free ones

    std::map<uint16_t, uint8_t> skillStars;    // earned in the campaign, by PveSkillStarTableData

    void idChanged(Item&, int oldId);    // an item has become another one

private:
    int64_t* linkTo(const Item&);    // where its owner notes it, or null
    void sortBook(Item*);
    void listById(Item&);
    template<class F> void forEachList(F);
    template<class F> auto withList(int itemType, F);    // the one for things of this type

    std::unordered_map<int64_t, std::unique_ptr<Item>> items_;
    std::unordered_map<int, std::vector<Item*>> byItemId_;
    std::map<int, int> tuJianLoveLevels_;
};
