// A call that its target can outlive or not: once the target is gone, the call does nothing.
#pragma once

#include "base/Counted.h"

#include <functional>

template<class... A> class Callback {
public:
    Callback() = default;

    // A member function, or a lambda that gets the target first. Both may leave out the arguments.
    // Data travels in the lambda, by value.
    template<class X, class F>
    Callback(X* target, F f) : target_(detail::countedOf(target)), call_(make<Bound<X, F>>(target, std::move(f))) {}

    // Holds target and function meanwhile, so both may be replaced or dropped inside the call.
    void operator()(A... a) const {
        const Ref<const Counted> target(target_.get());
        const Ref<Call> call = call_;
        if (target && call) call->run(a...);
    }

    // Whether there is something to call: false when never set, and once the target is gone.
    explicit operator bool() const { return bool(target_); }
    const Counted* target() const { return target_.get(); }

private:
    struct Call : Counted {
        virtual void run(A...) = 0;
    };
    template<class X, class F> struct Bound : Call {
        Bound(X* x, F g) : target(x), f(std::move(g)) {}
        void run(A... a) override {
            if constexpr (std::is_invocable_v<F&, X*, A...>) std::invoke(f, target, a...);
            else std::invoke(f, target);
        }
        X* target;    // only used while target_ lives
        F f;
    };

    Weak<const Counted> target_;
    Ref<Call> call_;
};
