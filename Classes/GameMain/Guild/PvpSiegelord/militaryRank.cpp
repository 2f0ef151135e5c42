// The player's military rank: how far the next one is, what his rank gives his heroes and their soldiers, and its daily reward.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/scene/messages/Guild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CityFightAssist.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CityWarGuildTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "protocol/citywarcamp.h"

using MilitaryRank = CityFightTitleLvTableData;

// Two pop-ups build on the player's military rank. The first shows the way to the next rank, the
// attributes, the soldiers by quality of hero and the daily reward, which it also claims; it
// redraws whenever the war's clock changes. The second works out how many soldiers each hero of
// the line-up leads and their joint attack. Both look the rank up afresh and must cope with none,
// as it is unknown until the server has named the experience.
class Siegelord_Bigmap_Junxian : public Screen<Siegelord_Bigmap_Junxian, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("guanbi", &Self::dismiss)
            .click("RefreashAllBtn", &Self::RefreashAllBtn, "lingquBtn")
            .clickEach("menuCallbackItem%d", 1, 4, &Self::explain)
            .reply(&Self::claimed)
            .hear(warClockChanged, &Self::setData);
    }
    void setData();

private:
    void explain(int place);
    void RefreashAllBtn() { mainScene().SiegelordJunxianReward(); }
    void claimed(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_RESPONSE&);

    static constexpr int rewards = 4, firstSoldiers = 4;    // their heroes' quality
    // Item ids behind the reward buttons, with 0 for a button that has nothing to explain.
    int items_[rewards] = {};
    BIND(Label, BrotherInvite, Num, money_progress, HeroAttack, HeroDefend, HeroHp, HeroSpeed, pojia, renxing, junxiantips)
    BIND(MenuItem, lingquBtn)
    BIND(Sprite, P1)
    BIND(Node, Progress)
    BoundList<MenuItemImage> buttons{*this, "Item%d", 1, rewards};
    BoundList<Label> counts{*this, "num%d", 1, rewards}, soldiers{*this, "Num%d", 1, 5};
};
SCREEN(Siegelord_Bigmap_Junxian)

void GameMainScene::enterSiegelordJunxian() {
    if (auto* s = showLocked<Siegelord_Bigmap_Junxian>(1, 127)) s->setData();
}

void Siegelord_Bigmap_Junxian::setData() {
    // Set before the rank is looked at, so the button is right even while the rank is unknown.
    lingquBtn->setEnabled(war().cityFightTitleAwardTip);
    const MilitaryRank* rank = ownMilitaryRank();
    if (!rank) return;
    // Ranks are expected to have consecutive ids: a gap would look like the highest rank.
    const MilitaryRank* next = MilitaryRank::getById(rank->id + 1);
    // At the highest rank there is no further goal, so the rank's own experience is used and the
    // bar normally stands full.
    const int experience = warStock(citywar::RankExperience), goal = next ? next->experience : rank->experience;
    P1->initWithFile(rank->iconFile);
    BrotherInvite->setString(rank->titleName);
    // 150 of 600 fills a quarter of the bar, and 700 of 600 is held at 1. A goal of 0 counts as
    // full, which also avoids the division.
    Progress->setScaleX(goal > 0 ? std::min(float(experience) / float(goal), 1.f) : 1);
    money_progress->setString(textOf("HEROSTORYCOST", experience, goal));
    junxiantips->setString(next ? "" : textOf("SIEGELORD_CITY_JUNXIAN_MAX"));
    // The labels must stand in the order of the rank's attributes, since only the position joins
    // them.
    for (size_t i = 0; Label * label : {&*HeroAttack, &*HeroDefend, &*HeroHp, &*HeroSpeed, &*pojia, &*renxing})
        label->setString("%.f", rank->attributes[i++]);
    Num->setString(textOf("POINT_NUM", rank->points));
    // The five labels stand for heroes of quality 4 to 8, as counting starts at firstSoldiers.
    for (int i = 0; i < soldiers.size(); ++i)
        soldiers[i]->setString(textOf("SOLDIER_NUM", CityFightAssist::getHeroCarrySoldierCount(rank->id, firstSoldiers + i)));

    // A rank can have more rewards than the four buttons, and those beyond them aren't drawn
    // below.
    tellOfHiddenRewards(rank->rewards.size(), rewards, buttons[0].get());
    for (int i = 0; i < rewards; ++i) {
        const bool some = size_t(i) < rank->rewards.size();
        buttons[i]->setVisible(some);
        counts[i]->setVisible(some);
        // Cleared first, because the screen is drawn repeatedly and a button could otherwise still
        // open the item of an earlier rank.
        items_[i] = 0;
        if (!some) continue;
        const DROPITEM& reward = rank->rewards[size_t(i)];
        const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{reward.type}, reward.id);
        counts[i]->setString("%d", reward.count);
        // The id is stored only for a reward with an item row, so the others show their count but
        // open nothing.
        if (item) dressButtonAsItem(*buttons[i], items_[i] = item->id);
    }
}

void Siegelord_Bigmap_Junxian::explain(int place) {
    // Places count from 1 as in the layout's names, the array from 0.
    if (const int item = items_[place - 1]) mainScene().enterItemInfoSecondPop(item);
}

void Siegelord_Bigmap_Junxian::claimed(const STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_RESPONSE& r) {
    if (!passed(r.result)) return;
    // The shared flag has to go too: the next change of the clock runs setData, which would enable
    // the button again from it.
    war().cityFightTitleAwardTip = false;
    lingquBtn->setEnabled(false);
    std::vector<RewardItem> items = r.rewards;
    // The prompt gets items alone. Other kinds of reward are taken out of a copy, as the reply is
    // const.
    std::erase_if(items, [](const RewardItem& reward) { return reward.kind != DropKind::Item; });
    mainScene().enterGiftBagPrompt(items);
}

// ---- The soldiers whom each hero of the line-up leads

class Siegelord_FightStart_XianBingZhenCCD : public Screen<Siegelord_FightStart_XianBingZhenCCD> {
public:
    void setData(int heroId, int soldierCount) {
        // Written before the hero is looked up, so the number is right even for an id without a
        // row, where both pictures stay as they were.
        lblDropName->setString("%d", soldierCount);
        if (!HeroTableData::getById(heroId)) return;
        initItemIconWithID(*icon, heroId);
        HeroPro->initWithFile(HeroJobManager::getHeroJobIcon(heroId));
    }

private:
    BIND(Sprite, icon, HeroPro)
    BIND(Label, lblDropName)
};
SCREEN(Siegelord_FightStart_XianBingZhenCCD)

class Siegelord_FightStart_XianBingZhen : public Screen<Siegelord_FightStart_XianBingZhen, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OKClick", &Self::dismiss).click("menuCallbackHelp", &Self::nothing, "WenpenSoulHelp");
    }
    void setData();

private:
    void nothing() {}
    BIND(Label, JuntuanName, WoodNum, IronNum, StoneNum, Defense1, Attack1)
    BIND(Sprite, junjie)
    BoundList<Siegelord_FightStart_XianBingZhenCCD> heroes{*this, "P%d", 1, 8};
};
SCREEN(Siegelord_FightStart_XianBingZhen)

void GameMainScene::enterXianzhengying() {
    if (auto* s = showLocked<Siegelord_FightStart_XianBingZhen>(1)) s->setData();
}

void Siegelord_FightStart_XianBingZhen::setData() {
    constexpr int onlyCamp = 1;
    const MilitaryRank* rank = ownMilitaryRank();
    if (rank) {
        JuntuanName->setString(rank->titleName);
        junjie->initWithFile(rank->iconFile);
    }
    const auto* soldier = CityFightXianZhenYingTableData::getById(onlyCamp);
    if (soldier) {
        WoodNum->setString("%d", soldier->attack);
        IronNum->setString("%d", soldier->armor);
        StoneNum->setString("%d", soldier->hp);
    }
    const std::vector<PvpFightHeroInfo> lineUp = Role::self()->getPvpFightHeroInfo(false);
    int sum = 0;
    for (int i = 0; i < heroes.size(); ++i) {
        // Places beyond the line-up are hidden and skipped, so a line-up of three heroes shows
        // three cells and only these enter the sum.
        heroes[i]->setVisible(size_t(i) < lineUp.size());
        if (size_t(i) >= lineUp.size()) continue;
        const int hero = lineUp[size_t(i)].heroId;
        const ItemTableData* row = ItemTableData::getById(hero);
        // Without a rank or a row for the hero the count is 0, so the cell still appears and adds
        // nothing. The hero's quality comes from the item table, under the same id.
        const int soldiers = rank && row ? CityFightAssist::getHeroCarrySoldierCount(rank->id, row->quality) : 0;
        heroes[i]->setData(hero, soldiers);
        sum += soldiers;
    }
    Defense1->setString("%d", sum);
    // One soldier's attack times all soldiers: an attack of 20 and heroes leading 100 and 50 give
    // 3000. Without the soldier's row it is 0.
    Attack1->setString("%d", soldier ? soldier->attack * sum : 0);
}
