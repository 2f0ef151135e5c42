// Stands in for rules that are being written, so that a player can log in meanwhile. The real ones take precedence; this
// file goes when the last of them is there.
#include "Classes/Core/role/Role.h"
#include "base/Machine.h"

static void notYet(const char* what) { logInfo("model", "not built yet: %s", what); }

[[gnu::weak]] void Role::updateChengzhangjihua() { notYet("red dots of events"); }
