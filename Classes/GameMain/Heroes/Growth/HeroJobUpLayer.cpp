// The promotion of a hero to a higher job, and the list from which he is chosen. Nothing leads here.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "platform/MessageBox.h"
#include "protocol/hero.h"

// Fills itself from the model by uuid. A reply without an error runs the same setData again, so no
// figures are taken from the message itself.
class HeroJobUpLayer : public Screen<HeroJobUpLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("CloseClick", &Self::leave)
            .click("JobUpClick", &Self::none)
            .click("HeroJobUpHeadButtonClick", &Self::none, "HeroJobUpHeadButton")
            .reply(&Self::promoted);
    }
    void setData(int64_t uuid);
    void setDataEnable(bool);

private:
    void leave() { dismiss(); }
    void none() {}
    void promoted(const STRUCT_NS_ROLE_HERO_JOB_UP&);

    HeroRef hero_;
    BIND(Node, details)
    BIND(Label, HeroName, HeroLv, NowLv, HeroZhanLi, NowGongXun)
    BIND(Sprite, HeroJobUpHead)
    BoundList<Node> arrows_{*this, "JianTouIcon%d", 1, 3};
};
SCREEN(HeroJobUpLayer)

class HeroJobUpChooseCCB : public Screen<HeroJobUpChooseCCB> {
public:
    static void describe(Spec& s) {
        s.click("ChooseClick", &Self::chooseClick).click("HeroDetail", &Self::heroDetail, "HeroHead");
    }
    void show(int64_t uuid);

    bool inChooser = false;    // else it stands in the list from which the line-up is filled

private:
    void chooseClick();
    void heroDetail() { mainScene().enterItemInfo(heroId_, 1, 1); }

    // uuid_ names this one hero for a swap in the line-up, while heroId_ is his item id, which the
    // job's name, its icon and the detail page go by.
    int64_t uuid_ = 0;
    int heroId_ = 0;
    BIND(MenuItemImage, HeroHead)
    BIND(Label, HeroSrongLevel, HeroAbility, HeroPro, HeroName)
    BIND(Sprite, HeroWork, HeroProIcon)
};
SCREEN(HeroJobUpChooseCCB)

class HeroJobUpChoose : public Screen<HeroJobUpChoose> {
public:
    static void describe(Spec& s) { s.click("Back", &Self::leave); }
    void show();

private:
    void leave() { mainScene().selectTowerStrength(); }

    Bound<NewScrollViewV2> list_{*this, "ScrollView"};
};
SCREEN(HeroJobUpChoose)

void calls::fillHeroJobUp(Node& panel, int64_t hero) {
    // The panel comes in as a plain Node, so the cast finds out whether it is this screen; any
    // other node is left untouched.
    if (auto* promotion = dynamic_cast<HeroJobUpLayer*>(&panel)) promotion->setData(hero);
}

void HeroJobUpLayer::setData(int64_t uuid) {
    hero_ = uuid;
    const Hero* hero = hero_.get();
    // The details are hidden before the return below, so a hero who is gone or has no table row
    // doesn't leave the previous one's figures on show.
    setDataEnable(hero && hero->row);
    if (!hero || !hero->row) return;
    HeroName->setString(hero->row->name);
    HeroName->setColor(getItemColorByQuality(hero->itemRow->quality));
    initHeroIconWithID(*HeroJobUpHead, hero->info.itemId);
    HeroLv->setString("%d", hero->info.level);
    NowLv->setString("%d", hero->info.level);
    HeroZhanLi->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    NowGongXun->setString("%d", Role::self()->GetRoleValue(RV_GONGXUN));
}

void HeroJobUpLayer::setDataEnable(bool on) {
    details->setVisible(on);
    // The arrows are stopped whether the details are shown or hidden.
    for (const auto& arrow : arrows_) arrow->stopAllActions();
}

void HeroJobUpLayer::promoted(const STRUCT_NS_ROLE_HERO_JOB_UP& r) {
    // The waiting layer goes first, since a refused promotion returns early and would otherwise
    // leave it up.
    mainScene().hideWaittingLayer();
    // Zero is success; with any other result the hero stays drawn as he was.
    if (r.result) {
        showMessageBox("", "hero jinji fali");
        return;
    }
    toast("HERO_JOBUP_SUCCEED");
    setData(hero_.uuid);
}

void HeroJobUpChoose::show() {
    // inChooser has to be set for each row here: with its default of false a tap would start a
    // replacement in the line-up instead.
    fillList<HeroJobUpChooseCCB>(*list_, Role::self()->getSortHeroVector(), [](HeroJobUpChooseCCB& row, const Hero* hero) {
        row.show(hero->info.uuid);
        row.inChooser = true;
    });
}

void HeroJobUpChooseCCB::show(int64_t uuid) {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    // This comes before uuid_ and heroId_ are written, so a hero without a table row leaves both
    // as they were, 0 in a new row.
    if (!hero || !hero->row) return;
    uuid_ = uuid;
    heroId_ = hero->info.itemId;
    HeroHead->setNormalImage(Sprite::create(hero->row->headIcon));
    HeroSrongLevel->setString("%d", hero->info.level);
    HeroAbility->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(*hero));
    HeroPro->setString(HeroJobManager::getHeroJobName(heroId_));
    HeroName->setString(hero->itemRow->name);
    HeroName->setColor(getItemColorByQuality(hero->itemRow->quality));
    // Set in both directions, so a row that is shown again for another hero loses the old mark.
    HeroWork->setVisible(hero->inLineup());
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(heroId_));
}

void HeroJobUpChooseCCB::chooseClick() {
    if (inChooser) mainScene().selectTowerStrength();
    else mainScene().clickSingleHeroReplace(uuid_, 1);
}
