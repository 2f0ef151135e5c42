/*
 * Collects the rows of all features in one handler, to which the pump offers the messages that its
 * gate lets through. ModelRows objects fill it as they are constructed.
 */
#include "Classes/Core/net/ModelRows.h"

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/net/MessageRows.h"

bool MessageRows::call(const NetworkMsg& m) const {
    const auto [from, to] = byId_.equal_range(uint32_t(m.id));
    // Several rows may share an id; all of them run.
    for (auto at = from; at != to; ++at) at->second(m);
    return from != to;
}

namespace {

// One handler for the rows of all features. It outlives every screen and scene.
class Model : public MessageHandlerInterface {
public:
    MessageRows rows, roleRows;    // all; those of Classes/Core/role

private:
    Standing standing() const override { return Standing::Model; }
    // True counts as stored, so the pump doesn't log the message as escaped.
    bool onMessage(NetworkMsg& m) override { return rows.call(m); }
};

Model& model() {
    // Built on first use, so static ModelRows find it in whatever order they are initialized.
    static Model& one = *new Model;
    return one;
}

}    // namespace

ModelRows::ModelRows(std::initializer_list<MessageRow> rows, std::string_view file) {
    model().rows.add(rows);
    if (file.find("Classes/Core/role/") != std::string_view::npos) model().roleRows.add(rows);
}

bool ModelRows::has(uint32_t id) { return model().rows.has(id); }
bool ModelRows::call(const NetworkMsg& m) { return model().rows.call(m); }
bool ModelRows::roleHas(uint32_t id) { return model().roleRows.has(id); }
void ModelRows::callRole(const NetworkMsg& m) { model().roleRows.call(m); }
