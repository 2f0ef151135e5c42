// The base of every screen, pop-up and list cell that has a layout. See Binding.h for its members, Spec.h for the rest.
//
//     class Mall : public Screen<Mall> { ... };            // or Screen<Mall, PopLayerInterface>, or on another screen
//     SCREEN(Mall)                                          // in the source file; further names that layouts give it follow
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/GameMain/widgets/Binding.h"
#include "Classes/GameMain/widgets/PopLayer.h"
#include "Classes/GameMain/widgets/Spec.h"
#include "stage/Action.h"
#include "stage/Label.h"
#include "stage/Layout.h"
#include "stage/Menu.h"
#include "stage/ScrollView.h"
#include "stage/Sprite.h"

using stage::BitmapLabel, stage::Color, stage::ColorLayer, stage::Label, stage::MenuItem, stage::MenuItemImage, stage::NineSlice,
    stage::Node, stage::Point, stage::ProgressTimer, stage::Rect, stage::ScrollView, stage::Size, stage::Sprite;
using stage::black, stage::red, stage::white;
using stage::CallFunc, stage::DelayTime, stage::FadeIn, stage::FadeOut, stage::FadeTo, stage::MoveBy, stage::MoveTo,
    stage::RepeatForever, stage::ScaleTo, stage::Sequence, stage::Spawn;

// A class that layouts name.
class ScreenClass {
public:
    enum Kind : uint8_t { OfNode, OfLayer, OfMenu, OfScrollView, OfLabel };    // which attributes its layouts may give it

    ScreenClass(const char* name, const char* source, int line, Kind, Node* (*create)(), void (*describe)(Spec&),
                std::initializer_list<const char*> names);
    static const std::vector<const ScreenClass*>& all();
    static const ScreenClass* find(std::string_view layoutName);    // null when no class has this name

    const Spec& spec() const;
    std::string layout() const;    // "UI/Mall"
    Node* read() const;            // the root of a fresh layout, or null with a line in the log
    Ref<stage::NodeLoader> makeLoader() const;

    const char* const name;
    const char* const source;
    const int line;
    const std::vector<std::string> layoutNames;

private:
    Kind kind_;
    Node* (*create_)();
    void (*describe_)(Spec&);
    mutable std::shared_ptr<const Spec> spec_;
};
template<class S> const ScreenClass& screenClass();    // SCREEN defines it

// What all screens share, whatever layer they are.
class ScreenCore : public MessageHandlerInterface, public stage::LayoutOwner {
public:
    ScreenCore();
    ~ScreenCore() override;

    virtual Node* self() = 0;
    virtual const ScreenClass& classOfScreen() const = 0;
    const Node* self() const { return const_cast<ScreenCore*>(this)->self(); }
    const Binding* bindings() const { return firstBinding_; }

    virtual void refreshDots();
    static void refreshAllDots();    // of all shown screens

protected:
    virtual void loaded() {}    // all members are bound

    // While the screen is shown and on stage.
    template<class X> void every(float seconds, void (X::*f)()) {
        self()->scheduleCall(stage::CallKey(f),
                             Callback<float>(self(),
                                             [f](Node* n) {
                                                 if (n->isShown()) (dynamic_cast<X*>(n)->*f)();
                                             }),
                             {.interval = seconds});
    }
    template<class X> void later(float seconds, void (X::*f)()) {
        self()->scheduleCall(stage::CallKey(f),
                             Callback<float>(self(),
                                             [f](Node* n) {
                                                 if (!n->isShown()) return;
                                                 n->unscheduleCall(stage::CallKey(f));
                                                 (dynamic_cast<X*>(n)->*f)();
                                             }),
                             {.delay = seconds});
    }
    template<class X> void stop(void (X::*f)()) { self()->unscheduleCall(stage::CallKey(f)); }

    void dismiss() { ::dismiss(*self()); }
    void dot(Node&, bool (*holds)());    // as in `describe`, for nodes that it can't name
    void listen();                       // registers it, when it has something to hear

    // ---- From the layout
    Callback<MenuItem*> onResolveSelector(const std::string& name, MenuItem*) override;
    bool onAssignMember(const std::string& name, Node*) override;
    bool onCustomProperty(const std::string& name, const std::string& value) override;
    void onNodeLoaded() override;

    // ---- From the pump
    bool onMessage(NetworkMsg&) override;
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;
    Standing standing() const override;
    bool hasRow(uint32_t id) const override;
    const MessageHandlerInterface* asker(uint32_t reply) const override;

private:
    friend class Binding;
    const Spec& spec() const { return classOfScreen().spec(); }

    Binding* firstBinding_ = nullptr;
    Binding* lastBinding_ = nullptr;
    std::vector<std::pair<Weak<Node>, bool (*)()>> dots_;
};

struct NoSecondCore {};

template<class S, class Base = NodeNameLayer>
class Screen : public Base, public std::conditional_t<std::is_base_of_v<ScreenCore, Base>, NoSecondCore, ScreenCore> {
    static_assert(std::is_base_of_v<ScreenCore, Base> || !std::is_base_of_v<stage::LayoutOwner, Base>,
                  "This base takes members from layouts by itself: a screen can't stand on it");

public:
    using Self = S;

    static S* create() {
        const Ref<S> screen = make<S>();
        if (!screen->init()) return nullptr;
        stage::lendToFrame(screen.get());
        static_cast<Screen*>(screen.get())->listen();
        return screen.get();
    }
    // With its layout. Never null: without a usable file it is a bare object.
    static S* createInstance() {
        if (S* screen = dynamic_cast<S*>(screenClass<S>().read())) return screen;
        S* bare = create();
        static_cast<Screen*>(bare)->onNodeLoaded();
        return bare;
    }
    static S* getOneInstance() { return createInstance(); }

    static void describe(Spec& s) {
        if constexpr (std::is_base_of_v<ScreenCore, Base>) Base::describe(s);
    }
    using ScreenCore::self;
    Node* self() override { return this; }
    const ScreenClass& classOfScreen() const override { return screenClass<S>(); }

    void setVisible(bool on) override {
        Base::setVisible(on);
        if (on) this->refreshDots();
    }
};

template<class S> constexpr ScreenClass::Kind kindOfScreen() {
    return std::is_base_of_v<stage::Menu, S>         ? ScreenClass::OfMenu
           : std::is_base_of_v<stage::ScrollView, S> ? ScreenClass::OfScrollView
           : std::is_base_of_v<stage::Label, S>      ? ScreenClass::OfLabel
           : std::is_base_of_v<stage::Layer, S>      ? ScreenClass::OfLayer
                                                     : ScreenClass::OfNode;
}

#define SCREEN(S, ...)                                                                              \
    static const ScreenClass S##_class{                                                             \
        #S, __FILE__, __LINE__, kindOfScreen<S>(), []() -> Node* { return S::create(); }, &S::describe, {__VA_ARGS__}}; \
    template<> const ScreenClass& screenClass<S>() { return S##_class; }

// A widget that layouts name, and that binds nothing itself.
#define LAYOUT_CLASS(S, ...)                                                                                  \
    static const ScreenClass S##_class{#S,      __FILE__,     __LINE__, kindOfScreen<S>(), []() -> Node* { return S::create(); }, \
                                       nullptr, {__VA_ARGS__}};

// A pop-up that only shows its layout. Every button in it closes it, and nothing else does.
template<class S> class Help : public Screen<S, PopLayerInterface> {
protected:
    Help() { this->setOperatorState(); }

private:
    Callback<MenuItem*> onResolveSelector(const std::string&, MenuItem*) override {
        return {static_cast<Node*>(this), [](Node* n) { dismiss(*n); }};
    }
};
