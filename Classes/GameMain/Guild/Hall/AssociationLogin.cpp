// The sign-in stage: three members each put a hero on it, and the third brings the show.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NodeActions.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/VipTables.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

// Draws the stage from RoleGuild and plays the landing of the player's own hero. The server's
// stage data opens or redraws the popup while the hall is shown. If the own hero stands there and
// steppingOnStage is still set, he lands; landed() then either gives the close button back or
// starts the show. The end of the show's timeline empties the stage in RoleGuild and redraws it.
// As the reply to joining clears steppingOnStage, the landing plays only if the stage is drawn
// before that.
class AssociationLoginRole : public Screen<AssociationLoginRole> {
public:
    static void describe(Spec& s) { s.click("joinClick", &Self::joinClick, "join"); }
    bool show(const CSFamilyHeroStar&);    // false: it is free
    void land(const Callback<>& done);

    // Set by the parent in loaded(), and sent along when the player steps on.
    int place = 0;

private:
    void joinClick();

    BIND(Label, ATKnumber, PlayerLv, PlayerName)
    BIND(Node, beTaked, nullNode, realNode, SpineNode, NodeTitle)
    BIND(MenuItem, join)
};
SCREEN(AssociationLoginRole)

class AssociationLogin : public Screen<AssociationLogin, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::guanbi, "CloseBtn")
            .click("helpClick", &Self::helpClick)
            .hear(dayChanged, &Self::askAnew)
            .timelines("succeed");
    }
    void show();

private:
    void loaded() override;
    void landed();
    void celebrate();
    // Used when the day changes; the reply comes back through showStage() and redraws the popup.
    void askAnew() { mainScene().NCAskHeroStarData(); }
    void finishEffect(const std::string& timeline);
    void guanbi();
    void helpClick() { mainScene().enterAssociationHelp(); }

    // Bound to the nodes star0, star1 and so on, up to one less than the number of places.
    BoundList<AssociationLoginRole> places{*this, "star%d", 0, guilds::stagePlaces - 1};
    BIND(Label, loginTimes, lblPower_now, lblCoin, lblGold, lblExp)
    BIND(Node, effect, Spine_succeed, CloseBtn, dark)
};
SCREEN(AssociationLogin)

bool isStageShown() { return shownScreen<AssociationLogin>(); }

void GameMainScene::enterAssociationLogin() {
    if (auto* s = showLocked<AssociationLogin>(1, 60)) s->show();
}

void AssociationLogin::loaded() {
    for (int i = 0; i < places.size(); ++i) places[i]->place = i;
    // Lets the end of a timeline reach finishEffect(), without which the stage wouldn't be emptied
    // after the show.
    if (auto* timelines = stage::timelineOf(this)) timelines->setDelegate({this, &Self::finishEffect});
}

// ---- How it draws itself

void AssociationLogin::show() {
    const RoleGuild& own = role<RoleGuild>();
    // Shows the rounds left: with 3 allowed and 1 done it reads 2/3. Without a VIP row the label
    // keeps its text.
    if (const VipTableData* vip = ownVip())
        loginTimes->setString("%d/%d", int64_t(vip->guildSignIns) - own.stageRounds, vip->guildSignIns);
    int highest = 0, ownPower = 0;
    for (int i = 0; i < places.size(); ++i) {
        // The stored list may be shorter than the stage. The places behind its end get an empty
        // entry and are drawn as free.
        const CSFamilyHeroStar entry = i < std::ssize(own.stagePlaces) ? own.stagePlaces[size_t(i)] : CSFamilyHeroStar();
        const bool isOwn = entry.name == Role::self()->name;
        highest = std::max(highest, entry.power);
        if (isOwn) ownPower = entry.power;
        // show() has to stand first in this condition: it draws the place, and a test before it
        // could skip that for the others.
        if (!places[i]->show(entry) || !isOwn || !own.steppingOnStage) continue;
        // Nobody closes the popup during the landing. landed() or finishEffect() brings the button
        // back.
        CloseBtn->setVisible(false);
        places[i]->land({this, &Self::landed});
    }
    if (!ownPower) ownPower = Role::self()->getFightPoint();    // he could join them
    // The pay is a forecast for one who isn't on the stage yet. With 8000 as the highest there and
    // 9000 of his own, it reckons with 9000, while the power label below still says 8000.
    const guilds::StagePay pay = guilds::stagePay(std::max(highest, ownPower), ownPower);
    lblPower_now->setString("%d", highest);
    lblCoin->setString("%d", pay.coins);
    lblGold->setString("%d", pay.silver);
    lblExp->setString("%d", pay.exp);
    effect->setVisible(false);
}

bool AssociationLoginRole::show(const CSFamilyHeroStar& entry) {
    const HeroTableData* hero = HeroTableData::getById(entry.heroId);
    nullNode->setVisible(!hero);
    realNode->setVisible(hero);
    // This and the removal of the old figure stand before the return, since free places need them
    // as well.
    join->setEnabled(!role<RoleGuild>().stageBarred);
    SpineNode->removeAllChildren();
    if (!hero) return false;
    addFigure(*SpineNode, hero->figure);
    showTitleById(*NodeTitle, entry.titleId);
    ATKnumber->setString("%d", entry.power);
    PlayerLv->setString("%d", entry.level);
    PlayerName->setString(entry.name);
    beTaked->setVisible(entry.taken);
    return true;
}

// ---- The show

void AssociationLoginRole::land(const Callback<>& done) {
    for (const auto& figure : SpineNode->getChildren()) figure->runAction(FadeIn::create(0.2f));
    // Ends what is left of an earlier landing, so that two scalings don't pull at the node and
    // done isn't called twice.
    SpineNode->stopAllActions();
    SpineNode->setScale(1.2f);
    // Waits 0.2 s, shrinks to normal size within 0.2 s, shakes the scene at 0.4 s and calls done
    // at 1.4 s. done is captured by value, because the parameter is gone by then.
    SpineNode->runAction(Sequence::create({DelayTime::create(0.2f), ScaleTo::create(0.2f, 1),
                                           CallFunc::create(this, [](Self*) { GameShake::doShake(&mainScene(), 1, false); }),
                                           DelayTime::create(1), CallFunc::create(this, [done](Self*) { done(); })}));
}

void AssociationLogin::landed() {
    // A hero id of 0 marks a free place. The stored entries are counted, not what is drawn.
    const bool full = !std::ranges::count(role<RoleGuild>().stagePlaces, 0, &CSFamilyHeroStar::heroId);
    CloseBtn->setVisible(!full);
    if (full) celebrate();
}

void AssociationLogin::celebrate() {
    constexpr int fireworks = 411;
    effect->setVisible(true);
    Spine_succeed->removeAllChildren();
    // Without the skeleton the darkening is left out too, but the timeline and the sound still
    // run.
    if (auto* spine = SpineMaker::createSpine(fireworks, SpineMaker::Idle::None)) {
        // Darkens for 2.3 s in all: 0.1 in, 1.8 held, 0.4 out.
        dark->runAction(Sequence::create({FadeTo::create(0.1f, 200), DelayTime::create(1.8f), FadeTo::create(0.4f, 0)}));
        spine->setAnimation(0, "uijiangxint", false);
        Spine_succeed->addChild(spine);
    }
    if (auto* timelines = stage::timelineOf(this)) timelines->run("succeed");
    Sound::playSound("Sound/jxtsucceed.ogg");
}

void AssociationLogin::finishEffect(const std::string& timeline) {
    // The delegate may report other timelines as well; only the end of the show may empty the
    // stage.
    if (timeline != "succeed") return;
    RoleGuild& own = role<RoleGuild>();
    // Done on the stored data without asking the server, and before show(), which reads it.
    std::ranges::fill(own.stagePlaces, CSFamilyHeroStar());
    // Stops at the VIP row's limit, so the rounds left don't fall below 0 through this step.
    if (const VipTableData* vip = ownVip(); vip && own.stageRounds < vip->guildSignIns) ++own.stageRounds;
    own.stageBarred = false;
    show();
    CloseBtn->setVisible(true);
}

// ---- What each tap does

void AssociationLoginRole::joinClick() {
    // The player doesn't choose: his hero with the most fight points goes. Without one nothing is
    // sent.
    const Hero* best = RoleAssist::getPveFightPointMaxHero(Role::self()->getAllHeroArray(), true);
    if (!best) return;
    mainScene().NCJoinHeroStar(place, best->info.uuid);
    Sound::playSound("Sound/jxtaddhero.ogg");
}

void AssociationLogin::guanbi() {
    dismiss();
    // The reply redraws the hall that lies beneath.
    mainScene().NCGetFamilyData();
}

// ---- What each reply does

static void stageCame(const STRUCT_NS_FAMILY_ASK_HERO_STAR_DATA& r) {
    RoleGuild& own = role<RoleGuild>();
    own.stagePlaces = r.places;
    own.stageRounds = r.joins;
    // Who has joined this round can't tap a place again until the show ends or newer data says
    // otherwise.
    own.stageBarred = r.joined;
}
// Clears the mark whatever the result, so a refused step doesn't set off a landing later.
static void stepped(const None&, const STRUCT_NC_FAMILY_JOIN_HERO_STAR&) { role<RoleGuild>().steppingOnStage = false; }
static const ModelRows stored{stageCame, stepped};

static void showStage(const STRUCT_NS_FAMILY_ASK_HERO_STAR_DATA&) {
    // Drops an answer that arrives after he has left the hall; otherwise the popup would open over
    // another page.
    if (isHallShown()) mainScene().enterAssociationLogin();
}
static void showStepped(const STRUCT_NS_FAMILY_JOIN_HERO_STAR& r) {
    // The returned value isn't needed: the call is here for the message on a failure. The first
    // row covers both -2 and -1.
    passed(r.result, {{-2, -1, "FAMILY_JOB_ERR"}, otherwise("FAMILY_DATA_ERR")});
}
static const SceneRows shown{showStage, showStepped};
