// What every feature's screens cost, measured on the mailbox.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/names/Page.h"
#include "platform/Driver.h"
#include "protocol/mail.h"
#include "tools/programs/bench/Bench.h"

namespace {

void receive(int count) {
    auto& mails = Role::self()->mails;
    mails.clear();
    for (int id = 1; id <= count; ++id) mails[id] = {.id = id, .time = id, .title = format("Reward %d", id), .sender = "Liu Bei"};
}

void open() { mainScene().enterRewardLayer(Page::Mailbox); }
void refresh() { mainScene().updateRewardLayer(Page::Mailbox); }

// From the city, to which it leads back. Once hidden, the page is deleted.
double openAndLeave() {
    const double took = opening(open);
    play::wait(1);
    play::find("EmailCCB");
    mainScene().enterMainPage();
    play::wait(1);
    return took;
}

double firstTime() {
    enterCity();
    receive(10);
    return openAndLeave();
}

double again() {
    double best = firstTime();
    for (int i = 0; i < 10; ++i) best = std::min(best, openAndLeave());
    return best;
}

// What it takes the open page to show so many mails in the place of so many others.
double change(int before, int after) {
    enterCity();
    open();
    double best = 1e9;
    for (int i = 0; i < 20; ++i) {
        receive(before);
        refresh();
        play::wait(0.1f);
        receive(after);
        best = std::min(best, milliseconds(1, refresh));
    }
    play::find("EmailCCB", after);
    return best;
}

const Bench rows[] = {
    {"a page opened for the first time", 50, firstTime},
    {"a page opened again", 5, again},
    {"900 cells filled", 15, [] { return change(0, 900); }},
    {"900 cells removed", 6, [] { return change(900, 1); }},
    {"5,000 cells in the place of 5,000 others", 250, [] { return change(5000, 5000); }},
};

}    // namespace
