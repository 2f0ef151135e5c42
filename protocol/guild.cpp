/*
 * Sets which fields of the guild messages are walked, and in what order. No walk here branches, so
 * an answer brings all its fields even when its result is a refusal. A few records are shared:
 * CSFamilyCommon serves both the list of guilds and, inside CSFamilyData, the player's own guild,
 * and CSFamilyerData serves members and applicants. A change to one of these therefore reaches
 * several messages at once.
 */
#include "protocol/guild.h"

#include "protocol/Catalogue.h"
#include "protocol/rechargegifts.h"

// The two calls make one sequence; activity and expToday simply follow groupName. An added field
// shifts the entries of the guild list as well as the hall.
WALK(CSFamilyCommon) {
    w(guildId, name, flagWord, exp, joinMode, joinLevel, memberCount, funds, applicantCount, groupId, groupKey, groupName);
    w(activity, expToday);
}

// The notice comes after the common part, so the guild list can use the common part without it.
WALK(CSFamilyData) { w(common, notice); }

// Shared by the member list and the list of applicants, so both change together. titleId is the
// last field, after the variable list of heroes.
WALK(CSFamilyerData) {
    w(roleId, post, contribution, name, level, power, headId, headFrameId, offlineSeconds, value1, heroIds, weekActivity);
    w(titleId);
}

// A free place is walked in full: heroId 0 does not cut the record short, as a zero key does for
// the god king's players.
WALK(CSFamilyHeroStar) { w(name, level, power, heroId, taken, titleId); }
WALK(FAMILYRANKINFO) { w(guildId, name, flagWord, exp, memberCount, power, weekExp); }
WALK(STRUCT_NC_FAMILY_ASK_FAMILY_DATA) {}

WALK(STRUCT_NS_FAMILY_ASK_FAMILY_DATA) {
    // flags is an array handed over whole, so its length of seven is part of the layout.
    w(guild, post, prayers, guildCoins, flags, warSeconds, rankPay, donationToday, activityTaken);
}

WALK(STRUCT_NC_FAMILY_ASK_FAMILY_LIST) {}
// joinSeconds stands behind two lists and is reached only after both.
WALK(STRUCT_NS_FAMILY_ASK_FAMILY_LIST) { w(guilds, applied, joinSeconds); }
WALK(STRUCT_NC_FAMILY_ASK_FAMILYER_LIST) {}
WALK(STRUCT_NS_FAMILY_ASK_FAMILYER_LIST) { w(members); }
WALK(STRUCT_NC_FAMILY_CREATE_FAMILY) { w(name, flagWord); }
WALK(STRUCT_NS_FAMILY_CREATE_FAMILY) { w(result); }
WALK(STRUCT_NC_FAMILY_JOIN_FAMILY) { w(guildId); }
WALK(STRUCT_NS_FAMILY_JOIN_FAMILY) { w(result); }
WALK(STRUCT_NC_FAMILY_QUIT_FAMILY) {}
WALK(STRUCT_NS_FAMILY_QUIT_FAMILY) { w(result); }
// The text goes together with a flow record, which must be walked even when nothing in it was set.
WALK(STRUCT_NC_FAMILY_EDIT_PUBLIC) { w(notice, flow); }
WALK(STRUCT_NS_FAMILY_EDIT_PUBLIC) { w(result); }
// The level goes before the mode here, while CSFamilyCommon has the mode first. Both are 32-bit
// integers, so a mix-up would raise no error and just exchange the values.
WALK(STRUCT_NC_FAMILY_EDIT_SET) { w(joinLevel, joinMode); }
WALK(STRUCT_NS_FAMILY_EDIT_SET) { w(result); }
WALK(STRUCT_NC_FAMILY_EDIT_APPLY) { w(roleId, accept); }
WALK(STRUCT_NS_FAMILY_EDIT_APPLY) { w(result); }
WALK(STRUCT_NC_FAMILY_EDIT_REMOVE) { w(roleId); }
WALK(STRUCT_NS_FAMILY_EDIT_REMOVE) { w(result); }
WALK(STRUCT_NC_FAMILY_EDIT_JOB) { w(roleId, post); }
WALK(STRUCT_NS_FAMILY_EDIT_JOB) { w(result); }
WALK(STRUCT_NC_FAMILY_ASK_APPLY_LIST) {}
WALK(STRUCT_NS_FAMILY_ASK_APPLY_LIST) { w(applicants); }
WALK(STRUCT_NC_FAMILY_FANS) { w(roleId, silver); }
WALK(STRUCT_NS_FAMILY_FANS) { w(result); }
WALK(STRUCT_NC_FAMILY_ASK_FANS_DATA) {}
WALK(STRUCT_NS_FAMILY_ASK_FANS_DATA) { w(prayers, received, gifts); }
WALK(STRUCT_NC_FAMILI_GET_FANS) {}
WALK(STRUCT_NS_FAMILI_GET_FANS) { w(result); }
WALK(STRUCT_NC_FAMILY_ASK_HERO_STAR_DATA) {}
WALK(STRUCT_NS_FAMILY_ASK_HERO_STAR_DATA) { w(places, joins, joined); }
WALK(STRUCT_NC_FAMILY_JOIN_HERO_STAR) { w(position, heroUuid); }
WALK(STRUCT_NS_FAMILY_JOIN_HERO_STAR) { w(result); }
WALK(NS_ROLE_FAMILY_JUNTUANBI_CHANGE_RESPON) { w(guildCoins); }
WALK(STRUCT_NC_FAMILY_ASK_RANK) {}
// The player's own guild comes last as a full record, with its three ranks before it.
WALK(STRUCT_NS_FAMILY_ASK_RANK) { w(guilds, expRank, powerRank, weekExpRank, own); }
WALK(csFamilyLogData) { w(time, kind, texts); }
WALK(STRUCT_NC_FAMILY_ASK_LOG) {}
WALK(STRUCT_NS_FAMILY_ASK_LOG) { w(logs); }
WALK(STRUCT_NC_FAMILY_ASK_MAIL_DATA) {}
WALK(STRUCT_NS_FAMILY_ASK_MAIL_DATA) { w(left, price); }
WALK(STRUCT_NC_FAMILY_SEND_MAIL) { w(text); }
WALK(STRUCT_NS_FAMILY_SEND_MAIL) { w(result); }
WALK(STRUCT_NC_FAMILY_ASK_CHANGE_NAME_DATA) {}
WALK(STRUCT_NS_FAMILY_ASK_CHANGE_NAME_DATA) { w(value1, free, price); }
WALK(STRUCT_NC_FAMILY_CHANGE_NAME) { w(name); }
// secondsLeft is walked for success and refusal alike.
WALK(STRUCT_NS_FAMILY_CHANGE_NAME) { w(result, secondsLeft); }
WALK(STRUCT_NC_FAMILY_ASK_CHANGE_FLAG_DATA) {}
WALK(STRUCT_NS_FAMILY_ASK_CHANGE_FLAG_DATA) { w(value1, free, price); }
WALK(STRUCT_NC_FAMILY_CHANGE_FLAG) { w(flagWord); }
WALK(STRUCT_NS_FAMILY_CHANGE_FLAG) { w(result, secondsLeft); }

#include "protocol/guild.ids"
