// What a page names is what the hero gains by it, as the server lets him fight: each source of strength is a row, and each way to
// raise one. What a hero owes to nobody but himself stands in the tests of his room.
#include "Classes/Fight/Field/TowerValues.h"
#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BookRules.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/TreasureRules.h"
#include "protocol/gem.h"
#include "protocol/mansion.h"
#include "protocol/master.h"
#include "protocol/mount.h"
#include "server/Fight.h"
#include "server/brotherhoods.h"
#include "server/heroes.h"
#include "server/titles.h"
#include "tests/Hands.h"
#include "tests/Owning.h"

#include <regex>
#include <valarray>

namespace {

// Indexes into Values. strength() must list its numbers in this same order, and values at the end
// is how many there are.
enum Value { Attack, Armour, Hp, Speed, Critical, Skill, Dodge, Hit, Harm, TowerRange, TowerSpeed, TowerDamage, values };
using Values = std::valarray<double>;
constexpr int zhaoYun = 25001, redSword = 116003, water = 730001, seal = 12001, artOfWar = 21001, silk = 748201;
constexpr int wolfPup = 22003, food = 734010, tonic = 734011, lens = 91, starIron = 733001, holesOfAProfession = 6;

class Growth : public Owning {
protected:
    // Sets the hero up just before the steps of the tests: what he wears is on, and what the steps
    // cost is in the bag. The requests at the end go to the server, so the wait lets their answers
    // arrive before anything is measured.
    Growth() {
        order("level 100");
        setValue(RV_SILVER, 50'000'000);
        setValue(RV_SKILL_STARS, 500);
        // strength() takes the first fighter of the side, so he needs the first position.
        hero = own(zhaoYun, 1, [](ROLE_ITEM_INFO& info) { info.fightPos = 1; });
        pet = own(wolfPup, 1, [this](ROLE_ITEM_INFO& info) {
            info.ownerUuid = hero;
            info.level = 8;    // from the ninth on a level brings no new skill, which would count besides
            // Eight skills at level 1 match its eight levels, so the step to level 9 brings
            // nothing beyond what the level itself gives.
            for (int skill = 101; skill <= 108; ++skill) info.petSkills.skills.push_back({.skillId = skill, .level = 1});
        });
        // One point short of the first refining level, so that a single payment is enough to reach
        // it.
        sword = own(redSword, 1, [](ROLE_ITEM_INFO& piece) { piece.refineExp = refineExpOfLevel(1) - 1; });
        treasure = own(seal, 1, [](ROLE_ITEM_INFO& info) {
            info.level = 4;
            info.treasure.strengthLevel = 9;
            info.treasure.buffId = 0;    // its skill would raise what the others give
            info.treasure.refines.resize(4);
        });
        for (const int material : {int(TreasureItem::StrengthStone), int(TreasureItem::ForgeStone), int(TreasureItem::Crystal),
                                   mansion::timber, books::openingStone, water, silk, food, tonic, lens, starIron})
            own(material, 500);
        order("artifacts 4");
        mainScene().request(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK{});
        mainScene().NCSelectEquip(hero, sword);
        mainScene().NCSelectBaowu(hero, treasure);
        mainScene().OpenHoleRqs(hole);
        play::wait(3);
    }

    // Measures the hero as the server sends him into a fight, so a page can't confirm its own
    // sums. The three tower values come from the game's own model instead. Scales are matched to
    // the pages: a hit share of 0.05 counts as 5, and 50 more tower attack counts as 5.
    Values strength() {
        const TowerValues tower = towerOfHero(*Role::self()->getHeroByUUID(hero), 1000, 0);
        Values all;
        server().happen([&](server::Player& p, server::Answer&) {
            const PVPFightAttr f = server::sideOf(p).fighters.front();
            all = {double(f.getAttack()),
                   double(f.getArmor()),
                   double(f.m_maxHp),
                   f.getSpeed(),
                   f.getCriticalWeight(),
                   f.getSkillWeight(),
                   f.getMissPercent() * 100,
                   f.getHitPercent() * 100,
                   double(valueIn(f.m_specialAttr, 12)),
                   tower.range,
                   1000 / tower.attackCd - 100,
                   tower.attack / 10.0};
        });
        return all;
    }
    // What the treasure gives at this moment by the game's own reckoning, with the values a
    // treasure doesn't touch left at 0.
    Values ofTreasure() const {
        const auto& own = dynamic_cast<const Treasure&>(*thing(treasure));
        return four({double(own.getAttack()), double(own.getArmor()), double(own.getHp()), double(own.getSpeed())});
    }
    void openTreasure(TreasurePage page) const { mainScene().selectBaowuYancheng(treasure, int(page), 0); }

    // Takes attack, armour, HP and speed in the order of the enum. The other values stay 0, so a
    // page that names four numbers also promises that nothing else grows.
    static Values four(const std::array<double, 4>& first) {
        Values all(values);
        std::ranges::copy(first, std::begin(all));
        return all;
    }
    static Values numbers(const std::array<const char*, 4>& labels) {
        return four({double(number(labels[0])), double(number(labels[1])), double(number(labels[2])), double(number(labels[3]))});
    }
    // "Attack +12, and 5% more HP". Shares are of what he has then.
    static Values named(const std::string& words, const Values& before = Values(values)) {
        // The first letters are left off so that Attack and attack both match.
        static constexpr std::pair<const char*, Value> names[] = {{"ttack", Attack}, {"rmour", Armour}, {"HP", Hp},
                                                                  {"peed", Speed},   {"rit", Critical}, {"kill", Skill},
                                                                  {"odge", Dodge},   {"Hit", Hit},      {"harm", Harm}};
        // No digit may follow the match, so it is the last number of a clause: "Level 3: Attack
        // +12%" gives 12 and the percent sign.
        static const std::regex lastNumber(R"((\d+(?:\.\d+)?)(%?)\D*$)");
        Values points(values), shares(values);
        std::istringstream clauses(words);
        for (std::string clause; std::getline(clauses, clause, ',');) {
            std::smatch found;
            const auto* name = std::ranges::find_if(names, [&](const auto& n) { return clause.find(n.first) != clause.npos; });
            // A clause without a known name or without a number adds nothing. The callers check
            // that the whole sum is above 0, so a page that can't be read at all still fails.
            if (name == std::end(names) || !std::regex_search(clause, found, lastNumber)) continue;
            // A percent sign makes a share only for attack, armour, HP and speed. The other values
            // are percentages themselves, so "Critical +5%" is 5 points.
            const bool isShare = found[2].length() && name->second <= Speed;
            (isShare ? shares : points)[name->second] += std::stod(found[1]);
        }
        // Shares count on what he had and on the points named beside them. With 100 attack before,
        // "Attack +20, Attack +10%" gives 20 + 10 * (100 + 20) / 100 = 32.
        return points + shares * (before + points) / 100.0;
    }

    // Only the range is promised, so the tower's speed and damage must stay as they are.
    static Values growthOfTower() {
        Values all(values);
        all[TowerRange] = number("rangeAttrNumPreview") - number("rangeAttrNumCurrent");
        return all;
    }

    int64_t hero = 0, pet = 0, sword = 0, treasure = 0;
    // Initialised before the constructor's body runs, as is hole, which the body already uses to
    // open it.
    const int64_t book = own(artOfWar);
    // The holes are numbered through the professions, six to each. A heroType of 2 would give 2 *
    // 6 + 1 = 13, the first hole of its six.
    const int hole = HeroTableData::getById(zhaoYun)->heroType * holesOfAProfession + 1;
};

}    // namespace

TEST_F(Growth, GivesTheHeroWhatItsPageNames) {
    // The return type is spelled out because the difference of two valarrays may be a proxy that
    // refers to its operands, and these are gone when the lambda returns. The columns show what
    // the treasure will have, so what it gives now is subtracted.
    const auto columns = [&]() -> Values {
        return numbers({"columns.heroattack1", "columns.herodefand1", "columns.herohp1", "columns.herospeed1"}) - ofTreasure();
    };
    const struct {
        const char* what;
        std::function<void()> open;
        std::pair<const char*, int> choose;    // the button that pays for the step or leads to it, and how often
        std::function<Values()> gain;
        std::function<void()> take;
    } steps[] = {
        {"a book",
         [&] { mainScene().enterBookInfoInBag(book, artOfWar, 0); },
         {},
         [] { return named(text("NowInfo")); },
         [&] { mainScene().BookFillInHoleRqs(hole, book); }},
        {"refining",
         [&] { mainScene().enterRedBtn(sword); },
         {"miClick1", 1},
         [] { return named(text("lblAttrName") + text("lblAttr")); },
         [] { tap("miPromote"); }},
        {"a pet's level",
         [] { mainScene().enterPetMainPanel(wolfPup); },
         {"Pet_MainPanel.up", 1},
         []() -> Values {
             // The page shows the present level beside the next one, and their difference is the
             // gain.
             return numbers({"up2.HeroAttack", "up2.HeroDefend", "up2.HeroHp", "up2.HeroSpeed"}) -
                    numbers({"up1.HeroAttack", "up1.HeroDefend", "up1.HeroHp", "up1.HeroSpeed"});
         },
         [] { tap("upButton"); }},
        {"strengthening a treasure", [&] { openTreasure(TreasurePage::Strengthen); }, {}, columns, [] { tap("strength_btn"); }},
        {"forging a treasure", [&] { openTreasure(TreasurePage::Forge); }, {}, columns, [] { tap("qianghuabtn"); }},
        {"the drill ground",
         [] { mainScene().selectTowerStrength(); },
         {"pao_handler", 1},
         [] { return growthOfTower(); },
         [] { tap("rangeStrengthBtn"); }},
        {"its second tower",
         [] {
             // The page opens on the first tower, which the step before has raised. The second is
             // picked by its place on the screen.
             mainScene().selectTowerStrength();
             play::wait(1);
             tap("pao_handler");
             play::tap(stage::Point{390, 720});
         },
         {},
         [] { return growthOfTower(); },
         [] { tap("rangeStrengthBtn"); }},
        {"an artifact",
         [] {
             mainScene().enterGodEquipUPLayer();
             play::wait(2);    // it reveals itself
         },
         {"BtnLvUp", 1},
         []() -> Values {
             return numbers({"lblAttack2", "lblDefense2", "lblHP2", "lblSpeed2"}) -
                    numbers({"lblAttack1", "lblDefense1", "lblHP1", "lblSpeed1"});
         },
         [] { tap("UPBtn"); }},
        {"a star of the terrace",
         [] { mainScene().enterSkillStarLayer(); },
         {},
         [] { return named(text("lblValueType") + "+" + text("lblSkillValue")); },
         [] { tap("miLight"); }},
        {"a ball of the war flag",
         [] { mainScene().enterMasterFlagLayer(); },
         {"miClick", 60},
         [] { return named(text("lightTXT")); },
         [] { tap("MasterFlagLayer.qianghuaBtn"); }},
        {"a renovation",
         [] { mainScene().enterMasterhouseLayer(0); },
         {"WeaponSBBtn", 1},
         [] { return numbers({"EachHeroAttack2", "EachHeroDefend2", "EachHeroHp2", "EachHeroSpeed2"}); },
         [] { tap("xiushanClick"); }},
    };
    // The steps build on each other and nothing is undone. The strength is therefore measured anew
    // before each one.
    for (const auto& [what, open, choose, gain, take] : steps) {
        open();
        play::wait(1);
        // Steps with an empty choose have a count of 0, so nothing is tapped for them.
        for (int i = 0; i < choose.second; ++i) tap(choose.first);
        play::wait(1.5f);
        // Both must be read before take(), because afterwards the page may already name the
        // following step.
        const Values before = strength(), promised = gain();
        // If the page named nothing, a step without any effect would pass the comparison below.
        EXPECT_GT(promised.sum(), 0) << what;
        take();
        play::wait(1);
        const Values gained = strength() - before;
        // All values are compared, also those promised as 0, so a step that raises something
        // unnamed fails too. The tolerance leaves room for a whole point lost in rounding.
        for (size_t i = 0; i < gained.size(); ++i) EXPECT_NEAR(gained[i], promised[i], 1.01) << what << ", value " << i;
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);
    }
}

// From nothing to what is named. What gives shares of all comes first, and is taken away again.
TEST_F(Growth, EachSourceGivesWhatItsPageNames) {
    constexpr int brownHorse = 30110, whiteHorse = 30210, mare = 30910, warOx = 31010, blueSteel = 170002, fury = 5,
                  sharpClaws = 101;
    constexpr int helmet = 216003, boots = 416003, coral = 24043, beryl = 24073, wing = 27031, maChao = 25022, zhangFei = 25003;
    constexpr int redHelmet = 215003;
    // Changes the player on the server directly, for what no page or request here would bring
    // about, and waits for the game to hear of it.
    const auto happen = [&](const std::function<void(server::Player&, server::Answer&)>& what) {
        server().happen(what);
        play::wait(0.3f);
    };
    // Puts a new piece on through the server and returns its uuid, which is needed later to set
    // gems into it or take it away.
    const auto dress = [&](int64_t who, int piece) {
        const int64_t uuid = own(piece);
        happen([&](server::Player& p, server::Answer&) { EXPECT_TRUE(server::giveToHero(p, who, uuid)); });
        return uuid;
    };
    const int64_t onHead = dress(hero, helmet), onFeet = dress(hero, boots);
    for (int level = 0; level < 5; ++level) mainScene().request(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL{});    // opens a statue
    // The second fighter. His own strength isn't measured; he is there for what the first hero
    // gains through others.
    const int64_t other = own(zhangFei, 1, [](ROLE_ITEM_INFO& info) { info.fightPos = 2; });
    constexpr int tooYoungForHisBlade = 49;    // which would be a bond, too
    happen([&](server::Player& p, server::Answer&) { p.change(hero)->level = tooYoungForHisBlade; });

    // Set by a source that has to be undone. The loop calls it after the comparison and empties
    // it, so it isn't run again for a source that sets none.
    std::function<void()> leave;
    const auto ride = [&](int kind) {
        const int64_t mount = own(kind, 1, [](ROLE_ITEM_INFO& info) { info.fightPos = 1; });
        showMountInfo(dynamic_cast<const Flag&>(*thing(mount)));
        // Copies mount, because the loop calls this after ride() has returned. Without losing the
        // mount its share would go on raising the gains of the sources after it.
        leave = [=, this] { lose(mount); };
    };
    const auto mountsWords = [] { return text("attrName") + " " + text("attrValue"); };
    const auto set = [&](int64_t piece, int gem, int icon) {
        constexpr int special = 2;
        // The gem goes in by request, and its page is opened afterwards. That leaves the page
        // showing the set gem, with the button that takes it off again.
        mainScene().request(STRUCT_NCS_ROLE_GEM_INSERT{piece, own(gem), special});
        leave = [] { tap("Gemstone3.pickOffGemBtn"); };    // six levels would add more
        mainScene().enterGemMainUILayer(0);
        play::wait(0.5f);
        tap(format("HeroEquipIcon%d.equipIconClick", icon));
    };
    const auto gemsWords = [] { return text("Gemstone3.GemAttributeName") + " " + text("Gemstone3.GemAttributeNum"); };
    const auto titlesWords = [] {
        return format("%s %s, %s %s", text("TitleAttr1"), text("lblAttr1"), text("TitleAttr2"), text("lblAttr2"));
    };
    // Labels that hold bare numbers get names here, so that named() can read them: "Attack 12,
    // Armour 3". The labels are read when the returned function is called, by which time the page
    // is open.
    const auto four = [](const char* attack, const char* armour, const char* hp, const char* speed) {
        return [=] { return format("Attack %s, Armour %s, HP %s, Speed %s", text(attack), text(armour), text(hp), text(speed)); };
    };
    // Filled while the source is being taken, because its words stand on several pages that are
    // gone by the end.
    std::string flagsWords;
    const struct {
        const char* what;
        std::function<void()> take;    // and look at its page
        std::function<std::string()> words;
    } sources[] = {
        {"a mount of HP", [&] { ride(brownHorse); }, mountsWords},
        {"a mount of attack", [&] { ride(whiteHorse); }, mountsWords},
        {"a mount of speed", [&] { ride(mare); }, mountsWords},
        {"a mount of armour", [&] { ride(warOx); }, mountsWords},
        {"a divine weapon",
         [&] {
             const int64_t blade = dress(hero, blueSteel);
             // Set on the server in one go, so its skills are there from the start and count
             // together with the piece itself.
             happen([&](server::Player& p, server::Answer&) { p.change(blade)->jueXingLevel = 17; });
             mainScene().enterSuperWeaponInfo(hero, blade);
             leave = [=, this] { lose(blade); };
         },
         [=] {
             std::string all = four("heroattack", "herodefand", "herohp", "herospeed")();
             // The comma makes each skill a clause of its own. Without it named() would find just
             // one name and one number in the run of text.
             for (int skill = 1; skill <= 4; ++skill) all += "," + text("SkillDes", skill);
             return all;
         }},
        {"a treasure's skill",
         [&] {
             // The constructor left the treasure without a skill so that the other test isn't
             // disturbed. Here the skill is the source, and the whole treasure goes afterwards.
             happen([&](server::Player& p, server::Answer&) { p.change(treasure)->treasure.buffId = fury; });
             mainScene().enterBaowuInfo(treasure, 1);
             leave = [=, this] { lose(treasure); };
         },
         [] { return text("skilldetail"); }},
        {"a gem for critical blows", [&] { set(onHead, coral, 2); }, gemsWords},
        {"a gem for skills", [&] { set(onFeet, beryl, 4); }, gemsWords},
        {"the soul of what another wears",
         [&] {
             // The helmet goes to the second hero by way of his page, while strength() measures
             // the first. What is gained is thus what another's piece gives.
             own(redHelmet);
             mainScene().enterFightHeroInfo(other, 0);
             play::wait(1);
             tap("yijianzhuangbei");
             play::wait(3);
             tap("WeaponSBBtn");
         },
         [] { return "Armour " + text("WeapenPropertyCur"); }},
        {"a bond",
         [&] {
             own(maChao, 1, [](ROLE_ITEM_INFO& info) { info.fightPos = 3; });
             mainScene().enterFightHeroCompany();
         },
         [] { return text("lblCompanyaAtt1", 2); }},
        {"the military rank",
         [&] {
             order("warexp 25000");
             mainScene().enterSiegelordJunxian();
         },
         four("HeroAttack", "HeroDefend", "HeroHp", "HeroSpeed")},
        {"a title",
         [&] {
             happen([](server::Player& p, server::Answer& a) { server::earn(p, server::Title::DragonSlayer, a); });
             mainScene().enterChangeTitleFrame();
         },
         titlesWords},
        {"a rune",
         [&] {
             mainScene().request(STRUCT_NCS_ROLE_FUWEN_ADD{hero, own(wing), 0});
             mainScene().enterFightHeroInfo_RuneInfo(hero);
         },
         [] { return text("runeAttr1"); }},
        {"a portrait",
         [&] {
             own(HeroTableData::getById(zhangFei)->tokenItem, 5);
             mainScene().enterChangeHeadImage();
             play::wait(0.5f);
             for (const char* button : {"type3", "UnlockBtn", "PlayerChangeHeadTip.OK"}) press(button);
         },
         [] { return text("TitleAttr1") + " " + text("lblAttr1"); }},
        {"a statue",
         [&] {
             constexpr int first = 1, offerings = 400;
             own(mansion::incense, offerings);
             // The statue has to be open before it can be given its offerings.
             mainScene().request(STRUCT_NS_ROLE_MASTER_OPEN_SHENXIANG{.id = first});
             mainScene().request(STRUCT_NC_ROLE_MASTER_LEVELUP_SHENXIANG{first, offerings});
             mainScene().enterMasterhouseLayer(0);
             play::wait(1);
             tap("WeaponSJBtn");
         },
         [=] {
             return four("EachHeroAttack", "EachHeroDefend", "EachHeroHp", "EachHeroSpeed")() + ", " + text("lblSpecialAddition");
         }},
        {"a collection of pets",
         [&] {
             for (const int one : {22005, 22007, 22011}) own(one);
             mainScene().enterPetCollect();
             play::wait(0.6f);
             tap("mobai1Btn");
         },
         four("Pet_Collect.HeroAttack", "Pet_Collect.HeroDefend", "Pet_Collect.HeroHp", "Pet_Collect.HeroSpeed")},
        {"a pet's skill",
         [&] {
             const SPetSkill skill{.skillId = sharpClaws, .level = 3};
             happen([&](server::Player& p, server::Answer&) { p.change(pet)->petSkills.skills.push_back(skill); });
             mainScene().enterPet_SkillInfo(skill, 0);
         },
         [] { return text("nextkonglv2"); }},
        {"brothers",
         [&] {
             happen([](server::Player& p, server::Answer& a) {
                 server::Brotherhood& group = server::newBrotherhood(a.world, "Peach Three");
                 // The group has three places, of which only the player's has a roleId. The other
                 // two stay blank.
                 group.brothers = {{.roleId = p.id}, {}, {}};
                 group.sworn = true;
                 server::giveReputation(p, 300, a);
             });
             mainScene().selectPeachGradenLayer();
         },
         four("HeroAttack", "HeroDefend", "HeroHp", "HeroSpeed")},
        {"a whole stage of the war flag",
         [&] {
             const int64_t bale = own(silk, 500);
             // Tells how many bales fill a ball: with 600 to reach and 100 to a bale it would be
             // 6. Each ball is filled by one request instead of many taps.
             const int expOfBale = ItemTableData::getById(silk)->feedExp;
             for (const ZhanQiLvlVal& ball : ZhanQiTableData::getById(1)->levels) {
                 mainScene().enterMasterFlagLayer();
                 play::wait(0.5f);
                 // Read in the first round only. Added again for each ball, this text would be
                 // counted several times over.
                 if (flagsWords.empty()) flagsWords = text("quanjuntxt");
                 // Must be read before the request, since the page moves on once the ball is full.
                 flagsWords += ", " + text("lightTXT");
                 mainScene().request(STRUCT_NCS_ROLE_ZHANQI_ADDEXP_REQUEST{{{bale, ball.exp / expOfBale}}});
                 play::wait(0.2f);
             }
         },
         [&] { return flagsWords; }},
    };
    for (const auto& [what, take, words] : sources) {
        const Values before = strength();
        take();
        play::wait(1);
        // Read after taking, unlike in the test above: he starts without the source, so the page
        // that names it whole names the gain.
        const std::string told = words();
        // The shares are reckoned on the strength from before the source, which is why before is
        // passed on.
        const Values promised = named(told, before), gained = strength() - before;
        EXPECT_GT(promised.sum(), 0) << what << ": " << told;
        for (size_t i = 0; i < gained.size(); ++i)
            EXPECT_NEAR(gained[i], promised[i], 1.01) << what << ", value " << i << ": " << told;
        // The exchange empties leave before calling what it held.
        if (leave) std::exchange(leave, {})();
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);
    }
    const Values last = strength();
    // Drops the game's model of the player, so that the login builds it anew from what the server
    // sends. The sources that were kept must give exactly the same strength again, this time
    // without any tolerance.
    Role::delSelf();
    enter();
    const Values later = strength();
    for (size_t i = 0; i < last.size(); ++i) EXPECT_EQ(later[i], last[i]) << "value " << i << " after a new login";
}
