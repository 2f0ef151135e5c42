// The game's HTTP client, against the server's pages.
#include "tests/net/Line.h"

#include "Classes/Core/net/TlogManager.h"
#include "stage/Director.h"
#include "stage/Http.h"

namespace {

struct Asker : Counted {
    void heard(const stage::HttpReply& r) { replies.push_back(r); }
    std::vector<stage::HttpReply> replies;
};

}    // namespace

TEST_F(Line, LoadsPagesBesideTheGame) {
    server->page("/echo", [](const server::Query& q) { return server::Page{q.body + q.values.at("a"), 201}; });
    server->page("/refused", [](const server::Query&) { return server::Page{"no", 503}; });
    server->page("/count", [count = 0](const server::Query&) mutable { return server::Page{std::to_string(++count)}; });
    const std::string host = format("http://127.0.0.1:%d", server->webPort());
    const auto asker = make<Asker>();
    // Sends, then steps up to three frames of 0.02 s until a reply is there. std::exchange empties
    // the list as it takes the reply; otherwise the next call would fail its check that nothing
    // has come yet. If none comes in time, the error reads "none".
    const auto ask = [&](stage::HttpRequest r) {
        stage::http().send(r, {asker.get(), &Asker::heard});
        EXPECT_TRUE(asker->replies.empty());    // never at once
        for (int frames = 0; frames < 3 && asker->replies.empty(); ++frames) stage::director().step(0.02f);
        return asker->replies.empty() ? stage::HttpReply{.error = "none"} : std::exchange(asker->replies, {})[0];
    };
    // The four bytes of the body, a zero among them, come back followed by the decoded value of a,
    // "b c": seven in all. Both strings need their length, as a plain literal would end at the
    // zero.
    stage::HttpReply r = ask({.url = host + "/echo?a=b%20c", .body = std::string("x\0y ", 4), .post = true, .tag = "mine"});
    EXPECT_TRUE(r.success);
    EXPECT_EQ(r.status, 201);
    EXPECT_EQ(r.body, std::string("x\0y b c", 7));
    EXPECT_EQ(r.tag, "mine");
    r = ask({.url = host + "/refused"});
    EXPECT_FALSE(r.success);
    EXPECT_EQ(r.status, 503);
    // Without a connection there is no status to report, so 0 and an error text set this case
    // apart from the 503 above.
    r = ask({.url = "http://127.0.0.1:1/"});
    EXPECT_FALSE(r.success);
    EXPECT_EQ(r.status, 0);
    EXPECT_NE(r.error, "");
    EXPECT_EQ(ask({.url = "file:///etc/passwd"}).body, "");    // only pages of the web are loaded

    auto gone = make<Asker>();
    stage::http().send({.url = host + "/count"}, {gone.get(), &Asker::heard});
    stage::http().send({.url = host + "/count"});
    // Drops the reference before any frame could deliver the reply. The "3" below shows that both
    // requests still reached the page, the one whose asker is gone and the one that named none.
    gone = nullptr;
    stage::director().step(0.02f);
    EXPECT_EQ(ask({.url = host + "/count"}).body, "3");
}

TEST_F(Line, ReportsTheDeviceByItsDigest) {
    std::string query;
    server->page("/DataAnalysis/DeviceLogin.php", [&](const server::Query& q) {
        for (const auto& [key, value] : q.values) query += key + '=' + value + ' ';
        return server::Page{};
    });
    TlogManager::s_host = format("http://127.0.0.1:%d", server->webPort());
    // Any other key gets "?", which would show up in the query below. The answer for getimei may
    // appear there only as a digest, and not in the log at all.
    TlogManager::s_getMetaData = [](const std::string& key) -> std::string {
        return key == "yunyingshang" ? "1" : key == "wangluomoshi" ? "wifi" : key == "getimei" ? "ABC" : "?";
    };
    TlogManager::DeviceLogin();
    stage::director().step(0.02f);
    EXPECT_EQ(query,
              "ClientVersion= CpuHardware= Density=0.000000 DeviceId=900150983cd24fb0d6963f7d28e17f72 GLRender= GLVersion= Ip= "
              "Memory=0 Network=wifi RegChannel=0 ScreenHight=0 ScreenWidth=0 SystemHardware= SystemSoftware= TelecomOper=1 "
              "dtEventTime= ");
    EXPECT_FALSE(log.has("900150983"));
    // Both are static and would reach into the tests that follow.
    TlogManager::s_getMetaData = nullptr;
    TlogManager::s_host.clear();
}
