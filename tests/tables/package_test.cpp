// Our own data package: what stands in its files against the row classes, and each id against the table it leads to.
#include "Classes/public/AscensionRules.h"
#include "Classes/public/BookRules.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/BuyBackRules.h"
#include "Classes/public/CityFights.h"
#include "Classes/public/EquipRules.h"
#include "Classes/public/EquipSoul.h"
#include "Classes/public/FormationRules.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/MiningRules.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/MallTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HeroClass.h"
#include "Classes/public/names/ItemType.h"
#include "base/DataFile.h"
#include "base/Files.h"
#include "base/Table.h"
#include "base/XmlReader.h"
#include "tests/Quiet.h"

#include <gtest/gtest.h>
#include <tinyxml2.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace {

using Line = std::vector<std::string>;

// Turns text into rows of cells. It starts with one empty row, puts each cell into the last row
// and opens a new one whenever the reader reports a row's end.
std::vector<Line> parse(std::string_view text) {
    std::vector<Line> lines{{}};
    csv::Cells cells(text);
    for (std::string_view cell; cells.next(cell);) {
        lines.back().emplace_back(cell);
        if (cells.rowEnded()) lines.emplace_back();
    }
    // The row opened after the last end is still empty and goes here. This relies on the reader
    // reporting an end for the final row too; otherwise real cells would be dropped.
    lines.pop_back();
    return lines;
}

// Every table that the game loads, with its file.
struct Package : testing::Test {
    Package() {
        std::vector<std::string> names(startUpTables.begin(), startUpTables.end());
        // Fills the typed tables that the tests reach through dataMap and getById; the raw cells
        // are read separately below, because the heading rows are needed as text.
        loadStaticData();
        // This table is loaded and named apart from the start-up list, so that it passes through
        // the same checks as the others.
        csv::readTable("ErrorCodeTableData");
        names.emplace_back("ErrorCodeTableData");
        for (const std::string& name : names)
            if (const auto text = getFileDataCrypto("StaticData/" + name + ".csv")) files[name] = parse(*text);
    }
    // The tables are global and outlive the fixture, so each test empties them before the next one
    // loads them again.
    ~Package() override {
        for (TableInfo* table : TableInfo::all()) table->clear();
    }
    // Raw cells by table name. Row 0 holds the field names and row 2 the links to other tables;
    // data begins at index 3, which is why the tests skip three rows.
    std::map<std::string, std::vector<Line>> files;
};

// Joins the text of all files with this extension in one folder. The root is found from the
// running program, which must lie two folders below it. Files come in no fixed order, so callers
// may only search the result.
std::string readSources(const char* extension) {
    const auto root = std::filesystem::canonical("/proc/self/exe").parent_path().parent_path().parent_path();
    std::string all;
    for (const auto& entry : std::filesystem::directory_iterator(root / "Classes/public/StaticData"))
        if (entry.path().extension() == extension)
            all += std::string(std::istreambuf_iterator<char>(std::ifstream(entry.path()).rdbuf()), {});
    return all;
}

// The text of a row class's columns(), which may be that of its base.
std::string columnsText(const std::string& name, const std::string& sources, const std::string& headers) {
    // A class with a columns() of its own ends the search here. The text runs to the next function
    // or TABLE line, whichever comes first, or to the end of the sources when neither follows.
    const size_t from = sources.find("void " + name + "::columns(");
    if (from != sources.npos)
        return sources.substr(from, std::min(sources.find("\nvoid ", from), sources.find("\nTABLE(", from)) - from);
    // Without a columns() of its own, the class must take that of a base, so the heading of its
    // struct is looked up for their names.
    const size_t head = headers.find("struct " + name + " : ");
    if (head == headers.npos) return {};
    // The 9 stands for the seven characters of "struct " and the two of " :". For "struct A : B {"
    // this cuts out " B ".
    const std::string bases = headers.substr(head + 9 + name.size(), headers.find('{', head) - head - 9 - name.size());
    static const std::regex word(R"(\w+)");
    // Each word is tried as a class. One like "public" finds nothing and yields an empty text. The
    // class's own name is passed over because it may stand in a base's template arguments and
    // would recurse without end.
    for (std::sregex_iterator at(bases.begin(), bases.end(), word), end; at != end; ++at)
        if (at->str() != name)
            if (std::string text = columnsText(at->str(), sources, headers); !text.empty()) return text;
    return {};
}

// One link of the third row: "DropTableData", "2:ItemTableData if 1=5" (the second column of each element, where its first
// is 5), or "HeroTableData if 3=2" (where the row's third column is 2).
struct Link {
    int column = 0;    // in the elements of a list, or 0
    // Stays null when the text doesn't have the form of a link or names no known table; the test
    // of the links asserts that it is set.
    TableInfo* table = nullptr;
    int conditionColumn = 0;
    std::string conditionValue;

    // "2:ItemTableData if 1=5" gives column 2, that table, condition column 1 and value "5". A
    // plain table name leaves both columns at 0, which means the first cell of each element and no
    // condition.
    explicit Link(const std::string& text) {
        static const std::regex form(R"((?:(\d+):)?(\w+)(?: if (\d+)=(\w+))?)");
        std::smatch part;
        if (!std::regex_match(text, part, form)) return;
        if (part[1].matched) column = std::stoi(part[1]);
        table = TableInfo::find(part[2].str());
        if (part[3].matched) conditionColumn = std::stoi(part[3]);
        conditionValue = part[4];
    }

    // Takes either a whole row or one element of a list, as ids() decides. Columns count from 1,
    // and cells too short to have the condition's column don't meet it.
    bool holds(const Line& cells) const {
        return conditionColumn == 0 ||
               (conditionColumn <= int(cells.size()) && cells[size_t(conditionColumn) - 1] == conditionValue);
    }

    // The ids of a cell that must exist.
    std::vector<int> ids(const Line& row, const std::string& cell) const {
        std::vector<int> found;
        // Without a column prefix the condition speaks of the whole row, so it is settled once,
        // before the cell is split. With a prefix it is asked of each element below.
        if (column == 0 && !holds(row)) return found;
        // A cell can hold a small table of its own, one element to a line. With the link
        // "2:ItemTableData if 1=5", the lines "5,101" and "6,102" yield only 101.
        for (const Line& element : parse(cell)) {
            const size_t at = size_t(std::max(column, 1)) - 1;
            if (at < element.size() && (column == 0 || holds(element))) found.push_back(csv::toInt(element[at]));
        }
        // An id of 0 means that nothing is referred to, so it needs no row.
        std::erase(found, 0);
        return found;
    }
};

}    // namespace

TEST_F(Package, NamesTheFieldsOfItsRowClasses) {
    // The row classes are compared as source text, since the names of their fields don't exist at
    // run time.
    const std::string sources = readSources(".cpp"), headers = readSources(".h");
    // Finds the calls that tie a column to a field: "(3, level)" gives "3" and "level", and "(4 +
    // i, bonus[i])" gives "4 + i" and "bonus".
    static const std::regex taken(R"(\((\w[^,()]*),\s+(\w+)(\[\w+\])*\))");
    for (const auto& [name, lines] : files) {
        // Three heading rows and at least one row of data. The assertion also guards the indexing
        // that follows.
        ASSERT_GE(lines.size(), 4u) << name << " has no row";
        const Line& names = lines[0];
        EXPECT_EQ(int(names.size()), TableInfo::find(name)->columnCount()) << name;
        // A row may be shorter than the names, but not longer.
        for (const Line& row : lines) EXPECT_LE(row.size(), names.size()) << name << ' ' << row[0] << ": a comma without quotes";
        const std::string text = columnsText(name, sources, headers);
        // The empty name is allowed from the start, because the further columns of an array have
        // no heading.
        std::set<std::string> fields{""};
        for (std::sregex_iterator at(text.begin(), text.end(), taken), end; at != end; ++at) {
            fields.insert((*at)[2]);
            const size_t column = size_t(std::atoi((*at)[1].str().c_str()));
            // Only a plain number survives the way to an integer and back: "3" does, while "4 + i"
            // becomes 4 and differs. Such a call still adds its field to the set, but its position
            // isn't compared.
            if ((*at)[1] != std::to_string(column)) continue;    // in a loop
            ASSERT_LE(column, names.size()) << name;
            // An array's heading may carry an index, so only the part before the bracket is
            // compared. Without a bracket, find gives npos and the whole name remains.
            EXPECT_EQ(names[column - 1].substr(0, names[column - 1].find('[')), (*at)[2]) << name << " column " << column;
        }
        // The other direction: a heading that no columns() call takes is reported too, including
        // those filled in loops.
        for (const std::string& field : names)
            EXPECT_TRUE(fields.contains(field.substr(0, field.find('[')))) << name << ": " << field;
    }
}

// A comma in a text without quotes would cut it.
TEST_F(Package, HasNoMoreCellsInARowThanColumns) {
    for (const auto& [name, lines] : files)
        for (size_t i = 1; i < lines.size(); ++i) EXPECT_LE(lines[i].size(), lines[0].size()) << name << ", line " << i + 1;
}

TEST_F(Package, LeadsFromEveryIdToARow) {
    // Counts the ids looked up, so that the test can't pass merely because it found no links.
    int followed = 0;
    for (const auto& [name, lines] : files) {
        std::string last;
        for (size_t column = 0; column < lines[2].size(); ++column) {
            // With the names "id,items,," and the links ",ItemTableData,,", columns 2 to 4 are all
            // checked against ItemTableData. A named column without a link clears the one before
            // it.
            if (!lines[0][column].empty()) last = lines[2][column];    // an array names only its first column
            if (last.empty()) continue;
            const Link link(last);
            // An unreadable link must stop the test here, as its null table would be used just
            // below.
            ASSERT_TRUE(link.table) << name << ": " << last;
            for (size_t row = 3; row < lines.size(); ++row)
                for (const int id : link.ids(lines[row], lines[row][column])) {
                    EXPECT_TRUE(link.table->rows.find(id))
                        << name << '(' << row + 1 << ") column " << column + 1 << ": no " << id << " in " << link.table->name;
                    ++followed;
                }
        }
    }
    EXPECT_GT(followed, 1000);
}

// What rules take for granted: a gap or a loop here would end every hero's level, or a walk that has no other end.
TEST_F(Package, HasTheRowsThatRulesLeanOn) {
    // Both ends are included. Rows outside the range aren't looked at.
    const auto unbroken = [](const char* name, int first, int last) {
        const RowIndex& rows = TableInfo::find(name)->rows;
        for (int id = first; id <= last; ++id) EXPECT_TRUE(rows.find(id)) << name << " lacks " << id;
    };
    const auto size = [](const char* name) { return int(TableInfo::find(name)->rows.size()); };
    unbroken("ConfigIntTableData", 166, 173);    // the places of the line-up
    // Taking the number of rows as the last id proves that the ids are exactly 1 to n: with 10
    // rows, an id of 12 would leave a gap below 11.
    unbroken("HeroLevelupTableData", 1, size("HeroLevelupTableData"));
    unbroken("HeroFlyLvTableData", 1, 11);
    unbroken("HoleOpenTableData", 1, 6);
    for (const char* talk : {"MasterSayTableData", "MasterPatrolSayTableData"}) {
        EXPECT_GE(size(talk), 2) << talk;
        unbroken(talk, 1, size(talk));
    }

    // The heading must match in full, with its index if it has one. The result counts from 0,
    // ready for indexing a row.
    const auto column = [&](const std::string& name, const char* field) {
        const Line& names = files[name][0];
        return size_t(std::ranges::find(names, field) - names.begin());
    };
    // Whoever gets one of these wears the row with its id.
    for (const auto& [type, table] : {std::pair{ItemType::Title, "ChengHaoTableData"}, {ItemType::Master, "MasterTableData"}})
        for (const auto [id, item] : ItemTableData::dataMap)
            if (item->type == type) EXPECT_TRUE(TableInfo::find(table)->rows.find(id)) << item->name << " would be lost";

    // Only the box of a VIP level may be free: a free pack would start a payment of nothing.
    for (const Line& row : std::span(files["MallTableData"]).subspan(3)) {
        // A price of zero passes only as the plain text "0" on tab 5, the tab that the selling
        // test below calls boxesOfVipLevels.
        const std::string& prices = row[column("MallTableData", "prices")];
        EXPECT_TRUE(csv::toInt(prices) > 0 || (prices == "0" && row[column("MallTableData", "tab")] == "5")) << row[0];
    }

    // The level of the first row seen for each shop and page.
    std::map<std::pair<std::string, std::string>, std::string> levels;
    for (const Line& row : std::span(files["ExchangeTableData"]).subspan(3)) {
        const std::string& level = row[column("ExchangeTableData", "level")];
        // try_emplace keeps an entry that is already there, so later rows are held against the
        // first. Levels 30, 30 and 40 on one page make the third row fail.
        const auto& [page, shown] = *levels.try_emplace({row[column("ExchangeTableData", "shop")], row[2]}, level).first;
        EXPECT_EQ(level, shown) << row[0] << ": a page of a shop shows the goods of one level";
    }

    // One chain for each type of mount, and one for its promoted form: one row that no other leads to, and the ids rise
    // along it.
    const std::vector<Line>& flags = files["FlagTableData"];
    const size_t next = column("FlagTableData", "next"), type = column("FlagTableData", "type");
    std::map<std::string, int> heads;
    // The ids that some row leads to. It must be complete before heads are counted, hence the two
    // passes over the rows.
    std::set<std::string> reached;
    for (size_t row = 3; row < flags.size(); ++row) {
        const int to = csv::toInt(flags[row][next]);
        // 0 ends a chain. As each step must go to a higher id, a loop is impossible.
        EXPECT_TRUE(to == 0 || to > csv::toInt(flags[row][0])) << flags[row][0];
        // A second row leading to the same id would merge two chains, so the insertion must be
        // new. Only the end mark 0 may repeat.
        EXPECT_TRUE(reached.insert(flags[row][next]).second || to == 0) << flags[row][next];
    }
    // Adds 1 for a row that nothing leads to. With 1 to 2, 2 to 3 and 3 to 0, only row 1 counts.
    // Adding 0 still creates the entry, so a type without any head shows up as 0 and fails.
    for (const Line& row : std::span(flags).subspan(3))
        heads[row[type] + (row[column("FlagTableData", "extraKinds")].empty() ? "" : ", promoted")] += !reached.contains(row[0]);
    for (const auto& [kind, count] : heads) EXPECT_EQ(count, 1) << "chains of type " << kind;

    XmlReader config("config.xml");
    tinyxml2::XMLElement* root = config.getRootElement();
    // Checked before the groups are read, since root is used without a further test.
    ASSERT_TRUE(root && root->FirstChildElement("pvpData"));
    for (const char* group : {"roleSkillA", "roleSkillB", "roleSkillC", "roleSkillC_1", "roleSkillC_2", "roleSkillC_3"}) {
        ASSERT_TRUE(root->FirstChildElement(group)) << group;
        // An element without the attribute reads as id 0 and is looked up like the others.
        for (auto* skill = root->FirstChildElement(group)->FirstChildElement(); skill; skill = skill->NextSiblingElement())
            EXPECT_TRUE(TableInfo::find("SkillTableData")->rows.find(skill->IntAttribute("id"))) << group;
    }
}

TEST_F(Package, OpensAChapterWithItsFirstCampaign) {
    for (const auto [id, chapter] : PveChapterTableData::dataMap) {
        const auto* first =
            firstWhere<PveCampaignTableData>([&, number = id](const auto& row) { return row.chapterId == number; });
        // A chapter that has no campaign is passed over.
        if (first) EXPECT_EQ(chapter->level, first->level) << id;
    }
}

// The rule looks for the row with just their number, and a duel knows only these kinds of bonuses.
TEST_F(Package, EachHeroOfARareTypeAddsToTheLineUp) {
    // Sets of groups rather than heroes, so that several forms sharing a group count as one man.
    std::map<int, std::set<int>> men;    // by type
    for (const auto [id, hero] : HeroTableData::dataMap)
        if (hero->tokenItem) men[hero->heroType].insert(hero->group);
    for (const int type : {HeroClass::God, HeroClass::Light, HeroClass::Dark}) {
        std::pair<float, float> before;    // in duels and in battles
        // Every count up to the number of different men needs its row: with five men of a type,
        // the counts 1 to 5 must all be there.
        for (int count = 1; count <= std::ssize(men[type]); ++count) {
            const auto* row =
                firstWhere<HeroZhenRongBuffTableData>([&](const auto& r) { return r.subject == type && r.count == count; });
            ASSERT_TRUE(row) << count << " of type " << type;
            // Only the first bonus of each list is compared; at() throws on an empty list, which
            // fails the test.
            const std::pair now{row->pvpBonuses.at(0).value, row->pveBonuses.at(0).value};
            // Both bonuses must grow with each further man, and as before starts at zero, the
            // first must already be positive.
            EXPECT_TRUE(now.first > before.first && now.second > before.second) << row->id;
            before = now;
        }
    }
    for (const auto [id, row] : HeroZhenRongBuffTableData::dataMap)
        for (const HeroZhenRongBuff& bonus : row->pvpBonuses) EXPECT_TRUE(bonus.kind == 1 || bonus.kind == 3) << id;
}

// A row copied from another hero's asks for that one's copies and tokens, and a fight takes the two for one man.
TEST_F(Package, AsksOfAHeroOnlyWhatIsHisOwn) {
    // Goes one step back: if the row with id 100 has the result 200, man(200) is 100. A hero that
    // is nobody's result gives his baseHero, and an unknown id gives 0.
    const auto man = [](int id) {    // the same for all his forms
        for (const auto [earlier, step] : HeroTuPoTableData::dataMap)
            if (step->result == id) return earlier;
        const HeroTableData* hero = HeroTableData::getById(id);
        return hero ? hero->baseHero : 0;
    };
    constexpr int keenEye = 1220;
    constexpr float usualHit = 0.95f;
    // Each maps an item, group or weapon key to the man who was first seen with it.
    std::map<int, int> tokens, groups, weapons;    // whose they are
    for (const auto [id, hero] : HeroTableData::dataMap) {
        if (!hero->tokenItem) continue;    // a beast or an enemy
        EXPECT_GE(hero->dodge, 0.1f) << id << ": with less 99 of 100 blows hit him, whatever he gains besides";
        if (hero->innateSkills[0] == keenEye) EXPECT_GT(hero->hit, usualHit) << id << ": he hits more often, says his page";
        // The first hero with a token claims it, and later ones must be forms of the same man.
        // Groups and weapons are settled in the same way.
        EXPECT_EQ(tokens.try_emplace(hero->tokenItem, man(id)).first->second, man(id)) << "token of " << id;
        EXPECT_EQ(groups.try_emplace(hero->group, man(id)).first->second, man(id)) << "group of " << id;
        EXPECT_EQ(weapons.try_emplace(hero->weaponKey, man(id)).first->second, man(id)) << "weapons of " << id;
    }
    // Needs a pass of its own, after all tokens are known. An item that is no hero's token gets 0
    // from the map and so matches no real man.
    for (const auto [id, hero] : HeroTableData::dataMap)
        for (const auto& items : hero->transformItems)
            for (const ItemCount& item : items) EXPECT_EQ(tokens[item.itemId], man(id)) << "rebirth of " << id;

    constexpr int givenHero = 1;
    // Both sides go through man(), so any form of the same hero is accepted as material. Needs of
    // other kinds are skipped, as their ids don't name heroes.
    for (const auto [id, step] : HeroJueXingTableData::dataMap)
        for (const JueXingNeedItem& need : step->materials)
            if (need.kind == givenHero) EXPECT_EQ(man(need.heroId), man(step->heroId)) << "awakening " << id;
    for (const auto [id, step] : HeroFlyUpTableData::dataMap)
        for (const FlyUpNeedItem& need : step->costs)
            if (need.kind == givenHero) EXPECT_EQ(man(need.id), man(step->heroId)) << "fly-up " << id;
}

// Or he would have coins without end.
TEST_F(Package, ShowsEachPieceOfASuitInItsOwnWay) {
    // The key holds the picture's contents, not its path, so copies of one image under two names
    // are still found. Different suits may share a picture.
    std::map<std::pair<int, std::string>, int> seen;    // by suit and picture
    for (const auto [id, row] : EquipTableData::dataMap) {
        const ItemTableData* item = row->suit ? ItemTableData::getById(id) : nullptr;
        const auto picture = item ? files::read(files::fullPath(item->icon)) : std::nullopt;
        // Comes before the assertion, because equipment outside a suit needs no readable picture
        // here.
        if (!item) continue;
        ASSERT_TRUE(picture) << item->icon;
        const auto [other, isNew] = seen.try_emplace({row->suit, *picture}, id);
        EXPECT_TRUE(isNew) << id << " looks like " << other->second;
    }
    // Makes sure that suits were really compared.
    EXPECT_GT(seen.size(), 20u);
}

TEST_F(Package, PaysAPlayerLessForAThingThanItCostsInTheSameCoins) {
    constexpr int powerCoin = 2400100, silver = 0;
    // What the whole lot brings when sold: 10 pieces at 5 each give 50, so a price of 50 fails and
    // 51 passes.
    const auto pays = [](int itemId, int count) { return ItemTableData::getById(itemId)->sellPrice * count; };
    for (const auto [id, row] : ExchangeTableData::dataMap)
        if (row->costItemId == powerCoin) EXPECT_LT(pays(row->itemId, row->count), row->price) << "exchange " << id;
    for (const auto [id, row] : MallHeroTableData::dataMap)
        EXPECT_LT(pays(row->itemId, row->count), row->price) << "hero mall " << id;
    // Here one piece is set against the first price in the list, and only in rows sold for silver.
    for (const auto [id, row] : MallTableData::dataMap)
        if (row->currency == silver && !row->prices.empty())
            EXPECT_LT(pays(row->itemId, 1), row->prices.front()) << "mall " << id;
}

// ---- What is sold

// The feature that takes a thing, where there is one.
static BuildingType useOf(int itemId) {
    // Both ends of a range belong to it. These ids are looked up before the item's type, so an
    // entry here wins over the switch below.
    constexpr struct {
        int from, to;
        BuildingType feature;
    } things[] = {{2, 7, Building::Smith},
                  {90, 92, Building::DrillGround},
                  {93, 93, Building::TreasureRaid},
                  {100, 100, Building::WarFlag},
                  {119, 121, Building::Treasures},
                  {250, 254, Building::EquipStars},
                  {255, 259, Building::HeroStars},
                  {520, 522, Building::DivineWeapons},
                  {722010, 722011, Building::HeroStars},
                  {730010, 730011, Building::WarFlag},
                  {736001, 736002, Building::DivineWeapons}};
    for (const auto& [from, to, feature] : things)
        if (itemId >= from && itemId <= to) return feature;
    const ItemTableData* item = ItemTableData::getById(itemId);
    // An id without an item row becomes -1, which falls to the default and asks for no feature.
    switch (item ? item->type : -1) {
        case ItemType::Treasure:
        case ItemType::TreasurePiece:
        case ItemType::RefiningSand: return Building::Treasures;
        case ItemType::DivineWeapon:
        case ItemType::WeaponPiece: return Building::DivineWeapons;
        case ItemType::Jewel: return Building::Jeweller;
        case ItemType::Rune: return Building::Contest;
        default: return Building::None;
    }
}

// A feature without a row gives 0, so the comparisons with it demand no particular level.
static int opensAt(BuildingType feature) {
    const BuildingOpenTableData* row = BuildingOpenTableData::getById(feature);
    return row ? row->level : 0;
}

// The thing, and what a pack holds.
static std::vector<int> thingsIn(int itemId) {
    // The thing itself always comes first, so an item that is no pack still gives a list of one.
    std::vector<int> things{itemId};
    const GiftBagTableData* pack = GiftBagTableData::getById(itemId);
    const DropTableData* drop = pack ? DropTableData::getById(pack->dropId) : nullptr;
    // Without a drop the loop runs over an empty list. A pack inside the pack is listed but not
    // opened in turn.
    for (const auto& group : drop ? drop->groups : decltype(drop->groups)())
        for (const DROPITEM& one : group)
            if (one.type == DropKind::Item) things.push_back(one.id);
    return things;
}

// The notice of a new level reads these rows, and the features themselves don't.
TEST_F(Package, TellsOfEachFeatureAtTheLevelWhereItsRuleOpensIt) {
    for (const auto& [name, level] : {std::pair{"Missed rewards", buyBack::fromLevel},
                                      {"Formations", formationLevel},
                                      {"City fight", cityfight::firstLevel},
                                      {"Pets", csv::toInt(firstWhere(&ConfigIntTableData::name, "CONFIG_PET_OPEN_LV")->value)},
                                      {"Peach Garden", brotherhood::lowestLevel},
                                      {"Gold palace and books", books::openLevel},
                                      {"Renovating the mansion", mansion::lowestLevel},
                                      {"Soul of equipment", soulFromLevel},
                                      {"Mines", mining::lowestLevel},
                                      {"Forging of suits", forgingLevel},
                                      {"Potential", ascension::playerLevel}}) {
        // Rows are found by their name, so renaming one means changing the list above too. A
        // missing row counts as level 0 and is reported through the comparison.
        const auto* row = firstWhere<BuildingOpenTableData>([of = std::string(name)](const auto& one) { return one.name == of; });
        EXPECT_EQ(row ? row->level : 0, level) << name;
    }
}

TEST_F(Package, SellsAThingOnlyToWhoeverCanUseIt) {
    constexpr int boxesOfVipLevels = 5;
    int used = 0;
    // Boxes of VIP levels give an empty list and are left out.
    for (const auto [id, row] : MallTableData::dataMap)
        for (const int thing : row->tab == boxesOfVipLevels ? std::vector<int>() : thingsIn(row->itemId)) {
            // A pack must wait for the latest of its contents: if it holds item 119, it may not be
            // sold below the level that opens Building::Treasures.
            EXPECT_GE(row->levelFrom, opensAt(useOf(thing))) << "mall " << id << ": " << thing;
            used += useOf(thing) != Building::None;
        }
    // Guards against a pass in which hardly anything sold had a feature to compare.
    EXPECT_GT(used, 20);

    constexpr int firstTowerMaterial = 43400, lastTowerMaterial = 43402;    // the drill ground sends him to the mall for them
    // Equality this time: selling later than the drill ground opens would be as wrong as selling
    // earlier. These are ids of mall rows.
    for (int id = firstTowerMaterial; id <= lastTowerMaterial; ++id)
        EXPECT_EQ(MallTableData::getById(id)->levelFrom, opensAt(Building::DrillGround)) << id;

    static constexpr ActivityType ofWeapons[] = {EventType::WeaponDevelopment, EventType::WeaponDiscount,
                                                 EventType::WeaponExchange, EventType::WeaponSurge1, EventType::WeaponSurge2};
    // Events of other types are passed over; these may start later than the weapons open, but not
    // sooner.
    for (const auto [id, event] : ActivityTableData::dataMap)
        if (std::ranges::count(ofWeapons, event->type)) EXPECT_GE(event->level, opensAt(Building::DivineWeapons)) << id;
}

// The things that show them in lists can't be spent.
TEST_F(Package, DropsSilverIngotsSoulsAndExperienceAsSuch) {
    for (const auto [id, drop] : DropTableData::dataMap)
        for (const auto& group : drop->groups)
            for (const DROPITEM& one : group)
                if (one.type == DropKind::Item) EXPECT_FALSE(one.id >= 14 && one.id <= 20) << id;
}
