/*
 * Shows the prizes of a draw in a dialog, and turns a game's log into the entries of a list.
 * showLuckyDraw() fills the dialog before making it visible: show() puts the rewards into hidden
 * places, then a timer uncovers them one at a time and at last brings back the buttons. What
 * differs between the games, namely the cost, the marks and a new draw, comes through the function
 * pointers of LuckyGame, so the dialog itself knows no game.
 */
#include "Classes/GameMain/Activity/Wheels/LuckyPrizes.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"

// ================================================================ The prizes of a draw

class LuckyPrize : public Screen<LuckyPrize> {
public:
    void setData(const RewardItem&, int mark);

private:
    BIND(Sprite, icon)
    BIND(Label, name, num)
    BIND(Node, rare_img, nonmuch_img)
};
SCREEN(LuckyPrize)

class LuckyPrizes : public Screen<LuckyPrizes, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("continueC", &Self::again, "continue").click("comeBackC", &Self::dismiss, "comeBack");
    }
    void show(const LuckyDraw&);

private:
    void loaded() override {
        m_bPopAction = false;
        setOperatorState();
    }
    const Slot<LuckyPrize>& place(int i) const { return count_ == 1 ? NodeHero : node[i]; }
    void again() { game_->again(mode_, count_); }
    void revealNext();

    // Points to the caller's LuckyGame long after the call, so that must outlive the dialog; a
    // static constant does.
    const LuckyGame* game_ = nullptr;
    int mode_ = 0, count_ = 0, prizes_ = 0, revealed_ = 0;
    BoundList<LuckyPrize> node{*this, "node%d", 1, 10};
    BIND(LuckyPrize, NodeHero)
    BIND(Node, NodeBtn, NodeSpineTitle)
    BIND(Label, lblCost, yinbinum)
    BIND(Sprite, costIcon)
};
SCREEN(LuckyPrizes)

void showLuckyDraw(const LuckyDraw& draw) {
    if (auto* s = mainScene().pop<LuckyPrizes>(1)) {
        s->show(draw);
        s->setVisible(true);
    }
}

bool isLuckyDrawShown() { return shownScreen<LuckyPrizes>(); }

void LuckyPrizes::show(const LuckyDraw& draw) {
    game_ = &draw.game;
    mode_ = draw.mode;
    count_ = draw.count;
    NodeHero->setVisible(false);
    for (const auto& each : node) each->setVisible(false);
    prizes_ = revealed_ = 0;
    const int places = count_ == 1 ? 1 : node.size();
    for (const RewardItem& reward : draw.rewards) {
        const ItemTableData* item = itemOf(reward);
        // A reward without an item row takes no place: of ten with one unknown, nine places are
        // filled without a gap. count_ must be set by now, as place() goes by it.
        if (item && prizes_ < places) place(prizes_++)->setData(reward, game_->markOf(item->id, mode_));
    }

    constexpr Color tooFew{255, 91, 64};
    const int costItem = game_->costItem(mode_);
    initItemIconWithID(*costIcon, costItem);
    setCount(*lblCost, Role::self()->GetItemCountByItemId(costItem), count_, {.shortage = tooFew});
    yinbinum->setString("%d", draw.bonus);

    // Nobody can ask for another draw here until revealNext() has run out of prizes.
    NodeBtn->setVisible(false);
    playTitleIn(*NodeSpineTitle, "getltem");
    every(count_ == 1 ? 0.2f : 0.1f, &Self::revealNext);
}

// Ten prizes take ten ticks of 0.1 seconds; the eleventh stops the timer and shows the buttons.
void LuckyPrizes::revealNext() {
    if (revealed_ < prizes_) {
        place(revealed_)->setVisible(true);
        return popOut(*place(revealed_++), false);
    }
    stop(&Self::revealNext);
    NodeBtn->setVisible(true);
}

void LuckyPrize::setData(const RewardItem& reward, int mark) {
    // Needs a reward whose item exists; show() has checked that.
    const ItemTableData& item = *itemOf(reward);
    initItemIconWithID(*icon, item.id);
    name->setString(item.name);
    name->setColor(getItemColorByQuality(item.quality));
    num->setString("x%d", reward.count);
    nonmuch_img->setVisible(mark == 1);
    rare_img->setVisible(mark == 2);
}

// ================================================================ The lucky list

void showWinners(const std::vector<luckyrun_log>& log, RewardItem (*prizeOfRow)(int), const LuckyListPlace& place) {
    std::vector<LuckyWin> wins;
    for (const luckyrun_log& entry : log) {
        const RewardItem prize = prizeOfRow(entry.rowId);
        const ItemTableData* item = ItemTableData::getById(prize.id);
        // An entry whose prize has no item row is left out; the others keep the order of the log.
        if (item)
            wins.push_back(
                {entry.name, format("%s x%d", item->name, prize.count), entry.time, getItemColorByQuality(item->quality)});
    }
    showLuckyList(wins, place);
}
