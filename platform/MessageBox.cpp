/*
 * Notices wait in a queue, and a layer on the director's next scene shows the front one.
 * showMessageBox appends and calls showNext, which puts up a box unless one already stands in that
 * scene. Closing takes the front notice off and removes the box, whose onExit posts showNext for
 * the one behind it. A change of scene runs onExit too but leaves the queue as it is, so the same
 * notice comes up again.
 */
#include "platform/MessageBox.h"

#include "stage/Director.h"
#include "stage/Label.h"
#include "stage/Layer.h"

#include <deque>
#include <limits>

using namespace stage;

namespace {

struct Notice {
    std::string title, text;
};
struct Notices {
    std::deque<Notice> waiting;    // the first one is shown
    Weak<Node> box;
};
Notices& notices() {
    static auto& all = *new Notices;
    return all;
}

void showNext();

class MessageBox : public Layer {
public:
    static MessageBox* create(const Notice& notice) { return stage::create<MessageBox>(notice); }
    using Layer::init;
    bool init(const Notice& notice) {
        constexpr float width = 480, margin = 24;
        Label* title = Label::create(notice.title, {.size = 28, .box = {width - 2 * margin, 0}});
        Label* text = Label::create(notice.text, {.size = 22, .box = {width - 2 * margin, 0}});
        const Size all{width, title->getContentSize().height + text->getContentSize().height + 3 * margin};
        const Size screen = getContentSize();
        ColorLayer* panel = ColorLayer::create({30, 26, 22}, 235, all);
        panel->setPosition((screen.width - all.width) / 2, (screen.height - all.height) / 2);
        addChild(panel);
        for (Label* label : {title, text}) {
            label->setAnchorPoint({0.5f, 0});
            panel->addChild(label);
        }
        text->setPosition(width / 2, margin);
        // Both labels are placed by the middle of their bottom edge. With a title 30 high and a
        // text 50 high the panel is 152: the text fills 24 to 74, the title 98 to 128, and 24 stay
        // free above.
        title->setPosition(width / 2, text->boundingBox().top() + margin);
        setTouchPriority(std::numeric_limits<int>::min());
        setTouchEnabled(true);
        setKeypadEnabled(true);
        TouchLock::exempt(this);
        return true;
    }

    bool ccTouchBegan(Touch&) override { return true; }
    void ccTouchEnded(Touch&) override { close(); }
    void keyBackClicked() override { close(); }

    // When its scene goes before the player has read it, the next one shows it again.
    void onExit() override {
        Layer::onExit();
        if (director().next()) director().post(showNext);
        else notices().waiting.clear();    // the game ends
    }

private:
    void close() {
        // The notice has to go first: removal runs onExit, which may clear the queue, and
        // pop_front on an empty deque is undefined.
        notices().waiting.pop_front();
        removeFromParent();
    }
};

void showNext() {
    Notices& n = notices();
    Scene* scene = director().next();
    // Showing is safe to ask for twice: a box already in this scene stays, and a newer notice
    // keeps its place in the queue.
    if (n.waiting.empty() || !scene || (n.box && n.box->getParent() == scene)) return;
    if (n.box) n.box->removeFromParent();
    MessageBox* box = MessageBox::create(n.waiting.front());
    n.box = box;
    scene->addChild(box, std::numeric_limits<int>::max());
}

}    // namespace

void showMessageBox(const std::string& title, const std::string& text) {
    notices().waiting.push_back({title, text});
    showNext();
}

bool isMessageBoxOpen() { return notices().box && notices().box->isOnStage(); }
