// Several opponents are plundered in a row, without a duel. Here the player ticks whom; the sweep list carries it through.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pvp/PvpContest/contest.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/StaticData/BookTables.h"

// Read afresh at each call, so the figures follow the role's present value.
static int endurance() { return Role::self()->GetRoleValue(RV_ENDURANCE); }

class xuanzemubiao01 : public Screen<xuanzemubiao01> {
public:
    static void describe(Spec& s) { s.click("ZhaoMuClick", &Self::ZhaoMuClick, "xuanzemubiao"); }
    void setEnemyData(const CONTEST_ENEMY_DATA&, bool ticked);

    // Called after each tap on the tick, so that the window can add up the cost again.
    // setEnemyData doesn't call it.
    Callback<> changed;
    int32_t target() const { return roleId_; }
    // The visible tick is the state itself; there is no separate flag that could disagree with it.
    bool isTicked() const { return SelectedZhaoMu->isVisible(); }

private:
    void ZhaoMuClick();

    int32_t roleId_ = 0;
    BIND(BitmapLabel, ATKnumber)
    BIND(Label, PlayerLv, PlayerName, zaixian)
    BIND(Sprite, SelectedZhaoMu, Icon)
    BIND(MenuItemImage, xuanzemubiao)
    BIND(Node, message)
};
SCREEN(xuanzemubiao01)

class xuanzemubiao02 : public Screen<xuanzemubiao02, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("guanbi", &Self::guanbi).click("songhuaBtn", &Self::songhuaBtn, "songhua"); }
    void setData();

private:
    // The role ids of the ticked rows, from top to bottom. This order decides who is plundered
    // first.
    std::vector<int> chosen() const;
    // The cost of all ticked rows together: three ticks show three times plunderCost, none shows
    // 0.
    void refreshNaiLi() { xiaohaonaili->setString("%d", int(chosen().size()) * contest::plunderCost); }
    void guanbi() { dismiss(); }
    void songhuaBtn();

    // Weak, because the rows belong to the list. One that has gone is skipped by chosen().
    std::vector<Weak<xuanzemubiao01>> rows_;
    BIND(Label, dangqiannaili, xiaohaonaili)
    BIND(NewScrollViewV2, list)
};
SCREEN(xuanzemubiao02)

void GameMainScene::openPvpQuickEnemy() {
    // The window opens only if the endurance is enough for at least one opponent.
    if (!contest::hasEndurance(contest::plunderCost)) return;
    if (auto* s = pop<xuanzemubiao02>(2, 1031)) {
        s->setVisible(true);
        s->setData();
    }
}

// ---- How it draws itself

static bool isTooStrong(const CONTEST_ENEMY_DATA& enemy) { return enemy.power > Role::self()->getFightPoint(); }

// The first on the ring are ticked, as far as the endurance would go for all of them. Who is too strong stands last.
void xuanzemubiao02::setData() {
    role<RoleScreens>().farmedItem = 0;
    const std::vector<CONTEST_ENEMY_DATA>& enemies = role<RoleContest>().contestEnemies;
    // Whole division rounds down: if one cost 2, an endurance of 7 would go for 3 opponents, and
    // the odd point would be left over.
    const size_t affordable = size_t(endurance() / contest::plunderCost);

    // The row references go together with the list's items, so that chosen() can't count rows of
    // an earlier drawing.
    rows_.clear();
    list->clearItem();
    // Two passes over the same opponents: first those he can match, then the too strong. Within
    // each group the order of the ring is kept.
    for (const bool strong : {false, true})
        for (size_t i = 0; i < enemies.size(); ++i) {
            if (isTooStrong(enemies[i]) != strong) continue;
            auto& row = addCell<xuanzemubiao01>(*list);
            // The index is the place on the ring, not the row, so a strong opponent uses up a
            // place without being ticked. If 3 are affordable and the second is too strong, the
            // first and third are ticked, and the fourth isn't.
            row.setEnemyData(enemies[i], !strong && i < affordable);
            row.changed = {this, &Self::refreshNaiLi};
            rows_.emplace_back(&row);
        }
    list->align({});
    dangqiannaili->setString("%d/%d", endurance(), contest::mostEndurance);
    // Needed once by hand, as the ticks set while filling the rows don't call changed.
    refreshNaiLi();
}

void xuanzemubiao01::setEnemyData(const CONTEST_ENEMY_DATA& enemy, bool ticked) {
    roleId_ = enemy.roleId;
    PlayerName->setString(enemy.name);
    PlayerLv->setString("%d", enemy.level);
    zaixian->setString(enemy.guildName);
    ATKnumber->setString("%d", enemy.power);
    showHeadById(*Icon, enemy.headId, enemy.headFrameId);
    // For a too strong opponent the note takes the place of the button, so his row can't be ticked
    // by hand either.
    message->setVisible(isTooStrong(enemy));
    xuanzemubiao->setVisible(!isTooStrong(enemy));
    SelectedZhaoMu->setVisible(ticked);
}

std::vector<int> xuanzemubiao02::chosen() const {
    std::vector<int> targets;
    for (const auto& row : rows_)
        if (row && row->isTicked()) targets.push_back(row->target());
    return targets;
}

// ---- What each tap does

void xuanzemubiao01::ZhaoMuClick() {
    SelectedZhaoMu->setVisible(!isTicked());
    changed();
}

void xuanzemubiao02::songhuaBtn() {
    const LuoDuoTableData* row = LuoDuoTableData::getById(1);
    std::vector<int> targets = chosen();
    if (!row || !levelFrom(row->level, "QUICK_PVP_VIPLEVEL")) return;
    // Without a tick the cost is 0, so this check passes and the next line asks him to choose
    // somebody.
    if (!contest::hasEndurance(int(targets.size()) * contest::plunderCost)) return;
    if (targets.empty()) return toast("ChooseObejct");
    // Only the first target is sent here. If the request isn't made, the function ends before it
    // touches the role's data, so no half-begun series is left behind.
    if (!request(STRUCT_NCS_ROLE_LUEDUO_FIVE{targets.front()}, {.wait = true, .once = true})) return;

    RoleContest& contest = role<RoleContest>();
    // The count includes the target already sent, the list doesn't: with 11, 12 and 13 ticked the
    // count is 3 and the list holds 12 and 13. Hence the count is taken before the erase.
    contest.quickPlunderCount = int(targets.size());
    targets.erase(targets.begin());
    contest.quickPlunderTargets = targets;
    role<RolePvp>().quickPvpFlag = true;    // so that the reply goes to the sweep list
}
