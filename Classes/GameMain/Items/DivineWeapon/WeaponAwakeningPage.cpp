// An awakening uses up other weapons. It raises a skill or, with a new quality, opens the next one.
#include "Classes/GameMain/Items/DivineWeapon/GrowthPage.h"

#include "Classes/GameMain/kit/Strengthen/precious.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ShenBing.h"
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"

class WeaponAwakeningPage : public Screen<WeaponAwakeningPage>, public GrowthPage {
public:
    static void describe(Spec& s) { s.click("menuCallbackPromote", &Self::awaken); }
    void show(const ShenBing&) override;

private:
    void compare(const ShenBingJueXingTableData& now, const ShenBingJueXingTableData& next);
    void awaken();

    // Remembered by reference with its uuid. The weapon may be gone by the time of a tap, so
    // awaken() tests what get() returns.
    ItemRef<ShenBing> weapon_;
    BIND(Node, NodeBreak, NodeQuilty, NodeSkillUnlock, NodeSkillUP, NodeJieTop)
    BIND(Label, lblOldStage, lblNewStage, weaponbuff_txt, EXColor, AfterColor, lblNewSkill, lblSkillName_before,
         lblSkillName_after)
    BIND(Sprite, arrowStage, arrowColor, spNewSkill, spSkill_before, arrowSkill, spSkill_after)
    BIND(MaterialSlots, slots)
};
SCREEN(WeaponAwakeningPage)

void WeaponAwakeningPage::show(const ShenBing& weapon) {
    weapon_ = &weapon;
    // The second argument looks one awakening ahead. No row there means that the weapon is at the
    // top.
    const ShenBingJueXingTableData *now = weapons::awakeningOf(weapon), *next = weapons::awakeningOf(weapon, 1);
    NodeJieTop->setVisible(!next);
    // The comparison needs both rows. If just the current one is missing, neither this node nor
    // the one for the top is shown.
    NodeBreak->setVisible(now && next);
    if (!now || !next) return;
    compare(*now, *next);

    std::vector<MaterialNeed> needs;
    // The price of a step stands in the row of the present awakening, not in the one it leads to.
    // The order of the needs becomes the order of the slots, which awaken() sends as 0 and 1.
    for (const ShenBingJueXingNeedItem& need : now->materials) needs.push_back(slotFor(weapon, weapons::needOf(need)));
    slots->setNeeds(PickFor::WeaponAwakening, needs);
}

// Takes the first addition alone to stand for the row. A row without additions counts as 0.
static float bonusOf(const ShenBingJueXingTableData& row) { return row.additions.empty() ? 0 : row.additions.front().value; }

static void showSkill(Sprite& icon, Label& name, const ShenBingJueXingTableData& row) {
    icon.initWithFile(row.skillIcon);
    name.setString(row.skillName);
}

static void showQuality(Label& label, const ShenBingJueXingTableData& row) {
    label.setString(row.qualityName);
    label.setColor(getItemColorByQuality(row.quality));
}

void WeaponAwakeningPage::compare(const ShenBingJueXingTableData& now, const ShenBingJueXingTableData& next) {
    lblOldStage->setString(now.stage);
    lblNewStage->setString(next.stage);
    // Shows the gain, not the new total: from 15 to 20 it reads "+5%". The values are percentages
    // already, so nothing is multiplied here.
    weaponbuff_txt->setString("+%.f%%", bonusOf(next) - bonusOf(now));
    // Decides between the two views of the skill: a higher quality, say 3 to 4, shows one skill
    // being unlocked, and an equal one shows the skill before and after. Both views are filled
    // below whichever is visible.
    const bool newQuality = now.quality < next.quality;
    NodeQuilty->setVisible(newQuality);
    NodeSkillUnlock->setVisible(newQuality);
    NodeSkillUP->setVisible(!newQuality);
    showQuality(*EXColor, now);
    showQuality(*AfterColor, next);
    showSkill(*spNewSkill, *lblNewSkill, next);
    showSkill(*spSkill_before, *lblSkillName_before, now);
    showSkill(*spSkill_after, *lblSkillName_after, next);
    // Whatever belongs to the next awakening blinks, while the present values stay still. The list
    // names its type because labels and sprites are different pointer types, from which none could
    // be deduced.
    for (Node* news :
         std::initializer_list<Node*>{&*arrowStage, &*lblNewStage, &*weaponbuff_txt, &*arrowColor, &*AfterColor, &*spNewSkill,
                                      &*lblNewSkill, &*arrowSkill, &*spSkill_after, &*lblSkillName_after})
        blink(*news);
}

void WeaponAwakeningPage::awaken() {
    const ShenBing* weapon = weapon_.get();
    if (!weapon) return;
    // The top is tested before the slots: there show() returns without setting needs, so the slots
    // may still hold those of an earlier weapon.
    if (!weapons::awakeningOf(*weapon, 1)) toast("SHENBING_PROMOTE_MAX");
    else if (!slots->isFilled()) toast("GemLvup_not_enough");
    else
        confirmUse(slots->chosen(), *this, STRUCT_NCS_ROLE_SHENBING_JUEXING{weapon_.uuid, slots->chosen(0), slots->chosen(1)},
                   {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBING_JUEXING Error!"});
}
