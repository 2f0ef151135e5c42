/*
 * Finds out which chat group the guild has, and keeps its id, name and join key together with a
 * bind state for the screens. getGroupOpenId starts a chain: a good answer leads on to
 * getGroupInfo, whose answer sets state 3 or falls back to 0. The handlers read a reply through
 * Answer, while tell and forget store the state and broadcast it. A group id or name that differs
 * from the guild's is also sent to the game server.
 */
#include "Classes/GameMain/services/QQGroupData.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/services/OpenApi.h"
#include "Classes/GameMain/services/ServiceAnswer.h"
#include "base/Machine.h"
#include "protocol/MessageId.h"
#include "protocol/account.h"
#include "stage/Http.h"

#include <cjson/cJSON.h>

using stage::HttpReply;

namespace {

// A log-out makes a new one, so that no late reply reaches the next account.
struct RoleChatGroup {
    Ref<QQGroupData> data = make<QQGroupData>();
};

}    // namespace

ROLE_STATE(RoleChatGroup)

QQGroupData* QQGroupData::getInstance() { return role<RoleChatGroup>().data.get(); }

static CSFamilyCommon& guild() { return role<RoleGuild>().guild.common; }

// ---- Requests

void QQGroupData::getGroupOpenId(int unionId) {
    // State 0 is not announced here, since nothing is known yet; the request goes out in either
    // case.
    if (bindState_ >= 1 && bindState_ <= 3) broadcast(chatGroupChanged, bindState_);
    const ServerInfo* server = Servers::getCurrentServer();
    OpenApiParams params("/v3/qqgroup/get_group_openid");
    params.insertParam("unionid", std::to_string(unionId));
    params.insertParam("zoneid", server ? server->newzoneid : "");
    OpenApi::send(params, {this, &QQGroupData::onGetGroupOpenId});
}

void QQGroupData::getGroupInfo(const std::string& groupOpenId) {
    OpenApiParams params("/v3/qqgroup/get_group_info");
    params.insertParam("group_openid", groupOpenId);
    OpenApi::send(params, {this, &QQGroupData::onGetGroupInfo});
}

void QQGroupData::getJoinKey(const std::string& groupOpenId) {
    OpenApiParams params("/v3/qqgroup/get_join_group_key");
    params.insertParam("group_openid", groupOpenId);
    OpenApi::send(params, {this, &QQGroupData::onGetJoinKey});
}

void QQGroupData::unbindGroup(const std::string& groupOpenId, int unionId) {
    OpenApiParams params("/v3/qqgroup/unbind_qqgroup", true);
    params.insertParam("group_openid", groupOpenId);
    params.insertParam("union_id", std::to_string(unionId));
    OpenApi::send(params, {this, &QQGroupData::onUnbindGroup});
}

// ---- Answers

namespace {

// What the service says; the log gets no more of it than its "ret", since the rest can be a key.
struct Answer {
    Answer(const HttpReply& reply, const char* what, const char* wanted = nullptr) {
        const ServiceAnswer answer(reply.success ? reply.body : "");
        const cJSON* found = wanted ? answer[wanted] : nullptr;
        // The text is copied because the parsed tree dies with the local answer at the end of this
        // constructor.
        if (cJSON_IsString(found)) text = found->valuestring;
        // An answer without a numeric "ret" becomes -1, which can't pass for the 0 of success.
        ret = answer.ret().value_or(-1);
        // A "ret" of 0 is not enough when a field was wanted: without that string the request
        // counts as failed.
        succeeded = ret == 0 && (!wanted || cJSON_IsString(found));
        if (answer.ret()) logInfo("group", "%s ret : %d", what, ret);
        else logError("group", "%s Failed : %d %s", what, reply.status, reply.error);
    }
    bool is(std::initializer_list<int> values) const { return std::ranges::count(values, ret) > 0; }

    int ret;
    std::string text;
    bool succeeded;
};

}    // namespace

void QQGroupData::tell(int bindState) {
    // Stored before the broadcast, so that a listener who asks bindState() gets the new value.
    bindState_ = bindState;
    broadcast(chatGroupChanged, bindState);
}

// Drops the name and join key before telling, so that listeners don't read those of a group that
// is gone. groupOpenId_ stays.
void QQGroupData::forget(int bindState) {
    groupName_.clear();
    joinKey_.clear();
    tell(bindState);
}

void QQGroupData::onGetGroupOpenId(const HttpReply& reply) {
    const Answer answer(reply, "onGetGroupOpenId", "group_openid");
    // 2002 becomes state 1 and 2003 becomes state 2. 2001 and 2004 leave the state as it was, but
    // it is broadcast again, so waiting screens still hear an answer.
    if (answer.is({2001, 2002, 2003, 2004})) return tell(answer.ret == 2002 ? 1 : answer.ret == 2003 ? 2 : bindState_);
    if (!answer.succeeded) return tell(0);
    groupOpenId_ = answer.text;
    getGroupInfo(groupOpenId_);    // its answer tells the screens
    constexpr int leader = 0;
    // Members other than the leader don't report the id. Storing it in groupKey before sending
    // keeps the next answer with the same id from being reported again.
    if (role<RoleGuild>().guildJob != leader || guild().groupKey == groupOpenId_) return;
    guild().groupKey = groupOpenId_;
    ClientNetwork::SendData(SOCKET_GAME, MessageId::SetGroupId, STRUCT_NC_ROLE_SET_QQGROUP_OPENID{groupOpenId_});
}

void QQGroupData::onGetGroupInfo(const HttpReply& reply) {
    const Answer answer(reply, "onGetGroupInfo", "group_name");
    // These codes also clear the name and join key; the other failures, below, set state 0 and
    // keep both.
    if (answer.is({2001, 2002, 2003, 2006, 2007})) return forget(0);
    if (!answer.succeeded) return tell(0);
    groupName_ = answer.text;
    if (groupName_ != guild().groupName)
        ClientNetwork::SendData(SOCKET_GAME, MessageId::SetGroupName, STRUCT_ROLE_REFRESH_QQGROUP_NAME{groupName_});
    tell(3);
}

void QQGroupData::onGetJoinKey(const HttpReply& reply) {
    const Answer answer(reply, "onGetJoinKey", "join_group_key");
    // A failed request leaves the earlier key in place, so listeners must go by the flag in the
    // broadcast.
    if (answer.succeeded) joinKey_ = answer.text;
    broadcast(joinKeyAnswered, answer.succeeded);
}

void QQGroupData::onUnbindGroup(const HttpReply& reply) {
    if (Answer(reply, "onUnbindGroup").succeeded) {
        // State 1 has to be set before the new request: getGroupOpenId announces the state it
        // finds, which would otherwise still be that of the old group.
        forget(1);
        getGroupOpenId(guild().groupId);
    }
    // Sent after a failure too, and without a result; the bind state shows whether anything
    // changed.
    broadcast(unbindAnswered);
}
