// How the last day's battles of the guild have ended, city by city. Each leads to its rounds.
#include "Classes/GameMain/Guild/PvpSiegelord/citywar.h"

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/SiegeRules.h"
#include "Classes/public/StaticData/CityWarMapTables.h"
#include "protocol/citywarreport.h"

using Log = FamilyCityFightCityFightLogClient;

// Lists the guild's battles, one line per city, with the side it fought on, the outcome and the
// pay. The reply's map is drawn once, and each line keeps only its city's id, with which a tap
// asks the server for the rounds.
class Siegelord_Camp_JunTuanReportCCB : public Screen<Siegelord_Camp_JunTuanReportCCB> {
public:
    static void describe(Spec& s) { s.click("InfoBtn", &Self::InfoBtn); }
    void show(const Log&);

private:
    void InfoBtn() { mainScene().request(STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_LOG_REQUEST{city_, 1}, {.once = true}); }

    int city_ = 0;
    BIND(Sprite, cityicon)
    BIND(Label, CityName, Juntuan, JunNum1, JunNum2, JunNum3)
    BIND(Node, Attack, shoucheng, Win, Failed)
};
SCREEN(Siegelord_Camp_JunTuanReportCCB)

class Siegelord_Camp_JunTuanReport : public Screen<Siegelord_Camp_JunTuanReport> {
public:
    static void describe(Spec& s) { s.click("OKClick", &Self::close); }
    void show(const std::map<int, Log>&);

private:
    void close() { dismiss(); }
    BIND(NewScrollViewV2, pvpList)
};
SCREEN(Siegelord_Camp_JunTuanReport)

void GameMainScene::enterSiegelordResultListAllZhanbao(const std::map<int, Log>& logs) {
    if (auto* s = pop<Siegelord_Camp_JunTuanReport>(1, 1122)) {
        s->show(logs);
        s->setVisible(true);
    }
}

void Siegelord_Camp_JunTuanReport::show(const std::map<int, Log>& logs) {
    pvpList->clearItem();
    // Lines follow the order of the map's keys. The key itself isn't used: the city is read from
    // the log.
    for (const auto& [key, log] : logs) addCell<Siegelord_Camp_JunTuanReportCCB>(*pvpList).show(log);
    pvpList->align({});
}

void Siegelord_Camp_JunTuanReportCCB::show(const Log& log) {
    // Kept before the table is asked, so the button names the right city even when the row is
    // missing and the rest of the line stays as the layout has it.
    city_ = log.cityId;
    const auto* city = CityFightCityTableData::getById(city_);
    if (!city) return;
    cityicon->initWithFile(city->picture);
    CityName->setString(city->name);
    Attack->setVisible(log.isAttack);
    shoucheng->setVisible(!log.isAttack);
    // The log's guild is named only when the own one attacked; in a defence the own guild's name
    // stands there.
    Juntuan->setString(log.isAttack ? log.guildName : role<RoleGuild>().guild.common.name);
    Win->setVisible(log.won);
    Failed->setVisible(!log.won);
    // The pay isn't in the log. It is worked out from the city's reward for a win and the outcome,
    // so a change to that table also changes how past battles read.
    const siege::Pay pay = siege::payFor(city->winReward, log.won);
    JunNum1->setString("%d", pay.coins);
    JunNum2->setString("%d", pay.experience);
    JunNum3->setString("%d", pay.silver);
}

static void showReports(const STRUCT_NCS_FAMILY_CITY_FIGHT_LOOK_FAMILY_CITY_LOG_RESPONSE& r) {
    if (passed(r.result)) mainScene().enterSiegelordResultListAllZhanbao(r.logs);
}
static const SceneRows shown{showReports};
