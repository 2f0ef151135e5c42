// What the screens of both city fights share: the player's cities, and the texts in which the two differ. The rules that the
// server knows too stand in public/CityFights.h.
#pragma once

#include "Classes/public/CityFights.h"

bool isCityFightOpen(const CityMode&);
int seasonEnd(const CityMode&);    // a server time, by which seasons are told apart
int secondsLeft(const CityMode&);
int foughtCity(const CityMode&);                // 0: none
std::vector<City> citiesOf(const CityMode&);    // those that are on
std::optional<City> cityOf(const CityMode&, int id);

std::optional<CityRecord> recordOf(const CityMode&, int city);    // none until the player has something there
CityRecord recordToChange(const CityMode&, int city);
int starsOf(const CityMode&, int city);
bool recordAllowsSweep(const CityMode&, const City&);    // that of an earlier season
int weatherOf(int city);                                 // of the day

struct CityTotal {
    int cities = 0, stars = 0, seconds = 0;
};
CityTotal totalOf(const CityMode&);    // of the cities that he has won
bool cityRewardsWait();                // of the new fight

// ---- Texts, by their keys

struct CityTexts {
    const char *level, *noData, *time, *period;
    const char *tooDear, *noEnergy, *noHero;                    // before a battle
    const char *full, *noCost, *there, *sameHero, *notThere;    // in the line-up
    const char *tacticRefused, *costSoldOut;
};
const CityTexts& textsOf(const CityMode&);

// ---- Between the screens

void chooseCityToFight(const CityMode&, int city);    // the next battle is for this one
void showNewCities();                                 // on the map, if it is there: what the server has told of them
void showDailyCities(bool newSeason);
void showCityReview(const CityMode&, int city);
