// The gates of one campaign, and its three boxes for stars.
#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTutorial.h"
#include "Classes/GameMain/Pve/Campaign/GatePanel.h"
#include "Classes/GameMain/Pve/Campaign/progress.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Pve.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "protocol/campaign.h"

// Lists a campaign's normal gates as a grid, keeps one of them selected, and lets the player fight
// it, sweep it or open a box for stars. initWithCampID fills the grid; after that a tap on a cell
// comes back through its callback, moves levelIndex, and refresh redraws the panel and the cells
// from the role's progress. A box reply is handled outside the classes: boxTaken records the box
// in the role, while showBox broadcasts the change that the panel listens for and shows what was
// won.
constexpr int gatesInARow = 4, boxCount = 3;

class PveChooseCCB : public Screen<PveChooseCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackEnter", &Self::menuCallbackEnter, "miEnter"); }
    void show(int campaign, int gate, bool current);
    // Set by the panel when it adopts the cell, and called with the cell's own gate index.
    Callback<int> chosen;

private:
    void menuCallbackEnter() { chosen(gate_); }

    // Counts from 0, while the label on the cell shows one more.
    int gate_ = 0;
    BIND(BitmapLabel, lblLv)
    BIND(MenuItem, miEnter)
    BIND(Node, NodeBoss, NodeMonster, currentMark)
    BIND(Sprite, spBoss, spMonster)
    BoundList<Node> spStarLight{*this, "spStarLight", 3}, spStarDark{*this, "spStarDark", 3};
};
SCREEN(PveChooseCCB)

class PveChoose1 : public Screen<PveChoose1, GatePanel> {
public:
    static void describe(Spec& s) {
        GatePanel::describe(s);
        // The single sweep goes straight to startQuickFight with 1 and so needs no
        // maySweepSeveral; only the double sweep passes through that check.
        s.click("menuCallbackClose", &Self::menuCallbackClose, "Close")
            .click("menuCallbackFight", &Self::menuCallbackFight, "pvejinru")
            .click("menuCallbackQuickFightOnce", &Self::startQuickFight, {}, 1)
            .click("menuCallbackQuickFight", &Self::menuCallbackQuickFight)
            .clickEach("menuCallbackBonus%d", 1, boxCount, &Self::menuCallbackBonus)
            .hear(chapterTipsChanged, &Self::refresh);
    }
    void initWithCampID(int campaign);
    void menuCallbackSelectLv(int gate);
    void selectNewest() { menuCallbackSelectLv(newestGateOf(campaignId)); }

private:
    void loaded() override;
    void refresh();
    void showBoxes();
    void moveThumb();
    void menuCallbackClose();
    void menuCallbackFight();
    void menuCallbackQuickFight();
    void startQuickFight(int times);
    void menuCallbackBonus(int box);

    // The selected gate, from 0. Taps can't move it past the newest gate reached.
    int levelIndex = 0;
    // A cell's position is its gate index, which refresh relies on. The pointers are weak: a cell
    // that is gone reads as null and is skipped.
    std::vector<Weak<PveChooseCCB>> levelCells;
    Gauge starBar;
    BIND(Label, lblCurStar)
    BIND(BitmapLabel, chapNum)
    BIND(NewScrollViewV2, svLevel)
    BIND(Sprite, progressStar)
    BIND(Node, monsterNode, bossNode, pvejinruTip, scrollBar_cube, scrollBar_cubeBg)
    BoundList<MenuItem> miBonus{*this, "miBonus%d", 1, boxCount};
    BoundList<Node> glow{*this, "nodeBonus%da", 1, boxCount}, giftTip{*this, "giftTip%d", 1, boxCount};
    BoundList<Node> lingqu{*this, "lingqu%d", 1, boxCount};
    BoundList<Label> lblspBonus{*this, "lblspBonus%d", 1, boxCount};
};
SCREEN(PveChoose1)

void GameMainScene::enterPveNormal(int campaignId) {
    if (auto* s = pop<PveChoose1>(1, 30)) {
        s->setVisible(true);
        s->initWithCampID(campaignId);
    }
}

void chooseGateInPanel(int gate) {
    if (auto* s = mainScene().live<PveChoose1>()) s->menuCallbackSelectLv(gate);
}

void chooseNewestGateInPanel() {
    if (auto* s = mainScene().live<PveChoose1>()) s->selectNewest();
}

void PveChoose1::loaded() {
    constexpr int ring = 308;
    GatePanel::loaded();
    for (const auto& holder : glow) addFigure(*holder, ring);
    starBar = gauge(*progressStar, Grow::Right);
    // The thumb follows the list by polling its offset, not by a scroll event.
    every(0, &Self::moveThumb);
}

// An unknown campaign is logged and leaves the panel as it was. Otherwise the redraw and the
// scrolling happen even when the campaign is the same as before.
void PveChoose1::initWithCampID(int campaign) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    if (!row) {
        logError("campaign", "PveCampaignTableData::getById failed id=%d", campaign);
        return;
    }
    // Stores the new id and compares the old one in one step. Coming back to the same campaign
    // keeps the cells and the selected gate.
    if (std::exchange(campaignId, campaign) != campaign) {
        levelIndex = newestGateOf(campaign);
        // Must be emptied before the fill, because adopt appends and old cells would shift the
        // gate indices.
        levelCells.clear();
        const auto adopt = [this](PveChooseCCB& cell, const CampaignLevel&) {
            cell.chosen = {this, &Self::menuCallbackSelectLv};
            levelCells.push_back(&cell);
        };
        fillList<PveChooseCCB>(*svLevel, row->gates, adopt, {.flow = Flow::Grid, .columns = gatesInARow});
    }
    refresh();
    // An empty list has no front cell to measure.
    const float rowHeight = levelCells.empty() ? 0 : levelCells.front()->getContentSize().height;
    // The offset that shows the first row is the view height less the content height. With a view
    // of 400, content of 1000 and rows of 150 it is -600; gate index 9 lies in row 9 / 4 = 2, so
    // the list is set to -600 + 300 = -300.
    const float top = svLevel->getViewSize().height - svLevel->getContentSize().height;
    svLevel->setContentOffsetNew({0, top + float(levelIndex / gatesInARow) * rowHeight});
}

// ---- How it draws itself

void PveChoose1::refresh() {
    // With no such gate nothing is redrawn, boxes and cells included.
    const CampaignLevel* gate = gateOf(campaignId, levelIndex, false);
    if (!gate) return;
    showGate(levelIndex, false);
    showBoxes();
    // The tip stays up until the selected gate has its first star.
    pvejinruTip->setVisible(starsOf(campaignId, levelIndex, false) < 1);
    bossNode->setVisible(gate->boss);
    monsterNode->setVisible(!gate->boss);
    chapNum->setString("%d", levelIndex + 1);
    for (int i = 0; i < int(levelCells.size()); ++i)
        if (PveChooseCCB* cell = levelCells[size_t(i)].get()) cell->show(campaignId, i, i == levelIndex);
}

// The role numbers the boxes from 1, the bound lists from 0, hence i + 1 in the calls. With 12
// gates the total is 36 stars and the boxes are labelled 12, 24 and 36.
void PveChoose1::showBoxes() {
    const int gates = int(levelCells.size());
    const int stars = starsIn(campaignId, false);
    lblCurStar->setString("%d/%d", stars, 3 * gates);
    starBar.set(stars, 3 * gates);
    for (int i = 0; i < boxCount; ++i) {
        const bool taken = Role::self()->alreadyGetBonus(campaignId, i + 1);
        const bool ready = !taken && Role::self()->canGetBonus(campaignId, i + 1);
        lblspBonus[i]->setString("%d", (i + 1) * gates);
        // A box that isn't ready stays tappable, since the tap then shows what is in it; only a
        // taken one is disabled.
        miBonus[i]->setEnabled(!taken);
        lingqu[i]->setVisible(taken);
        glow[i]->setVisible(ready);
        giftTip[i]->setVisible(ready);
    }
}

void PveChoose1::moveThumb() {
    constexpr float lowest = 457, way = 82;
    // The content counts as at least as tall as the view, so the thumb never outgrows its track. A
    // view of 400 over content of 1000 gives a thumb of 0.4 of the track.
    const float view = svLevel->getViewSize().height, all = std::max(svLevel->getContentSize().height, view);
    scrollBar_cube->setContentSize(
        {scrollBar_cube->getContentSize().width, scrollBar_cubeBg->getContentSize().height * view / all});
    // The offset counts only up to 82 either way, which keeps the thumb between 375 and 539; an
    // offset of -30 puts it at 487. When all gates fit into the view it sits where the track does.
    scrollBar_cube->setPositionY(all > view ? lowest - std::clamp(svLevel->getContentOffset().y, -way, way)
                                            : scrollBar_cubeBg->getPositionY());
}

void PveChooseCCB::show(int campaign, int gate, bool current) {
    gate_ = gate;
    // The newest gate itself is open; only those after it are locked.
    const bool boss = gateOf(campaign, gate, false)->boss, locked = gate > newestGateOf(campaign);
    NodeBoss->setVisible(boss);
    NodeMonster->setVisible(!boss);
    spBoss->setGrey(locked);
    spMonster->setGrey(locked);
    lblLv->setString("%d", gate + 1);
    lblLv->setFntFile(locked ? "UI/pveChapNum_0.fnt" : "UI/pveChapNum.fnt");
    lblLv->setColor(locked ? white : Color{255, 214, 120});
    // The selected cell is disabled too, as choosing it again would change nothing.
    miEnter->setEnabled(!locked && !current);
    currentMark->setVisible(current);
    const int stars = starsOf(campaign, gate, false);
    for (int i = 0; i < spStarLight.size(); ++i) {
        spStarLight[i]->setVisible(i < stars);
        // Dark stars only fill up a gate that has a star: two stars give two light and one dark,
        // none gives no stars at all.
        spStarDark[i]->setVisible(stars > 0 && i >= stars);
    }
}

// ---- What each tap does

void PveChoose1::menuCallbackSelectLv(int gate) {
    // An index out of range leaves the selection alone, but the panel is still redrawn.
    if (gate >= 0 && gate <= newestGateOf(campaignId)) levelIndex = gate;
    refresh();
}

void PveChoose1::menuCallbackClose() {
    dismiss();
    calls::enableChapterGuide();
}

void PveChoose1::menuCallbackFight() {
    constexpr ClientModule campaignBattles{7};
    if (serverAllows(campaignBattles) && bagRoom(0)) mainScene().enterPveByCamp(campaignId, levelIndex);
}

void PveChoose1::menuCallbackQuickFight() {
    if (maySweepSeveral()) startQuickFight(2);
}

void PveChoose1::startQuickFight(int times) {
    const CampaignLevel* gate = gateOf(campaignId, levelIndex, false);
    // The checks run from left to right and stop at the first that fails, so the hints of later
    // ones don't open as well. Stamina is asked for the whole run: two fights at 6 need 12. The
    // final -1 means no dungeon, as runFight takes only ids above 0 for one.
    if (gate && bagRoom(0) && hasStamina(gate->stamina * times) && isMastered(campaignId, levelIndex, false))
        mainScene().runPveQuickFight(campaignId, levelIndex, times, false, -1);
}

void PveChoose1::menuCallbackBonus(int box) {
    // The server is asked only for a box that is ready; any other tap just shows the drops. Boxes
    // count from 1 here, the drops in the table from 0.
    if (Role::self()->canGetBonus(campaignId, box))
        request(STRUCT_NCS_ROLE_PVE_BONUS_REQUEST{campaignId, box}, {.wait = true, .once = true});
    else if (const PveCampaignTableData* row = PveCampaignTableData::getById(campaignId))
        mainScene().enterShowDropId(row->starBoxDrops[size_t(box - 1)]);
}

// ---- What each reply does

static bool isOpenedBox(const STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE& r) {
    // Both handlers depend on this: the range check keeps box - 1 within the drops, and the lookup
    // lets showBox use the table row without testing it again.
    return r.success && r.box >= 1 && r.box <= boxCount && PveCampaignTableData::getById(r.campaignId);
}

static void boxTaken(const STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE& r) {
    if (isOpenedBox(r)) Role::self()->campaigns[uint16_t(r.campaignId)].boxesTaken[r.box] = true;
}
static const ModelRows stored{boxTaken};

static void showBox(const STRUCT_NCS_ROLE_PVE_BONUS_RESPONSE& r) {
    if (!isOpenedBox(r)) {
        toast("PVE_BONUS_FAIL");
        return;
    }
    // Goes out whether or not a prompt can open, so an open panel redraws its boxes in either
    // case.
    broadcast(chapterTipsChanged);
    if (mainScene().isOnStage())
        mainScene().enterGiftBagPrompt(drops(PveCampaignTableData::getById(r.campaignId)->starBoxDrops[size_t(r.box - 1)]));
    else role<RoleTutorial>().m_CanGuild = false;
}
static const SceneRows shown{showBox};
