// The pieces of the main scene. Each is the screen class of its name, and sets itself up in loaded(); a bare hidden node
// stands for a class that isn't built yet.
#include "Classes/GameMain/scene/Interface.h"

#include "stage/Director.h"

#include <cstring>

namespace {

struct Plan {
    const char* className;        // null: a plain node, or a pop layer
    int z;
};
constexpr Plan plans[] = {
    {"MenuButtonLayer", 117}, {nullptr, 0}, {"RoleInfoLayer", 1}, {nullptr, 374}, {nullptr, 375}, {nullptr, 376}, {"GameMainLayer", 0}, {"FriendHeadMessage", 119},
    {"PveChoose1", 0}, {"PveChoose2", 0}, {"BagLayer", 0}, {"BagHeroLayer", 0}, {"FightHeroMain", 0}, {"ChoosePveLayer", 0},
};
static_assert(std::size(plans) == size_t(Piece::Count));

Node* makeScreen(const char* className) {
    for (const ScreenClass* c : ScreenClass::all())
        if (std::strcmp(c->name, className) == 0)
            if (Node* screen = c->read()) return screen;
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
    const Size window = stage::director().getWinSize();
    PopNodeLayer* layer = PopNodeLayer::create();
    layer->m_nTouchPriority = touchPriority;
    layer->setContentSize(window);
    Sprite* backdrop = Sprite::create();
    backdrop->setAnchorPoint({});
    backdrop->setTextureRect({{}, window});
    backdrop->setColor(black);
    backdrop->setOpacity(160);
    layer->addChild(backdrop);
    return layer;
}

}        // namespace

Weak<Node>* GameMainScene::Interface::resident(const ScreenClass& screen) {
    for (size_t i = 0; i < std::size(plans); ++i)
        if (plans[i].className && std::strcmp(plans[i].className, screen.name) == 0) return &pieces[i];
    return nullptr;
}

PopNodeLayer* GameMainScene::Interface::popLayer(int number) const {
    if (number < 1 || number > 3) return nullptr;
    return dynamic_cast<PopNodeLayer*>(at(Piece(int(Piece::Pop1) + number - 1)));
}

// Builds the first missing piece. True when none was missing.
bool GameMainScene::build(int from, int to) {
    int next = from;
    while (next <= to && ui->pieces[size_t(next)]) ++next;
    if (next > to) return true;

    const Piece piece = Piece(next);
    const Plan& plan = plans[next];
    const bool isPopLayer = piece >= Piece::Pop1 && piece <= Piece::Pop3;
    constexpr int priorities[] = {-640, -650, -652};
    Node* node = plan.className ? makeScreen(plan.className) : isPopLayer ? makePopLayer(priorities[next - int(Piece::Pop1)]) : makePages(*ui->at(Piece::Menu));
    if (piece <= Piece::Pop3) {
        node->setAnchorPoint({});
        node->setPosition(Point{});
    }

    const bool isGates = piece == Piece::GatesNormal || piece == Piece::GatesElite;
    Node* parent = isGates ? ui->at(Piece::Pop1) : piece == Piece::City || piece > Piece::GatesElite ? ui->at(Piece::Pages) : this;
    if (isGates) parent->addChild(node);        // the pop layer's own way of taking a child
    else parent->addChild(node, plan.z);
    if (piece == Piece::City) setCurrentLayerState(0);
    if (isPopLayer) node->setVisibleFlag(false);
    else if (piece != Piece::Menu && piece != Piece::Pages) node->setVisible(false);
    ui->pieces[size_t(next)] = node;
    return false;
}

bool GameMainScene::initBaseMainInterface() { return build(int(Piece::Menu), int(Piece::Friends)); }
bool GameMainScene::loadCanReleaseItemInterface() { return build(int(Piece::GatesNormal), int(Piece::LineUp)); }
bool GameMainScene::initNoReleaseItemInterface() { return build(int(Piece::Chapters), int(Piece::Chapters)) && loadCanReleaseItemInterface(); }

void GameMainScene::clearCanReleaseItemInterface() {
    for (int i = int(Piece::GatesNormal); i <= int(Piece::LineUp); ++i)
        if (const Ref<Node> node = std::exchange(ui->pieces[size_t(i)], nullptr).get()) node->removeFromParent();
}

void GameMainScene::reloginCleanup() {
    if (const Ref<Node> chapters = std::exchange(ui->pieces[size_t(Piece::Chapters)], nullptr).get()) chapters->removeFromParent();
}

void GameMainScene::showBar(bool on) {
    if (Node* bar = ui->at(Piece::Bar)) bar->setVisible(on);
}
void GameMainScene::showMenu(bool on) {
    if (Node* menu = ui->at(Piece::Menu)) menu->setVisible(on);
}
