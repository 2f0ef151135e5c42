// The dialogs around the unlocking of a variant: the question, what is said when its item is missing, and what it has brought.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/GameMain/Heroes/Assistant/VariantSkills.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"

// Asks the player before an item is spent on a variant, and shows what variants raise. The
// question either sends the request or, if the item is missing, gives way to the dialog that leads
// to the tavern. Before sending, it stores the hero's values in latentShow, which the dialog with
// the two columns later reads as the state before. That dialog and the one for a single variant
// both fill their labels through VariantValues.
class FightHeroInfo_3_QZunlock : public Screen<FightHeroInfo_3_QZunlock, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss).click("unlockBtnClick", &Self::unlock, "unlockBtn"); }
    void setData(const HeroTableData& variant);

private:
    void loaded() override { setOperatorState(); }
    void unlock();

    // Both are set by setData, which has to run before the button can be tapped: unlock() counts
    // and sends by them.
    int variantId_ = 0, itemId_ = 0;
    BIND(Sprite, heroIcon, needIcon)
    BIND(Label, heroName, needName, needNum)
};
SCREEN(FightHeroInfo_3_QZunlock, "FightHeroInfo_3_Qzunlock", "FightHeroInfo_3_QZunlock")    // the tutorial spells it so

void GameMainScene::enterFightUnLockQiZhi(int variantId) {
    const HeroTableData* variant = HeroTableData::getById(variantId);
    // pop() is called only when the variant has a row, so an unknown id opens no dialog.
    if (auto* s = variant ? pop<FightHeroInfo_3_QZunlock>(1) : nullptr) {
        s->setData(*variant);
        s->setVisible(true);
    }
}

void FightHeroInfo_3_QZunlock::setData(const HeroTableData& variant) {
    variantId_ = variant.id;
    itemId_ = variant.variantItem;
    const ItemTableData* item = ItemTableData::getById(itemId_);
    if (!item) return;
    initItemIconWithID(*heroIcon, variant.id);
    initItemIconWithID(*needIcon, item->id);
    heroName->setString(variant.name);
    needName->setString(item->name);
    // One item is the price, and the player's own count stands before it: with three of them it
    // reads 3/1.
    needNum->setString("%d/1", Role::self()->GetItemCountByItemId(itemId_));
}

void FightHeroInfo_3_QZunlock::unlock() {
    dismiss();
    // Counted anew at the tap instead of relying on the number drawn, which may have changed while
    // the dialog was open.
    if (Role::self()->GetItemCountByItemId(itemId_) < 1) {
        mainScene().enterFightChouQiZhi();
        return;
    }
    // Must come before the request, while the values are still the old ones. It works on a copy,
    // since setHeroValueByStasicId changes the id it is given, and it is left out if the player
    // hasn't got the hero.
    if (int best = variantId_; Role::self()->getUUIDbyStaticId(best))
        Role::self()->setHeroValueByStasicId(best, role<RoleHeroes>().latentShow);
    // Only the item is named; which variant it has unlocked comes back in the reply.
    request(STRUCT_NCS_USE_QIANZHI_ITEM{itemId_},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_USE_QIANZHI_ITEM Error!"});
}

class FightHeroInfo_3_QZpop : public Screen<FightHeroInfo_3_QZpop, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("close", &Self::dismiss).click("OKBtnClick", &Self::openTavern, "OKBtn"); }

private:
    void loaded() override { setOperatorState(); }
    void openTavern() {
        constexpr int heroTab = 1;
        mainScene().enterZhaoxianLayer(heroTab);
    }
};
SCREEN(FightHeroInfo_3_QZpop)

void GameMainScene::enterFightChouQiZhi() {
    if (auto* s = pop<FightHeroInfo_3_QZpop>(1)) s->setVisible(true);
}

// ---- What it has brought. No screen opens these two.

namespace {

// A column of what the variants of a hero raise.
struct VariantValues {
    // The order matters: the columns below are filled by position, so a label moved here must be
    // moved in all of them.
    Bound<Label> aptitude, range, attackSpeed, hurt, attack, armor, hp, speed;

    void show(const QZGotValue& values) {
        aptitude->setString("%d", values.aptitude);
        range->setString("%d", values.range);
        attackSpeed->setString("%d", values.attackSpeed);
        // The value is a share: 0.125 reads 12.5%.
        hurt->setString("%.1f%%", values.hurtAdd * 100);
        attack->setString("%d", values.attack);
        armor->setString("%d", values.armor);
        hp->setString("%d", values.hp);
        speed->setString("%.1f", values.speed);
    }
};

}    // namespace

class FightHeroInfo_QZGot : public Screen<FightHeroInfo_QZGot, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::leave, "closeBtn"); }

    void setShowByID(int heroId) {
        QZGotValue now;
        Role::self()->setHeroValueByStasicId(heroId, now);    // it is that of his rarest variant from here on
        // The old column was stored by unlock() before its request; the new one has just been
        // worked out.
        before_.show(role<RoleHeroes>().latentShow);
        now_.show(now);
        // heroId may have been changed by the call above, so the skills are those of the rarest
        // variant and match the new column.
        if (const HeroTableData* rarest = HeroTableData::getById(heroId)) skills->show(*rarest);
    }

private:
    void loaded() override { setOperatorState(); }
    void leave() {
        dismiss();
        // Closing the dialog is what sets the guide of the line-up going.
        calls::enableLineUpGuide();
    }

    BIND(VariantSkills, skills)
    VariantValues before_{{*this, "ZZ_info"},     {*this, "scope_info"},   {*this, "attackSpeed_info"}, {*this, "AttackAdd_info"},
                          {*this, "attack_info"}, {*this, "defense_info"}, {*this, "blood_info"},       {*this, "speed_info"}};
    // The same order as before_, with the labels of the new values.
    VariantValues now_{{*this, "ZZ_info_new"},        {*this, "scope_info_new"},  {*this, "attackSpeed_info_new"},
                       {*this, "AttackAdd_info_new"}, {*this, "attack_info_new"}, {*this, "defense_info_new"},
                       {*this, "blood_info_new"},     {*this, "speed_info_new"}};
};
SCREEN(FightHeroInfo_QZGot)

void GameMainScene::enterQZGot(int heroId) {
    // Values can be worked out only for a hero the player has; for others no dialog is made.
    if (auto* s = Role::self()->getUUIDbyStaticId(heroId) ? pop<FightHeroInfo_QZGot>(1) : nullptr) {
        s->setShowByID(heroId);
        s->setVisible(true);
    }
}

// What one variant adds by its rows. A tap outside closes it, too.
class FightHeroInfo_QZGot_s : public Screen<FightHeroInfo_QZGot_s, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeBtnClick", &Self::dismiss, "closeBtn"); }

    void setShowByID(const HeroTableData& variant, const HeroJobTableData& job) {
        // The fields not named keep their defaults. They are the four for which adds_ has no
        // label.
        adds_.show({.aptitude = variant.aptitude,
                    .range = job.variantRange,
                    .attackSpeed = job.variantSpeed,
                    .hurtAdd = job.variantDamage});
        skills->show(variant);
    }

private:
    BIND(VariantSkills, skills)
    VariantValues adds_{{*this, "ZZ_info_new"},
                        {*this, "scope_info_new"},
                        {*this, "attackSpeed_info_new"},
                        {*this, "AttackAdd_info_new"},
                        {*this, nullptr},
                        {*this, nullptr},
                        {*this, nullptr},
                        {*this, nullptr}};
};
SCREEN(FightHeroInfo_QZGot_s)

void GameMainScene::enterQZGotS(int heroId) {
    const HeroTableData* variant = HeroTableData::getById(heroId);
    const HeroJobTableData* job = HeroJobTableData::getById(heroId);
    // setShowByID takes references, so both rows must exist. They are found under the same id.
    if (auto* s = variant && job ? pop<FightHeroInfo_QZGot_s>(1) : nullptr) {
        s->setShowByID(*variant, *job);
        s->setVisible(true);
    }
}
