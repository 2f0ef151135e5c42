// What the secret path has given: the event of the last search, and the log of all. And its help.
#include "Classes/Core/role/RoleRaid.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/DatedList.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/public/SecretPathRules.h"
#include "Classes/public/StaticData/ItemTables.h"

// Shared by the event and the log, so both write a find alike: three of an item read as its name
// and "x3", in the colour of its quality.
static void showFind(Label& label, const ItemTableData& item, int count) {
    label.setString("%s x%d", item.name, count);
    label.setColor(getItemColorByQuality(item.quality));
}

// ================================================================ The event

class BaoWuMysteryGiftLayer : public Screen<BaoWuMysteryGiftLayer, PopLayerInterface> {
public:
    static void describe(Spec& s) { s.click("takeClick", &Self::dismiss); }    // he has the item already
    void show();

private:
    // The event's number is the index from 0, so event 0 shows Thing1.
    BoundList<Node> events_{*this, "Thing%d", 1, SecretPath::Events};
    BIND(Sprite, itemIcon)
    BIND(Label, item)
};
SCREEN(BaoWuMysteryGiftLayer)

void GameMainScene::enterBaoWuMysteryGiftLayer() {
    // getReawrdEnd clears the event right after this call, so show has to read it here and now.
    if (auto* s = showLocked<BaoWuMysteryGiftLayer>(1)) s->show();
}

void BaoWuMysteryGiftLayer::show() {
    const STRUCT_NS_ROLE_BAOWU_MIDAO_ASK_DATA& search = role<RoleRaid>().mysteryPath;
    // Exactly the matching picture stays visible; a number outside the list hides them all.
    for (int event = 0; event < events_.size(); ++event) events_[event]->setVisible(event == search.event);
    // The lookup may find nothing; icon and label are then left untouched.
    if (const ItemTableData* found = ItemTableData::getById(search.itemId)) {
        initItemIconWithID(*itemIcon, found->id);
        showFind(*item, *found, search.count);
    }
}

// ================================================================ The log

class BaoWuMysteryLogInfo : public Screen<BaoWuMysteryLogInfo> {
public:
    void show(const CSDuoBaoLogData&);

private:
    // The position in this array is the event's number, so the order of the pairs must not change:
    // event 2 shows mishinode and writes into mishiName.
    struct {
        Bound<Node> group;
        Bound<Label> find;
    } events_[SecretPath::Events]{{{*this, "baoxiangnode"}, {*this, "baoxiangName"}},
                                  {{*this, "shiqunode"}, {*this, "shiquName"}},
                                  {{*this, "mishinode"}, {*this, "mishiName"}},
                                  {{*this, "xianrennode"}, {*this, "xianrenName"}},
                                  {{*this, "yunyounode"}, {*this, "yunyouName"}}};
};
SCREEN(BaoWuMysteryLogInfo)

void BaoWuMysteryLogInfo::show(const CSDuoBaoLogData& entry) {
    const ItemTableData* found = ItemTableData::getById(entry.itemId);
    // An item missing from the table stops the loop before its first step, so the row keeps its
    // groups as they were.
    for (int event = 0; found && event < SecretPath::Events; ++event) {
        events_[event].group->setVisible(event == entry.event);
        // Only the label in the visible group is written.
        if (event == entry.event) showFind(*events_[event].find, *found, entry.count);
    }
}

class BaoWuMysteryLog : public Screen<BaoWuMysteryLog, PopLayerInterface> {
public:
    // The list is filled by the reply and not on opening, so show is registered here as its
    // reader.
    static void describe(Spec& s) { s.click("menuCallbackClose", &Self::dismiss, "closeBtn").reply(&Self::show); }

private:
    void show(const STURCT_NS_ROLE_BAOWU_MIDAO_LOG_ASK& r) {
        fillDatedList<BaoWuMysteryLogInfo>(*svLog, r.log, &BaoWuMysteryLogInfo::show);
        // Decided only once the reply is in, since an empty log can't be told from a pending one
        // before that.
        nothingYet->setVisible(r.log.empty());
    }

    BIND(NewScrollViewV2, svLog)
    BIND(Node, nothingYet)
};
SCREEN(BaoWuMysteryLog)

void GameMainScene::enterBaoWuMysteryLog() {
    // The request goes out through the pop-up itself, which is also the one that reads the reply.
    if (auto* s = showLocked<BaoWuMysteryLog>(1, 126))
        s->request(STURCT_NC_ROLE_BAOWU_MIDAO_LOG_ASK{}, {.wait = true, .log = "SendData NCS_ROLE_BAOWU_MIDAO_LOG_ASK Error!"});
}

// ================================================================ The help

class BaoWuMysteryHelp : public Help<BaoWuMysteryHelp> {};
SCREEN(BaoWuMysteryHelp)

void GameMainScene::enterBaoWuMysteryHelp() { showLocked<BaoWuMysteryHelp>(1, 125); }
