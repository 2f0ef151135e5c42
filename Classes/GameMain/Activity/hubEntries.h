// The entries of the two hubs: how each looks, when it is listed, and what opening it does.
#pragma once

#include "Classes/Core/role/HubMarks.h"
#include "Classes/public/Kinds.h"

#include <functional>
#include <span>
#include <vector>

class MessageHandlerInterface;

namespace hub {

enum Hubs : uint8_t { Main = 1, Limited = 2, Both = Main | Limited };

// What the steps of an opening can do.
struct Opening {
    Hubs hub;
    MessageHandlerInterface& asker;
    std::function<void()> showPanel;
};

struct Step {
    std::function<bool(const Opening&)> run;    // false ends the opening
    bool waits = false;                         // the rest follows when a local message brings the panel
};

constexpr ActivityType timeless{0};

// In the layout of ActivityChooseCCB.
struct Button {
    const char* member;
    const char* selector;
    ActivityType period = timeless;    // the event whose dates stand on it
    std::vector<Step> tap;             // before it opens. The list stays when one of them refuses.
};

struct Entry {
    ActivityChooseCCB_Type entry;
    Button button;
    Hubs openers;
    std::function<bool()> listed;
    std::vector<Step> steps;
    ActivityType rebuiltBy{0};    // in the limited hub the notice of this event opens it anew
};

std::span<const Entry> entries();
std::vector<ActivityChooseCCB_Type> listedIn(Hubs);
bool lists(Hubs, const Entry&);                         // now, for him
HubMark markOn(ActivityChooseCCB_Type);                 // as its cell shows it
bool tap(const Entry&);                                 // whether it may open
const Entry* openerOf(ActivityChooseCCB_Type, Hubs);    // null: that hub has none
void open(const Entry&, const Opening&);
void goOn(const Entry&, const Opening&);    // with the steps behind the wait; all, if it has none

}    // namespace hub
