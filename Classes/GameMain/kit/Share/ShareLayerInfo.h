// The card that tells who the player is, and what he shares. What it shows of that stands in RoleScreens::share.
#pragma once

#include "Classes/GameMain/kit/Heroes/PVPHeroContrastListItem.h"

enum class ShareKind { Hero, Player, Tower, Chapter, Arena, Boss, InviteCode };

class ShareLayerInfo : public Screen<ShareLayerInfo> {
public:
    void setShowByData(ShareKind);

private:
    // The number of the last slot in both line-ups below, so the nodes run from jifang1 to jifang8
    // and from jifang01 to jifang08. The zero there is part of the name and no padding, so a tenth
    // tower slot would be looked up as jifang010.
    static constexpr int lineUp = 8, towerHeroes = 5;
    using LineUp = BoundList<PVPHeroContrastListItem>;

    void setCommInfoData();
    void showHero();
    void showTower();
    void showTowerHeroes(const std::vector<int>& heroIds);
    void showChapter();
    void showArena();
    void showBoss();
    void showInviteCode();
    // Static, so it reaches no member of the card: all that it draws on must come in through the
    // list.
    static void showLineUp(const LineUp&);

    BIND(Node, greeting, NodeClub, nodeTower, nodePve, nodePvp, nodeDaemon, ActivityCode)
    BIND(Sprite, PlayerImg, heroimg, model)
    BIND(Label, PlayerName, PlayerID, PlayerService, modelName, modelDescribe, lblPvePercent)
    BIND(Label, lblFightPoint, lblFightPoint_Me, lblDaemonDamage)
    BIND(BitmapLabel, lblLvNum, lblDaemonRank)
    BIND(Node, nodeSelf, title1, title2, nodeDaemonRank, nodeDaemonRankless, male, female)
    LineUp arenaLineUp_{*this, "jifang%d", 1, lineUp}, towerLineUp_{*this, "jifang0%d", 1, lineUp};
    BoundList<Node> chapter_{*this, "lblPveChapter%d", 1, 8};
    // Sized by towerHeroes like HeadImg, so an index that fits one fits the other.
    BoundList<Label> lblHero{*this, "lblHero", towerHeroes};
    BoundList<Node> HeadImg{*this, "HeadImg", towerHeroes};
};
