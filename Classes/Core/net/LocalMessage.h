// Messages that parts of the game send to each other. Each is an object that carries the type of its payload:
//
//     inline constexpr LocalMessage<> bagChanged{9000180};
//     inline constexpr LocalMessage<const TaskEntry&> taskPushed{9000149};
//     broadcast(taskPushed, entry);        // at once, to all but hidden handlers, also from inside a delivery
//     push(taskPushed, entry);             // from any thread; owns a copy until the next frame step delivers it
#pragma once

#include <cstdint>
#include <memory>
#include <type_traits>

// A type of its own: some of these numbers are also ids of server messages.
enum LOCAL_MESSAGE : uint32_t {};

template<class T = void> struct LocalMessage {
    using Payload = std::remove_cvref_t<T>;
    constexpr explicit LocalMessage(uint32_t number) : id(LOCAL_MESSAGE(number)) {}
    LOCAL_MESSAGE id;
};

// The payload, where a handler has found out by the id which message it got.
template<class T> const typename LocalMessage<T>::Payload& payloadOf(LocalMessage<T>, const void* payload) {
    return *static_cast<const typename LocalMessage<T>::Payload*>(payload);
}

void broadcast(LOCAL_MESSAGE, const void* payload);
inline void broadcast(LocalMessage<> m) { broadcast(m.id, nullptr); }
template<class T> void broadcast(LocalMessage<T> m, const typename LocalMessage<T>::Payload& payload) {
    broadcast(m.id, &payload);
}

void push(LOCAL_MESSAGE, std::shared_ptr<const void> payload);
inline void push(LocalMessage<> m) { push(m.id, nullptr); }
template<class T> void push(LocalMessage<T> m, typename LocalMessage<T>::Payload payload) {
    push(m.id, std::make_shared<const typename LocalMessage<T>::Payload>(std::move(payload)));
}
