/*
 * Checks how the bag takes lists of items: parseRoleBag replaces the whole content, updateItem
 * changes single things and deleteItem takes pieces away. The tests then compare the views that
 * have to agree, such as the maps by kind, the lists by item id and the equips of a hero. The
 * item's row decides which kind of object is made, so rows must exist before the list that uses
 * them.
 */
#include "tests/model/Model.h"

#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/Hero.h"

namespace {

// By Model's item types, 1001 is a hero, 200 an equip for slot 2 and 5 a material. 4711 has no row
// on purpose: it is the unknown item.
struct Bag : Model {
    Bag() {
        row<ItemTableData>(1001).type = 0;
        row<ItemTableData>(200).type = 1;
        row<EquipTableData>(200).slot = 2;
        row<ItemTableData>(5).type = 3;
    }
    RoleItemsAttr& bag = player.bag;
};

}    // namespace

TEST_F(Bag, SyncLinksWhatIsWornAndDropsTheRest) {
    bag.parseRoleBag({{.uuid = 2, .itemId = 200, .ownerUuid = 1},
                      {.uuid = 1, .itemId = 1001},
                      {.uuid = 1, .itemId = 5},
                      {.uuid = 3, .itemId = 4711},
                      {.uuid = 4, .itemId = 200, .ownerUuid = 99}});
    ASSERT_EQ(bag.heroes.size(), 1u);
    EXPECT_EQ(bag.heroes[1]->equips[2], 2);    // the owner came later
    EXPECT_TRUE(bag.materials.empty());        // of a unique id that comes twice the first counts
    // The things with unique ids 1, 2 and 4 are left.
    EXPECT_EQ(bag.getAllStackNum(), 3);        // an unknown item is left out, one with an absent owner isn't
}

TEST_F(Bag, RefsDontOutliveWhatTheyName) {
    bag.parseRoleBag({{.uuid = 1, .itemId = 1001, .fightPos = 1}, {.uuid = 2, .itemId = 1001}});
    // A HeroRef looks its hero up anew, so it survives a sync that replaces the objects and gives
    // null once the hero is gone.
    const HeroRef first = bag.heroes[1], second = bag.heroes[2];
    player.lineup = {first};
    bag.parseRoleBag({{.uuid = 1, .itemId = 1001}});
    EXPECT_EQ(first.get(), bag.heroes[1]);    // another object, the same hero
    EXPECT_EQ(second.get(), nullptr);

    player.SetRoleValue(RV_LEVEL, 30);
    role<RoleEquipment>().newEquipUuids = {7};
    auto& equipment = role<RoleEquipment>();
    // delSelf empties the player and its parts in place. References taken before, such as Model's
    // player, must stay valid.
    Role::delSelf();
    EXPECT_EQ(first.get(), nullptr);
    EXPECT_TRUE(player.lineup.empty());
    EXPECT_TRUE(equipment.newEquipUuids.empty());
    EXPECT_EQ(Role::self(), &player);
    EXPECT_EQ(player.GetRoleValue(RV_LEVEL), 0);
    EXPECT_EQ(player.GetRoleValue(RV_TOWER_FLOOR), -1);
}

TEST_F(Bag, UpdateMovesWhatIsWornAndGoesOnAfterAnUnknownItem) {
    bag.parseRoleBag({{.uuid = 1, .itemId = 1001}, {.uuid = 2, .itemId = 1001}, {.uuid = 3, .itemId = 200, .ownerUuid = 1}});
    // The unknown item is logged and passed over, and the result is still true. The equip leaves
    // the slot of hero 1 as it enters that of hero 2.
    EXPECT_TRUE(bag.updateItem({{.uuid = 9, .itemId = 4711}, {.uuid = 3, .itemId = 200, .ownerUuid = 2, .level = 7}}));
    EXPECT_EQ(bag.heroes[1]->equips[2], 0);
    EXPECT_EQ(bag.heroes[2]->equips[2], 3);
    EXPECT_EQ(bag.equips[3]->info.level, 7);
    EXPECT_EQ(device.lines, std::vector<std::string>{"update of an unknown item 4711"});

    row<ItemTableData>(201).type = 1;
    // A new item id of the same kind is accepted, and the thing must move from the list of 200 to
    // that of 201.
    bag.updateItem({{.uuid = 3, .itemId = 201, .ownerUuid = 2}});    // it has become another one
    EXPECT_TRUE(bag.itemsOf(200).empty());
    EXPECT_EQ(bag.getItemByID(201), bag.equips[3]);
    EXPECT_FALSE(bag.updateItem({{.uuid = 1, .itemId = 5}}));    // but no hero becomes a material
    EXPECT_EQ(bag.heroes[1]->info.itemId, 1001);
}

TEST_F(Bag, DeletesOnlyWhatIsFreeAndThere) {
    bag.parseRoleBag({{.uuid = 1, .itemId = 5, .count = 5},
                      {.uuid = 2, .itemId = 1001, .count = 1, .fightPos = 1},
                      {.uuid = 3, .itemId = 200, .ownerUuid = 2, .count = 1}});
    // Of 5 pieces, 6 or -1 can't be taken and nothing changes; 2 leaves 3, and a count of 0 takes
    // these.
    EXPECT_FALSE(bag.deleteItem(1, 6));
    EXPECT_FALSE(bag.deleteItem(1, -1));
    EXPECT_TRUE(bag.deleteItem(1, 2));
    EXPECT_EQ(bag.materials[1]->info.count, 3);
    EXPECT_TRUE(bag.deleteItem(1, 0));    // all
    EXPECT_EQ(bag.getByUUID(1), nullptr);
    EXPECT_TRUE(bag.materials.empty());
    EXPECT_TRUE(bag.itemsOf(5).empty());
    EXPECT_FALSE(bag.deleteItem(2, 1));    // in the line-up
    EXPECT_FALSE(bag.deleteItem(3, 1));    // worn
}

TEST_F(Bag, ListsABookByWhereItIs) {
    row<ItemTableData>(60).type = 21;
    bag.parseRoleBag({{.uuid = 1, .itemId = 60, .bookInPalace = 1}});
    EXPECT_TRUE(bag.palaceBooks.count(1) && !bag.bagBooks.count(1));
    // An update states the whole thing: bookInPalace, not given here, counts as 0 and moves the
    // book back to the bag.
    bag.updateItem({{.uuid = 1, .itemId = 60}});
    EXPECT_TRUE(!bag.palaceBooks.count(1) && bag.bagBooks.count(1));
    // A book with an owner is in neither place, though no hero 8 exists; only allBooks still has
    // it.
    bag.updateItem({{.uuid = 1, .itemId = 60, .ownerUuid = 8}});
    EXPECT_TRUE(!bag.palaceBooks.count(1) && !bag.bagBooks.count(1) && bag.allBooks.count(1));
}
