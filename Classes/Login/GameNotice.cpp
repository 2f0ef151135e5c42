/*
 * Shows a scrolling board of text as a scene. The scene holds one GameNotice panel, which puts
 * GameNoticeTxt into its scroll view once it is loaded; closing the panel replaces the scene with
 * a new login scene.
 */
#include "Classes/Login/GameNotice.h"

#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/Login/LoginScene.h"
#include "stage/Director.h"

class GameNoticeTxt : public Screen<GameNoticeTxt> {};
SCREEN(GameNoticeTxt)

class GameNotice : public Screen<GameNotice> {
public:
    static void describe(Spec& s) { s.click("pageup", &Self::pageup).click("close", &Self::close); }

private:
    void loaded() override;
    void pageup() { ScrollView->toTop(); }
    void close();
    BIND(stage::ScrollView, ScrollView)
};
SCREEN(GameNotice)

void GameNotice::loaded() {
    ScrollView->setContainer(GameNoticeTxt::createInstance());
    ScrollView->setDirection(stage::ScrollView::Vertical);
    ScrollView->toTop();
}

void GameNotice::close() {
    // Acts only directly under the notice scene. Below another parent the button does nothing, so
    // no other scene gets replaced.
    if (dynamic_cast<GameNoticeScene*>(getParent())) GameNoticeScene::closeNotice();
}

bool GameNoticeScene::init() {
    addChild(GameNotice::createInstance());
    return ExitLayer::init();
}

stage::Scene* GameNoticeScene::scene() { return stage::Scene::create(stage::create<GameNoticeScene>()); }
void GameNoticeScene::closeNotice() { stage::director().replace(LoginScene::scene()); }
