// Particle systems, from definition files or made in code.
//
// A definition file is a property list. What is missing keeps the value of ParticleSettings:
//     particle_mode ("radius", "gravity"), count, life (of the emission), rate, texture (beside the file), blend ("additive")
//     particle_life, angle, start_size, end_size, start_spin, end_spin, each also with _var
//     color_s_r, _g, _b, _a (at the start), color_e_r, ... (at the end), each also with _var; source_x_var, source_y_var
//     radius mode: start_radius, end_radius, rotate_per; gravity mode: speed, radial, tangential, each also with _var;
//     gravity_x, gravity_y
#pragma once

#include "stage/Node.h"
#include "stage/Texture.h"

#include <memory>

namespace stage {

struct Spread {
    float value = 0, variance = 0;
};
struct ColorSpread {
    float r = 1, g = 1, b = 1, a = 1;    // 0..1
};

struct ParticleSettings {
    enum Mode : uint8_t { Gravity, Radius };
    Mode mode = Gravity;
    int total = 100;           // alive at once
    float duration = -1;       // of the emission; -1: without end
    float emissionRate = 0;    // a second; 0: as many as keep `total` alive
    Spread life{1, 0}, angle, startSize{10, 0}, endSize{-1, 0}, startSpin, endSpin;    // an end size of -1: as at the start
    ColorSpread startColor, startColorVariance{0, 0, 0, 0}, endColor, endColorVariance{0, 0, 0, 0};
    Point source, sourceVariance;
    Blend blend = Blend::Normal;
    // gravity
    Point gravity;
    Spread speed, radialAcceleration, tangentialAcceleration;
    // radius
    Spread startRadius, endRadius{-1, 0}, rotatePerSecond;    // an end radius of -1: as at the start
    std::string texture;                                      // none: soft dots
};

// What has left the emitter doesn't follow it any more.
class ParticleSystem : public Node {
public:
    static ParticleSystem* create(const std::string& file);    // null when it is missing
    static ParticleSystem* create(const ParticleSettings&);
    static ParticleSystem* createGalaxy(int total = 200);
    static bool readSettings(const std::string& file, ParticleSettings&);

    ParticleSettings settings;    // changes act on what is emitted from now on
    void setTexture(Texture*);
    void setTextureRect(const Rect&);
    void setAutoRemoveOnFinish(bool on) { removes_ = on; }
    bool isActive() const { return active_; }
    int getParticleCount() const;
    void resetSystem();
    void stopSystem();

    ParticleSystem();
    ~ParticleSystem() override;
    using Node::init;
    bool init(const ParticleSettings&);
    bool hasOpacity() const override { return true; }
    void onEnter() override;
    void draw(Canvas&) override;

private:
    void advance(float dt);
    void emit();
    struct Particle;
    std::vector<Particle> particles_;
    Ref<Texture> texture_;
    Rect rect_;
    float elapsed_ = 0, emitted_ = 0;
    bool active_ = true, removes_ = false;
};

}    // namespace stage
