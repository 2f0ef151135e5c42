// From the text of a scene file to its blocks, and which of them are kept.
#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/NS_Library/Stream.h"
#include "Classes/NS_Library/Text.h"
#include "base/DataFile.h"
#include "base/Lookup.h"

namespace NS {

namespace {

// The first block is at depth 1, so a block at depth 16 can hold items but no further block. This
// also bounds the recursion in rest.
constexpr int deepest = 16;    // blocks in blocks

// "a/b/" for a/b/c.
std::string folderOf(std::string path) {
    // Doesn't stop the parser; the blocks are only left with an empty folder.
    if (path.empty() || path.size() >= 1024) {
        DebugSpewer::error(format("[%s]\nThe FilePath Is Too Long OR Empty!!!", path), "object.maker");
        return {};
    }
    // So "./a/b/c" gives "a/b/" too.
    if (path.starts_with("./")) path.erase(0, 2);
    std::string folder;
    StrUtil::splitFileName(std::move(path), nullptr, &folder);
    return folder;
}

// Reads line by line and goes down into blocks: next fetches a line, begin takes the kind from it,
// and rest collects items and children up to the line that ends the block. One fault inside the
// first block gives up the whole description.
class Parser {
public:
    // The path is kept as a reference, so it must outlive the parser.
    Parser(Stream& stream, const std::string& file) : stream_(stream), file_(file), dir_(folderOf(file)) {}

    // The first block; what follows it is never read.
    Description whole() {
        while (next()) {
            if (!isBegin()) {
                DebugSpewer::warning("Some attribute will be pass!", "object.maker");
                continue;
            }
            const auto top = std::make_shared<ObjectCD>();
            return begin(*top) && rest(*top, 1) ? top : nullptr;
        }
        return nullptr;
    }

private:
    bool next() {
        std::string line;
        while (!stream_.isEnd()) {
            stream_.readLine(line);
            // Blank lines and notes count as well, so that errors name the line as it stands in
            // the file.
            ++number_;
            line_ = StrUtil::trim(removeNote(line), true, false);
            if (!line_.empty()) return true;
        }
        return false;
    }

    bool isBegin() const { return line_.find("<begin=") != line_.npos; }

    bool fail(const std::string& message) const {
        locatedError(file_, number_, message);
        return false;
    }

    bool begin(ObjectCD& block) const {
        std::string key, kind;
        if (!readItem(line_, key, kind)) return fail(line_);
        // Split at the "=", the value is still "Sprite>" here.
        if (!kind.empty()) kind.pop_back();    // the ">"
        const ObjectMaker* maker = ObjectMaker::getObjectMaker(kind);
        if (!maker) return fail(kind);
        block.type = maker->getMakeClassName();
        block.line = number_;
        block.file = file_;
        block.dir = dir_;
        return true;
    }

    bool rest(ObjectCD& block, int depth) {
        while (next()) {
            if (isBegin()) {
                if (depth == deepest) return fail(" Too Many Blocks In Each Other ");
                // Filled in place. The reference holds, as rest adds only to the child's own
                // children until it returns.
                ObjectCD& child = block.children.emplace_back();
                if (!begin(child)) return false;
                // After the fault itself, the log also gets the kinds of the blocks it lies in,
                // from the inside out, without that of the first block.
                if (!rest(child, depth + 1)) return fail(child.type);
            } else if (line_.find("<end>") != line_.npos) {
                // Only at the end is it certain that the file gives no name.
                if (!block.items.contains("name")) block.items["name"] = ObjectMaker::generateObjectName();
                return true;
            } else {
                std::string key, value;
                if (!readItem(line_, key, value)) return fail(line_);
                // A key given twice keeps its last value.
                block.items[key] = value;
            }
        }
        return fail(" Lost The <end> ");
    }

    Stream& stream_;
    const std::string &file_, dir_;
    std::string line_;
    int number_ = 0;
};

using Shelf = std::map<std::string, Description>;
Shelf& cache() {
    // Made on first use and not destroyed, so the order in which static objects come and go
    // doesn't matter.
    static auto& all = *new Shelf;
    return all;
}
Shelf& library() {
    static auto& all = *new Shelf;
    return all;
}

bool failed(const char* text, const std::string& path) {
    DebugSpewer::error(format(text, path), "object.maker");
    return false;
}

}    // namespace

Description ObjectMaker::loadCD(const std::string& path, bool useCache) {
    // The path is the key just as it is given, so two spellings of one file are kept twice.
    if (const Description known = useCache ? valueIn(cache(), path) : nullptr) return known;
    MemFile file;
    if (!file.createAssetFile(transPath(path) + sceneExtension, FileStream::Read)) return nullptr;
    return loadCD(file, path, useCache);
}

Description ObjectMaker::loadCD(Stream& stream, const std::string& path, bool useCache) {
    Description cd = Parser(stream, path).whole();
    // If the path is already kept, the old description stays and the log tells; the caller still
    // gets the new one.
    if (cd && useCache) addCDToCache(path, cd);
    return cd;
}

// ---- Kept for the next time

bool ObjectMaker::addCDToCache(const std::string& path, const Description& cd) {
    return cache().emplace(path, cd).second || failed("Object CD already in Cache! %s", path);
}
Description ObjectMaker::findCdFromCache(const std::string& path) { return valueIn(cache(), path); }
bool ObjectMaker::removeCDFromCache(const std::string& path) {
    return cache().erase(path) > 0 || failed("Object CD not found in Cache :%s", path);
}
void ObjectMaker::clearCache() { cache().clear(); }

// ---- For others to import

bool ObjectMaker::loadLibCD(const std::string& path) {
    // To read a file anew, unload it first.
    if (getLibCD(path)) return failed("Can't load CD Library:%s this library already existed.", path);
    // Goes past the cache, so clearing either one leaves the other as it is.
    const Description cd = loadCD(path, false);
    if (!cd) return failed("Can't load CD Library:%s", path);
    library()[path] = cd;
    return true;
}
bool ObjectMaker::unloadLibCD(const std::string& path) {
    return library().erase(path) > 0 || failed("Can't unload libarary of CD :%s", path);
}
Description ObjectMaker::getLibCD(const std::string& path) { return valueIn(library(), path); }
void ObjectMaker::clearLibCD() { library().clear(); }

}    // namespace NS
