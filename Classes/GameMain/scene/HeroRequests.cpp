// What the main scene asks for heroes, equipment, mail and the player himself.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleEquipment.h"
#include "Classes/Core/role/RoleEvents.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Equip.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/names/Module.h"
#include "base/CountOn.h"
#include "protocol/MessageId.h"
#include "protocol/analytics.h"
#include "protocol/bag.h"
#include "protocol/campaign.h"
#include "protocol/equipment.h"
#include "protocol/event.h"
#include "protocol/gem.h"
#include "protocol/gift.h"
#include "protocol/hero.h"
#include "protocol/mail.h"
#include "protocol/mount.h"
#include "protocol/offer.h"
#include "protocol/strongesttreasure.h"
#include "protocol/timehero.h"
#include "protocol/treasure.h"

// Turns the player's actions on heroes, equipment, mail and gifts into request records and sends
// them through request(). Most methods are a single step that fills the record and picks the
// options. Some check bag room, a server permission or the length of a text first, and then return
// with nothing sent. Several of those that change what a hero carries also write his uuid to
// RoleScreens::lastOperHeroUUID, the state they share, and play a sound. None of them alters
// heroes or items here.
static void playEquipSound(int64_t uuid) {
    const Equip* equip = Role::self()->getEquipByUUID(uuid);
    // An item the role doesn't hold, or one without a table row, makes no sound. Both pointers
    // must be checked before the slot is read.
    if (!equip || !equip->row) return;
    const int slot = equip->row->slot;
    // Slot 0 has a sound of its own and the next ones up to 3 share another: slot 2 plays the
    // clothing sound, slot 4 plays nothing.
    if (slot == 0) Sound::playSound("Sound/equip.ogg");
    else if (slot <= 3) Sound::playSound("Sound/clothing.ogg");
}

void GameMainScene::NCSelectEquip(int64_t hero, int64_t equip) {
    request(STRUCT_NC_ROLE_ITEM_EQUIP{hero, equip});
    // What request() returns isn't looked at, so the hero is noted and the sound played in either
    // case.
    role<RoleScreens>().lastOperHeroUUID = hero;
    playEquipSound(equip);
}

// The item comes first and the hero second, the reverse of NCSelectEquip(). Both are int64_t, so
// the compiler won't notice swapped arguments. The hero isn't part of the request.
void GameMainScene::NCCancelEquip(int64_t equip, int64_t hero) {
    request(STRUCT_NC_ROLE_CANCEL_EQUIP_REQUEST{equip});
    role<RoleScreens>().lastOperHeroUUID = hero;
    playEquipSound(equip);
}

void GameMainScene::quickEquip(const STRUCT_NCS_ROLE_QUICK_EQUIP_REQUEST& equips) {
    // When this refuses, nothing is sent and lastOperHeroUUID keeps its former value.
    if (!serverAllows(Module::Strengthening)) return;
    request(equips, {.wait = true});
    role<RoleScreens>().lastOperHeroUUID = equips.heroUuid;
}

void GameMainScene::removeAllEquip(int64_t hero) { request(STRUCT_NC_ROLE_CANCEL_ALL_EQUIP{hero}, {.wait = true}); }

void GameMainScene::NCEquipQuickStrength(int64_t hero) {
    request(STRUCT_NC_ROLE_EQUIP_QUICK_STRENGTH{hero}, {.wait = true, .once = true});
}

void GameMainScene::NCSelectHero(int64_t uuid, int slot) {
    // The slot travels in one byte, so it must lie between 0 and 255: 256 would arrive as 0.
    request(STRUCT_NC_ROLE_HERO_USE{uuid, uint8_t(slot)}, {.wait = true});
}

void GameMainScene::NCHeroMake(int id) {
    if (!bagRoom(1)) return;
    request(STRUCT_NC_ROLE_HERO_MAKE_TO_MAKE{id}, {.wait = true, .once = true});
}

void GameMainScene::NCHeroResolve(int64_t uuid) {
    if (!bagRoom(1)) return;
    request(STRUCT_NC_ROLE_HERO_MAKE_TO_USE{uuid}, {.wait = true, .once = true});
}

// Nothing goes to the server here; only the hero is remembered.
void GameMainScene::NCSelectPet(int64_t uuid) { role<RoleScreens>().lastOperHeroUUID = uuid; }

void GameMainScene::NCSelectFlag(const STRUCT_NCS_ROLE_FLAG_UP_REQUEST& flag, int64_t hero) {
    request(flag);
    role<RoleScreens>().lastOperHeroUUID = hero;
    Sound::playSound("Sound/horse.ogg");
}

void GameMainScene::NCCancelFlag(int64_t flag, int64_t hero) {
    request(STRUCT_NCS_ROLE_FLAG_DOWN_REQUEST{flag});
    role<RoleScreens>().lastOperHeroUUID = hero;
    Sound::playSound("Sound/horse.ogg");
}

void GameMainScene::NCSelectJewel(int64_t equip, int64_t jewel) { request(STRUCT_NC_ROLE_JEWEL_INSERT{equip, jewel}); }

void GameMainScene::NCCancleJewel(int64_t jewel) { request(STRUCT_NC_ROLE_JEWEL_CANCEL_INSERT{jewel}); }

void GameMainScene::NCSelectBaowu(int64_t hero, int64_t treasure) {
    request(STRUCT_NCS_ROLE_TREASURE_UP_REQUEST{hero, treasure});
    role<RoleScreens>().lastOperHeroUUID = hero;
    Sound::playSound("Sound/Treasure.ogg");
}

void GameMainScene::NCCancelBaowu(int64_t treasure, int64_t hero) {
    request(STRUCT_NCS_ROLE_TREASURE_DOWN_REQUEST{treasure});
    role<RoleScreens>().lastOperHeroUUID = hero;
    Sound::playSound("Sound/Treasure.ogg");
}

void GameMainScene::NCAskBestBaoWu() { request(STRUCT_NCS_GET_ZUIQIANGBAOWU_REQUEST{}, {.wait = true}); }

void GameMainScene::NCTakeAchievement(int id) {
    // The id is cut to 16 bits, so 65536 would arrive as 0.
    request(STRUCT_NC_ROLE_TAKE_ACHIEVEMENT_GIFT{uint16_t(id)}, {.wait = true, .once = true});
}

void GameMainScene::NCFinishGuide(int group, int step) {
    request(STRUCT_NCS_ROLE_ROOKIE_STEP_REQUEST{group, step}, {.wait = true});
}

void GameMainScene::NCReadEMail(int64_t mail) { request(STRUCT_NC_ROLE_MAIL_READ{mail}, {.wait = true}); }

void GameMainScene::NCTakeEMail(int64_t mail) { request(STRUCT_NC_ROLE_MAIL_TAKE{mail}, {.wait = true, .once = true}); }

void GameMainScene::NCTakeExchangeActivity(int id, int option) {
    request(STRUCT_NC_ACTIVITY_EXCHANGE_TAKE_GIFT{id, option}, {.wait = true, .once = true});
}

void GameMainScene::NCUseCodeGift(const std::string& code) {
    // size() counts bytes, not characters: 32 bytes pass and 33 are refused, so eleven characters
    // of three bytes each are already too many.
    if (code.empty() || code.size() > 32) return toast("CODE_GIFT_ERROR_CODE");
    request(STRUCT_NC_USE_CODE_GIFT{code}, {.wait = true, .once = true});
}

void GameMainScene::NCTlog(const std::string& event, const std::vector<std::string>& values) {
    request(STRUCT_NC_ROLE_CLIENT_TLOG_REQUEST{event, values});
}

void GameMainScene::NCSRoleShareSuccess() {
    // The share is counted only when request() returns true, so a request that it turns down
    // leaves shareCount as it was.
    if (request(STRUCT_NCS_OPEN_FIRST_RECHARGE{}, {.id = MessageId::Shared}))
        countOn(role<RoleEvents>().activityBlock.shareCount);
}

void GameMainScene::updateProffTime(float dt) { request(STRUCT_NCS_ROLE_PFOOF_TIME{}); }

void GameMainScene::getMasterPatrolInfo(float dt) {
    // catchUpAfterBattle() sends the same record under MessageId::SevenStars; the id is what tells
    // the two requests apart.
    request(STRUCT_NC_ROLE_ACTIVITY_TIME_HERO_ASK_UPDATE{}, {.wait = true, .id = MessageId::Patrol});
}
