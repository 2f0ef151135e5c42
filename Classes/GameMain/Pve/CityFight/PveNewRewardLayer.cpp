// What the new city fight pays: for the first victory in each city, for stars, and by rank.
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/kit/Items/ItemCells.h"
#include "Classes/GameMain/kit/Results/rankBands.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Menus.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/RingOfLight.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "base/Lookup.h"

// Shows the rewards of the new city fight and lets the player claim those for stars and first
// victories. The main screen builds three lists once in setData, one of cities and two of rank
// bands, and refreshPanel switches between them. Claims go out as requests from the boxes and city
// cells; the cityRewardTaken signal then makes updatePanel redraw both from the role's stored
// state. The rank bands take no part in that, and the bands for single players can also be opened
// alone in a popup.
static int totalStars() { return totalOf(newCities).stars; }

// ================================================================ A box for stars

class PveNewRewardBox : public Screen<PveNewRewardBox> {
public:
    static void describe(Spec& s) { s.click("boxiconclick", &Self::boxiconclick, "boxicon"); }
    void setBoxType(int rewardId);

private:
    void loaded() override { addRingOfLight(*boxBG); }
    void boxiconclick();

    int rewardId_ = 0;
    BoundList<Node> box{*this, "box%02d", 1, 4};
    BIND(Node, boxBG, yilingqu)
    BIND(Label, starNum)
    BIND(MenuItem, boxicon)
};
SCREEN(PveNewRewardBox)

static bool isBoxTaken(int rewardId) { return role<RoleCityFight>().newPve.starRewards.contains(rewardId); }

void PveNewRewardBox::setBoxType(int rewardId) {
    rewardId_ = rewardId;
    const NewPveStarRewardTableData* row = NewPveStarRewardTableData::getById(rewardId);
    // A box without a table row is hidden and the rest is skipped.
    setVisible(row);
    if (!row) return;
    const bool taken = isBoxTaken(rewardId);
    starNum->setString("%d", row->stars);
    // Reward ids run from 1 along with the pictures, so id 3 shows the picture at index 2. Once
    // the reward is taken no picture matches and yilingqu stands in their place.
    for (int i = 0; i < box.size(); ++i) box[i]->setVisible(!taken && i == rewardId - 1);
    yilingqu->setVisible(taken);
    // The light marks a box that can be claimed now: with a need of 15 stars it shines from 15 on,
    // until the reward is taken.
    boxBG->setVisible(!taken && totalStars() >= row->stars);
}

void PveNewRewardBox::boxiconclick() {
    const NewPveStarRewardTableData* row = NewPveStarRewardTableData::getById(rewardId_);
    if (!row || isBoxTaken(rewardId_)) return;
    // One tap has three outcomes: a taken box does nothing, a box short of stars shows its
    // contents, and a box that is ready is claimed if the bag has room.
    if (totalStars() < row->stars) return mainScene().enterNewPvePreview(row->dropId);
    // Room is asked for by the number of entries in the drop, not by their counts: two entries of
    // 50 pieces each ask for 2.
    if (bagRoom(int64_t(drops(row->dropId).size()))) mainScene().getNewPveStarReward(rewardId_);
}

// ================================================================ A city's first victory

class PveNewRewardGood : public Screen<PveNewRewardGood> {
public:
    static void describe(Spec& s) { s.click("UseButton", &Self::UseButton, "Open").click("GiftIcon", &Self::GiftIcon, "Icon"); }
    void setData(const NewPveGateTableData&);
    void refresh();

private:
    void UseButton();
    void GiftIcon() {
        if (itemId_) mainScene().enterItemInfo(itemId_, 1, 1);
    }

    // An itemId_ of 0 means that no item was found, and GiftIcon then ignores the tap.
    int gateId_ = 0, dropId_ = 0, itemId_ = 0;
    BIND(MenuItemImage, Icon)
    BIND(MenuItem, Open)
    BIND(Label, goodname, tongguan)
    BIND(Node, compoundEffect, lblUse, lblYiUse)
};
SCREEN(PveNewRewardGood)

void PveNewRewardGood::setData(const NewPveGateTableData& row) {
    gateId_ = row.id;
    dropId_ = row.dropId;
    tongguan->setString(textOf("CLEARANCE_REWARD", row.name));
    const std::vector<RewardItem> gift = drops(row.dropId, 1);
    // An empty drop and a first reward without a known item both end in null, so icon and name are
    // left alone while the button below is still set. Further rewards of the drop are not shown in
    // the cell.
    if (const ItemTableData* item = gift.empty() ? nullptr : itemOf(gift.front())) {
        itemId_ = item->id;
        dressButtonAsItem(*Icon, item->id);
        goodname->setString(textOf("PVE_NEW_REWARD_COUNT", item->name, gift.front().count));
        goodname->setColor(getItemColorByItemId(item->id));
    }
    refresh();
}

void PveNewRewardGood::refresh() {
    // Three states follow from this. Before the victory the button is visible but disabled; after
    // it, with the reward still waiting, it is enabled and lit by the effect; once the reward is
    // taken the button goes and lblYiUse appears.
    const NewPveGateInfoClient gate = valueIn(role<RoleCityFight>().newPve.gates, gateId_);
    const bool won = gate.stars > 0, waits = won && !gate.firstRewardTaken;
    Open->setEnabled(waits);
    Open->setVisible(!won || waits);
    compoundEffect->setVisible(waits);
    lblUse->setVisible(!won || waits);
    lblYiUse->setVisible(won && !waits);
}

void PveNewRewardGood::UseButton() {
    // The room needed covers the whole drop, though the cell shows just its first reward.
    if (bagRoom(int64_t(drops(dropId_).size()))) mainScene().getNewPveFirstReward(gateId_);
}

// ================================================================ Bands of ranks

// Two rewards, 548 x 112.
class PveNewGeRenRankInfo : public Screen<PveNewGeRenRankInfo> {
public:
    static void describe(Spec& s) {
        s.click("menuReward1", &Self::showReward, "Reward1Icon", 0).click("menuReward2", &Self::showReward, "Reward2Icon", 1);
    }
    void setData(const RankBand&, bool ofGuilds);    // theirs show no counts

private:
    void showReward(int which);

    int itemIds_[2] = {};
    bool ofGuilds_ = false;
    BIND(Label, PveNewGeRenRank)
    BoundList<Sprite> rewardbg{*this, "rewardbg%d", 1, 2};
    BoundList<Label> lblNum{*this, "lblNum%d", 1, 2};
    BoundList<MenuItem> icon{*this, "Reward%dIcon", 1, 2};
};
SCREEN(PveNewGeRenRankInfo, "PveNewGeRenRankInfo", "PveNewJuntuanRankInfo")

void PveNewGeRenRankInfo::setData(const RankBand& band, bool ofGuilds) {
    ofGuilds_ = ofGuilds;
    // A band of a single rank, such as 1 to 1, is written with one number; a band such as 4 to 10
    // needs both ends.
    PveNewGeRenRank->setString(band.from == band.to ? textOf("PVP_TOP_RANK", band.to)
                                                    : textOf("PVPCS_SCORE_RANK_REWARD", band.from, band.to));
    const std::vector<RewardItem>& rewards = band.rewards;
    tellOfHiddenRewards(rewards.size(), size_t(rewardbg.size()), rewardbg[0].get());
    for (int i = 0; i < rewardbg.size(); ++i) {
        // A missing reward and one without a known item are treated alike: the place is hidden and
        // its id set to 0, which makes showReward ignore it.
        const ItemTableData* item = size_t(i) < rewards.size() ? itemOf(rewards[size_t(i)]) : nullptr;
        itemIds_[i] = item ? item->id : 0;
        icon[i]->setVisible(item);
        rewardbg[i]->setVisible(item);
        lblNum[i]->setVisible(item && !ofGuilds);
        if (!item) continue;
        initItemIconWithID(*rewardbg[i], item->id);
        lblNum[i]->setString("%d", rewards[size_t(i)].count);
    }
}

void PveNewGeRenRankInfo::showReward(int which) {
    if (!itemIds_[which]) return;
    // Bands for single players also stand in the popup of enterNewPveReward2, while those of
    // guilds are listed on the page alone; the two kinds open the item's details by different
    // calls.
    if (ofGuilds_) mainScene().enterItemInfo(itemIds_[which], 1, 1);
    else mainScene().enterItemInfoSecondPop(itemIds_[which]);
}

template<class Table> static void listBands(NewScrollViewV2& list, bool ofGuilds) {
    fillList<PveNewGeRenRankInfo>(list, rankBands<Table>(),
                                  [=](auto& row, const RankBand& band) { row.setData(band, ofGuilds); });
}

// ================================================================ The screen

class PveNewRewardLayer : public Screen<PveNewRewardLayer> {
public:
    static void describe(Spec& s) {
        s.click("guanqiaClick", &Self::refreshPanel, {}, 0)
            .click("gerentopClick", &Self::refreshPanel, {}, 1)
            .click("jutaunClick", &Self::refreshPanel, {}, 2)
            .click("closeClick", &Self::closeClick)
            .hear(cityRewardTaken, &Self::updatePanel);
    }
    void setData();

private:
    void loaded() override { stars_ = gauge(*richangProgressSprite, Grow::Right); }
    void refreshPanel(int tab);
    void updatePanel();
    void closeClick() { mainScene().OpenNewPveCityFight(); }

    Gauge stars_;
    BIND(MenuBiaoQian, biaoqian)
    BoundList<PveNewRewardBox> Box{*this, "Box%d", 1, 4};
    BIND(Sprite, richangProgressSprite)
    BIND(Label, myStars, starttotal)
    BIND(NewScrollViewV2, listgood, listgeren, listjuntuan)
    BIND(Node, guanqiatxt, gerentoptxt, juntuantoptxt)
};
SCREEN(PveNewRewardLayer)

void GameMainScene::enterNewPveReward() {
    if (auto* s = page<PveNewRewardLayer>()) {
        s->setVisible(true);
        s->setData();
    }
}

void PveNewRewardLayer::setData() {
    // The three lists must be filled before updatePanel, which goes over the city cells. The tab
    // is marked first and its panel then shown by the explicit refreshPanel(0).
    listgood->clearItem();
    for (const auto& [id, row] : NewPveGateTableData::dataMap) addCell<PveNewRewardGood>(*listgood).setData(*row);
    listgood->align({});
    listBands<NewPveRoleRankRewardTableData>(*listgeren, false);
    listBands<NewPveFamilyRankRewardTableData>(*listjuntuan, true);
    biaoqian->defaultSelect(0, false);
    refreshPanel(0);
    updatePanel();
}

void PveNewRewardLayer::refreshPanel(int tab) {
    // The order of the pairs must match the numbers 0, 1 and 2 that describe gives to the tab
    // buttons.
    const std::pair<NewScrollViewV2*, Node*> panels[] = {
        {&*listgood, &*guanqiatxt}, {&*listgeren, &*gerentoptxt}, {&*listjuntuan, &*juntuantoptxt}};
    int i = 0;
    for (const auto& [list, title] : panels) {
        list->setVisible(i == tab);
        // The index moves on here, so this has to stay the last use of i in the loop.
        title->setVisible(i++ == tab);
    }
}

void PveNewRewardLayer::updatePanel() {
    // The row whose id equals the number of boxes sets the full length of the gauge. If it needs
    // 30 stars, 15 stars fill half; without that row the total is shown as 0.
    const NewPveStarRewardTableData* last = NewPveStarRewardTableData::getById(Box.size());
    const int most = last ? last->stars : 0;
    for (int i = 0; i < Box.size(); ++i) Box[i]->setBoxType(i + 1);
    myStars->setString("%d", totalStars());
    starttotal->setString("%d", most);
    stars_.set(totalStars(), most);
    for (const auto& cell : listgood->getNodeContainer()->getChildren())
        if (auto* city = dynamic_cast<PveNewRewardGood*>(cell.get())) city->refresh();
}

// ================================================================ The bands alone

class PveNewGeRenRankLayer : public Screen<PveNewGeRenRankLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("closeHandler", &Self::dismiss); }
    void setData() { listBands<NewPveRoleRankRewardTableData>(*list, false); }

private:
    void loaded() override { setOperatorState(); }
    BIND(NewScrollViewV2, list)
};
SCREEN(PveNewGeRenRankLayer)

void GameMainScene::enterNewPveReward2() {
    // The popup lists the same table as the second tab of the reward page, through the same
    // listBands, so a change to the cells shows in both.
    if (auto* s = pop<PveNewGeRenRankLayer>(1)) {
        s->setVisible(true);
        s->setData();
    }
}
