// Which attributes each kind of node takes.
#include "stage/Attributes.h"
#include "stage/Label.h"
#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/Particles.h"
#include "stage/ScrollView.h"
#include "stage/Sprite.h"

namespace stage {

namespace {

// One row of a table: the attribute's name in a layout, and what to do with its value. The lambdas
// capture nothing, so they turn into plain function pointers and the tables can be constexpr.
template<class T> struct Attribute {
    std::string_view name;
    void (*set)(T&, const Value&);
};

template<class T, size_t N>
bool setOne(const Attribute<T> (&known)[N], Node* node, const std::string& name, const std::string& value) {
    // Each loader tries its own table first and goes on to a more general one when this returns
    // false. So a name that stands in both, such as "size", takes the meaning of the special kind.
    for (const Attribute<T>& a : known) {
        if (a.name != name) continue;
        auto* own = dynamic_cast<T*>(node);
        if (own) a.set(*own, {name, value});
        // False also when the name is known but the node is of another type; the caller's next
        // table then gets its chance.
        return own;
    }
    return false;
}

// No hook runs while a file is being read: a root that deletes itself when it is hidden would be gone.
constexpr Attribute<Node> ofNode[] = {
    {"tag", [](Node& n, const Value& v) { n.setTag(v.integer()); }},
    {"z", [](Node& n, const Value& v) { n.setZOrder(v.integer()); }},
    {"at", [](Node& n, const Value& v) { n.setPosition(v.point()); }},
    {"anchor", [](Node& n, const Value& v) { n.setAnchorPoint(v.point()); }},
    {"size", [](Node& n, const Value& v) { n.setContentSize(v.size()); }},
    {"scale", [](Node& n, const Value& v) { n.setScaleX(v.pair().x), n.setScaleY(v.pair().y); }},
    {"rotation", [](Node& n, const Value& v) { n.setRotationX(v.pair().x), n.setRotationY(v.pair().y); }},
    {"skew", [](Node& n, const Value& v) { n.setSkewX(v.number()); }},
    {"visible", [](Node& n, const Value& v) { n.setVisibleFlag(v.flag()); }},
    {"color", [](Node& n, const Value& v) { n.setColor(v.color()); }},
    {"opacity", [](Node& n, const Value& v) { n.setOpacity(v.integer()); }},
};
constexpr Attribute<Layer> ofLayer[] = {
    {"touch", [](Layer& l, const Value& v) { l.setTouchEnabled(v.flag()); }},
};
constexpr Attribute<Menu> ofMenu[] = {
    {"priority", [](Menu& m, const Value& v) { m.setTouchPriority(v.integer()); }},
    {"enabled", [](Menu& m, const Value& v) { m.setEnabled(v.flag()); }},
};
// "size" is the view's size here and hides the plain node's entry. The result of oneOf is cast to
// the enum, so the words must stay in the order of ScrollView::Direction.
constexpr Attribute<ScrollView> ofScrollView[] = {
    {"size", [](ScrollView& s, const Value& v) { s.setViewSize(v.size()); }},
    {"dir",
     [](ScrollView& s, const Value& v) { s.setDirection(ScrollView::Direction(v.oneOf({"horizontal", "vertical", "both"}))); }},
    {"bounce", [](ScrollView& s, const Value& v) { s.setBounceable(v.flag()); }},
};
// "size" sets the box for the text, not the content size. The words of "align" and "valign" must
// keep the order of their enums.
constexpr Attribute<Label> ofLabel[] = {
    {"text", [](Label& l, const Value& v) { l.setString(v.text); }},
    {"font", [](Label& l, const Value& v) { l.setFontName(v.text); }},
    {"px", [](Label& l, const Value& v) { l.setFontSize(v.number()); }},
    {"size", [](Label& l, const Value& v) { l.setDimensions(v.size()); }},
    {"align", [](Label& l, const Value& v) { l.setHorizontalAlignment(Align(v.oneOf({"left", "center", "right"}))); }},
    {"valign", [](Label& l, const Value& v) { l.setVerticalAlignment(VAlign(v.oneOf({"top", "center", "bottom"}))); }},
};

// A labelled box in the place of a missing picture. Only layouts have it: code acts on a picture that is missing.
Texture* standIn(const std::string& file) {
    // Reported on every use, also when the box has been drawn before.
    FileUnderHand::fault("no picture %s", file);
    // The prefix keeps the box apart from anything stored under the picture's own name.
    const std::string key = "missing " + file;
    if (Texture* drawn = textures().find(key)) return drawn;
    ColorLayer* box = ColorLayer::create({190, 120, 120}, 255, {100, 100});
    // "ui/ok.png" is labelled "ok.png". Without a slash, rfind gives npos, and npos + 1 is 0, so
    // the whole name is taken.
    Label* name = Label::create(file.substr(file.rfind('/') + 1), {.size = 14, .box = {100, 0}});
    name->setPosition(50, 50);
    box->addChild(name);
    // As large as the box, which is drawn once into this texture and then served from the cache.
    RenderTexture* easel = RenderTexture::create(100, 100);
    easel->begin();
    easel->render(box);
    easel->end();
    return textures().add(key, *easel->image());
}

void show(Sprite& sprite, const std::string& name, bool found) {
    if (found) return;
    Texture* texture = standIn(name);
    sprite.initWithTexture(texture, {{}, texture->getSize()});
}

void show(NineSlice& nine, const std::string& name, bool found) {
    if (found) return;
    Texture* texture = standIn(name);
    // Goes through setFrame like a real picture, so a size set earlier stays and the inset goes
    // back to thirds.
    nine.setFrame(make<SpriteFrame>(texture, Rect{{}, texture->getSize()}).get());
}

Sprite* picture(const std::string& name) {
    // An empty name means no picture for that state, and is no fault.
    if (name.empty()) return nullptr;
    Sprite* sprite = Sprite::create();
    show(*sprite, name, sprite->initWithFrame(name) || sprite->initWithFile(name));
    return sprite;
}

void fit(Sprite& sprite, Size size) {
    // Measures the picture that the sprite has now, so "fit" has to come after "file", "frame" or
    // "rect". It works by scale and replaces any set before: 50 x 20 fitted to 100 x 100 gets
    // scales 2 and 5.
    const Size own = sprite.getContentSize();
    // A sprite without a size would lead to a division by zero.
    if (own.width <= 0 || own.height <= 0) return;
    sprite.setScaleX(size.width / own.width);
    sprite.setScaleY(size.height / own.height);
}

// The pictures keep their outer thirds, so that one serves buttons, tabs and rows of every size.
void stretch(MenuItemImage& item, Size size) {
    const auto stretched = [=](Node* image) -> Node* {
        const auto* sprite = dynamic_cast<Sprite*>(image);
        NineSlice* nine = NineSlice::create();
        // Set before the frame, since setFrame gives the picture's size to a slice that has none.
        nine->setContentSize(size);
        // A state without a picture, or with one that is no sprite, keeps what it has.
        return sprite && nine->setFrame(sprite->displayFrame()) ? nine : image;
    };
    // Only the pictures set so far are replaced; one that is set after "stretch" comes in its own
    // size.
    item.setNormalImage(stretched(item.getNormalImage()));
    item.setSelectedImage(stretched(item.getSelectedImage()));
    item.setDisabledImage(stretched(item.getDisabledImage()));
}

// "flip" looks for the letters: "xy" flips both ways, "x" only one, and a text with neither turns
// both off.
constexpr Attribute<Sprite> ofSprite[] = {
    {"file", [](Sprite& s, const Value& v) { show(s, v.text, s.initWithFile(v.text)); }},
    {"frame", [](Sprite& s, const Value& v) { show(s, v.text, s.initWithFrame(v.text)); }},
    {"rect", [](Sprite& s, const Value& v) { s.setTextureRect(v.rect()); }},
    {"flip",
     [](Sprite& s, const Value& v) { s.setFlipX(v.text.find('x') != v.text.npos), s.setFlipY(v.text.find('y') != v.text.npos); }},
    {"fit", [](Sprite& s, const Value& v) { fit(s, v.size()); }},
    {"grey", [](Sprite& s, const Value& v) { s.setGrey(v.flag()); }},
};
// "inset" must follow "file" or "frame", because each new frame puts the cuts back to thirds.
constexpr Attribute<NineSlice> ofNineSlice[] = {
    {"file", [](NineSlice& n, const Value& v) { show(n, v.text, n.setFile(v.text)); }},
    {"frame", [](NineSlice& n, const Value& v) { show(n, v.text, n.setFrame(v.text)); }},
    {"inset", [](NineSlice& n, const Value& v) { n.setInset(v.rect()); }},
};
constexpr Attribute<BitmapLabel> ofBitmapLabel[] = {
    {"text", [](BitmapLabel& l, const Value& v) { l.setString(v.text); }},
    {"font", [](BitmapLabel& l, const Value& v) { l.setFntFile(v.text); }},
};
// An empty name takes the picture of that state away. "stretch" belongs after the pictures it is
// meant for.
constexpr Attribute<MenuItemImage> ofItem[] = {
    {"normal", [](MenuItemImage& i, const Value& v) { i.setNormalImage(picture(v.text)); }},
    {"selected", [](MenuItemImage& i, const Value& v) { i.setSelectedImage(picture(v.text)); }},
    {"disabled", [](MenuItemImage& i, const Value& v) { i.setDisabledImage(picture(v.text)); }},
    {"stretch", [](MenuItemImage& i, const Value& v) { stretch(i, v.size()); }},
    {"enabled", [](MenuItemImage& i, const Value& v) { i.setEnabled(v.flag()); }},
};

// Its words have another colour while it is chosen: by a tap, or because it can't be tapped and has a picture for that.
// One that can't be tapped, and has none, is dim.
class Tab : public MenuItemImage {
public:
    static Tab* create() { return stage::create<Tab>(); }
    void setOtherColor(Color c) { other_ = c; }
    // The base goes first here and in the overrides below, because paint reads the state it has
    // just set.
    void selected() override { MenuItemImage::selected(), paint(); }
    void unselected() override { MenuItemImage::unselected(), paint(); }
    void setEnabled(bool on) override { MenuItemImage::setEnabled(on), paint(); }
    void onEnter() override { MenuItemImage::onEnter(), paint(); }    // a layout may disable it before it has words

private:
    void paint() {
        // Enabled and selected is chosen; disabled with a picture for it is chosen too; disabled
        // without one is dim. Chosen and dim never hold together.
        const bool chosen = isEnabled() ? isSelected() : getDisabledImage() != nullptr, dim = !isEnabled() && !chosen;
        if (dim && getNormalImage()) getNormalImage()->setColor({140, 140, 140});
        const auto isText = [](const Ref<Node>& child) { return dynamic_cast<TextNode*>(child.get()); };
        // The first text in draw order counts as the words; further texts are left alone.
        const auto words = std::ranges::find_if(getChildren(), isText);
        // painted_ stays as it was, so the colour change is made up for once there are words and
        // paint runs again.
        if (words == getChildren().end()) return;
        (*words)->setOpacity(dim ? 120 : 255);
        // The colours are swapped, not set, so a second swap for the same state would undo the
        // first.
        if (chosen == painted_) return;
        painted_ = chosen;
        const Color before = (*words)->getColor();
        (*words)->setColor(other_);
        // With white words and other_ red, choosing makes the words red and keeps white here; the
        // next change swaps them back.
        other_ = before;
    }

    Color other_ = white;
    // Whether the words wear the other colour now; other_ then holds their former one.
    bool painted_ = false;
};
constexpr Attribute<Tab> ofTab[] = {
    {"chosen", [](Tab& t, const Value& v) { t.setOtherColor(v.color()); }},
};

constexpr Attribute<ColorLayer> ofColorLayer[] = {
    {"to", [](ColorLayer& l, const Value& v) { l.setEndColor(v.color()); }},
};
constexpr Attribute<ParticleSystem> ofParticles[] = {
    {"file",
     [](ParticleSystem& p, const Value& v) {
         // Read into a local first, so a file that can't be read leaves the system with the
         // settings it had.
         ParticleSettings settings;
         if (ParticleSystem::readSettings(v.text, settings)) p.init(settings);
         else FileUnderHand::fault("no particles %s", v.text);
     }},
};

// A loader for kinds that need only one table of their own. After that table it goes straight to
// NodeLoader, so the entries of ofLayer are not reached from here.
template<class T, const auto& attributes> struct LoaderWith : NodeLoader {
    Node* createNode() override { return make_(); }
    bool setProperty(Node* node, const std::string& name, const std::string& value) override {
        return setOne(attributes, node, name, value) || NodeLoader::setProperty(node, name, value);
    }
    // Takes a function, as some kinds need arguments when they are made, such as a colour or
    // settings.
    explicit LoaderWith(Node* (*f)()) : make_(f) {}

private:
    Node* (*make_)();
};

struct TabLoader : LoaderWith<MenuItemImage, ofItem> {
    TabLoader() : LoaderWith([]() -> Node* { return Tab::create(); }) {}
    bool setProperty(Node* node, const std::string& name, const std::string& value) override {
        // Three tables in turn: the tab's, the item's, the plain node's. The item's fits because a
        // Tab is a MenuItemImage.
        return setOne(ofTab, node, name, value) || LoaderWith::setProperty(node, name, value);
    }
};

}    // namespace

bool NodeLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    // The end of every chain here: false means that no table took the attribute.
    return setOne(ofNode, node, name, value);
}

bool LayerLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    return setOne(ofLayer, node, name, value) || NodeLoader::setProperty(node, name, value);
}
bool MenuLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    // Menu, then layer, then plain node, the special entries first.
    return setOne(ofMenu, node, name, value) || LayerLoader::setProperty(node, name, value);
}
bool ScrollViewLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    return setOne(ofScrollView, node, name, value) || LayerLoader::setProperty(node, name, value);
}
bool LabelLoader::setProperty(Node* node, const std::string& name, const std::string& value) {
    return setOne(ofLabel, node, name, value) || NodeLoader::setProperty(node, name, value);
}

void NodeLoaderLibrary::registerDefaults() {
    // Ties each name to its loader. LoaderOf takes the loader class that brings the attributes,
    // LoaderWith the table itself.
    const auto with = [this](const char* name, const Ref<NodeLoader>& loader) { registerLoader(name, loader); };
    with("node", make<LoaderOf<Node, NodeLoader>>());
    with("layer", make<LoaderOf<Layer>>());
    with("menu", make<LoaderOf<Menu, MenuLoader>>());
    with("scroll", make<LoaderOf<ScrollView, ScrollViewLoader>>());
    with("text", make<LoaderOf<Label, LabelLoader>>());
    with("colour", make<LoaderWith<ColorLayer, ofColorLayer>>([]() -> Node* { return ColorLayer::create(white); }));
    // Made just like "colour": both start white and know "to" for the end colour.
    with("gradient", make<LoaderWith<ColorLayer, ofColorLayer>>([]() -> Node* { return ColorLayer::create(white); }));
    with("sprite", make<LoaderWith<Sprite, ofSprite>>([]() -> Node* { return Sprite::create(); }));
    with("nine", make<LoaderWith<NineSlice, ofNineSlice>>([]() -> Node* { return NineSlice::create(); }));
    with("bitmap", make<LoaderWith<BitmapLabel, ofBitmapLabel>>([]() -> Node* { return BitmapLabel::create(); }));
    with("item", make<LoaderWith<MenuItemImage, ofItem>>([]() -> Node* { return MenuItemImage::create(); }));
    with("tabItem", make<TabLoader>());
    // The same node and attributes as "item", under a second name.
    with("control", make<LoaderWith<MenuItemImage, ofItem>>([]() -> Node* { return MenuItemImage::create(); }));
    // Starts with default settings; the "file" attribute then runs init again with those it has
    // read.
    with("particles",
         make<LoaderWith<ParticleSystem, ofParticles>>([]() -> Node* { return ParticleSystem::create(ParticleSettings{}); }));
}

}    // namespace stage
