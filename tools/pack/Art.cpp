#include "tools/pack/Art.h"

#include "base/Files.h"
#include "base/Format.h"
#include "tools/pack/Draw.h"
#include "tools/pack/Sounds.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

// ---- Reading sample/art

static std::string trimmed(const std::string& text) {
    const size_t from = text.find_first_not_of(' '), to = text.find_last_not_of(' ');
    return from == text.npos ? "" : text.substr(from, to - from + 1);
}

// Lines of "KEY: REST".
// Those of features come first: "Pve/Campaign.subjects" before "subjects".
static std::vector<std::pair<std::string, std::string>> readLines(const fs::path& file) {
    std::set<fs::path> ofFeatures;
    for (const auto& entry : fs::recursive_directory_iterator(file.parent_path()))
        if (entry.path().extension() == "." + file.filename().string()) ofFeatures.insert(entry.path());
    std::string all;
    for (const fs::path& own : ofFeatures) all += files::read(own).value() + '\n';
    std::vector<std::pair<std::string, std::string>> lines;
    std::istringstream in(all + files::read(file).value());
    for (std::string text; std::getline(in, text);)
        if (const size_t colon = text.find(": "); colon != text.npos && !text.starts_with('#'))
            lines.emplace_back(text.substr(0, colon), trimmed(text.substr(colon + 2)));
    return lines;
}

// Pieces between blanks; those in braces don't count.
static std::vector<std::string> words(const std::string& line) {
    std::vector<std::string> all(1);
    int depth = 0;
    for (const char c : line) {
        depth += c == '{' ? 1 : c == '}' ? -1 : 0;
        if (c != ' ' || depth > 0) all.back() += c;
        else if (!all.back().empty()) all.emplace_back();
    }
    if (all.back().empty()) all.pop_back();
    return all;
}

std::vector<Art::Rule> Art::readRules(const fs::path& file) {
    std::vector<Rule> rules;
    for (const auto& [left, right] : readLines(file)) {
        Rule rule;
        std::istringstream keys(left);
        for (std::string key; std::getline(keys, key, ',');) rule.keys.push_back(trimmed(key));
        for (const std::string& word : words(right)) {
            const size_t equal = word.find('=');
            if (equal == word.npos) rule.style = word;
            else rule.values[word.substr(0, equal)] = word.substr(equal + 1);
        }
        rules.push_back(std::move(rule));
    }
    return rules;
}

Art::Art(const fs::path& folder, const Tables& tables, fs::path package)
    : tables_(tables), package_(std::move(package)), rules_(readRules(folder / "pictures")),
      subjects_(readRules(folder / "subjects")) {
    for (const auto& [name, text] : readLines(folder / "look")) look_[name] = text;
    for (const auto& [name, text] : readLines(folder / "numbers")) numbers_[name] = text;
    for (const auto& [name, path] : readLines(folder / "drawings")) drawings_[name] = path;
    for (const auto& entry : fs::directory_iterator(folder / "styles"))
        files_[entry.path().filename()] = files::read(entry.path()).value();
    for (const auto& entry : fs::directory_iterator(folder / "parts"))
        files_[entry.path().stem()] = files::read(entry.path()).value();
    std::ifstream list(package_.string() + ".drawn");
    for (std::string name, text; list >> text && std::getline(list >> std::ws, name);) before_[name] = std::stoull(text);
}

Art::~Art() {
    std::ofstream list(package_.string() + ".drawn");
    for (const auto& [name, text] : now_) list << text << ' ' << name << '\n';
}

std::string Art::numbers(const std::string& name) const {
    const auto found = numbers_.find(name);
    return found != numbers_.end() ? found->second : name.find("%s") == name.npos ? "0 1 2 3 4 5 6 7 8 9 10" : "";
}

// ---- What a picture shows

// As in a shell; what each * stands for is kept.
static bool fits(std::string_view pattern, std::string_view name, std::vector<std::string>& stars) {
    if (pattern.empty()) return name.empty();
    if (pattern[0] != '*')
        return !name.empty() && (pattern[0] == '?' || pattern[0] == name[0]) && fits(pattern.substr(1), name.substr(1), stars);
    const size_t depth = stars.size();
    for (size_t length = 0; length <= name.size(); ++length) {
        stars.emplace_back(name.substr(0, length));
        if (fits(pattern.substr(1), name.substr(length), stars)) return true;
        stars.resize(depth);
    }
    return false;
}

Art::Picture Art::describe(const std::string& name, const Values* row, std::string& style) const {
    Picture picture{name, {}, nullptr, row};
    for (const Rule& rule : rules_) {
        std::vector<std::string> stars;
        if (std::ranges::none_of(rule.keys, [&](const std::string& key) { return stars.clear(), fits(key, name, stars); }))
            continue;
        style = rule.style;
        picture.own = rule.values;
        for (size_t i = 0; i < stars.size(); ++i) picture.own[std::to_string(i + 1)] = stars[i];
        break;
    }
    if (const auto other = picture.own.find("row"); other != picture.own.end()) {    // TABLE/ID
        const std::string where = expand(other->second, picture);
        const size_t slash = where.find('/');
        const auto table = tables_.find(where.substr(0, slash));
        const auto found = table == tables_.end() ? decltype(table->second.end()){} : table->second.find(where.substr(slash + 1));
        if (table != tables_.end() && found != table->second.end()) picture.row = &found->second;
    }
    picture.subject = subjectOf(picture);
    return picture;
}

// Small letters, and blanks in the place of all else.
static std::string plain(const std::string& text) {
    std::string letters = " ";
    for (const char c : text) letters += std::isalpha(static_cast<unsigned char>(c)) ? char(std::tolower(c)) : ' ';
    return letters + ' ';
}

const Art::Rule* Art::subjectOf(const Picture& picture) const {
    std::vector<std::string> texts;
    if (const auto own = picture.own.find("subject"); own != picture.own.end())
        texts.push_back(plain(expand(own->second, picture)));
    if (picture.row && picture.row->contains("name")) texts.push_back(plain(picture.row->find("name")->second));
    texts.push_back(plain(picture.name));
    for (const std::string& text : texts)
        for (const Rule& subject : subjects_)
            if (std::ranges::any_of(subject.keys,
                                    [&](const std::string& key) { return text.find(' ' + key + ' ') != text.npos; }))
                return &subject;
    return nullptr;
}

// ---- Texts with {names}

static size_t hashOf(std::string_view text) {    // the same on every machine
    uint64_t hash = 14695981039346656037u;
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 1099511628211u;
    return hash ^ hash >> 29;
}

static std::string shade(const std::string& color, int percent) {
    const auto part = [&](size_t at) {
        const int value = std::stoi(color.substr(at, 2), nullptr, 16);
        return value + (percent > 0 ? 255 - value : value) * percent / 100;
    };
    return format("#%02x%02x%02x", part(1), part(3), part(5));
}

std::string Art::value(const std::string& name, const Picture& picture) const {
    const size_t colon = name.find(':');
    if (const std::string call = name.substr(0, colon); colon != name.npos) {
        const std::string argument = name.substr(colon + 1);
        if (call == "pick") {    // always the same one for the same subject
            const std::vector<std::string> choice = words(argument);
            const bool named = picture.row && picture.row->contains("name");
            return choice.at(hashOf((named ? picture.row->find("name")->second : picture.name) + choice[0]) % choice.size());
        }
        if (call == "quality")
            for (const auto& [id, row] : tables_.at("ItemQualityColorTableData"))
                if (row.at("quality") == argument)
                    return format("#%02x%02x%02x", std::stoi(row.at("red")), std::stoi(row.at("green")),
                                  std::stoi(row.at("blue")));
        if (call == "quality") return "#808080";
    }
    if (const size_t sign = name.find_last_of("+-");
        sign != name.npos && sign > 0 && name.find_first_not_of("0123456789", sign + 1) == name.npos) {
        std::string color = name.substr(0, sign);
        if (color[0] != '#') color = expand('{' + color + '}', picture);
        if (color.size() == 7 && color[0] == '#') return shade(color, std::stoi(name.substr(sign)));
    }
    const auto in = [](const Values* values, std::string_view key) -> const std::string* {
        const auto found = values ? values->find(key) : Values::const_iterator();
        return values && found != values->end() ? &found->second : nullptr;
    };
    if (const std::string* cell = name.starts_with("row.") ? in(picture.row, std::string_view(name).substr(4)) : nullptr)
        return *cell;
    for (const Values* values : {&picture.own, picture.subject ? &picture.subject->values : nullptr, &look_, &drawings_, &files_})
        if (const std::string* text = in(values, name)) return *text;
    throw std::runtime_error(format("%s: nobody in sample/art knows {%s}", picture.name, name));
}

std::string Art::expand(std::string text, const Picture& picture) const {
    size_t from = 0;
    for (int steps = 0; steps < 2000; ++steps) {
        const size_t close = text.find('}', from);
        const size_t open = close == text.npos ? close : text.rfind('{', close);
        if (open == text.npos) return text;
        text.replace(open, close + 1 - open, value(text.substr(open + 1, close - open - 1), picture));
        from = open;
    }
    throw std::runtime_error(picture.name + ": its {names} have no end");
}

std::string Art::file(const std::string& name, const Picture& picture) const {
    const auto found = files_.find(name);
    if (found == files_.end()) throw std::runtime_error(format("%s: sample/art has no %s", picture.name, name));
    return expand(found->second, picture);
}

// ---- Making files

bool Art::isNew(const std::string& name, const std::string& text) {
    made_.insert(name);
    now_[name] = hashOf(text);
    const auto before = before_.find(name);
    const fs::path path = package_ / name;
    if (before != before_.end() && before->second == now_[name] && fs::exists(path)) return false;
    fs::create_directories(path.parent_path());
    return true;
}

void Art::makeOwn(const std::string& name, const std::string& svg) {
    const std::string text = expand(svg, {name, {}, nullptr, nullptr});
    if (isNew(name, text)) savePicture(drawPicture(text), package_ / name);
}

void Art::make(const std::string& name, const Values* row) {
    const std::string ending = fs::path(name).extension(), stem = name.substr(0, name.size() - ending.size());
    std::string style;
    Picture picture = describe(name, row, style);
    if (style.empty()) return;
    if (ending == ".json" || ending == ".atlas") {    // both lead to the same files
        picture.name = stem;
        return makeSkeleton(stem, style, picture);
    }
    if (ending == ".ogg") {
        if (isNew(name, style)) writeSound(style, hashOf(name), package_ / name);
        return;
    }
    const std::string svg = file(style + ".svg", picture),
                      target = ending == ".ccz" ? stem.substr(0, stem.rfind('.')) + ".png" : name;
    if (isNew(target, svg)) savePicture(drawPicture(svg), package_ / target);
}

// The frames that the skeleton's parts name are styles; they go into one picture, side by side.
void Art::makeSkeleton(const std::string& stem, const std::string& style, const Picture& picture) {
    const std::string skeleton = file(style + ".skel.xml", picture);
    std::vector<Frame> frames;
    std::string all = skeleton;
    constexpr std::string_view mark = "frame=\"";
    for (size_t at = 0; (at = skeleton.find(mark, at)) != skeleton.npos;) {
        at += mark.size();
        const std::string name = skeleton.substr(at, skeleton.find('"', at) - at);
        if (std::ranges::find(frames, name, &Frame::name) != frames.end()) continue;
        frames.push_back({name, file(name + ".svg", picture)});
        all += frames.back().svg;
    }
    const std::string files[] = {stem + ".png", stem + ".plist", stem + ".skel.xml"};
    bool changed = false;
    for (const std::string& one : files) changed |= isNew(one, all);
    if (!changed) return;

    std::vector<Surface> pictures;
    std::string list;
    int x = 0;
    for (const Frame& frame : frames) {
        pictures.push_back(drawPicture(frame.svg));
        const Extent size = sizeOf(pictures.back());
        list += format("<key>%s</key><dict><key>rect</key><string>%d 0 %d %d</string></dict>\n", frame.name, x, size.width,
                       size.height);
        x += size.width;
    }
    savePicture(sideBySide(pictures), package_ / files[0]);
    std::ofstream(package_ / files[1]) << format(
        "<plist><dict><key>metadata</key><dict><key>textureFileName</key><string>%s</string></dict>\n"
        "<key>frames</key><dict>\n%s</dict></dict></plist>\n",
        fs::path(files[0]).filename().string(), list);
    std::ofstream(package_ / files[2]) << skeleton;
}
