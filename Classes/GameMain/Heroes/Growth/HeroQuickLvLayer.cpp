// The quick level-up: every tap on a row feeds its hero with experience, or its pet with crystals.
#include "Classes/GameMain/Heroes/Growth/Pet_ExpCCB.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/HeroPages.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/GameMain/widgets/TopItemPage.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "base/Whole.h"
#include "protocol/hero.h"

// One hero's row. A tap raises exp_ at once, gives the bar its new target and laps, and sends the
// request; the bar then calls levelGained lap by lap, which brings the shown level after it.
// endBurst closes a run of taps.
class HeroQuickLvCCB : public Screen<HeroQuickLvCCB> {
public:
    static void describe(Spec& s) { s.click("TuFeiMengJin", &Self::feed, "TuFeiBtn"); }
    void SetData(FeedSupply&, int64_t uuid);

private:
    void loaded() override;
    // Null also for a hero without a table row. levelAt, beginOf, spanOf and room use the result
    // unchecked, so each caller has to test hero() first.
    const Hero* hero() const { return hero_ && hero_.get()->row ? hero_.get() : nullptr; }
    int levelAt(int exp) const { return RoleAssist::getLevelByExp(exp, hero()->row->rarity, hero()->row->heroType); }
    int beginOf(int level) const { return RoleAssist::getBeginExpByLevel(level, hero()->row->rarity, hero()->row->heroType); }
    int spanOf(int level) const { return beginOf(level + 1) - beginOf(level); }
    // Experience he can still take at the player's own level; at 0 or below he is full for now.
    int room() const { return mostExpAt(Role::self()->GetRoleValue(RV_LEVEL), *hero()->row) - exp_; }
    float showExperience(int level);
    void showValues();
    void feed();
    void levelGained();
    void endBurst();

    HeroRef hero_;
    Weak<FeedSupply> supply_;
    int exp_ = 0;      // ahead of the model
    int level_ = 0;    // behind it, as far as the bar has come
    FeedBurst burst_;
    int fedInBurst_ = 0;
    Ref<NewProgressTimer> bar_;
    BIND(Sprite, heroicon, HeroProIcon, exp)
    BIND(Label, HeroName, HeroLevel, ExpInfo, TufeiCount, heroFightpoint, HeroAttack, HeroDefend, HeroHp, HeroSpeed)
    BIND(Node, ExpFull, yichuzheng, yuanjun, iconGuard)
};
SCREEN(HeroQuickLvCCB)

namespace {

constexpr int offeredItems[] = {802, 800, 801};

bool feedsPets(int itemId) { return itemId == CMakeConfigInt::GetValueToInt("CONFIG_PET_SHUIJING_ITEMID1", 0); }

Node* makeHeroFeedRow(FeedSupply& supply, int64_t hero) {
    HeroQuickLvCCB* row = HeroQuickLvCCB::createInstance();
    row->SetData(supply, hero);
    return row;
}

template<class T> std::vector<int64_t> uuidsOf(const std::vector<T*>& things) {
    std::vector<int64_t> uuids;
    for (const T* thing : things) uuids.push_back(thing->info.uuid);
    return uuids;
}

}    // namespace

class HeroQuickLvLayer : public Screen<HeroQuickLvLayer, FeedSupply> {
public:
    static void describe(Spec& s) {
        s.click("Exit", &Self::leave, "close")
            .click("PageUpClick", &Self::turn, "PageUp", -1)
            .click("PageDownClick", &Self::turn, "PageDown", 1)
            .clickEach("expItem%dBtnClick", 0, 2, &Self::choose);
    }
    void Show(int itemId, int page);

private:
    void loaded() override { setOperatorState(); }
    void take(int itemId);
    void showRows(const std::vector<int64_t>& uuids, Node* (*makeRow)(FeedSupply&, int64_t));
    int offered(int place) const;
    void showSupply() override;
    // Another item leaves the rows alone, since they ask the supply for its item at each tap.
    void choose(int offer) { take(offeredItems[offer]); }
    // Show counts pages from 1 and pages_ from 0. Turning forward from the second page gives 1 + 1
    // + 1 = 3, which Show opens as index 2.
    void turn(int by) { Show(itemId_, pages_.page() + 1 + by); }
    void leave();

    Pages pages_;
    BIND(NewScrollViewV2, HeroQuickLvScrollView)
    BIND(MenuItem, PageUp, PageDown)
    Bound<Label> pageText_{*this, "Page"};
    BoundList<Label> names_{*this, "expItem%d_name", 0, 2}, counts_{*this, "expItem%d_num", 0, 2};
    BoundList<Sprite> icons_{*this, "expItem%d_icon", 0, 2};
    BoundList<Node> offers_{*this, "expItem%dBtn", 0, 2}, marks_{*this, "expItem%d_select", 0, 2};
};
SCREEN(HeroQuickLvLayer)

void GameMainScene::enterHeroQuickLvLayer(int itemId) {
    if (auto* s = pop<HeroQuickLvLayer>(1, 15)) {
        s->Show(itemId, 1);
        s->setVisible(true);
    }
}

// ---- The pop-up

void HeroQuickLvLayer::Show(int itemId, int page) {
    take(itemId);
    pages_.open(*HeroQuickLvScrollView, page - 1);
    if (feedsPets(itemId)) {
        std::vector<int64_t> pets = uuidsOf(Role::self()->getSortPetVector());
        // Pets get a single page: were there 8 of them and room for 5, the last 3 of the sorted
        // order would be left out. The minimum keeps resize from adding zero uuids.
        pets.resize(std::min(pets.size(), size_t(pages_.perPage)));
        showRows(pets, makePetFeedRow);
    } else {
        showRows(uuidsOf(Role::self()->getSortHeroVector(calls::heroShownInLineUp())), makeHeroFeedRow);
    }
}

void HeroQuickLvLayer::take(int itemId) {
    itemId_ = itemId;
    // The stock is read from the bag at each opening, page turn and change of item; the rows then
    // draw on it.
    left_ = Role::self()->GetItemCountByItemId(itemId);
    showSupply();
}

void HeroQuickLvLayer::showRows(const std::vector<int64_t>& uuids, Node* (*makeRow)(FeedSupply&, int64_t)) {
    const size_t count = uuids.size();
    pages_.turn(*HeroQuickLvScrollView, 0, count);    // not beyond the last one
    pageText_->setString(pages_.text(count));
    showArrows(pages_, count, *PageUp, *PageDown);
    HeroQuickLvScrollView->clearItem();
    for (size_t i = pages_.first(count); i < pages_.end(count); ++i) HeroQuickLvScrollView->addItem(makeRow(*this, uuids[i]));
    HeroQuickLvScrollView->align({});
}

// What isn't one of them stands alone in the middle: crystals, as pets take nothing else, and wine out of the bag.
int HeroQuickLvLayer::offered(int place) const {
    constexpr int middle = 2;
    // With 800 in use the places hold 802, 800 and 801; with an item outside the array they hold
    // 0, 0 and that item, and showSupply hides a place whose id has no table row.
    if (!std::ranges::count(offeredItems, itemId_)) return place == middle ? itemId_ : 0;
    return offeredItems[place];
}

void HeroQuickLvLayer::showSupply() {
    for (int i = 0; i < icons_.size(); ++i) {
        const ItemTableData* item = ItemTableData::getById(offered(i));
        offers_[i]->setVisible(item);
        if (!item) continue;
        initItemIconWithID(*icons_[i], item->id);
        names_[i]->setString(item->name);
        // The item in use shows left_, the stock the rows share, while the others show what the
        // bag holds.
        counts_[i]->setString("%d", item->id == itemId_ ? left_ : Role::self()->GetItemCountByItemId(item->id));
        marks_[i]->setVisible(item->id == itemId_);
        allowTaps(*offers_[i], item->id != itemId_);
    }
}

void HeroQuickLvLayer::leave() {
    dismiss();
    // The page below was drawn before the feeding, so whichever of the two it is gets refreshed.
    if (mainScene().m_nLayerState == Page::HeroDetail) calls::refreshHeroDetail();
    else calls::refreshLineUp();
}

// ---- A hero's row

void HeroQuickLvCCB::loaded() {
    bar_ = NewProgressTimer::inPlaceOf(*exp);
    bar_->lapCallback = {this, &Self::levelGained};
}

void HeroQuickLvCCB::SetData(FeedSupply& supply, int64_t uuid) {
    constexpr int lastAssistantSlot = 14;
    supply_ = &supply;
    hero_ = uuid;
    if (!hero()) return;
    const ROLE_ITEM_INFO& info = hero()->info;
    exp_ = info.exp;
    level_ = info.level;
    initItemIconWithID(*heroicon, info.itemId);
    HeroName->setString(hero()->itemRow->name);
    HeroProIcon->initWithFile(HeroJobManager::getHeroJobIcon(info.itemId));
    HeroLevel->setString(textOr("LEVEL_FORMAT", "%d级", levelAt(exp_)));
    bar_->jumpTo(showExperience(levelAt(exp_)));
    showValues();
    ExpFull->setVisible(room() <= 0);
    TufeiCount->setVisible(false);
    yichuzheng->setVisible(hero()->inLineup());
    yuanjun->setVisible(info.relationSlot > 0);
    // Slot 15 and above shows both iconGuard and yuanjun, slots 1 to 14 only yuanjun, and 0
    // neither.
    iconGuard->setVisible(info.relationSlot > lastAssistantSlot);
}

// It answers how full the bar should be.
float HeroQuickLvCCB::showExperience(int level) {
    // With a level that begins at 1000, a next one at 1500 and exp_ at 1200, within is 200, span
    // 500 and the bar 40 percent.
    const int within = exp_ - beginOf(level), span = spanOf(level);
    ExpInfo->setString(expText(level, within, span));
    if (level >= topHeroLevel()) return 100;
    // A span of 0 would divide by zero, and experience beyond this level has no place on its bar,
    // so both give 0.
    return span > 0 && within < span ? float(within) * 100 / float(span) : 0;
}

void HeroQuickLvCCB::showValues() {
    const PVPFightAttr fighter = hero()->getPvpFightAttr();
    HeroAttack->setString("%d", fighter.getAttack());
    HeroDefend->setString("%d", fighter.getArmor());
    HeroHp->setString("%d", fighter.m_maxHp);
    HeroSpeed->setString("%d", toInt(fighter.getSpeed()));
    heroFightpoint->setString("%d", RoleAssist::calculateFightPoint_Hero_PvP(*hero()));
}

void HeroQuickLvCCB::feed() {
    FeedSupply* supply = supply_.get();
    if (!supply || !hero()) return;
    if (supply->left() <= 0) return toast("HERO_LVUP_NOT_ENOUGH_TUFEILING");
    if (levelAt(exp_) >= topHeroLevel()) return toast("HERO_NOT_ENOUGH_LEVEL");
    if (room() <= 0) return toast("HERO_LVUP_NOT_ENOUGH_LEVEL");
    const int each = RoleAssist::getTufeiExp(supply->itemId());
    // Without this an item that gives nothing would make the next line divide by zero.
    if (each <= 0) return;
    // The last item may be partly wasted: with each at 500, room at 1250, 7 left and perTap at 10,
    // (1250 - 1) / 500 + 1 allows 3 items, and gain is cut from 1500 to 1250. The lowered count
    // goes back into perTap too.
    const int count = burst_.perTap = std::min({burst_.perTap, supply->left(), (room() - 1) / each + 1});
    const int gain = std::min(count * each, room());

    // Read before exp_ grows, as the difference is the number of laps: from level 12 to 14 the bar
    // gets 2 more.
    const int levelBefore = levelAt(exp_);
    exp_ += gain;
    bar_->targetPercent = showExperience(levelAt(exp_));
    bar_->pendingLaps += levelAt(exp_) - levelBefore;
    supply->decTufeiling(count);
    request(STRUCT_NCS_ROLE_HERO_TRAIN_FAST_REQUEST{hero_.uuid, supply->itemId(), count, gain},
            {.log = "SendData NC_ROLE_HERO_TRAIN_FAST Error!"});

    // Each tap puts the end off, so the burst ends only after a pause in the tapping.
    stop(&Self::endBurst);
    later(1, &Self::endBurst);
    burst_.count(*bar_);
    TufeiCount->setString("%d", fedInBurst_ += count);
    TufeiCount->setVisible(true);
}

void HeroQuickLvCCB::levelGained() {
    constexpr int levelsOfBonds[] = {15, 30};
    Sound::playSound("Sound/tufei_levelup.ogg");
    if (!hero()) return;
    // Only the level shown is capped, not level_ itself: with the player at 40, a lap that makes
    // level_ 41 still shows 40.
    const int level = std::min(++level_, Role::self()->GetRoleValue(RV_LEVEL));
    HeroLevel->setString(textOr("LEVEL_FORMAT", "%d级", level));
    showExperience(level);
    // level_ rises by one a lap, so a tap worth several levels doesn't skip 15 or 30.
    if (std::ranges::count(levelsOfBonds, level)) mainScene().popTipsAfterUnlockRelation();
    showValues();
}

void HeroQuickLvCCB::endBurst() {
    // A fresh FeedBurst brings perTap back to its starting value for the next run of taps.
    burst_ = {};
    fedInBurst_ = 0;
    TufeiCount->setVisible(false);
    if (hero()) showValues();    // the bar may have been faster than the server
}
