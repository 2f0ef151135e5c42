// What a divine weapon is: its values and four skills. From here a hero changes it or puts it down, and the player lets it grow.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/DivineWeapon/weapons.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ItemRef.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "protocol/shenbing.h"

// One of its skills.
class SuperWeaponDetail1 : public Screen<SuperWeaponDetail1> {
public:
    // The description shows in either case; NodeClose is laid over a skill that hasn't been
    // reached yet.
    void setData(const ShenBingJueXingTableData& row, bool reached) {
        pvpskillicon->initWithFile(row.skillIcon);
        SWSkillName->setString(row.skillName);
        SkillDes->setString(row.skillDescription);
        NodeClose->setVisible(!reached);
    }

private:
    BIND(Sprite, pvpskillicon)
    BIND(Label, SWSkillName, SkillDes)
    BIND(Node, NodeClose)
};
SCREEN(SuperWeaponDetail1)

class SuperWeaponInfo : public Screen<SuperWeaponInfo, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("BtnCloseClick", &Self::dismiss)
            .click("BtnChangeClick", &Self::BtnChangeClick, "BtnChange")
            .click("BtnTakeOffClick", &Self::BtnTakeOffClick, "BtnTakeOff")
            .click("BtnUPAllClick", &Self::BtnUPAllClick, "BtnUPAll")
            .click("BtnBagClick", &Self::BtnBagClick);
    }
    void show(int64_t weapon);

private:
    void loaded() override { setOperatorState(); }
    // 0 when the weapon can't be found or no hero wears it. show() enables the change and take-off
    // buttons by this value.
    int64_t owner() const { return weapon_ ? weapon_.get()->info.ownerUuid : 0; }
    void BtnChangeClick() { mainScene().enterCommChangeLayer(owner(), weapon_.uuid, 0); }
    void BtnTakeOffClick();
    void BtnUPAllClick() { mainScene().enterSuperWeapon(weapon_.uuid); }
    void BtnBagClick();

    ItemRef<ShenBing> weapon_;
    WeaponPortrait portrait_{{*this, "SWName"}, {*this, "spHeroName"}, {*this, "NodeHero"}, {*this, "SWIcon"}};
    WeaponMarks marks_{{*this, "spPromotion"}, {*this, "spStep"}, {*this, "forge_img"}, {*this, "SWstar_CCB"}};
    WeaponValues values_{{*this, "heroattack"}, {*this, "herodefand"}, {*this, "herohp"}, {*this, "herospeed"}};
    // Binds skill1 to skill4, while the index starts at 0: skills_[0] is the node skill1.
    BoundList<SuperWeaponDetail1> skills_{*this, "skill%d", 1, 4};
    BIND(Label, lblSWDes)
    BIND(MenuItem, BtnChange, BtnTakeOff, BtnUPAll)
    BIND(Node, UPAllTip)
};
SCREEN(SuperWeaponInfo)

void GameMainScene::enterSuperWeaponInfo(int64_t, int64_t weapon) {
    if (auto* s = pop<SuperWeaponInfo>(1)) {
        s->show(weapon);
        s->setVisible(true);
    }
}

void SuperWeaponInfo::show(int64_t uuid) {
    weapon_ = uuid;
    const ShenBing* weapon = weapon_.get();
    // Without a weapon nothing is drawn, and the buttons keep the state they had.
    if (!weapon) return;
    portrait_.show(*weapon);
    marks_.show(*weapon);
    values_.show(*weapon);
    lblSWDes->setString(weapon->itemRow->description);

    const std::vector<WeaponSkill> skills = skillsOf(*weapon);
    for (int i = 0; i < skills_.size(); ++i) {
        // Cells beyond the weapon's skills are hidden: with three skills, skill4 disappears. The
        // same check guards the access in the next line.
        skills_[i]->setVisible(size_t(i) < skills.size());
        if (size_t(i) < skills.size()) skills_[i]->setData(*skills[size_t(i)].row, skills[size_t(i)].reached);
    }
    // Changing and taking off make sense only for a weapon that a hero wears, as both requests
    // name that hero. One lying in the bag has owner 0, and both buttons are disabled.
    BtnChange->setEnabled(owner() > 0);
    BtnTakeOff->setEnabled(owner() > 0);
    bool awaken, stage, star, inscription, forge;
    // Only the returned answer counts here, a single mark for all kinds of growth. The five flags
    // are there because the call fills them; the main view uses them to mark its separate tabs.
    UPAllTip->setVisible(Role::self()->isShenBingTipUp(uuid, awaken, stage, star, inscription, forge));
}

void SuperWeaponInfo::BtnTakeOffClick() {
    // Hero and weapon are read into the request before the window closes. The window doesn't stay
    // for the reply, and this class has no handler for one.
    request(STRUCT_NCS_ROLE_SHENBING_DOWN_REQUEST{owner(), weapon_.uuid},
            {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_DOWN Error!"});
    dismiss();
}

void SuperWeaponInfo::BtnBagClick() {
    constexpr int weaponTab = 1, itsBag = 1;
    mainScene().enterEquipRecycle(true, weaponTab, itsBag);
}

// ---- A skill alone

class SuperWeaponSkil : public Screen<SuperWeaponSkil, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::dismiss); }
    // The name and description show in either case; the text on how to unlock the skill is there
    // only until it is reached.
    void show(const ShenBingJueXingTableData& row, bool reached) {
        setOperatorState();
        spSkill->initWithFile(row.skillIcon);
        lblName->setString(row.skillName);
        lblDetail->setString(row.skillDescription);
        lblClose->setString(row.unlockText);
        lblClose->setVisible(!reached);
        setVisible(true);
    }

private:
    BIND(Sprite, spSkill)
    BIND(Label, lblName, lblDetail, lblClose)
};
SCREEN(SuperWeaponSkil)

void GameMainScene::enterSuperWeaponSkill(const ShenBingJueXingTableData* row, bool reached) {
    // The row is checked before the window is asked for, so a null row opens nothing instead of an
    // empty window.
    if (auto* s = row ? pop<SuperWeaponSkil>(1, 1078) : nullptr) s->show(*row, reached);
}
