// The courtyard of the guessing game: whom the player has ever had as a hero, he can challenge. The others stand there in grey.
#include "Classes/Core/role/RoleGameEvents.h"
#include "Classes/Core/role/RoleHandbook.h"
#include "Classes/Core/role/RoleHeroes.h"
#include "Classes/Core/role/RoleScreens.h"
#include "Classes/GameMain/kit/Guide/GuideLayers.h"
#include "Classes/GameMain/kit/uncover.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/GuessingRules.h"
#include "Classes/public/StaticData/DrawEventTables.h"

// Goes by way of the table: the opponent's row names a hero, and that hero has to stand in the
// handbook. An opponent without a row counts as never met, so his figure stays grey and a tap on
// him is refused.
static bool hasMet(int opponent) {
    const CaiQuanXiaoHaoTableData* row = CaiQuanXiaoHaoTableData::getById(opponent);
    return row && std::ranges::count(role<RoleHandbook>().handbookActiveHeroes, row->hero);
}

// The yard itself. Each figure and each button has its opponent as tag.
class PlayGameRolePage : public Screen<PlayGameRolePage> {
public:
    static void describe(Spec& s) { s.click("OnHeroBtnClick", &Self::btnTouch); }
    void refresh();

private:
    void btnTouch(MenuItem* figure);

    BIND(Node, heroimg_node, Btn_qiubite, Btn_wuzetian)
};
SCREEN(PlayGameRolePage)

// A mask that nods above the yard, by its layout alone.
class CommMark_devil : public Screen<CommMark_devil> {};
SCREEN(CommMark_devil)

class PlayGameLayer : public Screen<PlayGameLayer> {
public:
    static void describe(Spec& s) {
        s.click("helpClick", &Self::openHelp).click("menuCallbackClose", &Self::leave).reply(&Self::renewed);
    }
    // Has to run at each entry, since loaded() only builds the yard and leaves figures, count and
    // position to this method.
    void setCaiquanNum();

private:
    void loaded() override;
    void initIntroduce();
    void showLeftNum() { leftNum->setString("%d", guessGame::gamesLeft(role<RoleGameEvents>().guessGame)); }
    bool renewed(const STRUCT_NS_ACTIVITY_CAIQUAN_INFO&) {    // at midnight
        showLeftNum();
        return false;
    }
    void openHelp() { mainScene().enterCaiQuanHelp(); }
    void leave() { mainScene().enterMainPage(); }

    Ref<PlayGameRolePage> yard_;
    BIND(NewScrollView, heroListView)
    BIND(Label, leftNum)
};
SCREEN(PlayGameLayer)

// Whoever comes for a certain opponent goes on to him.
void GameMainScene::enterCaiQuan() {
    role<RoleScreens>().firstVisit.guessingGame = false;
    if (auto* s = page<PlayGameLayer>()) {
        s->setCaiquanNum();
        uncover(*s, Page::GuessingGame);
    }
    // Takes the wish and leaves -1 in its place, so that it works once. With 7 pending, this visit
    // goes on to opponent 7; the next one reads -1 and stays in the yard.
    const int opponent = std::exchange(role<RoleGameEvents>().pendingOpponent, -1);
    if (opponent > 0) enterMainCaiQuan(opponent);
}

// ---- How it draws itself

void PlayGameLayer::loaded() {
    // setCaiquanNum() uses the yard without a test, so it must exist from here on.
    yard_ = PlayGameRolePage::createInstance();
    heroListView->setContainer(yard_.get());
}

void PlayGameLayer::setCaiquanNum() {
    // Negative, since the container is pushed left under the view: at -640 the view begins 640
    // into the yard.
    constexpr float middle = -640;
    yard_->refresh();
    showLeftNum();
    heroListView->setContentOffset({middle, 0});
    initIntroduce();
}

void PlayGameLayer::initIntroduce() {
    // The second picture hangs on the first as its callback and has no key of its own. So one key,
    // PlayGameLayerIntrPic, answers for both.
    const auto second = [](Self*) { showIntroduction("newHandUI/instruction/intrPic_tingyuan2.png"); };
    showIntroductionOnce("PlayGameLayerIntrPic", "newHandUI/instruction/intrPic_tingyuan1.png", {this, second});
}

void PlayGameRolePage::refresh() {
    // Tags below 25 show at all times, those from 25 on only while the flag is set: 24 stays, 25
    // may vanish. Whether a figure is grey is settled apart from this.
    constexpr int firstOfHeaven = 25;
    const bool heavenIsOpen = role<RoleHeroes>().isUrLightHeroOpen;
    for (const auto& child : heroimg_node->getChildren()) {
        auto* figure = dynamic_cast<Sprite*>(child.get());
        // The node may hold children that are no sprites; they are passed over.
        if (!figure) continue;
        figure->setGrey(!hasMet(figure->getTag()));
        figure->setVisible(figure->getTag() < firstOfHeaven || heavenIsOpen);
    }
    // These two are bound by name and follow the same flag as the figures from 25 on, or one could
    // tap where nobody stands.
    Btn_qiubite->setVisible(heavenIsOpen);
    Btn_wuzetian->setVisible(heavenIsOpen);
}

// ---- Taps

void PlayGameRolePage::btnTouch(MenuItem* figure) {
    // Asks the same question that turned the figure grey, so look and tap agree. A missing figure
    // gets the locked message, too.
    if (figure && hasMet(figure->getTag())) mainScene().enterMainCaiQuan(figure->getTag());
    else toast("FAMILY_HERO_LOCK");
}
