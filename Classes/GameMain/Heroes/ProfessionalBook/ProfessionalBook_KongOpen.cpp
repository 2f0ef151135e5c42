// What it takes to open a hole, or to raise its grade.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/ProfessionalBook/books.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/messages/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"

// Has three faces, of which show picks one: openhole for a closed hole, LvUpUp for an open one and
// dingji for one at the top grade. Once a hole is opened the window closes; once it is raised the
// window stays and is drawn anew for the grade reached.
class ProfessionalBook_KongOpen : public Screen<ProfessionalBook_KongOpen, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::close, "close")
            .click("OpenBtn", &Self::open, "Open")
            .click("LvUpBtn", &Self::raise, "LvUp")
            .hear(holeOpened, &Self::close)
            .hear(holeRaised, &Self::updateHole);
    }
    void show(int position, const Hole&);

private:
    void showClosed();
    void showGrade();
    void updateHole();
    void close() { dismiss(); }
    void open();
    // Names the grade to reach and not the number of steps: from grade 1 it asks for 2.
    void raise() { mainScene().LvlUpHoleRqs(hole_.id, hole_.level + 1); }

    Hole hole_;
    int position_ = 0;
    BIND(Node, openhole, LvUpUp, dingji, effect)
    BIND(Sprite, Kongicon, tianshuweiInfo, HeroProIcon)
    BIND(Label, herolv, longyanum, longyanummax, longyanum2, longyanummax2, lv1, lv2, whatlv2, weiname)
};
SCREEN(ProfessionalBook_KongOpen)

void GameMainScene::enterProfesionalHole(int position, const Hole& hole) {
    if (auto* s = showLocked<ProfessionalBook_KongOpen>(1)) s->show(position, hole);
}

// ---- How it draws itself

constexpr int never = 999;    // in the place of a level or of a number of stones

static void showEnough(Label& label, bool enough) { label.setColor(enough ? Color{34, 116, 44} : Color{196, 36, 28}); }

static void showStones(Label& held, Label& needed, int item, int count) {
    const int own = Role::self()->GetItemCountByItemId(item);
    held.setString("%d", own);
    // The colour goes by the number even where a text hides it: 12 stones are enough for 10, but
    // not for 999.
    showEnough(held, own >= count);
    needed.setString(count >= never ? textOf("STONE_MAX_NUM1") : textOf("STONE_MAX_NUM", count));
}

void ProfessionalBook_KongOpen::show(int position, const Hole& hole) {
    hole_ = hole;
    // showGrade uses the level as an index, so the copy is held in range.
    hole_.level = std::clamp(hole.level, 0, books::topGrade);
    position_ = position;
    role<BookShelf>().position = position;
    const bool isTop = hole.open && hole.level >= books::topGrade;
    openhole->setVisible(!hole.open);
    LvUpUp->setVisible(hole.open && !isTop);
    dingji->setVisible(isTop);
    Kongicon->initWithFile(sealPicture(hole.level));
    // The caller hands over only the position. The profession is the shelf's present one, and
    // updateHole finds the hole by the same pair.
    showProfession(*HeroProIcon, role<BookShelf>().profession);
    if (!hole.open) showClosed();
    else if (!isTop) showGrade();
}

void ProfessionalBook_KongOpen::showClosed() {
    const auto *before = HoleOpenTableData::getById(position_ - 1), *row = HoleOpenTableData::getById(position_);
    // Names the hole before this one; where the table has none, the label is emptied.
    weiname->setString(before ? before->name : "");
    if (row) {
        tianshuweiInfo->initWithFile(row->icon);
        herolv->setString(row->level >= never ? textOf("BOOKMAX") : format("%d", row->level));
        showEnough(*herolv, Role::self()->GetRoleValue(RV_LEVEL) >= row->level);
    }
    if (const auto* costs = HoleLevelTableData::getById(position_))
        showStones(*longyanum, *longyanummax, books::openingStone, costs->openStones);
}

void ProfessionalBook_KongOpen::showGrade() {
    const int next = hole_.level + 1;
    for (const auto& [label, grade] : {std::pair{&*lv1, hole_.level}, {&*lv2, next}}) {
        label->setString(gradeName(grade));
        label->setColor(getItemColorByQuality(grade));
    }
    whatlv2->setString("%d", books::highestLevel(position_, next));
    // Stones are listed by the grade one starts from: going from 2 to 3 costs entry 2. The top
    // grade never gets here, as show leaves it out.
    if (const auto* costs = HoleLevelTableData::getById(position_))
        showStones(*longyanum2, *longyanummax2, books::gradeStone, costs->gradeStones[size_t(hole_.level)]);
}

// ---- Taps, and what follows

void ProfessionalBook_KongOpen::open() {
    const auto* row = HoleOpenTableData::getById(position_);
    // A level of 999 or more marks a hole that isn't to be opened, so the player gets a message
    // and no request is sent.
    if (row && row->level >= never) toast("TIANSHUBUKAIFANG");
    else mainScene().OpenHoleRqs(hole_.id);
}

void ProfessionalBook_KongOpen::updateHole() {
    constexpr int rising = 100017;
    // hole_ still has the old grade, so the hole is fetched from the role again. If it isn't
    // found, the window stays as it was.
    const Hole* raised = holeAt(role<BookShelf>().profession, position_);
    if (!raised) return;
    show(position_, Hole(*raised));
    playOnceIn(*effect, rising);
}
