// The registered line-up of another player, and those of a team's four members.
#include "Classes/GameMain/Pvp/LeiTai/heads.h"
#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"
#include "Classes/GameMain/kit/Heroes/ZhenFaChange.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "protocol/tournament.h"

// One line-up in a dialog.
class LineUpView : public PopLayerInterface, public ScreenCore {
protected:
    // Fills the name, the formation and the eight hero cells. A formation of 0 means that none is
    // set: noFormation then takes the place of Change, which is not refreshed. Every call sets
    // both visibilities, so one dialog can show several line-ups in turn.
    void show(const std::string& name, const std::vector<PVP_LIST_INFO_HERO_INFO>& heroes, int formation) {
        lblName->setString(name);
        Change->held = true;
        Change->setVisible(formation != 0);
        noFormation->setVisible(formation == 0);
        if (formation != 0) Change->refreshDataWithFormation(formation, false);
        PVPHeroContrastItem{heroCells}.setData({.heroes = heroes});
    }

private:
    BIND(Label, lblName)
    BIND(Node, noFormation)
    BIND(ZhenFaChange, Change)
    BoundList<PVPHeroContrastListItem> heroCells{*this, "jifang%d", 1, 8};
};

// Adds nothing but a way to close it, and makes the protected show public so that GameMainScene
// can fill it.
class LT_array_1 : public Screen<LT_array_1, LineUpView> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::menuCallbackClose); }
    using LineUpView::show;

private:
    void menuCallbackClose() { dismiss(); }
};
SCREEN(LT_array_1)

class LT_array_team : public Screen<LT_array_team, LineUpView> {
public:
    static void describe(Spec& s) { s.click("closeClick", &Self::closeClick, "close"); }
    void setData(const std::vector<CrossLeiTaiTeamMemberInfoClient>&);

private:
    void choose(int member);
    void closeClick() { dismiss(); }

    // A copy, since taps on the heads read it long after the reply that brought the members is
    // gone.
    std::vector<CrossLeiTaiTeamMemberInfoClient> members_;
    BoundList<LT_head1> player{*this, "player%d", 1, 4};
    BoundList<Node> spArrow{*this, "spArrow%d", 1, 4};
};
SCREEN(LT_array_team)

void GameMainScene::enterLeiTaiArrayOne(const std::string& name, const std::vector<PVP_LIST_INFO_HERO_INFO>& heroes,
                                        int formation) {
    // Without a dialog there is nothing to fill, and the call has no effect.
    if (auto* s = pop<LT_array_1>(2)) {
        s->setVisible(true);
        s->show(name, heroes, formation);
    }
}

void GameMainScene::enterLeiTaiArrayTeam(const std::vector<CrossLeiTaiTeamMemberInfoClient>& members) {
    if (auto* s = pop<LT_array_team>(2)) {
        s->setOperatorState();
        s->setVisible(true);
        s->setData(members);
    }
}

void LT_array_team::setData(const std::vector<CrossLeiTaiTeamMemberInfoClient>& members) {
    // All four heads index the list below, so a shorter one is refused before anything changes.
    // From a longer one only the first four can be chosen.
    if (members.size() < size_t(player.size())) return;
    members_ = members;
    for (int i = 0; i < player.size(); ++i) {
        const CrossLeiTaiTeamMemberInfoClient& member = members_[size_t(i)];
        player[i]->setData(member.headId, member.level, member.name, member.power);
        // The head hands back its own index, so a tap on the third calls choose(2).
        player[i]->setTapped({this, &Self::choose}, i);
    }
    // Opens on the first member, so that the line-up below the heads is never left blank.
    choose(0);
}

// Moves the arrow to the member and shows his line-up through the base class. The index must lie
// within members_; setData guarantees that for the four heads.
void LT_array_team::choose(int member) {
    for (int i = 0; i < spArrow.size(); ++i) spArrow[i]->setVisible(i == member);
    const CrossLeiTaiTeamMemberInfoClient& chosen = members_[size_t(member)];
    show(chosen.name, chosen.heroes, chosen.formationId);
}
