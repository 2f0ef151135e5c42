// What a step has made of a weapon: a stage, an awakening, a forging.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Items/DivineWeapon/weapons.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"

namespace {

// The weapon at one of two awakenings.
struct Look {
    Bound<Sprite> icon;
    Bound<Label> name;
    // levelsAgo counts backwards from the present awakening: 0 is the current one, and 1 becomes
    // an offset of -1, the one before. The icon is set in either case, but without a row the name
    // and its colour stay as they were.
    void show(const ShenBing& weapon, int levelsAgo) {
        initShenBingIconWithUUID(*icon, weapon.info.uuid, -levelsAgo);
        const ShenBingJueXingTableData* row = weapons::awakeningOf(weapon, -levelsAgo);
        if (!row) return;
        name->setString(row->name);
        name->setColor(getItemColorByQuality(row->quality));
    }
};

// Plays a title in the holder after a delay in seconds. The name is captured as a bare pointer and
// read only when the delay is over, so it must live that long; the callers here pass string
// literals.
void playTitleSoon(Node& holder, float delay, const char* name) {
    // A title still waiting from an earlier call is cancelled and the holder emptied, so that two
    // never run on top of each other when a panel is filled again.
    holder.stopAllActions();
    holder.removeAllChildren();
    const auto play = [name](Node* n) { playTitleIn(*n, name); };
    holder.runAction(Sequence::create({DelayTime::create(delay), CallFunc::create(&holder, play)}));
}

}    // namespace

// ================================================================ A stage

class SWLvUp : public Screen<SWLvUp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::dismiss).click("menuCallbackClose", &Self::dismiss); }
    // Needs the four values from before the step, in the order of valuesOf: attack, armour, HP,
    // speed. The caller has to take them in time, since the weapon itself holds only the new ones
    // afterwards.
    void show(int64_t uuid, const std::vector<int>& before);

private:
    void loaded() override { setOperatorState(); }

    Look old_{{*this, "oldImage"}, {*this, "oldName"}}, new_{{*this, "newImage"}, {*this, "newName"}};
    // The old values stand here and the new ones in values_. Both are matched by position, so
    // their orders must stay the same.
    BoundList<Label> before_{*this, "heroAttrValue%d", 1, 4};
    WeaponValues values_{{*this, "heropreviewAttrValue1"},
                         {*this, "heropreviewAttrValue2"},
                         {*this, "heropreviewAttrValue3"},
                         {*this, "heropreviewAttrValue4"}};
    BIND(BitmapLabel, lblStarNum1_1, lblStarNum2_2)
    BIND(Node, NodeSpineTitle)
};
SCREEN(SWLvUp)

void GameMainScene::enterShenBingStarUp(int64_t weapon, const std::vector<int>& before) {
    // The panel is filled while still hidden. If none comes back, the result is simply not shown.
    if (auto* s = pop<SWLvUp>(1)) {
        s->show(weapon, before);
        s->setVisible(true);
    }
}

void SWLvUp::show(int64_t uuid, const std::vector<int>& before) {
    if (const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid)) {
        // Both sides show the present awakening, because a stage is told by the star numbers and
        // the values alone.
        old_.show(*weapon, 0);
        new_.show(*weapon, 0);
        // The weapon already has its new level, and the number shown is one less than the level. A
        // weapon that has just reached level 5 therefore goes from 3 to 4.
        lblStarNum1_1->setString("%d", weapon->info.level - 2);
        lblStarNum2_2->setString("%d", weapon->info.level - 1);
        values_.show(*weapon);
    }
    // A list of any other length is ignored, which keeps the index within before and leaves the
    // labels alone.
    if (std::ssize(before) == before_.size())
        for (int i = 0; i < before_.size(); ++i) before_[i]->setString("%d", before[size_t(i)]);
    // Played even when the weapon isn't found, as the panel opens all the same.
    playTitleSoon(*NodeSpineTitle, 0.15f, "roleupstar");
}

// ================================================================ An awakening

class SuperWeaponAdvanceCCB : public Screen<SuperWeaponAdvanceCCB, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOK", &Self::dismiss); }
    void setData(int64_t uuid, const std::vector<RewardItem>&);

private:
    void loaded() override { setOperatorState(); }
    // Expects two neighbouring awakenings of one weapon, the older first.
    void compare(const ShenBingJueXingTableData& before, const ShenBingJueXingTableData& after);

    Look old_{{*this, "icon1"}, {*this, "name1"}}, new_{{*this, "icon2"}, {*this, "name2"}};
    BIND(Sprite, EXlvsp, Afterlvsp, spEXSkill, spEXSkill_before, spExSkill_after)
    BIND(Label, attr, EXColor, AfterColor, lblNewSkill, lblSkill_before, lblSkill_after)
    BIND(Node, NodeQuality, NodeSkill, NodeSkillUP, NodeBack, NodeSpineTitle)
    BIND(NewScrollViewV2, list)
};
SCREEN(SuperWeaponAdvanceCCB)

void GameMainScene::enterSuperWeaponAdvanceCCB(int64_t weapon, const std::vector<RewardItem>& rewards) {
    if (auto* s = pop<SuperWeaponAdvanceCCB>(1, 140)) {
        s->setData(weapon, rewards);
        s->setVisible(true);
    }
}

// Runs after the awakening, so the weapon's current row is the result and the offset -1 gives the
// state before it.
void SuperWeaponAdvanceCCB::setData(int64_t uuid, const std::vector<RewardItem>& rewards) {
    const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid);
    const ShenBingJueXingTableData *before = weapon ? weapons::awakeningOf(*weapon, -1) : nullptr,
                                   *after = weapon ? weapons::awakeningOf(*weapon) : nullptr;
    // With either row missing the comparison is left out as a whole, but the rewards and the title
    // still appear.
    if (before && after) {
        old_.show(*weapon, 1);
        new_.show(*weapon, 0);
        compare(*before, *after);
    }
    showRewardsInRow(*list, *NodeBack, rewards);
    playTitleSoon(*NodeSpineTitle, 0.19f, "rolestarstep");
}

void SuperWeaponAdvanceCCB::compare(const ShenBingJueXingTableData& before, const ShenBingJueXingTableData& after) {
    // Only the first addition of a row counts, and a row without additions counts as 0.
    const auto bonus = [](const auto& row) { return row.additions.empty() ? 0.0 : double(row.additions.front().value); };
    EXlvsp->initWithFile(before.picture);
    Afterlvsp->initWithFile(after.picture);
    // The gain, not the new total: from 12 to 15 the text says 3.
    attr->setString(textOf("ADD_ATTR_NAME_TYPE", bonus(after) - bonus(before)));
    // A rise in quality shows the part for a new skill, and an awakening within the same quality
    // shows the old and the new state of one skill. Exactly one of NodeSkill and NodeSkillUP is
    // visible.
    const bool newQuality = after.quality > before.quality;
    NodeQuality->setVisible(newQuality);
    NodeSkill->setVisible(newQuality);
    NodeSkillUP->setVisible(!newQuality);
    for (const auto& [label, row] : {std::pair{&*EXColor, &before}, {&*AfterColor, &after}}) {
        label->setString(row->qualityName);
        label->setColor(getItemColorByQuality(row->quality));
    }
    // Both parts are filled whichever is visible, so neither keeps texts from an earlier weapon.
    spEXSkill->initWithFile(after.skillIcon);
    lblNewSkill->setString(after.skillName);
    spEXSkill_before->initWithFile(before.skillIcon);
    lblSkill_before->setString(before.skillName);
    spExSkill_after->initWithFile(after.skillIcon);
    lblSkill_after->setString(after.skillName);
}

// ================================================================ A forging

class SWForgeUp : public Screen<SWForgeUp, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("qianghuaBtn_handler", &Self::dismiss); }
    // To be called once the weapon holds its new forging stage, as the old one is reckoned back
    // from it.
    void show(int64_t uuid, const std::vector<RewardItem>&);

private:
    void loaded() override { setOperatorState(); }

    Look old_{{*this, "oldImage"}, {*this, "oldName"}}, new_{{*this, "newImage"}, {*this, "newName"}};
    BIND(Sprite, forge_img1, forge_img2)
    BIND(Label, DR_txt)
    BIND(Node, NodeBack, NodeSpineTitle)
    BIND(NewScrollViewV2, list)
};
SCREEN(SWForgeUp)

void GameMainScene::enterSWForgeUp(int64_t weapon, const std::vector<RewardItem>& rewards) {
    if (auto* s = pop<SWForgeUp>(1)) {
        s->show(weapon, rewards);
        s->setVisible(true);
    }
}

void SWForgeUp::show(int64_t uuid, const std::vector<RewardItem>& rewards) {
    if (const ShenBing* weapon = Role::self()->getShenBingByUUID(uuid)) {
        const int stage = weapon->info.forgingStage;
        // The two looks are the same on purpose of the data: both take the present awakening, and
        // only the forging pictures below tell the stages apart.
        old_.show(*weapon, 0);
        new_.show(*weapon, 0);
        // At stage 3 the left picture shows 2 and the right one 3.
        showForging(*forge_img1, stage - 1);
        showForging(*forge_img2, stage);
        // The table holds the reduction as a fraction, and the text takes it in per cent: 0.05
        // becomes 5. A stage without a row leaves the text unchanged.
        if (const auto* row = ShenBingForgingAssist::getTableDataByForgingLv(weapon->info.itemId, stage))
            DR_txt->setString(textOf("SW_FORGE_ATTR_TIP", stage, double(row->damageReduction) * 100));
    }
    showRewardsInRow(*list, *NodeBack, rewards);
    playTitleSoon(*NodeSpineTitle, 0.19f, "shenzhu");
}
