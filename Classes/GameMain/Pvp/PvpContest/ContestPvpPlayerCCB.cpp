#include "Classes/GameMain/Pvp/PvpContest/ContestPvpPlayerCCB.h"

#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/PlayerTables.h"

SCREEN(ContestPvpPlayerCCB)

void ContestPvpPlayerCCB::setEnemyData(const CONTEST_ENEMY_DATA& enemy) {
    setEnemyData(PVP_LIST_INFO{.roleId = enemy.roleId,
                               .name = enemy.name,
                               .headId = enemy.headId,
                               .level = enemy.level,
                               .power = enemy.power,
                               .heroes = enemy.heroes,
                               .flags = enemy.flags,
                               .headFrameId = enemy.headFrameId});
    lblJuntuanName->setVisible(true);
    lblJuntuanName->setString(enemy.guildName);
}

void ContestPvpPlayerCCB::setEnemyData(const PVP_LIST_INFO& enemy) {
    entry_ = enemy;
    lblJuntuanName->setVisible(false);
    lblPlayerName->setString(enemy.name);
    lblPlayerLv->setString("%d", enemy.level);
    lblFightPoint->setString("%d", enemy.power);
    const RoleHeadTableData* row = RoleHeadTableData::getById(enemy.headId);
    if (Sprite* head = row ? Sprite::create(row->picture) : nullptr) {
        Icon->setNormalImage(head);
        addHeadFrameToHead(*head, enemy.headFrameId);
    }
    for (int i = 0; i < spHeroIcon.size(); ++i) {
        const auto* hero = size_t(i) < enemy.heroes.size() ? &enemy.heroes[size_t(i)] : nullptr;
        const HeroStarTableData* star = hero ? HeroStarTableData::getById(hero->starLevel) : nullptr;
        spHeroIcon[i]->setVisible(hero);
        if (hero) initItemIconWithID(*spHeroIcon[i], hero->heroId, {.awakening = hero->jueXingLevel});
        stars[i]->show(star ? star->star : 0);
    }
}

void ContestPvpPlayerCCB::menuCallbackFight() {
    role<RolePvp>().quickPvpFlag = false;
    fight(entry_.roleId);
}
void ContestPvpPlayerCCB::menuCallbackInfo() { mainScene().enterPvpContrast(entry_, true, false, false); }
