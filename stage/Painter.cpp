/*
 * Turns quads, triangles and lines into vertices in pixels and hands them to SDL in batches.
 * Between start() and finish(), each shape passes through the current transform and the view, is
 * dropped if it lies outside the clip, and joins the pending batch. A change of texture, blending
 * or clip flushes that batch first. Device holds one SDL copy per texture, made at first use;
 * copies given up wait until no painter of that device is at work. Easel runs a painter on a
 * target texture of the shared memory device and reads the pixels back.
 */
#include "stage/Painter.h"

#include "stage/Texture.h"

#include "base/Machine.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>

namespace stage {

// ---- Device

Device::Device(SDL_Renderer* renderer, bool loadsAhead) : renderer_(renderer), loadsAhead_(loadsAhead) {}

Device::~Device() {
    SDL_DestroyRenderer(renderer_);    // with its textures
}

SDL_Texture* Device::copyOf(Texture& texture) {
    if (const auto known = copies_.find(&texture); known != copies_.end()) return known->second;
    // Null makes flush() leave the batch out; the next batch with this texture asks again.
    if (loadsAhead_ && !isHere(texture, patience_)) return nullptr;
    keep(texture, *texture.pixels());
    // Cannot fail: keep() leaves an entry even when SDL had no room.
    return copies_.at(&texture);
}

void Device::keep(const Texture& texture, const Image& image) {
    const auto [entry, isNew] = copies_.try_emplace(&texture);
    // An entry whose creation failed stays null, so neither the attempt nor the log message is
    // repeated for each batch.
    if (!isNew) return;
    SDL_Texture*& copy = entry->second;
    copy = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, image.width, image.height);
    if (!copy) return logError("stage", "no room for a texture of %d x %d: %s", image.width, image.height, SDL_GetError());
    // The last argument is the length of a row in bytes: 4 for each pixel, so 40 for a width of
    // 10.
    SDL_UpdateTexture(copy, nullptr, image.pixels.data(), image.width * 4);
    SDL_SetTextureScaleMode(copy, SDL_ScaleModeLinear);
}

void Device::changed(const Texture& texture, const Image& part, int x, int y) {
    const auto found = copies_.find(&texture);
    if (found == copies_.end()) return;
    const SDL_Rect place{x, y, part.width, part.height};
    SDL_UpdateTexture(found->second, &place, part.pixels.data(), part.width * 4);
}

// The entry goes at once, since another Texture may later get the same address and would find the
// wrong copy. The SDL texture itself has to wait, as a painter's copy_ may still point to it with
// vertices pending.
void Device::gone(const Texture& texture) {
    const auto found = copies_.extract(&texture);
    if (found) unused_.push_back(found.mapped());
}

// Made at the first call and never destroyed. Its surface of 1 x 1 only serves to get a software
// renderer; easels draw into target textures of their own.
Device& memoryDevice() {
    static auto& one =
        *new Device(SDL_CreateSoftwareRenderer(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_RGBA32)), false);
    return one;
}

// ---- Painter

void Painter::start(Size pixels, const Transform& view) {
    constexpr std::chrono::milliseconds moment{25};
    // Only the first of several painters at work sets the deadline, so nested ones share its 25 ms
    // instead of extending them.
    if (device_.painters_++ == 0) device_.patience_ = std::chrono::steady_clock::now() + moment;
    view_ = view;
    transform = {};
    // The whole picture is the lowest clip, which popClip() never removes; clips_.back() relies on
    // that.
    clips_ = {{{}, pixels}};
    SDL_Renderer* renderer = device_.renderer();
    SDL_SetRenderTarget(renderer, target_);
    SDL_RenderSetClipRect(renderer, nullptr);
    // A picture in memory begins transparent, the window opaque black.
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, target_ ? 0 : 255);
    SDL_RenderClear(renderer);
}

void Painter::finish() {
    flush();
    texture_ = nullptr;
    // With two painters at work on one device, the first to finish brings the count from 2 to 1
    // and destroys nothing, because the other may still have vertices for an unused copy.
    if (--device_.painters_ > 0) return;
    for (SDL_Texture* texture : std::exchange(device_.unused_, {})) SDL_DestroyTexture(texture);
}

void Painter::use(Texture* texture, Blend blend) {
    // With nothing pending the copy is looked up again even for the same texture, as it may have
    // been given up or arrived since.
    if (vertices_.size() && texture_ == texture && blend_ == blend) return;
    // Has to come before the fields change: the pending vertices still need the old copy_ and
    // blend_.
    flush();
    texture_ = texture;
    blend_ = blend;
    copy_ = texture ? device_.copyOf(*texture) : nullptr;
    const Size size = texture ? texture->getSize() : Size{1, 1};
    // Turns texels into shares: in a texture 256 wide, texel 64 lies at 0.25.
    texel_ = {1 / size.width, 1 / size.height};
}

void Painter::flush() {
    if (vertices_.empty()) return;
    const Rect& clip = clips_.back();
    // Without this check SDL would get a null texture and fill the shapes with plain colour.
    const bool missing = texture_ && !copy_;
    if (clip.size.width > 0 && clip.size.height > 0 && !missing) {
        SDL_Renderer* renderer = device_.renderer();
        // Set for each batch, since painters of one device share its renderer and another may have
        // changed the target.
        SDL_SetRenderTarget(renderer, target_);
        const SDL_Rect area{int(clip.origin.x), int(clip.origin.y), int(clip.size.width), int(clip.size.height)};
        SDL_RenderSetClipRect(renderer, &area);
        const SDL_BlendMode mode = blend_ == Blend::Additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
        // SDL takes the blending from the texture if there is one, otherwise from the renderer.
        if (copy_) SDL_SetTextureBlendMode(copy_, mode);
        SDL_SetRenderDrawBlendMode(renderer, mode);
        SDL_RenderGeometry(renderer, copy_, vertices_.data(), int(vertices_.size()), indices_.data(), int(indices_.size()));
    }
    vertices_.clear();
    indices_.clear();
}

// Places that should be whole pixels are, in spite of the sums that led there: else a picture of 10 pixels covers 11. Adding
// and taking off this number rounds to 1/32.
static SDL_FPoint pixelOf(Point p) {
    // This is 1.5 * 2^18, where neighbouring floats are 1/32 apart: 10.01 becomes 10. The half on
    // top keeps negative places in the same range. It relies on the sums being done in the order
    // written.
    constexpr float grid = 3 << 17;
    return {p.x + grid - grid, p.y + grid - grid};
}

// SDL draws nothing of all that goes with a corner outside its texture.
static float insideOf(float share) { return share > 0 ? std::min(share, 1.f) : 0; }

static SDL_Color colorOf(const Tint& t) { return {t.color.r, t.color.g, t.color.b, uint8_t(std::clamp(t.opacity, 0, 255))}; }

// Whether the box around these corners reaches into the clip. Most of a long list doesn't, nor do numbers that are none.
static bool reaches(const Rect& clip, std::same_as<Point> auto... corners) {
    // Touching an edge doesn't count. The box may reach in where the shape itself doesn't; SDL's
    // clipping handles that.
    return std::max({corners.x...}) > clip.origin.x && std::min({corners.x...}) < clip.right() &&
           std::max({corners.y...}) > clip.origin.y && std::min({corners.y...}) < clip.top();
}

// SDL's software renderer multiplies a triangle's area with places in its texture, in 32 bits. Beyond those it reads anywhere.
static bool isTooLarge(const Texture* texture, Point a, Point b, Point c) {
    // With a texture 1024 wide, a triangle may cover 65536 pixels: half of a quad of 512 x 256
    // still passes, half of 512 x 512 doesn't.
    constexpr float most = 1 << 26;
    const Point u = b - a, v = c - a;
    return texture && std::abs(u.x * v.y - u.y * v.x) / 2 * std::max(texture->getSize().width, texture->getSize().height) > most;
}

void Painter::quad(Texture* texture, const Rect& texels, const Rect& at, const Tint& tint, Blend blend) {
    const Transform t = transform.inside(view_);
    Point a = t.apply(at.origin), b = t.apply(Point{at.right(), at.origin.y}), c = t.apply(Point{at.right(), at.top()}),
          d = a + c - b;
    // Comes before use(), so a quad out of sight neither ends the batch nor asks for its texture.
    if (!reaches(clips_.back(), a, b, c, d)) return;
    if ((t.b != 0 || t.c != 0) && isTooLarge(texture, a, b, c)) {
        // Rows of a texture run downwards, so the lower corners take texels.top(), the larger y.
        const Vertex lowerLeft{a, {texels.origin.x, texels.top()}, tint}, upperRight{c, {texels.right(), texels.origin.y}, tint};
        triangle(texture, {lowerLeft, {b, {texels.right(), texels.top()}, tint}, upperRight}, blend, t);
        triangle(texture, {lowerLeft, upperRight, {d, texels.origin, tint}}, blend, t);
        return;
    }
    use(texture, blend);
    const SDL_Color color = colorOf(tint);
    // Only valid after use(), which sets texel_ for this texture.
    float left = insideOf(texels.origin.x * texel_.x), right = insideOf(texels.right() * texel_.x);
    float up = insideOf(texels.origin.y * texel_.y), down = insideOf(texels.top() * texel_.y);
    // After both swaps a is at the lower left and d at the upper left in pixels, where y runs
    // downwards. The shares move along with the corners, so a mirrored picture stays mirrored.
    if (a.x > b.x) std::swap(a, b), std::swap(c, d), std::swap(left, right);
    if (a.y < d.y) std::swap(a, d), std::swap(b, c), std::swap(up, down);
    const int first = int(vertices_.size());
    vertices_.push_back({pixelOf(a), color, {left, down}});
    vertices_.push_back({pixelOf(b), color, {right, down}});
    vertices_.push_back({pixelOf(c), color, {right, up}});
    vertices_.push_back({pixelOf(d), color, {left, up}});
    // Both triangles start at d and share the diagonal to b: with first = 8 they are 11, 8, 9 and
    // 11, 9, 10.
    for (const int i : {3, 0, 1}) indices_.push_back(first + i);
    separate(t, first);
    for (const int i : {3, 1, 2}) indices_.push_back(first + i);
}

// SDL's software renderer copies whole rectangles, fast and exactly, when their triangles begin at the upper left corner and
// share the diagonal from there. It does so with pictures that lie on their side, too, unless something stands between.
void Painter::separate(const Transform& t, int corner) {
    // One corner three times is a triangle without area: it draws nothing, but stands between two
    // that would be taken for a rectangle.
    if (t.b != 0 || t.c != 0) indices_.insert(indices_.end(), 3, corner);
}

void Painter::triangles(Texture* texture, std::span<const Vertex> corners, Blend blend) {
    const Transform t = transform.inside(view_);
    // One infinite or undefined member is enough to make the sum so. One or two corners left over
    // at the end are ignored.
    if (!std::isfinite(t.a + t.b + t.c + t.d + t.tx + t.ty)) return;
    for (; corners.size() >= 3; corners = corners.subspan(3)) {
        std::array<Vertex, 3> inView{corners[0], corners[1], corners[2]};
        for (Vertex& corner : inView) corner.at = t.apply(corner.at);
        triangle(texture, inView, blend, t);
    }
}

// One that is too large is halved across its longest side.
void Painter::triangle(Texture* texture, std::array<Vertex, 3> corners, Blend blend, const Transform& t, int halvings) {
    constexpr int mostHalvings = 20;
    auto& [a, b, c] = corners;
    // Each half is tested against the clip again, so only parts in sight are divided further.
    // After 20 halvings, about a millionth of the area, the rest is dropped.
    if (!reaches(clips_.back(), a.at, b.at, c.at) || halvings > mostHalvings) return;
    // The corners are rotated, which keeps their direction, until a to b is the longest side; a, b
    // and c name the array's elements and follow along.
    if (isTooLarge(texture, a.at, b.at, c.at)) {
        while (length(b.at - a.at) < std::max(length(c.at - b.at), length(a.at - c.at))) corners = {b, c, a};
        const Vertex middle{(a.at + b.at) * 0.5f, (a.texel + b.texel) * 0.5f, a.tint};
        triangle(texture, {a, middle, c}, blend, t, halvings + 1);
        triangle(texture, {middle, b, c}, blend, t, halvings + 1);
        return;
    }
    use(texture, blend);
    // The index refers to the vertex pushed next, so this must follow use(), which may empty the
    // list.
    separate(t, int(vertices_.size()));
    for (const Vertex& corner : corners) {
        indices_.push_back(int(vertices_.size()));
        vertices_.push_back({pixelOf(corner.at),
                             colorOf(corner.tint),
                             {insideOf(corner.texel.x * texel_.x), insideOf(corner.texel.y * texel_.y)}});
    }
}

void Painter::line(Point from, Point to, const Tint& tint, float width) {
    const Point way = to - from;
    const float size = length(way);
    if (size == 0) return;
    // Half the width, at a right angle to the line: from (0, 0) to (10, 0) with width 2 it is (0,
    // 1), and the corners lie at y -1 and 1.
    const Point side = Point{-way.y, way.x} * (width / 2 / size);
    const Vertex a{from - side, {}, tint}, b{to - side, {}, tint}, c{to + side, {}, tint}, d{from + side, {}, tint};
    const Vertex corners[] = {a, b, c, a, c, d};
    triangles(nullptr, corners, Blend::Normal);
}

void Painter::pushClip(const Rect& world) {
    flush();
    const Rect r = view_.apply(world);
    // Rounds the edges, not the size, so clips that share an edge still meet: 10.4 to 20.6 becomes
    // 10 to 21.
    const Point low{std::round(r.origin.x), std::round(r.origin.y)}, high{std::round(r.right()), std::round(r.top())};
    clips_.push_back(Rect{low, {high.x - low.x, high.y - low.y}}.intersection(clips_.back()));
}

void Painter::popClip() {
    flush();
    if (clips_.size() > 1) clips_.pop_back();
}

void Painter::snap() {
    if (transform.b != 0 || transform.c != 0) return;
    const Transform t = transform.inside(view_);
    // The correction is found in pixels and taken back through the view: at scale 2, 10.6 needs
    // 0.4 pixels, so 0.2 is added.
    transform.tx += (std::round(t.tx) - t.tx) / view_.a;
    transform.ty += (std::round(t.ty) - t.ty) / view_.d;
}

// ---- Pictures in memory

static SDL_Texture* newTarget(int width, int height) {
    return SDL_CreateTexture(memoryDevice().renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
}

// Members are initialised in the order of the class, so target_ has to stay declared before
// painter_. Drawing can begin at once; finish() ends what start() begins here.
Easel::Easel(int width, int height, const Transform& view)
    : width_(width), height_(height), target_(newTarget(width, height)), painter_(memoryDevice(), target_) {
    painter_.start({float(width), float(height)}, view);
}

Easel::~Easel() { SDL_DestroyTexture(target_); }

// Colours lie there multiplied with their opacity; others expect them plain.
std::shared_ptr<Image> Easel::finish() {
    painter_.finish();
    auto image = std::make_shared<Image>(width_, height_);
    // The flush may have had nothing to draw, and another easel may have set its own target since.
    SDL_SetRenderTarget(memoryDevice().renderer(), target_);
    SDL_RenderReadPixels(memoryDevice().renderer(), nullptr, SDL_PIXELFORMAT_RGBA32, image->pixels.data(), width_ * 4);
    for (size_t i = 0; i < image->pixels.size(); i += 4) {
        uint8_t* p = &image->pixels[i];
        if (p[3] == 0 || p[3] == 255) continue;
        // 64 at opacity 128 becomes 127. Additive drawing can leave a colour above its opacity,
        // hence the limit: 200 at 100 would give 510.
        for (int c = 0; c < 3; ++c) p[c] = uint8_t(std::min(255, p[c] * 255 / p[3]));
    }
    return image;
}

}    // namespace stage
