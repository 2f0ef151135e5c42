// Several opponents are plundered in a row, without a duel. Here the player ticks whom; the sweep list carries it through.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleContest.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/Pvp/PvpContest/contest.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ContestRules.h"
#include "Classes/public/StaticData/BookTables.h"

static int endurance() { return Role::self()->GetRoleValue(RV_ENDURANCE); }

class xuanzemubiao01 : public Screen<xuanzemubiao01> {
public:
    static void describe(Spec& s) { s.click("ZhaoMuClick", &Self::ZhaoMuClick, "xuanzemubiao"); }
    void setEnemyData(const CONTEST_ENEMY_DATA&, bool ticked);

    Callback<> changed;
    int32_t target() const { return roleId_; }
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
    std::vector<int> chosen() const;
    void refreshNaiLi() { xiaohaonaili->setString("%d", int(chosen().size()) * contest::plunderCost); }
    void guanbi() { dismiss(); }
    void songhuaBtn();

    std::vector<Weak<xuanzemubiao01>> rows_;
    BIND(Label, dangqiannaili, xiaohaonaili)
    BIND(NewScrollViewV2, list)
};
SCREEN(xuanzemubiao02)

void GameMainScene::openPvpQuickEnemy() {
    if (!contest::hasEndurance(contest::plunderCost)) return;
    if (auto* s = pop<xuanzemubiao02>(2, 1031)) {
        s->setVisible(true);
        s->setData();
    }
}

// ---- How it draws itself

// Who is too strong stands last. The first ones are ticked, as far as the endurance goes.
void xuanzemubiao02::setData() {
    role<RoleScreens>().farmedItem = 0;
    std::vector<CONTEST_ENEMY_DATA> enemies = role<RoleContest>().contestEnemies;
    const int power = Role::self()->getFightPoint();
    std::stable_partition(enemies.begin(), enemies.end(), [=](const auto& enemy) { return enemy.power <= power; });

    rows_.clear();
    list->clearItem();
    int cost = 0;
    for (const CONTEST_ENEMY_DATA& enemy : enemies) {
        auto* row = xuanzemubiao01::createInstance();
        row->setEnemyData(enemy, enemy.power <= power && (cost += contest::plunderCost) <= endurance());
        row->changed = {this, &Self::refreshNaiLi};
        rows_.emplace_back(row);
        list->addItem(row);
    }
    list->align({});
    dangqiannaili->setString("%d/%d", endurance(), contest::mostEndurance);
    refreshNaiLi();
}

void xuanzemubiao01::setEnemyData(const CONTEST_ENEMY_DATA& enemy, bool ticked) {
    roleId_ = enemy.roleId;
    PlayerName->setString(enemy.name);
    PlayerLv->setString("%d", enemy.level);
    zaixian->setString(enemy.guildName);
    ATKnumber->setString("%d", enemy.power);
    showHeadById(*Icon, enemy.headId, enemy.headFrameId);
    const bool tooStrong = enemy.power > Role::self()->getFightPoint();
    message->setVisible(tooStrong);
    xuanzemubiao->setVisible(!tooStrong);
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
    if (!contest::hasEndurance(int(targets.size()) * contest::plunderCost)) return;
    if (targets.empty()) return toast("ChooseObejct");
    if (!request(STRUCT_NCS_ROLE_LUEDUO_FIVE{targets.front()}, {.wait = true, .once = true})) return;

    RoleContest& contest = role<RoleContest>();
    contest.quickPlunderCount = int(targets.size());
    targets.erase(targets.begin());
    contest.quickPlunderTargets = targets;
    role<RolePvp>().quickPvpFlag = true;    // so that the reply goes to the sweep list
}
