// Automatic fighting: what the server may buy while it fights a great boss for the player, and the way to cancel it.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBosses.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/Pve/Bosses/bosses.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "protocol/crossmonster.h"
#include "protocol/godking.h"

namespace {

// The common part of the three dialogs. show() fills the counters, more() and less() move them by
// one through change(), and each change redraws the total. commonBtn() then either sends the
// choice or asks to cancel; the derived classes supply the requests for that through set() and
// askToCancel().
class AutoSetPopUp : public PopLayerInterface, public ScreenCore {
public:
    static void describe(Spec& s) {
        s.click("closeBtn", &AutoSetPopUp::close, "close")
            .click("commonBtn", &AutoSetPopUp::commonBtn, "common")
            .click("Inspire_addBtn", &AutoSetPopUp::more, "Inspire_add", Own)
            .click("Inspire_minusBtn", &AutoSetPopUp::less, "Inspire_minus", Own);
    }

protected:
    // These index counters_, and the clicks pass them to more() and less(), so they must keep the
    // order in which the constructor fills the array. Kinds is the array's size.
    enum Bought { Own, OfGuild, Relives, Kinds };
    struct Counter {
        using Name = const char*;
        Counter(ScreenCore& s, Name number, Name add, Name minus) : number(s, number), add(s, add), minus(s, minus) {}
        int count = 0;
        Bound<Label> number;
        Bound<Node> add, minus;
    };
    struct Counts {
        int own = 0, ofGuild = 0, relives = 0;
    };

    // A dialog without guild inspiration or relives passes null names for that counter. show()
    // still goes through all three, so the code counts on a Bound with a null name accepting those
    // calls. Such a counter stays at 0 and adds no purchases to the total.
    AutoSetPopUp(const bosses::Kind& kind, bool forGuild, bool relives)
        : kind_(kind), counters_{{*this, "InspireNum", "Inspire_add", "Inspire_minus"},
                                 {*this, forGuild ? "InspireNum2" : nullptr, forGuild ? "Inspire_add2" : nullptr,
                                  forGuild ? "Inspire_minus2" : nullptr},
                                 {*this, relives ? "ReliveNum" : nullptr, relives ? "Relive_add" : nullptr,
                                  relives ? "Relive_minus" : nullptr}} {}
    void loaded() override { setOperatorState(); }
    void show(bool isSet, const Counts&);
    void more(int bought);
    void less(int bought);
    Counts counts() const { return {counters_[Own].count, counters_[OfGuild].count, counters_[Relives].count}; }

private:
    void change(Counter&, int by);
    void showTotal();
    int64_t total() const;
    void close() { dismiss(); }
    void commonBtn();
    virtual void set() = 0;
    // The demon boss's dialog keeps this default, so there the question is asked whatever the
    // state of the fight.
    virtual bool isTooLate() const { return false; }    // to cancel
    virtual void askToCancel(int64_t refund) = 0;

    // A reference, so the kind must outlive the pop-up. The kinds come in as template arguments,
    // which have static storage.
    const bosses::Kind& kind_;
    // Whether automatic fighting is already set. If so, the plus and minus signs are hidden and
    // the common button cancels.
    bool isSet_ = false;
    Counter counters_[Kinds];
    BIND(Label, GoldNum)
    BIND(Node, Word_cancle, Word_finish)
};

// Turns the constructor's arguments into template parameters, so that the base of each dialog has
// a default constructor.
template<const bosses::Kind& kind, bool forGuild, bool relives> class AutoSetFor : public AutoSetPopUp {
protected:
    AutoSetFor() : AutoSetPopUp(kind, forGuild, relives) {}
};

// A seat's status.
bool isFought(int phase) { return phase == 2 || phase == 3; }

// The question outlives the pop-up, so the main scene sends what it confirms.
template<class R> void payBack(ConsumeTipsType question, int64_t refund, const R& cancel, const Ask& how) {
    // The request and its options are captured by copy, because commonBtn() dismisses the pop-up
    // as soon as the question is asked.
    pay({.kind = question, .amount = refund, .of = noPrice},
        {&mainScene(), [cancel, how](GameMainScene* scene) { scene->request(cancel, how); }});
}

}    // namespace

class MonsterAutoSet : public Screen<MonsterAutoSet, AutoSetFor<bosses::demonGod, false, true>> {
public:
    static void describe(Spec& s) {
        AutoSetPopUp::describe(s);
        s.click("Relive_addBtn", &Self::more, "Relive_add", Relives)
            .click("Relive_minusBtn", &Self::less, "Relive_minus", Relives);
    }
    // The guild count is left at 0, as this dialog has no such counter.
    void initWithType(bool isSet, int inspires, int relives) { show(isSet, {.own = inspires, .relives = relives}); }

private:
    void set() override {
        request(STRUCT_NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT_REQUEST{counts().own, counts().relives},
                {.once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_SET_AUTO_FIGHT Error!"});
    }
    bool isTooLate() const override { return isFought(role<RoleBosses>().demonGodStatus.state); }
    void askToCancel(int64_t refund) override {
        payBack(bosses::CancelFight, refund, STRUCT_NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT_REQUEST{},
                {.once = true, .log = "SendData NCS_ACTIVITY_MOSHEN_CANCEL_AUTO_FIGHT Error!"});
    }
};
SCREEN(MonsterAutoSet)

class MonsterCrossAutoSet : public Screen<MonsterCrossAutoSet, AutoSetFor<bosses::godKing, false, false>> {
public:
    static void describe(Spec& s) {
        AutoSetPopUp::describe(s);
        // Binds these four buttons to an empty handler, so that taps on them change no counter.
        for (const char* without : {"heal_addBtn", "heal_minusBtn", "healtime_addBtn", "healtime_minusBtn"})
            s.click(without, &Self::nothing);
    }
    void setData(int kind, bool isSet, int inspires);

private:
    // The numbers that setData() takes: enterCrossMonsterAutoSetGuwu passes 1 and
    // enterCrossMonsterAutoSetRevive passes 2.
    enum Kind { Fights = 1, Heals };

    void nothing() {}
    void set() override {
        if (popupKind_ == Fights)
            request(STRUCT_NCS_CROSS_SHENWANG_SET_AUTO_FIGHT_REQUEST{counts().own},
                    {.once = true, .log = "SendData NCS_CROSS_SHENWANG_SET_AUTO_FIGHT Error!"});
    }
    bool isTooLate() const override { return isFought(role<RoleBosses>().crossGodKingStatus.state); }
    void askToCancel(int64_t refund) override {
        if (popupKind_ == Fights)
            payBack(bosses::CancelFight, refund, STRUCT_NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT_REQUEST{},
                    {.once = true, .log = "SendData NCS_CROSS_SHENWANG_CANCEL_AUTO_FIGHT Error!"});
    }

    int popupKind_ = Fights;
    BIND(Node, idle_node, heal_node)
};
SCREEN(MonsterCrossAutoSet)

class PetBoss_AutoSet : public Screen<PetBoss_AutoSet, AutoSetFor<bosses::demonBoss, true, true>> {
public:
    static void describe(Spec& s) {
        AutoSetPopUp::describe(s);
        s.click("Inspire_add2Btn", &Self::more, "Inspire_add2", OfGuild)
            .click("Inspire_minus2Btn", &Self::less, "Inspire_minus2", OfGuild)
            .click("Relive_addBtn", &Self::more, "Relive_add", Relives)
            .click("Relive_minusBtn", &Self::less, "Relive_minus", Relives);
    }
    void initWithType(bool isSet, int bossId, int own, int ofGuild, int relives) {
        // Both requests carry this id, so it has to be stored before the player can tap.
        bossId_ = bossId;
        show(isSet, {own, ofGuild, relives});
    }

private:
    void set() override {
        request(
            STRUCT_NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT_REQUEST{bossId_, counts().own, counts().ofGuild, counts().relives},
            {.once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_SET_AUTO_FIGHT Error!"});
    }
    void askToCancel(int64_t refund) override {
        payBack(bosses::CancelHunt, refund, STRUCT_NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT_REQUEST{bossId_},
                {.wait = true, .once = true, .log = "SendData NCS_ACTIVITY_CROSS_MONSTER_CANCEL_AUTO_FIGHT Error!"});
    }

    int bossId_ = 0;
};
SCREEN(PetBoss_AutoSet)

void GameMainScene::enterMonsterAutoSet(bool autoFight, int inspires, int revives) {
    if (auto* s = pop<MonsterAutoSet>(1, 95)) {
        s->initWithType(autoFight, inspires, revives);
        s->setVisible(true);
    }
}

void GameMainScene::enterPetBossAutoSet(bool autoFight, int bossId, int ownInspires, int guildInspires, int revives) {
    if (auto* s = pop<PetBoss_AutoSet>(1)) {
        s->initWithType(autoFight, bossId, ownInspires, guildInspires, revives);
        s->setVisible(true);
    }
}

void GameMainScene::enterCrossMonsterAutoSetGuwu(bool autoFight, int inspires) {
    if (auto* s = pop<MonsterCrossAutoSet>(1)) {
        s->setData(1, autoFight, inspires);
        s->setVisible(true);
    }
}

void GameMainScene::enterCrossMonsterAutoSetRevive() {
    if (auto* s = pop<MonsterCrossAutoSet>(1)) {
        s->setData(2, false, 0);
        s->setVisible(true);
    }
}

// Closes the demon god's dialog only; the other two stay.
void bosses::closeSettings() { closeIfShown<MonsterAutoSet>(); }

// ---- How it draws itself

void AutoSetPopUp::show(bool isSet, const Counts& given) {
    // Must come before the loop, since change() reads it to decide whether the minus sign shows.
    isSet_ = isSet;
    Word_cancle->setVisible(isSet);
    Word_finish->setVisible(!isSet);
    const int counts[Kinds] = {given.own, given.ofGuild, given.relives};
    for (int i = 0; i < Kinds; ++i) {
        Counter& counter = counters_[i];
        // change() takes a difference, so this passes the wanted count less the present one: from
        // 3 to 5 it is 2. If nothing is set yet, the wanted count is 0 whatever was given, and 3
        // gives -3. The call is needed even for a difference of 0, because it also draws the
        // number.
        change(counter, (isSet ? counts[i] : 0) - counter.count);
        counter.add->setVisible(!isSet);
    }
}

void AutoSetPopUp::change(Counter& counter, int by) {
    counter.count += by;
    counter.number->setString("%d", counter.count);
    // No minus sign at zero. less() checks the count as well, so the count can't become negative
    // even if a tap arrives.
    counter.minus->setVisible(!isSet_ && counter.count > 0);
    showTotal();
}

void MonsterCrossAutoSet::setData(int kind, bool isSet, int inspires) {
    popupKind_ = kind;
    idle_node->setVisible(kind == Fights);
    heal_node->setVisible(kind == Heals);
    show(isSet, {.own = inspires});
}

int64_t AutoSetPopUp::total() const {
    // The same sum serves as the price before setting and as the base of the refund afterwards, so
    // both follow from the counts alone. The cast makes the product of price and relives 64 bits
    // wide.
    return kind_.autoFee + bosses::priceOf(kind_, counters_[Own].count, bosses::Himself) +
           bosses::priceOf(kind_, counters_[OfGuild].count, bosses::HisGuild) +
           int64_t(bosses::relivePrice) * counters_[Relives].count;
}

void AutoSetPopUp::showTotal() { GoldNum->setString("%d", total()); }

// ---- What each tap does

void AutoSetPopUp::more(int bought) {
    constexpr int mostRelives = 20;
    Counter& counter = counters_[bought];
    // This limit decides for relives only; the branches below replace it for both sorts of
    // inspiration. At 19 a tap still gives 20, and the next one is refused.
    bool possible = counter.count < mostRelives;
    if (bought == OfGuild) {
        if (role<RoleGuild>().guild.common.guildId == 0) return toast("MOSHEN_SUPPORT_NEED_FAMILY");
        // The VIP level needed for the next guild inspiration, or -1 if no level allows another.
        // With -1 the VIP message is skipped and the one about the maximum appears. A player of
        // level 3 where 5 is needed is told of the VIP level instead.
        const int vip = bosses::vipForGuildInspire(kind_, counter.count);
        if (vip != -1 && Role::self()->GetRoleValue(RV_VIP) < vip) return toast("MOSHEN_SUPPORT_NEED_VIP");
        possible = vip != -1 && kind_.inspirePrice(counter.count, bosses::HisGuild) > 0;
    } else if (bought == Own) {
        // The count doubles as the index of the next purchase: with 3 chosen, this asks for the
        // price of the fourth. A price of zero or less means there is no further one.
        possible = kind_.inspirePrice(counter.count, bosses::Himself) > 0;
    }
    if (!possible) return toast("MONSTER_AUTO_TO_MAX");
    change(counter, 1);
}

void AutoSetPopUp::less(int bought) {
    if (counters_[bought].count > 0) change(counters_[bought], -1);
}

// The fee itself is never paid back.
void AutoSetPopUp::commonBtn() {
    if (!isSet_) set();
    else if (isTooLate()) toast("CANCELAUTOFIGHTRET_TIMEERROR");
    else askToCancel(total() - kind_.autoFee);
    // Closes in each case, also when cancelling came too late, and without waiting for the
    // server's answer.
    dismiss();
}
