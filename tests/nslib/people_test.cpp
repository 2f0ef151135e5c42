// The people of a scene: who is there, what they say, and what a touch does.
#include "tests/nslib/Scene.h"

#include "Classes/Core/role/RoleDrawEvents.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleTreasureMap.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/NS_Library/People.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "platform/Driver.h"

using namespace NS;

class People : public SceneLibrary {
protected:
    template<class T> T& enter(const std::string& kind, const std::string& items) {
        const std::string walk = block("ActionGroup", "repeat=-1\n" + act("action_type=move\ndst_x=10\ndst_y=0\nduration=1"));
        return dynamic_cast<T&>(play(block(kind, items + walk)));
    }
    Npc& npc(const std::string& name) {
        return enter<Npc>("Npc", "path=UI/button.png\nsay=hello\ntanhao=1\nname=" + name + "\n");
    }
    Master& master() {
        row<SpineTableData>(5) = {.id = 5, .atlas = "Spine/5.atlas", .skeleton = "Spine/5.json", .loadScale = 1};
        return enter<Master>("Master", "spine=5\nsrc_x=300\nsrc_y=300\n");
    }
    static std::string said() { return play::shown("MasterTalk") ? play::shownText("MasterTalk.maopao") : ""; }
    float wayIn(const stage::Node& node, float seconds) {
        const float before = node.getPositionX();
        pass(seconds);
        return node.getPositionX() - before;
    }
};

TEST_F(People, TheWanderingMerchantTalksEvery15Seconds) {
    row<NPCSayTableData>(1) = {.id = 1, .text = "one", .speaker = "wumingshangren"};
    row<NPCSayTableData>(3) = {.id = 3, .text = "three", .speaker = "wumingshangren"};
    row<NPCSayTableData>(2) = {.id = 2, .text = "not his", .speaker = "cook"};
    row<NPCSayTableData>(4) = {.id = 4, .text = "not his", .speaker = "cook"};
    role<RoleDrawEvents>().walkShopFlags[0] = true;
    Npc& merchant = npc("wumingshangren");
    for (const char* line : {"one", "three", "one"}) {
        EXPECT_GT(wayIn(merchant, 14.9f), 140);
        EXPECT_EQ(said(), "");
        pass(0.5f);
        EXPECT_EQ(said(), line);
        EXPECT_LT(wayIn(merchant, 3), 1);
        pass(0.65f);    // the bubble is gone
    }
    role<RoleDrawEvents>().walkShopFlags[2] = true;    // his shop is open
    pass(0.1f);
    EXPECT_LT(wayIn(merchant, 5), 1);
    role<RoleDrawEvents>().walkShopFlags[2] = false;
    EXPECT_GT(wayIn(merchant, 2), 15);
}

TEST_F(People, AMerchantWithoutWordsWalksOn) {
    role<RoleDrawEvents>().walkShopFlags[0] = true;
    EXPECT_GT(wayIn(npc("wumingshangren"), 40), 390);
}

TEST_F(People, MastersStopAndNeverRepeatThemselves) {
    for (int id = 1; id <= 3; ++id) row<MasterSayTableData>(id) = {.id = id, .text = std::to_string(id)};
    Master& who = master();
    device.draws = {1, 1, 1, 0, 0, 0};
    std::vector<std::string> lines;
    for (int i = 0; i < 6; ++i) {
        EXPECT_GT(wayIn(who, 1), 9);
        const stage::Rect body = who.getRect();
        stage::touches().began(0, who.convertToWorldSpace(body.origin + stage::Point{body.size.width / 2, body.size.height / 2}));
        pass(0.3f);
        lines.push_back(said());
        EXPECT_LT(wayIn(who, 1), 1);
        stage::touches().cancelled(0);
        pass(4);
    }
    EXPECT_EQ(lines, (Texts{"2", "3", "2", "1", "2", "1"}));

    for (TableInfo* table : TableInfo::all())
        if (std::string_view(table->name) == "MasterSayTableData") table->clear();
    who.sayHi();
    EXPECT_GT(wayIn(who, 1), 9);    // without a word
    row<MasterSayTableData>(1) = {.id = 1, .text = "all I know"};
    who.sayHi();
    pass(0.3f);
    EXPECT_EQ(said(), "all I know");    // though the first line was the last one
}

TEST_F(People, ComeAndGoWithTheirFeature) {
    auto& draws = role<RoleDrawEvents>();
    const std::pair<const char*, std::function<void(bool)>> cases[] = {
        {"DaActivityTanHao", [](bool on) { role<RoleEvents>().daActivityOpen = on; }},
        {"shenmishangren", [&](bool on) { draws.mysteryMerchantFlag = on; }},
        {"wumingshangren", [&](bool on) { draws.walkShopFlags[0] = on; }},
        {"TreasureMapTanHao", [&](bool on) { player.SetRoleValue(RV_LEVEL, on ? 30 : 29); }},
    };
    for (const auto& [name, set] : cases) {
        const Npc& who = npc(name);
        for (const bool on : {false, true, false}) {
            set(on);
            pass(0.1f);
            EXPECT_EQ(who.isVisible(), on) << name;
        }
    }
    EXPECT_TRUE(npc("somebody").isVisible());
}

TEST_F(People, NobodyTakesATapFromAButtonAboveHim) {
    player.SetRoleValue(RV_LEVEL, 30);
    npc("TreasureMapTanHao");
    pass(0.1f);
    int taps = 0;
    auto* button = stage::MenuItemImage::create("UI/button.png");
    button->setTarget({button, [&](stage::MenuItem*) { ++taps; }});
    button->setAnchorPoint({0, 0});
    auto* menu = createWithArray<MenuSwallow>({button});
    menu->setPosition(0, 0);
    scene->addChild(menu);
    touch({{50, 20}, {50, 20}});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(notices(), Texts());
    menu->setZOrder(-1);    // now he stands before it
    touch({{50, 20}, {50, 20}});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(notices().size(), 1u);
}

// A tap, not a drag, and only on somebody who is seen.
TEST_F(People, TheTreasureMapManNeedsAGuild) {
    player.SetRoleValue(RV_LEVEL, 30);
    npc("TreasureMapTanHao");
    pass(0.1f);
    const std::string refusal = textOf("TREASUREMAP_ARMY");
    touch({{50, 20}, {90, 20}});
    EXPECT_EQ(notices(), Texts());
    touch({{50, 20}, {55, 20}});
    EXPECT_EQ(notices(), Texts{refusal});
    player.SetRoleValue(RV_LEVEL, 1);
    pass(0.1f);
    touch({{50, 20}, {55, 20}});
    EXPECT_EQ(notices(), Texts{refusal});
}
