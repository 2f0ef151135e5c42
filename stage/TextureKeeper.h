// Who keeps textures: caches, and graphics cards with their copies. Inside of the 2D layer.
#pragma once

#include "base/Counted.h"

#include <chrono>
#include <map>
#include <string>
#include <vector>

namespace stage {

struct Image;
class Texture;

class TextureKeeper {
public:
    TextureKeeper();
    virtual ~TextureKeeper();
    virtual bool loadsAhead() const = 0;    // wants the pixels of a file before they are drawn
    virtual void keep(const Texture&, const Image&) = 0;
    virtual void changed(const Texture&, const Image& part, int x, int y) = 0;
    virtual void gone(const Texture&) = 0;
};

// False when a preloader still decodes it at that time: then the keepers get it in a later frame.
bool isHere(const Texture&, std::chrono::steady_clock::time_point until);

// Drops from a cache what nobody else holds.
template<class T> void keepShared(std::map<std::string, Ref<T>, std::less<>>& cache) {
    const std::vector<std::pair<std::string, Weak<T>>> watched(cache.begin(), cache.end());
    cache.clear();
    for (const auto& [name, object] : watched)
        if (object) cache.emplace(name, object.get());
}

}    // namespace stage
