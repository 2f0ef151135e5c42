/*
 * Puts a duel on the screen from data that others hand in, and reports only the skip tap back,
 * through onSkip. loaded() builds the bars and hides what a fight may not need, initData() sets
 * the place and both players, then showTeam() and showFighter() fill a side whenever its line-up
 * or fighter changes. Both sides share one set of code by way of sides[], indexed by DuelSide.
 * showFighter() also leaves the hero's type in shownType, from which setKeZhiShow() later works
 * out the advantage, so both sides have to be shown first. The chosen speed lives in the user
 * defaults and takes effect through the director's time scale.
 */
#include "Classes/FightPVP/PvpBattle.h"

#include "Classes/Core/role/Role.h"
#include "Classes/FightPVP/CommTypeRelation.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/MansionTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/HeroClass.h"
#include "base/UserDefaults.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

using stage::director;

SCREEN(PvpBattle)

PvpBattle::~PvpBattle() = default;

// The speed buttons are named for the speed in force, not for the one they bring: a tap on
// 1speedbtn speeds up, and one on 2speedbtn slows down.
void PvpBattle::describe(Spec& s) {
    s.click("menuCallbackFightEnd", &Self::menuCallbackFightEnd, "nowOverBtn")
        .click("1speedclick", &Self::speedUp, "1speedbtn")
        .click("2speedclick", &Self::slowDown, "2speedbtn")
        .click("TypeRelationBtnClick", &Self::TypeRelationBtnClick)
        .click("TypeAddBtnClick", &Self::TypeAddBtnClick);
}

void PvpBattle::loaded() {
    // setFlipX() creates the bars, so it has to come before any HP is shown: initMaxHp() and
    // moveTo() pass over bars that don't exist yet.
    for (const DuelSide side : bothSides) sides[side].blood->setFlipX(side == RightSide);
    bossDamageNum->setString("0");
    for (Node* hidden : {&*NodeBeastCrazy, &*Node_kezhi, &*NodeSpeed_Left, &*NodeRound}) hidden->setVisible(false);
    MaskLayer->setVisible(false);
    MaskLayer->setOpacity(0);
    setGroupWinLose({});
}

// ---- A fight

void PvpBattle::initData(const FightTypeRow& type, const DuelPlayer& left, const DuelPlayer& right) {
    const bool boss = type.has(FightTypeRow::Boss);
    PvpBG->initWithFile(pictureOf(type.scenery));
    Node_pvp->setVisible(!boss);
    Node_monster->setVisible(boss);
    bossDamageNode->setVisible(boss);
    Node_peak->setVisible(type.has(FightTypeRow::Series));
    // Clears the marks of an earlier series: with nothing played, each mark is undecided and the
    // first bout has the frame.
    setGroupResult({}, 0);

    for (const DuelSide side : bothSides) {
        const DuelPlayer& player = side == LeftSide ? left : right;
        SideView& view = sides[side];
        // Name and power go to both layouts, the plain one and the one over a boss, so that it
        // doesn't matter which of them is visible.
        view.player->setString(player.name);
        view.playerOverBoss->setString(player.name);
        view.power->setString("%d", player.power);
        view.powerOverBoss->setString("%d", player.power);
        const MasterTableData* master = MasterTableData::getById(player.masterId);
        view.master = master ? SpineMaker::createSpine(master->figure) : nullptr;
    }
    if (type.type == FightType::HeroStory) sides[RightSide].power->setString("999999");
    // Wider numbers need the node further left: 99999 leaves it where it is, 100000 to 999999 puts
    // it at -17, and seven digits at -35.
    if (right.power >= 100000) FIghtPointRightNode->setPositionX(right.power > 999999 ? -35 : -17);
}

void PvpBattle::delaySkip() {
    // The button is disabled before the first tick and reads 10, then 9 down to 1. The tenth tick
    // enables it again.
    secondsToSkip_ = 10;
    lblnowOverBtn->setString("%d", secondsToSkip_);
    nowOverBtn->setEnabled(false);
    every(1, &Self::countSkipDown);
}

void PvpBattle::countSkipDown() {
    if (--secondsToSkip_ > 0) return lblnowOverBtn->setString("%d", secondsToSkip_);
    // The tick has to be stopped here, or it would count on below zero and keep writing the label.
    stop(&Self::countSkipDown);
    nowOverBtn->setEnabled(true);
    lblnowOverBtn->setString(textOf("PVP_NOW_END"));
}

void PvpBattle::applySpeed() {
    const float stored = userDefaults().getFloat(Role::getPVPSpeedKey(), Role::pvpSpeedFactor);
    // A stored speed outside 0.1 to 100 is ignored for the normal one. A time scale near zero
    // would all but freeze the fight, and one of zero would never let it end.
    const bool letsItEnd = stored >= 0.1f && stored <= 100;
    showSpeed(letsItEnd ? stored : Role::pvpSpeedFactor);
}

void PvpBattle::showSpeed(float speed) {
    // Only the button of the current speed is visible. Speeds are compared with a tolerance
    // because they are floats that may come out of storage.
    normalSpeed->setVisible(std::abs(speed - Role::pvpSpeedFactor) < 0.001f);
    fastSpeed->setVisible(std::abs(speed - Role::pvpSpeedFactor2) < 0.001f);
    director().setTimeScale(speed);
}

void PvpBattle::setUIHide() {
    UILayer->setVisible(false);
    // The dialog hangs on the parent and not on UILayer, so hiding the layer would leave it
    // standing.
    if (popUp_) popUp_->removeFromParent();
}

// ---- A side

static int shownHeroId(DuelSide side, const PvpFightHeroInfo& hero) {
    // The left side's hero is looked up in the player's own role. The right side's comes with the
    // fight's data: fightHeroId, or heroId where that is 0.
    if (side == LeftSide) return Role::self()->getHeroCurrentStaticIdByMaxQianZhiId(hero.heroId);
    return hero.fightHeroId ? hero.fightHeroId : hero.heroId;
}

void PvpBattle::showTeam(DuelSide side, const DuelTeam& team) {
    std::vector<int> heroIds;
    for (const Duellist& fighter : team.fighters) heroIds.push_back(shownHeroId(side, fighter.hero));
    sides[side].heads->setHeroes(heroIds);
    showFighter(side, team);
    // Only the right side can be the boss, whose picture is that of its first fighter.
    if (side == LeftSide || team.fighters.empty()) return;
    Pic_monster->initWithFile(HeroTableData::getById(team.fighters.front().hero.heroId)->headIcon);
    Pic_monster->setAnchorPoint({1, 1});
    Pic_monster->setScale(0.9f);
}

void PvpBattle::showFighter(DuelSide side, const DuelTeam& team) {
    const Duellist nobody{.hp = 1, .maxHp = 1};
    // The empty team must be tested first, since back() needs at least one fighter. A beaten team
    // goes on showing its last one.
    const Duellist& fighter = team.fighters.empty() ? nobody : team.isBeaten() ? team.fighters.back() : team.current();
    const PvpFightHeroInfo& hero = fighter.hero;
    SideView& view = sides[side];
    view.blood->initMaxHp(fighter.maxHp, fighter.hp);
    // Pet and skill icons are refreshed before the table lookups, so they change even when the
    // hero has no row.
    showPet(side, hero);
    showFlyUpSkills(side, hero.flyUpSkills);
    // Name and picture follow the shown id, while type and skill below follow heroId. The two ids
    // can differ.
    if (const HeroTableData* shown = HeroTableData::getById(shownHeroId(side, hero))) {
        view.heroName->setString(shown->name);
        view.heroIcon->initWithFile(shown->headIcon);
    }

    const HeroTableData* row = HeroTableData::getById(hero.heroId);
    if (!row) return;
    constexpr int lastPlainType = 7;
    view.shownType = row->heroType;
    // Types 0 to 7, Light and Dark have icons. For other types no file is loaded and both icons
    // are hidden; they are hidden too if loading fails.
    const bool pictured = (row->heroType >= 0 && row->heroType <= lastPlainType) || row->heroType == HeroClass::Light ||
                          row->heroType == HeroClass::Dark;
    view.heroType->setVisible(pictured && view.heroType->initWithFile(row->jobIcon));
    view.largeType->setVisible(pictured &&
                               view.largeType->initWithFile(format("UI/heroTypeIcon/L_heroType_%d.png", row->heroType)));
    const PvpSkillTableData* skill = PvpSkillTableData::getById(RoleAssist::getHeroPvpSkillId(row->id, hero.jueXingLevel));
    view.skill->setString(skill ? format(skill->description, hero.jueXingLevel) : textOf("PVP_NO_SKILL"));
}

void PvpBattle::showPet(DuelSide side, const PvpFightHeroInfo& hero) {
    constexpr int passiveKinds[] = {23, 24};
    SideView& view = sides[side];
    view.pet->setVisible(hero.petId > 0 && initItemIconWithID(*view.pet, hero.petId, {.awakening = 1}));
    // The icons are reused from fighter to fighter, so the last one's have to go before the new
    // ones are set.
    for (const Slot<Sprite>& icon : view.petSkills) icon->setVisible(false);
    int place = 0;
    for (const SPetSkill& skill : hero.petSkills) {
        const PvpPetSkillTableData* row = PvpPetSkillTableData::getById(skill.skillId);
        // Skipped skills take no place, so the icons fill without gaps. Of four skills with kinds
        // 23, 5, 24 and 8, the second and fourth land on the first two icons and the third icon
        // stays hidden. Skills beyond the last icon are dropped.
        if (!row || std::ranges::count(passiveKinds, row->kind) || place == view.petSkills.size()) continue;
        const Slot<Sprite>& icon = view.petSkills[place++];
        icon->setVisible(icon->initWithFile(row->icon));
    }
}

void PvpBattle::showFlyUpSkills(DuelSide side, const std::vector<int32_t>& skills) {
    const BoundList<Sprite>& icons = sides[side].flyUpSkills;
    for (int i = 0; i < icons.size(); ++i) {
        // Here a skill's index is its icon's index, so an unknown skill leaves a gap, unlike with
        // the pet's skills. Icons past the end of the list get no row and are hidden.
        const PvpFlyUpSkillTableData* row =
            size_t(i) < skills.size() ? PvpFlyUpSkillTableData::getById(skills[size_t(i)]) : nullptr;
        icons[i]->setVisible(row && icons[i]->initWithFile(row->icon));
    }
}

void PvpBattle::setDead(DuelSide side, int place) {
    // Marking a head as dead also takes its pointer away. That matters for the last place, because
    // setHeroCurrent() ignores a place past the end and would leave the pointer there.
    sides[side].heads->setHeroDead(place);
    sides[side].heads->setHeroCurrent(place + 1);
}

Point PvpBattle::headPoint(DuelSide side, int place) const {
    // showTeam() anchors the boss's picture at its upper right corner, so the way to its middle
    // leads left and down.
    if (side == RightSide && Node_monster->isVisible()) return Pic_monster->getPosition() - Point{33, 37};
    return sides[side].heads->getPosition() + sides[side].heads->getHeroPoint(place) + Point{38, 34};
}

void PvpBattle::setMasterVictory(DuelSide side) {
    // The cast also covers a side without a master: a null pointer stays null and nothing is
    // played. The animation runs once, without a loop.
    if (auto* master = dynamic_cast<stage::SkeletonNode*>(sides[side].master.get())) master->setAnimation(0, "victory", false);
}

// ---- Banners

void PvpBattle::setKeZhiShow(bool show) {
    const int left = sides[LeftSide].shownType, right = sides[RightSide].shownType;
    // Both are seen from the left side: better means that its type counters the right one, worse
    // the reverse. With show false both are false and the banner goes.
    const bool better = show && counters(left, right), worse = show && counters(right, left);
    Node_PowerUP->setVisible(better);
    Node_PowerDown->setVisible(worse);
    Node_kezhi->setVisible(better || worse);
    // A hide still waiting from the last banner would otherwise cut the new one short.
    Node_kezhi->stopAllActions();
    if (!better && !worse) return;
    const float stays = director().getTimeScale() == Role::pvpSpeedFactor ? 5 : 4;
    Node_kezhi->runAction(Sequence::create({DelayTime::create(stays), stage::Hide::create()}));
}

static void slideBanner(Node& banner, bool shown, DuelSide side) {
    constexpr float slides = 0.35f, stays = 3;
    // Each banner waits 300 beyond its own edge: the left one moves from -300 to 0, the right one
    // from 940 to 640.
    const Point outside{side == LeftSide ? -300.f : 940.f, banner.getPositionY()},
        edge{side == LeftSide ? 0.f : 640.f, outside.y};
    // The banners come back during a fight, and moves left over from last time would pull against
    // the new ones.
    banner.stopAllActions();
    banner.setVisible(shown);
    banner.setPosition(outside);
    banner.setScaleX(0);
    if (!shown) return;
    const float height = banner.getScaleY();
    // Two sequences run side by side, one for the place and one for the width. The width starts
    // 0.08 s later and so ends later, at 3.78 s against 3.7 s. By then the banner is outside with
    // no width, so it needs no hiding.
    banner.runAction(Sequence::create({MoveTo::create(slides, edge), DelayTime::create(stays), MoveTo::create(slides, outside)}));
    banner.runAction(Sequence::create({DelayTime::create(0.08f), ScaleTo::create(slides, 1, height), DelayTime::create(stays),
                                       ScaleTo::create(slides, 0, height)}));
}

void PvpBattle::refreshXianShou(int leftSpeed, int rightSpeed, DuelSide first) {
    NodeSpeed_Left->setVisible(true);
    for (const DuelSide side : bothSides) {
        for (const Slot<Label>& speed : sides[side].speed) speed->setString("%d", side == LeftSide ? leftSpeed : rightSpeed);
        // Both banners of a side are passed on, including the one not wanted, so that one left
        // from an earlier call is stopped and hidden.
        slideBanner(*sides[side].faster, side == first, side);
        slideBanner(*sides[side].slower, side != first, side);
    }
}

void PvpBattle::setShowDamage(int64_t total) {
    // Whole thousands, rounded down: 1234567 is passed on as 1234, and anything under 1000 as 0.
    bossDamageNum->setString(textOf("MOSHEN_FIGHT_DAMAGE_SHOW_FORMAT", total / 1000));
}

// ---- A series

void PvpBattle::setGroupNum(int bout, bool show) {
    NodeRound->setVisible(show);
    // Bouts count from 1 and read as letters, so bout 3 is "C". A number without a mark leaves the
    // old letter.
    if (bout >= 1 && bout <= boutMarks.size()) lblRound->setString(std::string(1, char('A' + bout - 1)));
}

void PvpBattle::setGroupResult(const std::vector<PVPFightInfo>& series, size_t played) {
    for (size_t i = 0; i < size_t(boutMarks.size()); ++i) {
        PvpBattle_PeakCCB& mark = *boutMarks[int(i)];
        boutFrames[int(i)]->setVisible(i == played);
        // With two bouts played, A shows its result at once, B reveals its own with an animation,
        // and C is undecided and framed. With all four played D is revealed and no frame is left.
        // A bout that the series doesn't hold stays undecided.
        if (i >= played || i >= series.size()) mark.setData({});
        else if (i + 1 == played) mark.reveal(series[i].isWin);
        else mark.setData(series[i].isWin);
    }
}

void PvpBattle::setGroupWinLose(std::optional<bool> won) {
    // An empty optional equals neither true nor false, which is what hides both nodes. Writing
    // !won for the second test would show the defeat while nothing is decided.
    win_node->setVisible(won == true);
    lose_node->setVisible(won == false);
}

// ---- What each tap does

void PvpBattle::speedUp() {
    // Only speeding up depends on the building; going back to normal is open at all times.
    if (!buildingOpen(Building::FastDuel)) return;
    // Stored as well as shown, so that applySpeed() finds the choice in the next fight.
    userDefaults().setFloat(Role::getPVPSpeedKey(), Role::pvpSpeedFactor2);
    showSpeed(Role::pvpSpeedFactor2);
}

void PvpBattle::slowDown() {
    userDefaults().setFloat(Role::getPVPSpeedKey(), Role::pvpSpeedFactor);
    showSpeed(Role::pvpSpeedFactor);
}

void PvpBattle::menuCallbackFightEnd() {
    if (levelFrom(1)) onSkip();
}

void PvpBattle::popUp(Node* dialog) {
    constexpr int aboveTheBanners = 7;
    if (!dialog || !getParent()) return;
    // At most one dialog is open: a new one replaces the last. popUp_ is weak, so a dialog that
    // has already gone needs no removal.
    if (popUp_) popUp_->removeFromParent();
    popUp_ = dialog;
    getParent()->addChild(dialog, aboveTheBanners, 200);
    dialog->setVisible(true);
}

void PvpBattle::TypeRelationBtnClick() { popUp(CommTypeRelation::createInstance()); }
void PvpBattle::TypeAddBtnClick() { popUp(calls::makeHeroTypeBonusesOverBattle()); }
