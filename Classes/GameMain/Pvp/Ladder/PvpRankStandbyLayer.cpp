// The draft of a ladder match: two bans and six picks in turns, then the player drags his three into order. The server decides;
// its replies change the draft, and so does a recovery after a cut line. All that shows follows from the draft. It is kept apart
// from the screen, since the opponent may act while the match is still being presented.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/LadderDraft.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/Page.h"
#include "protocol/crossladder.h"
#include "stage/Timeline.h"
#include "stage/Touch.h"

#include <set>

namespace {

// Written by the message handlers further down and read by the page. Each match replaces it whole,
// so no selection or deadline is carried over from the one before.
struct RoleLadderMatch {
    STRUCT_NCS_CROSS_TIANTI_MATCH_RTN match;
    LadderDraft draft;
    int64_t deadline = 0;
    int selected = 0;    // whom the player has tapped; a banned hero stays selected

    // Counts on the server's clock: at second 1000 with 30 seconds to act, the deadline is 1030.
    // It asks the draft for the time, so it has to be called after the draft has moved on.
    void waitForNext() { deadline = TimeOffSetManager::getServerUTCSecond() + draft.secondsToAct(); }
};

}    // namespace

ROLE_STATE(RoleLadderMatch)

static int32_t own() { return Role::self()->roleId; }

// An unknown id leaves the icon as it was.
static void showFace(Sprite& icon, int heroId) {
    if (const HeroTableData* hero = HeroTableData::getById(heroId)) icon.initWithFile(hero->picture);
}

class PvpRankStandbyCCB : public Screen<PvpRankStandbyCCB> {
public:
    static void describe(Spec& s) { s.click("HeroClick", &Self::HeroClick, "heroBg"); }
    void setHeroData(int heroId, bool selected, const Callback<int>& tapped) {
        heroId_ = heroId;
        tapped_ = tapped;
        showFace(*heroIcon, heroId);
        Markselect->setVisible(selected);
        // The selected hero takes no further taps, so a tap on a cell always means another choice.
        allowTaps(*this, !selected);
    }

private:
    void HeroClick() {
        const Callback<int> tapped = tapped_;    // the tap rebuilds the list
        tapped(heroId_);
    }

    int heroId_ = 0;
    Callback<int> tapped_;
    BIND(Node, Markselect)
    BIND(Sprite, heroIcon)
};
SCREEN(PvpRankStandbyCCB)

class PvpRankStandbyLayer : public Screen<PvpRankStandbyLayer, CoveringPage<Covers::BarAndMenu>> {
public:
    static void describe(Spec& s) {
        s.click("QuitBtnClick", &Self::QuitBtnClick, "QuitBtn")
            .click("chooseBtnClick", &Self::chooseBtnClick, "chooseBtn")
            .click("forbiddenBtnClick", &Self::forbiddenBtnClick, "forbiddenBtn")
            .timelines("deadline")
            .reply(&Self::banned)
            .reply(&Self::picked)
            .reply(&Self::reordered);
    }
    void setData();

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, 0, true); }
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;
    int placeAt(Point world) const;

    // The page holds no draft of its own. Both helpers return references, so whatever is written
    // through them stays when the page is gone.
    static RoleLadderMatch& state() { return role<RoleLadderMatch>(); }
    static LadderDraft& draft() { return state().draft; }
    void refresh();
    void showState();
    void showHeroes();
    void showBans();
    void showPicks();
    void timeUpdate();

    void QuitBtnClick() { mainScene().enterPvpRankGiveUpTip(); }
    void select(int heroId);
    bool hasChosen(const std::set<int>& from) const;
    void chooseBtnClick();
    void forbiddenBtnClick();

    // None of the three reads its message. The handlers ban, pick and reorder put it into the
    // draft, and the page only draws the result, so they have to run first.
    void banned(const STRUCT_NCS_CROSS_TIANTI_FORBID_HERO_RTN&) { refresh(); }
    void picked(const STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO_RTN&) { refresh(); }
    void reordered(const STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO&) { refresh(); }

    // Base ids of heroes, each once and in ascending order, which is also the order of the cells.
    // allHeroes_ adds the opponent's to the own ones, because a ban may hit either side.
    std::set<int> ownHeroes_, allHeroes_;
    // Whether the warning has run for this match; the clock ticks each second and would otherwise
    // start it again.
    bool warned_ = false;
    // An index from 0, or -1 while nothing is dragged.
    int dragged_ = -1;    // one of the own places
    // Where the dragged figure belongs, and where it returns to when the drag ends in whatever
    // way.
    Point draggedFrom_;

    // The names count from 1 and the indexes from 0, so ownPlaces[0] is HeroSpineB_1. The A side
    // is the opponent's throughout and the B side the player's.
    BoundList<Node> theirPlaces{*this, "HeroSpineA_%d", 1, 3}, ownPlaces{*this, "HeroSpineB_%d", 1, 3};
    BoundList<Sprite> banIcons{*this, "heroIcon%d", 1, 2};
    BoundList<Node> banInfos{*this, "heroInfo%d", 1, 2};
    BIND(Label, ServernameA, ServernameB, playernameA, playernameB, cdTime, lblState, lblChoose, lblForbidden)
    BIND(Sprite, playericonA, playericonB, warning)
    BIND(MenuItemImage, chooseBtn, forbiddenBtn)
    BIND(NewScrollViewV2, list)
};
SCREEN(PvpRankStandbyLayer)

// ---- How it opens. The match is known since its message has come.

static void openDraft() {
    // Takes no message, since setData reads the match from the role's state. A new match and a
    // recovered one can therefore open the page in the same way, once begin or recover has stored
    // it.
    GameMainScene& scene = mainScene();
    auto* s = scene.page<PvpRankStandbyLayer>();
    if (!s) return;
    scene.setCurrentLayerState(Page::LadderStandby);
    s->setVisible(true);
    s->setData();
    scene.runEnterActionByBlackLayer();
}

void GameMainScene::enterPvpRankStandbySuccess(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN&) { openDraft(); }
void GameMainScene::enterPvpRankStandbySuccessByRecover(const STRUCT_NCS_CROSS_TIANTI_RECOVER&) { openDraft(); }

void PvpRankStandbyLayer::loaded() {
    setTouchEnabled(true);
    warning->setVisible(false);
    // Keeps the countdown going between messages, which redraw it as well.
    every(1, &Self::timeUpdate);
}

void PvpRankStandbyLayer::setData() {
    const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN& match = state().match;
    warned_ = false;
    ownHeroes_.clear();
    // The player's heroes are listed by item id, and baseHeroOf turns that into the id the draft
    // uses. Two items of the same hero fall together in the set.
    for (const Hero* hero : Role::self()->getChosedHeroArray()) ownHeroes_.insert(baseHeroOf(hero->info.itemId));
    allHeroes_ = ownHeroes_;
    for (const PVP_LIST_INFO_HERO_INFO& hero : match.heroes) allHeroes_.insert(hero.heroId);

    ladder::showHead(*playericonB, Role::self()->GetRoleValue(RV_HEAD));
    playernameB->setString(Role::self()->name);
    ServernameB->setString(ladder::ownServer());
    ladder::showHead(*playericonA, match.headId);
    playernameA->setString(match.name);
    ServernameA->setString(match.serverName);
    refresh();
}

// ---- How it draws itself

void PvpRankStandbyLayer::refresh() {
    // Also called by the timer on its own. Here it makes a new deadline visible at once and not
    // only at the next tick.
    timeUpdate();
    showState();
    showHeroes();
    showBans();
    showPicks();
}

void PvpRankStandbyLayer::showState() {
    // Of the two buttons with their labels, at most one pair is visible: ban or choose on the
    // player's turn, and neither on the opponent's.
    const bool bans = draft().bansNow(), acts = draft().actor() == own();
    for (Node* part : std::initializer_list<Node*>{&*forbiddenBtn, &*lblForbidden}) part->setVisible(acts && bans);
    for (Node* part : std::initializer_list<Node*>{&*chooseBtn, &*lblChoose}) part->setVisible(acts && !bans);
    // Checked before the turns, because from this phase on the text no longer depends on whose
    // turn it is.
    if (draft().phase >= LadderDraft::Order) lblState->setString(textOf("TIANTISAI_ADJUST"));
    else if (bans) lblState->setString(textOf(acts ? "TIANTISAI_MY_FORBID" : "TIANTISAI_ENEMY_FORBID"));
    else lblState->setString(textOf(acts ? "TIANTISAI_MY_CHOOSE" : "TIANTISAI_ENEMY_CHOOSE"));
}

void PvpRankStandbyLayer::showHeroes() {
    constexpr int columns = 4, gap = 15;
    list->clearItem();
    // While heroes are banned the list offers those of both players, and afterwards only the
    // player's own.
    for (const int hero : draft().bansNow() ? allHeroes_ : ownHeroes_) {
        if (draft().isTaken(hero)) continue;
        auto* cell = PvpRankStandbyCCB::createInstance();
        cell->setHeroData(hero, hero == state().selected, {this, &Self::select});
        list->addItem(cell);
    }
    list->align({.flow = Flow::Grid, .columns = columns, .columnGap = gap});
}

// The coming ban shows whoever has been tapped.
void PvpRankStandbyLayer::showBans() {
    // A copy, so the tapped hero can be added for display without entering the draft.
    std::vector<int32_t> shown = draft().bans;
    // A hero already taken is not shown again, which matters after a ban, since he is still
    // selected then.
    if (draft().bansNow() && state().selected > 0 && !draft().isTaken(state().selected)) shown.push_back(state().selected);
    for (int i = 0; i < banInfos.size(); ++i) {
        // With one ban in the draft and another hero tapped, both icons show. With no ban and no
        // tap, both are hidden.
        banInfos[i]->setVisible(size_t(i) < shown.size());
        if (banInfos[i]->isVisible()) showFace(*banIcons[i], shown[size_t(i)]);
    }
}

static void showFigures(const BoundList<Node>& places, const std::vector<int32_t>& heroes) {
    for (int i = 0; i < places.size(); ++i) {
        // Places beyond the list get 0, which hides them and clears out their figure below.
        const int hero = size_t(i) < heroes.size() ? heroes[size_t(i)] : 0;
        places[i]->setVisible(hero > 0);
        // The tag remembers whose figure stands in the place, so a redraw replaces only what has
        // changed. With {11, 12} growing to {11, 12, 13}, only the third figure is built.
        if (places[i]->getTag() == hero) continue;    // he goes on moving
        places[i]->setTag(hero);
        places[i]->removeAllChildren();
        if (const HeroTableData* row = HeroTableData::getById(hero)) addFigure(*places[i], row->figure);
    }
}

// So does the next free place.
void PvpRankStandbyLayer::showPicks() {
    // A copy again: with 11 picked and 12 tapped, the places show 11 and 12 while the draft still
    // holds only 11. Only the server's reply makes the pick real.
    std::vector<int32_t> mine = draft().picksOf(own());
    if (!draft().bansNow() && draft().phase < LadderDraft::Order && state().selected > 0 && !draft().isTaken(state().selected))
        mine.push_back(state().selected);
    showFigures(ownPlaces, mine);
    showFigures(theirPlaces, draft().picksOf(state().match.enemyId));
}

void PvpRankStandbyLayer::timeUpdate() {
    constexpr int64_t lastSeconds = 3;
    // Never below 0, even if the server's reply comes after the deadline.
    const int64_t left = std::max<int64_t>(state().deadline - TimeOffSetManager::getServerUTCSecond(), 0);
    cdTime->setString("%d", left);
    // The order of the tests matters: exchange runs only when the others have let it through, so
    // warned_ is set at the first tick with 3 seconds or less in the ordering phase and not
    // before.
    if (left > lastSeconds || draft().phase != LadderDraft::Order || std::exchange(warned_, true)) return;
    warning->setVisible(true);
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run("deadline");
}

// ---- What each tap does

void PvpRankStandbyLayer::select(int heroId) {
    // Purely local. The server hears of the choice only when the ban or choose button is tapped.
    state().selected = heroId;
    refresh();
}

// A ban leaves the barred hero selected, and he may have been one of the rival's.
bool PvpRankStandbyLayer::hasChosen(const std::set<int>& from) const {
    // Tests membership too, since a selection may be left from the bans: a rival's hero is in
    // allHeroes_ but perhaps not in ownHeroes_. With nothing tapped, selected is 0 and fails as
    // well.
    const bool chosen = from.contains(state().selected) && !draft().isTaken(state().selected);
    if (!chosen) toast("TIANTISAI_TAP_A_HERO");
    return chosen;
}

void PvpRankStandbyLayer::forbiddenBtnClick() {
    // Changes nothing here. The draft moves on when the reply reaches ban, so the button stays as
    // it is until then.
    if (hasChosen(allHeroes_))
        request(STRUCT_NCS_CROSS_TIANTI_FORBID_HERO{state().selected}, {.log = "SendData NCS_ROLE_TIANTI_FORBID_HERO Error!"});
}
void PvpRankStandbyLayer::chooseBtnClick() {
    if (hasChosen(ownHeroes_))
        request(STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO{state().selected}, {.log = "SendData NCS_ROLE_TIANTI_CHOOSE_HERO Error!"});
}

// ---- The own three can be dragged onto each other

int PvpRankStandbyLayer::placeAt(Point world) const {
    // The touch is compared as an offset from the place's origin. A touch at (130, 240) on a place
    // at (100, 200) gives (30, 40), which is inside.
    constexpr Rect figure{{-60, -20}, {120, 170}};    // around its feet
    // The dragged figure is under the finger itself and would hide the place it is dropped on, so
    // it is left out.
    for (int i = 0; i < ownPlaces.size(); ++i)
        if (i != dragged_ && ownPlaces[i]->isVisible() && figure.contains(world - ownPlaces[i]->convertToWorldSpace({})))
            return i;
    return -1;
}

bool PvpRankStandbyLayer::ccTouchBegan(stage::Touch& touch) {
    // No drag is under way yet, so dragged_ is -1 and placeAt may find any of the three. Outside
    // the ordering phase nothing can be lifted.
    dragged_ = draft().phase == LadderDraft::Order && isShown() ? placeAt(touch.location) : -1;
    if (dragged_ < 0) return false;
    draggedFrom_ = ownPlaces[dragged_]->getPosition();
    return true;
}

void PvpRankStandbyLayer::ccTouchMoved(stage::Touch& touch) {
    // The whole way since the start is added to the home position, so no error builds up. From
    // home (100, 50), a finger gone from (10, 10) to (25, 40) puts the figure at (115, 80).
    if (dragged_ >= 0) ownPlaces[dragged_]->setPosition(draggedFrom_ + (touch.location - touch.start));
}

void PvpRankStandbyLayer::ccTouchEnded(stage::Touch& touch) {
    std::vector<int32_t> picks = draft().picksOf(own());
    // Both are taken before the cancel below, which resets dragged_. A drop beside every figure
    // gives -1, which as size_t is larger than any list and so fails the check that follows.
    const auto from = size_t(dragged_), to = size_t(placeAt(touch.location));
    // Puts the figure back in its place first. What moves is the hero's id in the list and not the
    // node.
    ccTouchCancelled(touch);
    if (from >= picks.size() || to >= picks.size()) return;
    // Dragging the first of {11, 12, 13} onto the third gives {13, 12, 11}.
    std::swap(picks[from], picks[to]);
    // The new order is stored and shown at once, without waiting for the server, which is then
    // sent the whole list.
    draft().picksOf(own()) = picks;
    showPicks();
    request(STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO{own(), picks}, {.log = "SendData NCS_ROLE_TIANTI_ADJUST Error!"});
}

// Also the common end of a drag, called by ccTouchEnded. It does nothing to the figures if none
// was lifted.
void PvpRankStandbyLayer::ccTouchCancelled(stage::Touch&) {
    if (dragged_ >= 0) ownPlaces[dragged_]->setPosition(draggedFrom_);
    dragged_ = -1;
}

// ---- What the server says of the draft

static void begin(const STRUCT_NCS_CROSS_TIANTI_MATCH_RTN& r) {
    // The role named in the message acts first. If that is the player, the other is the enemy, and
    // otherwise it is the player himself.
    const LadderDraft draft{.first = r.roleId, .second = r.roleId == own() ? r.enemyId : own()};
    role<RoleLadderMatch>() = {.match = r, .draft = draft};
    role<RoleLadderMatch>().waitForNext();
}

static void recover(const STRUCT_NCS_CROSS_TIANTI_RECOVER& r) {
    // Starts from a fresh draft, so bans and picks added before the line was cut are not counted
    // twice.
    begin(r.match);
    RoleLadderMatch& state = role<RoleLadderMatch>();
    // An id of 0 stands for a ban not made, and the order of the two is kept.
    for (const int32_t hero : {r.forbidden1, r.forbidden2})
        if (hero > 0) state.draft.bans.push_back(hero);
    state.draft.phase = r.phase;
    state.draft.firstPicks = r.picks;
    state.draft.secondPicks = r.otherPicks;
    // Replaces the full time that begin has just set, so a recovered player gets only what remains
    // of the turn.
    state.deadline = r.endTime;
}

static void ban(const STRUCT_NCS_CROSS_TIANTI_FORBID_HERO_RTN& r) {
    RoleLadderMatch& state = role<RoleLadderMatch>();
    // Ignored unless it is a ban's turn and comes from the one to act. An accepted ban also
    // becomes the selection, even if the opponent made it. An id of 0 takes no hero, yet the time
    // below starts anew.
    if (r.heroId > 0 && state.draft.bansNow() && r.roleId == state.draft.actor()) state.draft.take(state.selected = r.heroId);
    state.waitForNext();
}

static void pick(const STRUCT_NCS_CROSS_TIANTI_CHOOSE_HERO_RTN& r) {
    RoleLadderMatch& state = role<RoleLadderMatch>();
    // Unlike a ban, a pick that does not fit returns before the deadline is touched, so the
    // running time goes on.
    if (r.heroId < 1 || state.draft.bansNow() || r.roleId != state.draft.actor()) return;
    state.draft.take(r.heroId);
    state.waitForNext();
}

static void reorder(const STRUCT_NCS_CROSS_TIANTI_ADJUST_HERO& r) {
    // Only the player's own order is taken over; a message about the opponent's is passed by.
    if (r.roleId == own()) role<RoleLadderMatch>().draft.reorder(own(), r.heroIds);
}

// These handlers touch only the role's state and no screen, so the draft goes on whether or not
// its page is open.
static const ModelRows stored{begin, recover, ban, pick, reorder};

// ---- How it ends, whichever screen he has gone to meanwhile

static void showFight(PVPFightInfo fight) {
    fight.fightType = FightType::Ladder;
    // Ends the ordering phase, for which both the drag and the last warning test, so neither can
    // start any more.
    role<RoleLadderMatch>().draft.phase = LadderDraft::Over;
    Role::self()->resetPvp();
    // Comes after the reset and before startPvp, so that the fight starts with this result in
    // place.
    Role::self()->setPvpResult(fight);
    mainScene().startPvp();
}

static void resume(const STRUCT_NCS_CROSS_TIANTI_RECOVER& r) {
    // Copies the message, as the two below do, because the screen may open only after the handler
    // has returned.
    ladder::showOnceBack([r] { mainScene().enterPvpRankStandbySuccessByRecover(r); });
}
static void givenUp(const STRUCT_NCS_CROSS_TIANTI_QUIT_RTN& r) {
    // The first argument is true when it was the opponent who gave up.
    ladder::showOnceBack([r] { mainScene().enterPvpRankGiveUpResult(r.roleId != own(), r.score); });
}
static void foughtOut(const STRUCT_NCS_CROSS_TIANTI_FIGHT_RESULT& r) {
    ladder::showOnceBack([r] { showFight(r.fight); });
}
static const SceneRows shown{resume, givenUp, foughtOut};
