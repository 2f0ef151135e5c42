#include "Classes/GameMain/kit/Items/BagHorse.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Items.h"
#include "Classes/GameMain/scene/calls/kit.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"
#include "protocol/mount.h"

SCREEN(BagHorse)

void BagHorse::describe(Spec& s) {
    s.click("icon_handler", &Self::icon_handler, "icon")
        .click("sxBtnClick", &Self::sxBtnClick, "sxBtn")
        .click("menuCallbackTransform", &Self::menuCallbackTransform, "miTransform")
        .click("zbBtnClick", &Self::zbBtnClick, "zbBtn");
}

constexpr int skillType = 5, speedType = 9;
constexpr int backToList = 1;

FlagTip getFlagTip(int type, float value) {
    static constexpr const char* names[] = {"PROPERTY_MAXHP",        "PROPERTY_ATTACK",          "PROPERTY_HIT",
                                            "PROPERTY_MISS",         "PROPERTY_SKILL_WEIGHT",    "PROPERTY_CRITICAL_FACTOR",
                                            "PROPERTY_SKILL_FACTOR", "PROPERTY_CRITICAL_WEIGHT", "PROPERTY_SPEED",
                                            "PROPERTY_ARMOR"};
    if (type < 1 || type > int(std::size(names))) return {};
    const bool percent = type != skillType && type != speedType;
    return {textOf(names[type - 1]), format(percent ? "+%d%%" : "+%d", toInt(type == speedType ? value : value * 100))};
}

static bool hasRanks(const Flag& mount) { return (mount.row && mount.row->promoted != 0) || mount.hasZhuanLing(); }

// ---- How it draws itself

void BagHorse::setInfo(Item* item) {
    const auto* mount = dynamic_cast<const Flag*>(item);
    if (!mount) return;
    const ROLE_ITEM_INFO& info = mount->info;
    uuid_ = info.uuid;
    zhuangbei->setVisible(info.fightPos != 0);
    horseName->setString(mount->itemRow->name);
    horseLv->setString(levelText(RoleAssist::getFlagStaticLevel(info.itemId)));
    const FlagTip main = mount->row ? getFlagTip(mount->row->type, mount->row->value) : FlagTip{};
    attrName->setString(main.name);
    attrValue->setString(main.value);
    dressButtonAsItem(*icon, info.itemId);
    setState(state_);
    sxBtn->setEnabled(mount->canUpLevel());

    const bool ranked = hasRanks(*mount);
    const int rank = ranked ? RoleAssist::GetJieLvByExp(info.mountRankExp) : 0;
    showTransform(ranked);
    showPromotion(*spPromotion, rank);
    NodeExArrt->setVisible(ranked && info.mountAttribute != 0);
    if (NodeExArrt->isVisible()) showExtraAttribute(*mount, rank);

    const Hero* rider = info.fightPos ? Role::self()->getHeroByPos(info.fightPos) : nullptr;
    for (Node* ridden : std::initializer_list<Node*>{&*yizhuangbei, &*heroName, &*zbImg}) ridden->setVisible(rider);
    if (rider) showNameInQuality(*heroName, *rider);
}

void BagHorse::showExtraAttribute(const Flag& mount, int rank) {
    const int type = mount.info.mountAttribute;
    WeaponHeroTips->setString(getFlagTip(type, 0).name);
    if (const FuShuXingTableData* row = FuShuXingTableData::getById(type); row && size_t(rank) < row->values.size())
        expNum->setString(type == skillType ? "+%d%%" : "+%d", row->values[size_t(rank)]);
}

void BagHorse::showTransform(bool on) {
    miTransform->setVisible(on);
    lblTransfrom->setVisible(on);
}

void BagHorse::setState(int state) {
    state_ = state;
    sxBtn->setVisible(state == Plain);
    sxLabel->setVisible(state == Plain);
    zbBtn->setVisible(state != Plain);
    zbLabel->setVisible(state != Plain);
}

// ---- What each tap does

void BagHorse::icon_handler() {
    const Flag* mount = Role::self()->bag.find<Flag>(uuid_);
    if (!mount) return;
    if (hasRanks(*mount)) mainScene().enterHorseInfoNewLayer(uuid_);
    else mainScene().enterHorseInfoLayer(uuid_);
}

void BagHorse::sxBtnClick() {
    mainScene().enterHorseStrengthLayer(uuid_);
    calls::setStrengthReturn(backToList);
}

void BagHorse::menuCallbackTransform() {
    mainScene().enterHorseTransForm(uuid_);
    calls::setMountTransformReturn(backToList);
}

void BagHorse::zbBtnClick() {
    const Hero* hero = state_ == ToRide ? Role::self()->getHeroByUUID(hero_) : nullptr;
    if (!hero) return;
    mainScene().NCSelectFlag({uuid_, hero->info.fightPos}, hero_);
    mainScene().enterFightHeroInfo(hero_, 0, false);
}
