// The one file in which the server keeps everything: an SQLite table of readable texts, by keeper and name.
//
//     sqlite3 players.db "select value from kept where keeper = 'zone 1 player 1000001' and name = 'values'"
#pragma once

#include "server/Kept.h"

struct sqlite3;

namespace server {

class Store {
public:
    using Rows = std::map<std::string, StoredRows>;    // by keeper

    explicit Store(const std::string& path);    // nobody else can open the file while it lives
    ~Store();
    Store(const Store&) = delete;

    const std::string& trouble() const { return trouble_; }    // why it can't be used; empty when it can
    Rows readAll();
    bool write(const Rows&);    // all or none; on the disk when it returns, unless hurried

    // Hurried, writes are only gathered. They are saved when that ends, or on a full disk with the next write that succeeds: so
    // nobody loses his pay.
    void setHurried(bool);

private:
    bool run(const char* sql);
    bool insert(const Rows&);
    bool save(const Rows&, const char* begin);
    void giveUp();

    const std::string path_;
    sqlite3* db_ = nullptr;
    bool hurried_ = false;
    Rows gathered_;
    std::string trouble_;
};

}    // namespace server
