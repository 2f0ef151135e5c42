// What the screens of the championship share.
#pragma once

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/ChampionshipRules.h"
#include "protocol/arena.h"

#include <map>

struct RoleChampionship;

namespace championship {

RoleChampionship& model();
std::string roundTitle(int round);    // from 0; 6: all are over
std::string divisionName(int division);

void showPlayer(Label&, int zoneId, const std::string& name);    // with his server; stays as it is for an unknown one
void askForPlayer(int zoneId, int roleId, int popLayer);         // his panel opens there
void askForReplay(int fightId);                                  // 0: there is none

// The heroes of the player's line-up, by their uuids.
using OwnHeroes = std::map<int64_t, PVP_LIST_INFO_HERO_INFO>;
OwnHeroes ownHeroes();

// What the player has of each division, on its button: Gate and fight screen have the same.
class DivisionMarks {
public:
    explicit DivisionMarks(ScreenCore&);
    void startBobbing() const;
    void refresh(bool withBets) const;

private:
    struct OfDivision {
        OfDivision(ScreenCore&, const std::string& letter);
        void show(int division, bool withBets) const;
        Bound<Node> bet, missing, signedUp, update, goesOn, closed;
    };
    OfDivision divisions_[divisions];
};

}    // namespace championship
