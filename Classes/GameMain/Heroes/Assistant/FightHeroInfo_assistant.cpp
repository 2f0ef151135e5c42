// A page about one hero, reached from the assistants: his figure, his details, his variants and his stars, each under a tab.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Assistant/FightHeroInfo_3_QZ.h"
#include "Classes/GameMain/Heroes/Details/FightHeroDetail.h"
#include "Classes/GameMain/Heroes/Details/FightHeroInfo_showCard.h"
#include "Classes/GameMain/Heroes/Growth/HeroStarUpStrategy.h"
#include "Classes/GameMain/Heroes/Growth/HeroTransformLayer.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Strengthen/IStrengthLayer.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/role.h"

// Shows one hero, held by uuid, on five panels, of which four have a tab. UpdateHeroInfo sets the
// hero and redraws what the panels share; choosePanel hands a panel its data at the moment it is
// opened. Nearly all steps go through hero(), which gives null for an empty place, so the page can
// also stand without a hero. The functions at the end take the server's replies about variants and
// bring the page, if it is up, in line with them.
class FightHeroInfo_assistant : public Screen<FightHeroInfo_assistant> {
public:
    static void describe(Spec&);
    void UpdateHeroInfo(int64_t uuid);
    // Draws the same hero again and leaves the panel as it is, so a reply doesn't throw the player
    // back to the first tab.
    void refresh() { UpdateHeroInfo(hero_.uuid); }
    void updateBtnUI() { showPanel(Figure); }

    BIND(FightHeroInfo_3_QZ, Tab_QZ_info)
    BIND(Node, actionNode)
    Weak<HeroTransformLayer> transform;    // no button shows it

private:
    // The first four values index tabs_, so their order must stay that of its buttons. Card equals
    // the count, 4: it is a panel without a tab and must not be used as an index.
    enum Panel { Figure, Details, Variants, Stars, tabs, Card = tabs };

    void loaded() override;
    // Gives a hero only when the reference finds one and he has his table row, so whoever gets a
    // pointer may read row without asking.
    const Hero* hero() const { return hero_ && hero_.get()->row ? hero_.get() : nullptr; }
    void showHero(const Hero&);
    void showPanel(int);
    void markTab(int);

    bool ccTouchBegan(stage::Touch&) override;
    bool hasHero() const;    // or tells him
    void choosePanel(int);
    void playFigure();
    void playSkillEffect(Node& figure);
    void replaceHero();
    void openQuickLevels();
    void openAttributes();
    void openComments();
    void showTypeChart();
    void hideTypeChart() { heroTypeRelation->setVisible(false); }
    void leave() { mainScene().enterHeroAssistantLayer(0); }

    // The uuid is also read by itself: playFigure tells an empty place by it, not by hero().
    HeroRef hero_;
    Gauge exp_;
    // Weak, as the layer hangs in Tab_star_info as its child; choosePanel asks whether it is still
    // there.
    Weak<IStrengthLayer> stars_;
    Bound<MenuItem> tabs_[tabs]{
        {*this, "buttonTab_role"}, {*this, "buttonTab_info"}, {*this, "buttonTab_QZ"}, {*this, "buttonTab_star"}};
    BIND(FightHeroDetail, Tab_Detail_info)
    BIND(FightHeroInfo_showCard, Tab_role_info_pic)
    BIND(Node, Tab_role_info, Tab_star_info, Tab_star_info_transform, heroawake, NodeHero, needSelectHeroTip, awakeNode)
    BIND(Node, heroTypeRelation, changeHeroBtn)
    BIND(Sprite, heroEXPProgress, xingxing1, xingxing2, xingxing3, xingxing4, xingxing5)
    BIND(MenuItemImage, HeroProIcon)
    BIND(Label, HeroName, HeroLevel, LvText, cvInfo, lblAwakeNodeTip)
    BIND(BitmapLabel, heroFightpoint)
};
SCREEN(FightHeroInfo_assistant, "FightHeroInfo_assistant", "FightHeroInfo_assistantLayer")

void FightHeroInfo_assistant::describe(Spec& s) {
    // The four tabs and the button of the card all end in choosePanel and differ only in the panel
    // passed along.
    s.click("buttonTab_roleClick", &Self::choosePanel, "buttonTab_role", Figure)
        .click("buttonTab_InfoClick", &Self::choosePanel, "buttonTab_info", Details)
        .click("buttonTab_QZClick", &Self::choosePanel, "buttonTab_QZ", Variants)
        .click("buttonTab_starClick", &Self::choosePanel, "buttonTab_star", Stars)
        .click("checkPicBtnClick", &Self::choosePanel, "checkPicBtn", Card)
        .click("HeroDetail", &Self::playFigure, "Herohead")
        .click("changeHeroBtnClick", &Self::replaceHero, "changeHeroBtn")
        .click("upLvHeroBtnClick", &Self::openQuickLevels, "upLvHeroBtn")
        .click("qualityBtnClick", &Self::openAttributes, "qualityBtn")
        .click("commentBtnClick", &Self::openComments)
        .click("heroTypeRelationClick", &Self::showTypeChart, "HeroProIcon")
        .click("backBtnClick", &Self::leave);
}

// ---- Opening

FightHeroInfo_assistant* GameMainScene::getFightHeroInfoAssistant() { return shownScreen<FightHeroInfo_assistant>(); }

void GameMainScene::enterFightHeroDetailNewGame(int64_t hero, bool resetTabs) {
    // Asked before page() is called, so that the enter action runs only if the page wasn't up
    // already.
    const bool wasUp = getFightHeroInfoAssistant();
    if (auto* s = page<FightHeroInfo_assistant>()) {
        if (!wasUp) runEnterAction(s->actionNode.get(), true);
        s->UpdateHeroInfo(hero);
        // UpdateHeroInfo doesn't touch the panels, so going back to the figure is a step of its
        // own.
        if (resetTabs) s->updateBtnUI();
        s->setVisible(true);
        showBar(true);
        setCurrentLayerState(Page::HeroDetail);
    }
}

void GameMainScene::enterFightHeroByVerticalSwitch(bool keepTabs) {
    if (FightHeroInfo_assistant* s = getFightHeroInfoAssistant(); s && !keepTabs) s->updateBtnUI();
}

// Dialogs above it stay: the infusion's is still waiting for its reply.
void calls::refreshHeroDetail() {
    if (FightHeroInfo_assistant* s = mainScene().getFightHeroInfoAssistant()) s->refresh();
}

void calls::showHeroTransformed() {
    // Does nothing when the page is down or the weak pointer has lost its layer.
    if (FightHeroInfo_assistant* s = mainScene().getFightHeroInfoAssistant(); s && s->transform) s->transform->showSucceed();
}

void FightHeroInfo_assistant::loaded() {
    // The page only listens: it doesn't swallow touches, and ccTouchBegan claims none, so the
    // other nodes still get theirs.
    setTouchSwallow(false);
    setTouchPriority(1);
    setTouchEnabled(true);
    exp_ = gauge(*heroEXPProgress, Grow::Right);
    Tab_Detail_info->embed();
    // The layer is made once and kept. It learns whose stars it shows when choosePanel gives it a
    // strategy.
    stars_ = IStrengthLayer::createInstance();
    stars_->embed();
    Tab_star_info->addChild(stars_.get());
    transform = HeroTransformLayer::createInstance();
    transform->embed();
    Tab_star_info_transform->addChild(transform.get());
    // Needs no hero yet, since showPanel sets only visibility, position and tabs.
    showPanel(Figure);
}

// ---- Drawing

void FightHeroInfo_assistant::UpdateHeroInfo(int64_t uuid) {
    // Must come first, because hero() below reads it. If the uuid finds nobody, the page shows the
    // hint to select a hero, a strength of 0 and the button for changing him.
    hero_ = uuid;
    hideTypeChart();
    // showHero adds a new figure each time. Without this they would pile up, and playFigure, which
    // takes the first child, would move the oldest.
    heroawake->removeAllChildren();
    NodeHero->setVisible(hero());
    needSelectHeroTip->setVisible(!hero());
    heroFightpoint->setString("%d", hero() ? RoleAssist::calculateFightPoint_Hero_PvP(*hero()) : 0);
    // A hero who fights in the line-up can't be exchanged from here.
    changeHeroBtn->setVisible(!hero() || !hero()->inLineup());
    if (hero()) showHero(*hero());
    Tab_QZ_info->showInfusionDot();
}

// Reads hero.row unasked, so it may be called only with what hero() has let through.
void FightHeroInfo_assistant::showHero(const Hero& hero) {
    const ROLE_ITEM_INFO& info = hero.info;
    addFigure(*heroawake, hero.row->figure);
    HeroName->setString(hero.itemRow->name);
    HeroLevel->setString(textOr("LEVEL_FORMAT", "%d级", info.level));
    cvInfo->setString(hero.row->voiceActor);
    // If no sprite can be made, the button keeps the picture it had.
    if (Sprite* job = Sprite::create(HeroJobManager::getHeroJobIcon(info.itemId))) HeroProIcon->setNormalImage(job);
    // The level counts from 1, and 1 shows no mark. At level 3 the mark is visible and reads 2.
    awakeNode->setVisible(info.jueXingLevel > 1);
    lblAwakeNodeTip->setString("%d", info.jueXingLevel - 1);
    Role::setStarShowByJXLevelAndStarLevel(starsOfRow(info.heroStar),
                                           {&*xingxing1, &*xingxing2, &*xingxing3, &*xingxing4, &*xingxing5}, false);
    // The bar and the text take the same pair, so they can't disagree.
    const auto [exp, needed] = expWithinLevel(hero);
    exp_.set(exp, needed);
    LvText->setString(expText(info.level, exp, needed));
}

// The five comparisons exclude one another, so one panel is visible at a time.
void FightHeroInfo_assistant::showPanel(int panel) {
    Tab_role_info->setVisible(panel == Figure);
    Tab_Detail_info->setVisible(panel == Details);
    Tab_QZ_info->setVisible(panel == Variants);
    Tab_star_info->setVisible(panel == Stars);
    Tab_role_info_pic->setVisible(panel == Card);
    // One figure serves three panels and is moved between them: to the left for the details,
    // higher up for the details and the stars. The variants and the card are shown without it.
    heroawake->setVisible(panel != Variants && panel != Card);
    heroawake->setPosition(panel == Details ? Point{190, 650} : panel == Stars ? Point{320, 650} : Point{320, 530});
    // The card has no tab of its own, so the one of the figure stays marked.
    markTab(panel == Card ? Figure : panel);
}

void FightHeroInfo_assistant::markTab(int chosen) {
    // The chosen tab is marked by being disabled, which also keeps it from being tapped again.
    for (int i = 0; i < tabs; ++i) tabs_[i]->setEnabled(i != chosen);
}

// ---- Taps

// The buttons of the variants' tab fold its panel in by themselves.
bool FightHeroInfo_assistant::ccTouchBegan(stage::Touch& touch) {
    const auto isButton = [](const Node* claimer) { return dynamic_cast<const stage::Menu*>(claimer); };
    // A touch that a menu has claimed is a tap on a button and is left to that button; any other
    // touch folds the panel in.
    if (isShown() && std::ranges::none_of(stage::touches().claimers(touch.id), isButton)) Tab_QZ_info->hideInfoNode();
    return false;
}

bool FightHeroInfo_assistant::hasHero() const {
    constexpr int noHero = 370;
    // The message is shown here, so callers need only return when they get false.
    if (!hero()) toastError(noHero);
    return hero();
}

// Of two cards of his family one has the variants, and what is paid for them goes to it.
static bool hasVariantsOfFamily(const Hero& hero) { return Role::self()->getUUIDbyStaticId(hero.info.itemId) == hero.info.uuid; }

void FightHeroInfo_assistant::choosePanel(int panel) {
    // Asked before markTab, so that a refusal leaves the tabs as they were. Without a hero this is
    // passed over, and hasHero gives the message.
    if (panel == Variants && hero() && !hasVariantsOfFamily(*hero())) return toast("QIANZHI_OTHER_SERVES");
    if (panel != Card) markTab(panel);
    // Only the figure's panel can do without a hero. The lines below rely on this: for the
    // variants hero() is read without a check.
    if (panel != Figure && !hasHero()) return;
    showPanel(panel);
    Tab_QZ_info->hideInfoNode();
    if (panel == Details) Tab_Detail_info->setData(hero_.uuid);
    // The variants go by the hero's id in the tables, the other panels by the uuid of the card.
    if (panel == Variants) Tab_QZ_info->setData(hero()->info.itemId);
    if (panel == Card) Tab_role_info_pic->setData(hero_.uuid, false);
    if (panel == Stars && stars_) stars_->setStrategy(heroStarUpStrategy(hero_.uuid, *stars_));
}

// He shows his attack and his skill in turn.
void FightHeroInfo_assistant::playFigure() {
    constexpr HeroReplaceState forNobody{-1};
    // An empty place has no uuid, and a tap on it opens the choice of a hero instead of playing
    // anything.
    if (hero_.uuid <= 0) {
        mainScene().enterFightHeroReplace(0, forNobody, 0);
        return;
    }
    // The figure is the first child of heroawake. If there is none, or it isn't a skeleton, the
    // tap does nothing.
    auto* figure =
        heroawake->getChildren().empty() ? nullptr : dynamic_cast<stage::SkeletonNode*>(heroawake->getChildren().front().get());
    if (!figure) return;
    // A reference into the role's data, not a field of the page, so the turns go on when another
    // hero is shown or the page is opened again.
    bool& skillIsNext = role<RoleHeroes>().figureShowsSkillNext;
    const char* move = skillIsNext ? "skill" : "attack";
    figure->setMix(move, "idle", 0.02f);
    // Clearing the tracks leaves the bones where the last move had them; the setup pose puts them
    // back before the new move starts.
    figure->clearTracks();
    figure->setToSetupPose();
    figure->setAnimation(0, move, false);
    // Queued behind the move, which plays once; without it he would stop in the last pose of the
    // move.
    figure->addAnimation(0, "idle", true);
    // exchange flips the turn and returns the old one. If it was true, the skill has just been
    // started, so its effect is added, and the next tap gives the attack.
    if (std::exchange(skillIsNext, !skillIsNext)) playSkillEffect(*figure);
}

void FightHeroInfo_assistant::playSkillEffect(Node& figure) {
    const PvpSkillTableData* skill = hero() ? PvpSkillTableData::getById(hero()->row->pvpSkill) : nullptr;
    if (!skill) return;
    // The effect gets a node of its own beneath the figure. It goes when the effect ends, or
    // earlier together with the figure, so repeated taps leave nothing behind.
    Node* place = Node::create();
    place->setPositionX(-200);
    figure.addChild(place);
    playOnceIn(*place, skill->animation, "effect", {place, [](Node* ended) { ended->removeFromParent(); }});
}

void FightHeroInfo_assistant::replaceHero() {
    constexpr HeroReplaceState insteadOfAssistant{7};
    if (!hasHero()) return;
    // placeBesideLineUp reads the slot from there once another hero has been picked.
    role<RoleHeroes>().relationPos = hero()->info.relationSlot;    // leaving the list has forgotten it
    mainScene().enterFightHeroReplace(hero_.uuid, insteadOfAssistant, 0);
}

void FightHeroInfo_assistant::openQuickLevels() {
    // Hands over the last entry of expItems, so that array may not be empty.
    if (hasHero()) mainScene().enterHeroQuickLvLayer(std::end(expItems)[-1]);
}

void FightHeroInfo_assistant::openAttributes() {
    if (hasHero()) mainScene().enterFightHeroAttribute(hero_.uuid);
}

void FightHeroInfo_assistant::openComments() {
    if (hasHero()) mainScene().enterFightComment(hero()->info.itemId);
}

void FightHeroInfo_assistant::showTypeChart() {
    heroTypeRelation->setVisible(true);
    // Drops the timer of an earlier tap. With taps at 0 and 2 the chart would otherwise vanish at
    // 3 instead of 5.
    stop(&Self::hideTypeChart);
    later(3, &Self::hideTypeChart);
}

// ---- Replies about variants. The bag unlocks them, too.

static void showUnlocked(const STRUCT_NSC_USE_QIANZHI_ITEM& r) {
    static constexpr const char* byRarity[] = {"QIANZHI_LOCK_SUCCESS_N", "QIANZHI_LOCK_SUCCESS_R", "QIANZHI_LOCK_SUCCESS_SR",
                                               "QIANZHI_LOCK_SUCCESS_SSR", "QIANZHI_LOCK_SUCCESS_SSSR"};
    GameMainScene& scene = mainScene();
    calls::enableBagGuide();
    // Below 1 the reply names no variant, and only the guide of the bag is enabled.
    if (r.variantId < 1) return;
    if (FightHeroInfo_assistant* s = scene.getFightHeroInfoAssistant()) s->Tab_QZ_info->setQiZhiData(r.variantId);
    if (scene.m_nLayerState == Page::ItemInfo || scene.m_nLayerState == Page::Bag) broadcast(roleChanged);
    const HeroTableData* variant = HeroTableData::getById(r.variantId);
    // Rarity 1 takes the first text and 5 the last. A rarity of 0 gives -1, which becomes a huge
    // number as size_t and fails the test, so one comparison guards both ends.
    if (variant && scene.m_nLayerState != Page::HeroInfo && size_t(variant->rarity - 1) < std::size(byRarity))
        toast(byRarity[variant->rarity - 1]);
}

static void showSwitched(const STRUCT_NSC_SWITCH_QIANZHI_HERO& r) {
    if (!r.success) return toast("QIANZHI_SERVES_ALREADY");
    calls::refreshLineUp();
    mainScene().popTipsAfterUnlockRelation();    // his rarity counts for the bonuses of the line-up
    // The page moves on to the card named in the reply, both in the variants' panel and in what
    // the panels share.
    if (FightHeroInfo_assistant* s = mainScene().getFightHeroInfoAssistant()) {
        s->Tab_QZ_info->setData(r.heroId);
        s->UpdateHeroInfo(r.heroUuid);
    }
}
// The two functions above are called by nobody here; they are reached through this table.
static const SceneRows shown{showUnlocked, showSwitched};
