/*
 * Fills the panels that describe enemies by their NPC id, and holds the fight while one is open.
 * Opening takes the hold and closing gives it back. The list of remaining kinds fills its rows
 * first, then selects one, and the inherited setData draws that kind's card.
 */
#include "Classes/Fight/Panel/EnemyReports.h"

#include "Classes/Fight/Field/FieldHold.h"
#include "Classes/Fight/Panel/CommonStaticFunction.h"
#include "Classes/GameMain/kit/Enemies/AssociationBattleRole.h"
#include "Classes/GameMain/widgets/Choices.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/PveFightTables.h"

SCREEN(PveDailyZhanbaoNew)
SCREEN(PveDailyZhanbao)
SCREEN(PveZhanbao)

void EnemyReport::open(bool fighting) {
    setVisible(true);
    // A panel opened again while its hold lives keeps that hold; a second one would have no owner
    // to end it.
    if (!hold_) hold_ = fighting ? FieldHold::begin(*this, FieldHold::Silent) : FieldHold::silence(*this);
}

void EnemyReport::closezhanbaoclick() {
    setVisible(false);
    // The member is emptied before end() runs, and the local Ref keeps the hold alive through that
    // call. A hold that is already gone is skipped.
    if (const Ref<FieldHold> hold = std::exchange(hold_, nullptr).get()) hold->end();
    if (auto* panel = dynamic_cast<NodeNameLayer*>(getParent())) panel->enableGuide();    // the tutorial has waited for it
}

// ================================================================ One kind

void PveDailyZhanbaoNew::setData(int npcId) {
    const NPCTableData* npc = NPCTableData::getById(npcId);
    if (!npc) return;
    for (int i = 0; i < lines.size(); ++i) lines[i]->setString(npc->reportTexts[size_t(i)]);
    spriteNode->initWithFile(npc->picture);
    CommonStaticFunction::initFontInfo(npc->reportLines, *lblDetail);
}

// ================================================================ Those who are left

void PveDailyZhanbao::describe(Spec& s) {
    describeReport(s);
    s.clickEach("Btn%dclick", 1, rows, &Self::selectRow);
}

// The map hands out kinds in ascending id, and those after the tenth are not shown.
void PveDailyZhanbao::setData(const std::map<int, int>& left) {
    npcIds_.clear();
    for (const auto& [npcId, count] : left) {
        const int row = int(npcIds_.size());
        if (row == rows) break;
        // Pushed before the table lookup, so that index i in npcIds_ stays the kind of row i even
        // when the id has no table row.
        npcIds_.push_back(npcId);
        counts[row]->setString("%d", count);
        const NPCTableData* npc = NPCTableData::getById(npcId);
        if (!npc) continue;
        pictures[row]->initWithFile(npc->picture);
        pictures[row]->setScale(0.7f);
        kinds[row]->setString(npc->kindText);
    }
    for (int row = 0; row < rows; ++row) nodes[row]->setVisible(row < std::ssize(npcIds_));
    selectRow(1);
}

// Rows count from 1, as the button names do, while the lists count from 0. The check also covers
// an empty list, where row 1 doesn't exist and the card is left as it is.
void PveDailyZhanbao::selectRow(int row) {
    if (row > std::ssize(npcIds_)) return;
    PveDailyZhanbaoNew::setData(npcIds_[size_t(row - 1)]);
    for (int i = 0; i < rows; ++i) marks[i]->setVisible(i == row - 1);
    showChoice(nodes, row - 1);
}

// ================================================================ Those who were killed

void PveZhanbao::setData(const std::map<int, int>& killed) {
    // Indexed by the clamped type, 0 to 3. A kind that finds its row full is left out: a fourth
    // kind of type 0 gets no label, since that row has three.
    const BoundList<Label>* const rows[] = {&first, &second, &third, &others};
    int filled[std::size(rows)] = {};
    spriteNode->removeAllChildren();
    for (const BoundList<Label>* row : rows)
        for (const Slot<Label>& count : *row) count->setVisible(false);

    for (const auto& [npcId, number] : killed) {
        const int type = std::clamp(RoleAssist::getNpcTypeById(npcId), 0, 3);
        if (filled[type] == rows[type]->size()) continue;
        Label& count = *(*rows[type])[filled[type]++];
        count.setString("x%d", number);
        count.setVisible(true);
        stage::SpriteFrame* frame = getNpcSpriteFrame(npcId);
        // Without a frame the number still stands, only with no picture beside it.
        if (!frame) continue;
        Sprite* picture = Sprite::createWithFrame(frame);
        picture->setPosition(count.getPosition() + Point{rows[type] == &others ? -63.f : -43.f, 16});
        spriteNode->addChild(picture);
    }
}
