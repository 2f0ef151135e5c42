/*
 * Runs a fight described in a scene file and writes its log as text. testPvpFight() reads the
 * settings into two contenders, loads the tables and checks both hero ids before it builds the
 * fighters, because fighter() dereferences the table row. fightLog() passes its line list to the
 * fight code through static members, so two such fights must not overlap.
 */
#include "Classes/Shell/PvpFightResultManager.h"

#include "Classes/NS_Library/Log.h"
#include "Classes/NS_Library/ObjectMaker.h"
#include "Classes/public/PVPFightAttr.h"
#include "Classes/public/PVPServerInterface.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/TableLoader.h"
#include "base/Files.h"
#include "base/Format.h"

namespace {

struct Contender {
    int heroId = 0, mountId = 0, level = 0, skillId = 0;

    PVPFightAttr fighter() const {
        PVPFightAttr made;
        made.initPVPDataFromHeroTableData(*HeroTableData::getById(heroId), level, 0, 1, nullptr);
        made.addFightFlag();
        made.m_skillId = skillId;
        return made;
    }
};

std::string fightLog(const PVPFightAttr& red, const PVPFightAttr& black, size_t copies, bool eachStep) {
    // Each side consists of equal fighters: fightTimes = 3 sets three red ones against three black
    // ones.
    std::vector<PVPFightAttr> reds(copies, red), blacks(copies, black);
    PVPSide redSide{.fighters = &reds}, blackSide{.fighters = &blacks};
    // Compares one fighter of each side. The results come back crosswise: the third argument fills
    // black's value and the fourth red's.
    RoleAssist::getZhanLiYaZhi(RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(red, true),
                               RoleAssist::calculateFightPoint_Hero_By_PVPFightAttr(black, true), blackSide.suppressed,
                               redSide.suppressed);
    std::vector<std::string> lines;
    PVPServerInterface::strPrintList = &lines;
    PVPServerInterface::bLog = eachStep;
    PVPServerInterface::pvpFight(redSide, blackSide);
    // The list is a local, so the static pointer must not outlive this call.
    PVPServerInterface::strPrintList = nullptr;
    std::string text;
    for (const std::string& line : lines) text += line;
    return text;
}

}    // namespace

bool PvpFightResultManager::testPvpFight() {
    const auto description = NS::ObjectMaker::loadCD("PvpFight", false);
    if (!description) return false;
    int copies = 0, eachStep = 0;
    Contender red, black;
    const std::pair<const char*, int&> keys[] = {
        {"fightTimes", copies},      {"redHeroID", red.heroId},       {"blackHeroID", black.heroId},
        {"redHorseID", red.mountId}, {"blackHorseID", black.mountId}, {"redLevel", red.level},
        {"blackLevel", black.level}, {"redSkillId", red.skillId},     {"blackSkillId", black.skillId}};
    // A missing key is reported, but the run goes on with its value at 0.
    for (const auto& [key, value] : keys)
        if (!description->getValue(key, value)) NS::DebugSpewer::error(format("Error %s", key), "TestFight");
    // Read apart from the list above, so a missing bLog is no error and means no single steps.
    description->getValue("bLog", eachStep);

    // The lookups below need the tables.
    loadStaticData();
    if (!HeroTableData::getById(red.heroId) || !HeroTableData::getById(black.heroId)) {
        NS::DebugSpewer::error(format("Error HeroID: [%d] [%d]", red.heroId, black.heroId), "TestFight");
        return false;
    }
    // A negative count is raised to 0 first; as a size_t, -1 would become the largest number there
    // is.
    files::write("fightResult.txt", fightLog(red.fighter(), black.fighter(), size_t(std::max(copies, 0)), eachStep));
    return true;
}
