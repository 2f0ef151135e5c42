// Three runes of a stack become one of the next grade.
#include "Classes/GameMain/Items/FuWen/runes.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/gem.h"

// One stack in the grid. It keeps the uuid and not the stack, and reports a tap through the
// callback; the screen then calls markIf on its cells, so the mark moves in one pass.
class BagLayer_RuneComposeCCB : public Screen<BagLayer_RuneComposeCCB> {
public:
    static void describe(Spec& s) { s.click("itemBtnClick", &Self::tapped, "itemBtn"); }

    void setCCBData(const FuWen& stack, const Callback<int64_t>& chosen) {
        stack_ = stack.info.uuid;
        chosen_ = chosen;
        initItemIconWithID(*icon, stack.info.itemId);
        Num->setString("%d", stack.info.count);
        Name->setString(stack.itemRow->name);
        TipEnough->setVisible(runes::canCompose(stack.info));
    }
    void markIf(int64_t chosen) {
        Select->setVisible(stack_ == chosen);
        // The chosen cell takes no taps, so the same stack is not chosen twice in a row.
        allowTaps(*this, stack_ != chosen);
    }

private:
    void tapped() { chosen_(stack_); }

    int64_t stack_ = 0;
    Callback<int64_t> chosen_;
    BIND(Sprite, icon)
    BIND(Label, Name, Num)
    BIND(Node, TipEnough, Select)
};
SCREEN(BagLayer_RuneComposeCCB)

class BagLayer_RuneCompose : public Screen<BagLayer_RuneCompose, PopLayerInterface> {
public:
    // No replies are bound here: the handlers at the end of the file find the screen and call it.
    // It listens for a closed socket as well.
    static void describe(Spec& s) {
        s.click("ComposeBtnClick", &Self::composeOne, "ComposeBtn")
            .click("ComposeAllBtnClick", &Self::composeAll, "ComposeAllBtn")
            .click("menuCallbackClose", &Self::close)
            .listens();
    }
    void setData();
    void hechengSuccess();
    void allhechengSuccess();

private:
    void choose(int64_t stack);

    void composeOne();
    void composeAll();
    void close() { dismiss(); }

    void showComposed();
    bool onSocketClose(SOCKET_TAG) override;

    // The uuid of the stack, 0 for none. It outlives redraws, so a player can go on composing from
    // the same stack.
    int64_t chosen_ = 0;
    // The cells of the present list, for choose to mark; setData must rebuild it together with the
    // list.
    std::vector<Ref<BagLayer_RuneComposeCCB>> cells_;
    RuneFace before_{*this, "Icon1", "Name1", "Attr1"}, after_{*this, "Icon2", "Name2", "Attr2"};
    BIND(NewScrollViewV2, list)
    BIND(Label, Num)
    BIND(MenuItem, ComposeBtn, ComposeAllBtn)
    BIND(Node, NodeNULL, NodeArrow, NodeTOP, NodeEffectSpine, NodeAllEffectSpine, NodeEffectSpineTitle)
};
SCREEN(BagLayer_RuneCompose)

void GameMainScene::enterBagLayer_RuneCompose() {
    if (auto* s = showLocked<BagLayer_RuneCompose>(1)) s->setData();
}

// ---- Drawing

void BagLayer_RuneCompose::setData() {
    // Opening, a finished effect and a lost connection all lead here, so it has to restore the
    // whole screen, buttons included.
    const Runes stacks = freeRunes();
    cells_.clear();
    const auto fill = [this](BagLayer_RuneComposeCCB& cell, const FuWen* stack) {
        cell.setCCBData(*stack, {this, &Self::choose});
        cells_.emplace_back(&cell);
    };
    fillList<BagLayer_RuneComposeCCB>(*list, stacks, fill, {.flow = Flow::Grid, .columns = 4});
    NodeNULL->setVisible(stacks.empty());
    // The choice stays if its stack is still among the free ones. If composing has used it up, the
    // first stack takes its place, or 0 when none is left.
    if (!std::ranges::count(stacks, runeOf(chosen_))) chosen_ = stacks.empty() ? 0 : stacks.front()->info.uuid;
    // Needed even if the choice is unchanged, because the new cells carry no mark yet and the
    // counts may differ.
    choose(chosen_);
    // Each button is disabled when its request goes out; this is where both come back.
    ComposeBtn->setEnabled(true);
    ComposeAllBtn->setEnabled(true);
}

// Marks the cells and draws the rune before and after composing. An unknown uuid, such as 0,
// passes through as no stack and gives both faces the id 0.
void BagLayer_RuneCompose::choose(int64_t uuid) {
    chosen_ = uuid;
    for (const auto& cell : cells_) cell->markIf(uuid);
    const FuWen* stack = runeOf(uuid);
    // A next of 0 means there is nothing further to compose into.
    const int next = stack && stack->row ? stack->row->next : 0;
    before_.show(stack ? stack->info.itemId : 0);
    after_.show(next);
    Num->setVisible(stack);
    // The count is not capped by the need: a stack of 7 reads 7/3.
    if (stack) Num->setString("%d/%d", stack->info.count, runes::perCompose);
    NodeArrow->setVisible(next != 0);
    // With no stack chosen, neither the arrow nor the top mark shows.
    NodeTOP->setVisible(stack && next == 0);
}

// ---- Taps

void BagLayer_RuneCompose::composeOne() {
    const FuWen* stack = runeOf(chosen_);
    // The top grade is tested before the count, so a large stack of the highest runes gets the
    // right reason.
    if (stack && stack->row && stack->row->next == 0) toast("FUWEN_MAX");
    else if (!stack || !runes::canCompose(stack->info)) toast("FUWEN_NUM_ENOUGH");
    else if (request(STRUCT_NCS_ROLE_FUWEN_HECHENG{stack->info.itemId}, {.wait = true, .once = true}))
        ComposeBtn->setEnabled(false);
}

void BagLayer_RuneCompose::composeAll() {
    // Looks at the runes as a whole, not at the chosen stack, and the request names no item.
    if (!anyRuneComposes()) toast("FUWEN_NUM_ENOUGH");
    else if (request(STRUCT_NCS_ROLE_FUWEN_HECHENG_ALL{}, {.wait = true, .once = true})) ComposeAllBtn->setEnabled(false);
}

// ---- Replies

void BagLayer_RuneCompose::hechengSuccess() {
    constexpr int sparks = 216;
    // The redraw waits for the end of the effect, so until then the old counts stand and the
    // button remains disabled.
    playOnceIn(*NodeEffectSpine, sparks, {this, &Self::showComposed});
}

void BagLayer_RuneCompose::allhechengSuccess() {
    constexpr int burst = 79;
    playOnceIn(*NodeAllEffectSpine, burst, {this, &Self::showComposed});
}

void BagLayer_RuneCompose::showComposed() {
    constexpr int titles = 318;
    // The grid is brought up to date first, so the title plays over the new counts.
    setData();
    playOnceIn(*NodeEffectSpineTitle, titles, "runeuplv");
}

bool BagLayer_RuneCompose::onSocketClose(SOCKET_TAG) {
    setData();    // no reply will free the buttons
    return false;
}

static void composedOne(const STRUCT_NCS_ROLE_FUWEN_HECHENG&) {
    // The screen may have been closed before the reply came. The broadcast goes out either way,
    // for whoever else shows runes.
    if (auto* s = shownScreen<BagLayer_RuneCompose>()) s->hechengSuccess();
    broadcast(runesComposed);
}

static void composedAll(const STRUCT_NCS_ROLE_FUWEN_HECHENG_ALL&) {
    if (auto* s = shownScreen<BagLayer_RuneCompose>()) s->allhechengSuccess();
    broadcast(runesComposed);
}

// Ties both handlers to the scene rather than to the screen, which is why each looks for the
// screen first.
static const SceneRows shown{composedOne, composedAll};
