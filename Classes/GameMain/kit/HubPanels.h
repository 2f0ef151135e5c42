// The panels of events in the two hubs. The entries themselves stand in Activity/hubEntries.cpp. A feature adds only its panel,
// of HubPanel::size, and a row for each entry that shows it:
//
//     class Activity_ZJD : public Screen<Activity_ZJD>, public HubPanel {
//         void open(ActivityChooseCCB_Type) override { updateUI(); }
//     };
//     static const HubPanels panels{{HubEntry::GoldenEggs, newPanel<Activity_ZJD>}};
//
// An entry that asks the server first needs no row. The reply shows its panel:
//
//     static void opened(const STRUCT_NS_ACTIVITY_OPEN_MONEYTREE_UI& r) {
//         if (auto* s = showInHub<Activity_MoneyTree>(HubEntry::MoneyTree)) s->show(r);
//     }
//
// or its row names the local message that brings the panel: {HubEntry::IceGift, newPanel<Activity_IceGift>, iceGiftCame.id}.
#pragma once

#include "Classes/Core/net/LocalMessage.h"
#include "Classes/GameMain/scene/calls/Activity.h"
#include "Classes/public/Kinds.h"
#include "stage/Node.h"

#include <span>

class HubPanel {
public:
    static constexpr stage::Size size{560, 650};

    virtual ~HubPanel() = default;
    virtual void open(ActivityChooseCCB_Type) {}    // it stands in the hub now, under this entry
    virtual void redraw() {}                        // a value of the player has changed, his record of events, or an event
};

struct HubPanelRow {
    ActivityChooseCCB_Type entry;
    stage::Node* (*panel)(ActivityChooseCCB_Type);    // when it gives null, the hub stays as it is
    LOCAL_MESSAGE openedBy{};    // an entry may have a row for each of several pages; a tap shows that of the first
};
template<class P> stage::Node* newPanel(ActivityChooseCCB_Type) { return P::createInstance(); }

struct HubPanels {
    HubPanels(std::initializer_list<HubPanelRow>);
    static std::span<const HubPanelRow> all();
};

// In the place of the panel of whichever hub is up. Null without a hub.
template<class P> P* showInHub(ActivityChooseCCB_Type entry) {
    if (!calls::isHubUp()) return nullptr;
    P* panel = P::createInstance();
    calls::showHubPanel(entry, *panel);
    return panel;
}

template<class P> P* shownInHub() { return dynamic_cast<P*>(calls::hubPanel()); }
