// The chat group that a guild can be bound to, outside of the game. What becomes of a request, screens hear by local messages.
#pragma once

#include "base/Counted.h"

#include <string>

namespace stage {
struct HttpReply;
}

class QQGroupData : public Counted {
public:
    static QQGroupData* getInstance();    // of the account that is logged in

    void getGroupOpenId(int unionId);    // and its name; what is known already is told at once
    void getGroupInfo(const std::string& groupOpenId);
    void getJoinKey(const std::string& groupOpenId);
    void unbindGroup(const std::string& groupOpenId, int unionId);

    int bindState() const { return bindState_; }    // 0 unknown, 1 none, 2 not in it, 3 bound
    const std::string& groupName() const { return groupName_; }
    const std::string& joinKey() const { return joinKey_; }

private:
    void onGetGroupOpenId(const stage::HttpReply&);
    void onGetGroupInfo(const stage::HttpReply&);
    void onGetJoinKey(const stage::HttpReply&);
    void onUnbindGroup(const stage::HttpReply&);
    void forget(int bindState);
    void tell(int bindState);

    std::string groupOpenId_, groupName_, joinKey_;
    int bindState_ = 0;
};
