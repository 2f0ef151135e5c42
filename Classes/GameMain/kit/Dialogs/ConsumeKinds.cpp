// The kinds of the consume tip that belong to no feature: the recharge prompt, and questions that no screen asks today.
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/kit/Dialogs/mall.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"

// The number comes from the question's data, not from its amount, and goes into the format that
// the layout has as the label's text.
static void fillRecruit(ConsumeGroup& group, const Pay& question) {
    group.complete("RecruitPurpleCardTipsNum", question.data.number);
}

// Both labels stand in the same group, and the data's number decides which is seen. A number that
// is neither hides both.
static void fillStrength(ConsumeGroup& group, const Pay& question) {
    constexpr int stamina = 200, endurance = 201;
    group.at("lblBuyTili").setVisible(question.data.number == stamina);
    group.at("lblBuyNali").setVisible(question.data.number == endurance);
}

// The key of an entry that counts from 1, or null.
static const char* keyAt(std::span<const char* const> keys, int64_t number) {
    // With three keys, 1 gives the first and 3 the last, while 0, 4 and negative numbers give
    // null. std::ssize is signed, so a negative number is compared as such.
    return number >= 1 && number <= std::ssize(keys) ? keys[size_t(number - 1)] : nullptr;
}

// The hundreds of the data are the kind of chest, the rest is how many.
static void fillChests(ConsumeGroup& group, const Pay& question) {
    static constexpr const char* chests[] = {"Kaixiangzi_CU", "Kaixiangzi_AG", "Kaixiangzi_AU"};
    // 215 is kind 2, "Kaixiangzi_AG", and 15 chests. So a question can hold at most 99 of them;
    // 300 would read as none of kind 3. For 415 the kind is 4, which has no key, and the label is
    // left empty.
    const char* chest = keyAt(chests, question.data.number / 100);
    group.complete("kaixiangziYuanbao", question.amount);
    group.label("kaixiangziopennum").setString(textOf("Kaixiangzi_Confirm_Num_Format", question.data.number % 100));
    group.label("kaixiangziopentype").setString(chest ? textOf(chest) : "");
}

static void fillHand(ConsumeGroup& group, const Pay& question) {
    static constexpr const char* hands[] = {"CAIQUAN_CAIQUAN_BU", "CAIQUAN_CAIQUAN_JIANDAO", "CAIQUAN_CAIQUAN_SHITOU",
                                            "CAIQUAN_CAIQUAN_BISHENG"};
    // Outside 1 to 4 the label keeps the text it has in the layout.
    if (const char* hand = keyAt(hands, question.data.number)) group.label("shenjiangfubetter1").setString(textOf(hand));
    group.complete("shenjiangfubetter2", question.amount);
}

// The amount is a number of items here, so it is compared with what the bag holds. Too few only
// turns the second label red; OK stays enabled, since confirmable isn't touched.
static void fillSkillLock(ConsumeGroup& group, const Pay& question) {
    const int held = Role::self()->GetItemCountByItemId(CMakeConfigInt::GetValueToInt("CONFIG_PET_SKILLLOCK_ITEMID"));
    group.complete("pettxt1", question.amount);
    group.complete("pettxt2", held);
    group.label("pettxt2").setColor(held < question.amount ? red : Color{0, 255, 0});
}

// Constructing this object enters the rows in the map that all features share, so a number taken
// here is closed to every other feature. A row without `fill` has its texts completed by the
// dialog itself, and one without `ok` goes through the check of the purse. The recharge prompt has
// its own `ok`, so whoever has no ingots can still confirm it.
static const ConsumeKinds questions{
    {.kind = rechargePrompt, .group = "CommonQuestions.chongzhiTip", .ok = [](const Pay&) { openMall(MallTab::Recharge); }},
    {.kind = 1, .group = "CommonQuestions.ClearWaitTimeTips"},
    {.kind = 3, .group = "CommonQuestions.RecruitPurpleCardTips", .fill = fillRecruit},
    {.kind = 5, .group = "CommonQuestions.timecdJumpinLabel"},
    {.kind = 6, .group = "CommonQuestions.buyStrength", .fill = fillStrength},
    {.kind = 8, .group = "CommonQuestions.smallHeroLevelupTip"},
    {.kind = 9, .group = "CommonQuestions.middleHeroLevelupTip"},
    {.kind = 10, .group = "CommonQuestions.bigHeroLevelupTip"},
    {.kind = 11, .group = "CommonQuestions.cancelHeroLevelupTip"},
    {.kind = 14, .group = "CommonQuestions.tower_tuichu_saodang"},
    {.kind = 16, .group = "CommonQuestions.chengzhangjihua"},
    {.kind = 23, .group = "CommonQuestions.kaixiangzi", .fill = fillChests},
    {.kind = 26, .group = "CommonQuestions.equipRecycleConfirm"},
    {.kind = 30, .group = "CommonQuestions.jinsetaozhuang"},
    {.kind = 33, .group = "CommonQuestions.moshenguwu"},
    {.kind = 36, .group = "CommonQuestions.lblRelogin"},
    {.kind = 41, .group = "CommonQuestions.lblUnbindGroup"},
    {.kind = 43, .group = "CommonQuestions.buqian"},
    {.kind = 46, .group = "CommonQuestions.gaosuta"},
    {.kind = 73},
    {.kind = 77, .group = "CommonQuestions.shenjiangfubetter", .fill = fillHand},
    {.kind = 81, .group = "CommonQuestions.pet", .fill = fillSkillLock},
    {.kind = 82, .group = "CommonQuestions.pet2"},
    {.kind = 96, .group = "CommonQuestions.PvpTopBattleGiveTip"},
};
