// Stands in for rules that are being written, so that a player can log in meanwhile. The real ones take precedence; this
// file goes when the last of them is there.
#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "base/Machine.h"

static void notYet(const char* what) { logInfo("model", "not built yet: %s", what); }

[[gnu::weak]] int RoleAssist::calculateFightPoint(const RoleItemsAttr&, bool, bool) { return notYet("fight points"), 0; }
[[gnu::weak]] void Role::updateChengzhangjihua() { notYet("red dots of events"); }
[[gnu::weak]] std::vector<RelationTableData*> Hero::getRelation() const { return notYet("relations"), std::vector<RelationTableData*>(); }
