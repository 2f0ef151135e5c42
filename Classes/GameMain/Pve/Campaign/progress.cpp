/*
 * Answers questions about the player's progress on the main map from the campaign tables and the
 * role's records: stars, cleared campaigns and chapters, the gate to go on with, elite attempts
 * and the drops to show. It changes nothing in either. Most answers rest on mainCampaigns, whose
 * order gives the cities their numbers, and on gatesWonInARow, which counts gates from the first
 * up to one without stars. Gates and cities count from 0.
 */
#include "Classes/GameMain/Pve/Campaign/progress.h"

#include "Classes/Core/role/Role.h"
#include "Classes/public/BattleRules.h"
#include "Classes/public/EventRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/DropKind.h"
#include "base/Lookup.h"
#include "protocol/campaign.h"

constexpr int lastChapterOfMainMap = 499, lastOpenChapter = 7;

static int playerLevel() { return Role::self()->GetRoleValue(RV_LEVEL); }
// Callers take null for a campaign without a record: no stars and no elite fights used.
static const CampaignInfo* recordOf(int campaign) { return findIn(Role::self()->campaigns, uint16_t(campaign)); }

// By chapter, then by id.
static std::vector<const PveCampaignTableData*> mainCampaigns() {
    std::vector<const PveCampaignTableData*> rows;
    for (const auto& [id, row] : PveCampaignTableData::dataMap)
        if (row->chapterId >= 1 && row->chapterId <= lastChapterOfMainMap) rows.push_back(row);
    std::ranges::sort(rows, {}, [](const auto* row) { return std::pair(row->chapterId, row->id); });
    return rows;
}

// A campaign's position in this list is its city's number. A chapter without campaigns gives an
// empty list.
std::vector<int> campaignsOf(int chapter) {
    std::vector<int> ids;
    for (const auto* row : mainCampaigns())
        if (row->chapterId == chapter) ids.push_back(row->id);
    return ids;
}

int cityOf(int campaign) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    // An unknown campaign asks for chapter 0, which mainCampaigns leaves out, and so ends as -1.
    const std::vector<int> ids = campaignsOf(row ? row->chapterId : 0);
    const auto found = std::ranges::find(ids, campaign);
    return found == ids.end() ? -1 : int(found - ids.begin());
}

// ---- Gates and stars

static int gateCount(int campaign, bool elite) {
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    return row ? int((elite ? row->eliteGates : row->gates).size()) : 0;
}

const CampaignLevel* gateOf(int campaign, int gate, bool elite) {
    // An unknown campaign has a gate count of 0 and is turned away here too, so the row below can
    // be used without a check.
    if (gate < 0 || gate >= gateCount(campaign, elite)) return nullptr;
    const PveCampaignTableData& row = *PveCampaignTableData::getById(campaign);
    return &(elite ? row.eliteGates : row.gates)[size_t(gate)];
}

int starsOf(int campaign, int gate, bool elite) {
    const CampaignInfo* record = recordOf(campaign);
    // A negative gate is refused before the key is narrowed to 8 bits, where -1 would become 255.
    return record && gate >= 0 ? valueIn(elite ? record->eliteStars : record->stars, uint8_t(gate)) : 0;
}

int starsIn(int campaign, bool elite) {
    int stars = 0, gates = 0;
    getCampaignTotalStar(campaign, stars, gates, elite);
    return stars;
}

// Stars of 3, 2, 0, 3 give 2: a gate won beyond a gap doesn't count. The result is also the index
// of the first gate still to win.
static int gatesWonInARow(int campaign, bool elite) {
    int gate = 0;
    while (gate < gateCount(campaign, elite) && starsOf(campaign, gate, elite)) ++gate;
    return gate;
}

bool isClear(int campaign, bool elite) {
    if (!elite) return isCampaignClear(campaign);
    // Record and row are asked for first, because for an unknown campaign both counts would be 0
    // and so equal.
    return recordOf(campaign) && PveCampaignTableData::getById(campaign) &&
           gatesWonInARow(campaign, true) == gateCount(campaign, true);
}

bool isChapterClear(int chapter, bool elite) {
    const std::vector<int> campaigns = campaignsOf(chapter);
    // all_of is true for an empty list, so a chapter without campaigns has to be ruled out.
    return !campaigns.empty() && std::ranges::all_of(campaigns, [=](int campaign) { return isClear(campaign, elite); });
}

// The average per gate, rounded down: 29 stars on 10 gates give 2. It is -1 while the chapter
// isn't clear, and also when there are no gates to divide by.
int getChapterStar(int chapter, bool elite) {
    if (!isChapterClear(chapter, elite)) return -1;
    int stars = 0, gates = 0;
    for (const int campaign : campaignsOf(chapter)) {
        stars += starsIn(campaign, elite);
        gates += gateCount(campaign, elite);
    }
    return gates ? stars / gates : -1;
}

int cityRating(int campaign, bool elite) {
    const int gates = gateCount(campaign, elite);
    // One gate without stars keeps the city at 0, whatever the others have. When all are won, 3,
    // 3, 2 make 8 / 3, which is 2.
    if (gates == 0 || gatesWonInARow(campaign, elite) < gates) return 0;
    int sum = 0;
    for (int gate = 0; gate < gates; ++gate) sum += starsOf(campaign, gate, elite);
    return std::min(sum / gates, 3);
}

// ---- Where to go on

static GatePlace newestNormalGate() {
    // Holds the last gate won so far, to fall back on when the next one asks for too high a level.
    GatePlace won;
    for (const auto* row : mainCampaigns()) {
        const int gate = gatesWonInARow(row->id, false);
        if (gate > 0) won = {row->chapterId, row->id, gate - 1};
        if (gate == int(row->gates.size())) {
            // A finished campaign leaves its last gate in won, but the very last campaign of the
            // map goes back to gate 0. Comparing pointers works because each call lists the same
            // table rows.
            won.gate = row == mainCampaigns().back() ? 0 : won.gate;
            continue;
        }
        // The chapter's level counts only for a campaign without a record. One already begun is
        // held to its own level alone.
        const PveChapterTableData* chapter = recordOf(row->id) ? nullptr : PveChapterTableData::getById(row->chapterId);
        const bool tooHigh = std::max(row->level, chapter ? chapter->level : 0) > playerLevel();
        // With 4 of 10 gates won this gives gate 4, or gate 3 when the player's level is too low.
        // If nothing has been won yet, the gate is returned in spite of the level.
        return tooHigh && won.campaign ? won : GatePlace{row->chapterId, row->id, gate};
    }
    return won;
}

static GatePlace newestEliteGate() {
    GatePlace won;
    for (const auto* row : mainCampaigns()) {
        // Elite gates need the normal campaign cleared. Where that ends, the last campaign cleared
        // as elite is given at gate 0, or this one when there is none.
        if (!isCampaignClear(row->id)) return won.campaign ? won : GatePlace{row->chapterId, row->id, 0};
        if (!isClear(row->id, true)) return {row->chapterId, row->id, gatesWonInARow(row->id, true)};
        won = {row->chapterId, row->id, 0};
    }
    return won;
}

GatePlace newestGate(bool elite) {
    if (elite) return newestEliteGate();
    const GatePlace place = newestNormalGate();
    // Chapter 8 with campaign 50 becomes chapter 7 with campaign 49, at gate 0. This counts on
    // campaign ids running on from one chapter to the next. Elite places are not moved back.
    return place.chapter > lastOpenChapter ? GatePlace{place.chapter - 1, place.campaign - 1, 0} : place;
}

// With 4 of 10 gates won it is 4, with all 10 won it stays at 9, and without any gates it is 0.
int newestGateOf(int campaign) { return std::max(0, std::min(gatesWonInARow(campaign, false), gateCount(campaign, false) - 1)); }

// The first campaign not yet clear, or the last one when all are. A normal one above the player's
// level gives way to the one cleared before it, if there is one. A chapter without campaigns gives
// 0.
int campaignToShow(int chapter, bool elite) {
    int cleared = 0;
    for (const int id : campaignsOf(chapter)) {
        if (!isClear(id, elite))
            return !elite && cleared && PveCampaignTableData::getById(id)->level > playerLevel() ? cleared : id;
        cleared = id;
    }
    return cleared;
}

bool isCityOpen(int campaign, bool elite) {
    const int city = cityOf(campaign);
    // An elite city needs its own normal campaign cleared, besides the elite campaign of the city
    // before it.
    if (city < 0 || (elite && !isCampaignClear(campaign))) return false;
    // A city that was found proves that the row exists and that city - 1 is within the list.
    return city == 0 || isClear(campaignsOf(PveCampaignTableData::getById(campaign)->chapterId)[size_t(city - 1)], elite);
}

// ---- Elite attempts

int eliteFightsAllowed() { return RoleAssist::getJingyingChuangguanNum(Role::self()->GetRoleValue(RV_VIP)); }

int eliteFightsLeft(int campaign) {
    const CampaignInfo* record = recordOf(campaign);
    // This can fall below 0 when more fights are on record than are allowed now.
    // eliteSweepsAffordable clamps it.
    return eliteFightsAllowed() - (record ? std::max(0, valueIn(record->eliteFights, uint8_t(0))) : 0);
}

int eliteSweepsAffordable(int campaign) {
    const CampaignLevel* gate = gateOf(campaign, 0, true);
    const int most = gate ? std::clamp(eliteFightsLeft(campaign), 0, 10) : 0;
    // The price is that of the first elite gate. With 7 fights left, 50 stamina and a price of 12
    // it is 4. A gate that costs nothing is limited by the fights alone, which also avoids
    // dividing by 0.
    return gate && gate->stamina > 0 ? std::clamp<int>(Role::self()->GetRoleValue(RV_STAMINA) / gate->stamina, 0, most) : most;
}

// ---- Drops

static void addDrop(std::vector<int>& items, int dropId) {
    // Experience has no item of its own among the drops and is shown as this one. Kinds other than
    // those named below are left out.
    constexpr int experienceItem = 15;
    for (const DROPITEM& drop : Role::self()->getDropVecByDropId(dropId))
        if (drop.type == DropKind::Experience) items.push_back(experienceItem);
        else if (drop.type == DropKind::Silver || drop.type == DropKind::Item) items.push_back(drop.id);
}

static int qualityOf(int itemId) {
    const ItemTableData* row = ItemTableData::getById(itemId);
    return row ? row->quality : 0;
}

// One picture of their quality stands for all of them.
static void foldTributes(std::vector<int>& items) {
    constexpr int tributeType = 27, anyTribute = 2200;
    int last = 0;
    // items is emptied as the loop takes over its old contents, so the rest can be put back into
    // it. The last tribute found decides the picture: quality 4 gives 2204.
    for (const int id : std::exchange(items, {}))
        if (const ItemTableData* row = ItemTableData::getById(id); row && row->type == tributeType) last = id;
        else items.push_back(id);
    if (last) items.push_back(anyTribute + qualityOf(last));
}

std::vector<int> shownDrops(int campaign, int gate, bool elite) {
    std::vector<int> items;
    const CampaignLevel* entry = gateOf(campaign, gate, elite);
    if (!entry) return items;
    // Without stars the gate still has its first drops to give. Where the table has none, the
    // regular ones are shown.
    const bool first = starsOf(campaign, gate, elite) == 0;
    addDrop(items, first && entry->firstDrop > 0 ? entry->firstDrop : entry->dropId);
    addDrop(items, first && entry->firstSecondDrop > 0 ? entry->firstSecondDrop : entry->secondDrop);
    if (elite) foldTributes(items);
    // Best quality first, and the higher id first among equals. This also brings equal ids next to
    // each other, which unique needs to remove them. The folded tribute must be in by now to get
    // its place.
    std::ranges::sort(items, std::greater(), [](int id) { return std::pair(qualityOf(id), id); });
    items.erase(std::unique(items.begin(), items.end()), items.end());
    return items;
}
