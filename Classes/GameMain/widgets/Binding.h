// Members of a screen that its layout fills. They are told by name, and never null:
//
//     BIND(Label, lblTitle, lblTime)
//     Bound<MenuItem> speed{*this, "1speedbtn"};              // a name that is no identifier
//     BoundList<Sprite> star{*this, "star", 5};               // one name, five nodes, in layout order
//     BoundList<Cell> items{*this, "item%d", 1, 6};           // numbered names
//     Bound<Node> title{*this, nullptr};                      // none: for groups that are equal but for one node
//
// A member that the layout lacks is reported once, and a bare object stands in for it; `if (member)` still tells.
#pragma once

#include "base/Format.h"
#include "stage/Node.h"

class ScreenCore;

// A node that may be gone, or may never have come.
template<class T> class Slot {
public:
    T* get() const { return node_.get(); }
    T& operator*() const {
        if (T* node = node_.get()) return *node;
        if (!standIn_) standIn_ = make<T>();    // without create(), or it would hear messages
        return *standIn_;
    }
    T* operator->() const { return &**this; }
    explicit operator bool() const { return bool(node_); }
    bool take(stage::Node* node) {
        T* mine = dynamic_cast<T*>(node);
        if (mine) node_ = mine;
        return mine;
    }

private:
    Weak<T> node_;
    mutable Ref<T> standIn_;
};

class Binding {
public:
    Binding(const Binding&) = delete;
    virtual ~Binding() = default;

    // The names that the layout should have, and how many nodes under each.
    std::vector<std::string> names() const;
    int perName() const { return numbered_ ? 1 : count_; }
    virtual stage::Node* sample() const = 0;           // an object of the class: tools and tests look at it
    virtual bool take(int index, stage::Node*) = 0;    // false: of another class

    int indexOf(const std::string& name);    // -1: not mine
    int taken = 0;
    Binding* next = nullptr;

protected:
    Binding(ScreenCore&, const char* name, int first, int count, bool numbered);

private:
    const std::string name_;    // empty: none
    int first_, count_;
    bool numbered_;
};

template<class T> class Bound : public Binding, public Slot<T> {
public:
    Bound(ScreenCore& screen, const char* name) : Binding(screen, name, 0, 1, false) {}
    Bound(ScreenCore& screen, const std::string& name) : Bound(screen, name.c_str()) {}
    stage::Node* sample() const override { return &**this; }
    bool take(int, stage::Node* node) override { return Slot<T>::take(node); }
};

template<class T> class BoundList : public Binding {
public:
    BoundList(ScreenCore& screen, const char* name, int count) : Binding(screen, name, 0, count, false), slots_(size_t(count)) {}
    BoundList(ScreenCore& screen, const char* form, int from, int to)
        : Binding(screen, form, from, to - from + 1, true), slots_(size_t(to - from + 1)) {}
    BoundList(ScreenCore& screen, const std::string& form, int from, int to) : BoundList(screen, form.c_str(), from, to) {}

    int size() const { return int(slots_.size()); }
    const Slot<T>& operator[](int i) const { return i >= 0 && i < size() ? slots_[size_t(i)] : outside_; }
    auto begin() const { return slots_.begin(); }
    auto end() const { return slots_.end(); }
    stage::Node* sample() const override { return &*outside_; }
    bool take(int index, stage::Node* node) override { return index < size() && slots_[size_t(index)].take(node); }

private:
    std::vector<Slot<T>> slots_;
    Slot<T> outside_;    // what an index beyond the list gives
};

#define BIND_PARENS ()
#define BIND_4(...) BIND_3(BIND_3(BIND_3(__VA_ARGS__)))
#define BIND_3(...) BIND_2(BIND_2(BIND_2(__VA_ARGS__)))
#define BIND_2(...) BIND_1(BIND_1(BIND_1(__VA_ARGS__)))
#define BIND_1(...) __VA_ARGS__
#define BIND_EACH(name, ...) name{*this, #name} __VA_OPT__(, BIND_AGAIN BIND_PARENS(__VA_ARGS__))
#define BIND_AGAIN() BIND_EACH
#define BIND(T, ...) Bound<T> BIND_4(BIND_EACH(__VA_ARGS__));
