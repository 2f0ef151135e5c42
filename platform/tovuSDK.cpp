/*
 * Carries the game's account and payment requests to the phone and brings the answers back. Login
 * and SwitchLogin share one callback slot and Pay has its own; each is filled before the phone is
 * called, and the native... functions later call whatever the slot then holds. Notices about the
 * game scene go through tell to the one registered GameApplication.
 */
#include "platform/tovuSDK.h"

#include "platform/Phone.h"

#include "base/Cells.h"
#include "base/Machine.h"

// The Java class in JNI spelling, with slashes; the strings beside the method names are JNI
// signatures, so "(I)V" takes an int and returns nothing.
constexpr char sdk[] = "com/brenlow/quor/tovuSDK";

tovuSDK::LoginCallback tovuSDK::s_LoginCallback;
tovuSDK::PayCallback tovuSDK::s_PayCallback;
std::string tovuSDK::s_UserID, tovuSDK::s_Data;
GameApplication* GameApplication::s_pApp;

// ---- To the phone

static void callNoted(const char* operation, const PhoneMethod& method, const std::vector<std::string>& arguments = {}) {
    logInfo("sdk", "%s begins", operation);
    phone().call(method, arguments);
    logInfo("sdk", "%s ends", operation);
}

int tovuSDK::getKpid() { return csv::toInt(phone().call(gameClient::getKpid)); }

void tovuSDK::Login(LoginCallback callback, int kind) {
    // Stored before the call, so that an answer arriving before it returns finds this callback and
    // not the previous one.
    s_LoginCallback = callback;
    callNoted("tovuSDK::Login", {sdk, "tovuSdkLogin", "(I)V"}, {std::to_string(kind)});
}

void tovuSDK::SwitchLogin(LoginCallback callback, int kind) {
    s_LoginCallback = callback;
    callNoted("tovuSDK::SwitchLogin", {sdk, "tovuSdkonLogout", "(I)V"}, {std::to_string(kind)});
}

void tovuSDK::LoginOut() { callNoted("tovuSDK::LoginOut", {sdk, "tovuSdkExitGame", "()V"}); }

#define TEXT "Ljava/lang/String;"
// Adjacent literals join into one signature: Pay uses this three times and TEXT once, 3 x 4 + 1 =
// 13, the size of its order array.
#define FOUR_TEXTS TEXT TEXT TEXT TEXT

void tovuSDK::Pay(PayCallback callback, const std::array<std::string, 13>& order) {
    s_PayCallback = callback;
    phone().call({sdk, "Recharge", "(" FOUR_TEXTS FOUR_TEXTS FOUR_TEXTS TEXT ")V"}, {order.begin(), order.end()});
}

void tovuSDK::recordUserRole(int kind, const std::array<std::string, 8>& texts) {
    logInfo("sdk", "tovuSDK::recordUserRole-----");
    // The kind goes first as decimal text, giving nine arguments in the order of the signature:
    // one I, then eight strings.
    std::vector<std::string> arguments{std::to_string(kind)};
    arguments.insert(arguments.end(), texts.begin(), texts.end());
    phone().call({sdk, "tovuSdkRecordUserRole", "(I" FOUR_TEXTS FOUR_TEXTS ")V"}, arguments);
}

// ---- From the phone

void tovuSDK::nativeLoginResultCallback(int code, const std::string& userId, const std::string& data) {
    logInfo("sdk", "nativeLoginResultCallback... code=%d, userId=%s", code, userId);
    // The slot is not cleared, so a second result reaches the same callback. With an empty slot
    // the result is only logged.
    if (s_LoginCallback) s_LoginCallback(code, userId.c_str(), data.c_str());
}

void tovuSDK::nativePayResultCallback(int code, const std::string& message) {
    logInfo("sdk", "nativePayResultCallback... code=%d, msg=%s", code, message);
    if (s_PayCallback) s_PayCallback(code, message.c_str());
}

static void tell(void (GameApplication::*what)()) {
    // Null before a GameApplication is constructed and after it is destroyed; a notice that comes
    // then is logged and dropped.
    if (GameApplication* app = GameApplication::s_pApp) (app->*what)();
    else logError("sdk", "pApp is NULL !!!!!!");
}

void tovuSDK::nativeEnterGameScene() { tell(&GameApplication::enterGameScene); }
void tovuSDK::nativeLoginOutGameScene() { tell(&GameApplication::exitGameScene); }
