#include "Classes/NS_Library/Action.h"

#include "Classes/NS_Library/Event.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "stage/Sprite.h"

namespace NS {

static const KindOf<Action> action{"Action", SubBlocks::Refused};
static const KindOf<ActionGroup> actionGroup{"ActionGroup", SubBlocks::Needed};

static std::nullptr_t failed(const std::string& message) { return DebugSpewer::error(message, "object.generic"), nullptr; }

// ---- Frame animations

stage::Animation* readFrames(const FrameRun& run) {
    stage::frames().addFile(run.list);
    stage::Animation* animation = stage::Animation::create({}, run.delay);
    int64_t number = run.first;
    for (int i = 0; i < run.count; ++i, ++number) {
        if (number == run.count) number = 0;
        const std::string name = format("%s%d.png", run.name, number);
        stage::SpriteFrame* frame = stage::frames().find(name);
        if (!frame) return failed(format("Can't find the name[%s] which was previously added!", name));
        animation->add(frame);
    }
    return animation;
}

void ObjectAnimate::show(stage::Node& node, stage::SpriteFrame& frame) {
    if (auto* object = dynamic_cast<Object*>(&node)) object->showFrame(frame);
}

// ---- Actions that take no time

namespace {

// Does something to whoever runs it, or to another object of the same tree. A widget's button runs it for the widget.
class Instant : public stage::InstantAction {
public:
    using Deed = std::function<void(stage::Node&)>;
    static Instant* create(Deed deed, const std::string& target = {}) { return stage::lend<Instant>(std::move(deed), target); }
    Instant(Deed deed, std::string target) : deed_(std::move(deed)), target_(std::move(target)) {}

    void execute(stage::Node* node) override {
        const auto* object = dynamic_cast<Object*>(node);
        if (object && !target_.empty()) node = object->findObjectByName(target_, true);
        if (const Ref<stage::Node> held = node) deed_(*held);
    }

private:
    const Deed deed_;
    const std::string target_;
};

template<class F> Instant* onObject(F f, const std::string& target) {
    return Instant::create([f](stage::Node& node) {
        if (auto* object = dynamic_cast<Object*>(&node)) f(*object);
    }, target);
}

// A picture flips itself, a button its pictures.
template<class F> void flip(stage::Node& node, F f) {
    if (auto* object = dynamic_cast<Object*>(&node)) return f(*object);
    if (auto* picture = dynamic_cast<stage::Sprite*>(&node)) return f(*picture);
    for (const auto& child : node.getChildren()) flip(*child, f);
}

// ---- From a block to its action

struct Type {
    std::string_view name;
    stage::FiniteTimeAction* (*build)(Needed&, const ObjectCD&, uint32_t sender);
};

stage::Point way(Needed& n) {
    const float x = n.number("dst_x"), y = n.number("dst_y");
    return {x, y};
}

std::string target(const ObjectCD& cd) {
    std::string name;
    cd.getValue("target", name);
    return name;
}

stage::FiniteTimeAction* frameAnimation(Needed& n, const ObjectCD& cd, uint32_t) {
    FrameRun run{.list = n.text("path"), .name = n.text("frame_name"), .count = n.whole("frame_count"), .first = n.whole("frame_begin_num")};
    run.delay = n.number("duration");
    if (!n) return nullptr;
    if (run.first < 0) return cd.error("Error action_begin_num"), nullptr;
    run.list = cd.getFullPath(run.list);
    stage::Animation* animation = readFrames(run);
    return animation ? ObjectAnimate::create(animation) : nullptr;
}

stage::FiniteTimeAction* event(Needed& n, const ObjectCD& cd, uint32_t sender) {
    const stEvent event{uint32_t(n.whole("event_id")), n.text("event_target"), {cd.items.begin(), cd.items.end()}};
    return Instant::create([=](stage::Node&) { EventManager::instance().sendEvent(sender, event); });
}

constexpr Type types[] = {
    {"move", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         const stage::Point by = way(n);
         return stage::MoveBy::create(n.number("duration"), by);
     }},
    {"moveto", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         const stage::Point to = way(n);
         return stage::MoveTo::create(n.number("duration"), to);
     }},
    {"idle", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* { return stage::DelayTime::create(n.number("duration")); }},
    {"flip_x", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         return Instant::create([on = n.whole("enable") != 0](stage::Node& node) { flip(node, [=](auto& o) { o.setFlipX(on); }); });
     }},
    {"flip_y", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         return Instant::create([on = n.whole("enable") != 0](stage::Node& node) { flip(node, [=](auto& o) { o.setFlipY(on); }); });
     }},
    {"rotate", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         const float duration = n.number("duration"), angle = n.number("angle");
         return stage::RotateBy::create(duration, angle);
     }},
    {"scale", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         const float duration = n.number("duration"), x = n.number("angle_x"), y = n.number("angle_y");
         return stage::ScaleBy::create(duration, x, y);
     }},
    {"jump", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* {
         const float duration = n.number("duration");
         const stage::Point by = way(n);
         const float height = n.number("height");
         return stage::JumpBy::create(duration, by, height, n.whole("times"));
     }},
    {"fade_in", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* { return stage::FadeIn::create(n.number("duration")); }},
    {"fade_out", [](Needed& n, const ObjectCD&, uint32_t) -> stage::FiniteTimeAction* { return stage::FadeOut::create(n.number("duration")); }},
    {"visible", [](Needed& n, const ObjectCD& cd, uint32_t) -> stage::FiniteTimeAction* {
         return Instant::create([on = n.whole("enable") != 0](stage::Node& node) { node.setVisible(on); }, target(cd));
     }},
    {"remove", [](Needed&, const ObjectCD& cd, uint32_t) -> stage::FiniteTimeAction* {
         return onObject([](Object& o) { o.removeFromParent(); }, target(cd));
     }},
    {"stop", [](Needed&, const ObjectCD& cd, uint32_t) -> stage::FiniteTimeAction* {
         return onObject([](Object& o) { o.stopAction(); }, target(cd));
     }},
    {"event", event},
    {"anim", frameAnimation},
};

}        // namespace

bool Action::loadFromCD(const ObjectCD& cd) {
    cd_ = cd;
    cd_.children.clear();
    int once = 1;
    cd.getValue("action_aud", once);
    autoDelete_ = once != 0;
    return true;
}

stage::FiniteTimeAction* Action::createCoreAction() const {
    Needed needed(cd_);
    const std::string name = needed.text("action_type");
    if (!needed) return nullptr;
    const auto type = std::ranges::find(types, name, &Type::name);
    if (type == std::end(types)) return cd_.error(format(" Error action_type : [%s] ", name)), nullptr;
    stage::FiniteTimeAction* built = type->build(needed, cd_, getNumber());
    return needed ? built : nullptr;
}

// ---- Groups

bool ActionGroup::loadFromCD(const ObjectCD& cd) {
    cd.getValue("repeat", repeat_);
    if (repeat_ >= 1 || repeat_ == -1) return true;
    cd.error(format("Error Repeat : [%d]", repeat_));
    return false;
}

stage::FiniteTimeAction* ActionGroup::build() {
    std::vector<stage::FiniteTimeAction*> parts;
    std::vector<Ref<Node>> once;
    for (const auto& child : getChildren()) {
        auto* group = dynamic_cast<ActionGroup*>(child.get());
        const auto* single = dynamic_cast<Action*>(child.get());
        if (!group && !single) return failed("ActionGroup's child must be action type!");
        parts.push_back(group ? group->build() : single->createCoreAction());
        if (!parts.back()) return failed("Error Action");
        if (single && single->isAutoDelete()) once.push_back(child);
    }
    for (const auto& used : once) removeChild(used.get());
    stage::Sequence* sequence = stage::Sequence::create(parts);
    if (repeat_ == 1) return sequence;
    return stage::Repeat::create(sequence, uint32_t(repeat_));        // -1: practically without end
}

void Object::applyAction() {
    nextActionTag_ = firstActionTag;
    const auto children = getChildren();
    for (const auto& child : children) {
        if (auto* group = dynamic_cast<ActionGroup*>(child.get())) {
            if (stage::FiniteTimeAction* built = group->build()) onRunAction(stage::Speed::create(built, 1)->setTag(nextActionTag_++));
            if (group->getChildrenCount() == 0) group->removeFromParent();
        } else if (dynamic_cast<Action*>(child.get())) {
            return void(failed("The child can't be Action type!"));
        } else if (auto* object = dynamic_cast<Object*>(child.get())) {
            object->applyAction();
        }
    }
}

}        // namespace NS
