// The Java side of a phone, as small as it can be: it loads the game, answers its calls and logs an account in. SDKs answer
// on threads of their own.
//     java com.brenlow.quor.Phone LIBRARY SERVER-LIST-URL
package com.brenlow.quor;

import java.util.concurrent.Semaphore;
import java.util.concurrent.TimeUnit;

class GameRenderer {
    static native void nativeInit(int width, int height);
}

class tovuSDKJniCallback {
    static native void nativeLoginResultCallback(int code, String userId, String data);
    static native void nativePayResultCallback(int code, String message);
    static native void nativeEnterGameScene();
    static native void nativeLoginOutGameScene();
}

class TencentJniCallback {
    static native void nativeLoginResultCallback(int code, String openId, String token, String expiry, String a, String b, String c);
    static native void nativePayResultCallback();
    static native void nativeMidCallback(String mid);
    static native void nativeEnterGameScene();
}

class GameClient {
    static String servers;

    static String getMetaData(String key) {
        if (key.equals("SERVER_LIST_URL")) return servers;
        return key.equals("TDGA_CHANNEL_ID") ? null : "java";
    }
    static String getClinetVersion() { return "1.2.3"; }
    static String getKpid() { throw new IllegalStateException("unknown"); }
    static void setLayout() { new Thread(tovuSDKJniCallback::nativeEnterGameScene).start(); }
}

class tovuSDK {
    static final Semaphore logins = new Semaphore(0);

    static void tovuSdkLogin(int kind) {
        System.out.println("login " + kind);
        new Thread(() -> tovuSDKJniCallback.nativeLoginResultCallback(1, "刘备 \uD83D\uDC09", "ticket")).start();
    }
    static void tovuSdkRecordUserRole(int kind, String zone, String prename, String id, String name, String level, String made, String now, String vip) {
        System.out.println("role report " + kind + " on server " + zone);
        logins.release();
    }
}

public class Phone {
    public static void main(String[] arguments) throws InterruptedException {
        GameClient.servers = arguments[1];
        System.load(arguments[0]);
        new Thread(() -> GameRenderer.nativeInit(640, 1136), "game").start();
        boolean in = tovuSDK.logins.tryAcquire(10, TimeUnit.MINUTES);
        GameRenderer.nativeInit(640, 1136);        // the game goes on, and no second one starts
        TencentJniCallback.nativeEnterGameScene();
        TencentJniCallback.nativeLoginResultCallback(1, null, "token", "expiry", null, null, null);
        TencentJniCallback.nativePayResultCallback();
        TencentJniCallback.nativeMidCallback("mid");
        tovuSDKJniCallback.nativePayResultCallback(1, null);
        tovuSDKJniCallback.nativeLoginOutGameScene();        // the login offers the next one
        boolean again = tovuSDK.logins.tryAcquire(10, TimeUnit.MINUTES);
        System.out.println("logged in: " + in + ", again: " + again);
        System.out.flush();
        Runtime.getRuntime().halt(in && again ? 0 : 1);
    }
}
