#include "app/play/OwnServer.h"

#include "Classes/Core/net/ClientNetwork.h"
#include "base/Files.h"
#include "base/Machine.h"
#include "platform/MessageBox.h"
#include "platform/Phone.h"
#include "server/Server.h"
#include "server/payments.h"
#include "stage/Director.h"

#include <random>

static std::unique_ptr<server::Server> running;
static server::Settings settings;

// Nothing is under way on the game's line, not even its end, or the game must first take what has come.
static bool settled() {
    static uint16_t lastPort = 0;
    if (running) running->keepTime();
    if (ClientNetwork::queued() >= ClientNetwork::mostQueued) return true;
    const ClientNetwork::Traffic t = ClientNetwork::traffic(SOCKET_GAME);
    if (t.state == 0) return !running || !running->hasLine(lastPort);
    lastPort = t.port;
    return t.state == 2 && running && running->agrees(t.port, t.sent, t.received);
}

void usePagesAt(const std::string& root) {
    auto& facts = simulatedPhone().metaData;
    facts["SERVER_LIST_URL"] = root + "/servers";
    facts["PAY_URL"] = root + "/pay";
    facts["UPDATE_URL"] = root + "/update";
    facts["DEVICE_REPORT_URL"] = facts["OPEN_API_URL"] = root;
}

static std::string madeUpKey() {
    std::random_device source;    // the machine's numbers repeat when a test or script seeds them
    return format("%08x%08x%08x%08x", source(), source(), source(), source());
}

static void tellPlayer(const std::string& why) {
    stage::director().post([why] {
        if (!isMessageBoxOpen()) showMessageBox("Your game", why);
    });
}

void OwnServer::start(const std::string& players) {
    static const bool awaited = (stage::director().awaitEachFrame(settled), true);
    (void)awaited;
    running.reset();
    if (players != settings.store) {
        simulatedPhone().receipts.clear();    // their role ids are given anew
        settings = {.store = players,
                    .tellPerson = tellPlayer};    // and so are the ports: another program may have taken the old ones
    }
    if (server::paymentKey.empty()) server::paymentKey = madeUpKey();
    simulatedPhone().metaData["PAY_KEY"] = server::paymentKey;
    running = std::make_unique<server::Server>(settings);
    settings.port = running->port();
    settings.webPort = running->webPort();
    usePagesAt(format("http://127.0.0.1:%d", settings.webPort));
    if (server::openApiKey.empty()) server::openApiKey = format("%08x%08x", machine->random(), machine->random());
    simulatedPhone().metaData["OPEN_API_KEY"] = server::openApiKey;
}

void OwnServer::stop() { running.reset(); }
server::Server* OwnServer::get() { return running.get(); }
