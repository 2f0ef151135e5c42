// A scene file, parsed: one block with the blocks in it.
//
//     <begin=Sprite>                    ; a remark
//     path = MainMoveNode/tower.png
//     src_x = 120
//         <begin=ActionGroup>
//         ...
//         <end>
//     <end>
//
// A line is an item "key = value", or begins or ends a block. One fault anywhere voids the whole file.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace NS {

struct ObjectCD {
    std::string type;                                         // the kind of object
    std::map<std::string, std::string, std::less<>> items;    // always with a "name"
    std::vector<ObjectCD> children;
    int line = 0;    // of its beginning
    std::string file, dir;

    // False without this key: the value stays as it was.
    bool getValue(std::string_view key, std::string&) const;
    bool getValue(std::string_view key, int&) const;
    bool getValue(std::string_view key, float&) const;
    std::string getFullPath(std::string_view name) const;    // of a file that is named beside this one

    void error(const std::string& message) const;    // with file and line
};

using Description = std::shared_ptr<const ObjectCD>;

void locatedError(const std::string& file, int line, const std::string& message);

// Takes the keys that a block must have. The first one that is missing is reported, and the whole is no good then.
class Needed {
public:
    explicit Needed(const ObjectCD& cd) : cd_(cd) {}
    std::string text(std::string_view key) { return take<std::string>(key); }
    float number(std::string_view key) { return take<float>(key); }
    int whole(std::string_view key) { return take<int>(key); }
    explicit operator bool() const { return good_; }

private:
    template<class T> T take(std::string_view key);

    const ObjectCD& cd_;
    bool good_ = true;
};

}    // namespace NS
