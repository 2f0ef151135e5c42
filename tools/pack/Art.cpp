/*
 * Collects orders for art and draws those whose result would differ from the last run. The
 * constructor loads the ledger of that run and orders the lists of frames; order() and orderOwn()
 * add to them, and finish() lets several threads call make() for each order before it writes the
 * new ledger. An order is checked twice, first by everything it may depend on, then by the source
 * of its finished plan, so that a change elsewhere costs planning but no drawing.
 */
#include "tools/pack/Art.h"

#include "base/Format.h"
#include "base/Lookup.h"
#include "tools/pack/Plans.h"
#include "tools/pack/Sheet.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

// Count on when this tool makes other files from the same texts: everything is drawn anew.
constexpr uint64_t edition = 1;

// The lists have to be entered here, because order() looks among them to recognise the picture of
// a sheet.
Art::Art(const fs::path& folder, const Tables& tables, fs::path package)
    : recipes_(folder, tables), package_(std::move(package)) {
    readLedger();
    for (const std::string& list : recipes_.lists()) {
        orders_[list] = {list};
        for (const Motif& frame : recipes_.framesOf(list)) frames_.insert(frame.name);
    }
}

// "a.pvr.ccz" becomes "a.png"; a name with neither ending stays as it is.
std::string Art::fileOf(const std::string& name) {
    for (const auto& [theirs, ours] : {std::pair{".json", ".skel.xml"}, {".pvr.ccz", ".png"}})
        if (name.ends_with(theirs)) return name.substr(0, name.size() - std::strlen(theirs)) + ours;
    return name;
}

// Skips frames of a list and the picture of a sheet, which get no order of their own. For the same
// file a later order replaces the earlier one. The row is kept as a pointer and has to live until
// finish() is done.
void Art::order(const std::string& name, const Values* row) {
    const std::string file = fileOf(name);
    const bool isSheet = file.ends_with(".png") && orders_.contains(fs::path(file).replace_extension(".plist")) &&
                         !recipes_.framesOf(fs::path(file).replace_extension(".plist")).empty();
    if (!isSheet && !frames_.contains(name)) orders_[file] = {name, row};
}

// The name is used as it stands, without fileOf(). A text that isn't empty is what makes make()
// choose planOwn().
void Art::orderOwn(const std::string& name, const std::string& svg) { orders_[name] = {name, nullptr, svg}; }

// Runs in several threads at once, so it may read the shared members but not change them.
Art::Made Art::make(const std::string& file, const Order& order) const {
    const uint64_t inputs = recipes_.fingerprint() + hashOf(order.name + order.svg) + edition;
    const Made* before = findIn(before_, file);
    // An entry counts only while all its files exist; a deleted picture is thus made again.
    if (before && !std::ranges::all_of(before->files, [&](const std::string& one) { return fs::exists(package_ / one); }))
        before = nullptr;
    if (before && before->inputs == inputs) return *before;

    const Plan plan = order.svg.empty() ? planFor(order.name, order.row, recipes_) : planOwn(order.name, order.svg, recipes_);
    const Made made{inputs, hashOf(plan.source) + edition, plan.files};
    // With an unchanged source the files stay, but the new inputs are returned, so that the next
    // run can stop at the first check.
    if (made.files.empty() || (before && before->source == made.source)) return made;
    // The old entries are already in memory, so the other threads go on comparing. Removing a file
    // that is already gone is no error.
    fs::remove(ledgerFile());    // a run that is cut short leaves files that it doesn't describe
    fs::create_directories((package_ / file).parent_path());
    plan.draw(package_);
    return made;
}

std::set<std::string> Art::finish() {
    // A vector lets the threads take orders by index; each writes to its own slot in the results
    // and needs no lock.
    const std::vector<std::pair<std::string, Order>> orders(orders_.begin(), orders_.end());
    std::vector<std::optional<Made>> results(orders.size());
    std::atomic<size_t> next = 0;
    const auto work = [&] {
        for (size_t i; (i = next++) < orders.size();) {
            // An exception that left the thread would end the program. Caught here, it leaves the
            // slot empty.
            try {
                results[i] = make(orders[i].first, orders[i].second);
            } catch (const std::exception& error) {
                std::fprintf(stderr, "pack: %s: %s\n", orders[i].second.name.c_str(), error.what());
            }
        }
    };
    {
        constexpr unsigned most = 4;    // compilers run beside it
        // The threads are joined where this block ends, so the results are complete below. An
        // unknown number of processors is given as 0 and becomes 1 thread; 16 become 4.
        std::vector<std::jthread> threads;
        while (threads.size() < std::clamp(std::thread::hardware_concurrency(), 1u, most)) threads.emplace_back(work);
    }

    std::map<std::string, Made> ledger;
    std::set<std::string> files;
    for (size_t i = 0; i < orders.size(); ++i) {
        // Without an entry in the ledger, a failed order is tried again next time.
        if (!results[i]) continue;
        files.insert(results[i]->files.begin(), results[i]->files.end());
        ledger[orders[i].first] = *results[i];
    }
    writeLedger(ledger);
    return files;
}

// ---- What was made from what: beside the package, a line for each order, with tabs between the names

void Art::readLedger() {
    // A missing ledger gives no lines, so everything counts as new.
    std::ifstream ledger(ledgerFile());
    for (std::string text; std::getline(ledger, text);) {
        std::istringstream line(text);
        Made made;
        std::string order;
        // Two numbers, then the order up to the first tab; names may hold blanks but no tabs. A
        // line that doesn't fit is skipped, and its order is made anew.
        if (!std::getline(line >> made.inputs >> made.source >> std::ws, order, '\t')) continue;
        for (std::string file; std::getline(line, file, '\t');) made.files.push_back(file);
        before_[order] = made;
    }
}

// Has to match readLedger(): an order a.plist with two files gives "12 34 a.plist", a tab,
// "a.plist", a tab, "a.png".
void Art::writeLedger(const std::map<std::string, Made>& ledger) const {
    std::string text;
    for (const auto& [order, made] : ledger) {
        text += std::to_string(made.inputs) + ' ' + std::to_string(made.source) + ' ' + order;
        for (const std::string& file : made.files) text += '\t' + file;
        text += '\n';
    }
    saveText(text, ledgerFile());
}
