// The settings page: the music, and the way to another account.
#include "Classes/GameMain/Player/Profile/account.h"

#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/NewScrollView.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/public/names/Page.h"

// The music entry in the list of the page. Both music buttons lead to switchMusic and differ only
// in the value they pass, so the visible button decides what a tap does.
class SystemSetUpCCB : public Screen<SystemSetUpCCB> {
public:
    static void describe(Spec& s) {
        s.click("musicbtnopenclick", &Self::switchMusic, "musicbtnopen", true)
            .click("musicbtncloseclick", &Self::switchMusic, "musicbtnclose", false)
            .click("chongxindengruclick", &Self::chongxindengruclick);
    }

private:
    void loaded() override { refresh(); }
    void refresh();
    void switchMusic(int on);
    void chongxindengruclick() { offerToChangeAccount(); }

    BIND(Node, musicbtnopen, musicbtnclose)
};
SCREEN(SystemSetUpCCB)

class SystemSetUpLayer : public Screen<SystemSetUpLayer> {
public:
    static void describe(Spec& s) { s.click("close", &Self::close); }
    void show();

private:
    void close() { mainScene().enterMainPage(); }

    BIND(NewScrollViewV2, svContent)
};
SCREEN(SystemSetUpLayer)

void GameMainScene::enterSystemSetupLayer() {
    if (auto* s = page<SystemSetUpLayer>()) {
        s->setVisible(true);
        s->show();
        setCurrentLayerState(Page::Settings);
        showBar(true);
    }
}

void SystemSetUpLayer::show() {
    // Each visit builds a new entry, which reads the state of the music as it loads. Without
    // clearing first, entries would add up with every visit.
    svContent->clearItem();
    svContent->addItem(SystemSetUpCCB::createInstance());
    svContent->align({});
}

void SystemSetUpCCB::refresh() {
    // The buttons show what a tap will do, not what is the case: while music is on, the one that
    // turns it off is visible.
    musicbtnclose->setVisible(Sound::isMusicEnable());
    musicbtnopen->setVisible(!Sound::isMusicEnable());
}

void SystemSetUpCCB::switchMusic(int on) {
    if (on) Sound::enableMusic();
    else Sound::disableMusic();
    // The buttons follow what Sound reports after the change, not the value that was passed.
    refresh();
}
