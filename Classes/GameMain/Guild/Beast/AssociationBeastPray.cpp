// Offerings to a beast of the guild: how many of silver and of gold are left today.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/GuildBeastTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/CountOn.h"
#include "protocol/guildfight.h"

class AssociationBeastPray : public Screen<AssociationBeastPray, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("silverprayBtn", &Self::offer, "silver", Silver).click("goldprayBtn", &Self::offer, "gold", Gold);
        s.click("closeC", &Self::leave, "close").reply(&Self::offered);
    }
    void show(const STRUCT_NS_FAMILY_SS_ASK_FEED&);

private:
    // These values travel to the server as the kind of an offering, and offered compares them with
    // the kind in the request, so gold has to stay 0 and silver 1.
    enum Offering { Gold, Silver };
    void loaded() override { setOperatorState(); }
    void offer(int kind) { mainScene().NCFamilySSFeed(today_.type, kind); }
    void leave() { dismiss(); }
    bool offered(const STRUCT_NS_FAMILY_SS_FEED&, const STRUCT_NC_FAMILY_SS_FEED&);

    STRUCT_NS_FAMILY_SS_ASK_FEED today_;
    BIND(Label, costSliver, costGold, nextPrice)
};
SCREEN(AssociationBeastPray)

void GameMainScene::enterAssociationBeastPray(const STRUCT_NS_FAMILY_SS_ASK_FEED& today) {
    if (auto* s = pop<AssociationBeastPray>(1, 75)) {
        s->show(today);
        s->setVisible(true);
    }
}

// Draws both counts and the price from one record and keeps a copy of it: offer takes the beast's
// type from that copy, and offered counts on in it before it draws again.
void AssociationBeastPray::show(const STRUCT_NS_FAMILY_SS_ASK_FEED& today) {
    constexpr int silverLimit = 5;
    const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
    // A VIP level without a row in the table allows no gold offerings; the limit for silver does
    // not depend on VIP.
    const int goldLimit = vip ? vip->beastFeedings : 0;
    today_ = today;
    costSliver->setString("%d/%d", leftOf(silverLimit, today.silverUsed), silverLimit);
    costGold->setString("%d/%d", leftOf(goldLimit, today.goldUsed), goldLimit);
    // Rows go by the number of the gold offering, from 1: after two today the third is next, so
    // row 3 has the price. Without such a row the price shows as 0.
    const SSFeedTableData* price = SSFeedTableData::getById(plus(today.goldUsed, 1));
    nextPrice->setString("%d", price ? price->cost : 0);
}

// The reply goes on to the page behind.
bool AssociationBeastPray::offered(const STRUCT_NS_FAMILY_SS_FEED& r, const STRUCT_NC_FAMILY_SS_FEED& asked) {
    if (r.result != 0) return false;
    // The kind comes from the request that this reply answers. A refused offering has returned
    // above, so it changes no count.
    countOn(asked.kind == Silver ? today_.silverUsed : today_.goldUsed);
    show(today_);
    return false;
}

static void showOfferings(const STRUCT_NS_FAMILY_SS_ASK_FEED& today) { mainScene().enterAssociationBeastPray(today); }
static const SceneRows shown{showOfferings};
