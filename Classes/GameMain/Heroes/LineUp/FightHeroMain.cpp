// The line-up: the wheel of its eight places, and the hero who stands on the chosen one.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/MessagePump.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Growth/FightHeroUPAll.h"
#include "Classes/GameMain/Heroes/LineUp/RunesAndWeapon.h"
#include "Classes/GameMain/Heroes/LineUp/WornThings.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"
#include "Classes/GameMain/kit/Heroes/GrowthTips.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Page.h"
#include "protocol/arena.h"

static constexpr int places = CardWheel::cards;
// Each is a corner and a size in this layer's own coordinates. The strip covers x 103 to 537 and y
// 925 to 1075, the figure y 350 to 850, so a touch can never be in both.
static constexpr Rect cardStrip{{103, 925}, {434, 150}}, figureArea{{103, 350}, {434, 500}};

static int placesTaken() { return int(Role::self()->lineup.size()); }
// Gives 0 for an empty place and for any number outside the line-up, negative ones included.
// Elsewhere in this file 0 means that no hero is chosen.
static int64_t heroOnPlace(int place) {
    return place >= 0 && place < placesTaken() ? Role::self()->lineup[size_t(place)].uuid : 0;
}

// Behind the last hero for anybody else.
static int placeOf(int64_t uuid) {
    // This also gives the empty choice its place: with five heroes, uuid 0 is not found and yields
    // 5, the first empty place.
    const std::vector<HeroRef>& lineup = Role::self()->lineup;
    return int(std::ranges::find(lineup, uuid, &HeroRef::uuid) - lineup.begin());
}

// A hero's, or the first empty one if it is open.
static bool canChoose(int place) {
    // Places fill without gaps. With three heroes and five open places, 0 to 3 can be chosen; 4
    // cannot, though it is open.
    return place < placesTaken() || (place == placesTaken() && place < FightHeroInfoPoint::openPlaces());
}

// How many places the card at this x stands beside the upright one.
static int cardsAside(float x) { return x <= 183 ? -2 : x <= 263 ? -1 : x < 377 ? 0 : x <= 457 ? 1 : 2; }

class FightHeroMain : public Screen<FightHeroMain> {
public:
    static void describe(Spec&);
    void SetHeroInfo(int64_t uuid, HeroInfoShakeType);
    void refresh(HeroInfoShakeType = Shake::None);
    int64_t shownHero() const { return hero_.uuid; }
    int place() const { return placeOf(hero_.uuid); }
    void updateTopPlayerInfo() { top->refresh(); }
    void refreshTips();
    void markButton(const std::string& name) override;

private:
    void loaded() override;
    // Null for an empty place and also for a hero without a row, so whoever has tested it may use
    // the row freely.
    const Hero* hero() const { return hero_ && hero_.get()->row ? hero_.get() : nullptr; }
    void layWheel();
    void showHero(const Hero&);
    void showFigure(const HeroTableData&);
    void speak(const HeroTableData&);
    void playerChanged();

    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;
    // Asked by each touch handler, because a pop-up may open between the beginning of a touch and
    // its end.
    bool isInFront() const { return isShown() && !calls::isPopUpOpen(); }
    void goToPlace(int);
    void choosePlace(int);

    void openMall();
    void compareLineUp();
    void openDetails();
    void toggleTypeChart() { heroTypeRelation->setVisible(!heroTypeRelation->isVisible()); }
    void openQuickLevels();
    void replaceHero() { mainScene().enterFightHeroReplace(hero_.uuid, 0, 0); }
    void openUpgrade() { mainScene().enterFightHeroUPAll(hero_.uuid); }
    void openAttributes() { mainScene().enterFightHeroAttribute(hero_.uuid); }
    void openComments();
    void openRecruitment() { calls::goRecruiting(); }
    void openAssistants() { calls::openAssistants(); }
    void openBonds() { mainScene().enterFightHeroCompany(); }
    void openTypeBonuses() { mainScene().enterHeroTypeAddLayer(); }

    HeroRef hero_;        // none on an empty place
    // Lets showFigure() skip a hero who is drawn already; zero forces a new drawing.
    int figureId_ = 0;    // of the hero who is drawn
    bool secondVoice_ = false, guided_ = false;
    enum class Gesture { None, OnWheel, OnFigure, Elsewhere } gesture_ = Gesture::None;
    bool moved_ = false;

    HeroHeader header_{*this, "IMGFly"};
    BIND(TopPlayerInfo, top)
    BIND(FightHeroInfoPoint, CirclePoint)
    BIND(LineUpWornThings, NodeZhuangBei)
    BIND(LineUpRunesAndWeapon, NodeRunesAndWeapon)
    BIND(Label, CNum, HeroLevel)
    BIND(Sprite, HeroImg, lblAwakeNodeTip, TipIMG)
    BIND(Node, NodeCom, NodeHeroQ, NodeSpineQZIcon, awakeNode, heroTypeRelation, AddHeroBtn, GOTOClubBtn)
    BIND(Node, AddHeroBtnTip, HelpHeroTip, UPAllTip, NodeUPTip_hero, IMGHeroWake_Bubble, IMGHeroBreak_Bubble, IMGHeroFly_Bubble)
};
SCREEN(FightHeroMain)

void FightHeroMain::describe(Spec& s) {
    s.click("quanbuwujiangclick", &Self::compareLineUp, "miAllHero")
        .click("miSupportclick", &Self::openAssistants, "miSupport")
        .click("FightHeroInfoBtnClick", &Self::openDetails)
        .click("heroTypeRelationClick", &Self::toggleTypeChart, "HeroProIcon")
        .click("upLvHeroBtnClick", &Self::openQuickLevels, "upLvHeroBtn")
        .click("changeHeroBtnClick", &Self::replaceHero)
        .click("AddHeroBtnClick", &Self::replaceHero, "AddHeroBtn")
        .click("UPAllBtnClick", &Self::openUpgrade, "UPAllBtn")
        .click("qualityBtnClick", &Self::openAttributes)
        .click("commentBtnClick", &Self::openComments)
        .click("GOTOClubBtnClick", &Self::openRecruitment, "GOTOClubBtn")
        .click("CompanyBtnClick", &Self::openBonds, "CompanyBtn")
        .click("TypeAddBtnClick", &Self::openTypeBonuses)
        .hear(roleChanged, &Self::playerChanged);
}

// ---- Opening

FightHeroMain* GameMainScene::getFightHeroInfoLayer() { return live<FightHeroMain>(); }

// The screen can be live but hidden, and a hidden one counts as absent here. That spares the
// refreshing calls below work on a line-up that nobody sees.
static FightHeroMain* shownLineUp() {
    FightHeroMain* s = mainScene().getFightHeroInfoLayer();
    return s && s->isVisible() ? s : nullptr;
}

void GameMainScene::enterFightHeroInfo(int64_t hero, HeroInfoShakeType shake) {
    // Asked before page() is called, because afterwards the screen may count as shown. The black
    // transition is only for coming from elsewhere, and is left out while a guide is on the
    // screen.
    const bool wasUp = shownLineUp();
    if (auto* s = page<FightHeroMain>()) {
        if (!wasUp && !NodeNameLayer::isGuideLayerVisible(s)) runEnterActionByBlackLayer();
        s->SetHeroInfo(hero, shake);
        s->setVisible(true);
        showBar(false);
        setCurrentLayerState(Page::HeroInfo);
    }
}

// Mind the two overloads: a single int is a place, while a number together with a shake is a uuid.
void GameMainScene::enterFightHeroInfo(int position) { enterFightHeroInfo(heroOnPlace(position), Shake::None); }

// On the place where something waits.
void GameMainScene::selectHero() {
    constexpr int guideToEmptyPlace = 20;
    // Stays -1 if no hero is reported as waiting, and the max below then turns it into the first
    // place.
    int waiting = -1;
    Role::self()->getBubbleStateByHeroUUID(waiting);
    const bool guided = NodeNameLayer::isGuideLayerVisible(getFightHeroInfoLayer());
    // The 0 here is a uuid: it chooses nobody and so leads to the first empty place. A running
    // guide normally prevents this, except the one at the step named above.
    if ((Role::hasEmptyHeroPos() && !guided) || runningGuide() == guideToEmptyPlace) enterFightHeroInfo(0, Shake::None);
    else enterFightHeroInfo(std::max(waiting, 0));
}

void GameMainScene::RefreshFightHeroTopInfoLayer() {
    if (FightHeroMain* s = shownLineUp()) s->updateTopPlayerInfo();
    if (FightHeroUPAll* s = getFightHeroUPAll(); s && s->isVisible()) s->updateTopPlayerInfo();
}

void calls::refreshLineUp() {
    if (FightHeroMain* s = shownLineUp()) s->refresh();
}

void calls::enableLineUpGuide() {
    if (FightHeroMain* s = shownLineUp()) s->enableGuide();
}

// Unlike the calls above, this one also answers for a line-up that is live but hidden. 0 means
// either no screen or an empty place.
int64_t calls::heroShownInLineUp() {
    const FightHeroMain* lineUp = mainScene().live<FightHeroMain>();
    return lineUp ? lineUp->shownHero() : 0;
}

void calls::returnToLineUp() {
    const FightHeroMain* s = mainScene().getFightHeroInfoLayer();
    // The place is worked out from the present line-up, not remembered, and an empty place leads
    // back to the empty one.
    mainScene().enterFightHeroInfo(s ? s->place() : 0);
}

void calls::openAssistants() {
    constexpr int fromLevel = 30;
    if (levelFrom(fromLevel)) mainScene().enterHeroAssistantLayer(1);
}

void calls::goRecruiting() {
    constexpr int heroTab = 2;
    if (buildingOpen(Building::Recruitment)) mainScene().enterZhaoxianLayer(heroTab);
}

void FightHeroMain::loaded() {
    // The touch is not kept from other controls, so ccTouchBegan() has to check for itself whether
    // a button has claimed it.
    setTouchSwallow(false);
    setTouchPriority(1);
    setTouchEnabled(true);
    top->onIngots = {this, &Self::openMall};
    for (const auto* bubble : {&IMGHeroWake_Bubble, &IMGHeroFly_Bubble, &IMGHeroBreak_Bubble, &HelpHeroTip}) bob(**bubble);
    AddHeroBtn->runAction(RepeatForever::create(Sequence::create({FadeOut::create(0.5f), FadeIn::create(0.5f)})));
    // Five rounds of 1.6 seconds, so the tip is gone after eight; the last fade leaves it
    // transparent.
    TipIMG->runAction(stage::Repeat::create(Sequence::create({FadeTo::create(0.8f, 255), FadeTo::create(0.8f, 0)}), 5));
}

void FightHeroMain::SetHeroInfo(int64_t uuid, HeroInfoShakeType shake) {
    // Forces the figure to be drawn anew even for the same hero, since whether he is owned may
    // have changed.
    figureId_ = 0;
    // Zero or less means an empty place, and a hero of the line-up is taken as he is. Any other
    // uuid is ignored: the present hero stays, or the first one steps in if there is none.
    if (uuid <= 0 || Role::self()->isHeroChosed(uuid)) hero_ = std::max<int64_t>(uuid, 0);
    else if (!hero_) hero_ = heroOnPlace(0);    // nobody from outside
    updateTopPlayerInfo();
    refresh(shake);
}

// Callers check canChoose() first. The voice comes after refresh(), which may still correct hero_,
// and an empty place stays silent.
void FightHeroMain::choosePlace(int chosen) {
    hero_ = heroOnPlace(chosen);
    refresh();
    if (hero()) speak(*hero()->row);
}

void FightHeroMain::markButton(const std::string& name) {
    constexpr int thirdPlace = 2;
    // The order matters: the flag is set only when the name matches, so other names do not use up
    // the single turn.
    if (name != "SelectRole3" || std::exchange(guided_, true)) return;
    const auto turn = [](FightHeroMain*) { mainScene().enterFightHeroInfo(thirdPlace); };
    runAction(Sequence::create({GuideActionBegin::create(), CallFunc::create(this, turn), GuideActionEnd::create(true)}));
}

// ---- Drawing

void FightHeroMain::refresh(HeroInfoShakeType shake) {
    // He may have left meanwhile, and a full line-up has no empty place to show.
    if (!Role::self()->isHeroChosed(hero_.uuid)) hero_ = placesTaken() < places ? 0 : heroOnPlace(0);
    // Must follow the correction above, because the wheel takes its place from hero_.
    layWheel();
    heroTypeRelation->setVisible(false);
    NodeCom->setVisible(hero());
    AddHeroBtn->setVisible(!hero());
    if (hero()) {
        showHero(*hero());
        NodeZhuangBei->show(*hero(), shake);
        NodeRunesAndWeapon->show(*hero());
    }
    // Only this kind of shake moves the figure. The worn things were given the kind above and deal
    // with it themselves.
    if (shake == Shake::Figure)
        for (Node* figure : {static_cast<Node*>(&*HeroImg), &*header_.NodeSpine}) popOut(*figure, true);
    refreshTips();
}

void FightHeroMain::layWheel() {
    // On an empty place, place() is the number of heroes, so the wheel turns to the card behind
    // the last one. The label counts from one.
    CirclePoint->setCardPositionAndZOrder(CREATE_CENTER_POINT_TYPE::LineUp, place());
    CNum->setString("%d", place() + 1);
}

void FightHeroMain::showHero(const Hero& hero) {
    // A level of 1 means not awakened and gives 0, which hides the mark; level 3 gives 2 and loads
    // RoleWake2.png.
    const int awakened = hero.info.jueXingLevel - 1, rarity = hero.row->rarity;
    header_.show(hero, {.largeBadge = true, .starsFrom = 1});
    showFigure(*hero.row);
    HeroLevel->setString(textOr("LEVEL_FORMAT", "%d级", hero.info.level));
    // The picture is loaded only for an awakened hero, and the mark stays hidden if loading fails.
    awakeNode->setVisible(awakened > 0 && lblAwakeNodeTip->initWithFile(format("UI/Icon/iconframe/RoleWake%d.png", awakened)));
    showRarityMark(*NodeSpineQZIcon, rarity);
}

void FightHeroMain::showFigure(const HeroTableData& row) {
    // Stores the new id and compares the old one in one step. For the same hero everything below
    // is skipped, the test of ownership too, until SetHeroInfo() clears the id.
    if (std::exchange(figureId_, row.id) == row.id) return;
    header_.showFigure(row.showcaseFigure, row.rarity);
    // The flat picture only stands in when the row has no showcase figure.
    HeroImg->setVisible(row.showcaseFigure <= 0 && initHeroIconWithID(*HeroImg, row.id));
    // The sprite serves one hero after another, so its colour and opacity are reset before it may
    // be made a silhouette below.
    HeroImg->setColor(white);
    HeroImg->setOpacity(255);
    NodeHeroQ->removeAllChildren();
    addFigure(*NodeHeroQ, row.figure);

    // Asks by table id and not by uuid, so any copy in the bag counts. For a hero not owned, all
    // his figures are darkened and the way to recruitment appears.
    const bool owned = Role::self()->bag.GetHeroByStaticId(row.id);
    GOTOClubBtn->setVisible(!owned);
    if (owned) return;
    header_.darkenFigure();
    HeroHeader::makeSilhouette(*HeroImg);
    for (const auto& small : NodeHeroQ->getChildren()) HeroHeader::makeSilhouette(*small);
}

void FightHeroMain::speak(const HeroTableData& row) {
    Sound::stopAllSound();
    // Takes turns between 0 and 1 across all heroes, not for each one. The remainder keeps a hero
    // with a single line at 0, and from a longer list only the first two are heard.
    const size_t line = std::exchange(secondVoice_, !secondVoice_);
    if (!row.voiceLines.empty()) Sound::playSound(row.voiceLines[line % row.voiceLines.size()]);
}

void FightHeroMain::playerChanged() {
    // Waits until the messages have been handled, so that a batch of changes is not judged
    // halfway. The screen is looked up again then instead of being captured, since it may have
    // closed in between.
    MessagePump::GetInstance()->afterMessages([] {
        if (FightHeroMain* s = shownLineUp()) s->refreshTips();
    });
}

void FightHeroMain::refreshTips() {
    const Role& player = *Role::self();
    HelpHeroTip->setVisible(player.isHelpHeroTip());
    AddHeroBtnTip->setVisible(!hero() && player.isAddHeroBtnTip());
    // What follows needs a hero; the two tips above also apply to an empty place.
    if (!hero()) return;
    const GrowthTips can = growthTips(hero_.uuid);
    UPAllTip->setVisible(can.smallStep());
    // At most one of the three bubbles shows: breaking through goes before awakening, and
    // awakening before flying. A hero ready for the last two shows only the awakening.
    IMGHeroBreak_Bubble->setVisible(can.breakThrough);
    IMGHeroWake_Bubble->setVisible(can.awaken && !can.breakThrough);
    IMGHeroFly_Bubble->setVisible(can.flyClass && !can.awaken && !can.breakThrough);
    NodeUPTip_hero->setVisible(player.canSetHeroUpByUUID(hero_.uuid));
    NodeZhuangBei->refreshTips();
    NodeRunesAndWeapon->refreshTips();
}

// ---- Touches

bool FightHeroMain::ccTouchBegan(stage::Touch& touch) {
    const Point at = convertToNodeSpace(touch.location);
    const auto isButton = [](const Node* claimer) { return dynamic_cast<const stage::Menu*>(claimer); };
    // Touches below the layer's origin or above the card strip are not taken, nor those that a
    // menu has claimed, so that pressing a button does not also turn the wheel.
    if (!isInFront() || at.y <= 0 || at.y >= cardStrip.top() ||
        std::ranges::any_of(stage::touches().claimers(touch.id), isButton))
        return false;
    moved_ = false;
    gesture_ = cardStrip.contains(at) ? Gesture::OnWheel : figureArea.contains(at) ? Gesture::OnFigure : Gesture::Elsewhere;
    if (gesture_ == Gesture::OnWheel) {
        CirclePoint->edgeHintArmed = true;
        // The wheel is given the location as it came, not the converted point that the areas are
        // tested with.
        CirclePoint->updateCardPositionAndZOrder(touch.location);
    }
    return true;
}

void FightHeroMain::ccTouchMoved(stage::Touch& touch) {
    if (!isInFront() || gesture_ == Gesture::None) return;
    const Point way = touch.location - touch.start;
    // Compares squares, so about 2.2 units are enough: 2 across and 1 up make 5 and still count as
    // a tap, 2 and 2 make 8. Once true it stays so, even if the finger returns.
    moved_ = moved_ || way.x * way.x + way.y * way.y > 5;
    if (gesture_ == Gesture::OnWheel) {
        // Outside the strip the wheel keeps its last position, yet the gesture goes on and resumes
        // when the finger comes back.
        if (!cardStrip.contains(convertToNodeSpace(touch.location))) return;
        CirclePoint->updateCardPositionAndZOrder(touch.location);
        // Only the number follows the finger; the hero is not changed until the touch ends.
        CNum->setString("%d", CirclePoint->getMiddleIndex() + 1);
        return;
    }
    const float across = std::abs(way.x);
    // Up to 10 across is never a swipe, and from 20 on it always is. Between them it must be
    // mostly level: 15 across with 7 up counts, with 8 up it does not, as 8 exceeds 7.5.
    if (across <= 10 || (across < 20 && std::abs(way.y) > across / 2)) return;
    gesture_ = Gesture::None;    // once for each touch
    // A swipe to the right goes to the place before. The result may be -1, which goToPlace() wraps
    // round.
    goToPlace(place() + (way.x > 0 ? -1 : 1));
}

void FightHeroMain::ccTouchEnded(stage::Touch& touch) {
    // Both values must be read before ccTouchCancelled(), which clears the gesture and turns the
    // wheel back to the present hero.
    const Gesture gesture = gesture_;
    const int middle = CirclePoint->getMiddleIndex();
    ccTouchCancelled(touch);
    // Stands after the clean-up, so that the wheel is put back even when a pop-up has opened
    // during the touch.
    if (!isInFront()) return;
    if (gesture == Gesture::OnFigure && !moved_) openDetails();
    if (gesture != Gesture::OnWheel) return;
    // A tap on a side card moves by its distance: with card 4 upright, a tap at x 200 gives 3. A
    // drag, or a tap on the upright card, chooses the middle one; if that cannot be chosen, the
    // wheel is already back in place.
    if (const int aside = moved_ ? 0 : cardsAside(convertToNodeSpace(touch.start).x)) goToPlace(middle + aside);
    else if (canChoose(middle)) choosePlace(middle);
}

void FightHeroMain::ccTouchCancelled(stage::Touch&) {
    // The gesture is cleared in any case, but the wheel is laid anew only if it was being turned.
    if (std::exchange(gesture_, Gesture::None) != Gesture::OnWheel) return;
    CirclePoint->setFinallyCardsShow();
    layWheel();
}

void FightHeroMain::goToPlace(int roundTheRing) {
    // Adding the count first keeps the remainder from being negative: of eight places, -1 becomes
    // 7, and 8 becomes 0.
    const int wanted = (roundTheRing + places) % places;
    if (canChoose(wanted)) {
        choosePlace(wanted);
        // Played after choosePlace(), because speak() stops all sounds and would cut this one off.
        Sound::playSound("Sound/btnOver.ogg");
    } else if (wanted < FightHeroInfoPoint::openPlaces()) {
        toast("QIANZHI_NOT_ENJOY_HERO");    // an earlier one is still empty
    } else {
        // Reached only for a place that is not open yet.
        FightHeroInfoPoint::tellWhenItOpens(wanted);
    }
}

// ---- Buttons

void FightHeroMain::openMall() { visitMall(MallTab::Recharge); }

void FightHeroMain::compareLineUp() { mainScene().enterPvpContrast(Role::self()->getPvpListInfo(false), false, true, false); }

void FightHeroMain::openDetails() {
    if (hero()) mainScene().enterFightHeroInfoLayer(hero_.uuid, 1, HeroReplaceState{0});
}

// With the smallest item that he has.
void FightHeroMain::openQuickLevels() {
    const auto held = [](int item) { return Role::self()->GetItemCountByItemId(item) > 0; };
    // The search stops before the last item, so if none of the earlier ones is held the result is
    // the last, held or not. It therefore never points past the end.
    mainScene().enterHeroQuickLvLayer(*std::find_if(std::begin(expItems), std::end(expItems) - 1, held));
}

void FightHeroMain::openComments() {
    // Uses the item id instead of the uuid, so two copies of the same hero lead to the same
    // comments.
    if (hero()) mainScene().enterFightComment(hero()->info.itemId);
}
