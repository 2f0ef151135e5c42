// Plays the game as a person does: finds by name what is on screen, touches it, and reads it. Play scripts and tests use it.
//
//     tap("visit", 2);                                        // the second of several
//     type("edtName", "Zhao Yun");
//     EXPECT_EQ(shownText("EmailOpenLayer.biaoti"), "Welcome");
//
// A target is the name of a member in its layout, the selector of a button, or the class of a screen. In "A.b" the node b
// lies somewhere in A. What can't be done throws Trouble, which tells what stands there instead.
#pragma once

#include "stage/Geometry.h"

#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

namespace stage {
class Node;
}

namespace play {

struct Trouble : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Target {
    Target(const char* n, const char* file = __builtin_FILE(), int line = __builtin_LINE()) : name(n), file(file), line(line) {}
    Target(std::string n) : name(std::move(n)) {}

    std::string name;
    const char* file = nullptr;    // of the test that asks
    int line = 0;
};

// ---- To do. Each ends when the game has answered: with the frames of `rest`, in which the server's replies arrive.
void tap(const Target&, int number = 1);    // scrolled into view, then touched in the middle
void tap(stage::Node&);
void tap(stage::Point);
void tapTwice(const Target&, int number = 1);    // within one frame
void drag(const Target&, stage::Point way);
void drag(stage::Point from, stage::Point way);
void type(const Target&, const std::string& text);    // in place of what stood there, and ends with the return key
void key(const std::string& name);                    // back, menu
void wait(float seconds);

// ---- To look at
bool shown(const Target&);    // visible, even if a list has to be scrolled for it; a dialog takes 0.3 s to go
std::string shownText(const Target&, int number = 1);      // as a player reads it
bool reads(const std::string& text);                       // whether this stands anywhere, for notices that have no name
std::string picture(const Target&, int number = 1);        // its file, or the name of its frame
stage::Node& find(const Target&, int number = 1);          // a visible one
std::vector<stage::Node*> buttons(const Target& place);    // all that can be tapped in there, in the order of the tree
std::vector<stage::Node*> buttons(stage::Node& place);
std::string nameOf(const stage::Node&);    // "EmailOpenLayer.lingqu"

// ---- How time passes
extern float rest;                         // seconds after each touch; 0: the next one comes at once
extern std::function<void()> nextFrame;    // a host with a window shows it, and takes its time

}    // namespace play
