// What a hero has, against all that can happen to him: nothing is lost, and whoever fights has what he can wear.
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/ascension.h"
#include "protocol/gem.h"
#include "protocol/hero.h"
#include "protocol/mount.h"
#include "protocol/role.h"
#include "server/Fight.h"
#include "tests/Heroes/Veteran.h"

namespace {

// The tests dress a hero on the server with one thing of each of seven kinds, let something happen
// to him, and then ask two questions. had() reads from the client what a hero has, and inBag()
// asks the server what lies free. Both answer with one flag for each kind in the same order, so
// the two lists can be checked against each other.
class Belongings : public Veteran {
protected:
    static constexpr int sword = 10011, seal = 12001, longbow = 736100, pup = 22003, turtleRune = 27001, craneWing = 33003,
                         horse = 30201;
    // This order is the order of the flags in had() and inBag(). inBag() follows it by itself, but
    // had() lists its checks by hand and must be kept in step.
    static constexpr int kinds[] = {sword, seal, longbow, pup, turtleRune, craneWing, horse};
    using Each = std::vector<bool>;    // of these

    // Puts a hero far enough along that the rune and the wing stay on him too. A fresh recruit
    // from gain() alone keeps neither.
    int64_t trained(int heroId) {
        const int64_t uuid = gain(heroId);
        happen([&](server::Player& p) {
            ROLE_ITEM_INFO& hero = *p.change(uuid);
            hero.level = 60;
            // Experience is set along with the level, to the amount at which level 60 begins for
            // his rarity, so that the two agree.
            hero.exp = RoleAssist::getBeginExpByLevel(60, HeroTableData::getById(heroId)->rarity, 0);
            hero.flyUp.flyUpClass = 4;
        });
        return uuid;
    }
    // Returns the uuid it was given, so that a case can name the newcomer as the heir in the same
    // expression.
    int64_t replaceFirst(int64_t by) {
        mainScene().request(STRUCT_NC_ROLE_HERO_USE{by, 1});
        play::wait(0.5f);
        return by;
    }
    // Clears before it gives: worn slots are emptied and owners removed, then the spare things are
    // dropped, and only then is one new thing of each kind handed out. The cases share one player,
    // and inBag() counts a kind only when exactly one is there, so a leftover from an earlier case
    // would spoil the result.
    void dress(int64_t uuid) {
        happen([&](server::Player& p) {    // what earlier ones have left
            ROLE_ITEM_INFO& hero = *p.change(uuid);
            std::ranges::fill(hero.runes, 0);
            std::ranges::fill(hero.flyUp.skills, 0);
            for (const auto& [thing, info] : server::Player::Items(p.items()))
                if (std::ranges::count(kinds, kindOf(info.itemId))) p.change(thing)->ownerUuid = p.change(thing)->fightPos = 0;
        });
        loseSpare([](int item) { return std::ranges::count(kinds, kindOf(item)) > 0; });
        // These four are handed over directly on the server. The rune, the wing and the horse go
        // by the client's requests below, which is why a wait follows them.
        for (const int kind : {sword, seal, longbow, pup}) {
            const int64_t thing = gain(kind);
            happen([&](server::Player& p) { EXPECT_TRUE(server::giveToHero(p, uuid, thing)); });
        }
        mainScene().request(STRUCT_NCS_ROLE_FUWEN_ADD{uuid, gain(turtleRune), 0});
        mainScene().request(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP{uuid, gain(craneWing), 0});
        // The horse is bound to a fight position and not to a hero's uuid, so the hero must
        // already stand in his place when this is sent.
        mainScene().request(STRUCT_NCS_ROLE_FLAG_UP_REQUEST{gain(horse), hero(uuid).info.fightPos});
        play::wait(0.5f);
    }
    static int kindOf(int itemId) {    // a worn rune is another item
        const int rune = RoleAssist::getFuWenYuanItemId(itemId);
        return rune ? rune : itemId;
    }
    // An heir who isn't there, such as the 0 that the "sold" and "used up" cases return, has
    // nothing: the flags are then all false.
    static Each had(int64_t by) {
        const Hero* hero = player().getHeroByUUID(by);
        if (!hero) return Each(std::size(kinds));
        const auto is = [](int64_t uuid, int kind) {
            const Item* thing = player().bag.getByUUID(uuid);
            return thing && kindOf(thing->info.itemId) == kind;
        };
        // The mount is compared by fight position, since it passes to whoever stands there without
        // being put on again.
        const Item* mount = player().bag.getItemByID(horse);
        return {is(hero->equips[0], sword),
                is(hero->treasure, seal),
                is(hero->shenBing, longbow),
                is(hero->pet, pup),
                is(hero->info.runes[0], turtleRune),
                is(hero->info.flyUp.skills[0], craneWing),
                mount && mount->info.fightPos == hero->info.fightPos};
    }
    // A flag is true only when exactly one free thing of the kind is there, so a thing that was
    // doubled fails the test just as a lost one does.
    Each inBag() {
        Each free;
        happen([&](server::Player& p) {
            for (const int kind : kinds) free.push_back(server::held(p, server::inBag(kind, 0)) == 1);
        });
        return free;
    }
};

}    // namespace

TEST_F(Belongings, StayWithWhoeverFightsOrGoToTheBag) {
    constexpr int luMengInWhite = 25044, captain = 25042, taishiCi = 25006;
    const Each all(std::size(kinds), true), none(std::size(kinds));
    // The two false flags are the rune and the wing, which a hero without the levels for them
    // can't keep.
    const Each butWhatLevelsOpen{true, true, true, true, false, false, true};
    // Also takes the position from all else that shares it, such as the horse. The hero's own
    // position is cleared last because the loop compares with it; cleared earlier, the loop would
    // look for things at position 0.
    const auto leave = [&](int64_t uuid) {    // as whoever was replaced before his things were passed on
        happen([&](server::Player& p) {
            for (const auto& [other, thing] : server::Player::Items(p.items()))
                if (thing.fightPos == p.item(uuid)->fightPos && other != uuid) p.change(other)->fightPos = 0;
            p.change(uuid)->fightPos = 0;
        });
    };
    const struct {
        const char* what;
        int heroId;
        std::function<int64_t(int64_t hero)> happens;    // who has his things then
        Each kept;
    } cases[] = {
        {"replaced", luBu, [&](int64_t) { return replaceFirst(trained(taishiCi)); }, all},
        {"replaced by a recruit", luBu, [&](int64_t) { return replaceFirst(gain(taishiCi)); }, butWhatLevelsOpen},
        {"reborn", luBu,
         [&](int64_t hero) {
             mainScene().request(STRUCT_NCS_ROLE_HERO_CHONGSHENG{hero});
             return hero;
         },
         butWhatLevelsOpen},
        {"in another form", luMengInWhite,
         [&](int64_t hero) {
             // Both forms are entered on his card first, so that the request has a second one to
             // switch to.
             happen([&](server::Player& p) { p.change(hero)->qianZhi = {{luMengInWhite, captain}, {0, 0}}; });
             mainScene().request(STRUCT_NCS_SWITCH_QIANZHI_HERO{hero, captain});
             return hero;
         },
         all},
        {"sold", luBu,
         [&](int64_t hero) {
             leave(hero);
             mainScene().request(STRUCT_NC_ROLE_ITEM_SELL{hero, 1});
             return 0;
         },
         none},
        {"used up", luBu,
         [&](int64_t hero) {
             leave(hero);
             // He is the material here, one card of him, and not the hero who is raised.
             mainScene().request(STRUCT_NC_ROLE_HERO_UP_STAR{fighter(0), {{hero, 1}}});
             return 0;
         },
         none},
    };
    for (const auto& [what, heroId, happens, kept] : cases) {
        const int64_t hero = replaceFirst(trained(heroId));
        ASSERT_EQ(fighter(0), hero) << what;
        dress(hero);
        ASSERT_EQ(had(hero), all) << what;
        const int64_t heir = happens(hero);
        play::wait(0.5f);
        // What the heir doesn't keep must lie in the bag. For butWhatLevelsOpen the flipped flags
        // are true for the rune and the wing alone: these two are free once, and the other five
        // aren't free at all.
        Each lost = kept;
        lost.flip();
        EXPECT_EQ(had(heir), kept) << what;
        EXPECT_EQ(inBag(), lost) << what;
        // The client reckons its own fight points, and they must match what the server finds for
        // the same side after the change.
        int power = 0;
        happen([&](server::Player& p) { power = server::sideOf(p).power; });
        EXPECT_EQ(player().getFightPoint(), power) << what;
    }
}
