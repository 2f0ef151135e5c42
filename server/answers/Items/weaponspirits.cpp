// The spirits of bound weapons: one for each hero whose weapon the player has ever had. And the collection that shows them.
#include "Classes/public/StaticData/DivineWeaponTables.h"
#include "Classes/public/WeaponRules.h"
#include "protocol/shenbing.h"
#include "server/goods.h"

namespace server {

namespace {

// Keeps the weapon spirits in the role's shenBings, keyed by the hero that a weapon is bound to,
// and answers requests to feed them and choose their skills. A spirit wakes when a weapon is given
// or at login, and starts at level 1. The requests name a weapon, so they reach a spirit only
// after it has woken. The collection stands apart from this: one flag for the player, set by
// opening it and told after the role sync.
struct WeaponCollection {
    bool open{};
    FIELDS(open)
};

}    // namespace

KEPT(WeaponCollection, "weaponcollection")

// The new one; null if it wakes already, or if there is none in this weapon.
static const ShenBingInfoClient* wakeSpirit(Player& p, int32_t weaponId) {
    const ShenBingTableData* row = ShenBingTableData::getById(weaponId);
    if (!row || !weapons::isBound(weaponId)) return nullptr;
    // An entry that is there stays untouched. If weapon 7 woke the hero's spirit, weapon 8 for the
    // same hero changes neither its id nor its level, and the caller gets null.
    const auto [spirit, isNew] = p.role().shenBings.try_emplace(row->boundTo, ShenBingInfoClient{.id = weaponId, .level = 1});
    return isNew ? &spirit->second : nullptr;
}
static void wakeHis(Player& p, const ROLE_ITEM_INFO& thing, int32_t, Answer& a) {
    if (const ShenBingInfoClient* spirit = wakeSpirit(p, thing.itemId)) a.push(STRUCT_NS_ROLE_SHEN_BING_PUSH_DATA{*spirit});
}
static void wakeAll(Player& p, Answer&) {
    // Goes through all that he holds, at every login. That does no harm, as known heroes keep
    // their spirits. Unlike wakeHis, it pushes nothing.
    for (const auto& [uuid, thing] : p.items()) wakeSpirit(p, thing.itemId);
}

// The map goes by hero but the requests name the weapon, so this has to search. Null if no spirit
// bears this id.
static ShenBingInfoClient* spiritOf(Player& p, int32_t weaponId) {
    for (auto& [hero, spirit] : p.role().shenBings)
        if (spirit.id == weaponId) return &spirit;
    return nullptr;
}

static void feed(Player& p, const STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_REQUEST& ask, Answer& a) {
    using Reply = STRUCT_NCS_ROLE_SHEN_BING_ADD_LEVEL_EXP_RESPONSE;
    ShenBingInfoClient* spirit = spiritOf(p, ask.id);
    if (!spirit || ask.count < 1) return a.refuse(Reply{1});
    const weapons::SpiritGrowth grown = weapons::spiritAfter(*spirit, ask.count);
    // The price is what the growth really uses, not what was asked for. Level and exp are written
    // after the payment, so a refusal leaves the spirit as it was.
    if (grown.whetstones < 1 || !pay(p, {inBag(weapons::whetstone, grown.whetstones)}, a)) return a.refuse(Reply{1});
    spirit->level = grown.level;
    spirit->exp = grown.exp;
    a.reply(Reply{0, *spirit});
}

template<class Reply>
static void choose(Player& p, int32_t weaponId, int32_t skill, int32_t ShenBingInfoClient::* slot, Answer& a) {
    ShenBingInfoClient* spirit = spiritOf(p, weaponId);
    if (!spirit || !ShenBingBuffTableData::getById(skill)) return a.refuse(Reply{1});
    // The slot is a pointer to a member: the two requests share all the checks and differ just in
    // the field that they set.
    spirit->*slot = skill;
    a.reply(Reply{0, *spirit});
}
static void chooseSecond(Player& p, const STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLB_REQUEST& ask, Answer& a) {
    choose<STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLB_RESPONSE>(p, ask.id, ask.skillId, &ShenBingInfoClient::skillB, a);
}
static void chooseThird(Player& p, const STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLC_REQUEST& ask, Answer& a) {
    choose<STRUCT_NCS_ROLE_SHEN_BING_CHOOSE_SKILLC_RESPONSE>(p, ask.id, ask.skillId, &ShenBingInfoClient::skillC, a);
}

// ---- The collection

static void openCollection(Player& p, const STRUCT_NCS_ROLE_SHEN_BING_COLLECT_OPEN&, Answer& a) {
    p.kept<WeaponCollection>().open = true;
    a.reply(STRUCT_NCS_ROLE_SHEN_BING_COLLECT_OPEN{true});
}
static void tellCollection(const Player& p, Answer& a) {
    a.push(STRUCT_NCS_ROLE_SHEN_BING_COLLECT_REFRESH{p.kept<WeaponCollection>().open});
}

ANSWERS(feed, chooseSecond, chooseThird, openCollection)
HOOKS(onItemGiven(wakeHis), onLogin(wakeAll), afterRoleSync(tellCollection))

}    // namespace server
