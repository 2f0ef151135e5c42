// Draws what the game names and nobody has made by hand: pictures, lists of frames, skeletons, frame animations, arrows and
// sounds. sample/art/README.md tells how. What looks as it did the last time is left alone.
#pragma once

#include "tools/pack/Recipes.h"

#include <set>

class Art {
public:
    Art(const std::filesystem::path& folder, const Tables&, std::filesystem::path package);

    void order(const std::string& name, const Values* row);
    void orderOwn(const std::string& name, const std::string& svg);    // a drawing of our own, which may use all of sample/art
    const Recipes& recipes() const { return recipes_; }

    // Makes what is ordered, and gives all its files. A drawing that fails is reported and missing, but doesn't hold up the rest.
    std::set<std::string> finish();

    // The file in the package to which a name leads: the 2D layer has its own kinds in the place of some.
    static std::string fileOf(const std::string& name);

private:
    struct Order {
        std::string name;
        const Values* row = nullptr;
        std::string svg;
    };
    struct Made {
        uint64_t inputs = 0;    // all that it may depend on: while these stay, it isn't even planned
        uint64_t source = 0;    // what it was drawn from
        std::vector<std::string> files;
    };
    Made make(const std::string& file, const Order&) const;
    std::filesystem::path ledgerFile() const { return package_.string() + ".made"; }
    void readLedger();
    void writeLedger(const std::map<std::string, Made>&) const;

    const Recipes recipes_;
    const std::filesystem::path package_;
    std::map<std::string, Order> orders_;    // both by the file that is asked for
    std::map<std::string, Made> before_;
    std::set<std::string> frames_;    // of the lists: some are named like files
};
