/*
 * Gives scene nodes an identity and passes changes of look down to their children. The constructor
 * enters each object under a running number, setName ties it to the tree being built, and the
 * destructor undoes both. Groups also read their placement from a scene block.
 */
#include "Classes/NS_Library/Object.h"

#include "Classes/NS_Library/ObjectMaker.h"
#include "base/Lookup.h"
#include "stage/Action.h"
#include "stage/Sprite.h"

namespace NS {

static const KindOf<Group> group{"Group"};
static const KindOf<Root> root{"Root"};

static std::unordered_map<uint32_t, Object*>& living() {
    static auto& all = *new std::unordered_map<uint32_t, Object*>;
    return all;
}

static uint32_t nextNumber() {
    static uint32_t last = 0;
    return last++;
}

Object::Object() : number_(nextNumber()) { living()[number_] = this; }

Object::~Object() {
    stopTrigger();
    living().erase(number_);
    if (nameSpace_ >= 0) ObjectNameSpaceMgr::objectGone(nameSpace_, *this);
}

Object* ObjectMaker::findObjectByID(uint32_t number) { return valueIn(living(), number); }

// ---- Names

void Object::setName(const std::string& name) {
    // The name space finds its entry by this name, so a second name would leave the old entry
    // behind.
    if (!name_.empty()) return;
    name_ = name;
    // Kept for temporary names too: such an object isn't found by name but can itself look up
    // others of its tree.
    nameSpace_ = ObjectNameSpaceMgr::current();
    ObjectNameSpace* space = ObjectNameSpaceMgr::getNameSpace(nameSpace_);
    if (space && !ObjectNameSpace::isTempName(name)) space->addObjectName(*this);
}

Object* Object::findObjectByName(std::string_view name, bool useNameSpace) const {
    if (useNameSpace) {
        const ObjectNameSpace* space = ObjectNameSpaceMgr::getNameSpace(nameSpace_);
        return space ? space->findObjectByName(name) : nullptr;
    }
    for (const auto& child : getChildren()) {
        auto* object = dynamic_cast<Object*>(child.get());
        if (!object) continue;
        if (object->name_ == name) return object;
        if (Object* inside = object->findObjectByName(name, false)) return inside;
    }
    return nullptr;
}

// ---- What all below it share

template<class F> static void eachObjectBelow(const Object& parent, F f) {
    const auto children = parent.getChildren();
    for (const auto& child : children)
        if (auto* object = dynamic_cast<Object*>(child.get())) f(*object);
}

void Object::stopAction() {
    stopAllActions();
    eachObjectBelow(*this, [](Object& o) { o.stopAction(); });
}

void Object::setFlipX(bool on) {
    // Mirrors nothing itself; a kind that has something to mirror can override this.
    eachObjectBelow(*this, [=](Object& o) { o.setFlipX(on); });
}
void Object::setFlipY(bool on) {
    eachObjectBelow(*this, [=](Object& o) { o.setFlipY(on); });
}

void Object::setOpacity(int opacity) {
    Node::setOpacity(opacity);
    // Replaces the children's own opacity instead of multiplying it. Objects carry it further
    // down; other nodes that are no sprites keep theirs.
    for (const auto& child : getChildren())
        if (dynamic_cast<Object*>(child.get()) || dynamic_cast<stage::Sprite*>(child.get())) child->setOpacity(opacity);
}

void Object::setActionSpeed(float speed) {
    // nextActionTag_ starts at 0, so the loop does nothing until tags have been handed out from
    // 9999 on.
    for (int tag = firstActionTag; tag < nextActionTag_; ++tag)
        if (auto* running = dynamic_cast<stage::Speed*>(getActionByTag(tag))) running->setSpeed(speed);
}

// ---- Containers

bool Group::loadFromCD(const ObjectCD& cd) {
    // Missing keys leave these as they are: with only src_x = 120 the group moves in x and keeps
    // its y.
    stage::Point at = getPosition(), scale{getScaleX(), getScaleY()}, anchor;
    cd.getValue("src_x", at.x), cd.getValue("src_y", at.y);
    cd.getValue("scale_x", scale.x), cd.getValue("scale_y", scale.y);
    cd.getValue("anchor_x", anchor.x), cd.getValue("anchor_y", anchor.y);
    setPosition(at);
    setScaleX(scale.x), setScaleY(scale.y);
    setAnchorPoint(anchor);
    if (float degrees; cd.getValue("rotate", degrees)) setRotation(degrees);
    return true;
}

}    // namespace NS
