// Frames are painted by SDL's software renderer, into a picture in memory.
#pragma once

#include "stage/Painter.h"
#include "stage/Preloader.h"
#include "stage/View.h"

class MemoryView : public stage::View {
public:
    static constexpr int width = 640, height = 1136;

    explicit MemoryView(stage::Device& device = stage::memoryDevice(), int w = width, int h = height)
        : target(SDL_CreateTexture(device.renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, w, h)), device_(device) {}
    ~MemoryView() override { SDL_DestroyTexture(target); }
    stage::Canvas& begin() override {
        painter_.start({width, height}, stage::upright(height));
        return painter_;
    }
    void end() override {
        painter_.finish();
        SDL_RenderFlush(device_.renderer());
    }

    SDL_Texture* const target;

private:
    stage::Device& device_;
    stage::Painter painter_{device_, target};
};

// What a window costs without its graphics card: whatever is seen there is made ready, but only one point is painted.
struct PointWindow {
    stage::Device card{SDL_CreateSoftwareRenderer(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32)), true};
    MemoryView view{card, 1, 1};
    stage::Preloader preloader{3};
};
