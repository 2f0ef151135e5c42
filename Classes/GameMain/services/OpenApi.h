// Signed requests to the service that hosts the guilds' chat groups. Its address and our key there are settings of the phone.
#pragma once

#include "base/Callback.h"

#include <map>
#include <string>

namespace stage {
struct HttpReply;
}

class OpenApiParams {
public:
    explicit OpenApiParams(std::string apiName, bool post = false);
    void insertParam(const std::string& name, const std::string& value) { params_[name] = value; }

    const std::string& getApiName() const { return apiName_; }    // the path: "/v3/qqgroup/get_group_info"
    bool isPost() const { return post_; }
    std::string getUrl() const;
    std::string getSig() const;
    std::string getParam() const;    // signed

private:
    std::string apiName_, applicationKey_;
    bool post_;
    std::map<std::string, std::string> params_;
};

struct OpenApi {
    static void send(const OpenApiParams&, const Callback<const stage::HttpReply&>&);
};
