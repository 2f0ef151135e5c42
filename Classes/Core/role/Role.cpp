#include "Classes/Core/role/Role.h"

#include "Classes/Core/net/Encryptor.h"
#include "Classes/Core/role/ActivityCommonInfo.h"
#include "Classes/Core/role/RoleStateOf.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RoleItemsAttr.h"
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
    static Role& role = *new Role(*new Own);    // never destroyed: screens may still ask when the program ends
    return role;
}

Role* Role::self() {
    Role& role = instance();
    if (!role.own_.ready) {
        role.own_.ready = true;
        role.SetRoleValue(9, -1);
        role.readConfig();
    }
    return &role;
}

void Role::delSelf() {
    Role& role = instance();
    static_cast<RoleCore&>(role) = RoleCore();
    role.own_ = Own();
    RoleStateBase::emptyAll();
}

void Role::readConfig() {
    XmlReader file("config.xml");
    const tinyxml2::XMLElement* root = file.getRootElement();
    if (!root) return;
    const char* const groups[] = {"roleSkillA", "roleSkillB", "roleSkillC", "roleSkillC_1", "roleSkillC_2", "roleSkillC_3"};
    for (int i = 0; i < 6; ++i) {
        const tinyxml2::XMLElement* group = root->FirstChildElement(groups[i]);
        std::vector<RoleSkill>& skills = roleSkillGroups[i];
        for (auto* skill = group ? group->FirstChildElement() : nullptr; skill; skill = skill->NextSiblingElement())
            skills.push_back(
                {skill->IntAttribute("id"), int(skill->FloatAttribute("cd")), skills.empty()});    // the first one is open
    }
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

void Role::SetRoleValue(ROLE_ATTR_VALUES index, int value) { own_.values[index] = value; }

int Role::getFightPoint() const { return own_.fightPoint.read(); }
void Role::recaluateFightPoint() { own_.fightPoint = RoleAssist::calculateFightPoint(bag, true, true); }
int Role::getRelationFightPoint() const {
    return RoleAssist::calculateFightPoint(bag, true, true) - RoleAssist::calculateFightPoint(bag, false, true);
}
int Role::getJinWeiFightPoint() const {
    return RoleAssist::calculateFightPoint(bag, true, true) - RoleAssist::calculateFightPoint(bag, true, false);
}
