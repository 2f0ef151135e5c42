#include "platform/Phone.h"

#include "platform/tovuSDK.h"

#include "base/Files.h"
#include "base/Lookup.h"
#include "base/PropertyList.h"
#include "stage/Director.h"

static Phone*& current() {
    static Phone* one = nullptr;
    return one;
}

Phone& phone() { return current() ? *current() : simulatedPhone(); }
void setPhone(Phone* p) { current() = p; }

SimulatedPhone& simulatedPhone() {
    static auto& one = *new SimulatedPhone;
    return one;
}

void SimulatedPhone::reset() {
    account = "player";
    login = payment = Success;
    calls.clear();
    methods.clear();
    metaData.clear();
    const std::string name = "phone.plist";
    for (const std::string& file : {name, files::writablePath() + name}) {
        if (!files::exists(file)) continue;
        const PropertyList facts = PropertyList::read(file);
        for (const PropertyList& fact : facts.items()) metaData[fact.key()] = fact.text();
    }

    const auto fact = [this](const char* key) { return [=, this](const Arguments&) { return metaData[key]; }; };
    methods["getMetaData"] = [this](const Arguments& a) { return valueIn(metaData, a.at(0)); };
    methods["getClinetVersion"] = fact("version");
    methods["getKpid"] = fact("kpid");
    methods["setLayout"] = [](const Arguments&) {
        stage::director().post(tovuSDK::nativeEnterGameScene);
        return "";
    };
    const auto logIn = [this](const Arguments&) {
        stage::director().post([this] { answerLogin(); });
        return "";
    };
    methods["tovuSdkLogin"] = logIn;
    methods["tovuSdkonLogout"] = logIn;
    methods["Recharge"] = [this](const Arguments&) {
        if (payment != Silence)
            stage::director().post(
                [code = payment] { tovuSDK::nativePayResultCallback(code, code == Success ? "paid" : "not paid"); });
        return "";
    };
}

void SimulatedPhone::answerLogin() const {
    if (login == Success) tovuSDK::nativeLoginResultCallback(login, account, "simulated ticket");
    else if (login != Silence) tovuSDK::nativeLoginResultCallback(login, "", "");
}

std::string SimulatedPhone::call(const PhoneMethod& method, const Arguments& arguments) {
    constexpr size_t kept = 1000;
    std::string line = method.name;
    for (const std::string& a : arguments) line += ' ' + a;
    calls.push_back(std::move(line));
    if (calls.size() > kept) calls.pop_front();
    const auto found = methods.find(method.name);
    return found == methods.end() ? std::string() : found->second(arguments);
}
