/*
 * Leads the player into a treasure's growth pages and back, and turns result codes into texts.
 * enterGrowth asks mayEnter first, then records the present page and opens the hub; takeWayBack
 * later reads that record. The record is a single one in the role's state, so a new entry replaces
 * the last. Forging requests are also sent from here.
 */
#include "Classes/GameMain/Items/Treasure/treasure.h"

#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/names/Page.h"
#include "protocol/treasure.h"

// ---- The ways there and back

struct TreasureWayBack {
    GameMainLayerState page;
    // 0 when no treasure was given; only the way back to a hero uses it.
    int64_t wearer = 0;
};
ROLE_STATE(TreasureWayBack)

bool mayEnter(TreasurePage page, const Treasure* treasure) {
    // Only this result bars the page. Others, such as AtTop, still let the player in.
    if (page == TreasurePage::Forge && TreasureAssist::checkTreasureStrength(treasure) == ForgeResult::NotForgeable) {
        promptRetCode(ForgeResult::NotForgeable);
        return false;
    }
    if (page == TreasurePage::Refine) {
        const TREASURE_REFINE_RET result = TreasureAssist::checkTreasureRefine(treasure);
        // This text needs a number, so it has its own function instead of the plain entry in
        // refineTexts.
        if (result == RefineResult::ForgeTooLow) tellForgeLevelToRefine();
        if (result == RefineResult::QualityTooLow) promptRetCode(result);
        // Only these two keep him out; with AtLimit, for one, the page still opens.
        return result != RefineResult::ForgeTooLow && result != RefineResult::QualityTooLow;
    }
    // Stricter than the other pages: any result but Done bars the way.
    if (page == TreasurePage::Transfer) {
        const TREASURE_TRANSFORM_RET result = TreasureAssist::checkTreasureBeTransferSource(treasure);
        if (result != TransferResult::Done) promptRetCode(result);
        return result == TransferResult::Done;
    }
    // Strengthening has no condition here.
    return true;
}

void enterGrowth(TreasurePage page, TreasureRef treasure) {
    if (!mayEnter(page, treasure.get())) return;
    // Must come before the hub opens, because it reads the layer state of the page still showing.
    rememberWayBack(treasure);
    mainScene().selectBaowuYancheng(treasure.uuid, int(page), 0);
}

void rememberWayBack(TreasureRef treasure) {
    role<TreasureWayBack>() = {mainScene().m_nLayerState, treasure ? treasure.get()->info.ownerUuid : 0};
}

void takeWayBack() {
    constexpr int treasureTab = 3;
    const TreasureWayBack back = role<TreasureWayBack>();
    // A hero's page is reopened for the stored wearer, the bag on its treasure tab; any other page
    // leads to the main page.
    if (back.page == Page::HeroInfo) mainScene().enterFightHeroInfo(back.wearer, 0);
    else if (back.page == Page::Bag) mainScene().selectBag(treasureTab, true);
    else mainScene().enterMainPage();
}

// ---- The texts of results

static constexpr Code forgeTexts[] = {
    {ForgeResult::Done, "TREASURE_FORGE_SUCCESS"},
    {ForgeResult::Failed, "TREASURE_FORGE_FAIL"},
    {ForgeResult::NoIngots, "TREASURE_FORGE_NO_YUANBAO"},
    {ForgeResult::AtTop, "TREASURE_FORGE_MAX_LV"},
    {ForgeResult::AboveRoleLevel, "TREASURE_FORGE_LV_OVER_ROLE"},
    {ForgeResult::NotForgeable, "TREASURE_QIANGHUA_NEED_QUALITY"},
    {ForgeResult::Refused, "TREASURE_FORGE_FAIL"},
};

static constexpr Code refineTexts[] = {
    {RefineResult::Done, "TREASURE_JINGLIAN_SUCCESS"},
    {RefineResult::AtLimit, "TREASURE_JINGLIAN_MAX_LV"},
    {RefineResult::QualityTooLow, "TREASURE_JINGLIAN_QUALITY_LOW"},
    {RefineResult::ForgeTooLow, "TREASURE_JINGLIAN_LV_LOW2"},
    {RefineResult::MaterialWorn, "TREASURE_JINGLIAN_EQUIPPED_CANT_DESTROY"},
    {RefineResult::OtherLine, "TREASURE_JINGLIAN_PROPERTY_NOT_MATCH"},
    {RefineResult::MaterialForged, "TREASURE_JINGLIAN_QIANGHUA_CANT_DESTROY"},
    {RefineResult::MaterialQuality, "TREASURE_JINGLIAN_QUALITY_NOT_MATCH"},
    {RefineResult::Failed, "TREASURE_JINGLIAN_FAIL"},
};

// Worn and Gone share one text with each other, so the player can't tell them apart.
static constexpr Code transferTexts[] = {
    {TransferResult::Done, "TREASURE_TRANSFORM_SUCCESS"},
    {TransferResult::NoSilver, "TREASURE_TRANSFORM_YINBI_NOT_ENOUGH"},
    {TransferResult::OtherClass, "TREASURE_TRANSFORM_LEVEL_NOT_MATCH"},
    {TransferResult::NotGrown, "TREASURE_TRANSFORM_SOURCE_NO_LV"},
    {TransferResult::QualityTooLow, "TREASURE_TRANSFORM_SOURCE_LOW_QUALITY"},
    {TransferResult::Worn, "TREASURE_TRANSFORM_FAIL"},
    {TransferResult::Gone, "TREASURE_TRANSFORM_FAIL"},
};

// Takes the first entry whose from equals the code; a code not in the table shows nothing. The
// span lets tables of different lengths share it.
static void prompt(std::span<const Code> texts, int code) {
    if (const auto found = std::ranges::find(texts, code, &Code::from); found != texts.end()) toast(found->key);
}

// The overloads pick the table by the type of the code, so a result must keep its own type: a bare
// number wouldn't say which table is meant.
void promptRetCode(TREASURE_STRENGTH_RET code) { prompt(forgeTexts, code); }
void promptRetCode(TREASURE_REFINE_RET code) { prompt(refineTexts, code); }
void promptRetCode(TREASURE_TRANSFORM_RET code) { prompt(transferTexts, code); }
// Gives the text the level just below the minimum: for a minimum of 10 it gets 9.
void tellForgeLevelToRefine() { toast("TREASURE_JINGLIAN_LV_LOW", TreasureAssist::getRefineNeedMinStrengthLevel() - 1); }

// ---- The page and the pop-up of tallies both forge. The hub reads the reply.

void sendForging(TreasureRef treasure, int tallies) {
    mainScene().request(STRUCT_NCS_ROLE_TREASURE_FORGING_REQUEST{treasure.uuid, tallies},
                        {.wait = true, .once = true, .log = "SendData NCS_ROLE_TREASURE_FORGING Error!"});
}
