/*
 * Keeps the player's star ranking as the server sends it and draws it beside the lord. Each
 * message overwrites the role's pveStars, which showsStarRank, RankFaces::show and setData all
 * read. setData compares that with pveStarRecordShown, the record as last drawn, and hands a gain
 * to showRise, which schedules its own hiding.
 */
#include "Classes/GameMain/Pve/Campaign/PveRecordCCB.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/CMakeConfigInt.h"
#include "stage/Skeleton.h"

SCREEN(PveRecordCCB)

constexpr int lastNamedPlace = 20;
// Cuts off rather than rounds: a share of 0.409 gives 40, and anything below 0.01 gives 0.
static int percent(float share) { return int(share * 100); }

static void starRankCame(const STRUCT_NCS_ROLE_ROLE_PVE_STAR_PER& r) {
    role<RoleCampaign>().pveStars = {r.share > 0 ? std::min(r.share, 1.f) : 0, r.stars, r.rank};
}
static const ModelRows stored{starRankCame};

bool showsStarRank() {
    return role<RoleCampaign>().pveStars.rank > 0 &&
           Role::self()->GetRoleValue(RV_LEVEL) >= CMakeConfigInt::GetValueToInt("pve_rank", 0);
}

void RankFaces::show() {
    const auto& now = role<RoleCampaign>().pveStars;
    // Place 21 with a share of 0.005 still shows as a place, because "0%" would say nothing.
    const bool outdoesMany = now.rank > lastNamedPlace && percent(now.share) > 0;
    byPlace->setVisible(!outdoesMany);
    byShare->setVisible(outdoesMany);
    place->setString("%d", now.rank);
    share->setString("%d%%", percent(now.share));
}

// Gains too small to tell add up, since the record as it was last shown stays.
void PveRecordCCB::setData() {
    faces.show();
    const auto& now = role<RoleCampaign>().pveStars;
    auto& before = role<RoleCampaign>().pveStarRecordShown;
    // A negative earlier rank or a full share skips the comparison, and the record is just stored.
    if (before.rank >= 0 && now.share < 1) {
        const bool named = now.rank <= lastNamedPlace;
        // Places fall as the player rises, hence the swapped order: from 15 to 12 is a gain of 3.
        const int gain = named ? before.rank - now.rank : percent(now.share) - percent(before.share);
        if (gain == 0) return;
        if (gain > 0) showRise(format(named ? "%d" : "%d%%", gain));
    }
    before = now;
}

void PveRecordCCB::showRise(const std::string& by) {
    constexpr int shine = 230;
    NodeRankUP->setVisible(true);
    lblUP->setString(by);
    NodeSpine->removeAllChildren();
    if (auto* effect = SpineMaker::createSpine(shine, SpineMaker::Idle::None)) {
        effect->setAnimation(0, "show", false);
        effect->addAnimation(0, "idle", true);
        NodeSpine->addChild(effect);
    }
    scheduleOnce(&PveRecordCCB::hideUp, 5);
}
