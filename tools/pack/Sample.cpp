/*
 * Turns the sample folder into the names and texts of the package. findSources maps names to
 * source files and leaves art and texts out; joinTexts reads texts alone and joins them into one
 * plist. Both walk the sorted set from filesBelow, so neither the order of the joined texts nor
 * which of two clashing files counts as the first depends on how the disk lists them.
 */
#include "tools/pack/Sample.h"

#include "base/DataFile.h"
#include "base/Format.h"

#include <tinyxml2.h>
#include <set>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

// In the same order on every machine.
std::set<fs::path> filesBelow(const fs::path& folder) {
    std::set<fs::path> all;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) all.insert(entry.path());
    return all;
}

std::string nameInPackage(fs::path file) {
    if (*file.begin() == "layouts") {
        // A file like a.skel.xml is no layout, as its stem a.skel has an extension of its own. So
        // layouts/X/Y/a.skel.xml keeps its last folder and becomes UI/Y/a.skel.xml, while
        // layouts/X/Y/a.xml becomes UI/a.xml.
        const bool isLayout = file.extension() == ".xml" && file.stem().extension() != ".skel";
        file = isLayout ? "UI" / file.filename() : "UI" / file.parent_path().filename() / file.filename();
    }
    if (file.extension() == ".svg") file.replace_extension(".png");
    if (file.extension() == ".scene") file.replace_extension(sceneExtension);
    return file;
}

// GetText gives null for an empty element, and no string can be made from that.
std::string textIn(const tinyxml2::XMLElement& element) { return element.GetText() ? element.GetText() : ""; }

}    // namespace

std::map<std::string, fs::path> findSources(const fs::path& sample) {
    std::map<std::string, fs::path> sources;
    for (const fs::path& file : filesBelow(sample)) {
        const fs::path inside = file.lexically_relative(sample);
        if (*inside.begin() == "art" || *inside.begin() == "texts") continue;
        // emplace leaves the first file in place, so the message can name both. An a.svg beside an
        // a.png ends here, too: both are called a.png.
        if (const auto [known, isNew] = sources.emplace(nameInPackage(inside), file); !isNew)
            throw std::runtime_error(format("%s and %s are both %s", known->second.string(), file.string(), known->first));
    }
    return sources;
}

std::string joinTexts(const fs::path& sample) {
    struct Given {
        std::string text, place;
    };
    std::map<std::string, Given> given;
    // Gathered over the files and thrown after the last one, so that one run can name several
    // clashes.
    std::string contradictions;
    tinyxml2::XMLPrinter joined;
    joined.PushHeader(false, true);
    joined.OpenElement("plist");
    joined.OpenElement("dict");
    for (const fs::path& file : filesBelow(sample / "texts")) {
        const auto placeOf = [&](int line) { return format("%s:%d", file.string(), line); };
        tinyxml2::XMLDocument document;
        if (document.LoadFile(file.c_str()) != tinyxml2::XML_SUCCESS || !document.RootElement())
            throw std::runtime_error(placeOf(document.ErrorLineNum()) + ": " + document.ErrorName());
        if (const auto* second = document.RootElement()->NextSiblingElement())
            throw std::runtime_error(placeOf(second->GetLineNum()) + ": all texts stand in one <dict>");

        // Each turn takes two elements, a key and its text; the step to the next pair stands at
        // the loop's end.
        for (const auto* key = document.RootElement()->FirstChildElement(); key;) {
            const auto* text = key->NextSiblingElement();
            const std::string place = placeOf(key->GetLineNum());
            if (!text || key->Name() != std::string_view("key") || text->Name() != std::string_view("string"))
                throw std::runtime_error(place + ": a text is a <key> and a <string>");
            // A key that comes again with the same text is accepted: the first one stays, and is
            // written once.
            const auto [known, isNew] = given.try_emplace(textIn(*key), Given{textIn(*text), place});
            if (known->second.text != textIn(*text))
                contradictions += format("\n%s: %s has another text in %s", place, known->first, known->second.place);
            if (isNew) {
                key->Accept(&joined);
                text->Accept(&joined);
            }
            key = text->NextSiblingElement();
        }
    }
    if (!contradictions.empty()) throw std::runtime_error("a key has one text; delete the newer one:" + contradictions);
    joined.CloseElement();
    joined.CloseElement();
    return joined.CStr();
}
