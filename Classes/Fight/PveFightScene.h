// One tower-defence battle: the player places heroes, starts the waves, and keeps his granary or loses it. The battles of
// lessons, dungeons, guilds and city fights derive from it.
//
//     PveFightScene.cpp   its life, from the set-up to leaving or restarting
//     Gate.cpp            the battlefield out of its file, and the waves
//     Towers.cpp          building and removing towers, quick build, lent heroes
//     Touches.cpp         dragging heroes, and the towers' panels
//     Course.cpp          start, granary, boss and end
//     Exchange.cpp        what the server is told, and what it answers
#pragma once

#include "Classes/Core/net/Encryptor.h"
#include "Classes/Core/net/MessageHandlerInterface.h"
#include "Classes/Fight/BattleLog.h"
#include "Classes/Fight/Field/Battlefield.h"
#include "Classes/Fight/Field/TowerValues.h"
#include "Classes/Fight/StartNotice.h"
#include "Classes/Shell/ResourceLoaderLayer.h"
#include "Classes/public/ItemRef.h"

class FightHeroInfoPoint;
class GameObjAvatar;
class GateLv;
class PveGateBeginLayer;
class PveRoleSkillLayer;
class ReconnectLayer;
class TowerOperationPanel;
struct CampaignLevel;
struct GateFile;
struct GateLvTimelineEvt;
struct PanelRules;
enum class LordSkill;
namespace protocol {
struct FightBooties;
struct PVEHeroInfo;
struct STRUCT_NCS_PVE_RESULT_RESPONSE;
struct STRUCT_NCS_USE_BOOK_RESPONSE;
}    // namespace protocol
namespace stage {
class Label;
class ProgressTimer;
class Sprite;
}    // namespace stage

// Of the scene's children. The two menus, and what goes or hides at the end, are there only where a derived scene adds them.
namespace FightTag {
enum : int {
    waves = 1,
    lord = 2,
    lordsCry = 3,
    battleMenu = 6,
    pauseItem = 7,
    resumeItem = 8,
    preBattleMenu = 9,
    panel = 13,
    hiddenAtEnd = 14,
    menuHiddenAtEnd = 15,
    result = 16,
    removedAtEnd = 17,
    slotMarker = 19,    // in a slot's base
    typePicker = 20,
    heroPicker = 21,
    lordsHit = 22,
    typeBonus = 456789,
    towerPanel = 1511388417,
    scene = 34270,
    dungeonScene = 34271,    // of the layer itself
};
}

// One whom the pickers offer.
struct FreeHero {
    int heroId = 0;
    int64_t uuid = 0;    // 0: not of the bag
    int fightPoint = 0;
};

class PveFightScene : public Battlefield, public MessageHandlerInterface {
public:
    using Formation = std::map<uint8_t, protocol::PVEHeroInfo>;    // by slot
    struct TowerSlot {
        stage::Point at;
        bool flipped = false;
        Weak<stage::Sprite> base;
        Weak<Tower> tower;
    };

    // ================================================================ Its life
    // For the gate that the player model names, of the class that this gate needs (Scenes/start.cpp).
    static stage::Scene* scene(const std::string& gateFile, int campaignId, int level, const std::string& gateName);
    static PveFightScene* create() { return stage::create<PveFightScene>(); }
    static PveFightScene* running();    // the newest one while it lives, else null

    PveFightScene();
    ~PveFightScene() override;
    bool init() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    bool losesByQuitting() const override { return state() > FightState::Placing && state() < FightState::ResultShown; }
    void questionShown(stage::Node&) override;

    virtual void onBackGame(ResourceType);    // to the loading screen of this kind
    virtual void backGameBtnClickHandler();
    virtual void restartGame();
    void dealLoginOut();
    static void endForLogOut();    // the one that runs

    int campaignId() const { return campaignId_; }
    int level() const { return level_; }    // the gate's number in its file
    const std::string& gateName() const { return gateName_; }
    static const CampaignLevel* gateEntry();    // of the model's gate; null without one
    virtual bool isThisLvCleared() const;
    PveRoleSkillLayer& panel() const { return *panel_; }

    // ================================================================ Towers
    const std::map<int, TowerSlot>& slots() const { return slots_; }
    std::map<int, Tower*> towers() const;    // by slot
    Tower* getTower(int slot) const;
    int getClickTower(stage::Point) const;    // the slot there, with or without a tower; 0 for none
    Formation formation() const;              // of the heroes in the bag

    struct Placement {
        int form = 0;
        bool byHand = true;            // he rises with an animation
        bool rememberedForm = true;    // a player who is far enough gets the form that this hero had last
    };
    void buildNewTower(Hero*, int slot, const Placement&);    // only while placing
    void removeTower(int slot);
    void removeAllTower();
    void layOutCards();    // of the heroes who are left
    virtual void transformTower(int slot);
    virtual void quickBuildTowers();
    bool isAllTowerAssigned() const;
    virtual bool isAllHeroAssigned() const;
    void highLightTower(int slot, bool on);    // and no other
    void unhighLightAllTower() { highLightTower(0, false); }

    // ---- The pickers
    void buildNewTowerProgress(int slot);
    virtual void showNewTowerUI(int slot, stage::Point);
    virtual std::vector<FreeHero> freeHeroes(int battleClass) const;
    virtual bool placeHero(const FreeHero&, int slot);    // false when he is gone
    bool isHeroTypePickerColorChangeable() const;

    // ---- Lent heroes
    const std::map<int, int>& helpHeroes() const { return helpHeroes_; }    // their attack, by hero id
    void initHelpHeroInfo();                                                // the next one introduces himself
    bool chainsHelpHeroes = true;                                           // when the one before has closed

    // ---- Touches
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;
    void resetMoveHeroState();
    TowerOperationPanel* getTowerOperationPanel() const;
    void hideGreenCircle(float delay, bool undo);    // the towers' panels; undo: also those that would go later

    // ================================================================ The fight
    virtual void startGameCallback();
    virtual void fightEnd(bool win);
    virtual void gmWin();
    void onPauseGame();
    void onResumeGame();
    void startSkillC();    // the mask that shows its time
    void stopSkillC();
    virtual void onSkillArmed(LordSkill) {}    // by a tap on its button
    virtual void onSkillCast(LordSkill) {}

    int grain() const { return grain_.read(); }
    int grainAtStart() const { return grainAtStart_.read(); }
    int stars() const { return stars_; }
    const std::map<int, int>& enemiesLeft() const { return enemiesLeft_; }    // by NPC id, with those still to come

    void removeEnemy(Enemy&) override;
    void onFenLieEnemyDie(Enemy&) override;
    void dropEnergy(stage::Point at, int amount, int npcType) override;
    void onLordDamage(int damage) override;
    Enemy* release(const GateLvTimelineEvt&);    // null without his row

    // ================================================================ With the server
    void onEnemyDamage(int damage, int gateIndex, int npcType) override;
    void onEnemyDie(Enemy&) override;
    virtual int getRolePVEFightPoint() const;
    virtual int getHeroPVEFightPoint(int64_t uuid) const;
    void useBook(int bookItemId);    // asks the server
    void useBookRsp(int bookItemId);
    void reportLessonStep(int stepId);    // after the reconnect, if need be
    bool onMessage(NetworkMsg&) override;
    bool onSocketClose(SOCKET_TAG) override;
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;

protected:
    // ---- Its life
    stage::Scene* open(const std::string& gateFile, int campaignId, int level, const std::string& gateName);    // reads the file
    void buildSavedFormation();
    virtual void initMenu();
    virtual PanelRules panelRules();
    virtual void update(float dt);
    virtual void updateTip();
    virtual void startAnew();    // asks the main scene for the same battle again
    void showChild(int tag, bool on);

    // ---- The gate
    virtual void readGateInfo(const GateFile&);
    void layOutGround(const GateFile&);    // picture, roads and slots
    void beginWaves();
    void addWave(const GateLvTimelineEvt&);
    virtual void onGateLvTimeEvt(const GateLvTimelineEvt&);
    virtual void enemyEscape(Enemy&);

    // ---- Towers
    Tower* buildTower(const TowerValues&, int slot,
                      bool rises);    // in the place of one that stands there; null when it can't be
    void openTowerPanel(int slot);
    FightHeroInfoPoint& heroBar() const;

    // ---- The fight
    bool hasOwnTower() const;
    void beginStart();    // the state, the time and the towers' look; the banner follows by itself
    void hidePreFightMenu();
    virtual void showPveGateBeginEffect();    // whose end calls beginFight
    virtual void beginFight();
    void clearField(bool win);    // the first thing at every end
    void stopClock();             // notes the duration
    void enablePanelButtons(bool);

    // ---- With the server
    void beginSampling();
    void sendFormation(const Formation&);
    virtual void sendStartPve();

    // ---- The result. A scene makes its request in reportResult, and submits it; its reply ends in showResult.
    using Powers = std::map<int64_t, int32_t>;    // by hero
    Powers powersOfTowers() const;
    Powers powersWithReserve() const;    // and the rest of the line-up
    int latestWaveMs() const;
    protocol::STRUCT_NC_ROLE_PVE_ROUND_END_CHECK getSafeLog() const;
    protocol::STRUCT_NC_ROLE_SEC_ROUND_END_FLOW getFullSafeLog() const;    // see BattleFigures.h
    virtual void reportResult();                                           // of stars_
    // It is held while the line is broken, and sent after each reconnect until it is answered.
    template<class R> void submit(const R& result) {
        sendResult_ = {this, [result](PveFightScene* scene) { scene->request(result, {.wait = true}); }};
        sendFightResult();
    }
    bool awaitsResult() const { return state_ == FightState::Ended && sendResult_; }
    void waitOn();    // after a reply that can't be read
    static void tellVerdict(int result);
    int bestHero() const;                                                                   // his row
    void onFightEndServerConfirm(int stars, const std::vector<protocol::FightBooties>&);    // victory or defeat
    void showResult(stage::Node* screen, bool fanfare);

    // ---- A broken line
    void showReconnect(bool visible);
    virtual void onReconnectCallback();
    virtual void reconnectInCity(ReconnectLayer&);    // he has left the battle without a line

    BattleLog log_;
    bool offline_ = false;
    EncryptorType<int> grain_{10}, grainAtStart_{10};
    float latestWaveTime_ = 0;
    int startTime_ = 0, duration_ = 0;    // in seconds of the server
    int64_t deviceStart_ = 0;
    int stars_ = 0;
    bool won_ = false;

private:
    void leave();
    void showPreFightMenu(float);
    void allowStartTip(float) { startTipShowable_ = true; }

    void readWaves(const GateFile&);
    void addGranary(const GateFile&);
    void showLord(stage::Point);
    void march(Enemy&, const std::vector<stage::Point>& path);

    void initHelpHero();
    Hero* lend(int heroId);
    void returnHelpHeroes();
    void followNewBag();

    void moveSelectHeroHead(stage::Point);
    void dropHero(int slot);
    void endDrag();

    void hidePreFightMenuEnd(float);
    void startGamePathEffect();
    void checkFightProgress();
    void zhugongDieEnd(float) { fightEnd(false); }
    void allEnemyDie(float) { fightEnd(true); }
    bool showsGuideFirst();
    void refreshBarnNum();
    void hitLord();
    void onCheckBarnWarning(float);
    void bossShow(int animationId);
    void bossEnters();
    void showPaused(bool);

    void bookAnswered(const protocol::STRUCT_NCS_USE_BOOK_RESPONSE&);
    void onSampling(float);
    void sendFightResult();
    bool isResultTooEarly() const;
    void sendResultInTime(float = 0);
    void resultCame(const protocol::STRUCT_NCS_PVE_RESULT_RESPONSE&);
    void reconnectIfPending();    // on leaving

    int campaignId_ = 0, level_ = 0;
    std::string gateName_;
    Ref<PveRoleSkillLayer> panel_;
    Ref<PveGateBeginLayer> gateBegin_;
    Weak<stage::Node> startTip_, freeSlotHint_, warningIcon_;
    Weak<stage::ProgressTimer> skillCMask_;
    Weak<stage::Label> grainLabel_;
    bool startTipShowable_ = false, guideShown_ = false, restarting_ = false, pausedByPlayer_ = false;

    struct Guidepost {
        stage::Point at;
        int dir = 0;
    };
    float groundHeight_ = 0;
    std::map<int, std::vector<stage::Point>> paths_;
    std::vector<Guidepost> guideposts_;
    std::map<int, TowerSlot> slots_;
    Ref<GateLv> waves_;
    std::map<int, int> enemiesLeft_;
    bool allReleased_ = false;
    float bossCountdown_ = 0;
    int bossAnimation_ = 0;    // 0 once it has been shown

    Callback<> sendResult_;
    StartNotice start_;
    std::vector<int> unsentLessonSteps_;

    std::map<int, int> helpHeroes_;
    std::vector<int> toIntroduce_;

    struct Drag {
        enum From { Nowhere, Bar, Slot } from = Nowhere;
        HeroRef hero;
        int slot = 0;           // that he stood on
        bool lifted = false;    // he has left his card or his slot
        Weak<stage::Node> shadow;
    } drag_;
    std::optional<int> finger_;    // that places; a second one does nothing
};
