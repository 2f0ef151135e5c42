// The two pop-ups that list all packs of their kind by hero: for a hero who was won, and for one who has grown.
#include "Classes/Core/role/RoleShops.h"
#include "Classes/GameMain/Activity/Offers/LimitPacks.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/OfferRules.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MallTables.h"

namespace {

// A pack together with the hero it is for. Both pointers lead into the static tables and are not
// owned. packsOnSale() admits only rows with at least one condition and one purchase, and the code
// below calls front() on both relying on that.
struct ListedPack {
    const LimitTimeGiftTableData* row;
    const HeroTableData* hero;    // null: it is for any
    std::string heroName() const { return hero ? hero->name : textOf("LIMIT_HERO_ANY_NAME"); }
};

}    // namespace

// Those for any hero stand first, the newest of them in front; then the rarest heroes.
static std::vector<ListedPack> packsOnSale(int kind) {
    std::vector<ListedPack> packs;
    for (const auto& [id, pack] : role<RoleShops>().limitTimeGifts) {
        const LimitTimeGiftTableData* row = LimitTimeGiftTableData::getById(id);
        if (!isPackOnSale(id, kind) || row->conditions.empty() || row->purchases.empty()) continue;
        // The first condition's value names the hero. 0 stands for any hero and is accepted for
        // growth packs only; another id that is missing from the hero table drops the pack.
        const int heroId = row->conditions.front().value;
        const HeroTableData* hero = HeroTableData::getById(heroId);
        if (hero || (heroId == 0 && kind == PackKind::Growth)) packs.push_back({row, hero});
    }
    // The smallest tuple comes first. Packs 12 and 15 for any hero give (0, 0, -12) and (0, 0,
    // -15), so 15 leads. Behind them a hero of rarity 5 with pack 9 gives (1, -5, 9) and precedes
    // rarity 4 with pack 3, (1, -4, 3). At equal rarity the lower pack id leads.
    std::ranges::sort(packs, {}, [](const ListedPack& pack) {
        return pack.hero ? std::tuple(1, -pack.hero->rarity, pack.row->id) : std::tuple(0, 0, -pack.row->id);
    });
    return packs;
}

// ================================================================ A hero's tab

class Limit_HeroPackHeroCCB : public Screen<Limit_HeroPackHeroCCB> {
public:
    static void describe(Spec& s) { s.click("HeroBtnClick", &Self::HeroBtnClick, "HeroBtn"); }

    void setData(const ListedPack& pack, const Callback<int>& chosen) {
        pack_ = pack.row->id;
        chosen_ = chosen;
        // Both labels carry the same name; showChoice() shows the first on the chosen tab and the
        // second on the others.
        lblHeroName_0->setString(pack.heroName());
        lblHeroName_1->setString(pack.heroName());
        tips->setVisible(isPackUnseen(pack_));
    }

    void showChoice(int chosenPack) {
        lblHeroName_0->setVisible(chosenPack == pack_);
        lblHeroName_1->setVisible(chosenPack != pack_);
        if (chosenPack == pack_) HeroBtn->selected();
        else HeroBtn->unselected();
    }

private:
    void HeroBtnClick() {
        notePackSeen(pack_);
        tips->setVisible(false);
        // The tab does not change its own look here. The callback runs setChooseHero(), which
        // calls showChoice() on every tab, so the one chosen before is released too.
        chosen_(pack_);
    }

    int pack_ = 0;
    Callback<int> chosen_;
    BIND(MenuItem, HeroBtn)
    BIND(Label, lblHeroName_0, lblHeroName_1)
    BIND(Node, tips)
};
SCREEN(Limit_HeroPackHeroCCB)

// ================================================================ The list

class CommonLimitPack : public Screen<CommonLimitPack, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("lingqu", &Self::lingqu).click("closeBtnClick", &Self::dismiss, "closeBtn").reply(&Self::bought);
    }
    void show(int kind);

protected:
    // Called for each pack that is shown. It does nothing for hero packs; the growth pop-up
    // overrides it to write what the hero has reached.
    virtual void showCondition(const LimitTimeGiftCondition&) {}

private:
    void showHeroList();
    void showRest();
    void setChooseHero(int pack);
    void showHeroUI(const ListedPack&);
    // The 0 goes with the first purchase, the one whose price and contents showHeroUI() shows.
    void lingqu() { buyPack(chosen_, 0); }
    bool bought(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN&);
    void onClose() override { mainScene().refreshCityTips(); }

    int kind_ = 0, chosen_ = 0;
    // The list as it was last drawn, not the live one; bought() compares answers with it.
    std::vector<ListedPack> packs_;
    PackPrice price{{*this, "IMG_RMB"}, {*this, "IMG_Diamond"}, {*this, "lblPrice"}};    // no key
    BIND(NewScrollViewV2, HeroList, ItemList)
    BIND(Node, NodeNpc)
    BIND(Label, lblHeroName, lblTime)
};
SCREEN(CommonLimitPack)

class Limit_HeroPack : public Screen<Limit_HeroPack, CommonLimitPack> {};
SCREEN(Limit_HeroPack)

class Limit_GrowthPack : public Screen<Limit_GrowthPack, CommonLimitPack> {
    void showCondition(const LimitTimeGiftCondition& grown) override {
        // Stars are given to the text as one less than the condition's amount, so 5 is passed as
        // 4; the other two kinds pass their amount unchanged.
        if (grown.type == PackCondition::Stars) condition_txt->setString(textOf("LIMIT_HERO_GROW_TYPE_1", grown.amount - 1));
        if (grown.type == PackCondition::Awakening) condition_txt->setString(textOf("LIMIT_HERO_GROW_TYPE_2", grown.amount));
        if (grown.type == PackCondition::BreakThrough) condition_txt->setString(textOf("LIMIT_HERO_GROW_TYPE_3", grown.amount));
    }

    BIND(Label, condition_txt)
};
SCREEN(Limit_GrowthPack)

void GameMainScene::enterLimitHeroPack() {
    if (auto* s = pop<Limit_HeroPack>(1)) s->show(PackKind::Hero);
}
void GameMainScene::enterLimitHeroGrowPack() {
    if (auto* s = pop<Limit_GrowthPack>(1)) s->show(PackKind::Growth);
}

void CommonLimitPack::show(int kind) {
    // kind_ is set within this call and must be known before showHeroList(), which picks the packs
    // by it.
    notePackShown(kind_ = kind);
    setOperatorState();
    setVisible(true);
    showHeroList();
}

// The first is chosen, and so it has been seen.
void CommonLimitPack::showHeroList() {
    packs_ = packsOnSale(kind_);
    // Cleared so that setChooseHero() sees a change and draws the first pack afresh, even if the
    // same pack was chosen before the refill.
    chosen_ = 0;
    const auto fill = [this](Limit_HeroPackHeroCCB& cell, const ListedPack& pack) {
        cell.setData(pack, {this, &Self::setChooseHero});
    };
    fillList<Limit_HeroPackHeroCCB>(*HeroList, packs_, fill, {.flow = Flow::Across});
    if (packs_.empty()) return;
    notePackSeen(packs_.front().row->id);
    setChooseHero(packs_.front().row->id);
    // One countdown serves the whole list and ends with the earliest pack: ends of 500, 300 and
    // 900 give 300. showRest() then fills the list anew, and the next countdown runs to 500.
    int firstEnd = INT_MAX;
    for (const ListedPack& pack : packs_) firstEnd = std::min(firstEnd, packEnd(pack.row->id));
    countdown(*lblTime, firstEnd, hoursText, {this, &Self::showRest});
}

// After a pack has been bought, or has run out.
void CommonLimitPack::showRest() {
    // The packs are looked up again, as packs_ still holds the one that has gone. With none left
    // the pop-up closes.
    if (packsOnSale(kind_).empty()) dismiss();
    else showHeroList();
}

void CommonLimitPack::setChooseHero(int id) {
    // The tabs are updated before the early return below, so a tap on the tab already chosen still
    // leaves it looking selected, but its figure and contents are not loaded again. The cast
    // passes over children that are not tabs.
    for (const auto& child : HeroList->getNodeContainer()->getChildren())
        if (auto* tab = dynamic_cast<Limit_HeroPackHeroCCB*>(child.get())) tab->showChoice(id);
    if (std::exchange(chosen_, id) == id) return;
    for (const ListedPack& pack : packs_)
        if (pack.row->id == id) showHeroUI(pack);
}

void CommonLimitPack::showHeroUI(const ListedPack& pack) {
    constexpr int adviser = 901;
    constexpr float toAHerosSize = 0.57f;
    NodeNpc->removeAllChildren();
    // A pack for any hero shows the adviser, scaled down to a hero's size. The scale is applied
    // only if the figure was really added, because back() would otherwise have no child to give
    // after the clearing above.
    if (addFigure(*NodeNpc, pack.hero ? pack.hero->figure : adviser) && !pack.hero)
        NodeNpc->getChildren().back()->setScale(toAHerosSize);
    lblHeroName->setString(pack.heroName());
    showCondition(pack.row->conditions.front());
    price.show(pack.row->purchases.front());
    showPackContents(*ItemList, pack.row->purchases.front());
}

bool CommonLimitPack::bought(const STRUCT_NCS_ROLE_LIMITTIMEGIFT_BUY_RTN& r) {
    // Only a successful purchase of a pack in this list refreshes it; a refusal or another pack's
    // answer leaves the screen alone.
    if (r.result == 0 && std::ranges::any_of(packs_, [&](const ListedPack& pack) { return pack.row->id == r.id; })) showRest();
    return false;
}
