// A victory: its stars, the best hero, the booty, and the heroes who rose a level.
#include "Classes/Fight/Results/ResultScreens.h"

#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleArena.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/booty.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/DoubledModes.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroStoryRules.h"
#include "Classes/public/MallRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/FightType.h"
#include "Classes/public/names/MoneyItems.h"
#include "base/CountOn.h"
#include "base/Whole.h"
#include "stage/Director.h"

// Builds the screen for a won battle and sorts the booty into value rows, item cells and risen
// heroes. A maker sets the kind of battle and the way out first, since SetItems() and
// SetStartCount() decide by them what to show and which flags to write to RoleCampaign. SetItems()
// then adds each booty, places the filled cells and at last hangs the marks on them. The OK button
// removes the screen and calls leave.
class FightWinLayerEffectCCB : public Screen<FightWinLayerEffectCCB> {};
SCREEN(FightWinLayerEffectCCB)

class FightWinLayer : public Screen<FightWinLayer> {
public:
    static void describe(Spec& s) {
        s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn").clickEach("imgItem%02dClick", 1, 5, &Self::enterItemInfo);
    }
    void SetItems(std::vector<FightBooties> booties, const std::vector<FightBooties>& extra);
    void SetStartCount(int stars);
    void showStoryThatGoesOn();

    int m_iFightType = 0;    // of a duel
    bool isPvp = false, isActDaScene = false;
    Callback<ResourceType> leave;
    BIND(BestHero, bestHero)

private:
    void loaded() override {
        // Both belong to a hero's story and stay hidden unless showStoryThatGoesOn() runs.
        for (Node* ofStories : {&*defeat, &*month_node}) ofStories->setVisible(false);
    }
    void addBooty(const FightBooties&);
    void showValue(int row, const char* key, int count);
    void addItem(int itemId, int count);
    void addRisenHeroes(int gainedExp);
    void placeCells();
    void showMarks();

    void enterItemInfo(int cell);
    void menuCallbackOk();

    // The item in each filled cell, by the cell's index from 0; its size is also the next free
    // cell, and never passes the number of icons.
    std::vector<int> itemIds_;
    int risen_ = 0;
    int64_t exp_ = 0;

    BoundList<Node> stars{*this, "xingxing%02d", 1, 3}, starEffects{*this, "xingxing%dEff", 1, 3};
    BoundList<Label> valueNames{*this, "DropValueName%02d", 1, 3}, values{*this, "DropValue%02d", 1, 3};
    BoundList<MenuItemImage> itemIcons{*this, "imgItem%02d", 1, 5};
    BoundList<Node> itemGrounds{*this, "imgItem%02dBg", 1, 5};
    BoundList<Label> itemNames{*this, "ItemName%d", 0, 4}, itemCounts{*this, "ItemNum%d", 0, 4};
    BoundList<Sprite> heroIcons{*this, "HeroLvUp%02d", 1, 4};
    BoundList<Node> heroNodes{*this, "LvUpNode%d", 0, 3};
    BoundList<Label> heroLevels{*this, "LvUpName%d", 0, 3};
    BIND(Node, nodeItems, nodeRisen, HeroLvUpMore, mark_double, mark_monthCard, mark_foreverCard, month_node, starHint, victory,
         defeat)
};
SCREEN(FightWinLayer)

Node* makeVictoryScreen(const BattleResult& result) {
    auto* s = FightWinLayer::createInstance();
    s->isActDaScene = result.inDungeon;
    s->leave = result.leave;
    s->bestHero->setUIData(result.bestHero);
    s->SetItems(result.booties, {});
    s->SetStartCount(result.stars);
    return s;
}

static Node* makeDuelVictory(const DuelResult& result) {
    constexpr Point middle{200, 420};
    auto* s = FightWinLayer::createInstance();
    s->isPvp = true;
    s->m_iFightType = result.fight.fightType;
    s->leave = result.leave;
    // A governor's duel leaves the best hero unset.
    if (s->m_iFightType != FightType::Governor) s->bestHero->setUIData(result.bestHero);
    if (result.fight.booties.empty()) s->bestHero->setPosition(middle);    // as after a replay
    s->SetItems(result.fight.booties, result.fight.extraBooties);
    // 0 lights no star and hides the hint as well, as duels have no stars.
    s->SetStartCount(0);
    if (s->m_iFightType == FightType::HeroStory) s->showStoryThatGoesOn();
    return s;
}
static const ResultScreens ofDuels{{ResultScreen::Victory, makeDuelVictory}};

// ================================================================ How it draws itself

// Whoever hasn't beaten its hero yet is paid, too.
void FightWinLayer::showStoryThatGoesOn() {
    victory->setVisible(false);
    defeat->setVisible(true);
    month_node->setVisible(mall::weaponCardDaysLeft() > 0);
}

void FightWinLayer::SetStartCount(int count) {
    for (int i = 0; i < stars.size(); ++i) {
        // A count above the three stars lights none. The effects are numbered from the other end:
        // with 2 stars, stars 0 and 1 light up, and effects 2 and 1.
        const bool won = i < count && count <= stars.size();
        stars[i]->setVisible(won);
        starEffects[stars.size() - 1 - i]->setVisible(won);
    }
    starHint->setVisible(count > 0 && count < stars.size());
    // Duels leave the flag of the last campaign win as it was.
    if (!isPvp) role<RoleCampaign>().lastWinHadThreeStars = count == 3;
}

void FightWinLayer::SetItems(std::vector<FightBooties> booties, const std::vector<FightBooties>& extra) {
    for (const FightBooties& booty : withExtraBooties(std::move(booties), extra)) addBooty(booty);
    // Set when more experience was gained than the role now holds: 120 gained with 30 held sets
    // it, 30 gained with 50 held doesn't. It is written at each victory, so one without experience
    // clears it. The dungeon's way back to the main scene reads it.
    role<RoleCampaign>().levelUpNoticePending = exp_ > Role::self()->GetRoleValue(RV_EXP);
    // The order counts: placing needs the final number of items and heroes, and the marks copy the
    // positions that placing gives the cells.
    placeCells();
    showMarks();
}

void FightWinLayer::addBooty(const FightBooties& booty) {
    const DROP_TYPE kind{booty.kind};
    // In the tower, experience matches no branch below and is neither shown nor added to exp_.
    const bool inTower = m_iFightType == FightType::TowerClimb;
    if (kind == DropKind::Experience && !inTower) {
        countOn(exp_, booty.count);
        showValue(0, "ROLE_VALUE_EXP", booty.count);
    } else if (kind == DropKind::Silver) {
        // In a dungeon, the tower and a hero's trial, silver takes an item cell like any other
        // item; elsewhere it goes to the second value row.
        if (isActDaScene || inTower || m_iFightType == FightType::HeroTrial) addItem(silverItem, booty.count);
        else showValue(1, "ROLE_VALUE_MONEY", booty.count);
    } else if (kind == DropKind::GongXun) {
        // This and the skill stars share the third row, so if both came, the later one would stand
        // there.
        showValue(2, "ROLE_VALUE_ABILITY", booty.count);
    } else if (kind == DropKind::SkillStars) {
        showValue(2, "ROLE_VALUE_SEYEN", booty.count);
    } else if (kind == DropKind::Item || kind == DropKind::Ingots) {
        addItem(kind == DropKind::Item ? booty.itemId : ingotItem, booty.count);
    } else if (kind == DropKind::HeroExperience) {
        addRisenHeroes(booty.count);
    }
}

void FightWinLayer::showValue(int row, const char* key, int count) {
    valueNames[row]->setString(textOf(key) + ":");
    values[row]->setString("%d", count);
    valueNames[row]->setVisible(true);
    values[row]->setVisible(true);
}

void FightWinLayer::addItem(int itemId, int count) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    const int cell = int(itemIds_.size());
    // An item missing from the table takes no cell, and the next one moves up into its place.
    if (!item) return;
    // With all five cells full, a further item is only told of, with the figures 6 and 5, and
    // itemIds_ stays as it is.
    if (cell == itemIcons.size()) return tellOfHiddenRewards(size_t(cell) + 1, size_t(cell), itemIcons[0].get());
    itemIds_.push_back(itemId);
    itemNames[cell]->setString(item->name);
    itemCounts[cell]->setString("%d", count);
    Sprite* icon = Sprite::create();
    initItemIconWithID(*icon, itemId);
    itemIcons[cell]->setNormalImage(icon);
}

// The model has the new experience already.
void FightWinLayer::addRisenHeroes(int gainedExp) {
    for (const Hero* hero : Role::self()->getChosedHeroArray()) {
        if (!hero->row) continue;
        const auto levelAt = [hero](int exp) { return RoleAssist::getLevelByExp(exp, hero->row->rarity, hero->row->heroType); };
        // The level before the battle is worked out by taking the gain off again: with 500 now and
        // 80 gained, the level at 420 is compared with that at 500. Heroes whose level is the same
        // at both are passed over.
        if (levelAt(minus(hero->info.exp, gainedExp)) >= levelAt(hero->info.exp)) continue;
        // There is room for four. The fifth only turns on the sign that there are more, and the
        // search can end, since heroLevelledUp was set by the first.
        if (risen_ == heroIcons.size()) return HeroLvUpMore->setVisible(true);
        initItemIconWithID(*heroIcons[risen_], hero->info.itemId);
        heroLevels[risen_++]->setString(textOr("LEVEL_FORMAT", "%d级", int(hero->info.level)));
        role<RoleCampaign>().heroLevelledUp = true;
    }
}

// Both rows stand in the middle, however long they are.
void FightWinLayer::placeCells() {
    // The name's width depends on its text, so the items have to be filled in before this is
    // measured.
    const int widest = toInt(std::max(itemGrounds[0]->getContentSize().width, itemNames[0]->getContentSize().width));
    // Half the distance between two cells: a widest part of 100 gives 50 * 0.9 + 10 = 55, so the
    // centres lie 110 apart. The heroes' row uses the same step.
    const int halfStep = toInt(float(widest / 2) * 0.9f + 10), items = int(itemIds_.size());
    const auto place = [&](Node& node, int index, int count, float offset = 0) {
        node.setVisible(index < count);
        // Counts in half steps from the middle of the window, so that even and odd numbers both
        // come out centred: three cells stand at -2, 0 and 2, two at -1 and 1.
        node.setPositionX(stage::director().getWinSize().width / 2 + float((2 * index - count + 1) * halfStep) + offset);
    };
    for (int i = 0; i < itemIcons.size(); ++i) {
        place(*itemIcons[i], i, items);
        place(*itemGrounds[i], i, items);
        place(*itemNames[i], i, items);
        place(*itemCounts[i], i, items, 40);
    }
    for (int i = 0; i < heroNodes.size(); ++i) place(*heroNodes[i], i, risen_);
    nodeItems->setVisible(items > 0);
    nodeRisen->setVisible(risen_ > 0);
    nodeItems->setPositionY(risen_ > 0 ? 0 : -80);    // in the middle of the room that it then has
}

void FightWinLayer::showMarks() {
    const bool inArena = role<RoleArena>().isArenaChallengeFight;
    // A hero's story has its own rule for double pay; any other fight needs both an arena
    // challenge and an open event that doubles the arena.
    mark_double->setVisible(m_iFightType == FightType::HeroStory ? stories::paysDouble(role<RoleBosses>().heroStoryId)
                                                                 : inArena && openOneOf(doublesArena) != 0);
    mark_monthCard->setVisible(isActDaScene && hasMonthCard());
    mark_foreverCard->setVisible(inArena && hasLifetimeCard());
    // The marks sit at the corner of the first and second cell, whether or not that cell is
    // filled.
    mark_double->setPosition(itemGrounds[0]->getPosition() + Point{40, 38});
    for (Node* card : {&*mark_monthCard, &*mark_foreverCard}) card->setPosition(itemGrounds[1]->getPosition() + Point{42, 42});
}

// ================================================================ Taps

void FightWinLayer::enterItemInfo(int cell) {
    // The taps count cells from 1 and itemIds_ from 0. With two items, a tap on cell 3 does
    // nothing.
    if (cell <= std::ssize(itemIds_)) showBootyInfo(*this, itemIds_[size_t(cell - 1)]);
}

void FightWinLayer::menuCallbackOk() {
    // Keeps the screen alive until leave has been read and called, as removal may drop the last
    // other reference. A dungeon's victory also answers backFromCampaign;
    // DaPveFightScene::onBackGame() turns that into the way to the dungeon.
    const Ref<Node> held(this);
    removeFromParent();
    std::exchange(leave, {})(isPvp ? backFromDuel : backFromCampaign);
}
