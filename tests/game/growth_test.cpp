// What a page says that the next step brings is what the hero gains in duels by taking it. Each way to grow is a row; what a hero
// owes to nobody but himself stands in the tests of his room.
#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/public/BookRules.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/TreasureRules.h"
#include "server/Fight.h"
#include "tests/Owning.h"

#include <valarray>

namespace {

using Values = std::valarray<double>;    // attack, armour, HP, speed
constexpr int zhaoYun = 25001, redSword = 116003, water = 730001, seal = 12001, artOfWar = 21001, silk = 748201;
constexpr int wolfPup = 22003, food = 734010, tonic = 734011, holesOfAProfession = 6;

class Growth : public Owning {
protected:
    Growth() {
        order("level 100");
        setValue(RV_SILVER, 50'000'000);
        setValue(RV_SKILL_STARS, 500);
        const int64_t hero = own(zhaoYun, 1, [](ROLE_ITEM_INFO& info) { info.fightPos = 1; });
        own(wolfPup, 1, [=](ROLE_ITEM_INFO& pet) {
            pet.ownerUuid = hero;
            pet.level = 8;    // from the ninth on a level brings no new skill, which would count besides
            for (int skill = 101; skill <= 108; ++skill) pet.petSkills.skills.push_back({.skillId = skill, .level = 1});
        });
        sword = own(redSword, 1, [](ROLE_ITEM_INFO& piece) { piece.refineExp = refineExpOfLevel(1) - 1; });
        treasure = own(seal, 1, [](ROLE_ITEM_INFO& info) {
            info.level = 4;
            info.treasure.strengthLevel = 9;
            info.treasure.refines.resize(4);
        });
        for (const int material : {int(TreasureItem::StrengthStone), int(TreasureItem::ForgeStone), int(TreasureItem::Crystal),
                                   mansion::timber, books::openingStone, water, silk, food, tonic})
            own(material, 500);
        mainScene().NCSelectEquip(hero, sword);
        mainScene().NCSelectBaowu(hero, treasure);
        mainScene().OpenHoleRqs(hole);
        play::wait(3);
    }

    Values strength() {
        Values all;
        server().happen([&](server::Player& p, server::Answer&) {
            const PVPFightAttr fighter = server::sideOf(p).fighters.front();
            all = {double(fighter.m_attack), double(fighter.m_armor), double(fighter.m_maxHp), fighter.m_speed};
        });
        return all;
    }
    Values ofTreasure() const {
        const auto& own = dynamic_cast<const Treasure&>(*thing(treasure));
        return {double(own.getAttack()), double(own.getArmor()), double(own.getHp()), double(own.getSpeed())};
    }
    void openTreasure(TreasurePage page) const { mainScene().selectBaowuYancheng(treasure, int(page), 0); }

    static Values numbers(std::initializer_list<const char*> labels) {
        Values all(labels.size());
        std::ranges::transform(labels, std::begin(all), [](const char* label) { return number(label); });
        return all;
    }
    static Values named(const std::string& words) {    // "Attack +12"
        const auto one = [&](const char* kind) { return words.starts_with(kind) ? std::stod(words.substr(words.find('+'))) : 0; };
        return {one("Attack"), one("Armour"), one("HP"), one("Speed")};
    }

    int64_t sword = 0, treasure = 0;
    const int64_t book = own(artOfWar);
    const int hole = HeroTableData::getById(zhaoYun)->heroType * holesOfAProfession + 1;
};

}    // namespace

TEST_F(Growth, GivesTheHeroWhatItsPageNames) {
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
             return numbers({"up2.HeroAttack", "up2.HeroDefend", "up2.HeroHp", "up2.HeroSpeed"}) -
                    numbers({"up1.HeroAttack", "up1.HeroDefend", "up1.HeroHp", "up1.HeroSpeed"});
         },
         [] { tap("upButton"); }},
        {"strengthening a treasure", [&] { openTreasure(TreasurePage::Strengthen); }, {}, columns, [] { tap("strength_btn"); }},
        {"forging a treasure", [&] { openTreasure(TreasurePage::Forge); }, {}, columns, [] { tap("qianghuabtn"); }},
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
    for (const auto& [what, open, choose, gain, take] : steps) {
        open();
        play::wait(1);
        for (int i = 0; i < choose.second; ++i) tap(choose.first);
        play::wait(1.5f);
        const Values before = strength(), promised = gain();
        EXPECT_GT(promised.sum(), 0) << what;
        take();
        play::wait(1);
        const Values gained = strength() - before;
        for (size_t i = 0; i < gained.size(); ++i) EXPECT_NEAR(gained[i], promised[i], 1.01) << what << ", value " << i;
        mainScene().enterMainPage(false, true);
        play::wait(0.5f);
    }
}
