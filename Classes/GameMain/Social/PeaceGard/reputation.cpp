// The player's own reputation among brothers, the ways to more of it, and a new name for the brotherhood.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleBrotherhood.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Social/PeaceGard/brothers.h"
#include "Classes/GameMain/scene/messages/Social.h"
#include "Classes/GameMain/scene/shown.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/NewEditBox.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/BrotherhoodRules.h"
#include "Classes/public/StaticData/LordTables.h"

using namespace brothers;

// ---- The own level and the next one

class PeachGarden_MyInfo : public Screen<PeachGarden_MyInfo, PopLayerInterface> {
public:
    // The same layout serves both ways on: Close ends the panel, GetBtn opens the list of ways to
    // earn more on top.
    static void describe(Spec& s) { s.click("CloseClick", &Self::dismiss, "Close").click("GetBtn", &Self::showWays); }
    void refresh();

private:
    void loaded() override {
        setOperatorState();
        // refresh() sets progress_, so the gauge has to exist before the first refresh.
        progress_ = gauge(*Progress, Grow::Right);
    }
    void showWays() { mainScene().enterPeachGradenMingWang(); }

    // One level's texts. The panel holds two of these, filled from two rows of the same table, so
    // a new field has to be bound in both lists below.
    struct Column {
        Bound<Label> name, attack, defence, hp, speed;
        void show(const PeachGardenMyLvTableData&);
    };
    Gauge progress_;
    Column now_{{*this, "renshuNum"}, {*this, "HeroAttack"}, {*this, "HeroDefend"}, {*this, "HeroHp"}, {*this, "HeroSpeed"}};
    Column next_{
        {*this, "renshuNum2"}, {*this, "HeroAttack2"}, {*this, "HeroDefend2"}, {*this, "HeroHp2"}, {*this, "HeroSpeed2"}};
    BIND(Label, mingwang1, money_progress)
    BIND(Sprite, Progress)
};
SCREEN(PeachGarden_MyInfo)

void GameMainScene::enterPeachGradenMyInfo() {
    if (auto* s = pop<PeachGarden_MyInfo>(1)) {
        // The figures go in before the panel is made visible; if pop() gives nothing, nothing
        // happens.
        s->refresh();
        s->setVisible(true);
    }
}

void PeachGarden_MyInfo::Column::show(const PeachGardenMyLvTableData& row) {
    showName(*name, row.name, row.quality);
    attack->setString("%d", row.attack);
    defence->setString("%d", row.armor);
    hp->setString("%d", row.hp);
    speed->setString("%d", row.speed);
}

// Works from the reputation alone: ownLevel() finds the row it falls in and after() the row that
// follows. If there is no row, only the reputation number is written and the rest stays as it was.
void PeachGarden_MyInfo::refresh() {
    mingwang1->setString("%d", reputation());
    const PeachGardenMyLvTableData* row = ownLevel(reputation());
    if (!row) return;
    now_.show(*row);
    next_.show(*after(row));
    // Both text and gauge measure against exp of the current row, not of the next: 300 points in a
    // row with exp 500 read 300/500, and the gauge gets the same two numbers.
    money_progress->setString("%d/%d", reputation(), row->exp);
    progress_.set(reputation(), row->exp);
}

// ---- Where it comes from

class PeachGarden_GetMingwangWay : public Screen<PeachGarden_GetMingwangWay, PopLayerInterface> {
public:
    // The callback and node names speak of applying, renaming, managing and flags. Go by the
    // handlers: they open the missions, the arena, the demon god and the city fight.
    static void describe(Spec& s) {
        s.click("applyBtn", &Self::openMissions, "apply")
            .click("changeNameBtn", &Self::openArena, "changeName")
            .click("manageBtn", &Self::openDemonGod, "manage")
            .click("changeFlagBtn", &Self::openCityFight, "changeFlag")
            .click("CloseClick", &Self::leave, "Close");
    }

private:
    void loaded() override { setOperatorState(); }
    void openMissions();
    void openArena() { mainScene().selectPvp(true); }
    void openDemonGod() { mainScene().enterMonsterLayer(); }
    void openCityFight();
    void leave();
};
SCREEN(PeachGarden_GetMingwangWay)

void GameMainScene::enterPeachGradenMingWang() {
    if (auto* s = pop<PeachGarden_GetMingwangWay>(1)) s->setVisible(true);
}

void PeachGarden_GetMingwangWay::openMissions() {
    RoleBrotherhood& own = role<RoleBrotherhood>();
    // Set before either branch, so the current day is chosen whether the missions open at once or
    // have to be asked for.
    own.pendingDay = own.missions.currentDay;
    dismiss();
    // With the days at hand the screen opens directly; with none, only the request goes out here.
    // The dismissed screen is not touched any more, as own refers to the role's data.
    if (!own.missions.days.empty()) mainScene().enterPeachGardenDailyMission();
    else mainScene().request(STRUCT_NC_GET_BROTHER_ACTIVITY_INFO{}, {.log = "SendData NCS_BROTHERS_ACHIEVEMENT_INFO Error!"});
}

void PeachGarden_GetMingwangWay::openCityFight() {
    constexpr int closed = 155;
    if (role<RoleCityFight>().fightPve.open) mainScene().OpenFightPveCityFight();
    else toastError(closed);
}

// Closing leads back to the reputation panel, unlike openMissions(), which dismisses this one
// without reopening it.
void PeachGarden_GetMingwangWay::leave() {
    dismiss();
    mainScene().enterPeachGradenMyInfo();
}

// ---- Renaming

class PeachGarden_changename : public Screen<PeachGarden_changename, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("OkClick", &Self::confirm)
            .click("CancelClick", &Self::dismiss)
            .click("closeBtnClick", &Self::dismiss, "closeBtn");
    }
    void refresh();

private:
    void loaded() override;
    void confirm();

    Ref<NewEditBox> input_;
    BIND(Label, jinbi, name)
    BIND(Node, lblFree, nodeGold, shurukuang)
};
SCREEN(PeachGarden_changename)

void GameMainScene::enterPeachGardenChangeName() {
    if (auto* s = pop<PeachGarden_changename>(2)) {
        s->refresh();
        s->setVisible(true);
    }
}

void PeachGarden_changename::loaded() {
    setOperatorState();
    input_ = NewEditBox::inside(*shurukuang, {111, 58, 2});
    // The label serves only to supply the placeholder's text. It must be read before it is
    // removed, and no later method may use it.
    input_->setPlaceHolder(name->getString());
    name->removeFromParent();
}

void PeachGarden_changename::refresh() {
    const auto& terms = role<RoleBrotherhood>().rename;
    // One of the two nodes shows, never both: the free label while free renames are left, else the
    // price. The cost is written in either case.
    lblFree->setVisible(terms.free > 0);
    nodeGold->setVisible(terms.free <= 0);
    jinbi->setString("%d", terms.cost);
    input_->setString("");
}

void PeachGarden_changename::confirm() {
    const auto& terms = role<RoleBrotherhood>().rename;
    const std::string wanted = input_->getString();
    // The order of these checks decides which message the player sees when several apply. An empty
    // or unchanged name comes first, before cooldown, price, wording and length.
    if (wanted.empty() || wanted == info().name) return toast("PeachGarden_Name_New");
    if (terms.cooldown > 0) return tellRenamePause(terms.cooldown);
    // The sign of cooldown picks the case: above 0 the wait is told, below 0 the price must be at
    // hand, and 0 passes without a look at the purse. With a cost of 200 and 150 held, -1 stops
    // here and 0 goes on.
    if (terms.cooldown < 0 && Role::self()->GetRoleValue(RV_YUANBAO) < terms.cost) return toast("PVP_TOWER_NO_YUANBAO");
    if (!StringManager::checkStringByKey(wanted)) return toast("ROLE_NAME_BAD_TEXT");
    // The length is taken by getUTF8Length() and not from the string's size in bytes. A name of
    // exactly longestNewName still passes.
    if (getUTF8Length(wanted) > brotherhood::longestNewName) return toast("FAMILY_NAME_LENGTH_ERR");
    // The panel closes as soon as request() reports success, without waiting for the reply;
    // showRename() tells the outcome later.
    if (request(STRUCT_NC_BROTHERS_CHANGE_NAME{wanted}, {.wait = true, .once = true})) dismiss();
}

static void showRenameTerms(const STRUCT_NS_BROTHERS_GET_CHANGE_NAME_TIME_DATA& r) {
    // A running cooldown keeps the rename panel shut, but the broadcast goes out either way, so
    // listeners learn of the terms in both cases.
    if (r.renameCooldown <= 0) mainScene().enterPeachGardenChangeName();
    broadcast(brothersRenameTermsChanged);
}
static void showRename(const STRUCT_NS_BROTHERS_CHANGE_NAME& r) {
    // The position is the result code, so the order must not change: 0 is success, 3 a name
    // already taken, 6 the cooldown.
    static constexpr const char* texts[] = {"PeachGarden_Name_Change_Success",
                                            "PeachGarden_Name_Change_NoAuthorization",
                                            "PeachGarden_Name_Change_Error",
                                            "PeachGarden_Name_Change_Exist",
                                            "ZHENGSHOU_NO_YUANBAO",
                                            "PeachGarden_Name_Change_NoTimes",
                                            "PeachGarden_Name_Change_CD"};
    // The cast turns a negative code into a huge number, so one comparison covers both ends: 7 and
    // -1 both get the fallback text.
    toast(size_t(r.result) < std::size(texts) ? texts[r.result] : "EQUIP_LVUP_GOLD_UNKNOWN");
    if (r.result == 0) broadcast(brothersRenamed);
}
static const SceneRows shown{showRenameTerms, showRename};
