/*
 * Draws a profession book, in a cell of its own or inside a hole, and handles a tap on it. show()
 * comes first: it looks the book up and keeps its uuid only if it was found, so that 0 means an
 * empty place from then on. The other methods look the book up again by that uuid and keep no
 * pointer to it. For a hole, showBookInHole() calls show() and then cuts the cell down, since
 * show() would bring back the lock and the book's own level.
 */
#include "Classes/GameMain/Heroes/ProfessionalBook/BookCell.h"

#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/kit/Heroes/SetWaves.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "stage/Skeleton.h"

SCREEN(ProfessionalBook_GoldPalaceCCB)

// ---- How it draws itself

void ProfessionalBook_GoldPalaceCCB::show(int64_t uuid, bool inPalace) {
    const DoubleDutch* book = bookOf(uuid);
    inPalace_ = inPalace;
    book_ = book ? uuid : 0;
    Info->setVisible(book);
    if (!book) return;
    const int itemId = book->info.itemId;
    // If the picture can't be loaded the button keeps the one it had.
    if (Sprite* picture = Sprite::create(book->itemRow->icon)) tianshu->setNormalImage(picture);
    Name->setString(book->itemRow->name);
    Name->setColor(getItemColorByItemId(itemId));
    // A blank book has no level to show.
    Num->setVisible(itemId != books::blankBook);
    Num->setString(textOf("BOOK_LEVEL", int(book->info.level)));
    Lock->setVisible(!inPalace && book->info.bookLocked);
    // After the new picture is set, because the glow is centred by the size of this node.
    shineBehindBook(*tianshu, book->itemRow->quality);
}

void shineBehindBook(Node& picture, int colour) {
    constexpr int behind = 1001, before = 1002;
    // Both are removed before the colour is looked at, so a colour outside 1 to 5 just takes the
    // old glow away.
    picture.removeChildByTag(behind);
    picture.removeChildByTag(before);
    const auto add = [&](int spineId, int z, int tag) {
        stage::SkeletonNode* glow = SpineMaker::createSpine(spineId);
        if (!glow) return;
        glow->setScale(0.8f);
        glow->setPosition(picture.getContentSize().width / 2, picture.getContentSize().height / 2 - 5);
        picture.addChild(glow, z, tag);
    };
    constexpr int firstBehind = 100007, firstBefore = 100009;    // less the colour
    // Colour 3 gives only spine 100010, behind the picture. Colour 4 gives 100011 behind it and
    // 100013 in front. The negative z makes the first one draw before its parent.
    if (colour >= 1 && colour <= 5) add(firstBehind + colour, -2, behind);
    if (colour == 4 || colour == 5) add(firstBefore + colour, 0, before);
}

void ProfessionalBook_GoldPalaceCCB::asBookIcon() {
    for (Node* extra : std::initializer_list<Node*>{&*BackG, &*Name, &*Lock}) extra->setVisible(false);
    setDeaf(true);
}

void ProfessionalBook_GoldPalaceCCB::showLevel(int level, bool isLess) {
    Num->setString(textOf("BOOK_LEVEL", level));
    // White is set as well, so a cell that was red recovers.
    Num->setColor(isLess ? red : white);
}

void showBookInHole(Node& hole, const DoubleDutch* book, int position, int grade) {
    constexpr int tag = 2000, aboveTheSeal = 100;
    // Comes before the null test, since this is what empties the hole.
    hole.removeChildByTag(tag);
    if (!book) return;
    const LevelInHole counts = levelInHole(*book, position, grade);
    auto* cell = ProfessionalBook_GoldPalaceCCB::createInstance();
    cell->show(book->info.uuid, false);
    cell->asBookIcon();
    cell->showLevel(counts.level, counts.isHeldDown);
    const Size size = cell->getContentSize(), around = hole.getContentSize();
    // Half of the space left over on each axis: a cell 60 wide in a hole 100 wide starts at 20.
    cell->setPosition((around.width - size.width) / 2, (around.height - size.height) / 2);
    hole.addChild(cell, aboveTheSeal, tag);
}

void ProfessionalBook_GoldPalaceCCB::showEffect() {
    constexpr int wave = 1000, blue = 2;
    const DoubleDutch* book = bookOf(book_);
    if (!book) return;
    removeChildByTag(wave);
    // Only colours above blue get the wave of light. It is a child of the cell and not of the
    // picture, so it doesn't shrink with the picture below.
    if (book->itemRow->quality > blue) {
        auto* light = WeaponForgeWave::createInstance();
        light->setPosition(tianshu->getPosition());
        addChild(light, 1, wave);
        light->showRedTimeline(WeaponForgeWave::Golden);
    }
    // The scale is read before it is set to 0, so that the picture grows back to its own size and
    // not simply to 1.
    const float size = tianshu->getScale();
    tianshu->setScale(0);
    tianshu->runAction(ScaleTo::create(0.3f, size));
}

// ---- What a tap does

void ProfessionalBook_GoldPalaceCCB::tianshuClick() {
    constexpr int bagFull = 72;
    const DoubleDutch* book = bookOf(book_);
    if (!book) return;
    // In the bag a tap opens the book's details. In the palace it asks to pack the book up, but
    // only if there is room for it.
    if (!inPalace_) return mainScene().enterBookInfoInBag(book_, book->info.itemId, 0);
    if (hasRoomForBook(bagFull)) request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_PACKUP_REQUEST{book_}, {.once = true});
}
