/*
 * Keeps the current login in statics shared by the whole program; reset() empties texts, flag and
 * numbers together, leaving nothing of the former login.
 */
#include "Classes/public/AccountData.h"

std::string AccountData::s_AccountName;
std::string AccountData::s_AccountPasswd;
bool AccountData::s_bAccountValidate = false;
Sandboxed<int32_t> AccountData::s_iRoleID;
Sandboxed<std::string> AccountData::s_strRoleName;
Sandboxed<int32_t> AccountData::s_iSex;

void AccountData::reset() {
    s_AccountName.clear();
    s_AccountPasswd.clear();
    s_strRoleName->clear();
    s_bAccountValidate = false;
    s_iRoleID = s_iSex = 0;
}
