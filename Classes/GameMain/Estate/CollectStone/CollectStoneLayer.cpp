// The mines: ten players of other servers at work, and the player's own run.
#include "Classes/GameMain/Estate/CollectStone/mining.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/kit/CoveringPage.h"
#include "Classes/GameMain/kit/Items/Purse.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Estate.h"
#include "Classes/GameMain/scene/messages/Player.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "protocol/citywarcamp.h"

// One of the places for miners on the page. It keeps the ids of whoever stands there, so that a
// tap can ask the server about him.
class CollectStoneEnemy : public Screen<CollectStoneEnemy> {
public:
    static void describe(Spec& s) { s.click("menuCallbackEnemy", &Self::ask, "miEnemy"); }
    void setData(const CrossMiningEnemySimpleData&);

private:
    void ask();

    // A figure of 0 stands for a place where none has been drawn yet.
    int roleId_ = 0, crossKey_ = 0, figure_ = 0;
    BIND(Node, Spine)
    BIND(Label, lblFightPoint, lblName)
    BIND(MenuItemImage, miEnemy)
};
SCREEN(CollectStoneEnemy)

class CollectStoneLayer : public Screen<CollectStoneLayer, CoveringPage<Covers::BarAndMenu>> {    // with a purse of its own
public:
    static void describe(Spec& s) {
        s.click("collectBtn", &Self::mine)
            .click("logBtn", &Self::openLog)
            .click("shuaxinBtn", &Self::lookAround)
            .click("exchangeBtn", &Self::openShop)
            .click("guanbi", &Self::leave)
            .click("menuCallbackHelp", &Self::openHelp)
            .reply(&Self::enemiesCame)
            .hear(roleValueChanged, &Self::updateRoleInfo)
            .hear(roleChanged, &Self::updateRoleInfo)
            .hear(miningChanged, &Self::refresh)
            .hear(dayChanged, &Self::refresh)
            .hear(minerCame, &Self::initHero);
    }
    // Draws the player's own run and counts, while initHero draws the other miners. They are apart
    // because different news calls for each.
    void refresh();
    void initHero();

private:
    static constexpr int places = 10;

    void updateRoleInfo();
    void mine();
    void openLog() { mainScene().getMiningLogInfo(); }
    void lookAround();
    void openShop() { mainScene().enterStoneStore(); }
    void openHelp() { mainScene().openMiningHelp(); }
    // Only asks to leave; the page does not hide itself here.
    void leave() { request(STRUCT_NCS_FAMILY_CITY_FIGHT_ENTER_MAINCITY_REQUEST{}, {.wait = true}); }
    void enemiesCame(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_RESPONSE&);

    // Server time of the last search that was let through; the zero lets the first one pass.
    int64_t lookedAround_ = 0;
    BoundList<CollectStoneEnemy> enemy_{*this, "ccb%d", 1, places};
    Purse purse_{*this};
    BIND(Label, lblresource, lbltime, canCollectNum, canFightNum)
    BIND(Node, miningLabel)
};
SCREEN(CollectStoneLayer)

struct CollectStoneHelpWords : Screen<CollectStoneHelpWords> {};
SCREEN(CollectStoneHelpWords)
struct CollectStoneHelp : Help<CollectStoneHelp> {};
SCREEN(CollectStoneHelp)

// ---- How they open

bool GameMainScene::openMiningLayer() {
    // The player's level is tested first, then the guild, then the guild's level; the first that
    // fails ends the opening.
    if (!levelFrom(mining::lowestLevel, "HERO_JOBUP_ERROR_LEVEL")) return false;
    const CSFamilyCommon& guild = role<RoleGuild>().guild.common;
    // Null both for a player without a guild and for experience that matches no row. Either way
    // the message below is the one about having no guild.
    const FamilyTableData* level = guild.guildId ? RoleAssist::getFamilyDataByExp(guild.exp) : nullptr;
    if (!level || level->id < mining::lowestGuildLevel) {
        toast(level ? "COLLECTSONE_FAMILY_LV" : "CHAT_NO_FAMILY");
        return false;
    }
    auto* s = page<CollectStoneLayer>();
    if (!s) return false;
    s->setVisible(true);
    s->refresh();
    s->initHero();
    return true;
}

void GameMainScene::getMiningReq() {
    // False means the page did not open, and then no miners are asked for. When it does open, it
    // first shows the miners still held in MiningState, until the reply brings new ones.
    if (openMiningLayer()) refreshEnemy();
}

void GameMainScene::openMiningHelp() {
    if (auto* s = pop<CollectStoneHelp>(1)) s->setVisible(true);
}

// ---- How they draw themselves

static std::string restText(int rest) { return textOf("COLLECTSONE__LEFT_TIME", rest / 60, rest % 60); }

void CollectStoneLayer::refresh() {
    const auto& mining = role<MiningState>();
    updateRoleInfo();
    canCollectNum->setString("%d", mining.runsLeft);
    canFightNum->setString("%d", mining.robsLeft);
    miningLabel->setVisible(mining.secondsLeft() > 0);
    // Counts towards a fixed server time, so drawing anew does not lengthen the run. restText
    // splits the seconds left: 125 become 2 and 5. At the end the label is hidden here, without
    // waiting for news from the server.
    countdown(*lbltime, mining.ends, restText, {this, [](Self* page) { page->miningLabel->setVisible(false); }});
}

// Also called alone when the role changes, which leaves the countdown as it is.
void CollectStoneLayer::updateRoleInfo() {
    purse_.show();
    lblresource->setString("%d", Role::self()->GetItemCountByItemId(mining::ore));
}

void CollectStoneLayer::initHero() {
    const auto& enemies = role<MiningState>().enemies;
    for (int i = 0; i < places; ++i) {
        // With seven miners the places 0 to 6 are filled and 7 to 9 hidden, so nobody from a
        // longer list before stays on show. Miners beyond the tenth are not drawn.
        enemy_[i]->setVisible(size_t(i) < enemies.size());
        if (size_t(i) < enemies.size()) enemy_[i]->setData(enemies[size_t(i)]);
    }
}

void CollectStoneEnemy::setData(const CrossMiningEnemySimpleData& enemy) {
    roleId_ = enemy.roleId;
    crossKey_ = enemy.crossKey;
    // The exchange stores the new figure and gives back the old one. The figure is built again
    // only if they differ, as the list is redrawn often, mostly with the same people.
    if (std::exchange(figure_, enemy.figureId) != enemy.figureId) showMinerFigure(*Spine, enemy.figureId);
    lblName->setString(textOf("PVP_PEAK_ROLE_INFO", enemy.level, enemy.name));
    lblFightPoint->setString("%d", enemy.power);
    const auto* cave = CrossMiningTableData::getById(enemy.caveId);
    // Without a row or a picture the button keeps the image it had.
    if (Sprite* picture = cave ? Sprite::create(cave->picture) : nullptr) miEnemy->setNormalImage(picture);
}

// ---- What each tap does

void CollectStoneEnemy::ask() {
    // Must be set before the request: the reply's handler finds the miner in the list by this key
    // and the role id.
    role<MiningState>().tapped = crossKey_;
    mainScene().getFighterInfo(Role::self()->roleId, roleId_, crossKey_);
}

void CollectStoneLayer::mine() {
    const auto& mining = role<MiningState>();
    // During a run the server is asked for its present state, and the reply opens the screen.
    // Otherwise the choice of a cave opens at once, from what is already known.
    if (mining.secondsLeft() > 0) mainScene().getMiningInfo(mining.cave);
    else mainScene().openMiningSelectLayer();
}

void CollectStoneLayer::lookAround() {
    constexpr int pause = 5;
    const int64_t now = TimeOffSetManager::getServerUTCSecond();
    // After a search at second 100, a tap at 104 is refused and one at 105 goes through.
    if (now - lookedAround_ < pause) return toast("CollectRefresh_CD");
    // Noted when asking, not when answered, so a search that fails costs the pause too.
    lookedAround_ = now;
    mainScene().refreshEnemy();
}

// ---- What each reply does

void CollectStoneLayer::enemiesCame(const STRUCT_NCS_ROLE_CROSS_MINING_REFRESH_ROLE_RESPONSE& r) {
    toast(r.result == 0 ? "CAVE_UPDATE_SUCCESS" : "CAVE_UPDATE_FAIL");
    // After a failure the stored list is unchanged, and the same miners are drawn again.
    initHero();
}
