// About one book, or about one open hole with the book in it.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/BookCell.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"

// One window with two faces: showBook and showHole each reveal their own node, hide the other's
// and fill only their own part. The lock works on book_, while the buttons for taking off and
// raising work on hole_ and position_.
class ProfessionalBook_Info : public Screen<ProfessionalBook_Info, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close, "close")
            .click("LockBtnClick", &Self::changeLock, "LockBtn")
            .click("RemoveBtnClick", &Self::takeOff, "RemoveBtn")
            .click("LvUpBtnClick", &Self::raiseGrade, "LvUpBtn")
            .hear(bookLockChanged, &Self::showLock);
    }
    void showBook(int64_t uuid, int itemId, bool canLock);
    void showHole(int profession, int position, const Hole&);

private:
    void loaded() override { bob(*TianshuIcon); }
    void showExperience(const DoubleDutchTableData&, int level, int exp);
    void showLock();
    void showGrade();
    void showBookOfHole(const DoubleDutch&);

    void close() { dismiss(); }
    void changeLock();
    void takeOff();
    void raiseGrade() { mainScene().enterProfesionalHole(position_, hole_); }

    int64_t book_ = 0;    // of the bag; 0 for one that is only offered
    // A copy, which stays as it was when the window opened, even if the role's hole changes
    // meanwhile.
    Hole hole_;
    int position_ = 0;
    BIND(Node, tianshuAllInfo, tianshuweiInfoMore)

    // ---- A book
    BIND(Sprite, TianshuIcon)
    BIND(Label, lblEquipName1, tianshulvMax, tianshuexp, tianshuexpMax, NowInfo, NowInfo2, jinengInfo, LockForEver)
    BIND(Node, Lock, shuxingyincang)
    BIND(MenuItem, LockBtn)

    // ---- A hole
    BIND(Sprite, HeroProIcon, Kongicon, KongSmallicon, tianshuweiInfo)
    BIND(Label, lblEquipName, konglv, konglvMax, nextkonglv, tianshuPinzhi, SmallLv, InfoSmall, SmallLvMax, InfoSmallMax)
    BIND(Node, yizhuangbei, meizhuangbei, Tips1, Tips2)
    BIND(MenuItem, LvUpBtn, RemoveBtn)
};
SCREEN(ProfessionalBook_Info)

// ---- How it opens

void GameMainScene::enterBookInfoInBag(int64_t book, int itemId, int type) {
    constexpr int ofTheBag = 0;
    // Only type 0 lets the player change the lock; for other types the button and its words are
    // hidden.
    if (auto* s = showLocked<ProfessionalBook_Info>(1)) s->showBook(book, itemId, type == ofTheBag);
}

void GameMainScene::enterProfessionlInfo(int profession, int position, const Hole& hole) {
    if (auto* s = showLocked<ProfessionalBook_Info>(1)) s->showHole(profession, position, hole);
}

// ---- How it draws a book

static std::string nameWithColour(const DoubleDutchTableData& book) {
    static constexpr const char* colours[] = {"CANPO", "LINGLUAN", "SANLUAN", "WANZHENG", "JINGZHI", "WUXIA"};
    // Colours outside the list are held to its ends: -1 is read as 0 and gives CANPO, 9 is read as
    // 5 and gives WUXIA.
    const auto colour = std::min(size_t(std::max(book.colour, 0)), std::size(colours) - 1);
    return textOf("TIANSHUMINGZI", textOf(colours[colour]), book.name);
}

void ProfessionalBook_Info::showBook(int64_t uuid, int itemId, bool canLock) {
    book_ = uuid;
    tianshuAllInfo->setVisible(true);
    tianshuweiInfoMore->setVisible(false);
    const auto* row = DoubleDutchTableData::getById(itemId);
    const auto* item = ItemTableData::getById(itemId);
    // The faces are switched by now, so for an unknown item the window shows the book's side
    // without filling it in.
    if (!row || !item) return;

    const DoubleDutch* own = bookOf(uuid);
    // A book that is only offered has no level yet and is described as it would be at level 1,
    // without experience.
    const int level = own ? own->info.level : 1;
    TianshuIcon->initWithFile(row->icon);
    shineBehindBook(*TianshuIcon, row->colour);
    lblEquipName1->setString(nameWithColour(*row));
    lblEquipName1->setColor(getItemColorByItemId(itemId));
    jinengInfo->setString(item->description);
    tianshulvMax->setString(textOf("BOOKMAXLEVEL", level, bookLevelCap(row->colour)));
    // What a level adds is taken from the first two: with 10 at level 1 and 14 at level 2, the
    // growth reads 4, whatever level the book has now.
    const int atFirst = RoleAssist::getDoubleDutchSupplyAttr(itemId, 1),
              atSecond = RoleAssist::getDoubleDutchSupplyAttr(itemId, 2);
    NowInfo->setString(bonusText(*row, RoleAssist::getDoubleDutchSupplyAttr(itemId, level)));
    NowInfo2->setString(bonusText(*row, atSecond - atFirst, BonusText::Growth));
    showExperience(*row, level, own ? own->info.exp : 0);

    LockBtn->setVisible(canLock);
    LockForEver->setVisible(canLock);
    showLock();
}

// One without an attribute of its own tells what it is worth to others.
void ProfessionalBook_Info::showExperience(const DoubleDutchTableData& book, int level, int exp) {
    constexpr int ofNoKind = 8;
    const bool learns = book.attribute != ofNoKind, isComplete = level >= bookLevelCap(book.colour);
    shuxingyincang->setVisible(learns);
    tianshuexpMax->setVisible(learns);
    tianshuexp->setString("%d", learns ? exp : book.baseExp);
    // The cost is that of the level being worked towards, so a book at level 3 shows what level 4
    // needs. At the cap there is no such level, and a text takes the number's place.
    const int need = RoleAssist::getDoubleDutchLevelUpNeedExp(level + 1, book.colour);
    tianshuexpMax->setString(isComplete ? textOf("GANGGANG") : textOf("STONE_MAX_NUM", need));
}

void ProfessionalBook_Info::showLock() {
    // Looks the book up anew, because this also runs when a change of lock is heard. Without an
    // entry in the bag, the book counts as unlocked.
    const DoubleDutch* own = bookOf(book_);
    const bool locked = own && own->info.bookLocked;
    Lock->setVisible(locked);
    LockForEver->setString(textOf(locked ? "JIESUO" : "SUODING"));
}

// ---- How it draws a hole

void ProfessionalBook_Info::showHole(int profession, int position, const Hole& hole) {
    // Both are stored first, as showGrade reads the fields and not the arguments.
    hole_ = hole;
    position_ = position;
    tianshuAllInfo->setVisible(false);
    tianshuweiInfoMore->setVisible(true);
    showProfession(*HeroProIcon, profession);
    if (const auto* row = HoleOpenTableData::getById(position)) tianshuweiInfo->initWithFile(row->icon);
    showGrade();

    // A hole that says it is filled but whose book can't be found is drawn as an empty one.
    const DoubleDutch* book = hole.filled ? bookOf(hole.bookUuid) : nullptr;
    yizhuangbei->setVisible(book);
    meizhuangbei->setVisible(!book);
    // Works on the same Kongicon to which showGrade has just given a seal, so it has to come after
    // it.
    showBookInHole(*Kongicon, book, position, hole.level);
    if (book && book->row) showBookOfHole(*book);
}

void ProfessionalBook_Info::showGrade() {
    static constexpr const char* titles[] = {"RUMENTIANSHUWEI", "CHUJITIANSHUWEI", "ZHONGJITIANSHUWEI", "GAOJITIANSHUWEI",
                                             "DINGJITIANSHUWEI"};
    // Held in range because it picks the title: the list needs an entry for each grade from 0 to
    // topGrade, and a higher topGrade needs a longer list.
    const int grade = std::clamp(hole_.level, 0, books::topGrade);
    const bool isTop = grade == books::topGrade;
    lblEquipName->setString(textOf(titles[grade]));
    lblEquipName->setColor(getItemColorByQuality(grade));
    konglv->setString(gradeName(grade));
    Kongicon->initWithFile(sealPicture(grade));
    konglvMax->setString("%d", books::highestLevel(position_, grade));
    // Asks for the grade above only where there is one; at the top a text stands in and the button
    // for raising goes away.
    nextkonglv->setString(isTop ? textOf("MaxLEVEL") : format("%d", books::highestLevel(position_, grade + 1)));
    LvUpBtn->setVisible(!isTop);
}

void ProfessionalBook_Info::showBookOfHole(const DoubleDutch& book) {
    const int itemId = book.info.itemId, level = book.info.level;
    // A hole may let less count than the book has. If a book of level 30 is held down to 20, the
    // first pair of labels tells what 20 gives and the second what 30 would give. If nothing is
    // held down, the second pair is hidden and Tips1 shows instead.
    const LevelInHole counts = levelInHole(book, position_, hole_.level);
    KongSmallicon->initWithFile(book.row->icon);
    tianshuPinzhi->setString(nameWithColour(*book.row));
    tianshuPinzhi->setColor(getItemColorByItemId(itemId));
    SmallLv->setString(textOf("BOOK_LEVEL", counts.level));
    InfoSmall->setString(bonusText(*book.row, RoleAssist::getDoubleDutchSupplyAttr(itemId, counts.level)));
    SmallLvMax->setString(textOf("BOOK_LEVEL", level));
    InfoSmallMax->setString(bonusText(*book.row, RoleAssist::getDoubleDutchSupplyAttr(itemId, level), BonusText::Bracket));
    Tips1->setVisible(!counts.isHeldDown);
    for (Node* more : std::initializer_list<Node*>{&*Tips2, &*SmallLvMax, &*InfoSmallMax}) more->setVisible(counts.isHeldDown);
}

// ---- What each tap does

void ProfessionalBook_Info::changeLock() {
    const DoubleDutch* own = bookOf(book_);
    if (!own) return;
    // The book's present state decides which way the change goes. Nothing is redrawn here;
    // showLock follows once bookLockChanged is heard.
    if (own->info.bookLocked) mainScene().unLockRqs(book_);
    else mainScene().LockBookRqs(book_);
}

void ProfessionalBook_Info::takeOff() {
    // Closes at once, without waiting for a reply: the copy in hole_ would go on showing the book.
    mainScene().TakeOffBook(hole_.id, hole_.bookUuid);
    dismiss();
}
