// The screen on which a mount eats others for its ranks, and the pop-up of a new rank.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Mount/feed.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/mount.h"

// ================================================================ The screen

class HorseTransform : public Screen<HorseTransform>, public MaterialTaker {
public:
    static void describe(Spec& s) {
        s.click("closeBtn_handler", &Self::closeBtn_handler, "closeBtn")
            .click("qianghuaBtn_handler", &Self::qianghuaBtn_handler, "qianghuaBtn")
            .click("menuCallbackChange", &Self::menuCallbackChange, "miChange")
            .reply(&Self::fed);
    }
    void setData(MountRef);
    void setReturnState(int state) { returnState_ = state; }

    const Selection& selection() const override { return selection_; }
    // Answers how many pieces were really taken, 0 or 1 here, so the caller can tell a refusal.
    int addUUID(int64_t uuid, int count, bool tip) override;
    void removeUUID(int64_t uuid, int count) override;

private:
    void loaded() override { bar_ = gauge(*expProgressSprite, Grow::Right); }
    void refresh();
    void showLook(const Flag&, bool rises);
    void showExtraAttribute(const Flag&, int newRank);
    void showBar(const Flag&, int gain);
    const char* refusalOfMore(const Flag&) const;
    void closeBtn_handler() { leaveMount(mount_, returnState_ == MountReturn::ToRider); }
    void qianghuaBtn_handler();
    void sendMsg();
    void menuCallbackChange();
    void fed(const STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE&);

    MountRef mount_;
    // Taken in setData and compared in fed: the bag holds only the mount's present state, so
    // without this copy a gained rank couldn't be noticed.
    ROLE_ITEM_INFO record_;    // as it was before the feeding
    Selection selection_;
    int returnState_ = MountReturn::ToBag;
    Gauge bar_;
    BIND(Sprite, horseImage, spStage, expProgressSprite)
    BIND(Label, horseName, lblHorseTips, horseattrName, horseAttrValue, horseExtraName, horseExtraValue, horsepreviewExtraValue)
    BIND(Label, expNum, lblCost, lblGrass)
    BIND(Node, NodeExtra, lblTransformOpen, lblNochooese, horsePreviewArrow2, noFeed)
    BIND(MaterialList, list)
};
SCREEN(HorseTransform)

HorseTransform* GameMainScene::getHorseTransform() { return live<HorseTransform>(); }

void GameMainScene::enterHorseTransForm(int64_t mount) {
    if (auto* s = page<HorseTransform>()) {
        // The way back is decided only on arrival from another page. When a pop-up over this page
        // leads here again, the first decision holds. The state must be read before the next line
        // changes it.
        if (m_nLayerState != Page::MountTransform)
            s->setReturnState(m_nLayerState == Page::HeroInfo ? MountReturn::ToRider : MountReturn::ToBag);
        setCurrentLayerState(Page::MountTransform);
        showBar(false);
        s->setVisible(true);
        s->setData(mount);
    }
}

void calls::setMountTransformReturn(int state) {
    if (auto* s = mainScene().getHorseTransform()) s->setReturnState(state);
}

void HorseTransform::setData(MountRef ref) {
    mount_ = ref;
    // Old choices may have been eaten by the last feeding, so they go before the new feed sets the
    // limits. The list and the limits are made from the same stacks. Without a mount the feed is
    // empty and refresh leaves at once.
    selection_.clear();
    const Flag* mount = ref.get();
    const std::vector<Stack> feed = mount ? feedFor(*mount, isFodderForRank) : std::vector<Stack>();
    if (mount) record_ = mount->info;
    selection_.limitTo(feed);
    list->show(feed, OverlayFor::Mounts);
    noFeed->setVisible(feed.empty());
    refresh();
}

// ---- How it draws itself

void HorseTransform::refresh() {
    const Flag* mount = mount_.get();
    if (!mount) return;
    const FeedWorth worth = worthOf(selection_);
    // The screen previews the mount as if the chosen feed were eaten already; the mount itself
    // isn't changed. Picture, stage, extra attribute and cost follow forRank, while the bar has a
    // sum of its own, onRankBar.
    const int newRank = rankAfter(*mount, worth.forRank);
    const bool rises = newRank > rankOf(*mount);
    showLook(*mount, rises);
    showPromotion(*spStage, newRank);
    (rises ? blink : unblink)(*spStage);

    const FlagTip main = mainAttributeOf(mount->row);
    horseattrName->setString(main.name);
    horseAttrValue->setString(main.value);
    showExtraAttribute(*mount, newRank);
    showBar(*mount, worth.onRankBar);
    lblCost->setString("%d", grassFor(*mount, worth.forRank));
    lblGrass->setString("%d", Role::self()->GetItemCountByItemId(spiritGrass));
}

// The first rank makes another mount of it.
void HorseTransform::showLook(const Flag& mount, bool rises) {
    // A copy, so that resetStaticData leaves the mount in the bag alone. The new look needs a row
    // in both tables, or the present one stays. Colour and description are those of the real mount
    // in either case.
    Flag shown = mount;
    if (rises && mount.row && FlagTableData::getById(mount.row->promoted) && ItemTableData::getById(mount.row->promoted))
        shown.resetStaticData(mount.row->promoted);
    if (shown.row) horseImage->initWithFile(shown.row->icon);
    horseName->setString(shown.itemRow->name);
    horseName->setColor(getItemColorByQuality(mount.itemRow->quality));
    lblHorseTips->setString(mount.itemRow->description);
}

void HorseTransform::showExtraAttribute(const Flag& mount, int newRank) {
    const int type = mount.info.mountAttribute, rank = rankOf(mount);
    NodeExtra->setVisible(mount.hasZhuanLing());
    lblTransformOpen->setVisible(!mount.hasZhuanLing());
    lblNochooese->setVisible(type == 0);
    const FlagTip now = extraAttributeAt(type, rank);
    horseExtraName->setString(now.name);
    horseExtraValue->setString(now.value);
    horsepreviewExtraValue->setString(extraAttributeAt(type, newRank).value);
    // The arrow needs an attribute and a higher rank than now. The previewed value blinks on the
    // same condition, read back from the arrow.
    horsePreviewArrow2->setVisible(type != 0 && newRank > rank);
    showBlinking(*horsepreviewExtraValue, horsePreviewArrow2->isVisible());
}

void HorseTransform::showBar(const Flag& mount, int gain) {
    const int rank = rankAfter(mount, gain);
    const ZhuanLingTableData *reached = ZhuanLingTableData::getById(rank), *next = ZhuanLingTableData::getById(rank + 1);
    // The bar counts within one rank: the experience of the ranks already reached is taken off. If
    // expUpToRank(1) is 100 and the row of rank 2 asks 200, a mount with 80 that gains 70 has 150,
    // reaches rank 1 and shows 50/200. With no next rank both numbers are the last row's, which
    // gives a full bar.
    const int64_t need = next ? next->exp : reached ? reached->exp : 0;
    const int64_t exp = next ? int64_t(mount.info.mountRankExp) + gain - expUpToRank(rank) : need;
    expNum->setString("%d/%d", exp, need);
    bar_.set(exp, need);
}

// ---- What each tap does

// Null while it can eat more.
const char* HorseTransform::refusalOfMore(const Flag& mount) const {
    // A rank is the last when the table has no row after it.
    const auto isLast = [](int rank) { return !ZhuanLingTableData::getById(rank + 1); };
    // Two reasons with different words: the mount is at the last rank already, or the feed chosen
    // so far will take it there.
    if (isLast(rankOf(mount))) return "HORSE_LEVEL_MAX";
    return isLast(rankAfter(mount, worthOf(selection_).full)) ? "ZHUANLING_EXP_MAN" : nullptr;
}

// One piece for each tap, however fast they come.
int HorseTransform::addUUID(int64_t uuid, int, bool) {
    const Flag* mount = mount_.get();
    if (!mount) return 0;
    if (const char* refusal = refusalOfMore(*mount)) {
        toast(refusal);
        return 0;
    }
    // The piece is added first, because the cost depends on the whole selection with it. If three
    // pieces cost 30 grass, four cost 40 and he holds 35, the fourth is taken out again and the
    // answer is 0. Nothing needs redrawing then, as refresh comes only after success.
    if (!selection_.add(uuid, 1)) return 0;
    if (!holdsItems(spiritGrass, grassFor(*mount, worthOf(selection_).full), "PROMOTE_NOHAVE_LINGCAO")) {
        selection_.remove(uuid, 1);
        return 0;
    }
    refresh();
    return 1;
}

void HorseTransform::removeUUID(int64_t uuid, int count) {
    selection_.remove(uuid, count);
    refresh();
}

constexpr ConsumeTipsType feedPreciousMounts = 51;
static const ConsumeKinds questions{{.kind = feedPreciousMounts, .group = "MountQuestions.NodeHorse"}};

void HorseTransform::qianghuaBtn_handler() {
    // Precious feed is asked about first, and sendMsg runs only from the answer; other feed goes
    // straight to it.
    if (selection_.holdsPrecious()) pay({.kind = feedPreciousMounts, .of = RV_LEVEL}, {this, &Self::sendMsg});
    else sendMsg();
}

void HorseTransform::sendMsg() {
    // Checked here and not in the tap's handler, so that both ways to this point pass it.
    if (selection_.empty()) toast("PROMOTE_NO_HAVE_HORSE");
    else request(STRUCT_ROLE_FLAGE_SHENGJIE_REQUEST{mount_.uuid, selection_.counts()}, {.once = true});
}

void HorseTransform::menuCallbackChange() {
    if (mount_ && mount_.get()->hasZhuanLing()) mainScene().enterHorseExtraArrt(mount_.uuid);
    else toast("PROMOTE_SETSHUXING_WEISHENGJIE");
}

// ---- What the reply does

void HorseTransform::fed(const STRUCT_ROLE_FLAGE_SHENGJIE_RESPONSE& r) {
    // A refusal leaves the selection as it was, so he can try again without choosing anew.
    if (!r.success) {
        toast("PROMOTE_ZHUANLING_SHIBAI");
        return;
    }
    if (mount_ && r.mountUuid == mount_.uuid) {
        // The mount in the bag must have its new experience by now. Its rank is compared with that
        // of the record: if rank 1 begins at 100, going from 80 to 150 opens the pop-up, and going
        // from 80 to 90 gives only a notice.
        if (rankOf(*mount_.get()) > RoleAssist::GetJieLvByExp(record_.mountRankExp))
            mainScene().enterHorseLvUpNew(record_, mount_.uuid);
        else toast("PROMOTE_EXP_UP_NO_LV");
    }
    // Comes last, since it overwrites record_, which the comparison and the pop-up still need.
    setData(mount_);
}

// ================================================================ A new rank

class HorseLvUpNew : public Screen<HorseLvUpNew, PopLayerInterface> {
public:
    // Both ways out lead to leave, so closing the pop-up can't skip the choice after the first
    // rank.
    static void describe(Spec& s) {
        s.click("qianghuaBtn_handler", &Self::leave, "qianghuaBtn").click("menuCallbackClose", &Self::leave);
    }
    void setHorse(const ROLE_ITEM_INFO& before, MountRef);

private:
    void leave();

    MountRef mount_;
    bool choosesNext_ = false;    // after its first rank
    BIND(Sprite, oldImage, newImage, oldlvbg, Newlvbg)
    BIND(Label, heroExtraName, heroExtraValue, heropreviewExtraValue)
    BIND(Node, NodeExtra, NodeExtraDetail, lblNoChooese)
};
SCREEN(HorseLvUpNew)

void GameMainScene::enterHorseLvUpNew(const ROLE_ITEM_INFO& before, int64_t mount) {
    if (auto* s = pop<HorseLvUpNew>(1)) {
        s->setHorse(before, mount);
        s->setVisible(true);
    }
}

// The old side is drawn from the record and the new side from the bag. If the mount is gone, only
// the old side is filled in and no choice follows.
void HorseLvUpNew::setHorse(const ROLE_ITEM_INFO& before, MountRef ref) {
    const Flag* mount = ref.get();
    const int oldRank = RoleAssist::GetJieLvByExp(before.mountRankExp), type = before.mountAttribute;
    mount_ = ref;
    // True for a step from rank 0, false from 1 to 2.
    choosesNext_ = oldRank == 0 && mount && mount->hasZhuanLing();
    initItemIconWithID(*oldImage, before.itemId);
    showPromotion(*oldlvbg, oldRank);
    showPromotion(*Newlvbg, mount ? rankOf(*mount) : 0);
    NodeExtra->setVisible(mount);
    if (!mount) return;

    initItemIconWithID(*newImage, mount->info.itemId);
    lblNoChooese->setVisible(type == 0);
    NodeExtraDetail->setVisible(type != 0);
    // The same attribute at two ranks. Its type comes from the record, as feeding for ranks and
    // choosing the attribute are separate requests.
    const FlagTip old = extraAttributeAt(type, oldRank);
    heroExtraName->setString(old.name);
    heroExtraValue->setString(old.value);
    heropreviewExtraValue->setString(extraAttributeAt(type, rankOf(*mount)).value);
}

void HorseLvUpNew::leave() {
    // After the first rank the choice opens at once; otherwise the page of ranks is entered again.
    if (choosesNext_) mainScene().enterHorseExtraArrt(mount_.uuid);
    else mainScene().enterHorseTransForm(mount_.uuid);
}
