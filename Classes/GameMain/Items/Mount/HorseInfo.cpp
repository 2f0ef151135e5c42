// What a mount is, with the ways to feed, change and leave it. One that has ranks shows these, too.
#include "Classes/GameMain/Items/Mount/feed.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Page.h"
#include "protocol/mount.h"

// Stands where a figure has no value, such as the next level of a mount that can't rise.
static constexpr const char* nothingMore = "--";

// Shows one mount and is the base of the panel for ranked ones. It keeps a reference, not a
// pointer, and looks the mount and its rider up again at each tap, since either may have changed
// while the panel was open.
class HorseInfoLayer : public Screen<HorseInfoLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("HorseInfo")
            .click("closeBtn_handler", &Self::dismiss, "closeBtn")
            .click("qianghuaBtn_handler", &Self::qianghuaBtn_handler, "qianghuaBtn")
            .click("xiexiaBtn_handler", &Self::xiexiaBtn_handler, "xiexiaBtn")
            .click("genghuanBtn_handler", &Self::genghuanBtn_handler, "genghuanBtn");
    }
    void setUUID(MountRef);

protected:
    MountRef mount_;
    BIND(MenuItem, qianghuaBtn, xiexiaBtn, genghuanBtn)
    BIND(Label, attrName2, attrValue2)

private:
    // Null when the mount is gone or nobody rides it. The two buttons that need a rider are
    // disabled then, and their handlers ask once more.
    const Hero* getHero() const { return mount_ ? riderOf(*mount_.get()) : nullptr; }
    void qianghuaBtn_handler();
    void xiexiaBtn_handler();
    void genghuanBtn_handler();

    BIND(Node, NodeMount)
    BIND(Sprite, horseImg)
    BIND(Label, horseName, horseDesc, horseLevel, attrName, attrValue)
};
SCREEN(HorseInfoLayer, "HorseInfo")

class HorseInfoNew : public Screen<HorseInfoNew, HorseInfoLayer> {
public:
    // The base registers its taps first; the later call of file then names this panel's own
    // layout, which must have the same buttons.
    static void describe(Spec& s) {
        HorseInfoLayer::describe(s);
        s.file("HorseInfoNew").click("menuCallbackTransform", &Self::menuCallbackTransform, "miTransform");
    }
    void setData(MountRef);

private:
    void showExtraAttribute(const Flag&);
    void menuCallbackTransform() { mainScene().enterHorseTransForm(mount_.uuid); }

    BIND(Sprite, lblStage)
    BIND(Node, NodeEX, lblNoStage, lblNoChooese, lblNoEX)
    BIND(Label, ExtraName, ExtraValue, ExtraName2, ExtraValue2)
};
SCREEN(HorseInfoNew)

void GameMainScene::enterHorseInfoLayer(int64_t mount) {
    if (auto* s = pop<HorseInfoLayer>(1, 28)) {
        s->setUUID(mount);
        s->setVisible(true);
    }
}

void GameMainScene::enterHorseInfoNewLayer(int64_t mount) {
    if (auto* s = showLocked<HorseInfoNew>(1)) s->setData(mount);
}

// ---- How they draw themselves

void HorseInfoLayer::setUUID(MountRef ref) {
    // Stored before the buttons are set, because getHero reads mount_. Without a mount the node is
    // hidden, the three buttons are off and the old texts stay as they are.
    mount_ = ref;
    const Flag* mount = ref.get();
    NodeMount->setVisible(mount);
    qianghuaBtn->setEnabled(mount && mount->canUpLevel());
    xiexiaBtn->setEnabled(getHero());
    genghuanBtn->setEnabled(getHero());
    if (!mount) return;

    initHorseIconWithID(*horseImg, mount->info.itemId);
    showNameInQuality(*horseName, *mount);
    horseDesc->setString(mount->itemRow->description);
    horseLevel->setString("+%d", RoleAssist::getFlagStaticLevel(mount->info.itemId));
    const FlagTip main = mainAttributeOf(mount->row);
    // Null at the highest level or when the table lacks the next row; the second value then
    // becomes the dashes. The same happens when the mount has no main attribute.
    const FlagTableData* next = mount->row && mount->canUpLevel() ? FlagTableData::getById(mount->row->next) : nullptr;
    attrName->setString(main.name);
    attrValue->setString(main.value.empty() ? nothingMore : main.value);
    attrName2->setString(main.name);
    attrValue2->setString(next && !main.value.empty() ? mainAttributeOf(next).value : nothingMore);
}

void HorseInfoNew::setData(MountRef ref) {
    // Must come first: the lines below change what it has just drawn.
    setUUID(ref);
    const Flag* mount = ref.get();
    if (!mount) return;
    // setUUID turns this button off at the highest level; here it stays on, and only the preview
    // of the next level goes away.
    qianghuaBtn->setEnabled(true);
    if (!mount->canUpLevel()) attrName2->setString(nothingMore);
    attrValue2->setVisible(mount->canUpLevel());
    showPromotion(*lblStage, rankOf(*mount));
    lblNoStage->setVisible(!mount->hasZhuanLing());
    showExtraAttribute(*mount);
}

// An empty value means there is nothing at this rank, so the name is blanked too and the dashes
// stand alone.
static void showAtRank(Label& name, Label& value, int type, int rank) {
    const FlagTip tip = extraAttributeAt(type, rank);
    name.setString(tip.value.empty() ? "" : tip.name);
    value.setString(tip.value.empty() ? nothingMore : tip.value);
}

void HorseInfoNew::showExtraAttribute(const Flag& mount) {
    const int type = mount.info.mountAttribute;
    // Just one of these three is visible: the attribute, the hint that none is chosen, or the hint
    // that the mount has no rank yet to choose with.
    NodeEX->setVisible(type != 0);
    lblNoChooese->setVisible(type == 0 && mount.hasZhuanLing());
    lblNoEX->setVisible(type == 0 && !mount.hasZhuanLing());
    showAtRank(*ExtraName, *ExtraValue, type, rankOf(mount));
    // The second pair looks one rank ahead: at rank 2 it shows the value of rank 3.
    showAtRank(*ExtraName2, *ExtraValue2, type, rankOf(mount) + 1);
}

// ---- What each tap does

void HorseInfoLayer::qianghuaBtn_handler() {
    // Read before the strength screen opens, as opening it may change the page. The way back is
    // set after it, because enterHorseStrengthLayer sets its own and would overwrite this one.
    const bool fromLineUp = mainScene().m_nLayerState == Page::HeroInfo;
    mainScene().enterHorseStrengthLayer(mount_.uuid);
    if (fromLineUp) calls::setStrengthReturn(MountReturn::ToRider);
}

void HorseInfoLayer::xiexiaBtn_handler() {
    if (const Hero* rider = getHero()) {
        dismiss();
        mainScene().NCCancelFlag(mount_.uuid, rider->info.uuid);
    }
}

void HorseInfoLayer::genghuanBtn_handler() {
    // What is handed over is the rider, not the mount: the choice to come is for him.
    if (const Hero* rider = getHero()) mainScene().selectHorse(rider->info.uuid);
}

// ---- What each reply does. A refusal names no mount.

static void showRidden(const STRUCT_NCS_ROLE_FLAG_UP_RESPONSE& r) { toast(r.mountUuid ? "HORSE_UP" : "OPERATION_FAILED"); }
static void showLeft(const STRUCT_NCS_ROLE_FLAG_DOWN_RESPONSE& r) { toast(r.mountUuid ? "HORSE_DOWN" : "OPERATION_FAILED"); }
// Bound to the scene and not to the panel, which xiexiaBtn_handler closes before the mount is
// taken off; the notice still appears.
static const SceneRows shown{showRidden, showLeft};
