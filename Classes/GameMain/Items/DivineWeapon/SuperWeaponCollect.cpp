// The collection: every weapon that belongs to a hero, and whether it works for the player.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/Items/DivineWeapon/SuperWeapon.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/Module.h"
#include "protocol/shenbing.h"
#include "stage/Timeline.h"

namespace {

// Values of SuperWeaponCollectCCBType. A weapon works while its hero stands in the line-up.
enum CollectState : int { Missing = 1, Active = 2, Idle = 3 };

// The id comes from two places: from the owned record when the player has the weapon, and from the
// table of hero weapons when it is missing.
struct Entry {
    int weapon;
    CollectState standing;
};

// Compares the weaponKey of each hero in the line-up, not the hero's own id, with the given key.
// Empty places and heroes without a row are skipped.
bool fights(int hero) {
    return std::ranges::any_of(Role::self()->lineup, [&](const HeroRef& ref) {
        const Hero* placed = ref.get();
        return placed && placed->row && placed->row->weaponKey == hero;
    });
}

// The active ones come first, then the idle ones.
std::vector<Entry> collection() {
    // Sorts every hero weapon into one of three groups and joins them. With 8 active, 5 and 3 idle
    // and 2 missing, the result is 8, 3, 5, 2. setData() relies on this order when it looks for an
    // active entry at the front.
    std::vector<Entry> active, idle, missing;
    const auto& spirits = role<RoleEquipment>().shenBingInfos;
    for (const auto& [hero, weapon] : ShenBingUtils::mapHeroShenBing()) {
        // Owned records are found by the same key that the hero weapon map uses, so one key
        // decides both whether the weapon is there and whether it fights.
        const auto owned = spirits.find(hero);
        if (owned == spirits.end()) missing.push_back({weapon, Missing});
        else if (fights(hero)) active.push_back({owned->second.id, Active});
        else idle.push_back({owned->second.id, Idle});
    }
    // Only the idle ones are sorted by id; the active and the missing ones keep the order of the
    // map.
    std::ranges::sort(idle, {}, &Entry::weapon);
    active.insert(active.end(), idle.begin(), idle.end());
    active.insert(active.end(), missing.begin(), missing.end());
    return active;
}

// The key of the first row in the star table, or 0 when the table is empty. Every owned weapon is
// shown at this level, whatever its own stars are.
int firstLevel() {
    const auto& rows = ShenBingStarTableData::dataMap;
    return rows.empty() ? 0 : rows.begin()->first;
}

std::string nameOf(int weapon) {
    const ShenBingTableData* row = ShenBingTableData::getById(weapon);
    return row ? row->name : "";
}

}    // namespace

class SuperWeaponCollectCCB : public Screen<SuperWeaponCollectCCB> {
public:
    static void describe(Spec& s) { s.click("CheckClick", &Self::CheckClick, "Check"); }
    void setData(const Entry&);
    // Called on every cell after each choice: the chosen one is marked and stops taking taps, and
    // all others lose the mark and take them again.
    void setitemChoosed(int weapon) {
        Choosed1->setVisible(weapon == entry_.weapon);
        allowTaps(*this, weapon != entry_.weapon);
    }

private:
    // The choice goes by way of the main scene back to the screen, which then updates all cells,
    // this one included.
    void CheckClick() { mainScene().ChooseWeaponCollect(entry_.weapon, int(entry_.standing), level_); }

    Entry entry_{};
    // -1 stands for a weapon that the player doesn't have.
    int level_ = -1;
    BIND(Node, Choosed1, lblYes, lblNo, lblNoZhen, Noget)
    BIND(Sprite, spWeaponIcon, Select, kuang, lblWeapon, spPromotion)
    BIND(Label, lv, lblWeaponName)
};
SCREEN(SuperWeaponCollectCCB)

class SuperWeaponCollect : public Screen<SuperWeaponCollect, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss)
            .click("menuCallbackHelp", &Self::menuCallbackHelp)
            .click("menuProCheck", &Self::menuProCheck)
            .reply(&Self::opened)
            .timelines("word");
    }
    void setData();
    void setitemChoosed(int weapon, CollectState, int level);

    int chosen = -1;

private:
    void loaded() override;
    void showdetail(int weapon, CollectState, int level);
    void requestOpen();
    void menuCallbackHelp() { mainScene().OpenSuperWeaponCollectHelp(); }
    void menuProCheck() {}    // what it would show has never been made
    void opened(const STRUCT_NCS_ROLE_SHEN_BING_COLLECT_OPEN&);

    // Weak, because the list owns the cells and may drop them; each one is checked before use.
    std::vector<Weak<SuperWeaponCollectCCB>> cells_;
    // Fighting power just before the request to open, against which opened() measures the gain.
    int64_t powerBefore_ = 0;
    BIND(NewScrollViewV2, list)
    BIND(Node, NameGet, AllAlready, NoEquipName, NoGetCondition, weijihuo, weishangzhen)
    BIND(Label, lblEquipName, lblEquipLv, lblEquipSmallName, Status, lblEquipNoName, EachHeroAttack3, EachHeroDefend3,
         EachHeroHp3, EachHeroSpeed3)
    BIND(Sprite, spPromotion, gong, fang, xue, su)
};
SCREEN(SuperWeaponCollect)

void GameMainScene::OpenSuperWeaponShow() {
    if (!serverAllows(Module::DivineWeapons)) return;
    if (auto* s = pop<SuperWeaponCollect>(1, 138)) {
        s->setData();
        s->setVisible(true);
    }
}

void GameMainScene::ChooseWeaponCollect(int id, SuperWeaponCollectCCBType kind, int level) {
    if (auto* s = live<SuperWeaponCollect>()) s->setitemChoosed(id, CollectState(int(kind)), level);
}

// ================================================================ A cell

void SuperWeaponCollectCCB::setData(const Entry& entry) {
    entry_ = entry;
    // Has to be set before the star row is looked up below, which goes by level_.
    level_ = entry.standing == Missing ? -1 : firstLevel();
    Choosed1->setVisible(false);
    lblYes->setVisible(entry.standing == Active);
    lblNo->setVisible(entry.standing == Missing);
    lblNoZhen->setVisible(entry.standing == Idle);
    Noget->setVisible(entry.standing != Active);

    const ShenBingTableData* weapon = ShenBingTableData::getById(entry.weapon);
    const ShenBingCollectTableData* row = ShenBingCollectTableData::getById(entry.weapon);
    // Both rows are needed. If one is missing, the pictures and the name stay as they were.
    if (weapon && row) {
        lblWeapon->initWithFile(weapon->icon);
        spWeaponIcon->initWithFile(row->icon);
        Select->initWithFile(row->selectedPicture);
        kuang->initWithFile(row->frame);
        lblWeaponName->setString(row->name);
    }
    // Grey means missing. An idle weapon keeps its colours, but its icon is drawn at 150 of 255,
    // about 59 per cent.
    for (Sprite* picture : {&*spWeaponIcon, &*Select, &*lblWeapon, &*kuang}) picture->setGrey(entry.standing == Missing);
    spWeaponIcon->setOpacity(entry.standing == Idle ? 150 : 255);

    const ShenBingStarTableData* star = ShenBingStarTableData::getById(level_);
    // The picture shows only if there is a row for the level and its file could be loaded; without
    // a row the file isn't tried.
    spPromotion->setVisible(star && spPromotion->initWithFile(star->picture));
    lv->setVisible(entry.standing == Active);
    lblWeaponName->setVisible(entry.standing == Active);
    lv->setString(levelText(level_));
}

// ================================================================ The screen

void SuperWeaponCollect::loaded() {
    setOperatorState();
    m_bPopAction = false;
    // The four icons stay grey and the totals at 0: nothing else in this screen sets them.
    for (Sprite* icon : {&*gong, &*fang, &*xue, &*su}) icon->setGrey(true);
    for (Label* total : {&*EachHeroAttack3, &*EachHeroDefend3, &*EachHeroHp3, &*EachHeroSpeed3}) total->setString("%d", 0);
}

void SuperWeaponCollect::setData() {
    const std::vector<Entry> entries = collection();
    // The fill below appends, so without this a second call would keep the cells of the first
    // among the new ones.
    cells_.clear();
    const auto fill = [this](SuperWeaponCollectCCB& cell, const Entry& entry) {
        cell.setData(entry);
        cells_.emplace_back(&cell);
    };
    fillList<SuperWeaponCollectCCB>(*list, entries, fill, {.flow = Flow::Across});

    // The first that works, or else the one with the lowest id.
    if (!entries.empty()) {
        // Active entries stand at the front, so looking at the first one tells whether there are
        // any. Otherwise the lowest id wins across idle and missing: with 5 idle and 2 missing the
        // list begins with 5, but 2 is chosen. The check for an empty list above guards both
        // front() and the dereferenced minimum.
        const Entry& first =
            entries.front().standing == Active ? entries.front() : *std::ranges::min_element(entries, {}, &Entry::weapon);
        // The level follows the same rule as in the cell, so this first choice shows what a tap on
        // that cell would.
        setitemChoosed(first.weapon, first.standing, first.standing == Missing ? -1 : firstLevel());
    }
    requestOpen();
}

void SuperWeaponCollect::setitemChoosed(int weapon, CollectState standing, int level) {
    chosen = weapon;
    for (const auto& cell : cells_)
        if (cell) cell->setitemChoosed(weapon);
    // A missing weapon comes with -1 and is described at level 0, while its cell goes on using -1.
    showdetail(weapon, standing, std::max(level, 0));
}

void SuperWeaponCollect::showdetail(int weapon, CollectState standing, int level) {
    const ShenBingCollectTableData* row = ShenBingCollectTableData::getById(weapon);
    const bool active = standing == Active;
    // Two sets of nodes share the detail area: one for an active weapon, one for idle and missing
    // alike. The two that follow tell idle from missing.
    for (Node* part : {&*NameGet, &*AllAlready}) part->setVisible(active);
    for (Node* part : {&*NoEquipName, &*NoGetCondition}) part->setVisible(!active);
    weijihuo->setVisible(standing == Missing);
    weishangzhen->setVisible(standing == Idle);
    lblEquipNoName->setString(nameOf(weapon));
    // The long name comes from the collection table, the small ones from the weapon table, so they
    // may differ.
    lblEquipName->setString(row ? row->name : "");
    lblEquipLv->setString(levelText(level));
    lblEquipSmallName->setString(nameOf(weapon));
    for (Label* label : {&*lblEquipName, &*lblEquipLv, &*lblEquipSmallName, &*Status})
        label->setColor(getItemColorByItemId(weapon, 1));
    // Without a row for the level, the picture from the previous choice stays.
    if (const ShenBingStarTableData* star = ShenBingStarTableData::getById(level)) spPromotion->initWithFile(star->picture);
}

// ---- The first visit opens the collection

void SuperWeaponCollect::requestOpen() {
    // Once the collection is open nothing is sent, so opened() and its animation belong to the
    // first visit.
    if (Hero::isSuperWeaponCollectOpened()) return;
    // Has to be read before the request, because the reply leads to a new calculation.
    powerBefore_ = Role::self()->getFightPoint();
    request(STRUCT_NCS_ROLE_SHEN_BING_COLLECT_OPEN{}, {.wait = true, .log = "SendData NCS_ROLE_SHEN_BING_COLLECT_OPEN Error!"});
}

void SuperWeaponCollect::opened(const STRUCT_NCS_ROLE_SHEN_BING_COLLECT_OPEN& r) {
    role<RoleEquipment>().superWeaponCollectOpen = r.open;
    // The power must be calculated anew before it is compared below. With 5000 before and 5200 now
    // the animation runs; with 5000 both times it doesn't.
    Role::self()->recaluateFightPoint();
    mainScene().RefreshRoleInfoLayer();
    auto* player = stage::timelineOf(this);
    if (player && Role::self()->getFightPoint() != powerBefore_) player->run("word");
    // Comes after the flag has been stored, so that the hand on the weapon view is judged by the
    // new state.
    showCollectionHint();
}

// ================================================================ Its levels. No button leads there

class SuperWeaponCollectPreview : public Screen<SuperWeaponCollectPreview, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss); }
    void show() {
        setOperatorState();
        // The list is emptied and then aligned with no entries, so the window opens with an empty
        // list.
        list->clearItem();
        list->align({});
        setVisible(true);
    }

private:
    BIND(NewScrollViewV2, list)
};
SCREEN(SuperWeaponCollectPreview)

void GameMainScene::OpenSuperWeaponCollectPreview() {
    if (auto* s = pop<SuperWeaponCollectPreview>(2, 148)) s->show();
}
