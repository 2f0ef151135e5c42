// The player drags his heroes into the seats of the four divisions, two to each. Without any he takes no part.
#include "Classes/Core/role/RoleChampionship.h"
#include "Classes/GameMain/Pvp/Championship/championship.h"
#include "Classes/GameMain/kit/Dialogs/ConsumeTip.h"
#include "Classes/GameMain/kit/Heroes/HeroBoard.h"
#include "Classes/GameMain/scene/messages/Pvp.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "base/Lookup.h"

using namespace championship;

// ---- A division

class PvpTopBattleSetCCB : public Screen<PvpTopBattleSetCCB> {
public:
    // Divisions count from 1. Seats count from 0 in setHero and heroIn, but from 1 in what seatAt
    // returns.
    void setMatchData(int division);
    void setHero(int seat, int place, const PVP_LIST_INFO_HERO_INFO*);    // null: nobody
    int seatAt(Point world) const;                                        // from 1; 0: none
    int heroIn(int seat) const { return hero[seat]->isVisible() ? hero[seat]->heroId() : 0; }

private:
    BIND(Label, Name)
    BIND(Node, NodeForbidden, NodePass)
    BoundList<PVPHeroContrastListItem> hero{*this, "hero%d", 1, heroesOfPair};
};
SCREEN(PvpTopBattleSetCCB)

void PvpTopBattleSetCCB::setMatchData(int division) {
    const auto& areas = model().areas;
    const bool knockOut = isKnockOut(model().status), known = size_t(division) <= areas.size();
    // Outside the knock-out each division is open. Within it the server's list decides, and a
    // division that the list lacks counts as closed.
    const bool open = !knockOut || (known && areas[size_t(division) - 1].open);
    Name->setString(divisionName(division));
    NodeForbidden->setVisible(!open);
    NodePass->setVisible(open && !takesHeroes(division));
}

void PvpTopBattleSetCCB::setHero(int seat, int place, const PVP_LIST_INFO_HERO_INFO* shown) {
    hero[seat]->setVisible(shown);
    if (shown) hero[seat]->setData(*shown, place);
}

int PvpTopBattleSetCCB::seatAt(Point world) const {
    for (int seat = 0; seat < hero.size(); ++seat)
        if (hero[seat]->isUnder(world)) return seat + 1;
    return 0;
}

// ---- The board

constexpr ConsumeTipsType heroesAreLeft = 95, divisionIsEmpty = 96;    // the latter is asked in kit/Dialogs/ConsumeKinds.cpp
static const ConsumeKinds questions{{.kind = heroesAreLeft, .group = "ChampionshipQuestions.PvpTopBattleTip"}};

// The whole board is the array places_: dragging moves uuids within it, updateSelf draws it and
// pairs turns its seats into the request. The model changes only in joined, once the server has
// agreed, so closing the board drops what was moved.
class PvpTopBattleSetLayer : public Screen<PvpTopBattleSetLayer, HeroBoard> {
public:
    static void describe(Spec& s) {
        HeroBoard::describe(s);
        s.click("LoginBtnClick", &Self::LoginBtnClick, "LoginBtn")
            .click("menuCallbackClose", &Self::menuCallbackClose)
            .reply(&Self::joined);
    }
    void setData(bool update);

private:
    // Places 1 to 8 are the free heroes and the seats follow. With two seats to a division, seat 1
    // of division 2 is place 8 + 2 + 1 = 11.
    static constexpr int freePlaces = 8, allPlaces = freePlaces + divisions * heroesOfPair;
    static int placeOf(int division, int seat) { return freePlaces + (division - 1) * heroesOfPair + seat; }    // all from 1
    int64_t& heroOn(int place) { return places_[size_t(place) - 1]; }

    void updateSelf() override;
    int placeAt(Point world) const override;
    int heroAt(int place) const override;
    void swapPlaces(int from, int to) override;
    void putAside(int place) override;
    void release(int64_t uuid);

    std::vector<CrossZhengBaUpHeroHero> pairs() const;
    void LoginBtnClick();
    void sureLogin() { request(STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST{pairs()}, {.wait = true, .once = true}); }
    void menuCallbackClose() { dismiss(); }
    void joined(const STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE&, const STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST& asked);

    OwnHeroes heroes_;
    // 0 marks an empty place.
    std::array<int64_t, allPlaces> places_{};    // uuids: the free heroes, then the seats
    bool update_ = false;
    Bound<PvpTopBattleSetCCB> seats[divisions] = {{*this, "setA"}, {*this, "setB"}, {*this, "setC"}, {*this, "setD"}};
    BIND(Node, title_set, title_update)
};
SCREEN(PvpTopBattleSetLayer)

void GameMainScene::enterPvpTopBattleSetLayer(bool update) {
    if (auto* s = pop<PvpTopBattleSetLayer>(1)) {
        s->setData(update);
        s->setVisible(true);
    }
}

// ---- How it draws itself

void PvpTopBattleSetLayer::setData(bool update) {
    update_ = update;
    title_set->setVisible(!update);
    title_update->setVisible(update);
    places_ = {};
    heroes_ = ownHeroes();
    // Whoever is still in this list after the loop goes to the free places.
    std::vector<int64_t> free = lineUpUuids();
    for (int division = 1; division <= divisions; ++division) {
        seats[division - 1]->setMatchData(division);
        if (!takesHeroes(division)) continue;
        const std::vector<int64_t>& pair = pairOf(division);
        // A hero is seated only if he could be struck from the free ones. That leaves out those
        // who are no longer in the line-up, and keeps anyone from sitting in two divisions.
        for (int seat = 1; seat <= heroesOfPair && size_t(seat) <= pair.size(); ++seat)
            if (std::erase(free, pair[size_t(seat) - 1]) > 0) heroOn(placeOf(division, seat)) = pair[size_t(seat) - 1];
    }
    for (const int64_t uuid : free) release(uuid);
    updateSelf();
}

void PvpTopBattleSetLayer::updateSelf() {
    for (int place = 1; place <= freePlaces; ++place) {
        const auto* shown = findIn(heroes_, heroOn(place));
        own[place - 1]->setVisible(shown);
        if (shown) own[place - 1]->setData(*shown, place);
    }
    for (int division = 1; division <= divisions; ++division)
        for (int seat = 1; seat <= heroesOfPair; ++seat) {
            const int place = placeOf(division, seat);
            seats[division - 1]->setHero(seat - 1, place, findIn(heroes_, heroOn(place)));
        }
}

// ---- Dragging

int PvpTopBattleSetLayer::placeAt(Point world) const {
    // The free places come first. A seat counts only if its division takes heroes, so nobody can
    // be dropped on or picked up from a closed one.
    if (const int place = HeroBoard::placeAt(world)) return place;
    for (int division = 1; division <= divisions; ++division)
        if (const int seat = takesHeroes(division) ? seats[division - 1]->seatAt(world) : 0) return placeOf(division, seat);
    return 0;
}

int PvpTopBattleSetLayer::heroAt(int place) const {
    if (place <= freePlaces) return HeroBoard::heroAt(place);
    // Undoes placeOf, counting from 0: place 11 gives 2, which is the first seat of the second
    // division.
    const int seat = place - freePlaces - 1;
    return seats[seat / heroesOfPair]->heroIn(seat % heroesOfPair);
}

// Over the free heroes he joins them; these have no order.
void PvpTopBattleSetLayer::swapPlaces(int from, int to) {
    if (to <= freePlaces) return putAside(from);
    // The inner exchange empties from, the outer one seats its hero at to and yields whoever sat
    // there.
    const int64_t sat = std::exchange(heroOn(to), std::exchange(heroOn(from), 0));
    // Between two seats they swap. Otherwise the one who sat there joins the free heroes, where
    // from has just become empty; if nobody sat there, release merely writes 0 over a 0.
    if (from > freePlaces) heroOn(from) = sat;
    else release(sat);
    updateSelf();
}

void PvpTopBattleSetLayer::putAside(int place) {
    // He is free already; going on would only move him among places that have no order.
    if (place <= freePlaces) return;
    release(std::exchange(heroOn(place), 0));
    updateSelf();
}

void PvpTopBattleSetLayer::release(int64_t uuid) {
    // Only the free places are searched, not the seats. If all are taken, the uuid is dropped.
    const auto end = places_.begin() + freePlaces, place = std::find(places_.begin(), end, 0);
    if (place != end) *place = uuid;
}

// ---- Signing up, changing and giving up

std::vector<CrossZhengBaUpHeroHero> PvpTopBattleSetLayer::pairs() const {
    std::vector<CrossZhengBaUpHeroHero> all;
    for (int division = 1; division <= divisions; ++division) {
        // Each division gets an entry, even an empty one, since an empty pair is how the player
        // withdraws from it. A hero alone in seat 2 comes first in his list, as gaps aren't sent.
        CrossZhengBaUpHeroHero& pair = all.emplace_back();
        pair.area = division;
        for (int seat = 1; seat <= heroesOfPair; ++seat)
            if (const int64_t uuid = places_[size_t(placeOf(division, seat)) - 1]) pair.heroUuids.push_back(uuid);
    }
    return all;
}

void PvpTopBattleSetLayer::LoginBtnClick() {
    // Counts the worst filled of the divisions that take heroes. At 0 the player is asked about
    // the empty division; at 1 he is asked only if free heroes are left to fill it. Full pairs, or
    // no spare heroes, go out at once.
    size_t fewest = heroesOfPair;
    for (const CrossZhengBaUpHeroHero& pair : pairs())
        if (takesHeroes(pair.area)) fewest = std::min(fewest, pair.heroUuids.size());
    const bool anyLeft = std::any_of(places_.begin(), places_.begin() + freePlaces, [](int64_t uuid) { return uuid != 0; });
    if (fewest == 0) pay({.kind = divisionIsEmpty}, {this, &Self::sureLogin});
    else if (fewest < heroesOfPair && anyLeft) pay({.kind = heroesAreLeft}, {this, &Self::sureLogin});
    else sureLogin();
}

void PvpTopBattleSetLayer::joined(const STRUCT_NCS_ROLE_ZHENGBA_JOIN_RESPONSE& r,
                                  const STRUCT_NCS_ROLE_ZHENGBA_JOIN_REQUEST& asked) {
    // On failure the board stays open with its heroes in place, so the player can try again.
    if (r.result != 0) return toast(update_ ? "CROSS_FINAL_UPLOAD_LINEUP_ERROR" : "SIGNUPFAILED");
    // Judged by the request that was answered, not by the board, which may have been changed
    // since. Sending no hero at all means giving up or cancelling.
    const bool any = std::ranges::any_of(asked.areas, [](const auto& pair) { return !pair.heroUuids.empty(); });
    const bool knockOut = isKnockOut(model().status);
    if (any) toast(update_ ? "CROSS_FINAL_UPLOAD_LINEUP_OK" : "SIGNUPSUCCESS");
    else toast(knockOut ? "SIGNUPGIVEUP" : "SIGNUPCANCELED");
    // The saved pairs replace the model's line-ups; the hero data of the old entries goes with
    // them. Areas from pairs start at 1, so only the upper end needs a check.
    for (const CrossZhengBaUpHeroHero& pair : asked.areas)
        if (size_t(pair.area) <= model().lineUps.size())
            model().lineUps[size_t(pair.area) - 1] = {.area = pair.area, .heroUuids = pair.heroUuids};
    if (knockOut)
        for (auto& area : model().areas) area.lineUpChanged = true;
    // Comes after the model is written, so that whoever listens finds the new line-ups there.
    broadcast(championshipLineUpSaved);
    dismiss();
}
