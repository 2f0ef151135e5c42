// The renovation of the mansion, level by level, and what a new level opens.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Estate/Mansion/mansion.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/StaticData/MansionTables.h"

// Shows the mansion's level with its bonuses and the price of the next one, and carries the player
// through a renovation. A click checks the timber and sends the request; the reply locks the page
// and plays an effect, at whose end the page is redrawn and a dialog compares the two levels.
// Confirming that dialog refreshes the role's information. The page keeps its own level, which
// stays at the old one until the effect has ended, so that the reply can be compared with it.
struct MH_xiushan_help : Help<MH_xiushan_help> {};
SCREEN(MH_xiushan_help)

// The level before and after.
class MH_xiushan_lvup : public Screen<MH_xiushan_lvup, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::confirm, "qianghuaBtn"); }
    void setData(int oldLevel, int newLevel);

    // Runs when the player confirms. It has to be set after enterMHXiushanLvup, which empties it.
    Callback<> confirmed;

private:
    void loaded() override { setOperatorState(); }
    void confirm();

    BIND(Label, lblNum1, lblNum2, lblOpen, oldName, newName)
    BIND(Sprite, oldIcon, newIcon, xingxing1)
};
SCREEN(MH_xiushan_lvup)

class MH_xiushan : public Screen<MH_xiushan> {
public:
    static void describe(Spec& s) {
        s.click("xiushanClick", &Self::renovate, "renovateBtn")
            .click("HelpClick", &Self::help, "Help")
            .reply(&Self::begun)
            .reply(&Self::renovated);
    }

private:
    void loaded() override;
    void refresh();
    void showBonuses(const ZhuGongLevelTableData&);
    void showNextOpening(const ZhuGongLevelTableData&);
    void showBuilding();

    void help() { mainScene().enterMasterXiuShanHelp(); }
    void renovate();
    void begun(const STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE&);
    void renovated(const STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE&);
    void showNewLevel();
    void finish();

    int level_ = 0, before_ = 0;    // what the page shows, and what it showed before the last step
    // While it is on, renovate sends no further request.
    stage::TouchLock busy_;         // from the answer until the player has seen the new level
    BIND(Sprite, BG)
    BIND(Label, Title, TitleQuality, lblNextColor, lblGet, lblOpens, lblRelationshipDetail, lblWood_1, lblWood_2)
    BIND(Node, nodeFull, node_xs_spine)
    BIND(MenuItem, renovateBtn)
    struct Bonus {
        Bound<Label> now, gain;
    };
    // Same order as valuesOf: attack, armour, health, speed. showBonuses fills both by index.
    Bonus bonuses_[4] = {{{*this, "EachHeroAttack"}, {*this, "EachHeroAttack2"}},
                         {{*this, "EachHeroDefend"}, {*this, "EachHeroDefend2"}},
                         {{*this, "EachHeroHp"}, {*this, "EachHeroHp2"}},
                         {{*this, "EachHeroSpeed"}, {*this, "EachHeroSpeed2"}}};
    BoundList<Sprite> stars_{*this, "star%db", 1, 10};
};
SCREEN(MH_xiushan)

// The first visit begins the renovation.
Node* mansion::makeRenovation() {
    // Sent through the scene because the page doesn't exist yet. Its reply reaches begun(), which
    // then fills the page.
    if (role<RoleMansion>().level <= 0) mainScene().request(STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK{}, {.wait = true});
    return MH_xiushan::createInstance();
}

void GameMainScene::enterMasterXiuShanHelp() {
    if (auto* s = pop<MH_xiushan_help>(1)) s->setVisible(true);
}

void GameMainScene::enterMHXiushanLvup(int oldLevel, int newLevel) {
    if (auto* s = pop<MH_xiushan_lvup>(1, 1051)) {
        // Drops a callback from an earlier use before the dialog is shown again.
        s->confirmed = {};
        s->setData(oldLevel, newLevel);
        s->setVisible(true);
    }
}

// ---- Drawing

static std::string statueName(int id) {
    const auto* row = MasterShenXiangAdditionTableData::getById(id);
    // An unknown id gives an empty name, which showNextOpening takes as a sign to leave its text
    // out.
    return row ? row->name : std::string();
}

// Before the renovation has begun there is no level to describe, so just the background is set.
void MH_xiushan::loaded() {
    if (role<RoleMansion>().level > 0) refresh();
    else showBuilding();
}

void MH_xiushan::showBuilding() {
    if (const auto* grade = mansion::gradeOf(mansion::levelRow())) BG->initWithFile(grade->background);
}

void MH_xiushan::refresh() {
    const auto* row = ZhuGongLevelTableData::getById(role<RoleMansion>().level);
    const auto* grade = mansion::gradeOf(row);
    // The grade is tested first because row is read right after it. A row with more stars than the
    // page has pictures for leaves everything as it was.
    if (!grade || row->star > stars_.size()) return;
    // The one place where level_ changes; renovated() relies on it still being the old level.
    level_ = row->id;
    // A level with 3 stars shows the pictures 0 to 2.
    for (int i = 0; i < stars_.size(); ++i) stars_[i]->setVisible(i < row->star);
    showBuilding();
    TitleQuality->setString(grade->name);
    TitleQuality->setColor(mansion::colorOf(*grade));
    Title->setColor(mansion::colorOf(*grade));
    showBonuses(*row);
    showNextOpening(*row);
}

static std::array<int, 4> valuesOf(const ZhuGongLevelTableData& row) { return {row.attack, row.armor, row.hp, row.speed}; }

void MH_xiushan::showBonuses(const ZhuGongLevelTableData& row) {
    constexpr Color enough{130, 255, 29}, missing{252, 30, 0};
    // Level ids follow one another, so a missing row means that this is the highest level.
    const ZhuGongLevelTableData* next = ZhuGongLevelTableData::getById(row.id + 1);
    for (size_t i = 0; i < std::size(bonuses_); ++i) {
        const int now = valuesOf(row)[i];
        bonuses_[i].now->setString("%d", now);
        // The gain is the difference between the rows: 120 now and 150 next shows 30.
        bonuses_[i].gain->setString(next ? format("%d", valuesOf(*next)[i] - now) : "--");
    }
    // Visible as long as there is a next level, in spite of its name.
    nodeFull->setVisible(next);
    renovateBtn->setEnabled(next);
    const int timber = Role::self()->GetItemCountByItemId(mansion::timber);
    lblWood_1->setString(next ? format("%d", timber) : "--");
    // The price stands in the row of the present level, as renovate() also reads it. On the
    // highest level the colour doesn't warn.
    lblWood_1->setColor(!next || timber >= row.materials ? enough : missing);
    lblWood_2->setString(next ? format("/%d", row.materials) : "--");
}

// "At Manor 5 you open the statue Nuwa": the grade has its own colour, so these are three texts.
void MH_xiushan::showNextOpening(const ZhuGongLevelTableData& row) {
    // Starts at the row itself, which can't exceed its own values, so the search moves on at least
    // once. It stops at the first level with a higher statue or more guards, or with null after
    // the last row.
    const ZhuGongLevelTableData* next = &row;
    while (next && next->statue <= row.statue && next->guards <= row.guards) next = ZhuGongLevelTableData::getById(next->id + 1);
    const auto* grade = mansion::gradeOf(next);
    for (const auto* label : {&lblGet, &lblNextColor, &lblOpens}) (*label)->setVisible(grade);
    // Shown on the highest level. If levels remain but open nothing new, all four texts are
    // hidden.
    lblRelationshipDetail->setVisible(!next && !ZhuGongLevelTableData::getById(row.id + 1));
    if (!grade) return;
    lblGet->setString(textOf("MH_xiushan_mhget"));
    lblNextColor->setString(textOf("MH_xiushan_mhLevel", grade->name, next->star));
    lblNextColor->setColor(mansion::colorOf(*grade));
    const std::string statue = next->statue > row.statue ? statueName(next->statue) : std::string();
    // A new statue goes before new guards when a level brings both. If the statue has no name, the
    // text is empty.
    lblOpens->setString(next->statue <= row.statue ? textOf("MH_xiushan_openSoldier")
                        : statue.empty()           ? std::string()
                                                   : textOf("MH_xiushan_open", statue));
    // Measured after the text is set, since the width depends on it. The neighbours go to both
    // edges of the middle text: at x 200 with width 80 they get 160 and 240.
    const float half = lblNextColor->getContentSize().width / 2, x = lblNextColor->getPositionX();
    lblGet->setPositionX(x - half);
    lblOpens->setPositionX(x + half);
}

// ---- The next level

void MH_xiushan::renovate() {
    // A level without a row, such as before the first renovation, ends with a message instead of a
    // request.
    const auto* row = ZhuGongLevelTableData::getById(role<RoleMansion>().level);
    if (!row) return toast("MH_xiushan_fail");
    if (Role::self()->GetItemCountByItemId(mansion::timber) < row->materials) return toast("MH_xiushan_nowood");
    if (!busy_.isOn()) request(STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL{}, {.wait = true, .once = true});
}

void MH_xiushan::begun(const STRUCT_NCS_ROLE_ZHUGONGFU_UNLOCK_RESPONSE& r) {
    if (r.result != 0 || r.level <= 0) return;
    mainScene().RefreshRoleInfoLayer();
    refresh();
}

void MH_xiushan::renovated(const STRUCT_NCS_ROLE_ZHUGONGFU_UPLEVEL_RESPONSE& r) {
    constexpr int sameGrade = 100026, newGrade = 100027;
    constexpr float untilLight = 2.2f;    // hides the building
    const auto* row = r.result == 0 ? ZhuGongLevelTableData::getById(r.level) : nullptr;
    // Taken from the page's level, so the comparison doesn't depend on when the role's own level
    // changes.
    const auto* old = ZhuGongLevelTableData::getById(level_);
    if (!row || !old || r.level <= level_) return toast("MH_xiushan_fail");
    busy_ = stage::TouchLock(this, 10);
    before_ = level_;
    // Within a grade only the stars change, and the building keeps its picture. For a new grade
    // the picture is swapped during the effect, ahead of the full refresh.
    const bool risen = row->quality != old->quality;
    if (risen) later(untilLight, &Self::showBuilding);
    playOnceIn(*node_xs_spine, risen ? newGrade : sameGrade, {this, &Self::showNewLevel});
}

void MH_xiushan::showNewLevel() {
    // Moves level_ to the new level; before_ was saved in renovated(), so the dialog gets both.
    refresh();
    busy_.release();
    mainScene().enterMHXiushanLvup(before_, level_);
    // The function that opens the dialog returns nothing, so the dialog is looked up among the
    // shown screens.
    if (auto* dialog = shownScreen<MH_xiushan_lvup>()) dialog->confirmed = {this, &Self::finish};
}

void MH_xiushan::finish() { mainScene().RefreshRoleInfoLayer(); }    // which tells how much power was gained

// ---- The dialog

void MH_xiushan_lvup::setData(int oldLevel, int newLevel) {
    const auto *oldRow = ZhuGongLevelTableData::getById(oldLevel), *newRow = ZhuGongLevelTableData::getById(newLevel);
    const auto *oldGrade = mansion::gradeOf(oldRow), *newGrade = mansion::gradeOf(newRow);
    // Both rows are read below, so without both grades the dialog keeps its texts.
    if (!oldGrade || !newGrade) return;
    // Fills one side of the comparison; the same steps serve the old and the new level.
    const auto show = [](Label& name, Label& stars, Sprite& icon, const ZhuGongQualityTableData& grade, int star) {
        name.setString(grade.name);
        name.setColor(mansion::colorOf(grade));
        stars.setString("X%d", star);
        icon.initWithFile(grade.icon);
    };
    show(*oldName, *lblNum1, *oldIcon, *oldGrade, oldRow->star);
    show(*newName, *lblNum2, *newIcon, *newGrade, newRow->star);

    // Compared with the old row, so a reward counts even when more than one level lies between. A
    // statue is named ahead of a guard post, as there is one label for both.
    const bool statue = newRow->statue > oldRow->statue, post = newRow->guards > oldRow->guards;
    lblOpen->setVisible(statue || post);
    if (statue) lblOpen->setString(textOf("MH_xiushan_lvup_shenxiang", statueName(newRow->statue)));
    else if (post) lblOpen->setString(textOf("MH_xiushan_lvup_jinwei"));
}

void MH_xiushan_lvup::confirm() {
    // Called before the dialog goes away, as the callback is a member of it.
    confirmed();
    dismiss();
}
