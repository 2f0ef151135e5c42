/*
 * Finds out which asset files the game's data and code mention. readTables() loads the CSV tables,
 * and findNames() searches their cells, then the quoted texts of layouts and sources, then the
 * server's files. Each name maps to the row that mentions it, or to null if no table does. Those
 * are pointers into the tables, which must outlive the names and stay unchanged.
 */
#include "tools/pack/Names.h"

#include "base/Cells.h"
#include "base/Files.h"

#include <algorithm>
#include <sstream>

namespace fs = std::filesystem;

Tables readTables(const fs::path& sample) {
    Tables tables;
    for (const auto& file : fs::directory_iterator(sample / "StaticData")) {
        const std::string text = files::read(file.path()).value();
        csv::Cells cells(text);
        std::vector<std::string> fields;
        std::string_view cell;
        // The first row names the fields; the loop below skips the two rows after it.
        do cells.next(cell), fields.emplace_back(cell);
        while (!cells.rowEnded());
        for (int header = 0; header < 2 && cells.next(cell); ++header) cells.skipRow();

        auto& rows = tables[file.path().stem()];
        while (cells.next(cell)) {
            std::string id(cell);
            Values row{{fields[0], id}};
            // A cell beyond the named fields, or under an empty name, is kept under its column
            // number, counted from 0.
            for (size_t i = 1; !cells.rowEnded() && cells.next(cell); ++i)
                row[i < fields.size() && !fields[i].empty() ? fields[i] : std::to_string(i)] = cell;
            rows.emplace(std::move(id), std::move(row));
        }
    }
    return tables;
}

static bool isAsset(std::string_view name) {
    constexpr std::string_view endings[] = {".png", ".ogg", ".json", ".plist", ".xml", ".pvr.ccz", ".jpg"};
    return std::ranges::any_of(endings,
                               [&](std::string_view ending) { return name.size() > ending.size() && name.ends_with(ending); });
}

// Overwrites comments with blanks up to the line's end, which itself stays as a separator. The
// blank after the slashes is required, so "//" inside an address isn't taken for a comment.
static std::string withoutComments(std::string code) {
    for (size_t at = 0; (at = code.find("// ", at)) != code.npos;) {
        const size_t end = std::min(code.find('\n', at), code.size());
        std::fill(code.begin() + ptrdiff_t(at), code.begin() + ptrdiff_t(end), ' ');
    }
    return code;
}

// Calls f with each piece of the text between two of the separators that names a file.
template<class F> static void eachAsset(std::string_view text, const char* separators, F f) {
    for (size_t at = 0; at < text.size();) {
        const size_t end = std::min(text.find_first_of(separators, at), text.size());
        // Neighbouring separators give empty pieces, which isAsset() refuses.
        if (const std::string_view piece = text.substr(at, end - at); isAsset(piece)) f(std::string(piece));
        at = end + 1;
    }
}

// "a%d_%d.png" stands for every pair. After a bar come the values of the next one.
static void addForms(Names& names, const std::string& name, const std::string& numbers) {
    // Fills the first placeholder with each value and calls itself for the rest. "a%d_%d.png" with
    // "1 2|5 6" gives a1_5, a1_6, a2_5 and a2_6; without a bar the same values serve again. No
    // values give no names.
    const size_t percent = name.find('%');
    if (percent == name.npos) return void(names.emplace(name, nullptr));
    const size_t end = std::min(name.find_first_of("ds", percent), name.size() - 1), bar = numbers.find('|');
    std::istringstream values(numbers.substr(0, bar));
    for (std::string value; values >> value;) {
        // "%02d" turns 7 into 07.
        if (name.substr(percent, end - percent) == "%02" && value.size() < 2) value.insert(0, "0");
        addForms(names, std::string(name).replace(percent, end + 1 - percent, value),
                 bar == numbers.npos ? numbers : numbers.substr(bar + 1));
    }
}

Names findNames(const fs::path& sample, const fs::path& code, const Tables& tables,
                const std::function<std::string(const std::string&)>& numbers) {
    Names names;
    const auto add = [&](const std::string& name, const Values& row) {
        const auto [known, isNew] = names.emplace(name, &row);
        // A row with a name is preferred to an earlier one without. The pointer is followed
        // unchecked, so the tables must be searched before anything enters a null.
        if (!isNew && !known->second->contains("name")) known->second = &row;
    };
    for (const auto& [table, rows] : tables)
        for (const auto& [id, row] : rows)
            for (const auto& [field, cell] : row)
                if (cell.find('.') != cell.npos)
                    eachAsset(cell, ",;:|\n ", [&, row = &row](const std::string& name) { add(name, *row); });
    const auto quoted = [&](const fs::path& folder) {
        for (const auto& file : fs::recursive_directory_iterator(folder)) {
            const fs::path ending = file.path().extension();
            if (ending != ".xml" && ending != ".h" && ending != ".cpp") continue;
            eachAsset(withoutComments(files::read(file.path()).value()), "\"<>\n", [&](const std::string& name) {
                // Texts with blanks, braces or stars are no plain file names, and one that starts
                // with a placeholder says too little to be filled in.
                if (name.find_first_of(" {*") == name.npos && !name.starts_with('%')) addForms(names, name, numbers(name));
            });
        }
    };
    // Names already found in a table keep their row, since emplace leaves existing entries alone.
    quoted(sample / "UI");
    quoted(sample / "layouts");
    quoted(code);
    if (fs::is_directory(sample / "server/world"))    // what our server names to the game
        for (const auto& file : fs::directory_iterator(sample / "server/world"))
            eachAsset(files::read(file.path()).value(), " \n", [&](const std::string& name) { names.emplace(name, nullptr); });
    return names;
}
