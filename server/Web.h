// What our server answers over HTTP: pages, each a function of what was asked.
//
//     static Page list(const Query&) { return {"..."}; }
//     PAGE("/servers", list)
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace server {

class Answer;

struct Query {
    std::string path;
    std::map<std::string, std::string> values;                            // behind the question mark, decoded
    std::string body;                                                     // of a POST
    uint16_t gamePort = 0;                                                // where this server's game line is
    bool canSave = true;                                                  // else nobody can play on it
    std::function<bool(const std::function<void(Answer&)>&)> transact;    // for a page that changes something; false: undone
};
struct Page {
    std::string body;
    int status = 200;
};
using PageMaker = std::function<Page(const Query&)>;

struct Pages {
    Pages(const char* path, PageMaker);
    static const PageMaker* find(const std::string& path);
};

std::map<std::string, std::string> pairs(std::string_view text);    // "name=value&name=value", decoded
extern std::string openApiKey;    // with which requests about chat groups must be signed; empty: none is answered

// A whole request out of what has arrived: the number of bytes it takes, 0 while something is missing.
size_t parse(const std::string& received, Query& out);
std::string print(const Page&);

}    // namespace server

#define PAGE(path, maker) static const Pages maker##_listed{path, maker};
