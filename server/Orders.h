// Orders to our server, the same for tests, play scripts and a person; never over the network.
//
//     server().order("skip 1d");            do skip 1d            ./run --do "phase guildwar fight"
//
// A feature adds its own as rows. One that takes a player is for whoever plays, or else for the next who logs in:
//
//     static void rank(Player& p, const Words& w, Answer& a) { p.role().pvpRank = w.number(0); }
//     static const Orders orders{{"rank", "N", rank}};
#pragma once

#include "server/Answers.h"

#include <chrono>
#include <stdexcept>

namespace server {

// Thrown by an order that can't be carried out. Nothing is changed then.
struct BadOrder : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What stands behind the name of an order. Asking for a word that is missing or of another kind throws.
class Words {
public:
    explicit Words(std::vector<std::string> words) : words_(std::move(words)) {}
    size_t count() const { return words_.size(); }
    const std::string& text(size_t i) const;
    int32_t number(size_t i) const;
    std::chrono::seconds duration(size_t i) const;    // 90s, 5m, 2h, 1d, 1w
    bool unread() const { return read_ < count(); }

private:
    std::vector<std::string> words_;
    mutable size_t read_ = 0;
};

struct Order {
    Order(const char* name, const char* words, void (*f)(Player&, const Words&, Answer&))
        : name(name), words(words), forPlayer(f) {}
    Order(const char* name, const char* words, void (*f)(const Words&, Answer&)) : name(name), words(words), forServer(f) {}

    const char* name;
    const char* words;    // how they go, for whoever got them wrong
    void (*forPlayer)(Player&, const Words&, Answer&) = nullptr;
    void (*forServer)(const Words&, Answer&) = nullptr;
};

struct Orders {
    Orders(std::initializer_list<Order>);
    static const Order* find(std::string_view name);
    static std::string list();    // a line for each
};

}    // namespace server
