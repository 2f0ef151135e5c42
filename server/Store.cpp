#include "server/Store.h"

#include "base/Machine.h"

#include <sqlite3.h>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace server {

using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

static Statement prepare(sqlite3* db, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v2(db, sql, -1, &statement, nullptr);
    return {statement, sqlite3_finalize};
}

Store::Store(const std::string& file) : path(file) {
    std::error_code ignored;    // opening the file tells
    fs::create_directories(fs::path(path).parent_path(), ignored);
    if (!fs::exists(fs::symlink_status(path, ignored))) setUpNew();
    if (!trouble_.empty()) return;
    // SQLite would begin anew, as if nobody had ever played.
    if (!fs::exists(path, ignored))
        trouble_ = format("%s can't be used: %s is missing.", path,
                          fs::path(path).replace_filename(fs::read_symlink(path, ignored)).string());
    else if (fs::file_size(path, ignored) == 0)
        trouble_ = format("%s can't be used: the file is empty. Without it the game begins anew.", path);
    else if (!open(path)) giveUp(path);
    else fs::remove(nameOfNew(), ignored);
}

std::string Store::nameOfNew() const { return path + ".new"; }

// Under another name, since whoever is killed meanwhile leaves an empty file. If two begin at once, one of them goes on with what
// the other has set up.
void Store::setUpNew() {
    if (!open(nameOfNew())) return giveUp(nameOfNew());
    std::error_code failed, ignored;
    // What a killed game hadn't yet moved into an older file, SQLite would move into this one.
    if (!fs::exists(path, ignored)) fs::remove(path + "-wal", ignored);
    sqlite3_close(std::exchange(db_, nullptr));
    fs::create_hard_link(nameOfNew(), path, failed);
    if (failed && !fs::exists(path, ignored)) fs::rename(nameOfNew(), path, ignored);    // not every disk has links
}

// The lock that this first transaction takes is held to the end. The file belongs to its owner alone, who may write: SQLite keeps
// to what it finds when it opens one.
bool Store::open(const std::string& file) {
    std::error_code ignored;
    // Only a new one: closing a file ends every lock that this process has on it.
    if (!fs::exists(file, ignored)) std::ofstream(file, std::ios::app);
    fs::permissions(file, fs::perms::owner_read | fs::perms::owner_write, ignored);
    return sqlite3_open(file.c_str(), &db_) == SQLITE_OK &&
           run("pragma locking_mode = exclusive; pragma synchronous = normal; pragma journal_mode = wal; begin exclusive;"
               "create table if not exists kept(keeper text not null, name text not null, value text not null,"
               "primary key(keeper, name)); commit");
}

Store::~Store() { sqlite3_close(db_); }

void Store::giveUp(const std::string& file) {
    if (sqlite3_errcode(db_) == SQLITE_BUSY) trouble_ = format("Another game is already running on %s.", path);
    else trouble_ = format("%s can't be used: %s.", file, sqlite3_errmsg(db_));
}

bool Store::run(const char* sql) { return sqlite3_exec(db_, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }

Store::Rows Store::readAll() {
    Rows all;
    if (!trouble_.empty()) return all;
    const Statement select = prepare(db_, "select keeper, name, value from kept");
    const auto text = [&](int column) {
        const auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(select.get(), column));
        return std::string(bytes, size_t(sqlite3_column_bytes(select.get(), column)));
    };
    int result = SQLITE_ERROR;
    while (select && (result = sqlite3_step(select.get())) == SQLITE_ROW) all[text(0)][text(1)] = text(2);
    if (result != SQLITE_DONE) giveUp(path);
    return all;
}

bool Store::insert(const Rows& all) {
    const Statement replace = prepare(db_, "replace into kept values(?, ?, ?)");
    if (!replace) return false;
    for (const auto& [keeper, rows] : all)
        for (const auto& [name, value] : rows) {
            int place = 0;
            for (const std::string* text : {&keeper, &name, &value})
                sqlite3_bind_text(replace.get(), ++place, text->data(), int(text->size()), SQLITE_STATIC);
            if (sqlite3_step(replace.get()) != SQLITE_DONE) return false;
            sqlite3_reset(replace.get());
        }
    return true;
}

bool Store::write(const Rows& all) {
    if (!trouble_.empty()) return false;
    refusal_.clear();
    if (run("pragma synchronous = full; begin") && insert(all) && run("commit")) return true;
    refusal_ = format("%s: %s", path, sqlite3_errmsg(db_));
    logError("server", "can't save to %s", refusal_);
    run("rollback");
    return false;
}

}    // namespace server
