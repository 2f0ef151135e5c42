// Where an item is found, with a button to each place that is open.
#include "Classes/GameMain/kit/Items/sources.h"

#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Items/held.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/ItemTables.h"

namespace {

// One row of the list: the source decides what its button does, while the two texts are only
// displayed.
struct Entry {
    ItemSource source;
    std::string title, place;
};

}    // namespace

// A row keeps its own copy of the source, because the entries it was filled from are local to the
// enter functions and gone when the button is tapped.
class PayTributeLayer_detailsccb : public Screen<PayTributeLayer_detailsccb> {
public:
    static void describe(Spec& s) { s.click("qianwang_click", &Self::go, "qianwangBtn"); }
    void setData(const Entry&);

private:
    void go() { goTo(source_); }

    ItemSource source_;
    BIND(Label, title, chanchudidian, count)
    BIND(Node, qianwangBtn, weikaiqi)
};
SCREEN(PayTributeLayer_detailsccb)

void PayTributeLayer_detailsccb::setData(const Entry& entry) {
    source_ = entry.source;
    title->setString(entry.title);
    chanchudidian->setString(entry.place);
    const bool open = isOpen(source_);
    // An open place has the button and a closed one the notice. A source of kind NoPlace that is
    // not open has neither, as there is nothing that could open.
    qianwangBtn->setVisible(open);
    weikaiqi->setVisible(!open && source_.kind != ItemSource::NoPlace);

    count->setVisible(open && source_.kind == ItemSource::EliteGate);
    // Attempts are counted only for an elite gate that is open; other rows end here.
    if (!count->isVisible()) return;
    const EliteAttempts attempts = eliteAttemptsAt(source_);
    count->setString("(%d/%d)", attempts.left, attempts.allowed);
    // With 2 of 3 attempts left it reads "(2/3)" in green; with none left it turns red.
    count->setColor(attempts.left > 0 ? Color{50, 157, 33} : Color{205, 72, 31});
}

// Both enter functions turn their table into entries and record what is being looked for; show()
// then makes a row from each. The record stays when a row leads away, and close() clears it.
class PayTributeLayer_details : public Screen<PayTributeLayer_details, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("CloseClick", &Self::close, "Close"); }
    void show(int itemId, const std::vector<Entry>&);

private:
    void loaded() override { setOperatorState(); }
    void close();

    BIND(Label, Name, Description, Num)
    BIND(Sprite, icon)
    Bound<NewScrollViewV2> list{*this, "Item"};
    BIND(Node, NodeNull)
};
SCREEN(PayTributeLayer_details)

static void noteFarming(int tributeItem, int otherItem, int sourceScreen) {
    // All three fields are written together, so that recording one kind of item also clears the
    // other.
    RoleScreens& screens = role<RoleScreens>();
    screens.farmedTributeItem = tributeItem;
    screens.farmedItem = otherItem;
    screens.sourceScreen = sourceScreen;
}

void GameMainScene::enterPropsGetDetails(int itemId, int sourceScreen) {
    std::vector<Entry> entries;
    // The table is not keyed by item, so all of it is searched; an item may have several sources.
    for (const auto& [id, row] : PropsGetTableData::dataMap) {
        const bool anyGate = row->kind == ItemSource::Gate && row->cityMenu > 0;
        if (row->itemId == itemId)
            entries.push_back({{row->kind, row->target, row->secondTarget, anyGate}, row->title, row->place});
    }
    // Recorded even if the pop-up cannot be opened, unlike for an offering below.
    noteFarming(0, itemId, sourceScreen);
    if (auto* s = pop<PayTributeLayer_details>(2)) s->show(itemId, entries);
}

// Both texts name the mode. An ordinary gate also has its number in the place, which an elite one
// omits, though its source carries the gate too. A missing campaign just leaves its name out.
static Entry entryOf(const GongPinFrom& from) {
    const std::string mode = textOf(from.elite ? "CHAOGONG_CAMPAIGN_JINGYING" : "CHAOGONG_CAMPAIGN_PUTONG");
    const PveCampaignTableData* campaign = PveCampaignTableData::getById(from.campaignId);
    return {{from.elite ? ItemSource::EliteGate : ItemSource::Gate, from.campaignId, from.gate},
            textOf("WEI_TUO_FIGHT") + mode,
            mode + (campaign ? campaign->name : "") + (from.elite ? "" : textOf("PVE_GATE_LV", from.gate))};
}

void GameMainScene::enterPayTributeLayerDetails(int offeringId) {
    const GongPinTableData* offering = GongPinTableData::getById(offeringId);
    // An unknown offering must not open the pop-up, so its row is checked first.
    auto* s = offering ? pop<PayTributeLayer_details>(1, 50) : nullptr;
    if (!s) return;
    std::vector<Entry> entries;
    std::ranges::transform(offering->sources, std::back_inserter(entries), entryOf);
    noteFarming(offering->itemId, 0, 0);
    // A way back left by another screen would no longer fit, so both targets are cleared before
    // the player can leave through a row.
    role<RoleScreens>().returnTarget = 0;
    role<RoleHeroes>().returnHeroUUID = 0;
    s->show(offering->itemId, entries);
}

// An item without a row hides the icon and empties both texts, so nothing of the item shown before
// remains. The sources are listed all the same.
void PayTributeLayer_details::show(int itemId, const std::vector<Entry>& entries) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    icon->setVisible(item && initItemIconWithID(*icon, itemId));
    Name->setString(item ? item->name : "");
    Description->setString(item ? item->description : "");
    Num->setString("%d", heldOf(itemId));
    fillList<PayTributeLayer_detailsccb>(*list, entries, &PayTributeLayer_detailsccb::setData);
    NodeNull->setVisible(entries.empty());
    setVisible(true);
}

void PayTributeLayer_details::close() {
    dismiss();
    // Closing ends the search. Without this, other screens would still find the item recorded as
    // wanted.
    noteFarming(0, 0, 0);
    role<RoleHeroes>().returnHeroUUID = 0;
}
