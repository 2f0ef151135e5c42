// The end of a fight in which the damage counts, and not the victory: at a gate of the guild's campaign, against a beast or a
// great boss, and in the wars of guilds and the tournament. So does a fight of others end for whoever watches it.
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/kit/Results/BestHero.h"
#include "Classes/GameMain/kit/Results/DuelResult.h"
#include "Classes/GameMain/scene/calls/Guild.h"
#include "Classes/GameMain/widgets/RewardCell.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GuildCampaign.h"
#include "Classes/public/names/DropKind.h"
#include "Classes/public/names/FightType.h"

// Made in two ways: makeEnd serves the duels through the ResultScreens table, and
// calls::makeGuildBattleEnd serves the guild's campaign directly. Both hand over `leave` and the
// best hero and then call one of the setters, which picks the panels by showOnly.
class AssociationBattleEndLayer : public Screen<AssociationBattleEndLayer> {
public:
    static void describe(Spec& s) { s.click("menuCallbackOk", &Self::menuCallbackOk, "OkBtn"); }

    void setPVEData(int64_t damage, const std::string& refusal);
    void setSSData(int damage);
    void setMoshenData(int damage, int rankBefore, int rankAfter);
    void setFamilyWarData(int score);
    void setLeiTaiWarUI() { showOnly({}); }
    void setZhanlipin(const std::vector<FightBooties>&);

    Callback<ResourceType> leave;
    BIND(BestHero, bestHero)

private:
    void loaded() override { showOnly({}); }
    void showOnly(std::initializer_list<Node*>);
    void menuCallbackOk();

    BIND(Node, juntuan, moshen, juntuanzhan, damageBg, rankUp, booty, zhanlipin, praise)
    BIND(Label, reason, lblDamage, moshendamage, moshenrank, rankUpNum, juntuanzhanaddScore)
};
SCREEN(AssociationBattleEndLayer)

// ---- What it shows in each mode

void AssociationBattleEndLayer::showOnly(std::initializer_list<Node*> panels) {
    // Switches just these five; booty, praise and rankUp are left to the setters. The cast is
    // there because lblDamage is a Label, and a braced list in a loop needs one type for all its
    // elements.
    for (Node* node : {&*juntuan, &*moshen, &*juntuanzhan, &*damageBg, static_cast<Node*>(&*lblDamage)})
        node->setVisible(std::ranges::count(panels, node));
}

void AssociationBattleEndLayer::setPVEData(int64_t damage, const std::string& refusal) {
    reason->setString(refusal);
    praise->setVisible(refusal.empty());
    // A refused fight shows its reason alone, without damage or coins.
    if (!refusal.empty()) return showOnly({&*juntuan});
    showOnly({&*juntuan, &*damageBg, &*lblDamage});
    lblDamage->setString("%lld", damage);
    // The coins are a fixed number from the guild's rules and don't depend on the damage. They go
    // the same way as booty, so the list is never empty here.
    setZhanlipin({{.kind = uint8_t(DropKind::GuildCoins), .count = guilds::coinsForAFight}});
}

void AssociationBattleEndLayer::setSSData(int damage) {
    // The number stands without damageBg, unlike in setPVEData.
    showOnly({&*lblDamage});
    lblDamage->setString("%d", damage);
}

// The damage counts in thousands.
void AssociationBattleEndLayer::setMoshenData(int damage, int rankBefore, int rankAfter) {
    showOnly({&*moshen, &*damageBg});
    moshendamage->setString(textOf("MOSHEN_FIGHT_DAMAGE_SHOW_FORMAT", damage));
    moshenrank->setString(textOf("MOSHEN_FIGHT_END_RANK_FORMAT", rankAfter));
    // A smaller rank is a better one: from 12 to 9 the sign shows with 3, while from 9 to 12 it
    // hides and the number is held at 0.
    rankUp->setVisible(rankAfter < rankBefore);
    rankUpNum->setString("%d", std::max<int64_t>(int64_t(rankBefore) - rankAfter, 0));
}

void AssociationBattleEndLayer::setFamilyWarData(int score) {
    // Booty isn't part of this end: makeEnd returns right after it and never reaches setZhanlipin.
    showOnly({&*juntuanzhan});
    juntuanzhanaddScore->setString(textOf("FAMILY_WAR_ADD_SCORE_EFFECT", score));
}

void AssociationBattleEndLayer::setZhanlipin(const std::vector<FightBooties>& booties) {
    std::vector<RewardItem> rewards;
    for (const FightBooties& b : booties) rewards.push_back({.kind = b.kind, .id = b.itemId, .count = b.count});
    // Booty and praise take turns: with at least one reward the booty shows, and with an empty
    // list the praise does.
    booty->setVisible(!rewards.empty());
    praise->setVisible(rewards.empty());
    fillNode(*zhanlipin, rewards);
}

void AssociationBattleEndLayer::menuCallbackOk() {
    // The callback is taken out before it is called, so `leave` is already empty if the call leads
    // back here. Leaving the parent comes last, as it may free this screen and no member may be
    // touched after that.
    std::exchange(leave, {})(backFromDuel);
    removeFromParent();
}

// ---- Who ends in it

static bool isAgainstDemonBoss(const PVPFightInfo& fight) {
    constexpr int firstDemonBoss = 160001, lastDemonBoss = 160005;
    // The first enemy decides. Without enemies the id is 0, which lies outside the range; both
    // ends of the range count as bosses.
    const int enemy = fight.enemyHeroes.empty() ? 0 : fight.enemyHeroes.front().heroId;
    return enemy >= firstDemonBoss && enemy <= lastDemonBoss;
}

// The damage comes from the result, but ranks and score come from the role's data, so the server's
// figures for this fight must be stored there before the screen is made.
static Node* makeEnd(const DuelResult& result) {
    const auto& fight = result.fight;
    const RoleBosses& bosses = role<RoleBosses>();
    auto* s = AssociationBattleEndLayer::createInstance();
    s->leave = result.leave;
    s->bestHero->setUIData(result.bestHero);
    switch (fight.fightType) {
        case FightType::GuildBeast: s->setSSData(result.damage); break;
        case FightType::DemonGod:
            s->setMoshenData(result.damage, bosses.demonGodFight.rankBefore, bosses.demonGodFight.rankAfter);
            break;
        case FightType::GodKing:
            // One fight type has two pairs of ranks: a fight against one of the five bosses takes
            // those of crossMonsterFight, any other those in crossGodKingRanks, with the earlier
            // rank first.
            if (isAgainstDemonBoss(fight))
                s->setMoshenData(result.damage, bosses.crossMonsterFight.rankBefore, bosses.crossMonsterFight.rankAfter);
            else s->setMoshenData(result.damage, bosses.crossGodKingRanks[0], bosses.crossGodKingRanks[1]);
            break;
        case FightType::GuildWar:
        // These cases and the default return early, so booties in the fight aren't drawn for them.
        case FightType::GuildWarBeast: s->setFamilyWarData(role<RoleGuild>().guildWarScore); return s;
        default: s->setLeiTaiWarUI(); return s;
    }
    s->setZhanlipin(fight.booties);
    return s;
}
// Built at program start, which enters makeEnd in the table that ResultScreens::make reads.
static const ResultScreens ofDuels{{ResultScreen::GuildBattleEnd, makeEnd}};

Node* calls::makeGuildBattleEnd(int64_t damage, const std::string& refusal, int bestHero, const Callback<>& leave) {
    auto* s = AssociationBattleEndLayer::createInstance();
    // The campaign's callback takes no argument while `leave` passes a ResourceType, so this one
    // drops it. It holds its own copy of the caller's callback.
    s->leave = {s, [leave](AssociationBattleEndLayer*) { leave(); }};
    s->bestHero->setUIData(bestHero);
    s->setPVEData(damage, refusal);
    return s;
}
