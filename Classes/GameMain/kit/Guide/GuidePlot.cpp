/*
 * Shows a speaker whose words are typed out, and then waits for the player. initData builds the
 * NewTalk panel, and startText hands the row's lines to a Typewriter, which calls finishTTFUpdate
 * once all is said. The subclasses differ in what happens then: GuidePlotSpecial drops its
 * dimming, and GuideMarkPlotLayer uncovers a ring on a button. A tap during the speech only
 * hurries it, and what a later tap does depends on the class.
 */
#include "Classes/GameMain/kit/Guide/GuidePlot.h"

#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/kit/Guide/GuideManager.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/Guide/Typewriter.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/StaticData/GuideTables.h"
#include "base/Machine.h"
#include "stage/Skeleton.h"
#include "stage/Timeline.h"

// ---- The speaker and his panel

class NewTalk : public Screen<NewTalk> {
public:
    static void describe(Spec& s) {
        s.click("BtnJumpClick", &Self::jumpBtnClick, "BtnJump").timelines("left", "right", "stopleft", "stopright");
    }
    void show(const GuidePlotTableData&, const PlotStyle&);

    // Set by initData before the panel is added, as the skip button calls it without a check.
    Callback<> skipped;
    BIND(Node, txt)

private:
    // Puts the skip button on the level of the guide layers, which would otherwise take its tap as
    // one on the dialogue.
    void loaded() override { setMenuChildrenTouchPriority(this, GuideCallBack::touchPriority); }
    void jumpBtnClick() { skipped(); }

    BIND(Label, name)
    BIND(Node, SpineNode, Bg_NpcName, BtnJump)
};
SCREEN(NewTalk)

void NewTalk::show(const GuidePlotTableData& plot, const PlotStyle& style) {
    constexpr int lady = 12, lord = 13;
    // This mark in the table stands for the player: his role name is shown, and his figure goes by
    // his sex instead of the row's animation.
    const bool player = plot.speaker == "###";
    name->setString(player ? AccountData::s_strRoleName.get() : readMarkup(plot.speaker).text);
    Bg_NpcName->setVisible(!plot.speaker.empty());
    BtnJump->setVisible(!style.hideSkip);

    const int animation = !player ? plot.animation : AccountData::s_iSex == 1 ? lady : lord;
    if (stage::SkeletonNode* figure = animation > 0 ? SpineMaker::createSpine(animation) : nullptr) {
        figure->setScaleX(plot.mirrored ? -plot.scale : plot.scale);
        figure->setScaleY(plot.scale);
        SpineNode->addChild(figure);
    }
    // The name is put together from two choices: a left speaker without an entrance runs
    // "stopleft", a right one with an entrance runs "right".
    if (auto* timeline = stage::timelineOf(this))
        timeline->run(std::string(style.animateIn ? "" : "stop") + (plot.left ? "left" : "right"));
}

// ---- A dialogue

GuidePlot* GuidePlot::create(int plotId, const PlotStyle& style) {
    auto* dialogue = stage::create<GuidePlot>();
    dialogue->initData(plotId, style);
    return dialogue;
}

void GuidePlot::initData(int plotId, const PlotStyle& style) {
    const GuidePlotTableData* plot = GuidePlotTableData::getById(plotId);
    if (!plot) {
        logError("guide", "there is no plot %d", plotId);
        // Put off by an action, because create hasn't returned yet and the caller has still to add
        // the layer and set its callback.
        runAction(CallFunc::create(this, &GuidePlot::finish));
        return;
    }
    if (style.withMask) dim(175);
    NewTalk* talk = NewTalk::createInstance();
    talk->show(*plot, style);
    talk->skipped = {this, &GuidePlot::jumpGuideStory};
    addChild(talk);
    panel_ = talk;
    typewriter_ = Typewriter::into(*talk->txt);
    // The id and the sound are copied, since the style belongs to the caller and may be gone when
    // the text starts.
    const auto start = [plotId, sound = style.sound](GuidePlot* self) { self->startText(plotId, sound); };
    // Even without an entrance the start goes through an action, so GuideMarkPlotLayer::create has
    // its ring in place before finishTTFUpdate asks for it.
    runAction(Sequence::create({DelayTime::create(style.animateIn ? 0.3f : 0), CallFunc::create(this, start)}));
}

void GuidePlot::startText(int plotId, const std::string& sound) {
    if (!sound.empty()) {
        Sound::stopAllSound();    // the last speaker may still be heard
        Sound::playSound(sound);
    }
    std::vector<TextPiece> pieces;
    // Each line is a piece with its own size and colour. The pieces run on one after the other,
    // and the end of a line makes no break.
    if (const GuidePlotTableData* plot = GuidePlotTableData::getById(plotId))
        for (const std::string& line : plot->lines) pieces.push_back(readMarkup(line));
    started_ = true;
    typewriter_->type(pieces, {this, &GuidePlot::finishTTFUpdate});
}

void GuidePlot::setPlotNodePos(Point at) {
    if (panel_) panel_->setPosition(at);
}

// Before the start this counts as speaking, and the typewriter isn't asked. That matters for a
// plot without a row, which has none.
bool GuidePlot::isSpeaking() const { return !started_ || typewriter_->isTyping(); }

void GuidePlot::hurry() {
    if (started_) typewriter_->hurry();
}

bool GuidePlot::ccTouchBegan(stage::Touch&) {
    if (isSpeaking()) hurry();
    else finish();
    return true;
}

void GuidePlot::jumpGuideStory() {
    if (skipMode_ == FirstBattle) calls::passRookieStory();
    // The following dialogues must be dropped before finish, whose callback may go straight on to
    // the next step.
    const bool waits = skipMode_ == Tutorial && !GuideManager::getInstance()->passStoryGuide();
    if (waits) role<RoleTutorial>().m_CanGuild = false;    // the story's last step starts nothing by itself
    finish();
    // Uses only a local value and the role, since the layer may be gone after finish. The switch
    // is off just while finish runs.
    if (waits) role<RoleTutorial>().m_CanGuild = true;
}

// ---- In the first battle

GuidePlotSpecial* GuidePlotSpecial::create(int plotId, const PlotStyle& style) {
    auto* dialogue = stage::create<GuidePlotSpecial>();
    dialogue->setTouchPriority(touchPriority - 10);
    // The layer hears touches without keeping them, so the battle below gets them as well.
    dialogue->setTouchSwallow(false);
    dialogue->initData(plotId, style);
    return dialogue;
}

void GuidePlotSpecial::finishTTFUpdate() {
    if (dimming()) dimming()->removeFromParent();
}

// ---- With a mark

static GuideRing::Style ringOf(const GuideTableData& step) {
    const bool choosesHero = (step.screen == "FightHeroInfoLayer" && step.target == "Herohead") ||
                             (step.screen == "HeroLayer" && step.target == "LevelupHeroHead");
    // At 0.5 a button of 200 by 80 takes taps only in the 100 by 40 around its middle. A layout
    // replaces the ring and the hand, so the hand setting has no effect with it.
    return {.hand = step.hand,
            .share = step.target == "RecruitBtn" ? 0.5f : 1,
            .layout = choosesHero ? "UI/TipChooseHeroCCB" : nullptr};
}

GuideMarkPlotLayer* GuideMarkPlotLayer::create(const GuideTableData& step, Node& button, const Node* label) {
    auto* layer = stage::create<GuideMarkPlotLayer>();
    layer->initData(step.plotId, {.animateIn = step.entrance, .sound = step.sound, .hideSkip = true});
    layer->ring_ = GuideRing::create(button, ringOf(step));
    layer->label_ = copyOfLabel(label);
    // Both are added after the dimming and the panel, so they stand above them, and stay hidden
    // until the words are out.
    for (Node* part : {layer->label_.get(), static_cast<Node*>(layer->ring_.get())}) {
        if (!part) continue;
        part->setVisible(false);
        layer->addChild(part);
    }
    constexpr float panelFoot = 130, panelTop = 430;
    // A button whose middle is between 130 and 430 would lie behind the panel, which then moves up
    // to 360. At exactly 130 or 430 it stays.
    if (const float y = layer->ring_->getPositionY(); y > panelFoot && y < panelTop) layer->setPlotNodePos({0, panelTop - 70});
    GameMainScene::scene()->addChild(layer, 0, MarkDialogue);
    return layer;
}

void GuideMarkPlotLayer::finishTTFUpdate() {
    ring_->setVisible(true);
    if (label_) label_->setVisible(true);
}

bool GuideMarkPlotLayer::ccTouchBegan(stage::Touch& touch) {
    // Noted before hurry, which ends the typing. Otherwise the tap that brings out the words would
    // also count as one on the button the player has only now been shown.
    hurried_ = isSpeaking();
    hurry();
    // Goes past GuidePlot's own version on purpose, as that one ends the dialogue at a tap
    // anywhere.
    return GuideCallBack::ccTouchBegan(touch);
}

void GuideMarkPlotLayer::ccTouchEnded(stage::Touch& touch) {
    if (!hurried_ && ring_->holds(touch.start) && ring_->holds(touch.location)) callBackAndPassTap(touch);
}
