/*
 * Shows the role's skills in three lists, with a slot for the equipped one of each kind, and lets
 * the player change it. A tap on a cell goes through choose, which opens SkillStarInfo2 for a
 * closed skill and SkillStarInfo3 for an open one; the latter's button calls back into equipSkill.
 * That method writes the role, redraws slot and list and tells the server. shown_ remembers what
 * the slots hold, so a refresh with unchanged skills sends nothing.
 */
#include "Classes/GameMain/Heroes/SkillStar/SkillLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Heroes/SkillStar/skillNotices.h"
#include "Classes/GameMain/Heroes/SkillStar/skillstars.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "protocol/role.h"

SCREEN(SkillLayer)

// ---- What there is to know about a skill

class SkillStarInfo1 : public Screen<SkillStarInfo1> {
public:
    static void describe(Spec& s) { s.file("SkillStarinfo1"); }
    void setSkillID(int id);

private:
    BIND(Sprite, spSkill)
    BIND(Label, lblSkill, lblHarmRate, lblCD, lblOperation, lblDetail)
};
SCREEN(SkillStarInfo1)

// One that no star has opened yet.
class SkillStarInfo2 : public Screen<SkillStarInfo2, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.file("SkillStarinfo2").click("menuCallbackClose", &Self::close); }
    void setSkillID(int id);

private:
    void close() { dismiss(); }
    BIND(SkillStarInfo1, ccbInfo)
    BIND(Label, lblCondition)
};
SCREEN(SkillStarInfo2)

class SkillStarInfo3 : public Screen<SkillStarInfo3, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.file("SkillStarinfo3").click("menuCallbackClose", &Self::close).click("miPutOnClick", &Self::equip, "miPutOn");
    }
    void setSkillID(int id, const Callback<int>& equips);    // without it the skill is only shown

private:
    void close() { dismiss(); }
    void equip();

    int skillId_ = 0;
    Callback<int> equips_;
    BIND(SkillStarInfo1, ccbInfo)
    BIND(MenuItem, miPutOn)
};
SCREEN(SkillStarInfo3)

// A skill of a list.
class SkillStarSkill : public Screen<SkillStarSkill> {
public:
    static void describe(Spec& s) { s.click("skillClick", &Self::tapped, "skill"); }
    void show(const RoleSkill&, const SkillTableData&, bool equipped);
    Callback<int> chosen;

private:
    void tapped() { chosen(skillId_); }

    int skillId_ = 0;
    BIND(MenuItemImage, skill)
    BIND(Label, lblName, lblEquipped)
};
SCREEN(SkillStarSkill)

void SkillLayer::describe(Spec& s) {
    // The last number is the kind, 0 to 2. It is also the index into shown_, slot_, up_, down_ and
    // list_, so one handler serves all three columns.
    s.click("menuCallbackA", &Self::openSlot, "miSkillA", 0)
        .click("menuCallbackB", &Self::openSlot, "miSkillB", 1)
        .click("menuCallbackC", &Self::openSlot, "miSkillC", 2)
        .click("menuCallbackAUp", &Self::scrollUp, {}, 0)
        .click("menuCallbackBUp", &Self::scrollUp, {}, 1)
        .click("menuCallbackCUp", &Self::scrollUp, {}, 2)
        .click("menuCallbackADown", &Self::scrollDown, {}, 0)
        .click("menuCallbackBDown", &Self::scrollDown, {}, 1)
        .click("menuCallbackCDown", &Self::scrollDown, {}, 2);
}

// ---- How they draw themselves

static int equippedOf(int kind) {
    // Anything but 0 and 1 reads the third slot, so callers have to keep kind below kinds.
    const Role& player = *Role::self();
    return kind == 0 ? player.skillAId : kind == 1 ? player.skillBId : player.skillCId;
}

void SkillLayer::refresh() {
    for (int kind = 0; kind < kinds; ++kind) {
        equipSkill(equippedOf(kind));
        // equipSkill returns early when the slot is unchanged, so the list is filled here as well,
        // to show skills opened since.
        fillList(kind);
    }
    announceSkills();
}

void SkillLayer::fillList(int kind) {
    // Skills without a table row are left out. The leading :: below is needed, because this method
    // hides the global fillList.
    std::vector<std::pair<RoleSkill, const SkillTableData*>> skills;
    for (const RoleSkill& skill : Role::self()->roleSkillGroups[kind])
        if (const SkillTableData* row = SkillTableData::getById(skill.id)) skills.emplace_back(skill, row);
    ::fillList<SkillStarSkill>(*list_[kind], skills, [&](SkillStarSkill& cell, const auto& skill) {
        cell.show(skill.first, *skill.second, skill.first.id == equippedOf(kind));
        cell.chosen = {this, &Self::choose};
    });
}

// The player moves the lists by himself, too.
void SkillLayer::showArrows() {
    for (int kind = 0; kind < kinds; ++kind) {
        // The offset runs from its minimum, at the top of the list, up to 0 at its end. With a
        // minimum of -400, an offset of -400 enables just the down arrow, and -100 enables both.
        const float y = list_[kind]->getContentOffset().y;
        up_[kind]->setEnabled(y > list_[kind]->minContainerOffset().y);
        down_[kind]->setEnabled(y < 0);
    }
}

void SkillStarSkill::show(const RoleSkill& own, const SkillTableData& row, bool equipped) {
    constexpr Color closed{64, 64, 64};
    skillId_ = own.id;
    if (Sprite* icon = Sprite::create(row.icon)) skill->setNormalImage(icon);
    // A closed skill is darkened but keeps its tap, since choose then shows how to open it.
    skill->setColor(own.open ? white : closed);
    lblName->setString(row.name);
    lblEquipped->setVisible(equipped);
}

void SkillStarInfo1::setSkillID(int id) {
    static constexpr const char* kinds[] = {"SKILL_STAR_TYPE_A", "SKILL_STAR_TYPE_B", "SKILL_STAR_TYPE_C"};
    int group = 0;
    const SkillTableData* row = SkillTableData::getById(id);
    const RoleSkill* skill = Role::self()->GetRoleSkill(id, &group);
    // Without a table row or an entry in the role, the labels keep what they had.
    if (!row || !skill) return;
    spSkill->initWithFile(row->icon);
    lblSkill->setString(row->name);
    // A damageFactor of 1.25 reads 125.0%.
    lblHarmRate->setString("%0.1f%%", double(row->damageFactor) * 100);
    lblCD->setString(textOf("SKILL_STAR_CD", skill->cd));
    lblOperation->setString(size_t(group) < std::size(kinds) ? textOf(kinds[group]) : "-");
    lblDetail->setString(row->description);
}

void SkillStarInfo2::setSkillID(int id) {
    ccbInfo->setSkillID(id);
    // The search goes through all chapters: if several opened the skill, the last one would be
    // named, and if none does, the label keeps its text.
    for (const auto* chapter : skillStars::chapters()) {
        const auto star = std::ranges::find(chapter->stars, id, &SkillStar::skillId);
        if (star != chapter->stars.end())
            lblCondition->setString(textOf("SKILL_STAR_SKILL_AT_WITCH_STAR", chapter->name, int(star - chapter->stars.begin())));
    }
}

void SkillStarInfo3::setSkillID(int id, const Callback<int>& equips) {
    skillId_ = id;
    equips_ = equips;
    ccbInfo->setSkillID(id);
    // An empty callback hides the button, so that equip isn't reached with nothing to call.
    miPutOn->setVisible(bool(equips));
}

// ---- What each tap does

template<class Dialog> static Dialog* open() {
    auto* dialog = mainScene().pop<Dialog>(1);
    if (dialog) dialog->setVisible(true);
    return dialog;
}

void SkillLayer::openSlot(int kind) {
    // 0 means that equipSkill has not yet accepted a skill for this slot.
    if (!shown_[kind]) return;
    if (auto* info = open<SkillStarInfo3>()) info->setSkillID(shown_[kind], {});
}

void SkillLayer::choose(int skillId) {
    if (!Role::self()->isRoleSkillOpen(skillId)) {
        if (auto* info = open<SkillStarInfo2>()) info->setSkillID(skillId);
    } else if (auto* info = open<SkillStarInfo3>()) {
        info->setSkillID(skillId, {this, &Self::equipSkill});
    }
}

void SkillStarInfo3::equip() {
    equips_(skillId_);
    dismiss();
}

constexpr float oneSkill = 140;
// The direction is that of the content, which moves down to bring the earlier skills into view.
void SkillLayer::scrollUp(int kind) { list_[kind]->setOffsetByType(NewScrollView::Down, oneSkill); }
void SkillLayer::scrollDown(int kind) { list_[kind]->setOffsetByType(NewScrollView::Up, oneSkill); }

// The server keeps it as a value of the role, and answers with nothing else. The first page that opens tells it all three.
void SkillLayer::equipSkill(int skillId) {
    Role& player = *Role::self();
    int kind = 0;
    const RoleSkill* skill = player.GetRoleSkill(skillId, &kind);
    // A skill that the role doesn't have is dropped, and so is a kind that would index past the
    // arrays.
    if (!skill || kind >= kinds) return;
    // The role is written before the comparison below, so a changed cd is taken over even when the
    // skill itself stays the same.
    if (kind == 0) player.skillAId = skillId, player.skillACd = float(skill->cd);
    if (kind == 1) player.skillBId = skillId, player.skillBCd = float(skill->cd);
    if (kind == 2) player.setSkillC(skillId);
    // The exchange stores the new id and hands back the old one. If they match, there is nothing
    // to redraw or to send; as shown_ starts at 0, the first real skill of a kind gets through.
    if (std::exchange(shown_[kind], skillId) == skillId) return;

    const SkillTableData* row = SkillTableData::getById(skillId);
    if (Sprite* icon = row ? Sprite::create(row->icon) : nullptr) slot_[kind]->setNormalImage(icon);
    // This has to follow the writing of the role, from which the cells take their equipped mark.
    fillList(kind);
    // The role values of the three kinds have to be consecutive, as kind 2 is sent as RV_SKILL_A +
    // 2.
    request(STRUCT_NS_ROLE_VALUE{uint8_t(RV_SKILL_A + kind), skillId});
}
