// What the main scene asks for guilds, friends, the brotherhood and profession books.
#include "Classes/GameMain/scene/Interface.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/scene/WaitingLayer.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "protocol/brotherhood.h"
#include "protocol/citywarcamp.h"
#include "protocol/friend.h"
#include "protocol/guild.h"
#include "protocol/guildfight.h"
#include "protocol/professionbook.h"

void GameMainScene::NCGetFamilyData() {
    request(STRUCT_NC_FAMILY_ASK_FAMILY_DATA{}, "SendData NC_FAMILY_ASK_FAMILY_DATA Error!", {.wait = true});
}

void GameMainScene::NCGetFamilyList() {
    request(STRUCT_NC_FAMILY_ASK_FAMILY_LIST{}, "SendData NC_FAMILY_ASK_FAMILY_LIST Error!", {.wait = true});
    role<RoleGuild>().guildList.clear();
}

void GameMainScene::NCGetFamilyerList() {
    request(STRUCT_NC_FAMILY_ASK_FAMILYER_LIST{}, "SendData NC_FAMILY_ASK_FAMILYER_LIST Error!", {.wait = true});
}

void GameMainScene::NCCreateFamily(const std::string& name, const std::string& flagWord) {
    request(STRUCT_NC_FAMILY_CREATE_FAMILY{name, flagWord}, "SendData NC_FAMILY_CREATE_FAMILY Error!",
            {.wait = true, .once = true});
}

void GameMainScene::NCApplyFamily(int64_t guild) {
    request(STRUCT_NC_FAMILY_JOIN_FAMILY{guild}, "SendData NC_FAMILY_JOIN_FAMILY Error!", {.wait = true});
}

void GameMainScene::NCQuitFamily() {
    request(STRUCT_NC_FAMILY_QUIT_FAMILY{}, "SendData NC_FAMILY_QUIT_FAMILY Error!", {.wait = true});
    role<RoleGuild>().guildQuitFlag = true;
}

void GameMainScene::NCEditFamilyPublic(const std::string& notice) {
    if (notice == role<RoleGuild>().guild.notice) return;
    const int level = Role::self()->GetRoleValue(RV_LEVEL), power = Role::self()->getFightPoint();
    request(STRUCT_NC_FAMILY_EDIT_PUBLIC{notice, {level, power, 4, notice}}, "SendData NC_FAMILY_EDIT_PUBLIC Error!",
            {.wait = true});
}

void GameMainScene::NCEditFamilySet(int joinLevel, int joinMode) {
    request(STRUCT_NC_FAMILY_EDIT_SET{joinLevel, joinMode}, "SendData NC_FAMILY_EDIT_SET Error!", {.wait = true});
}

void GameMainScene::NCEditFamilyApply(int roleId, bool accept) {
    request(STRUCT_NC_FAMILY_EDIT_APPLY{roleId, accept}, "SendData NC_FAMILY_EDIT_APPLY Error!", {.wait = true});
}

void GameMainScene::NCEditFamilyRemove(int roleId) {
    request(STRUCT_NC_FAMILY_EDIT_REMOVE{roleId}, "SendData NC_FAMILY_EDIT_REMOVE Error!", {.wait = true});
}

void GameMainScene::NCEditFamilyJob(int roleId, int post) {
    request(STRUCT_NC_FAMILY_EDIT_JOB{roleId, post}, "SendData NC_FAMILY_EDIT_JOB Error!", {.wait = true});
    role<RoleGuild>().guildJobEdit = post;
}

void GameMainScene::NCAskApplyList() {
    request(STRUCT_NC_FAMILY_ASK_APPLY_LIST{}, "SendData NC_FAMILY_ASK_APPLY_LIST Error!", {.wait = true});
}

void GameMainScene::NCFansRole(int roleId, bool silver) {
    request(STRUCT_NC_FAMILY_FANS{roleId, silver}, "SendData NC_FAMILY_FANS Error!", {.wait = true});
    role<RoleGuild>().guildFansFlag = silver;
}

void GameMainScene::NCAskFansData() {
    request(STRUCT_NC_FAMILY_ASK_FANS_DATA{}, "SendData NC_FAMILY_ASK_FANS_DATA Error!", {.wait = true});
}

void GameMainScene::NCGetFans() {
    if (!serverAllows(28)) return;
    request(STRUCT_NC_FAMILI_GET_FANS{}, "SendData NC_FAMILI_GET_FANS Error!", {.wait = true, .once = true});
}

void GameMainScene::NCAskHeroStarData() {
    request(STRUCT_NC_FAMILY_ASK_HERO_STAR_DATA{}, "SendData NC_FAMILY_ASK_HERO_STAR_DATA Error!", {.wait = true});
}

void GameMainScene::NCJoinHeroStar(int position, int64_t hero) {
    request(STRUCT_NC_FAMILY_JOIN_HERO_STAR{position, hero}, "SendData NC_FAMILY_JOIN_HERO_STAR Error!", {.wait = true});
    role<RoleGuild>().guildHeroStarFlag = true;
}

void GameMainScene::NCAskFamilyRankData() {
    request(STRUCT_NC_FAMILY_ASK_RANK{}, "SendData NC_FAMILY_ASK_RANK Error!", {.wait = true});
}
void GameMainScene::NCAskFamilySSData() {
    request(STRUCT_NC_FAMILY_SS_ASK_DATA{}, "SendData NC_FAMILY_SS_ASK_DATA Error!", {.wait = true});
}

void GameMainScene::NCAskFamilySSFeedData(int type) {
    request(STRUCT_NC_FAMILY_SS_ASK_FEED{type}, "SendData NC_FAMILY_SS_ASK_FEED Error!", {.wait = true});
}

void GameMainScene::NCFamilySSFeed(int type, int kind) {
    request(STRUCT_NC_FAMILY_SS_FEED{type, kind}, "SendData NC_FAMILY_SS_FEED Error!", {.wait = true, .once = true});
}

void GameMainScene::NCFamilySSTakeBox(int box) {
    request(STRUCT_NC_FAMILY_SS_TAKE_BOX{box}, "SendData NC_FAMILY_SS_TAKE_BOX Error!", {.wait = true, .once = true});
}

void GameMainScene::NCAskFamilyLog() {
    request(STRUCT_NC_FAMILY_ASK_LOG{}, "SendData NC_FAMILY_ASK_LOG Error!", {.wait = true});
    WaitingLayer::showSpinner();
}

void GameMainScene::NCAskFamilyMail() {
    request(STRUCT_NC_FAMILY_ASK_MAIL_DATA{}, "SendData NC_FAMILY_ASK_MAIL_DATA Error!", {.wait = true});
}

void GameMainScene::NCSendFamilyMail(const std::string& text) {
    request(STRUCT_NC_FAMILY_SEND_MAIL{text}, "SendData NC_FAMILY_SEND_MAIL Error!", {.wait = true, .once = true});
}

void GameMainScene::NCAskFamilyChangeNameData() {
    request(STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA{}, "SendData NC_FAMILY_ASK_CHANGE_NAME_DATA Error!",
            {.wait = true, .id = 10000060});
}

void GameMainScene::NCFamilyChangeName(const std::string& name) {
    request(STRUCT_NC_FAMILY_CHANGE_NAME{name}, "SendData NC_FAMILY_CHANGE_NAME Error!", {.wait = true, .once = true});
}

void GameMainScene::NCAskFamilyChangeFlagData() {
    request(STRUCT_NC_FAMILY_ASK_CHANGE_FLAG_DATA{}, "SendData NC_FAMILY_ASK_CHANGE_FLAG_DATA Error!", {.wait = true});
}

void GameMainScene::NCFamilyChangeFlag(const std::string& flagWord) {
    request(STRUCT_NC_FAMILY_CHANGE_FLAG{flagWord}, "SendData NC_FAMILY_CHANGE_FLAG Error!", {.wait = true, .once = true});
}

void GameMainScene::SiegelordJunxianReward() {
    request(STRUCT_NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD_REQUEST{}, "SendData NCS_FAMILY_CITY_FIGHT_GET_TITLE_AWARD Error!",
            {.wait = true, .once = true});
}

void GameMainScene::NCAddFriend(int roleId) {
    request(STRUCT_NC_FRIEND_ADD_FRIEDN{roleId}, "SendData NC_FRIEND_ADD_FRIEDN Error!", {.wait = true});
}
void GameMainScene::NCDelFriend(int roleId) {
    request(STRUCT_NC_FRIEND_DEL_FRIEND{roleId}, "SendData NC_FRIEND_DEL_FRIEND Error!", {.wait = true});
}
void GameMainScene::NCGetFirends() {
    request(STRUCT_NC_FRIEND_GET_FRIENDS{}, "SendData NC_FRIEND_GET_FRIENDS Error!", {.wait = true});
}

void GameMainScene::NCFindFriend(const std::string& name) {
    if (name.empty() || name.size() > 32) return;
    request(STRUCT_NC_FRIEND_FIND_FRIEND{name}, "SendData NC_FRIEND_FIND_FRIEND Error!", {.wait = true});
}

void GameMainScene::NCAskFriendWork() {
    request(STRUCT_NC_FRIEND_ASK_WORK{}, "SendData NC_FRIEND_ASK_WORK Error!", {.wait = true});
}

void GameMainScene::getPeachGardenInfo() {
    request(STRUCT_NC_BROTHERS_GET_CHANGE_NAME_TIME_DATA{}, "SendData NC_BROTHERS_GET_CHANGE_NAME_TIME_DATA Error!",
            {.wait = true});
}

void GameMainScene::OpenHoleRqs(int hole) {
    request(STRUCT_NCS_BOOKHOLE_OPENHOLE{hole}, "SendData NCS_BOOKHOLE_OPENHOLE Error!", {.wait = true, .once = true});
}

void GameMainScene::LvlUpHoleRqs(int hole, int grade) {
    request(STRUCT_NCS_BOOKHOLE_HOLEUP{hole, grade}, "SendData NCS_BOOKHOLE_HOLEUP Error!", {.wait = true, .once = true});
}

void GameMainScene::BookFillInHoleRqs(int hole, int64_t book) {
    request(STRUCT_NCS_BOOKHOLE_FILLHOLE{hole, book}, "SendData NCS_BOOKHOLE_FILLHOLE Error!", {.wait = true});
}

void GameMainScene::TakeOffBook(int hole, int64_t book) {
    request(STRUCT_NCS_BOOKHOLE_UNLOAD{hole, book}, "SendData NCS_BOOKHOLE_UNLOAD Error!", {.wait = true});
}

void GameMainScene::BookLvlUpRqs(int64_t book, int64_t material) {
    request(STRUCT_NCS_BOOKHOLE_BOOKUP{book, material}, "SendData NCS_BOOKHOLE_BOOKUP Error!", {.wait = true, .once = true});
}

void GameMainScene::QuickBookLvlUpRqs(int64_t book, const std::vector<int64_t>& materials) {
    request(STRUCT_NCS_BOOKHOLE_BOOKUP_ALL{book, materials}, "SendData NCS_BOOKHOLE_BOOKUP_ALL Error!",
            {.wait = true, .once = true});
}

void GameMainScene::LockBookRqs(int64_t item) {
    request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK{item}, "SendData NSC_BOOKHOLE_GOlDPALACE_DDITEMLOCK Error!",
            {.wait = true});
}

void GameMainScene::unLockRqs(int64_t item) {
    request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK{item}, "SendData NSC_BOOKHOLE_GOlDPALACE_DDITEMNOLOCK Error!",
            {.wait = true});
}

void GameMainScene::lotteryBook() {
    request(STRUCT_NSC_BOOKHOLE_GOlDPALACE_CHOICE{}, "SendData NSC_BOOKHOLE_GOlDPALACE_CHOICE Error!",
            {.wait = true, .once = true});
}
