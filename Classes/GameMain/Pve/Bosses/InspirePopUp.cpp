// Inspiration before and in a fight against a great boss, for the player or for his guild. Each costs more than the one before.
#include "Classes/Core/net/LocalMessages.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Pve/Bosses/bosses.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/scene/messages/Pve.h"
#include "Classes/GameMain/widgets/Gates.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GodKingRules.h"
#include "Classes/public/StaticData/VipTables.h"
#include "protocol/crossmonster.h"
#include "protocol/godking.h"

namespace {

// The common part of both inspiration dialogs. It keeps the kind of boss and the latest counts,
// and redraws from them when new counts arrive or a value of the role changes. buy() checks the
// limits and the price before the derived class sends its request.
class InspirePopUp : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("closeC", &InspirePopUp::close, "close")
            .click("selfBtn", &InspirePopUp::buy, {}, bosses::Himself)
            .click("JuntuanBtn", &InspirePopUp::buy, {}, bosses::HisGuild)
            .hear(roleValueChanged, &InspirePopUp::updateUI);
    }

protected:
    void loaded() override { setOperatorState(); }
    void show(const bosses::Kind&, const BossCheers&);
    void follow(const BossCheers&);
    void updateUI();

private:
    void buy(int kind);
    void close() { dismiss(); }
    virtual void send(int kind) = 0;
    virtual void refuseMoreForGuild() = 0;

    // Has a default because updateUI() dereferences it and a changed role value may call that
    // before show() has set the real kind.
    const bosses::Kind* kind_ = &bosses::demonGod;
    BossCheers cheers_;
    BIND(Label, selfAdd, familyAdd, selfCost, JuntuanCost, familyAddNeedVip)
    BIND(Node, rolegoldnode, familygoldnode, roleshangxiantishi, shangxiantishi)
};

}    // namespace

// Against the demon god, and against the god-king.
class MonsterInspire : public Screen<MonsterInspire, InspirePopUp> {
public:
    static void describe(Spec& s) {
        InspirePopUp::describe(s);
        s.hear(cheersChanged, &Self::follow);
    }
    void setData(const BossCheers&, bool godKing);

private:
    void send(int kind) override;
    void refuseMoreForGuild() override;

    bool godKing_ = false;
};
SCREEN(MonsterInspire)

class PetBoss_Inspire : public Screen<PetBoss_Inspire, InspirePopUp> {
public:
    static void describe(Spec& s) {
        InspirePopUp::describe(s);
        // Uses the layout of MonsterInspire, but listens to its own message, so the counts of the
        // other bosses don't reach it.
        s.file("MonsterInspire").hear(demonBossCheersChanged, &Self::follow);
    }
    void setData(int bossId, const BossCheers&);

private:
    void send(int kind) override;
    void refuseMoreForGuild() override { toast("CSBOSSFIGHT_FAMILY_GUWU_NUMBER_LIMIT"); }

    int bossId_ = 0;
};
SCREEN(PetBoss_Inspire)

void GameMainScene::enterMonsterInspire(int ownCount, int guildCount, int guildTotal, bool crossServer) {
    if (auto* s = pop<MonsterInspire>(1, 89)) {
        // The last flag picks the boss: true means the god-king, false the demon god.
        s->setData({ownCount, guildCount, guildTotal}, crossServer);
        s->setVisible(true);
    }
}

void GameMainScene::enterPetBossInspire(int bossId, int ownCount, int guildCount, int guildTotal) {
    if (auto* s = pop<PetBoss_Inspire>(1)) {
        s->setData(bossId, {ownCount, guildCount, guildTotal});
        s->setVisible(true);
    }
}

// ---- How it draws itself

void MonsterInspire::setData(const BossCheers& cheers, bool godKing) {
    godKing_ = godKing;
    show(godKing ? bosses::godKing : bosses::demonGod, cheers);
}

void PetBoss_Inspire::setData(int bossId, const BossCheers& cheers) {
    bossId_ = bossId;
    show(bosses::demonBoss, cheers);
}

void InspirePopUp::show(const bosses::Kind& kind, const BossCheers& cheers) {
    // Must be set before follow(), which redraws at once with the prices and limits of this kind.
    kind_ = &kind;
    follow(cheers);
}

void InspirePopUp::follow(const BossCheers& cheers) {
    // Kept as a copy, so that a changed role value can redraw without new counts from the server.
    cheers_ = cheers;
    updateUI();
}

void InspirePopUp::updateUI() {
    // The level needed for the next guild inspiration, or -1 when no level allows more. Just one
    // of three things shows for the guild: where 5 is needed, level 3 sees the warning and level 5
    // the price, while -1 brings the note on the limit.
    const int vip = bosses::vipForGuildInspire(*kind_, cheers_.ofGuild), own = Role::self()->GetRoleValue(RV_VIP);
    familyAddNeedVip->setString(textOf("MOSHEN_INSPIRE_NEED_VIP", vip));
    familyAddNeedVip->setVisible(vip != -1 && own < vip);
    familygoldnode->setVisible(vip != -1 && own >= vip);
    shangxiantishi->setVisible(vip == -1);

    const int price = kind_->inspirePrice(cheers_.own, bosses::Himself);
    selfAdd->setString("%d%%", bosses::bonusOf(*kind_, {.own = cheers_.own}));
    // The bonus follows from guildTotal, but the price below from ofGuild, so the two can move
    // independently.
    familyAdd->setString("%d%%", bosses::bonusOf(*kind_, {.guildTotal = cheers_.guildTotal}));
    selfCost->setString("%d", price);
    JuntuanCost->setString("%d", kind_->inspirePrice(cheers_.ofGuild, bosses::HisGuild));
    // A negative price marks the end of the player's own inspirations; a price of 0 would still be
    // shown.
    rolegoldnode->setVisible(price >= 0);
    roleshangxiantishi->setVisible(price < 0);
}

// ---- What each tap does

void InspirePopUp::buy(int kind) {
    const bool forGuild = kind == bosses::HisGuild;
    const VipTableData* vip = VipTableData::getById(Role::self()->GetRoleValue(RV_VIP));
    if (forGuild && role<RoleGuild>().guild.common.guildId == 0) return toast("MOSHEN_SUPPORT_NEED_FAMILY");
    // guildInspires is a pointer to a member, which picks this boss's column in the VIP row.
    // Without a row the limit is 0, and the purchase is refused.
    if (forGuild && cheers_.ofGuild >= (vip ? vip->*kind_->guildInspires : 0)) return refuseMoreForGuild();
    if (!forGuild && cheers_.own >= kind_->ownInspires()) return toast("MOSHEN_GUWU_OVER_LIMIT");
    // The price is that of the next inspiration, as the count so far is its index. The counts
    // aren't raised here; they change when follow() hears the new ones.
    if (holds(RV_YUANBAO, kind_->inspirePrice(forGuild ? cheers_.ofGuild : cheers_.own, kind))) send(kind);
}

void MonsterInspire::refuseMoreForGuild() {
    constexpr int bossInspires = 8;
    // A positive level opens the VIP tip for that level; otherwise the player just reads that the
    // limit is reached.
    if (const int vip = Role::self()->getVipLvByType(bossInspires); vip > 0) mainScene().enterMall_VIPLow_tip(vip);
    else toast("MOSHEN_GUWU_OVER_LIMIT");
}

// The boss's page reads the answer, and tells of the new counts.
void MonsterInspire::send(int kind) {
    // Only inspiration for the player himself needs a fight left against the god-king; for the
    // guild he can still buy it with none.
    if (godKing_ && kind == bosses::Himself && crossMonster::fightsLeft() < 1) return toast("PVP_NOFIGHT_TIMES");
    if (godKing_)
        request(STRUCT_NCS_CROSS_SHENWANG_GUWU_REQUEST{kind},
                {.wait = true, .once = true, .log = "SendData NCS_CROSS_SHENWANG_GUWU Error!"});
    else
        request(STRUCT_NC_ACTIVITY_MOSHEN_GUWU{kind},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_GUWU Error!"});
}

void PetBoss_Inspire::send(int kind) {
    request(STRUCT_NCS_ACTIVITY_CROSS_MONSTER_GUWUT_REQUEST{bossId_, kind},
            {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_GUWUT Error!"});
}
