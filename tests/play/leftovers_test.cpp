// What a new player sees doesn't hang on who has played on this device before him.
#include "base/Files.h"

#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>
#include <future>
#include <regex>
#include <set>

namespace fs = std::filesystem;

namespace {

// An account visits every page, and leaves in the middle of whatever can be under way.
constexpr char before[] = R"(
    do calendar
    accounts accept veteran
    enter veteran
    frames 8
    tour
    battle 3 3
    slot 2 card 1
    accounts logout
    wait 2
    home
    duel 8
    accounts logout
    wait 2
    home
    do event open 756083
    home
    tap LuckyRollBtn
    tap begin10
    accounts logout
    wait 2
    home
    do pay 0
    mail "To him alone" Congratulations Sender 3 25010 5 25001
    open enterRewardLayer 37
    tap EmailCCB.emailbtn
    tap lingqu
    accounts logout
    wait 2
)";

// On another server, where the last one has changed nothing. Roles are numbered there, too: the device would take the second
// for one whom it knows.
constexpr char next[] = R"(
    frames 8
    server stop
    server start elsewhere
    sleep 12
    do seed 1
    do calendar
    other comrade
    other graduate
    other pupil
    accounts accept Newman
    home
)";

// What belongs to the device on purpose: who has seen the picture that explains a page explains it to the next.
const std::set<std::string> ofDevice{"ClientMusic",
                                     "ClientSound",
                                     "CollectLayerintrPic",
                                     "ContestPvpLayerIntrPic",
                                     "FindChooseLayerIntrPic",
                                     "FindChooseLayerIntrPic2",
                                     "GodEquipBtnShowEffect",
                                     "GodEquipLayerIntrPic",
                                     "GodEquipUPLayerFirst",
                                     "HeroStoryFightLayerIntrPic",
                                     "HeroStoryLayerIntrPic",
                                     "MonsterLayerIntrPic",
                                     "PVPHeroContrastIntrPic",
                                     "PayTributeLayerIntrPic",
                                     "PlayGameLayerIntrPic",
                                     "PvpCityChooseLayerIntrPic",
                                     "PvpCityFightLayerIntrPic",
                                     "REPORT_DEVICE",
                                     "TalkUIX",
                                     "TalkUIY"};

class Home {
public:
    explicit Home(const char* name) : folder_(fs::path(files::writablePath() + name) / "scripts") {
        fs::create_directories(folder_);
    }
    fs::path file(const char* name) const { return folder_ / name; }

    // Its last words when the script doesn't hold.
    std::string play(const std::string& script) const {
        std::ofstream(file("script")) << "again\nexpect \"\"\n" << script << "tour \"" << file("seen").string() << "\"\n";
        const std::string wrux = fs::read_symlink("/proc/self/exe").parent_path() / "wrux", log = file("log");
        const std::string command = "WRUX_HOME='" + folder_.parent_path().string() + "' '" + wrux + "' --headless --play '" +
                                    file("script").string() + "' > '" + log + "' 2>&1";
        if (std::system(command.c_str()) == 0) return {};
        std::string words;
        std::ifstream lines(log);
        for (std::string line; std::getline(lines, line);)
            if (line.find("script:") != line.npos || line.find("ERROR") != line.npos || line.starts_with("    "))
                words += line + '\n';
        return words.empty() ? "it has crashed: " + files::read(log).value_or("") : words;    // its folder goes with the test
    }

    // Without what changes by itself: clocks, the talk of people, and bosses who are hurt each second.
    std::set<std::string> seen() const {
        static const std::regex clock("[0-9]+(:[0-9][0-9])+"),
            passing("^(Label|MasterTalk|CommNPCBubble|AssociationBeastTalk|BagHeroLayer.NpcWords|BossPodium.lblHurt).*");
        std::set<std::string> all;
        std::ifstream lines(file("seen"));
        for (std::string line; std::getline(lines, line);)
            if (!std::regex_match(line, passing)) all.insert(std::regex_replace(line, clock, "TIME"));
        return all;
    }

private:
    const fs::path folder_;
};

std::string missing(const std::set<std::string>& from, const std::set<std::string>& there) {
    std::string lines;
    std::ranges::for_each(from, [&](const std::string& line) { lines += there.contains(line) ? "" : line + '\n'; });
    return lines;
}

}    // namespace

TEST(Leftovers, ThereAreNoneForTheNextPlayer) {
    const Home used("used"), fresh("fresh");
    for (const std::string& mark : ofDevice)
        if (mark.find("ntrPic") != mark.npos || mark.starts_with("GodEquip"))
            std::ofstream(fresh.file("defaults.txt"), std::ios::app) << mark << "=1\n";

    auto first = std::async(std::launch::async, [&] { return used.play(std::string(before) + next); });
    EXPECT_EQ(fresh.play(next), "");
    ASSERT_EQ(first.get(), "");
    EXPECT_GT(fresh.seen().size(), 5000);
    EXPECT_EQ(missing(used.seen(), fresh.seen()), "") << "shown only after another player";
    EXPECT_EQ(missing(fresh.seen(), used.seen()), "") << "hidden after another player";

    std::ifstream marks(used.file("defaults.txt"));
    const std::regex account("veteran|Newman|10000[0-9][0-9]");
    for (std::string line; std::getline(marks, line);)
        if (!std::regex_search(line, account)) EXPECT_TRUE(ofDevice.contains(line.substr(0, line.find('=')))) << line;
}
