/*
 * Shows the forms of one hero and keeps three ids apart: the form he is in, the form on show, and
 * the first form of the family. setData() sets the form he is in and goes on to setQiZhiData(),
 * which sets the other two and redraws everything. A tap on an icon goes to setQiZhiData() alone,
 * so looking at a form does not change which one counts as in use. Infusing, unlocking and
 * switching each ask ownsFamily() first.
 */
#include "Classes/GameMain/Heroes/Assistant/FightHeroInfo_3_QZ.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/Details/FightHeroInfo_showCard.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "protocol/role.h"

SCREEN(FightHeroInfo_3_QZ, "FightHeroInfo_3_QZ", "FightHeroInfo_3_QZLayer")

std::vector<int> familyOf(int baseHeroId) {
    // Cut to the number of icons in the layout, so an index into the family also fits the bound
    // lists. It may be empty.
    std::vector<int> family = Role::self()->getSameHeroStaticIdByBeforeQianZhiHeroId(baseHeroId);
    family.resize(std::min<size_t>(family.size(), mostVariants));
    return family;
}

void FightHeroInfo_3_QZ::describe(Spec& s) {
    s.click("heroMoreBtnClick", &Self::toggleInfo, "heroMoreBtn")
        .click("closeBtnClick", &Self::hideInfoNode, "closeBtn")
        .click("commentBtnClick", &Self::openComments, "commentBtn")
        .click("infuseBtnClick", &Self::openInfusion, "infuseBtn")
        .click("unlockBtnClick", &Self::unlock, "unlockBtn")
        .click("changeBtnClick", &Self::switchTo, "changeBtn")
        .clickEach("icon%dClick", 1, mostVariants, &Self::choose);
}

// ---- Drawing

static const Hero* cardOf(int variantId) {
    const Role& player = *Role::self();
    return player.getHeroByUUID(player.getUUIDbyStaticId(variantId));
}

void FightHeroInfo_3_QZ::setData(int heroId) {
    const Hero* hero = cardOf(heroId);
    if (!hero) return;
    // Taken from the card itself and not from the argument, as it has to be the form in which the
    // hero is now.
    current_ = hero->info.itemId;
    setQiZhiData(heroId);
}

void FightHeroInfo_3_QZ::setQiZhiData(int variantId) {
    const HeroTableData* variant = HeroTableData::getById(variantId);
    const Hero* hero = cardOf(variantId);
    // Checked before any field changes, so the tab goes on showing the former variant when the new
    // one has no row or no card.
    if (!variant || !hero) return;
    shown_ = variantId;
    base_ = variant->baseHero;
    showCardFigure(*variant, *NodeSpine, *HeadImg);
    HeroName->setString(variant->name);
    getHeroNToURByItemId(*HeroProIcon, variantId, {.awakening = hero->info.jueXingLevel});
    skills->show(*variant);
    showFamily(*variant, *hero);
    showBonuses(*variant);
    const bool unlocked = hero->IsHaveGetQianZhiByHeroId(variantId);
    // The form in use gets neither button if it is unlocked, another unlocked form can be switched
    // to, and a locked one can be unlocked.
    changeBtn->setVisible(unlocked && variantId != current_);
    unlockBtn->setVisible(!unlocked && variantId != base_);    // nothing brings the first form
    infuseBtn->setVisible(!variant->soulForging.empty());
    showInfusionDot();
}

void FightHeroInfo_3_QZ::showInfusionDot() {
    // Depends on shown_, so it has to run after that is set.
    infuseTip->setVisible(Role::self()->isTipCollectQZ(Role::self()->getUUIDbyStaticId(shown_)));
}

void FightHeroInfo_3_QZ::showFamily(const HeroTableData& shown, const Hero& hero) {
    const std::vector<int> family = familyOf(base_);
    // Runs over all icons and not just over the family, so those left from a larger family are
    // hidden.
    for (int i = 0; i < mostVariants; ++i) {
        buttons_[i]->setVisible(size_t(i) < family.size());
        if (size_t(i) >= family.size()) continue;
        const HeroTableData& variant = *HeroTableData::getById(family[size_t(i)]);
        const bool locked = !hero.IsHaveGetQianZhiByHeroId(variant.id);
        initItemIconWithID(*icons_[i], variant.id);
        // Called for unlocked forms too, so an icon that was grey gets its colours back.
        setGreyWithChildren(*icons_[i], locked);
        frames_[i]->setVisible(variant.id == shown.id);
        inUse_[i]->setVisible(variant.id == current_);
        // The mark needs a locked form and at least one of its item in the bag. The first of the
        // family never gets it.
        canUnlock_[i]->setVisible(i > 0 && locked && Role::self()->GetItemCountByItemId(variant.variantItem) > 0);
    }
}

void FightHeroInfo_3_QZ::showBonuses(const HeroTableData& variant) {
    ZZ_info->setString("+%d", variant.aptitude);
    const HeroJobTableData* job = HeroJobTableData::getById(variant.id);
    if (!job) return;
    speed_info->setString("+%d", job->variantSpeed);
    range_info->setString("+%d", job->variantRange);
    // The damage is kept as a share: 0.125 is shown as "+12.5%".
    Damage_info->setString("+%.1f%%", job->variantDamage * 100);
}

// ---- Taps

void FightHeroInfo_3_QZ::choose(int number) {
    hideInfoNode();
    // Icons count from 1 and the family from 0, so icon 3 shows family[2]. A number beyond the
    // family is ignored.
    if (const std::vector<int> family = familyOf(base_); size_t(number) <= family.size())
        setQiZhiData(family[size_t(number - 1)]);
}

void FightHeroInfo_3_QZ::openComments() {
    hideInfoNode();
    mainScene().enterFightComment(current_);
}

// Also closes the info panel, so each of the three actions behind it does that even when it is
// refused.
bool FightHeroInfo_3_QZ::ownsFamily() {
    hideInfoNode();
    const bool owned = Role::self()->getUUIDbyStaticId(base_);
    if (!owned) toast("QIANZHI_NOT_HAVE_HERO");
    return owned;
}

void FightHeroInfo_3_QZ::openInfusion() {
    // The infusion page takes the first form, from which it builds the whole family again.
    if (ownsFamily()) mainScene().enterFightMarkGot(base_);
}

void FightHeroInfo_3_QZ::unlock() {
    if (ownsFamily()) mainScene().enterFightUnLockQiZhi(shown_);
}

void FightHeroInfo_3_QZ::switchTo() {
    if (!ownsFamily()) return;
    // The card is found by the form he is in now; the form on show is the one he is to take.
    request(STRUCT_NCS_SWITCH_QIANZHI_HERO{Role::self()->getUUIDbyStaticId(current_), shown_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_SWITCH_QIANZHI_HERO Error!"});
}
