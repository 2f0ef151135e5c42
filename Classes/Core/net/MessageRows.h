// Many rows, found by their id. Only those who keep such a list include this.
#pragma once

#include "Classes/Core/net/MessageRow.h"

#include <unordered_map>

class MessageRows {
public:
    void add(std::initializer_list<MessageRow> rows) {
        for (const MessageRow& row : rows) byId_.emplace(row.id, row);
    }
    bool has(uint32_t id) const { return byId_.contains(id); }
    bool call(const NetworkMsg&) const;    // false: no row for this message

private:
    std::unordered_multimap<uint32_t, MessageRow> byId_;
};
