// What a player has raised is never used up by mistake: with a fresh one beside it, each page takes that, and it asks before it
// takes the other.
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/ItemType.h"
#include "tests/Items/Smithy.h"

namespace {

// Leads each page that uses up copies of an item through the same two rounds. In the first, enough
// fresh copies lie beside a raised one, and the page must take the fresh ones. In the second the
// raised one is needed as well, and it may go only once the question is agreed to. The rows of a
// table tell what differs: the item, how many copies go, what raises one, how to reach the page
// and which buttons to tap.
constexpr int blueSteel = 170002, mare = 30901, elixir = 731002, meteorHeart = 736001;

using Change = void (*)(ROLE_ITEM_INFO&);

class Raised : public Smithy {
protected:
    // The hero who is to rise is changed before his page opens, so that the page finds him ready.
    // The slots can be filled only once the tab is there.
    void openHero(const char* tab, Change ready) {
        change(fighter(0), ready);
        gain(liaoHua, 2);    // whom an awakening takes as well
        mainScene().enterFightHeroUPAll(fighter(0));
        tapAndWait(tab);
        filledByHand_ = fillSlots();
    }
    void openWeapon(const char* tab, Change ready) {
        change(weapon_, ready);
        mainScene().enterSuperWeapon(weapon_);
        tapAndWait(tab);
        filledByHand_ = fillSlots();
    }

    // Made with the fixture, before the test begins. It is of the same kind as the copies that the
    // weapon rows use up.
    const int64_t weapon_ = gain(blueSteel);
    // What fillSlots() gave for the page opened last. Rows that don't go through openHero() or
    // openWeapon() leave it as it was.
    int filledByHand_ = 0;
};

}    // namespace

TEST_F(Raised, IsUsedUpOnlyAfterAQuestionAndWhenNoFreshOneIsThere) {
    change(weapon_, [bearer = fighter(2)](ROLE_ITEM_INFO& weapon) { weapon.ownerUuid = bearer; });
    for (const int item : {elixir, meteorHeart}) gain(item, 500);
    const struct {
        const char* what;
        int item, count;
        Change grow;
        std::function<void()> choose;
        const char *use, *agree;
    } cases[] = {
        {"an awakening", zhaoYun, 1, [](ROLE_ITEM_INFO& hero) { hero.level = 60; },
         [&] { openHero("buttonTab_wakeUp", [](ROLE_ITEM_INFO& hero) { hero.jueXingLevel = 2, hero.heroStar = 12; }); },
         "Transform", "OKButton"},
        {"a class of flying up", zhaoYun, 1, [](ROLE_ITEM_INFO& hero) { hero.tuPoLevel = 1; },
         [&] {
             openHero("buttonTab_fly", [](ROLE_ITEM_INFO& hero) {
                 hero.jueXingLevel = 4;
                 hero.flyUp.flyUpClass = 1, hero.flyUp.star = 5;
             });
         },
         "FlyBtnClick", "OKButton"},
        {"a weapon's stage", blueSteel, 1, [](ROLE_ITEM_INFO& weapon) { weapon.level = 2; },
         [&] {
             openWeapon("star_btn", [](ROLE_ITEM_INFO& weapon) { weapon.level = 1, weapon.starExp = weapons::starsOfStage; });
         },
         "miPromote", "OKButton"},
        {"a weapon's awakening", blueSteel, 1, [](ROLE_ITEM_INFO& weapon) { weapon.starExp = 1; },
         [&] { openWeapon("step_btn", [](ROLE_ITEM_INFO& weapon) { weapon.jueXingLevel = 1; }); }, "menuCallbackPromote",
         "OKButton"},
        {"a weapon's forging", blueSteel, 1, [](ROLE_ITEM_INFO& weapon) { weapon.forgingStar = 1; },
         [&] {
             openWeapon("forge_btn", [](ROLE_ITEM_INFO& weapon) {
                 weapon.jueXingLevel = 8;
                 weapon.forgingStage = 1, weapon.forgingStar = 4;
             });
         },
         "menuCallbackPromote_forge", "OKButton"},
        {"the war flag", mare, 1, [](ROLE_ITEM_INFO& mount) { mount.mountRankExp = 1; },
         [] {
             mainScene().enterMasterFlagLayer();
             play::wait(1);
             tap("MasterFlagStuff.miClick");
         },
         "MasterFlagLayer.qianghuaBtn", "OKButton"},
        {"a promotion", goldSword, 1, [](ROLE_ITEM_INFO& sword) { sword.exp = 100; },
         [&] {
             open(guanYus());
             tapAndWait("WeaponInfoDetail1.miPromote");
             tap("miClick");
         },
         "miPromote0", "OKButton"},
        {"the furnace", goldSword, 4, [](ROLE_ITEM_INFO& sword) { sword.exp = 40; },
         [] {
             mainScene().enterEquipRecycle(true, 0, 1);
             play::wait(1);
             tapAndWait("PutIN");
         },
         "Compose", "OKButton"},
        {"a quick sale", luBu, 1, [](ROLE_ITEM_INFO& god) { god.tuPoLevel = 2; },
         [] {
             mainScene().selectBag(0, false);
             play::wait(1);
             tapAndWait("sellBtnClick");
             tap("itemBtn");
         },
         "sellBtn", "BagLayer_fastSellTip.OK"},
    };
    for (const auto& [what, item, count, grow, choose, use, agree] : cases) {
        // Clears out what could stand in for the copies made below: things of the item's type, and
        // variant pieces. The item of a case must have a row in the table, as it is read without a
        // check.
        loseSpare([item = item](int other) {
            const ItemTableData* row = ItemTableData::getById(other);
            return row && (row->type == ItemTableData::getById(item)->type || row->type == ItemType::VariantPiece);
        });
        gain(item, count);
        const int64_t grown = gain(item);
        change(grown, grow);
        // Looked up by uuid each time, as a count can't tell the raised copy from a fresh one.
        const auto isThere = [&] { return Role::self()->bag.getByUUID(grown) != nullptr; };
        const int before = held(item);
        choose();
        tapAndWait(use, 2);
        // A difference, so other copies that he holds don't matter. For the furnace 4 fresh ones
        // go, and the raised one stays.
        EXPECT_EQ(before - held(item), count) << what;
        EXPECT_TRUE(isThere()) << what;
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);

        // Now one fresh copy is missing: the furnace gets 3 for its 4, and where a page takes 1
        // there is none.
        if (count > 1) gain(item, count - 1);
        choose();
        // Only pages with slots are asked, since elsewhere the number would be that of an earlier
        // row.
        if (shown("MaterialSlots")) EXPECT_GT(filledByHand_, 0) << what;
        tapAndWait(use);
        EXPECT_TRUE(isThere()) << what;
        tapAndWait(agree, 2);
        EXPECT_FALSE(isThere()) << what;
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);
    }
}
