// A player as our server keeps it: one readable text file each, `name value` line by line, in the form of wire::print.
#pragma once

#include "protocol/bag.h"
#include "protocol/guild.h"
#include "protocol/rolesync.h"

#include <memory>

namespace server {

// Things that a sample account starts with.
struct StartingItem {
    int32_t itemId{}, count{}, level{}, place{};    // the place in the line-up, 0 for none
    RECORD
};

struct Player {
    std::string file;    // its name
    std::string account;
    int32_t id{};    // of the role; 0: none yet
    std::string name;
    int64_t lastUuid{};
    std::map<int64_t, ROLE_ITEM_INFO> items;
    std::map<int64_t, ROLE_MAIL_INFO> mails;
    std::vector<StartingItem> owns;            // only in samples
    STRUCT_NS_FAMILY_ASK_FAMILY_DATA guild;    // id 0: none
    STRUCT_NS_ROLE_SELF_SYNC role;             // all else that the game keeps; its own mails stay empty

    int32_t& value(int32_t kind) { return role.base.values[kind]; }
    int32_t value(int32_t kind) const;
    int64_t newUuid() { return ++lastUuid; }

    struct Line {
        const char* name;
        wire::Field value;
    };
    std::vector<Line> lines();    // what the file holds
};

class Players {
public:
    explicit Players(std::string folder);    // in the writable one; reads all that are there

    // The player of an account, at first a copy of the package's file for that account, or of the one for newcomers.
    // Null when the name can't be one, or when the file can't be read: it is left as it is.
    // An account has a player in each zone, which is a world of its own.
    Player* open(const std::string& account, int zone = 1);
    Player* withRoleName(const std::string& name);
    std::vector<const Player*> inZoneOf(const Player&) const;    // all with a role, himself too
    void giveRole(Player&, const std::string& name);
    bool save(Player&);

private:
    std::unique_ptr<Player> read(const std::string& text, const std::string& where);

    std::string folder_;
    std::map<std::string, std::unique_ptr<Player>> all_;    // by file name; null for a file that can't be read
    int32_t lastId_ = 100000;
};

}    // namespace server
