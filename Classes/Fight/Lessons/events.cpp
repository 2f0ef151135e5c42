/*
 * Makes the steps that lessons are strung from: the factory functions at the end hand out small
 * event classes that nothing else can name. Some do their work in begin and finish within that
 * call, others watch the clock or the battle in update, and the rest point at a button or a drag
 * until the player has followed. What an event adds to itself leaves the stage with it; marks,
 * holds and battle-wide switches are undone in end. A step that finds its button, card or tower
 * missing finishes at once, and the lesson goes on.
 */
#include "Classes/Fight/Lessons/events.h"

#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Fight/Field/Buff.h"
#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/Fight/PveFightScene.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Guide/GuidePlot.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "base/Lookup.h"
#include "stage/Director.h"
#include "stage/Skeleton.h"

namespace lesson {

namespace {

// Given before the steps for B and C, so that the player can hardly be short of energy when he is
// asked to cast.
constexpr int plentyOfEnergy = 50;
constexpr int helperCardTag = 23;    // among the battle's children

// ================================================================ What needs no player

class AtOnce : public RookiePveEvent {
public:
    // With stays the event doesn't finish by itself: it remains the current one until the fight
    // ends, and nothing behind it begins.
    explicit AtOnce(std::function<void(PveFightScene&)> work, bool stays = false) : work_(std::move(work)), stays_(stays) {}
    void begin() override {
        work_(battle());
        if (!stays_) finish();
    }

private:
    std::function<void(PveFightScene&)> work_;
    bool stays_;
};

class Delay : public RookiePveEvent {
public:
    explicit Delay(int milliseconds) : milliseconds_(milliseconds) {}
    void begin() override { start_ = stage::director().now(); }
    void update() override {
        // The clock counts seconds. For a delay of 700, a difference of 0.69 gives 690 and waits
        // on, and 0.71 gives 710 and finishes.
        if ((stage::director().now() - start_) * 1000 > milliseconds_) finish();
    }

private:
    int milliseconds_;
    double start_ = 0;
};

// The lesson's marks would take the tap that closes the card, and the card the taps that they ask for.
class OpeningDelay : public Delay {
public:
    OpeningDelay() : Delay(700) {}
    // Goes round Delay's begin on purpose: the 700 milliseconds must not run while the card of the
    // new enemy is still open.
    void begin() override { update(); }
    void update() override {
        if (battle().panel().showsNewEnemy()) return;
        // A held lock also says that the clock runs. The first update without the card starts the
        // clock and takes the lock; the later ones only count. As a member the lock lasts as long
        // as the event.
        if (lock_) return Delay::update();
        Delay::begin();
        lock_.emplace(this);
    }

private:
    std::optional<stage::TouchLock> lock_;
};

class WaitStart : public RookiePveEvent {
    void update() override {
        // Asked again in each frame, so it doesn't matter who starts the fight. The skill buttons
        // are hidden in the same frame, and later steps bring them back when their turn comes.
        if (battle().state() != FightState::Fighting) return;
        for (const LordSkill skill : {LordSkill::A, LordSkill::B, LordSkill::C})
            battle().panel().buttonOf(skill).setVisible(false);
        battle().panel().withdrawMenus();
        finish();
    }
};

class Dialogue : public RookiePveEvent {
public:
    Dialogue(int plotId, bool pauses) : plotId_(plotId), pauses_(pauses) {}
    bool isDialogue() const override { return true; }
    void begin() override {
        // The event names itself as the holder, so the hold goes when the dialogue does.
        if (pauses_) battle().panel().holdField(*this);
        GuidePlot* plot = GuidePlot::create(plotId_);
        plot->setSkipMode(GuidePlot::FirstBattle);
        plot->setCallBackFunc({this, &Dialogue::finish});
        addChild(plot);
    }

private:
    int plotId_;
    bool pauses_;
};

// ================================================================ Where only what is shown takes the finger

class Marking : public RookiePveEvent {
protected:
    // The mark and the second hold aren't added to the event, so removing the event wouldn't take
    // them along. Either may be null, when the step was passed over or the node has gone already.
    void end() override {
        for (Node* node : std::initializer_list<Node*>{mark_.get(), panelGoesOn_.get()})
            if (node) node->removeFromParent();
    }
    // Two holds that end in different ways: the first goes with the event, the second is begun on
    // the panel and has to be remembered for end.
    void holdAllButPanel() {
        battle().panel().holdField(*this);
        panelGoesOn_ = FieldHold::begin(battle().panel());
    }

    Weak<GuideMarkLayer> mark_;

private:
    Weak<FieldHold> panelGoesOn_;
};

// Without its button it has nothing to wait for.
class Tap : public Marking {
public:
    // Takes a function and not a node, because the button is looked up only when the step begins.
    // The card that tapWelcome needs, for one, doesn't exist while the lesson is put together.
    Tap(Node* (*button)(PveFightScene&), bool pauses) : button_(button), pauses_(pauses) {}
    void begin() override {
        Node* button = button_(battle());
        if (!button) return finish();
        if (pauses_) holdAllButPanel();
        mark_ = GuideMarkLayer::create(true, false);
        mark_->addMarkButton(button);
        mark_->setCallBackFunc({this, &Tap::finish});
        addChild(ColorLayer::create(black, 80));
        addChild(GuideRing::create(*button, {}));
    }

private:
    Node* (*button_)(PveFightScene&);
    bool pauses_;
};

Point middleOf(const Node& node) {
    // Half the size is a point in the node's own space, which is then carried over to the world:
    // for a node of 100 by 110 it is the point (50, 55).
    return node.convertToWorldSpace({node.getContentSize().width / 2, node.getContentSize().height / 2});
}

// What the dragging steps share: mark points out source and target over a backdrop, and addHand
// shows the way in a loop. The hand only demonstrates. Each subclass decides for itself, in update
// or onSkillCast, when the player has done it.
class Drag : public Marking {
protected:
    // Seconds before, during and after the hand's way.
    struct Pace {
        float before, moving, after;
    };

    void mark(Node& source, Node* target, const char* backdrop) {
        mark_ = GuideMarkLayer::create(false, true);
        mark_->addMarkButton(&source);
        if (target) mark_->addTarget(target);
        Sprite* picture = Sprite::create(backdrop);
        // With the anchor at zero the lower left corner of the picture lies on the event's origin.
        if (picture) picture->setAnchorPoint({});
        addChild(picture);
    }
    void addHint(const char* frame, Point at) {
        Sprite* hint = Sprite::createWithFrame(frame);
        if (hint) hint->setPosition(at);
        addChild(hint, 2);
    }
    // Its place is its fingertip.
    Node& addHand(Point from, Point to, const Pace& pace) {
        // Two nodes, so that the outer one can travel while only the inner one is turned near the
        // edge of the screen.
        Node *hand = Node::create(), *pointer = pointingHand();
        hand->setOrigin(std::make_shared<Origin>(Origin{.name = "guideHand"}));    // scripts and tests follow it by this name
        hand->setPosition(from);
        turnFromEdge(*pointer, from.x);
        hand->addChild(pointer);
        // One round takes before + moving + after seconds: {1, 1.5, 1.5} makes 4. Place then puts
        // the hand back at the start. The hooks run as it leaves, as it arrives and just before it
        // jumps back.
        hand->runAction(RepeatForever::create(Sequence::create(
            {stage::Place::create(from), DelayTime::create(pace.before), CallFunc::create(this, &Drag::handLeaves),
             MoveTo::create(pace.moving, to), CallFunc::create(this, &Drag::handArrives), DelayTime::create(pace.after),
             CallFunc::create(this, &Drag::handReturns)})));
        addChild(hand, 1);
        return *hand;
    }
    virtual void handLeaves() {}
    virtual void handArrives() {}
    virtual void handReturns() {}

    // A tap that merely chooses the skill is taken back at once, so a second tap has nothing to
    // cast.
    void onSkillArmed(LordSkill) override { battle().panel().skillABCReset(); }    // only dragging passes
};

class DragHero : public Drag {
    static constexpr int slot = 1;
    void begin() override {
        Node* card = battle().panel().CirclePoint->getCard(0);
        const PveFightScene::TowerSlot* target = findIn(battle().slots(), slot);
        // There is nothing to teach without a visible card, without slot 1, or with a tower on it
        // already.
        if (!card || !card->isShown() || !target || target->tower) return finish();
        mark(*card, target->base.get(), "newHandUI/Pic/skill0bg.png");
        card_ = card;
    }
    void update() override {
        // A tower on slot 1 is the only sign of success. The badges go off on all towers, since
        // thirdLesson doesn't hide them on those that it places.
        if (!battle().getTower(slot)) return pointOnceItRests();
        for (const auto& [id, tower] : battle().towers()) tower->showBadges(false, false);
        finish();
    }
    // The cards may still slide in from below.
    void pointOnceItRests() {
        // Runs in each frame until there is a hand. The card counts as resting when two frames in
        // a row find it at the same place above the lower edge: heights of 20, 60 and 60 bring the
        // hand in the third frame.
        if (hand_ || !card_) return;
        const Point now = middleOf(*card_);
        if (now == cardAt_ && now.y > 0) hand_ = &addHand(now, battle().slots().at(slot).at, {1, 1.5f, 1.5f});
        cardAt_ = now;
    }

    Weak<Node> card_, hand_;
    Point cardAt_;
};

class DragSkillA : public Drag {
    void begin() override {
        PveRoleSkillLayer& panel = battle().panel();
        LordSkillButton& button = panel.buttonOf(LordSkill::A);
        slot_ = firstShownTower();
        // Checked before anything is shown or held. No energy is given here, unlike in the steps
        // for B and C, so a player who can't pay for A passes this one.
        if (!slot_ || !button.isAffordable()) return finish();
        button.setVisible(true);
        holdAllButPanel();
        battle().setIsShowBlood(false);

        const Point tower = battle().getTower(slot_)->getPosition();
        Node* target = Node::create();    // as large as the slot's box for touches
        target->setContentSize({100, 110});
        // Centred sideways, but with only a quarter of its height below the tower's point. For a
        // tower at (300, 400) the box runs from (250, 372.5) to (350, 482.5), and the hand's goal,
        // (300, 440), lies inside.
        target->setPosition(tower - Point{50, 27.5f});
        addChild(target);
        mark(button, target, "newHandUI/Pic/skill1bg.png");
        addHint("Fresh_pic1.png", button.middle() + Point{220, 0});
        cheer_ = Sprite::createWithFrame("action_guwu");
        // As a child of the hand the picture travels with it, drawn behind the pointer. It shows
        // only on the way; after the arrival the tower's highlight takes its place.
        addHand(button.middle(), tower + Point{0, 40}, {1, 1.5f, 1.5f}).addChild(cheer_.get(), -1);
        showCheer(false);
    }
    int firstShownTower() const {
        for (const auto& [slot, tower] : battle().towers())
            if (tower->isVisible()) return slot;
        return 0;
    }
    void showCheer(bool on) {
        if (cheer_) cheer_->setVisible(on);
    }
    void handLeaves() override { showCheer(true); }
    void handArrives() override {
        showCheer(false);
        battle().highLightTower(slot_, true);
    }
    void handReturns() override { battle().unhighLightAllTower(); }

    void update() override {
        const auto rallied = [](const auto& entry) { return entry.second->getBuffByType(BuffType::Rally); };
        // A tower other than the marked one will do as well. Either sign is enough: the buff on a
        // tower, or the cool-down that CastSkillA starts right after it.
        if (std::ranges::any_of(battle().towers(), rallied) || battle().panel().buttonOf(LordSkill::A).isCooling()) finish();
    }
    void end() override {
        // Runs on each way out, also when begin gave up early or the fight ended in the middle of
        // a drag. Without it the highlight could stay and the blood stay hidden for the rest of
        // the battle.
        Drag::end();
        battle().unhighLightAllTower();
        battle().setIsShowBlood(true);
    }

    int slot_ = 0;
    Weak<Sprite> cheer_;
};

void showAAndB(PveFightScene& battle) {
    for (const LordSkill skill : {LordSkill::A, LordSkill::B}) battle.panel().buttonOf(skill).setVisible(true);
}

class DragSkillB : public Drag {
    void begin() override {
        LordSkillButton& button = battle().panel().buttonOf(LordSkill::B);
        // Comes before the check, so that the gift counts towards the cost. If B is still too dear
        // or cooling, the step is passed over.
        battle().panel().AddEnergy(plentyOfEnergy);
        showAAndB(battle());
        if (!button.isAffordable() || button.isCooling()) return finish();
        battle().panel().holdField(*this);

        Node* target = Node::create();
        target->setContentSize({120, 120});
        target->setAnchorPoint({0.5f, 0.5f});
        target->setPosition(325, 760);
        addChild(target);
        mark(button, target, "newHandUI/Pic/skill2bg.png");
        addHint("Fresh_pic2.png", button.middle() + Point{300, 0});
        for (Node* ringed : std::initializer_list<Node*>{&button, target}) addChild(GuideRing::create(*ringed, {}));
        addHand(button.middle(), target->getPosition(), {0.5f, 2, 0.5f});
    }
    void onSkillCast(LordSkill skill) override {
        // The panel's CastSkillB reports the cast. The event doesn't ask where B came down, and a
        // cast of another skill leaves it waiting.
        if (skill == LordSkill::B) finish();
    }
};

Event atOnce(const std::function<void(PveFightScene&)>& work) { return make<AtOnce>(work); }

void forceSkill(PveFightScene& battle, int slot) {
    // Only raises a flag for the tower's own ai. The event doesn't wait for the cast, and an empty
    // slot is passed over.
    if (Tower* tower = battle.getTower(slot)) tower->ai().forceSkill = true;
}

}    // namespace

// ================================================================ Time and words

Event openingDelay() { return make<OpeningDelay>(); }
Event delay(int milliseconds) { return make<Delay>(milliseconds); }
Event waitForStart() { return make<WaitStart>(); }
Event dialogue(int plotId) { return make<Dialogue>(plotId, false); }
Event pausedDialogue(int plotId) { return make<Dialogue>(plotId, true); }

Event report(int stepId) {
    return atOnce([stepId](PveFightScene& battle) { battle.reportLessonStep(stepId); });
}

// ================================================================ Lent heroes

Event introduce(int slot) {
    return atOnce([slot](PveFightScene& battle) {
        const Tower* tower = battle.getTower(slot);
        // Only a lent hero gets a card. Without one, tapWelcome finds nothing under helperCardTag
        // and finishes too, so the two steps are skipped together.
        Node* card = tower && tower->values().lent ? calls::makeHelpHeroInfo(tower->getHeroId(), true) : nullptr;
        if (!card) return;
        battle.addUI(card, helperCardTag);
        // The card is the holder and not the event, because the event is over within this call
        // while the field has to wait until the card is closed.
        battle.panel().holdField(*card);
    });
}

Event tapWelcome() {
    const auto closeButton = [](PveFightScene& battle) -> Node* {
        int first = 1;
        Node* card = battle.getChildByTag(helperCardTag);
        return card ? NodeNameLayer::getNodeByName(card, "close", first) : nullptr;
    };
    return make<Tap>(closeButton, false);
}

Event bringIn(int slot) {
    return atOnce([slot](PveFightScene& battle) {
        constexpr int slotSpine = 130015;
        Tower* tower = battle.getTower(slot);
        if (!tower) return;
        // The tower has stood on its slot since the battle was prepared; firstLesson only hid it.
        tower->setVisible(true);
        if (stage::SkeletonNode* arrival = SpineMaker::createSpine(slotSpine, SpineMaker::Idle::None)) {
            arrival->setAnimation(0, "fang", false);
            // The animation doesn't loop, so the skeleton takes itself off the tower when it has
            // played through.
            arrival->setCompletion({arrival, [](Node* done) { done->removeFromParent(); }});
            tower->addChild(arrival);
        }
    });
}

Event castHisSkill(int slot) {
    return atOnce([slot](PveFightScene& battle) { forceSkill(battle, slot); });
}

Event castHisSkillAndStay(int slot) {
    // Belongs at the end of a lesson, since events behind it would not get their turn.
    return make<AtOnce>([slot](PveFightScene& battle) { forceSkill(battle, slot); }, true);
}

// ================================================================ What the player has to do

Event tapStart() {
    return make<Tap>(
        [](PveFightScene& battle) -> Node* {
            // Null once the fight has begun, which makes Tap finish at once for a player who was
            // quicker than the lesson.
            return battle.state() == FightState::Placing ? battle.panel().BtnStart.get() : nullptr;
        },
        false);
}

// He may have found the button by himself.
Event tapSpeed() {
    const auto firstSpeed = [](PveFightScene& battle) -> Node* {
        const auto& buttons = battle.panel().speedButtons;
        return buttons[0]->isVisible() ? buttons[0].get() : nullptr;
    };
    return make<Tap>(firstSpeed, true);
}

Event tapSkillC() {
    // Does more than look: Tap calls it once, in begin, and on the way it shows the button and
    // gives the energy. The row is checked first, so a player without a skill C sees none of this.
    const auto revealed = [](PveFightScene& battle) -> Node* {
        LordSkillButton& button = battle.panel().buttonOf(LordSkill::C);
        if (!button.row()) return nullptr;
        button.setVisible(true);
        battle.panel().GodEquipBtn->setVisible(!role<RoleEquipment>().artifact.ids.empty());    // to choose one of his own
        battle.panel().AddEnergy(plentyOfEnergy);
        return &button;
    };
    return make<Tap>(revealed, true);
}

Event dragHeroToSlot1() { return make<DragHero>(); }
Event dragSkillAToHero() { return make<DragSkillA>(); }
Event dragSkillBToField() { return make<DragSkillB>(); }
Event showSkillsAAndB() { return atOnce(showAAndB); }

Event placeTheOthers() {
    return atOnce([](PveFightScene& battle) {
        if (!battle.isAllHeroAssigned()) battle.quickBuildTowers();
    });
}

}    // namespace lesson
