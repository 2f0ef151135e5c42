/*
 * Queues opened skills for the role and announces them one after another in a single notice, and
 * fills a tip with the words of a skill. insertSkillID adds to the set, announceSkills opens the
 * notice, and its taps fetch the rest through takeNext.
 */
#include "Classes/GameMain/Heroes/SkillStar/skillNotices.h"

#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"

SCREEN(SkillStarOpen)
SCREEN(SkillInfo)

struct OpenedSkills : std::set<int> {};
ROLE_STATE(OpenedSkills)

void insertSkillID(int id) { role<OpenedSkills>().insert(id); }

static bool takeNext(SkillStarOpen& notice) {
    auto& waiting = role<OpenedSkills>();
    while (!waiting.empty()) {
        const int next = *waiting.begin();
        // Erased before it is shown, so a skill without a row or a usable icon is skipped for good
        // and can't hold up the others.
        waiting.erase(next);
        if (notice.setSkillID(next)) return true;
    }
    return false;
}

void announceSkills() {
    if (role<OpenedSkills>().empty()) return;
    auto* notice = mainScene().pop<SkillStarOpen>(3, -1);
    // If no notice could be opened, takeNext isn't called and the skills go on waiting.
    if (notice && takeNext(*notice)) notice->setVisible(true);
}

bool SkillStarOpen::setSkillID(int id) {
    const SkillTableData* row = SkillTableData::getById(id);
    if (!row || !spSkill->initWithFile(row->icon)) return false;
    lblSkill->setString(row->name);
    return true;
}

void SkillStarOpen::touchLayer() {
    // The tap reaches the base class just when nothing more could be shown.
    if (!takeNext(*this)) PopLayerInterface::touchLayer();
}

void SkillInfo::setData(int skillId, bool pvp) {
    const auto* duel = pvp ? PvpSkillTableData::getById(skillId) : nullptr;
    const auto* battle = pvp ? nullptr : SkillTableData::getById(skillId);
    skillName->setString(duel ? duel->name : battle ? battle->name : "");
    skillTip->setString(duel ? duel->description : battle ? battle->description : "");
    pvpSkillType->setVisible(pvp);
    pveSkillType->setVisible(!pvp);
}
