/*
 * Answers the questions of the rune screens from the player's bag and heroes, and sends their two
 * requests. Runes are looked up by uuid at each call, and a hero's slot holds only such a uuid, so
 * a lookup can end in null. After a reply, showChange refreshes the line-up and broadcasts
 * runesChanged, on which the screens redraw or close.
 */
#include "Classes/GameMain/Items/FuWen/runes.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/calls/Heroes.h"
#include "Classes/GameMain/scene/messages/Items.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Hero.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "base/Whole.h"
#include "protocol/gem.h"

// ---- Rules

const FuWen* runeOf(int64_t uuid) { return Role::self()->bag.find<FuWen>(uuid); }

// Goes from the hero to the uuid in his slot, then to the bag. Null can mean an unknown hero, an
// empty slot or a rune that the bag lacks.
const FuWen* runeIn(int64_t heroUuid, int slot) {
    const Hero* hero = Role::self()->getHeroByUUID(heroUuid);
    return hero ? runeOf(runes::wornIn(hero->info, slot)) : nullptr;
}

// An unknown hero sets no limits, so the answer is true. The lambda lets the rule look up further
// runes by uuid without knowing the bag.
bool fitsHero(const FuWen& rune, int64_t heroUuid, int slot) {
    const Hero* hero = Role::self()->getHeroByUUID(heroUuid);
    return !hero ||
           runes::fits(rune.info, hero->info, slot, [](int64_t uuid) { return runeOf(uuid) ? &runeOf(uuid)->info : nullptr; });
}

bool anyRuneComposes() {
    return std::ranges::any_of(Role::self()->getAllFuWen(),
                               [](const auto& rune) { return runes::canCompose(rune.second->info); });
}

Runes allRunes() {
    Runes all;
    for (const auto& [uuid, rune] : Role::self()->getAllFuWen()) all.push_back(rune);
    // std::greater turns the order round, so runes with a row precede those without. Then grade
    // decides, then item id: grade 3 id 20, grade 3 id 25 and grade 4 id 10 come out as ids 10,
    // 25, 20.
    std::ranges::stable_sort(all, std::greater{}, [](const FuWen* rune) {
        return std::tuple{rune->row != nullptr, rune->row ? rune->row->grade : 0, rune->info.itemId};
    });
    return all;
}

Runes freeRunes() {
    Runes free = allRunes();
    // Runes without a table row are dropped too, though allRunes keeps them at the end.
    std::erase_if(free, [](const FuWen* rune) { return isWorn(*rune) || !rune->row; });
    return free;
}

// ---- Words and pictures

std::string runeAttributeText(int itemId) {
    static constexpr int inPoints[] = {1, 2, 3, 4, 5, 6, 10, 11};    // all others are shares
    const FuWenTableData* row = runes::rowOf(itemId);
    if (!row) return {};
    // Shares are multiplied by 100 and rounded down: 0.125 of kind 7 is shown as 12, while 12.5 of
    // kind 1 is shown as 12 as well.
    const float shown = std::ranges::count(inPoints, row->kind) ? row->value : row->value * 100;
    return textOf(format("ADD_ATTR_NAME_TYPE_%d", row->kind), toInt(std::floor(shown)));
}

void RuneFace::show(int itemId) {
    const ItemTableData* item = ItemTableData::getById(itemId);
    icon_->setVisible(item && initItemIconWithID(*icon_, itemId));
    name_->setVisible(item);
    attribute_->setVisible(item);
    if (!item) return;
    name_->setString(item->name);
    attribute_->setString(runeAttributeText(itemId));
}

// ---- Putting on and taking off

void askToWear(MessageHandlerInterface& asker, int64_t hero, int64_t rune, int slot) {
    asker.request(STRUCT_NCS_ROLE_FUWEN_ADD{hero, rune, slot}, {.wait = true, .once = true});
}

void askToTakeOff(MessageHandlerInterface& asker, int64_t hero, int slot) {
    asker.request(STRUCT_NCS_ROLE_FUWEN_DEL{hero, slot}, {.wait = true, .once = true});
}

// The line-up is refreshed before the broadcast, because listeners such as the rune page draw from
// the heroes.
static void showChange() {
    calls::refreshLineUp();
    broadcast(runesChanged);
}
static void putOn(const STRUCT_NCS_ROLE_FUWEN_ADD&) { showChange(); }
static void takenOff(const STRUCT_NCS_ROLE_FUWEN_DEL&) { showChange(); }
static const SceneRows shown{putOn, takenOff};
