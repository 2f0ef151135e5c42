// A picture: from a file, a frame, or a rectangle of a texture. Without texture the rectangle is filled with the colour.
#pragma once

#include "stage/Node.h"
#include "stage/Texture.h"

namespace stage {

class Sprite : public Node {
public:
    static Sprite* create();
    static Sprite* create(const std::string& file);    // null when it is missing
    static Sprite* createWithFrame(const std::string& name);
    static Sprite* createWithFrame(SpriteFrame*);
    static Sprite* createWithTexture(Texture*);
    static Sprite* createWithTexture(Texture*, const Rect&, bool rotated = false);

    // Replacing the picture gives a new size and puts the anchor back to the centre; place, scale, z and children
    // stay. Without a usable picture the old one stays and the answer is false.
    bool initWithFile(const std::string& file);
    bool initWithFrame(const std::string& name);
    bool initWithFrame(SpriteFrame*);
    bool initWithTexture(Texture*, const Rect&, bool rotated = false);

    // These keep the anchor.
    void setTexture(Texture*);
    void setTextureRect(const Rect&, bool rotated = false);
    void setDisplayFrame(SpriteFrame*);
    SpriteFrame* displayFrame() const;    // what it shows, as a frame; null without texture
    Texture* getTexture() const { return texture_.get(); }
    Rect getTextureRect() const { return rect_; }

    void setFlipX(bool on) { flipX_ = on; }
    void setFlipY(bool on) { flipY_ = on; }
    bool isFlipX() const { return flipX_; }
    void setGrey(bool on) { grey_ = on; }    // shades only; colour and opacity of the node have no effect
    bool isGrey() const { return grey_; }
    void setBlend(Blend b) { blend_ = b; }

    Rect pictureRect() const;            // in the node: smaller than it when the frame has been trimmed
    Point texelAt(Point place) const;    // see texelOf; flips count

    Sprite();
    bool hasOpacity() const override { return true; }
    void draw(Canvas&) override;

private:
    Ref<Texture> texture_;
    Rect rect_;
    Size whole_;    // untrimmed
    Point trimOffset_;
    bool rotated_ = false, flipX_ = false, flipY_ = false, grey_ = false;
    Blend blend_ = Blend::Normal;
};

// Keeps its corners when it is stretched. Also the empty ground of an edit box. A new picture keeps the size, when there is one.
class NineSlice : public Node {
public:
    static NineSlice* create();
    static NineSlice* create(const std::string& file);
    static NineSlice* createWithFrame(const std::string& name);
    static NineSlice* createWithTexture(Texture*, const Rect&, bool rotated = false);
    void setInset(const Rect& middle);    // in the picture's pixels; thirds until it is set
    bool setFile(const std::string& file);
    bool setFrame(const std::string& name);
    bool setFrame(SpriteFrame*);
    NineSlice();
    bool hasOpacity() const override { return true; }
    void draw(Canvas&) override;

private:
    Ref<SpriteFrame> frame_;
    Rect inset_;
};

// Shows a share of a sprite, as a bar or as a sector. The sprite may have left the tree.
class ProgressTimer : public Node {
public:
    enum Kind { Radial, Bar };
    static ProgressTimer* create(Sprite*);
    void setType(Kind k) { kind_ = k; }
    void setMidpoint(Point p) { midpoint_ = p; }           // where it grows from, 0..1
    void setBarChangeRate(Point p) { changeRate_ = p; }    // which sides move
    void setReverseDirection(bool on) { reverse_ = on; }
    void setPercentage(float);    // held to 0..100
    float getPercentage() const { return percentage_; }
    void setSprite(Sprite*);
    ProgressTimer();
    using Node::init;
    bool init(Sprite*);
    bool hasOpacity() const override { return true; }
    void draw(Canvas&) override;

private:
    Ref<Sprite> sprite_;
    Kind kind_ = Radial;
    Point midpoint_{0.5f, 0.5f}, changeRate_{1, 1};
    float percentage_ = 0;
    bool reverse_ = false;
};

// Draws nodes into a picture, also in a headless game.
class RenderTexture : public Node {
public:
    static RenderTexture* create(int width, int height);
    void begin();          // clears it
    void render(Node*);    // with the node's own place
    void end();
    std::shared_ptr<const Image> image() const { return image_; }
    int alphaAt(int x, int y) const;    // from the lower left corner
    using Node::init;
    bool init(int width, int height);
    RenderTexture();
    ~RenderTexture() override;

private:
    std::shared_ptr<Image> image_;
    std::unique_ptr<class Easel> easel_;    // between begin and end
    Ref<Sprite> sprite_;
};

}    // namespace stage
