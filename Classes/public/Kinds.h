// Lists of numbers that overlap: the same 5 is an event, an entry of the hub, a module and a feature. A type for each.
#pragma once

#include "Classes/public/names/RoleValues.h"
#include "base/Kind.h"

// The numbers of these have names, each list in a header of names/. Only sources include those, so a new name rebuilds little.
using ActivityType = NamedKind<struct ActivityTypeTag>;                // EventType::
using ActivityChooseCCB_Type = NamedKind<struct HubEntryTag>;          // HubEntry::
using BuildingType = NamedKind<struct BuildingTypeTag>;                // Building::
using ClientModule = NamedKind<struct ClientModuleTag>;                // Module::
using DROP_TYPE = NamedKind<struct DropTypeTag>;                       // DropKind::
using GameMainLayerState = NamedKind<struct GameMainLayerStateTag>;    // Page::

// Four ways to number what a bonus raises.
using AttrCode =
    Kind<struct AttrCodeTag>;    // 1 attack, 2 armour, 3 HP, 4 speed, ... 37: bonuses of heroes; 1 to 4 of divine weapons
using PropertyType = Kind<struct PropertyTypeTag>;    // 0 attack, 1 armour, 2 HP, 3 speed, ... 9: items, gems, suits, training
using FlagAttr = Kind<struct FlagAttrTag>;            // 1 HP, 2 attack, 9 speed, 10 armour: war flags
using SoulAttr = Kind<struct SoulAttrTag>;            // 1 armour, 2 attack, 3 HP, 4 speed: the soul of equipment

using CHONGZHI_TYPE = Kind<struct RechargeKindTag>;    // what is bought with real money
