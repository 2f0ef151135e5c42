// The melee on its fighting days: the three best, the player's own score, and the ways to attack and to defend.
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/RoleMelee.h"
#include "Classes/GameMain/Pvp/Ladder/ladder.h"
#include "Classes/GameMain/Pvp/Melee/MeleePage.h"
#include "Classes/GameMain/Pvp/PvpCrossServer/crossserver.h"
#include "Classes/GameMain/Pvp/clocks.h"
#include "Classes/GameMain/kit/Results/RankRows.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/MeleeRules.h"
#include "base/Machine.h"

// Draws the main page of the fighting days from RoleMelee and turns its taps into requests or
// other layers. setData fills the best three and the player's own line from the stored enter
// reply, then calls updateEndTime. That method also runs every second, so the clock and the
// buttons follow the time of day without a new reply. Taps on the best three go through explain,
// which looks the player up again in the same stored list that was drawn.
static const RoleMelee& model() { return role<RoleMelee>(); }

class PvpRandomLayer_top : public Screen<PvpRandomLayer_top, MeleePage> {
public:
    static void describe(Spec& s) {
        MeleePage::describe(s);
        s.clickEach("click%d", 1, 3, &Self::explain)
            .click("OnStartClick", &Self::OnStartClick, "start_btn")
            .click("OnDefClick", &Self::OnDefClick, "def_btn")
            .click("OnInfoBtnClick", &Self::OnInfoBtnClick, "info_btn")
            .click("OnScoreBtnClick", &Self::OnScoreBtnClick, "score_btn")
            .click("OnHelpBtnClick", &Self::OnHelpBtnClick, "help_btn")
            .click("backBtnClick", &Self::backBtnClick, "close_btn")
            .dot("info_tips", &melee::logIsNew)
            .dot("rank_tips", &melee::rewardWaits);
    }
    void setData() override;

private:
    // The tick reads the role's data and the server's time, nothing kept by setData, so it can run
    // independently of it.
    void loaded() override { every(1, &Self::updateEndTime); }
    void updateEndTime();
    void explain(int place);
    void OnStartClick() { request(STRUCT_NCS_ROLE_CROSS_MELEE_ATTACK{}, {.wait = true}); }
    void OnDefClick() { request(STRUCT_NCS_ROLE_CROSS_MELEE_DEFIND{}, {.wait = true}); }
    void OnInfoBtnClick() { request(STRUCT_NCS_ROLE_CROSS_MELEE_LOG{}, {.wait = true}); }
    void OnScoreBtnClick() { mainScene().enterPvpRandomRankLayer(); }
    void OnHelpBtnClick() { mainScene().enterPvpRandomHelpLayer(); }
    void backBtnClick() { mainScene().enterContestPvpChooseLayer(); }

    void showBest(int i, const CrossMeleeRoleInfo&);

    // These names hold no number, so they are bound one by one; the index still matches the
    // numbered lists below.
    Bound<Node> best[3] = {{*this, "first"}, {*this, "second"}, {*this, "third"}};
    BoundList<Node> NodeQ{*this, "NodeQ%d", 1, 3}, NodeKing{*this, "NodeKing%d", 1, 3}, NodeTitle{*this, "NodeTitle%d", 1, 3},
        selfNode{*this, "selfNode%d", 1, 3};
    BoundList<Label> playerName{*this, "playerplayerName%d", 1, 3}, level{*this, "playerplayerLevel%d", 1, 3},
        server{*this, "pveBangName%d", 1, 3}, score{*this, "goodCount%d", 1, 3};
    BoundList<BitmapLabel> power{*this, "playerplayerFightPoint%d", 1, 3};
    BIND(Label, lblRank_me, lblScoreCount_me, timeleft_txt)
    BIND(Node, timeleft, battleEnd, rest_img, battle_tips, changed_img)
    BIND(MenuItem, start_btn, def_btn)
};
SCREEN(PvpRandomLayer_top)

void GameMainScene::enterPvpRandomFightLayer() {
    if (auto* s = page<PvpRandomLayer_top>()) {
        s->setVisible(true);
        s->setData();
    }
}

// ---- How it draws itself

void PvpRandomLayer_top::showBest(int i, const CrossMeleeRoleInfo& lord) {
    showRoleSpineByHeadId(NodeQ[i].get(), NodeKing[i].get(), lord.headId);
    showTitleById(*NodeTitle[i], lord.titleId);
    // Ranks count from 1 and i from 0: own rank 2 marks i = 1, and a rank of 0 marks nobody.
    selfNode[i]->setVisible(model().entry.ownRank == i + 1);
    playerName[i]->setString(lord.name);
    level[i]->setString("%d", lord.level);
    crossServer::showZone(*server[i], lord.zoneId);
    score[i]->setString("%d", lord.score);
    power[i]->setString("%d", lord.power);
}

void PvpRandomLayer_top::setData() {
    MeleePage::setData();
    const STRUCT_NCS_ROLE_CROSS_MELEE_ENTER_RTN& entry = model().entry;
    lblRank_me->setString(rankText(entry.ownRank));
    lblScoreCount_me->setString("%d", entry.ownScore);
    for (size_t i = 0; i < std::size(best); ++i) {
        // With fewer than three best players the remaining places are hidden and keep their old
        // content.
        const bool present = i < entry.top.size();
        best[i]->setVisible(present);
        if (present) showBest(int(i), entry.top[i]);
    }
    // The buttons depend on the entry as well as on the time, so they are set at once and not only
    // at the next tick.
    updateEndTime();
}

// For the last ten minutes of the day nobody fights.
void PvpRandomLayer_top::updateEndTime() {
    constexpr int hour = 23, minute = 50;
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    // Counted in 64 bits and never below 0: an end 90 seconds ahead gives 90, one that passed 5
    // seconds ago gives 0.
    const int64_t left = std::max<int64_t>(model().season.startTime + int64_t{melee::length} - now, 0);
    std::tm time{};
    machine->local(now, time);
    // The rest lasts from 23:50 through 23:59; at 23:49 and at 00:00 rests is false. On the last
    // day less than melee::day is left, so over is true then.
    const bool rests = time.tm_hour == hour && time.tm_min >= minute, over = left < melee::day;
    timeleft->setVisible(!rests);
    timeleft_txt->setVisible(!rests);
    timeleft_txt->setString(timeLeftText("PVPTOPBATTLE_ENDTIME", left));
    // In the rest one of these two stands in place of the clock: the pause on earlier days, the
    // end on the last. Outside the rest both are hidden, even when over is true.
    rest_img->setVisible(rests && !over);
    battleEnd->setVisible(rests && over);

    // Whoever has not joined sees neither button at any hour, and so none of the hints that hang
    // on them.
    const bool fights = model().entry.joined && !rests;
    start_btn->setVisible(fights);
    def_btn->setVisible(fights);
    // The hint stays while attacks are left today; the start button itself does not depend on that
    // count.
    battle_tips->setVisible(fights && model().attacksToday < melee::fightsADay);
    changed_img->setVisible(fights && !model().changedHeroes.empty());
}

// ---- What each tap does

void PvpRandomLayer_top::explain(int place) {
    const std::vector<CrossMeleeRoleInfo>& top = model().entry.top;
    // Places count from 1. With two best players a tap on place 3 ends here, and place 2 reads
    // top[1].
    if (size_t(place) > top.size()) return;
    const CrossMeleeRoleInfo& lord = top[size_t(place) - 1];
    // An entry without a positive role id stands for nobody whose details could be asked for.
    if (lord.roleId <= 0) return;
    // Only the player's own entry with key 0 ends in the toast. With another key even his own
    // entry is asked for like anyone else's.
    if (ladder::isOwn(lord.zoneId, lord.roleId) && lord.key == 0) return toast("PVPTOPBATTLE_MYSELF");
    request(STRUCT_NCS_ROLE_CROSS_MELEE_ROLE_DETAILS{lord.zoneId, lord.roleId, lord.key}, {.wait = true});
}
