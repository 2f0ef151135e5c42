/*
 * Turns what the game reports into lines of text or into calls to the phone. The TDCC classes
 * format each report and append it to one shared, bounded list, which reported() hands out. The
 * other two services keep nothing here: they pass through tell(), which logs the operation and
 * calls a Java method with its arguments written as text.
 */
#include "platform/Analytics.h"

#include "platform/Phone.h"

#include "base/Machine.h"

// The list is created at the first use and not destroyed, so reports made while the program shuts
// down still find it.
std::deque<std::string>& reported() {
    static auto& lines = *new std::deque<std::string>;
    return lines;
}

template<class... A> static void report(const char* form, const A&... a) {
    constexpr size_t kept = 1000;
    reported().push_back(format(form, a...));
    // Drops the oldest line once there are more than 1000, so the 1001st report pushes out the
    // first.
    if (reported().size() > kept) reported().pop_front();
}

TDCCAccount* TDCCAccount::current = nullptr;

// There is one account object whatever the id; the id itself goes into the report alone. After the
// first call current is no longer null.
TDCCAccount* TDCCAccount::setAccount(const std::string& id) {
    static TDCCAccount one;
    report("setAccount %s", id);
    return current = &one;
}
void TDCCAccount::setAccountName(const std::string& name) { report("setAccountName %s", name); }
void TDCCAccount::setAccountType(int type) { report("setAccountType %d", type); }
void TDCCAccount::setGameServer(const std::string& server) { report("setGameServer %s", server); }
void TDCCAccount::setGender(int gender) { report("setGender %d", gender); }
void TDCCAccount::setLevel(int level) { report("setLevel %d", level); }

void TDCCItem::onPurchase(const std::string& item, int count, double price) {
    report("onPurchase %s %d %.2f", item, count, price);
}
void TDCCItem::onUse(const std::string& item, int count) { report("onUse %s %d", item, count); }
void TDCCVirtualCurrency::onReward(double amount, const std::string& reason) { report("onReward %.2f %s", amount, reason); }
void TDCCMission::onBegin(const std::string& mission) { report("onBegin %s", mission); }
void TDCCMission::onFailed(const std::string& mission, const std::string& reason) { report("onFailed %s %s", mission, reason); }
void TDCCMission::onCompleted(const std::string& mission) { report("onCompleted %s", mission); }

void TDCCTalkingDataGA::onEvent(const std::string& name, const std::map<std::string, std::string>& values) {
    std::string all;
    // A map runs in the order of its keys, so equal values give equal lines: Hero with HeroRed 2
    // and Level 5 becomes "onEvent Hero HeroRed=2 Level=5". Without values the name stands alone.
    for (const auto& [key, value] : values) all += " " + key + "=" + value;
    report("onEvent %s%s", name, all);
}

// ---- Through the phone

#define TEXT "Ljava/lang/String;"

static void tell(const char* owner, const char* operation, const char* method, const char* signature,
                 const std::vector<std::string>& arguments) {
    logInfo("sdk", "%s", operation);
    phone().call({owner, method, signature}, arguments);
}
static std::string text(bool on) { return on ? "true" : "false"; }

constexpr char reYun[] = "com/brenlow/quor/ReYunSDK", touTiao[] = "com/brenlow/quor/TouTiaoSDK";

void ReYunSdk::RY_Register(const std::string& account) {
    tell(reYun, "ReYunSdk::RY_Register", "ReYunRegister", "(" TEXT ")V", {account});
}
void ReYunSdk::RY_Login(const std::string& account) { tell(reYun, "ReYunSdk::RY_Login", "ReYunLogin", "(" TEXT ")V", {account}); }
void ReYunSdk::RY_SetPayment(const std::string& a, const std::string& b, const std::string& c, float amount) {
    // The amount travels as text with six decimals: 6.5 becomes "6.500000".
    tell(reYun, "ReYunSdk::RY_SetPayment", "ReYunSetPayment", "(" TEXT TEXT TEXT "F)V", {a, b, c, format("%f", amount)});
}
void ReYunSdk::RY_ReYunSetEvent(const std::string& name) {
    tell(reYun, "ReYunSdk::RY_ReYunSetEvent", "ReYunSetEvent", "(" TEXT ")V", {name});
}

void TouTiaoSdk::TouTiao_Register(const std::string& a, bool b) {
    tell(touTiao, "TouTiaoSdk::TouTiao_Register", "TouTiaoSetRegister", "(" TEXT "Z)V", {a, text(b)});
}
void TouTiaoSdk::TouTiao_SetPayment(const std::string& a, const std::string& b, const std::string& c, int d, const std::string& e,
                                    const std::string& f, bool g, int h) {
    // Eight arguments for eight types: three strings, an int, two strings, a boolean and an int.
    tell(touTiao, "TouTiaoSdk::TouTiao_SetPayment", "TouTiaoSetPurchase", "(" TEXT TEXT TEXT "I" TEXT TEXT "ZI)V",
         {a, b, c, std::to_string(d), e, f, text(g), std::to_string(h)});
}
void TouTiaoSdk::TouTiao_SetUpdateLevel(int level) {
    tell(touTiao, "TouTiaoSdk::TouTiao_SetUpdateLevel", "TouTiaoSetUpdateLevel", "(I)V", {std::to_string(level)});
}
