/*
 * Replays a recorded duel: playback_ knows the state of the fight, figures_ are the heroes on the
 * field, and hud_ shows names, bars and results. The course is a chain of steps, of which one at a
 * time waits in next_: beginBout, walkIn and meet, then strike after strike, with fall and walkIn
 * after a death, and endBout at the end. A step first moves playback_ on, then shows the outcome
 * with delays, so that numbers and bars follow when the blow lands. Skipping replaces the waiting
 * step and jumps to the final state. state_ keeps start, skip and leaving from happening twice.
 */
#include "Classes/FightPVP/PVPFightScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/FightPVP/FightEffects.h"
#include "Classes/FightPVP/GameObjPVP.h"
#include "Classes/FightPVP/PvpBattle.h"
#include "Classes/GameMain/scene/calls/Pvp.h"
#include "Classes/GameMain/scene/calls/Social.h"
#include "Classes/GameMain/widgets/FightResources.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/FightType.h"
#include "base/Whole.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::director;

namespace {

// From the side's own edge of the window.
constexpr float offstage = -175, wings = 87.5f, post = 206;
// The height at which the heroes' feet stand.
constexpr float ground = 350;

// The attacker stands before his target, numbers before both, and banners before the numbers. The
// result covers whatever else is in the scene.
enum Z { TargetZ = 2, AttackerZ, NumbersZ, BannersZ = 6, NoticeZ, ResultZ = 0x7ffffff0 };
// The gap is needed: showSkillBackground uses 1006 and 1007, and its text is a child of this same
// scene. An equal tag would make showOnce remove the wrong one.
enum Tag { StreakCountTag = 1003, StreakHeadTag, StartTag, BoutResultTag = 1008 };
// Ids of skeletons. Start and StreakCount follow from StreakHead as 130013 and 130014, so the
// order matters.
enum Banner { BoutResult = 237, StreakHead = 130012, Start, StreakCount };

// Mirrors a distance for the right side: in a window 1000 wide, post is 206 on the left and 794 on
// the right. A negative distance lies outside the window on both sides.
float fromEdge(DuelSide side, float x) { return side == LeftSide ? x : director().getWinSize().width - x; }
Point aboveMiddle(float y) { return {director().getWinSize().width / 2, director().getWinSize().height / 2 + y}; }

// Boys, girls and cats cry out differently.
using Cries = std::array<const char*, 3>;
constexpr Cries criticalCries{"Sound/pvpbaojiboy.ogg", "Sound/pvpbaojigirl.ogg", "Sound/pvpbaojicat.ogg"};
constexpr Cries skillCries{"Sound/pvpskilljiboy.ogg", "Sound/pvpskilljigirl.ogg", "Sound/pvpskilljicat.ogg"};
void cry(const GameObjPVP& fighter, const Cries& cries) {
    // A negative voice becomes a huge number through the cast, so it is silent like any other
    // outside the list.
    if (const auto voice = size_t(fighter.hero().voice); voice < cries.size()) Sound::playSound(cries[voice]);
}

Playback pendingPlayback() {
    const std::vector<PVPFightInfo>& fights = role<RolePvp>().pendingFights;
    // There must be at least one fight waiting: at(0) throws on an empty list.
    return {fights, Role::self()->getPvpFightHeroInfo(fights.at(0).fightType == FightType::GuildBeast)};
}

}    // namespace

// ================================================================ Coming and going

stage::Scene* PVPFightScene::scene() {
    auto* replay = stage::create<PVPFightScene>();
    // running() finds the replay by this tag.
    replay->setTag(tagInScene);
    return stage::Scene::create(replay);
}

PVPFightScene* PVPFightScene::running() {
    const stage::Scene* scene = director().next();
    // Null when no scene is coming or when it is a different one, so callers have to check.
    return scene ? dynamic_cast<PVPFightScene*>(scene->getChildByTag(tagInScene)) : nullptr;
}

// Whether skipping is refused is settled here, and a later change of the flag doesn't touch a
// running replay.
PVPFightScene::PVPFightScene() : playback_(pendingPlayback()), refusesSkip_(role<RolePvp>().isAboveHighest) {}

PVPFightScene::~PVPFightScene() {
    removeAllChildren();    // what still lives isn't freed
    // The scene holds the hud besides the tree, so removing the children doesn't release it yet.
    hud_ = nullptr;
    FightResources::clearFightResources();
}

bool PVPFightScene::init() {
    if (!ExitLayer::init()) return false;
    for (const DuelSide side : bothSides) {
        anchors_[side] = Node::create();
        anchors_[side]->setPosition(aboveMiddle(0).x + (side == LeftSide ? -50 : 50), 370);
        addChild(anchors_[side].get(), NumbersZ);
    }
    // An empty node that carries the delayed changes of the HP bars. Stopping its actions drops
    // them all together and leaves other animations alone.
    cues_ = Node::create();
    addChild(cues_.get());
    hud_ = PvpBattle::createInstance();
    hud_->onSkip = {this, &PVPFightScene::onStopGame};
    // The lowest order there is: the heroes, numbers and banners are drawn over the hud.
    addChild(hud_.get(), std::numeric_limits<int>::min());
    calls::addChatStrip(*this, NoticeZ, -256);

    const PVPFightInfo& fight = playback_.fight();
    const FightTypeRow& type = playback_.type();
    const RolePvp& challenge = role<RolePvp>();
    // What the record doesn't tell comes from the account and the challenge. A TreasureRaid, for
    // example, takes the player's name from the account, but his power and both facts about the
    // enemy from the record. The masters are read from the record in every mode.
    hud_->initData(type,
                   {.name = type.told >= Told::OwnName ? fight.ownName : AccountData::s_strRoleName.get(),
                    .power = type.told >= Told::OwnHeroes ? fight.ownPower : challenge.ownFightPoint,
                    .masterId = fight.battleValues[5]},
                   {.name = type.told >= Told::Enemy ? fight.enemyName : challenge.opponentName,
                    .power = type.told >= Told::Enemy ? fight.enemyPower : challenge.opponentFightPoint,
                    .masterId = fight.battleValues[3]});
    if (type.has(FightTypeRow::Boss) || role<RoleArena>().isArenaChallengeFight || challenge.isNewTowerFight) hud_->delaySkip();
    schedule(&PVPFightScene::update);
    return true;
}

void PVPFightScene::onEnterTransitionDidFinish() {
    ExitLayer::onEnterTransitionDidFinish();
    // Starts the replay once. It also keeps it from starting if the scene was already given up
    // while the transition ran.
    if (state_ != State::Made) return;
    state_ = State::Plays;
    hud_->applySpeed();
    beginBout();
    Sound::playMusic(playback_.type().music(), true);
}

void PVPFightScene::onExit() {
    ExitLayer::onExit();
    // The time scale belongs to the director and not to this scene, so without the reset the next
    // scene would run at the duel's speed.
    director().setTimeScale(1);
    Sound::stopMusic();
    Sound::stopAllSound();
}

void PVPFightScene::onBackGame(ResourceType way) {
    // Only the first call replaces the scene; further ones, or one after dealLoginOut, do nothing.
    if (std::exchange(state_, State::Left) != State::Left) director().replace(ResourceLoaderLayer::scene(way));
}

void PVPFightScene::dealLoginOut() {
    // With this state onBackGame no longer replaces the scene, and a skip is ignored.
    state_ = State::Left;
    unschedule(&PVPFightScene::runStep);
    hud_->setUIHide();
    Sound::stopMusic();
    director().setTimeScale(1);
}

// ================================================================ The course

void PVPFightScene::after(float seconds, Step step) {
    next_ = step;
    unschedule(&PVPFightScene::runStep);
    scheduleOnce(&PVPFightScene::runStep, seconds);
}

void PVPFightScene::runStep(float) { (this->*next_)(); }

GameObjPVP* PVPFightScene::figure(DuelSide side, int place) const {
    // Null for a place past the end, as with a beaten side, and for a hero who has already removed
    // himself. A negative place turns into a huge one and gives null too.
    return size_t(place) < figures_[side].size() ? figures_[side][size_t(place)].get() : nullptr;
}
// Only for a side that still has a fighter at its place: nothing is checked here.
GameObjPVP& PVPFightScene::current(DuelSide side) const { return *figure(side, playback_.team(side).at); }
bool PVPFightScene::isHeld() const { return current(LeftSide).holdsFight() || current(RightSide).holdsFight(); }

// A boss on the right doesn't walk in; he is at his post from the beginning.
static bool standsWaiting(const GameObjPVP& fighter, DuelSide side) { return side == RightSide && isBossHero(fighter.hero().id); }

void PVPFightScene::beginBout() {
    for (const DuelSide side : bothSides) {
        // The list is emptied before the new heroes are added, so that a place in figures_ is
        // again the same as in the team's fighters.
        for (const Weak<GameObjPVP>& before : std::exchange(figures_[side], {}))
            if (before) before->removeFromParent();
        for (const Duellist& fighter : playback_.team(side).fighters) {
            GameObjPVP* made = GameObjPVP::create(fighter.hero, side);
            made->setPosition(fromEdge(side, offstage), ground);
            // They wait unseen outside the window until walkTo or standAt shows them.
            made->setVisible(false);
            addChild(made, TargetZ);
            figures_[side].emplace_back(made);
        }
        hud_->showTeam(side, playback_.team(side));
        GameObjPVP* first = figure(side, 0);
        if (first && standsWaiting(*first, side)) first->standAt(fromEdge(side, post));
        else if (first) first->walkTo(fromEdge(side, wings), 0.5f);
    }
    // bout() counts from 0, the display from 1.
    hud_->setGroupNum(playback_.bout() + 1, playback_.type().has(FightTypeRow::Series));
    // Bound to the hud and handed over as `ended`, so the number also disappears when the banner
    // has no skeleton.
    const Callback<> hideBout(hud_.get(), [](PvpBattle* hud) { hud->setGroupNum(0, false); });
    showOnce(*this, Start, "kaishizhandou", {.at = aboveMiddle(100), .z = BannersZ, .tag = StartTag, .ended = hideBout});
    after(1.7f, &PVPFightScene::walkIn);
}

void PVPFightScene::walkIn() {
    // This is where a bout ends after a death, when one side has nobody left to send.
    if (!playback_.goesOn()) return endBout();
    constexpr float walks = 1;
    for (const DuelSide side : bothSides) {
        // The winner of the last duel is still standing there; only the side that lost its fighter
        // sends the next.
        if (playback_.team(side).onField) continue;
        if (standsWaiting(current(side), side)) current(side).standAt(fromEdge(side, post));
        else current(side).walkTo(fromEdge(side, post), walks);
        hud_->showFighter(side, playback_.team(side));
    }
    hud_->setKeZhiShow(true);
    // The step waits exactly as long as the walk takes, so they meet when both have arrived.
    after(walks, &PVPFightScene::meet);
}

void PVPFightScene::meet() {
    // The model has to meet first: the next attacker is asked for just below.
    playback_.meet();
    const auto speedOf = [&](DuelSide side) { return toInt(playback_.team(side).current().hero.speed); };
    if (playback_.type().has(FightTypeRow::FirstMove))
        hud_->refreshXianShou(speedOf(LeftSide), speedOf(RightSide), playback_.nextAttacker());
    goOn();
}

void PVPFightScene::goOn() {
    // The delay runs from the start of the blow just shown, not from its landing. Blows may
    // therefore overlap.
    if (playback_.goesOn()) after(playback_.nextDelay(), &PVPFightScene::strike);
    else endBout();
}

void PVPFightScene::strike() {
    // While a skill is opening, the step is tried again at the next update. It has to stand before
    // playback_.strike(), which carries out a blow each time it is called.
    if (isHeld()) return after(0, &PVPFightScene::strike);
    const Blow blow = playback_.strike();
    const DuelSide attacker = blow.attacker, target = blow.target();
    for (const DuelSide side : bothSides) {
        // Before showAttack, so that an aura made by this very blow doesn't count it.
        current(side).refreshSkill(side == attacker);
        current(side).setZOrder(side == attacker ? AttackerZ : TargetZ);
    }
    if (blow.heal > 0) showHeal(*anchors_[attacker], blow.heal);
    const float hitTime = showAttack(blow);
    // The counter damage hits the attacker himself, and appears at the moment when his own blow
    // lands.
    if (blow.counterDamage > 0) JumpFightNum(*anchors_[attacker], attacker, blow.counterDamage, NumberLook::Hurt, hitTime);
    showPets(blow, hitTime);
    // Both bars are refreshed, since healing and counter damage change the attacker's HP as well.
    // Only a target that was really hit flinches.
    for (const DuelSide side : bothSides) showHp(side, playback_.team(side).at, hitTime, side == target && !blow.miss);

    if (!blow.kills) return goOn();
    // Kept until the fall is shown, as fall() may have to wait for a skill to open. A skip in the
    // meantime finds it here and finishes it.
    death_ = {target, hitTime};
    fall();
}

void PVPFightScene::fall() {
    if (isHeld()) return after(0, &PVPFightScene::fall);
    showFall();
    after(1.5f, &PVPFightScene::walkIn);
}

void PVPFightScene::endBout() {
    constexpr float pause = 2;
    // In a series the isWin of the record stands for this bout alone.
    if (playback_.type().has(FightTypeRow::Series)) {
        const bool won = playback_.fight().isWin;
        const int played = playback_.bout() + 1;
        hud_->setGroupResult(playback_.series(), size_t(played));
        hud_->setGroupNum(played, true);
        hud_->setGroupWinLose(won);
        const Callback<> hide(hud_.get(), [](PvpBattle* hud) {
            hud->setGroupNum(0, false);
            hud->setGroupWinLose({});
        });
        // The banner's end clears the bout number and the verdict. nextBout() clears the verdict
        // itself, because it may remove the banner before that.
        showOnce(*this, BoutResult, won ? "shengli" : "shibai",
                 {.at = aboveMiddle(won ? 80 : 65), .z = BannersZ, .tag = BoutResultTag, .ended = hide});
    }
    if (!playback_.hasNextBout()) return after(pause, &PVPFightScene::onFightEnd);
    // The side that was beaten has no figure at its place, so only the survivor fades out.
    for (const DuelSide side : bothSides)
        if (GameObjPVP* standing = figure(side, playback_.team(side).at)) standing->hideAnimate(0.5f);
    after(pause, &PVPFightScene::nextBout);
}

void PVPFightScene::nextBout() {
    // A late cue looks its fighter up by side and place, and would show the bar of somebody in the
    // new bout.
    cues_->stopAllActions();
    removeChildByTag(BoutResultTag);
    hud_->setGroupWinLose({});
    // The model moves on first, as beginBout() builds the figures from its teams.
    playback_.beginNextBout();
    beginBout();
}

// ================================================================ A blow

float PVPFightScene::showAttack(const Blow& blow) {
    GameObjPVP& attacker = current(blow.attacker);
    const DuelSide target = blow.target();
    Node &overAttacker = *anchors_[blow.attacker], &overTarget = *anchors_[target];
    float hitTime = 0;
    if (blow.skill) {
        hitTime = showSkill(blow);
    } else if (blow.combo) {
        const auto [first, second] = attacker.AttackCombo(blow.budget);
        // A damage of 100 is shown as 80 and then 20. The bar doesn't wait for the second part, as
        // the first hit is what is answered.
        JumpFightNum(overTarget, target, toInt(blow.damage * 0.8), NumberLook::Hurt, first);
        JumpFightNum(overTarget, target, toInt(blow.damage * 0.2), NumberLook::Hurt, second);
        showCombo(overAttacker);
        hitTime = first;
    } else if (!blow.critical) {
        if (blow.rage) hud_->showBeastRage();
        hitTime = blow.rage ? attacker.AttackCrazy(blow.budget) : attacker.Attack(blow.budget);
        if (blow.miss) showMiss(overTarget, hitTime);
        else JumpFightNum(overTarget, target, blow.damage, NumberLook::Hurt, hitTime);
    }
    if (!blow.critical) return hitTime;

    // A critical skill is already being played and keeps its own time; an Attack here would break
    // it off.
    if (!blow.skill) hitTime = attacker.Attack(blow.budget);
    JumpFightNum(overTarget, target, blow.damage, NumberLook::Critical, hitTime);
    showCritical(overAttacker, blow.attacker, *this);
    cry(attacker, criticalCries);
    return hitTime;
}

float PVPFightScene::showSkill(const Blow& blow) {
    GameObjPVP& caster = current(blow.attacker);
    // Comes first, because it tells when the blow lands.
    const float hitTime = caster.AttackSkill(blow.budget);
    Node& overTarget = *anchors_[blow.target()];
    cry(caster, skillCries);
    if (const PvpSkillTableData* skill = caster.skill()) {
        darkenForSkill(*this, *hud_->MaskLayer, *skill);
        showSkillBackground(*this, *hud_->effectBgNode, *skill, blow.attacker);
        // The numbers follow the frames of the skill's table and not hitTime, which only the bar
        // and the fall use here.
        showSplitDamage(overTarget, blow.target(), blow.damage, skill->damageSplit);
    } else {
        JumpFightNum(overTarget, blow.target(), blow.damage, NumberLook::Hurt, hitTime);
    }
    if (isBossHero(caster.hero().id)) GameShake::doShake(this, 3, false);
    return hitTime;
}

void PVPFightScene::showPets(const Blow& blow, float hitTime) {
    // The effects of the last blow go from both sides, also when this one brings none.
    for (const DuelSide side : bothSides) current(side).removePetEffects();
    for (const PetEffect& effect : blow.petEffects) {
        current(effect.on).addPetEffect(effect.animation);
        // An effect without a gain is only an animation. A gain of 0 is still shown, as healing.
        if (!effect.gain) continue;
        const NumberLook look = *effect.gain < 0 ? NumberLook::Hurt : NumberLook::Heal;
        Node& number = JumpFightNum(*anchors_[effect.on], blow.target(), std::abs(*effect.gain), look, hitTime + 0.2f);
        // Moved 10 further out and 0.2 s later than the blow, so that it doesn't cover the blow's
        // own number: on the right it stands at 150 instead of 140.
        number.setPositionX(number.getPositionX() + (blow.target() == RightSide ? 10 : -10));
    }
}

// The bar follows when the blow lands. It asks anew then, so that blows which overtake each other leave it right.
void PVPFightScene::showHp(DuelSide side, int place, float delay, bool flinches) {
    // Side and place are captured, not the fighter of the moment, for the next one may have taken
    // over by the time this runs.
    const auto land = [=](PVPFightScene* scene) {
        scene->hud_->showHp(side, scene->playback_.team(side).fighters[size_t(place)].hp);
        if (side == RightSide) scene->hud_->setShowDamage(scene->playback_.damageToRight());
        if (GameObjPVP* hit = flinches ? scene->figure(side, place) : nullptr) hit->flinch();
    };
    cues_->runAction(Sequence::create({DelayTime::create(delay), CallFunc::create(this, land)}));
}

void PVPFightScene::showFall() {
    // Taking the death out makes sure it is shown once, whether fall() or a skip comes first.
    // There must be one, as the optional isn't checked here.
    const auto [side, hitTime] = *std::exchange(death_, {});
    const DuelSide killer = opposite(side);
    const int place = playback_.team(side).at;
    // The place is read and the hero sent to die before playback_.fall(), since both depend on who
    // stands for the side now.
    current(side).Die(hitTime);
    playback_.fall(side);
    showHp(side, place, hitTime);
    hud_->setKeZhiShow(false);
    hud_->setDead(side, place);
    hud_->setMasterVictory(killer);
    showStreak(killer);
}

void PVPFightScene::showStreak(DuelSide side) {
    const DuelTeam& team = playback_.team(side);
    // A single victory is no streak.
    if (team.streak < 2) return;
    Node* flames =
        showOnce(*this, StreakHead, "lianshatou", {.at = hud_->headPoint(side, team.at), .z = BannersZ, .tag = StreakHeadTag});
    if (flames && playback_.type().has(FightTypeRow::Boss)) flames->setScale(1.2f);
    // In a series only the flames at the head are shown. Elsewhere the number picks the animation:
    // a streak of 3 plays "liansha3".
    if (!playback_.type().has(FightTypeRow::Series))
        showOnce(*this, StreakCount, format("liansha%d", team.streak),
                 {.at = aboveMiddle(150), .z = BannersZ, .tag = StreakCountTag});
}

// ================================================================ The end

void PVPFightScene::onStopGame() {
    if (state_ != State::Plays) return;
    if (refusesSkip_) return toast("TOWER_PVP_NOT_FINISHED_BEFORE");
    state_ = State::Skipped;
    // A death that is still waiting is completed first, so that the model has counted it before it
    // skips ahead. The cues are stopped after this, because showFall adds one.
    if (death_) showFall();
    cues_->stopAllActions();
    // Indexed by side, so LeftSide has to be 0 and RightSide 1. It remembers who stood there
    // before the model jumped to the end.
    const int before[] = {playback_.team(LeftSide).at, playback_.team(RightSide).at};
    playback_.skip();
    for (const DuelSide side : bothSides) showSkipped(side, before[side]);
    for (const DuelSide side : bothSides) {
        const DuelTeam& team = playback_.team(side);
        // Only a side that fell through the skip gets a closing blow. One that was beaten before
        // has already been seen falling.
        if (!team.isBeaten() || team.at == before[side]) continue;
        if (GameObjPVP* winner = figure(opposite(side), playback_.team(opposite(side)).at)) winner->Attack(1);
        hud_->setMasterVictory(opposite(side));
    }
    hud_->setKeZhiShow(false);
    // The largest number stands for no limit: the results of the whole series are shown, however
    // few bouts were seen.
    if (playback_.type().has(FightTypeRow::Series)) hud_->setGroupResult(playback_.series(), std::numeric_limits<size_t>::max());
    // Takes the place of the step that was waiting, so no further blow is struck, and leaves a
    // second for the last fall.
    after(1, &PVPFightScene::onFightEnd);
}

// Of those who fell unseen, only the last of a beaten side is seen falling.
void PVPFightScene::showSkipped(DuelSide side, int firstUnseen) {
    const DuelTeam& team = playback_.team(side);
    // With three fighters all beaten, `at` is 3 and the last is 2: places 0 and 1 are removed, and
    // 2 is put at his post and falls. With `at` 1 only place 0 is removed, and 1 stands there
    // alive. A side beaten earlier starts at 3, beyond the last, and nothing happens.
    const int last = std::min(team.at, int(team.fighters.size()) - 1);
    for (int place = firstUnseen; place < team.at; ++place) hud_->setDead(side, place);
    for (int place = firstUnseen; place <= last; ++place) {
        GameObjPVP* fighter = figure(side, place);
        if (!fighter) continue;
        // standAt also shows a hero who was still waiting unseen outside the window.
        if (place < last) fighter->removeFromParent();
        else fighter->standAt(fromEdge(side, post));
        if (place == last && team.isBeaten()) fighter->Die(0);
    }
    hud_->showFighter(side, team);
}

void PVPFightScene::onFightEnd() {
    // From here on a skip is ignored, while leaving is still possible.
    state_ = State::Ended;
    for (const DuelSide side : bothSides)
        if (GameObjPVP* standing = figure(side, playback_.team(side).at)) standing->removeEffects();
    Sound::stopMusic();
    hud_->setUIHide();
    director().setTimeScale(1);
    const PVPFightInfo& fight = playback_.fight();
    // Treasures are shown only for a raid that was won, and not to a player who skips such fights.
    if (fight.fightType == FightType::TreasureRaid && fight.isWin && !role<RoleRaid>().skipsFights())
        treasures_ = treasuresToShow(fight);
    calls::removeChatStrip(*this);
    showNextTreasure();
}

void PVPFightScene::showNextTreasure() {
    Node* popUp =
        treasures_.empty() ? nullptr : calls::makeTreasurePopUp(treasures_.front(), {this, &PVPFightScene::showNextTreasure});
    // No pop-up means that the list is empty or that none could be made; in both cases the result
    // follows at once.
    if (!popUp) return showResult();
    // Removed only now, as the pop-up was made from the first entry. Each pop-up gets this method
    // as its callback, which brings up the next until none is left.
    treasures_.erase(treasures_.begin());
    addChild(popUp, ResultZ);
    popUp->setVisible(true);
    popUp->setScale(0);
    popUp->runAction(Sequence::create({ScaleTo::create(0.2f, 1.1f), ScaleTo::create(0.1f, 1)}));
}

void PVPFightScene::showResult() {
    // 0 stands for no best hero and is passed on as it is.
    const int best = playback_.bestHero();
    const DuelResult result{.fight = playback_.fight(),
                            .series = playback_.series(),
                            .bestHero = best ? Role::self()->getHeroCurrentStaticIdByMaxQianZhiId(best) : 0,
                            .damage = playback_.damageDealt(),
                            .leave = {this, &PVPFightScene::onBackGame}};
    // A fight that was only watched sounds like a victory, as do the modes that always cheer.
    const bool cheers = isWon(result) || isOfOthers(result) || playback_.type().has(FightTypeRow::AlwaysCheers);
    Node* screen = ResultScreens::make(resultScreenOf(result), result);
    addChild(screen, ResultZ);
    screen->setVisible(true);
    Sound::playSound(cheers ? "Sound/fight_win.ogg" : "Sound/fight_fail.ogg");
    // Cleared last, because resultScreenOf still asks for the arena flag. Left set, it would give
    // the next plain fight the wrong screen.
    role<RoleArena>().isArenaChallengeFight = role<RolePvp>().isNewTowerFight = false;
}
