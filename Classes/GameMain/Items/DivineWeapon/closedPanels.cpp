/*
 * Fills panels about weapon spirits from the static tables and passes on the player's answers. The
 * enter methods of GameMainScene open the two pop-ups, fill them and only then make them visible.
 * The detail panel keeps the spirit it was last given, and a later message about a skill is shown
 * against the slots of that copy. Stored spirits are not changed here: the choice of a skill goes
 * out as a request, and the strengthening panel broadcasts the spirit it has shown.
 */
#include "Classes/GameMain/Items/DivineWeapon/closedPanels.h"

#include "Classes/GameMain/Items/DivineWeapon/spirits.h"
#include "Classes/GameMain/kit/Items/ItemCCB.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/shenbing.h"

// ================================================================ A spirit

SCREEN(SuperWeaponDetail)

void SuperWeaponDetail::describe(Spec& s) { s.hear(weaponSpiritSkillB, &Self::skillB).hear(weaponSpiritSkillC, &Self::skillC); }

// The bar is made once, on loading. setData only moves it, and passes over it if it isn't there.
void SuperWeaponDetail::loaded() { bar_ = gauge(*LvImg, Grow::Right).timer(); }

void SuperWeaponDetail::setData(const ShenBingInfoClient& spirit) {
    // Kept before the tables are asked, because skillB and skillC read its slots later.
    spirit_ = spirit;
    const ItemTableData* item = ItemTableData::getById(spirit.id);
    // Without both rows the panel keeps whatever it showed before.
    if (!item || !ShenBingTableData::getById(spirit.id)) return;
    lblEquipName->setString(item->name);
    lblEquipName->setColor(getItemColorByQuality(item->quality));
    lblwords->setString(item->description);

    // At level 5 four steps are done, which is row 2 with one star lit. At level 4 the second row
    // has no step yet, so row 1 is shown with all three stars.
    const SpiritStar star = spiritStarOf(spirit);
    const ShenBingStarTableData* row = ShenBingStarTableData::getById(star.row);
    // The picture is loaded only if the row exists, and a picture that fails to load hides the
    // sprite as well.
    spPromotion->setVisible(row && spPromotion->initWithFile(row->picture));
    for (int i = 0; i < stars_.size(); ++i) stars_[i]->setVisible(i < star.steps);
    lblNowArrt->setString("%d%%", starBonusOf(star));

    const ShenBingLvTableData* level = ShenBingLvTableData::getById(spirit.level);
    const int needed = level ? level->exp : 0;
    // A level that has no row, or needs no experience, shows a full bar, which also avoids
    // dividing by zero. Otherwise 30 of 120 gives 25.
    if (bar_) bar_->setPercentage(needed > 0 ? float(spirit.exp) * 100 / float(needed) : 100);
    lblProgress->setString("%d/%d", spirit.exp, needed);
    zw->setString(levelText(spirit.level));
    for (Label* value : {&*HeroAttack, &*HeroDefend, &*HeroHp, &*HeroSpeed}) value->setString("%d", 0);
    showSkill(orange_, spirit.slotB, spirit.skillB);
    showSkill(red_, spirit.slotC, spirit.skillC);
}

// An id without a row in the buff table shows the slot as locked. The icon then keeps its last
// picture and is only tinted grey, so the colour must be set back to white when a skill appears.
void SuperWeaponDetail::Skill::show(int buffId) {
    const ShenBingBuffTableData* skill = ShenBingBuffTableData::getById(buffId);
    locked->setVisible(!skill);
    open->setVisible(skill);
    if (skill) icon->initWithFile(skill->picture);
    icon->setColor(skill ? white : Color{166, 166, 166});
}

// A slot of -1 has not been opened yet.
void SuperWeaponDetail::showSkill(Skill& skill, int slot, int buffId) { skill.show(slot == -1 ? 0 : buffId); }
// The message brings only the id of the skill. The slot comes from the last setData, so a slot
// that was -1 then is still drawn as locked, and spirit_ itself keeps its old skill.
void SuperWeaponDetail::skillB(int id) { showSkill(orange_, spirit_.slotB, id); }
void SuperWeaponDetail::skillC(int id) { showSkill(red_, spirit_.slotC, id); }

// ================================================================ No weapon yet

SCREEN(SuperWeaponWithout)

void SuperWeaponWithout::describe(Spec& s) {
    s.click("helpClick", &Self::helpClick)
        .click("ReturnButtonClick", &Self::ReturnButtonClick)
        .click("ShenBingShowClick", &Self::ShenBingShowClick)
        .click("menuCallbackGoto", &Self::menuCallbackGoto);
}

void SuperWeaponWithout::setData(int weaponId, int64_t hero) {
    // Stored before the rows are checked, so that the return button leads to the right hero even
    // for an unknown weapon.
    hero_ = hero;
    const ShenBingTableData* row = ShenBingTableData::getById(weaponId);
    const ItemTableData* item = ItemTableData::getById(weaponId);
    if (!row || !item) return;
    spWeaponIcon->initWithFile(row->icon);
    spWeaponName->initWithFile(row->namePicture);
    spReduce->initWithFile(row->secondPicture);
    lblWeaponName->setString(item->name);
    lblCondition->setString(row->condition);
}

void SuperWeaponWithout::helpClick() { mainScene().OpenSuperWeaponHelp(); }
void SuperWeaponWithout::ReturnButtonClick() { mainScene().enterFightHeroInfo(hero_, 0); }
void SuperWeaponWithout::ShenBingShowClick() { mainScene().OpenSuperWeaponShow(); }
void SuperWeaponWithout::menuCallbackGoto() { mainScene().enterHeroStory(); }

// ================================================================ A level of the collection

SCREEN(SuperWeaponCollectPreviewCCB)

void SuperWeaponCollectPreviewCCB::setData(int weaponId, int level, const std::vector<int>& values, bool mark) {
    if (const auto* row = ShenBingCollectTableData::getById(weaponId)) lblEquipName->setString(row->name);
    lblEquipLv->setString(levelText(level));
    // Stops at the shorter of the two lists: surplus values are dropped, and labels without a
    // value keep their text. Three values leave a fourth label as it was.
    for (int i = 0; i < std::min(values_.size(), int(values.size())); ++i) values_[i]->setString("%d", values[size_t(i)]);
    tai2->setVisible(mark);
}

// ================================================================ What a spirit has gained

class SuperWeaponStrengthenCCB : public Screen<SuperWeaponStrengthenCCB, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOK", &Self::menuCallbackOK); }
    void setData(const ShenBingInfoClient&, int skillId, int skillLevel, ShenbingSkillType);

private:
    void loaded() override { setOperatorState(); }
    // Closing by this button also tells the listeners of weaponSpiritSeen which spirit was shown.
    // It is broadcast first because spirit_ belongs to this panel.
    void menuCallbackOK() {
        broadcast(weaponSpiritSeen, spirit_);
        dismiss();
    }

    // A copy for the broadcast in menuCallbackOK. The panel's texts are set straight from the
    // argument of setData.
    ShenBingInfoClient spirit_;
    BIND(Node, NodeSkillNew)
    BIND(Label, lblAfterArrt, lblEXArrt, lblAfterSkillLv, lblEXSkillLv, lblQingYuanName, lblSkillName)
    BIND(Sprite, spEXSkill)
};
SCREEN(SuperWeaponStrengthenCCB)

void GameMainScene::enterSuperWeaponStrengthenCCB(const ShenBingInfoClient& info, int64_t, int skillId, int skillLevel,
                                                  ShenbingSkillType type, bool) {
    // Nothing happens if no panel comes back. Filling it before it becomes visible keeps
    // unfinished texts off the screen.
    if (auto* s = pop<SuperWeaponStrengthenCCB>(1, 139)) {
        s->setData(info, skillId, skillLevel, type);
        s->setVisible(true);
    }
}

// The type decides in which table skillId is looked up: type 2 means a bond, any other a skill. At
// most one of the two pointers is set, and the null one hides its own part of the panel.
void SuperWeaponStrengthenCCB::setData(const ShenBingInfoClient& spirit, int skillId, int skillLevel, ShenbingSkillType type) {
    constexpr int ofBond = 2;
    spirit_ = spirit;
    const SpiritStar star = spiritStarOf(spirit);
    lblAfterArrt->setString("%d%%", starBonusOf(star));
    // The spirit has already grown, so the old bonus is that of one step less. After the first
    // step of row 2 this asks for {2, 0}, which starBonusOf answers with the value of the whole
    // row 1.
    lblEXArrt->setString("%d%%", starBonusOf({star.row, star.steps - 1}));

    const ShenBingBuffTableData* skill = type == ofBond ? nullptr : ShenBingBuffTableData::getById(skillId);
    const ShenBingQingYuanTableData* bond = type == ofBond ? ShenBingQingYuanTableData::getById(skillId) : nullptr;
    spEXSkill->setVisible(skill && spEXSkill->initWithFile(skill->picture));
    NodeSkillNew->setVisible(skill);
    lblSkillName->setString(skill ? skill->name : "");
    lblQingYuanName->setVisible(bond);
    lblQingYuanName->setString(bond ? bond->name : "");
    // The old level isn't passed in: the skill is taken to have risen by exactly one.
    lblEXSkillLv->setString(levelText(skillLevel - 1));
    lblAfterSkillLv->setString(levelText(skillLevel));
}

// ================================================================ Another skill in the place of the old one

class SuperWeaponSure : public Screen<SuperWeaponSure, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("closeBtnClick", &Self::dismiss, "closeBtn")
            .click("btnCansel", &Self::dismiss, "cansel")
            .click("btnSure", &Self::btnSure, "Sure");
    }
    // What the player is asked to agree to, kept from show until btnSure sends it.
    struct Choice {
        // These are all ints and are filled and unpacked by position, in enterSuperWeaponSure and
        // in btnSure. A change of their order would still compile and would mix up the ids.
        int target = 0, oldSkill = 0, newSkill = 0, level = 0, kind = 0;    // the second skill or the third
    };
    void show(int costItemId, int costCount, const Choice&);

private:
    void loaded() override { setOperatorState(); }
    void btnSure();

    Choice choice_;
    BIND(Sprite, icon)
    BIND(Label, quantity, condition)
};
SCREEN(SuperWeaponSure)

void GameMainScene::enterSuperWeaponSure(int costItemId, int costCount, int target, int oldSkillId, int newSkillId,
                                         int skillLevel, int kind) {
    if (auto* s = pop<SuperWeaponSure>(2, 1079)) {
        s->show(costItemId, costCount, {target, oldSkillId, newSkillId, skillLevel, kind});
        s->setVisible(true);
    }
}

void SuperWeaponSure::show(int costItemId, int costCount, const Choice& choice) {
    choice_ = choice;
    if (const ItemTableData* item = ItemTableData::getById(costItemId)) icon->initWithFile(item->icon);
    quantity->setString("%d", costCount);
    const auto *before = ShenBingBuffTableData::getById(choice.oldSkill),
               *after = ShenBingBuffTableData::getById(choice.newSkill);
    // The text needs both names, so it stays as it was if either skill is unknown. The same level
    // is given for both, as the choice holds only one.
    if (before && after)
        condition->setString(textOf("SUPERWEAPON_CHOOSE_SKILL_OK", before->name, choice.level, after->name, choice.level));
}

// Sends the request that fits the kind: 2 for the second skill, 3 for the third. If it can't be
// sent, the panel stays open and the player can press again. Any other kind sends nothing and just
// closes. The stored spirit is replaced when the reply reaches spiritChanged in weapons.cpp.
void SuperWeaponSure::btnSure() {
    constexpr int second = 2, third = 3;
    const auto& [target, oldSkill, newSkill, level, kind] = choice_;
    if (kind == second && !request(STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLB_REQUEST{target, newSkill},
                                   {.wait = true, .log = "SendData NCS_ROLE_SHEN_BING_CHOOSE_SKILLB Error!"}))
        return;
    if (kind == third && !request(STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLC_REQUEST{target, newSkill},
                                  {.wait = true, .log = "SendData NCS_ROLE_SHEN_BING_CHOOSE_SKILLC Error!"}))
        return;
    dismiss();
}
