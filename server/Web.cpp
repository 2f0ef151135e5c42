/*
 * Keeps the pages by path, and turns the bytes of an HTTP request into a Query and a Page into the
 * bytes of an answer. parse can be called again as more arrives: until head and body are whole it
 * returns 0 and leaves the Query as it was.
 */
#include "server/Web.h"

#include "base/Cells.h"
#include "base/Format.h"
#include "base/Lookup.h"
#include "base/Url.h"

#include <algorithm>

namespace server {

static std::map<std::string, PageMaker>& pages() {
    static std::map<std::string, PageMaker> all;
    return all;
}

Pages::Pages(const char* path, PageMaker maker) { pages()[path] = std::move(maker); }

const PageMaker* Pages::find(const std::string& path) { return findIn(pages(), path); }

std::map<std::string, std::string> pairs(std::string_view text) {
    std::map<std::string, std::string> values;
    while (!text.empty()) {
        const std::string_view pair = text.substr(0, text.find('&'));
        // Both ends are clamped, so a name without "=" gets an empty value: "a&b=2" gives a as ""
        // and b as "2". Of a name that comes twice, the last counts.
        const size_t equals = std::min(pair.find('='), pair.size());
        values[urldecode(pair.substr(0, equals))] = urldecode(pair.substr(std::min(equals + 1, pair.size())));
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
    }
    return values;
}

size_t parse(const std::string& received, Query& out) {
    const size_t head = received.find("\r\n\r\n");
    if (head == std::string::npos) return 0;
    std::string names = received.substr(0, head);
    std::ranges::transform(names, names.begin(), [](unsigned char c) { return std::tolower(c); });
    const size_t length = names.find("\r\ncontent-length:");
    const size_t body = length == std::string::npos ? 0 : size_t(std::max(csv::toInt(names.substr(length + 17)), 0));
    if (received.size() < head + 4 + body) return 0;
    out.body = received.substr(head + 4, body);

    // The address lies between the first two spaces: "GET /list?a=1 HTTP/1.1" gives the path
    // "/list" and a as "1". It is split before it is decoded, so an encoded question mark stays
    // part of the path.
    const size_t from = received.find(' ') + 1;
    const std::string address = received.substr(from, received.find(' ', from) - from);
    const size_t mark = std::min(address.find('?'), address.size());
    out.path = urldecode(address.substr(0, mark));
    out.values = pairs(std::string_view(address).substr(std::min(mark + 1, address.size())));
    return head + 4 + body;
}

std::string print(const Page& page) {
    return format("HTTP/1.1 %d %s\r\nContent-Length: %d\r\nConnection: close\r\n\r\n", page.status,
                  page.status == 200 ? "OK" : "Refused", page.body.size()) +
           page.body;
}

}    // namespace server
