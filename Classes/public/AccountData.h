// Who is logged in. Rules may ask for the role, and so our server has its own; the account is the game's alone.
#pragma once

#include "base/Sandbox.h"

#include <cstdint>
#include <string>

struct AccountData {
    static std::string s_AccountName;      // the user id of the channel, or the name typed in the form
    static std::string s_AccountPasswd;    // in memory only: never stored or logged
    static bool s_bAccountValidate;
    static Sandboxed<int32_t> s_iRoleID;
    static Sandboxed<std::string> s_strRoleName;
    static Sandboxed<int32_t> s_iSex;    // 0 is a man

    static void reset();    // nobody is logged in

    static void setAccountName(const std::string& name) { s_AccountName = name; }
    static const std::string& getAccountName() { return s_AccountName; }
};
