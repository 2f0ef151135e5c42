// The overview of the celebration with its heroes, to which nothing in the city leads. And the help.
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleTasks.h"
#include "Classes/GameMain/kit/Heroes/Effects.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/CMakeConfigInt.h"
#include "Classes/public/CelebrationRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/RechargeEventTables.h"
#include "Classes/public/StaticData/TaskTables.h"
#include "base/Cells.h"
#include "protocol/celebration.h"

// show reads the heroes from the settings and draws what stays the same while the page is open;
// updateShowDatas draws what depends on the score and on the gifts taken, and runs alone after a
// claim.
class ActOpenLayer : public Screen<ActOpenLayer> {
public:
    static void describe(Spec& s) {
        s.clickEach("TakeButton%dClick", 1, finals, &Self::take)
            .click("helpClick", &Self::helpClick)
            .click("SSRBtnClick", &Self::openPage, "SSRBtn", 1)
            .click("BoxGiftBtnClick", &Self::openPage, "BoxGiftBtn", 0)
            .click("backBtnClick", &Self::backBtnClick)
            .reply(&Self::taken);
    }
    void show();

private:
    void loaded() override;
    void updateShowDatas();
    // The buttons count from 1 and the gifts from 0, so button 4 asks for gift 3. That number is
    // also the place of the hero in heroes_.
    void take(int number) { request(STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT{number - 1}, {.wait = true, .once = true}); }
    void helpClick() { mainScene().enterKaiFuQingDianHelpUI(); }
    void openPage(int track) { mainScene().enterKaiFuQingDianInfoUI(track); }
    void backBtnClick() { mainScene().enterMainPage(); }
    void taken(const STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN&);

    static constexpr int finals = 4;
    // The map keeps the scores ascending, so the position of an entry is its place on the screen
    // and the number of its gift. Two heroes with the same score can't both stand here: the later
    // one replaces the earlier.
    std::map<int, int> heroes_;    // by the score that they need
    Gauge bar_;
    BIND(Label, lblDaysCount, lblProcess)
    BIND(Sprite, processBar)
    BIND(Node, TipSSRBtn, TipDailyGiftBtn)
    BoundList<Sprite> HeroIcon{*this, "HeroIcon%d", 1, finals}, HeroPro{*this, "HeroPro%d", 1, finals};
    BoundList<Node> light{*this, "light%d", 1, finals}, NodeBtn{*this, "NodeBtn%d", 1, finals},
        NodeGot{*this, "NodeGot%d", 1, finals};
    BoundList<MenuItem> TakeButton{*this, "TakeButton%d", 1, finals};
    BoundList<Label> lblStep{*this, "lblStep%d", 1, finals};
};
SCREEN(ActOpenLayer)

void GameMainScene::enterKaiFuQingDian() {
    // The page is filled before it is uncovered.
    if (auto* s = page<ActOpenLayer>()) {
        s->show();
        uncover(*s, Page::Celebration);
    }
}

void ActOpenLayer::loaded() {
    // updateShowDatas sets this gauge, so it has to be made before the first show.
    bar_ = gauge(*processBar, Grow::Right);
    for (const auto& each : light) frameInLight(*each);
}

// A hero without a row ends the list.
void ActOpenLayer::show() {
    heroes_.clear();
    // The setting is a list of score and hero: "100_7,200_9" would give hero 7 at 100 and hero 9
    // at 200. A piece that doesn't split into exactly two numbers is skipped.
    for (const std::string& pair : RoleAssist::split(CMakeConfigInt::GetValueToString("ACTIVITY_KAIFUQINGDIAN_FINAL_GIFT"), ","))
        if (const std::vector<int> numbers = RoleAssist::splitStrToVecInt(pair, "_"); numbers.size() == 2)
            heroes_[numbers[0]] = numbers[1];
    int place = 0;
    for (const auto& [score, hero] : heroes_) {
        if (!HeroTableData::getById(hero)) return;
        // There are widgets for four heroes only; further pairs in the setting are not drawn.
        if (place == finals) break;
        initItemIconWithID(*HeroIcon[place], hero);
        initHeroQuiltlyIconWithID(*HeroPro[place], hero);
        lblStep[place]->setString("%d", score);
        ++place;
    }
    lblDaysCount->setString("%d", celebration::daysOfPeriod - celebration::getOpenDays());
    updateShowDatas();
}

// The must-do tasks of all periods count here.
static int mustDoScore() {
    // Adds up the exp of each listed task whose reward is already taken. A task that is done but
    // not yet claimed adds nothing, nor does one without a row.
    int sum = 0;
    for (const auto& [id, row] : ActivityKaiFuQingDianTableData::dataMap)
        for (const int task : row->tasks)
            if (const AchievementTableData* done = AchievementTableData::getById(task); done && isAchievementTaken(task))
                sum += done->exp;
    return sum;
}

void ActOpenLayer::updateShowDatas() {
    const int score = mustDoScore();
    lblProcess->setString("%d", score);
    // The full length of the bar has its own setting and is not derived from the highest score in
    // heroes_.
    bar_.set(score, CMakeConfigInt::GetValueToInt("ACTIVITY_KAIFUQINGDIAN_FINAL_GIFT_LIMIT"));
    int place = 0;
    for (const auto& [needed, hero] : heroes_) {
        if (place == finals) break;
        // Asks by place, which is the number that take sends.
        const bool isTaken = celebration::isFinalTaken(place);
        NodeBtn[place]->setVisible(!isTaken);
        NodeGot[place]->setVisible(isTaken);
        // The light needs both: the score is reached and the gift still waits. The button looks at
        // the score alone, since NodeBtn already hides after the claim. With a score of 150, a
        // hero at 100 is lit and one at 200 has its button disabled.
        light[place]->setVisible(!isTaken && score >= needed);
        TakeButton[place]->setEnabled(score >= needed);
        ++place;
    }
    bool tasksWait = false;
    // Tasks of all days up to today can still be claimed, so each day is asked until one has
    // something waiting. The tip for the free gift below asks about today alone.
    for (int day = 1; day <= celebration::today(); ++day) tasksWait = tasksWait || celebration::taskIsCanTake(day);
    TipSSRBtn->setVisible(tasksWait);
    TipDailyGiftBtn->setVisible(celebration::freeGiftWaits(celebration::today()));
}

void ActOpenLayer::taken(const STRUCT_NCS_ROLE_QINGDIAN_GET_SSR_GIFT_RTN& r) {
    mainScene().enterGiftBagPrompt(r.rewards);
    // A claim changes neither the heroes nor their icons, so the setting is not read again.
    updateShowDatas();
}

// ================================================================ The help

struct ActOpenHelpLayer : Help<ActOpenHelpLayer> {};
SCREEN(ActOpenHelpLayer)

void GameMainScene::enterKaiFuQingDianHelpUI() {
    if (auto* s = pop<ActOpenHelpLayer>(1)) s->setVisible(true);
}
