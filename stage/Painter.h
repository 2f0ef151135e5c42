// Draws with SDL, into a window or into a picture in memory. Inside of the 2D layer.
#pragma once

#include "stage/Canvas.h"
#include "stage/TextureKeeper.h"

#include <SDL_render.h>
#include <chrono>
#include <memory>
#include <unordered_map>

namespace stage {

// Something that draws, with its copies of textures.
class Device : public TextureKeeper {
public:
    explicit Device(SDL_Renderer*, bool loadsAhead);    // takes it over
    ~Device() override;
    SDL_Renderer* renderer() const { return renderer_; }
    // Null when there is no room for it, or while a preloader still decodes it and this frame has waited long enough.
    SDL_Texture* copyOf(Texture&);

    bool loadsAhead() const override { return loadsAhead_; }
    void keep(const Texture&, const Image&) override;
    void changed(const Texture&, const Image& part, int x, int y) override;
    void gone(const Texture&) override;

private:
    friend class Painter;
    SDL_Renderer* renderer_;
    bool loadsAhead_;
    int painters_ = 0;
    std::chrono::steady_clock::time_point patience_;    // until then it waits, in this frame
    std::unordered_map<const Texture*, SDL_Texture*> copies_;
    std::vector<SDL_Texture*> unused_;    // still named by what is being drawn
};
Device& memoryDevice();    // for pictures in memory: the same in a game with a window and without

// Gathers what has the same texture, blending and clipping, and hands it on at once.
class Painter : public Canvas {
public:
    Painter(Device& device, SDL_Texture* target = nullptr) : device_(device), target_(target) {}    // no target: the window
    void start(Size pixels, const Transform& worldToPixels);                                        // on an empty picture
    void finish();
    void quad(Texture*, const Rect& texels, const Rect& at, const Tint&, Blend) override;
    void triangles(Texture*, std::span<const Vertex>, Blend) override;
    void line(Point from, Point to, const Tint&, float width) override;
    void pushClip(const Rect& world) override;
    void popClip() override;
    float pixelsPerPoint() const override { return view_.a; }
    void snap() override;

private:
    void flush();
    void use(Texture*, Blend);
    void triangle(Texture*, std::array<Vertex, 3> inView, Blend, const Transform&, int halvings = 0);
    void separate(const Transform&, int corner);
    Device& device_;
    SDL_Texture* target_;
    Transform view_;
    std::vector<Rect> clips_;    // in pixels

    std::vector<SDL_Vertex> vertices_;
    std::vector<int> indices_;
    Ref<Texture> texture_;
    SDL_Texture* copy_ = nullptr;
    Point texel_;    // the size of one, as a share of the texture
    Blend blend_ = Blend::Normal;
};

// A picture in memory that nodes can be drawn on.
class Easel {
public:
    Easel(int width, int height, const Transform& worldToPixels);
    ~Easel();
    Painter& painter() { return painter_; }
    std::shared_ptr<Image> finish();    // what has been drawn

private:
    int width_, height_;
    SDL_Texture* target_;
    Painter painter_;
};

// Takes over what SDL has made; null when it is nothing, or larger than that on a side.
std::shared_ptr<Image> imageOf(SDL_Surface*, int largest);

// The picture of a world of this height, as large as that: y changes its direction.
inline Transform upright(float height, float scale = 1) { return {scale, 0, 0, -scale, 0, height * scale}; }

}    // namespace stage
