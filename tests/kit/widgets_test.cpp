// Small shared pieces whose screens come with other features.
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Guild/Beast/AssociationBeastRewardBox.h"
#include "Classes/GameMain/Heroes/Towers/fytInfo.h"
#include "Classes/GameMain/kit/Dialogs/CommSceneBkg.h"
#include "Classes/GameMain/kit/Dialogs/InfoMation.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/widgets/JiuGuanActionLayer.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/SpriteBlur.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/Page.h"
#include "protocol/guildfight.h"
#include "protocol/rolestate.h"
#include "protocol/tower.h"
#include "stage/EditBox.h"
#include "tests/Game.h"
#include "tests/Hands.h"
#include "tests/kit/OwnRows.h"

namespace {

class Pieces : public Game {
protected:
    template<class T> static T* show(T* node) {
        // The scene keeps the node from here on, so callers can work with a plain pointer.
        mainScene().addChild(node, 200);
        node->setVisible(true);
        return node;
    }
    template<class T> static T* showInTheMiddle() {
        T* node = show(T::createInstance());
        node->setPosition(200, 500);
        return node;
    }
    // A string literal fits this overload and the template equally well, and the one that is no
    // template wins. The node that is read then goes to the template. The name must belong to a
    // known layout, since the result of find is used unchecked.
    static Node* show(const char* layoutName) { return show(ScreenClass::find(layoutName)->read()); }
};

}    // namespace

TEST_F(Pieces, ABeastsBoxIsTakenOrShowsWhatItHolds) {
    constexpr int zhaoYun = 9001, guanYu = 9002;
    OwnRows<SSBoxTableData> boxes;
    boxes.add(7).drops = {zhaoYun, guanYu};
    mainScene().setHeroNodeHide();    // or the building below takes the taps, too
    auto* box = showInTheMiddle<AssociationBeastRewardBox>();
    box->setState(1, 2, RewardBoxState::Taken);
    // Ten levels share one entry of the drops: level 9 gives the first and level 10 the second.
    // Level 90 would point far past the end and gets the last one.
    for (const auto& [level, hero] : {std::pair{9, "Zhao Yun"}, {10, "Guan Yu"}, {90, "Guan Yu"}}) {
        Role::self()->SetRoleValue(RV_LEVEL, level);
        tap("LV1Btn");
        play::wait(0.3f);
        EXPECT_EQ(play::shownText("CommCell_item.name"), hero);
        tap("AssociationBeastRewardCheck.close");
        play::wait(0.3f);
    }

    // The handler holds this by reference and reads it at each request, so one handler first
    // refuses with -5 and later accepts with 0.
    int result = -5;
    server().answer([&](server::Player&, const STRUCT_NC_FAMILY_SS_TAKE_BOX& ask, server::Answer& a) {
        const auto [number] = ask;
        // The number in the request comes back as the count of the item. The 6 at the end thus
        // shows which number the box made of its state 1, 2.
        a.reply(STRUCT_NS_FAMILY_SS_TAKE_BOX{0, result, {{.kind = DropKind::Item, .id = 98, .count = number}}});
    });
    box->setState(1, 2, RewardBoxState::Claimable);
    tap("LV1Btn");
    EXPECT_TRUE(play::reads(textOf("FAMILY_SS_BOX_TAKED")));
    result = 0;
    tap("LV1Btn");
    play::wait(1);
    EXPECT_EQ(play::shownText("BoxEffect.num"), "6");
}

TEST_F(Pieces, OfferingsAreCountedAndSent) {
    std::string asked;
    server().answer([&](server::Player&, const STRUCT_NC_FAMILY_SS_FEED& ask, server::Answer& a) {
        const auto [type, kind] = ask;
        asked += format("%d:%d ", type, kind);
        a.reply(STRUCT_NS_FAMILY_SS_FEED{});
    });
    server().push(STRUCT_NS_FAMILY_SS_ASK_FEED{.type = 2, .silverUsed = 5});
    play::wait(0.5f);
    // The first figure is what is left, not what was used: five used offerings read 0/5.
    EXPECT_EQ(play::shownText("costSliver"), "0/5");
    tap("silverprayBtn");
    tap("goldprayBtn");
    // The 2 in both requests is the type that the server pushed before. The second figure tells
    // silver, 1, from gold, 0.
    EXPECT_EQ(asked, "2:1 2:0 ");
}

TEST_F(Pieces, OnlyTheTowerCardBehindSwitches) {
    auto* card = showInTheMiddle<fytInfo>();
    std::vector<int> switched;
    card->switched = {card, [&](fytInfo*, HeroType, int value) { switched.push_back(value); }};
    card->setType(3, 1);
    card->setFront(true);
    EXPECT_FALSE(enabled("spLight"));
    card->setFront(false);
    tap("spDark");
    // One tap makes one report, with the 1 that setType was given.
    EXPECT_EQ(switched, std::vector{1});
}

TEST_F(Pieces, TheCurrencyBarFollowsThePlayer) {
    show("Juntuanbi");
    role<RoleGuild>().guildCoins = 77;
    // The coins are changed on the client, so the bar has to be told. The silver comes from the
    // server and needs the wait below to arrive.
    broadcast(guildChanged);
    server().happen([](server::Player& p, server::Answer&) { p.value(RV_SILVER) = 123; });
    play::wait(0.1f);
    EXPECT_EQ(play::shownText("lblJuntuanbi") + " " + play::shownText("Juntuanbi.lblGold"), "77 123");
}

TEST_F(Pieces, TheDimmerTakesTapsUntilTheNextPage) {
    // The place is taken before the dimmer appears. A tap at a point lands on whatever lies on top
    // there, whereas a tap by name throws when the button cannot be reached.
    const Point mail = play::find("miMail").convertToWorldSpaceAR({});
    mainScene().getJiuGuanActionLayer()->setVisible(true);
    play::tap(mail);
    EXPECT_FALSE(shown("RewardLayer"));
    mainScene().enterMainPage(false);
    play::tap(mail);
    EXPECT_TRUE(shown("RewardLayer"));
}

TEST_F(Pieces, TheBugFormMakesRoomForTheKeyboard) {
    show("BugSubmit");
    const Node& field = play::find("TextFiledBg");
    // The area must be known before the tap opens the keyboard. The form then rises until the
    // lower edge of the field rests on the keyboard's top, at 600.
    stage::keyboard().setArea({{0, 0}, {640, 600}});
    play::tap(field.convertToWorldSpace({100, 100}));
    EXPECT_TRUE(stage::keyboard().isOpen());
    EXPECT_FLOAT_EQ(field.convertToWorldSpace({}).y, 600);
    stage::keyboard().setArea({});
    tap("BugSubmitLayer.OkClick");
    EXPECT_FALSE(stage::keyboard().isOpen());
    // The first button ends the typing but leaves the form open, so this one can still be tapped
    // and closes it.
    tap("BugSubmitLayer.CancelClick");
    EXPECT_FALSE(shown("TextFiledBg"));
}

TEST_F(Pieces, AWeaponsSkillNamesTheQualityThatUnlocksIt) {
    ShenBingInfoClient weapon;
    // The red line shows for weapon 170001 with type 4. Changing either the type or the id alone
    // takes it away.
    for (const auto& [id, type, locked] : {std::tuple{170001, 4, true}, {170001, 2, false}, {7, 4, false}}) {
        weapon.id = id;
        mainScene().enterSuperWeaponSkillLayer(weapon, type);
        play::wait(0.4f);
        EXPECT_EQ(play::reads(textOf("SUPER_WEAPON_SKILL_TOP_RED")), locked) << id << ' ' << type;
    }
}

TEST_F(Pieces, ABackdropShowsItsSceneAndALineGoesByItself) {
    show(CommSceneBkg::createInstance())->setType(CommSceneBkg::Recycling);
    EXPECT_TRUE(shown("bgEquipResycle") && !shown("bgFamousHero"));
    // A weak reference, since a strong one would keep the line alive and hide that it removes
    // itself. It can still be read after one second and is gone after three.
    const Weak<Node> line = show(InfoMationLayer::create("Rain is coming"));
    play::wait(1);
    EXPECT_TRUE(play::reads("Rain is coming"));
    play::wait(2);
    EXPECT_FALSE(line);
}

TEST_F(Pieces, OnlyDropsWithItemsNeedRoom) {
    OwnRows<DropTableData> rows;
    // Row 1 holds a drop that takes no room. The one that does sits in the fourth group of row 2,
    // so a search of the first group alone would miss it. Number 3 has no row and counts as
    // needing nothing, and one drop with an item is enough for the whole list.
    rows.add(1).groups[0] = {{2, 0, 500}};
    rows.add(2).groups[3] = {{5, 98, 1}};
    EXPECT_FALSE(checkDropItemByDropID({1, 3}));
    EXPECT_TRUE(checkDropItemByDropID({1, 2}));
}

TEST_F(Pieces, ABlurredSpriteSpreadsItsPixels) {
    // A single opaque white pixel in the middle of an empty image, so any alpha elsewhere comes
    // from the blur.
    stage::Image dot(21, 21);
    std::ranges::fill_n(dot.at(10, 10), 4, uint8_t(255));
    SpriteBlur* sprite = SpriteBlur::create(stage::Texture::create(dot));
    // Asks the sprite for its texture at each call, because setBlurSize changes the pixels. Column
    // 16 is six pixels from the dot: beyond the reach of the first blur, within that of size 2.
    const auto alpha = [&](int x) { return int(sprite->getTexture()->pixels()->at(x, 10)[3]); };
    EXPECT_GT(alpha(10), alpha(12));
    EXPECT_GT(alpha(12), 0);
    EXPECT_EQ(alpha(16), 0);
    sprite->setBlurSize(2);
    EXPECT_GT(alpha(16), 0);
    EXPECT_EQ(sprite->getContentSize(), (Size{21, 21}));
    // The cast chooses the overload for textures, and without a texture there is no sprite.
    EXPECT_FALSE(SpriteBlur::create(static_cast<stage::Texture*>(nullptr)));
}

TEST_F(Pieces, APeriodOfDaysEndsWithItsLastOne) {
    // As a Unix time this is 16:00 UTC of the day before, so the expected texts hold in a zone
    // eight hours ahead of UTC.
    constexpr int64_t day = 86400, midnight = 1767801600;    // of 8 January
    const auto days = [](int64_t begin, int64_t end) { return periodText("ACTIVITY_XIANSHIDUIHUAN", begin, end, UpTo::Day); };
    // An end at midnight belongs to the day before it, so two full days from 1/8 end on 1/9. An
    // end at noon, as in the next case, still counts its own day. With hours shown, the end stands
    // as it is.
    EXPECT_EQ(days(midnight, midnight + 2 * day), "1/8 to 1/9");
    EXPECT_EQ(days(midnight + day / 2, midnight + 2 * day + day / 2), "1/8 to 1/10");
    EXPECT_EQ(periodText("ACTIVITY_CAISHEN_OPEN_TIME", midnight, midnight + 2 * day, UpTo::Hour), "1/8 00:00 to 1/10 00:00");
}
