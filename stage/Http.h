// One shared HTTP client. Requests run beside the game; replies arrive on the main thread.
#pragma once

#include "base/Callback.h"

#include <functional>
#include <string>
#include <vector>

namespace stage {

struct HttpRequest {
    std::string url;    // never logged whole: queries hold device ids and signatures
    std::string body;
    bool post = false;
    std::vector<std::string> headers;
    std::string tag;    // comes back with the reply
};

struct HttpReply {
    bool success = false;    // only for 2xx
    int status = 0;          // 0: no answer
    std::string error, body, tag;
};

class Http {
public:
    virtual ~Http() = default;
    virtual void send(const HttpRequest&, const Callback<const HttpReply&>& = {}) = 0;
    virtual void setReadTimeout(int seconds) = 0;    // stays for later requests
};
Http& http();

}    // namespace stage
