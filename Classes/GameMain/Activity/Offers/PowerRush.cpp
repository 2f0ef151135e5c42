// Heroes and divine weapons for money, whose rewards come in three parts, a day after the other: their pop-up, and the two
// buttons that lead to it.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/StoredMarks.h"
#include "Classes/GameMain/Activity/CityButton.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/kit/CitySigns.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Payment/payment.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/EventType.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "base/Whole.h"

#include <numeric>

using Rush = STRUCT_NS_ROLE_COMBAT_POWER_SOARED_RTN;
using Rushes = std::map<int, Rush>;    // by event
// These are the kinds that enterActivity_ForceUp takes and that rushesOf tells apart.
constexpr int Heroes = 1, Weapons = 2;
// Bounds the parts that can be taken and the itemget nodes. The pop-up has one row of cells for
// each part, so raising it also needs another item list in showParts.
constexpr int parts = 3;

// Returns the role's own map by reference, so what keepers write through it is kept. Anything but
// Heroes means the weapons.
static Rushes& rushesOf(int kind) {
    return kind == Heroes ? role<RoleHeroEvents>().heroRushes : role<RoleHeroEvents>().weaponRushes;
}
// Asks by type and not by id, so two events of one type count as open or closed together.
static bool isOpen(const ActivityTableData& event) {
    return Role::self()->activities.checkActivityOpenByType(ActivityType{event.type});
}
static int endOf(const ActivityTableData& event) {
    const ActivityCommonInfo::Notice run = Role::self()->activities.getOpenActivityInfo(ActivityType{event.type});
    // The end is worked out from the run that is open now: a begin of 1000 and a length of 86400
    // give 87400.
    return plus(run.beginTime, run.lengthSeconds);
}
static int timeLeft(const ActivityTableData& event) {
    // Held at 0, so a run that has ended shows an empty countdown and not a negative one.
    return std::max(toInt(double(endOf(event) - TimeOffSetManager::getServerUTCSecond())), 0);
}

// ================================================================ Whether something is left, or waits

static bool hasMore(const Rushes::value_type& rush) {
    const ActivityTableData* event = ActivityTableData::getById(rush.first);
    // A rush that hasn't been bought has taken nothing and so counts as having more. An event
    // without a row, a closed one, and one with all three parts taken don't.
    return event && isOpen(*event) && rush.second.taken.size() < parts;
}
// Parts unlock one after the other, so comparing counts is enough. With 2 unlocked and 1 taken
// there is one to take; after that it is false until unlocked reaches 3.
static bool canTake(const Rush& rush) { return rush.bought && int(rush.taken.size()) < rush.unlocked; }

static int beginOf(int event) { return Role::self()->activities.getActivityInfoById(event).beginTime; }
static bool isNew(const Rushes::value_type& rush) {
    // The mark holds the begin of the run whose tab was last opened. When the same event runs
    // again its begin differs, so it is new once more without anyone clearing the mark.
    return storedMark(Role::getCombatPowerSoared, rush.first, 0) != beginOf(rush.first);
}
// hasMore comes first so that a closed or finished rush never asks for attention, even if its tab
// was never opened.
static bool waits(const Rushes::value_type& rush) { return hasMore(rush) && (isNew(rush) || canTake(rush.second)); }

// ================================================================ The buttons in the city

template<int kind> static bool anyHasMore() { return std::ranges::any_of(rushesOf(kind), hasMore); }
template<int kind> static bool anyWaits() { return std::ranges::any_of(rushesOf(kind), waits); }
template<int kind> static bool noneIsNew() { return std::ranges::none_of(rushesOf(kind), isNew); }
// A button waits while some rush is new or has a part to take. It is red only when none is new, so
// what it waits for is then a part to take.
static const CitySigns signs{
    {.node = "ForceUpBtn", .shown = anyHasMore<Heroes>, .waits = anyWaits<Heroes>, .isRed = noneIsNew<Heroes>},
    {.node = "ForceUpWeaponBtn", .shown = anyHasMore<Weapons>, .waits = anyWaits<Weapons>, .isRed = noneIsNew<Weapons>}};

template<int kind> static std::string firstLeft() {
    // The map is ordered by event id, so the button counts down to the end of the lowest id that
    // has a row. The pop-up orders its tabs by price instead.
    for (const auto& [id, rush] : rushesOf(kind))
        if (const ActivityTableData* event = ActivityTableData::getById(id)) return clockText(timeLeft(*event));
    return clockText(0);
}
template<int kind> static void open() { mainScene().enterActivity_ForceUp(kind); }

static constexpr ButtonKind heroButton{"zhenjiClick", open<Heroes>, firstLeft<Heroes>};
class Activity_ForceUp_btn : public CityButton<Activity_ForceUp_btn, heroButton> {};
SCREEN(Activity_ForceUp_btn)

static constexpr ButtonKind weaponButton{"ForceUpWeaponClick", open<Weapons>, firstLeft<Weapons>};
class Activity_ForceUpWeapon_btn : public CityButton<Activity_ForceUpWeapon_btn, weaponButton> {};
SCREEN(Activity_ForceUpWeapon_btn)

// ================================================================ The pop-up

class Activity_ForceUp : public Screen<Activity_ForceUp, PopLayerInterface> {
public:
    // The two tabs pass 0 and 1, which are indexes into events_. A change of day redraws just as a
    // reply does.
    static void describe(Spec& s) {
        s.click("OnCloseBtnClick", &Self::OnCloseBtnClick)
            .click("OnGetBtnClick", &Self::OnGetBtnClick, "get_btn")
            .click("OnInfoBtnClick", &Self::OnInfoBtnClick)
            .click("OnTag1Click", &Self::OnTagClickByIndex, "tag1", 0)
            .click("OnTag2Click", &Self::OnTagClickByIndex, "tag2", 1)
            .reply(&Self::changed)
            .reply(&Self::taken)
            .hear(dayChanged, &Self::show);
    }
    void initDataByType(int kind);

private:
    void loaded() override;
    void show();
    void showHero(const ActivityTableData&);
    void showWeapon(const ActivityTableData&);
    void showParts(const ActivityTableData&, const Rush&);
    void freshRedPoint();
    void onUpdateTime();

    void OnCloseBtnClick();
    void OnGetBtnClick();
    void OnInfoBtnClick();
    void OnTagClickByIndex(int tab);
    // Draws from what the role keeps and not from the reply itself. The comma runs show() first
    // and then gives false.
    bool changed(const Rush&) { return show(), false; }
    bool taken(const STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN&) { return show(), false; }

    // Null when there are no events or the tab lies past the last one. The cast makes a negative
    // tab fail the same test.
    const ActivityTableData* current() const { return size_t(tab_) < events_.size() ? events_[size_t(tab_)] : nullptr; }

    int kind_ = Heroes, tab_ = 0;
    // Points at rows of the static table, which this class doesn't own.
    std::vector<const ActivityTableData*> events_;    // the cheapest first
    BIND(Node, hero_node, heroinfo_node, NodeSpine, raritySpine_node)
    BIND(Node, weapon_node, weaponinfo_node, NodeSpine_weapon, NodeSpine_weaponpanel)
    BIND(Sprite, title_img, title_img_weapon, profession_img, rarity_img)
    BIND(Label, heroname_txt, spWeaponName, spHeroName, cost_txt, getBtnTxt, timeleft_txt)
    BIND(MenuBiaoQian, tabs)
    BIND(MenuItem, get_btn)
    BoundList<CommItemCCB> item1{*this, "item1_%d", 1, 2}, item2{*this, "item2_%d", 1, 2}, item3{*this, "item3_%d", 1, 2};
    BoundList<Node> itemget{*this, "itemget_%d", 1, parts};
    BoundList<MenuItem> tag{*this, "tag%d", 1, 2};
    BoundList<Label> price{*this, "tag%d_txt", 1, 2};
    BoundList<Node> tips{*this, "tips%d", 1, 2};
};
SCREEN(Activity_ForceUp)

void GameMainScene::enterActivity_ForceUp(FORE_UP_TYPE kind) {
    if (auto* s = pop<Activity_ForceUp>(1)) {
        s->setVisible(true);
        // The kind is known only to the caller, so the pop-up has no events until this call. It
        // has to follow a successful pop.
        s->initDataByType(kind);
    }
}

void Activity_ForceUp::loaded() {
    setOperatorState();
    // Each second this renews the time left and notices events that have ended.
    every(1, &Self::onUpdateTime);
}

// ---- How it draws itself

void Activity_ForceUp::initDataByType(int kind) {
    kind_ = kind;
    events_.clear();
    // Takes only events that have a row and are open now, so the number of tabs follows what is
    // really running.
    for (const auto& [id, rush] : rushesOf(kind))
        if (const ActivityTableData* event = ActivityTableData::getById(id); event && isOpen(*event)) events_.push_back(event);
    // The id settles equal prices, so the tabs keep a fixed order: (6, 40), (30, 5) and (6, 12)
    // become (6, 12), (6, 40), (30, 5).
    std::ranges::sort(events_, {}, [](const ActivityTableData* event) { return std::pair(event->prize, event->id); });

    for (int i = 0; i < tag.size(); ++i) {
        // There are two tabs. With one event the second loses its button, price and dot together.
        const bool exists = i < std::ssize(events_);
        for (Node* part : std::initializer_list<Node*>{&*tag[i], &*price[i], &*tips[i]}) part->setVisible(exists);
        if (exists) price[i]->setString(textOf("NEED_YUAN", events_[size_t(i)]->prize));
    }
    // Keeps the player's tab over a rebuild if it still exists. If tab 1 was chosen and one event
    // is left, current() is null and tab 0 is taken.
    tab_ = current() ? tab_ : 0;
    // The list has just been reduced to open events, so this normally sets the time and returns,
    // without coming back here to rebuild.
    onUpdateTime();
    tabs->defaultSelect(tab_, true);
}

void Activity_ForceUp::OnTagClickByIndex(int tab) {
    constexpr stage::Color chosen{254, 255, 248}, other{227, 178, 255};
    // Past this test current() can't be null, which the next lines rely on.
    if (tab >= std::ssize(events_)) return;
    tab_ = tab;
    // Has to be stored before show(), which ends by drawing the dots: isNew compares this mark
    // with the begin of the run, so the dot for a new rush goes out with this tap.
    userDefaults().setInt(Role::getCombatPowerSoared(current()->id), beginOf(current()->id));
    for (int i = 0; i < price.size(); ++i) price[i]->setColor(i == tab ? chosen : other);
    show();
}

void Activity_ForceUp::show() {
    // Both halves are hidden first and one is shown again only if its event and rush are found.
    // Otherwise the half of an earlier draw would stay.
    hero_node->setVisible(false);
    weapon_node->setVisible(false);
    const ActivityTableData* event = current();
    if (const Rush* rush = event ? findIn(rushesOf(kind_), event->id) : nullptr) {
        kind_ == Heroes ? showHero(*event) : showWeapon(*event);
        showParts(*event, *rush);
    }
    // Runs without a current event too, since the dots belong to all tabs and not just the chosen
    // one.
    freshRedPoint();
}

// Some show a bare animation: there the featured number is its own.
constexpr int onlyAnimation = 2;
static void place(Node& figure, int spineId, bool alone) {
    constexpr float withWords = 767, withoutWords = 650;
    figure.setPositionY(alone ? withoutWords : withWords);
    // show() runs again at each tap, reply and change of day, so without this the figures would
    // pile up in the node. A number of 0 leaves it empty.
    figure.removeAllChildren();
    if (spineId > 0) addFigure(figure, spineId);
}
static void showTitle(Sprite& title, const ActivityTableData& event) {
    if (!event.pictures.empty()) title.initWithFile(event.pictures.front());
}

void Activity_ForceUp::showHero(const ActivityTableData& event) {
    hero_node->setVisible(true);
    showTitle(*title_img, event);
    const bool alone = event.missionDrop == onlyAnimation;
    // For a bare animation the featured number isn't a hero's id, so it must not be looked up as
    // one.
    const HeroTableData* hero = alone ? nullptr : HeroTableData::getById(event.featured);
    heroinfo_node->setVisible(!alone);
    if (hero) {
        profession_img->initWithFile(format("UI/heroTypeIcon/L_heroType_%d.png", hero->heroType));
        heroname_txt->setString(hero->name);
        getHeroNToURByItemId(*rarity_img, hero->id, {.anchor = {0, 0.5f}});
        showRarityMark(*raritySpine_node, hero->rarity);
    }
    // A bare animation uses the featured number directly, a hero its own figure, and an id without
    // a row gives 0, for which place adds nothing.
    place(*NodeSpine, alone ? event.featured : hero ? hero->figure : 0, alone);
}

void Activity_ForceUp::showWeapon(const ActivityTableData& event) {
    constexpr int stageLight = 234, lowestLit = 4, highestLit = 7;
    weapon_node->setVisible(true);
    showTitle(*title_img_weapon, event);
    const bool alone = event.missionDrop == onlyAnimation;
    const ShenBingTableData* weapon = alone ? nullptr : ShenBingTableData::getById(event.featured);
    weaponinfo_node->setVisible(!alone);
    if (const auto* look = weapon ? ShenBingUtils::GetShenBingJueXingTableData(weapon->id, 1) : nullptr) {
        spWeaponName->setString(look->name);
        spWeaponName->setColor(getItemColorByQuality(look->quality));
        // Only qualities 4 to 7 have a light: quality 5 picks "swstage_5", while 3 and 8 pick
        // none.
        const bool lit = look->quality >= lowestLit && look->quality <= highestLit;
        loopIn(*NodeSpine_weaponpanel, stageLight, lit ? format("swstage_%d", look->quality) : "");
    }
    const HeroTableData* bearer = weapon ? HeroTableData::getById(weapon->boundTo) : nullptr;
    spHeroName->setString(bearer ? bearer->name : "");
    place(*NodeSpine_weapon, alone ? event.featured : weapon ? weapon->animation : 0, alone);
}

void Activity_ForceUp::showParts(const ActivityTableData& event, const Rush& rush) {
    size_t part = 0;
    // Goes through all three rows even if the event lists fewer gifts. A row without a gift gets
    // an empty list, which clears what another tab left in its cells.
    for (const auto* cells : {&item1, &item2, &item3}) {
        const bool exists = part < event.timeHeroGift.size();
        showInCells(*cells, exists ? drops(event.timeHeroGift[part]) : std::vector<RewardItem>());
        // The server counts parts from 1 and the nodes are indexed from 0. With 1 and 2 taken,
        // itemget 0 and 1 are shown and 2 is hidden.
        itemget[int(part)]->setVisible(std::ranges::count(rush.taken, int(part) + 1) > 0);
        ++part;
    }
    cost_txt->setString(rush.bought ? textOf("FORCE_UP_PAID_TIP") : textOf("FORCE_UP_MONEY_TIP", event.prize));
    getBtnTxt->setString(textOf(rush.bought ? "OFFER_TAKE" : "OFFER_BUY"));
    // Once all three parts are taken nothing can be bought or fetched, so the price line and the
    // button go away.
    for (Node* node : std::initializer_list<Node*>{&*cost_txt, &*get_btn, &*getBtnTxt})
        node->setVisible(rush.taken.size() < parts);
}

void Activity_ForceUp::freshRedPoint() {
    for (int i = 0; i < tips.size(); ++i) {
        const Rushes& rushes = rushesOf(kind_);
        // Looks for the map's entry and not just the rush, because waits also needs the event's id
        // from it.
        const auto rush = i < std::ssize(events_) ? rushes.find(events_[size_t(i)]->id) : rushes.end();
        tips[i]->setVisible(rush != rushes.end() && waits(*rush));
    }
}

// When one of two has ended, the other is left; after the last it closes.
void Activity_ForceUp::onUpdateTime() {
    // An empty list counts none as ended, so it returns below without a toast and without closing.
    const auto ended = std::ranges::count_if(events_, [](const ActivityTableData* event) { return !isOpen(*event); });
    timeleft_txt->setString(clockText(current() && ended < std::ssize(events_) ? timeLeft(*current()) : 0));
    if (ended == 0) return;
    // Rebuilding drops the ended events. With two events and one ended, 1 < 2 leads here; with
    // both ended, 2 < 2 fails and the pop-up closes.
    if (ended < std::ssize(events_)) return initDataByType(kind_);
    toast("WALKMALL_CLOSED");
    OnCloseBtnClick();
}

// ---- What each tap does

void Activity_ForceUp::OnCloseBtnClick() {
    dismiss();
    // Opening tabs and taking parts change what the city's buttons show, so they are worked out
    // again on leaving.
    mainScene().refreshCityTips();
}

// The recharge kind given to doBuy depends on the event's type. A type that isn't listed here is
// charged as 38, so a new one needs its own case.
static CHONGZHI_TYPE getCZTypeByActType(int type) {
    switch (type) {
        case EventType::HeroSurge1: return 31;
        case EventType::WeaponSurge1: return 35;
        case EventType::HeroSurge2: return 36;
        case EventType::WeaponSurge2: return 37;
        default: return 38;
    }
}

void Activity_ForceUp::OnGetBtnClick() {
    const ActivityTableData* event = current();
    // The event may have ended since the last tick, so it is asked again before any payment or
    // request.
    if (!event || !activityOpen(ActivityType{event->type}, "WALKMALL_CLOSED")) return;
    const Rush rush = valueIn(rushesOf(kind_), event->id, Rush());
    // One button has three meanings. Unbought, it pays; bought with a part unlocked, it fetches;
    // bought with 1 unlocked and 1 taken, 1 < 1 fails and a toast is all that comes.
    if (!rush.bought) doBuy(getCZTypeByActType(event->type), event->prize);
    else if (canTake(rush)) request(STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET{0, event->id}, {.wait = true, .once = true});
    else toast("FORCE_UP_GET_REWARD");
}

void Activity_ForceUp::OnInfoBtnClick() {
    constexpr int secondLayer = 2;
    // Only here is the featured number a hero's id; for weapons and bare animations there is no
    // hero to open.
    if (kind_ == Heroes && current() && current()->missionDrop != onlyAnimation)
        mainScene().enterFightHeroInfoLayer(current()->featured, secondLayer);
}

// ---- What the server says, whether the pop-up is there or not

static Rushes* keeperOf(int event) {
    // The map is chosen by the event's type, since a reply may come while no pop-up is open to say
    // which kind is meant. Null makes the callers drop the reply.
    const ActivityTableData* row = ActivityTableData::getById(event);
    switch (row ? row->type : 0) {
        case EventType::HeroSurge1:
        case EventType::HeroSurge2: return &rushesOf(Heroes);
        case EventType::WeaponSurge1:
        case EventType::WeaponSurge2: return &rushesOf(Weapons);
        default: return nullptr;
    }
}

static void came(const Rush& rush) {
    // Replaces the whole entry, taken parts included, or adds it if the event wasn't known yet.
    if (Rushes* rushes = keeperOf(rush.activityId)) (*rushes)[rush.activityId] = rush;
}
static void taken(const STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN& r) {
    Rushes* rushes = r.result == 0 ? keeperOf(r.activityId) : nullptr;
    if (Rush* rush = rushes ? findIn(*rushes, r.activityId) : nullptr) {
        // The reply carries how many parts are taken, not which. A count of 2 becomes {1, 2}, and
        // 5 is held to {1, 2, 3}. Clamping before the cast keeps a negative count from becoming a
        // huge size.
        rush->taken.resize(size_t(std::clamp(r.taken, 0, parts)));
        std::iota(rush->taken.begin(), rush->taken.end(), 1);
    }
}
static const ModelRows stored{came, taken};

static void showTaken(const STRUCT_NCS_ROLE_COMBAT_POWER_SOARED_GET_RTN& r) {
    if (r.result == 0) mainScene().enterGiftBagPrompt(r.rewards);
}
static const SceneRows shown{showTaken};
