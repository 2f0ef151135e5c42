// The step by which somebody lives from day to day, and those that his errands use:
//
//     live tests/play/life.day 28         # the file of a day, and how many of them
//     live tests/play/life.day 28 57      # an adventurous life, by this seed
//
// That file holds errands, with an empty line between them. Each begins in the city. A step begins once the player can act again,
// and has read what the last one brought. Nothing that goes wrong ends his life: all of it is told at the end.
//
// In an adventurous one he also taps at random. Now and then the line breaks in the middle of an errand, or the server or the
// game is started anew: he leaves it then.
#include "Classes/Core/role/Role.h"
#include "app/play/OwnServer.h"
#include "app/play/Sight.h"
#include "app/play/WayHome.h"
#include "base/Complaints.h"
#include "base/Format.h"
#include "platform/PlayScript.h"
#include "platform/tovuSDK.h"
#include "protocol/mail.h"
#include "server/Server.h"
#include "stage/Director.h"
#include "stage/Menu.h"
#include "stage/Texture.h"
#include "stage/Window.h"

#include <fstream>
#include <random>

namespace play {

namespace {

bool adventurous = false;
std::mt19937 dice;
int upTo(int most) { return std::uniform_int_distribution(0, most)(dice); }

void settle() { playLine("settle"); }

// Something may lie above it, or it has just gone.
bool triesToTap(const Target& target) try {
    tap(target);
    return true;
} catch (const Trouble&) {
    return false;
}

// ---- Errands

struct NothingToDo : Trouble {
    using Trouble::Trouble;
};

struct Line {
    int number;
    std::string text;
};
using Errand = std::vector<Line>;

std::vector<Errand> readErrands(const std::string& file) {
    std::ifstream in(file);
    if (!in) throw Trouble(file + " can't be read");
    std::vector<Errand> errands(1);
    std::string text;
    for (int number = 1; std::getline(in, text); ++number) {
        if (text.empty()) errands.emplace_back();
        else if (text.front() != '#') errands.back().push_back({number, text});
    }
    std::erase_if(errands, [](const Errand& errand) { return errand.empty(); });
    return errands;
}

// Pictures that explain a page or show a new hero, and what he has got.
void readOn() {
    constexpr int most = 60;    // letters of weeks, four things at a time
    for (int i = 0; i < most; ++i) {
        if (shown("GuideImgLayer") || shown("RecruitSetPainting")) tap(Point{320, 568});
        else if (shown("BagGiftOpenInfo.OK")) triesToTap("BagGiftOpenInfo.OK");
        else if (shown("RewardItemInfo.OK")) triesToTap("RewardItemInfo.OK");
        else return;
        settle();
    }
}

void comeHome() {
    goHome();
    settle();
    goHome();    // past what greets him there
    constexpr int longest = 10;
    for (int i = 0; i < longest && shown("CommTaskPushLayer"); ++i) wait(1);    // a finished task lies over some buttons
}

// ---- His letters, also those that he has deleted

std::map<std::pair<int32_t, int64_t>, ROLE_MAIL_INFO> letters;    // by his role, as he has one on each server, and their id

// Nothing is paid twice.
std::string newDoubles() {
    std::string doubles;
    const int32_t role = Role::self()->roleId;
    for (const auto& [id, mail] : Role::self()->mails) {
        if (letters.contains({role, id})) continue;
        const auto isSame = [&, &mail = mail](const auto& known) {
            const ROLE_MAIL_INFO& other = known.second;
            return known.first.first == role && other.title == mail.title && other.content == mail.content &&
                   other.time == mail.time && wire::print(other.annexes) == wire::print(mail.annexes);
        };
        if (std::ranges::any_of(letters, isSame)) doubles += format("two letters say \"%s\": %s\n", mail.title, mail.content);
        letters.emplace(std::pair(role, id), mail);
    }
    return doubles;
}

void countLetters(const Words& w) {
    const auto count = std::ranges::count(letters, w.text(1), [](const auto& known) { return known.second.title; });
    if (count != int64_t(w.number(0))) throw Trouble(format("%d have come", count));
}

// ---- From day to day

class Life {
public:
    Life(std::string file, int seed) : file_(std::move(file)), errands_(readErrands(file_)), seed_(seed) {
        dice.seed(unsigned(seed));
        adventurous = seed != 0;
    }

    void liveDay(int day) {
        day_ = day;
        logInfo("life", "day %d begins", day);
        playLine("size");
        for (const Errand& errand : errands_)
            if (!stage::director().ended()) run(errand);
    }
    const std::string& faults() const { return faults_; }

private:
    void run(const Errand&);
    void readLetters(const Line&);
    void note(const Line&, const std::string& what);

    const std::string file_;
    const std::vector<Errand> errands_;
    const int seed_;
    int day_ = 0, count_ = 0;
    std::string faults_;
};

void mishap() {
    switch (upTo(2)) {
        case 0: OwnServer::get()->cut(); break;
        case 1:
            OwnServer::stop();
            OwnServer::start();
            break;
        case 2:
            tovuSDK::nativeLoginOutGameScene();
            OwnServer::stop();    // it came with the game
            OwnServer::start();
            break;
    }
    constexpr float untilItShows = 3;
    wait(untilItShows);
}

void Life::run(const Errand& errand) {
    constexpr int errandsForAMishap = 12;
    const int mishapAt = !adventurous || upTo(errandsForAMishap - 1) ? -1 : upTo(int(errand.size()) - 1);
    Line now = errand.front();
    try {
        comeHome();
        readLetters(now);    // before this errand can delete them
        for (int i = 0; i < int(errand.size()); ++i) {
            now = errand[size_t(i)];
            if (i == mishapAt) {
                mishap();
                break;
            }
            playLine(now.text);
            settle();
            readOn();
        }
    } catch (const NothingToDo&) {
        logInfo("life", "nothing to do: %d %s", now.number, now.text);
    } catch (const Trouble& trouble) {
        note(now, trouble.what());
    }
    if (const std::string errors = complaints::take(); !errors.empty()) note(now, "the log complains: " + errors);
    readLetters(now);
    for (const std::string& fault : OwnServer::get()->faults()) note(now, fault);
}

void Life::readLetters(const Line& line) {
    if (const std::string doubles = newDoubles(); !doubles.empty()) note(line, doubles);
}

void Life::note(const Line& line, const std::string& what) {
    constexpr int most = 100;
    const std::string fault = format("day %d, %s:%d: %s\n    %s\n", day_, file_, line.number, line.text, what);
    logInfo("life", "%s", fault);
    savePicture(*stage::takeShot(true), format("build/play/life/%d-%d.png", seed_, ++count_));
    faults_ += fault;
    if (count_ == most) throw Trouble("this life goes wrong:\n" + faults_);
}

void live(const Words& w) {
    if (!OwnServer::get()) throw Trouble("our server doesn't run");
    Life life(w.text(0), int(w.number(2, 0)));
    for (int day = 1; day <= int(w.number(1)); ++day) life.liveDay(day);
    std::map<std::string, int> titles;
    for (const auto& [id, mail] : letters) ++titles[mail.title];
    for (const auto& [title, count] : titles) logInfo("life", "%d letters say \"%s\"", count, title);
    if (!life.faults().empty()) throw Trouble("what went wrong:\n" + life.faults());
}

// ---- Steps of errands

void when(const Words& w) {
    if (!shown(w.text(0))) throw NothingToDo("it isn't shown");
}

void choose(const Words& w) {
    when(w);
    const int number = int(w.number(1, 1));
    auto* button = dynamic_cast<stage::MenuItem*>(&find(w.text(0), number));
    if (button && !button->isEnabled()) throw NothingToDo("it is disabled");
    tap(w.text(0), number);
}

void takeAll(const Words& w) {
    constexpr int most = 12;
    for (int i = 0; i < most && shown(w.text(0)) && triesToTap(w.text(0)); ++i) {
        settle();
        readOn();
    }
}

// In the city buttons of events may hide all of a building but its name.
void building(const Words& w) {
    if (triesToTap(w.text(0))) return;
    constexpr float plate = 13;
    const stage::Node& house = find(w.text(0));
    tap(house.convertToWorldSpace({house.getContentSize().width / 2, plate}));
}

void anything(const Words& w) {
    const int taps = int(w.number(0));
    for (int i = 0; adventurous && i < taps; ++i) {
        const std::vector<stage::Node*> all = buttons(front());
        if (all.empty()) return;
        stage::Node& button = *all[size_t(upTo(int(all.size()) - 1))];
        logInfo("life", "taps %s", nameOf(button));
        try {
            tap(button);
        } catch (const Trouble&) {    // something lies above it
        }
        settle();
    }
}

const Steps steps{
    {"again", "as the first step: the script goes on where it ended the last time", [](const Words&) {}},
    {"live", "FILE DAYS [SEED]", live},
    {"letters", "COUNT TITLE: so many have come in this life", countLetters},
    {"when", "TARGET: else the errand ends", when},
    {"choose", "TARGET [NUMBER]: a tap, or the errand ends", choose},
    {"takeAll", "TARGET: however often that takes", takeAll},
    {"building", "NAME", building},
    {"anything", "TAPS: wherever they lead, in an adventurous life", anything},
};

}    // namespace

}    // namespace play
