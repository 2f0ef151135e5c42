/*
 * Fills two columns with servers and reports which one the player picks. The left column gets a
 * button for the servers entered recently and one for each block, newest first; a tap on one
 * refills the right column. A tap on a server or on the close button ends in close(), which hides
 * the list and hands an index or -1 to the chosen callback. Everything is rebuilt from
 * Servers::s_vecInfo on opening and whenever serverListLoaded is heard.
 */
#include "Classes/Login/GameEnterCCB.h"

#include "Classes/Core/net/LocalMessages.h"
#include "Classes/GameMain/services/GameUtils.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/PlayerTables.h"
#include "base/Cells.h"
#include "base/UserDefaults.h"

// Marks the button of recent servers among the block numbers. At twenty servers to a block, a real
// block 10000 would need more than 200,000 servers.
static constexpr int recentBlock = 10000;

void showServerState(const ServerInfo* server, Node& recommended, Node& other, Node& maintenance) {
    const bool open = server && !isUnderMaintenance(*server);
    // The index is worked out from the address, so server must point into s_vecInfo itself; a copy
    // of the entry would not do.
    const bool isBest = server && server - Servers::s_vecInfo.data() == Servers::s_iRecommendIndex;
    recommended.setVisible(open && isBest);
    other.setVisible(open && !isBest);
    maintenance.setVisible(server && !open);
}

// ---- A block

class GameEnterListCCB : public Screen<GameEnterListCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClick", &Self::menuCallbackClick, "clickBtn"); }

    void setData(int index, const std::string& text, bool isNew) {
        block = index;
        // Both labels get the text, because setChosen() shows one or the other.
        lblNum->setString(text);
        lblNum1->setString(text);
        newMark->setVisible(isNew);
    }
    void setChosen(bool on) {
        // The chosen button is disabled, so tapping it again doesn't rebuild its servers.
        clickBtn->setEnabled(!on);
        lblNum->setVisible(!on);
        lblNum1->setVisible(on);
    }

    int block = 0;
    Callback<int> clicked;

private:
    void menuCallbackClick() { clicked(block); }
    BIND(MenuItem, clickBtn)
    BIND(Label, lblNum, lblNum1)
    BIND(Node, newMark)
};
SCREEN(GameEnterListCCB)

// ---- A server

class GameEnterAreaCCB : public Screen<GameEnterAreaCCB> {
public:
    static void describe(Spec& s) { s.click("menuCallbackClick", &Self::menuCallbackClick, "Btn"); }

    // Expects an index within s_vecInfo. The same index is what a tap reports later.
    void setServer(int index) {
        const ServerInfo& server = Servers::s_vecInfo[size_t(index)];
        index_ = index;
        lblServerNum->setString(server.prename);
        lblServerName->setString(server.name);
        showServerState(&server, *Full, *mark_full, *out);
        Btn->setEnabled(mayEnter(server));
        setHeadAndLevel(userDefaults().getText(GameUtils::getHeadLevelSvrKey(std::to_string(server.zone))));
    }
    Callback<int> clicked;

private:
    // "2_35": head and level of the role that the account played there.
    void setHeadAndLevel(const std::string& role) {
        // "2_35" gives head 2 and level 35. Without the mark the level is 0, and node1 stays
        // hidden.
        const size_t mark = role.find('_');
        const int head = csv::toInt(role), level = mark == role.npos ? 0 : csv::toInt(role.substr(mark + 1));
        node1->setVisible(head && level);
        if (const auto* row = RoleHeadTableData::getById(head)) heroicon1->initWithFile(row->picture);
        lblLevel->setString("%d", level);
    }
    void menuCallbackClick() { clicked(index_); }

    int index_ = -1;
    BIND(Sprite, Full, out, mark_full, heroicon1)
    BIND(Label, lblServerNum, lblServerName, lblLevel)
    BIND(Node, node1)
    BIND(MenuItem, Btn)
};
SCREEN(GameEnterAreaCCB)

// ---- The list

SCREEN(GameEnterCCB)

void GameEnterCCB::describe(Spec& s) {
    s.click("BtnCloseClick", &Self::BtnCloseClick).hear(serverListLoaded, &Self::initFromServersInfo).modal(-300);
}

void GameEnterCCB::open() {
    initFromServersInfo();
    setVisible(true);
}

void GameEnterCCB::close(int server) {
    setVisible(false);
    chosen(server);
}

void GameEnterCCB::initFromServersInfo() {
    // 41 servers give (41 - 1) / 20 = 2, hence the blocks 2, 1 and 0. With no servers, -1 / 20 is
    // cut to 0, and one block remains.
    const int newest = (int(Servers::s_vecInfo.size()) - 1) / serversInBlock;
    // svRecent and blocks_ hold the same buttons, so they are emptied together.
    svRecent->clearItem();
    blocks_.clear();
    addBlock(recentBlock, textOf("RECENT_LOGIN"), false);
    for (int block = newest; block >= 0; --block)
        addBlock(block, format("%d-%d", block * serversInBlock + 1, (block + 1) * serversInBlock), block == newest);
    svRecent->alignItemsVertically(10);
    onClickZoneServer(newest);
}

void GameEnterCCB::addBlock(int block, const std::string& text, bool isNew) {
    GameEnterListCCB* button = GameEnterListCCB::createInstance();
    button->setData(block, text, isNew);
    button->clicked = {this, &GameEnterCCB::onClickZoneServer};
    svRecent->addItem(button);
    blocks_.emplace_back(button);
}

void GameEnterCCB::onClickZoneServer(int block) {
    for (const auto& button : blocks_) button->setChosen(button->block == block);
    float rowWidth = 0;
    startListsAnew(*svAll);
    svAll->clearItem();
    for (const int server : block == recentBlock ? recentlyEntered() : serversOfBlock(block)) {
        GameEnterAreaCCB* row = GameEnterAreaCCB::createInstance();
        row->setServer(server);
        row->clicked = {this, &GameEnterCCB::close};
        svAll->addItem(row);
        rowWidth = row->getContentSize().width;
    }
    // The last argument is the width that two rows side by side leave free: a view of 600 with
    // rows of 280 gives 40.
    svAll->alignItemsGrid(0, 2, svAll->getViewSize().width - 2 * rowWidth);
}
