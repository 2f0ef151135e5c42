/*
 * Shows frames in an SDL window, turns SDL's events into the game's, and takes pictures of a frame
 * in memory. A frame runs from begin(), which starts the painter with the transform of the moment,
 * to end(), which presents it. handleEvents() empties SDL's queue into touches, keyboard and
 * application, then brings SDL's text input in line with the keyboard. worldToWindow() serves both
 * ways: forward for drawing, inverted for touches. takeShot() needs no window; it puts its own
 * view in place for a single redraw.
 */
#include "stage/Window.h"

#include "stage/Director.h"
#include "stage/EditBox.h"
#include "stage/Font.h"
#include "stage/Painter.h"
#include "stage/Preloader.h"
#include "stage/Texture.h"
#include "stage/Touch.h"
#include "stage/scrolling.h"

#include "base/Machine.h"

#include <SDL.h>

namespace stage {

namespace {

class SdlWindow : public Window {
public:
    SdlWindow(SDL_Window* window, SDL_Renderer* renderer)
        : window_(window, SDL_DestroyWindow), device_(renderer, true), painter_(device_) {
        // The director must know the size of the frame before the first frame or touch, as
        // worldToWindow() is built from it.
        resized();
    }
    ~SdlWindow() override {
        // Otherwise view() would go on returning a window that is gone. A view that was set in the
        // meantime stays.
        if (&view() == this) setView(nullptr);
        SDL_StopTextInput();
    }

    Canvas& begin() override {
        const Size pixels = director().getFrameSize();
        painter_.start(pixels, worldToWindow());
        return painter_;
    }
    void end() override {
        painter_.finish();
        SDL_RenderPresent(device_.renderer());
    }

    void setIcon(const Image& picture) override {
        auto* bytes = const_cast<uint8_t*>(picture.pixels.data());    // only read
        // The surface borrows the picture's bytes, with rows of width * 4. SDL copies the icon, so
        // the surface can be freed at once, and freeing it leaves the bytes alone.
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(bytes, picture.width, picture.height, 32, picture.width * 4,
                                                                  SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(window_.get(), surface);
        SDL_FreeSurface(surface);
    }

    bool handleEvents(Application& game) override {
        SDL_Event event;
        // handle() stands before `open` in the loop's condition on purpose: the other way round,
        // the events after a close would be taken from the queue but not handled.
        bool open = true;
        while (SDL_PollEvent(&event)) open = handle(event, game) && open;
        // Once after all events, as several of them may open and close the keyboard in turn.
        followKeyboard();
        return open;
    }

private:
    // The whole design, in the middle of the window.
    Transform worldToWindow() const {
        const Size design = director().getWinSize(), frame = director().getFrameSize();
        Transform t = upright(design.height, director().viewScale());
        // What is left over is halved into two bars: a design 480 wide at scale 2 in a frame of
        // 1000 starts at 20. `ty` is added to, so the shift that upright() returned is kept.
        t.tx = (frame.width - design.width * t.a) / 2;
        t.ty += (frame.height - design.height * t.a) / 2;
        return t;
    }

    void resized() {
        int width, height;
        SDL_GetRendererOutputSize(device_.renderer(), &width, &height);
        // A side of 0 would leave nothing to scale by, so each counts as 1 at least.
        director().setFrameSize(float(std::max(width, 1)), float(std::max(height, 1)));
        Font::forgetPictures();
    }

    bool handle(const SDL_Event& e, Application& game) {
        const auto point = [&](int x, int y) { return worldToWindow().inverse().apply(Point{float(x), float(y)}); };
        const Size frame = director().getFrameSize();
        // SDL tells a finger's place as a share of the window, from 0 to 1: 0.5 in a frame of 1280
        // is pixel 640.
        const auto finger = [&] { return point(int(e.tfinger.x * frame.width), int(e.tfinger.y * frame.height)); };
        switch (e.type) {
            case SDL_QUIT: return false;
            case SDL_MOUSEBUTTONDOWN:
                if (isFinger(e.button)) touches().began(0, point(e.button.x, e.button.y));
                break;
            case SDL_MOUSEMOTION:
                // A mouse that moves with no button held is no touch, so the left button's bit
                // must be set.
                if (e.motion.which != SDL_TOUCH_MOUSEID && (e.motion.state & SDL_BUTTON_LMASK))
                    touches().moved(0, point(e.motion.x, e.motion.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (isFinger(e.button)) touches().ended(0, point(e.button.x, e.button.y));
                break;
            case SDL_MOUSEWHEEL: turnWheel(point(e.wheel.mouseX, e.wheel.mouseY), e.wheel.preciseY); break;
            case SDL_FINGERDOWN: touches().began(numberOf(e.tfinger.fingerId), finger()); break;
            case SDL_FINGERMOTION: touches().moved(numberOf(e.tfinger.fingerId), finger()); break;
            case SDL_FINGERUP:
                // The number must be looked up before the place is freed, or numberOf() would take
                // a place for the finger again. The place is marked free and not erased, so that
                // the other fingers keep their numbers.
                touches().ended(numberOf(e.tfinger.fingerId), finger());
                std::ranges::replace(fingers_, e.tfinger.fingerId, nobody);
                break;
            case SDL_KEYDOWN: pressed(e.key.keysym); break;
            case SDL_TEXTINPUT:
                // With Ctrl held, a letter is a shortcut for pressed() and must not be typed as
                // well.
                if (!(SDL_GetModState() & KMOD_CTRL)) keyboard().type(e.text.text);
                break;
            case SDL_TEXTEDITING: keyboard().compose(e.edit.text); break;
            case SDL_WINDOWEVENT: changed(e.window.event, game); break;
        }
        return true;
    }

    // Systems number fingers as they like; the game counts from 0.
    int numberOf(SDL_FingerID id) {
        // A known finger keeps its place, a new one takes the first free place, and only then does
        // the list grow. Fingers 70 and 90 become 0 and 1; when 70 is lifted and 95 comes, 95
        // becomes 0 and 90 is still 1.
        auto place = std::ranges::find(fingers_, id);
        if (place == fingers_.end()) place = std::ranges::find(fingers_, nobody);
        if (place == fingers_.end()) place = fingers_.emplace(place);
        *place = id;
        return int(place - fingers_.begin());
    }

    // SDL also reports touches as a mouse with the id SDL_TOUCH_MOUSEID. They come as finger
    // events already, so without this check one tap would count twice.
    static bool isFinger(const SDL_MouseButtonEvent& e) { return e.button == SDL_BUTTON_LEFT && e.which != SDL_TOUCH_MOUSEID; }

    static void pressed(const SDL_Keysym& key) {
        switch (key.sym) {
            case SDLK_ESCAPE:
            // With the keyboard open this key only closes it; it takes another press to go back in
            // the game.
            case SDLK_AC_BACK: return keyboard().isOpen() ? keyboard().close() : pressBack();
            case SDLK_MENU:
            case SDLK_APPLICATION: return pressMenu();
            case SDLK_BACKSPACE: return keyboard().backspace();
            case SDLK_RETURN:
            case SDLK_KP_ENTER: return keyboard().enter();
        }
        // Plain letters arrive as SDL_TEXTINPUT; from here on there are only shortcuts.
        if (!(key.mod & KMOD_CTRL)) return;
        // Where a key has no Latin letter, as on a Russian keyboard, its place tells.
        const int letter = key.sym < 128 ? key.sym - SDLK_a : int(key.scancode) - SDL_SCANCODE_A;
        // Letters count from A: 0 selects all, 21 is V and pastes. Both the key code and the scan
        // code run from A to Z without a gap, so either difference gives the same number.
        if (letter == 0) keyboard().selectAll();
        if (letter != SDLK_v - SDLK_a) return;
        // SDL hands over a copy that the caller has to free with SDL_free.
        const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
        if (text) keyboard().type(text.get());
    }

    void changed(int what, Application& game) {
        if (what == SDL_WINDOWEVENT_SIZE_CHANGED) resized();
        if (what == SDL_WINDOWEVENT_FOCUS_LOST) touches().cancelAll();    // nobody may tell when the button is up again
        // A window that is only made smaller is "restored", too.
        const bool goes = what == SDL_WINDOWEVENT_MINIMIZED,
                   comes = what == SDL_WINDOWEVENT_RESTORED || what == SDL_WINDOWEVENT_MAXIMIZED;
        // While away only a return counts, otherwise only minimizing. So maximizing a window that
        // is already visible does nothing, and the game hears of background and foreground
        // strictly in turn.
        if (away_ ? !comes : !goes) return;
        away_ = goes;
        if (goes) return game.toBackground();
        game.toForeground();
        notify("event_come_to_foreground");
    }

    // Texts come only while somebody wants them; the list of an input method stands beside the text.
    void followKeyboard() {
        // Goes on only when the two disagree, so SDL is started or stopped once for each change
        // and not at every call. The rectangle is therefore set only when the input starts.
        if (keyboard().isOpen() == bool(SDL_IsTextInputActive())) return;
        if (!keyboard().isOpen()) return SDL_StopTextInput();
        // The edit box tells its rectangle in the world, and SDL wants it in the window.
        const Rect at = worldToWindow().apply(keyboard().target()->inputRect());
        const SDL_Rect area{int(at.origin.x), int(at.origin.y), int(at.size.width), int(at.size.height)};
        SDL_SetTextInputRect(&area);
        SDL_StartTextInput();
    }

    // The order of these members matters: the device is built before the painter that uses it, and
    // both are destroyed before the window.
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_;
    Device device_;
    Painter painter_;
    Preloader preloader_{3};
    // Marks a place in fingers_ that is free to be taken again.
    static constexpr SDL_FingerID nobody = -1;
    std::vector<SDL_FingerID> fingers_;    // those that touch the screen
    bool away_ = false;                    // minimized
};

// Each pixel is the mean of four.
std::shared_ptr<Image> halved(const Image& fine) {
    // An odd last column or row is dropped.
    auto half = std::make_shared<Image>(fine.width / 2, fine.height / 2);
    const size_t row = size_t(fine.width) * 4;
    for (int y = 0; y < half->height; ++y) {
        const uint8_t* from = fine.at(0, 2 * y);
        uint8_t* to = half->at(0, y);
        // `from` goes byte by byte through a pixel, then 5 on, over the right neighbour that was
        // already counted by from[4]. The 2 rounds to the nearest: 10, 10, 11 and 11 add up to 42,
        // and 44 / 4 gives 11.
        for (int i = 0; i < half->width * 4; ++i, from += i % 4 ? 1 : 5)
            to[i] = uint8_t((from[0] + from[4] + from[row] + from[row + 4] + 2) / 4);
    }
    return half;
}

// A view for one frame in memory. `image` is null until end() has run.
class Shot : public View {
public:
    Shot(Size size, int scale)
        : easel_(int(size.width) * scale, int(size.height) * scale, upright(size.height, float(scale))), size_(size),
          scale_(scale) {}
    Canvas& begin() override {
        // Lays black under the whole design first, so places where the game draws nothing come out
        // black.
        easel_.painter().quad(nullptr, {}, {{}, size_}, {black}, Blend::Normal);
        return easel_.painter();
    }
    void end() override {
        image = easel_.finish();
        // Drawn at twice the size, the picture shrinks back to the design's. halved() fits a scale
        // of 2 only.
        if (scale_ == 2) image = halved(*image);
    }
    std::shared_ptr<Image> image;

private:
    Easel easel_;
    Size size_;
    int scale_;
};

}    // namespace

// A small screen shows all of the window, with its title.
static float shareThatFits(int width, int height) {
    constexpr int title = 40;
    SDL_Rect room;
    // If the screen's room can't be told, the window gets the size that was asked for.
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return 1;
    // One share for both sides keeps the proportions, and the 1 keeps the window from growing. For
    // 960 by 640 in a room of 800 by 600 the shares are 0.83 and 0.875, so 0.83 is taken.
    return std::min({1.f, float(room.w) / float(width), float(room.h - title) / float(height)});
}

std::unique_ptr<Window> Window::open(const std::string& title, int width, int height) {
    // Without this SDL would turn SIGINT and SIGTERM into a quit event; so they keep their usual
    // effect.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    // Without a display SDL takes a driver that nobody sees, also when nobody asked for it.
    const bool seen = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 &&
                      (SDL_getenv("SDL_VIDEODRIVER") || std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen");
    if (seen) {
        const float share = shareThatFits(width, height);
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(float(width) * share),
                                  int(float(height) * share), SDL_WINDOW_RESIZABLE);
    }
    if (window) renderer = SDL_CreateRenderer(window, -1, 0);
    // Catches all three failures: no display, no window, no renderer. The error is logged before
    // the window is destroyed, as that call may replace SDL's message.
    if (!renderer) {
        logLine(Level::Warning, "stage", "no window: %s", seen ? SDL_GetError() : "no display");
        SDL_DestroyWindow(window);
        return nullptr;
    }
    // On desktops SDL begins with text input switched on; it stays off until followKeyboard() sees
    // an open keyboard.
    SDL_StopTextInput();
    return std::make_unique<SdlWindow>(window, renderer);
}

std::shared_ptr<Image> takeShot(bool smooth) {
    Shot shot(director().getWinSize(), smooth ? 2 : 1);
    // With no view set this is the one that draws nothing, and putting that back has the same
    // effect as before. It must be put back before returning, because `shot` dies here.
    View* before = &view();
    setView(&shot);
    director().redraw();
    setView(before);
    return shot.image;
}

}    // namespace stage
