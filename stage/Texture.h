// Pictures in memory, and named pieces of them.
#pragma once

#include "base/Counted.h"
#include "stage/Geometry.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace stage {

// Pixels that code works on: RGBA, rows from the top.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
    Image() = default;
    Image(int w, int h) : width(w), height(h), pixels(size_t(w) * size_t(h) * 4) {}    // transparent
    uint8_t* at(int x, int y) { return &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    const uint8_t* at(int x, int y) const { return const_cast<Image*>(this)->at(x, y); }

    static std::shared_ptr<Image> load(const std::string& file);    // on any thread; null without a usable file
    bool save(const std::string& path) const;                       // as PNG
};

// A picture that nodes show. It can wait with its pixels until somebody draws or reads them: a game without window
// hardly ever does.
class Texture : public Counted {
public:
    using Source = std::function<std::shared_ptr<const Image>()>;    // asked each time somebody needs the pixels
    static Texture* create(const Image&);
    static Texture* create(Size, const Source&);

    Size getSize() const { return size_; }    // in pixels, which are points
    int64_t bytes() const { return int64_t(size_.width) * int64_t(size_.height) * 4; }
    std::shared_ptr<const Image> pixels() const;    // of getSize(), in any case
    void upload(const Image&, int x, int y);        // replaces a rectangle; what lies outside is cut off
    Texture* grey();                                // the same picture without colours, made once
    ~Texture() override;

private:
    Size size_;
    std::shared_ptr<const Image> pixels_;
    Source source_;
    Ref<Texture> grey_;
};

// Textures by file. A missing file gives null.
class TextureCache {
public:
    Texture* add(const std::string& file);    // loads it unless it is there
    Texture* add(const std::string& key, const Image&);
    Texture* find(const std::string& key) const;
    std::string nameOf(const Texture*) const;    // empty when it has none
    void remove(const std::string& key);
    void removeUnused();
    int64_t bytes() const;
};
TextureCache& textures();

// A rectangle of a texture, perhaps lying on its side and with trimmed borders.
class SpriteFrame : public Counted {
public:
    SpriteFrame(Texture* t, const Rect& r, bool rot = false, Point off = {}, Size whole = {})
        : texture(t), rect(r), rotated(rot), offset(off), original(whole == Size{} ? r.size : whole) {}
    Ref<Texture> texture;
    Rect rect;        // in pixels from the top left, as it stands upright
    bool rotated;     // clockwise, in the texture
    Point offset;     // of the trimmed picture's middle from the whole one's, y up
    Size original;    // untrimmed
};
// Where a place of a frame's picture lies in the texture: (0, 0) is its lower left corner, (1, 1) the upper right one.
Point texelOf(const Rect& frame, bool rotated, Point place);

// A list of frames, read on any thread and registered on the main thread. The file is a property list: "metadata" names
// the picture as "textureFileName"; "frames" has for each name "rect" (x y width height, from the top left), and where they
// apply "rotated", "offset" (x y) and "size" (width height, untrimmed).
struct FrameList {
    struct Entry {
        std::string name;
        Rect rect;
        bool rotated = false;
        Point offset;
        Size original;
    };
    std::string file, texture;    // its own name, and the picture's
    std::vector<Entry> entries;
    static std::shared_ptr<FrameList> read(const std::string& file);
};

class SpriteFrameCache {
public:
    bool addFile(const std::string& file);    // with the texture that the list names
    bool addFile(const std::string& file, Texture*);
    void add(const FrameList&, Texture* = nullptr);     // null: the one that it names
    void add(const std::string& name, SpriteFrame*);    // a present name stays
    SpriteFrame* find(const std::string& name) const;
    std::string nameOf(const Texture*, const Rect&) const;    // empty when no frame shows this
    bool has(const std::string& file) const;                  // whether this list has been added
    void removeFile(const std::string& file);
    void remove(const std::string& name);
    void removeUnused();
};
SpriteFrameCache& frames();

}    // namespace stage
