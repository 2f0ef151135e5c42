/*
 * Simulates particles and draws them as textured triangles. Settings come from the caller or from
 * a property list; init() stores them and chooses the texture. Once scheduled, advance() gives
 * birth through emit(), moves what lives and removes what has run out, while draw() only reads the
 * result and hands it to the canvas in one call. A particle keeps its offset from the emitter
 * apart from the emitter's place in the world at its birth, so a moving emitter leaves its
 * particles behind.
 */
#include "stage/Particles.h"

#include "stage/Canvas.h"

#include "base/Files.h"
#include "base/Machine.h"
#include "base/PropertyList.h"

#include <algorithm>
#include <cmath>

namespace stage {

namespace {

// Dividing by 2^30 and taking off 1 maps 0 to -1, 2^30 to 0 and 2^31 - 1 to 1.
float random11() { return float(machine->random()) / float(0x40000000) - 1; }
float pick(const Spread& s) { return s.value + s.variance * random11(); }
ColorSpread pick(const ColorSpread& c, const ColorSpread& v) {
    // Each channel draws its own random number, so the hue varies as well as the brightness.
    const auto one = [](float value, float variance) { return std::clamp(value + variance * random11(), 0.f, 1.f); };
    return {one(c.r, v.r), one(c.g, v.g), one(c.b, v.b), one(c.a, v.a)};
}

// What particles look like that have no picture.
Texture* softDot() {
    constexpr int size = 32;
    constexpr const char* name = "soft dot";
    // The dot is computed once and found by its name from then on.
    if (Texture* present = textures().find(name)) return present;
    Image image(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // The half measures from the middle of a pixel, which makes the dot symmetric: x runs
            // from -15.5 to 15.5. The corners are farther than 1 and stay transparent.
            const float far = length({float(x) - size / 2 + 0.5f, float(y) - size / 2 + 0.5f}) / (size / 2),
                        near = std::max(0.f, 1 - far);
            uint8_t* p = image.at(x, y);
            p[0] = p[1] = p[2] = 255;
            // A smooth step from edge to centre: near = 0.5 gives 127, and the slope is flat at
            // both ends.
            p[3] = uint8_t(255 * near * near * (3 - 2 * near));
        }
    return textures().add(name, image);
}

}    // namespace

struct ParticleSystem::Particle {
    Point at, start;    // from the emitter; where that was at birth
    float left;         // seconds
    float size, sizeChange, spin, spinChange;
    ColorSpread color, colorChange;    // changes are for a second
    Point way;                         // gravity mode
    float radial, tangential;
    float angle, turn, radius, radiusChange;    // radius mode
};

// Constructor and destructor are defined here because the list of particles needs the complete
// Particle.
ParticleSystem::ParticleSystem() = default;
ParticleSystem::~ParticleSystem() = default;

ParticleSystem* ParticleSystem::create(const ParticleSettings& s) { return stage::create<ParticleSystem>(s); }

ParticleSystem* ParticleSystem::create(const std::string& file) {
    ParticleSettings s;
    return readSettings(file, s) ? create(s) : nullptr;
}

ParticleSystem* ParticleSystem::createGalaxy(int total) {
    ParticleSettings s;
    s.total = total;
    s.life = {3.5f, 1};
    // 180 to either side is every direction. The negative radial pull and the sideways push below
    // bend the paths into a spiral.
    s.angle = {0, 180};
    s.speed = {70, 15};
    s.radialAcceleration = {-70, 0};
    s.tangentialAcceleration = {80, 0};
    s.startSize = {30, 10};
    s.startColor = {0.1f, 0.2f, 0.6f, 1};
    // Black adds nothing in additive blending, so particles fade out though their opacity stays at
    // 1.
    s.endColor = {0, 0, 0, 1};
    s.blend = Blend::Additive;
    return create(s);
}

bool ParticleSystem::init(const ParticleSettings& s) {
    settings = s;
    setTexture(s.texture.empty() ? softDot() : textures().add(s.texture));
    return Node::init();
}

// Overwrites only what the file names; the other settings keep the values the caller passed in. If
// the file can't be read, s stays untouched.
bool ParticleSystem::readSettings(const std::string& file, ParticleSettings& s) {
    const PropertyList list = PropertyList::read(file);
    if (!list) return false;
    const auto number = [&](const std::string& key, float& value) {
        if (list[key]) value = list[key].real();
    };
    const auto spread = [&](const std::string& key, Spread& value) {
        number(key, value.value), number(key + "_var", value.variance);
    };
    // The ending comes after the channel: "color_s" with "_var" reads "color_s_r_var" and so on.
    const auto color = [&](const std::string& key, ColorSpread& value, const std::string& end = "") {
        number(key + "_r" + end, value.r), number(key + "_g" + end, value.g), number(key + "_b" + end, value.b),
            number(key + "_a" + end, value.a);
    };
    if (list["particle_mode"].text() == "radius") s.mode = ParticleSettings::Radius;
    if (list["count"]) s.total = list["count"].integer();
    number("life", s.duration), number("rate", s.emissionRate);
    spread("particle_life", s.life), spread("angle", s.angle);
    spread("start_size", s.startSize), spread("end_size", s.endSize), spread("start_spin", s.startSpin),
        spread("end_spin", s.endSpin);
    color("color_s", s.startColor), color("color_s", s.startColorVariance, "_var"), color("color_e", s.endColor),
        color("color_e", s.endColorVariance, "_var");
    number("source_x_var", s.sourceVariance.x), number("source_y_var", s.sourceVariance.y);
    spread("start_radius", s.startRadius), spread("end_radius", s.endRadius), spread("rotate_per", s.rotatePerSecond);
    spread("speed", s.speed), spread("radial", s.radialAcceleration), spread("tangential", s.tangentialAcceleration);
    number("gravity_x", s.gravity.x), number("gravity_y", s.gravity.y);
    if (list["blend"].text() == "additive") s.blend = Blend::Additive;
    if (const std::string& texture = list["texture"].text(); !texture.empty()) s.texture = files::beside(file, texture);
    return true;
}

// Selects the whole texture, so a part has to be set with setTextureRect() afterwards. Null keeps
// the old rectangle, but draw() then shows nothing.
void ParticleSystem::setTexture(Texture* texture) {
    texture_ = texture;
    if (texture) rect_ = {{}, texture->getSize()};
}

void ParticleSystem::setTextureRect(const Rect& rect) { rect_ = rect; }
int ParticleSystem::getParticleCount() const { return int(particles_.size()); }

void ParticleSystem::resetSystem() {
    particles_.clear();
    elapsed_ = emitted_ = 0;
    active_ = true;
    schedule(&ParticleSystem::advance);
}

// Ends births only. Living particles run out in advance(), which then removes the node if removes_
// is set.
void ParticleSystem::stopSystem() { active_ = false; }

void ParticleSystem::onEnter() {
    Node::onEnter();
    schedule(&ParticleSystem::advance);    // also after a clean-up
}

void ParticleSystem::emit() {
    const ParticleSettings& s = settings;
    Particle p{};
    // The variance can bring a life to zero or below; the minimum keeps the divisions by p.left
    // valid.
    p.left = std::max(pick(s.life), 0.01f);
    p.at = {s.source.x + s.sourceVariance.x * random11(), s.source.y + s.sourceVariance.y * random11()};
    // Where the node's origin is in the world right now; draw() takes it back into the node's
    // space.
    p.start = convertToWorldSpace({0, 0});
    p.color = pick(s.startColor, s.startColorVariance);
    const ColorSpread end = pick(s.endColor, s.endColorVariance);
    // Changes are spread over the whole life: red from 0.2 to 0.8 in 3 seconds is 0.2 a second.
    p.colorChange = {(end.r - p.color.r) / p.left, (end.g - p.color.g) / p.left, (end.b - p.color.b) / p.left,
                     (end.a - p.color.a) / p.left};
    p.size = std::max(pick(s.startSize), 0.f);
    // An end size of exactly -1 means that the size stays as it began; the end radius below
    // follows the same rule.
    p.sizeChange = s.endSize.value == -1 ? 0 : (std::max(pick(s.endSize), 0.f) - p.size) / p.left;
    p.spin = pick(s.startSpin);
    p.spinChange = (pick(s.endSpin) - p.spin) / p.left;
    // In gravity mode the direction of departure, in radius mode the place on the circle.
    p.angle = pick(s.angle) * perDegree;
    p.way = Point{std::cos(p.angle), std::sin(p.angle)} * pick(s.speed);
    p.radial = pick(s.radialAcceleration);
    p.tangential = pick(s.tangentialAcceleration);
    p.radius = pick(s.startRadius);
    p.radiusChange = s.endRadius.value == -1 ? 0 : (pick(s.endRadius) - p.radius) / p.left;
    p.turn = pick(s.rotatePerSecond) * perDegree;
    particles_.push_back(p);
}

void ParticleSystem::advance(float dt) {
    const ParticleSettings& s = settings;
    if (active_) {
        // Without a rate of its own, the system replaces particles about as fast as they die: 100
        // with a life of 4 seconds make 25 a second.
        const float rate = s.emissionRate > 0 ? s.emissionRate : float(s.total) / std::max(s.life.value, 0.01f);
        // Fractions carry over: 2.5 due gives two births and leaves 0.5. The limit is the number
        // of free places, so a full system saves up no births for later. More than 10000 are never
        // aimed at.
        emitted_ = std::min(emitted_ + dt * rate, float(std::clamp(s.total, 0, 10000) - getParticleCount()));
        for (; emitted_ >= 1; --emitted_) emit();
        elapsed_ += dt;
        // A negative duration goes on without end.
        if (s.duration >= 0 && elapsed_ > s.duration) stopSystem();
    }
    // Includes those born just now, which move by the whole dt at once.
    for (Particle& p : particles_) {
        p.left -= dt;
        if (s.mode == ParticleSettings::Gravity) {
            const float far = length(p.at);
            // At the very centre there is no direction; zero avoids the division and leaves
            // gravity alone to act.
            const Point out = far > 0 ? p.at * (1 / far) : Point{};
            // The tangential part is the outward direction turned by a quarter, from (1, 0) to (0,
            // 1). The new speed is already used for the place below.
            p.way = p.way + (out * p.radial + Point{-out.y, out.x} * p.tangential + s.gravity) * dt;
            p.at = p.at + p.way * dt;
        } else {
            p.angle += p.turn * dt;
            p.radius += p.radiusChange * dt;
            // Computed afresh from angle and radius, so speed and gravity play no part in this
            // mode.
            p.at = s.source + Point{std::cos(p.angle), std::sin(p.angle)} * p.radius;
        }
        p.size += p.sizeChange * dt;
        p.spin += p.spinChange * dt;
        p.color = {p.color.r + p.colorChange.r * dt, p.color.g + p.colorChange.g * dt, p.color.b + p.colorChange.b * dt,
                   p.color.a + p.colorChange.a * dt};
    }
    // Written as a negation so that a life that is not a number ends too.
    std::erase_if(particles_, [](const Particle& p) { return !(p.left > 0); });
    // Stays last, so that no member is used after the node has left its parent.
    if (!active_ && particles_.empty() && removes_) removeFromParent();
}

void ParticleSystem::draw(Canvas& canvas) {
    if (!texture_ || canvas.pixelsPerPoint() <= 0) return;
    const float opacity = float(displayedOpacity());
    const Transform toNode = nodeToWorldTransform().inverse();
    const auto byte = [](float share) { return uint8_t(255 * std::clamp(share, 0.f, 1.f)); };
    std::vector<Vertex> corners;
    corners.reserve(particles_.size() * 6);
    for (const Particle& p : particles_) {
        // Born with the emitter at x = 100 that is now at 150, a particle with offset 10 is drawn
        // at -40 in an unscaled node, still 110 in the world.
        const Point middle = p.at + toNode.apply(p.start);
        const float turned = -p.spin * perDegree, half = std::max(p.size, 0.f) / 2;
        // Half the width along the particle's own x axis, and the same turned by a quarter; the
        // four corners are sums of the two.
        const Point right = Point{std::cos(turned), std::sin(turned)} * half, up{-right.y, right.x};
        const Tint tint{{byte(p.color.r), byte(p.color.g), byte(p.color.b)}, int(opacity * std::clamp(p.color.a, 0.f, 1.f))};
        const Vertex a{middle - right - up, {rect_.origin.x, rect_.top()}, tint},
            b{middle + right - up, {rect_.right(), rect_.top()}, tint};
        const Vertex c{middle + right + up, {rect_.right(), rect_.origin.y}, tint}, d{middle - right + up, rect_.origin, tint};
        // Both triangles start at the upper left and share the diagonal to the lower right, the
        // order that Painter::quad() uses for SDL's fast copying.
        corners.insert(corners.end(), {d, a, b, d, b, c});
    }
    canvas.triangles(texture_.get(), corners, settings.blend);
}

}    // namespace stage
