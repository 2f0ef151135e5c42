// A hero's stars, his fly-up, his job, and the holes for profession books.
#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

class DoubleDutch;
struct FlyUpNeedItem;
struct FlyUpStarNeedItem;
struct HeroFlyUpTableData;
struct HeroJobTableData;
struct HeroZhenRongBuffTableData;
struct PvpFlyUpSkillTableData;
struct RelationTableData;
namespace protocol {
struct Hole;
struct HoleDBBlob;
}    // namespace protocol

int starsOfRow(int starRowId);    // how many stars a hero has who stands on this row of the hero stars; 0 without it
const std::vector<RelationTableData*>& relationsOf(int heroId);    // all that he can have, by id

// A fly-up goes in classes, each with stars to light.
class HeroFlyUpAssist {
public:
    static const HeroFlyUpTableData* getClass(int heroId, int flyUpClass);    // null when there is none
    static int isMaxClassLevel(int heroId, int flyUpClass);                   // 1 yes, 0 no, -1 no such class
    static int isMaxStarLevel(int heroId, int flyUpClass, int star);
    static bool GetMaxStarLevel(int heroId, int flyUpClass, int& star);
    static bool caculHeroFlyUpTotalAttrPrecent(int heroId, int flyUpClass, int& percent);
    static bool limitHeroFlyUpCondition(int heroId, int flyUpClass, int& level, int& awakening);
    static std::vector<FlyUpNeedItem> flyUpClassLvCost(int heroId, int flyUpClass);
    static std::vector<FlyUpStarNeedItem> flyUp5StartLvCost(int heroId, int flyUpClass);
    static std::map<int, int> caculHeroFlyUpFixAttr(int heroId, int flyUpClass, int star);    // by attribute code
    static std::map<int, int> flyUpStartLvAllCost(int heroId, int flyUpClass, int star);      // by item
};

class HeroFlyUpSkillAssist {
public:
    static PvpFlyUpSkillTableData* GetSkillData(int skillId);
    static int CompareSkillType(int a, int b);    // 1 the same kind, 0 not, -1 unknown
};

class HeroJobManager {
public:
    static HeroJobTableData* getHeroJobData(int heroId);
    static std::string getHeroJobName(int heroId);
    static std::string getHeroJobIcon(int heroId);
};

// What a line-up consists of, and the bonuses that follow: for more than three hero types of one rarity, and for the number
// of heroes of a rare type.
class LineupKinds {
public:
    void add(int rarity, int heroType);
    std::vector<HeroZhenRongBuffTableData*> bonusesFor(int rarity) const;    // of a hero in this line-up

private:
    std::map<int, std::set<int>> typesByRarity_;
    std::map<int, int> countByType_;
};

// Holes are numbered through: six for each profession.
class HoleAssist {
public:
    static int GetHoleProfession(int hole) { return (hole - 1) / 6; }
    static int GetHoleType(int hole) { return (hole - 1) % 6 + 1; }
    static int GetHoleAndDoubleDutchLevel(int holeLevel, int bookLevel);    // what counts of a book in a hole
    static bool GetHoleIsFill(const protocol::HoleDBBlob&, int hole);
    static int GetHoleFrontIsOpen(const protocol::HoleDBBlob&, int hole);    // one before it that is still closed, or 0
    static bool GetHoleIsFillByDDType(const protocol::HoleDBBlob&, int profession, int bookType);
    static std::array<int, 8> GetHoleAttrToHero(const protocol::HoleDBBlob&, int profession,
                                                const std::map<int64_t, DoubleDutch*>& books);
};
