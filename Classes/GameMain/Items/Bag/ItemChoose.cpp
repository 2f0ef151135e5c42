// A box from which the player picks: he ticks as many rewards as it gives, and may open several at once.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/CountChooser.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/BagRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/ItemType.h"
#include "base/CountOn.h"
#include "protocol/gift.h"

// Shows what a box offers, keeps the ticks and the number of boxes, and asks the server for the
// chosen rewards. ItemChoose fills its list with a cell for each offer; a cell knows nothing of
// its neighbours and hands its tap up to tick(), which holds the order of the ticks. open() sends
// nothing until the ticks reach picks_. The reply handler opened() then builds the prompt from the
// request that was sent, not from the reply.
class ItemChooseCCB : public Screen<ItemChooseCCB> {
public:
    static void describe(Spec& s) { s.click("BtnClick", &Self::BtnClick); }
    void show(const RewardItem&);
    const RewardItem& reward() const { return reward_; }

    Callback<ItemChooseCCB&> tapped;
    BIND(Node, spChooese)

private:
    void BtnClick() { tapped(*this); }

    RewardItem reward_;
    BIND(Sprite, Icon, HeroProIcon)
    BIND(Label, num, name, des, itemhave_txt)
};
SCREEN(ItemChooseCCB)

// Of heroes only the spare ones count.
static int ownedOf(const ItemTableData& item) {
    if (item.type != ItemType::Hero) return Role::self()->GetItemCountByItemId(item.id);
    // Copies of a hero are separate objects, so they are counted one by one: three candidates with
    // this itemId give 3.
    return int(
        std::ranges::count(Role::self()->getCandidateHeroArray(), item.id, [](const Hero* hero) { return hero->info.itemId; }));
}

void ItemChooseCCB::show(const RewardItem& reward) {
    // Stored before the row is looked up, so reward() is right even when the item has no row and
    // the drawing stops early.
    reward_ = reward;
    spChooese->setVisible(false);
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{reward.kind}, reward.id);
    // The icon file is loaded for heroes alone, and the mark stays hidden when loading fails.
    HeroProIcon->setVisible(item && item->type == ItemType::Hero &&
                            HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(item->id)));
    if (!item) return;
    initItemIconWithID(*Icon, item->id);
    num->setString("%d", reward.count);
    name->setString(item->name);
    des->setString(item->description);
    itemhave_txt->setString(textOf("HAVE_ITEM_NUM", ownedOf(*item)));
}

class ItemChoose : public Screen<ItemChoose, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackClose", &Self::dismiss, "closeBtn")
            .click("SureClick", &Self::open)
            .click("cjia1", &Self::changeCount, {}, 1)
            .click("cjia10", &Self::changeCount, {}, 10)
            .click("cjian1", &Self::changeCount, {}, -1)
            .click("cjian10", &Self::changeCount, {}, -10)
            .reply(&Self::opened);
    }
    void show(int64_t box, const ItemBoxChooseTableData&, int boxesHeld);

private:
    void loaded() override { setOperatorState(); }
    void showCounts();
    bool hasTick() const;
    void tick(ItemChooseCCB&);
    void changeCount(int by);
    void open();
    void opened(const STRUCT_NS_ROLE_OPEN_BOXCHOOSE&, const STRUCT_NC_ROLE_OPEN_BOXCHOOSE& asked);

    int64_t box_ = 0;
    int picks_ = 0, held_ = 0, count_ = 1;
    // Never longer than picks_ once a tap is done. show() empties it, or ticks from an earlier box
    // would be sent with the next one.
    std::vector<Ref<ItemChooseCCB>> ticked_;    // the oldest first
    BIND(Label, lblNum, lblNowNum, shiyongshuliang)
    BIND(NewScrollViewV2, svLog)
};
SCREEN(ItemChoose)

// ---- How it opens

void GameMainScene::enterBagBoxChoose(int64_t uuid, int boxesHeld) {
    const GiftBag* box = Role::self()->bag.find<GiftBag>(uuid);
    // No screen is made when the box has left the bag or has no row of choices.
    if (auto* s = box && box->choice ? pop<ItemChoose>(1, 1077) : nullptr) {
        s->show(uuid, *box->choice, boxesHeld);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void ItemChoose::show(int64_t box, const ItemBoxChooseTableData& row, int boxesHeld) {
    box_ = box;
    picks_ = row.picks;
    // At least 1, because changeCount() clamps between 1 and held_, and std::clamp needs its lower
    // bound not to exceed the upper.
    held_ = std::max(boxesHeld, 1);
    count_ = 1;
    ticked_.clear();
    fillList<ItemChooseCCB>(*svLog, offersOfBox(row), [this](ItemChooseCCB& cell, const RewardItem& offer) {
        cell.show(offer);
        cell.tapped = {this, &Self::tick};
    });
    showCounts();
}

void ItemChoose::showCounts() {
    lblNum->setString("%d", picks_);
    lblNowNum->setString("%d/%d", ticked_.size(), picks_);
    showCount(*shiyongshuliang, count_);
}

// ---- What each tap does

// One too many takes the place of the oldest.
void ItemChoose::tick(ItemChooseCCB& cell) {
    // Erasing nothing means the cell had no tick, so this tap gives it one; erasing one means the
    // tap took it back.
    const bool on = std::erase(ticked_, &cell) == 0;
    cell.spChooese->setVisible(on);
    if (on) ticked_.emplace_back(&cell);
    // With picks_ 2 and A, B ticked, a tap on C makes three; A loses its mark and B, C remain. The
    // mark is hidden first, while front() is still A.
    if (on && std::ssize(ticked_) > picks_) {
        ticked_.front()->spChooese->setVisible(false);
        ticked_.erase(ticked_.begin());
    }
    showCounts();
}

// Tells the player itself when nothing is ticked, so callers just return.
bool ItemChoose::hasTick() const {
    if (ticked_.empty()) toast("ITEM_BOXCHOOSE_EMPTY");
    return !ticked_.empty();
}

void ItemChoose::changeCount(int by) {
    if (!hasTick()) return;
    // The sum is taken in 64 bits so it can't overflow before the clamp. With 7 held, 1 plus 10
    // gives 11 and becomes 7; 7 less 10 gives -3 and becomes 1.
    count_ = int(std::clamp<int64_t>(int64_t(count_) + by, 1, held_));
    // Told on reaching the limit as well as on passing it: with 7 held, the step from 6 to 7 says
    // so.
    if (by > 0 && count_ == held_) toast("EQUIP_NO_NUM");
    showCounts();
}

void ItemChoose::open() {
    if (!hasTick()) return;
    // Only too few needs a check, since tick() drops the surplus. With 3 to pick and 1 ticked, the
    // message names 2.
    if (std::ssize(ticked_) < picks_) {
        toast("ITEM_BOXCHOOSE_NOT_MAX", picks_ - std::ssize(ticked_));
        return;
    }
    STRUCT_NC_ROLE_OPEN_BOXCHOOSE ask{{box_}, count_};
    // A choice carries its total over all the boxes: 5 in each of 4 boxes is sent as 20.
    for (const auto& cell : ticked_)
        ask.choices.push_back({cell->reward().id, product(cell->reward().count, count_), cell->reward().kind});
    request(ask, {.once = true, .log = "SendData NCS_ROLE_OPEN_BOXCHOOSE Error!"});
}

// ---- What the reply does

void ItemChoose::opened(const STRUCT_NS_ROLE_OPEN_BOXCHOOSE& r, const STRUCT_NC_ROLE_OPEN_BOXCHOOSE& asked) {
    // After a refusal the screen stays open with its ticks and count.
    if (!passed(r.result)) return;
    std::vector<RewardItem> rewards;
    // These counts were already multiplied by the number of boxes in open(), so they are shown as
    // they are.
    for (const RewardChooseItem& choice : asked.choices)
        rewards.push_back({.kind = choice.kind, .id = choice.choice, .count = choice.count});
    dismiss();
    mainScene().enterGiftBagPrompt(rewards);
}
