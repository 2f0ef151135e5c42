// The checks that every build runs, on small trees that break their rules.
#include "base/Files.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace {

struct Case {
    std::map<std::string, std::string> tree;
    std::string complaint;    // empty: the tree is in order
};

// Lays out each case as real files, runs the built tool on their root and judges its exit status
// and its output together.
void check(const std::string& tool, const std::vector<Case>& cases) {
    const fs::path tools = fs::read_symlink("/proc/self/exe").parent_path() / "../../tools";
    const fs::path root = files::writablePath() + tool;
    for (const auto& [tree, complaint] : cases) {
        // Files of the case before would otherwise be judged along with this one's.
        fs::remove_all(root);
        for (const auto& [path, text] : tree) {
            fs::create_directories((root / path).parent_path());
            std::ofstream(root / path) << text << "\n";
        }
        FILE* child = popen(("'" + (tools / tool).string() + "' '" + root.string() + "' 2>&1").c_str(), "r");
        std::string output;
        // c is an int so that EOF differs from the byte 255. The pipe is read to its end before
        // pclose waits, or a tool with much to say could block on it.
        for (int c; (c = fgetc(child)) != EOF;) output += char(c);
        SCOPED_TRACE(testing::PrintToString(tree));
        // The bool counts as 0 or 1, so a complaint must exit with exactly 1; the shell's 127 for
        // a tool it can't find fails either way.
        EXPECT_EQ(WEXITSTATUS(pclose(child)), !complaint.empty()) << output;
        EXPECT_NE(output.find(complaint), output.npos) << output;
    }
}

const std::string game = "Classes/GameMain/", mall = game + "Shop/Mall/a.cpp", draws = game + "Activity/Draws/b.cpp";
std::string include(const std::string& header) { return "#include \"" + header + "\"\n"; }

}    // namespace

TEST(Checks, IncludesGoDownAndNeverInARing) {
    const std::string vip = game + "Shop/Vip/b.h", recruit = game + "Shop/Recruit/c.h", items = game + "kit/Items/d.h";
    // Shop may use its own neighbours, kit and Fight, but neither Activity nor Shell; kit may use
    // neither Shop nor Fight. Rings are counted between folders, not files: in the last tree
    // Fight/a.h leads to Scenes/b.h and that back to Fight/c.h, a third file.
    const std::vector<Case> cases = {
        {{{mall, include(vip) + include(recruit) + include(items) + include("Classes/Fight/e.h")}, {vip, include(recruit)}}},
        {{{mall, include(game + "Activity/Draws/b.h")}}, "may not include"},
        {{{items, include(vip)}}, "may not include"},
        {{{items, include("Classes/Fight/e.h")}}, "may not include"},
        {{{mall, include("Classes/Shell/AppDelegate.h")}}, "may not include"},
        {{{game + "services/f.cpp", include(game + "widgets/Screen.h")}}, "may not include"},
        {{{mall, include(vip)}, {vip, include(recruit)}, {recruit, include(game + "Shop/Mall/a.h")}}, "in a ring"},
        {{{"Classes/Fight/a.h", include("Classes/Fight/Scenes/b.h")}, {"Classes/Fight/Scenes/b.h", include("Classes/Fight/c.h")}},
         "in a ring"},
    };
    check("check-includes", cases);
}

TEST(Checks, NoTwoFilesOfAProgramDefineOneType) {
    const std::string offer = "struct Offer {\n    int price;\n};\n";
    // The name brings its own space: "shop " opens namespace shop, and an empty one gives an
    // unnamed namespace, whose types belong to one file.
    const auto inside = [&](const std::string& name) { return "namespace " + name + "{\n\n" + offer + "\n}    // namespace\n"; };
    // Linkers don't report two definitions of one type. Another kind, a base, a template or a
    // namespace closed before it doesn't excuse the second; a mere declaration, an unnamed
    // namespace or a differently named one does. Two tests may each have an Offer, but a test and
    // a file of Classes may not.
    const std::vector<Case> cases = {
        {{{mall, offer}, {draws, "class Offer : public Node {};"}}, "Offer is also defined in"},
        {{{mall, offer}, {draws, "template<class T> struct Offer {};"}}, "Offer is also defined in"},
        {{{mall, offer}, {draws, "namespace stage {\nclass Node;\n}\n" + offer}}, "Offer is also defined in"},
        {{{mall, offer}, {draws, inside("") + "enum class Offer { None };"}}, "Offer is also defined in"},
        {{{mall, inside("shop ")}, {draws, inside("shop ")}}, "shop::Offer is also defined in"},
        {{{mall, offer}, {"tests/Shop/c.cpp", offer}}, "Offer is also defined in"},
        {{{mall, offer}, {draws, "struct Offer;\nenum class Offer : int;\n" + inside("") + inside("draws ")}}},
        {{{"tests/Shop/c.cpp", offer}, {"tests/Pve/d.cpp", offer}}},
    };
    check("check-types", cases);
}

TEST(Checks, EveryKeyHasAText) {
    const auto with = [](const std::string& code, const std::string& complaint = "") {
        const std::string texts = "<key>Known</key><string>So</string>\n<key>Long</key><string>So it is.</string>";
        return Case{{{mall, code}, {"sample/texts/Shop/Mall.xml", texts}}, complaint};
    };
    // A string is a key by its place: in both branches of a choice, at the end of a row for
    // passed, in an array that textOf indexes. Arguments of inner calls, the fallback of textOr
    // and comments are none. An array without such a call is judged by its content: two known
    // entries of three, or one like BAG_FULL, make the unknown one a fault; one known of three
    // doesn't.
    check("check-texts",
          {with(R"(toast("Known", name("a"), "b"); textOr("Known", "Lv");    // toast("Gone"))"),
           with(R"(textOf("HanXianDi");)", "HanXianDi"), with("toast(is(\"a\", 1) ? \"Known\"\n : \"FULL\", 3);", "\"FULL\""),
           with(R"(passed(r.result, {{1, "Known"}, {2, 4, "Peach_Taken"}});)", "Peach_Taken"),
           with(R"(const char* days[] = {"Monday"}; textOf(days[day]);)", "Monday"),
           with(R"(const char* chests[] = {"Known", "Known", "Chest_Gold"};)", "Chest_Gold"),
           with(R"(const char* nodes[] = {"title", "Known", "icon"};)"),
           with(R"(const char* texts[] = {"BAG_FULL", "UI/a.png"};)", "BAG_FULL"), with(R"(label(textOf("Long"));)"),
           with(R"(toast("Long");)", "Long ends with a full stop")});
}

TEST(Checks, PlayersReadNoWordThatHasGivenWay) {
    const char *layout = "sample/layouts/Shop/Mall.xml", *texts = "sample/texts/Shop/Mall.xml",
               *table = "sample/StaticData/A.csv";
    // The cases come in pairs: the word may stay in names, keys, column heads, constants such as
    // NO_FODDER, identifiers and comments, but not in what is shown, whether written with a
    // capital or without.
    check("check-texts", {{{{mall, ""}, {layout, R"(<text name="fodder" text="Provisions"/>)"}}},
                          {{{mall, ""}, {layout, R"(<text name="food" text="More fodder"/>)"}}, "More fodder"},
                          {{{mall, ""}, {texts, "<key>FODDER</key><string>Provisions</string>"}}},
                          {{{mall, ""}, {texts, "<key>FOOD</key><string>Fodder</string>"}}, "Fodder"},
                          {{{mall, ""}, {table, "id,fodder\n,\n,\n1,NO_FODDER\n"}}},
                          {{{mall, ""}, {table, "id,text\n,\n,\n1,You have no fodder\n"}}, "no fodder"},
                          {{{"server/answers/a.cpp", "int fodder = 0;    // the fodder"}, {mall, ""}}},
                          {{{"server/answers/a.cpp", "write(\"Your fodder\");"}, {mall, ""}}, "Your fodder"}});
}

TEST(Checks, TheFormatterMissesNoneOfManyFiles) {
    const fs::path root = files::writablePath() + "format";
    for (const char* folder : {"app", "base", "Classes", "platform", "protocol", "server", "stage", "tests", "tools"})
        fs::create_directories(root / folder);
    // The command names no root, so the tool is run from a copy inside the tree that it shall look
    // at.
    fs::copy(fs::read_symlink("/proc/self/exe").parent_path() / "../../tools/format", root / "tools");
    for (int i = 0; i < 160; ++i) std::ofstream(root / "app" / (std::to_string(i) + ".h")) << "int  a;\n";

    // grep's count replaces the tool's own exit status in the pipe, so one skipped file of the 160
    // is enough to fail.
    const std::string named = "'" + (root / "tools/format").string() + "' --check 2>&1 | grep -cE '^app/[0-9]+.h: not formatted'";
    EXPECT_EQ(std::system(("[ $(" + named + ") = 160 ]").c_str()), 0);
}

TEST(Checks, NoTwoLocalMessagesHaveOneNumber) {
    const std::string first = "inline constexpr LocalMessage<> sold{9000001};";
    // In the second tree the number stands on the next line, behind a type with nested angle
    // brackets, and must still be found.
    check("check-messages",
          {{{{mall, first}, {draws, "inline constexpr LocalMessage<int> drawn{9000002};"}}},
           {{{mall, first}, {draws, "inline constexpr LocalMessage<const A<B>&>\n    drawn{9000001};"}}, "9000001"}});
}
