// What login, role creation and reconnect have in common.
#pragma once

#include "protocol/login.h"

void noteAccount(const char* userId, const char* data);      // the distribution firm has logged it in
STRUCT_NCS_LOGIN_VALIDATE_TOVU_REQUEST validateRequest();    // of the account, for the chosen server
void playRole(int32_t id, const std::string& name, bool female, int level,
              bool isNew);                                      // notes and reports who plays from now on
STRUCT_NC_ROLE_LOGIN_READY loginReady();                        // the game is loaded: asks for all about the player
std::string freezeText(const STRUCT_NS_LOGIN_FREEZED_INFO&);    // how long the account stays frozen
