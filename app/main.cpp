// wrux [--headless] [--frames N] [--shot FILE.png] [--play FILE] [--account NAME]: the game, with a server of its own.
#include "Classes/Shell/AppDelegate.h"
#include "app/play/OwnServer.h"
#include "base/Cells.h"
#include "platform/Host.h"
#include "platform/Phone.h"

#include <cstdio>

int main(int count, char** arguments) {
    HostOptions options;
    for (int i = 1; i < count; ++i) {
        const std::string_view name = arguments[i];
        const char* const value = i + 1 < count ? arguments[i + 1] : nullptr;
        if (name == "--headless") {
            options.headless = true;
            continue;
        }
        if (value && name == "--frames" && csv::toInt(value) > 0) options.frames = csv::toInt(value);
        else if (value && name == "--shot") options.shot = value;
        else if (value && name == "--play") options.play = value;
        else if (value && name == "--account") simulatedPhone().account = value;
        else return std::fprintf(stderr, "wrux [--headless] [--frames N] [--shot FILE.png] [--play FILE] [--account NAME]\n"), 2;
        ++i;
    }
    if (!simulatedPhone().metaData.contains("SERVER_LIST_URL")) OwnServer::start();
    AppDelegate game;
    const int status = runGame(game, options);
    OwnServer::stop();
    return status;
}
