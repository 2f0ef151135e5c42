// The distribution firm's accounts and payments. What the game asks goes to the phone; the answers come back on the main
// thread through the functions named native..., which the phone's side calls.
#pragma once

#include "stage/Director.h"

#include <array>
#include <string>

class tovuSDK {
public:
    // The texts are valid only during the call.
    using LoginCallback = void (*)(int code, const char* userId, const char* data);    // 1: logged in
    using PayCallback = void (*)(int code, const char* message);

    static int getKpid();    // the firm's group of servers
    static void Login(LoginCallback, int);
    static void SwitchLogin(LoginCallback, int);    // logs the account out first
    static void LoginOut();                         // the game is quitting
    static void Pay(PayCallback, const std::array<std::string, 13>& order);
    // Kinds: 1 logged in, 2 role chosen, 3 role created, 4 level up, 5 entered. Then zone, server, role id, role name, level,
    // time of creation, time of the event, VIP level.
    static void recordUserRole(int kind, const std::array<std::string, 8>&);

    static LoginCallback s_LoginCallback;    // one slot: the last caller hears the result
    static PayCallback s_PayCallback;
    static std::string s_UserID, s_Data;    // of the last login; s_Data is a credential, and never logged

    static void nativeLoginResultCallback(int code, const std::string& userId, const std::string& data);
    static void nativePayResultCallback(int code, const std::string& message);
    static void nativeEnterGameScene();       // the phone is ready
    static void nativeLoginOutGameScene();    // the player left the account in the firm's own screens
};

// What the phone wants of the game.
class GameApplication : public stage::Application {
public:
    GameApplication() { s_pApp = this; }
    ~GameApplication() override { s_pApp = nullptr; }
    virtual void enterGameScene() = 0;
    virtual void exitGameScene() = 0;

    static GameApplication* s_pApp;    // null: there is none
};
