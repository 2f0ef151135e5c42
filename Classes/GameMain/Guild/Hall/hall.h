// What the screens of the guild share.
#pragma once

#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"

class Gauge;
struct VipTableData;

inline constexpr int guildCoinItem = 150;

inline CSFamilyCommon& ownGuild() { return role<RoleGuild>().guild.common; }
inline int ownPost() { return role<RoleGuild>().guildJob; }
bool isPlayer(const CSFamilyerData&);
const VipTableData* ownVip();    // null: his level has no row

std::string postText(int post);    // empty for an unknown one
std::string joinModeText(int mode);

std::vector<CSFamilyerData> sortedByPost(std::vector<CSFamilyerData>);    // then by level and power

void showGuildExp(Gauge&, Label&);    // how far it is to the next level

// Asked across the hall's files; each is defined beside its screen.
bool isGuildListShown();
bool isHallShown();
bool isStageShown();
