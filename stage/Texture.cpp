/*
 * Makes textures whose size is known at once and whose pixels may come later from a source
 * function, and caches them under their file names. Adding a file reads its size, puts a texture
 * into the cache and, when a keeper wants pixels early, lets the preloader decode the file; the
 * result then passes through pixels() to those keepers. A weak pointer to the running decode,
 * shared with the texture's source, makes a reader wait for it and not decode twice. The cache
 * entry has to exist before the hand-over, which looks the texture up by name.
 */
#include "stage/Texture.h"

#include "stage/Director.h"
#include "stage/Node.h"
#include "stage/Painter.h"
#include "stage/Preloader.h"
#include "stage/TextureKeeper.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/Machine.h"

#include <SDL_image.h>
#include <algorithm>
#include <fstream>
#include <future>
#include <map>

namespace stage {

namespace {

std::vector<TextureKeeper*>& keepers() {
    static auto& all = *new std::vector<TextureKeeper*>;
    return all;
}

std::map<std::string, Ref<Texture>, std::less<>>& cached() {
    static auto& all = *new std::map<std::string, Ref<Texture>, std::less<>>;
    return all;
}

// The package has plain pictures where callers name packed ones.
std::string ownName(const std::string& name) {
    // The cache uses the result as its key: "hero.pvr.ccz" and "hero.png" both become "hero.png"
    // and share one texture.
    constexpr std::string_view packed = ".pvr.ccz";
    return name.ends_with(packed) ? name.substr(0, name.size() - packed.size()) + ".png" : name;
}

// PNG files say it at their start; others have to be decoded.
Size sizeOfPicture(const std::string& file) {
    // Signature, chunk header, width and height of a PNG fill exactly these 24 bytes. A missing or
    // shorter file gives the empty size, which add() takes for no picture.
    uint8_t head[24];
    std::ifstream in(files::fullPath(file), std::ios::binary);
    if (!in.read(reinterpret_cast<char*>(head), sizeof head)) return {};
    if (std::memcmp(head, "\x89PNG\r\n\x1a\n", 8) != 0) {
        const auto image = Image::load(file);
        return image ? Size{float(image->width), float(image->height)} : Size{};
    }
    // PNG numbers have their highest byte first: 0, 0, 2, 128 gives 2 * 256 + 128 = 640.
    const auto number = [&](int at) { return uint32_t(head[at]) << 24 | head[at + 1] << 16 | head[at + 2] << 8 | head[at + 3]; };
    const uint32_t width = number(16), height = number(20);
    // Image::load has the same limit, so a picture too large to decode is turned down here
    // already.
    return int64_t(std::max(width, height)) <= director().maxTextureSize() ? Size{float(width), float(height)} : Size{};
}

// A picture that another thread decodes.
struct Coming {
    std::promise<std::shared_ptr<const Image>> read;
    // Built from `read`, which therefore has to be declared first. A shared future lets several
    // readers get the same result.
    const std::shared_future<std::shared_ptr<const Image>> image = read.get_future().share();
};

// Weak, so the table doesn't keep pixels in memory: once the preloader's functions let go of a
// picture, its entry counts as finished even if nobody erased it.
std::map<const Texture*, std::weak_ptr<Coming>>& comingPictures() {
    static auto& all = *new std::map<const Texture*, std::weak_ptr<Coming>>;
    return all;
}

void copyRows(const Image& from, Point start, Image& to, int x, int y, int width, int height) {
    for (int row = 0; row < height; ++row)
        std::memcpy(to.at(x, y + row), from.at(int(start.x), int(start.y) + row), size_t(width) * 4);
}

}    // namespace

// ---- Images

std::shared_ptr<Image> imageOf(SDL_Surface* made, int largest) {
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    const Surface owned(made, SDL_FreeSurface);
    if (!made || std::max(made->w, made->h) > largest) return nullptr;
    // Only such a surface can be copied as it is; one with a colour key needs the conversion to
    // get its transparent pixels.
    const bool isPlain = made->format->format == SDL_PIXELFORMAT_RGBA32 && !SDL_HasColorKey(made) && !SDL_MUSTLOCK(made);
    const Surface converted(isPlain ? nullptr : SDL_ConvertSurfaceFormat(made, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    const SDL_Surface* plain = isPlain ? made : converted.get();
    if (!plain) return nullptr;
    auto image = std::make_shared<Image>();
    image->width = plain->w, image->height = plain->h;
    const size_t row = size_t(plain->w) * 4;
    image->pixels.reserve(row * size_t(plain->h));    // not filled first: touching fresh memory costs as much as decoding
    for (int y = 0; y < plain->h; ++y) {
        // Rows can have padding at their end: with 3 pixels and a pitch of 16, only 12 bytes are
        // taken and the next row starts at 16.
        const auto* from = static_cast<const uint8_t*>(plain->pixels) + y * plain->pitch;
        image->pixels.insert(image->pixels.end(), from, from + row);
    }
    return image;
}

std::shared_ptr<Image> Image::load(const std::string& file) {
    const std::optional<std::string> bytes = files::read(ownName(file));
    if (!bytes || bytes->empty()) return nullptr;
    // SDL reads straight from `bytes`, which has to live until decoding is done. A failed decode
    // arrives as null and leaves as null.
    return imageOf(IMG_Load_RW(SDL_RWFromConstMem(bytes->data(), int(bytes->size())), 1), director().maxTextureSize());
}

bool Image::save(const std::string& path) const {
    auto* bytes = const_cast<uint8_t*>(pixels.data());
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(bytes, width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool good = surface && IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    return good;
}

// ---- Textures

TextureKeeper::TextureKeeper() { keepers().push_back(this); }
TextureKeeper::~TextureKeeper() { std::erase(keepers(), this); }

Texture* Texture::create(const Image& image) {
    auto* texture = lend<Texture>();
    texture->size_ = {float(image.width), float(image.height)};
    texture->pixels_ = std::make_shared<Image>(image);
    return texture;
}

Texture* Texture::create(Size size, const Source& source) {
    auto* texture = lend<Texture>();
    texture->size_ = size;
    texture->source_ = source;
    return texture;
}

Texture::~Texture() {
    comingPictures().erase(this);
    for (TextureKeeper* k : keepers()) k->gone(*this);
}

// What a source gives isn't stored, so a second call may decode again. Null or an image of another
// size is logged and replaced by a transparent one, so callers needn't check.
std::shared_ptr<const Image> Texture::pixels() const {
    if (pixels_) return pixels_;
    const int width = int(size_.width), height = int(size_.height);
    std::shared_ptr<const Image> image = source_ ? source_() : nullptr;
    if (image && image->width == width && image->height == height) return image;
    logError("stage", "the picture %s of %d x %d can't be read", textures().nameOf(this), width, height);
    return std::make_shared<Image>(width, height);
}

void Texture::upload(const Image& part, int x, int y) {
    // A part 30 wide at x = -10 gives left 0 and width 20, read from column 10 of the part. At x =
    // 90 on a texture 100 wide, the width is min(120, 100) - 90 = 10.
    const int left = std::max(x, 0), top = std::max(y, 0);
    const int width = std::min(x + part.width, int(size_.width)) - left,
              height = std::min(y + part.height, int(size_.height)) - top;
    if (width <= 0 || height <= 0) return;
    // Others may still hold the present pixels and must not see them change, so those are written
    // to only when nobody else has them. Pixels from a source are fetched here and stay with the
    // texture from now on.
    if (!pixels_ || pixels_.use_count() > 1) pixels_ = std::make_shared<Image>(*pixels());
    copyRows(part, {float(left - x), float(top - y)}, const_cast<Image&>(*pixels_), left, top, width, height);
    Image seen(width, height);
    copyRows(part, {float(left - x), float(top - y)}, seen, 0, 0, width, height);
    for (TextureKeeper* k : keepers()) k->changed(*this, seen, left, top);
    grey_ = nullptr;
}

// ---- By file

TextureCache& textures() {
    static TextureCache one;
    return one;
}

static void handToKeepers(const Texture& texture, const Image& image) {
    for (TextureKeeper* k : keepers())
        if (k->loadsAhead()) k->keep(texture, image);
}

bool isHere(const Texture& texture, std::chrono::steady_clock::time_point until) {
    const auto coming = valueIn(comingPictures(), &texture).lock();
    return !coming || coming->image.wait_until(until) == std::future_status::ready;
}

// On the preloader's threads. What it was read for is looked up again, and may have gone.
static void readAhead(Preloader& preloader, const Texture& texture, const std::shared_ptr<Coming>& picture,
                      const std::function<std::shared_ptr<const Image>()>& read, const std::function<const Texture*()>& find) {
    // Entered before the job is queued, so isHere() doesn't take the texture for finished in
    // between.
    comingPictures()[&texture] = picture;
    const auto decode = [=] {
        picture->read.set_value(read());
        return [picture, find] {    // it holds the pixels until they are handed over
            const Texture* waiting = find();
            if (!waiting) return;
            // `picture` is still held here, so the texture's source can reach it through its slot
            // without decoding again.
            handToKeepers(*waiting, *waiting->pixels());
            comingPictures().erase(waiting);
        };
    };
    preloader.add(decode, size_t(texture.getSize().width * texture.getSize().height));
}

static bool isLoadedAhead() { return std::ranges::any_of(keepers(), &TextureKeeper::loadsAhead); }

static std::shared_ptr<const Image> greyOf(const std::shared_ptr<const Image>& coloured) {
    if (!coloured) return nullptr;
    auto image = std::make_shared<Image>(*coloured);
    for (size_t i = 0; i < image->pixels.size(); i += 4) {
        uint8_t* p = &image->pixels[i];
        // Works out 200, 100, 50 as 59.8 + 58.7 + 5.7 + 0.5 = 124.7, cut to 124. The 0.5 rounds,
        // and alpha stays.
        p[0] = p[1] = p[2] = uint8_t(0.299f * p[0] + 0.587f * p[1] + 0.114f * p[2] + 0.5f);
    }
    return image;
}

Texture* Texture::grey() {
    if (grey_) return grey_.get();
    const auto slot = std::make_shared<std::weak_ptr<Coming>>();
    // Holds the coloured texture weakly, as that one owns the grey: two strong references would
    // keep both alive for good.
    grey_ = create(size_, [of = Weak<Texture>(this), slot]() -> std::shared_ptr<const Image> {
        if (const auto coming = slot->lock()) return coming->image.get();
        return of ? greyOf(of->pixels()) : nullptr;
    });
    Preloader* preloader = isLoadedAhead() ? Preloader::current() : nullptr;
    // After an upload the file no longer shows what the texture does, and a texture outside the
    // cache has no name to read by; the grey one then waits until its pixels are asked for.
    if (const std::string name = preloader && !pixels_ ? textures().nameOf(this) : ""; !name.empty()) {
        const auto picture = std::make_shared<Coming>();
        *slot = picture;
        readAhead(
            *preloader, *grey_, picture, [name] { return greyOf(Image::load(name)); },
            [name]() -> const Texture* {
                const Texture* coloured = textures().find(name);
                return coloured ? coloured->grey_.get() : nullptr;
            });
    }
    return grey_.get();
}

Texture* TextureCache::add(const std::string& file) {
    if (Texture* present = find(file)) return present;
    const std::string name = ownName(file);
    const Size size = sizeOfPicture(name);
    if (size.width < 1 || size.height < 1) {
        logError("stage", "no picture %s", file);
        return nullptr;
    }
    const auto slot = std::make_shared<std::weak_ptr<Coming>>();
    // Waits for a running decode. Once that is handed over the slot is empty, and the file is read
    // anew for each request.
    Texture* texture = Texture::create(size, [name, slot]() -> std::shared_ptr<const Image> {
        const auto coming = slot->lock();
        return coming ? coming->image.get() : Image::load(name);
    });
    cached()[name] = texture;
    if (!isLoadedAhead()) return texture;
    if (Preloader* preloader = Preloader::current()) {
        const auto picture = std::make_shared<Coming>();
        *slot = picture;
        readAhead(*preloader, *texture, picture, [name] { return Image::load(name); }, [name] { return textures().find(name); });
    } else {
        handToKeepers(*texture, *texture->pixels());
    }
    return texture;
}

Texture* TextureCache::add(const std::string& key, const Image& image) {
    if (Texture* present = find(key)) return present;
    Texture* texture = Texture::create(image);
    cached()[ownName(key)] = texture;
    return texture;
}

Texture* TextureCache::find(const std::string& key) const { return valueIn(cached(), ownName(key)).get(); }

std::string TextureCache::nameOf(const Texture* texture) const {
    const auto found = std::ranges::find_if(cached(), [=](const auto& entry) { return entry.second == texture; });
    return found == cached().end() ? std::string() : found->first;
}

void TextureCache::remove(const std::string& key) { cached().erase(ownName(key)); }

void TextureCache::removeUnused() { keepShared(cached()); }

// Counts the full size whether or not pixels are decoded: 512 x 256 is 524288.
int64_t TextureCache::bytes() const {
    int64_t sum = 0;
    for (const auto& [name, texture] : cached()) sum += texture->bytes();
    return sum;
}

}    // namespace stage
