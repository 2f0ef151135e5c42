// Who may join the guild. Closing saves it.
#include "Classes/GameMain/Guild/Hall/hall.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"

// The arrows change a local copy of the terms and send nothing. The one request goes out on
// closing, if the copy differs from what the dialog opened with.
class AssociationManageSet : public Screen<AssociationManageSet, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("leftTypeBtn", &Self::stepMode, "leftType", -1)
            .click("rightTypeBtn", &Self::stepMode, "rightType", 1)
            .click("leftGradeBtn", &Self::lowerLevel, "leftGrade")
            .click("rightGradeBtn", &Self::raiseLevel, "rigthGrade")
            .click("guanbi", &Self::saveAndClose);
    }
    void show();

private:
    struct Terms {
        int mode = 0, level = 0;
        // Lets saveAndClose compare mode and level in one go; a field added here is compared too.
        bool operator==(const Terms&) const = default;
    };
    void refresh();
    void stepMode(int by);
    void lowerLevel();
    void raiseLevel();
    void saveAndClose();

    Terms before_, terms_;
    BIND(Label, type, grade)
};
SCREEN(AssociationManageSet)

void GameMainScene::enterAssociationManageSet() {
    if (auto* s = showLocked<AssociationManageSet>(2, 56)) s->show();
}

void AssociationManageSet::show() {
    // Both start equal, so closing without a change sends nothing.
    before_ = terms_ = {.mode = ownGuild().joinMode, .level = ownGuild().joinLevel};
    refresh();
}

void AssociationManageSet::refresh() {
    type->setString(joinModeText(terms_.mode));
    grade->setString("%d", terms_.level);
}

// ---- What each tap does

void AssociationManageSet::stepMode(int by) {
    // Added in 64 bits so that the sum cannot overflow, then held between Open and Closed. A step
    // beyond either end stays there and does not wrap round.
    terms_.mode = int(std::clamp<int64_t>(int64_t(terms_.mode) + by, JoinMode::Open, JoinMode::Closed));
    refresh();
}

void AssociationManageSet::lowerLevel() {
    // Lifting the level to one above the lowest before taking one off stops it at the lowest. If
    // that were 10, then 12 gives 11, and 10 gives 11 - 1 = 10.
    terms_.level = std::max(terms_.level, guilds::lowestJoinLevel + 1) - 1;
    refresh();
}

void AssociationManageSet::raiseLevel() {
    // The guild's own level sets the top. With topGrade 50, 30 becomes 31 and 50 becomes min(50,
    // 49) + 1 = 50; a level already above comes down to 50. Without a table row the level stays as
    // it is.
    if (const FamilyTableData* guildLevel = RoleAssist::getFamilyDataByExp(ownGuild().exp))
        terms_.level = std::min(terms_.level, guildLevel->topGrade - 1) + 1;
    refresh();
}

void AssociationManageSet::saveAndClose() {
    dismiss();
    // Stepping away and back again counts as no change, since values are compared and not taps.
    if (terms_ != before_) mainScene().NCEditFamilySet(terms_.level, terms_.mode);
}

// ---- What the reply does

static void showSaved(const STRUCT_NS_FAMILY_EDIT_SET& r) { toast(r.result == 0 ? "FAMILY_OPERATOR_SUCCEED" : "FAMILY_JOB_ERR"); }
static const SceneRows shown{showSaved};
