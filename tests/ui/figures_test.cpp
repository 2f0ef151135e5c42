// The package has the animations that battles ask for, and they go the way that battles expect.
#include "Classes/GameMain/widgets/AnimationCacheLocal.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Files.h"
#include "base/XmlReader.h"
#include "stage/Skeleton.h"
#include "tests/ui/Ui.h"

#include <tinyxml2.h>
#include <filesystem>

using namespace stage;

namespace {

// Every test here also fails if it makes the device log a line, such as one about something
// missing. Lines from loading the tables are dropped first, so that only the test's own count.
struct Figures : Ui {
    Figures() {
        loadStaticData();
        device.lines.clear();
    }
    ~Figures() override {
        AnimationCacheMgr::clear();
        EXPECT_EQ(device.lines, Texts{});
    }

    // By name, and not by one that stands in for all.
    static void expectAnimations(int id, const Texts& names) {
        const SkeletonNode* figure = SpineMaker::createSpine(id);
        // This leaves the helper and not the test, so the figures after a missing one are still
        // examined.
        ASSERT_TRUE(figure) << id;
        const Texts has = figure->animationNames();
        for (const std::string& name : names) EXPECT_NE(std::ranges::find(has, name), has.end()) << id << " lacks " << name;
    }

    // The figure gets no idle animation that could mix with the one asked for. It plays once, so a
    // time beyond its end, such as 9 seconds, gives the last pose.
    static Rect boxAt(int id, const char* animation, float time) {
        SkeletonNode* figure = SpineMaker::createSpine(id, SpineMaker::Idle::None);
        figure->setAnimation(0, animation, false);
        figure->tick(time);
        return figure->boundingBox();
    }

    static bool facesRight(int id) { return id == 2002 || id == 2003 || (id >= 160001 && id <= 160005); }
};

}    // namespace

TEST_F(Figures, FightersStrikeTheirOpponentAndFall) {
    std::set<int> ids{2002, 2003, 3104, 150000, 150001, 160001, 160002, 160003, 160004, 160005, 200001, 200002, 200003};
    // Heroes may share a figure; the set has each one examined once.
    for (const auto& [id, hero] : HeroTableData::dataMap) ids.insert(hero->figure);
    for (const int id : ids) {
        expectAnimations(id, {"idle", "walk", "attack", "skill", "crazy", "dead", "pveattack", "pveskill", "win", "victory"});
        // How far a figure reaches towards its opponent, whichever way it faces. One that faces
        // left has its front at the left edge, so -230 there counts as 230.
        const auto ahead = [&](const Rect& box) { return facesRight(id) ? box.right() : -box.origin.x; };
        const Rect standing = boxAt(id, "idle", 0);
        // Half a second in, the blow must have reached the opponent, and at its end the figure
        // must stand where it began.
        for (const char* blow : {"attack", "skill", "crazy"}) {
            EXPECT_GE(ahead(boxAt(id, blow, 0.5f)), 228) << id << ' ' << blow;
            EXPECT_NEAR(ahead(boxAt(id, blow, 9)), ahead(standing), 1) << id << " isn't back from " << blow;
        }
        // At 0.3 seconds the blow must not have landed yet.
        if (standing.top() < 280) EXPECT_LT(ahead(boxAt(id, "attack", 0.3f)), 200) << id;    // bosses are that wide anyway
        EXPECT_LT(boxAt(id, "dead", 9).top(), standing.top()) << id;
    }
}

TEST_F(Figures, SkillsAndBannersHaveTheirAnimations) {
    for (const auto& [id, skill] : PvpSkillTableData::dataMap) {
        expectAnimations(skill->animation, {"effect", "effectn", "show", "keep", "hidden"});
        if (skill->background > 0) expectAnimations(skill->background, {"effectbackground"});
        // Background texts are all animations of figure 4, and banners of figure 2, so a new text
        // in a table needs an animation there.
        if (!skill->backgroundText.empty()) expectAnimations(4, {skill->backgroundText});
    }
    for (const auto& [id, skill] : SkillTableData::dataMap)
        if (!skill->bannerAnimation.empty()) expectAnimations(2, {skill->bannerAnimation});
    expectAnimations(237, {"shengli", "shibai", "idle"});
    expectAnimations(412,
                     {"yinxiang1loop", "yinxiang1dakai", "yinxiang2loop", "jinxiang1loop", "jinxiang1dakai", "jinxiang2loop"});
    expectAnimations(130012, {"lianshatou"});
    expectAnimations(130013, {"kaishizhandou"});
    for (int streak = 2; streak <= 8; ++streak) expectAnimations(130014, {format("liansha%d", streak)});
    expectAnimations(130015, {"fang", "fangxun"});
}

TEST_F(Figures, EnemiesWalkOnAndEffectsEnd) {
    const auto loopsOf = [](const std::string& file, const std::string& name) {
        const Animation* animation = AnimationCacheMgr::getAnimationCache(file)->animationByName(name);
        // Endless is -1 and once is 1. A missing animation, or one of a single frame, gives 0 and
        // so fails either expectation.
        return animation && animation->getFrames().size() > 1 ? animation->loops : 0;
    };
    for (const auto& [id, avatar] : AvataTableData::dataMap) {
        // Animations carry the name of their file: those of a wolf.xml would be wolf_walk_0 and
        // wolf_dead_0.
        const std::string prefix = std::filesystem::path(avatar->file).stem();
        if (loopsOf(avatar->file, prefix + "_idle")) continue;    // a missile
        for (const int direction : {0, 2, 6}) {
            EXPECT_EQ(loopsOf(avatar->file, format("%s_walk_%d", prefix, direction)), -1) << avatar->file;
            EXPECT_EQ(loopsOf(avatar->file, format("%s_dead_%d", prefix, direction)), 1) << avatar->file;
        }
    }
    // One that its file repeats would never be taken away.
    for (const auto& [id, effect] : EffectTableData::dataMap)
        if (effect->kind == 1 && effect->animation == "idle") EXPECT_EQ(loopsOf(effect->file, "idle"), 1) << id;
}

TEST_F(Figures, ArrowsPointWhereTheyFly) {
    XmlReader description("config/arrows/plain.xml");
    const tinyxml2::XMLElement* root = description.getRootElement();
    ASSERT_TRUE(root);
    const int rows = root->FirstChildElement("EffectDIRECTION")->IntAttribute("nums");
    const int columns = root->FirstChildElement("EffectFRAME")->IntAttribute("countf");
    // The description names its picture relative to itself.
    const auto grid = Image::load(files::beside("config/arrows/plain.xml", root->FirstChildElement("EffectIMG")->GetText()));
    ASSERT_TRUE(grid);

    // From the red feathers to the middle of the cell, y up. Rows count against the clock.
    const auto heading = [&](int degrees, int column) {
        // With 36 rows, for example, each covers 10 degrees, so 80 degrees are 8 rows up from the
        // last: 35 - 8 = 27.
        const int width = grid->width / columns, height = grid->height / rows, row = rows - 1 - degrees / (360 / rows);
        Point sum;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                if (const uint8_t* p = grid->at(column * width + x, row * height + y); p[3] > 128 && p[0] > 180 && p[1] < 100)
                    sum = sum + Point{float(width / 2 - x), float(y - height / 2)};
        // Brought to length 1, the direction no longer depends on how many pixels are red.
        return sum * (1 / length(sum));
    };
    // In the middle of its flight the arrow is nearly level: 0.9 allows about 26 degrees off the
    // horizontal. At both ends 0.7 asks for at least 44 degrees of slope.
    EXPECT_GT(heading(80, columns / 2).x, 0.9f);
    EXPECT_LT(heading(280, columns / 2).x, -0.9f);
    EXPECT_GT(heading(80, 0).y, 0.7f);    // it rises, and comes down
    EXPECT_LT(heading(80, columns - 1).y, -0.7f);
}
