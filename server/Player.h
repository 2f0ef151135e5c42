// A player as our server keeps him: values, things, and what the role sync carries. All else is kept<>() beside its feature.
// The game hears by itself of every value and thing that an answer changes, before all else that the answer sends.
#pragma once

#include "Classes/public/Kinds.h"
#include "protocol/bag.h"
#include "protocol/rolesync.h"
#include "server/Kept.h"

#include <set>

namespace server {

class World;

class Player : public Keeper {
public:
    using Items = std::map<int64_t, ROLE_ITEM_INFO>;    // by uuid
    using Values = std::map<int32_t, int32_t>;

    Player(World&, int32_t roleId);

    const int32_t id;      // unique over all zones
    const World& world;    // his zone, to read
    World& worldToChange();

    const std::string& account() const;    // empty for a rival
    const std::string& name() const;       // empty until the role is made
    void rename(const std::string&);

    int32_t& value(ROLE_ATTR_VALUES);
    int32_t value(ROLE_ATTR_VALUES) const;
    const Values& values() const;
    int32_t level() const { return value(RV_LEVEL); }

    // Heroes and things. They come by give() and go by pay(), in goods.h.
    const Items& items() const;
    const ROLE_ITEM_INFO* item(int64_t uuid) const;    // null: not his
    ROLE_ITEM_INFO* change(int64_t uuid);              // the same, to change it: it is pushed in the answer's one update
    ROLE_ITEM_INFO& add(ROLE_ITEM_INFO);               // as it is, under a new uuid
    void remove(int64_t uuid);                         // what it wore or held is free again
    int64_t newUuid();

    // The rest of the role sync: campaigns, tasks, towers and so on. Nothing pushes these by itself.
    // Its values and mails stay empty.
    STRUCT_NS_ROLE_SELF_SYNC& role();
    const STRUCT_NS_ROLE_SELF_SYNC& role() const;

    mutable std::shared_ptr<struct RememberedProfile> profile;    // of Profile.h; never stored

private:
    friend class Sample;
    void setAccount(const std::string&);
};

// What the running answer has changed of him, and his game hasn't heard yet.
struct Untold {
    Player::Values valuesBefore;
    std::set<int64_t> added, changed, removed;
    std::vector<KeptRow> rows() { return {}; }
};
KEPT(Untold, "untold")

}    // namespace server
