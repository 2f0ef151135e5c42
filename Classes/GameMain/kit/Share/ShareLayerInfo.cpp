/*
 * Fills the card that a player shares, in the form a ShareKind asks for. setShowByData() shows the
 * section of that kind, hides the others and runs the one method that fills it; then
 * setCommInfoData() adds head, name, id and server, whatever the kind. What is shared comes from
 * the share record of RoleScreens, read through shared(), so it has to be set there before the
 * card is filled. The tower and the arena both draw the player's line-up with showLineUp().
 */
#include "Classes/GameMain/kit/Share/ShareLayerInfo.h"

#include "Classes/Core/net/Servers.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/TowerClimbRules.h"

SCREEN(ShareLayerInfo)

static const auto& shared() { return role<RoleScreens>().share; }

void ShareLayerInfo::setShowByData(ShareKind kind) {
    using enum ShareKind;
    const struct {
        ShareKind kind;
        Node* section;
        void (ShareLayerInfo::*fill)();
    } sections[] = {{Hero, &*NodeClub, &Self::showHero},      {Tower, &*nodeTower, &Self::showTower},
                    {Chapter, &*nodePve, &Self::showChapter}, {Arena, &*nodePvp, &Self::showArena},
                    {Boss, &*nodeDaemon, &Self::showBoss},    {InviteCode, &*ActivityCode, &Self::showInviteCode}};
    for (const auto& each : sections) {
        each.section->setVisible(each.kind == kind);
        if (each.kind == kind) (this->*each.fill)();
    }
    // Player has no section above, only this greeting.
    greeting->setVisible(kind == Player);
    setCommInfoData();
}

void ShareLayerInfo::setCommInfoData() {
    const Role& player = *Role::self();
    showHeadById(*PlayerImg, player.GetRoleValue(RV_HEAD), player.getUsedHeadFrame());
    PlayerName->setString(player.name);
    PlayerID->setString(textOf("PLAYER_ID", player.roleId));
    const ServerInfo* server = Servers::getCurrentServer();
    PlayerService->setString(server ? server->name : "");
}

void ShareLayerInfo::showHero() {
    const HeroTableData* hero = HeroTableData::getById(shared().newHero);
    // Without a table row the section is still visible, with its texts as they were.
    if (!hero) return;
    modelName->setString(hero->name);
    modelDescribe->setString(hero->shareText.empty() ? hero->details : hero->shareText);
    initHeroIconWithID(*model, hero->id);
}

// ---- The tower climb

void ShareLayerInfo::showTower() {
    lblLvNum->setString("%d", shared().floor);
    lblFightPoint_Me->setString("%d", Role::self()->getFightPoint());
    showLineUp(towerLineUp_);
    // A tower out of range gives a default Floor. Number 0 ends the method below, when the
    // player's own part is already filled but nothing of the enemies is.
    const towers::Floor floor =
        shared().tower < towers::count ? towers::floorOf(shared().tower, shared().floor) : towers::Floor();
    if (floor.number == 0) return;
    lblFightPoint->setString("%d", floor.power);
    std::vector<int> heroes;
    for (const towers::Enemy& enemy : floor.enemies) heroes.push_back(enemy.heroId);
    showTowerHeroes(heroes);
}

// The first slot is that in the middle, so several stand in their order.
void ShareLayerInfo::showTowerHeroes(const std::vector<int>& heroIds) {
    static constexpr int order[] = {1, 0, 2};
    for (int i = 0; i < lblHero.size(); ++i) {
        // Three heroes A, B and C go to slots 1, 0 and 2; a single one stays in slot 0. Each slot
        // is visited once either way, so those left over are hidden.
        const int slot = heroIds.size() > 1 && i < int(std::size(order)) ? order[i] : i;
        const HeroTableData* hero = i < std::ssize(heroIds) ? HeroTableData::getById(heroIds[size_t(i)]) : nullptr;
        lblHero[slot]->setVisible(hero);
        HeadImg[slot]->setVisible(hero);
        if (!hero) continue;
        lblHero[slot]->setString(hero->name);
        lblHero[slot]->setColor(getItemColorByItemId(hero->id));
        // Otherwise a second filling would lay one head over another.
        HeadImg[slot]->removeAllChildren();
        if (Sprite* head = Sprite::create(hero->headIcon)) HeadImg[slot]->addChild(head);
    }
}

void ShareLayerInfo::showLineUp(const LineUp& cells) {
    const std::vector<Hero*> heroes = Role::self()->getChosedHeroArray();
    for (int i = 0; i < cells.size(); ++i) {
        // Cells beyond the last hero get null and are hidden.
        const Hero* hero = i < std::ssize(heroes) ? heroes[size_t(i)] : nullptr;
        cells[i]->setVisible(hero);
        if (hero) cells[i]->setData(hero->info.itemId);
    }
}

// ---- The rest

void ShareLayerInfo::showChapter() {
    static constexpr int beaten[] = {80, 85, 91, 95, 99};    // per cent of all players
    const int chapter = shared().chapter;
    const bool early = chapter >= 1 && chapter <= int(std::size(beaten));
    // Chapter 3 gives beaten[2], which is 91; chapter 7 gives 99, and so does 0.
    lblPvePercent->setString("%d", early ? beaten[chapter - 1] : 99);
    for (int i = 0; i < chapter_.size(); ++i) chapter_[i]->setVisible(i + 1 == chapter);
}

void ShareLayerInfo::showArena() {
    showLineUp(arenaLineUp_);
    if (initHeroIconWithID(*heroimg, shared().arenaHero)) heroimg->setScale(0.5f);
}

void ShareLayerInfo::showBoss() {
    // Any title hides rank and damage. With title 0, rank 12 and damage 25 the card shows 12 and
    // "2.5", as damage is kept in tenths of what is shown.
    const auto& [title, rank, damage] = std::tuple(shared().bossTitle, shared().bossRank, shared().bossDamage);
    nodeSelf->setVisible(title != 0);
    title1->setVisible(title == 1);
    title2->setVisible(title == 2);
    nodeDaemonRank->setVisible(title == 0 && rank > 0);
    lblDaemonRank->setString("%d", rank);
    nodeDaemonRankless->setVisible(title == 0 && damage > 0);
    lblDaemonDamage->setString("%.1f", float(damage) / 10);
}

void ShareLayerInfo::showInviteCode() {
    const bool man = Role::self()->GetRoleValue(RV_SEX) == 0;
    male->setVisible(man);
    female->setVisible(!man);
}
