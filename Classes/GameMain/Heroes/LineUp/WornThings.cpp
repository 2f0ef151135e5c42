/*
 * Draws what one hero wears, that is equipment, treasure, mount and pet, and leads each tap to the
 * thing worn or, if there is none, to a choice of things to wear. show remembers the hero, draws
 * each part from the role's data and ends with refreshTips, which renews the hints and picks the
 * buttons for the same hero. The drawing methods accept null for a thing not worn. Except for
 * takeAllOff, the tap handlers check the remembered hero before they act.
 */
#include "Classes/GameMain/Heroes/LineUp/WornThings.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/Heroes/SetWaves.h"
#include "Classes/GameMain/kit/Items/BagWeapon.h"
#include "Classes/GameMain/kit/Items/mounts.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BagItems.h"
#include "Classes/public/Equip.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroSteps.h"
#include "Classes/public/MountRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/SuitTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/Treasure.h"
#include "Classes/public/names/Building.h"

SCREEN(LineUpWornThings)

void LineUpWornThings::describe(Spec& s) {
    // The last argument is the index into the hero's equips, so these four numbers must keep to
    // the order of that array.
    s.click("AttackIconClick", &Self::openSlot, {}, 0)
        .click("DefendIconClick", &Self::openSlot, {}, 1)
        .click("HpIconClick", &Self::openSlot, {}, 2)
        .click("SpeedIconClick", &Self::openSlot, {}, 3)
        .click("pvpskillClick", &Self::openTreasure)
        .click("mountClick", &Self::openMount)
        .click("petClick", &Self::openPet)
        .click("yijianzhuangbeiClick", &Self::equipBest, "yijianzhuangbei")
        .click("yijianqianghuaClick", &Self::strengthenAll, "yijianqianghua")
        .click("BtnEquipAllOFFClick", &Self::takeAllOff, "BtnEquipAllOFF");
}

// ---- Drawing

static const Flag* mountOf(const Hero& hero) {
    // A mount belongs to a place in the line-up, not to the hero, so a hero at fightPos 0 has
    // none.
    return hero.info.fightPos ? Role::self()->getFlagByPos(hero.info.fightPos) : nullptr;
}

void LineUpWornThings::show(const Hero& hero, HeroInfoShakeType shake) {
    constexpr int strengthenFlash = 328;
    // Takes the list and leaves it empty, so a strengthening flashes at one show and not again at
    // the next. Pieces that this hero doesn't wear are dropped from it too.
    const std::vector<int64_t> strengthened = std::exchange(role<RoleEquipment>().equipNodeUuids, {});
    hero_ = &hero;
    for (int slot = 0; slot < equipSlots; ++slot) {
        showEquip(slot, Role::self()->getEquipByUUID(hero.equips[slot]));
        if (std::ranges::count(strengthened, hero.equips[slot])) playOnceIn(*flash_[slot], strengthenFlash);
        if (shake != Shake::ofSlot[slot]) continue;
        popOut(*slots_[slot].icon, false);
        popOut(*slots_[slot].level, false);
        popOut(*slots_[slot].stars, false);
    }
    showTreasure(Role::self()->bag.find<Treasure>(hero.treasure));
    showMount(mountOf(hero));
    showPet(Role::self()->bag.find<Pet>(hero.pet));
    startWaves(hero);
    refreshTips();
}

void LineUpWornThings::showEquip(int index, const Equip* equip) {
    const EquipSlot& slot = slots_[index];
    // worn guards each later use of equip: it is false for no piece, no table row or no icon.
    const bool worn = equip && equip->row && initItemIconWithID(*slot.icon, equip->info.itemId);
    slot.icon->setVisible(worn);
    slot.level->setVisible(worn);
    slot.empty->setVisible(!worn);
    if (worn) slot.level->setString("+%d", equip->info.level);

    const auto* stars =
        worn ? RoleAssist::getItemStarData(equip->info.starExp, equip->itemRow->quality, equip->row->equipGrade) : nullptr;
    slot.stars->show(stars ? stars->id : 0);

    // The promotion is worked out just for pieces that have a row in the promotion table; for the
    // others it is 0 and the picture is hidden.
    const bool promotes = worn && SuitPromotionTableData::getById(equip->info.itemId);
    const int promotion = promotes ? RoleAssist::getPromotionByExp(equip->info.itemId, equip->info.exp) : 0;
    promotion_[index]->setVisible(promotion > 0 && promotion_[index]->initWithFile(RoleAssist::getPromotionImg(promotion)));
}

void LineUpWornThings::showTreasure(const Treasure* treasure) {
    constexpr int treasureGlow = 9;
    NodeBaowu->setVisible(FunctionInterface::isFunctionOpened(Building::Treasures, false));
    NodeTreasureWorn->setVisible(treasure && treasure->row);
    if (!treasure || !treasure->row) return;

    // Frames exist here for qualities 2 to 4: quality 4 takes baowuFrame_3.png, while 1 and 5 hide
    // the frame.
    const int frame = treasure->itemRow->quality - 1;
    BaowuBgImg->setVisible(frame >= 1 && frame <= 3 &&
                           BaowuBgImg->initWithFile(format("UI/Icon/iconframe/baowuFrame_%d.png", frame)));
    BaowuLv->setVisible(treasure->info.treasure.strengthLevel > 0);
    BaowuLv->setString("+%d", treasure->info.treasure.strengthLevel);
    baowuForgeBg->setVisible(treasure->getShowLevel() > 0);
    baowuForge->setString("%d", treasure->getShowLevel());
    const TreasureBuffTableData* skill = TreasureBuffTableData::getById(treasure->info.treasure.buffId);
    baowuSkill->setVisible(skill && baowuSkill->initWithFile(skill->mark));
    loopIn(*texiao, treasureGlow);

    // Clears the former treasure's animation even when the new one has none; otherwise they would
    // pile up from show to show.
    Spine_BaoWuIcon->removeAllChildren();
    if (treasure->row->animation > 0) loopIn(*Spine_BaoWuIcon, treasure->row->animation, treasure->row->animationName);
}

void LineUpWornThings::showMount(const Flag* mount) {
    mountIcon->setVisible(mount && initItemIconWithID(*mountIcon, mount->info.itemId));
    mountLevel->setString(mount ? format("+%d", RoleAssist::getFlagStaticLevel(mount->info.itemId)) : "");
    showPromotion(*mountRank, mount ? rankOf(*mount) : 0);
}

void LineUpWornThings::showPet(const Pet* pet) {
    petIcon->setVisible(pet && initItemIconWithID(*petIcon, pet->info.itemId));
    // A pet of level 0 gets an empty text, not "+0".
    petLevel->setString(pet && pet->info.level ? format("+%d", pet->info.level) : "");
}

void LineUpWornThings::startWaves(const Hero& hero) {
    WaveSlot pieces[equipSlots];
    for (int slot = 0; slot < equipSlots; ++slot) {
        const Equip* equip = Role::self()->getEquipByUUID(hero.equips[slot]);
        // An empty slot is passed on with item id 0, so that each piece keeps its own index.
        pieces[slot] = {&*wave_[slot], equip ? equip->info.itemId : 0};
    }
    playSetWaves(pieces);
}

// Looks at equipment and treasure alone; mount and pet have no part in the quick change.
static bool isNothing(const STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST& things) { return things.equips.empty() && !things.treasureUuid; }

void LineUpWornThings::refreshTips() {
    constexpr Color nothingToWear{233, 123, 162};
    const Role& player = *Role::self();
    const Hero* hero = hero_.get();
    if (!hero) return;
    bool canStar[equipSlots] = {};
    player.getEquipStartLevelByHeroUUID(hero_.uuid, canStar);
    for (int slot = 0; slot < equipSlots; ++slot) {
        showBlinking(*slots_[slot].sign, !hero->equips[slot] && hasFreeEquipment(slot));
        canStar_[slot]->setVisible(canStar[slot]);
    }
    const bool spareTreasure = player.bag.getHightestTreasure(false);
    showBlinking(*baowuSign, !hero->treasure && spareTreasure);
    // The tint appears in one case: no treasure is worn and none is spare. With either, the sign
    // is white.
    baowuSign->setColor(hero->treasure || spareTreasure ? white : nothingToWear);

    showBlinking(*mountSign, !mountOf(*hero) && player.bag.getHightestHorse(0, false));
    showBlinking(*petSign,
                 !hero->pet && std::ranges::any_of(player.bag.pets, [](const auto& pet) { return !pet.second->info.ownerUuid; }));

    // Both buttons are never shown together. Taking off is offered when nothing better is at hand
    // and the hero wears at least one piece; a bare hero with nothing to put on still sees
    // yijianzhuangbei, whose tap then answers with a toast.
    const bool offersOff = isNothing(betterThingsFor(*hero)) && std::ranges::any_of(hero->equips, std::identity());
    BtnEquipAllOFF->setVisible(offersOff);
    yijianzhuangbei->setVisible(!offersOff);
    yijianzhuangbeiTip->setVisible(player.isYijianzhuangbeiTip(hero_.uuid));
    yijianqianghuaTip->setVisible(player.isYijianqianghuaTip(hero_.uuid));
}

// ---- Taps

void LineUpWornThings::openSlot(int slot) {
    const Hero* hero = hero_.get();
    if (!hero) return;
    if (Role::self()->getEquipByUUID(hero->equips[slot])) mainScene().enterWeaponInfoLayer(hero->equips[slot]);
    else mainScene().selectEquip(hero_.uuid, slot);
}

void LineUpWornThings::openTreasure() {
    if (!functionOpen(Building::Treasures) || !hero_) return;
    if (const int64_t treasure = hero_.get()->treasure) mainScene().enterBaowuInfo(treasure, 1);
    else mainScene().selectBaowu(hero_.uuid);
}

void LineUpWornThings::openMount() {
    if (!hero_) return;
    if (const Flag* mount = mountOf(*hero_.get())) showMountInfo(*mount);
    else mainScene().selectHorse(hero_.uuid);
}

void LineUpWornThings::openPet() {
    if (!hero_) return;
    // A pet uuid that the bag doesn't know counts as no pet, and the choice opens.
    if (Role::self()->bag.find<Pet>(hero_.get()->pet)) mainScene().showInfoDetailPet(hero_.uuid);
    else mainScene().selectPet(hero_.uuid);
}

void LineUpWornThings::equipBest() {
    if (!buildingOpen(Building::OneTapEquipment) || !hero_) return;
    // Worked out again at the tap, so things gained or lost since the last refreshTips are
    // counted.
    const STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST things = betterThingsFor(*hero_.get());
    if (isNothing(things)) return toast("QUICK_EQUIP_ERROR");
    Sound::playSound("Sound/clothing.ogg");
    mainScene().quickEquip(things);
}

void LineUpWornThings::strengthenAll() {
    const Role& player = *Role::self();
    if (!hero_) return;
    // Each flag needs just one piece to set it, and the first that stays false names the obstacle.
    // With 500 silver and steps costing 800 and 300, canPay is true and the request goes out,
    // though not every step can be paid.
    bool wears = false, canRise = false, canPay = false;
    for (const int64_t uuid : hero_.get()->equips) {
        const Equip* equip = player.getEquipByUUID(uuid);
        const EquipLvTableData* step = equip ? nextStrengthening(equip->info, player.GetRoleValue(RV_LEVEL)) : nullptr;
        wears |= equip != nullptr;
        canRise |= step != nullptr;
        canPay |= step && step->money <= player.GetRoleValue(RV_SILVER);
    }
    if (!wears) toast("EQUIP_QUICK_STRENGTH_NO_EQUIP");
    else if (!canRise) toast("EQUIP_QUICK_STRENGTH_EQUIP_TOP");
    else if (!canPay) mainScene().enterCommGoldTip();
    else mainScene().NCEquipQuickStrength(hero_.uuid);
}

// refreshTips shows this button just while the hero wears something and has nothing better to put
// on.
void LineUpWornThings::takeAllOff() { mainScene().removeAllEquip(hero_.uuid); }
