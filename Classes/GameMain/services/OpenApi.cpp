/*
 * Builds the parameters of a web request, signs them with HMAC-SHA1 and sends them by GET or POST.
 * The map orders parameters by name, so signing and sending list them in the same order. getParam
 * calls getSig itself, so the signature covers what was inserted up to that moment. send puts the
 * result in the body of a POST or after the '?' of a GET.
 */
#include "Classes/GameMain/services/OpenApi.h"

#include "Classes/GameMain/services/Digests.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/public/Base64.h"
#include "base/Machine.h"
#include "base/Url.h"
#include "stage/Http.h"

OpenApiParams::OpenApiParams(std::string apiName, bool post)
    : apiName_(std::move(apiName)), applicationKey_(GameUtils::getMetaData("OPEN_API_KEY")), post_(post) {}

std::string OpenApiParams::getUrl() const { return GameUtils::getMetaData("OPEN_API_URL") + apiName_; }

// Over the values as they are; only what is sent has them encoded.
std::string OpenApiParams::getSig() const {
    std::string all;
    for (const auto& [name, value] : params_) all += (all.empty() ? "" : "&") + name + '=' + value;
    const Sha1Digest digest =
        CHMAC_SHA1::HMAC_SHA1((post_ ? "POST&" : "GET&") + urlencode(apiName_) + '&' + urlencode(all), applicationKey_ + '&');
    return base64_encode({reinterpret_cast<const char*>(digest.data()), digest.size()});
}

std::string OpenApiParams::getParam() const {
    std::string all;
    for (const auto& [name, value] : params_) all += (all.empty() ? "" : "&") + name + '=' + urlencode(value);
    // Base64 can contain '+', '/' and '=', which would be misread in a parameter string unless
    // they are encoded.
    return all + "&sig=" + urlencode(getSig());
}

void OpenApi::send(const OpenApiParams& params, const Callback<const stage::HttpReply&>& reply) {
    logInfo("group", "OpenApi URL: %s", params.getApiName());
    if (params.isPost()) stage::http().send({.url = params.getUrl(), .body = params.getParam(), .post = true}, reply);
    else stage::http().send({.url = params.getUrl() + '?' + params.getParam()}, reply);
}
