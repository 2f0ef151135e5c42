// The holiday's exchange: its material buys one of three gifts.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ActivityTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/EventType.h"
#include "protocol/event.h"

// The pop-up keeps no copy of the activity's row but reads it at each draw, so show() serves for
// opening and for the redraw after an exchange. The numbers 0 to 2 that the buttons hand over are
// places in the row's list of trades.
class NationalDay : public Screen<NationalDay, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::guanbi)
            .click("A_Btn", &Self::exchange, "buyA", 0)
            .click("B_Btn", &Self::exchange, "buyB", 1)
            .click("C_Btn", &Self::exchange, "buyC", 2)
            .click("gifeA_Btn", &Self::tellAbout, "giftA", 0)
            .click("gifeB_Btn", &Self::tellAbout, "giftB", 1)
            .click("gifeC_Btn", &Self::tellAbout, "giftC", 2);
    }
    void show();

private:
    void loaded() override { setOperatorState(); }
    void guanbi() { dismiss(); }
    void exchange(int gift);
    void tellAbout(int gift);

    // The space at the front belongs to the name that is looked up. No member can bear such a
    // name, hence a Bound of its own and not BIND.
    Bound<Label> time{*this, " lgenghuan"};
    BIND(Label, NumberA, NumberB, NumberC, number, miaoshu, biaoti)
    BoundList<Sprite> icon{*this, "icon%d", 1, 4}, giftIcon{*this, "giftIcon%d", 1, 3};
};
SCREEN(NationalDay)

namespace {
struct Trade {
    int cost = 0, gift = 0;
};
}    // namespace

static const ActivityTableData* holiday() { return ActivityTableData::getById(role<RoleEvents>().nationalDayActivityId); }
// 0 when the holiday has no row or its row lists no values.
static int material() { return holiday() && !holiday()->values.empty() ? holiday()->values.front() : 0; }
// The list is flat, cost and gift by turns: gift 2 reads entries 4 and 5, so it needs six of them.
// A shorter list, or no holiday, gives zeros.
static Trade tradeOf(int gift) {
    const size_t at = size_t(gift) * 2;
    return holiday() && at + 1 < holiday()->exchange.size() ? Trade{holiday()->exchange[at], holiday()->exchange[at + 1]}
                                                            : Trade();
}

void GameMainScene::enterNationalDay() {
    if (auto* s = pop<NationalDay>(1, 49)) {
        s->show();
        s->setVisible(true);
    }
}

void NationalDay::show() {
    if (!holiday()) return;
    int gift = 0;
    // `gift` counts along with the labels, so their order here must be that of the trades.
    for (const auto* cost : {&NumberA, &NumberB, &NumberC}) (*cost)->setString("%d", tradeOf(gift++).cost);
    for (gift = 0; gift < giftIcon.size(); ++gift)
        if (const int item = tradeOf(gift).gift) initItemIconWithID(*giftIcon[gift], item);
    number->setString("%d", Role::self()->GetItemCountByItemId(material()));
    miaoshu->setString(holiday()->description);
    biaoti->setString(holiday()->title);
    // All four icons show the same material.
    if (const ItemTableData* item = ItemTableData::getById(material()))
        for (const auto& each : icon) each->initWithFile(item->icon);
    const ActivityCommonInfo::Notice run = Role::self()->activities.getActivityInfo(EventType::NationalDay);
    if (run.open) time->setString(periodTextToTheHour(run));
}

void NationalDay::exchange(int gift) {
    if (!holiday()) return toast("ACTIVITY_CLOSED");
    // Room comes first, then the material; if either is lacking, nothing is sent.
    if (!bagRoom(1) || !holdsItems(material(), tradeOf(gift).cost, "HOLIDAY_EXCHANGE_ACTIVITY_HAD_NOT_CAILIAO")) return;
    mainScene().NCTakeExchangeActivity(holiday()->id, gift);
}

void NationalDay::tellAbout(int gift) {
    if (const int item = tradeOf(gift).gift) mainScene().enterItemInfoSecondPop(item);
}

// Being no method, it can tell of a failure even when the pop-up is gone. The redraw reads the
// count of the material from the bag again.
static void exchanged(const STRUCT_NS_ACTIVITY_EXCHANGE_TAKE_GIFT& r) {
    if (r.result != 0) return toast("FAMILY_DATA_ERR");
    if (auto* s = shownScreen<NationalDay>()) s->show();
}
static const SceneRows shown{exchanged};
