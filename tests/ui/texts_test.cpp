/*
 * Checks the texts that the player sees: the filter for banned words, reasons for refusals,
 * passing notices, fonts with their colours and outlines, and labels that change with the clock.
 * The cases fill table rows themselves or use texts from the game's files, then read the result
 * from the scene with notices() or from the labels. Notices and clock updates need their steps in
 * order, since each expectation builds on the time that has passed before it.
 */
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Labels.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "stage/Sprite.h"
#include "tests/ui/Ui.h"

using namespace stage;

TEST_F(Ui, BannedWordsAreReplacedOneAfterAnother) {
    row<KeyWordsTableData>(1).word = "ab";
    row<KeyWordsTableData>(2).word = "*c";    // finds what the first left
    // These go into rows 3, 4 and 5. Each would be found again in its own replacement, so the
    // filter has to pass over them or never end.
    for (const char* endless : {"", "*", "**"}) row<KeyWordsTableData>(int(3 + std::strlen(endless))).word = endless;
    // Upper and lower case count as the same, and each letter gives one star.
    EXPECT_EQ(StringManager::replaceStringByKey("xabyAb"), "x**y**");
    // The first word turns "abcd" into "**cd"; the second then finds "*c" and leaves "***d".
    EXPECT_EQ(StringManager::replaceStringByKey("abcd"), "***d");
    EXPECT_FALSE(StringManager::checkStringByKey("xaBy"));
    // "*" is in the table, but words that the replacement passes over don't make a text fail
    // either.
    EXPECT_TRUE(StringManager::checkStringByKey("x*y"));
}

TEST_F(Ui, ARefusalTellsItsReason) {
    row<ErrorCodeTableData>(7).text = "seven";
    // 0 means success, even where the list has a text for it, and no notice appears.
    EXPECT_TRUE(passed(0, {{0, "BAG_NEAR_FULL"}}));
    EXPECT_FALSE(passed(7));
    // Three values name a range: -3 lies between -9 and -2.
    EXPECT_FALSE(passed(-3, {{-9, -2, "ACTIVITY_CLOSED"}}));
    // A null text refuses without a notice. The -4 below has no entry and gets the general text
    // with its number.
    EXPECT_FALSE(passed(-1, {{-1, nullptr}}));
    EXPECT_FALSE(passed(-4));
    EXPECT_FALSE(passed(8));    // unknown: there is nothing to say
    EXPECT_EQ(notices(), (Texts{"seven", textOf("ACTIVITY_CLOSED"), "Something went wrong (-4)"}));
    game.refuse("PVP_BUTTON_OPEN_BY_LEVEL", 30);    // the model speaks the same way
    EXPECT_EQ(notices().back(), "Opens at level 30");
}

TEST_F(Ui, AMissingTextIsEmptyAndReportedOnce) {
    // Two requests, with and without an argument, leave a single line in the log.
    EXPECT_EQ(textOf("NO_SUCH_TEXT", 1), "");
    EXPECT_EQ(textOf("NO_SUCH_TEXT"), "");
    EXPECT_EQ(device.lines, Texts{"no text \"NO_SUCH_TEXT\""});
    // The text from the file wins over the one given here, which serves when the name isn't found.
    EXPECT_EQ(textOr("LEVEL_FORMAT", "%d级", 7), "Lv. 7");
    EXPECT_EQ(textOr("NOT_IN_THE_FILE", "%d级", 7), "7级");
    // 10 is the last number with a numeral; beyond it the text is empty.
    EXPECT_EQ(StringManager::getChineseNum(10), "X");
    EXPECT_EQ(StringManager::getChineseNum(11), "");
}

TEST_F(Ui, NoticesGoByThemselvesAndTheSingleOneStays) {
    // The same times have to hold at both scales. Ending with 1 leaves the director at normal
    // speed.
    for (const float speed : {2.8f, 1.f}) {    // of a battle, and else
        director().setTimeScale(speed);
        toast("EMAIL_NO_GET");
        StringManager::PopStringOnce("first");
        // Takes the place of "first", while the toast beside it stays.
        StringManager::PopStringOnce("second");
        EXPECT_EQ(notices(), (Texts{textOf("EMAIL_NO_GET"), "second"}));
        director().advance(1);
        EXPECT_EQ(scene->getChildren()[0]->getOpacity(), 255);
        EXPECT_EQ(scene->getChildren()[0]->getChildren()[0]->getOpacity(), 255);    // its ground
        // After 2.4 seconds the toast is still fully opaque; after 3.1 it is gone, while the
        // single notice remains.
        director().advance(1.4f);
        EXPECT_EQ(scene->getChildren()[0]->getOpacity(), 255);
        director().advance(0.7f);
        EXPECT_EQ(notices(), Texts{"second"});
        StringManager::PopStringOnceEnd();
        // A second call finds no notice and must do no harm.
        StringManager::PopStringOnceEnd();
        EXPECT_EQ(notices(), Texts{});
    }
}

TEST_F(Ui, ColoursAreReadFromTheirNotation) {
    const std::pair<const char*, Color> cases[] = {
        {"{255,128,0}", {255, 128, 0}},
        {"{300,0,0}", {44, 0, 0}},
        {" {1, 2, 3, 4} ", {1, 2, 3}},
        {"{1,2}", black},
        {"1,2,3", black},
        {"{{1,2,3}", black},
        {"}1,2,3{", black},
        {"{}", black},
        {"", black},
    };
    for (const auto& [text, color] : cases) EXPECT_EQ(FontsManager::ccColor3BFromString(text), color) << text;
}

TEST_F(Ui, AStyleSetsTheFontAndOneOutline) {
    Label* label = Label::create("text");
    scene->addChild(label);
    const auto copies = [=] { return label->getChildByTag(FontsManager::TAG_OUTLINE)->getChildrenCount(); };
    // The second pass must replace the outline, not add to it: the count stays at 8 copies.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(FontsManager::SetFont(label, "font_pvp_skill_name"));
    EXPECT_EQ(label->getFontSize(), 30);
    EXPECT_EQ(label->getColor(), (Color{255, 235, 190}));    // its parent's
    EXPECT_EQ(copies(), 8);
    label->setBlank(true);    // on a hidden screen
    FontsManager::SetFont(label, "font_pvp_skill_name");
    EXPECT_EQ(copies(), 8);
    label->setString("");
    FontsManager::addOutline(label, 2, black, 255);
    // An empty label keeps its outline node, which copies() relies on, but without copies in it.
    EXPECT_EQ(copies(), 0);
    EXPECT_FALSE(FontsManager::SetFont(label, "font_of_nobody"));
}

TEST_F(Ui, LayoutsGetOurFontsAndOutlines) {
    auto& box = show(R"(<node><text text="a" font="Arial"/><text text="a" font="fonts/other.ttf"/>
        <text class="LabelOutline" text="a" R="10" G="20" B="30" A="50"/></node>)");
    const auto& labels = box.getChildren();
    // A system font is replaced by the game's own, while a path to a font file is kept.
    EXPECT_EQ(dynamic_cast<Label&>(*labels[0]).getFontName(), FontsManager::DEAFAULT_FONT);
    EXPECT_EQ(dynamic_cast<Label&>(*labels[1]).getFontName(), "fonts/other.ttf");
    const Node* outline = labels[2]->getChildByTag(FontsManager::TAG_OUTLINE);
    ASSERT_TRUE(outline && outline->getChildrenCount() == 8);
    EXPECT_EQ(outline->getChildren()[0]->getColor(), (Color{10, 20, 30}));
    // A is a percentage: 255 * 50 / 100 = 127.5, cut to 127.
    EXPECT_EQ(outline->getChildren()[0]->getOpacity(), 127);
}

TEST_F(Ui, WhatGoesByTheClockComesToItsEnd) {
    // The label is never put into the scene, so this reference keeps it alive.
    const Ref<Label> label(Label::create("before"));
    auto& numbers = *LabelNumUpdate::getInstance();
    const int64_t now = device.second * 1000;
    numbers.add(label.get(), 100, 200, now + 1000, now + 5000, "%05d");
    // This span is already over and would write "wrong" at the first step if cancelling failed.
    numbers.cancel(numbers.add(label.get(), 0, 0, 0, 0, "wrong"));
    NodePositionUpdate::getInstance()->add(label.get(), {1, 2}, {3, 6}, now + 1000, now + 5000);
    std::string shown;
    // The steps fall at 0, 3, 5 and 6 seconds. Nothing is written before the start at 1; at 3 half
    // of the span is over, giving 150 and the position 2/4; at 5 the end values are reached.
    for (const int seconds : {0, 3, 2, 1}) {
        device.second += seconds;
        director().step(0.02f);
        shown += format("%s %.0f/%.0f ", label->getString(), label->getPositionX(), label->getPositionY());
        // Changed by hand after the end: the next step would overwrite this if the updates were
        // still running.
        if (label->getString() == "00200") label->setString("after"), label->setPosition(7, 7);
    }
    EXPECT_EQ(shown, "before 0/0 00150 2/4 00200 3/6 after 7/7 ");
}
