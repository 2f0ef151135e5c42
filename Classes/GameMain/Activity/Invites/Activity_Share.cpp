// Gifts for how often the player has shared something.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/Activity/RewardTier.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Activity.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/HubEntry.h"
#include "protocol/offer.h"

// Shows a list of gifts for share counts and what is still missing to the next one. Opening,
// redrawing and a claim reply all lead to updateUI(), which builds the list anew from the static
// table and the player's shareCount and shareTaken. A claim reply has two handlers: noteClaim()
// records the tier in shareTaken, and claimed() shows the gifts and redraws, so the tier is drawn
// as taken only once its id is in that list.
static std::vector<RewardItem> giftsOf(const ShareTableData& tier) {
    std::vector<RewardItem> gifts;
    for (const shareReward& gift : tier.rewards)
        gifts.push_back({.kind = DropKind::Item, .id = gift.itemId, .count = gift.count});
    return gifts;
}

class Activity_Share : public Screen<Activity_Share>, public HubPanel {
public:
    static void describe(Spec& s) { s.reply(&Self::claimed); }

private:
    void open(ActivityChooseCCB_Type) override { updateUI(); }
    void redraw() override { updateUI(); }
    void updateUI();
    void claimed(const STRUCT_NCS_GET_SHARE_REWARD&);

    BIND(Label, ShareCount, nextNeedCount)
    BIND(Node, lblNext)
    BIND(NewScrollViewV2, shareItemList)
};
SCREEN(Activity_Share)

static const HubPanels panels{{HubEntry::Share, newPanel<Activity_Share>}};

void Activity_Share::updateUI() {
    const int shares = role<RoleEvents>().activityBlock.shareCount;
    const std::vector<int>& taken = role<RoleEvents>().activityBlock.shareTaken;
    std::vector<RewardTier> tiers;
    int64_t missing = 0;    // for the next one
    for (const auto& [id, tier] : ShareTableData::dataMap) {
        // The first tier in map order that is not reached sets the number, and later ones leave it
        // alone. With 4 shares and tiers at 3, 5 and 10 it goes 0, 1, 1. This is the nearest tier
        // as long as the counts rise with the map order.
        if (missing == 0) missing = std::max<int64_t>(int64_t(tier->count) - shares, 0);
        tiers.push_back({TierKind::Share, id, tier->count, giftsOf(*tier), std::ranges::count(taken, id) > 0});
    }
    ShareCount->setString("%d", shares);
    nextNeedCount->setString("%d", missing);
    // With all tiers reached, missing stays 0 and both the number and its caption disappear.
    nextNeedCount->setVisible(missing > 0);
    lblNext->setVisible(missing > 0);
    fillTiers(*shareItemList, tiers);
}

// A refusal names no tier.
void Activity_Share::claimed(const STRUCT_NCS_GET_SHARE_REWARD& r) {
    if (r.id == 0) return toast("Activity_ALLMalesReturn_GetGiftFail");
    // An id without a table row gives no prompt, but the list is still redrawn.
    if (const ShareTableData* tier = ShareTableData::getById(r.id)) mainScene().enterGiftBagPrompt(giftsOf(*tier));
    updateUI();
}

static void noteClaim(const STRUCT_NCS_GET_SHARE_REWARD& r) {
    std::vector<int>& taken = role<RoleEvents>().activityBlock.shareTaken;
    // Keeps each id once, so a repeated reply does not make the list grow.
    if (r.id != 0 && std::ranges::count(taken, r.id) == 0) taken.push_back(r.id);
}
static const ModelRows stored{noteClaim};
