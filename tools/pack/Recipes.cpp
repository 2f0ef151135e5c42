/*
 * Reads the art folder into rules, values and pieces, and answers from them what a name shows. The
 * constructor does all the reading; describe and framesOf then make a Motif, which completed gives
 * its row, subject and style, and skeleton and drawing expand the text for it. Behind them expand,
 * value, lookUp and call use each other until no {name} is left. A Motif points to rows in the
 * tables and to subjects in here, so it mustn't outlive them. The fingerprint gathers the texts
 * and cells that were read.
 */
#include "tools/pack/Recipes.h"

#include "base/Files.h"
#include "base/Format.h"
#include "base/Lookup.h"

#include <algorithm>
#include <cstring>
#include <set>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

// FNV-1a, with the high bits folded into the low ones at the end, as these decide when call takes
// it modulo a small number. It must stay the same, or each {pick:...} may choose anew.
uint64_t hashOf(std::string_view text) {
    uint64_t hash = 14695981039346656037u;
    for (const char c : text) hash = (hash ^ uint8_t(c)) * 1099511628211u;
    return hash ^ hash >> 29;
}

// Parts a line at blanks and line ends, but not within braces or quotes: a {b c} "d e" gives three
// words. Quotes outside braces are dropped; those inside stay, so that the inner text can be
// parted later.
std::vector<std::string> words(std::string_view line) {
    std::vector<std::string> all(1);
    int depth = 0;
    bool quoted = false;
    for (const char c : line) {
        depth += c == '{' ? 1 : c == '}' ? -1 : 0;
        if (c == '"' && depth == 0) quoted = !quoted;
        else if ((c != ' ' && c != '\n') || depth > 0 || quoted) all.back() += c;
        else if (!all.back().empty()) all.emplace_back();
    }
    // The last word is begun before it is known whether one follows.
    if (all.back().empty()) all.pop_back();
    return all;
}

// ---- Reading sample/art

static std::string trimmed(const std::string& text) {
    const size_t from = text.find_first_not_of(" \n"), to = text.find_last_not_of(" \n");
    return from == text.npos ? "" : text.substr(from, to - from + 1);
}

// Blanks around each are dropped, and an empty one between two commas is kept.
static std::vector<std::string> betweenCommas(const std::string& text) {
    std::vector<std::string> all;
    std::istringstream in(text);
    for (std::string one; std::getline(in, one, ',');) all.push_back(trimmed(one));
    return all;
}

// Of "style name=value name=value", the style is given back.
static std::string takeValues(const std::vector<std::string>& words, Values& values) {
    std::string style;
    for (const std::string& word : words) {
        // Parted at the first equal sign, so a value may hold others. If several words have none,
        // the last is the style.
        const size_t equal = word.find('=');
        if (equal == word.npos) style = word;
        else values[word.substr(0, equal)] = word.substr(equal + 1);
    }
    return style;
}

// Lines of "KEY: REST". Those of features come first: "Pve/Campaign.subjects" before "subjects".
std::vector<std::pair<std::string, std::string>> Recipes::readLines(const std::string& kind) const {
    std::string all;
    for (const auto& [path, text] : files_)
        if (path.extension() == '.' + kind) all += text + '\n';
    // The file without an ending comes last. This puts the special lines first, which win wherever
    // the first fit or the first emplace counts.
    std::istringstream in(all + valueIn(files_, fs::path(kind)));
    std::vector<std::pair<std::string, std::string>> lines;
    // Lines starting with # and lines without a colon and blank are passed over, so remarks and
    // empty lines may stand between the others.
    for (std::string text; std::getline(in, text);)
        if (const size_t colon = text.find(": "); colon != text.npos && !text.starts_with('#'))
            lines.emplace_back(text.substr(0, colon), trimmed(text.substr(colon + 2)));
    return lines;
}

std::vector<Recipes::Rule> Recipes::readRules(const std::string& kind) const {
    std::vector<Rule> rules;
    // "soldier*, guard*: man color=#ff0000" gives the keys "soldier*" and "guard*", the style
    // "man" and one value.
    for (const auto& [left, right] : readLines(kind)) {
        Rule& rule = rules.emplace_back(Rule{betweenCommas(left)});
        rule.style = takeValues(words(right), rule.values);
    }
    return rules;
}

// A file is one piece, called as it is, unless it has lines like "== flame -30 -70 60 80": a piece begins with each.
void Recipes::readPieces(const std::string& file, const std::string& text) {
    const auto add = [&](const std::string& name, const std::string& piece) {
        if (!pieces_.emplace(name, trimmed(piece)).second) throw std::runtime_error("sample/art has two pieces called " + name);
    };
    constexpr std::string_view mark = "\n== ";
    size_t at = text.find(mark);
    if (at == text.npos) return add(file, text);
    while (at != text.npos) {
        // The body starts at the line end of its heading, not after it, because the next mark
        // begins with a line end and may follow at once.
        const size_t from = at + mark.size(), body = std::min(text.find('\n', from), text.size());
        at = text.find(mark, body);
        std::istringstream heading(text.substr(from, body - from));
        std::string name;
        // The box is kept only if all four numbers can be read; with the name alone it is a piece
        // without a box.
        if (stage::Rect box; heading >> name >> box.origin.x >> box.origin.y >> box.size.width >> box.size.height)
            boxes_[name] = box;
        // For the last piece at is npos, and substr stops at the end of the text.
        add(name, text.substr(body, at - body));
    }
}

static std::string withoutComments(std::string text) {
    // A comment that isn't closed takes the rest of the text with it, as erase stops at the end.
    for (size_t from; (from = text.find("<!--")) != text.npos;)
        text.erase(from, std::min(text.find("-->", from), text.size()) + 3 - from);
    return text;
}

// What stands in the city may stand in other drawings: {city-plum} is its plum.svg, with the foot at 0 0.
void Recipes::readCity(const fs::path& folder) {
    for (const auto& entry : fs::directory_iterator(folder)) {
        const std::string name = "city-" + entry.path().stem().string();
        if (entry.path().extension() != ".svg") continue;
        std::string text = withoutComments(files::read(entry.path()).value());
        fingerprint_ += hashOf(text);    // in whatever order they come
        int width = 0, height = 0;
        // Width and height must stand side by side as whole numbers in the first tag; other
        // drawings are left out, though they already count in the fingerprint.
        const size_t size = text.find("width=\""), from = text.find('>'), to = text.rfind("</svg>");
        if (size > from || to == text.npos || sscanf(text.c_str() + size, "width=\"%d\" height=\"%d\"", &width, &height) != 2)
            continue;
        text = text.substr(from + 1, to - from - 1);
        // Both the ids and the references to them get the name in front, so they still match: in
        // city-plum, "a" becomes "city-pluma" in both places.
        for (const std::string_view mark : {"id=\"", "url(#"})    // several may stand in one drawing
            for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += mark.size()) text.insert(at + mark.size(), name);
        constexpr int shadow = 9;
        // Puts the middle of the width, 9 above the lower edge, at 0 0: a drawing of 100 by 80 is
        // moved by -50 -71. A name already there is replaced.
        pieces_[name] = format("<g transform=\"translate(%d %d)\">%s</g>", -width / 2, shadow - height, text);
    }
}

Recipes::Recipes(const fs::path& folder, const Tables& tables) : tables_(tables) {
    // All files are read before the lines, since readLines searches files_ and not the disk.
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) files_[entry.path().lexically_relative(folder)] = files::read(entry.path()).value();
    rules_ = readRules("pictures");
    subjects_ = readRules("subjects");
    frames_ = readRules("frames");
    // emplace keeps what is there, so the first line for a name wins, and "look" goes before
    // "drawings".
    for (const auto& [name, text] : readLines("look")) look_.emplace(name, text);
    for (const auto& [name, path] : readLines("drawings")) look_.emplace(name, path);
    for (const auto& [name, text] : readLines("numbers")) numbers_.emplace(name, text);

    // Multiplying before adding makes the order count, so two texts that change places give
    // another fingerprint.
    const auto depend = [&](std::string_view text) { fingerprint_ = fingerprint_ * 31 + hashOf(text); };
    for (const auto& [path, text] : files_) {
        const bool isStyle = *path.begin() == "styles" &&
                             path.extension() == ".svg";    // these keep their ending, and so may be called as a piece is
        // The stem of "soldier.skel.xml" is "soldier.skel", which is how skeleton asks for it;
        // files in styles are asked for as "flame.svg" by drawing.
        if (path.extension() == ".svg" || path.extension() == ".xml")
            readPieces(isStyle ? path.filename() : path.stem(), withoutComments(text));
        depend(path.native()), depend(text);
    }
    // These lie beside the art folder, not in it, and either may be absent.
    for (const char* city : {"MainMoveNode", "UI/Building"})
        if (const fs::path place = folder.parent_path() / city; fs::exists(place)) readCity(place);
    // A {row.field} may put a cell into a picture, so a changed cell must change the fingerprint.
    for (const auto& [table, rows] : tables)
        for (const auto& [id, row] : rows)
            for (const auto& [field, cell] : row) depend(cell);
}

std::string Recipes::numbers(const std::string& name) const {
    const auto found = numbers_.find(name);
    // A name without a line of its own is tried with 0 to 10, unless it has a %s, for which
    // numbers would be no help.
    return found != numbers_.end() ? found->second : name.find("%s") == name.npos ? "0 1 2 3 4 5 6 7 8 9 10" : "";
}

// ---- What a picture shows

// As in a shell; what each * stands for is kept.
static bool fits(std::string_view pattern, std::string_view name, std::vector<std::string_view>& stars) {
    // Up to the first star the two are compared letter by letter, and ? takes any one letter.
    for (; !pattern.empty() && pattern[0] != '*'; pattern.remove_prefix(1), name.remove_prefix(1))
        if (name.empty() || (pattern[0] != '?' && pattern[0] != name[0])) return false;
    if (pattern.empty()) return name.empty();
    // The shortest stretch is tried first: "a*_*" on "a1_2_3" keeps "1" and "2_3". A failed try
    // takes back its stars, so describe can go on to the next key with the same list.
    for (size_t length = 0; length <= name.size(); ++length) {
        stars.push_back(name.substr(0, length));
        if (fits(pattern.substr(1), name.substr(length), stars)) return true;
        stars.pop_back();
    }
    return false;
}

std::optional<Motif> Recipes::describe(const std::string& name, const Values* row) const {
    // The first rule that fits decides, so narrow patterns must stand before wide ones.
    for (const Rule& rule : rules_) {
        std::vector<std::string_view> stars;
        if (std::ranges::none_of(rule.keys, [&](const std::string& key) { return fits(key, name, stars); })) continue;
        Motif motif{.name = name, .style = rule.style, .own = rule.values, .row = row};
        // The stretches become {1}, {2} and so on, and replace values of the rule with these
        // names.
        for (size_t i = 0; i < stars.size(); ++i) motif.own[std::to_string(i + 1)] = stars[i];
        return completed(std::move(motif));
    }
    return {};
}

// The first key of a frame rule is the list it belongs to. Several rules may share one; the set
// gives it once, in sorted order.
std::vector<std::string> Recipes::lists() const {
    std::set<std::string> all;
    for (const Rule& rule : frames_) all.insert(rule.keys.at(0));
    return {all.begin(), all.end()};
}

// The keys after the first are the frames: "icons.plist, a.png, b.png: icon" gives two motifs with
// the style "icon". The result is empty for a name that isn't a list.
std::vector<Motif> Recipes::framesOf(const std::string& list) const {
    std::vector<Motif> all;
    for (const Rule& rule : frames_)
        for (size_t i = 1; i < rule.keys.size() && rule.keys[0] == list; ++i)
            all.push_back(completed({.name = rule.keys[i], .style = rule.style, .own = rule.values}));
    return all;
}

Motif Recipes::completed(Motif motif) const {
    // The order of the steps matters: "row" may use {name}, the subject may come from the row's
    // name, and the style may use both. A "name" given by the rule is kept.
    motif.own.emplace("name", fs::path(motif.name).stem());
    if (const std::string* other = findIn(motif.own, "row")) {    // TABLE/ID
        const std::string where = expand(*other, motif);
        const size_t slash = where.find('/');
        const auto* table = findIn(tables_, where.substr(0, slash));
        // If the table or row isn't found, the motif keeps the row it came with.
        if (const Values* row = table ? findIn(*table, where.substr(slash + 1)) : nullptr) motif.row = row;
    }
    motif.subject = subjectOf(motif);
    motif.style = expand(motif.style, motif);
    return motif;
}

// Small letters, and blanks in the place of all else.
static std::string plain(const std::string& text) {
    // "Azure-Dragon" becomes " azure dragon ". The blanks at both ends let the first and last word
    // be found like the others.
    std::string letters = " ";
    for (const char c : text) letters += std::isalpha(static_cast<unsigned char>(c)) ? char(std::tolower(c)) : ' ';
    return letters + ' ';
}

static const std::string* nameInRow(const Motif& motif) { return motif.row ? findIn(*motif.row, "name") : nullptr; }

// The first that names it, unless another says more: "azure dragon" gives way to "azure dragon sword".
const Values* Recipes::subjectOf(const Motif& motif) const {
    // From the surest text to the weakest: the subject given, the name in the row, the name asked
    // for. The first text in which a subject is found decides, even if a later one has a longer
    // key.
    std::vector<std::string> texts;
    if (const std::string* own = findIn(motif.own, "subject")) texts.push_back(plain(expand(*own, motif)));
    if (const std::string* name = nameInRow(motif)) texts.push_back(plain(*name));
    texts.push_back(plain(motif.name));
    for (const std::string& text : texts) {
        const auto isWord = [&](const std::string& key) {
            // The second search makes sure of whole words, so "ant" isn't found in "giant"; the
            // first spares joining the strings where the key doesn't occur at all.
            return text.find(key) != text.npos && text.find(' ' + key + ' ') != text.npos;
        };
        const Rule* found = nullptr;
        std::string_view known;
        for (const Rule& subject : subjects_)
            for (const std::string& key : subject.keys)
                if ((!found || (key.size() > known.size() && key.find(known) != key.npos)) && isWord(key))
                    found = &subject, known = key;
        if (found) return &found->values;
    }
    return nullptr;
}

// ---- Texts with {names}

static std::string shade(const std::string& color, int percent) {
    // Goes by percent of the way to white, or to black if negative: from 80, which is 128, +50
    // gives 128 + 63 = 191 or bf, and -50 gives 64 or 40. Between -100 and 100 it stays within two
    // digits.
    const auto part = [&](size_t at) {
        const int value = std::stoi(color.substr(at, 2), nullptr, 16);
        return value + (percent > 0 ? 255 - value : value) * percent / 100;
    };
    return format("#%02x%02x%02x", part(1), part(3), part(5));
}

// The piece once for each text in that column, with the first row that has it and that row's subject.
std::string Recipes::eachRow(const std::string& table, const std::string& field, const std::string& piece, Motif motif) const {
    // The empty text counts as seen, so rows with nothing in that column are left out.
    std::set<std::string> seen{""};
    std::string all;
    for (const auto& [id, row] : tables_.at(table)) {
        if (!seen.insert(valueIn(row, field)).second) continue;
        motif.row = &row;
        // Found anew for each row, as it may depend on the row's name. A "subject" among the
        // motif's own values still goes first.
        motif.subject = subjectOf(motif);
        all += expand(lookUp(piece, motif), motif);
    }
    return all;
}

std::string Recipes::call(const std::string& function, const std::string& argument, const Motif& motif) const {
    const std::vector<std::string> all = words(argument);
    if (function == "pick") {    // always the same one for the same subject
        const std::string* name = nameInRow(motif);
        // The first choice is hashed along with the name, so lists that begin differently choose
        // apart from each other. An empty list throws.
        return all.at(hashOf((name ? *name : motif.name) + all.at(0)) % all.size());
    }
    if (function == "times") {
        double product = 1;
        for (const std::string& factor : all) product *= std::stod(factor);
        return format("%g", product);
    }
    if (function == "rows") return eachRow(all.at(0), all.at(1), all.at(2), motif);
    if (function != "quality") throw std::runtime_error(format("sample/art can't do {%s:...}", function));
    // The colors are decimal in the table: 255, 128 and 0 give "#ff8000". A quality without a row
    // is grey.
    for (const auto& [id, row] : tables_.at("ItemQualityColorTableData"))
        if (row.at("quality") == argument)
            return format("#%02x%02x%02x", std::stoi(row.at("red")), std::stoi(row.at("green")), std::stoi(row.at("blue")));
    return "#808080";
}

const std::string& Recipes::lookUp(const std::string& name, const Motif& motif) const {
    if (const std::string* cell = motif.row && name.starts_with("row.") ? findIn(*motif.row, name.substr(4)) : nullptr)
        return *cell;
    // The nearest wins: the motif's own values, its subject, the look of the whole game, then the
    // pieces. The result refers into one of these and mustn't outlive it.
    for (const Values* values : {&motif.own, motif.subject, &look_, &pieces_})
        if (const std::string* text = values ? findIn(*values, name) : nullptr) return *text;
    throw std::runtime_error(format("nobody in sample/art knows {%s}", name));
}

std::string Recipes::value(const std::string& name, const Motif& motif, int depth) const {
    // Whichever comes first decides: a colon makes it a function, a blank or line end a piece with
    // values.
    if (const size_t end = name.find_first_of(": \n"); end != name.npos) {
        if (name[end] == ':') return call(name.substr(0, end), name.substr(end + 1), motif);
        // A copy, so the values hold for this piece and those inside it, and not for what follows.
        Motif inner = motif;    // {flame color=#ffffff}
        const std::string piece = takeValues(words(name), inner.own);
        return expand(lookUp(piece, inner), inner, depth);
    }
    // A name like "gold-20" is a shaded color, but a piece of that very name goes first, and
    // something other than digits after the sign makes it a plain name.
    if (const size_t sign = name.find_last_of("+-");
        sign != name.npos && sign > 0 && !pieces_.contains(name) && name.find_first_not_of("0123456789", sign + 1) == name.npos) {
        const std::string color = name[0] == '#' ? name.substr(0, sign) : value(name.substr(0, sign), motif, depth);
        // If what stands before the sign isn't a color, the whole name is looked up below.
        if (color.size() == 7 && color[0] == '#') return shade(color, std::stoi(name.substr(sign)));
    }
    return expand(lookUp(name, motif), motif, depth);
}

std::string Recipes::expand(std::string_view text, const Motif& motif, int depth) const {
    constexpr int deepest = 40;
    // Names that lead back to themselves would go on forever; each step inward counts one.
    if (depth > deepest) throw std::runtime_error(format("the {names} in %s have no end", std::string(text.substr(0, 40))));
    std::string done;
    // Inner names are done first: in "x{a{b}}" with "1" for b, done grows to "xab", becomes "xa1",
    // and then {a1} is looked up. Braces aren't copied, so a stray one vanishes and its text
    // stays.
    std::vector<size_t> open;    // where the names begin that aren't whole yet
    for (size_t at = 0; at < text.size();) {
        const size_t brace = std::min(text.find_first_of("{}", at), text.size());
        done += text.substr(at, brace - at);
        at = brace + 1;
        if (brace == text.size()) break;
        if (text[brace] == '{') {
            open.push_back(done.size());
        } else if (!open.empty()) {
            done.replace(open.back(), done.npos, value(done.substr(open.back()), motif, depth + 1));
            open.pop_back();
        }
    }
    return done;
}

std::string Recipes::expand(std::string_view text, const Motif& motif) const { return expand(text, motif, 0); }

std::string Recipes::skeleton(const Motif& motif) const {
    const std::string* text = findIn(pieces_, motif.style + ".skel");
    if (!text) throw std::runtime_error("sample/art has no skeleton " + motif.style);
    return expand(*text, motif);
}

Drawing Recipes::drawing(const std::string& frame, Motif motif) const {
    std::vector<std::string> said(1);
    // "label,text=Hello, world" gives "label" and "text=Hello, world". At the last letter i + 1
    // reads the closing zero of the string, which is allowed.
    for (size_t i = 0; i < frame.size(); ++i)
        if (frame[i] == ',' && frame[i + 1] != ' ') said.emplace_back();    // one with a blank belongs to a text
        else said.back() += frame[i];
    // These go into the copy of the motif, over the values of its rule.
    const std::string style = takeValues(said, motif.own);
    const std::string* whole = findIn(pieces_, style + ".svg");
    if (whole && boxes_.contains(style))
        throw std::runtime_error(format("sample/art has both a style and a piece called %s", style));
    // A whole style or an <svg> piece brings its own size and gets no box.
    if (whole) return {expand(*whole, motif)};
    const std::string* piece = findIn(pieces_, style);
    if (piece && piece->starts_with("<svg")) return {expand(*piece, motif)};
    // A piece with neither can stand only within other drawings.
    if (!piece || !boxes_.contains(style))
        throw std::runtime_error(format("sample/art has no style %s, nor such a piece with a box", style));
    return {expand(*piece, motif), boxes_.at(style)};
}
