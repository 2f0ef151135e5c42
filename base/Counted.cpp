#include "base/Counted.h"

namespace {
constexpr uint32_t dying = 1u << 30;    // owners that come and go during the destruction never reach 0 again
}

Counted::~Counted() {
    if (!life_) return;
    life_->alive = false;
    detail::Life::leave(life_);
}

void Counted::release() const {
    if (--owners_ > 0) return;
    owners_ = dying;
    if (life_) life_->alive = false;
    delete this;
}

namespace detail {

Life* Life::watch(const Counted* object) {
    if (!object || object->owners_ >= dying) return nullptr;
    if (!object->life_) object->life_ = new Life{true, 1};    // the object's own share
    ++object->life_->watchers;
    return object->life_;
}

void Life::leave(Life* life) {
    if (life && --life->watchers == 0) delete life;
}

}    // namespace detail
