// The spirits of the player's bound weapons, which whetstones raise: a tap feeds some, and quick taps ever more.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/Items/DivineWeapon/spirits.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/kit/Strengthen/QuickFeeding.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Module.h"
#include "protocol/shenbing.h"

// One of them. It runs ahead of the server, so that taps needn't wait.
class SuperWeaponLvUpCCB : public Screen<SuperWeaponLvUpCCB> {
public:
    // The restriction on tapping lives in feed(), not here: the button stays tappable at the
    // highest level and with no whetstones left, and a toast then gives the reason.
    static void describe(Spec& s) { s.click("TuFeiMengJin", &Self::feed, "TuFeiBtn"); }
    void SetData(FeedSupply&, const ShenBingInfoClient&);

private:
    void loaded() override;
    void feed();
    void lvUpCallBack();
    void ItemAnimaEnd();

    // Held weakly, because a row doesn't own the pop-up that counts the whetstones. feed() does
    // nothing once it is gone.
    Weak<FeedSupply> supply_;
    // The row's own copy. feed() moves it ahead before any answer arrives, and SetData replaces it
    // with what the role holds.
    ShenBingInfoClient spirit_;
    // shownLevel_ is the level on the label. It trails spirit_.level while the bar still has laps
    // to run. fedInBurst_ adds up the whetstones since the burst began.
    int shownLevel_ = 0, fedInBurst_ = 0;
    FeedBurst burst_;
    Ref<NewProgressTimer> bar_;
    BIND(Node, ExpFull)
    BIND(Label, HeroLevel, HeroName, num)
    BIND(Sprite, exp, heroicon, spStage)
    BIND(MenuItem, TuFeiBtn)
};
SCREEN(SuperWeaponLvUpCCB)

class SuperWeaponLvUp : public Screen<SuperWeaponLvUp, FeedSupply> {
public:
    static void describe(Spec& s) {
        s.click("Exit", &Self::dismiss, "close")
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .reply(&Self::answered);
    }
    void Show(int itemId, int page);

private:
    void loaded() override { setOperatorState(); }
    void turn(int by);
    void showSupply() override { num->setString("%d", left_); }
    void answered(const STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_RESPONSE&);

    int page_ = 1;
    BIND(NewScrollViewV2, HeroQuickLvScrollView)
    BIND(Label, Page, num)
    BIND(MenuItem, PageUp, PageDown)
};
SCREEN(SuperWeaponLvUp)

void GameMainScene::enterSuperWeaponQuickLvLayer(int itemId) {
    if (!serverAllows(Module::DivineWeapons)) return;
    // With no spirits the pop-up doesn't open at all, so Show() starts with at least one page to
    // count.
    if (role<RoleEquipment>().shenBingInfos.empty()) return toast("SHENBING_LVUP_NOT_SHENBING");
    if (auto* s = pop<SuperWeaponLvUp>(1, 141)) {
        s->Show(itemId, 1);
        s->setVisible(true);
    }
}

// ================================================================ The pop-up

// Every page lists all of them.
void SuperWeaponLvUp::Show(int itemId, int page) {
    // The page count rounds up: 20 spirits give (20 + 9) / 10 = 2 pages, and 21 give 30 / 10 = 3.
    constexpr size_t perPage = 10;
    const auto& spirits = role<RoleEquipment>().shenBingInfos;
    const int pages = int((spirits.size() + perPage - 1) / perPage);
    itemId_ = itemId;
    page_ = page;
    // Read anew from the role on each call, which drops whatever the rows had counted off ahead of
    // the server.
    left_ = Role::self()->GetItemCountByItemId(itemId);
    showSupply();
    Page->setString("%d/%d", page, pages);
    PageUp->setEnabled(page > 1);
    PageDown->setEnabled(page < pages);
    // The pop-up passes itself as the supply, so all rows draw on one count of whetstones.
    const auto fill = [this](SuperWeaponLvUpCCB& row, const auto& spirit) { row.SetData(*this, spirit.second); };
    fillList<SuperWeaponLvUpCCB>(*HeroQuickLvScrollView, spirits, fill);
}

void SuperWeaponLvUp::turn(int by) {
    startListsAnew(*HeroQuickLvScrollView);
    Show(itemId_, page_ + by);
}

// Success needs no redraw, since the row already shows the result. After a refusal the rows are
// filled again from the role, which undoes what feed() had assumed.
void SuperWeaponLvUp::answered(const STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_RESPONSE& r) {
    if (r.result == 0) return;
    toast("SHENBING_LEVEUP_FAIL");
    Show(itemId_, page_);    // as the server has it
}

// ================================================================ A row

void SuperWeaponLvUpCCB::loaded() {
    // These three wait for their occasion: ExpFull for a tap at the highest level, spStage for a
    // star picture that loads, and num for a burst of feeding.
    ExpFull->setVisible(false);
    spStage->setVisible(false);
    num->setVisible(false);
    bar_ = NewProgressTimer::inPlaceOf(*exp);
    bar_->lapCallback = {this, &Self::lvUpCallBack};
}

// How full the bar is, from 0 to 100: 30 of 120 gives 25, and 150 of 120 stops at 100. A level
// without a row, or one whose row asks for no experience, gives 0, which also avoids dividing by
// zero.
static float percentOf(const ShenBingInfoClient& spirit) {
    const ShenBingLvTableData* row = ShenBingLvTableData::getById(spirit.level);
    return row && row->exp > 0 ? std::min(float(spirit.exp) * 100 / float(row->exp), 100.f) : 0;
}

void SuperWeaponLvUpCCB::SetData(FeedSupply& supply, const ShenBingInfoClient& spirit) {
    supply_ = &supply;
    spirit_ = spirit;
    // Both counts start equal, with a negative level taken as 0. From here feed() moves
    // spirit_.level at once, and lvUpCallBack() brings shownLevel_ after it.
    shownLevel_ = spirit_.level = std::max(spirit.level, 0);
    bar_->jumpTo(percentOf(spirit));
    const ShenBingTableData* row = ShenBingTableData::getById(spirit.id);
    const ItemTableData* item = ItemTableData::getById(spirit.id);
    // The supply, the spirit and the bar are set by now. For an id missing from either table the
    // icon and texts are left alone, and feed() makes its own check of the id.
    if (!row || !item) return;
    initItemIconWithID(*heroicon, spirit.id);
    HeroName->setString(row->name);
    HeroName->setColor(getItemColorByQuality(item->quality));
    HeroLevel->setString(levelText(spirit.level));
    if (const auto* star = ShenBingStarTableData::getById(spiritStarOf(spirit).row))
        spStage->setVisible(spStage->initWithFile(star->picture));
}

// Checks, then works out the growth, sends it and shows it at once without waiting for the reply.
// If the server refuses, SuperWeaponLvUp::answered() sets the rows right.
void SuperWeaponLvUpCCB::feed() {
    FeedSupply* supply = supply_.get();
    if (!supply || !ShenBingTableData::getById(spirit_.id)) return;
    if (spirit_.level >= weapons::highestSpiritLevel()) {
        ExpFull->setVisible(true);
        return toast("SHENBING_LVUP_NOT_ENOUGH_LEVEL");
    }
    if (supply->left() <= 0) return toast("SHENBING_LVUP_NOT_ENOUGH_ITEM");

    // A tap can't offer more than is left: with perTap at 8 and 3 whetstones left, it offers 3.
    // The check above ensures at least one is left.
    burst_.perTap = std::min(burst_.perTap, supply->left());
    // The result carries its own count of whetstones. That count, not perTap, is what gets sent,
    // taken from the supply and added to the burst, so the three agree.
    const weapons::SpiritGrowth grown = weapons::spiritAfter(spirit_, burst_.perTap);
    request(STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_REQUEST{spirit_.id, grown.whetstones});
    // Must come before spirit_.level changes, as the difference is the number of laps: from level
    // 5 to 7 adds 2. They are added rather than set, because laps of an earlier tap may still be
    // running.
    bar_->pendingLaps += grown.level - spirit_.level;
    spirit_.level = grown.level;
    spirit_.exp = grown.exp;
    bar_->targetPercent = percentOf(spirit_);
    supply->decTufeiling(grown.whetstones);

    // Each tap restarts the half second, so a burst ends 0.5 s after its last tap and not after
    // its first.
    stop(&Self::ItemAnimaEnd);
    later(0.5f, &Self::ItemAnimaEnd);
    burst_.count(*bar_);
    num->setString("%d", fedInBurst_ += grown.whetstones);
    num->setVisible(true);
}

// Raises the label by one level per lap of the bar, so it climbs in step with the animation
// instead of jumping to spirit_.level. The cap keeps it within the highest level.
void SuperWeaponLvUpCCB::lvUpCallBack() {
    Sound::playSound("Sound/tufei_levelup.ogg");
    shownLevel_ = std::min(shownLevel_ + 1, weapons::highestSpiritLevel());
    HeroLevel->setString(levelText(shownLevel_));
}

// The pause has ended the burst. A fresh FeedBurst puts perTap back to its starting size, so the
// next tap begins small again, and the running total starts from 0.
void SuperWeaponLvUpCCB::ItemAnimaEnd() {
    burst_ = {};
    fedInBurst_ = 0;
    num->setVisible(false);
}
