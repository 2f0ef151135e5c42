// The duels of one fight as a list. Each can be watched.
#include "Classes/GameMain/Guild/Beast/beasts.h"
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"
#include "Classes/GameMain/Guild/War/FighterCard.h"
#include "Classes/GameMain/Guild/War/guildwar.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"

using guildwar::Duel, guildwar::Fighter, guildwar::isBlackWin, guildwar::isRedWin, guildwar::scoreOf;

namespace {

// One of the two who fight.
struct DuelSide {
    // won and lost are passed separately, so a side that didn't win isn't marked as beaten unless
    // the other side did.
    void show(const Fighter&, bool won, bool lost, bool fought, int streak);

    // left_ and right_ fill these fields by position. Several neighbours share a type, so a change
    // of order here would still compile and bind them to the wrong nodes.
    Bound<Node> place, empty, win, lose, streakHolder;
    Bound<BitmapLabel> power, streak;
    Bound<Label> level, name, might;
    Bound<Sprite> head, powerGround;
    OneOfBeasts beasts;
};

}    // namespace

class AssociationWarReportBattleInfo1 : public Screen<AssociationWarReportBattleInfo1> {
public:
    static void describe(Spec& s) { s.click("playBackBtn", &Self::playBackBtn); }
    void show(const Duel&, int streak);

private:
    void playBackBtn();

    // Copied from the duel in show() so that playBackBtn() can name it. index_ is the duel's own
    // index, not its row on the page.
    int kind_ = 0, index_ = 0;
    BIND(Node, playbacknode)
    DuelSide left_{{*this, "leftNode"},
                   {*this, "emptyL"},
                   {*this, "winL"},
                   {*this, "loseL"},
                   {*this, "winNumContainerL"},
                   {*this, "ATKnumberL"},
                   {*this, "winNumL"},
                   {*this, "PlayerLvL"},
                   {*this, "lblNameL"},
                   {*this, "shenweiNumL"},
                   {*this, "spHeroIconL"},
                   {*this, "fightpointbgl"},
                   OneOfBeasts(*this, "chiyanL", "chaofengL", "qiongqiL")};
    DuelSide right_{{*this, "rightNode"},
                    {*this, "emptyR"},
                    {*this, "winR"},
                    {*this, "loseR"},
                    {*this, "winNumContainerR"},
                    {*this, "ATKnumberR"},
                    {*this, "winNumR"},
                    {*this, "PlayerLvR"},
                    {*this, "lblNameR"},
                    {*this, "shenweiNumR"},
                    {*this, "spHeroIconR"},
                    {*this, "fightpointbgr"},
                    OneOfBeasts(*this, "chiyanR", "chaofengR", "qiongqiR")};
};
SCREEN(AssociationWarReportBattleInfo1)

class AssociationWarReportBattleLayer : public Screen<AssociationWarReportBattleLayer> {
public:
    static void describe(Spec& s) { s.click("ReturnClick", &Self::ReturnClick).reply(&Self::listed).reply(&Self::watched); }
    void show(int kind);

private:
    void listed(const STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE&);
    // The rows ask for a replay, but the answer comes to this page, which is what playBackBtn()
    // hands to watchWarDuel().
    void watched(const STRUCT_NCS_FAMILY_WAR_FIGHT_WATCH_FIGHT_RESPONSE& r) { showWarDuel(r); }
    void updateFamilyInfo();
    void refreshItems();
    void turn(int by);
    void ReturnClick() { enterWarReport(); }

    // Kept so that turning a page can redraw without a new request.
    STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE details_;
    Pages pages_;
    BIND(Label, JuntuanNameL, JuntuanNameR, Name, scoreLeft, scoreRight, winNumL, winNumR)
    BIND(GuildFlag, flagL, flagR)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(AssociationWarReportBattleLayer)

void enterWarDuels(int kind) {
    if (auto* s = mainScene().page<AssociationWarReportBattleLayer>()) {
        s->setVisible(true);
        s->show(kind);
    }
}

// ---- How it draws itself

void AssociationWarReportBattleLayer::show(int kind) {
    // Emptied and drawn at once, so that the duels of the fight opened before don't stand under
    // the new name while the answer is on its way.
    details_ = {};
    pages_.open(*scrollview);
    refreshItems();
    Name->setString(warFightName(kind));
    request(STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_REQUEST{kind}, {.wait = true});
}

void AssociationWarReportBattleLayer::listed(const STRUCT_NCS_FAMILY_WAR_FIGHT_DETAILS_RESPONSE& r) {
    // Without data the page stays as empty as show() left it.
    if (!r.hasData) return;
    details_ = r;
    pages_.open(*scrollview);
    refreshItems();
}

void AssociationWarReportBattleLayer::updateFamilyInfo() {
    JuntuanNameL->setString(details_.leftGuildName);
    JuntuanNameR->setString(details_.rightGuildName);
    flagL->show(details_.leftFlagWord, details_.leftGuildExp);
    flagR->show(details_.rightFlagWord, details_.rightGuildExp);
    // Red is the left guild and black the right one, as in the rows. The same fights are counted
    // twice, once with each test for the winner.
    const guildwar::Score left = scoreOf(details_.fights, isRedWin), right = scoreOf(details_.fights, isBlackWin);
    winNumL->setString("%d", left.wins);
    winNumR->setString("%d", right.wins);
    scoreLeft->setString("%d", left.points);
    scoreRight->setString("%d", right.points);
}

void AssociationWarReportBattleLayer::refreshItems() {
    updateFamilyInfo();
    scrollview->clearItem();
    const std::vector<Duel>& duels = details_.fights;
    // Worked out over all duels and not just the page's, so that a run of wins carries on from one
    // page to the next. The result has to run parallel to duels, since both are read with the same
    // i.
    const std::vector<int> streaks = guildwar::streaksOf(duels);
    for (size_t i = pages_.first(duels.size()); i < pages_.end(duels.size()); ++i)
        addCell<AssociationWarReportBattleInfo1>(*scrollview).show(duels[i], streaks[i]);
    if (pages_.count(duels.size()) > 1) addPageBar(*scrollview, pages_, duels.size(), {this, &Self::turn});
    scrollview->align({});
}

void AssociationWarReportBattleInfo1::show(const Duel& duel, int streak) {
    kind_ = duel.warType;
    index_ = duel.fightIndex;
    const bool redWins = isRedWin(duel), blackWins = isBlackWin(duel);
    const bool fought = guildwar::isFought(duel);
    // The two calls swap won and lost but share one streak: it belongs to whoever won.
    left_.show(duel.redSide, redWins, blackWins, fought, streak);
    right_.show(duel.blackSide, blackWins, redWins, fought, streak);
    playbacknode->setVisible(fought);
}

void DuelSide::show(const Fighter& fighter, bool won, bool lost, bool fought, int wins) {
    // roleId has three uses: nobody marks an empty place, a number below beastTypes is a beast,
    // and the rest are players. nobody is tested first, so an empty place isn't taken for a beast.
    const bool isEmpty = fighter.roleId == guildwar::nobody, isBeast = !isEmpty && fighter.roleId < beastTypes;
    place->setVisible(!isEmpty);
    empty->setVisible(isEmpty);
    win->setVisible(won);
    lose->setVisible(lost);
    // A win without a fight gets the win mark but no streak.
    streakHolder->setVisible(won && fought);
    streak->setString("%d", wins);
    power->setString("%d", fighter.power);
    level->setString("Lv. %d", fighter.level);
    level->setVisible(!isBeast);
    name->setString(fighter.name);
    // A beast shows its level in this text instead of the Lv. one, and a picture from beasts
    // instead of a head.
    might->setString(textOf("FAMILY_WAR_REVIEW_SS_SHENWEI_FORMAT", fighter.level));
    might->setVisible(isBeast);
    head->setVisible(!isBeast);
    if (!isBeast) showHeadById(*head, fighter.headId, 0);
    beasts.show(isBeast ? fighter.roleId : noBeast);
    // What follows darkens the loser, and nothing here undoes it. show() therefore counts on a
    // fresh cell, which refreshItems() gives it by clearing the list first.
    if (!lost) return;
    for (Node* node : {static_cast<Node*>(&*head), static_cast<Node*>(&*name), static_cast<Node*>(&*might),
                       static_cast<Node*>(&*power), static_cast<Node*>(&*level), static_cast<Node*>(&*powerGround)})
        darken(*node);
    // The hidden beasts are darkened too, which saves finding out which one is on show.
    for (const auto& beast : beasts.nodes) darken(*beast);
}

// ---- What each tap does

void AssociationWarReportBattleLayer::turn(int by) {
    if (pages_.turn(*scrollview, by, details_.fights.size())) refreshItems();
}

void AssociationWarReportBattleInfo1::playBackBtn() {
    // Without a live page there is nobody to take the answer, so the tap does nothing.
    if (auto* list = mainScene().live<AssociationWarReportBattleLayer>()) watchWarDuel(*list, kind_, index_);
}
