// What the daily city fight pays for each city, and by rank, as the server has told it.
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/kit/Gifts/Activity_ContinuousItem.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/CountOn.h"

// Lists the rewards of the daily city fight under two tabs, one by city and one by rank. showTab
// empties the list and fills it through setData or setRank, which read the preview kept in the
// role and add a cell for each entry. A cell is filled by showCity or showRanks, and both begin
// with setItem for the gifts and the parts they share.
class PveDailyRewardPreview : public Screen<PveDailyRewardPreview> {
public:
    void showCity(int id, const FightPvePreviewReward&);
    void showRanks(int from, int to, const FightPvePreviewReward&);

private:
    // Has to run before the rest of a cell is filled: it hides spZhanling, which showCity may then
    // show again.
    void setItem(bool ofCity, const FightPvePreviewReward&);

    BIND(Node, NodeGate, NodeRank, spZhanling)
    BIND(Label, lblGateNum, lblName, lblRank)
    BoundList<Activity_ContinuousItem> gift{*this, "gift7-%d", 0, 3};
};
SCREEN(PveDailyRewardPreview)

void PveDailyRewardPreview::setItem(bool ofCity, const FightPvePreviewReward& reward) {
    std::vector<RewardItem> things;
    for (const DropRewardItem& drop : reward.drops) things.push_back({.kind = drop.kind, .id = drop.id, .count = drop.count});
    constexpr int aboveThis = 2;
    showGifts(gift, things, aboveThis);
    NodeGate->setVisible(ofCity);
    NodeRank->setVisible(!ofCity);
    spZhanling->setVisible(false);
}

void PveDailyRewardPreview::showCity(int id, const FightPvePreviewReward& reward) {
    setItem(true, reward);
    // A city that the table lacks still gets its cell with number and gifts, but without a name.
    const std::optional<City> city = cityOf(dailyCities, id);
    lblGateNum->setString("%d", id);
    lblName->setString(city ? city->name : "");
    spZhanling->setVisible(starsOf(dailyCities, id) > 0);
}

// The first bands go by their last rank alone.
void PveDailyRewardPreview::showRanks(int from, int to, const FightPvePreviewReward& reward) {
    setItem(false, reward);
    constexpr int lastAlone = 10;
    // The band from 4 to 10 reads "10", and the one from 11 to 20 reads "11-20".
    lblRank->setString(to <= lastAlone ? std::to_string(to) : format("%d-%d", from, to));
}

class PveDailyRewardLayer : public Screen<PveDailyRewardLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("DailyRewardBtn", &Self::chooseTab, "pveStarBtn", Cities)
            .click("RankRewardBtn", &Self::chooseTab, {}, Ranks)
            .click("closeHandler", &Self::dismiss);
    }
    void show() {
        biaoqian->defaultSelect(0, false);
        // Goes past chooseTab, which would take Cities for already chosen, as tab_ starts with it,
        // and leave the list empty.
        showTab(Cities);
    }

private:
    enum Tab { Cities, Ranks };
    void loaded() override { setOperatorState(); }
    void chooseTab(int tab) {
        // A tap on the tab that is already open leaves the list and its scroll position alone.
        if (tab != tab_) showTab(tab);
    }
    void showTab(int tab);
    void setData();
    void setRank();

    int tab_ = Cities;
    BIND(MenuBiaoQian, biaoqian)
    BIND(MenuItem, pveStarBtn)
    BIND(NewScrollViewV2, list)
};
SCREEN(PveDailyRewardLayer)

void GameMainScene::enterPveDailyReward() {
    if (auto* s = pop<PveDailyRewardLayer>(1)) {
        s->setVisible(true);
        s->show();
    }
}

void PveDailyRewardLayer::showTab(int tab) {
    tab_ = tab;
    // Cells are added to what the list holds, so those of the other tab must go first.
    list->clearItem();
    tab == Cities ? setData() : setRank();
    list->align({});
}

void PveDailyRewardLayer::setData() {
    for (const auto& [city, reward] : role<RoleCityFight>().dailyFightPreview.cities)
        addCell<PveDailyRewardPreview>(*list).showCity(city, reward);
}

void PveDailyRewardLayer::setRank() {
    // The data names just the last rank of a band; its first is the one after the band before.
    // Keys 3, 10 and 20 give 1 to 3, 4 to 10 and 11 to 20. This needs the bands in rising order.
    int first = 1;
    for (const auto& [last, reward] : role<RoleCityFight>().dailyFightPreview.ranks) {
        addCell<PveDailyRewardPreview>(*list).showRanks(first, last, reward);
        first = plus(last, 1);
    }
}
