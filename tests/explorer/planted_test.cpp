// The explorer finds what is planted in a small dialog, and nothing in the sound one.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "app/play/explorer/Explorer.h"
#include "base/Files.h"
#include "platform/PlayScript.h"
#include "protocol/mail.h"
#include "protocol/ranklist.h"
#include "stage/Director.h"

#include <gtest/gtest.h>

namespace {

std::string planted;

class Plot : public Screen<Plot, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("ask", &Self::ask).click("take", &Self::take).reply(&Self::listed).reply(&Self::taken);
    }

private:
    void loaded() override {
        if (planted == "cut") best->setString(std::string(300, 'W'));
        if (planted == "trap") setOperatorState();
    }

    void ask() {
        if (planted == "twice" && std::exchange(askedAt_, stage::director().now()) == stage::director().now()) std::abort();
        ++due_;
        request(STRUCT_NC_RANKLIST_REQUEST{});
    }
    void take() {
        lock_ = stage::TouchLock(this);
        request(STRUCT_NC_ROLE_MAIL_TAKE{Role::self()->mails.empty() ? 0 : Role::self()->mails.rbegin()->first}, {.wait = true});
    }

    void listed(const STRUCT_NS_RANKLIST_RESPONSE& r) {
        due_ = 0;
        if (planted == "overflow" && !r.powerList.empty()) best->setString("%d", r.powerList[2].level);
        if (planted == "key") best->setString("BEST_PLAYER");
        if (planted == "placeholder") best->setString(std::string_view("Level %d"));
        if (planted == "chinese") best->setString("等级");
        if (planted == "text") toast("NOBODY_WROTE_THIS");
        if (planted == "wait") mainScene().showWaittingLayer(true, true);
    }
    void taken(const STRUCT_NS_ROLE_MAIL_TAKE& r) {
        if (planted != "lock" || r.result == 0) lock_.release();
    }
    void onClose() override {
        if (planted == "interruption" && due_) logError("plot", "closed too early");
    }

    double askedAt_ = 0;
    int due_ = 0;
    stage::TouchLock lock_;
    BIND(Label, best)
};

}    // namespace

SCREEN(Plot)

static void plant(const play::Words& w) {
    planted = w.text(0);
    files::write("updates/assets/UI/Plot.xml", R"(<layer class="Plot" size="640 1136">
        <text name="best" text="Nobody" px="24" size="200 30" at="320 700"/>
        <menu class="Menu"><item tap="ask" size="100 60" at="200 500"/><item tap="take" size="100 60" at="440 500"/></menu></layer>)");
    if (auto* plot = mainScene().pop<Plot>(1, 0)) plot->setVisible(true);
}
static const play::Steps steps{{"plant", "FAULT", plant}};

namespace {

struct Case {
    const char* planted;
    int twists;
    const char* fault;
    const char* step;    // that its script holds
};
const Case cases[] = {
    {"overflow", 6, "AddressSanitizer", "twist"},
    {"lock", 1, "all touches stay locked", "tap Plot.take"},
    {"wait", 0, "the waiting layer stays", "tap Plot.ask"},
    {"cut", 0, "look: Plot.best", "look"},
    {"key", 0, "a raw key", "tap Plot.ask"},
    {"placeholder", 0, "a left-over placeholder", "tap Plot.ask"},
    {"chinese", 0, "Chinese in a fixed text", "tap Plot.ask"},
    {"text", 0, "no text \"NOBODY_WROTE_THIS\"", "tap Plot.ask"},
    {"twice", 0, "ended by signal", "tapTwice Plot.ask"},
    {"interruption", 12, "closed too early", "hold"},
    {"trap", 0, "the city can't be reached", "home"},
};

explorer::Findings explore(const std::string& fault, int twists) {
    return explorer::explore(
        {.choice = {{"explorer"}}, .starts = {{.name = "the plot", .lines = {"plant " + fault}}}, .twists = twists, .jobs = {1}});
}

class Explorer : public testing::TestWithParam<Case> {};

}    // namespace

TEST_P(Explorer, Finds) {
    const Case& c = GetParam();
    const explorer::Findings found = explore(c.planted, c.twists);
    const auto fault =
        std::ranges::find_if(found.faults, [&](const auto& f) { return f.first.find(c.fault) != std::string::npos; });
    ASSERT_NE(fault, found.faults.end()) << found.faults.size() << " other faults";
    const explorer::Script& script = fault->second.script;
    EXPECT_TRUE(std::ranges::any_of(script, [&](const std::string& line) { return line.starts_with(c.step); }))
        << testing::PrintToString(script);
}
INSTANTIATE_TEST_SUITE_P(Planted, Explorer, testing::ValuesIn(cases), [](const auto& info) { return info.param.planted; });

TEST(Sound, HasNoFaults) {
    const explorer::Findings found = explore("nothing", 12);
    for (const auto& [summary, fault] : found.faults) ADD_FAILURE() << fault.text;
    EXPECT_TRUE(found.reached.contains("Plot"));
    EXPECT_TRUE(found.untapped.empty());
}
