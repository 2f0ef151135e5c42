// Frames are painted by SDL's software renderer, into a picture in memory.
#pragma once

#include "stage/Painter.h"
#include "stage/View.h"

// Gives the stage a canvas without a window: begin starts the painter on a texture of fixed size,
// and end finishes it and flushes the renderer, so that queued drawing is carried out too.
struct MemoryView : stage::View {
    static constexpr int width = 640, height = 1136;
    // Stands before the painter, which is built from it.
    SDL_Texture* target =
        SDL_CreateTexture(stage::memoryDevice().renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
    stage::Painter painter{stage::memoryDevice(), target};
    ~MemoryView() override { SDL_DestroyTexture(target); }
    stage::Canvas& begin() override {
        painter.start({width, height}, stage::upright(height));
        return painter;
    }
    void end() override {
        painter.finish();
        SDL_RenderFlush(stage::memoryDevice().renderer());
    }
};
