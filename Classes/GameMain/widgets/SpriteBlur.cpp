/*
 * Blurs a texture in two passes over its pixels, one across and one down, and shows the result as
 * the sprite's own texture. The picture it was created with stays in sharp_, so each call of
 * setBlurSize starts from that and blurs don't add up.
 */
#include "Classes/GameMain/widgets/SpriteBlur.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

// Each pixel becomes the middle of those around it, in one direction.
stage::Image blurred(const stage::Image& from, float stepX, float stepY) {
    // They add up to 1, so an evenly opaque area keeps its alpha.
    constexpr std::array<float, 9> weights{0.05f, 0.09f, 0.12f, 0.15f, 0.18f, 0.15f, 0.12f, 0.09f, 0.05f};
    stage::Image to(from.width, from.height);
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x) {
            std::array<float, 4> sum{};
            for (int i = 0; i < int(weights.size()); ++i) {
                const int away = i - int(weights.size()) / 2;
                // With a step of 2 the samples lie 8 pixels to each side at most. Beyond the
                // border the edge pixel is repeated.
                const uint8_t* pixel = from.at(std::clamp(x + int(std::lround(float(away) * stepX)), 0, from.width - 1),
                                               std::clamp(y + int(std::lround(float(away) * stepY)), 0, from.height - 1));
                const float weight = weights[size_t(i)] * float(pixel[3]);    // what is transparent has no colour
                for (int c = 0; c < 3; ++c) sum[size_t(c)] += weight * float(pixel[c]);
                sum[3] += weight;
            }
            uint8_t* pixel = to.at(x, y);
            // Dividing by the summed alpha undoes the weighting. One opaque red pixel in the
            // middle of transparent ones gives 0.18 * 255 = 45.9 in sum[3]: red stays 255, alpha
            // becomes 46.
            for (int c = 0; c < 3; ++c) pixel[c] = uint8_t(sum[3] > 0 ? std::min(sum[size_t(c)] / sum[3], 255.f) : 0);
            pixel[3] = uint8_t(std::lround(std::min(sum[3], 255.f)));
        }
    return to;
}

}    // namespace

SpriteBlur* SpriteBlur::create(const std::string& file) { return create(stage::textures().add(file)); }

SpriteBlur* SpriteBlur::create(stage::Texture* texture) {
    if (!texture) return nullptr;
    auto* sprite = stage::create<SpriteBlur>();
    if (!sprite || !sprite->initWithTexture(texture, {{}, texture->getSize()})) return nullptr;
    sprite->sharp_ = texture;
    sprite->setBlurSize(1);
    return sprite;
}

void SpriteBlur::setBlurSize(float factor) {
    const auto pixels = sharp_->pixels();
    if (!pixels) return;
    setTexture(stage::Texture::create(blurred(blurred(*pixels, factor, 0), 0, factor)));
}
