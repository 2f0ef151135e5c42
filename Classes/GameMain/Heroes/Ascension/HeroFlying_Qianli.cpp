// A hero's potential: what his training has brought him, and the bonuses of its steps.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Ascension/training.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"

namespace {
// The values are compared with the bonusKind column of the step table, so their order must stay: 0
// keeps a row out of the list, 1 is added up in PlusNum, 2 shows the other layout of a cell.
enum BonusKind { NoBonus, Percent, Penetration };
}

class HeroFlying_QianliCCB : public Screen<HeroFlying_QianliCCB> {
public:
    // When reached is false the texts keep the colour of their layout; only the colour depends on
    // it.
    void setData(const HeroFlyLvTableData&, bool reached);

private:
    BIND(Node, Tips, now)
    BIND(Label, now_Wapon, now_lv, now_lv2, shu1, shu2)
};
SCREEN(HeroFlying_QianliCCB)

class HeroFlying_Qianli : public Screen<HeroFlying_Qianli> {
public:
    static void describe(Spec& s) {
        s.click("helpClick", &Self::help)
            .click("ReturnButtonClick", &Self::leave, "ReturnButton")
            .click("XiulianClick", &Self::train, "miXiulian");
    }
    void show(int64_t hero, GameMainLayerState returnState);

private:
    void loaded() override { loopIn(*NodeBtnEffect, trainingButtonGlow); }
    void showBonuses(int step);
    void help() { mainScene().enterHeroFlyHelp(potentialHelp); }
    void train() { openTraining(hero_.uuid, returnState_); }
    void leave();

    HeroRef hero_;
    // The page that leave() goes back to. It is handed on to the training, which hands it back, so
    // a detour there does not lose it.
    GameMainLayerState returnState_;
    BIND(Label, EachHeroAttack, EachHeroDefend, EachHeroHp, EachHeroSpeed, HeroName2, PlusNum)
    BIND(Sprite, HeroProIcon)
    BIND(Node, NodeBtnEffect, SpineNode, tips1)
    BIND(NewScrollViewV2, list)
};
SCREEN(HeroFlying_Qianli)

void GameMainScene::enterHeroFlyQinali(int64_t hero) { returnToPotential(hero, m_nLayerState); }

// Both the scene's own entry and the way back from the training come through here. The page is
// filled before it becomes visible, and nothing happens if the gate refuses or there is no page.
void returnToPotential(int64_t hero, GameMainLayerState returnState) {
    if (!serverAllows(Module::Ascension)) return;
    if (auto* s = mainScene().page<HeroFlying_Qianli>()) {
        s->show(hero, returnState);
        s->setVisible(true);
        mainScene().setCurrentLayerState(Page::AscensionPotential);
        mainScene().showBar(true);
    }
}

void HeroFlying_Qianli::show(int64_t uuid, GameMainLayerState returnState) {
    // Both fields are set before the early return, so leave() and train() have the new hero and
    // page even when he can't be drawn.
    hero_ = uuid;
    returnState_ = returnState;
    if (!showTrainee(uuid, *SpineNode, *HeroProIcon)) return;
    HeroName2->setString(hero_.get()->row->name);
    HeroName2->setColor(getItemColorByQuality(hero_.get()->itemRow->quality));

    const Sitem_special saved = trainingOf(uuid);
    // The totals come from the four saved values together. The speed stays in hundredths and so
    // goes through trainedText, while the other three are printed as they are.
    const Flyhero_AddData raised = RoleAssist::getHeroFlyTotalData(saved.attack, saved.armor, saved.hp, saved.speed);
    EachHeroAttack->setString("%d", raised.attack);
    EachHeroDefend->setString("%d", raised.armor);
    EachHeroHp->setString("%d", raised.hp);
    EachHeroSpeed->setString(trainedText(ascension::Speed, raised.speed));
    showBonuses(RoleAssist::getHeroFlyTotalStep(saved.attack, saved.armor, saved.hp, saved.speed));
}

// Adds up the bonuses of all Percent steps up to and including this one. With 5 at step 3, 10 at
// step 6 and 20 at step 9, a hero at step 7 gets 15%.
void HeroFlying_Qianli::showBonuses(int step) {
    std::vector<const HeroFlyLvTableData*> bonuses;
    // It stays empty until a Percent step is reached, which differs from a sum of zero: the label
    // shows "0%" in both cases, but tips1 is hidden only when it is empty.
    std::optional<int> percent;
    for (const auto& [id, row] : HeroFlyLvTableData::dataMap) {
        if (row->bonusKind != NoBonus) bonuses.push_back(row);
        if (row->bonusKind == Percent && id <= step) percent = percent.value_or(0) + row->bonus;
    }
    // The list takes reached and unreached steps alike, of both bonus kinds; the step only decides
    // the colour of a cell.
    fillList<HeroFlying_QianliCCB>(*list, bonuses, [step](HeroFlying_QianliCCB& cell, const HeroFlyLvTableData* row) {
        cell.setData(*row, row->id <= step);
    });
    PlusNum->setString("%d%%", percent.value_or(0));
    tips1->setVisible(percent.has_value());
}

// The texts are filled whatever the kind of the row is. The kind only decides which of the two
// nodes is visible.
void HeroFlying_QianliCCB::setData(const HeroFlyLvTableData& row, bool reached) {
    now->setVisible(row.bonusKind == Percent);
    Tips->setVisible(row.bonusKind == Penetration);
    // Row 0 has a text of its own, as it has no step number to put in.
    now_Wapon->setString(row.id ? textOf("HERO_FLY_QL_lv", row.id) : textOf("HERO_FLY_QL_lv0"));
    now_lv2->setString("%d%%", row.bonus);
    shu1->setString(textOf("HERO_FLY_QL_PJ", row.bonus));
    shu2->setString(textOf("HERO_FLY_QL_RX", row.secondBonus));
    if (!reached) return;
    for (Label* text : {&*now_Wapon, &*now_lv, &*now_lv2, &*shu1, &*shu2}) text->setColor({97, 187, 0});
}

// Goes back to the page he came from. The mass upgrade needs a hero to open with, so without one
// it falls through to the hero's own page, as does any state not named here.
void HeroFlying_Qianli::leave() {
    constexpr int heroBag = 1, guards = 3;
    GameMainScene& scene = mainScene();
    if (returnState_ == Page::Recruitment) scene.enterZhaoxianLayer(heroBag);
    else if (returnState_ == Page::Assistant) scene.enterHeroAssistantLayer(0);
    else if (returnState_ == Page::Mansion) scene.enterMasterhouseLayer(guards);
    else if (returnState_ == Page::HeroUpAll && hero_) scene.enterFightHeroUPAll(hero_.uuid);
    else scene.enterFightHeroInfo(hero_.uuid, HeroInfoShakeType{0});
}
