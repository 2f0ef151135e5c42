// One divine weapon in full: its figure, values and skills, and below them the pages on which it grows. It reads the replies to
// all that they ask.
#include "Classes/GameMain/Items/DivineWeapon/SuperWeapon.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/GameMain/Items/DivineWeapon/SuperWeaponStrengthen.h"
#include "Classes/GameMain/Items/Equipment/WeaponSoulGuide.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/ClosedButton.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GameHooks.h"
#include "Classes/public/Hero.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/Module.h"
#include "Classes/public/names/Page.h"
#include "protocol/shenbing.h"

struct SuperWeaponHelp : Help<SuperWeaponHelp> {};
SCREEN(SuperWeaponHelp)

class SuperWeapon : public Screen<SuperWeapon> {
public:
    // The number at the end of a click entry is handed to its method: the slot, counted from 0,
    // for a skill, and the WeaponGrowth value for a tab. So skill3 calls tellOfSkill(2).
    static void describe(Spec& s) {
        s.click("helpClick", &Self::helpClick)
            .click("reburnClick", &Self::reburnClick)
            .click("ReturnButtonClick", &Self::ReturnButtonClick)
            .click("ShenBingShowClick", &Self::ShenBingShowClick)
            .click("skill1_C", &Self::tellOfSkill, "skill1", 0)
            .click("skill2_C", &Self::tellOfSkill, "skill2", 1)
            .click("skill3_C", &Self::tellOfSkill, "skill3", 2)
            .click("skill4_C", &Self::tellOfSkill, "skill4", 3)
            .click("OnStarBtnClick", &Self::choose, "star_btn", int(WeaponGrowth::Stars))
            .click("OnStrengthBtnClick", &Self::choose, "step_btn", int(WeaponGrowth::Awakening))
            .click("OnForgeBtnClick", &Self::choose, "forge_btn", int(WeaponGrowth::Forging))
            .hear(weaponForged, &Self::showForged)
            .reply(&Self::starGained)
            .reply(&Self::stageRaised)
            .reply(&Self::reborn)
            .reply(&Self::awakened)
            .reply(&Self::inscribed)
            .reply(&Self::forged);
    }
    void initLayerShowByUUID(int64_t uuid);
    void setSuperWeaponGuide();

private:
    // One of the four skill slots. The name and the unlock condition are never up together: which
    // of them shows depends on whether the skill has been reached.
    struct Skill {
        Bound<Node> all, lock;
        Bound<MenuItemImage> icon;
        Bound<Label> name, condition;
        void show(const WeaponSkill&);
    };

    void loaded() override;
    // Redraws everything for this weapon; with celebrates set, the page below is told that a step
    // has just succeeded.
    void show(int64_t uuid, bool celebrates = false);
    void showTips(const ShenBing&);
    void choose(int growth);
    void helpClick() { mainScene().OpenSuperWeaponHelp(); }
    void ShenBingShowClick() { mainScene().OpenSuperWeaponShow(); }
    void tellOfSkill(int slot);
    void reburnClick();
    void ReturnButtonClick();
    void starGained(const STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE&);
    void stageRaised(const STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE&);
    void reborn(const STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_RESPONSE&);
    void awakened(const STRUCT_NCS_ROLE_SHENBING_JUEXING_RESPONSE&);
    void inscribed(const STRUCT_NCS_ROLE_SHENBING_INSCRIPTION_RTN&);
    void forged(const STRUCT_NCS_ROLE_SHENBING_FORGING_RTN&);
    void showForged();

    // Can resolve to null, so each method that follows it checks the result first.
    ItemRef<ShenBing> weapon_;
    // The page that is up. It decides which tips are hidden and whether a reply is celebrated.
    WeaponGrowth growth_ = WeaponGrowth::Stars;
    std::vector<int> valuesShown_;                   // before a stage they are the old ones
    STRUCT_NCS_ROLE_SHENBING_FORGING_RTN forged_;    // shown once the hammer has fallen
    WeaponPortrait portrait_{{*this, "spWeaponName"}, {*this, "spHeroName"}, {*this, "NodeHero"}, {*this, "SpineNode"}};
    WeaponMarks marks_{{*this, nullptr}, {*this, "spPromotion"}, {*this, "SWforge_img"}, {*this, "weaponstar_ccb"}};
    WeaponValues values_{{*this, "HeroAttack"}, {*this, "HeroDefend"}, {*this, "HeroHp"}, {*this, "HeroSpeed"}};
    Skill skills_[4]{
        {{*this, "NodeSkill1"}, {*this, "Mark_Locked1"}, {*this, "skill1"}, {*this, "Name_Skill1"}, {*this, "lblOpen1"}},
        {{*this, "NodeSkill2"}, {*this, "Mark_Locked2"}, {*this, "skill2"}, {*this, "Name_Skill2"}, {*this, "lblOpen2"}},
        {{*this, "NodeSkill3"}, {*this, "Mark_Locked3"}, {*this, "skill3"}, {*this, "Name_Skill3"}, {*this, "lblOpen3"}},
        {{*this, "NodeSkill4"}, {*this, "Mark_Locked4"}, {*this, "skill4"}, {*this, "Name_Skill4"}, {*this, "lblOpen4"}}};
    BIND(Node, NodeEffect_stage, tips_star, tips_forge, star_bubble_img, step_bubble_img, forge_bubble_img)
    BIND(MenuBiaoQian, tabs)
    BIND(MenuItemImage, forge_btn)
    BIND(SuperWeaponStrengthen, NodeStrengthen)
    BIND(WeaponSoulGuide, guide)
};
SCREEN(SuperWeapon)

void GameMainScene::enterSuperWeapon(int64_t weapon) {
    if (!serverAllows(Module::DivineWeapons)) return;
    // Checked before the page is fetched, so a uuid that the player doesn't own leaves the current
    // page as it is.
    if (!Role::self()->getShenBingByUUID(weapon)) return game.refuse("NO_HAVE_TIPS3");
    if (auto* s = page<SuperWeapon>()) {
        setCurrentLayerState(Page::DivineWeapon);
        showBar(true);
        runEnterActionByBlackLayer();
        // The view is filled before it becomes visible.
        s->initLayerShowByUUID(weapon);
        s->setVisible(true);
    }
}

void GameMainScene::enterSuperWeapon(int position) {
    if (!serverAllows(Module::DivineWeapons, "ClientModule_ShenBing")) return;
    const auto& lineup = Role::self()->lineup;
    // A negative position, one past the end and an empty place all give null. With 6 places, 0 to
    // 5 can hold a hero, and 6 gives null without reading past the end.
    const Hero* hero = position >= 0 && size_t(position) < lineup.size() ? lineup[size_t(position)].get() : nullptr;
    // An int64_t picks the overload that takes a uuid; a plain int would call this one again. No
    // hero means uuid 0, which is left to the ownership check there.
    enterSuperWeapon(hero ? hero->shenBing : int64_t(0));
}

void GameMainScene::OpenSuperWeaponHelp() {
    if (auto* s = pop<SuperWeaponHelp>(1, 142)) s->setVisible(true);
}

void showCollectionHint() {
    // Does nothing unless the weapon view is live, so the collection may call it without knowing
    // where it was opened from.
    if (auto* s = mainScene().live<SuperWeapon>()) s->setSuperWeaponGuide();
}

// ---- How it draws itself

void SuperWeapon::loaded() {
    // Set moving once, on loading; showTips() later only switches their visibility.
    for (Node* bubble : {&*star_bubble_img, &*step_bubble_img, &*forge_bubble_img}) bob(*bubble);
}

void SuperWeapon::initLayerShowByUUID(int64_t uuid) {
    // The tab only looks closed here; choose() is what keeps the player off the page.
    showAsClosed(*forge_btn, !FunctionInterface::isFunctionOpened(Building::WeaponForging, false));
    setSuperWeaponGuide();
    // Each opening starts on the stars page. It has to be set before show(), which reads it for
    // the tips and for the page below.
    growth_ = WeaponGrowth::Stars;
    tabs->defaultSelect(int(growth_), false);
    show(uuid);
}

void SuperWeapon::show(int64_t uuid, bool celebrates) {
    constexpr int stageLight = 234;
    weapon_ = uuid;
    const ShenBing* weapon = weapon_.get();
    // If the weapon can't be found, what was drawn before stays up, though weapon_ already holds
    // the new uuid.
    if (!weapon) return;
    portrait_.show(*weapon);
    marks_.show(*weapon);
    values_.show(*weapon);
    // Kept for the next stageRaised(), which compares them with the values after the stage.
    valuesShown_ = valuesOf(*weapon);
    const ShenBingJueXingTableData* awakening = weapons::awakeningOf(*weapon);
    // The effect follows the quality of the awakening: quality 3 plays swstage_3. Without an
    // awakening row the name is empty.
    loopIn(*NodeEffect_stage, stageLight, awakening ? format("swstage_%d", awakening->quality) : "");

    const std::vector<WeaponSkill> skills = skillsOf(*weapon);
    // The slots are fixed at four, while the list may be shorter: with two skills, slots 0 and 1
    // are filled and 2 and 3 hidden. The size is checked before skills[i] is read.
    for (size_t i = 0; Skill & slot : skills_) {
        slot.all->setVisible(i < skills.size());
        if (i < skills.size()) slot.show(skills[i]);
        ++i;
    }
    showTips(*weapon);
    NodeStrengthen->show(*weapon, growth_, celebrates);
}

void SuperWeapon::Skill::show(const WeaponSkill& skill) {
    // A picture that can't be created leaves the button with the one it had.
    if (Sprite* picture = Sprite::create(skill.row->skillIcon)) icon->setNormalImage(picture);
    name->setVisible(skill.reached);
    name->setString(skill.row->skillName);
    lock->setVisible(!skill.reached);
    condition->setVisible(!skill.reached);
    condition->setString(skill.row->unlockText);
}

// What waits on the pages that aren't up.
void SuperWeapon::showTips(const ShenBing& weapon) {
    // Filled by the call below, which takes them by position. All five are bool, so a swapped pair
    // would compile and light the wrong tab.
    bool awaken, stage, star, inscription, forge;
    Role::self()->isShenBingTipUp(weapon.info.uuid, awaken, stage, star, inscription, forge);
    // The stars tab carries two marks, one for a star and one for a stage, and the forging tab
    // likewise two, for an inscription and for forging; awakening has one. A tab's own marks are
    // hidden while its page is up. On the stars page with a stage and an awakening waiting, only
    // step_bubble_img shows.
    tips_star->setVisible(star && growth_ != WeaponGrowth::Stars);
    star_bubble_img->setVisible(stage && growth_ != WeaponGrowth::Stars);
    step_bubble_img->setVisible(awaken && growth_ != WeaponGrowth::Awakening);
    tips_forge->setVisible(inscription && growth_ != WeaponGrowth::Forging);
    forge_bubble_img->setVisible(forge && growth_ != WeaponGrowth::Forging);
}

// A hand points at the collection until he has been there.
void SuperWeapon::setSuperWeaponGuide() {
    const bool points = !Hero::isSuperWeaponCollectOpened();
    // Placed only when it isn't up yet, so a repeated call doesn't set up a hand that is already
    // pointing.
    if (points && !guide->isVisible()) guide->setdata(346, 611.2f, true);
    guide->setVisible(points);
}

// ---- What each tap does

void SuperWeapon::choose(int growth) {
    // When forging isn't open, growth_ keeps its old value and the next line puts the tabs back on
    // it: from awakening, a tap on closed forging ends on awakening again. That is why the tab is
    // selected from growth_ and not from the argument.
    if (WeaponGrowth(growth) != WeaponGrowth::Forging || functionOpen(Building::WeaponForging)) growth_ = WeaponGrowth(growth);
    tabs->defaultSelect(int(growth_), false);
    const ShenBing* weapon = weapon_.get();
    if (!weapon) return;
    showTips(*weapon);
    NodeStrengthen->show(*weapon, growth_);
}

void SuperWeapon::tellOfSkill(int slot) {
    const ShenBing* weapon = weapon_.get();
    // A missing weapon counts as one without skills, so the single size check below covers both
    // cases.
    const std::vector<WeaponSkill> skills = weapon ? skillsOf(*weapon) : std::vector<WeaponSkill>();
    if (size_t(slot) < skills.size()) mainScene().enterSuperWeaponSkill(skills[size_t(slot)].row, skills[size_t(slot)].reached);
}

void SuperWeapon::reburnClick() {
    constexpr int ofWeapon = 1;
    const ShenBing* weapon = weapon_.get();
    if (!weapon) return;
    if (weapons::canBeReborn(weapon->info)) mainScene().enterFightHeroInfo_Reburn(weapon_.uuid, ofWeapon);
    else toast("SHENBING_CAN_NOT_REBURN");
}

void SuperWeapon::ReturnButtonClick() {
    constexpr int weaponTab = 1, itsBag = 1;
    const ShenBing* weapon = weapon_.get();
    // Goes back to the hero that wears the weapon; one that nobody wears, or that is gone, leads
    // to the weapons in the bag.
    if (const int64_t owner = weapon ? weapon->info.ownerUuid : 0) mainScene().enterFightHeroInfo(owner, 0);
    else mainScene().enterEquipRecycle(true, weaponTab, itsBag);
}

// ---- What each reply does

void SuperWeapon::starGained(const STRUCT_NCS_ROLE_SHENBING_STAR_RESPONSE& r) {
    // Celebrated only while the stars page is up, since the reply may arrive after the player has
    // changed tabs; then the view is just redrawn. A failed result changes nothing.
    if (r.result == 0) show(r.shenBingUuid, growth_ == WeaponGrowth::Stars);
}

void SuperWeapon::stageRaised(const STRUCT_NCS_ROLE_SHENBING_JIE_RESPONSE& r) {
    if (!passed(r.result, {{9, "BAG_NEAR_FULL"}, otherwise(nullptr)})) return;
    Sound::playSound("Sound/itemlevelup.ogg");
    // Has to come before show(), which overwrites valuesShown_ with the new values. The other way
    // round, the window would get the same values as old and as new.
    mainScene().enterShenBingStarUp(r.shenBingUuid, valuesShown_);
    show(r.shenBingUuid);
}

void SuperWeapon::reborn(const STRUCT_NCS_ROLE_SHENBING_CHONGSHENG_RESPONSE& r) {
    if (!passed(r.result, {{4, "BAG_NEAR_FULL"}, otherwise(nullptr)})) return;
    mainScene().enterGiftBagPrompt(r.rewards);
    show(r.shenBingUuid);
}

void SuperWeapon::awakened(const STRUCT_NCS_ROLE_SHENBING_JUEXING_RESPONSE& r) {
    if (!passed(r.result, {{9, "BAG_NEAR_FULL"}, otherwise(nullptr)})) return;
    Sound::playSound("Sound/itemlevelup.ogg");
    // The uuid comes from the reply and not from weapon_, so the window and the redraw concern the
    // weapon that was really awakened.
    mainScene().enterSuperWeaponAdvanceCCB(r.shenBingUuid, r.rewards);
    show(r.shenBingUuid);
}

void SuperWeapon::inscribed(const STRUCT_NCS_ROLE_SHENBING_INSCRIPTION_RTN& r) {
    if (r.result == 0) show(r.shenBingUuid, growth_ == WeaponGrowth::Forging);
}

void SuperWeapon::forged(const STRUCT_NCS_ROLE_SHENBING_FORGING_RTN& r) {
    if (!passed(r.result, {{10, "BAG_NEAR_FULL"}, otherwise(nullptr)})) return;
    // Stored before show(), because that may start the celebration, and showForged() reads it when
    // weaponForged is heard.
    forged_ = r;
    show(r.shenBingUuid, growth_ == WeaponGrowth::Forging);
}

void SuperWeapon::showForged() {
    // Runs on the weaponForged signal, not on the reply, and so takes weapon and rewards from
    // forged_ rather than from whatever is shown by then.
    Sound::playSound("Sound/itemlevelup.ogg");
    mainScene().enterSWForgeUp(forged_.shenBingUuid, forged_.rewards);
}
