/*
 * Turns the replies of four different boards into one kind of record, so that screens can draw a
 * place without knowing the message behind it. A converter for each board builds that record; the
 * page's list and the player's own entry go through the same converters. The own entry is then
 * overlaid with live role data. Beside that stand the request for a ranked player's details and
 * two rules of their own, for gate names and for daily hours.
 */
#include "Classes/GameMain/Social/Ranking/ranking.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "base/Machine.h"
#include "protocol/MessageId.h"
#include "protocol/playerdetails.h"

// ---- Places

template<class R> static Place playerOf(const R& r, int rank, int value) {
    // Leaves heroId at 0, by which the screens tell a player's place from a hero's.
    return {.roleId = r.roleId,
            .rank = rank,
            .level = r.level,
            .value = value,
            .name = r.name,
            .headId = r.headId,
            .headFrameId = r.headFrameId,
            .titleId = r.titleId};
}

static Place withGuild(Place p, const std::string& guild) {
    // Set before longNote, which reuses it when there is no guild. With a guild, note is the bare
    // name and longNote puts a text in front of it.
    p.note = guild.empty() ? textOf("PANGHANGBANG_ZANWU") : guild;
    p.longNote = guild.empty() ? p.note : textOf("PANGHANGBANG_GONGHUI") + guild;
    return p;
}

static Place byPower(const STRUCT_ZHUGONG_RANKINFO& r) { return withGuild(playerOf(r, r.powerRank, r.power), r.guildName); }
static Place byFlowers(const STRUCT_FLOWER_RANKINFO& r) { return withGuild(playerOf(r, r.rank, r.flowerCount), r.guildName); }

static Place byStars(const STRUCT_ZHUGONG_RANKINFO& r) {
    Place p = playerOf(r, r.starRank, r.pveStars);
    p.note = p.longNote = getPveCamGateName(r.gateCode);
    return p;
}

static Place ofHero(const STRUCT_HERO_RANKINFO& r) {
    // The record's name is the owner's, so it goes into the notes; name stays empty, as the hero's
    // own comes from heroId.
    return {.roleId = r.roleId,
            .rank = r.rank,
            .level = r.heroLevel,
            .value = r.power,
            .heroId = r.heroId,
            .heroStar = r.heroStar,
            .note = r.name,
            .longNote = textOf("PAIHANGBANG_SUOSHU", r.name)};
}

std::vector<Place> placesOf(const STRUCT_NS_RANKLIST_RESPONSE& r) {
    // An unknown kind matches no line and gives an empty list.
    std::vector<Place> places;
    if (r.listKind == ByPower) std::ranges::transform(r.powerList, std::back_inserter(places), byPower);
    if (r.listKind == Heroes) std::ranges::transform(r.heroList, std::back_inserter(places), ofHero);
    if (r.listKind == ByStars) std::ranges::transform(r.starList, std::back_inserter(places), byStars);
    if (r.listKind == ByFlowers) std::ranges::transform(r.flowerList, std::back_inserter(places), byFlowers);
    return places;
}

// The player himself is shown as he is now, and not as the server drew up the board.
Place ownPlace(const STRUCT_NS_RANKLIST_RESPONSE& r) {
    Place own = r.listKind == ByPower   ? byPower(r.powerSelf)
                : r.listKind == ByStars ? byStars(r.starSelf)
                : r.listKind == Heroes  ? ofHero(r.heroSelf)
                                        : byFlowers(r.flowerSelf);
    // Stands before the return for heroes, so the reply's rank replaces the entry's own on every
    // board.
    own.rank = r.myRank;
    if (r.listKind == Heroes) return own;
    own.name = AccountData::s_strRoleName;
    own.headId = Role::self()->GetRoleValue(RV_HEAD);
    own.headFrameId = Role::self()->getUsedHeadFrame();
    own.titleId = Role::self()->getUsedTitle();
    const std::string& guild = role<RoleGuild>().guild.common.name;
    // The star board keeps the gate's name as its note. Only note is renewed here, not longNote.
    if (r.listKind != ByStars) own.note = guild.empty() ? textOf("LEITAI_WUGONGHUI") : guild;
    return own;
}

bool isOwn(int32_t roleId) { return roleId == AccountData::s_iRoleID; }

void askForPlayer(int32_t roleId) {
    // 0 means no player, as in a row that has not been filled.
    if (roleId == 0) return;
    mainScene().request(STRUCT_NCS_ROLE_RANKLIST_ROLE_DETAILS_REQUEST{roleId}, {.wait = true, .id = MessageId::RankedPlayer});
}

// ---- Other rules

std::string getPveCamGateName(int gateCode) {
    int campaign, gate;
    bool elite;
    RoleAssist::decodePveGamGate(gateCode, campaign, gate, elite);
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign);
    if (!row) return {};
    const auto& gates = elite ? row->eliteGates : row->gates;
    // Without this, size() - 1 below would wrap to a huge index. An unknown campaign also gives an
    // empty name.
    if (gates.empty()) return {};
    // A gate beyond the list takes the last name: with 5 gates, number 7 reads index 4.
    return gates[std::min(size_t(gate), gates.size() - 1)].name;    // also for numbers below 0
}

bool isSpanTimeEx(int now, int last, int hour) {
    std::tm today{};
    if (!machine->local(now, today)) return false;
    // The given hour of today in local time: at 08:30:15 with hour 5, three hours, 30 minutes and
    // 15 seconds come off, which leaves 05:00:00. A last of 04:00 today then gives true, 06:00
    // gives false. The 64-bit factor keeps the sum from overflowing.
    const int64_t time = now + (hour - today.tm_hour) * int64_t(3600) - today.tm_min * 60 - today.tm_sec;
    if (now < time && int64_t(now) - last <= 86399) return false;
    return time >= last;
}
