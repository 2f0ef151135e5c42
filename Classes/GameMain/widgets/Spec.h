// What a screen tells about itself besides its members: the buttons, what it hears, its red dots.
//
//     static void describe(Spec& s) {
//         s.click("closeClick", &Self::leave, "closeBtn")          // selector, function, the items that fire it
//          .click("BagStuff", &Self::tab, "WeaponSBBtn", 1)        // f(), f(MenuItem*), or f(int) with the value at the end
//          .clickEach("buyButton%dClick", 1, 3, &Self::buy)        // buyButton1Click to buyButton3Click
//          .reply(&Self::bought)                                   // may also take the request, and give false to pass on
//          .hear(taskPushed, &Self::refresh)                       // may leave out the payload
//          .dot("spTip", &hasFreeGift)                             // shown exactly while the rule holds
//          .timelines("moren", "chuxian");
//     }
#pragma once

#include "Classes/Core/net/LocalMessage.h"
#include "Classes/Core/net/NetworkMsg.h"
#include "stage/Node.h"

#include <string>
#include <vector>

namespace stage {
class MenuItem;
}

// A member function, kept without its type.
class Method {
public:
    template<class F> Method(F f) : key_(f) {}
    template<class F> F as() const {
        F f;
        __builtin_memcpy(&f, key_.words, sizeof f);
        return f;
    }

private:
    stage::CallKey key_;
};

class Spec {
public:
    struct Items : std::vector<std::string> {
        Items();
        Items(const char* one);
        Items(std::initializer_list<const char*> all);
    };

    // ---- Buttons
    template<class X> Spec& click(const char* selector, void (X::*f)(), const Items& items = {}) {
        return add({selector, f, items, 0,
                    [](stage::Node* n, const Method& m, stage::MenuItem*, int) { (to<X>(n)->*m.as<void (X::*)()>())(); }});
    }
    template<class X> Spec& click(const char* selector, void (X::*f)(stage::MenuItem*), const Items& items = {}) {
        return add({selector, f, items, 0, [](stage::Node* n, const Method& m, stage::MenuItem* item, int) {
                        (to<X>(n)->*m.as<void (X::*)(stage::MenuItem*)>())(item);
                    }});
    }
    template<class X> Spec& click(const char* selector, void (X::*f)(int), const Items& items, int value) {
        return add({selector, f, items, value,
                    [](stage::Node* n, const Method& m, stage::MenuItem*, int v) { (to<X>(n)->*m.as<void (X::*)(int)>())(v); }});
    }
    template<class X> Spec& clickEach(const char* form, int from, int to, void (X::*f)(int)) {
        for (int i = from; i <= to; ++i) click(format(form, i).c_str(), f, {}, i);
        return *this;
    }
    template<class F> Spec& click(const char*, F, ...) {    // chosen only when nothing above fits
        static_assert(never<F>,
                      "click(selector, function, items) takes f() or f(MenuItem*), or f(int) with its value behind the items");
        return *this;
    }

    // ---- Messages of the server
    template<class X, class B, class R> Spec& reply(B (X::*f)(const R&), uint32_t id = R::message_id_) {
        return add(Reply{id, f, [](stage::Node* n, const Method& m, const NetworkMsg& msg) {
                             R record;
                             if (!msg.read(record)) return true;
                             return took([&] { return (to<X>(n)->*m.as<B (X::*)(const R&)>())(record); });
                         }});
    }
    template<class X, class B, class R, class Q> Spec& reply(B (X::*f)(const R&, const Q&), uint32_t id = replyId<R, Q>()) {
        return add(Reply{id, f, [](stage::Node* n, const Method& m, const NetworkMsg& msg) {
                             R record;
                             if (!msg.read(record)) return true;
                             return took(
                                 [&] { return (to<X>(n)->*m.as<B (X::*)(const R&, const Q&)>())(record, msg.asked<Q>()); });
                         }});
    }

    template<class F> Spec& reply(F, ...) {
        static_assert(never<F>, "reply(function, id) takes f(const Record&) or f(const Record&, const Request&)");
        return *this;
    }

    // ---- Messages of the game
    template<class T, class X> Spec& hear(LocalMessage<T> message, void (X::*f)()) {
        return add(
            Hear{message.id, f, [](stage::Node* n, const Method& m, const void*) { (to<X>(n)->*m.as<void (X::*)()>())(); }});
    }
    template<class T, class X, class P> Spec& hear(LocalMessage<T> message, void (X::*f)(P)) {
        return add(Hear{message.id, f, [](stage::Node* n, const Method& m, const void* payload) {
                            (to<X>(n)->*m.as<void (X::*)(P)>())(*static_cast<const typename LocalMessage<T>::Payload*>(payload));
                        }});
    }

    template<class M, class F> Spec& hear(M, F, ...) {
        static_assert(never<F>, "hear(message, function) takes f() or f(payload)");
        return *this;
    }

    // ---- The rest
    Spec& dot(const char* member, bool (*holds)());
    template<class... N> Spec& timelines(N... names) { return add(Items{names...}); }
    Spec& file(const char* layout);    // named unlike the class, or another's
    // A dialog outside the pop layers: its own controls at this priority, and nothing below hears a touch.
    Spec& modal(int priority) { return isModal = true, modalPriority = priority, *this; }
    Spec& listens() { return hearsLine = true, *this; }    // overrides the handlers of the connection itself
    template<class X> Spec& property(const char* name, void (X::*f)(const std::string&)) {
        return add(Property{name, f, [](stage::Node* n, const Method& m, const std::string& value) {
                                (to<X>(n)->*m.as<void (X::*)(const std::string&)>())(value);
                            }});
    }

    struct Click {
        std::string selector;
        Method method;
        Items items;
        int value;
        void (*run)(stage::Node*, const Method&, stage::MenuItem*, int value);
    };
    struct Reply {
        uint32_t id;
        Method method;
        bool (*run)(stage::Node*, const Method&, const NetworkMsg&);
    };
    struct Hear {
        LOCAL_MESSAGE id;
        Method method;
        void (*run)(stage::Node*, const Method&, const void* payload);
    };
    struct Dot {
        std::string member;
        bool (*holds)();
    };
    struct Property {
        std::string name;
        Method method;
        void (*run)(stage::Node*, const Method&, const std::string& value);
    };
    std::vector<Click> clicks;
    std::vector<Reply> replies;
    std::vector<Hear> hears;
    std::vector<Dot> dots;
    std::vector<Property> properties;
    std::vector<std::string> timelineNames;
    std::string layoutFile;
    bool isModal = false, hearsLine = false;
    int modalPriority = 0;

private:
    template<class> static constexpr bool never = false;
    template<class X> static X* to(stage::Node* node) { return dynamic_cast<X*>(node); }    // the function may be a base's
    template<class F> static bool took(F call) {
        if constexpr (std::is_same_v<decltype(call()), bool>) return call();
        else return call(), true;
    }
    Spec& add(const Click&);
    Spec& add(const Reply&);
    Spec& add(const Hear&);
    Spec& add(const Property&);
    Spec& add(const Items& timelines);
};
