/*
 * Gives parse() growing beginnings of a GET request and then a POST request with a body, and
 * checks the length it returns and what it leaves in the Query.
 */
#include "server/Web.h"

#include <gtest/gtest.h>

using namespace server;

TEST(Web, TakesRequestsApart) {
    Query q;
    const std::string get = "GET /servers?platform=19&name=Zhao%20Yun+1&empty HTTP/1.1\r\nHost: x\r\n\r\n";
    for (size_t i = 0; i < get.size(); ++i) EXPECT_EQ(parse(get.substr(0, i), q), 0u) << i;
    EXPECT_EQ(parse(get + "next", q), get.size());
    EXPECT_EQ(q.path, "/servers");
    EXPECT_EQ(q.values, (std::map<std::string, std::string>{{"platform", "19"}, {"name", "Zhao Yun 1"}, {"empty", ""}}));

    // The header is found whatever its case.
    const std::string post = "POST / HTTP/1.1\r\ncontent-LENGTH: 5\r\n\r\nhello";
    EXPECT_EQ(parse(post.substr(0, post.size() - 1), q), 0u);
    EXPECT_EQ(parse(post, q), post.size());
    EXPECT_EQ(q.body, "hello");
}
