// Replays the duel that the model holds, or its series, and ends in the result screen of its mode.
//
// Playback knows what happens; this only shows it, step by step. Each step names the next one, and one timer runs them:
//
//     beginBout -> walkIn -> meet -> strike ... -> fall -> walkIn ... -> endBout -> nextBout or showResult
#pragma once

#include "Classes/FightPVP/Playback.h"
#include "Classes/FightPVP/RookiePvpEvent.h"
#include "Classes/GameMain/widgets/ExitLayer.h"

class GameObjPVP;
class PvpBattle;

class PVPFightScene : public ExitLayer {
public:
    static constexpr int tagInScene = 3427;
    static stage::Scene* scene();       // of RolePvp::pendingFights, which has at least one
    static PVPFightScene* running();    // or coming; else null

    PVPFightScene();
    ~PVPFightScene() override;
    bool init() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;

    void onStopGame();                // skips to the end
    void onBackGame(ResourceType);    // leaves, once
    void dealLoginOut();

    const Playback& playback() const { return playback_; }
    RookiePvpEvents& events() { return events_; }    // of a tutorial
    bool hasEnded() const { return state_ >= State::Ended; }

private:
    using Step = void (PVPFightScene::*)();
    void after(float seconds, Step);    // in the place of the step that was to come
    void runStep(float);
    void update(float) { events_.update(); }

    // ---- The course
    void beginBout();
    void walkIn();
    void meet();
    void strike();
    void goOn();
    void fall();
    void endBout();
    void nextBout();

    // ---- A blow
    float showAttack(const Blow&);    // answers when it lands
    float showSkill(const Blow&);
    void showPets(const Blow&, float hitTime);
    void showHp(DuelSide, int place, float delay, bool flinches = false);
    void showFall();
    void showStreak(DuelSide);

    // ---- The end
    void showSkipped(DuelSide, int firstUnseen);
    void onFightEnd();
    void showNextTreasure();
    void showResult();

    GameObjPVP* figure(DuelSide, int place) const;    // null once he has faded
    GameObjPVP& current(DuelSide) const;              // while the bout goes on
    bool isHeld() const;                              // by a skill

    enum class State : uint8_t { Made, Plays, Skipped, Ended, Left } state_ = State::Made;
    Playback playback_;
    const bool refusesSkip_;
    Step next_ = nullptr;
    struct Death {
        DuelSide side;
        float hitTime;
    };
    std::optional<Death> death_;    // whose blow was struck, but who hasn't fallen yet
    std::vector<FightBooties> treasures_;
    RookiePvpEvents events_{*this};

    Ref<PvpBattle> hud_;
    Ref<stage::Node> anchors_[2];    // of numbers and words
    Ref<stage::Node> cues_;          // runs what waits for a blow to land
    std::vector<Weak<GameObjPVP>> figures_[2];
};
