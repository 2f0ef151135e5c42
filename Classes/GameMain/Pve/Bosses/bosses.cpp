/*
 * Describes three bosses as Kind values, made of constants and function pointers, and computes
 * bonus, price and VIP level from whichever Kind it is given. The functions therefore need no
 * branch for a particular boss. Beside them stand the damage texts and the step that fills the
 * duel data and starts the PvP scene.
 */
#include "Classes/GameMain/Pve/Bosses/bosses.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RolePvp.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/BossTables.h"
#include "Classes/public/StaticData/VipTables.h"
#include "base/Whole.h"
#include "protocol/arena.h"

namespace bosses {

template<class Table> static int rowsOf() { return int(Table::dataMap.size()); }

// Starts from 100 percent and adds hpBars of each row up to the given step. If the first two rows
// held 5 and 10, two steps would give 115.
template<class Table> static int barsAfter(int steps) {
    int64_t bars = 100;
    for (const auto& [step, row] : Table::dataMap)
        if (step <= steps) bars += row->hpBars;
    return toInt(double(bars));
}

const Kind demonGod{150000,
                    RoleAssist::calculateNeedMoneyToGuwu,
                    RoleAssist::calculateMoshenGuwuAdditionFactor,
                    rowsOf<BossFightTableData>,
                    &VipTableData::guildBossInspires,
                    50,
                    barsAfter<BossFightTableData>};
const Kind godKing{150001,
                   RoleAssist::calculateNeedMoneyToCrossShenWangGuwu,
                   RoleAssist::calculateCrossShenWangGuwuAdditionFactor,
                   rowsOf<CrossShenWangTableData>,
                   &VipTableData::monsterInspires,
                   50,
                   barsAfter<CrossShenWangTableData>};
// Shares the guild limit and the table of bars with the demon god, so a change to either of those
// reaches both bosses.
const Kind demonBoss{970011,
                     RoleAssist::calculateNeedMoneyToCrossMonsterGuwu,
                     RoleAssist::calculateCrossMonsterGuwuAdditionFactor,
                     rowsOf<CrossMonsterTableData>,
                     &VipTableData::guildBossInspires,
                     100,
                     barsAfter<BossFightTableData>};

int bonusOf(const Kind& kind, const BossCheers& cheers) { return toInt(kind.inspireBonus(cheers.own, cheers.guildTotal)); }

// Prices are asked step by step, since they may differ, and a negative one ends the sum. Prices of
// 10, 20 and -1 give 30 for a count of 5.
int64_t priceOf(const Kind& kind, int count, int whom) {
    int64_t sum = 0;
    for (int done = 0; done < count; ++done) {
        const int price = kind.inspirePrice(done, whom);
        if (price < 0) break;
        sum += price;
    }
    return sum;
}

int vipForGuildInspire(const Kind& kind, int done) {
    // The limit must exceed what is done already: after 3 inspirations, the first row that allows
    // at least 4 is taken.
    for (const auto& [level, vip] : VipTableData::dataMap)
        if (vip->*kind.guildInspires > done) return level;
    return -1;
}

std::string damageText(int64_t thousands) { return thousands ? textOf("MOSHEN_FIGHT_DAMAGE_SHOW_FORMAT", thousands) : "0"; }
std::string guildDamageText(int64_t thousands) {
    return thousands ? textOf("MOSHEN_FIGHT_ARMY_DAMAGE_SHOW_FORMAT", thousands) : "0";
}
// 1234 becomes (12.34%).
std::string shareText(int hundredths) { return format("(%.2f%%)", double(float(hundredths) / 100.f)); }

void startFight(const std::string& boss, const PVPFightInfo& fight, const PVP_LIST_INFO_HERO_INFO& hero) {
    // The reset comes first, so that it can't wipe the opponent and the result that are set below.
    Role::self()->resetPvp();
    RolePvp& duel = role<RolePvp>();
    duel.opponentName = boss;
    duel.opponentLevel = hero.level;
    duel.opponentFightPoint = hero.power;
    Role::self()->setPvpResult(fight, 0, 0);
    mainScene().startPvp();
}

static const ConsumeKinds questions{
    {.kind = Relive, .group = "BossQuestions.moshenfuhuo"},     {.kind = AddBars, .group = "BossQuestions.moshenhuifu"},
    {.kind = CancelFight, .group = "BossQuestions.moshenauto"}, {.kind = SignUp, .group = "BossQuestions.petboss"},
    {.kind = CancelHunt, .group = "BossQuestions.petboss2"},
};

}    // namespace bosses
