// Everything in the bag is an Item: the server's record of it, its rows, and the rules of its kind.
#pragma once

#include "protocol/bag.h"

struct ItemTableData;
class RoleItemsAttr;
namespace stage {
class Node;
}

class Item {
public:
    Item(const ROLE_ITEM_INFO&, RoleItemsAttr* bag);
    virtual ~Item();

    virtual int getAttack() const { return 0; }
    virtual int getArmor() const { return 0; }
    virtual int getSpeed() const { return 0; }
    virtual int getHp() const { return 0; }

    void update(const ROLE_ITEM_INFO&);            // a newer record of it
    virtual void resetStaticData(int id);          // it has become another item
    virtual const char* getCCBName() const = 0;    // the class of its cell in the bag
    stage::Node* getCCBLayer();                    // that cell, dressed, or null; built by the bag's screens

    bool IsHaveGetQianZhiByHeroId(int heroId) const;    // whether this is, or was, that hero

    ROLE_ITEM_INFO info;       // as the server sent it last
    ItemTableData* itemRow;    // null for an unknown id
    RoleItemsAttr* const bag;

private:
    void complete();    // what the server may leave out of a record
};

// An item whose kind has a table of its own.
template<class T> class ItemOf : public Item {
public:
    ItemOf(const ROLE_ITEM_INFO&, RoleItemsAttr* bag);
    void resetStaticData(int id) override;

    T* row;    // null when that table lacks it
};
