/*
 * Connects each result screen with the function that makes it: static ResultScreens objects enter
 * their rows in one shared map, and make() looks them up there. It also counts the wins of a
 * series and picks the treasures of a raid.
 */
#include "Classes/GameMain/kit/Results/DuelResult.h"

#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/TreasureTables.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/ItemType.h"

int DuelResult::wins() const { return int(std::ranges::count(series, true, &PVPFightInfo::isWin)); }

static auto& makers() {
    // Made at first use, because the ResultScreens objects of other files fill it during static
    // initialization, whose order between files isn't fixed.
    static std::map<ResultScreen, stage::Node* (*)(const DuelResult&)> all;
    return all;
}

ResultScreens::ResultScreens(std::initializer_list<Row> rows) {
    for (const Row& row : rows) makers()[row.screen] = row.make;
}

// at() throws for a screen that no row has entered.
stage::Node* ResultScreens::make(ResultScreen screen, const DuelResult& result) { return makers().at(screen)(result); }

static const TreasureTableData* treasureOf(const FightBooties& booty) {
    const ItemTableData* item = booty.kind == DropKind::Item ? ItemTableData::getById(booty.itemId) : nullptr;
    return item && item->type == ItemType::Treasure ? TreasureTableData::getById(item->id) : nullptr;
}

std::vector<FightBooties> treasuresToShow(const PVPFightInfo& fight) {
    constexpr int bestCommonQuality = 3;
    std::vector<FightBooties> treasures;
    // Ordinary booty needs quality 4 or more, while extra booty passes with any quality as long as
    // it is a treasure.
    for (const FightBooties& booty : fight.booties)
        if (const TreasureTableData* row = treasureOf(booty); row && row->quality > bestCommonQuality) treasures.push_back(booty);
    std::ranges::copy_if(fight.extraBooties, std::back_inserter(treasures), treasureOf);
    return treasures;
}
