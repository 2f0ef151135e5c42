/*
 * Draws one entry of an event hub and passes on a tap on it. Both work from the table
 * hub::entries(): describe() ties each row's selector to choose(), and setActivityType() finds the
 * row of its entry, shows that row's node and, for an open event, its period. updateTips() reads
 * the entry that setActivityType() stored, so that call has to come first.
 */
#include "Classes/GameMain/Activity/ActivityChooseCCB.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/eventTexts.h"
#include "Classes/GameMain/Activity/hubEntries.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/public/names/EventType.h"
#include "Classes/public/names/HubEntry.h"

SCREEN(ActivityChooseCCB)

void ActivityChooseCCB::describe(Spec& s) {
    // row also counts the rows without a selector, because choose() uses it as an index into the
    // same table.
    for (int row = 0; const hub::Entry& each : hub::entries()) {
        const auto& [member, selector, period, tap] = each.button;
        if (selector) s.click(selector, &Self::choose, member ? Spec::Items(member) : Spec::Items(), row);
        ++row;
    }
}

void ActivityChooseCCB::setActivityType(ActivityChooseCCB_Type entry) {
    entry_ = entry;
    for (const auto& child : biaoqian->getChildren()) child->setVisible(false);
    activityTime->setString("");
    const auto found = std::ranges::find(hub::entries(), entry, &hub::Entry::entry);
    // An entry without a row stays blank: by now the pictures are hidden and the time is empty.
    if (found == hub::entries().end()) return;
    const hub::Button& button = found->button;
    if (const auto node = getMapNode().find(button.member ? button.member : ""); node != getMapNode().end() && node->second)
        node->second->setVisible(true);
    if (const auto event = Role::self()->activities.getOpenActivityInfo(button.period);
        button.period != hub::timeless && event.activityId > 0)
        activityTime->setString(periodText(event));
}

// The fund has one button: first it sells, and later it pays.
void ActivityChooseCCB::choose(int row) {
    const hub::Entry& chosen = hub::entries()[size_t(row)];
    if (!hub::tap(chosen)) return;
    const bool pays = chosen.entry == HubEntry::Fund && !Role::self()->activities.checkActivityOpenByType(EventType::Fund);
    broadcast(hubEntryChosen, pays ? HubEntry::FundClaim : chosen.entry);
}

void ActivityChooseCCB::updateTips() {
    const HubMark mark = hub::markOn(entry_);
    // Each mark but None shows tips; Waits shows waits as well.
    tips->setVisible(mark != HubMark::None);
    waits->setVisible(mark == HubMark::Waits);
}
