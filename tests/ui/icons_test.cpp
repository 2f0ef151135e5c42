/*
 * Dresses sprites and labels from the real tables and pictures, and checks what they end up
 * wearing. Each test begins with the tables loaded and the device's log emptied, so a line in it
 * afterwards tells of a row or picture that was missing. Most results are compared as a short text
 * of widths, which shows what lies on what without looking at pixels. Looks themselves are left to
 * the eye: one test lays everything out on a sheet and saves it as a picture. Many nodes are
 * dressed twice, since nothing of the first dress may stay behind.
 */
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Files.h"
#include "stage/Skeleton.h"
#include "stage/Sprite.h"
#include "stage/Timeline.h"
#include "tests/ui/Ui.h"

#include <filesystem>

using namespace stage;

namespace {

struct Icons : Ui {
    Icons() {
        loadStaticData();
        device.lines.clear();
    }

    static std::string pictures(const Node& node) {    // the sprite's own and those on it, by their sizes; skeletons as "*"
        std::string all;
        // A frame 100 wide that carries a picture 72 wide gives "100 72 ". Parents come before
        // their children, and plain nodes add nothing but what is on them.
        if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) all = format("%d ", int(sprite->getContentSize().width));
        if (dynamic_cast<const SkeletonNode*>(&node)) all = "* ";
        for (const auto& child : node.getChildren()) all += pictures(*child);
        return all;
    }
};

}    // namespace

// Whoever changes how icons look, looks at build/dev/icons.png, too.
TEST_F(Icons, OneSheetShowsThemAll) {
    const Ref<Node> sheet(Node::create());
    ColorLayer* ground = ColorLayer::create({90, 76, 66}, 255, {1200, 1110});
    sheet->addChild(ground);
    // Where the next node goes. place moves it right by the node's share of the row; line returns
    // it to the left edge and one row down.
    Point next{80, 1050};
    const auto place = [&](Node* node, float width = 108) {
        node->setPosition(next);
        sheet->addChild(node);
        next.x += width;
    };
    const auto line = [&](float height) { next = {80, next.y - height}; };
    const auto icon = [&](int item, const IconStyle& style = {}) {
        Sprite* sprite = Sprite::create();
        EXPECT_TRUE(initItemIconWithID(*sprite, item, style)) << item;
        place(sprite);
        return sprite;
    };

    for (const int item : {98, 99, 100, 131, 254, 51000, 50010, 51002, 10011}) icon(item);    // frames of things and of pieces
    icon(10011, {.plainFrame = true});
    line(112);
    for (int awakening = 1; awakening <= 16; ++awakening) {
        icon(25001, {.awakening = awakening});    // frame, marks and badge of each level
        if (awakening == 10) line(112);
    }
    // The sprite is first an ordinary hero and then item 14; remains of the hero would show on the
    // sheet.
    initItemIconWithID(*icon(25001), 14);    // dressed again
    icon(10002)->setGrey(true);
    line(160);
    for (const int hero : {25008, 25003, 25001, 25002, 25018, 25019}) {    // cards, and what is below a hero
        Sprite *card = Sprite::create(), *half = Sprite::create(), *job = Sprite::create(), *rarity = Sprite::create();
        // One hero is awakened, so that the sheet has both kinds of card.
        EXPECT_TRUE(initHeroIconAndQuiltlyWithID(card, half, job, hero, hero == 25002 ? 5 : 0));
        half->setPosition(70, 92);
        job->setPosition(22, 22);
        getHeroNToURByItemId(*rarity, hero);
        rarity->setPosition(104, 20);
        for (Sprite* part : {half, job, rarity}) card->addChild(part);
        place(card, 160);
    }
    line(180);
    for (const int hero : {25008, 25003, 25001, 25002}) {
        Sprite *back = Sprite::create(), *head = Sprite::create();
        // The shorter form gives a small head on its background, without job or awakening.
        EXPECT_TRUE(initHeroIconAndQuiltlyWithID(back, head, hero));
        head->setPosition(50, 50);
        back->addChild(head);
        place(back);
        Sprite* framed = Sprite::create();
        EXPECT_TRUE(initHeroIconWithID(*framed, hero));
        place(framed);
    }
    line(110);
    for (const int hero : {25008, 25003, 25001, 25002, 25018}) {
        Sprite* large = Sprite::create();
        getHeroNToURByItemId(*large, hero, {.awakening = 7, .large = true});
        place(large, 130);
    }
    for (const int flag : {30101, 30205}) {
        Sprite* horse = Sprite::create();
        EXPECT_TRUE(initHorseIconWithID(*horse, flag));
        place(horse);
    }
    line(120);
    for (const int item : {98, 99, 100, 131}) {
        Sprite* disc = Sprite::create();
        disc->setScale(0.5f);
        EXPECT_TRUE(initITemIconWithIDRound(*disc, item));
        place(disc);
    }
    for (const int kind : {0, 2, 4}) {
        Sprite* pack = Sprite::create();
        initRechargeIconWithRechargeType(*pack, kind);
        pack->setScale(0.5f);
        place(pack);
    }
    for (int fly = 1; fly <= 3; ++fly) {
        Sprite* wings = Sprite::create();
        initHeroFlyIconWithFlyClass(*wings, fly);
        place(wings, 60);
    }
    line(120);
    for (const int hero : {25001, 25002, 25018}) {
        Sprite* stand = Sprite::create();
        getHeroTaiZiByItemId(*stand, hero);
        stand->setScale(0.6f);
        place(stand, 150);
    }
    for (int quality = 0; quality <= 8; ++quality) {
        Label* name = Label::create(getItemQualityNameByQuality(quality));
        name->setColor(getItemColorByQuality(quality));
        place(name, 80);
    }
    line(100);
    for (int title = 1; title <= 3; ++title) {
        Node* node = Node::create();
        // A second title must replace the first and not lie on top of it.
        showTitleById(*node, title);
        showTitleById(*node, title);
        EXPECT_EQ(node->getChildrenCount(), 1);
        place(node, 210);
    }
    next.x += 100;
    for (const int hero : {25001, 25017}) {
        Label* name = Label::create();
        initHeroNameColorByItemId(*name, hero, 13);
        place(name, 160);
    }

    RenderTexture* easel = RenderTexture::create(1200, 1110);
    // Only what is rendered between begin and end lands in the texture, whose size is that of the
    // ground.
    easel->begin();
    easel->render(sheet.get());
    easel->end();
    // Three steps up from UI/button.png lead out of UI and out of the package, so the sheet lies
    // beside the package and never inside it.
    EXPECT_TRUE(easel->image()->save(
        std::filesystem::path(files::fullPath("UI/button.png")).parent_path().parent_path().parent_path() / "icons.png"));
    EXPECT_EQ(device.lines, Texts{});    // no row and no picture was missing
}

TEST_F(Icons, AnAwakenedNameLeavesNoOutlineBehind) {
    Label* name = Label::create();
    // An awakened name carries its outline as a child of the label. When the label is used again
    // for a plain name, that child has to go.
    initHeroNameColorByItemId(*name, 25017, 13);
    EXPECT_EQ(name->getChildrenCount(), 1);
    initHeroNameColorByItemId(*name, 25001);
    EXPECT_EQ(name->getChildrenCount(), 0);
}

TEST_F(Icons, WhatAnIconWearsFollowsItsItem) {
    const auto dressed = [](int item, const IconStyle& style = {}) {
        Sprite* sprite = Sprite::create();
        // Done twice on purpose: a picture that the second call added instead of replacing would
        // appear as one more number.
        for (int i = 0; i < 2; ++i) initItemIconWithID(*sprite, item, style);
        return pictures(*sprite);
    };
    EXPECT_EQ(dressed(10001), "100 72 ");
    // The first awakening adds nothing. The second brings a mark of 100 and a badge of 34, and the
    // third has the badge without the mark.
    EXPECT_EQ(dressed(25001, {.awakening = 1}), "100 84 ");
    EXPECT_EQ(dressed(25001, {.awakening = 2}), "100 84 100 34 ");    // a mark, then the badge
    EXPECT_EQ(dressed(25001, {.awakening = 3}), "100 84 34 ");
    EXPECT_EQ(dressed(14, {.awakening = 2}), "100 72 34 ");    // hero-like: the badge alone
    constexpr int immortal = 25090;                            // of the highest quality, before he awakens
    EXPECT_EQ(dressed(immortal, {.awakening = 6}), "100 84 34 ");
    Sprite* rarity = Sprite::create();
    getHeroNToURByItemId(*rarity, immortal, {.awakening = 6});
    // Missing pictures are logged and not returned, so this covers all the calls above; it has to
    // come before item 77, which logs on purpose.
    EXPECT_EQ(device.lines, Texts{});
    // An effect in the item's row puts a skeleton on top of its picture.
    row<ItemTableData>(10001).effect = 308;
    EXPECT_EQ(dressed(10001), "100 72 * ");
    EXPECT_FALSE(initItemIconWithID(*Sprite::create(), 77));
    EXPECT_EQ(device.lines.back(), "Err ItemID: [77]");

    Sprite* card = Sprite::create();
    // Two heroes in turn leave one skeleton, so the second replaced what the first had put there;
    // 25001 has none and clears the card. The half picture and the job may be null.
    for (const int hero : {25017, 25018}) initHeroIconAndQuiltlyWithID(card, nullptr, nullptr, hero, 0);
    EXPECT_EQ(pictures(*card), "140 * ");
    initHeroIconAndQuiltlyWithID(card, nullptr, nullptr, 25001, 0);
    EXPECT_EQ(pictures(*card), "140 ");
}

TEST_F(Icons, SuitsGlowByTheirQuality) {
    // The same quality 5 gives another timeline on gold suits than on others; 6 on the one and 7
    // on the other are both red.
    const std::pair<Node*, const char*> effects[] = {{getSuitIconEffect(5), "qinglong"},
                                                     {getSuitIconEffect(6), "red"},
                                                     {getGoldSuitIconEffect(5), "Gold"},
                                                     {getGoldSuitIconEffect(7), "red"}};
    for (const auto& [effect, timeline] : effects) {
        ASSERT_TRUE(timelineOf(effect)) << timeline;
        EXPECT_EQ(timelineOf(effect)->running(), timeline);
    }
}

TEST_F(Icons, StarsFillTiers) {
    struct {
        int level, tier, stars, ofTier1, ofTier2;
    } cases[] = {{0, 0, 0, 0, 0}, {1, 0, 1, 1, 1}, {5, 0, 5, 5, 0}, {10, 1, 5, 0, 5}, {11, 2, 1, 1, 1}};
    for (const auto& c : cases) {
        int tier, stars;
        getItemStarSpliter(c.level, tier, stars);
        EXPECT_EQ(tier, c.tier) << c.level;
        EXPECT_EQ(stars, c.stars) << c.level;
        EXPECT_EQ(getHeroStarNum(c.level, 1), c.ofTier1) << c.level;
        EXPECT_EQ(getHeroStarNum(c.level, 2), c.ofTier2) << c.level;
    }
}

TEST_F(Icons, EverySkeletonOfTheTableIsThere) {
    for (auto [id, row] : SpineTableData::dataMap) EXPECT_TRUE(SpineMaker::createSpine(id)) << id;
    EXPECT_GT(SpineMaker::createSpine(318)->getDuration("anything"), 0);    // a stand-in plays whatever is asked of it
    // An unknown id gives null and logs nothing here, whereas preloading it below does leave a
    // line.
    EXPECT_EQ(SpineMaker::createSpine(1), nullptr);
    EXPECT_EQ(device.lines, Texts{});

    director().step(0);    // the figures above are gone
    SpineMaker::InsertPreLoad(318);
    SpineMaker::InsertPreLoad(1);
    EXPECT_EQ(device.lines, Texts{"SpineMaker::createSpine"});
    // The reference keeps this figure alive while the preloaded ones are cleared; what it shares
    // with new figures must survive that, so the next one can still be made.
    const Ref<SkeletonNode> living(SpineMaker::createSpine(318));
    SpineMaker::ClearPreLoad();    // not while it lives
    EXPECT_TRUE(SpineMaker::createSpine(318));
}
