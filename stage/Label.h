// Texts: with a font file, or with the letters of a picture.
#pragma once

#include "base/Format.h"
#include "stage/Node.h"
#include "stage/Texture.h"

namespace stage {

enum class Align : uint8_t { Left, Center, Right };
enum class VAlign : uint8_t { Top, Center, Bottom };

struct TextStyle {
    std::string font;    // a file, or a family; unknown ones give the game's font
    float size = 24;
    Size box;    // 0: as large as the text. What doesn't fit into it is written smaller
    Align align = Align::Center;
    VAlign valign = VAlign::Top;
};

// Anything with a text that can be set.
class TextNode : public Node {
public:
    virtual void setString(std::string_view text) = 0;    // as it is
    template<class A, class... B> void setString(std::string_view form, const A& a, const B&... b) {
        setString(format(form, a, b...));
    }
    virtual const std::string& getString() const = 0;
    bool hasOpacity() const override { return true; }
};

class Label : public TextNode {
public:
    static Label* create() { return stage::create<Label>(); }
    static Label* create(std::string_view text, const TextStyle& = {});
    using TextNode::init, TextNode::setString;
    bool init(std::string_view text, const TextStyle&);

    void setString(std::string_view text) override;    // the size is right at once; an empty text keeps its line height
    const std::string& getString() const override;     // empty while blanked

    // A blanked label shows and reads nothing, keeps its text and gives it back. Any new text ends the blanking.
    void setBlank(bool);
    bool isBlank() const { return blank_; }

    void setFontName(const std::string&);
    const std::string& getFontName() const { return style_.font; }
    void setFontSize(float);
    float getFontSize() const { return style_.size; }
    void setDimensions(Size);    // a height of 0 only wraps
    Size getDimensions() const { return style_.box; }
    void setHorizontalAlignment(Align);
    void setVerticalAlignment(VAlign);
    Align getHorizontalAlignment() const { return style_.align; }
    VAlign getVerticalAlignment() const { return style_.valign; }

    // What is really drawn, which a box that is too small can't hold: how large, and where in the node.
    float getShownFontSize() const;
    Rect getTextRect() const;

    Texture* getTexture() const;    // the text as a white picture that sprites can show; null when it is empty
    Size getContentSize() const override;
    void setContentSize(Size) override;
    void draw(Canvas&) override;
    Label();

private:
    void changed();
    struct Layout;
    const Layout& layout() const;

    std::string text_;
    TextStyle style_;
    bool blank_ = false;
    mutable std::shared_ptr<Layout> layout_;
};

// Every letter is a child that can run actions of its own, also while the text changes. Colour and opacity reach them.
// The font file names a picture beside it in its first line; each further line has a letter, its rectangle (x y width
// height, from the top left) and how far the next one stands from it.
class BitmapLabel : public TextNode {
public:
    static BitmapLabel* create(std::string_view text, const std::string& fontFile);
    static BitmapLabel* create() { return stage::create<BitmapLabel>(); }
    using TextNode::init, TextNode::setString;
    bool init(std::string_view text, const std::string& fontFile);
    void setString(std::string_view text) override;
    const std::string& getString() const override { return text_; }
    void setFntFile(const std::string&);
    const std::string& getFntFile() const { return font_; }
    BitmapLabel();

private:
    void rebuild();
    std::string text_, font_;
    std::vector<Point> places_;    // of the letters, without what their actions do
};

}    // namespace stage
