// Two heroes talk before a battle. A tap brings the next line, and at most three stand at a time.
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "stage/Timeline.h"

namespace {
// The values are used as numbers: a row's bubble column is compared with them, and playCCBAction
// uses the same 0, 1, 2 as an index into its timeline names. Reordering them would change which
// bubble and which timeline a row gets.
enum Side { Left, Right, Narrator };
}

// One line in its bubble.
class PveNewTalkCCB : public Screen<PveNewTalkCCB> {
public:
    static void describe(Spec& s) { s.timelines("left", "right", "stopleft"); }
    void setData(int side, const std::string& name, const std::string& text);
    void playCCBAction(int side);
    void setLayerGray();

private:
    BIND(Node, spBlank, PageImage, PageImageRight, ccbDown)
    BIND(NineSlice, spLeft, spRight)
    BIND(Label, lblName, lblNameRight, lblTxt, lblTxtRight)
};
SCREEN(PveNewTalkCCB)

class PveNewTalk : public Screen<PveNewTalk, PopLayerInterface> {
public:
    // Skip leaves the whole dialogue by the same way out as the last line, so done_ is handed on
    // in both cases.
    static void describe(Spec& s) { s.click("menuCallbackSkip", &Self::end); }
    void setData(int dialogueId, const Callback<>& done);
    void touchLayer() override;

private:
    // How one hero stands during one line. A key of "0" means that nobody stands on that side.
    struct Speaker {
        std::string key;
        bool mirrored, listens;
        Point at;
        float scale;
    };
    void loaded() override { setOperatorState(); }
    void showChat();
    void showSpeaker(Sprite&, const Speaker&, const std::string& before, bool silent);
    void showBubble();
    void playBubble();
    void allowNext() { mayGoOn_ = true; }
    void end();

    // Pointers into the static chat table; the rows are not owned here.
    std::vector<const ChatConfigTableData*> lines_;
    size_t line_ = 0;
    // The node tree owns the bubbles, so an entry can become empty and is tested before each use.
    std::vector<Weak<PveNewTalkCCB>> bubbles_;
    bool mayGoOn_ = false;
    Callback<> done_;
    BIND(Sprite, spHeroLeft, spHeroRight)
};
SCREEN(PveNewTalk)

void GameMainScene::enterHeroChat(int dialogueId, const Callback<>& done) {
    if (auto* s = pop<PveNewTalk>(1)) {
        s->m_bPopAction = false;
        s->setVisible(true);
        // This comes last because a dialogue without rows ends at once inside setData, which
        // dismisses the layer and runs done.
        s->setData(dialogueId, done);
    }
}

void PveNewTalk::setData(int dialogueId, const Callback<>& done) {
    done_ = done;
    line_ = 0;
    lines_.clear();
    // The list is emptied before the nodes are removed, so a second dialogue on the same layer
    // starts without bubbles of the first.
    for (const auto& bubble : std::exchange(bubbles_, {}))
        if (bubble) bubble->removeFromParent();
    for (const auto& [id, row] : ChatConfigTableData::dataMap)
        if (row->dialogue == dialogueId) lines_.push_back(row);
    showChat();
}

// ---- A line

void PveNewTalk::showChat() {
    // Serves both a dialogue without rows and the tap after the last line: with three lines, line_
    // is 3 after the third tap and the dialogue ends.
    if (line_ >= lines_.size()) return end();
    // Taps stay locked until allowNext. That is 0.2 seconds for the first line, and 0.3 for later
    // ones, which first wait 0.1 for the older bubbles to move.
    mayGoOn_ = false;
    const ChatConfigTableData& line = *lines_[line_];
    const ChatConfigTableData* before = line_ > 0 ? lines_[line_ - 1] : nullptr;
    const bool narrated = line.bubble == Narrator;
    showSpeaker(*spHeroLeft,
                {line.leftSpeaker, line.leftMirrored, line.leftListens, {float(line.leftX), float(line.leftY)}, line.leftScale},
                before ? before->leftSpeaker : "", narrated);
    showSpeaker(
        *spHeroRight,
        {line.rightSpeaker, line.rightMirrored, line.rightListens, {float(line.rightX), float(line.rightY)}, line.rightScale},
        before ? before->rightSpeaker : "", narrated);
    Sound::playSound(line.sound);
    showBubble();
}

// Who speaks comes forward, and a new one grows out of nothing.
void PveNewTalk::showSpeaker(Sprite& picture, const Speaker& who, const std::string& before, bool silent) {
    const float side = who.mirrored ? -1 : 1;
    picture.setVisible(who.key != "0" && !silent);
    if (who.key == "0") return;    // while the narrator speaks, he gets ready
    // The picture is loaded again only when the key differs from the line before. A hero who stays
    // keeps his present scale, so the action below moves on smoothly from there. On the first line
    // the former key is empty, so the picture is loaded.
    if (who.key != before) {
        picture.initWithFile(who.key);
        // A newcomer who speaks starts at 0.1 and grows; one who only listens starts at his table
        // scale and shrinks slightly.
        picture.setScale(who.listens ? who.scale : 0.1f);
    }
    picture.setPosition(who.at);
    // The sign is set at once from the positive height, so a hero whose mirroring changes between
    // lines flips directly. Otherwise ScaleTo would squeeze his width through zero.
    picture.setScaleX(side * std::abs(picture.getScaleY()));
    picture.setZOrder(who.listens ? 0 : 1);
    // With a table scale of 0.5 the speaker ends at 0.6 and the listener at 0.45. Only the width
    // takes the sign of side.
    const float size = who.scale * (who.listens ? 0.9f : 1.2f);
    picture.runAction(ScaleTo::create(who.listens ? 0.1f : 0.2f, side * size, size));
    picture.setColor(who.listens ? Color{166, 166, 166} : white);
}

void PveNewTalk::showBubble() {
    constexpr float moves = 0.1f;
    constexpr size_t most = 3;
    for (const auto& bubble : bubbles_)
        if (bubble) {
            bubble->setLayerGray();
            // Older bubbles move down by their height less 20: one of height 120 moves by 100.
            bubble->runAction(MoveBy::create(moves, {0, -bubble->getContentSize().height + 20}));
        }
    // Dropping the oldest before the new one is added keeps the list at three: three become two,
    // then three again.
    if (bubbles_.size() >= most) {
        if (bubbles_.front()) bubbles_.front()->removeFromParent();
        bubbles_.erase(bubbles_.begin());
    }
    const ChatConfigTableData& line = *lines_[line_];
    auto* bubble = PveNewTalkCCB::createInstance();
    bubble->setData(line.bubble, line.speaker, line.text);
    bubble->setVisible(false);
    addChild(bubble, 3);
    bubbles_.emplace_back(bubble);
    if (line_ > 0) later(moves, &Self::playBubble);    // when the others have made room
    else playBubble();
}

void PveNewTalk::playBubble() {
    constexpr float plays = 0.2f;
    // This may run after a delay, when the bubble can already be gone. line_ still names the same
    // line, because taps are locked until allowNext.
    if (bubbles_.empty() || !bubbles_.back()) return;
    bubbles_.back()->setVisible(true);
    bubbles_.back()->playCCBAction(lines_[line_]->bubble);
    later(plays, &Self::allowNext);
}

void PveNewTalkCCB::setData(int side, const std::string& name, const std::string& text) {
    const bool right = side == Right;
    // The narrator uses the left frame and the left text, but gets spBlank in place of PageImage.
    // Name and text go into the labels of both sides, since only visibility decides which are
    // seen.
    spLeft->setVisible(!right);
    spRight->setVisible(right);
    spBlank->setVisible(side == Narrator);
    PageImage->setVisible(side == Left);
    PageImageRight->setVisible(right);
    lblTxt->setVisible(!right);
    lblTxtRight->setVisible(right);
    lblName->setString(name);
    lblNameRight->setString(name);
    lblTxt->setString(text);
    lblTxtRight->setString(text);
}

void PveNewTalkCCB::playCCBAction(int side) {
    constexpr const char* timelines[] = {"left", "right", "stopleft"};
    // The names must match those given in describe. The clamp keeps an odd table value inside the
    // array: 5 plays "stopleft", -1 plays "left".
    if (stage::TimelinePlayer* player = stage::timelineOf(this)) player->run(timelines[std::clamp(side, 0, 2)]);
}

void PveNewTalkCCB::setLayerGray() {
    spLeft->setColor({166, 166, 166});
    spRight->setColor({166, 166, 166});
    ccbDown->setVisible(false);
}

// ---- What a tap does

void PveNewTalk::touchLayer() {
    // A tap uses up the permission, so a quick second tap does nothing, and taps during the
    // animation are dropped rather than saved up.
    if (!std::exchange(mayGoOn_, false)) return;
    ++line_;
    showChat();
}

void PveNewTalk::end() {
    // The callback is moved into a local before dismiss, so calling it afterwards needs no member
    // of a layer that may be gone. It runs last and can open the next screen.
    const Callback<> done = std::exchange(done_, {});
    dismiss();
    done();
}
