/*
 * Checks the nodes that show or take text, and particles, through what a player would see or type.
 * Labels are measured against sizes taken from the same font, so no expected width depends on its
 * exact letters. Input runs through the shared touches() and keyboard(): a tap or openKeyboard
 * chooses the box, typed text goes to it, and its callbacks write into a log whose order is
 * compared. That state outlives a single step, so the order of the calls within a test matters.
 */
#include "stage/EditBox.h"
#include "stage/Label.h"
#include "stage/Particles.h"
#include "stage/Sprite.h"
#include "tests/stage/Stage.h"

#include "base/Files.h"

#include <fstream>

using namespace stage;

TEST_F(Stage, LabelsMeasureTheirText) {
    // A box side of 0 sets no limit: the width alone makes the text wrap, and the height follows
    // from its lines.
    const auto size = [](std::string_view text, Size box = {}) {
        return Label::create(text, {.size = 20, .box = box})->getContentSize();
    };
    const float line = size("A").height, wide = size("中").width;
    EXPECT_GT(line, 19);
    // An empty text has no width but is still one line high.
    EXPECT_EQ(size(""), (Size{0, line}));
    // The line break at the end opens a third, empty line.
    EXPECT_EQ(size("a\nb\n").height, 3 * line);
    EXPECT_EQ(size("中文中文").width, 4 * wide);
    // Two letters fit into each line, with one unit to spare against rounding. The label takes the
    // width of its box, not that of the text.
    EXPECT_EQ(size("中文中文", {2 * wide + 1, 0}), (Size{2 * wide + 1, 2 * line}));
    // Breaks into "aaaa" and "aaaa aa". In the narrower box of the next check "aa" no longer fits
    // and moves down as a whole, which makes three lines.
    EXPECT_EQ(size("aaaa aaaa aa", {size("aaaa aa").width, 0}).height, 2 * line);
    EXPECT_EQ(size("aaaa aaaa aa", {size("aaaa a").width, 0}).height, 3 * line);    // whole words
    // Two letters would fit, but then the comma would begin the second line. So the letter before
    // it moves down too: 曹, then 操，, then 刘.
    EXPECT_EQ(size("曹操，刘", {2 * wide + 1, 0}).height, 3 * line);                // no comma begins a line
    // Spaces at the end may stick out of the box without opening a new line.
    EXPECT_EQ(size("aaaa    ", {size("aaaa").width, 0}).height, line);
    EXPECT_EQ(size("iiiiiiii", {1, 0}).height, 8 * line);    // a letter a line at least
    EXPECT_EQ(size("any\ntext", {70, 30}), (Size{70, 30}));
    // These bytes aren't valid UTF-8, yet they have to be measured as something that takes up
    // room.
    EXPECT_GT(size("\xff\xfe\x80").width, 0);
}

TEST_F(Stage, ALongTextStaysInItsBox) {
    RenderTexture* easel = RenderTexture::create(160, 120);
    Label* label = Label::create("Zhao Yun of the north", {.size = 24, .box = {160, 30}});
    // The box of 160 x 30 is centred here and covers y 45 to 75, so any pixel drawn above or below
    // that has left it.
    label->setPosition(80, 60);
    easel->begin();
    easel->render(label);
    easel->end();
    for (int y = 0; y < 120; ++y)
        for (int x = 0; x < 160; ++x)
            if (y < 45 || y > 75) ASSERT_EQ(easel->alphaAt(x, y), 0) << x << " " << y;
    label->setFontSize(1e9f);    // a layout may say so
    EXPECT_EQ(label->getContentSize().height, 30);
}

TEST_F(Stage, ABlankedLabelKeepsItsText) {
    Label* label = Label::create("Zhao Yun");
    const Size size = label->getContentSize();
    label->setBlank(true);
    EXPECT_EQ(label->getString(), "");
    EXPECT_EQ(label->getContentSize().width, 0);
    label->setBlank(false);
    EXPECT_EQ(label->getString(), "Zhao Yun");
    EXPECT_EQ(label->getContentSize(), size);
    label->setBlank(true);
    // Setting a text lifts the blanking, even an empty text. The old one is replaced, so the
    // setBlank(false) below doesn't bring it back.
    label->setString("");
    EXPECT_FALSE(label->isBlank());
    label->setBlank(false);
    EXPECT_EQ(label->getString(), "");
}

TEST_F(Stage, LettersGoOnMovingWhileTheTextChanges) {
    const std::string home = files::writablePath();
    Image(30, 10).save(home + "digits.png");
    // After the picture's name a line holds a letter, its x, y, width and height in the picture,
    // and how far it moves the next letter on. The line that doesn't fit this form is skipped.
    std::ofstream(home + "digits.fnt") << "digits.png\n1 0 0 10 10 12\n2 10 0 10 10 12\nno line\n- 20 0 4 10 5\n";
    files::setSearchPaths({home});
    BitmapLabel* label = BitmapLabel::create("-12", "digits.fnt");
    scene->addChild(label);
    // 5 + 12 + 12 = 29.
    EXPECT_EQ(label->getContentSize(), (Size{29, 10}));
    // Kept across the changes of text below: the third place goes on using the same node.
    Node* last = label->getChildren().back().get();
    const Point start = last->getPosition();
    last->runAction(Sequence::create({MoveBy::create(1, {0, 100}), MoveBy::create(1, {0, -100})}));
    director().step(0);
    director().step(0.5f);
    label->setString("221");
    // The third letter begins at 12 + 12 = 24 instead of 5 + 12 = 17, so it shifts by 7. The 50 is
    // half of the running move, which the new text must not undo.
    EXPECT_EQ(last->getPosition(), (Point{start.x + 7, start.y + 50}));
    label->setString("2");    // hidden, yet it comes to its end
    EXPECT_FALSE(last->isVisible());
    // With the 0.5 s before, the 2 s of both moves are over, and up and down cancel out. That is
    // why the letter is exactly at its start again below.
    director().step(1.5f);
    EXPECT_EQ(last->numberOfRunningActions(), 0);
    label->setString("-12");
    EXPECT_EQ(last->getPosition(), start);
    EXPECT_TRUE(last->isVisible());
    files::setSearchPaths({});
}

TEST_F(Stage, EditBoxesTakeWhatIsTyped) {
    struct Boxes : Node {
        std::string log;
    };
    const Ref<Boxes> owner = make<Boxes>();
    // Both the boxes and their callbacks share one owner, whose log shows in which order the
    // events came. A callback may leave out the arguments it doesn't need, as the one for began
    // does.
    const auto box = [&](float x) {
        EditBox* b = EditBox::create({100, 40}, NineSlice::create());
        b->setPosition(x, 100);
        b->onBegan(Callback<EditBox*>(owner.get(), [](Boxes* o) { o->log += "began "; }));
        b->onEnded(Callback<EditBox*>(owner.get(), [](Boxes* o, EditBox* e) { o->log += e->getString() + " "; }));
        b->onReturn(Callback<EditBox*>(owner.get(), [](Boxes* o, EditBox* e) { o->log += "return ", e->setString("done"); }));
        scene->addChild(b);
        return b;
    };
    EditBox *first = box(100), *second = box(300);
    first->setMaxLength(4);
    touches().tap(0, {100, 100});
    // The limit of 4 counts letters, not bytes: 赵, 云, the space and a are taken, the rest is
    // dropped. The backspace then removes the a. A typed line break doesn't count as return.
    keyboard().type("赵云 ab\n");
    keyboard().backspace();
    // The first byte of a letter of three, as if the rest were still to come.
    keyboard().type("\xe8");
    EXPECT_EQ(first->getString(), "赵云 \xe8");
    touches().tap(0, {300, 100});    // the next box takes over
    // The first box ends before the second begins. By then the space at its end and the unfinished
    // byte are gone.
    EXPECT_EQ(std::exchange(owner->log, ""), "began 赵云 began ") << "without what nobody sees";
    keyboard().compose("zhao");    // not settled: no text yet
    EXPECT_EQ(second->getString(), "");
    keyboard().type("赵");
    touches().tap(0, {300, 500});    // elsewhere
    EXPECT_EQ(std::exchange(owner->log, ""), "赵 ");
    EXPECT_FALSE(keyboard().isOpen());
    second->openKeyboard();
    // The end is reported before the return, so the ended callback still sees 赵 and not the "done"
    // that the return callback sets.
    keyboard().enter();
    EXPECT_EQ(std::exchange(owner->log, ""), "began 赵 return ");
    EXPECT_EQ(second->getString(), "done");
    // Replaces the callback that logged, so the second box's next end leaves no text in the log.
    second->onEnded(Callback<EditBox*>(first, [](EditBox* next, EditBox*) { next->openKeyboard(); }));
    second->openKeyboard();
    EditBox* third = box(500);
    // Opening the third box ends the second, whose callback opens the first in the middle of the
    // change. The first has to be ended in turn, so that the third, asked for last, has the
    // keyboard.
    third->openKeyboard();    // the second one's end opens the first
    EXPECT_EQ(std::exchange(owner->log, ""), "began began 赵云 began ");
    third->closeKeyboard();
    second->setEnabled(false);
    // A tap opens neither a disabled box nor one whose scene is hidden.
    touches().tap(0, {300, 100});
    scene->setVisible(false);
    touches().tap(0, {100, 100});
    EXPECT_FALSE(keyboard().isOpen());
    scene->setVisible(true);
    first->openKeyboard();
    // Leaving the scene closes the keyboard, and what is typed afterwards has to find no box
    // without failing.
    first->removeFromParent();
    EXPECT_FALSE(keyboard().isOpen());
    keyboard().type("nobody");
}

TEST_F(Stage, WhatIsSelectedGivesWayToWhatComesNext) {
    EditBox* box = EditBox::create({100, 40}, NineSlice::create());
    box->setPosition(100, 100);
    scene->addChild(box);
    box->openKeyboard();
    keyboard().selectAll();
    EXPECT_FALSE(keyboard().allSelected()) << "there is nothing yet";
    // Starts from a fully selected "Liu Bei" and types one letter after the step in question. A
    // result of "!" means that the selection was replaced, "Liu Bei!" that it had been given up
    // before.
    const auto after = [&](auto next) {
        box->setString("Liu Bei");
        keyboard().selectAll();
        next();
        keyboard().type("!");
        return box->getString();
    };
    EXPECT_EQ(after([] {}), "!");
    EXPECT_EQ(after([] { keyboard().backspace(); }), "!");
    EXPECT_EQ(after([] { keyboard().compose("zhao"); }), "!");
    EXPECT_EQ(after([] { keyboard().compose(""); }), "!") << "an input method that is only switched on";
    // A tap into the open box only drops the selection; closing and opening it does the same.
    EXPECT_EQ(after([] { touches().tap(0, {100, 100}); }), "Liu Bei!");
    EXPECT_EQ(after([&] { box->closeKeyboard(), box->openKeyboard(); }), "Liu Bei!");
}

TEST_F(Stage, TextFieldsHearOfTheKeyboard) {
    struct Form : Node {
        std::string log;
    };
    const Ref<Form> form = make<Form>();
    TextField* field = TextField::create("your words", {.size = 20});
    // While the field is empty its size is that of the placeholder, though getString doesn't
    // return it.
    const float placeholder = field->getContentSize().width;
    EXPECT_GT(placeholder, 50);
    EXPECT_EQ(field->getString(), "");
    EXPECT_FALSE(field->attachWithIME());    // not on stage yet
    scene->addChild(field);
    keyboard().setArea({{0, 0}, {640, 300}});
    field->onKeyboard(
        Callback<Rect, bool>(form.get(), [](Form* f, Rect area, bool shown) { f->log += format("%d %d ", shown, area.top()); }));
    EXPECT_TRUE(field->attachWithIME());
    keyboard().type("hi");
    EXPECT_EQ(field->getString(), "hi");
    EXPECT_LT(field->getContentSize().width, placeholder);
    // Unlike an edit box, the field keeps the keyboard when the tap lands elsewhere. Only
    // detachWithIME ends it, and that returns true just once.
    touches().tap(0, {600, 600});    // whoever owns the field decides
    EXPECT_TRUE(field->detachWithIME());
    EXPECT_FALSE(field->detachWithIME());
    // Shown and then hidden, both times with the area's upper edge at 300.
    EXPECT_EQ(form->log, "1 300 0 300 ");
    keyboard().setArea({});
}

TEST_F(Stage, ParticlesLiveAndEnd) {
    ParticleSettings s;
    // Ten particles that live 1 s mean about ten new ones a second, so five or so after 0.55 s.
    s.total = 10;
    s.life = {1, 0};
    s.duration = 0.95f;
    const Ref<ParticleSystem> system = ParticleSystem::create(s);
    scene->addChild(system.get());
    director().advance(0.55f);
    EXPECT_NEAR(system->getParticleCount(), 5, 1);
    system->removeFromParent();    // with clean-up; it goes on all the same
    scene->addChild(system.get());
    // At 1.15 s the source has been dry since 0.95 s, and those born before 0.15 s are dead. What
    // is left is 8 or 9.
    director().advance(0.6f);
    EXPECT_FALSE(system->isActive());
    EXPECT_NEAR(system->getParticleCount(), 9, 1);
    system->setAutoRemoveOnFinish(true);
    // Empties the system and starts its time anew. The last particle is born by 0.95 s and dead by
    // 1.95 s, so the node is still there after 1.5 s and gone after 2.5 s.
    system->resetSystem();
    EXPECT_EQ(system->getParticleCount(), 0);
    director().advance(1.5f);
    EXPECT_TRUE(system->isOnStage());
    director().advance(1);
    EXPECT_FALSE(system->isOnStage());

    ASSERT_TRUE(files::write(
        "dust.plist",
        "<plist><dict><key>count</key><integer>7</integer><key>life</key><real>0.5</real><key>angle_var</key><real>90</real>"
        "<key>color_e_a_var</key><real>0.25</real><key>blend</key><string>additive</string></dict></plist>"));
    // Reads into the settings used above, so values without a key in the file keep what they had.
    // The key life sets the duration of the system, not the life of a particle, which stays at 1.
    ASSERT_TRUE(ParticleSystem::readSettings(files::writablePath() + "dust.plist", s));
    EXPECT_EQ(s.total, 7);
    EXPECT_EQ(s.duration, 0.5f);
    EXPECT_EQ(s.angle.variance, 90);
    EXPECT_EQ(s.endColorVariance.a, 0.25f);
    EXPECT_EQ(s.blend, Blend::Additive);
    EXPECT_EQ(s.life.value, 1);    // what is missing stays
}
