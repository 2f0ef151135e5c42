// How a phone's Java side starts the game and answers it. Each entry hands plain values to a plain function.
#include "Classes/Shell/AppDelegate.h"
#include "app/jniPhone.h"
#include "base/Machine.h"
#include "platform/Host.h"

#include <atomic>
#include <thread>

#define ENTRY(result, name) extern "C" JNIEXPORT result JNICALL Java_com_brenlow_quor_##name

static std::atomic<std::thread::id> mainThread;    // while the game runs

// At once, when it comes on the main thread. What an SDK says on a thread of its own is only handed over.
template<class F> static void onMainThread(F f) {
    if (std::this_thread::get_id() == mainThread) f();
    else stage::director().post(std::move(f));
}

extern "C" JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* machine, void*) {
    setPhone(new JavaPhone(machine));    // for the whole run
    return JNI_VERSION_1_4;
}

// Comes again when the phone has made its surface anew: then the game goes on.
static void startGame(int width, int height) {
    std::thread::id none;
    if (!mainThread.compare_exchange_strong(none, std::this_thread::get_id())) return;
    stage::director().setFrameSize(float(width), float(height));
    AppDelegate game;
    runGame(game, {.headless = true});
    mainThread = std::thread::id();
}
ENTRY(void, GameRenderer_nativeInit)(JNIEnv*, jclass, jint width, jint height) { startGame(width, height); }

// ---- The distribution firm

ENTRY(void, tovuSDKJniCallback_nativeLoginResultCallback)(JNIEnv* env, jclass, jint code, jstring userId, jstring data) {
    onMainThread([code, user = textOf(env, userId), secret = textOf(env, data)] {
        tovuSDK::nativeLoginResultCallback(code, user, secret);
    });
}
ENTRY(void, tovuSDKJniCallback_nativePayResultCallback)(JNIEnv* env, jclass, jint code, jstring message) {
    onMainThread([code, text = textOf(env, message)] { tovuSDK::nativePayResultCallback(code, text); });
}
ENTRY(void, tovuSDKJniCallback_nativeEnterGameScene)(JNIEnv*, jclass) { onMainThread(tovuSDK::nativeEnterGameScene); }
ENTRY(void, tovuSDKJniCallback_nativeLoginOutGameScene)(JNIEnv*, jclass) { onMainThread(tovuSDK::nativeLoginOutGameScene); }

// ---- Another channel, whose answers the game only notes

ENTRY(void, TencentJniCallback_nativeLoginResultCallback)
(JNIEnv* env, jclass, jint code, jstring openId, jstring, jstring, jstring, jstring, jstring) {
    logInfo("sdk", "nativeLoginResultCallback... code=%d, openId=%s", code, textOf(env, openId));
}
ENTRY(void, TencentJniCallback_nativePayResultCallback)(JNIEnv*, jclass) {}
ENTRY(void, TencentJniCallback_nativeMidCallback)(JNIEnv*, jclass, jstring) {}
ENTRY(void, TencentJniCallback_nativeEnterGameScene)(JNIEnv*, jclass) { onMainThread(tovuSDK::nativeEnterGameScene); }
