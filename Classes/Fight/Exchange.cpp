// What a battle tells the server, and what it hears from it. Nothing is counted or sent yet: a fight ends with its stars.
#include "Classes/Fight/PveFightScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Field/Tower.h"
#include "Classes/public/RoleAssist.h"
#include "protocol/campaign.h"

int PveFightScene::getRolePVEFightPoint() const { return Role::self()->getFightPoint(); }

int PveFightScene::getHeroPVEFightPoint(int64_t uuid) const {
    const Hero* hero = Role::self()->getHeroByUUID(uuid);
    return hero ? RoleAssist::calculateFightPoint_Hero_PvE(*hero) : 0;
}

void PveFightScene::useBookRsp(int bookItemId) {
    bookId = bookItemId;
    for (const auto& [slot, tower] : towers()) tower->playBookEffect(bookItemId);
    const RoleCampaign& gate = role<RoleCampaign>();
    CampaignInfo& record = Role::self()->campaigns[uint16_t(gate.pveCampaignId)];
    (gate.pveElite ? record.eliteCounters : record.counters)[gate.pveGateIndex] = bookItemId;
}

bool PveFightScene::onMessage(NetworkMsg& message) {
    constexpr uint32_t tooWeak = 5000010;
    if (message.id != tooWeak) return false;
    strengthened = true;
    return true;
}

void PveFightScene::beginSampling() {}
void PveFightScene::sendFormation(const Formation&) {}
void PveFightScene::sendStartPve() {}
void PveFightScene::noteRelease(const Enemy&, std::optional<float>) {}
void PveFightScene::noteEscape(const Enemy&) {}
void PveFightScene::onEnemyDamage(int, int, int) {}
void PveFightScene::onEnemyDie(Enemy&) {}
void PveFightScene::reportResult() {}
void PveFightScene::reconnectIfPending() {}
