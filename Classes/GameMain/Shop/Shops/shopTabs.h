// The tabs of the shop, in their order: callers of enterShopLayer count them from 0.
#pragma once

#include "Classes/public/FunctionInterface.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/ShopRules.h"
#include "Classes/public/names/Building.h"
#include "Classes/public/names/MoneyItems.h"

struct ShopPage {
    const char* selector;    // null: the tab has no more
    int number;              // as the rows have it
    int coin;                // an item
};

struct ShopTab {
    static constexpr int mostPages = 3;

    shops::Kind kind;
    const char* button;    // its selector has "Click" behind it
    const char* info;      // the node with its pages' menu, and with what it says of its coins
    const char* menu;
    bool (*isOpen)();    // null: always
    ShopPage pages[mostPages];
};

template<const BuildingType& mode> bool modeIsOpen() { return FunctionInterface::isFunctionOpened(mode, false); }

inline constexpr int heroCoin = 2400100;

// clang-format off
inline constexpr ShopTab shopTabs[] = {
    {shops::Heroes, "Tag_QZBtn", "infoQZ", "QZMenu", nullptr,
     {{"Tag_Hero_SSRBtnClick", 1, heroCoin}, {"Tag_Hero_SSSRBtnClick", 2, heroCoin}, {"Tag_QZ_lv3BtnClick", 3, heroCoin}}},
    {shops::Ingots, "Tag_DiamondBtn", "infoDiamond", "DiamondMenu", nullptr,
     {{"Tag_Diamond_lv1BtnClick", 1, ingotItem}}},
    {shops::Arena, "Tag_JJCBtn", "infoJJC", "jjcMenu", modeIsOpen<Building::Arena>,
     {{"Tag_JJC_lv1BtnClick", 1, 96}, {"Tag_JJC_lv2BtnClick", 2, 96}, {"Tag_JJC_lv3BtnClick", 3, 96}}},
    {shops::DemonGod, "Tag_MSBtn", "infoMS", "moshenMenu", modeIsOpen<Building::DemonGod>,
     {{"Tag_MS_lv1BtnClick", 1, 12}, {"Tag_MS_lv2BtnClick", 3, 12}, {"Tag_MS_lv3BtnClick", 4, 235}}},
    {shops::Guild, "Tag_GHBtn", "infoGH", "gonghuiMenu", nullptr,
     {{"Tag_GH_lv1BtnClick", 1, 180}, {"Tag_GH_lv2BtnClick", 2, 180}, {"Tag_GH_lv3BtnClick", 3, 180}}},
    {shops::Contest, "Tag_LTBtn", "infoLT", "leitaiMenu", modeIsOpen<Building::Contest>,
     {{"Tag_LT_lv1BtnClick", 1, 94}, {"Tag_LT_lv2BtnClick", 2, 94}, {"Tag_LT_lv3BtnClick", 3, 94}}},
    {shops::CrossServer, "Tag_TopPVPBtn", "infoTopPVP", "TopPVPMenu", modeIsOpen<Building::Peak>,
     {{"Tag_TopPVP_lv1BtnClick", 1, 900112}}},
    {shops::Championship, "Tag_TopBattleBtn", "infoTopBattle", "topBattleMenu", modeIsOpen<Building::Championship>,
     {{"Tag_tb_lv1BtnClick", 5, 340}, {"Tag_tb_lv2BtnClick", 6, 341}}},
    {shops::Peak, "Tag_TopPeakBtn", "infoTopPeak", "topPeakMenu", modeIsOpen<Building::Peak>,
     {{"Tag_peak_lv1BtnClick", 1, 231}}},
    {shops::GodKing, "Tag_MonsterCrossBtn", "infoMonsterCross", "MonsterCrossMenu", crossMonster::IsFunctionOpen,
     {{"Tag_MonsterCross_lv1BtnClick", 1, 1200}, {"Tag_MonsterCross_lv2BtnClick", 2, 1201}}},
};
// clang-format on
