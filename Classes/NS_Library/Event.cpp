/*
 * Connects scene files and code in both directions. Events go out through the EventManager, which
 * finds the receiver by name and hands back its answer. Triggers come in through the
 * TriggerManager, which finds the object by number and lets it run the groups of the named
 * trigger. An object must have gone through applyTrigger before its triggers can be called.
 */
#include "Classes/NS_Library/Event.h"

#include "Classes/NS_Library/Action.h"
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "base/Lookup.h"

namespace NS {

static const KindOf<Trigger> trigger{"Trigger"};

// ---- Events

EventManager& EventManager::instance() {
    // Never destroyed, so that receivers which die at the end of the program can still unregister.
    static auto& one = *new EventManager;
    return one;
}

static bool failed(const char* text, const std::string& name) {
    DebugSpewer::error(format(text, name), "event.generic");
    return false;
}

bool EventManager::registerReceiver(const std::string& name, IEventReceiver& receiver) {
    // emplace doesn't replace, so the first holder of a name keeps it.
    return receivers_.emplace(name, &receiver).second || failed("The ER already register! %s", name);
}

bool EventManager::unregisterReceiver(const std::string& name) {
    return receivers_.erase(name) > 0 || failed("The ER not found! %s", name);
}

bool EventManager::sendEvent(uint32_t sender, const stEvent& event) {
    // An event without a number counts as delivered, and its target isn't looked up.
    if (event.id == 0) return true;
    const auto receiver = receivers_.find(event.target);
    return receiver == receivers_.end() ? failed("The ER not found! %s", event.target)
                                        : receiver->second->receiveEvent(sender, event);
}

bool IEventReceiver::registerER(const std::string& name) {
    // The old name is given up first; if the new one is taken, the receiver ends up with none.
    unregisterER();
    if (!EventManager::instance().registerReceiver(name, *this)) return false;
    receiverName_ = name;
    return true;
}

void IEventReceiver::unregisterER() {
    // The name is cleared along the way, so a second call, such as the one from the destructor,
    // does nothing.
    if (const auto name = std::exchange(receiverName_, {})) EventManager::instance().unregisterReceiver(*name);
}

// ---- Triggers

bool Trigger::loadFromCD(const ObjectCD& cd) {
    Needed needed(cd);
    triggerName_ = needed.text("trigger_name");
    return bool(needed);
}

void Trigger::runOn(Object& object) {
    const auto children = getChildren();
    for (const auto& child : children) {
        auto* group = dynamic_cast<ActionGroup*>(child.get());
        if (!group) {
            DebugSpewer::error("Trigger only has ActionGroup type", "object.generic");
            // Unlike in applyAction, the remaining children still get their turn.
            continue;
        }
        if (stage::FiniteTimeAction* built = group->build()) object.onRunAction(built);
        // Kept actions can run at the next call; a group whose actions were all for one use is
        // gone.
        if (group->getChildrenCount() == 0) group->removeFromParent();
    }
}

void Object::applyTrigger() {
    triggers_.clear();
    const auto children = getChildren();
    for (const auto& child : children) {
        // Of two triggers with the same name the later one counts.
        if (auto* trigger = dynamic_cast<Trigger*>(child.get())) triggers_[trigger->getTriggerName()] = trigger;
        else if (auto* object = dynamic_cast<Object*>(child.get())) object->applyAction();
    }
    if (!triggers_.empty()) TriggerManager::registerTriggerObject(number_);
}

void Object::stopTrigger() { TriggerManager::unregisterTriggerObject(number_); }

bool Object::callTrigger(const std::string& name) {
    // Holds the trigger until its groups have been started.
    const Ref<Trigger> trigger = valueIn(triggers_, name).get();
    if (trigger) trigger->runOn(*this);
    return bool(trigger);
}

static std::map<uint32_t, Weak<Object>>& triggered() {
    static auto& all = *new std::map<uint32_t, Weak<Object>>;
    return all;
}

void TriggerManager::registerTriggerObject(uint32_t number) { triggered()[number] = ObjectMaker::findObjectByID(number); }
bool TriggerManager::unregisterTriggerObject(uint32_t number) { return triggered().erase(number) > 0; }

bool TriggerManager::triggerObject(uint32_t number, const std::string& name) {
    const Ref<Object> object = valueIn(triggered(), number).get();
    // False when the object isn't registered, no longer exists or has no trigger of that name.
    return object && object->callTrigger(name);
}

}    // namespace NS
