// A battle of the guild's campaign. Its enemies are shared, and come as wounded as the last member left them. There is no
// granary: placing and fighting each have a time limit, and the damage counts.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/Fight/Field/Enemy.h"
#include "Classes/Fight/Field/GateLv.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/Fight/Results/ResultScreens.h"
#include "Classes/GameMain/scene/Battles.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "base/CountOn.h"
#include "base/Lookup.h"
#include "base/Machine.h"
#include "base/Whole.h"
#include "protocol/guildcampaign.h"
#include "stage/Director.h"

namespace {

// Runs a battle of the guild's campaign on top of the common one, against the clock instead of the
// granary. scene() finds the campaign, opens the gate and sets up the saved team and the gate's
// own towers. The enemies come from the guild's shared list, and each hit is written back into it,
// so that the list itself is what reportResult() sends. One clock serves placing and then the
// fight, and is set anew between them. The server's answer brings the end screen, or a notice and
// a timed exit when there is none.
constexpr int secondsToPlace = 90;

class FamilyPveFightScene : public PveFightScene {
public:
    static stage::Scene* scene(const FamilyPveTableData& gate);

private:
    // ---- Setting up
    PanelRules panelRules() override;
    void initMenu() override;
    void readGateInfo(const GateFile&) override;
    void buildUserTower();
    void buildFakeTower(const FamilyPveTableData&);
    void onEnterTransitionDidFinish() override;
    bool isThisLvCleared() const override { return false; }
    int getRolePVEFightPoint() const override { return Role::self()->getFightPoint_with_SS(); }
    int getHeroPVEFightPoint(int64_t uuid) const override;

    // ---- The clock
    void updateCounterdown(float);
    void warnOfTime(int left);
    void markForerunner();

    // ---- The fight
    void startGameCallback() override;
    void sendStartPve() override;
    void showPveGateBeginEffect() override;
    void beginFight() override;
    void onEnemyDamage(int damage, int gateIndex, int npcType) override;
    // An enemy that gets through is taken off the field and costs no grain; its entry in the
    // shared list keeps the health it had left.
    void enemyEscape(Enemy& enemy) override { removeEnemy(enemy); }
    void gmWin() override;

    // ---- The end
    void fightEnd(bool win) override;
    void reportResult() override;
    bool onMessage(NetworkMsg&) override;
    void ended(const STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE&);
    void onBackGame(ResourceType) override;

    // campId_ stays -1 if no campaign lists the gate. It is also the key under which the team is
    // saved.
    int campId_ = -1, secondsToFight_ = 0;
    // damage_ is the figure on the panel, in which a boss counts twice. clockStart_ is in
    // microseconds of the device.
    int64_t damage_ = 0, clockStart_ = 0;
    // Taken from the back, so 30 comes before 10; the list has to stay in rising order.
    std::vector<int> warnings_{10, 30};    // that are still due, the next one last
    Weak<Node> banner_, clouds_;
};

// A reference to the role's own list: whatever is changed through it stays changed after the
// battle.
std::vector<SCFamilyFightEnemyInfo>& sharedEnemies() { return role<RoleGuild>().guildPveEnemies; }

// ================================================================ Setting up

stage::Scene* FamilyPveFightScene::scene(const FamilyPveTableData& gate) {
    constexpr int noCampaign = 9999;
    auto* battle = stage::create<FamilyPveFightScene>();
    if (const auto* camp = firstWhere<FamilyCampaignTableData>([&](auto& row) { return std::ranges::count(row.gates, gate.id); }))
        battle->campId_ = camp->id;
    // The table's limit covers both phases: of 300 seconds, 90 go to placing and 210 remain for
    // the fight. Placing faster doesn't lengthen the fight.
    battle->secondsToFight_ = gate.timeLimit - secondsToPlace;
    stage::Scene* scene = battle->open(gate.battleFile, noCampaign, gate.id, gate.name);
    Role::self()->dismiss();
    // Needs campId_ from above to find the saved team.
    battle->buildUserTower();
    battle->buildFakeTower(gate);
    battle->layOutCards();
    return scene;
}

PanelRules FamilyPveFightScene::panelRules() {
    return {.energy = {.atStart = 200, .most = 200},
            .speeds = PanelRules::Fixed,
            .fixedSpeed = 2,
            .warBooks = false,
            .forGuild = true};
}

void FamilyPveFightScene::initMenu() {
    PveFightScene::initMenu();
    clouds_ = calls::makeGuildBattleClouds();
    // They wait here unseen until beginFight() shows them.
    if (clouds_) clouds_->setVisible(false);
    addChild(clouds_.get(), FightZ::ui - 1);
}

void FamilyPveFightScene::readGateInfo(const GateFile& file) {
    layOutGround(file);
    beginWaves();
    // Each wave carries its place in the shared list, by which onEnemyDamage() finds the entry
    // again; the list mustn't be reordered during the battle. Times are stored in milliseconds, so
    // 2500 becomes 2.5 seconds, and health is what the last fight left.
    int index = 0;
    for (const SCFamilyFightEnemyInfo& enemy : sharedEnemies())
        addWave({.time = float(enemy.time) / 1000,
                 .enemyId = enemy.npcId,
                 .pathId = enemy.pathId,
                 .hp = enemy.health,
                 .gateIndex = index++});
    // A fixed stock, as escaping enemies take nothing from it. The clock sets it to 0 when the
    // time is up.
    grain_ = grainAtStart_ = 9999;
}

void FamilyPveFightScene::buildUserTower() {
    for (const auto& [slot, saved] : valueIn(role<RoleGuild>().guildPveTeams, campId_).heroes)
        if (Hero* hero = Role::self()->getHeroByUUID(saved.uuid); hero && hero->inLineup())
            buildNewTower(hero, slot, {.form = saved.form, .byHand = false});
}

void FamilyPveFightScene::buildFakeTower(const FamilyPveTableData& gate) {
    for (const FamilyNpcTower& t : gate.towers)
        buildTower(towerOfSubstitute(t.heroId, t.attack, t.state, t.strengthLevel,
                                     {.range = t.rangeLevel, .speed = t.coolDownLevel, .attack = t.attackLevel}),
                   t.slot, false);
}

void FamilyPveFightScene::onEnterTransitionDidFinish() {
    PveFightScene::onEnterTransitionDidFinish();
    // Taken only once the scene has fully appeared, so the transition doesn't eat into the time to
    // place.
    clockStart_ = machine->microseconds();
    schedule(&FamilyPveFightScene::updateCounterdown);
}

int FamilyPveFightScene::getHeroPVEFightPoint(int64_t uuid) const {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    return hero ? hero->getHeroFightPointWithEquip_SS(Role::self()->getSSExp()) : 0;
}

// ================================================================ The clock

// By the device's clock, since the server's runs on while the game rests.
void FamilyPveFightScene::updateCounterdown(float) {
    const bool placing = state() == FightState::Placing;
    // Between the phases and after the fight the clock does nothing, and the label keeps its last
    // value.
    if (!placing && state() != FightState::Fighting) return;
    // If the device's clock is set back behind the start, this counts as no time passed instead of
    // adding some.
    const int passed = toInt(double(std::max<int64_t>(machine->microseconds() - clockStart_, 0)) / 1e6);
    const int left = (placing ? secondsToPlace : secondsToFight_) - passed;
    // 0 is still shown; the time is up only below it. Then placing leaves the battle, while the
    // fight has its grain emptied and isn't ended from here.
    if (left < 0) {
        if (placing) panel().exitGame();
        else grain_ = 0;
        return;
    }
    panel().lblTime->setString(minutesText(left));
    if (placing) warnOfTime(left);
    else markForerunner();
}

void FamilyPveFightScene::warnOfTime(int left) {
    // Each warning is removed as it is shown: at 30 seconds left the first toast comes and 10
    // becomes the next one due. An empty list means that both are done.
    if (warnings_.empty() || left > warnings_.back()) return;
    toast("FAMILY_PVE_BUZHEN_TIME", warnings_.back());
    warnings_.pop_back();
}

void FamilyPveFightScene::markForerunner() {
    Enemy* first = nullptr;
    // The share of its own path, so that enemies on paths of different length compare fairly: 300
    // of 400 is ahead of 500 of 1000. The lower limit of 1 avoids dividing by a path of no length.
    const auto shareWalked = [](const Enemy& enemy) { return enemy.ai().walked() / std::max(enemy.ai().pathLength(), 1.f); };
    for (const Ref<Enemy>& enemy : enemies())
        if (enemy->isAlive() && (!first || shareWalked(*enemy) >= shareWalked(*first))) first = enemy.get();
    // Goes through all of them, so that the mark is also taken from the one who had it before. If
    // nobody is alive, nobody keeps it.
    for (const Ref<Enemy>& enemy : enemies()) enemy->setForerunner(enemy.get() == first);
}

// ================================================================ The fight

void FamilyPveFightScene::startGameCallback() {
    if (state() != FightState::Placing) return;
    // The state is still Placing after this refusal, so the clock runs on and he can try again.
    if (!hasOwnTower()) return toast("CANT_START_PVE_WITHOUT_TOWER");
    beginStart();
    // The second phase is measured from here, against secondsToFight_.
    clockStart_ = machine->microseconds();
    Sound::playMusic("Sound/pve_boss.ogg", true);

    // Emptied first, so that heroes taken off the field don't linger in the saved team.
    // buildUserTower() reads it at the next battle for this campaign.
    RoleFamilyPveTeamInfo& saved = role<RoleGuild>().guildPveTeams[campId_] = {};
    for (const auto& [slot, hero] : formation()) saved.heroes[slot] = hero;
    sendStartPve();
}

// Both again, if the line has lost them.
void FamilyPveFightScene::sendStartPve() {
    STRUCT_NC_FAMILY_REALLY_START_FAMILY_FIGHT start{.campaignId = campId_};
    for (const auto& [slot, hero] : formation()) start.heroes[slot] = {hero.uuid, hero.form};
    // Offline, the guild's message is skipped, but the base class still gets its turn.
    if (!offline_) request(start);
    PveFightScene::sendStartPve();
}

void FamilyPveFightScene::showPveGateBeginEffect() {
    // The banner starts the fight through its callback. Without a banner, the common effect takes
    // its place, so that the battle doesn't hang before the fight.
    banner_ = calls::makeGuildGateBanner(gateName(), {this, &FamilyPveFightScene::beginFight});
    if (banner_) addChild(banner_.get(), FightZ::ui + 1000);
    else PveFightScene::showPveGateBeginEffect();
}

void FamilyPveFightScene::beginFight() {
    PveFightScene::beginFight();
    // The banner itself may be calling, through its callback; hiding it leaves it alive until that
    // call is over.
    if (banner_) banner_->setVisible(false);
    if (clouds_) clouds_->setVisible(true);
}

// One who was split off has no entry.
void FamilyPveFightScene::onEnemyDamage(int damage, int gateIndex, int npcType) {
    PveFightScene::onEnemyDamage(damage, gateIndex, npcType);
    // Hits that land after the fight is over no longer change the count or the shared list.
    if (state() != FightState::Fighting) return;
    damage_ += damage;
    // The cast turns a negative index into a huge one, so this single test rejects both ends.
    if (size_t(gateIndex) < sharedEnemies().size()) {
        SCFamilyFightEnemyInfo& entry = sharedEnemies()[size_t(gateIndex)];
        // Health stops at 0, but the count takes the whole blow: 150 against 100 left leaves 0 and
        // adds 150.
        entry.health = std::max(minus(entry.health, damage), 0);
        // Adds the same blow a second time for a boss, so 150 counts as 300 in all.
        if (RoleAssist::getNpcTypeById(entry.npcId) == Enemy::bossType) damage_ += damage;
    }
    panel().lblDamage->setString("%lld", damage_);
}

void FamilyPveFightScene::gmWin() {
    if (state() != FightState::Fighting) return;
    // Emptied before the win is carried out, because the report sends this list and would
    // otherwise name enemies as still alive.
    for (SCFamilyFightEnemyInfo& entry : sharedEnemies()) entry.health = 0;
    PveFightScene::gmWin();
}

// ================================================================ The end

void FamilyPveFightScene::fightEnd(bool win) {
    clearField(win);
    reportResult();
    panel().TypeAddBtn->setEnabled(true);
}

void FamilyPveFightScene::reportResult() {
    STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_REQUEST result{.campaignId = campId_,
                                                      .gateId = level(),
                                                      .enemies = sharedEnemies(),
                                                      .heroes = formation(),
                                                      .powers = powersWithReserve(),
                                                      .flow = {.sampling = getSafeLog().sampling}};
    // The digest is made from the filled request, so a field that is changed after this line would
    // no longer match it.
    result.digest = generateFamilyPveMd5(result);
    submit(result);
}

bool FamilyPveFightScene::onMessage(NetworkMsg& message) {
    STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE r;
    if (message.id != r.message_id_) return PveFightScene::onMessage(message);
    if (message.read(r)) ended(r);
    else waitOn();
    return true;
}

static std::string whyNothingCounts(int verdict) {
    switch (verdict) {
        // The empty text is how ended() knows that the result counts; any code not named here is
        // told as a general refusal.
        case ResultAccepted: return "";
        case DigestWrong: return textOf("PVE_ERROR_CODE_MD5_ERROR");
        case GuildTimeOver: return textOf("FAMILY_PVE_TIMEOUT");
        case GuildLost: return textOf("FAMILY_PVE_EXPELLED");
        default: return textOf("PVE_ERROR_CODE_CHEAT");
    }
}

void FamilyPveFightScene::ended(const STRUCT_NCS_FAMILY_END_FAMILY_FIGHT_RESPONSE& r) {
    const std::string refusal = whyNothingCounts(r.result);
    if (awaitsResult()) {
        const Callback<> leave{this, &FamilyPveFightScene::backGameBtnClickHandler};
        Node* screen = calls::makeGuildBattleEnd(r.damage, refusal, bestHero(), leave);
        // Called even when there is no screen to show. With one, the refusal has gone into it and
        // the player leaves by its callback; without one, he is taken out after three seconds.
        showResult(screen, true);
        if (screen) return;
        constexpr float timeToReadNotice = 3;
        // The callback is copied into the action, as the local one is gone by the time the delay
        // ends.
        runAction(Sequence::create({DelayTime::create(timeToReadNotice), CallFunc::create(this, [leave](Node*) { leave(); })}));
    }
    // Reached when no screen was made, or when the answer was no longer awaited; in the second
    // case a refusal is all that is shown.
    if (!refusal.empty()) StringManager::PopString(refusal);
}

void FamilyPveFightScene::onBackGame(ResourceType kind) {
    // Tells the server that the fight is over. A battle that is already leaving doesn't say it
    // again, and offline there is nobody to tell.
    if (state() != FightState::Leaving && !offline_) request(STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_RESPONSE{false});
    PveFightScene::onBackGame(kind);
}

// ================================================================ The main scene's share

bool enterGuildGate() {
    const FamilyPveTableData* gate = FamilyPveTableData::getById(role<RoleGuild>().guildPveGate);
    if (gate) stage::director().replace(FamilyPveFightScene::scene(*gate));
    // False for a gate that isn't in the table, in which case the scene on stage stays.
    return gate;
}

const Battle guildBattle{FightKind::Guild, enterGuildGate, PveFightScene::endForLogOut};

void tellWhetherFighting(const STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_REQUEST&) {
    mainScene().request(STRUCT_NSC_FAMILY_IS_IN_FAMILY_FIGHT_RESPONSE{PveFightScene::running() != nullptr});
}
const SceneRows asked{tellWhetherFighting};

}    // namespace

void GameMainScene::startFamilyPve() {
    constexpr ResourceType pveBattle = 3;
    // The loader's scene comes first. The kind is the one under which guildBattle holds
    // enterGuildGate(), which puts the battle itself on stage.
    goToBattle(FightKind::Guild, ResourceLoaderLayer::scene(pveBattle));
}
