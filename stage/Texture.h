// Pictures in memory, and named pieces of them.
#pragma once

#include "base/Counted.h"
#include "stage/Geometry.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace stage {

// Pixels that code works on: RGBA, rows from the top.
struct Image {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
    static std::shared_ptr<Image> load(const std::string& file);        // on any thread; null without a usable file
};

class Texture : public Counted {
public:
    static Texture* create(const Image&);
    Size getSize() const;                       // in pixels, which are points
    void upload(const Image&, int x, int y);    // replaces a rectangle
    Texture* grey();                            // the same picture without colours, made once
    int64_t bytes() const;
    ~Texture() override;
    struct Data;
    Data& data() { return *data_; }             // for the canvas

private:
    Texture();
    std::unique_ptr<Data> data_;
};

// Textures by file. A missing file gives null.
class TextureCache {
public:
    Texture* add(const std::string& file);                              // loads it unless it is there
    Texture* add(const std::string& key, const Image&);
    Texture* find(const std::string& key) const;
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
    Rect rect;                  // in pixels from the top left, as it stands upright
    bool rotated;               // clockwise, in the texture
    Point offset;               // of the trimmed picture's middle from the whole one's
    Size original;              // untrimmed
};

// A list of frames, read on any thread and registered on the main thread.
struct FrameList {
    struct Entry {
        std::string name;
        Rect rect;
        bool rotated = false;
        Point offset;
        Size original;
    };
    std::string texture;        // its file
    std::vector<Entry> entries;
    static std::shared_ptr<FrameList> read(const std::string& file);
};

class SpriteFrameCache {
public:
    bool addFile(const std::string& file);                     // with the texture that the list names
    bool addFile(const std::string& file, Texture*);
    void add(const FrameList&, Texture* = nullptr);
    void add(const std::string& name, SpriteFrame*);           // a present name stays
    SpriteFrame* find(const std::string& name) const;
    bool has(const std::string& file) const;                   // whether this list has been added
    void removeFile(const std::string& file);
    void remove(const std::string& name);
    void removeUnused();
};
SpriteFrameCache& frames();

}        // namespace stage
