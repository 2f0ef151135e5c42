// The phone around the game. The game calls its methods by name, with text arguments; one that is missing is skipped and
// gives the empty text. Here a simulated phone answers.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct PhoneMethod {
    const char* owner;    // the class that has it, and its signature, as a real phone wants to know them
    const char* name;
    const char* signature;
};

class Phone {
public:
    virtual ~Phone() = default;
    virtual std::string call(const PhoneMethod&, const std::vector<std::string>& arguments) = 0;
    std::string call(const PhoneMethod& m) { return call(m, {}); }
};
Phone& phone();
void setPhone(Phone*);    // null: back to the simulated one

namespace gameClient {

inline constexpr char activity[] = "com/brenlow/quor/GameClient";
inline constexpr PhoneMethod getMetaData{activity, "getMetaData", "(Ljava/lang/String;)Ljava/lang/String;"};
inline constexpr PhoneMethod getClinetVersion{activity, "getClinetVersion", "()Ljava/lang/String;"};
inline constexpr PhoneMethod getKpid{activity, "getKpid", "()Ljava/lang/String;"};
inline constexpr PhoneMethod setResExtracting{activity, "setResExtracting", "(Z)V"};
inline constexpr PhoneMethod setLayout{activity, "setLayout", "()V"};    // answers by letting the game in: see tovuSDK
inline constexpr PhoneMethod PlayVideo{activity, "PlayVideo", "(Ljava/lang/String;)V"};
inline constexpr PhoneMethod StopVideo{activity, "StopVideo", "()V"};

}    // namespace gameClient

// What it says about itself stands in phone.plist: in the package, and in the player's own folder, whose values win.
// Its distribution firm logs `account` in and answers with the next frame, as a test or play script wants it.
class SimulatedPhone : public Phone {
public:
    using Arguments = std::vector<std::string>;
    SimulatedPhone() { reset(); }
    SimulatedPhone(const SimulatedPhone&) = delete;
    void reset();    // as at the start: for tests
    using Phone::call;
    std::string call(const PhoneMethod&, const Arguments&) override;

    std::map<std::string, std::string> metaData;
    std::map<std::string, std::function<std::string(const Arguments&)>, std::less<>> methods;    // a test replaces or removes one
    std::deque<std::string> calls;    // the latest, "getMetaData getimei"

    std::string account;
    enum Answer { Silence = -1, Refusal = 0, Success = 1, Cancel = 2 };
    Answer login, payment;
    std::map<std::string, int> receipts;    // the money that it has taken, by order

private:
    void answerLogin() const;
    void pay(const std::string& order, int money);
    void reportPayment(const std::string& order, int money);
};
SimulatedPhone& simulatedPhone();
