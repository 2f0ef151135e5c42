// The card of a floor: its guards, what they can drop, and the button that begins the fight.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/Pvp/TowerPvp/towerclimb.h"
#include "Classes/GameMain/kit/Items/DropResInfo.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/MoneyItems.h"
#include "base/UserDefaults.h"
#include "protocol/reward.h"

// GameMainScene opens the card for a floor that exists, fills it through setInfo and shows it only
// then. setInfo keeps the tower and a copy of the floor, from which the drawing methods and both
// taps work afterwards. The start tap spends one of the day's starts, notes the opponent in
// RolePvp and sends the request; the reply goes to the hub, not to this card. The skip tap changes
// only a setting on the device, which the hub reads when the reply comes.
class NewTowerPvpFightInfoCCB : public Screen<NewTowerPvpFightInfoCCB, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackStart", &Self::menuCallbackStart, "miStart")
            .click("menuCallbackSkip", &Self::menuCallbackSkip)
            .click("OKClick", &Self::dismiss);
    }
    void setInfo(int floor, int tower);

private:
    void showGuards();
    void showDrops();
    void menuCallbackStart();
    void menuCallbackSkip();

    int tower_ = 0;
    towers::Floor floor_;
    BIND(Label, lblLvNum, lblFightPoint, lblFightPoint_Me, battlenumleft_txt)
    BIND(NewScrollViewV2, svBooty)
    BIND(MenuItem, miStart)
    BIND(Node, tipsSkip, tries)
    BoundList<Label> lblHero{*this, "lblHero", 3};
    BoundList<Sprite> HeadImg{*this, "HeadImg", 3};
};
SCREEN(NewTowerPvpFightInfoCCB)

void GameMainScene::enterTowerPvpFightInfoCCB(int floor, int tower) {
    // A floor number of 0 means the tower has no such floor, so no card opens, for instance for
    // the floor above the top.
    if (!towers::floorOf(tower, floor).number) return;
    if (auto* s = pop<NewTowerPvpFightInfoCCB>(1, 44)) {
        s->setInfo(floor, tower);
        s->setVisible(true);
    }
}

// ---- How often he may still begin: the device counts, for one floor of each tower

constexpr int startsADay = 30;

// The role id is part of the key, so two roles on one device keep separate counts, and each tower
// has its own record.
static std::string startsKey(int tower) { return format("tower_time_ch%d_%d", Role::self()->roleId, tower); }

// The record is floor, starts left and server second, so floor 12 with 29 left begins with 12_29_.
// startsLeft reads the parts in this order.
static void storeStarts(int tower, int floor, int left) {
    userDefaults().setText(startsKey(tower), format("%d_%d_%d", floor, left, TimeOffSetManager::getServerUTCSecond()));
}

// Another floor or another day of the month begins anew.
static int startsLeft(int tower, int floor) {
    // A record that does not split into exactly three numbers, as when none was stored yet, counts
    // as stale.
    const std::vector<int> stored = RoleAssist::splitStrToVecInt(userDefaults().getText(startsKey(tower)), "_");
    const auto dayOf = [](int64_t time) { return dateText("%d", time, DateFrom::Day); };
    if (stored.size() == 3 && stored[0] == floor && dayOf(stored[2]) == dayOf(TimeOffSetManager::getServerUTCSecond()))
        return stored[1];
    // Asking also writes: a stale record is replaced at once by a full one for this floor, even if
    // the card is merely opened.
    storeStarts(tower, floor, startsADay);
    return startsADay;
}

// ---- How it draws itself

void NewTowerPvpFightInfoCCB::setInfo(int floor, int tower) {
    tower_ = tower;
    // The floor has to be in place before showGuards and showDrops, which read nothing else.
    floor_ = towers::floorOf(tower, floor);
    showGuards();
    showDrops();
    lblLvNum->setString("%d", floor);
    tries->setVisible(tower != towers::last);
    if (tower != towers::last) battlenumleft_txt->setString("%d", startsLeft(tower, floor));
    lblFightPoint->setString("%d", floor_.power);
    lblFightPoint_Me->setString("%d", Role::self()->getFightPoint());
    // Just the floor after the last one climbed can be fought: with 12 behind him, the card of 13
    // has a live button and that of 12 a dead one.
    miStart->setEnabled(floor == climbOf(tower).floor + 1);
    tipsSkip->setVisible(userDefaults().getInt(Role::getIsSkipTowerFight(tower)) != 0);
}

// The layout begins with the middle: there stands a single one. Several begin on its left.
void NewTowerPvpFightInfoCCB::showGuards() {
    const std::vector<towers::Enemy>& guards = floor_.enemies;
    for (int i = 0; i < lblHero.size(); ++i) {
        // Slot 0 is the middle, 1 the left. With three guards the first goes to slot 1, the second
        // to slot 0 and the third to slot 2; a single guard stays in slot 0.
        const int slot = guards.size() > 1 && i < 2 ? 1 - i : i;
        // Both a missing guard and a hero id the table does not know give null here, and the slot
        // is then hidden.
        const HeroTableData* hero = size_t(i) < guards.size() ? HeroTableData::getById(guards[size_t(i)].heroId) : nullptr;
        lblHero[slot]->setVisible(hero);
        HeadImg[slot]->setVisible(hero);
        if (!hero) continue;
        lblHero[slot]->setString(hero->name);
        lblHero[slot]->setColor(getItemColorByItemId(hero->id));
        initItemIconWithID(*HeadImg[slot], hero->id);
    }
}

void NewTowerPvpFightInfoCCB::showDrops() {
    svBooty->clearItem();
    for (const int drop : floor_.fightDrops) {
        for (const RewardItem& reward : drops(drop)) {
            // Money has no item id in the reward, so its kind is turned into the item that stands
            // for it. Other kinds become 0 and get no cell.
            const int item = reward.kind == DropKind::Ingots   ? ingotItem
                             : reward.kind == DropKind::Silver ? silverItem
                             : reward.kind == DropKind::Item   ? reward.id
                                                               : 0;
            if (item) addCell<DropResInfo>(*svBooty).setData(item, reward.count);
        }
    }
    svBooty->alignItemsHorizontally(0);
}

// ---- What each tap does

void NewTowerPvpFightInfoCCB::menuCallbackStart() {
    const int left = startsLeft(tower_, floor_.number);
    if (left < 1) return toast("TOWER_NO_TIMES");
    // The start is spent when the request is sent, not when the reply comes, so a lost fight costs
    // one too.
    storeStarts(tower_, floor_.number, left - 1);

    RolePvp& challenge = role<RolePvp>();
    // The first guard stands for the whole floor. A floor without guards gives a default one, and
    // a hero that is not found leaves the name empty; the power is that of the floor.
    const towers::Enemy guard = floor_.enemies.empty() ? towers::Enemy{} : floor_.enemies.front();
    const HeroTableData* hero = HeroTableData::getById(guard.heroId);
    challenge.opponentName = hero ? hero->name : "";
    challenge.opponentLevel = guard.level;
    challenge.opponentFightPoint = floor_.power;

    // The id comes from the tower's own entry. TowerPvpLayer::describe registers its handler under
    // the same id, and that is how the reply finds the hub.
    const Ask ask{.wait = true, .once = true, .id = towers::tower(tower_).ask.fight};
    if (tower_ == 0) request(STRUCT_NCS_ROLE_TOWER_FIGHT_REQUEST{}, ask);    // the hub gets the answer
    else request(STRUCT_NCS_ROLE_NEW_TOWER_FIGHT_REQUEST{}, ask);
    dismiss();
}

void NewTowerPvpFightInfoCCB::menuCallbackSkip() {
    const std::vector<int> need = CMakeConfigInt::GetValueToInts("tower_skip");
    const Role& player = *Role::self();
    // Either the level or the VIP rank is enough. With 40 and 3 configured, level 35 with VIP 4
    // may skip, level 35 with VIP 2 gets the toast. A setting without exactly two numbers sets no
    // limit.
    if (need.size() == 2 && player.GetRoleValue(RV_LEVEL) < need[0] && player.GetRoleValue(RV_VIP) < need[1])
        return toast("FIGHT_SKIP_BATTLE", need[0], need[1]);
    const std::string key = Role::getIsSkipTowerFight(tower_);
    // The comparison turns 0 into 1 and anything else into 0, so each tap flips the setting of
    // this tower alone.
    userDefaults().setInt(key, userDefaults().getInt(key) == 0);
    tipsSkip->setVisible(userDefaults().getInt(key) != 0);
}
