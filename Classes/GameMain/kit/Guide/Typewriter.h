// Text that appears a character at a time, from the upper left corner of an area.
#pragma once

#include "stage/Node.h"

#include <string>
#include <vector>

struct TextPiece {
    std::string text;
    float size = 20;
    stage::Color color{88, 73, 69};
};
TextPiece readMarkup(std::string_view);    // "Hello<size=24><color={255/0/0}>"

class Typewriter : public stage::Node {
public:
    static Typewriter* into(stage::Node& area);

    void type(const std::vector<TextPiece>&, const Callback<>& done = {});    // in the place of what stood there
    void hurry();                                                             // all the rest at once
    bool isTyping() const { return typing_; }

private:
    void layOut(const std::vector<TextPiece>&);
    void tick(float dt);
    void reveal(size_t characters);

    Callback<> done_;
    float elapsed_ = 0;
    bool typing_ = false;
};
