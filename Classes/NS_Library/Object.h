// What scene files build: nodes with a name, which move by themselves once `applyAction` was called.
#pragma once

#include "Classes/NS_Library/ObjectCD.h"
#include "stage/Node.h"

#include <map>

namespace stage {
class Action;
class SpriteFrame;
}    // namespace stage

namespace NS {

class Trigger;

class Object : public stage::Node {
public:
    static constexpr int firstActionTag = 9999;

    Object();
    ~Object() override;
    virtual bool loadFromCD(const ObjectCD&) { return true; }    // its own keys; false: it can't be built

    const char* getClassName() const { return kind_; }
    uint32_t getNumber() const { return number_; }
    const std::string& getName() const { return name_; }
    void setName(const std::string&);    // for good
    // Of the tree that was built with it, or depth first among the objects below it.
    Object* findObjectByName(std::string_view name, bool useNameSpace) const;

    // ---- Actions: of this object and of all below it. Groups run with tags from `firstActionTag` on.
    virtual void applyAction();
    void stopAction();
    virtual void onRunAction(stage::Action* action) { runAction(action); }
    void setActionSpeed(float);

    // ---- Triggers: action groups that run on demand
    void applyTrigger();
    void stopTrigger();
    bool callTrigger(const std::string& name);

    // ---- Look: reaches objects and pictures directly below
    virtual void setFlipX(bool);
    virtual void setFlipY(bool);
    void setOpacity(int) override;
    virtual void showFrame(stage::SpriteFrame&) {}    // of a frame animation

private:
    friend class ObjectMaker;

    const char* kind_ = "";
    std::string name_;
    int nextActionTag_ = 0, nameSpace_ = -1;
    const uint32_t number_;
    std::map<std::string, Weak<Trigger>> triggers_;
};

class Group : public Object {
public:
    bool loadFromCD(const ObjectCD&) override;    // place, scale, rotation and anchor
};
class Root : public Group {};

// Names of the objects of one tree. The latest of a name counts; names that begin with "_" are temporary and stay out.
class ObjectNameSpace {
public:
    static bool isTempName(std::string_view name) { return name.empty() || name.starts_with('_'); }
    bool addObjectName(Object&);
    Object* findObjectByName(std::string_view name) const;
    void removeObjectByName(const Object&);
    size_t getObjectCount() const { return names_.size(); }

private:
    std::map<std::string, Weak<Object>, std::less<>> names_;
};

// Trees being built may lie in each other. A name space lives as long as one of its names.
struct ObjectNameSpaceMgr {
    static void beginNameSpace();
    static void endNameSpace();
    static int current();    // -1 when none is being built
    static ObjectNameSpace* getNameSpace(int number);
    static void objectGone(int number, const Object&);
    static size_t count();
};

}    // namespace NS
