// The page on which a treasure's four lines are refined with stones. Each single stone has a cell.
#include "Classes/GameMain/Items/Treasure/BaoWuYangcheng.h"
#include "Classes/GameMain/kit/Items/TreasureFigure.h"
#include "Classes/GameMain/kit/Strengthen/MaterialCells.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/LongGrid.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagLists.h"
#include "Classes/public/TreasureRules.h"
#include "base/CountOn.h"
#include "protocol/treasure.h"
#include "stage/Texture.h"

namespace {

// The player's stones for one line, one by one, and which of them he has picked.
class StonePicks {
public:
    void offer(const Treasure&, int line);    // none is picked
    size_t size() const { return stacks_.empty() ? 0 : stacks_.back().end; }
    int64_t uuidOf(size_t stone) const { return stackOf(stone).uuid; }
    int expOf(size_t stone) const { return stackOf(stone).exp; }

    bool isPicked(size_t stone) const { return picked_.contains(stone); }
    void pick(size_t stone);
    void drop(size_t stone);
    size_t count() const { return picked_.size(); }
    int exp() const { return toInt(double(exp_)); }
    std::map<int64_t, int32_t> countsByUuid() const;

private:
    // Stones are numbered through all stacks, and each stack covers the numbers from the end of
    // the one before it up to its own end, which is not included. Stacks of 3 and 2 have the ends
    // 3 and 5: stones 0 to 2 lie in the first, 3 and 4 in the second.
    struct Stack {
        int64_t uuid;
        int exp;       // of one
        size_t end;    // the number of the first stone after it
    };
    // Finds the first stack whose end lies above the number. With the ends 3 and 5, stone 3 passes
    // the first and lands in the second. The number must be below size(), as there is no stack to
    // return otherwise.
    const Stack& stackOf(size_t stone) const { return *std::ranges::upper_bound(stacks_, stone, {}, &Stack::end); }

    std::vector<Stack> stacks_;
    std::set<size_t> picked_;
    // Equals the sum over picked_ at all times, so both must change together, as they do in pick
    // and drop.
    int64_t exp_ = 0;
};

// Throws away the picks along with the stacks, because a stone's number means something only for
// the stacks it was counted in.
void StonePicks::offer(const Treasure& treasure, int line) {
    *this = {};
    // size() is read before the new stack is added and so gives the end of the one before it.
    for (const Item* stones : bagLists::getPropStone(line))
        if (stones->info.count > 0 &&
            TreasureAssist::checkTreasureBeRefineMaterial(&treasure, stones, line) == RefineResult::Done)
            stacks_.push_back({stones->info.uuid, TreasureAssist::getRefineExp(stones), size() + size_t(stones->info.count)});
}

// insert reports whether the stone was new, so picking it twice does not count its experience
// twice.
void StonePicks::pick(size_t stone) {
    if (picked_.insert(stone).second) exp_ += expOf(stone);
}

// erase gives 0 for a stone that was not picked, and the sum then stays as it is.
void StonePicks::drop(size_t stone) {
    if (picked_.erase(stone)) exp_ -= expOf(stone);
}

// Turns single stones back into amounts for each stack, as the request wants them. With the ends 3
// and 5, the picks 0, 2 and 3 become two of the first stack and one of the second.
std::map<int64_t, int32_t> StonePicks::countsByUuid() const {
    std::map<int64_t, int32_t> counts;
    for (const size_t stone : picked_) ++counts[uuidOf(stone)];
    return counts;
}

// The index is the number of the line, in the same order as the buttons in describe and the
// entries of lines_. A change in one of them must be made in all three.
constexpr struct {
    const char *key, *icon;
} lineLooks[refineLines] = {{"BAGWEAPON_ATTACK", "comm_roleAttr_attack"},
                            {"BAGWEAPON_ARMOR", "comm_roleAttr_defence"},
                            {"BAGWEAPON_HP", "comm_roleAttr_hp"},
                            {"BAGWEAPON_SPEED", "comm_roleAttr_mind"}};

}    // namespace

// Refines one line at a time. updateUI draws the whole page and offers the stones anew, which
// drops the picks; tapping stones only refills the grid and redraws the outlook. The picks live in
// stones_ and not in the cells, since a cell may come to show another stone.
class BaoWuJingLian : public Screen<BaoWuJingLian, BaoWuYangcheng> {
public:
    static void describe(Spec& s) {
        s.click("Chooesattact", &Self::setPropertyType, "attactup", 0)
            .click("Chooesdefend", &Self::setPropertyType, "defandup", 1)
            .click("Chooeshp", &Self::setPropertyType, "hpup", 2)
            .click("Chooesspeed", &Self::setPropertyType, "speedup", 3)
            .click("yijianxuanzeClick", &Self::pickAll)
            .click("ok", &Self::ok, "queding")
            .timelines("jinglian");
    }
    void updateUI(bool fresh) override;
    void playAnimation(bool success) override;

private:
    struct Line {
        Bound<Label> level, addition;
        Bound<Node> noStones;
    };
    // AtTop means that the picks alone already reach the highest level. AtForgeLimit stands for
    // every other refusal.
    enum class Room { Enough, AtTop, AtForgeLimit };

    void loaded() override;
    void showStone(Node* cell, size_t stone);
    void showSelectedNumAndExp();
    void setPropertyType(int line);
    Room roomFor(const Treasure&, int exp) const;
    void toggle(size_t stone);
    void pickAll();
    void ok();

    int line_ = 0;
    StonePicks stones_;
    Gauge bar_;
    Line lines_[refineLines]{{{*this, "AttactStage"}, {*this, "heroattack"}, {*this, "node_gongji"}},
                             {{*this, "DefendStage"}, {*this, "herodefand"}, {*this, "node_fangyu"}},
                             {{*this, "HpStage"}, {*this, "herohp"}, {*this, "node_shengming"}},
                             {{*this, "SpeedStage"}, {*this, "herospeed"}, {*this, "node_sudu"}}};
    BIND(TreasureFigure, figure)
    BIND(Label, BaoWuName, ChooseNum, ChooesType, NowStage, NowtLV, NextStage, NextLV, jindu)
    BIND(Node, NextStageNode)
    Bound<Node> top_{*this, "MAX"};
    BIND(Sprite, expProgressSprite, Chooesicon_2)
    BIND(MenuBiaoQian, lineTabs)
    BIND(LongGrid, list)
};
SCREEN(BaoWuJingLian, "BaowuJingLian")

static TreasureRefineClientData lineOf(const Treasure& treasure, int line) {
    // A treasure may hold fewer lines than the page shows; a missing one counts as an empty
    // record.
    const auto& lines = treasure.info.treasure.refines;
    return size_t(line) < lines.size() ? lines[size_t(line)] : TreasureRefineClientData{};
}

void BaoWuJingLian::loaded() {
    bar_ = gauge(*expProgressSprite, Grow::Right);
    stage::frames().addFile("UI/Common_Icon.plist");
    list->setCells({.make = []() -> Node* { return HorseItemCCB::createInstance(); },
                    .fill = {this, &Self::showStone},
                    .pitch = {112, 136},
                    .columns = 5});
}

// ---- How it draws itself

void BaoWuJingLian::updateUI(bool fresh) {
    // Otherwise the line stays as it is, so that a tab just chosen survives the redraw.
    if (fresh) line_ = 0;
    lineTabs->defaultSelect(line_, false);
    const Treasure* treasure = treasure_.get();
    if (!treasure) return;
    BaoWuName->setString(treasure->getShowName());
    figure->show(treasure->row);
    // Has to come before list->show, since showStone asks stones_ for each cell it fills.
    stones_.offer(*treasure, line_);
    list->show(stones_.size());
    for (int line = 0; line < refineLines; ++line) {
        lines_[line].level->setString("%d", lineOf(*treasure, line).level);
        lines_[line].addition->setString("%d", treasure->getRefineAddition()[size_t(line)]);
        // Only the chosen line can show the hint, because stones_ knows nothing of the stones for
        // the others.
        lines_[line].noStones->setVisible(line == line_ && stones_.size() == 0);
    }
    ChooesType->setString(textOf(lineLooks[line_].key));
    Chooesicon_2->initWithFrame(lineLooks[line_].icon);
    showSelectedNumAndExp();
}

void BaoWuJingLian::showStone(Node* node, size_t stone) {
    // The cells are made in loaded as HorseItemCCB; with another type there, this cast would
    // throw.
    auto& cell = dynamic_cast<HorseItemCCB&>(*node);
    cell.bStrengthMode = false;
    // The stone's number is bound anew at every filling, as the same cell may have stood for
    // another stone before.
    cell.tapped = {this, [stone](Self* page) { page->toggle(stone); }};
    // Stones of one stack share a uuid, so a cell that moves within its stack need not be set up
    // again.
    if (cell.uuid() != stones_.uuidOf(stone)) cell.setUUID(stones_.uuidOf(stone));
    cell.setSelected(stones_.isPicked(stone));
}

void BaoWuJingLian::showSelectedNumAndExp() {
    ChooseNum->setString("%d", stones_.count());
    const Treasure* treasure = treasure_.get();
    if (!treasure) return;
    const TreasureRefineClientData now = lineOf(*treasure, line_);
    TreasureRefineClientData then = now;
    // Works out the level and the experience that the picks would lead to and writes them into
    // then; the treasure itself is not changed.
    treasure->CheckAddRefineExp(line_, stones_.exp(), then.level, then.exp);
    const int top = treasure->getMaxJinglianLevel();
    const bool rises = then.level > now.level;
    // Shows the level reached, or the one after the present if the picks do not reach any. At
    // level 4, picks that lead to 6 show 6, and no picks show 5.
    const int next = rises ? then.level : toInt(then.level + 1.0);

    NowStage->setString("%d", now.level);
    NowtLV->setString("%d", treasure->getPropAdditionByRefineLvlAndPropType(now.level, line_));
    NextStage->setString("%d", next);
    NextLV->setString("%d", treasure->getPropAdditionByRefineLvlAndPropType(next, line_));
    NextStageNode->setVisible(now.level < top);
    top_->setVisible(now.level >= top);
    for (const auto& part : NextStageNode->getChildren()) (rises ? blink : unblink)(*part);

    const bool full = then.level >= top;
    // At the top there is no further level to ask about, so the last climb is used. With a top of
    // 20 it asks for 19, and the text shows that need on both sides of the stroke.
    const int need = treasure->getRefineGrowLvlNeedExpByRefineLvlAndPropType(full ? top - 1 : then.level, line_);
    jindu->setString("%d/%d", full ? need : then.exp, need);
    if (full) bar_.set(9999, 10000);
    else bar_.set(then.exp, need);
}

void BaoWuJingLian::playAnimation(bool success) {
    if (success) play("jinglian");
    Sound::playSound("Sound/baowu/jinglian.ogg");
}

// ---- What each tap does

void BaoWuJingLian::setPropertyType(int line) {
    // Set before the redraw, which offers the stones of the new line. Passing true there would
    // jump back to the first line.
    line_ = line;
    updateUI(false);
}

// For so much experience beyond what is picked.
BaoWuJingLian::Room BaoWuJingLian::roomFor(const Treasure& treasure, int exp) const {
    // Calculates twice: first with the picks alone, to see whether the top is reached already, and
    // then with exp added. The local copy takes the results, so asking changes nothing.
    TreasureRefineClientData then = lineOf(treasure, line_);
    treasure.CheckAddRefineExp(line_, stones_.exp(), then.level, then.exp);
    if (then.level >= TreasureAssist::getMaxRefineLevel()) return Room::AtTop;
    const TREASURE_REFINE_RET result = treasure.CheckAddRefineExp(line_, plus(stones_.exp(), exp), then.level, then.exp);
    return result == RefineResult::Done ? Room::Enough : Room::AtForgeLimit;
}

static void tellForgeLimit(const Treasure& treasure) {
    // A limit of 0 gets the general message instead. Otherwise the text names the strengthening
    // that the next refine level needs, less one: for a limit of 6 it looks up level 7, and if
    // that needs 41 it prints 40.
    if (const int limit = treasure.getLimitJinglianLevel_by_currentStrengthLevel())
        toast("TREASURE_JINGLIAN_NEED_MORE_STRENGTH_LEVEL", TreasureAssist::getNeedStrengthLevel_By_refineLevel(limit + 1) - 1);
    else tellForgeLevelToRefine();
}

void BaoWuJingLian::toggle(size_t stone) {
    // Dropping is always allowed; only picking has to ask for room.
    if (stones_.isPicked(stone)) {
        stones_.drop(stone);
    } else if (const Treasure* treasure = treasure_.get()) {
        switch (roomFor(*treasure, stones_.expOf(stone))) {
            case Room::Enough: stones_.pick(stone); break;
            case Room::AtTop: promptRetCode(RefineResult::AtLimit); break;
            case Room::AtForgeLimit: tellForgeLimit(*treasure); break;
        }
    }
    // Also needed after a refusal, as it sets the tapped cell's mark back to what stones_ says.
    list->refill();
    showSelectedNumAndExp();
}

void BaoWuJingLian::pickAll() {
    const Treasure* treasure = treasure_.get();
    if (!treasure) return;
    // Adding 0 asks about the present picks alone. A full line is reported here, so the loop below
    // need not tell the top from the forge limit.
    if (roomFor(*treasure, 0) == Room::AtTop) {
        promptRetCode(RefineResult::AtLimit);
        return;
    }
    const size_t before = stones_.count();
    // Keeps earlier picks and goes on in the order of the grid. Each pick leaves less room, so
    // roomFor is asked again for every stone. The first one that does not fit ends the search,
    // even if a later one would give less experience.
    for (size_t stone = 0; stone < stones_.size(); ++stone) {
        if (stones_.isPicked(stone)) continue;
        if (roomFor(*treasure, stones_.expOf(stone)) != Room::Enough) break;
        stones_.pick(stone);
    }
    list->refill();
    showSelectedNumAndExp();

    // Only when nothing was added does the player get a reason. The test for no stones must come
    // first, because 0 picked of 0 would also pass for all picked.
    if (stones_.count() > before) return;
    if (stones_.size() == 0) toast("TREASURE_JINGLIAN_NO_CCB");
    else if (stones_.count() == stones_.size()) toast("TREASURE_JINGLIAN_NO_MORE_SELECTION");
    else tellForgeLimit(*treasure);
}

void BaoWuJingLian::ok() {
    if (stones_.count() == 0) {
        toast("TREASURE_JINGLIAN_NO_MATERIAL");
        return;
    }
    // The picks stay as they are after sending; they are dropped when updateUI next offers the
    // stones.
    request(STRUCT_NCS_ROLE_TREASURE_REFINE_REQUEST{treasure_.uuid, line_, stones_.countsByUuid()},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_REFINE Error!"});
}
