// The screen on which a gold treasure is raised to its divine form.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/Treasure/treasure.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/TreasureRules.h"
#include "Classes/public/names/Module.h"
#include "protocol/treasure.h"
#include "stage/Timeline.h"

// Raises one treasure at a fixed cost of three items. updateUI draws the treasure and the cost,
// and qianghuaClick checks the cost again and sends the request. The answer arrives at
// showDeified, which hands it to this screen if it is still shown.
class BaoWuEvolve : public Screen<BaoWuEvolve> {
public:
    static void describe(Spec& s) {
        s.click("qianghuaClick", &Self::qianghuaClick, "qianghuabtn")
            .click("backBtnClick", &Self::backBtnClick, "backBtn")
            .timelines("donghua");
    }
    void setUUID(TreasureRef);
    void shenhuaChenggong(TreasureRef);

private:
    void updateUI();
    void addTreasureIcon(const TreasureTableData&);
    void qianghuaClick();
    void release() { qianghuabtn->setEnabled(true); }
    void backBtnClick() { takeWayBack(); }

    TreasureRef treasure_;
    BIND(Node, BaowuSpine, texiao)
    BIND(Label, NameAndLevel, Evolvenum, Evolvenum1, StoneNum, StoneNum1, CrystalNum, CrystalNum1)
    BIND(MenuItem, qianghuabtn)
};
SCREEN(BaoWuEvolve)

void GameMainScene::enterBaowuShenhua(int64_t treasure) {
    // The server's switch for the module is asked first, so no page is built while the feature is
    // closed.
    if (auto* s = serverAllows(Module::TreasureDeify) ? page<BaoWuEvolve>() : nullptr) {
        s->setVisible(true);
        s->setUUID(treasure);
    }
}

void BaoWuEvolve::setUUID(TreasureRef treasure) {
    treasure_ = treasure;
    updateUI();
}

// ---- How it draws itself

static void showNeed(Label& owned, Label& need, int itemId, int needed) {
    // Fills the pair of labels in one call, with green for a count that is enough.
    setCount(owned, Role::self()->GetItemCountByItemId(itemId), needed, {.need = &need, .enough = {0, 255, 0}});
}

// Without the treasure, its row or the cost, everything stays as last drawn.
void BaoWuEvolve::updateUI() {
    const Treasure* treasure = treasure_.get();
    const TreasureDeifiedMaterialTableData* cost = deifyCost();
    if (!treasure || !treasure->row || !cost) return;
    addTreasureIcon(*treasure->row);
    NameAndLevel->setString(treasure->getShowName());
    showNeed(*Evolvenum, *Evolvenum1, TreasureItem::Deifier, cost->deifyItems);
    showNeed(*CrystalNum, *CrystalNum1, TreasureItem::Crystal, cost->pieces);
    showNeed(*StoneNum, *StoneNum1, TreasureItem::ForgeStone, cost->stones);
}

// A divine one moves. All others are a pale picture.
void BaoWuEvolve::addTreasureIcon(const TreasureTableData& row) {
    // The place in the array is the distance from the first divine id: two above it gives 100061.
    static constexpr int divineFigures[] = {100063, 100062, 100061, 100060};
    // The drawing is repeated after a success, and without this the pale picture would stay under
    // the moving figure.
    BaowuSpine->removeAllChildren();
    // An id below the first divine one becomes a huge number through the cast, so a single
    // comparison covers both ends.
    if (const auto kind = size_t(row.id - firstDivineTreasure); kind < std::size(divineFigures)) {
        loopIn(*BaowuSpine, divineFigures[kind]);
    } else if (Sprite* picture = Sprite::create(row.picture)) {
        // About half of the full 255.
        picture->setOpacity(128);
        BaowuSpine->addChild(picture);
    }
}

// ---- What each tap does

static bool canPayDeifying() {
    // Without a cost row the answer is no, so a missing table entry never counts as free.
    const TreasureDeifiedMaterialTableData* cost = deifyCost();
    return cost && holdsItems(TreasureItem::Deifier, cost->deifyItems) && holdsItems(TreasureItem::Crystal, cost->pieces) &&
           holdsItems(TreasureItem::ForgeStone, cost->stones);
}

void BaoWuEvolve::qianghuaClick() {
    constexpr float busy = 5;
    if (!treasure_ || !canPayDeifying()) {
        toast("BUNENGSHENHUA");
        return;
    }
    // The button is disabled only after the request has gone out; a failed send leaves it ready
    // for another try.
    if (!request(STRUCT_NCS_ROLE_TREASURE_DEIFIED_REQUEST{treasure_.uuid},
                 {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_DEIFIED Error!"}))
        return;
    qianghuabtn->setEnabled(false);
    // The timer is the only thing that enables the button again. The reply does not, so even after
    // a quick answer it stays disabled for the full five seconds.
    later(busy, &Self::release);
}

// ---- What the reply does

void BaoWuEvolve::shenhuaChenggong(TreasureRef treasure) {
    constexpr int ascension = 100065;
    // From here on the screen follows the treasure that the reply names.
    treasure_ = treasure;
    if (!treasure_) return;
    playOnceIn(*texiao, ascension);
    if (auto* player = stage::timelineOf(this)) player->run("donghua");
    // Comes after the change of treasure_, so the figure, the name and the remaining items are all
    // those of the raised treasure.
    updateUI();
}

static void showDeified(const STRUCT_NCS_ROLE_TREASURE_DEIFIED_RESPONSE& r) {
    if (!passed(r.result, {otherwise("SHENHUA_FAIL")})) return;
    // The player may have left before the answer came, so the screen is looked up now and may be
    // absent.
    if (auto* screen = shownScreen<BaoWuEvolve>()) screen->shenhuaChenggong(r.uuid);
}
// The only reference to showDeified: replies reach the screen by way of this object.
static const SceneRows shown{showDeified};
