// The holes and the palace as the server tells of them, what its answers say, and the question before a book is eaten.
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"

ROLE_STATE(BookShelf)

const DoubleDutch* bookOf(int64_t uuid) { return uuid ? Role::self()->bag.find<DoubleDutch>(uuid) : nullptr; }
const Hole* holeAt(int profession, int position) { return books::holeAt(role<RoleBooks>(), profession, position); }

LevelInHole levelInHole(const DoubleDutch& book, int position, int grade) {
    const int highest = books::highestLevel(position, grade);
    return {std::min<int>(book.info.level, highest), book.info.level > highest};
}

// ---- Words and pictures

std::string bookAttribute(int kind) {
    static constexpr const char* keys[] = {"PROPERTY_ATTACK", "PROPERTY_ARMOR",           "PROPERTY_HP",
                                           "PROPERTY_SPEED",  "PROPERTY_CRITICAL_WEIGHT", "PROPERTY_MISS",
                                           "PROPERTY_HIT",    "PROPERTY_SKILL_WEIGHT",    "TREASURE_TYPE_NAME_ALL"};
    return textOf(keys[size_t(kind) < std::size(keys) ? size_t(kind) : 0]);
}

// The last four of the eight are shares, in tenths of a per cent.
std::string bonusText(const DoubleDutchTableData& book, int value, BonusText form) {
    static constexpr const char* whole[] = {"SHUXING", "SHUXING2", "KUOHAO"};
    static constexpr const char* share[] = {"SHUXING1", "SHUXING3", "KUOHAO1"};
    const std::string name = bookAttribute(book.attribute);
    const auto which = size_t(form);
    if (book.attribute >= 4 && book.attribute <= 7) return textOf(share[which], name, double(value) / 10);
    return textOf(whole[which], name, value);
}

std::string gradeName(int grade) {
    static constexpr const char* keys[] = {"RUMEN", "CHUJI", "ZHONGJI", "GAOJI", "DINGJI"};
    return textOf(keys[size_t(grade) < std::size(keys) ? size_t(grade) : 0]);
}

std::string sealPicture(int grade) {
    static constexpr const char* seals[] = {"VeryLow", "Low", "Middle", "Senior", "Super"};
    return format("UI/Icon/ProfessionalBook/ProfessionalBook_Seal_%s.png",
                  seals[size_t(grade) < std::size(seals) ? size_t(grade) : 0]);
}

void showProfession(stage::Sprite& icon, int profession) {
    icon.initWithFile(format("UI/heroTypeIcon/heroType_%d.png", profession));
}

bool bookRefused(int error) {
    if (error) toastError(error);
    return error != 0;
}

bool hasRoomForBook(int error) { return !bookRefused(std::ssize(Role::self()->bag.bagBooks) < books::room ? 0 : error); }

// ---- The question before one eats others

constexpr ConsumeTipsType eatOne{63}, eatMany{64}, exploreAll{75}, aboveGrade{65};

static void nameBook(Label& label, const DoubleDutch* book) {
    if (!book) return;
    label.setString(textOf("GOLDPALACE_TIPS_FUHAO", book->itemRow->name, int(book->info.level)));
    label.setColor(getItemColorByItemId(book->info.itemId));
}

static void fillOne(ConsumeGroup& group, const Pay&) {
    const Meal& meal = role<BookShelf>().meal;
    const DoubleDutch* eaten = meal.eaten.empty() ? nullptr : bookOf(meal.eaten.front());
    nameBook(group.label("ProfessionalBookName1"), bookOf(meal.eater));
    nameBook(group.label("ProfessionalBookName2"), eaten);
    group.complete("ProfessionalBookExp1", eaten ? eaten->getEatenExp() : 0);
}

static void fillMany(ConsumeGroup& group, const Pay&) {
    const Meal& meal = role<BookShelf>().meal;
    int64_t exp = 0;
    for (const int64_t uuid : meal.eaten)
        if (const DoubleDutch* book = bookOf(uuid)) exp += book->getEatenExp();
    nameBook(group.label("ProfessionalBookName3"), bookOf(meal.eater));
    group.complete("ProfessionalBooktxt4", int(meal.eaten.size()));
    group.complete("ProfessionalBookExp2", exp);
}

static const ConsumeKinds questions{{.kind = eatOne, .group = "BookQuestions.ProfessionalBookTips1", .fill = fillOne},
                                    {.kind = eatMany, .group = "BookQuestions.ProfessionalBookTips2", .fill = fillMany},
                                    {.kind = exploreAll, .group = "BookQuestions.ProfessionalBookTips4"},
                                    {.kind = aboveGrade, .group = "BookQuestions.ProfessionalBook"}};

static void eatWhatWasAgreed(GameMainScene* scene) {
    const Meal& meal = role<BookShelf>().meal;
    if (meal.byColours) scene->QuickBookLvlUpRqs(meal.eater, meal.eaten);
    else scene->BookLvlUpRqs(meal.eater, meal.eaten.front());
}

void askToMerge(const Meal& meal) {
    if (bookRefused(meal.refusal)) return;
    role<BookShelf>().meal = meal;
    pay({.kind = meal.byColours ? eatMany : eatOne}, {&mainScene(), eatWhatWasAgreed});
}

// ---- What the server says

static void showShelf(const STRUCT_NS_BOOKHOLE_GOlDPALACE&) {
    mainScene().RefreshRoleInfoLayer();
    push(bookShelfChanged);
}

static bool done(int result, const char* key) {
    if (!passed(result)) return false;
    toast(key);
    return true;
}

static void showOpened(const STRUCT_NCS_BOOKHOLE_OPENHOLE_RETURN& r) {
    constexpr int anotherFirst = 110;
    if (r.result == anotherFirst) {
        const HoleOpenTableData* before = HoleOpenTableData::getById(role<BookShelf>().position - 1);
        toast("NEED_OTHER_HOLE", before ? before->name : "");
    } else if (done(r.result, "OPENHOLE_SUCCESS")) {
        push(holeOpened);
    }
}
static void showRaised(const STRUCT_NCS_BOOKHOLE_HOLEUP_RETURN& r) {
    if (done(r.result, "LVLUPHOLE_SUCCESS")) push(holeRaised);
}
static void showFilled(const STRUCT_NCS_BOOKHOLE_FILLHOLE_RETURN& r) { done(r.result, "FILL_SUCCESS"); }
static void showTakenOff(const STRUCT_NCS_BOOKHOLE_UNLOAD_RETURN& r) { done(r.result, "UNLOAD_SUCCESS"); }
static void showEaten(const STRUCT_NCS_BOOKHOLE_BOOKUP_RETURN& r) { done(r.result, "LVLUPHOLE_SUCCESS"); }
static void showAllEaten(const STRUCT_NCS_BOOKHOLE_BOOKUP_ALL_RETURN& r) { done(r.result, "LVLUPHOLE_SUCCESS"); }

static void showLock(int result, bool asAsked) {
    constexpr int notPossible = 78;
    if (!passed(result)) return;
    if (!asAsked) return toastError(notPossible);
    push(bookLockChanged);
    push(roleChanged);
}
static void showLocked(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK_RETURN& r) { showLock(r.result, r.locked != 0); }
static void showUnlocked(const STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK_RETURN& r) { showLock(r.result, r.locked == 0); }

static const SceneRows shown{showShelf, showOpened,   showRaised, showFilled,  showTakenOff,
                             showEaten, showAllEaten, showLocked, showUnlocked};
