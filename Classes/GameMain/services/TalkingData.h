// Counts what players gain and do, and tells the analytics service.
#pragma once

#include <string>

class TalkingDataAssist {
public:
    static int TD_AddCount(const std::string& name, bool daily, int n);    // for this account and role; the new count
    static std::string TD_GetKey(const std::string& name);                 // of a mark that belongs to them

    static void TD_AddHero(int quality, int n);
    static void TD_AddEquip(int quality, int n);
    static void TD_AddTreasureBox(int itemId, int n);    // and its keys
    static void TD_Zhaoxian(int kind, bool paid);        // 1 to 3: the ways to recruit
};
