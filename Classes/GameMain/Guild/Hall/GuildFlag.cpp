/*
 * Fills a guild's flag from its word and its experience, which picks the table row for picture and
 * level number.
 */
#include "Classes/GameMain/Guild/Hall/GuildFlag.h"

#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/GuildTables.h"

SCREEN(GuildFlag)

const FamilyTableData* GuildFlag::show(const std::string& word, int guildExp) {
    flagWord->setString(word);
    const FamilyTableData* level = RoleAssist::getFamilyDataByExp(guildExp);
    if (!level) return nullptr;
    flagIcon->initWithFile(level->flag);
    lv->setString("%d", level->id);
    // Visible again on each show, so whoever wants the number hidden hides it afterwards, as
    // showSample() does.
    lvNode->setVisible(true);
    return level;
}

void GuildFlag::showSample(const std::string& word) {
    constexpr int aboveAllLevels = 99999999;
    show(word, aboveAllLevels);
    lvNode->setVisible(false);
}
