/*
 * Plays a queue of winners one by one in a strip, then scrolls announcements through it until
 * show() is called again. show() restarts everything; showNext() is called again at the end of
 * each winner's animation, and once the queue is empty it hands over to announce(). From there
 * announce() and announceLater() lead to each other by action and timer. Both halves share one
 * counter in Announcements, since a shown winner uses up a showing too.
 */
#include "Classes/GameMain/Activity/Wheels/LuckyNews.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Dice.h"

SCREEN(LuckyNews)

// ---- The order of announcements

Announcements::Announcements() {
    for (const auto& [id, row] : LuckyRunMessageTableData::dataMap)
        if (row->kind >= 1 && row->kind <= int(kinds_.size()) && row->enabled > 0 && row->showings > 0)
            kinds_[size_t(row->kind - 1)].push_back(row);
    for (auto& rows : kinds_)
        for (size_t i = 0; i < rows.size(); ++i) std::swap(rows[i], rows[i + size_t(randomNumber()) % (rows.size() - i)]);
    while (kind_ < kinds_.size() - 1 && kinds_[kind_].empty()) ++kind_;
    if (!kinds_[kind_].empty()) showingsLeft_ = current()->showings;
}

// Only the first kind counts its showings anew for each of its rows, and for the row that follows it.
const LuckyRunMessageTableData* Announcements::next() {
    if (kinds_[kind_].empty()) return nullptr;
    if (showingsLeft_ > 0) return current();
    // Taken before the move, because leaveKind() changes kind_. Where it is false the count stays
    // at zero or below, and the next call moves on again.
    const bool counts = kind_ == 0;
    if (place_ + 1 < kinds_[kind_].size()) ++place_;
    else leaveKind();
    if (counts) showingsLeft_ = current()->showings;
    return current();
}

void Announcements::leaveKind() {
    place_ = 0;
    // Comes back to the same kind if the others are empty. It would not end if all were, which
    // next() rules out.
    do kind_ = (kind_ + 1) % kinds_.size();
    while (kinds_[kind_].empty());
}

// ---- The strip

void LuckyNews::loaded() {
    setClipping(true);
    setEnableRecursiveCascading(&*winner, true);
    winner->setVisible(false);
    gonggao->setString("");
}

// The latest winner comes first, and again in his turn.
void LuckyNews::show(const std::vector<STRUCT_LUCKYRUN_BROADCAST_ITEM>& winners) {
    // write() uses both rows unchecked, so entries without them must not get into waiting_.
    const auto hasPrize = [](const STRUCT_LUCKYRUN_BROADCAST_ITEM& entry) {
        const auto* row = LuckyRunItemTableData::getById(entry.rowId);
        return row && ItemTableData::getById(row->itemId);
    };
    waiting_.clear();
    for (const auto& entry : winners)
        if (hasPrize(entry)) waiting_.insert(waiting_.begin(), entry);
    // For winners A, B, C the vector becomes C, B, A, C; read from its end it shows C, A, B, C.
    if (!waiting_.empty()) waiting_.push_back(waiting_.front());
    // Ends the round of announcements whether it is waiting or scrolling, or else two would run at
    // once.
    stop(&Self::announce);
    gonggao->stopAllActions();
    gonggao->setString("");
    showNext();
}

void LuckyNews::showNext() {
    winner->stopAllActions();
    winner->setVisible(!waiting_.empty());
    if (waiting_.empty()) return later(15, &Self::announce);
    write(waiting_.back());
    waiting_.pop_back();
    announcements_.shown();
    winner->setOpacity(255);
    winner->setScaleY(0);
    winner->runAction(Sequence::create(
        {ScaleTo::create(1, 1, 1), DelayTime::create(0.8f), FadeOut::create(0.5f), CallFunc::create(this, &Self::showNext)}));
}

// Four texts in one line, in the middle of the strip.
void LuckyNews::write(const STRUCT_LUCKYRUN_BROADCAST_ITEM& entry) {
    const LuckyRunItemTableData& row = *LuckyRunItemTableData::getById(entry.rowId);
    const ItemTableData& item = *ItemTableData::getById(row.itemId);
    before->setString(textOf("LUCKYRUN_GONGGAO_1"));
    player->setString(entry.name);
    between->setString(textOf("LUCKYRUN_GONGGAO_2"));
    prize->setString("%s x%d", item.name, row.count);
    prize->setColor(getItemColorByQuality(item.quality));

    float width = 0;
    for (const auto* part : {&before, &player, &between, &prize}) width += (*part)->getContentSize().width;
    float left = -width / 2;
    for (const auto* part : {&before, &player, &between, &prize}) {
        (*part)->setPositionX(left);
        left += (*part)->getContentSize().width;
    }
}

void LuckyNews::announce() {
    const LuckyRunMessageTableData* row = announcements_.next();
    if (!row) return;
    const float width = getContentSize().width;
    gonggao->setString(row->text);
    gonggao->setColor({uint8_t(row->red), uint8_t(row->green), uint8_t(row->blue)});
    // In a strip 300 wide, a text of 200 goes from 300 to -200. The time is fixed, so a longer
    // text runs faster.
    gonggao->setPositionX(width);
    gonggao->runAction(Sequence::create(
        {MoveBy::create(6, {-(width + gonggao->getContentSize().width), 0}), CallFunc::create(this, &Self::announceLater)}));
}

void LuckyNews::announceLater() {
    announcements_.shown();
    later(5, &Self::announce);
}
