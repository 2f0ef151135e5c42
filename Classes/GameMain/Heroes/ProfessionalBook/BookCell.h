// A profession book: its picture in the light of its colour, with name, level and lock.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"

class DoubleDutch;

class ProfessionalBook_GoldPalaceCCB : public Screen<ProfessionalBook_GoldPalaceCCB> {
public:
    static void describe(Spec& s) { s.click("tianshuClick", &Self::tianshuClick, "tianshu"); }

    void show(int64_t book, bool inPalace);    // 0: an empty place
    int64_t book() const { return book_; }
    void showBook(bool on) { Info->setVisible(on && book_); }    // hidden while it is dragged
    bool isUnderFinger(Point world) const { return Info->isVisible() && tianshu->isUnder(world); }
    void showEffect();    // it has just been drawn

    void asBookIcon();                         // only the picture and its level, without taps
    void showLevel(int level, bool isLess);    // what counts of it in a hole

private:
    void loaded() override { Lock->setVisible(false); }
    void tianshuClick();

    int64_t book_ = 0;
    bool inPalace_ = false;
    BIND(Sprite, Lock, BackG)
    BIND(Label, Name, Num)
    BIND(MenuItemImage, tianshu)
    BIND(Node, Info)
};

void shineBehindBook(Node& picture, int colour);    // the glow of its colour, in the place of an earlier one

// In the middle of a hole, with the level that counts there. Null takes the book away.
void showBookInHole(Node& hole, const DoubleDutch*, int position, int grade);
