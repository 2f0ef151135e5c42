/*
 * Keeps a table of names for each tree, from the start of its building until the last name in it
 * is gone. beginNameSpace and endNameSpace work as a stack, so a tree built inside another one
 * registers its own names. Objects remember the number of their tree and report here when they
 * die.
 */
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/Object.h"
#include "base/Lookup.h"

namespace NS {

namespace {

struct Spaces {
    std::map<int, ObjectNameSpace> all;
    std::vector<int> open;    // the innermost tree last
    int next = 0;
};
Spaces& spaces() {
    static auto& one = *new Spaces;
    return one;
}

void dropEmpty(int number) {
    Spaces& s = spaces();
    const auto found = s.all.find(number);
    if (found != s.all.end() && found->second.getObjectCount() == 0 && std::ranges::find(s.open, number) == s.open.end())
        s.all.erase(found);
}

}    // namespace

void ObjectNameSpaceMgr::beginNameSpace() {
    Spaces& s = spaces();
    // Numbers are not used twice, so an object that outlives its name space can't reach a later
    // one by mistake.
    s.open.push_back(s.next);
    s.all[s.next++];
}

void ObjectNameSpaceMgr::endNameSpace() {
    const int number = current();
    // Taken off the stack first, as dropEmpty spares a tree that is still open. Needs a
    // beginNameSpace before it.
    spaces().open.pop_back();
    dropEmpty(number);
}

int ObjectNameSpaceMgr::current() { return spaces().open.empty() ? -1 : spaces().open.back(); }

ObjectNameSpace* ObjectNameSpaceMgr::getNameSpace(int number) { return findIn(spaces().all, number); }

void ObjectNameSpaceMgr::objectGone(int number, const Object& object) {
    if (ObjectNameSpace* space = getNameSpace(number)) space->removeObjectByName(object);
    dropEmpty(number);
}

size_t ObjectNameSpaceMgr::count() { return spaces().all.size(); }

// ---- One of them

bool ObjectNameSpace::addObjectName(Object& object) {
    if (isTempName(object.getName())) {
        DebugSpewer::error(format("%s object invalid namespace", object.getName()), "object.namespace");
        return false;
    }
    names_[object.getName()] = &object;
    return true;
}

Object* ObjectNameSpace::findObjectByName(std::string_view name) const { return valueIn(names_, name).get(); }

// A later object may have taken over the name.
void ObjectNameSpace::removeObjectByName(const Object& object) {
    const auto found = names_.find(object.getName());
    // An entry whose object is gone already may go as well.
    if (found != names_.end() && (!found->second || found->second == &object)) names_.erase(found);
}

}    // namespace NS
