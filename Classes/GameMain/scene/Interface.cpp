// The pieces of the main scene. Each is the screen class of its name, and sets itself up in loaded().
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/public/names/Page.h"
#include "stage/Director.h"

#include <cstring>

namespace {

// Builds the standing nodes of the main scene from a table with one row for each Piece, and later
// finds, shows and removes them. A call of build() adds at most one missing node, so the loading
// methods have to be called again until they return true. Interface::pieces holds weak references,
// which means that a node destroyed elsewhere counts as missing and is built anew. Order matters:
// the page container takes its height from the menu, and some screens are added to the container
// or to the first pop layer.
constexpr Piece theScene = Piece::Count;    // as a parent

struct Plan {
    const char* className;    // null: the page container, or a pop layer
    Piece parent;
    // Without a className, touchPriority decides what is built: nonzero makes a pop layer, zero
    // the page container.
    int z = 0, touchPriority = 0;
};
// The rows stand in the order of Piece, because build() uses the piece's number as the index: row
// 3 is Pop1. A parent must stand above its children, or build() would find it null.
constexpr Plan plans[] = {
    {"MenuButtonLayer", theScene, 117}, {nullptr, theScene},
    {"RoleInfoLayer", theScene, 1},     {nullptr, theScene, 374, -640},
    {nullptr, theScene, 375, -650},     {nullptr, theScene, 376, -652},
    {"GameMainLayer", Piece::Pages},    {"FriendHeadMessage", theScene, 377},
    {"PveChoose1", Piece::Pop1},        {"PveChoose2", Piece::Pop1},
    {"BagLayer", Piece::Pages},         {"BagHeroLayer", Piece::Pages},
    {"FightHeroMain", Piece::Pages},    {"ChoosePveLayer", Piece::Pages},
};
// This catches a missing or surplus row, but not two rows that have changed places.
static_assert(std::size(plans) == size_t(Piece::Count));

Node* makeScreen(const char* className) {
    for (const ScreenClass* c : ScreenClass::all())
        if (std::strcmp(c->name, className) == 0)
            if (Node* screen = c->read()) return screen;
    logError("scene", "the main scene lacks its %s", className);
    // An empty node of no size stands in for the screen. With null instead, build() would have
    // nothing to add, and the piece could never count as built.
    Node* bare = NodeNameLayer::create();
    bare->setContentSize({});
    return bare;
}

Node* makePages(const Node& menu) {
    const Size window = stage::director().getWinSize();
    Node* pages = Node::create();
    pages->setContentSize({window.width, window.height - menu.getContentSize().height});
    return pages;
}

Node* makePopLayer(int touchPriority) {
    PopNodeLayer* layer = PopNodeLayer::create();
    layer->m_nTouchPriority = touchPriority;
    layer->setContentSize(stage::director().getWinSize());
    layer->addChild(backdrop());
    return layer;
}

}    // namespace

Weak<Node>* GameMainScene::Interface::resident(const ScreenClass& screen) {
    // The result points into pieces itself, so the caller can replace the reference as well as
    // read it. Rows without a className are skipped, since strcmp() can't take null.
    for (size_t i = 0; i < std::size(plans); ++i)
        if (plans[i].className && std::strcmp(plans[i].className, screen.name) == 0) return &pieces[i];
    return nullptr;
}

PopNodeLayer* GameMainScene::Interface::popLayer(int number) const {
    if (number < 1 || number > 3) return nullptr;
    // Pop1 is 3, so number 2 gives 3 + 2 - 1 = 4, which is Pop2. The result is also null while
    // that layer isn't built.
    return dynamic_cast<PopNodeLayer*>(at(Piece(int(Piece::Pop1) + number - 1)));
}

// Builds the first missing piece. True when none was missing.
bool GameMainScene::build(int from, int to) {
    int next = from;
    while (next <= to && ui->pieces[size_t(next)]) ++next;
    // The call that builds the last piece still returns false. From Menu to Friends there are
    // eight pieces, so from nothing it takes eight calls to build them and a ninth to get true.
    if (next > to) return true;

    const Plan& plan = plans[next];
    Node* node = plan.className       ? makeScreen(plan.className)
                 : plan.touchPriority ? makePopLayer(plan.touchPriority)
                                      : makePages(*ui->at(Piece::Menu));
    node->setZOrder(plan.z);
    (plan.parent == theScene ? this : ui->at(plan.parent))->addChild(node);
    ui->pieces[size_t(next)] = node;

    const Piece piece = Piece(next);
    if (piece == Piece::City) setCurrentLayerState(Page::City);
    // Pop layers are hidden through their own flag and the other pieces through setVisible(). The
    // menu and the page container stay visible; hiding the container would hide every page inside
    // it.
    if (plan.touchPriority) node->setVisibleFlag(false);
    else if (piece != Piece::Menu && piece != Piece::Pages) node->setVisible(false);
    return false;
}

static bool told(bool stands, const char* end) {
    if (stands) logInfo("scene", "%s", end);
    return stands;
}
bool GameMainScene::initBaseMainInterface() {
    logInfo("scene", "initBaseMainInterface start hahahaha");
    return told(build(int(Piece::Menu), int(Piece::Friends)), "initBaseMainInterface end");
}
bool GameMainScene::loadCanReleaseItemInterface() {
    logInfo("scene", "loadCanReleaseItemInterface start");
    return told(build(int(Piece::GatesNormal), int(Piece::LineUp)), "loadCanReleaseItemInterface end");
}
bool GameMainScene::initNoReleaseItemInterface() {
    logInfo("scene", "initNoReleaseItemInterface start");
    // While Chapters is missing, && keeps the second part from running, so this too builds no more
    // than one piece per call.
    return told(build(int(Piece::Chapters), int(Piece::Chapters)) && loadCanReleaseItemInterface(),
                "initNoReleaseItemInterface end");
}

void GameMainScene::clearCanReleaseItemInterface() {
    // The place is emptied before the node leaves its parent, and the Ref keeps the node alive
    // until removeFromParent() is done. Chapters comes after LineUp and therefore stays.
    for (int i = int(Piece::GatesNormal); i <= int(Piece::LineUp); ++i)
        if (const Ref<Node> node = std::exchange(ui->pieces[size_t(i)], nullptr).get()) node->removeFromParent();
}

void GameMainScene::reloginCleanup() {
    removeAllChildren();
    // A copy of the list is walked, because removing nodes changes the scene's own list.
    const auto above = scene()->getChildren();
    for (const auto& node : above)
        if (node.get() != this) node->removeFromParent();
    delParentScene();    // with it end its timers, and the questions and requests that would call it back
}

void GameMainScene::showBar(bool on) {
    if (Node* bar = ui->at(Piece::Bar)) bar->setVisible(on);
}
void GameMainScene::showMenu(bool on) {
    if (Node* menu = ui->at(Piece::Menu)) menu->setVisible(on);
    calls::settleChatStrip(on);
}
