// The one dialog that asks before something is spent. Whoever lacks the ingots is offered to buy some.
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "base/Machine.h"
#include "stage/Director.h"
#include "stage/SecondTap.h"

#include <cstdlib>

// ---- Kinds and their groups

static std::map<int, ConsumeKind>& kinds() {
    // Made on first use, because the ConsumeKinds objects of other files fill it during static
    // initialisation, whose order between files isn't fixed. It is never deleted, so it outlasts
    // them too.
    static auto& all = *new std::map<int, ConsumeKind>;
    return all;
}

ConsumeKinds::ConsumeKinds(std::initializer_list<ConsumeKind> rows) {
    for (const ConsumeKind& row : rows) {
        // emplace leaves an existing row as it is and says false in `second`.
        if (kinds().emplace(int(row.kind), row).second) continue;
        logError("layout", "two rows for kind %d of the consume tip", int(row.kind));
        std::abort();
    }
}

// A kind without a row still gives a usable one: the bare frame, with the usual check of the purse
// on OK.
static ConsumeKind rowOf(ConsumeTipsType kind) {
    if (const auto row = kinds().find(int(kind)); row != kinds().end()) return row->second;
    logError("layout", "no row for kind %d of the consume tip", int(kind));
    return {.kind = kind};
}

SCREEN(ConsumeGroup)

Node* ConsumeGroup::find(const std::string& name) {
    int first = 1;
    return getNodeByName(this, name, first);
}

Node* ConsumeGroup::missing(const std::string& name, Node* standIn) const {
    logError("layout", "the question in %s has no %s of that class", getOrigin() ? getOrigin()->file : "no file", name);
    return standIn;
}

// "CommonQuestions.pet2" reads the layout UI/CommonQuestions and keeps only its child pet2; a path
// without a dot keeps the whole layout.
static ConsumeGroup* readGroup(std::string_view path) {
    const size_t dot = path.find('.');
    stage::LayoutReader reader(*NodeLoaderLibrary::getInstance());
    auto* group = dynamic_cast<ConsumeGroup*>(reader.read("UI/" + std::string(path.substr(0, dot))));
    if (!group || dot == path.npos) return group;
    const Node* wanted = &group->at(std::string(path.substr(dot + 1)));
    for (const auto& child : std::vector(group->getChildren()))
        if (child.get() != wanted) child->removeFromParent();
    return group;
}

// Goes through the whole tree below the node. A text that has both %d and %s is treated as one
// with %d, and takes only the amount.
static void fillPlainly(Node& node, const Pay& question) {
    if (auto* text = dynamic_cast<stage::TextNode*>(&node)) {
        const std::string form = text->getString();
        if (form.find("%d") != form.npos) text->setString(form, question.amount);
        else if (form.find("%s") != form.npos) text->setString(form, question.data.text);
    }
    for (const auto& child : node.getChildren()) fillPlainly(*child, question);
}

// ---- The dialog

class CommonConsumeTip : public Screen<CommonConsumeTip, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::confirm, "OKButton")
            .click("CancelButtonClick", &Self::cancel, "CancelButton")
            .click("menuCallbackSkip", &Self::toggleSkip, "Skip");
    }
    void show(const Pay&, const Callback<bool>& confirmed);
    void close() { dismiss(); }

private:
    void loaded() override;
    bool ccTouchBegan(stage::Touch&) override { return isShown(); }
    void onClose() override;
    void confirm();
    void cancel();
    void toggleSkip();

    // Its `skip` points at a flag of the asker, which is written as late as onClose, so the flag
    // has to outlive the dialog.
    Pay question_;
    ConsumeKind row_;
    // Tells onClose whether OK was pressed; without it a ticked box is taken back.
    bool agreed_ = false;
    Callback<bool> confirmed_;
    BIND(Node, groupNode, NodeSkip, tipsSkip)
    BIND(MenuItem, OKButton)
};
SCREEN(CommonConsumeTip)

void GameMainScene::enterCommonConsumeTips(const Pay& question, const Callback<bool>& confirmed) {
    constexpr ConsumeTipsType sellHeroes = 93;
    if (question.skip && *question.skip) {
        confirmed(false);
        return;
    }
    const bool second = question.layer == 2;
    if (auto* s = pop<CommonConsumeTip>(second ? overOthers : 1, second ? 1001 : 1052)) {
        s->m_bPopAction = second || question.kind != sellHeroes;
        s->setScale(1);
        s->show(question, confirmed);
    }
}

static CommonConsumeTip* tipOn(const Node& battle) {
    for (const auto& child : battle.getChildren())
        if (auto* tip = dynamic_cast<CommonConsumeTip*>(child.get())) return tip;
    return nullptr;
}

void payOver(Node& battle, const Pay& question, const Callback<bool>& confirmed) {
    constexpr int aboveTheBattle = 2000000, beforeItsPanels = -790;
    CommonConsumeTip* tip = tipOn(battle);
    // A battle has one tip at most: the one found among its children is used again, and a new
    // question replaces what it showed.
    if (!tip) {
        tip = CommonConsumeTip::createInstance();
        PopNodeLayer::setSonTouchPriority(tip, beforeItsPanels);
        tip->addChild(backdrop(), -1);
        battle.addChild(tip, aboveTheBattle);
    }
    tip->show(question, confirmed);
}

void closeConsumeTip() {
    if (auto* tip = mainScene().live<CommonConsumeTip>(); tip && tip->isVisible()) tip->close();
}

void CommonConsumeTip::loaded() {
    setOperatorState();
    setTouchEnabled(true);
}

void CommonConsumeTip::show(const Pay& question, const Callback<bool>& confirmed) {
    question_ = question;
    confirmed_ = confirmed;
    // The same dialog serves one question after another, so whatever the last one left is set anew
    // here: the answer, the box, the group and the state of OK.
    agreed_ = false;
    row_ = rowOf(question.kind);
    NodeSkip->setVisible(question.skip != nullptr);
    tipsSkip->setVisible(false);

    groupNode->removeAllChildren();
    ConsumeGroup* group = row_.group ? readGroup(row_.group) : nullptr;
    if (group) {
        if (row_.fill) row_.fill(*group, question_);
        else fillPlainly(*group, question_);
        groupNode->addChild(group);
    }
    // Read after `fill`, which is where a row can clear confirmable.
    OKButton->setEnabled(!group || group->confirmable);

    PopNodeLayer::setSonTouchPriority(this, getTouchPriority());
    setVisible(true);
    stage::skipSecondTap();    // it would be the answer
}

// It closes first: what follows may open a dialog in the same pop layer, or ask the next question.
void CommonConsumeTip::confirm() {
    agreed_ = true;
    // Stops a second press from answering again. A dialog that stays keeps OK grey until the next
    // show.
    OKButton->setEnabled(false);
    // Copied before anything closes or runs, because the callback may ask again, and show would
    // then overwrite these members.
    const Pay question = question_;
    const ConsumeKind row = row_;
    const Callback<bool> confirmed = std::exchange(confirmed_, {});
    // With 150 in the purse and an amount of 200 he lacks; with 200 he doesn't. A question whose
    // `of` is 0 has no price to check, and a row with its own `ok` skips the check.
    const bool lacks = !row.ok && int(question.of) != 0 && Role::self()->GetRoleValue(question.of) < question.amount;
    // The callback has already been taken out of confirmed_ and is dropped here, so after buying
    // ingots he has to start the action again.
    if (lacks && question.of == RV_YUANBAO) {
        setVisible(false);
        pay({.kind = rechargePrompt});
        return;
    }
    if (!row.stays) dismiss();
    if (row.ok) {
        row.ok(question);
        return;
    }
    // Whoever lacks something other than ingots gets no prompt, and the asker isn't called.
    if (!lacks) confirmed(false);
}

void CommonConsumeTip::cancel() {
    confirmed_ = {};
    // Cleared on every cancel, whatever the question was about.
    role<RoleBrotherhood>().memberUnderVote = 0;
    dismiss();
    // The handler gets a copy, since it may ask a new question, which would overwrite question_
    // while it is still being read.
    if (row_.cancel) row_.cancel(Pay(question_));
}

// However it closes: only who agrees is asked no more.
void CommonConsumeTip::onClose() {
    if (question_.skip && !agreed_) *question_.skip = false;
}

void CommonConsumeTip::toggleSkip() {
    // The mark's visibility is itself the state of the box; the flag only follows it.
    tipsSkip->setVisible(!tipsSkip->isVisible());
    if (question_.skip) *question_.skip = tipsSkip->isVisible();
}
