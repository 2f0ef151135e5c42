// The lord's war flag: items light ten balls in each of its stages, and every ball strengthens the line-up.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleMansion.h"
#include "Classes/GameMain/Estate/WarFlag/MasterFlag.h"
#include "Classes/GameMain/Estate/WarFlag/flags.h"
#include "Classes/GameMain/Estate/strips.h"
#include "Classes/GameMain/kit/Strengthen/RapidTap.h"
#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/MansionRules.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/LordTables.h"
#include "Classes/public/names/ItemType.h"
#include "Classes/public/names/Page.h"
#include "base/CountOn.h"
#include "protocol/mount.h"

using mansion::silverForExp;

struct MaterFlagHelp : Help<MaterFlagHelp> {};
SCREEN(MaterFlagHelp)

void GameMainScene::enterMasterFlagHelp() {
    if (auto* s = pop<MaterFlagHelp>(1, 1020)) s->setVisible(true);
}

// ---- What can be fed

// So many of each item, by its id.
using Materials = std::map<int, int>;

// Whatever is in use must not be offered as fodder: heroes in the line-up or in a slot, gear with
// an owner, mounts in the fight.
static bool isFree(const Item& item) {
    const ROLE_ITEM_INFO& info = item.info;
    switch (item.itemRow->type) {
        case ItemType::Hero: return !info.fightPos && info.relationSlot < 1;
        case ItemType::Equipment:
        case ItemType::Treasure: return info.ownerUuid <= 0;
        case ItemType::Mount: return !info.fightPos;
        default: return true;
    }
}

// The least trained first: of two mounts that look alike here, a player keeps the one he has cared for.
static std::vector<const Item*> fodder() {
    std::vector<const Item*> items;
    // A feedExp of at least 1 is required here, and MasterFlagStuff::add relies on it when it
    // divides by that value.
    for (const Item* item : Role::self()->bag.getAllItems())
        if (item->itemRow && item->itemRow->feedExp >= 1 && isFree(*item)) items.push_back(item);
    // mountRankExp weighs before exp. The order matters in feed(), which takes from the front.
    std::ranges::stable_sort(items, {}, [](const Item* item) { return std::pair(item->info.mountRankExp, item->info.exp); });
    return items;
}

static int expOf(const Materials& all) {
    // Added up in 64 bits and capped at the end, so a huge selection can't turn negative. Ids
    // without a row count for nothing.
    int64_t sum = 0;
    for (const auto& [id, count] : all)
        if (const ItemTableData* row = ItemTableData::getById(id)) sum += int64_t(row->feedExp) * count;
    return int(std::min<int64_t>(sum, INT32_MAX));
}

// ---- Cells

// One material. A tap adds some of it, as long as the next ball can use it.
class MasterFlagStuff : public Screen<MasterFlagStuff> {
public:
    static void describe(Spec& s) { s.click("iconClick", &Self::add, "miClick").click("shanchuClick", &Self::remove, "shanchu"); }
    using Chosen = Callback<int, int>;    // the item, and how many of it
    void setData(int itemId, int owned, const Materials& selection, const Chosen&);

private:
    void add();
    void remove();
    void show();

    // chosen_ stays between 0 and owned_ and is this cell's share of the page's selection.
    int itemId_ = 0, owned_ = 0, chosen_ = 0;
    const Materials* selection_ = nullptr;    // the page's, which holds the cells
    Chosen changed_;
    RapidTap taps_{*this};
    BIND(Sprite, icon)
    BIND(MenuItemImage, miClick, shanchu)
    BIND(Label, name, num)
};
SCREEN(MasterFlagStuff)

class MasterFlagStuffCCB : public Screen<MasterFlagStuffCCB> {
public:
    BoundList<MasterFlagStuff> items{*this, "item%d", 1, 5};
};
SCREEN(MasterFlagStuffCCB)

// The strip of stages. Earlier ones can be looked at.
class MasterFlagButton : public Screen<MasterFlagButton> {
public:
    static void describe(Spec&);
    void setData(int stage);
    void showStage(int stage);

    // To be set before a button can be tapped; the page does so as soon as it has made the strip.
    Callback<int> chosen;

private:
    void choose(int stage) { chosen(stage); }

    BoundList<MenuItemImage> buttons_{*this, "flag%d", 1, warflag::stages};
    // Two are spelt otherwise.
    BoundList<Sprite> first_{*this, "Light%d", 1, 19}, then_{*this, "Light%d", 21, 23};
    Bound<Sprite> twentieth_{*this, "Ligh20"}, last_{*this, "Ligh24"};
};
SCREEN(MasterFlagButton)

// ---- The page

class MasterFlagLayer : public Screen<MasterFlagLayer> {
public:
    static void describe(Spec& s) {
        s.click("closeClick", &Self::leave, "close")
            .click("helpClick", &Self::openHelp, "bangzhu")
            .click("qianghuaBtn_handler", &Self::feed, "qianghuaBtn")
            .reply(&Self::fed);
    }
    void refresh();
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;

private:
    void loaded() override;
    void showMaterials();
    void showTotals();
    void showStage(int stage);
    void showProgress();

    void look(int stage);
    void select(int itemId, int count);
    void leave();
    void openHelp() { mainScene().enterMasterFlagHelp(); }
    void feed();
    void fed(const STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE&);

    int viewed_ = 1;    // the stage whose flag is up
    // The exp that the drawn figures belong to. After a feeding it lags behind the role's until
    // refresh(), and fed() and look() go by that difference.
    int shownExp_ = 0;
    // The cells hold its address, so it is cleared and changed in place.
    Materials selection_;
    // Made once in loaded() and kept; refresh() only updates it.
    Ref<MasterFlagButton> strip_;
    // Weak, as the flag goes with the children of flagNode_ whenever a stage is drawn.
    Weak<MasterFlag> flag_;
    Gauge progress_;
    bool swipes_ = false;

    Bound<Node> flagNode_{*this, "flag"};
    BIND(Node, dianliang)
    BIND(MenuItemImage, bangzhu, close, qianghuaBtn)
    BIND(Label, expNum, jihuo, weijihuo, quanjuntxt, lightTXT, flagLVMAX, cost, onestar, lblQianghuaBtn)
    Bound<Label> totals_[4] = {{*this, "heroattack"}, {*this, "herodefand"}, {*this, "herohp"}, {*this, "herospeed"}};
    BIND(Sprite, expProgressSprite)
    BIND(NewScrollViewV2, list)
    BIND(ScrollView, buttonlist)
};
SCREEN(MasterFlagLayer)

void GameMainScene::enterMasterFlagLayer() {
    if (auto* s = page<MasterFlagLayer>()) {
        s->setVisible(true);
        setCurrentLayerState(Page::WarFlag);
        showBar(false);
        s->refresh();
    }
}

void MasterFlagLayer::loaded() {
    progress_ = gauge(*expProgressSprite, Grow::Right);
    strip_ = MasterFlagButton::createInstance();
    strip_->chosen = {this, &Self::look};
    buttonlist->setContainer(strip_.get());
    setTouchSwallow(false);
    setTouchEnabled(true);
}

void MasterFlagLayer::leave() {
    // The same number as mansion::Foreyard, one of the two tabs that MasterhouseMain::open
    // accepts.
    constexpr int foreyard = 0;
    mainScene().enterMasterhouseLayer(foreyard);
}

// ---- Drawing

void MasterFlagLayer::refresh() {
    // A refresh goes back to the current stage, whichever one was being looked at.
    const int stage = warflag::position().stage;
    // Must be set before showTotals, which works from it.
    shownExp_ = role<RoleMansion>().warFlag.exp;
    showMaterials();
    strip_->setData(stage);
    showStage(stage);
    showTotals();
}

// The commonest first, five in a row.
void MasterFlagLayer::showMaterials() {
    std::map<std::pair<int, int>, int> owned;    // by quality and item
    // Several stacks of one item are added up into one cell; feed() later divides the chosen
    // number among the stacks again.
    for (const Item* item : fodder()) countOn(owned[{item->itemRow->quality, item->itemRow->id}], item->info.count);
    // The new cells start with nothing chosen, so the selection has to be emptied along with them.
    selection_.clear();
    list->clearItem();
    MasterFlagStuffCCB* row = nullptr;
    int column = 0;
    for (const auto& [key, count] : owned) {
        if (!row || column == row->items.size()) {
            row = &addCell<MasterFlagStuffCCB>(*list);
            // A row comes with five cells, and those without an item must stay hidden. Seven kinds
            // make two rows, the second with two cells visible.
            for (const auto& cell : row->items) cell->setVisible(false);
            column = 0;
        }
        row->items[column]->setVisible(true);
        row->items[column++]->setData(key.second, count, selection_, {this, &Self::select});
    }
    list->align({});
}

void MasterFlagLayer::showTotals() {
    const std::map<int, int> sums = RoleAssist::GetZhanQiTotlePropVal(shownExp_);
    for (int kind = 0; kind < int(std::size(totals_)); ++kind) {
        // The place in totals_ is the kind of the bonus: 0 attack, 1 defence, 2 hp, 3 speed. A
        // kind without a sum shows 0.
        const auto sum = sums.find(kind);
        totals_[kind]->setString("%d", sum == sums.end() ? 0 : sum->second);
    }
}

void MasterFlagLayer::showStage(int stage) {
    const STRUCT_ZHANQI_CURZHANQIDATA now = warflag::position();
    const ZhanQiTableData* current = ZhanQiTableData::getById(now.stage);
    // Checked before anything is touched, so without a row the page keeps its last picture.
    if (!current) return;
    viewed_ = stage;
    strip_->showStage(stage);
    // Stages count from 1, places in the strip from 0.
    showCell(*buttonlist, stage - 1, warflag::stages);
    flagNode_->removeAllChildren();
    if (MasterFlag* flag = MasterFlag::ofStage(stage)) {
        // An earlier stage has its balls lit in full, the current one as many as its level, a
        // later one none.
        flag->setData(stage < now.stage ? warflag::balls : stage == now.stage ? now.level : 0);
        flagNode_->addChild(flag);
        flag_ = flag;
    }
    // buffValue is in tenths of a percent: 25 reads +2.5%.
    if (const ZhanQiTableData* row = ZhanQiTableData::getById(stage))
        quanjuntxt->setString("%s+%g%%", warflag::nameOfBonus(row->buffKind), row->buffValue / 10.0);

    // Feeding is possible in a stage that isn't complete and while the role may add exp. Not
    // complete but not allowed shows onestar instead, and the list, the button and the price go.
    const bool complete = stage < now.stage || now.level >= warflag::balls, hungry = role<RoleMansion>().warFlag.canAddExp;
    jihuo->setVisible(complete);
    weijihuo->setVisible(!complete);
    flagLVMAX->setVisible(complete);
    onestar->setVisible(!complete && !hungry);
    const bool feeds = !complete && hungry;
    list->setVisible(feeds);
    qianghuaBtn->setEnabled(feeds);
    if (Node* price = cost->getParent()) price->setVisible(feeds);
    // Also covers a level beyond the row's list, which the index below couldn't take.
    if (complete || size_t(now.level) >= current->levels.size()) {
        progress_.set(1, 1);
        expNum->setString("");
        lightTXT->setString("---");
        return;
    }
    // The level counts the lit balls, so it is also the index of the next: with 3 lit, levels[3]
    // describes the fourth. An earlier stage has returned above, so current is the right row here.
    const ZhanQiLvlVal& next = current->levels[size_t(now.level)];
    lightTXT->setString("%s+%d", warflag::nameOfBonus(next.kind), next.value);
    showProgress();
}

void MasterFlagLayer::showProgress() {
    const STRUCT_ZHANQI_CURZHANQIDATA now = warflag::position();
    const ZhanQiTableData* row = ZhanQiTableData::getById(now.stage);
    if (!row || size_t(now.level) >= row->levels.size()) return;
    // The bar stops at what the ball needs. With 30 there, 90 chosen and 100 needed it reads
    // 100/100, while the cost below still counts the full 90.
    const int chosen = expOf(selection_), needed = row->levels[size_t(now.level)].exp,
              shown = std::min(plus(chosen, now.exp), needed);
    progress_.set(shown, needed);
    expNum->setString("%d/%d", shown, needed);
    cost->setString("%d", product(chosen, silverForExp));
}

void MasterFlagButton::describe(Spec& s) {
    constexpr int plain = 4, named = 8;    // those between are spelt otherwise
    s.clickEach("Flag_%dClick", 1, plain, &Self::choose);
    // Stage 5 is reached by Flag1_1Click and stage 8 by Flag4_1Click, and the last argument hands
    // choose() the true stage.
    for (int i = plain + 1; i <= named; ++i) s.click(format("Flag%d_1Click", i - plain).c_str(), &Self::choose, {}, i);
    s.clickEach("Flag_%dClick", named + 1, warflag::stages, &Self::choose);
}

void MasterFlagButton::setData(int stage) {
    for (int i = 0; i < buttons_.size(); ++i) {
        // Stages up to the current one can be tapped, later ones can't. Index i stands for stage i
        // + 1.
        buttons_[i]->setEnabled(i < stage);
        if (i + 1 == stage) buttons_[i]->selected();
        else buttons_[i]->unselected();
    }
}

void MasterFlagButton::showStage(int stage) {
    for (int i = 0; i < first_.size(); ++i) first_[i]->setVisible(i + 1 == stage);
    // then_ begins with stage 21, so stage 22 lights then_[1].
    for (int i = 0; i < then_.size(); ++i) then_[i]->setVisible(i + 21 == stage);
    twentieth_->setVisible(stage == 20);
    last_->setVisible(stage == 24);
}

// ---- Choosing

void MasterFlagStuff::setData(int itemId, int owned, const Materials& selection, const Chosen& changed) {
    itemId_ = itemId;
    owned_ = owned;
    chosen_ = 0;
    // Points to the selection of the whole page, not of this cell, because silver and exp are
    // shared by the cells.
    selection_ = &selection;
    changed_ = changed;
    if (const ItemTableData* row = ItemTableData::getById(itemId)) {
        name->setString(row->name);
        name->setColor(getItemColorByQuality(row->quality));
        initItemIconWithID(*icon, itemId);
    }
    show();
}

void MasterFlagStuff::show() {
    // With two of seven chosen it reads 2/7, with none just 7.
    num->setString(chosen_ > 0 ? format("%d/%d", chosen_, owned_) : format("%d", owned_));
    shanchu->setVisible(chosen_ > 0);
}

void MasterFlagStuff::add() {
    const ItemTableData* item = ItemTableData::getById(itemId_);
    if (!role<RoleMansion>().warFlag.canAddExp) return toast("MASTER_FLAG_CANNOT_LEVELUP");
    if (chosen_ >= owned_ || !changed_) return;
    // The silver that remains once everything chosen so far, in whatever cell, has been paid for.
    const int exp = expOf(*selection_), left = minus(Role::self()->GetRoleValue(RV_SILVER), product(exp, silverForExp));
    // How many more pieces that pays for, rounded down. Without an item row it is 0, so the code
    // further down can count on the item.
    const int affordable = item ? left / (item->feedExp * silverForExp) : 0;
    if (affordable <= 0) return toast("MASTER_FLAG_NO_YINBI");

    const STRUCT_ZHANQI_CURZHANQIDATA now = warflag::position();
    const ZhanQiTableData* row = ZhanQiTableData::getById(now.stage);
    if (!row || size_t(now.level) >= row->levels.size()) return;
    // What the next ball still lacks: of 100 needed, with 40 chosen and 25 already there, 35.
    const int missing = row->levels[size_t(now.level)].exp - exp - now.exp;
    // Rounded up, so the last piece may overshoot: 35 missing at 10 a piece gives (35 + 9) / 10 =
    // 4.
    const int useful = missing > 0 ? (missing + item->feedExp - 1) / item->feedExp : 0;
    if (useful < 1) return toast("MASTER_FLAG_EXP_FULL");
    // The limit is the least of what the ball can use, what is left of the item and what the
    // silver allows. All three are at least 1 here.
    chosen_ += taps_.add(std::min({useful, owned_ - chosen_, affordable}));
    show();
    // The page enters the new number into the shared selection, so the next tap in any cell
    // reckons with it.
    changed_(itemId_, chosen_);
}

void MasterFlagStuff::remove() {
    if (chosen_ < 1) return;
    // Mirrors add(), with the chosen number as the limit.
    chosen_ -= taps_.remove(chosen_);
    show();
    changed_(itemId_, chosen_);
}

void MasterFlagLayer::select(int itemId, int count) {
    // A count of 0 leaves no entry behind, as feed() takes an empty map to mean that nothing is
    // chosen.
    if (count > 0) selection_[itemId] = count;
    else selection_.erase(itemId);
    showProgress();
}

// ---- Looking at other stages

bool MasterFlagLayer::ccTouchBegan(stage::Touch& touch) {
    // Brings the origin of a node into the page's coordinates, as the nodes may have different
    // parents.
    const auto heightOf = [this](const Node& node) { return convertToNodeSpace(node.convertToWorldSpace({})).y; };
    const float y = convertToNodeSpace(touch.location).y;
    // Swipes count between the exp figure and the strip of stages, so scrolling in either list
    // doesn't turn the flag.
    return swipes_ = isShown() && y > heightOf(*expNum) && y < heightOf(*buttonlist);
}

// One touch turns one stage.
void MasterFlagLayer::ccTouchMoved(stage::Touch& touch) {
    if (!swipes_ || !swiped(touch)) return;
    swipes_ = false;
    const int stage = viewed_ + swiped(touch);
    // One can go back to the first stage but not beyond the current one.
    if (stage >= 1 && stage <= warflag::position().stage) look(stage);
}

// While balls light up the figures are still those from before, and the lights go with their flag.
void MasterFlagLayer::look(int stage) {
    // Drawing another stage removes the flag whose lights would have called refresh(), so it is
    // made up for here. It goes to the current stage first, and the line below then to the one
    // wished for.
    if (shownExp_ != role<RoleMansion>().warFlag.exp) refresh();
    showStage(stage);
}

// ---- Feeding

void MasterFlagLayer::feed() {
    if (selection_.empty()) return toast("MASTER_FLAG_HAD_NOT_CAILIAO");
    // Reckoned in 64 bits, since exp times its price may exceed an int.
    if (Role::self()->GetRoleValue(RV_SILVER) < int64_t(expOf(selection_)) * silverForExp) return mainScene().enterCommGoldTip();
    STRUCT_NCS_ROLE_ZHANQI_ADDEXP_REQUEST ask;
    // A copy to count down, so the selection survives if the player doesn't confirm.
    Materials left = selection_;
    // The chosen number of an item is spread over its stacks from the front: 5 wanted from stacks
    // of 3 and 4 takes 3 and then 2. Items not chosen come out as 0 and are passed over.
    for (const Item* item : fodder())
        if (int& count = left[item->itemRow->id]; count > 0) {
            ask.materials[item->info.uuid] = std::min(count, item->info.count);
            // count refers into left, so the next stack of the same item sees what remains.
            count -= ask.materials[item->info.uuid];
        }
    confirmUse(ask.materials, *this, ask);
}

// The lights of the balls come before the new figures.
void MasterFlagLayer::fed(const STRUCT_NCS_ROLE_ZHANQI_ADDEXP_RESPONSE& r) {
    if (r.result != 0) return;
    broadcast(roleChanged);
    STRUCT_ZHANQI_CURZHANQIDATA before{};
    // shownExp_ still holds the exp from before the feeding, so the old position is worked out
    // from it. It must not be refreshed any earlier than this.
    RoleAssist::GetCurZhanQiData(shownExp_, before);
    const STRUCT_ZHANQI_CURZHANQIDATA now = warflag::position();
    // Going from level 3 to 4 lights ball 3, counted from 0. A new stage gives 10, one behind the
    // last ball, which makes playEffect light them all. -1 means that the exp grew without a new
    // ball.
    const int ball = now.stage != before.stage ? warflag::balls : now.level != before.level ? before.level : -1;
    // With nothing to light, or no flag to light it on, the figures are brought up to date at
    // once.
    if (ball < 0 || !flag_) {
        toast("MASTER_FLAG_GET_EXP");
        return refresh();
    }
    // No second feeding while the lights run; showStage, called by refresh(), decides about the
    // button again.
    qianghuaBtn->setEnabled(false);
    flag_->playEffect(ball, {this, &Self::refresh});
    Sound::playSound("Sound/flagballlight.ogg");
}
