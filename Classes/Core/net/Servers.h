// The game servers that the login offers, and the chosen one.
#pragma once

#include <string>
#include <vector>

struct ServerInfo {
    std::string prename, name;
    std::string ip;           // dotted
    std::string newzoneid;    // leads to the port
    int zone = 0;
    int status = 0;
    bool is_stop = false;    // under maintenance
    std::string notice;      // why, if the service says so
    int online_num = 0;
    int max_online = 0;
};

class Servers {
public:
    static int getServerIndexByZone(const std::string& zone);    // the first of that zone, or -1
    static ServerInfo* getCurrentServer();                       // null: none is chosen, or a log-out has emptied the list
    static int ownZone();                                        // the chosen one's; 0: none
    static void clear();

    static std::vector<ServerInfo> s_vecInfo;
    static int s_iCurrentIndex;
    static int s_iRecommendIndex;
};
