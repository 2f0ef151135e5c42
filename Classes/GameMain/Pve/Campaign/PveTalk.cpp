// The talks of side stories: a line at each tap, and now and then a choice, which decides the lines that follow and the reward.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "stage/Skeleton.h"

#include <deque>

namespace {

// One of the two places from which somebody speaks.
struct Side {
    Bound<Node> panel, figure, plate;
    Bound<Label> name, text;
};

}    // namespace

class PveTalk : public Screen<PveTalk, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("BtnJumpClick", &Self::jumpBtnClick, "BtnJump"); }
    void setData(int branch, int event, const Callback<>& done);
    void choose(int choice, const std::vector<int>& lines);

private:
    void loaded() override;
    void touchLayer() override;
    void showSay(const PveNpcSayTableData&);
    void jumpBtnClick();

    // Sent to the server with each answer, and the key under which the role keeps the choice.
    int branch_ = 0;
    std::deque<int> lines_;    // still to come
    Callback<> done_;
    Side left{
        {*this, "leftNode"}, {*this, "SpineNodeLeft"}, {*this, "NameBg_left"}, {*this, "lblNameLeft"}, {*this, "lblTxtLeft"}};
    Side right{{*this, "rightNode"},
               {*this, "SpineNodeRight"},
               {*this, "NameBg_right"},
               {*this, "lblNameRight"},
               {*this, "lblTxtRight"}};
};
SCREEN(PveTalk)

class PvpTalk2 : public Screen<PvpTalk2, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("chooseAClick", &Self::choose, {}, 0)
            .click("chooseBClick", &Self::choose, {}, 1)
            .click("menuCallbackClose", &Self::leave);
    }
    void setData(int story);

private:
    void choose(int choice);
    void leave() { dismiss(); }

    int story_ = 0;
    BIND(Label, lblName, lblTips, lblChooseA, lblChooseB)
};
SCREEN(PvpTalk2)

// ---- How they open

void GameMainScene::enterPveTalkPopLayer(int branchId, int eventId, const Callback<>& done) {
    if (auto* s = pop<PveTalk>(1)) {
        // The screen has to be visible before setData, which may dismiss it at once when no line
        // can be shown.
        s->setVisible(true);
        s->setData(branchId, eventId, done);
    }
}

void GameMainScene::enterPvpTalk2Layer(int storyId) {
    if (auto* s = showLocked<PvpTalk2>(2)) s->setData(storyId);
}

void PveTalk::loaded() {
    setOperatorState();
    m_bPopAction = false;
}

void PveTalk::setData(int branch, int event, const Callback<>& done) {
    branch_ = branch;
    done_ = done;
    // An unknown event leaves no lines, so the touchLayer below ends the talk at once and still
    // calls done.
    lines_.clear();
    if (const PveBranchEventTableData* row = PveBranchEventTableData::getById(event))
        lines_.assign(row->ids.begin(), row->ids.end());
    // Both sides start hidden, because a talk may open with a question, which uses neither.
    for (const Side* side : {&left, &right}) side->panel->setVisible(false);
    // The first line takes the same path as a tap, so skipping, asking and ending are handled in
    // one place.
    touchLayer();
}

// ---- How they draw themselves

void PveTalk::showSay(const PveNpcSayTableData& line) {
    constexpr int lady = 12, lord = 13;
    // The name "###" marks the player's own line: his name comes from the role, and the figure
    // from his sex, 12 for 1 and 13 for anything else. The row's speaker is then ignored.
    const bool own = line.name == "###";
    const std::string& name = own ? Role::self()->name : line.name;
    const int32_t sex = AccountData::s_iSex;
    const int speaker = !own ? line.speaker : sex == 1 ? lady : lord;

    const Side& side = line.right ? right : left;
    for (const Side* one : {&left, &right}) one->panel->setVisible(one == &side);
    side.plate->setVisible(!name.empty());
    side.name->setString(name);
    side.text->setString(line.lines.empty() ? "" : line.lines.front());
    // The former speaker's figure goes even when the new line has none, as with speaker 0.
    side.figure->removeAllChildren();
    if (auto* figure = speaker ? SpineMaker::createSpine(speaker) : nullptr) {
        figure->setScale(line.scale);
        // setScale sets both axes, so the mirroring must come after it: a scale of 0.8 becomes
        // -0.8 across and stays 0.8 upright.
        if (line.mirrored) figure->setScaleX(-line.scale);
        side.figure->addChild(figure);
    }
}

void PvpTalk2::setData(int story) {
    // Kept so that choose can find the row again and tell which lines follow.
    story_ = story;
    const PveBranchStoryTableData* row = PveBranchStoryTableData::getById(story);
    if (!row) return;
    lblName->setString(row->name);
    lblTips->setString(row->text);
    lblChooseA->setString(row->firstAnswer);
    lblChooseB->setString(row->secondAnswer);
}

// ---- What each tap does

// Null for one that can't be shown.
static const PveNpcSayTableData* lineOf(int id) {
    // A line that names a story without a row counts as one that can't be shown, since the
    // question would have neither text nor answers.
    const PveNpcSayTableData* line = PveNpcSayTableData::getById(id);
    return line && (!line->story || PveBranchStoryTableData::getById(line->story)) ? line : nullptr;
}

// A question stays in front until it is answered.
void PveTalk::touchLayer() {
    while (!lines_.empty() && !lineOf(lines_.front())) lines_.pop_front();
    // The callback is taken out of done_ before it runs, so if it starts a talk on this same
    // object, the new callback isn't overwritten.
    if (lines_.empty()) {
        dismiss();
        std::exchange(done_, {})();
    } else if (const PveNpcSayTableData& line = *lineOf(lines_.front()); line.story) {
        // The question isn't removed here. If its dialog is closed without an answer, the next tap
        // asks it again.
        mainScene().enterPvpTalk2Layer(line.story);
    } else {
        showSay(line);
        lines_.pop_front();
    }
}

void PveTalk::jumpBtnClick() {
    const auto asks = [](int id) { return lineOf(id) && lineOf(id)->story; };
    // Skips to the next question, not past it: of 5, 6, a question and 8, the first two go and the
    // question is asked. With no question left all lines go, and touchLayer ends the talk.
    lines_.erase(lines_.begin(), std::ranges::find_if(lines_, asks));
    touchLayer();
}

void PvpTalk2::choose(int choice) {
    const PveBranchStoryTableData* row = PveBranchStoryTableData::getById(story_);
    // Closed before the talk goes on, because the next line may itself be a question that opens
    // this dialog again.
    dismiss();
    // Choice 0 continues with firstEvents and 1 with secondEvents. If the talk is no longer shown,
    // the answer goes nowhere.
    if (auto* talk = shownScreen<PveTalk>(); row && talk) talk->choose(choice, choice ? row->secondEvents : row->firstEvents);
}

void PveTalk::choose(int choice, const std::vector<int>& lines) {
    request(STRUCT_NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE{branch_, choice},
            {.wait = true, .log = "SendData NCS_ROLE_GUANQIA_BRANCH_CHOOSE_OPETYPE Error!"});
    // Recorded right after sending, without waiting for a reply, so the role knows the choice
    // while the talk goes on.
    role<RoleCampaign>().branchChapters[branch_].choice = choice;
    // The answered question is still in front and has to go, or touchLayer would ask it again. The
    // answer's lines then join at the end: with 8 left and 20, 21 chosen, the talk runs 8, 20, 21.
    if (!lines_.empty()) lines_.pop_front();
    lines_.insert(lines_.end(), lines.begin(), lines.end());
    touchLayer();
}
