/*
 * Builds trees of objects from parsed scene blocks. Makers register themselves by kind;
 * createObject finds the maker of the outermost block and opens a tree with its own name space,
 * then create makes the object, its children, its name and its own values in that order. Include
 * blocks lead back into createObject with another description, so trees nest, and the list of open
 * files stops circles. A failure gives null.
 */
#include "Classes/NS_Library/ObjectMaker.h"

#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/Object.h"
#include "Classes/NS_Library/Text.h"
#include "base/Lookup.h"
#include "stage/Particles.h"
#include "stage/Skeleton.h"

namespace NS {

static std::map<std::string, const ObjectMaker*, std::less<>>& makers() {
    // Made on first use, because makers are static objects of several files and the order in which
    // those get constructed is not fixed.
    static auto& all = *new std::map<std::string, const ObjectMaker*, std::less<>>;
    return all;
}

// Keeps a bare pointer, so a maker has to live as long as the program. A second one of the same
// kind replaces the first.
ObjectMaker::ObjectMaker(const char* kind, SubBlocks sub) : kind_(kind), sub_(sub) { makers()[kind] = this; }

const ObjectMaker* ObjectMaker::getObjectMaker(std::string_view kind) { return valueIn(makers(), kind); }

std::string ObjectMaker::generateObjectName() {
    static uint32_t next = 0;
    // The leading underscore makes it a temporary name, which stays out of the name space.
    return format("_Object_%u", next++);
}

static const ObjectMaker* makerOf(const ObjectCD& cd) {
    const ObjectMaker* maker = ObjectMaker::getObjectMaker(cd.type);
    if (!maker) DebugSpewer::error(format("Get ObjectMaker fail, CDType[%s]!", cd.type), "object.maker");
    return maker;
}

// ---- Trees

namespace {

// The files whose trees are being built, one inside the other. None may lie in itself.
class OpenTree {
public:
    explicit OpenTree(const ObjectCD& cd) : good_(mayBegin(cd)) {
        if (!good_) return;
        files().push_back(cd.file);
        ObjectNameSpaceMgr::beginNameSpace();
    }
    ~OpenTree() {
        // A refused tree opened nothing, so it must not close anything: that would end the tree
        // around it.
        if (!good_) return;
        ObjectNameSpaceMgr::endNameSpace();
        files().pop_back();
    }
    OpenTree(const OpenTree&) = delete;
    explicit operator bool() const { return good_; }

private:
    static std::vector<std::string>& files() {
        static auto& all = *new std::vector<std::string>;
        return all;
    }
    static bool mayBegin(const ObjectCD& cd) {
        constexpr size_t deepest = 16;
        // If a includes b and b includes a, the list is [a, b] when a comes up again. The same
        // file twice side by side is fine, as the first has left the list by then.
        const bool circle = std::ranges::find(files(), cd.file) != files().end();
        if (circle) cd.error(" A File Cannot Include Itself ");
        else if (files().size() == deepest) cd.error(" Too Many Files In Each Other ");
        else return true;
        return false;
    }
    const bool good_;
};

}    // namespace

Object* ObjectMaker::createObject(const std::string& path, bool useCache) {
    const Description cd = loadCD(path, useCache);
    return cd ? createObject(*cd) : nullptr;
}

Object* ObjectMaker::createObject(const ObjectCD& cd) {
    const ObjectMaker* maker = makerOf(cd);
    if (!maker) return nullptr;
    // Held in a variable until create returns, since names are entered into the current name space
    // while the tree is built.
    const OpenTree tree(cd);
    return tree ? maker->create(cd) : nullptr;
}

Object* ObjectMaker::createObjectByLib(const std::string& path) {
    const Description cd = getLibCD(path);
    if (!cd) DebugSpewer::error(format("Can't find Library CD %s", path), "object.maker");
    return cd ? createObject(*cd) : nullptr;
}

bool ObjectMaker::destroyObject(Object* object) {
    if (!object) return false;
    if (!getObjectMaker(object->getClassName())) {
        DebugSpewer::error(format("Destroy object failed! invlaid object and maker %s", object->getName()), "object.maker");
        return false;
    }
    object->removeFromParent();
    return true;
}

// ---- One object

Object* ObjectMaker::create(const ObjectCD& cd) const {
    if (sub_ == SubBlocks::Needed && cd.children.empty()) return cd.error(format(" %s Must Include Actions ", kind_)), nullptr;
    // Only reported: the object is still built, without the blocks inside.
    if (sub_ == SubBlocks::Refused && !cd.children.empty()) cd.error(format(" %s Cannot Have Sub !!! ", kind_));
    Object* object = onCreate();
    if (!object) return DebugSpewer::error("Create Object Fail!", "object.maker"), nullptr;
    object->kind_ = kind_;
    // The children get their names before the parent, so where both have the same one the name
    // space finds the parent.
    if (sub_ != SubBlocks::Refused) createChildren(*object, cd);
    std::string name;
    if (!cd.getValue("name", name)) {
        DebugSpewer::error("ERROR object no name", "object.maker");
        name = generateObjectName();
    }
    object->setName(name);
    // Comes last, so an object can count on its name and on the children built so far while it
    // reads its keys.
    return object->loadFromCD(cd) ? object : nullptr;
}

// A skeleton, an effect and particles that every block inside another one may add to its object.
static void decorate(Object& object, const ObjectCD& cd) {
    int spine = -1, effectId = -1;
    std::string particles;
    cd.getValue("spineId", spine), cd.getValue("particleEffectId", effectId), cd.getValue("particleEffectPath", particles);
    if (stage::SkeletonNode* figure = spine > 0 ? SpineMaker::createSpine(spine) : nullptr) object.addChild(figure);
    if (effectId > 0) object.addChild(FightEffect::endless(effectId));
    if (stage::ParticleSystem* system = particles.empty() ? nullptr : stage::ParticleSystem::create(transPath(particles))) {
        system->setAutoRemoveOnFinish(true);
        object.addChild(system);
    }
}

void ObjectMaker::createChildren(Object& parent, const ObjectCD& cd) {
    for (const ObjectCD& block : cd.children) {
        const ObjectMaker* maker = makerOf(block);
        Object* child = maker ? maker->create(block) : nullptr;
        // Gives up the blocks that follow as well; the children before it stay, and the parent is
        // still built.
        if (!child) return;    // the log tells why
        // Reads the block of this file, so an Include block can dress up an object that another
        // file describes.
        decorate(*child, block);
        parent.addChild(child, 1);
    }
}

// ---- Blocks that are no objects

namespace {

// Stands for the object of another file, or of one that was loaded as a library.
class IncludeMaker final : public ObjectMaker {
public:
    IncludeMaker() : ObjectMaker("Include", SubBlocks::Refused) {}

    Object* create(const ObjectCD& cd) const override {
        if (!cd.children.empty()) cd.error(" Include Cannot Have Sub !!! ");
        std::string name;
        // With both keys the include counts.
        if (cd.getValue("include", name)) return createIncluded(cd, name);
        if (!cd.getValue("import", name)) return cd.error("Cannot Find The Value:[[include] Or [import]]"), nullptr;
        Object* object = createObjectByLib(name);
        if (!object) cd.error(format(" Import Failed , Please Check The File Name : [%s] ", name));
        return object;
    }

private:
    static Object* createIncluded(const ObjectCD& cd, const std::string& name) {
        const Description other = loadCD(cd.getFullPath(name), false);
        if (!other) return cd.error(format(" Include Failed , Please Check The File : [%s] ", name)), nullptr;
        // Opens a tree of its own, so names in the other file don't mix with those around the
        // block.
        Object* object = createObject(*other);
        if (!object) cd.error(format(" Failed To Maker Object By Include , Please Check The File : [%s] ", name));
        return object;
    }
};
const IncludeMaker include;

// Holds data that code reads.
class ConfigMaker final : public ObjectMaker {
public:
    ConfigMaker() : ObjectMaker("Config") {}
    // Inside another block this also drops the blocks after it, as createChildren stops at null.
    Object* create(const ObjectCD& cd) const override { return cd.error(" Config Cannot Be Maked !!! "), nullptr; }
};
const ConfigMaker config;

}    // namespace

}    // namespace NS
