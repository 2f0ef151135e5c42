/*
 * The game's calls go to the phone that was set, or else to a simulated one, which notes each call
 * and looks its name up in a table of functions. Logins and payments return an empty text at once;
 * their outcome comes later through tovuSDK callbacks posted to the director. A payment first
 * takes a receipt, then reports it to the address in metaData, and the reply decides whether the
 * receipt stays.
 */
#include "platform/Phone.h"

#include "platform/tovuSDK.h"

#include "base/Cells.h"
#include "base/Files.h"
#include "base/Format.h"
#include "base/Lookup.h"
#include "base/PropertyList.h"
#include "base/Signature.h"
#include "base/Url.h"
#include "stage/Director.h"
#include "stage/Http.h"
#include "stage/Node.h"

static Phone*& current() {
    static Phone* one = nullptr;
    return one;
}

Phone& phone() { return current() ? *current() : simulatedPhone(); }
// Only the pointer is kept and nothing here deletes it, so the phone must live until another one,
// or null, is set.
void setPhone(Phone* p) { current() = p; }

SimulatedPhone& simulatedPhone() {
    static auto& one = *new SimulatedPhone;
    return one;
}

void SimulatedPhone::reset() {
    account = "player";
    login = payment = Success;
    calls.clear();
    receipts.clear();
    methods.clear();
    metaData.clear();
    const std::string name = "phone.plist";
    // The order decides who wins: the player's file is read second and overwrites equal keys from
    // the package.
    for (const std::string& file : {name, files::writablePath() + name}) {
        if (!files::exists(file)) continue;
        const PropertyList facts = PropertyList::read(file);
        for (const PropertyList& fact : facts.items()) metaData[fact.key()] = fact.text();
    }

    // The value is looked up at each call, so a test may change metaData after reset and the game
    // sees it.
    const auto fact = [this](const char* key) { return [=, this](const Arguments&) { return metaData[key]; }; };
    methods["getMetaData"] = [this](const Arguments& a) { return valueIn(metaData, a.at(0)); };
    methods["getClinetVersion"] = fact("version");
    methods["getKpid"] = fact("kpid");
    methods["setLayout"] = [](const Arguments&) {
        stage::director().post(tovuSDK::nativeEnterGameScene);
        return "";
    };
    const auto logIn = [this](const Arguments&) {
        // The outcome is chosen when the posted call runs, so a change of `login` or `account`
        // before then still counts. A payment's code, in contrast, is fixed when it is posted.
        stage::director().post([this] { answerLogin(); });
        return "";
    };
    methods["tovuSdkLogin"] = logIn;
    methods["tovuSdkonLogout"] = logIn;
    methods["Recharge"] = [this](const Arguments& order) {
        pay(order.at(0), csv::toInt(order.at(2)));
        return "";
    };
}

static void answerPayment(SimulatedPhone::Answer code) {
    stage::director().post(
        [=] { tovuSDK::nativePayResultCallback(code, code == SimulatedPhone::Success ? "paid" : "not paid"); });
}

void SimulatedPhone::pay(const std::string& order, int money) {
    if (payment == Silence) return;
    if (payment != Success) return answerPayment(payment);
    // The address is checked first, so without one no receipt is left behind. emplace fails for an
    // order that already has a receipt, which refuses a second payment under the same order.
    if (!metaData.contains("PAY_URL") || !receipts.emplace(order, money).second) return answerPayment(Refusal);
    reportPayment(order, money);
}

// As the firm's own server would. The money goes back only when the game's server refuses the order. Without a verdict it may
// have been credited or not, so the report is repeated until there is one.
void SimulatedPhone::reportPayment(const std::string& order, int money) {
    constexpr float secondsBetweenReports = 5;
    static const Ref<Counted> firm = make<Counted>();
    const auto repeat = [this, order, money](Counted*, float) {
        // A receipt that is gone, as after reset, ends the repeats.
        if (receipts.contains(order)) reportPayment(order, money);
    };
    const auto answered = [this, order, repeat](Counted*, const stage::HttpReply& reply) {
        // A 403 erases the receipt and answers Refusal. A 503 not marked as a success gives no
        // answer yet: the receipt stays and the report goes out again after 5 seconds.
        const bool refused = reply.status >= 400 && reply.status < 500;
        if (refused) receipts.erase(order);
        if (refused || reply.success) return answerPayment(refused ? Refusal : Success);
        // All repeats share one target, so the key made from the order tells them apart.
        stage::director().scheduleCall(firm.get(), stage::CallKey(std::hash<std::string>()(order)), {firm.get(), repeat},
                                       {.repeat = 0, .delay = secondsBetweenReports});
    };
    // The signature covers the text exactly as it is sent, after encoding: for order A7 and 30 it
    // signs "order=A7&money=30", then "&sig=" is appended.
    const std::string report = format("order=%s&money=%d", urlencode(order), money);
    stage::http().send(
        {.url = metaData["PAY_URL"], .body = report + "&sig=" + signatureOf(report, metaData["PAY_KEY"]), .post = true},
        {firm.get(), answered});
}

void SimulatedPhone::answerLogin() const {
    // Refusal and Cancel pass their own code with empty texts; Silence calls nothing back, so the
    // game is left waiting.
    if (login == Success) tovuSDK::nativeLoginResultCallback(login, account, "simulated ticket");
    else if (login != Silence) tovuSDK::nativeLoginResultCallback(login, "", "");
}

std::string SimulatedPhone::call(const PhoneMethod& method, const Arguments& arguments) {
    constexpr size_t kept = 1000;
    std::string line = method.name;
    for (const std::string& a : arguments) line += ' ' + a;
    // Noted before the lookup, so a call to a method that is missing shows up here too.
    calls.push_back(std::move(line));
    if (calls.size() > kept) calls.pop_front();
    const auto found = methods.find(method.name);
    return found == methods.end() ? std::string() : found->second(arguments);
}
