// The star terrace: on one page the player lights the stars of a chapter, on the other he chooses the skills that they open.
#include "Classes/GameMain/Heroes/SkillStar/SkillLayer.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/SkillStar/StarScrollView.h"
#include "Classes/GameMain/Heroes/SkillStar/constellations.h"
#include "Classes/GameMain/Heroes/SkillStar/skillstars.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "protocol/role.h"

// Shows one chapter at a time and asks the server to light its next star. The page number of
// scrollView is the index of the chapter in skillStars::chapters() and of its sky in skies_, so
// the order has to be the same in all three. Buttons, swipes and a chapter just completed turn the
// page through turn, and refresh redraws everything from the role.
class StarLayer : public Screen<StarLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackLight", &Self::light, "miLight")
            .click("menuCallbackShow", &Self::showDetails, "miToShow", 1)
            .click("menuCallbackNotShow", &Self::showDetails, "miToNotShow", 0)
            .click("menuCallbackNext", &Self::turn, "miNext", 1)
            .click("menuCallbackPre", &Self::turn, "miPre", -1)
            .reply(&Self::starLit)
            .hear(roleValueChanged, &Self::showCurrency);
    }
    void refresh();

private:
    void loaded() override;
    const PveSkillStarTableData* chapter() const;
    bool mayTurn(int by) const;
    void turn(int by);
    void showCurrency();
    void showNextStar();
    void showDetails(int on);
    void light();
    void starLit(const STRUCT_NCS_ROLE_PVE_SKILL_STAR_RESPONSE&);

    // opened_ is set by the first refresh. detailed_ holds for all chapters, so it survives a
    // change of page.
    bool opened_ = false, detailed_ = false;
    std::vector<Ref<SkillStar_Star1CCB>> skies_;
    BIND(StarScrollView, scrollView)
    BIND(Label, lblJY, lblJYCost, lblSkillValue, lblValueType, lblStarName, lblSkillName)
    BIND(MenuItem, miToShow, miToNotShow, miNext, miPre)
};
SCREEN(StarLayer)

class SkillStarLayer : public Screen<SkillStarLayer> {
public:
    static void describe(Spec& s) {
        s.click("ComButtonClick", &Self::showPage, "ComButton", 1)
            .click("InsertButtonClick", &Self::showPage, "InsertButton", 0)
            .click("ReturnButtonClick", &Self::leave, "ReturnButton");
    }
    void refresh();

private:
    void showPage(int skills);
    void leave() { mainScene().enterMainPage(); }

    BIND(MenuBiaoQian, tabs)
    BIND(StarLayer, stars)
    BIND(SkillLayer, skills)
};
SCREEN(SkillStarLayer)

void GameMainScene::enterSkillStarLayer() {
    if (auto* s = page<SkillStarLayer>()) {
        s->setVisible(true);
        s->refresh();
        showBar(true);
        showMenu(true);
    }
}

void SkillStarLayer::refresh() {
    // Every refresh begins on the stars; the skills are not read until showPage(1) brings them up.
    showPage(0);
    stars->refresh();
}

void SkillStarLayer::showPage(int second) {
    tabs->defaultSelect(second, false);
    stars->setVisible(!second);
    skills->setVisible(second);
    // Stars lit in the meantime may have opened skills, so these are read anew at each switch to
    // them.
    if (second) skills->refresh();
}

// ---- How the stars are drawn

void StarLayer::loaded() {
    std::vector<Node*> pages;
    for (const auto* chapter : skillStars::chapters()) {
        // One sky for each chapter, in the order of chapters(), which chapter() relies on to match
        // a page with its row.
        skies_.emplace_back(SkillStar_Star1CCB::read(*chapter));
        pages.push_back(skies_.back().get());
    }
    scrollView->setPages(pages);
    scrollView->swiped = {this, &Self::turn};
}

const PveSkillStarTableData* StarLayer::chapter() const {
    const auto all = skillStars::chapters();
    // page() is 0 even when there are no chapters, so the index is checked and callers have to
    // expect null.
    return size_t(scrollView->page()) < all.size() ? all[size_t(scrollView->page())] : nullptr;
}

// It opens on the first chapter that isn't complete.
void StarLayer::refresh() {
    // With the first two of five chapters complete this is 2, the third page. When all are
    // complete it equals their number, and showPage brings it back to the last page.
    const int complete = skillStars::completeFromTheFirst();
    scrollView->setLastReachable(complete);
    // Just the first refresh jumps; later ones leave the player on the page he has turned to.
    if (!std::exchange(opened_, true)) scrollView->showPage(complete, false);
    for (const auto& sky : skies_) sky->refresh(detailed_);
    miPre->setVisible(mayTurn(-1));
    miNext->setVisible(mayTurn(1));
    miToShow->setVisible(!detailed_);
    miToNotShow->setVisible(detailed_);
    showCurrency();
    showNextStar();
}

void StarLayer::showCurrency() { lblJY->setString("%d", Role::self()->GetRoleValue(RV_SKILL_STARS)); }

void StarLayer::showNextStar() {
    const PveSkillStarTableData* shown = chapter();
    if (!shown) return;
    lblStarName->setString(shown->name);
    // The number of lit stars is also the index of the next one: with 3 lit it is stars[3], the
    // fourth. In a complete chapter it lies past the end.
    const auto next = size_t(skillStars::lit(*shown));
    if (next >= shown->stars.size()) {
        for (Label* label : {&*lblSkillValue, &*lblJYCost, &*lblSkillName}) label->setString("-");
        lblValueType->setString(textOf("SKILL_STAR_ATTACK"));
        return;
    }
    const SkillStar& star = shown->stars[next];
    const SkillTableData* skill = SkillTableData::getById(star.skillId);
    lblSkillValue->setString("%d", star.value);
    lblJYCost->setString("%d", star.cost);
    lblValueType->setString(skillStars::attributeName(star.attribute, skillStars::Words::OnPage));
    lblSkillName->setString(skill ? skill->name : "-");
}

// ---- What each tap does

// On only from a complete chapter.
bool StarLayer::mayTurn(int by) const {
    const int to = scrollView->page() + by;
    // The way back needs nothing but an earlier page. chapter() is tested before it is
    // dereferenced, as it may be null.
    return to >= 0 && to < int(skies_.size()) && (by < 0 || (chapter() && skillStars::isComplete(*chapter())));
}

void StarLayer::turn(int by) {
    // Swipes and the end of a chapter come here without regard to the visible buttons, so the rule
    // is checked again.
    if (!mayTurn(by)) return;
    scrollView->showPage(scrollView->page() + by, true);
    refresh();
}

void StarLayer::showDetails(int on) {
    detailed_ = on;
    refresh();
}

void StarLayer::light() {
    const PveSkillStarTableData* shown = chapter();
    if (!shown) return;
    // The request names the chapter but no star; the answer, which does, arrives in starLit.
    if (skillStars::isComplete(*shown)) toast("SKILL_STAR_COMPLETE");
    else request(STRUCT_NCS_ROLE_PVE_SKILL_STAR_REQUEST{uint16_t(shown->id)}, {.once = true});
}

void StarLayer::starLit(const STRUCT_NCS_ROLE_PVE_SKILL_STAR_RESPONSE& r) {
    static constexpr const char* refusals[] = {"SKILL_STAR_JY_NOT_ENOUGH", "SKILL_STAR_PRE_NOT_COMPLETE", "SKILL_STAR_COMPLETE",
                                               "EQUIP_LVUP_GOLD_UNKNOWN"};
    if (r.result != 0) {
        // Results count from 1, so 2 shows refusals[1]. One above 4 ends without a toast.
        if (r.result <= std::size(refusals)) toast(refusals[r.result - 1]);
        return;
    }
    const PveSkillStarTableData* shown = chapter();
    // The redraw counts on the role having the new star already; the starLit of skillstars.cpp
    // writes it there.
    refresh();
    // The player may have turned the page before the answer came, so it moves on just when the
    // completed chapter is the one shown. On the last page mayTurn refuses.
    if (shown && shown->id == r.chapter && skillStars::isComplete(*shown)) turn(1);
}
