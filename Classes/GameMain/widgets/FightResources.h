// What a coming screen or battle needs, and what goes again after a battle.
#pragma once

#include <set>
#include <string>
#include <vector>

struct CampaignLevel;
struct NPCTableData;

// The get... functions load voices and skeletons, whose pictures a loading screen decodes beside the game, and list the rest.
struct FightResources {
    std::set<std::string> pictures, frameLists, animations;    // files
    std::set<int> skeletons;                                   // too many for one frame

    static void getMainNeedResource();
    void getPvpFightNeedResource();
    void getPveFightNeedResource();

    // Sounds of the battle that the player model is set up for.
    static std::vector<std::string> getPveNeedFightSound();
    static std::vector<std::string> getPvPNeedFightSound();
    static void releaseFightSound();
    static void LoadoutFightSound();    // those that every scene uses

    static const CampaignLevel* currentGate();    // of the campaign, as the player model names it; null without one
    static std::set<int> getFightEnemyIds();      // of the gate that is about to be fought
    static void clearFightResources();            // a battle is over

private:
    void insertFightPlistResourceMap(const std::string& animation);
    void addEffect(int effect);
    bool addAvatar(int avatar);    // false without its row
    void addAbilityOf(const NPCTableData&);
    void getFightPveSkillNeedResource(int skill);
    void addHelpHeroes();
    bool addEnemies();
};

// Drops the pictures that nobody shows: unless forced, only when there are many.
void removeUnUsedFrameAndTexture(bool force);
