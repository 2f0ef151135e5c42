// A second player without a game: he sends requests, and keeps what he is told. Each call returns when it is answered.
//
//     BareLine& comrade = server().bareLine("comrade");
//     EXPECT_EQ(comrade.ask<STRUCT_NS_ROLE_MAIL_TAKE>(STRUCT_NC_ROLE_MAIL_TAKE{1}).result, 0);
//     EXPECT_EQ(comrade.heard<STRUCT_NS_ROLE_MAIL_ADD>().size(), 1u);
#pragma once

#include "server/Server.h"

namespace server {

class BareLine {
public:
    BareLine(Server&, std::string account, int32_t zone);
    ~BareLine();

    void logIn();    // also again; an account without a role gets one of its own name
    void logOut();
    int32_t roleId() const { return session_.player ? session_.player->id : 0; }

    template<class R> void send(const R& request) { send(R::message_id_, request); }
    template<class R> void send(uint32_t id, const R& request) { sendField(id, wire::field(const_cast<R&>(request))); }
    void sendField(uint32_t id, const wire::Field& request);
    // The reply. It throws when there is none.
    template<class Reply, class R> Reply ask(const R& request) { return ask<Reply>(R::message_id_, request); }
    template<class Reply, class R> Reply ask(uint32_t id, const R& request) {
        forget();
        send(id, request);
        return last<Reply>(catalogue::message(id)->answer);
    }

    // What he has been told since the last ask(), logIn() or forget().
    std::vector<uint32_t> ids(const std::set<uint32_t>& among = {}) const;    // in their order; by default all
    std::vector<std::string> bodies(uint32_t id) const;
    template<class R> std::vector<R> heard(uint32_t id = R::message_id_) const {
        std::vector<R> records;
        for (const std::string& body : bodies(id)) records.push_back(read<R>(body));
        return records;
    }
    template<class R> R last(uint32_t id = R::message_id_) const { return read<R>(lastBody(id)); }    // throws without one
    void forget();

    [[nodiscard]] std::string order(const std::string& text);     // as the server's, for him
    void happen(const std::function<void(Player&, Answer&)>&);    // also to look at what is kept for him

private:
    template<class R> static R read(const std::string& body) {
        R record;
        readInto(body, wire::field(record));
        return record;
    }
    static void readInto(const std::string& body, const wire::Field&);
    std::string lastBody(uint32_t id) const;

    Server& server_;
    const std::string account_;
    const int32_t zone_;
    Session session_;
    std::vector<std::pair<uint32_t, std::string>> heard_;
};

}    // namespace server
