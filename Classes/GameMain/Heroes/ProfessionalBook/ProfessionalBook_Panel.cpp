// The shelf: the six holes of each profession, and below them the free books of the bag, which the player drags into the holes
// or onto each other.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookCell.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookGrid.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/names/Module.h"
#include "stage/Skeleton.h"

static constexpr int professions = 4, positions = 6;
static constexpr const char* names[professions] = {"Gong", "Fa", "Jun", "Pao"};

// ---- The holes of one profession at a time

class ProfessionalBook_4Porfessions : public Screen<ProfessionalBook_4Porfessions> {
public:
    static void describe(Spec& s) {
        for (int profession = 0; profession < professions; ++profession)
            for (int position = 1; position <= positions; ++position) {
                const std::string hole = format("%s_Kong%d", names[profession], position);
                s.click((hole + "Click").c_str(), &Self::openInfoLayer, hole.c_str(), position);
            }
        s.click("ShuxingBtnClick", &Self::openTotals, "ShuxingBtn").hear(holeOpened, &Self::playAnimation);
    }
    void setType(int profession);
    void refresh();
    int holeUnder(Point world) const;    // 1 to 6; 0: none

private:
    void loaded() override;
    void openInfoLayer(int position);
    void openTotals() { mainScene().openProInfoLayer(profession_); }
    void playAnimation();

    int profession_ = 0;
    Bound<Node> boards_[professions] = {{*this, names[0]}, {*this, names[1]}, {*this, names[2]}, {*this, names[3]}};
    Bound<Node> lights_[professions] = {{*this, "GongLight"}, {*this, "FaLight"}, {*this, "JunLight"}, {*this, "PaoLight"}};
    BoundList<MenuItemImage> holes_[professions] = {{*this, "Gong_Kong%d", 1, positions},
                                                    {*this, "Fa_Kong%d", 1, positions},
                                                    {*this, "Jun_Kong%d", 1, positions},
                                                    {*this, "Pao_Kong%d", 1, positions}};
};
SCREEN(ProfessionalBook_4Porfessions)

class ProfessionalBook_Panel : public Screen<ProfessionalBook_Panel, CoveringPage<Covers::Menu>> {
public:
    static void describe(Spec& s) {
        s.click("helpClick", &Self::openHelp, "Help")
            .click("GoldPalaceBtn", &Self::openPalace, "GoldPalace")
            .click("AllBtn", &Self::absorb, "All")
            .click("LeftBtn", &Self::turn, "Arrow1", -1)
            .click("RightBtn", &Self::turn, "Arrow2", 1)
            .click("ReturnButtonClick", &Self::leave, "ReturnButton")
            .hear(roleChanged, &Self::refresh)
            .hear(bookShelfChanged, &Self::refresh);
    }
    void show(int page);

private:
    void loaded() override;
    void refresh();
    void turn(int by) { show((page_ + by + professions) % professions); }
    void merge(int64_t dragged, int64_t onto);
    void putIntoHole(int64_t book, Point at);

    void openHelp() { mainScene().enterGoldPalaceHelpLayer(0); }
    void openPalace() { mainScene().enterGoldPalaceLayer(); }
    void absorb() { mainScene().enterGoldPalaceXishouLayer(0); }
    void leave();

    void registerWithTouchDispatcher() override { stage::touches().add(this, getTouchPriority(), false); }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;

    int page_ = 0;
    BIND(ProfessionalBook_4Porfessions, board)
    BIND(BookGrid, grid)
    BoundList<Node> dots_{*this, "PL%d", 1, professions};
};
SCREEN(ProfessionalBook_Panel)

// ---- How they open

void GameMainScene::enterProfesionalBook(int firstPage) {
    if (!serverAllows(Module::Books)) return;
    if (auto* s = page<ProfessionalBook_Panel>()) {
        s->setVisible(true);
        s->show(firstPage);
        showBar(true);
    }
}

// ---- How they draw themselves

void ProfessionalBook_Panel::loaded() {
    grid->merged = {this, &Self::merge};
    grid->dropped = {this, &Self::putIntoHole};
    setTouchEnabled(true);
}

void ProfessionalBook_Panel::show(int page) {
    page_ = page;
    board->setType(page);
    for (int i = 0; i < professions; ++i) dots_[i]->setVisible(i == page);
    refresh();
}

// The best colours first, then the highest levels; of equal books those that came first.
static std::vector<int64_t> sortedBooks() {
    std::vector<std::tuple<int, int, int64_t, int64_t>> order;
    for (const auto& [uuid, book] : Role::self()->bag.bagBooks)
        order.emplace_back(book->row ? -book->row->colour : 0, -book->info.level, book->info.bookOrder, uuid);
    std::ranges::sort(order);
    std::vector<int64_t> sorted;
    for (const auto& entry : order) sorted.push_back(std::get<3>(entry));
    return sorted;
}

void ProfessionalBook_Panel::refresh() {
    grid->show(sortedBooks(), false);
    board->refresh();
}

void ProfessionalBook_4Porfessions::loaded() {
    static constexpr int circles[professions] = {100020, 100019, 100021, 100022};
    for (int i = 0; i < professions; ++i) loopIn(*lights_[i], circles[i]);
}

void ProfessionalBook_4Porfessions::setType(int profession) {
    profession_ = profession;
    for (int i = 0; i < professions; ++i) boards_[i]->setVisible(i == profession);
}

void ProfessionalBook_4Porfessions::refresh() {
    constexpr int halo = 7000, haloSpine = 100015;
    for (int position = 1; position <= positions; ++position) {
        const Hole* hole = holeAt(profession_, position);
        if (!hole || !hole->open) continue;    // keeps the lock of its layout
        MenuItemImage& button = *holes_[profession_][position - 1];
        if (Sprite* seal = Sprite::create(sealPicture(hole->level))) button.setNormalImage(seal);
        showBookInHole(button, hole->filled ? bookOf(hole->bookUuid) : nullptr, position, hole->level);
        if (hole->level < books::topGrade || button.getChildByTag(halo)) continue;
        if (stage::SkeletonNode* shine = SpineMaker::createSpine(haloSpine)) {
            shine->setScale(1.9f);
            shine->setPosition(button.getContentSize().width / 2, button.getContentSize().height / 2);
            button.addChild(shine, 101, halo);
        }
    }
}

void ProfessionalBook_4Porfessions::playAnimation() {
    constexpr int opening = 100016;
    const MenuItemImage& hole = *holes_[profession_][role<BookShelf>().position - 1];
    stage::SkeletonNode* light = hole.getParent() ? SpineMaker::createSpine(opening, SpineMaker::Idle::Once) : nullptr;
    if (!light) return;
    light->setPosition(hole.getPosition().x, hole.getPosition().y - 5);
    light->setCompletion({light, [](Node* done) { done->removeFromParent(); }});
    hole.getParent()->addChild(light, 101);
}

// ---- What the player does

int ProfessionalBook_4Porfessions::holeUnder(Point world) const {
    for (int position = 1; position <= positions; ++position)
        if (holes_[profession_][position - 1]->isUnder(world)) return position;
    return 0;
}

void ProfessionalBook_4Porfessions::openInfoLayer(int position) {
    role<BookShelf>().profession = profession_;
    const Hole* hole = holeAt(profession_, position);
    if (hole && hole->open) mainScene().enterProfessionlInfo(profession_, position, *hole);
    else mainScene().enterProfesionalHole(position, hole ? *hole : Hole());
}

void ProfessionalBook_Panel::merge(int64_t dragged, int64_t onto) {
    if (bookOf(dragged) && bookOf(onto)) askToMerge(mealInBag(*bookOf(dragged), *bookOf(onto)));
}

void ProfessionalBook_Panel::putIntoHole(int64_t uuid, Point at) {
    constexpr ConsumeTipsType aboveGrade{65};
    const int position = board->holeUnder(at);
    const Hole* hole = holeAt(page_, position);
    const DoubleDutch* book = bookOf(uuid);
    if (!hole || !hole->open || !book) return;
    if (book->info.itemId == books::blankBook) return toast("EXPERIENCE_NO_PUTIN");
    const auto putIn = [id = hole->id, uuid](Self*) { mainScene().BookFillInHoleRqs(id, uuid); };
    if (!levelInHole(*book, position, hole->level).isHeldDown) putIn(this);
    else pay({.kind = aboveGrade}, {this, putIn});
}

void ProfessionalBook_Panel::leave() {
    BookShelf& shelf = role<BookShelf>();
    if (shelf.back == BookShelf::Heroes) return mainScene().enterFightHeroInfo(0);
    mainScene().enterGoldPalaceLayer();
    shelf.back = BookShelf::City;
}

// A swipe that ends over the holes turns to the next profession. One that takes a book along is the grid's.
bool ProfessionalBook_Panel::ccTouchBegan(stage::Touch& touch) { return isShown() && !grid->cellUnder(touch.location); }

void ProfessionalBook_Panel::ccTouchEnded(stage::Touch& touch) {
    constexpr float aboveTheBooks = 450;
    const float way = touch.location.x - touch.start.x;
    if (touch.location.y > aboveTheBooks && !isClick(way)) turn(way < 0 ? 1 : -1);
}
