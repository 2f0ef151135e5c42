// SVG texts become pictures.
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

struct SDL_Surface;
using Surface = std::shared_ptr<SDL_Surface>;
struct Extent {
    int width, height;
};

// The library draws no texts; these are ours: <text x="40" y="20" size="24" fill="#ffffff" stroke="#000000">VIP 1</text>,
// with the middle at x and y in pixels of the picture.
Surface drawPicture(const std::string& svg);
Surface sideBySide(const std::vector<Surface>&);
Extent sizeOf(const Surface&);
void savePicture(const Surface&, const std::filesystem::path&);
