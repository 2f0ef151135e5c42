/*
 * Tries how long counted objects live, and what becomes of the weak references and callbacks that
 * point to them. A Weak has to be null before the destructor's body runs, and a Callback has to be
 * empty once its target is gone. When a call frees its own target, object and captured data must
 * outlast that call.
 */
#include "base/Callback.h"

#include <gtest/gtest.h>

namespace {

struct Target : Counted {
    Callback<int> next;
    int sum = 0;
    void add(int n) { sum += n; }
    void once() { ++sum; }
};

TEST(Counted, WeakIsNullAsSoonAsDestructionBegins) {
    struct Watched : Counted {
        Weak<Watched>& self;
        bool& seen;
        Watched(Weak<Watched>& w, bool& s) : self(w), seen(s) {}
        ~Watched() override {
            const Ref<Watched> again(this);    // owners that come and go now must not delete it twice
            seen = bool(self) || bool(Weak<Watched>(this));
        }
    };
    Weak<Watched> weak;
    // Starts out true, so that only the destructor can make it false.
    bool seen = true;
    auto object = make<Watched>(weak, seen);
    weak = object.get();
    EXPECT_TRUE(weak);
    object = nullptr;
    EXPECT_FALSE(weak);
    EXPECT_FALSE(seen);
}

TEST(Callback, LeavesOutArgumentsAndDiesWithItsTarget) {
    auto t = make<Target>();
    Callback<int> whole(t.get(), &Target::add), none(t.get(), &Target::once);
    const Callback<int> lambda(t.get(), [by = 10](Target* x, int n) { x->sum += by * n; });
    whole(2);
    none(5);
    lambda(3);
    // 2 from whole, 1 from none, which drops its 5, and 10 * 3 = 30 from lambda.
    EXPECT_EQ(t->sum, 33);
    t = nullptr;
    EXPECT_FALSE(whole);
    whole(1);
    Callback<int>()(1);
}

TEST(Callback, MayReplaceItselfAndDropItsTargetInside) {
    auto t = make<Target>();
    static Ref<Target>* owner;
    owner = &t;
    t->next = {t.get(), [text = std::string(100, 'x')](Target* x, int) {
                   // Empties the very callback that is running, though its captured text is still
                   // read below.
                   x->next = {};
                   *owner = nullptr;
                   x->sum = int(text.size());    // both still live until the call returns
               }};
    t->next(1);
    EXPECT_FALSE(t);
}

}    // namespace
