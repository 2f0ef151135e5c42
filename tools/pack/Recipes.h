// What sample/art says: which style a name has, what it shows, and the texts with {names} that draw it. Its README tells how.
#pragma once

#include "stage/Geometry.h"
#include "tools/pack/Names.h"

#include <optional>
#include <vector>

uint64_t hashOf(std::string_view text);    // the same on every machine

// Pieces between blanks; those in braces or double quotes don't count.
std::vector<std::string> words(std::string_view line);

// One thing to draw.
struct Motif {
    std::string name, style;
    Values own;    // what its rule says
    const Values* subject = nullptr;
    const Values* row = nullptr;
};

// A whole <svg>, or bare shapes with the box that holds them.
struct Drawing {
    std::string text;
    std::optional<stage::Rect> box;
};

class Recipes {
public:
    Recipes(const std::filesystem::path& folder, const Tables&);

    std::optional<Motif> describe(const std::string& name, const Values* row) const;    // nothing when no rule fits
    std::string numbers(const std::string& name) const;                                 // what its %d stands for: "1 2 3"
    std::vector<std::string> lists() const;                                             // of frames: "UI/pveUI_1.plist"
    std::vector<Motif> framesOf(const std::string& list) const;
    uint64_t fingerprint() const { return fingerprint_; }    // of all that a drawing can depend on

    // These throw when nobody knows a {name}.
    std::string expand(std::string_view text, const Motif&) const;
    std::string skeleton(const Motif&) const;
    Drawing drawing(const std::string& frame, Motif) const;    // "head", or with values of its own: "head,eyes=shut"

private:
    struct Rule {
        std::vector<std::string> keys;
        std::string style;
        Values values;
    };
    std::vector<std::pair<std::string, std::string>> readLines(const std::string& kind) const;
    std::vector<Rule> readRules(const std::string& kind) const;
    void readPieces(const std::string& name, const std::string& text);
    void readCity(const std::filesystem::path& folder);
    Motif completed(Motif) const;
    const Values* subjectOf(const Motif&) const;
    std::string expand(std::string_view text, const Motif&, int depth) const;
    std::string value(const std::string& name, const Motif&, int depth) const;
    std::string call(const std::string& function, const std::string& argument, const Motif&) const;
    std::string eachRow(const std::string& table, const std::string& field, const std::string& piece, Motif) const;
    const std::string& lookUp(const std::string& name, const Motif&) const;

    const Tables& tables_;
    std::map<std::filesystem::path, std::string> files_;    // by their path in the folder
    std::vector<Rule> rules_, subjects_, frames_;
    Values look_, numbers_, pieces_;
    std::map<std::string, stage::Rect> boxes_;    // of pieces that can be frames
    uint64_t fingerprint_ = 0;
};
