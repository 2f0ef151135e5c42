// Who stands on which slot.
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/HeroTypePicker.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/kit/Heroes/FightHeroInfoPoint.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "base/Lookup.h"
#include "base/UserDefaults.h"
#include "protocol/campaign.h"

Tower* PveFightScene::getTower(int slot) const {
    const TowerSlot* found = findIn(slots_, slot);
    return found ? found->tower.get() : nullptr;
}

// A copy of the occupied slots, so callers can remove towers while they walk through it.
std::map<int, Tower*> PveFightScene::towers() const {
    std::map<int, Tower*> standing;
    for (const auto& [id, slot] : slots_)
        if (slot.tower) standing[id] = slot.tower.get();
    return standing;
}

PveFightScene::Formation PveFightScene::formation() const {
    Formation team;
    // Towers without a hero are left out. Slot and form are narrowed to a byte each, so slot ids
    // have to stay below 256.
    for (const auto& [slot, tower] : towers())
        if (tower->getHero()) team[uint8_t(slot)] = {tower->getHeroUUID(), uint8_t(tower->getState())};
    return team;
}

bool PveFightScene::hasOwnTower() const {
    return std::ranges::any_of(towers(), [](const auto& entry) { return !entry.second->isFixed(); });
}

bool PveFightScene::isAllTowerAssigned() const {
    return std::ranges::all_of(slots_, [](const auto& entry) { return bool(entry.second.tower); });
}

bool PveFightScene::isAllHeroAssigned() const {
    // Empty places in the line-up count as assigned, so an empty line-up gives true.
    return std::ranges::all_of(Role::self()->lineup, [](const HeroRef& ref) { return !ref || ref.get()->assignGroup; });
}

void PveFightScene::highLightTower(int slot, bool on) {
    for (const auto& [id, tower] : towers()) tower->highLight(on && id == slot);
}

FightHeroInfoPoint& PveFightScene::heroBar() const { return *panel_->CirclePoint; }

void PveFightScene::layOutCards() {
    heroBar().setCardPositionAndZOrder(CREATE_CENTER_POINT_TYPE::Battle, heroBar().getMiddleIndex());
}

// ================================================================ Building and removing

Tower* PveFightScene::buildTower(const TowerValues& values, int slotId, bool rises) {
    TowerSlot* slot = findIn(slots_, slotId);
    Tower* tower = slot ? Tower::create(values, {.flipped = slot->flipped, .rises = rises}) : nullptr;
    // The new tower is made before the old one goes, so a failure leaves the slot as it was.
    if (!tower) return nullptr;
    removeTower(slotId);
    tower->setPosition(slot->at);
    addEnemy(tower);
    slot->tower = tower;
    // The base shows only on an empty slot; removeTower brings it back.
    slot->base->setVisible(false);
    if (bookId > 0) tower->playBookEffectAfterBuild(bookId);
    return tower;
}

static int formOf(const Hero& hero, const PveFightScene::Placement& how) {
    constexpr size_t campaignsWithoutForms = 2;
    // Up to two campaigns on record, the form is taken as asked, and nothing is read or stored.
    if (Role::self()->campaigns.size() <= campaignsWithoutForms) return how.form;
    const std::string key = Role::getTowerStateKey(hero.info.itemId);    // holds the form and 1
    // Form 0 is stored as 1 and form 1 as 2. A stored 0 is raised to 1 and so gives form 0 as
    // well. While rememberedForm is set, the stored form goes before the one asked for.
    const int form = how.rememberedForm ? std::max(userDefaults().getInt(key), 1) - 1 : how.form;
    userDefaults().setInt(key, form + 1);
    return form;
}

void PveFightScene::buildNewTower(Hero* hero, int slot, const Placement& how) {
    if (state_ != FightState::Placing || !hero) return;
    const int form = formOf(*hero, how);
    // A lent hero's strength isn't calculated: it is the attack that initHelpHero noted from the
    // table.
    const int fightPoint = hero->isHelpHero ? valueIn(helpHeroes_, hero->info.itemId) : getHeroPVEFightPoint(hero->info.uuid);
    const Tower* built = buildTower(towerOfHero(*hero, fightPoint, form), slot, how.byHand);
    if (!built) return;
    // A hero moved from slot 2 to 5 loses the tower on 2 here. If he is rebuilt on his own slot,
    // buildTower has already replaced the old tower.
    for (const auto& [id, tower] : towers())    // nobody stands in two places
        if (tower != built && tower->getHero() == hero) removeTower(id);
    // This has to come last. removeTower dismisses the hero of the tower it takes away, and in a
    // move or a change of form that is this same hero.
    Role::self()->assign(hero, slot, form);
}

void PveFightScene::removeTower(int slotId) {
    TowerSlot* slot = findIn(slots_, slotId);
    // The slot is emptied first, so getTower no longer finds the tower during the steps below. The
    // Ref keeps it alive until they are done.
    const Ref<Tower> tower = slot ? std::exchange(slot->tower, nullptr).get() : nullptr;
    if (!tower) return;
    tower->removeTowerEffect();
    heroBar().UnSelectOneHero(tower->getHero());
    Role::self()->dismiss(tower->getHero());
    tower->removeFromParent();
    slot->base->setVisible(true);
}

void PveFightScene::removeAllTower() {
    // Only the towers in the slots change, not the slots themselves, so the loop can go over
    // slots_ directly.
    for (const auto& [id, slot] : slots_) removeTower(id);
    layOutCards();
}

void PveFightScene::transformTower(int slot) {
    const Tower* tower = getTower(slot);
    Hero* hero = tower ? tower->getHero() : nullptr;
    if (!hero) return;
    if (!hero->canTransform()) return toast("TRANSFORM_NEED_LEVEL", tower->heroRow().transformLevel);
    // The forms are 0 and 1, so 1 less the present one is the other. The remembered form is
    // switched off, or formOf would bring back the stored one.
    buildNewTower(hero, slot, {.form = 1 - tower->getState(), .rememberedForm = false});
    Sound::playSound("Sound/jianzhao.ogg");
}

void PveFightScene::buildSavedFormation() {
    Role& player = *Role::self();
    // Earlier assignments are cleared, the saved ones are entered with the role, and the towers
    // are then built from the role's layout, so the two agree.
    player.dismiss();
    // A saved hero who is no longer in the bag, or a slot that this battle doesn't have, is passed
    // over.
    for (const auto& [slot, saved] : player.getPveTeamInfo(campaignId_))
        if (Hero* hero = player.getHeroByUUID(saved.uuid); hero && slots_.contains(slot)) player.assign(hero, slot, saved.form);
    for (const auto& [slot, hero] : player.getOccupiedLayout())
        buildNewTower(hero, slot, {.form = hero->assignSlot, .byHand = false});
    layOutCards();
}

// ================================================================ Quick build

// Of the strongest of the line-up, as many as there are slots, those who are free: at most so many.
static std::vector<Hero*> strongestFreeHeroes(size_t slots, size_t wanted) {
    // Heroes of equal strength must all be kept, hence a multimap.
    std::multimap<int, Hero*, std::greater<>> byPower;
    for (Hero* hero : Role::self()->getChosedHeroArray()) byPower.emplace(RoleAssist::calculateFightPoint_Hero_PvP(*hero), hero);
    std::vector<Hero*> free;
    // Each hero looked at uses up one of the slots, free or not. With six slots and four towers,
    // two heroes are wanted, but only the six strongest are considered for them.
    for (auto next = byPower.begin(); next != byPower.end() && slots-- > 0 && free.size() < wanted; ++next)
        if (!next->second->assignGroup && next->second->row) free.push_back(next->second);
    return free;
}

// The rare classes get the first slots. The list begins with the strongest.
static Hero* nextToBuild(const std::vector<Hero*>& heroes) {
    constexpr int anyClass = 5;
    // For each class in turn the strongest free hero is taken, and one of class 5 already fits the
    // first round. Whoever has been built has an assignGroup, so the same list serves for the next
    // slot. Heroes need a row here, which strongestFreeHeroes sees to.
    for (const int battleClass : {12, 13, 6, 3, 2, 1, 0})
        for (Hero* hero : heroes)
            if (!hero->assignGroup && (hero->row->battleClass == battleClass || hero->row->battleClass == anyClass)) return hero;
    return nullptr;
}

void PveFightScene::quickBuildTowers() {
    if (state_ != FightState::Placing) return;
    // A drag under way is broken off first, so that no shadow or held finger outlasts the new
    // layout.
    resetMoveHeroState();
    const size_t before = towers().size();
    const std::vector<Hero*> heroes = strongestFreeHeroes(slots_.size(), slots_.size() - before);
    // When nobody suitable is left, nextToBuild gives null and buildNewTower returns at once.
    for (const auto& [id, slot] : slots_)
        if (!slot.tower) buildNewTower(nextToBuild(heroes), id, {});
    layOutCards();
    // Full slots are checked first, because then too the number of towers hasn't changed. One new
    // tower is enough for no message.
    if (before == slots_.size()) toast("PVE_QUICK_BUILD_TOWER_NO_AVAILABLE_POS");
    else if (towers().size() == before) toast("PVE_QUICK_BUILD_TOWER_NO_AVAILABLE_HERO");
}

// ================================================================ The pickers

void PveFightScene::buildNewTowerProgress(int slot) {
    if (state_ == FightState::Placing) showNewTowerUI(slot, valueIn(slots_, slot).at);
}

void PveFightScene::showNewTowerUI(int slot, Point at) {
    // The old picker goes first, so there is only one, for the slot touched last.
    removeChildByTag(FightTag::typePicker);
    HeroTypePicker* picker = HeroTypePicker::getOneInstance();
    addUI(picker, FightTag::typePicker);
    picker->adjustPos(at, slot);
}

std::vector<FreeHero> PveFightScene::freeHeroes(int battleClass) const {
    std::vector<FreeHero> free;
    for (const Hero* hero : Role::self()->getIdleHeroArrayByType(battleClass))
        free.push_back({hero->info.itemId, hero->info.uuid, RoleAssist::calculateFightPoint_Hero_PvE(*hero)});
    return free;
}

bool PveFightScene::placeHero(const FreeHero& chosen, int slot) {
    Hero* hero = Role::self()->getHeroByUUID(chosen.uuid);
    buildNewTower(hero, slot, {});
    layOutCards();
    // True once the uuid is found in the bag.
    return hero;
}

// The first two lessons show no red numbers while there is somebody left to place.
bool PveFightScene::isHeroTypePickerColorChangeable() const {
    return campaignId_ != 1 || (level_ != 1 && level_ != 2) || isAllHeroAssigned();
}

// ================================================================ Lent heroes

// He is in the bag while the battle lasts, under his row's id.
Hero* PveFightScene::lend(int heroId) {
    Role& player = *Role::self();
    // His uuid is his row's id, so a second call finds him and adds nothing. followNewBag relies
    // on this when it lends everyone again.
    if (!player.getHeroByUUID(heroId)) {
        ROLE_ITEM_INFO item;
        item.uuid = item.itemId = heroId;
        item.count = 1;
        player.addItem(item);
        if (Hero* hero = player.getHeroByUUID(heroId)) hero->isHelpHero = true;
    }
    Hero* hero = player.getHeroByUUID(heroId);
    // A hero with this uuid who isn't marked as lent is not handed out, and neither is one who
    // couldn't be added.
    return hero && hero->isHelpHero ? hero : nullptr;
}

void PveFightScene::initHelpHero() {
    const auto* row =
        firstWhere<PveHelpHeroTableData>([this](const auto& r) { return r.campaignId == campaignId_ && r.gate == level_; });
    // A gate without helpers, or one already cleared, keeps the formation that was built before.
    if (!row || row->heroes.empty() || isThisLvCleared()) return;
    // The table names the helpers' slots, so the other towers make way.
    removeAllTower();
    for (const HelpHeroInfo& helper : row->heroes) {
        // Whoever has the hero already is lent no second one.
        Hero* hero = Role::self()->getHeroByStaticId(helper.heroId) ? nullptr : lend(helper.heroId);
        if (!hero) continue;
        // Noted before the build, because buildNewTower looks up his strength here.
        helpHeroes_[helper.heroId] = helper.attack;
        buildNewTower(hero, helper.slot, {.byHand = false});
        toIntroduce_.push_back(helper.heroId);
    }
    if (chainsHelpHeroes) initHelpHeroInfo();
}

void PveFightScene::initHelpHeroInfo() {
    if (toIntroduce_.empty()) return;
    Node* card = calls::makeHelpHeroInfo(toIntroduce_.front(), false);
    // Each call shows one card. Its hero leaves the queue before the card is checked, so one
    // without a card isn't tried again.
    toIntroduce_.erase(toIntroduce_.begin());
    if (!card) return;
    addChild(card, FightZ::ui);
    card->setVisible(true);
    popIn(*card);
}

void PveFightScene::returnHelpHeroes() {
    Role& player = *Role::self();
    // The list is emptied before the loop, so a second call finds nobody to return.
    for (const auto& [heroId, attack] : std::exchange(helpHeroes_, {})) {
        // The record's team must not keep the uuid of a hero who leaves the bag just below.
        if (CampaignInfo* record = findIn(player.campaigns, uint16_t(campaignId_)))
            std::erase_if(record->team, [id = heroId](const auto& place) { return place.second.uuid == id; });
        // Only a hero marked as lent is deleted.
        if (const Hero* hero = player.getHeroByUUID(heroId); hero && hero->isHelpHero) player.deleteItem(heroId, 1);
    }
}

// A reconnect has replaced the bag: its heroes know nothing of their towers, and the lent ones are gone.
void PveFightScene::followNewBag() {
    // The lent heroes go back into the bag before the towers are asked for their heroes below.
    for (const auto& [heroId, attack] : helpHeroes_) lend(heroId);
    const bool placing = state_ == FightState::Placing;
    // The drag may still hold a hero of the old bag.
    if (placing) resetMoveHeroState();
    for (const auto& [slot, tower] : towers()) {
        Hero* hero = tower->getHero();
        // The role learns slot and form again from the towers that stand. A tower whose hero is
        // gone or out of the line-up is removed only while placing; in a fight it stays.
        if (tower->isFixed() || (hero && hero->inLineup())) Role::self()->assign(hero, slot, tower->getState());
        else if (placing) removeTower(slot);
    }
    if (placing) layOutCards();
}
