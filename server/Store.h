// The one file in which the server keeps everything: an SQLite table of readable texts, by keeper and name.
//
//     sqlite3 players.db "select value from kept where keeper = 'zone 1 player 1000001' and name = 'values'"
#pragma once

#include "server/Kept.h"

#include <deque>

struct sqlite3;

namespace server {

class Store {
public:
    using Rows = std::map<std::string, StoredRows>;    // by keeper

    explicit Store(const std::string& path);    // nobody else can open the file while it lives
    ~Store();
    Store(const Store&) = delete;

    const std::string& trouble() const { return trouble_; }    // why it can't be used; empty when it can
    const std::string& refusal() const { return refusal_; }    // why it couldn't write; empty once it could again
    Rows readAll();
    bool write(const Rows&);    // all or none; on the disk when it returns

    // What hurried commits have changed, as it was saved last: written with the next commit that isn't hurried and succeeds. So
    // on a full disk nobody loses his pay.
    using Values = std::map<const KeptType*, std::shared_ptr<void>>;
    std::map<Keeper*, Values> unsaved;
    bool hurried = false;

    std::deque<int32_t> asMade;    // the ids of rivals, as they were made: not to be saved until something changes them

    const std::string path;

private:
    std::string nameOfNew() const;
    void setUpNew();
    bool open(const std::string& file);
    bool run(const char* sql);
    bool insert(const Rows&);
    void giveUp(const std::string& file);

    sqlite3* db_ = nullptr;
    std::string trouble_, refusal_;
};

}    // namespace server
