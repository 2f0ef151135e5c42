// The pop-ups that sell one pack: that of a level in three tiers, and the limited one.
#include "Classes/GameMain/Activity/Offers/LimitPacks.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/MallTables.h"
#include "base/Machine.h"

// It goes when its pack is bought or has run out.
class SinglePack : public Screen<SinglePack, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::closeBtnClick).reply(&Self::bought); }

protected:
    // Null when there is nothing to sell.
    const LimitTimeGiftTableData* begin(int kind, int figure, size_t tiers) {
        // What an earlier call left is cleared first: figures would pile up in the node, and the
        // old countdown could close the page over the new pack.
        NodeNpc->removeAllChildren();
        addFigure(*NodeNpc, figure);
        stopCountdown(*lblTime);
        lblTime->setString("");
        const LimitTimeGiftTableData* pack = currentPack(kind);
        pack_ = pack ? pack->id : 0;
        if (!pack) return nullptr;
        // The callers read the first condition and index the purchases without checks of their
        // own, so a row of the wrong shape is turned away here. A level pack needs exactly 3
        // purchases, the limited one exactly 1.
        if (pack->purchases.size() != tiers || pack->conditions.empty()) {
            logError("model", "the pack %d needs a condition and %d tiers", pack_, tiers);
            return nullptr;
        }
        // When the time is up the countdown itself closes the page.
        countdown(*lblTime, packEnd(pack_), hoursText, {this, &Self::dismiss});
        return pack;
    }

    // The id of the pack on show, or 0 when there is none. The subclasses buy with it, and bought
    // compares it with the answer.
    int pack_ = 0;

private:
    void closeBtnClick() {
        // Only the close button goes on to autoShowLimitPack; a page that ends by a purchase or by
        // its countdown doesn't.
        dismiss();
        mainScene().autoShowLimitPack(0);
    }

    bool bought(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN& r) {
        // The answer may belong to another pack, and a refused purchase leaves the page open for a
        // new try.
        if (r.result == 0 && r.id == pack_) dismiss();
        return false;
    }

    BIND(Node, NodeNpc)
    BIND(Label, lblTime)
};
SCREEN(SinglePack)

template<class S> static void openPack(int kind) {
    // The pack is noted before the page is made, so it counts as shown even if pop returns
    // nothing.
    notePackShown(kind);
    if (S* s = mainScene().pop<S>(1)) {
        s->setOperatorState();
        s->setVisible(true);
        s->show();
    }
}

// ================================================================ For a level

constexpr ConsumeTipsType buyCheapestTier = 89;
static const ConsumeKinds questions{{.kind = buyCheapestTier, .group = "OfferQuestions.NodeLimitPack"}};

class Limit_LevelPack : public Screen<Limit_LevelPack, SinglePack> {
public:
    static void describe(Spec& s) {
        // A static describe hides that of the base, so the base's has to be called here for the
        // close button and the answer to a purchase to be bound.
        SinglePack::describe(s);
        // The first button goes through the question of askFirst; the others reach sureBuyPack
        // directly with their own number.
        s.click("MoneyBtn1Click", &Self::askFirst).clickEach("MoneyBtn%dClick", 2, tiers, &Self::sureBuyPack);
    }

    void show() {
        constexpr int figure = 50505;
        const LimitTimeGiftTableData* pack = begin(PackKind::Level, figure, tiers);
        if (!pack) return;
        // The value of the first condition is the level that the page announces.
        newLv->setString("%d", pack->conditions.front().value);
        // The rows and the purchases share one index, which begin has made good by checking their
        // number.
        for (size_t i = 0; i < tiers; ++i) rows[i].show(pack->purchases[i]);
    }

private:
    static constexpr int tiers = 3, slots = 4;

    struct Tier {
        PackPrice price;
        BoundList<CommItemCCB> cells;

        void show(const LimitTimeGiftBuyData& tier) const {
            price.show(tier);
            const std::vector<RewardItem> things = drops(tier.dropId);
            // A tier whose drop yields nothing leaves its cells as they were.
            if (!things.empty()) showInCells(cells, things);
        }
    };

    // Only one tier can be bought: who takes the smallest is asked first.
    void askFirst() { pay({.kind = buyCheapestTier}, {this, &Self::sureBuyFirst}); }
    // The argument is there for the signature that pay expects; the choice itself is always the
    // first tier.
    void sureBuyFirst(bool) { sureBuyPack(1); }
    // The buttons count from 1 and the purchases from 0, so button 3 buys purchase 2.
    void sureBuyPack(int number) { buyPack(pack_, number - 1); }

    // The digit in the names ties each row to its widgets, so the order here must stay that of the
    // purchases and of the buttons.
    Tier rows[tiers] = {
        {{{*this, "IMG_RMB1"}, {*this, "IMG_Diamond1"}, {*this, "lblPrice1"}}, {*this, "item1_%d", 1, slots}},     // no key
        {{{*this, "IMG_RMB2"}, {*this, "IMG_Diamond2"}, {*this, "lblPrice2"}}, {*this, "item2_%d", 1, slots}},     // no key
        {{{*this, "IMG_RMB3"}, {*this, "IMG_Diamond3"}, {*this, "lblPrice3"}}, {*this, "item3_%d", 1, slots}}};    // no key
    BIND(Label, newLv)
};
SCREEN(Limit_LevelPack)

void GameMainScene::enterLimitLevelPack() { openPack<Limit_LevelPack>(PackKind::Level); }

// ================================================================ For an occasion

class Limit_LimitPack : public Screen<Limit_LimitPack, SinglePack> {
public:
    static void describe(Spec& s) {
        SinglePack::describe(s);
        s.click("lingqu", &Self::lingqu);
    }

    void show() {
        constexpr int figure = 50501;
        const LimitTimeGiftTableData* pack = begin(PackKind::Limited, figure, 1);
        if (!pack) return;
        // The first condition alone picks the look, and exactly one of the two nodes is visible.
        const bool weekend = pack->conditions.front().type == PackCondition::Weekend;
        common_node->setVisible(!weekend);
        weekend_node->setVisible(weekend);
        lblDes->setString(pack->description);
        lblGiftName->setString(pack->name);
        // Taking the front is allowed because begin returned a pack with exactly one purchase.
        price.show(pack->purchases.front());
        showPackContents(*ItemList, pack->purchases.front());
    }

private:
    // The limited pack has a single purchase, hence index 0.
    void lingqu() { buyPack(pack_, 0); }

    PackPrice price{{*this, "IMG_RMB"}, {*this, "IMG_Diamond"}, {*this, "lblPrice"}};    // no key
    BIND(Node, common_node, weekend_node)
    BIND(Label, lblGiftName, lblDes)
    BIND(NewScrollViewV2, ItemList)
};
SCREEN(Limit_LimitPack)

void GameMainScene::enterLimitLimitPack() { openPack<Limit_LimitPack>(PackKind::Limited); }
