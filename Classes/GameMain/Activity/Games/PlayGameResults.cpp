// What came of a guessing game, or of several at once.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GuessingRules.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/CountOn.h"
#include "stage/Timeline.h"

namespace {

// Three pictures, of which one shows. Any other hand leaves them as they are.
class ShownHand {
public:
    ShownHand(ScreenCore& s, const char* paper, const char* scissors, const char* rock)
        : pictures_{{s, paper}, {s, scissors}, {s, rock}} {}

    // The pictures must stand in the order of the hands, and the three hands must follow one
    // another in number. For Paper + 1 only i = 1 fits, so the second picture, the scissors, shows
    // and the other two hide.
    void show(int hand) {
        if (hand < guessGame::Paper || hand > guessGame::Rock) return;
        for (int i = 0; i < 3; ++i) pictures_[i]->setVisible(i + guessGame::Paper == hand);
    }

private:
    Bound<Node> pictures_[3];
};

}    // namespace

// Can be null when the current opponent has no row; nameOf() and setItemInfo() both allow for
// that.
static const CaiQuanXiaoHaoTableData* opponent() {
    return CaiQuanXiaoHaoTableData::getById(role<RoleGameEvents>().currentOpponent);
}
// Gives an empty name when the row or its hero is missing, so the label is cleared and does not
// keep an earlier name.
static std::string nameOf(const CaiQuanXiaoHaoTableData* row) {
    const HeroTableData* hero = row ? HeroTableData::getById(row->hero) : nullptr;
    return hero ? hero->name : "";
}

// ================================================================ One game

// Both fists shake, and open. A tap then sends the prize to the bag.
class PlayGameEndEffect : public Screen<PlayGameEndEffect, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.timelines("effect_Start", "effect"); }
    void setAllInfo(bool won);

private:
    void loaded() override;
    void onClose() override;
    void ended(const std::string& timeline);
    void setItemInfo();
    // Without a timeline nothing runs, and then ended() is not called either.
    void run(const char* timeline) {
        if (auto* timelines = stage::timelineOf(this)) timelines->run(timeline);
    }

    // Kept from setAllInfo(), since the outcome is shown only when the first timeline has ended.
    bool won_ = false;
    // Empty until setItemInfo() fills it. An id of 0 tells onClose() that there is nothing to send
    // to the bag.
    RewardItem prize_;
    ShownHand player_{*this, "buL", "jiandaoL", "shitouL"}, opponent_{*this, "buR", "jiandaoR", "shitouR"};
    BIND(Label, playerName, HeroName, ItemName0)
    BIND(Sprite, itemicon)
    BIND(Node, effectEnd, win, lose, wordsLose)
};
SCREEN(PlayGameEndEffect)

void GameMainScene::enterCaiQuanAnimation(bool won) {
    if (auto* s = pop<PlayGameEndEffect>(2, 1007)) {
        s->setVisible(true);
        s->setAllInfo(won);
    }
}

void PlayGameEndEffect::loaded() {
    setOperatorState();
    m_bPopAction = false;
    // Has to be in place before setAllInfo() starts the first timeline, for its end is what
    // uncovers the result.
    if (auto* timelines = stage::timelineOf(this)) timelines->setDelegate({this, &Self::ended});
}

// Sets the stage without giving the outcome away: result and words are hidden, both hands are
// fists, and effect_Start runs. The rest waits for ended().
void PlayGameEndEffect::setAllInfo(bool won) {
    won_ = won;
    // If the screen closes before the result is uncovered, no prize may fly.
    prize_ = {};
    effectEnd->setVisible(false);
    wordsLose->setVisible(false);
    player_.show(guessGame::Rock);
    opponent_.show(guessGame::Rock);
    playerName->setString(Role::self()->name);
    HeroName->setString(nameOf(opponent()));
    run("effect_Start");
}

// Called at the end of both timelines. After effect_Start it opens the hands, shows prize and
// outcome and starts effect; the end of effect comes back here and takes the first line. That line
// must stay first, or the result would start over without end.
void PlayGameEndEffect::ended(const std::string& timeline) {
    if (timeline == "effect") return setCheeckState();
    // The hands are worked out from the player's last hand and the outcome. played() in
    // guessing.cpp stores that hand, so it must have run by now.
    const guessGame::Hands hands = guessGame::handsOf(role<RoleGameEvents>().lastHand, won_);
    player_.show(hands.player);
    opponent_.show(hands.opponent);
    setItemInfo();
    effectEnd->setVisible(true);
    win->setVisible(won_);
    lose->setVisible(!won_);
    wordsLose->setVisible(!won_);
    run("effect");
    Sound::playSound(won_ ? "Sound/caiquan/win.ogg" : "Sound/caiquan/lose.ogg");
}

// An opponent's drops hold one thing each, which always falls.
void PlayGameEndEffect::setItemInfo() {
    // A defeat has its own drop, so the loser can get something as well. With no row, no drop or
    // an unknown item, icon and name hide and prize_ stays empty.
    const CaiQuanXiaoHaoTableData* row = opponent();
    const std::vector<RewardItem> prizes = row ? drops(won_ ? row->winDrop : row->loseDrop, 1) : std::vector<RewardItem>();
    const ItemTableData* item = prizes.empty() ? nullptr : ItemTableData::getById(prizes[0].id);
    itemicon->setVisible(item);
    ItemName0->setVisible(item);
    if (!item) return;
    prize_ = {.kind = DropKind::Item, .id = item->id, .count = prizes[0].count};
    initItemIconWithID(*itemicon, item->id);
    ItemName0->setString("%s x%d", item->name, prize_.count);
}

void PlayGameEndEffect::onClose() {
    // The flight is shown by the main scene, so it is given the icon's anchor point in world
    // coordinates, not in those of this screen.
    if (prize_.id) mainScene().flyAnimation_RewardItem(prize_, itemicon->convertToWorldSpaceAR({}));
    // Goes out with or without a prize, for listeners wait for the closing and not for the prize.
    broadcast(guessingResultClosed);
}

// ================================================================ Several games

class PlayGameAllResultCCB : public Screen<PlayGameAllResultCCB> {
public:
    static void describe(Spec& s) { s.timelines("lose"); }
    // The number is the game's place in the series and starts at 1.
    void setData(int number, const CAIQUAN_RESULT&);

private:
    ShownHand player_{*this, "buL", "jiandaoL", "shitouL"}, opponent_{*this, "buR", "jiandaoR", "shitouR"};
    BIND(Label, PlayerLv)
    BIND(Node, leftlose, leftwin2)
};
SCREEN(PlayGameAllResultCCB)

// A row for each game, one after another. What they brought shows when the player has seen enough.
class PlayGameAllResult : public Screen<PlayGameAllResult, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick); }
    void setData(const std::vector<CAIQUAN_RESULT>&, int opponentId);

private:
    void loaded() override { setOperatorState(); }
    void addRow();
    void closeClick();

    std::vector<CAIQUAN_RESULT> games_;
    int opponent_ = 0;
    BIND(NewScrollViewV2, list)
};
SCREEN(PlayGameAllResult)

static constexpr int won = 1;

void GameMainScene::enterCaiQuanMore(const std::vector<CAIQUAN_RESULT>& results, int opponentId) {
    if (auto* s = pop<PlayGameAllResult>(2, 1007)) {
        s->setVisible(true);
        s->setData(results, opponentId);
    }
}

void PlayGameAllResultCCB::setData(int number, const CAIQUAN_RESULT& game) {
    PlayerLv->setString(textOf("CAIQUAN_SHENGLI_CISHU", number));
    leftwin2->setVisible(game.outcome == won);
    leftlose->setVisible(game.outcome != won);
    // Only a lost game has a timeline to run; a won row stands still.
    if (auto* timelines = stage::timelineOf(this); timelines && game.outcome != won) timelines->run("lose");
    player_.show(game.hand);
    opponent_.show(game.opponentHand);
}

// Keeps a copy, since the rows are added long after the call. The first row comes at once, the
// others 0.8 seconds apart: of 10 games the last appears after 7.2 seconds, and the call at 8
// seconds finds nothing left and stops the timer.
void PlayGameAllResult::setData(const std::vector<CAIQUAN_RESULT>& games, int opponentId) {
    constexpr float pause = 0.8f;
    games_ = games;
    opponent_ = opponentId;
    // addRow() takes the number of rows in the list for its progress, so old rows would make it
    // skip games.
    list->clearItem();
    addRow();
    every(pause, &Self::addRow);
}

void PlayGameAllResult::addRow() {
    constexpr int seenAtOnce = 5;
    // Counted before the new row is added, so it is the index of the next game as well; the row
    // itself shows one more.
    const int shown = list->getItemCount();
    if (shown >= std::ssize(games_)) return stop(&Self::addRow);
    addCell<PlayGameAllResultCCB>(*list).setData(shown + 1, games_[size_t(shown)]);
    list->align({});
    // Five rows are left where they are. With the sixth, shown is 5 and the list begins to follow
    // its end.
    if (shown >= seenAtOnce) list->scrollContainerToBottom();
}

// Counts over all games, not over the rows shown so far, so closing early loses nothing from the
// sum.
void PlayGameAllResult::closeClick() {
    const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(opponent_);
    const int wins = int(std::ranges::count(games_, won, &CAIQUAN_RESULT::outcome)), losses = int(games_.size()) - wins;
    std::vector<RewardItem> rewards;
    // Multiplies one drop by the number of games it belongs to. With 10 games and 7 wins, a
    // winning drop of 2 things gives 14, and the losing drop counts 3 times. When there were no
    // such games, nothing is added.
    const auto add = [&](int drop, int times) {
        if (times <= 0) return;
        for (const RewardItem& each : drops(drop))
            rewards.push_back({.kind = DropKind::Item, .id = each.id, .count = product(each.count, times)});
    };
    // The two drops are not merged: an item that is in both stands twice in the prompt.
    if (row) add(row->winDrop, wins), add(row->loseDrop, losses);
    dismiss();
    broadcast(guessingResultClosed);
    mainScene().enterGiftBagPrompt(rewards);
}
