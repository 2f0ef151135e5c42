/*
 * Plays particle effects in a scene and takes them away when their time or their number of plays
 * is up. Loading starts in Effect, which settles how long the object lives. Then takeSystem lends
 * a system from a pool kept by definition file, and the block may change its frames and settings.
 * A later particle can take the system over, so update and showFrame first ask whether it is still
 * a child of this one.
 */
#include "Classes/NS_Library/Action.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/NS_Library/Pictures.h"
#include "stage/Particles.h"

namespace NS {

static const KindOf<Particle> particle{"Particle", SubBlocks::Refused};

// ---- The pool

namespace {

struct Pooled {
    Ref<stage::ParticleSystem> system;
    stage::ParticleSettings settings;    // as the file says
};

constexpr int mostAtOnce = 5;

// Without a parent nobody shows it. With one, it must have stopped and its last particle must be
// gone, or an effect would be cut off as it fades.
bool isFree(const stage::ParticleSystem& s) { return !s.getParent() || (!s.isActive() && s.getParticleCount() == 0); }

stage::ParticleSystem* reuse(const Pooled& pooled) {
    // It may still hang on its former particle, which notices on its next update. The init then
    // puts the file's settings back over what the last block changed.
    pooled.system->removeFromParent(false);
    pooled.system->init(pooled.settings);
    pooled.system->resetSystem();
    return pooled.system.get();
}

stage::ParticleSystem* takeSystem(const std::string& file, bool batch) {
    static auto& pool = *new std::map<std::string, std::vector<Pooled>>;
    std::vector<Pooled>& known = pool[file];
    // A batch particle takes only a system without a parent, and gets a new one rather than take
    // over another's. So batches can bring the list above five.
    const auto unused =
        std::ranges::find_if(known, [=](const Pooled& p) { return batch ? !p.system->getParent() : isFree(*p.system); });
    if (unused != known.end()) return reuse(*unused);
    if (!batch && known.size() >= mostAtOnce) {
        // A B C D E becomes B C D E A, and A is taken from whoever plays it. The next one to go is
        // then B.
        std::rotate(known.begin(), known.begin() + 1, known.end());    // the oldest becomes the latest
        return reuse(known.back());
    }
    stage::ParticleSettings settings;
    if (!stage::ParticleSystem::readSettings(file, settings)) {
        DebugSpewer::error(format("Cannot Find The Particle : [%s]", file), "ParticleSystem");
        return nullptr;
    }
    known.push_back({stage::ParticleSystem::create(settings), settings});
    return known.back().system.get();
}

// ---- What a block can change of the definition file

void readSpread(const ObjectCD& cd, const std::string& key, stage::Spread& spread) {
    cd.getValue(key, spread.value), cd.getValue(key + "_var", spread.variance);
}

// Only a whole colour counts.
void readColor(const ObjectCD& cd, const std::string& key, const std::string& end, stage::ColorSpread& color) {
    // Read apart, so that a missing part leaves the old colour whole. The key "color_s" with the
    // end "_var" asks for "color_s_r_var" and so on.
    stage::ColorSpread c;
    if (cd.getValue(key + "_r" + end, c.r) && cd.getValue(key + "_g" + end, c.g) && cd.getValue(key + "_b" + end, c.b) &&
        cd.getValue(key + "_a" + end, c.a))
        color = c;
}

void readSettings(const ObjectCD& cd, stage::ParticleSettings& s) {
    using Settings = stage::ParticleSettings;
    std::string mode;
    // Comes first, as the mode decides below which keys are read. Without one, or with an unknown
    // one, that of the definition file stays.
    if (cd.getValue("particle_mode", mode)) {
        if (mode == "radius") s.mode = Settings::Radius;
        else if (mode == "gravity") s.mode = Settings::Gravity;
        else cd.error(format(" No This Particle Mode : [%s] ", mode));
    }
    cd.getValue("count", s.total), cd.getValue("life", s.duration);
    readSpread(cd, "start_size", s.startSize), readSpread(cd, "end_size", s.endSize);
    readSpread(cd, "particle_life", s.life), readSpread(cd, "angle", s.angle);
    readSpread(cd, "start_spin", s.startSpin), readSpread(cd, "end_spin", s.endSpin);
    readColor(cd, "color_s", "", s.startColor), readColor(cd, "color_s", "_var", s.startColorVariance);
    readColor(cd, "color_e", "", s.endColor), readColor(cd, "color_e", "_var", s.endColorVariance);
    if (s.mode == Settings::Radius) {
        readSpread(cd, "start_radius", s.startRadius), readSpread(cd, "end_radius", s.endRadius),
            readSpread(cd, "rotate_per", s.rotatePerSecond);
    } else {
        readSpread(cd, "speed", s.speed);
        if (stage::Point pull; cd.getValue("gravity_x", pull.x) && cd.getValue("gravity_y", pull.y)) s.gravity = pull;
    }
}

}    // namespace

// ---- How long it lives

bool Effect::loadFromCD(const ObjectCD& cd) {
    Group::loadFromCD(cd);
    Needed needed(cd);
    const std::string mode = needed.text("effect_mode");
    if (!needed) return false;
    const auto lacks = [&](const char* key) { return cd.error(format(" [%s] Mode Must Include Value [%s] ", mode, key)), false; };
    if (mode == "time") {
        mode_ = Time;
        return cd.getValue("duration", duration_) || lacks("duration");
    }
    if (mode == "repeat") return cd.getValue("repeat", repeat_) || lacks("repeat");
    cd.error(format(" Error Value : [%s] ", mode));
    return false;
}

Particle::Particle() { schedule(&Particle::update); }

void Particle::update(float dt) {
    stage::ParticleSystem* own = system_ && system_->getParent() == this ? system_.get() : nullptr;
    if (mode_ == Time) {
        // The time runs on even when the system is lost. One that stops too early is started again
        // below.
        duration_ -= dt;
        if (duration_ <= 0) return removeFromParent();
    } else {
        // A play is over once the system is no longer active. With repeat_ at 3, the ends of the
        // plays leave 2, 1 and 0, and at 0 the object goes; so 0 in the file plays once, like 1.
        // Below 0 nothing is counted, and only the loss of the system ends it.
        if (own && own->isActive()) return;
        if (repeat_ > 0) --repeat_;
        if (repeat_ == 0 || !own) return removeFromParent();
    }
    if (own && !own->isActive()) own->resetSystem();
}

// ---- Loading

bool Particle::loadFromCD(const ObjectCD& cd) {
    if (!Effect::loadFromCD(cd)) return false;
    // Only a warning: the particle is built all the same.
    if (!cd.children.empty()) DebugSpewer::warning(" particle cannot include any sub class ", "object.generic");
    std::string path;
    if (!cd.getValue("path", path)) return cd.error(" Cannot Find The Value : [path] "), false;
    path = cd.getFullPath(path);
    int batch = 0;
    cd.getValue("batch", batch);
    batch_ = batch != 0;
    stage::ParticleSystem* system = takeSystem(path, batch_);
    if (!system) {
        DebugSpewer::error(format("Error FilePath : [%s]", path), "object.generic");
        cd.error(format(" Failed To Init Particle By Path [%s] ", path));
        return false;
    }
    addChild(system);
    system_ = system;
    if (!playFrames(cd)) return false;
    // Changes this system alone; the pool keeps its own copy of the file's settings for the next
    // particle.
    readSettings(cd, system->settings);
    return true;
}

bool Particle::playFrames(const ObjectCD& cd) {
    std::string list;
    if (!cd.getValue("plist_path", list)) return true;
    // Logged, but no failure: the particle plays without these frames.
    if (batch_) return cd.error(" Batch Mode Cannot Use Plist ... "), true;
    Needed needed(cd);
    FrameRun run{.list = cd.getFullPath(list), .name = needed.text("frame_name"), .count = needed.whole("frame_count")};
    run.first = needed.whole("frame_begin_num");
    run.delay = needed.number("duration");
    if (!needed) return false;
    // With 8 frames, the first may be 0 to 7.
    if (run.first < 0 || run.first >= run.count) return cd.error("Error action_begin_num"), false;
    stage::Animation* animation = readFrames(run);
    if (!animation) return DebugSpewer::error("Error load plist failed!", "object.generic"), false;
    runAction(stage::RepeatForever::create(ObjectAnimate::create(animation)));
    return true;
}

void Particle::showFrame(stage::SpriteFrame& frame) {
    if (batch_ || !system_ || system_->getParent() != this) return;
    system_->setTexture(frame.texture.get());
    system_->setTextureRect(frame.rect);
}

}    // namespace NS
