// The step of play scripts that opens any screen: "open enterRewardLayer 37". "pos1" is the first hero of the line-up,
// and "item9022" what the player has of that item. Records and lists are written as everywhere in scripts, "{1 2} [3]", and may
// end early; callbacks are left out.
#include "Classes/GameMain/scene/GameMainScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/openers/Records.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "base/Cells.h"
#include "base/WalkText.h"
#include "platform/PlayScript.h"

#include <functional>
#include <map>

namespace {

// Lets a play script call a method of the main scene by its name. The first "open" step fills a
// map through Opener::add(), which stores a function for each method whose parameters can all be
// written as words or are callbacks. open() then looks up the name with the number of arguments,
// and the stored function turns the words into values through next() and read() before it makes
// the call. Words that fit nothing end in a thrown play::Trouble.
template<class T> constexpr bool isNumber = std::is_arithmetic_v<T>;
template<class Tag, bool named> constexpr bool isNumber<Kind<Tag, named>> = true;
template<class T> constexpr bool isTold = isNumber<T> || std::is_same_v<T, std::string> || wire::IsRecord<T>;
// Containers are judged by their elements, to any depth: a vector of lists of int is told because
// int is.
template<class T> constexpr bool isTold<std::vector<T>> = isTold<T>;
template<class T> constexpr bool isTold<std::list<T>> = isTold<T>;
template<class K, class V> constexpr bool isTold<std::map<K, V>> = isTold<K> && isTold<V>;
template<class T> constexpr bool isCallback = false;
template<class... A> constexpr bool isCallback<Callback<A...>> = true;

int64_t uuidIn(const std::string& word) {
    // The prefix is cut off before the number is read: "item9022" looks up 9022 and "pos1" looks
    // up 1. A word with neither prefix is taken as the uuid itself.
    if (word.starts_with("item")) {
        const Item* item = Role::self()->bag.getItemByID(csv::toInt(word.substr(4)));
        if (!item) throw play::Trouble("he has none");
        return item->info.uuid;
    }
    if (!word.starts_with("pos")) return csv::toInt64(word);
    const Hero* hero = Role::self()->getHeroByPos(csv::toInt(word.substr(3)));
    if (!hero) throw play::Trouble("nobody stands there");
    return hero->info.uuid;
}

template<class T> T read(const std::string& word) {
    // float and int64_t also satisfy isNumber, so they must be tested before it. Otherwise 1.5
    // would be read as an integer, and "pos1" would never reach uuidIn().
    if constexpr (std::is_same_v<T, std::string>) return word;
    else if constexpr (std::is_same_v<T, float>) return csv::toFloat(word);
    else if constexpr (std::is_same_v<T, int64_t>) return uuidIn(word);
    else if constexpr (isNumber<T>) return T(csv::toInt(word));
    else {
        T record;
        if (!wire::scanStored(word, wire::field(record))) throw play::Trouble(format("\"%s\" is no such record", word));
        return record;
    }
}

template<class T> T next(const play::Words& w, size_t& at) {
    // A callback is passed empty and uses up no word, so the position doesn't move.
    if constexpr (isCallback<T>) return {};
    else return read<T>(w.text(at++));
}

using Call = std::function<void(const play::Words&)>;
// Callbacks aren't counted. Of two overloads with the same name and count, the one added later
// replaces the earlier.
std::map<std::pair<std::string, size_t>, Call>& openers() {    // by name and number of arguments
    static auto& all = *new std::map<std::pair<std::string, size_t>, Call>;
    return all;
}

template<class F> struct Opener;
template<class R, class... A> struct Opener<R(A...)> {
    static void add(const char* name, R (GameMainScene::*f)(A...)) {
        // A method with any other kind of parameter is left out of the map, instead of stopping
        // the build.
        if constexpr (((isTold<std::remove_cvref_t<A>> || isCallback<std::remove_cvref_t<A>>) && ...))
            openers()[{name, (size_t(isTold<std::remove_cvref_t<A>>) + ... + 0)}] = [f](const play::Words& w) {
                size_t at = 1;
                // The braces matter: they guarantee that the next() calls run from left to right,
                // so each parameter gets its own word. Word 0 is the name, hence the start at 1.
                std::tuple<std::remove_cvref_t<A>...> arguments{next<std::remove_cvref_t<A>>(w, at)...};
                // The values are passed as named variables in the tuple, so a parameter may also
                // be a non-const reference.
                std::apply([&](auto&... a) { (mainScene().*f)(a...); }, arguments);
            };
    }
};

void open(const play::Words& w) {
    if (openers().empty()) {
#define REQUEST(...)
#define OPENER(Result, name, ...) Opener<Result(__VA_ARGS__)>::add(#name, &GameMainScene::name);
#include "generated/Openers.inc"
    }
    // For "open enterRewardLayer 37", word 0 is the method and the count is 2, so the key is that
    // name with 1.
    const auto found = openers().find({w.text(0), w.count() - 1});
    if (found == openers().end()) throw play::Trouble("there is no such opener with so many arguments");
    found->second(w);
}

const play::Steps steps{{"open", "OPENER [ARGUMENT...]", open}};

}    // namespace
