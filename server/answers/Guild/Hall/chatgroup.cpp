// The service that hosts chat groups. Every guild has one until it is unbound. Requests are signed.
#include "server/Answers.h"
#include "server/Web.h"
#include "server/answers/Guild/Hall/texts.h"

#include "base/Format.h"
#include "base/Url.h"
#include "protocol/account.h"

#include <cryptopp/base64.h>
#include <cryptopp/filters.h>
#include <cryptopp/hmac.h>
#include <cryptopp/sha.h>
#include <set>

namespace server {

// As long as this is empty, group() turns every request down, whatever its signature.
std::string openApiKey;

namespace {

// Only what has been unbound is stored, by the id the request names. Nothing here takes an id out
// again, so an unbound guild stays without a group.
struct UnboundGroups {
    std::set<std::string> guilds;
    FIELDS(guilds)
};

}    // namespace

KEPT(UnboundGroups, "unboundGroups")

static std::string signatureOf(const Query& ask, const std::map<std::string, std::string>& values) {
    std::string all, signature;
    // The map hands out names in ascending order, which both sides must share. The signature can't
    // cover itself, so b=2, a=1 and sig=x give "a=1&b=2".
    for (const auto& [name, value] : values)
        if (name != "sig") all += (all.empty() ? "" : "&") + name + '=' + value;
    // Path and pairs are encoded once more as a whole, so the only bare '&' in the text are the
    // two that part its three pieces. The key ends in '&' even though no second secret follows.
    const std::string text = (ask.body.empty() ? "GET&" : "POST&") + urlencode(ask.path) + '&' + urlencode(all),
                      key = openApiKey + '&';
    CryptoPP::HMAC<CryptoPP::SHA1> hmac(reinterpret_cast<const CryptoPP::byte*>(key.data()), key.size());
    // The last false keeps the encoder from inserting line breaks, which would spoil the
    // comparison. The filters made with new belong to the chain, which deletes them; hmac is only
    // referred to.
    CryptoPP::StringSource(
        text, true, new CryptoPP::HashFilter(hmac, new CryptoPP::Base64Encoder(new CryptoPP::StringSink(signature), false)));
    return signature;
}

// A group's key is "group-" plus the id, so it can be made and taken apart without a table. The
// map isn't const because operator[] enters a missing name as empty text.
static Page answerTo(const std::string& what, std::map<std::string, std::string>& values, std::set<std::string>& unbound) {
    if (what == "get_group_openid") {
        const std::string& guild = values["unionid"];
        return {unbound.contains(guild) ? R"({"ret":2002})" : format(R"({"ret":0,"group_openid":"group-%s"})", guild)};
    }
    if (what == "unbind_qqgroup") {
        // The id is inserted only if the key fits it: union_id 12 needs "group-12". A second
        // unbinding inserts nothing and gets 2002 as well.
        const bool known = values["group_openid"] == "group-" + values["union_id"] && unbound.insert(values["union_id"]).second;
        return {format(R"({"ret":%d})", known ? 0 : 2002)};
    }
    const std::string& id = values["group_openid"];
    if (!id.starts_with("group-") || unbound.contains(id.substr(6))) return {R"({"ret":2006})"};
    return {what == "get_group_info" ? R"({"ret":0,"group_name":"Round the fire"})"
                                     : R"({"ret":0,"join_group_key":"key to )" + id + "\"}"};
}

static Page group(const Query& ask) {
    std::map<std::string, std::string> values = ask.body.empty() ? ask.values : pairs(ask.body);
    if (openApiKey.empty() || values["sig"] != signatureOf(ask, values)) return {R"({"ret":-1,"msg":"signature"})"};
    Page page;
    // The unbound ids are part of the kept state, so they are read and changed only inside the
    // transaction; the page is carried out of it by reference.
    ask.transact([&](Answer& a) {
        page = answerTo(ask.path.substr(ask.path.rfind('/') + 1), values, a.worlds.kept<UnboundGroups>().guilds);
    });
    return page;
}

static const Pages pages[] = {{"/v3/qqgroup/get_group_openid", group},
                              {"/v3/qqgroup/get_group_info", group},
                              {"/v3/qqgroup/get_join_group_key", group},
                              {"/v3/qqgroup/unbind_qqgroup", group}};

// What the game tells us about the group. We can't check it, so only the leader's word counts.
static void note(std::string Guild::* field, const std::string& text, const Player& p, Answer& a) {
    constexpr size_t longest = 100;
    // Text that fails the check, or a sender who leads no guild, changes nothing and gets no
    // refusal.
    if (const Guild* guild = guildLedBy(p); guild && isGuildText(text, longest)) toChange(*guild, a).*field = text;
}
static void identify(const Player& p, const STRUCT_NC_ROLE_SET_QQGROUP_OPENID& ask, Answer& a) {
    note(&Guild::groupKey, ask.openId, p, a);
}
static void name(const Player& p, const STRUCT_ROLE_REFRESH_QQGROUP_NAME& ask, Answer& a) {
    note(&Guild::groupName, ask.name, p, a);
}
ANSWERS(identify, name)

}    // namespace server
