// The small pop-ups of the treasure hunt: the whole map, the log, where dice come from, and the help.
#include "Classes/GameMain/Activity/Hunt/Activity_FindTreasureStep.h"
#include "Classes/GameMain/Activity/Hunt/hunt.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/ItemTables.h"

using namespace hunt;

// ================================================================ The map

class Activity_FindTreasureMap : public Screen<Activity_FindTreasureMap, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss); }
    void setData();

private:
    // The index is the position on the map less one: steps[0] is cell 1.
    BoundList<Activity_FindTreasureStep> steps{*this, "Step%d", 1, 20};
    BIND(Node, Avatar)
};
SCREEN(Activity_FindTreasureMap)

void GameMainScene::enterActivityFindTreasureMap() {
    // The map is read from the role, so the server's answer must be stored there before this is
    // called. The pop-up is filled before it is made visible.
    if (auto* s = pop<Activity_FindTreasureMap>(1)) {
        s->setData();
        s->setVisible(true);
    }
}

// The road winds: on some of its stretches he looks the other way.
static bool looksBack(int position) { return position <= 3 || (position >= 8 && position <= 11) || position >= 17; }

void Activity_FindTreasureMap::setData() {
    const STRUCT_NS_ACTIVITY_TREASUREHUNT_ASK_20CELLMAP& map = role<TreasureHunt>().map;
    // The shorter of the two lists sets the limit, so an answer with more or fewer cells than the
    // map has never reads past either end.
    for (int i = 0; i < std::min(steps.size(), int(map.cells.size())); ++i) steps[i]->setData(map.cells[size_t(i)]);
    // Cleared here as well as in `placeLord`, because a position off the map returns before that
    // is called and must not leave an old figure standing.
    Avatar->removeAllChildren();
    // Positions count from 1. The figure is placed by the last test, so only for a position on the
    // map; without a picture there is nothing to move or turn.
    if (map.position < 1 || map.position > steps.size() || !placeLord(*Avatar)) return;
    const Activity_FindTreasureStep& here = *steps[map.position - 1];
    const Size size = here.getContentSize();
    // Centred on the cell and raised above it: for a cell of 76 x 76 that is 38 to the right and
    // 76 * 2 + 20 = 172 up from its position.
    Avatar->setPosition(here.getPositionX() + size.width / 2, here.getPositionY() + size.height * 2 + 20);
    // A scale of -1 mirrors the figure: at 3 he is turned, at 4 he is not, at 8 he is again.
    Avatar->setScaleX(looksBack(map.position) ? -1 : 1);
}

// ================================================================ The log

class Activity_FindTreasureLogInfo : public Screen<Activity_FindTreasureLogInfo> {
public:
    void setData(const TreasureHuntLogData&);

private:
    // A group that is shown or hidden as a whole, and the label that names the gift of that line.
    struct Line {
        Bound<Node> group;
        Bound<Label> gift;
    } coins{{*this, "moneynode"}, {*this, "moneyName"}}, box{{*this, "boxnode"}, {*this, "boxName"}},
        thing{{*this, "itemnode"}, {*this, "itemName"}}, won{{*this, "guesswinNode"}, {*this, "GuessWinName"}},
        lost{{*this, "guessloseNode"}, {*this, "GuessLoseName"}}, lucky{{*this, "LuckyNode"}, {*this, "luckyName"}};
    BIND(Node, againNode, doublenode)
};
SCREEN(Activity_FindTreasureLogInfo)

void Activity_FindTreasureLogInfo::setData(const TreasureHuntLogData& entry) {
    const ItemTableData* item = RoleAssist::getItemDataByDropType(DROP_TYPE{entry.dropType}, entry.itemId);
    // Ordered like the kinds from Coins to Lucky, so that kind less Coins is the index: a Guess
    // (4) takes lines[3], which is already the won or the lost line.
    const Line* lines[] = {&coins, &box, &thing, entry.guessWon ? &won : &lost, &lucky};
    // All six are hidden, not just the five above, since that array leaves out the other outcome
    // of a guess.
    for (const Line* each : {&coins, &box, &thing, &won, &lost, &lucky}) each->group->setVisible(false);
    // A lucky cell without an item has a line of its own, with no gift to name; so has a Double.
    againNode->setVisible(entry.logType == Lucky && !item);
    doublenode->setVisible(entry.logType == Double);
    // This also guards the index below: Double (6) would give 5, one past the last line.
    if (!item || entry.logType < Coins || entry.logType > Lucky) return;
    const Line& line = *lines[entry.logType - Coins];
    line.group->setVisible(true);
    nameFind(*line.gift, *item, entry.count);
}

class Activity_FindTreasurLog : public Screen<Activity_FindTreasurLog, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn"); }
    void setData() {
        const std::vector<TreasureHuntLogData>& log = role<TreasureHunt>().log;
        fillDatedList<Activity_FindTreasureLogInfo>(*svLog, log, &Activity_FindTreasureLogInfo::setData);
        // An empty log shows this node in place of entries.
        nothingYet->setVisible(log.empty());
    }

private:
    BIND(NewScrollViewV2, svLog)
    BIND(Node, nothingYet)
};
SCREEN(Activity_FindTreasurLog)

void GameMainScene::enterActivityFindLog() {
    if (auto* s = showLocked<Activity_FindTreasurLog>(1)) s->setData();
}

// ================================================================ The tip, and the help

class Activity_FindTreasureTips : public Screen<Activity_FindTreasureTips, PopLayerInterface> {
public:
    // Both buttons close the tip; only OK goes on to the treasure hunt.
    static void describe(Spec& s) {
        s.click("OkButtonClick", &Self::OkButtonClick, "OKButton").click("CancelButtonClick", &Self::dismiss, "CancelButton");
    }

private:
    void OkButtonClick() {
        dismiss();
        mainScene().enterActivityLayerFindTreasure();
    }
};
SCREEN(Activity_FindTreasureTips)

void GameMainScene::enterActivityFindTreasureTips() { showLocked<Activity_FindTreasureTips>(1); }

// Adds nothing to the shared help but a screen of its own.
class Activity_FindTreasureHelp : public Help<Activity_FindTreasureHelp> {};
SCREEN(Activity_FindTreasureHelp)

void GameMainScene::enterActivityFindTreasureHelp() { showLocked<Activity_FindTreasureHelp>(1); }
