// The step of play scripts that opens any screen: "open enterRewardLayer 37". It knows every opener that takes numbers,
// texts or nothing. "pos1" is the first hero of the line-up.
#include "Classes/GameMain/scene/GameMainScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/Hero.h"
#include "base/Cells.h"
#include "platform/PlayScript.h"

#include <functional>
#include <map>

namespace {

template<class T> constexpr bool isNumber = std::is_arithmetic_v<T>;
template<class Tag, bool named> constexpr bool isNumber<Kind<Tag, named>> = true;
template<class T> constexpr bool isWord = isNumber<T> || std::is_same_v<T, std::string>;

int64_t uuidIn(const std::string& word) {
    if (!word.starts_with("pos")) return csv::toInt64(word);
    const Hero* hero = Role::self()->getHeroByPos(csv::toInt(word.substr(3)));
    if (!hero) throw play::Trouble("nobody stands there");
    return hero->info.uuid;
}

template<class T> T read(const std::string& word) {
    if constexpr (std::is_same_v<T, std::string>) return word;
    else if constexpr (std::is_same_v<T, float>) return csv::toFloat(word);
    else if constexpr (std::is_same_v<T, int64_t>) return uuidIn(word);
    else return T(csv::toInt(word));
}

using Call = std::function<void(const play::Words&)>;
std::map<std::pair<std::string, size_t>, Call>& openers() {    // by name and number of arguments
    static auto& all = *new std::map<std::pair<std::string, size_t>, Call>;
    return all;
}

template<class F> struct Opener;
template<class R, class... A> struct Opener<R(A...)> {
    static void add(const char* name, R (GameMainScene::*f)(A...)) {
        if constexpr ((isWord<std::remove_cvref_t<A>> && ...))
            openers()[{name, sizeof...(A)}] = [f](const play::Words& w) {
                [&]<size_t... I>(std::index_sequence<I...>) { (mainScene().*f)(read<std::remove_cvref_t<A>>(w.text(I + 1))...); }
                (std::index_sequence_for<A...>());
            };
    }
};

void open(const play::Words& w) {
    if (openers().empty()) {
#define REQUEST(...)
#define OPENER(Result, name, ...) Opener<Result(__VA_ARGS__)>::add(#name, &GameMainScene::name);
#include "generated/Openers.inc"
    }
    const auto found = openers().find({w.text(0), w.count() - 1});
    if (found == openers().end()) throw play::Trouble("there is no such opener with so many arguments");
    found->second(w);
}

const play::Steps steps{{"open", "OPENER [ARGUMENT...]", open}};

}    // namespace
