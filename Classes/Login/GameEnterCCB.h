// The list of servers: blocks of twenty to the left, the servers of one block to the right.
#pragma once

#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/Login/ServerList.h"

class GameEnterListCCB;

class GameEnterCCB : public Screen<GameEnterCCB> {
public:
    static void describe(Spec&);
    void open();             // at the newest block
    Callback<int> chosen;    // with the server's index; another number when the player only closed the list

private:
    void close(int server);
    void BtnCloseClick() { close(-1); }
    void initFromServersInfo();
    void addBlock(int block, const std::string& text, bool isNew);
    void onClickZoneServer(int block);

    std::vector<Ref<GameEnterListCCB>> blocks_;
    BIND(NewScrollViewV2, svAll, svRecent)
};

// Of its three marks a server shows one: recommended, another one, under maintenance. None without a server.
void showServerState(const ServerInfo*, Node& recommended, Node& other, Node& maintenance);
