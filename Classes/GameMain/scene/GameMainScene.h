// The scene of the game after login, and the way to every screen. Other code reaches it by mainScene().
//
// Its openers stand in openers/, one file for each room, and each is defined beside the screen that it opens.
//
// A change of this header rebuilds every screen. So a new call between rooms is no new member: it goes into calls/ROOM.h.
#pragma once

#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Core/net/MessageRow.h"
#include "Classes/GameMain/scene/openers/Types.h"
#include "Classes/GameMain/widgets/ExitLayer.h"
#include "Classes/public/Kinds.h"
#include "protocol/record.h"

namespace stage {
class FiniteTimeAction;
class Scene;
}    // namespace stage
class ScreenClass;
template<class S> const ScreenClass& screenClass();

// What happens when the black curtain of an entry is gone.
enum class RunActionTypeWithScene { ShowGuildList = 4, Nothing = 6 };
using ConsumeTipsType = Kind<struct ConsumeTipsTypeTag>;    // what the shared dialog asks

// A question before something is spent, or done for good:
//     pay({.kind = buyAttempts, .amount = price, .data = left}, {this, &Self::buy})
struct ConsumeData {
    ConsumeData() = default;
    ConsumeData(int64_t n) : number(n) {}
    ConsumeData(std::string t) : text(std::move(t)) {}
    int64_t number = 0;
    std::string text;
};
struct Pay {
    ConsumeTipsType kind;
    int64_t amount = 0;                  // some kinds show or take another number here
    ROLE_ATTR_VALUES of = RV_YUANBAO;    // must cover the amount; 0 is not checked
    int layer = 2;
    ConsumeData data = {};
    bool* skip = nullptr;    // set: the player wants no such question
};
void pay(const Pay&, const Callback<bool>& confirmed = {});    // hands on whether "no more tips" was ticked

class GameMainScene : public ExitLayer, public MessageHandlerInterface {
public:
    static GameMainScene* GetSingleton();    // made on first use
    static stage::Scene* scene();            // what the director runs: this layer, and what stands above all
    static void delParentScene();
    static std::string OnCrashExtMessageNotify();

    static bool doMsg;              // closed until the first bag after a login: no message is handled before
    static bool recvRoleSync;       // the player's whole state has come since a loading screen asked for it
    static bool sShowFirstLayer;    // something has popped up by itself since the login

    GameMainScene();
    ~GameMainScene() override;
    bool init() override;
    void update(float dt);
    void onEnter() override;
    void onExit() override;
    void onEnterTransitionDidFinish() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(stage::Touch&) override { return true; }
    void ccTouchEnded(stage::Touch&) override;

    bool onMessage(NetworkMsg&) override;
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;
    Standing standing() const override { return Standing::Last; }
    bool hasRow(uint32_t id) const override;

    struct Interface;    // known to the sources of this folder
    Ref<Interface> ui;

    // ---- For openers. Each finds the screen while it lives, else makes it; null, and nothing changes, without its layout.
    // A dialog: resets pop layer 1 to 3 and puts it there, hidden. Crash reports name it by its mark, as a rule minus the layer.
    template<class S> S* pop(int layer, int mark) { return dynamic_cast<S*>(pop(screenClass<S>(), layer, mark)); }
    template<class S> S* pop(int layer) { return pop<S>(layer, -layer); }
    // As a layer, for what asks or explains: the second, or the third when the second has another dialog, which stays open.
    static constexpr int overOthers = 0;
    // A full screen: hides what is up, and puts it into the page container, hidden.
    template<class S> S* page() { return dynamic_cast<S*>(page(screenClass<S>())); }
    // One that lives, shown or not, or null.
    template<class S> S* live() { return dynamic_cast<S*>(live(screenClass<S>())); }

    void setHeroNodeHide();    // all screens and dialogs
    void setCurrentLayerState(GameMainLayerState);
    GameMainLayerState m_nLayerState;                             // nobody writes it by hand: see DialogState.h
    void showBar(bool);                                           // the player's values at the top
    void showMenu(bool);                                          // the bottom menu
    void runEnterAction(stage::Node* panel, bool withCurtain);    // slides in
    void runEnterActionByBlackLayer(RunActionTypeWithScene then = RunActionTypeWithScene::Nothing);
    void runExitAction(stage::Node* panel, const Callback<>& gone);
    void resetPopNode(int mark);
    void resetSecondPopNode(int mark);
    void resetThirdPopNode(int mark);
    void setPopNodeSpriteShow(bool);    // the backdrop of pop layer 1

    // ---- Waiting for the server. Requests with `wait` do this by themselves.
    void showWaittingLayer(bool spinner, bool timeout);
    void hideWaittingLayer();
    bool isWaittingLayerOn() const;

    // ---- The interface is built piece by piece, so that no frame reads more than one layout. True when all stands.
    bool initBaseMainInterface();
    bool loadCanReleaseItemInterface();
    bool initNoReleaseItemInterface();
    void clearCanReleaseItemInterface();    // before a battle
    void reloginCleanup();                  // leaves no piece and no screen: the next player gets his own

    // ---- The last battle
    int m_nFightKind = 0;      // 0 campaign, 1 players, 2 guild, 3 new city fight, 4 daily city fight
    bool bFighting = false;    // from its loading to the return

    // ---- City, login and log-out
    void enterMainPage(bool withAction = true, bool noAutoPopup = false);
    void exitPve();
    void dealLoginOut();
    void reloginConfirm();
    void onSwitchUser(int kind);
    void showPlayTimeNotice(stage::Node* over);    // when the player has one to read
    bool checkLevelOpenAction();
    void quit();

    // ---- Requests, and the openers of each room
#include "Classes/GameMain/scene/Requests.inc"
#include "Classes/GameMain/scene/openers/Activity.inc"
#include "Classes/GameMain/scene/openers/City.inc"
#include "Classes/GameMain/scene/openers/Estate.inc"
#include "Classes/GameMain/scene/openers/Fight.inc"
#include "Classes/GameMain/scene/openers/FightPVP.inc"
#include "Classes/GameMain/scene/openers/Guild.inc"
#include "Classes/GameMain/scene/openers/Heroes.inc"
#include "Classes/GameMain/scene/openers/Items.inc"
#include "Classes/GameMain/scene/openers/Player.inc"
#include "Classes/GameMain/scene/openers/Pve.inc"
#include "Classes/GameMain/scene/openers/Pvp.inc"
#include "Classes/GameMain/scene/openers/Shell.inc"
#include "Classes/GameMain/scene/openers/Shop.inc"
#include "Classes/GameMain/scene/openers/Social.inc"
#include "Classes/GameMain/scene/openers/kit.inc"

private:
    void everySecond();
    bool build(int from, int to);
    stage::Node* pop(const ScreenClass&, int layer, int mark);
    stage::Node* page(const ScreenClass&);
    stage::Node* live(const ScreenClass&) const;
    stage::Node* obtain(const ScreenClass&, stage::Node* place);
    void resetPopLayer(int number, int mark);
    void hideEmptyPopLayers();
    void stopVideo(float);
    bool popFirstRecharge(bool guided, bool popped);
    bool returnFromBattle();
    void dropCurtain(const std::vector<stage::FiniteTimeAction*>& fades);
    void runEnterActionCallFunc();
};

inline GameMainScene& mainScene() { return *GameMainScene::GetSingleton(); }
inline void pay(const Pay& question, const Callback<bool>& confirmed) { mainScene().enterCommonConsumeTips(question, confirmed); }

// Lets a node and all below it take over colour and opacity from above, or no longer.
void setEnableRecursiveCascading(stage::Node*, bool on);

// What the main scene shows when a message comes that no screen took: free functions beside their feature.
//
//     static const SceneRows shown{showArrived, showTaken};
class SceneRows {
public:
    SceneRows(std::initializer_list<MessageRow>);
};
