// Our server runs the game's rules in the game's process. While a Sandbox lives, its thread has a fresh copy of every
// Sandboxed value; at all other times, every thread sees the game's.
//
//     static Sandboxed<int> roleId;
//     roleId = 7;
//     { Sandbox apart; roleId = 8; }        // still 7 for the game
#pragma once

#include <memory>

class Sandbox {
public:
    Sandbox();    // costs next to nothing: copies are made on their first use. An inner one hides the outer one's
    ~Sandbox();
    Sandbox(const Sandbox&) = delete;
    Sandbox& operator=(const Sandbox&) = delete;

    static bool active();    // on this thread

private:
    template<class T> friend class Sandboxed;
    using Copy = std::unique_ptr<void, void (*)(void*)>;
    static void* copyOf(const void* value, Copy (*make)());

    struct Copies;
    std::unique_ptr<Copies> copies_;
    Sandbox* const outer_;
};

template<class T> class Sandboxed {
public:
    Sandboxed() = default;
    Sandboxed(const Sandboxed&) = delete;
    Sandboxed& operator=(const Sandboxed&) = delete;

    T& get() const { return Sandbox::active() ? *static_cast<T*>(Sandbox::copyOf(this, make)) : games_; }
    T* operator->() const { return &get(); }
    operator T&() const { return get(); }
    T& operator=(T value) { return get() = std::move(value); }
    friend bool operator==(const Sandboxed& a, const T& b)
        requires std::is_class_v<T>
    {
        return a.get() == b;
    }

private:
    static Sandbox::Copy make() {
        return {new T(), [](void* copy) { delete static_cast<T*>(copy); }};
    }

    mutable T games_{};
};
