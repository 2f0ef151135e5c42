// What most screens of the rooms need, compiled once.
#pragma once
#include "Classes/GameMain/widgets/precompiled.h"

#include "Classes/Core/net/MessageRow.h"
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/Elements.h"
#include "base/Table.h"
#include "protocol/reward.h"
