// Reference-counted objects: Ref owns one, Weak watches one. Main thread only.
#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <utility>

namespace detail {
struct Life;    // tells the Weak handles of an object whether it still lives
}

class Counted {
public:
    Counted() = default;
    Counted(const Counted&) = delete;
    Counted& operator=(const Counted&) = delete;
    virtual ~Counted();

    // Counts start at 1: whoever makes an object owns it. So a callback made in a constructor can't delete it.
    void retain() const { ++owners_; }
    void release() const;

private:
    friend struct detail::Life;
    mutable uint32_t owners_ = 1;
    mutable detail::Life* life_ = nullptr;
};

namespace detail {

struct Life {
    bool alive;
    uint32_t watchers;

    static Life* watch(const Counted*);    // null for null and for an object that is being destroyed
    static void leave(Life*);
};

// The counted object behind a pointer: the object itself, or the one that a mix-in belongs to.
template<class T> const Counted* countedOf(const T* p) {
    if constexpr (std::is_convertible_v<const T*, const Counted*>) return p;
    else return dynamic_cast<const Counted*>(p);
}

// Every class that is held brings its own copies of these: std::swap and std::exchange would cost ten times the compile time.
template<class T> void swapPointers(T*& a, T*& b) noexcept {
    T* const kept = a;
    a = b;
    b = kept;
}
template<class T> T* takePointer(T*& p) noexcept {
    T* const taken = p;
    p = nullptr;
    return taken;
}

}    // namespace detail

// Owns an object. Keeps the counted base beside the pointer, so that holders need only a forward declaration.
template<class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* p) : p_(p), counted_(detail::countedOf(p)) { retain(); }
    Ref(const Ref& o) : p_(o.p_), counted_(o.counted_) { retain(); }
    Ref(Ref&& o) noexcept : p_(detail::takePointer(o.p_)), counted_(detail::takePointer(o.counted_)) {}
    template<class U>
        requires requires(U* u, T*& t) { t = u; }
    Ref(const Ref<U>& o) : Ref(o.get()) {}
    ~Ref() {
        if (counted_) counted_->release();
    }
    Ref& operator=(Ref o) noexcept {
        detail::swapPointers(p_, o.p_);
        detail::swapPointers(counted_, o.counted_);
        return *this;
    }

    // Takes over the count that `new` gave.
    static Ref adopt(T* p) {
        Ref r(p);
        if (r.counted_) r.counted_->release();
        return r;
    }

    T* get() const { return p_; }
    T* operator->() const { return p_; }
    T& operator*() const { return *p_; }
    explicit operator bool() const { return p_; }
    bool operator==(const Ref& o) const { return p_ == o.p_; }
    bool operator==(const T* p) const { return p_ == p; }

private:
    void retain() const {
        if (counted_) counted_->retain();
    }

    T* p_ = nullptr;
    const Counted* counted_ = nullptr;
};

template<class T, class... A> Ref<T> make(A&&... a) { return Ref<T>::adopt(new T(std::forward<A>(a)...)); }

// Watches an object without owning it: null once the object is gone, from the moment its destruction begins.
template<class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* p) : p_(p), life_(detail::Life::watch(detail::countedOf(p))) {}
    Weak(const Ref<T>& r) : Weak(r.get()) {}
    Weak(const Weak& o) : p_(o.p_), life_(o.life_) {
        if (life_) ++life_->watchers;
    }
    Weak(Weak&& o) noexcept : p_(o.p_), life_(detail::takePointer(o.life_)) {}
    ~Weak() { detail::Life::leave(life_); }
    Weak& operator=(Weak o) noexcept {
        detail::swapPointers(p_, o.p_);
        detail::swapPointers(life_, o.life_);
        return *this;
    }

    T* get() const { return life_ && life_->alive ? p_ : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get(); }
    bool operator==(const Weak& o) const { return get() == o.get(); }
    bool operator==(const T* p) const { return get() == p; }

private:
    T* p_ = nullptr;
    detail::Life* life_ = nullptr;
};
