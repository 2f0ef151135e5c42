// The hub of challenges: eight modes in a list, each open or with the reason why it isn't, and two tiles for what lies beside
// them.
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuides.h"
#include "Classes/GameMain/Pvp/entries.h"
#include "Classes/GameMain/kit/Guide/GuideMark.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/ChallengeRules.h"
#include "Classes/public/DoubledModes.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "Classes/public/names/Page.h"
#include "Classes/public/zoneName.h"
#include "protocol/citywar.h"
#include "protocol/contest.h"

using challenges::entries, challenges::entryCount;

// Also the step by which describe numbers the rewards and explainReward takes the number apart
// again, so both must use it.
constexpr int rewardsShown = 4;

namespace {

struct EntryView {
    // The nodes of an entry are found by name: the suffix from the table, after an underscore,
    // ends each of them except the button, which has a full name of its own. Reward nodes are
    // numbered from 1, while slots and icons are indexed from 0.
    EntryView(ScreenCore& s, challenges::EntryIndex index)
        : EntryView(s, entries[index].button, std::string("_") + entries[index].suffix, index == challenges::Melee) {}
    EntryView(ScreenCore& s, const char* button, const std::string& suffix, bool plain)
        : button(s, button), closed(s, plain ? "" : "close" + suffix), doubled(s, plain ? "" : "double" + suffix),
          period(s, plain ? "" : "lblTime" + suffix), reason(s, "lblOpen" + suffix), description(s, "lblDes" + suffix),
          slots(s, "NodeItem%d" + suffix, 1, rewardsShown), icons(s, "ItemIcon%d" + suffix, 1, rewardsShown),
          dot(s, "Tip" + suffix) {}

    void dress(const BuildingOpenTableData&) const;
    void show(const challenges::EntryState&, bool waits) const;

    Bound<MenuItemImage> button;
    Bound<Node> closed, doubled;
    Bound<Label> period, reason, description;
    BoundList<Node> slots;
    BoundList<Sprite> icons;
    Bound<Node> dot;
};

}    // namespace

// What can be reached from here without being one of the eight.
class ContestPvpChooseCCB : public Screen<ContestPvpChooseCCB> {
public:
    enum Kind { CityWar = 0, Tournament = 7 };

    static void describe(Spec& s) {
        s.click("gongchengluediBtn", &Self::enterCityWar, "gongchengluedi")
            .click("leitaiClick", &Self::enterTournament, "leitai");
    }
    // Both tiles are of this class, with both buttons in them. The kind picks the one that shows.
    void setActivityType(Kind kind) {
        gongchengluedi->setVisible(kind == CityWar);
        leitai->setVisible(kind == Tournament);
    }

private:
    void enterCityWar() { request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_SUMMARY_REQUEST{}, {.wait = true}); }
    void enterTournament() { mainScene().sendLT_enterMsg(); }

    BIND(MenuItemImage, gongchengluedi, leitai)
};
SCREEN(ContestPvpChooseCCB)

class ContestPvpChoose : public Screen<ContestPvpChoose> {
public:
    static void describe(Spec&);
    void refresh();
    // Lets the layer around the panel find the button it should point at. The caller checks for
    // null.
    Node* button(challenges::EntryIndex entry) const { return views[entry].button.get(); }

private:
    void loaded() override;
    void showDoubledContest();
    void showNowGodKing();
    // describe binds the index of the entry to each button, so one method serves them all.
    void enter(int entry) { entries[entry].enter(); }
    void explainReward(int which);

    // The order must be that of EntryIndex. The loops use one index for views and entries alike,
    // and views[challenges::Contest] has to be the view of that entry; otherwise states and texts
    // would land on the wrong buttons.
    EntryView views[entryCount] = {{*this, challenges::Contest},      {*this, challenges::HeroStory},
                                   {*this, challenges::TreasureRaid}, {*this, challenges::Championship},
                                   {*this, challenges::Peak},         {*this, challenges::WorldBoss},
                                   {*this, challenges::Melee},        {*this, challenges::GodKing}};
    BIND(Node, randombg_1, randombg_2, godking_node)
    BIND(Sprite, head_monstercross)
    BIND(Label, name_monstercross, server_monstercross)
    BIND(ContestPvpChooseCCB, tournamentTile, cityWarTile)
};
SCREEN(ContestPvpChoose)

class ContestPvpChooseLayer : public Screen<ContestPvpChooseLayer> {
public:
    void refresh();

private:
    void pointAtNews();

    // Weak, so refresh can tell whether the panel is still there and make a new one if not.
    Weak<ContestPvpChoose> panel_;
    BIND(NewScrollViewV2, svContent)
};
SCREEN(ContestPvpChooseLayer)

void GameMainScene::enterContestPvpChooseLayerRequest() {
    // The page doesn't open on the tap but in openHub, once the reply has come.
    request(STRCUT_NCS_ROLE_STARTPVP_OPENUI{}, {.wait = true, .log = "SendData NCS_ROLE_STARTPVP_OPENUI Error!"});
}

static void openHub(const STRCUT_NCS_ROLE_STARTPVP_OPENUI&) { mainScene().enterContestPvpChooseLayer(); }
static const SceneRows shown{openHub};

void GameMainScene::enterContestPvpChooseLayer() {
    if (auto* s = page<ContestPvpChooseLayer>()) {
        showBar(true);
        showMenu(true);
        s->setVisible(true);
        // Comes on each entry to the hub, also when the page was built before, so that a new guide
        // mark is noticed.
        s->refresh();
        setCurrentLayerState(Page::Hub);
    }
}

void ContestPvpChoose::loaded() {
    // What comes from the table doesn't change while the panel lives, so it is set just once. An
    // entry without a row is left as the screen has it, here and in refresh.
    for (int i = 0; i < entryCount; ++i)
        if (const auto* row = BuildingOpenTableData::getById(entries[i].feature)) views[i].dress(*row);
    tournamentTile->setActivityType(ContestPvpChooseCCB::Tournament);
    cityWarTile->setActivityType(ContestPvpChooseCCB::CityWar);
    refresh();
    // Entries open and close with time, so their state is looked up again each second. The call
    // above spares the player a first second without it.
    every(1, &Self::refresh);
}

// ---- How it draws itself

void ContestPvpChooseLayer::refresh() {
    // The panel is made on the first visit and then kept. Later visits only look for a new guide
    // mark, as the panel refreshes itself.
    if (!panel_) {
        panel_ = ContestPvpChoose::createInstance();
        svContent->addItem(panel_.get());
        svContent->align({});
    }
    pointAtNews();
}

// A building that has just opened behind the bottom menu is pointed at once.
void ContestPvpChooseLayer::pointAtNews() {
    static constexpr struct {
        bool RoleGuides::* mark;
        challenges::EntryIndex entry;
    } guides[] = {{&RoleGuides::m_bIsLeiTaiGuide, challenges::Contest},
                  {&RoleGuides::m_bIsYingXiongLieZhuanGuide, challenges::HeroStory},
                  {&RoleGuides::m_bIsBaowuGuide, challenges::TreasureRaid},
                  {&RoleGuides::m_bIsBossBtnGuide, challenges::WorldBoss}};
    for (const auto& [mark, entry] : guides) {
        // Reading a mark also clears it, so a building is pointed at once. The loop ends with the
        // first mark that was set; later ones in the table keep theirs for the next visit.
        if (!std::exchange(role<RoleGuides>().*mark, false)) continue;
        Node* button = panel_->button(entry);
        // Without a button there is nothing to scroll to. The mark is cleared all the same.
        if (!button) return;
        svContent->scrollContainerToTop();    // where it stays for the upper ones
        // The button's origin goes to world coordinates and from there to those of the panel,
        // because its own position is relative to its parent and that needn't be the panel.
        svContent->scrollNodeContainerToPos(int(panel_->convertToNodeSpace(button->convertToWorldSpace({})).y));
        return pointAt(*button);
    }
}

void ContestPvpChoose::refresh() {
    for (int i = 0; i < entryCount; ++i) {
        const auto* row = BuildingOpenTableData::getById(entries[i].feature);
        if (!row) continue;
        const challenges::EntryState state = entries[i].state(*row);
        // waits is asked only for an open entry, so a closed one shows no dot.
        views[i].show(state, state.open && entries[i].waits());
        if (i != challenges::Melee) continue;
        // The two backgrounds belong to Melee: the first while it is open or soon will be, the
        // second otherwise. One of them is visible at a time.
        randombg_1->setVisible(state.open || state.soon);
        randombg_2->setVisible(!randombg_1->isVisible());
    }
    showDoubledContest();
    showNowGodKing();
}

void EntryView::dress(const BuildingOpenTableData& row) const {
    description->setString(row.condition);
    // Hidden for each entry at first. showDoubledContest later switches it on for Contest alone.
    doubled->setVisible(false);
    tellOfHiddenRewards(row.rewards.size(), rewardsShown, slots[0].get());
    for (int i = 0; i < rewardsShown; ++i) {
        // With two rewards in the row, slots 0 and 1 show and the other two hide. The test keeps
        // the index below within the row's rewards.
        slots[i]->setVisible(size_t(i) < row.rewards.size());
        if (slots[i]->isVisible()) initItemIconWithID(*icons[i], row.rewards[size_t(i)]);
    }
}

void EntryView::show(const challenges::EntryState& state, bool waits) const {
    // A closed entry can't be tapped, but its reason is still shown.
    button->setEnabled(state.open);
    closed->setVisible(!state.open);
    reason->setString(state.text);
    dot->setVisible(waits);
}

void ContestPvpChoose::showDoubledContest() {
    const EntryView& contest = views[challenges::Contest];
    const ActivityType doubling = openOneOf(doublesContest);
    const ActivityCommonInfo::Notice event = Role::self()->activities.getOpenActivityInfo(doubling);
    // A type of 0 means that no doubling event is open. The label of its period hides along with
    // the mark, so the text set below isn't seen then.
    contest.doubled->setVisible(doubling != 0);
    contest.period->setVisible(contest.doubled->isVisible());
    contest.period->setString(
        periodText("ACTIVITY_XIANSHIDUIHUAN", event.beginTime, int64_t(event.beginTime) + event.lengthSeconds, UpTo::Day));
}

void ContestPvpChoose::showNowGodKing() {
    const auto& king = role<RoleBosses>().crossGodKingBossName;
    // A role id of 1 or less counts as no king. The node hides then, and the head and names in it
    // are left as they were.
    godking_node->setVisible(king.roleId > 1);
    if (!godking_node->isVisible()) return;
    showHeadById(*head_monstercross, king.headId, king.headFrameId);
    name_monstercross->setString(king.name);
    server_monstercross->setString(zoneName(king.serverId));
}

// ---- What each tap does

// Four rewards of each entry, so that their number tells both.
void ContestPvpChoose::describe(Spec& s) {
    for (int i = 0; i < entryCount; ++i) {
        // The name of the handler comes from the button's name with Click after it, so the screen
        // must use the same.
        s.click(format("%sClick", entries[i].button).c_str(), &Self::enter, entries[i].button, i);
        for (int reward = 0; reward < rewardsShown; ++reward)
            s.click(format("Item%d_%sClick", reward + 1, entries[i].suffix).c_str(), &Self::explainReward, {},
                    i * rewardsShown + reward);
    }
    // A change of the championship shows at once, without waiting for the next second.
    s.hear(championshipChanged, &Self::refresh).dot("TipWar", challenges::cityWarWaits);
}

void ContestPvpChoose::explainReward(int which) {
    const auto* row = BuildingOpenTableData::getById(entries[which / rewardsShown].feature);
    const auto reward = size_t(which % rewardsShown);
    // Nothing opens for an entry without a row, a slot beyond the row's rewards or a reward with
    // id 0.
    if (row && reward < row->rewards.size() && row->rewards[reward]) mainScene().enterItemInfo(row->rewards[reward], 1, 1);
}
