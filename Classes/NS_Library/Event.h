// How scene files reach code, and code reaches them: events go to a receiver by its name, triggers run action groups.
#pragma once

#include "Classes/NS_Library/Object.h"

namespace NS {

struct stEvent {
    uint32_t id = 0;                              // 0: no event
    std::string target;                           // the receiver
    std::map<std::string, std::string> params;    // all items of the block that defines it
};

class IEventReceiver {
public:
    IEventReceiver() = default;
    IEventReceiver(const IEventReceiver&) = delete;
    virtual ~IEventReceiver() { unregisterER(); }
    bool registerER(const std::string& name);    // false when the name is taken
    void unregisterER();
    virtual bool receiveEvent(uint32_t sender, const stEvent&) = 0;

private:
    std::optional<std::string> receiverName_;    // while it is registered
};

class EventManager {
public:
    static EventManager& instance();
    bool registerReceiver(const std::string& name, IEventReceiver&);    // it must leave before it dies
    bool unregisterReceiver(const std::string& name);
    bool sendEvent(uint32_t sender, const stEvent&);

private:
    std::map<std::string, IEventReceiver*> receivers_;
};

// Action groups that run on the object around it, when somebody calls their name.
class Trigger : public Object {
public:
    bool loadFromCD(const ObjectCD&) override;
    void applyAction() override {}
    void runOn(Object&);
    const std::string& getTriggerName() const { return triggerName_; }

private:
    std::string triggerName_;
};

// Objects with triggers, by number.
struct TriggerManager {
    static void registerTriggerObject(uint32_t number);
    static bool unregisterTriggerObject(uint32_t number);
    static bool triggerObject(uint32_t number, const std::string& name);
};

}    // namespace NS
