/*
 * Draws nodes into an image and shows it through a child sprite. begin() sets up an easel,
 * render() lets a node visit its painter, and end() uploads the finished image into the texture
 * that the sprite already has. Outside of begin() and end(), render() does nothing.
 */
#include "stage/Painter.h"
#include "stage/Sprite.h"

namespace stage {

RenderTexture::RenderTexture() = default;
RenderTexture::~RenderTexture() = default;

RenderTexture* RenderTexture::create(int width, int height) { return stage::create<RenderTexture>(width, height); }

bool RenderTexture::init(int width, int height) {
    if (width < 1 || height < 1) return false;
    image_ = std::make_shared<Image>(width, height);
    sprite_ = Sprite::createWithTexture(Texture::create(*image_));
    addChild(sprite_.get());
    return Node::init();
}

void RenderTexture::begin() { easel_ = std::make_unique<Easel>(image_->width, image_->height, upright(float(image_->height))); }

void RenderTexture::render(Node* node) {
    if (easel_ && node) node->visit(easel_->painter());
}

void RenderTexture::end() {
    if (!easel_) return;
    image_ = easel_->finish();
    easel_ = nullptr;
    sprite_->getTexture()->upload(*image_, 0, 0);
}

int RenderTexture::alphaAt(int x, int y) const {
    if (x < 0 || y < 0 || x >= image_->width || y >= image_->height) return 0;
    // The rows count against y: at a height of 100, y = 0 reads row 99.
    return image_->at(x, image_->height - 1 - y)[3];
}

}    // namespace stage
