/*
 * Gathers the panel rows that static HubPanels objects register, and hands them all out.
 */
#include "Classes/GameMain/kit/HubPanels.h"

static std::vector<HubPanelRow>& rows() {
    // Local to the function, so that it exists before the first static object of any source file
    // adds to it.
    static std::vector<HubPanelRow> all;
    return all;
}

HubPanels::HubPanels(std::initializer_list<HubPanelRow> more) { rows().insert(rows().end(), more); }
std::span<const HubPanelRow> HubPanels::all() { return rows(); }
