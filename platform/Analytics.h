// The services that count what players do. They are simulated: what the game reports is kept for tests to read.
#pragma once

#include <deque>
#include <map>
#include <string>

// The latest reports, each a line: "onEvent Hero HeroRed=2".
std::deque<std::string>& reported();

class TDCCAccount {
public:
    static TDCCAccount* setAccount(const std::string& id);    // whose play is reported from now on
    static TDCCAccount* current;                              // null: nobody's yet
    void setAccountName(const std::string&);
    void setAccountType(int);
    void setGameServer(const std::string&);
    void setGender(int);    // 1 a man, 2 a woman
    void setLevel(int);
};

struct TDCCItem {
    static void onPurchase(const std::string& item, int count, double priceOfOne);
    static void onUse(const std::string& item, int count);
};

struct TDCCVirtualCurrency {
    static void onReward(double amount, const std::string& reason);
};

struct TDCCMission {
    static void onBegin(const std::string& mission);
    static void onCompleted(const std::string& mission);
    static void onFailed(const std::string& mission, const std::string& reason);
};

struct TDCCTalkingDataGA {
    static void onEvent(const std::string& name, const std::map<std::string, std::string>& values);
};

// Two services that are told through the phone.
struct ReYunSdk {
    static void RY_Register(const std::string& account);
    static void RY_Login(const std::string& account);
    static void RY_SetPayment(const std::string&, const std::string&, const std::string&, float);
    static void RY_ReYunSetEvent(const std::string& name);
};

struct TouTiaoSdk {
    static void TouTiao_Register(const std::string&, bool);
    static void TouTiao_SetPayment(const std::string&, const std::string&, const std::string&, int, const std::string&,
                                   const std::string&, bool, int);
    static void TouTiao_SetUpdateLevel(int);
};
