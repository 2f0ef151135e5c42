// What the main scene asks for guilds, friends, the brotherhood and profession books.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/WaitingLayer.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/public/names/Module.h"
#include "protocol/MessageId.h"
#include "protocol/brotherhood.h"
#include "protocol/citywarcamp.h"
#include "protocol/friend.h"
#include "protocol/guild.h"
#include "protocol/guildfight.h"
#include "protocol/professionbook.h"

// Sends the requests for guilds, friends, the brotherhood and the holes for profession books. Each
// method fills one protocol struct and passes it to request() with wait; the answers are handled
// elsewhere. A few also touch RoleGuild, which the guild screens share: they empty the guild list,
// or leave a mark that tells later code what the player has just asked for. Creating, renaming,
// feeding, worshipping, taking rewards and improving books also set once.
void GameMainScene::NCGetFamilyData() { request(STRUCT_NC_FAMILY_ASK_FAMILY_DATA{}, {.wait = true}); }

void GameMainScene::NCGetFamilyList() {
    // The old list is emptied only when request() returns true. If it refuses, the list stays as
    // it was, and the screen isn't left empty with no answer on its way.
    if (request(STRUCT_NC_FAMILY_ASK_FAMILY_LIST{}, {.wait = true, .once = true})) role<RoleGuild>().guildList.clear();
}

void GameMainScene::NCGetFamilyerList() { request(STRUCT_NC_FAMILY_ASK_FAMILYER_LIST{}, {.wait = true}); }

void GameMainScene::NCCreateFamily(const std::string& name, const std::string& flagWord) {
    request(STRUCT_NC_FAMILY_CREATE_FAMILY{name, flagWord}, {.wait = true, .once = true});
}

void GameMainScene::NCApplyFamily(int64_t guild) { request(STRUCT_NC_FAMILY_JOIN_FAMILY{guild}, {.wait = true}); }

void GameMainScene::NCQuitFamily() {
    request(STRUCT_NC_FAMILY_QUIT_FAMILY{}, {.wait = true});
    // Marks that the player himself asked to leave. It is set on every call, and nothing here
    // takes it back.
    role<RoleGuild>().leavesByChoice = true;
}

void GameMainScene::NCEditFamilyPublic(const std::string& notice) {
    // An unchanged notice costs no request.
    if (notice == role<RoleGuild>().guild.notice) return;
    const int level = Role::self()->GetRoleValue(RV_LEVEL), power = Role::self()->getFightPoint();
    // The notice goes out twice, as the new text and again inside a record beside the writer's
    // level and fighting power. At level 50 with power 12000, "Hi" becomes {"Hi", {50, 12000, 4,
    // "Hi"}}, so a change to the text has to reach both places.
    request(STRUCT_NC_FAMILY_EDIT_PUBLIC{notice, {level, power, 4, notice}}, {.wait = true});
}

void GameMainScene::NCEditFamilySet(int joinLevel, int joinMode) {
    request(STRUCT_NC_FAMILY_EDIT_SET{joinLevel, joinMode}, {.wait = true});
}

// Accepting and refusing are one message; the flag alone decides.
void GameMainScene::NCEditFamilyApply(int roleId, bool accept) {
    request(STRUCT_NC_FAMILY_EDIT_APPLY{roleId, accept}, {.wait = true});
}

void GameMainScene::NCEditFamilyRemove(int roleId) { request(STRUCT_NC_FAMILY_EDIT_REMOVE{roleId}, {.wait = true}); }

void GameMainScene::NCEditFamilyJob(int roleId, int post) { request(STRUCT_NC_FAMILY_EDIT_JOB{roleId, post}, {.wait = true}); }

void GameMainScene::NCAskApplyList() { request(STRUCT_NC_FAMILY_ASK_APPLY_LIST{}, {.wait = true}); }

void GameMainScene::NCFansRole(int roleId, bool silver) {
    request(STRUCT_NC_FAMILY_FANS{roleId, silver}, {.wait = true, .once = true});
}

void GameMainScene::NCAskFansData() { request(STRUCT_NC_FAMILY_ASK_FANS_DATA{}, {.wait = true}); }

void GameMainScene::NCGetFans() {
    // Stands before the request, so with worship closed on this server nothing is sent and no
    // waiting layer comes up.
    if (!serverAllows(Module::GuildWorship)) return;
    request(STRUCT_NC_FAMILI_GET_FANS{}, {.wait = true, .once = true});
}

void GameMainScene::NCAskHeroStarData() { request(STRUCT_NC_FAMILY_ASK_HERO_STAR_DATA{}, {.wait = true}); }

void GameMainScene::NCJoinHeroStar(int position, int64_t hero) {
    request(STRUCT_NC_FAMILY_JOIN_HERO_STAR{position, hero}, {.wait = true});
    // A mark like leavesByChoice: it says that the player has just asked to put a hero on the
    // stage, and isn't taken back here.
    role<RoleGuild>().steppingOnStage = true;
}

void GameMainScene::NCAskFamilyRankData() { request(STRUCT_NC_FAMILY_ASK_RANK{}, {.wait = true}); }
void GameMainScene::NCAskFamilySSData() { request(STRUCT_NC_FAMILY_SS_ASK_DATA{}, {.wait = true}); }

void GameMainScene::NCAskFamilySSFeedData(int type) { request(STRUCT_NC_FAMILY_SS_ASK_FEED{type}, {.wait = true}); }

void GameMainScene::NCFamilySSFeed(int type, int kind) {
    request(STRUCT_NC_FAMILY_SS_FEED{type, kind}, {.wait = true, .once = true});
}

void GameMainScene::NCFamilySSTakeBox(int box) { request(STRUCT_NC_FAMILY_SS_TAKE_BOX{box}, {.wait = true, .once = true}); }

void GameMainScene::NCAskFamilyLog() {
    request(STRUCT_NC_FAMILY_ASK_LOG{}, {.wait = true});
    // wait already puts up the waiting layer; this asks for the spinner as well, and comes after
    // the request for that reason.
    WaitingLayer::showSpinner();
}

void GameMainScene::NCAskFamilyMail() { request(STRUCT_NC_FAMILY_ASK_MAIL_DATA{}, {.wait = true}); }

void GameMainScene::NCSendFamilyMail(const std::string& text) {
    request(STRUCT_NC_FAMILY_SEND_MAIL{text}, {.wait = true, .once = true});
}

void GameMainScene::NCAskFamilyChangeNameData() {
    // The id is needed because NCMeiRiChongZhiTake sends this same empty struct with another one.
    // Without it the type alone wouldn't say which of the two is meant.
    request(STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA{}, {.wait = true, .id = MessageId::GuildNameState});
}

void GameMainScene::NCFamilyChangeName(const std::string& name) {
    request(STRUCT_NC_FAMILY_CHANGE_NAME{name}, {.wait = true, .once = true});
}

void GameMainScene::NCAskFamilyChangeFlagData() { request(STRUCT_NC_FAMILY_ASK_CHANGE_FLAG_DATA{}, {.wait = true}); }

void GameMainScene::NCFamilyChangeFlag(const std::string& flagWord) {
    request(STRUCT_NC_FAMILY_CHANGE_FLAG{flagWord}, {.wait = true, .once = true});
}

void GameMainScene::SiegelordJunxianReward() {
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST{}, {.wait = true, .once = true});
}

void GameMainScene::NCAddFriend(int roleId) { request(STRUCT_NC_FRIEND_ADD_FRIEDN{roleId}, {.wait = true}); }
void GameMainScene::NCDelFriend(int roleId) { request(STRUCT_NC_FRIEND_DEL_FRIEND{roleId}, {.wait = true}); }
void GameMainScene::NCGetFirends() { request(STRUCT_NC_FRIEND_GET_FRIENDS{}, {.wait = true}); }

void GameMainScene::NCFindFriend(const std::string& name) {
    // The limit counts bytes and not characters, and 32 itself still passes. In UTF-8 a Chinese
    // character mostly takes three bytes, so ten of them (30) are sent and eleven (33) are not. An
    // empty or overlong name ends here without a word to the player.
    if (name.empty() || name.size() > 32) return;
    request(STRUCT_NC_FRIEND_FIND_FRIEND{name}, {.wait = true});
}

void GameMainScene::NCAskFriendWork() { request(STRUCT_NC_FRIEND_ASK_WORK{}, {.wait = true}); }

void GameMainScene::getPeachGardenInfo() { request(STRUCT_NC_BROTHERS_GET_CHANGE_NAME_TIME_DATA{}, {.wait = true}); }

void GameMainScene::OpenHoleRqs(int hole) { request(STRUCT_NCS_BOOKHOLE_OPENHOLE{hole}, {.wait = true, .once = true}); }

void GameMainScene::LvlUpHoleRqs(int hole, int grade) {
    request(STRUCT_NCS_BOOKHOLE_HOLEUP{hole, grade}, {.wait = true, .once = true});
}

// Putting a book in and taking it off both name the hole and the book, and go without once, unlike
// opening or improving a hole.
void GameMainScene::BookFillInHoleRqs(int hole, int64_t book) {
    request(STRUCT_NCS_BOOKHOLE_FILLHOLE{hole, book}, {.wait = true});
}

void GameMainScene::TakeOffBook(int hole, int64_t book) { request(STRUCT_NCS_BOOKHOLE_UNLOAD{hole, book}, {.wait = true}); }

// Uses up a single material; QuickBookLvlUpRqs hands over a whole list in one message.
void GameMainScene::BookLvlUpRqs(int64_t book, int64_t material) {
    request(STRUCT_NCS_BOOKHOLE_BOOKUP{book, material}, {.wait = true, .once = true});
}

// The materials travel together, so the server sees one improvement with all of them and not a row
// of single ones.
void GameMainScene::QuickBookLvlUpRqs(int64_t book, const std::vector<int64_t>& materials) {
    request(STRUCT_NCS_BOOKHOLE_BOOKUP_ALL{book, materials}, {.wait = true, .once = true});
}

// Locking and unlocking are two messages without a flag, so the caller has to know the item's
// present state to choose between this and unLockRqs.
void GameMainScene::LockBookRqs(int64_t item) { request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK{item}, {.wait = true}); }

void GameMainScene::unLockRqs(int64_t item) { request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK{item}, {.wait = true}); }
