// The weather of a gate, by the rows of WeatherPicPointTableData: moving over the battlefield, or as still pictures on it.
#pragma once

#include "stage/Layer.h"

struct WeatherPicPointTableData;

enum class Weather_Type { Snow = 1, Rain, Wind, Thunder };

class WeatherEffect : public stage::Layer {
public:
    static constexpr int zOverBattle = 90012, zOnGround = -1;
    static WeatherEffect* createParticle(int chapter, int gate, Weather_Type, bool animated);    // empty without a row

private:
    void addPictures(const WeatherPicPointTableData&);
    void addFall(const char* file);
    void planBurst(float delay);
    void showThunder(float);
    void showWind(float);
    void addToBurst(const std::string& skeleton, stage::Point, int scaleChoices, bool first);

    Weather_Type type_ = Weather_Type::Snow;
    std::vector<stage::Point> points_;    // as the table has them
    Weak<stage::Node> dark_;
};
