/*
 * Drives a boss page from one stored State. take() saves a fresh one with the second it came,
 * redraw() derives from it which nodes show, and ten seconds later poll() asks the subclass for
 * the next. Pushed phase changes edit that State in place. Countdowns keep no counter of their
 * own: tick() works them out every second from server time. since_ is -1 until the first State
 * arrives, and tick(), poll() and the in-place phase change hold back until then. Blows of others
 * move from the role into hits_ and play one by one through a chain of delayed calls.
 */
#include "Classes/GameMain/Pve/Bosses/SeatPage.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Dice.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

SCREEN(MonsterLayerDemage)

static int64_t now() { return TimeOffSetManager::getServerUTCSecond(); }

void SeatPage::describe(Spec& s) {
    s.click("guwuBtnClick", &SeatPage::guwuBtnClick, "guwuBtn")
        .hear(demonGodPhaseBegan, &SeatPage::phaseBegan)
        .hear(bossShared, &SeatPage::hideShare);
}

void SeatPage::loaded() {
    // Without a figure the page still works: figure_ stays empty, and drawFigure() and showHit()
    // both test for that.
    if (stage::SkeletonNode* figure = SpineMaker::createSpine(kind_.boss.figure)) {
        NodeMonster->addChild(figure);
        figure_ = figure;
    }
    bars_.make();
    hideShare();
    every(1, &SeatPage::tick);
}

// ---- How it draws itself

void SeatPage::awaitInfo() {
    for (const auto* part :
         {&guwuBtn, &zhichiBtn, &NodeBtnState, &NodeMonster, &NodeMonsterInfo, &NodeProgress, &NodeTimeTips, &hpaddednode})
        (*part)->setVisible(false);
    // True goes with questions asked while the page has no valid state to show; poll() passes
    // false for the quiet repetition.
    ask(true);
}

void SeatPage::redraw() {
    if (state_.phase == NoData) return;
    const bool fight = state_.phase == Fight, preparation = state_.phase == Preparation, holder = state_.isHolder;
    // allBars is a percentage with 100 as its base: 130 makes the label "+30%", and at 100 or less
    // its node is hidden.
    const int bonus = bosses::bonusOf(kind_.boss, state_.cheers), allBars = state_.hp.allBars;
    // Every node whose visibility depends on the phase has its row here, so a redraw needs no
    // knowledge of what showed before. A dead challenger sees nodeRelive; on a god-king page
    // nodeChallenge stays beside it.
    const std::pair<const Bound<Node>*, bool> shown[] = {
        {&NodeBtnState, true},
        {&NodeMonster, true},
        {&NodeMonsterInfo, true},
        {&NodeProgress, true},
        {&NodeTimeTips, true},
        {&guwuBtn, isFought() && !holder},
        {&zhichiBtn, !fight && !holder},
        {&nodePeriod, !isFought()},
        {&nodeBeginCount, preparation},
        {&nodeEndCount, fight},
        {&hpaddednode, allBars > 100},
        {&nodeRelive, isFought() && !holder && isDead()},
        {&nodeChallenge, fight && !holder && (kind_.godKing || !isDead())},
        {&nodeAddHP, fight && holder},
        {&NodePowerUP, bonus > 0},
    };
    for (const auto& [node, on] : shown) (*node)->setVisible(on);
    playerName->setString(state_.name);
    playerJuntuan->setString(state_.guild.empty() ? textOf("PANGHANGBANG_ZANWU") : state_.guild);
    lbldays->setString("%d", state_.days);
    hpAdded->setString("+%d%%", allBars - 100);
    zhanlijiachengName->setString("%d", bonus);
    bars_.show(state_.hp);
    drawFigure();
    drawRest();
    // Sets the countdowns at once, so that a new state does not show old times until the next
    // tick.
    tellTimes(now());
}

void SeatPage::drawFigure() {
    const char* pose = state_.phase == Fight ? "idle" : "idle2";
    stage::SkeletonNode* figure = figure_.get();
    // The pose that already plays is left alone; otherwise the redraw after each answer would make
    // the figure jump back to its first frame.
    if (!figure || figure->currentAnimation() == pose) return;
    figure->clearTracks();
    figure->setToSetupPose();
    figure->setAnimation(0, pose, true);
}

// ---- The server's state, and the clock

void SeatPage::fight(const PVPFightInfo& fight, const PVP_LIST_INFO_HERO_INFO& enemy) {
    NodeEffect->removeAllChildren();
    bosses::startFight(state_.name, fight, enemy);
}

// The king's page counts the second of reliveTime itself as dead. With reliveTime 1000 and the
// clock at 1000, the player is dead there but alive on the demon god's page.
bool SeatPage::isDead() const { return kind_.godKing ? state_.reliveTime >= now() : state_.reliveTime > now(); }

void SeatPage::take(const State& fresh) {
    state_ = fresh;
    // Must be set together with secondsLeft and before redraw(), because the end of the phase is
    // since_ + secondsLeft.
    since_ = now();
    // An answer can also come between two polls. Stopping the pending one first keeps a single
    // timer running, ten seconds from the latest answer.
    stop(&SeatPage::poll);
    later(10, &SeatPage::poll);
    broadcast(cheersChanged, state_.cheers);
    redraw();
}

void SeatPage::poll() {
    // After asking, the timer is not set here; take() does that when the answer comes. In the
    // other phases poll() just sets itself again, so polling starts once preparation does.
    if (since_ != -1 && isFought()) ask(false);
    else later(10, &SeatPage::poll);
}

// The demon god's phases are pushed; the god-king begins with him. The same news may also tell of something else.
void SeatPage::phaseBegan() {
    const int phase = role<RoleBosses>().demonGodStatus.state;
    // Outside these two phases the page can't work out the new state itself, so it asks for all of
    // it.
    if (phase != Preparation && phase != Fight) {
        bosses::closeNotices();
        return ask(true);
    }
    // News of the phase already shown must not restart its countdown.
    if (since_ == -1 || phase == state_.phase) return;
    constexpr int preparation = 600;
    // Phase, length and start change together. A preparation that begins at 5000 ends at 5600, so
    // at 5030 the label reads 09:30.
    state_.phase = phase;
    state_.secondsLeft = phase == Preparation ? preparation : kind_.fightSeconds;
    since_ = now();
    redraw();
}

void SeatPage::tick() {
    if (since_ == -1 || !isFought()) return;
    const bool dead = isDead();
    // exchange() stores the new value and yields the old one, so this redraws once, at the second
    // of revival, when nodeRelive and nodeChallenge have to change. A death comes with a new
    // state, which redraws anyway.
    if (std::exchange(wasDead_, dead) && !dead) redraw();
    tellTimes(now());
    // While a chain of blows plays, a second one must not start, nor hits_ be replaced under it.
    if (!hitsPlay_) takeHits();
}

void SeatPage::tellTimes(int64_t time) {
    // An end that has passed, or a time of 0, counts as zero seconds left and not as a negative
    // number.
    const auto until = [time](int64_t end) { return int(std::max<int64_t>(end - time, 0)); };
    const int relive = until(state_.reliveTime), bars = until(state_.nextStep), phase = until(since_ + state_.secondsLeft);
    bgReliveTime->setVisible(isDead());
    lblReliveTime->setString(textOf("MOSHEN_RELIVE_TIME_COUNTDOWN_FORMAT", relive / 60 % 60, relive % 60));
    bgaddhpTime->setVisible(bars > 0);
    lbladdhpTime->setString(textOf("MOSHEN_ADD_HP_TIME_COUNTDOWN_FORMAT", bars / 60 % 60, bars % 60));
    lblBeginCount->setString("%02d:%02d", phase / 60 % 60, phase % 60);
    // Fights of an hour or more get an hours field: 3725 seconds read 1:02:05.
    if (kind_.fightSeconds < 3600) lblEndCount->setString("%02d:%02d", phase / 60 % 60, phase % 60);
    else lblEndCount->setString("%d:%02d:%02d", phase / 3600, phase / 60 % 60, phase % 60);
}

// ---- Support, inspiration and automatic fighting

void SeatPage::chooseCandidate(int opened, bool& hintSeen) {
    constexpr int64_t day = 86400;
    // The full day itself is still refused: opened at 1000, the first second that passes is 87401.
    // A refusal leaves hintSeen as it was.
    if (now() - opened <= day) return toast("MOSHEN_CANT_SUPPORT_FIRST_DAY");
    hintSeen = true;
    refreshDots();
    mainScene().enterMonsterSupport(state_.chosen.roleId, state_.chosen.serverId, kind_.godKing);
}

void SeatPage::tellSupported(int result, const BossSupport& chosen) {
    if (!passed(result, {otherwise("MOSHEN_SUPPORT_FAIL")})) return;
    // The choice is entered into the local state right away, so the page need not wait for the
    // next poll to show it.
    state_.chosen = chosen;
    toast("MOSHEN_SUPPORT_SUCCESS");
    redraw();
    broadcast(candidateSupported, chosen);
}

void SeatPage::guwuBtnClick() {
    const BossCheers& cheers = state_.cheers;
    mainScene().enterMonsterInspire(cheers.own, cheers.ofGuild, cheers.guildTotal, kind_.godKing);
}

void SeatPage::tellInspired(int result, const BossCheers& cheers) {
    if (!passed(result, {{-7, "MOSHEN_GUWU_FAIL_AUTO_FIGHT"}, otherwise("MOSHEN_GUWU_FAIL")})) return;
    state_.cheers = cheers;
    toast("MOSHEN_GUWU_SUCCESS");
    redraw();
    broadcast(cheersChanged, cheers);
}

bool SeatPage::tellAutoSet(int result) {
    const bool set = passed(result, {{1, "SETAUTOFIGHT_GOLDNOTENOUGH"},
                                     {2, "SETAUTOFIGHT_TIMEERROR"},
                                     {3, "SETAUTOFIGHT_GUWUERROR"},
                                     {4, "SETAUTOFIGHT_REBORNERROR"},
                                     {5, "SETAUTOFIGHT_ALREADYSET"},
                                     {6, kind_.isYourOwn},
                                     {7, "PVP_NOFIGHT_TIMES"},
                                     otherwise(nullptr)});
    if (set) toast("SETAUTOFIGHT_SUCCEED");
    return set;
}

bool SeatPage::tellAutoCancelled(int result, int64_t refund) {
    if (!passed(result, {{1, "CANCELAUTOFIGHTRET_TIMEERROR"}, {2, "CANCELAUTOFIGHTRET_NOTSET"}, otherwise(nullptr)}))
        return false;
    toast("CANCELAUTOFIGHTRET_SUCCEED", refund);
    return true;
}

// ---- Blows of others, the newest first, and one at a time

void SeatPage::takeHits() {
    // Emptying the role's list while taking it makes each blow play at most once. Blows taken
    // during preparation are dropped, as the next tick replaces hits_.
    hits_ = std::exchange(role<RoleBosses>().*kind_.harms, {});
    nextHit();
}

void SeatPage::nextHit() {
    hitsPlay_ = state_.phase == Fight && !hits_.empty();
    // Waits between 0 and 2 seconds in tenths, so that blows don't fall in step: a remainder of 13
    // gives 1.3 seconds.
    if (hitsPlay_) later(float(randomNumber() % 21) / 10, &SeatPage::showHit);
}

void SeatPage::showHit() {
    if (hits_.empty()) return nextHit();
    // A copy, because pop_back() destroys the element while its name and damage are still needed.
    const MoShenHarmData hit = hits_.back();
    hits_.pop_back();
    // The fight may have ended during the delay. The blow is then dropped, and nextHit() ends the
    // chain by clearing hitsPlay_.
    if (state_.phase == Fight) {
        auto* number = MonsterLayerDemage::createInstance();
        number->setPosition({float(randomNumber() % 121 - 120), float(randomNumber() % 201 - 40)});
        NodeEffect->addChild(number, 10);
        number->setData(hit.name, hit.damage);
        if (stage::SkeletonNode* figure = figure_.get()) {
            const char* flinch = randomNumber() % 2 ? "moshenguaji_hit3" : "moshenguaji_hit2";
            figure->setMix(flinch, "idle", 0.02f);
            figure->clearTracks();
            figure->setToSetupPose();
            figure->setAnimation(0, flinch, false);
            // Queued behind the flinch, which plays once, so the figure returns to idle by itself;
            // the mix set above smooths that change.
            figure->addAnimation(0, "idle", true);
        }
    }
    nextHit();
}

void MonsterLayerDemage::setData(const std::string& name, int damage) {
    lblName->setString(name);
    lblDemage->setString("-%d", damage);
    stage::TimelinePlayer* player = stage::timelineOf(this);
    if (!player) return;
    // The number removes itself when its timeline ends, so showHit() keeps no pointer to it.
    player->setCompletion({this, [](Self* done) { done->removeFromParent(); }});
    player->run("timeline");
}
