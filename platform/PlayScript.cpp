/*
 * A play script is run line by line: split cuts a line into words, runLine finds the step named by
 * the first word, and the step reads the others through Words. Steps come from tables that enter
 * themselves in one shared map when they are constructed. Whatever goes wrong travels as Trouble
 * up to playScript, which stops there and returns the file, the line and the reason; an empty text
 * means that all went well.
 */
#include "platform/PlayScript.h"

#include "stage/Director.h"
#include "stage/Texture.h"
#include "stage/Window.h"

#include "base/Complaints.h"
#include "base/Format.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <fstream>
#include <map>

namespace play {

static std::map<std::string, Step>& steps() {
    // Made on first use, because tables are static objects and one in another file may be
    // constructed before anything here.
    static auto& all = *new std::map<std::string, Step>;
    return all;
}

Steps::Steps(std::initializer_list<Step> rows) {
    // emplace keeps the first step of a name; a later one with the same name is ignored.
    for (const Step& step : rows) steps().emplace(step.name, step);
}

// ---- Words

namespace {
// The line itself is wrong, not what it found.
struct WrongWords : Trouble {
    using Trouble::Trouble;
};
}    // namespace

const std::string& Words::text(size_t i) const {
    if (i >= count()) throw WrongWords("too few words");
    // Remembers how far the step has read, so that runLine can tell when words are left over. "key
    // back now" reads one of two words and is reported, though the key has been pressed by then.
    read_ = std::max(read_, i + 1);
    return words_[i];
}

static bool readNumber(const std::string& text, float& value) {
    const char* end = text.data() + text.size();
    // The whole word must be a number: "12px" stops before the end. An empty word would reach its
    // end at once, hence the second test.
    return std::from_chars(text.data(), end, value).ptr == end && !text.empty();
}

// Only looks: the word doesn't count as read, and one past the end gives false instead of Trouble.
// Steps use it to choose between their forms.
bool Words::isNumber(size_t i) const {
    float value;
    return i < count() && readNumber(words_[i], value);
}

float Words::number(size_t i) const {
    float value = 0;
    if (!readNumber(text(i), value)) throw WrongWords(format("%s is no number", text(i)));
    return value;
}

// Words are separated by blanks; one in quotes may hold some, and # begins a remark.
static std::vector<std::string> split(const std::string& line) {
    std::vector<std::string> words;
    for (size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos && line[at] != '#';) {
        const bool quoted = line[at] == '"';
        // A quoted word starts behind its quote and ends before the next one; if that is missing,
        // it runs to the end of the line. The line: see edtName "Zhao Yun" # hi, gives see,
        // edtName and Zhao Yun. A # inside a word, as in a#b, is part of it.
        const size_t start = at + quoted, end = std::min(line.find_first_of(quoted ? "\"" : " \t\r", start), line.size());
        words.push_back(line.substr(start, end - start));
        at = std::min(end + quoted, line.size());
    }
    return words;
}

// ---- Running

static void runLine(std::vector<std::string> words) {
    // "try tap close" runs "tap close" and drops its Trouble, wrong words included. What the log
    // complains of still ends the script, since playScript looks there afterwards. A lone "try" is
    // looked up like any step.
    if (words.front() == "try" && words.size() > 1) try {
            return runLine({words.begin() + 1, words.end()});
        } catch (const Trouble&) {
            return;
        }
    const auto step = steps().find(words.front());
    if (step == steps().end()) throw Trouble("there is no such step");
    if (stage::director().ended()) throw Trouble("the game has ended");
    words.erase(words.begin());
    const Words rest(std::move(words));
    try {
        step->second.run(rest);
        if (rest.unread()) throw WrongWords("too many words");
    } catch (const WrongWords& wrong) {
        // The step's own usage is added: "drag list 5" gives "too few words: drag TARGET RIGHT UP,
        // or drag X Y RIGHT UP". Other Trouble passes unchanged.
        throw Trouble(format("%s: %s %s", wrong.what(), step->first, step->second.words));
    }
}

void playLine(const std::string& line) {
    if (const std::vector<std::string> words = split(line); !words.empty()) runLine(words);
}

std::string playScript(const std::string& file) {
    std::ifstream in(file);
    if (!in) return format("%s can't be read", file);
    wait(rest);    // the game shows its first scene
    std::string line;
    for (int number = 1; std::getline(in, line); ++number) {
        try {
            playLine(line);
            // Asked after each line, so a complaint is charged to the line after which it was
            // found.
            if (const std::string errors = complaints::take(); !errors.empty()) throw Trouble("the log complains: " + errors);
        } catch (const Trouble& trouble) {
            return format("%s:%d: %s\n    %s", file, number, line, trouble.what());
        }
    }
    return {};
}

// ---- The steps that every game knows

// A text of several lines stands in one here.
static void see(const Words& w) {
    // Three words mean that the second is a number: "see name 2 Wei" reads the second such node.
    // With two words, as in "see gold 500", the 500 is the expected text.
    const bool numbered = w.count() > 2;
    std::string text = shownText(w.text(0), numbered ? int(w.number(1)) : 1);
    std::ranges::replace(text, '\n', ' ');
    if (text != w.text(numbered ? 2 : 1)) throw Trouble(format("it reads \"%s\"", text));
}

// For what comes in its own time.
static void await(const Words& w) {
    constexpr int longest = 300;
    // Both words are read before the loop, so a missing one fails at once and not after minutes.
    const std::string target = w.text(0), text = w.text(1);
    // shown comes first, because shownText throws for a target that isn't there yet. After 300
    // waits of one second it gives up.
    for (int seconds = 0; !shown(target) || shownText(target) != text; ++seconds) {
        if (seconds == longest) throw Trouble("it never reads so");
        wait(1);
    }
}

void savePicture(const stage::Image& picture, const std::string& name) {
    const std::filesystem::path file = name;
    std::error_code ignored;    // the save fails then
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    if (!picture.save(file)) throw Trouble("it can't be written");
}

// Each row holds the name, the usage shown for wrong words, and the function. In "frames", 20 sets
// an interval of 0.05 s, and anything below 1 counts as 1, which also keeps zero out of the
// division.
static const Steps common{
    {"wait", "SECONDS", [](const Words& w) { wait(w.number(0)); }},
    {"frames", "PER_SECOND", [](const Words& w) { stage::director().setAnimationInterval(1.0 / std::max(w.number(0), 1.f)); }},
    {"tap", "TARGET [NUMBER], or tap X Y",
     [](const Words& w) {
         // The first word decides: "tap 270 480" touches a point, "tap visit 2" the second visit,
         // and without a number the first.
         if (w.isNumber(0)) tap(stage::Point{w.number(0), w.number(1)});
         else tap(w.text(0), int(w.number(1, 1)));
     }},
    {"tapTwice", "TARGET [NUMBER]", [](const Words& w) { tapTwice(w.text(0), int(w.number(1, 1))); }},
    {"drag", "TARGET RIGHT UP, or drag X Y RIGHT UP",
     [](const Words& w) {
         if (w.isNumber(0)) drag({w.number(0), w.number(1)}, {w.number(2), w.number(3)});
         else drag(w.text(0), {w.number(1), w.number(2)});
     }},
    {"type", "TARGET TEXT", [](const Words& w) { type(w.text(0), w.text(1)); }},
    {"key", "back, or key menu", [](const Words& w) { key(w.text(0)); }},
    {"see", "TARGET [NUMBER] TEXT", see},
    {"await", "TARGET TEXT", await},
    {"shown", "TARGET",
     [](const Words& w) {
         // shown gives just false, so find is called for the Trouble that it throws.
         if (!shown(w.text(0))) find(w.text(0));    // says why not
     }},
    {"read", "TEXT",
     [](const Words& w) {
         if (!reads(w.text(0))) throw Trouble("it stands nowhere");
     }},
    {"nowhere", "TEXT",
     [](const Words& w) {
         if (reads(w.text(0))) throw Trouble("it can be read");
     }},
    {"gone", "TARGET",
     [](const Words& w) {
         if (shown(w.text(0))) throw Trouble("it is still shown");
     }},
    {"expect", "WORDS", [](const Words& w) { complaints::expect(w.text(0)); }},
    {"shot", "FILE.png", [](const Words& w) { savePicture(*stage::takeShot(true), w.text(0)); }},
};

}    // namespace play
