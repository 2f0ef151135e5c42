/*
 * Asks the server to open weapon boxes and, when embers run short, first asks the player whether
 * ingots may pay. The price is read when the question is put and again when the request goes out,
 * so a rise in between brings a new question. The counters are raised from the server's reply, in
 * countOpened.
 */
#include "Classes/GameMain/Items/DivineWeapon/boxes.h"

#include "Classes/Core/net/ModelRows.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleHeroEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"

static constexpr ConsumeTipsType whereToGetEmbers{91}, buyEmbers{92};

// The row for buyEmbers has no action of its own, because openWeaponBoxes hands one to pay along
// with the price.
static const ConsumeKinds questions{
    {.kind = whereToGetEmbers,
     .group = "WeaponQuestions.SW_goGetPoint",
     .ok = [](const Pay&) { mainScene().enterHeroStory(); },
     .stays = true},
    {.kind = buyEmbers, .group = "WeaponQuestions.SW_MoneyPoint"},
};

void tellWhereToGetEmbers() { pay({.kind = whereToGetEmbers}); }

void openWeaponBoxes(int count) {
    const weaponBox::Price price = weaponBox::priceNow(count);
    // Keeps a copy of the price, since the answer may come after this call has returned. If the
    // question named 80 ingots and the price is 100 by then, the player is asked again with the
    // new price; at 60 the request goes on.
    const auto send = [count, price](GameMainScene* scene) {
        const int ingots = weaponBox::priceNow(count).ingots;
        if (ingots > price.ingots) return openWeaponBoxes(count);    // the sale has ended since the question
        if (!holds(RV_YUANBAO, ingots)) return;
        scene->request(STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX{count},
                       {.wait = true, .once = true, .log = "SendData NCS_ROLE_SHENBINGBOX_OPENBOX Error!"});
    };
    if (Role::self()->GetItemCountByItemId(weapons::ember) >= price.embers) return send(&mainScene());
    // "Don't ask again" holds for all later ones, so he can only agree to it at the highest price.
    auto& skips = role<RoleScreens>().skipConfirm;
    bool& asksNoMore = count == weaponBox::ten ? skips.weaponRecycleTen : skips.weaponRecycle;
    const bool isDearest = price.ingots >= weaponBox::priceOf(count, 0, false).ingots;
    // A flag that is already set is passed on during a sale too, so consent given at the full
    // price still counts.
    pay({.kind = buyEmbers, .amount = price.ingots, .skip = isDearest || asksNoMore ? &asksNoMore : nullptr},
        {&mainScene(), send});
}

// The server doesn't repeat these counts.
static void countOpened(const STRUCT_NCS_ROLE_SHENBINGBOX_OPENBOX_RTN& r) {
    // Adds in 64 bits and stops at INT32_MAX, so a counter near its limit can't wrap round to a
    // negative number.
    const auto add = [](int32_t& to, int64_t more) { to = int32_t(std::min<int64_t>(to + more, INT32_MAX)); };
    auto& state = role<RoleHeroEvents>();
    add(state.weaponBoxes.opened, std::max(r.count, 0));
    // Other counts raise the number opened but earn no score here.
    if (r.count == 1 || r.count == weaponBox::ten) add(state.divineWeaponScore.score, int64_t(r.count) * weaponBox::scoreOfBox());
}
static const ModelRows stored{countOpened};
