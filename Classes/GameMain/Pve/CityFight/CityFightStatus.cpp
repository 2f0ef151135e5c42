/*
 * Shows energy, stars, time and the rest of the season for one city mode. show() picks the mode
 * and must come before the values mean anything; after that three messages refresh the totals, and
 * a timer the countdown.
 */
#include "Classes/GameMain/Pve/CityFight/CityFightStatus.h"

#include "Classes/Core/net/TimeOffSetManager.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Texts.h"

SCREEN(CityFightStatus)

void CityFightStatus::describe(Spec& s) {
    s.hear(newPveEnergyChanged, &Self::refresh).hear(pveEnergyChanged, &Self::refresh).hear(citiesSwept, &Self::refresh);
}

void CityFightStatus::show(const CityMode& mode, int secondsLeft) {
    mode_ = &mode;
    // Kept as a moment of server time, so that a late or missed tick can't make the countdown
    // drift.
    end_ = TimeOffSetManager::getServerUTCSecond() + secondsLeft;
    refresh();
    showTimeLeft();
}

void CityFightStatus::refresh() {
    const CityTotal total = totalOf(*mode_);
    JingLiNum->setString("%d/%d", Role::self()->GetRoleValue(mode_->energy), cityfight::fullEnergy);
    NodeFlag->setVisible(total.stars > 0);
    NodeRecord->setVisible(total.stars == 0);
    StarNum->setString("%d", total.stars);
    time->setString(textOf(textsOf(*mode_).time, total.seconds / 60, total.seconds % 60));
}

// In hours, and at the end in minutes.
void CityFightStatus::showTimeLeft() {
    // 7300 seconds show as 2 hours, 3599 as 59 minutes; past the end it stays at 0.
    const int left = int(std::max<int64_t>(end_ - TimeOffSetManager::getServerUTCSecond(), 0)), hours = left / 3600;
    pvenewhour->setVisible(hours > 0);
    pvenewminute->setVisible(hours == 0);
    pvenewtime->setString("%d", hours > 0 ? hours : left / 60);
}
