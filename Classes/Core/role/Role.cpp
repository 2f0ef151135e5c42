#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/Encryptor.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/TableCache.h"
#include "base/CountOn.h"
#include "base/XmlReader.h"
#include "protocol/campaign.h"
#include "protocol/mail.h"

#include <tinyxml2.h>

// What the core refers to, so that its header needs no records. Emptied in place: the references stay valid.
struct Role::Own {
    RoleItemsAttr bag;
    std::map<int64_t, ROLE_MAIL_INFO> mails;
    std::map<uint16_t, CampaignInfo> campaigns;
    ActivityCommonInfo activities;
    std::map<int, EncryptorType<int>> values;
    EncryptorType<int> fightPoint;
    bool ready = false;
};

Role::Role(Own& own) : bag(own.bag), mails(own.mails), campaigns(own.campaigns), activities(own.activities), own_(own) {}

Role& Role::instance() {
    struct Whole {
        Own own;
        Role role{own};
    };
    static auto& whole = *new Sandboxed<Whole>;    // never destroyed: screens may still ask when the program ends
    return whole->role;
}

Role* Role::self() {
    Role& role = instance();
    if (!role.own_.ready) {
        role.own_.ready = true;
        role.SetRoleValue(RV_TOWER_FLOOR, -1);
        role.readConfig();
    }
    return &role;
}

void Role::delSelf() {
    Role& role = instance();
    static_cast<RoleCore&>(role) = RoleCore();
    role.own_ = Own();
    RoleStates::emptyAll();
}

using SkillGroups = std::array<std::vector<RoleSkill>, 6>;

static void readSkillGroups(SkillGroups& groups) {
    XmlReader file("config.xml");
    const tinyxml2::XMLElement* root = file.getRootElement();
    if (!root) return;
    const char* const names[] = {"roleSkillA", "roleSkillB", "roleSkillC", "roleSkillC_1", "roleSkillC_2", "roleSkillC_3"};
    for (size_t i = 0; i < groups.size(); ++i) {
        const tinyxml2::XMLElement* group = root->FirstChildElement(names[i]);
        std::vector<RoleSkill>& skills = groups[i];    // the first one is open
        for (auto* skill = group ? group->FirstChildElement() : nullptr; skill; skill = skill->NextSiblingElement())
            skills.push_back({skill->IntAttribute("id"), int(skill->FloatAttribute("cd")), skills.empty()});
    }
}

void Role::readConfig() {
    static TableCache<SkillGroups> groups(readSkillGroups);
    std::ranges::copy(*groups, roleSkillGroups);
    const auto choose = [](const std::vector<RoleSkill>& skills, int& id, float& cd) {
        if (skills.empty()) return;
        id = skills[0].id;
        cd = float(skills[0].cd);
    };
    choose(roleSkillGroups[0], skillAId, skillACd);
    choose(roleSkillGroups[1], skillBId, skillBCd);
}

int Role::GetRoleValue(ROLE_ATTR_VALUES index) const {
    const auto found = own_.values.find(index);
    return found == own_.values.end() ? 0 : found->second.read();
}

// Hundreds of rules count on from levels, or ask what a price leaves of a purse, and must not overflow.
void Role::SetRoleValue(ROLE_ATTR_VALUES index, int value) {
    constexpr int beyondAllLevels = 10000, deepestDebt = INT32_MIN / 2;
    const bool isLevel = index == RV_LEVEL || index == RV_VIP || index == RV_GUIDE;
    own_.values[index] = isLevel ? std::clamp(value, 0, beyondAllLevels) : std::max(value, deepestDebt);
}

// Our server fills the model with all pushes of a login, for each of hundreds of rivals, and asks only once.
int Role::getFightPoint() const {
    return Sandbox::active() ? RoleAssist::calculateFightPoint(bag, true, true) : own_.fightPoint.read();
}
void Role::recaluateFightPoint() {
    if (!Sandbox::active()) own_.fightPoint = RoleAssist::calculateFightPoint(bag, true, true);
}
int Role::getRelationFightPoint() const {
    return minus(RoleAssist::calculateFightPoint(bag, true, false), RoleAssist::calculateFightPoint(bag, false, false));
}
int Role::getJinWeiFightPoint() const {
    return minus(RoleAssist::calculateFightPoint(bag, true, true), RoleAssist::calculateFightPoint(bag, true, false));
}
