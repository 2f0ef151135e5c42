/*
 * Turns action blocks from scene files into running stage actions. An Action keeps its description
 * until ActionGroup::build asks it for a stage action, which createCoreAction makes through the
 * table of types; a group strings the results together in a sequence. Object::applyAction starts
 * the groups of an object and goes down into its child objects. Building uses up the actions
 * marked for one use, and a group left empty by that is removed by whoever started it.
 */
#include "Classes/NS_Library/Action.h"

#include "Classes/NS_Library/Event.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "stage/Sprite.h"

namespace NS {

static const KindOf<Action> action{"Action", SubBlocks::Refused};
static const KindOf<ActionGroup> actionGroup{"ActionGroup", SubBlocks::Needed};

// Returns a null that fits every pointer type, so a function can log and give up in one statement.
static std::nullptr_t failed(const std::string& message) { return DebugSpewer::error(message, "object.generic"), nullptr; }

// ---- Frame animations

stage::Animation* readFrames(const FrameRun& run) {
    // The frames are looked up by name below, so their list has to be loaded first.
    stage::frames().addFile(run.list);
    stage::Animation* animation = stage::Animation::create({}, run.delay);
    int64_t number = run.first;
    for (int i = 0; i < run.count; ++i, ++number) {
        // With 4 frames from number 2 on the order is 2, 3, 0, 1.
        if (number == run.count) number = 0;
        const std::string name = format("%s%d.png", run.name, number);
        stage::SpriteFrame* frame = stage::frames().find(name);
        if (!frame) return failed(format("Can't find the name[%s] which was previously added!", name));
        animation->add(frame);
    }
    return animation;
}

void ObjectAnimate::show(stage::Node& node, stage::SpriteFrame& frame) {
    // A node that is no Object is left as it is.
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
        // The target is searched only from an Object; any other node gets the deed itself, even if
        // a target is named. When the search finds nothing, nothing happens.
        const auto* object = dynamic_cast<Object*>(node);
        if (object && !target_.empty()) node = object->findObjectByName(target_, true);
        // The reference keeps the node alive while the deed runs, as the deed may remove it from
        // its parent.
        if (const Ref<stage::Node> held = node) deed_(*held);
    }

private:
    const Deed deed_;
    const std::string target_;
};

template<class F> Instant* onObject(F f, const std::string& target) {
    return Instant::create(
        [f](stage::Node& node) {
            // A runner or target that is no Object is passed over without a word.
            if (auto* object = dynamic_cast<Object*>(&node)) f(*object);
        },
        target);
}

// A picture flips itself, a button its pictures.
template<class F> void flip(stage::Node& node, F f) {
    if (auto* object = dynamic_cast<Object*>(&node)) return f(*object);
    if (auto* picture = dynamic_cast<stage::Sprite*>(&node)) return f(*picture);
    // Goes down each branch only as far as the first Object or Sprite, whose own children aren't
    // visited.
    for (const auto& child : node.getChildren()) flip(*child, f);
}

// ---- From a block to its action

using Built = stage::FiniteTimeAction*;

// The block, and the number of the object that an event comes from.
struct Recipe {
    // Remembers whether a key was missing or wrong. The builders read on regardless, and
    // createCoreAction looks at it once at the end.
    Needed needed;
    const ObjectCD& cd;
    uint32_t sender;

    float number(std::string_view key) { return needed.number(key); }
    float seconds() { return number("duration"); }
    bool enabled() { return needed.whole("enable") != 0; }
    stage::Point way() { return {number("dst_x"), number("dst_y")}; }
    // Optional, unlike the keys read through `needed`. Empty means the one who runs the action.
    std::string target() const {
        std::string name;
        cd.getValue("target", name);
        return name;
    }
};

Built move(Recipe& r) { return stage::MoveBy::create(r.seconds(), r.way()); }
Built moveTo(Recipe& r) { return stage::MoveTo::create(r.seconds(), r.way()); }
Built idle(Recipe& r) { return stage::DelayTime::create(r.seconds()); }
Built rotate(Recipe& r) { return stage::RotateBy::create(r.seconds(), r.number("angle")); }
// In spite of their names, angle_x and angle_y are the scale factors of the two axes.
Built scale(Recipe& r) { return stage::ScaleBy::create(r.seconds(), r.number("angle_x"), r.number("angle_y")); }
Built jump(Recipe& r) { return stage::JumpBy::create(r.seconds(), r.way(), r.number("height"), r.needed.whole("times")); }
Built fadeIn(Recipe& r) { return stage::FadeIn::create(r.seconds()); }
Built fadeOut(Recipe& r) { return stage::FadeOut::create(r.seconds()); }

Built flipX(Recipe& r) {
    // The recipe is gone by the time the action runs, so the deed takes a copy of the value and
    // never a reference to the recipe.
    return Instant::create([on = r.enabled()](stage::Node& node) { flip(node, [=](auto& o) { o.setFlipX(on); }); });
}
Built flipY(Recipe& r) {
    return Instant::create([on = r.enabled()](stage::Node& node) { flip(node, [=](auto& o) { o.setFlipY(on); }); });
}
Built visible(Recipe& r) {
    return Instant::create([on = r.enabled()](stage::Node& node) { node.setVisible(on); }, r.target());
}
Built remove(Recipe& r) {
    return onObject([](Object& o) { o.removeFromParent(); }, r.target());
}
Built stop(Recipe& r) {
    return onObject([](Object& o) { o.stopAction(); }, r.target());
}

Built event(Recipe& r) {
    const auto& items = r.cd.items;
    // The parameters are all items of the block, so the receiver finds event_id and event_target
    // among them too.
    const stEvent event{uint32_t(r.needed.whole("event_id")), r.needed.text("event_target"), {items.begin(), items.end()}};
    return Instant::create([event, sender = r.sender](stage::Node&) { EventManager::instance().sendEvent(sender, event); });
}

Built frames(Recipe& r) {
    FrameRun run;
    run.list = r.cd.getFullPath(r.needed.text("path"));
    run.name = r.needed.text("frame_name");
    run.count = r.needed.whole("frame_count");
    run.first = r.needed.whole("frame_begin_num");
    run.delay = r.seconds();
    // Checked here already, before readFrames would load a list and search for frames with
    // incomplete values.
    if (!r.needed) return nullptr;
    if (run.first < 0) return r.cd.error("Error action_begin_num"), nullptr;
    stage::Animation* animation = readFrames(run);
    return animation ? ObjectAnimate::create(animation) : nullptr;
}

// A new kind of action needs a builder with this signature and a row in the table. The name must
// match action_type exactly.
struct Type {
    std::string_view name;
    Built (*build)(Recipe&);
};
constexpr Type types[] = {{"move", move},       {"moveto", moveTo}, {"idle", idle}, {"flip_x", flipX},   {"flip_y", flipY},
                          {"rotate", rotate},   {"scale", scale},   {"jump", jump}, {"fade_in", fadeIn}, {"fade_out", fadeOut},
                          {"visible", visible}, {"remove", remove}, {"stop", stop}, {"event", event},    {"anim", frames}};

}    // namespace

bool Action::loadFromCD(const ObjectCD& cd) {
    // The description is copied because the action is built later, perhaps several times. Wrong
    // keys therefore show up only in createCoreAction, not while loading.
    cd_ = cd;
    cd_.children.clear();
    int once = 1;
    cd.getValue("action_aud", once);
    autoDelete_ = once != 0;
    return true;
}

stage::FiniteTimeAction* Action::createCoreAction() const {
    // getNumber is that of this Action, so it is the Action's number that an event carries as its
    // sender.
    Recipe recipe{Needed(cd_), cd_, getNumber()};
    const std::string name = recipe.needed.text("action_type");
    if (!recipe.needed) return nullptr;
    const auto type = std::ranges::find(types, name, &Type::name);
    if (type == std::end(types)) return cd_.error(format(" Error action_type : [%s] ", name)), nullptr;
    Built built = type->build(recipe);
    // An action built from incomplete values is dropped here.
    return recipe.needed ? built : nullptr;
}

// ---- Groups

bool ActionGroup::loadFromCD(const ObjectCD& cd) {
    cd.getValue("repeat", repeat_);
    // Allowed are 1 and more, or -1; 0 and everything below -1 make loading fail.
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
        // One bad child or one failed action gives up the whole group. None of its own children
        // has been removed by then, though groups inside it that were already built may have used
        // up theirs.
        if (!group && !single) return failed("ActionGroup's child must be action type!");
        parts.push_back(group ? group->build() : single->createCoreAction());
        if (!parts.back()) return failed("Error Action");
        if (single && single->isAutoDelete()) once.push_back(child);
    }
    // Removed only after the loop, since removing a child while going through the children would
    // upset the iteration.
    for (const auto& used : once) removeChild(used.get());
    stage::Sequence* sequence = stage::Sequence::create(parts);
    // A single run needs no wrapper. -1 becomes 4294967295 repeats.
    if (repeat_ == 1) return sequence;
    return stage::Repeat::create(sequence, uint32_t(repeat_));    // -1: practically without end
}

void Object::applyAction() {
    // Each call numbers the groups of this object afresh, and child objects count for themselves.
    nextActionTag_ = firstActionTag;
    // A copy, because used-up groups leave the list during the loop.
    const auto children = getChildren();
    for (const auto& child : children) {
        if (auto* group = dynamic_cast<ActionGroup*>(child.get())) {
            if (stage::FiniteTimeAction* built = group->build())
                onRunAction(stage::Speed::create(built, 1)->setTag(nextActionTag_++));
            if (group->getChildrenCount() == 0) group->removeFromParent();
        } else if (dynamic_cast<Action*>(child.get())) {
            // Ends the whole loop, so children after a bare Action aren't started.
            return void(failed("The child can't be Action type!"));
        } else if (auto* object = dynamic_cast<Object*>(child.get())) {
            // Does nothing for a Trigger, which overrides applyAction with an empty body and waits
            // to be called.
            object->applyAction();
        }
    }
}

}    // namespace NS
