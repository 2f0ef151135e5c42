/*
 * Feeds events into SDL's queue as a player would cause them and checks what the stage makes of
 * them. mouse, press and happens only queue; nothing takes effect until window->handleEvents(game)
 * works through the queue, so each group of events is followed by that call and then by the
 * checks. The second test asks for a window larger than the screen.
 */
#include "stage/Window.h"

#include "stage/EditBox.h"
#include "stage/Menu.h"
#include "stage/Sprite.h"
#include "tests/stage/Stage.h"

#include <SDL.h>

using namespace stage;

namespace {

struct Game : Application, Counted {
    bool launched() override { return true; }
    void toBackground() override { log += "away "; }
    void toForeground() override { log += "back "; }
    std::string log;
};

struct Keys : Layer {
    static Keys* create() { return stage::create<Keys>(); }
    void keyBackClicked() override { ++backs; }
    int backs = 0;
};

// Window and state stay 0, so whether the button went down or up is told by the type alone. SDL
// copies the event, so a local one will do.
void mouse(SDL_EventType type, int x, int y) {
    SDL_Event e{};
    e.button = {type, 0, 0, 0, SDL_BUTTON_LEFT, 0, 1, 0, x, y};
    SDL_PushEvent(&e);
}
void click(int x, int y) {
    mouse(SDL_MOUSEBUTTONDOWN, x, y);
    mouse(SDL_MOUSEBUTTONUP, x, y);
}
void happens(SDL_WindowEventID what) {
    SDL_Event e{};
    e.window.type = SDL_WINDOWEVENT;
    e.window.event = what;
    SDL_PushEvent(&e);
}
// `key` is what the layout makes of the key, `place` where it lies on the keyboard; the two differ
// on layouts that are not Latin.
void press(SDL_Keycode key, int with = KMOD_NONE, SDL_Scancode place = SDL_SCANCODE_UNKNOWN) {
    SDL_Event e{};
    e.key.type = SDL_KEYDOWN;
    e.key.keysym.sym = key;
    e.key.keysym.scancode = place;
    e.key.keysym.mod = Uint16(with);
    SDL_PushEvent(&e);
}

}    // namespace

TEST_F(Stage, WindowsHandOnWhatThePlayerDoes) {
    const Ref<Game> held = make<Game>();
    Game& game = *held;
    observe("event_come_to_foreground", {&game, [](Game* g) { g->log += "notice "; }});
    const auto window = Window::open("test", 1000, 568);    // half the design's height: bars of 340 beside it
    ASSERT_TRUE(window);
    setView(window.get());
    window->handleEvents(game);
    director().step(0);
    auto* box = EditBox::create({100, 40}, NineSlice::create());
    box->setPosition(600, 1100);
    scene->addChild(box);
    auto* keys = add<Keys>();
    keys->setKeypadEnabled(true);

    // The design appears at half its size, 340 from the left. (640, 18) is thus x = (640 - 340) *
    // 2 = 600 and y = (568 - 18) * 2 = 1100, the box's position.
    mouse(SDL_MOUSEBUTTONDOWN, 340 + 300, 18);
    // Losing the focus ends the press, so the button going up afterwards is not a click and opens
    // no keyboard.
    happens(SDL_WINDOWEVENT_FOCUS_LOST);    // and the button goes up over another window
    mouse(SDL_MOUSEBUTTONUP, 340 + 300, 18);
    window->handleEvents(game);
    EXPECT_FALSE(keyboard().isOpen());
    click(340 + 300, 18);
    EXPECT_TRUE(window->handleEvents(game));
    EXPECT_TRUE(keyboard().isOpen());
    SDL_Event text{};
    text.text.type = SDL_TEXTINPUT;
    std::strcpy(text.text.text, "赵云");
    SDL_PushEvent(&text);
    constexpr int russianF = 0x444;    // stands where others have the A
    // Ctrl and the key in the place of A have to select all on either layout; otherwise the texts
    // would pile up.
    for (const int a : {int(SDLK_a), russianF}) {
        press(a, KMOD_LCTRL, SDL_SCANCODE_A);
        SDL_PushEvent(&text);    // takes the place of what is there
    }
    press(SDLK_BACKSPACE);
    press(SDLK_ESCAPE);    // closes the keyboard first
    window->handleEvents(game);
    // Backspace took one whole character, not one byte of it.
    EXPECT_EQ(box->getString(), "赵");
    EXPECT_FALSE(keyboard().isOpen());
    // The first escape was used up by the keyboard; the next one reaches the layer.
    EXPECT_EQ(keys->backs, 0);
    press(SDLK_ESCAPE);
    click(300, 18);    // in the bar
    window->handleEvents(game);
    EXPECT_EQ(keys->backs, 1);
    EXPECT_FALSE(keyboard().isOpen());

    for (const auto what :
         {SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED})
        happens(what);
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
    EXPECT_FALSE(window->handleEvents(game));
    // The first restore follows a maximize and tells the game nothing. Only the one after the
    // minimize does, and the notice comes after toForeground.
    EXPECT_EQ(game.log, "away back notice ");
}

TEST_F(Stage, WindowsFitOnTheScreenWithTheirTitle) {
    const auto window = Window::open("test", 4000, 8000);
    ASSERT_TRUE(window);
    SDL_Rect screen;
    ASSERT_EQ(SDL_GetDisplayUsableBounds(0, &screen), 0);
    const Size frame = director().getFrameSize();
    // Strictly less than the usable height, as the title bar needs room too.
    EXPECT_LT(frame.height, float(screen.h));
    // The asked shape of 1 to 2 is kept; 2 allows for rounding to whole pixels.
    EXPECT_NEAR(frame.height, 2 * frame.width, 2);
}
