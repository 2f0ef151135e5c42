// Pets: summoning, owners, growth, skills, training and collections.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/PetRules.h"
#include "Classes/public/StaticData/PetTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "server/Fight.h"
#include "tests/Heroes/Veteran.h"

namespace {

using Change = std::map<int, int>;

// Plays through the life of a pet, from its summoning to its place in a collection, by tapping the
// pet screens. The helpers open a page, look a pet up in the game's own data, or alter it on the
// server by its uuid. Results are read from three sides: the labels shown, the client's player and
// the server's. Several tests end by comparing the fighting power which client and server reckon
// separately, so a bonus missing on one side is noticed.
class Pets : public Veteran {
protected:
    // Young and adult forms stand in pairs: evolving turns the hatchling 22005 into the tortoise
    // 22006, and the pup 22003 would become the wolf 22004.
    static constexpr int wolfPup = 22003, wolf = 22004, hatchling = 22005, tortoise = 22006, calf = 22007;
    static constexpr int calfTrack = 734003, food = 734010, tonic = 734011, lore = 734018;

    static void open(int petId, const char* page = "info") {
        mainScene().enterPetMainPanel(petId);
        play::wait(1);
        tap(std::string("Pet_MainPanel.") + page);
    }
    // Throws when the pet is not owned, so a test stops there with a reason. The reference points
    // into the game's data: copy what must outlive a change.
    static const ROLE_ITEM_INFO& pet(int petId) {
        if (const Pet* found = pets::owned(petId)) return found->info;
        throw play::Trouble("he has no such pet");
    }
    void change(int petId, const std::function<void(ROLE_ITEM_INFO&)>& how) {
        // The uuid is looked up on the client while the lambda is made, before happen() runs; the
        // server's player is then addressed by that uuid and not by the kind of pet.
        happen([&, uuid = pet(petId).uuid](server::Player& p) { how(*p.change(uuid)); });
    }
    // Takes the first row of the list. The present owner is not in it, so a second call for the
    // same pet moves it to another hero.
    static void chooseFirstHero() {
        tap("SpeedIcon1");
        play::wait(0.6f);
        tap("HerofulingClick");
        play::wait(1);
    }
    // The server's figure comes from the side it would send into a duel, so this also covers what
    // pets and collections add there.
    void expectServersPower() {
        int power = 0;
        happen([&](server::Player& p) { power = server::sideOf(p).power; });
        EXPECT_EQ(player().getFightPoint(), power);
    }
};

// Checks which of the four pairs of parameters a kind prints, at skill level 2. A pair is a base
// and a percentage per level: 10 and 5 give 10 * (1 + 2 * 0.05) = 11.0, and 30 and 5 give 33.0.
// Kind 19 prints the first and third pair, kind 20 the second and fourth. Kind 12 prints its -10
// as 11.0, without the sign.
TEST(PetSkillValues, FollowTheRuleOfTheirKind) {
    struct Case {
        int kind;
        std::array<int, 8> parameters;
        const char *form, *text;
    };
    const Case cases[] = {
        {19, {10, 5, 20, 5, 30, 5, 40, 5}, "%.1f %.1f", "11.0 33.0"},
        {20, {10, 5, 20, 5, 30, 5, 40, 5}, "%.1f %.1f", "22.0 44.0"},
        {26, {10, 5, 20, 5, 30, 5, 40, 5}, "%.1f %.1f %.1f", "11.0 22.0 44.0"},
        {12, {-10, 5, 0, 0, 30, 5, 40, 5}, "%.1f %.1f %.1f", "11.0 33.0 44.0"},
        {23, {5, 0, 3000, 1250, 6, 0, 11, 2}, "%d %.1f", "5 1.5"},
    };
    for (const Case& c : cases) {
        const PvpPetSkillTableData skill{.details = c.form, .kind = c.kind, .parameters = c.parameters};
        EXPECT_EQ(pets::skillDescription(skill, 2), c.text) << c.kind;
    }
}

TEST_F(Pets, TracksSummonOneAndARefusalLeavesThePagesWorking) {
    open(calf);
    // This goes to the server directly and not through the fixture's happen(), so the client still
    // believes it has tracks enough and sends a request that the server refuses.
    server().happen([](server::Player& p, server::Answer&) {    // the game hears of it too late
        for (const auto& [uuid, thing] : server::Player::Items(p.items()))
            if (thing.itemId == calfTrack) p.change(uuid)->count = 3;
    });
    tap("zhaohuan");
    EXPECT_FALSE(pets::owned(calf));
    tap("Pet_MainPanel.skill");
    EXPECT_EQ(play::shownText("pvpskilldetail", 8), textOf("PET_SILL_UNOPEN1", 8));    // what it could learn
    EXPECT_TRUE(shown("noskill") && !shown("Change"));
    press("skilllistBtn");
    EXPECT_TRUE(shown("Pet_SkillList"));
    press("guanbi");

    // 3 and 7 make the ten tracks that a summoning takes, which is why none are left at the end.
    gain(calfTrack, 7);
    tap("Pet_MainPanel.info");
    tap("zhaohuan");
    // The tap must be ignored while the summoning plays, so the info page is still there after the
    // wait.
    tap("Pet_MainPanel.skill");    // not while it comes
    play::wait(2);
    EXPECT_TRUE(shown("petinfo"));
    EXPECT_EQ(pet(calf).level, 0);
    EXPECT_EQ(stock()[calfTrack], 0);
}

TEST_F(Pets, AHeroCarriesOneAndGainsByIt) {
    const int power = player().getFightPoint();
    open(hatchling);
    chooseFirstHero();
    const int64_t first = pet(hatchling).ownerUuid;
    EXPECT_EQ(hero(first).pet, pet(hatchling).uuid);
    EXPECT_TRUE(shown("heroheadIcon"));
    EXPECT_GT(player().getFightPoint(), power);

    // A hero carries one pet: giving him the pup frees the hatchling, whose owner falls back to 0.
    open(wolfPup);
    chooseFirstHero();
    EXPECT_EQ(hero(first).pet, pet(wolfPup).uuid);
    EXPECT_EQ(pet(hatchling).ownerUuid, 0);
    // The same pup again, but the first row is now another hero, so the former owner is left with
    // none.
    chooseFirstHero();
    EXPECT_EQ(hero(first).pet, 0);
    expectServersPower();

    // Counted over the whole side. The hatchling has no owner by now, so the eight skills are
    // those of the pup.
    size_t skillsInDuels = 0;
    happen([&](server::Player& p) {
        for (const PVPFightAttr& fighter : server::sideOf(p).fighters) skillsInDuels += fighter.m_petSkills.size();
    });
    EXPECT_EQ(skillsInDuels, 8u);

    // The other way round: from the hero's own screen the pet is exchanged, and the free hatchling
    // takes the pup's place.
    const int64_t second = pet(wolfPup).ownerUuid;
    mainScene().enterFightHeroInfo(second, HeroInfoShakeType{0});
    play::wait(1);
    tap("petIcon");
    play::wait(0.5f);
    look("Pet_InfoDetail");
    tap("genghuan00");
    play::wait(1);
    tap("Herofuling");
    EXPECT_EQ(hero(second).pet, pet(hatchling).uuid);
}

TEST_F(Pets, GrowsAsPreviewedEvolvesAndGrowsAgain) {
    // The owner is set before the page opens, because the power can rise with a level only if a
    // hero carries the pet.
    change(hatchling, [first = fighter(0)](ROLE_ITEM_INFO& info) { info.ownerUuid = first; });
    open(hatchling, "up");
    const int64_t uuid = pet(hatchling).uuid;
    // One tap is one level, and the loop number is the level reached, so the pet has to start at
    // level 0.
    for (int level = 1; level <= pets::levelCap(); ++level) {
        const auto before = stock();
        // The preview and both prices must be read before the tap, which redraws them for the
        // following level.
        const int power = player().getFightPoint(), promised = number("up2.HeroHp");
        // The labels carry one character before the number; it is cut off, and the sign is turned
        // to match a loss in changeSince().
        const Change cost{{food, -std::stoi(play::shownText("ATKNum2").substr(1))},
                          {tonic, -std::stoi(play::shownText("ATKNum4").substr(1))}};
        tap("upButton");
        EXPECT_EQ(changeSince(before), cost);
        EXPECT_GT(player().getFightPoint(), power);
        EXPECT_EQ(int(pet(hatchling).petSkills.skills.size()), pets::levelRow(pets::Youth, level)->skillCount);
        // After the last level there is no comparison with the preview.
        if (level < pets::levelCap()) EXPECT_EQ(number("up1.HeroHp"), promised);
    }
    const int power = player().getFightPoint();
    tap("jinhua");
    EXPECT_TRUE(shown("Pet_JinhuaAnimation"));
    // A tap on the stage ends the animation; only after that are the results looked at.
    play::tap(stage::Point{320, 400});
    play::wait(0.6f);
    // Evolution changes the kind but keeps the uuid, so the hero's link to his pet survives
    // without being set anew.
    EXPECT_EQ(pet(tortoise).uuid, uuid);
    EXPECT_EQ(hero(fighter(0)).pet, uuid);
    EXPECT_GT(player().getFightPoint(), power);
    tap("upButton");
    // The adult's skills are a set of their own and start with the first one at its first level.
    EXPECT_EQ(pets::skillsOf(pet(tortoise), pets::Adult).size(), 1u);
    expectServersPower();
}

TEST_F(Pets, EvolutionNeedsAllFiveElements) {
    // Taking away one of the materials is enough for the refusal.
    loseSpare({734016});
    open(wolfPup, "up");
    tap("jinhua");
    EXPECT_TRUE(says("PET_LV_jinhua_NOCAILIAO"));
    EXPECT_EQ(play::shownText("cailiao1"), "20");
    EXPECT_FALSE(pets::owned(wolf));
}

TEST_F(Pets, ComprehensionKeepsLockedSkillsAndAllLevels) {
    // Experience pays for the skill level below, which is why the bag shows no price for it at the
    // end.
    change(wolfPup, [](ROLE_ITEM_INFO& info) { info.exp = 100; });
    open(wolfPup, "skill");
    tap("pvpskillicon", 2);
    play::wait(0.6f);
    const auto before = stock();
    const std::string promised = play::shownText("nextkonglv3");
    tap("LvUpBtn");
    EXPECT_EQ(play::shownText("nextkonglv2"), promised);
    tap("menuCallbackClose");
    play::wait(0.6f);
    // Positions count from 1 here and from 0 in the vector, so these locks protect the indices 0
    // and 2.
    for (const int kept : {1, 3}) {
        tap("pvpskillicon", kept);
        play::wait(0.6f);
        tap("RemoveBtn");
        tap("menuCallbackClose");
        play::wait(0.6f);
    }

    // A copy, since the pet's own list is about to be replaced.
    const std::vector<SPetSkill> old = pet(wolfPup).petSkills.skills;
    tap("Change");
    play::wait(0.6f);
    tap("OKButton");
    play::wait(0.6f);
    const std::vector<SPetSkill> now = pet(wolfPup).petSkills.skills;
    ASSERT_EQ(now.size(), 8u);
    for (size_t i = 0; i < now.size(); ++i) {
        EXPECT_EQ(now[i].skillId == old[i].skillId, i == 0 || i == 2) << i;
        // The level belongs to the place and not to the skill: the second place was raised to 2
        // and keeps that although it now holds another skill.
        EXPECT_EQ(now[i].level, i == 1 ? 2 : 1);
        // New skills are drawn without repeating one another or a locked one.
        EXPECT_EQ(std::ranges::count(now, now[i].skillId, &SPetSkill::skillId), 1);
    }
    // Two lore for the comprehension, and one lock item for each of the two locked places.
    EXPECT_EQ(changeSince(before), (Change{{lore, -2}, {pets::lockItem, -2}}));
    tap("Change");
    EXPECT_TRUE(says("PET_SILL_GET_NOEnergy"));
    tap("chengyuan");
    tap("Change");
    EXPECT_TRUE(says("PET_SILL_GET_CHENGNIAN"));
}

TEST_F(Pets, TrainingsEndForTodayAndComeBackTomorrow) {
    open(wolfPup, "skill");
    tap("Xunlian");
    play::wait(0.6f);
    const int ingots = player().GetRoleValue(RV_YUANBAO);
    // Six taps where a day allows five: the last train3 is refused and brings nothing. The five
    // give 20 + 50 + 140 + 20 + 20 = 250 and cost 70 ingots together.
    for (const char* way : {"train1", "train2", "train3", "train1", "train1", "train3"}) tap(way);
    EXPECT_TRUE(says("PET_SKILL_TRAIN_NOTIME"));
    EXPECT_EQ(pet(wolfPup).exp, 3 * 20 + 50 + 140);
    EXPECT_EQ(player().GetRoleValue(RV_YUANBAO), ingots - 70);
    order("skip 1d");
    EXPECT_EQ(number("L_num"), 5);
}

TEST_F(Pets, ACollectionHasTwoStages) {
    const auto openCollections = [] {
        mainScene().enterPetCollect();
        play::wait(0.6f);
    };
    const int power = player().getFightPoint();
    openCollections();
    tap("mobai1Btn");
    EXPECT_EQ(number("Pet_Collect.HeroDefend"), 20);
    EXPECT_GT(player().getFightPoint(), power);
    EXPECT_FALSE(shown("mobai1Btn"));

    // The second stage asks for the adult forms; the page is opened again so that it sees them.
    gain(wolf);
    gain(tortoise);
    openCollections();
    EXPECT_EQ(play::shownText("shuxing"), textOf("SHUXING", textOf("PROPERTY_ARMOR"), 40));
    tap("mobai1Btn");
    // The stages add up: 20 from the first and 40 from the second.
    EXPECT_EQ(number("Pet_Collect.HeroDefend"), 60);
    EXPECT_TRUE(shown("NodeyYes"));
    expectServersPower();
}

TEST_F(Pets, WhoHasTheAdultsReadsWhatEachStageBrings) {
    gain(wolf);
    gain(tortoise);
    mainScene().enterPetCollect();
    play::wait(0.6f);
    // The text names what the next stage adds, the number below it the sum so far. Even with the
    // adults at hand the stages are taken one after the other: 20, then 40 more for 60. Only the
    // first pair needs its type spelled out; the second follows it.
    for (const auto& [more, all] : {std::pair{20, 20}, {40, 60}}) {
        EXPECT_EQ(play::shownText("shuxing"), textOf("SHUXING", textOf("PROPERTY_ARMOR"), more));
        tap("mobai1Btn");
        EXPECT_EQ(number("Pet_Collect.HeroDefend"), all);
    }
}

}    // namespace
