// Draws what the game names and nobody has made by hand yet: pictures, skeletons and sounds. sample/art/pictures tells how.
#pragma once

#include "tools/pack/Names.h"

#include <set>
#include <vector>

class Art {
public:
    Art(const std::filesystem::path& folder, const Tables&, std::filesystem::path package);

    void make(const std::string& name, const Values* row);            // unless it is there and looks the same
    void makeOwn(const std::string& name, const std::string& svg);    // a drawing of our own, which may use all of sample/art
    std::string numbers(const std::string& name) const;               // what its %d stands for: "1 2 3"
    const std::set<std::string>& made() const { return made_; }
    ~Art();

private:
    struct Rule {
        std::vector<std::string> keys;
        std::string style;
        Values values;
    };
    struct Picture {
        std::string name;
        Values own;    // what the rule says
        const Rule* subject = nullptr;
        const Values* row = nullptr;
    };
    struct Frame {
        std::string name, svg;
    };
    static std::vector<Rule> readRules(const std::filesystem::path&);
    Picture describe(const std::string& name, const Values* row, std::string& style) const;
    const Rule* subjectOf(const Picture&) const;
    std::string value(const std::string& name, const Picture&) const;
    std::string expand(std::string text, const Picture&) const;
    std::string file(const std::string& name, const Picture&) const;
    void makeSkeleton(const std::string& stem, const std::string& style, const Picture&);
    bool isNew(const std::string& name, const std::string& text);

    const Tables& tables_;
    const std::filesystem::path package_;
    std::vector<Rule> rules_, subjects_;
    Values look_, numbers_, drawings_, files_;
    std::map<std::string, size_t> before_, now_;    // what each file was made from
    std::set<std::string> made_;
};
