// A battle for a city. Its heroes are hired: they come out of the line-up and not of the bag. The server confirms its start, and
// the grain that is left are its stars.
#pragma once

#include "Classes/Fight/PveFightScene.h"
#include "Classes/public/CityFights.h"

struct CityVictory;

class NewPveFightScene : public PveFightScene {
public:
    NewPveFightScene() : NewPveFightScene(newCities) {}
    stage::Scene* open(const City&);
    static std::vector<int> getToweredHeroId();    // of the running one
    int fightPointOf(int heroId) const;

    // ---- Towers
    void transformTower(int slot) override;
    void quickBuildTowers() override;
    bool isAllHeroAssigned() const override;
    void showNewTowerUI(int slot, stage::Point) override;
    std::vector<FreeHero> freeHeroes(int battleClass) const override;
    bool placeHero(const FreeHero&, int slot) override;
    bool ccTouchBegan(stage::Touch&) override;
    void ccTouchMoved(stage::Touch&) override;
    void ccTouchEnded(stage::Touch&) override;
    void ccTouchCancelled(stage::Touch&) override;

    // ---- The fight
    void startGameCallback() override;
    void fightEnd(bool win) override;
    bool onMessage(NetworkMsg&) override;
    void onLocalMessage(LOCAL_MESSAGE, const void* payload) override;

protected:
    explicit NewPveFightScene(const CityMode& mode) : mode_(mode) {}
    CityRecord record() const;
    virtual int pointsWithoutTactics(int heroId) const;
    virtual Tower* hire(int heroId, int slot, int form, bool rises);

    const CityMode& mode_;
    City city_;

private:
    void initMenu() override;
    PanelRules panelRules() override;
    void ask(int wayOut);
    void startAnew() override;

    void buildSavedTeam();
    std::string formKey(int heroId) const;
    template<class Team> Team teamAs() const;
    void drop(int slot);
    void endDrag();

    void sendStart();
    void giveUpStart();    // it can be tried again
    template<class Reply, class Team> void started(const Reply&, Team& saved);
    template<class Request> Request resultAs() const;
    void reportResult() override;
    template<class Reply> void ended(const Reply&);
    void won(const CityVictory&, int openedCity);
    void lost(const std::string& refusal = "");
    void onReconnectCallback() override;

    struct Drag {
        std::optional<int> finger;
        int slot = 0;      // where it began
        int heroId = 0;    // who has been lifted off it
        int form = 0;
        Weak<stage::Node> shadow;
    } drag_;
    int seasonEnd_ = 0;    // of the one in which he came
    bool cheated_ = false, asksToStart_ = false;
};
