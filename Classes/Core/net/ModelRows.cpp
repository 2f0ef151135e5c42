#include "Classes/Core/net/ModelRows.h"

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/net/MessageRows.h"

bool MessageRows::call(const NetworkMsg& m) const {
    const auto [from, to] = byId_.equal_range(uint32_t(m.id));
    for (auto at = from; at != to; ++at) at->second(m);
    return from != to;
}

namespace {

// One handler for the rows of all features. It outlives every screen and scene.
class Model : public MessageHandlerInterface {
public:
    MessageRows rows;

private:
    Standing standing() const override { return Standing::Model; }
    bool onMessage(NetworkMsg& m) override { return rows.call(m); }
};

Model& model() {
    static Model& one = *new Model;
    return one;
}

}    // namespace

ModelRows::ModelRows(std::initializer_list<MessageRow> rows) { model().rows.add(rows); }
bool ModelRows::call(const NetworkMsg& m) { return model().rows.call(m); }
