// What a raid has gathered so far, and the offer to begin it anew once its last city has fallen.
#include "Classes/GameMain/Pvp/TreasureFight/treasureraid.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/StaticData/RaidTables.h"
#include "base/Lookup.h"

// One kind of buff: the picture of its kind, and the sum.
class PvpCityFightBuffCCB : public Screen<PvpCityFightBuffCCB> {
public:
    void setData(int kind, int value) {
        // The index in icons_ is the kind itself, so the order of that array must follow the
        // numbers of the kinds. Each picture is set, shown or hidden, so nothing is left from an
        // earlier filling.
        for (int i = 0; i < raid::wonStages; ++i) icons_[i]->setVisible(i == kind);
        // The value counts tenths of a percent, and the division drops the rest: 125 is shown as
        // "+12%".
        BUFF->setString("+%d%%", value / 10);
        // The row is looked for by its kind, not by its id. A kind without a row leaves the name
        // empty.
        const auto* buff = firstWhere<TreasureFightBuffTableData>(&TreasureFightBuffTableData::kind, kind);
        buffName->setString(buff ? buff->name : "");
    }

private:
    BIND(Label, BUFF, buffName)
    Bound<Node> icons_[raid::wonStages] = {{*this, "gongshou"}, {*this, "fashi"},        {*this, "junshi"},
                                           {*this, "pao"},      {*this, "attact"},       {*this, "defend"},
                                           {*this, "Speed"},    {*this, "HP"},           {*this, "mingzhong"},
                                           {*this, "miss"},     {*this, "SikllTrigger"}, {*this, "CriticalTrigger"}};
};
SCREEN(PvpCityFightBuffCCB)

class PvpCityFightBuff : public Screen<PvpCityFightBuff, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::dismiss, "OK").click("closeBtnClick", &Self::dismiss, "closeBtn"); }
    void show();

private:
    BIND(Label, harm, num)
    BIND(NewScrollViewV2, scrollview)
};
SCREEN(PvpCityFightBuff)

void GameMainScene::enterPvpCityFightBuff() {
    if (auto* s = showLocked<PvpCityFightBuff>(1, 112)) s->show();
}

void PvpCityFightBuff::show() {
    // This is a copy, so the erase below doesn't touch the raid. Besides the kinds of buff it can
    // hold an entry under raid::wonStages: the bonus that the won stages give.
    std::map<int, int> buffs = raid::buffsOn(raidState());
    num->setString("%d", raid::wonOn(raidState()));
    // This bonus is in whole percent, unlike the buffs in the cells: 15 is shown as "15%".
    harm->setString("%d%%", valueIn(buffs, raid::wonStages));
    // It has to go before the list is filled, or it would get a cell of its own in which no
    // picture matches.
    buffs.erase(raid::wonStages);
    const auto fill = [](PvpCityFightBuffCCB& cell, const std::pair<const int, int>& buff) {
        cell.setData(buff.first, buff.second);
    };
    fillList<PvpCityFightBuffCCB>(*scrollview, buffs, fill, {.flow = Flow::Grid, .columns = 2});
}

// ---- The end of a raid

class PvpCityResert : public Screen<PvpCityResert, PopLayerInterface> {
public:
    // Only resertBtn begins the raid anew; commonBtn closes the pop-up and leaves the finished map
    // as it is.
    static void describe(Spec& s) { s.click("resertBtn", &Self::resertBtn).click("commonBtn", &Self::dismiss); }
    void celebrate() {
        constexpr int fireworks = 727001;
        loopIn(*sky, fireworks);
    }

private:
    void loaded() override { m_bPopAction = false; }
    void resertBtn() {
        dismiss();
        // Nothing is reset here. The state changes when the reply is stored, and showReset then
        // redraws the map.
        mainScene().NCAskDuoBaoReset(raidState().zhangId);
    }

    BIND(Node, sky)
};
SCREEN(PvpCityResert)

void GameMainScene::enterPvpCityResert() {
    if (auto* s = showLocked<PvpCityResert>(1, 116)) s->celebrate();
}
