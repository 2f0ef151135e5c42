// The handbook: all famous heroes, by type. Those whom the player has ever owned can be activated, and then come to love him.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleGuides.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Handbook/handbook.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "base/Whole.h"
#include "protocol/handbook.h"

// A handbook card for one hero. A tap first activates him, if he can be activated, and later opens
// his page.
class FarmousHeroCCB : public Screen<FarmousHeroCCB> {
public:
    static void describe(Spec& s) { s.click("chooseClick", &Self::choose, "chooseBtn"); }
    void setData(int heroId);
    void setShowNewTip(bool on) { Mark_new->setVisible(on); }
    int heroId() const { return heroId_; }

private:
    void showLove();
    void choose();

    int heroId_ = 0;
    BIND(Sprite, heroicon, HeroProIcon, IMGbg, IMGbg_name, HeroProQZIcon)
    BoundList<Sprite> flower_{*this, "IMGbg_flower%d", 1, 3};
    BIND(Label, heroname, LoveTitle)
    BIND(Node, NodeSpine_type, Mark_new, NodeMark_active)
};
SCREEN(FarmousHeroCCB)

// Four of them side by side.
class FarmousHero2CCB : public Screen<FarmousHero2CCB> {
public:
    void setHeroByIdAndIndex(int heroId, int index) {
        // Four places, index 0 to 3; another index is ignored.
        if (index >= 0 && index < heroes_.size()) heroes_[index]->setData(heroId);
    }

private:
    void loaded() override {
        // A place shows itself in setData, so a row with fewer than four heroes leaves the rest
        // empty.
        for (const auto& hero : heroes_) hero->setVisible(false);
    }
    BoundList<FarmousHeroCCB> heroes_{*this, "hero%d", 1, 4};
};
SCREEN(FarmousHero2CCB)

class FarmousHeroCCB1 : public Screen<FarmousHeroCCB1> {
public:
    void setDataByQuality(int rarity) { IMGPro->initWithFile(format("UI/heroTypeIcon/rarity_%d.png", rarity)); }

private:
    BIND(Sprite, IMGPro)
};
SCREEN(FarmousHeroCCB1)

template<int heroType> static bool loveWaits() { return calls::isCanAddLoveNum(heroType); }

class FarmousHeroLayer : public Screen<FarmousHeroLayer> {
public:
    // These numbers are kept in handbookType and differ from the hero types that loveWaits takes:
    // God is tab 2 but type 1. The last name counts the tabs.
    enum Tab { Total, Human, God, Goblin, Type4, Type5, Type6, Type7, tabs };

    static void describe(Spec& s) {
        s.click("TotalBtnClick", &Self::select, "TotalBtn", Total)
            .click("HumanBtnClick", &Self::select, "HumanBtn", Human)
            .click("GodBtnClick", &Self::select, "GodBtn", God)
            .click("GoblinBtnClick", &Self::select, "GoblinBtn", Goblin)
            .click("type4BtnClick", &Self::select, "type4Btn", Type4)
            .click("type5BtnClick", &Self::select, "type5Btn", Type5)
            .click("type6BtnClick", &Self::select, {}, Type6)
            .click("type7BtnClick", &Self::select, {}, Type7)
            .click("closeClick", &Self::leave, "close")
            .click("goClubBtnClick", &Self::recruit, "goClubBtn")
            .dot("GiftBubble_HumanBtn", &loveWaits<0>)
            .dot("GiftBubble_GodBtn", &loveWaits<1>)
            .dot("GiftBubble_GoblinBtn", &loveWaits<2>)
            .dot("GiftBubble_type4Btn", &loveWaits<3>)
            .dot("GiftBubble_type5Btn", &loveWaits<6>)
            .dot("GiftBubble_type6Btn", &loveWaits<13>)
            .dot("GiftBubble_type7Btn", &loveWaits<12>)
            .reply(&Self::activated);
    }
    void show();
    void refreshData();
    void seek(int heroId);
    void keepWayOut() const { role<RoleHandbook>().fromGuessingGame = fromGuessingGame_; }    // a hero's page leads back here

private:
    void placeTabs();
    void select(int tab);
    void createMore();
    void showSpeed();

    void leave();
    void recruit() { calls::goRecruiting(); }
    void activated(const STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN&);

    // Three rows of the four columns that createMore lays out.
    static constexpr size_t atOnce = 12;
    std::vector<int> heroes_;
    // How many of heroes_ have their cells. The cells stand in the list in the order of heroes_,
    // which seek relies on.
    size_t created_ = 0;
    bool fromGuessingGame_ = false, slidIn_ = false;
    BIND(Node, actionNode, tabselect_img, NodeLoveDes)
    BIND(NewScrollViewV2, ItemList)
    BIND(Label, lblLoveAdd)
    Bound<Node> tab_[tabs]{{*this, "Total_node"}, {*this, "Human_node"}, {*this, "God_node"},   {*this, "Goblin_node"},
                           {*this, "type4_node"}, {*this, "type5_node"}, {*this, "type6_node"}, {*this, "type7_node"}};
};
SCREEN(FarmousHeroLayer)

// ---- Opening

void GameMainScene::enterFarmousHeroLayer() {
    if (!serverAllows(Module::Handbook)) return;
    if (auto* s = page<FarmousHeroLayer>()) {
        setCurrentLayerState(Page::Handbook);
        showBar(true);
        s->setVisible(true);
        // Comes after setVisible, and the list is filled here on every entry.
        s->show();
    }
}

void calls::enableHandbookGuide() {
    if (auto* s = shownScreen<FarmousHeroLayer>()) s->enableGuide();
}

void refreshHandbookList() {
    if (auto* s = shownScreen<FarmousHeroLayer>()) s->refreshData();
}

void showInHandbook(int heroId) {
    if (auto* s = shownScreen<FarmousHeroLayer>()) s->seek(heroId);
}

void FarmousHeroLayer::show() {
    RoleHandbook& state = role<RoleHandbook>();
    // Taken out of the role so that it serves one visit. leave reads the copy, and keepWayOut
    // gives it back before a hero's page opens.
    fromGuessingGame_ = std::exchange(state.fromGuessingGame, false);
    // Before select, which puts the marker where the chosen tab stands.
    placeTabs();
    // A remembered type outside the tabs falls back to Total.
    select(state.handbookType >= 0 && state.handbookType < tabs ? state.handbookType : Total);
    // The flag is set before the guide is asked about, so an entrance skipped for the guide is not
    // made up on a later visit.
    if (!std::exchange(slidIn_, true) && !isGuideLayerVisible(this)) mainScene().runEnterAction(&*actionNode, true);
    showSpeed();
    NodeLoveDes->setVisible(handbook::loveIsOpen());
    if (std::exchange(role<RoleGuides>().m_bIsHeroLoveGuide, false))
        showIntroduction("newHandUI/instruction/intrPic_bookLove1.png");
}

// ---- Drawing

// The fewer there are, the wider they stand.
void FarmousHeroLayer::placeTabs() {
    constexpr float gaps[] = {92, 76.7f, 65.7f};
    constexpr Tab order[] = {Type6, Type7, Type5, Human, God, Goblin, Type4};
    // The two UR tabs appear when their types are open. Added together, the two flags choose the
    // gap: 92 for none, 76.7 for one, 65.7 for both.
    const bool light = role<RoleHeroes>().isUrLightHeroOpen, dark = role<RoleHeroes>().isUrDarkHeroOpen;
    tab_[Type6]->setVisible(dark);
    tab_[Type7]->setVisible(light);
    float x = tab_[Total]->getPositionX();
    // x moves on only for a visible tab, so a hidden one leaves no hole. With dark alone open,
    // Type6 stands 76.7 from Total and Type5 153.4.
    for (const Tab tab : order)
        if (tab_[tab]->isVisible()) tab_[tab]->setPositionX(x += gaps[light + dark]);
}

void FarmousHeroLayer::select(int tab) {
    // Stored first, because refreshData reads the type from the role and not from an argument.
    role<RoleHandbook>().handbookType = tab;
    tabselect_img->setPositionX(tab_[tab]->getPositionX());
    showChoice(tab_, tab);
    refreshData();
}

void FarmousHeroLayer::refreshData() {
    heroes_ = handbook::heroesOf(role<RoleHandbook>().handbookType);
    startListsAnew(*ItemList);    // it grows from its beginning
    ItemList->clearItem();
    // Goes with clearItem: a count left from the old list would make createMore skip the first
    // heroes.
    created_ = 0;
    createMore();
    // The rest follows in batches, so that a long list does not hold up the page: of 30 heroes 12
    // stand at once, 24 after 0.2 seconds and 30 after 0.4. For a list of 12 or fewer the first
    // tick adds nothing and stops the timer.
    every(0.2f, &Self::createMore);
}

void FarmousHeroLayer::seek(int heroId) {
    // A cell can be shown only once it exists, so the loop below runs ahead of the timer to the
    // hero and up to 12 beyond. For place 20 of 60 the goal is 32: from 12 cells it goes to 24,
    // then 36.
    const auto place = size_t(std::ranges::find(heroes_, heroId) - heroes_.begin());
    // The hero does not belong to the chosen type, and the list stays where it is.
    if (place == heroes_.size()) return;
    while (created_ < std::min(place + atOnce, heroes_.size())) createMore();
    ItemList->showItem(*ItemList->getNodeContainer()->getChildren()[place]);
}

void FarmousHeroLayer::createMore() {
    for (const size_t end = std::min(created_ + atOnce, heroes_.size()); created_ < end; ++created_)
        addCell<FarmousHeroCCB>(*ItemList).setData(heroes_[created_]);
    // The whole grid is laid out again after each batch, since the new cells have no places yet.
    ItemList->align({.flow = Flow::Grid, .gap = 6, .columns = 4});
    if (created_ == heroes_.size()) stop(&Self::createMore);
}

void FarmousHeroLayer::showSpeed() {
    float speed = 0;
    for (const auto& [attribute, value] : Role::self()->bag.getTuJianAllHeroAttr()) speed += value;
    // Turned into a whole number after adding, so that fractions count together: two halves make
    // 1.
    lblLoveAdd->setString("%d", toInt(speed));
}

void FarmousHeroCCB::setData(int heroId) {
    constexpr int glows[] = {0, 326, 327};
    heroId_ = heroId;
    const HeroTableData* hero = HeroTableData::getById(heroId);
    // A hero without a row hides his card, which still keeps its place in the list.
    setVisible(hero);
    if (!hero) return;
    heroicon->initWithFile(hero->sharePicture);
    for (int style = 0; style < flower_.size(); ++style) flower_[style]->setVisible(style == hero->cardStyle);
    // setData runs again on the same card after an activation; without this the glows would pile
    // up.
    NodeSpine_type->removeAllChildren();
    // Styles 1 and 2 alone have a glow, and the test also keeps other styles from reading outside
    // glows.
    if (hero->cardStyle == 1 || hero->cardStyle == 2) loopIn(*NodeSpine_type, glows[hero->cardStyle]);
    heroname->setString(hero->towerName);
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(heroId));
    getHeroNToURByItemId(*HeroProQZIcon, heroId, {.anchor = {0, 0.5f}});
    showLove();
}

void FarmousHeroCCB::showLove() {
    const bool active = handbook::isActivated(heroId_);
    for (Sprite* part : {&*heroicon, &*IMGbg, &*IMGbg_name, &*HeroProIcon, &*flower_[0], &*flower_[1], &*flower_[2]})
        part->setGrey(!active);
    // Every redraw clears the mark, so whoever wants it must set it after setData.
    Mark_new->setVisible(false);
    NodeMark_active->setVisible(handbook::canActivate(heroId_));
    // Null both for a hero not activated and for a level without a row; either way the title is
    // hidden.
    const HeroLoveLevelTableData* level = active ? handbook::loveOf(heroId_).row : nullptr;
    LoveTitle->setVisible(level && handbook::loveIsOpen());
    if (level) LoveTitle->setString(handbook::loveTitle(heroId_, level->titleStage));
}

// ---- Taps

void FarmousHeroCCB::choose() {
    // This tap only asks the server. The card changes when activated gets the answer, and a later
    // tap opens the page.
    if (handbook::canActivate(heroId_)) {
        request(STRUCT_NCS_ROLE_HEROTUJIAN_OPEN{heroId_}, {.wait = true, .once = true});
        return;
    }
    // Must come before the hero's page opens, since that page takes the flag as it does so.
    if (const auto* list = shownScreen<FarmousHeroLayer>()) list->keepWayOut();
    // The 0 is List over there, which brings the arrows, the gifts and the way back to this list.
    mainScene().enterFarmousHeroDetail(heroId_, 0);
}

void FarmousHeroLayer::leave() {
    if (fromGuessingGame_) mainScene().enterMainCaiQuan(role<RoleGameEvents>().currentOpponent);
    else mainScene().enterMainPage();
}

// ---- Replies

void FarmousHeroLayer::activated(const STRUCT_NCS_ROLE_HEROTUJIAN_OPEN_RTN& r) {
    if (r.result != 0) return;
    // The player may have changed the type before the answer came. With no matching card nothing
    // is redrawn, but the rewards are shown all the same.
    for (const auto& item : ItemList->getNodeContainer()->getChildren())
        if (auto* cell = dynamic_cast<FarmousHeroCCB*>(item.get()); cell && cell->heroId() == r.heroId) {
            cell->setData(r.heroId);
            // After setData, which would hide the mark again.
            cell->setShowNewTip(true);
        }
    mainScene().enterGiftBagPrompt(r.rewards, 0, 0);
    // The sum is read from the bag again, as an activated hero may add to it.
    showSpeed();
}
