// The guessing game against one hero: three hands, sure wins for ingots, all games at once, and four boxes for what is won.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/GameMain/kit/Gifts/StepBox.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GuessingRules.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/event.h"

using guessGame::gamesLeft;

static RoleGameEvents& events() { return role<RoleGameEvents>(); }

// Shows one opponent with today's games and boxes, read from events(), and turns taps into games
// or purchases. The three hands share play and differ only in the value bound to the click.
// Purchases go through a tip that calls back into this screen, and so do sure wins, save where a
// single one may skip it. A closed result and renewed data both lead to chooseAnew.
class PlayGameDetail : public Screen<PlayGameDetail> {
public:
    static void describe(Spec& s) {
        s.click("buhandler", &Self::play, {}, guessGame::Paper)
            .click("jiandaohandler", &Self::play, {}, guessGame::Scissors)
            .click("shitouhandler", &Self::play, {}, guessGame::Rock)
            .click("bishenghandler", &Self::winOnce)
            .click("OnWinOnceBtnClick", &Self::winAll)
            .click("OnGuessOnceBtnClick", &Self::playAll)
            .click("OnAddBtnClick", &Self::buyMore)
            .click("OnLeftBtnClick", &Self::turn, {}, -1)
            .click("OnRightBtnClick", &Self::turn, {}, 1)
            .click("OnBookBtnClick", &Self::openHandbook)
            .click("OnPowerfulTagClick", &Self::tellClosed)
            .click("OnDevilTagClick", &Self::tellClosed)
            .click("backBtnClick", &Self::leave)
            .hear(guessingResultClosed, &Self::chooseAnew)
            .reply(&Self::bought)
            .reply(&Self::boxOpened)
            .reply(&Self::renewed)
            .dot("book_tips", &handbookWaits);
    }
    void setData(int opponent);

private:
    void loaded() override { bar_ = gauge(*slider, Grow::Right); }
    void selectHeroJob();
    void showLeftNum() { leftnum->setString("%d", gamesLeft(events().guessGame)); }
    void refreshBox();
    void chooseAnew();
    static bool handbookWaits();

    void play(int hand);
    void playAll();
    void winOnce() { offerSureWins(1); }
    void winAll() { offerSureWins(gamesLeft(events().guessGame)); }
    void offerSureWins(int games);
    void playSureWins();
    // The default text is for a player who wanted to play but has no games left; the button for
    // more games passes its own.
    void offerPurchase(const char* atLimit = "PROMOTE_GETGOODS_LASTTIME");
    void buyMore() { offerPurchase("VIP_NUT_ENOUGH"); }
    void buy();
    void turn(int by);
    void openHandbook();
    void tellClosed() { toast("NOT_OPEN_ZHENG_NA"); }
    void leave() { mainScene().sendCaiQuanMessage(); }
    void bought(const STRUCT_NS_CAIQUAN_BUYTIMES_RESULT&);
    void boxOpened(const STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT_RTN&);
    bool renewed(const STRUCT_NS_ACTIVITY_CAIQUAN_INFO&) {    // at midnight
        chooseAnew();
        return false;
    }

    // sureWins_ carries the number of games from offerSureWins to playSureWins, because the tip's
    // callback takes no argument.
    int opponent_ = 0, sureWins_ = 0;
    Gauge bar_;
    BIND(MenuBiaoQian, hands)
    BIND(Node, NodeSpine)
    BIND(Sprite, herobighead, HeroProIcon, slider)
    BIND(Label, HeroName, leftnum, price, wintime_txt)
    BoundList<PvpJJCStepBox> box{*this, "box%d", 1, 4};
};
SCREEN(PlayGameDetail)

void GameMainScene::enterMainCaiQuan(int opponentId) {
    if (auto* s = page<PlayGameDetail>()) {
        s->setData(opponentId);
        uncover(*s, Page::GuessingGame);
    }
}

// ---- How it draws itself

void PlayGameDetail::setData(int opponent) {
    // Stored before anything is drawn, since selectHeroJob reads opponent_. The copy in the role
    // outlives this screen.
    opponent_ = events().currentOpponent = opponent;
    selectHeroJob();
    chooseAnew();
}

void PlayGameDetail::selectHeroJob() {
    const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(opponent_);
    if (!row) return logError("guessing", "type not exist");
    // Written before the hero is looked up, so the price is right even when the hero's row is
    // missing and the old name and picture stay.
    price->setString("%d", row->sureWinPrice);
    const HeroTableData* hero = HeroTableData::getById(row->hero);
    if (!hero) return;
    HeroName->setString(hero->name);
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(hero->id));
    // A hero with a figure is shown moving, any other as a still picture; exactly one of the two
    // nodes is visible.
    const bool moves = hero->figure > 0;
    NodeSpine->setVisible(moves);
    herobighead->setVisible(!moves);
    if (moves) loopIn(*NodeSpine, hero->figure);
    else initHeroIconWithID(*herobighead, hero->id);
}

void PlayGameDetail::refreshBox() {
    const STRUCT_NS_ACTIVITY_CAIQUAN_INFO& today = events().guessGame;
    // last ends as the wins needed for the last box drawn, and that is the full length of the bar.
    // With boxes at 5, 10, 20 and 40, taken in that order, and 12 wins, the bar is set to 12 of
    // 40.
    int place = 0, last = 0;
    for (const auto& [wins, row] : CaiQuanBoxTableData::dataMap) {
        // Rows beyond the number of boxes are left out; indexing further would run past the list.
        if (place == box.size()) break;
        // Claimed boxes are known by the wins they need, not by their place. If those wins change
        // in the table, a box already claimed no longer matches.
        box[place]->setData({.type = StepBoxType::GuessingGame,
                             .index = place,
                             .reached = today.wins,
                             .needed = wins,
                             .dropId = row->drop,
                             .claimed = std::ranges::count(today.claimedBoxes, wins) > 0});
        last = wins;
        ++place;
    }
    wintime_txt->setString("%d", today.wins);
    bar_.set(today.wins, last);
}

// Clears the chosen hand and draws the count and boxes afresh. The hero is left alone, so it suits
// every case where only the day's numbers changed.
void PlayGameDetail::chooseAnew() {
    hands->unSelectAll();
    showLeftNum();
    refreshBox();
}

bool PlayGameDetail::handbookWaits() {
    // One hero that can be activated is enough for the dot; the five hero types are asked only
    // when there is none.
    return calls::isAllHeroCanActive() ||
           std::ranges::any_of(std::array{0, 1, 2, 3, 6}, [](int heroType) { return calls::isCanAddLoveNum(heroType); });
}

// ---- Games

void PlayGameDetail::play(int hand) {
    if (gamesLeft(events().guessGame) > 0) mainScene().sendStartCaiquanMessage(opponent_, hand, 1);
    else offerPurchase();
}

void PlayGameDetail::playAll() {
    const int left = gamesLeft(events().guessGame);
    // All games left go out as one message, each with Paper, so the player picks no hand here.
    if (left > 0) mainScene().sendStartCaiquanMessage(opponent_, guessGame::Paper, left);
    else offerPurchase();
}

void PlayGameDetail::offerSureWins(int games) {
    constexpr int sureWins = 1;
    if (gamesLeft(events().guessGame) <= 0) return offerPurchase();
    // Must be set before either branch, as playSureWins reads it.
    sureWins_ = games;
    // The tip is skipped only for a single game. That holds for winAll too when just one game is
    // left.
    if (games == 1 && events().skipsSureWinTip) playSureWins();
    else mainScene().enterCaiQuanTip(sureWins, games, {this, &Self::playSureWins});
}

void PlayGameDetail::playSureWins() {
    const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(opponent_);
    // Counted again because the tip may have stood open while games were used up: 5 asked for with
    // 3 left plays 3.
    const int games = std::min(sureWins_, gamesLeft(events().guessGame));
    // The price is widened to 64 bits before it is multiplied, so a large product cannot overflow
    // an int. At a price of 20, 3 games need 60.
    if (games > 0 && holds(RV_YUANBAO, int64_t(row ? row->sureWinPrice : 0) * games, "FAMILY_JINBI_BUZU"))
        mainScene().sendStartCaiquanMessage(opponent_, guessGame::SureWin, games);
}

// ---- More games

void PlayGameDetail::offerPurchase(const char* atLimit) {
    constexpr int moreGames = 0;
    // No game follows from this tap, so the chosen hand must not stay marked.
    hands->unSelectAll();
    // The limit depends on the VIP level and is worked out at each tap, so a level gained
    // meanwhile counts at once.
    const int limit = guessGame::purchasesPerDay(Role::self()->GetRoleValue(RV_VIP));
    if (events().guessGame.purchases < limit) mainScene().enterCaiQuanTip(moreGames, 1, {this, &Self::buy});
    else toast(atLimit);
}

void PlayGameDetail::buy() {
    const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(opponent_);
    if (holds(RV_YUANBAO, row ? row->buyPrice : 0, "FAMILY_JINBI_BUZU"))
        request(STRUCT_NC_ACTIVITY_CAIQUAN_BUYTIME{}, {.once = true});
}

// Does not add the games itself: showLeftNum reads events(), so the new count must already be
// stored there when this runs.
void PlayGameDetail::bought(const STRUCT_NS_CAIQUAN_BUYTIMES_RESULT& r) {
    if (!passed(r.result, {otherwise("ASSOCIATION_MALL_BUY_FAIL")})) return;
    toast("ASSOCIATION_MALL_BUY_SUCCESS");
    showLeftNum();
}

void PlayGameDetail::boxOpened(const STRUCT_NCS_ROLE_CAIQUAN_GETBOXGIFT_RTN& r) {
    // An answer without rewards shows no prompt and leaves the boxes as they are.
    if (r.rewards.empty()) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    refreshBox();
}

// ---- Other taps

// To the next whom he has had, round and round.
void PlayGameDetail::turn(int by) {
    const auto& opponents = CaiQuanXiaoHaoTableData::dataMap;
    const int count = int(opponents.size());
    const auto& met = role<RoleHandbook>().handbookActiveHeroes;
    // Stops one short of a full round, so the present opponent is not tried again; if no other was
    // met, the toast says so.
    for (int step = 1; step < count; ++step) {
        // Ids are taken to run from 1 to count, so the sum works from 0 and adds 1 at the end.
        // Adding count * step keeps it from going negative when by is -1. With 5 opponents, a step
        // left from 1 gives (0 - 1 + 5) % 5 = 4 and so id 5; a step right from 5 gives id 1.
        const int next = 1 + (opponent_ - 1 + by * step + count * step) % count;
        const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(next);
        // An id without a row is passed over like a hero not yet met, and the search goes on to
        // the next.
        if (row && std::ranges::count(met, row->hero)) return setData(next);
    }
    toast("CAIQUAN_NO_OTHER");
}

void PlayGameDetail::openHandbook() {
    // Set before the layer opens, so the flag is already there while the handbook is being built.
    role<RoleHandbook>().fromGuessingGame = true;
    mainScene().enterFarmousHeroLayer();
}
