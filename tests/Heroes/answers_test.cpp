// What our server does with requests about heroes that no screen would send.
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/MessageId.h"
#include "protocol/ascension.h"
#include "protocol/equipment.h"
#include "protocol/gem.h"
#include "protocol/hero.h"
#include "protocol/role.h"
#include "server/heroes.h"
#include "tests/OnServer.h"

namespace {

using namespace server;

// Sends requests over a bare connection, without any screen, and compares the reply with what the
// server then has on record. Each test first builds its cards on the server with gain(), already
// in the state it needs. Requests that must change nothing mostly go through refusal(), which also
// demands that no other message comes; those that must succeed go through ask(), and item() then
// reads the cards anew.
constexpr int zhaoYun = 25001, guanYu = 25002, liaoHua = 25004, luBu = 25017, luBuAscended = 25018;

class HeroAnswers : public OnServer {
protected:
    // The card is edited before it is added, so it enters the record with its level, slot or owner
    // already set.
    int64_t gain(int itemId, const std::function<void(ROLE_ITEM_INFO&)>& made = [](ROLE_ITEM_INFO&) {}) {
        ROLE_ITEM_INFO thing = newItem(itemId);
        made(thing);
        int64_t uuid = 0;
        veteran.happen([&](Player& p, Answer&) { uuid = addItems(p, thing, 1).back(); });
        return uuid;
    }
    int64_t fighter(size_t place) {
        int64_t uuid = 0;
        veteran.happen([&](Player& p, Answer&) { uuid = lineUpOf(p).at(place); });
        return uuid;
    }
    std::optional<ROLE_ITEM_INFO> item(int64_t uuid) {
        std::optional<ROLE_ITEM_INFO> found;
        // This copies the record, so an earlier copy doesn't follow later changes and each check
        // has to call item() again. A card that is gone gives an empty optional.
        veteran.happen([&](Player& p, Answer&) { found = p.item(uuid) ? std::optional(*p.item(uuid)) : std::nullopt; });
        return found;
    }
    // The reply is all that he hears.
    template<class Reply> Reply refusal(const auto& request) {
        const Reply reply = veteran.ask<Reply>(request);
        // An update beside the reply would mean that something was changed or paid after all.
        EXPECT_EQ(veteran.ids(), std::vector{Reply::message_id_});
        return reply;
    }

    BareLine& veteran = line("veteran");
};

TEST_F(HeroAnswers, ExperienceStopsBelowTheLevelAfterThePlayers) {
    using Reply = STRUCT_NCS_ROLE_HERO_LEVELUP_RTN;
    const int64_t uuid = fighter(1);
    // A count of nought, an item that is no token, a huge count, and a negative count beside a
    // good one. The last shows that a request is refused as a whole: the good token must not count
    // either.
    for (const std::map<int32_t, int32_t>& tokens :
         {std::map{std::pair(800, 0)}, {{255, 1}}, {{800, 999999}}, {{800, -1}, {802, 1}}}) {
        const auto reply = refusal<Reply>(STRUCT_NCS_ROLE_HERO_LEVELUP{uuid, tokens});
        EXPECT_EQ(reply.expAfter, reply.expBefore);
    }
    // So many tokens would carry him further, but the experience stops one point short of level
    // 101. He therefore stays at 100, and even a single token more is refused.
    EXPECT_EQ(veteran.ask<Reply>(STRUCT_NCS_ROLE_HERO_LEVELUP{uuid, {{802, 4000}}}).expAfter,
              RoleAssist::getBeginExpByLevel(101, 5, 3) - 1);
    EXPECT_EQ(item(uuid)->level, 100);
    refusal<Reply>(STRUCT_NCS_ROLE_HERO_LEVELUP{uuid, {{802, 1}}});

    // At the top there is no next level to stay below, so the limit is the very start of level 120
    // and not one point less than the start of 121.
    constexpr int last = 120;
    veteran.happen([&](Player& p, Answer& a) {
        p.value(RV_LEVEL) = last;
        give(p, {items(802, 99999)}, a);
    });
    EXPECT_EQ(veteran.ask<Reply>(STRUCT_NCS_ROLE_HERO_LEVELUP{uuid, {{802, 90000}}}).expAfter,
              RoleAssist::getBeginExpByLevel(last, 5, 3))
        << "no level follows";
    refusal<Reply>(STRUCT_NCS_ROLE_HERO_LEVELUP{uuid, {{802, 1}}});
}

TEST_F(HeroAnswers, OnlyFreeHeroesAreFedAndLeaveWhatTheyWore) {
    using Reply = STRUCT_NS_ROLE_HERO_UP_STAR;
    const int64_t uuid = fighter(0), spare = gain(liaoHua);
    const int64_t assistant = gain(liaoHua, [](auto& hero) { hero.relationSlot = 1; });
    const int64_t sword = gain(10001, [&](auto& piece) { piece.ownerUuid = spare; });
    // In turn: the hero himself, another fighter, an assistant, a sword, two of a card that is
    // there once, and none of it. Fighters and assistants have results of their own, 3 and 4.
    const std::tuple<int64_t, int, int> cases[] = {{uuid, 1, 1},  {fighter(1), 1, 3}, {assistant, 1, 4},
                                                   {sword, 1, 1}, {spare, 2, 1},      {spare, 0, 1}};
    for (const auto& [material, count, result] : cases)
        EXPECT_EQ(refusal<Reply>(STRUCT_NC_ROLE_HERO_UP_STAR{uuid, {{material, count}}}).result, result);
    refusal<STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE>(STRUCT_NCS_ROLE_HERO_UP_STAR_FROM_JIE{uuid});    // three steps are missing

    EXPECT_EQ(veteran.ask<Reply>(STRUCT_NC_ROLE_HERO_UP_STAR{uuid, {{spare, 1}}}).result, 0);
    EXPECT_EQ(item(uuid)->starExp, 100);
    EXPECT_FALSE(item(spare));
    // The card that was fed is gone, so the sword must not go on naming it as its owner.
    EXPECT_EQ(item(sword)->ownerUuid, 0);
}

TEST_F(HeroAnswers, AnAwakeningTakesExactlyWhatItNeeds) {
    using Reply = STRUCT_NS_ROLE_HERO_REBORN_RESULT;
    const int64_t uuid = fighter(0), one = gain(liaoHua), other = gain(liaoHua);
    const int64_t assistant = gain(liaoHua, [](auto& hero) { hero.relationSlot = 1; });
    // He needs two different free cards of Liao Hua. Wrong are none, one, the same one twice, one
    // who assists, another hero, a uuid of nobody, and one card too many.
    const std::vector<int64_t> wrong[] = {
        {}, {one}, {one, one}, {one, assistant}, {one, gain(guanYu)}, {one, 0}, {one, other, gain(liaoHua)}};
    for (const auto& materials : wrong) EXPECT_FALSE(refusal<Reply>(STRUCT_NC_ROLE_HERO_REBORN{uuid, materials}).success);
    EXPECT_FALSE(refusal<Reply>(STRUCT_NC_ROLE_HERO_REBORN{gain(zhaoYun), {one, other}}).success);    // of level 1

    EXPECT_TRUE(veteran.ask<Reply>(STRUCT_NC_ROLE_HERO_REBORN{uuid, {one, other}}).success);
    // All changes come in a single update, and the reply follows when the client already knows
    // them.
    EXPECT_EQ(veteran.heard<STRUCT_NS_ROLE_ITEM_UPDATE>().size(), 1u);
    EXPECT_EQ(veteran.ids().back(), Reply::message_id_);
    // The card notes whom it has consumed, by item and count. The next test fills the same field
    // to make a rebirth return more or fewer heroes.
    EXPECT_EQ(item(uuid)->fedHeroes, (std::map<int32_t, int32_t>{{liaoHua, 2}}));
}

TEST_F(HeroAnswers, ARebirthNeedsIngotsAndRoomAndKeepsABreakthrough) {
    using Reply = STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN;
    // An awakened hero with a breakthrough, who has consumed the given number of Liao Hua.
    const auto grown = [&](int fed) {
        return gain(luBu, [&](ROLE_ITEM_INFO& hero) {
            hero.jueXingLevel = 3;
            hero.tuPoLevel = 2;
            hero.fedHeroes[liaoHua] = fed;
        });
    };
    const int64_t uuid = grown(2);
    // A fresh card has nothing to undo.
    EXPECT_NE(refusal<Reply>(STRUCT_NCS_ROLE_HERO_CHONGSHENG{gain(luBu)}).result, 0);
    // For 900 fed heroes the bag has no room. This doesn't go through refusal(), as a message
    // about the full bag comes too.
    EXPECT_NE(veteran.ask<Reply>(STRUCT_NCS_ROLE_HERO_CHONGSHENG{grown(900)}).result, 0);
    EXPECT_EQ(veteran.ids().back(), MessageId::BagFull);
    // One less than the price of 80, which the second order then sets exactly.
    EXPECT_EQ(veteran.order("value 3 79"), "");
    EXPECT_NE(refusal<Reply>(STRUCT_NCS_ROLE_HERO_CHONGSHENG{uuid}).result, 0);
    EXPECT_EQ(veteran.order("value 3 80"), "");
    EXPECT_EQ(veteran.ask<Reply>(STRUCT_NCS_ROLE_HERO_CHONGSHENG{uuid}).result, 0);
    // The awakening falls from 3 back to 1, while the breakthrough stays at 2.
    EXPECT_EQ(std::pair(item(uuid)->jueXingLevel, item(uuid)->tuPoLevel), std::pair(1, 2));
}

TEST_F(HeroAnswers, ARebirthGivesBackTheSameInEveryForm) {
    constexpr int captain = 25042, inWhite = 25044;    // one of rarity 2, and one of 4
    const int64_t uuid = gain(captain, [](ROLE_ITEM_INFO& hero) {
        hero.level = 60;
        hero.exp = RoleAssist::getBeginExpByLevel(60, 2, 0);
        hero.heroStar = 5;
        hero.starExp = 600;
        // Both forms are unlocked from the start, so that the switches below need no scroll.
        hero.qianZhi = {{captain, inWhite}, {0, 0}};
    });
    const auto returned = [&] {
        // The client's own calculation is applied to the server's card, so what is compared is
        // what a player would be promised.
        const Hero hero(*item(uuid), nullptr);
        std::map<int, int> items = RoleAssist::getHeroRebornReturnAllItems(&hero, true);
        std::erase_if(items, [](const auto& entry) { return entry.second <= 0; });
        return items;
    };
    const std::map<int, int> before = returned();
    EXPECT_EQ(before.size(), 3u);    // for his levels, his steps and his star
    // There, back and there again: a loss by rounding when his progress is converted between the
    // rarities would show after one of the switches.
    for (const int form : {inWhite, captain, inWhite}) {
        EXPECT_TRUE(veteran.ask<STRUCT_NSC_SWITCH_QIANZHI_HERO>(STRUCT_NCS_SWITCH_QIANZHI_HERO{.heroUuid = uuid, .heroId = form})
                        .success);
        EXPECT_EQ(returned(), before) << form;
    }
}

// Nobody could take a rune or a skill out of a locked one.
TEST_F(HeroAnswers, ARebirthEmptiesTheSlotsThatItLocks) {
    constexpr int turtle = 27001, craneWing = 33003;
    const int64_t uuid = gain(luBu, [](ROLE_ITEM_INFO& hero) { hero.level = 60, hero.flyUp.flyUpClass = 3; }),
                  stack = gain(turtle), skill = gain(craneWing);
    // Counts only the runes that lie loose in the bag, so one that is set into a slot is missing
    // here until the rebirth returns it.
    const auto free = [&] {
        int64_t count = 0;
        veteran.happen([&](Player& p, Answer&) { count = held(p, inBag(turtle, 0)); });
        return count;
    };
    const int64_t before = free();
    veteran.ask<STRUCT_NCS_ROLE_FUWEN_ADD>(STRUCT_NCS_ROLE_FUWEN_ADD{uuid, stack, 0});
    EXPECT_NE(item(uuid)->runes.at(0), 0);
    EXPECT_EQ(free(), before - 1);
    veteran.send(STRUCT_NCS_ROLE_HERO_FLYUP_SKILL_UP{uuid, skill, 0});
    // Unlike the rune, the skill keeps its own record while it is in use and only names the hero
    // as its owner.
    EXPECT_EQ(item(skill)->ownerUuid, uuid);
    EXPECT_EQ(veteran.ask<STRUCT_NCS_ROLE_HERO_CHONGSHENG_RTN>(STRUCT_NCS_ROLE_HERO_CHONGSHENG{uuid}).result, 0);
    // Five slots, each with 0 for empty.
    EXPECT_EQ(item(uuid)->runes, std::vector<int64_t>(5));
    EXPECT_EQ(free(), before);
    EXPECT_EQ(item(skill)->ownerUuid, 0);
}

TEST_F(HeroAnswers, WhoReplacesAHeroTakesHisThingsAndNobodyServesTwice) {
    using Reply = STRUCT_NC_ROLE_HERO_USE_RTN;
    // The newcomer is an assistant in slot 3, so that taking a place must also free that slot.
    const int64_t leaving = fighter(0), coming = gain(luBu, [](auto& hero) { hero.relationSlot = 3; });
    const int64_t sword = gain(10011, [&](auto& piece) { piece.ownerUuid = leaving; });
    const int64_t ownSword = gain(10001, [&](auto& piece) { piece.ownerUuid = coming; });
    const int64_t treasure = gain(12001, [&](auto& piece) { piece.ownerUuid = leaving; });
    // Places outside 1 to 8, a sword instead of a hero, one who fights already, and further cards
    // of heroes who serve, among them Lu Bu's ascended form while Lu Bu assists.
    const std::pair<int64_t, uint8_t> wrong[] = {{coming, 0},     {coming, 9},       {sword, 1},
                                                 {fighter(1), 1}, {gain(guanYu), 1}, {gain(luBuAscended), 1}};
    for (const auto& [uuid, place] : wrong) EXPECT_NE(refusal<Reply>(STRUCT_NC_ROLE_HERO_USE{uuid, place}).result, 0);

    EXPECT_EQ(veteran.ask<Reply>(STRUCT_NC_ROLE_HERO_USE{coming, 1}).result, 0);
    // Requests count the places from 1 and fighter() from 0, so place 1 is fighter(0).
    EXPECT_EQ(fighter(0), coming);
    // Three zeros in one sum: he assists no more, the other has left the line-up, and his own
    // sword is laid off in favour of the one he takes over.
    EXPECT_EQ(item(coming)->relationSlot + item(leaving)->fightPos + item(ownSword)->ownerUuid, 0);
    EXPECT_EQ(item(sword)->ownerUuid, coming);
    EXPECT_EQ(item(treasure)->ownerUuid, coming);
}

// Place 7 opens with a victory, and no level.
TEST_F(HeroAnswers, APlaceThatAVictoryOpensCanBeTaken) {
    using Reply = STRUCT_NC_ROLE_HERO_USE_RTN;
    BareLine& newcomer = line("graduate");
    EXPECT_EQ(newcomer.order("level 15"), "");
    // Each call brings a new card of a different hero, as nobody may serve twice. A refusal at
    // place 7 is thus about the place.
    const auto join = [&](int itemId, uint8_t place) {
        int64_t uuid = 0;
        newcomer.happen([&](Player& p, Answer&) { uuid = addItems(p, newItem(itemId), 1).back(); });
        return newcomer.ask<Reply>(STRUCT_NC_ROLE_HERO_USE{uuid, place}).result;
    };
    for (uint8_t place = 1; place <= 6; ++place) EXPECT_EQ(join(25000 + place, place), 0);
    EXPECT_NE(join(25007, 7), 0);
    EXPECT_EQ(newcomer.order("won 3 4"), "");
    EXPECT_EQ(join(25008, 7), 0);
    // The victory opens place 7 alone; the next one stays closed.
    EXPECT_NE(join(25009, 8), 0);
}

}    // namespace
