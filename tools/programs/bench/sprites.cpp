// What the 2D layer adds to a frame of 3,000 moving sprites, beyond the plain SDL calls for the same picture.
#include "app/play/MemoryView.h"
#include "stage/Action.h"
#include "stage/Director.h"
#include "stage/Layer.h"
#include "stage/Sprite.h"
#include "tools/programs/bench/Bench.h"

namespace {

// Draws the same moving sprites twice, first by steps of the director and then by plain SDL calls,
// and returns the difference. Both draw the same texture into the same canvas, so what remains is
// the cost of the layer itself, its actions included.
constexpr int count = 3000, side = 8, width = MemoryView::width, height = MemoryView::height;

double layerAgainstPlainCalls() {
    using namespace stage;
    MemoryView canvas;
    Image image(side, side);
    std::ranges::fill(image.pixels, uint8_t(200));
    const Ref<Texture> texture = Texture::create(image);
    const Ref<Scene> scene = Scene::create();
    for (int i = 0; i < count; ++i) {
        Sprite* sprite = Sprite::createWithTexture(texture.get());
        sprite->setPosition(float(i * 37 % width), float(i * 101 % height));
        // There and back in two seconds, for ever, so the sprites never drift away from where they
        // began.
        sprite->runAction(RepeatForever::create(Sequence::create({MoveBy::create(1, {30, 20}), MoveBy::create(1, {-30, -20})})));
        scene->addChild(sprite);
    }
    director().run(scene.get());
    setView(&canvas);
    // A first frame outside the timing, so that work done just once doesn't count.
    director().step(0);
    const double layer = milliseconds(200, [] { director().step(1 / 45.f); });
    const double plain = milliseconds(200, [&] {
        SDL_Renderer* renderer = memoryDevice().renderer();
        SDL_SetRenderTarget(renderer, canvas.target);
        SDL_RenderClear(renderer);
        SDL_Texture* copy = memoryDevice().copyOf(*texture);
        for (const auto& sprite : scene->getChildren()) {
            // The stage counts y from the bottom and SDL from the top, and a position is the
            // sprite's centre: at y = 100 the square's upper edge is at height - 104.
            const SDL_FRect place{sprite->getPositionX() - side / 2, height - sprite->getPositionY() - side / 2, side, side};
            SDL_RenderCopyF(renderer, copy, nullptr, &place);
        }
        // SDL may collect the copies and draw them later; this makes it draw them within the
        // timing.
        SDL_RenderFlush(renderer);
    });
    setView(nullptr);
    director().reset();
    return layer - plain;
}

const Bench bench{"3,000 moving sprites, beyond the plain SDL calls", 1.5, layerAgainstPlainCalls};

}    // namespace
