/*
 * Draws the tactics of a city's line-up and turns taps into requests to load, exchange or unload
 * them. A tactic's row hands its levels to cells; each cell compares itself with the city's
 * record, picks its button and reports whether its kind is in use, from which the row sets its own
 * mark. A tap reads the record again and decides anew, so it does not depend on what was last
 * drawn.
 */
#include "Classes/GameMain/Pve/CityFight/tacticCells.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/Pve/CityFight/heroCells.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/StaticData/ItemTables.h"
#include "Classes/public/StaticData/PveFightTables.h"

SCREEN(PveNewZhanfaSkillCCB)
SCREEN(PveNewZhanfaInfoCCB)
SCREEN(PveNewZhanfaCCB)

using cityfight::Refusal;

void PveNewZhanfaSkillCCB::setData(const CityMode& mode, int tacticId, const Callback<int>& tapped) {
    const CityFightTactic* tactic = mode.tactic(tacticId);
    tacticId_ = tacticId;
    tapped_ = tapped;
    // Needs a tactic and a callback, because skillbuttonClick calls tapped_ without testing it.
    button->setEnabled(tactic && tapped);
    mainnode->setVisible(tactic);
    nozhanfa->setVisible(!tactic);
    if (!tactic) return;
    zhanfaname->setString(tactic->name);
    zhanfaskilldetail->setString(tactic->description);
    lvnum->setString("%d", tactic->level);
    CostNum->setString("%d", tactic->cost);
    // Frame ids lie one above the quality: quality 2 takes row 3. Without such a row the button
    // keeps its image.
    if (const auto* frame = ItemQualityColorTableData::getById(tactic->quality + 1))
        button->setNormalImage(Sprite::create(frame->frame));
    pvpskillicon->initWithFile(tactic->icon);
}

// ================================================================ A level

void PveNewZhanfaInfoCCB::setData(const CityMode& mode, int city, int tacticId) {
    mode_ = &mode;
    city_ = city;
    tacticId_ = tacticId;
    const CityFightTactic* tactic = mode.tactic(tacticId);
    if (!tactic) return;
    constexpr int firstOfSkills = 6;    // their values are milliseconds
    // Kinds 0 to 5 show the value as it is, later ones in seconds: 1500 becomes "1.5".
    upnum->setString(tactic->kind < firstOfSkills ? std::to_string(tactic->value) : format("%.1f", tactic->value / 1000.0));
    const Slot<Node>* units[] = {&gongshougongjili, &fashigongjili, &junshigongjili, &paoshou,
                                 &chushinengliang,  &nengliangmax,  &guwutime,       &jibinghanyu};
    // The place in units is the kind, so the order of that array must not change. A kind outside
    // it hides all the units.
    for (int kind = 0; kind < int(std::size(units)); ++kind) (*units[kind])->setVisible(kind == tactic->kind);
    lvnum1->setString("%d", tactic->level);
    CostNum1->setString("%d", tactic->cost);
}

bool PveNewZhanfaInfoCCB::showPlace() {
    const CityFightTactic* tactic = mode_->tactic(tacticId_);
    const std::optional<CityRecord> record = recordOf(*mode_, city_);
    const auto isOfItsKind = [&](int id) {
        const CityFightTactic* other = mode_->tactic(id);
        return tactic && other && other->kind == tactic->kind;
    };
    const bool loaded = record && std::ranges::count(record->tactics, tacticId_);
    // A loaded tactic is also of its own kind, so for a known tactic just one of the three nodes
    // shows. Without a record nothing counts as used, and the node for loading shows.
    const bool used = record && std::ranges::any_of(record->tactics, isOfItsKind);
    NodeDown->setVisible(loaded);
    NodeChange->setVisible(!loaded && used);
    NodeUp->setVisible(!used);
    return used;
}

void PveNewZhanfaInfoCCB::zhuanxieClick() {
    const CityRecord record = recordToChange(*mode_, city_);
    // A tap on a loaded level unloads it, and its index is its place: the second of two gives
    // place 1. This comes first, so placeForTactic sees only tactics that are not loaded.
    if (const auto there = std::ranges::find(record.tactics, tacticId_); there != record.tactics.end())
        return askForTactic(*mode_, city_, CityMove::Down, int(there - record.tactics.begin()), tacticId_);
    const auto [place, refusal] = cityfight::placeForTactic(*mode_, Role::self()->bag, record, tacticId_);
    switch (refusal) {
        case Refusal::None: return askForTactic(*mode_, city_, CityMove::Up, place, tacticId_);
        case Refusal::Full: return toast("PVE_NEW_FIGHT_BUFF_MAX");
        case Refusal::TooDear: return toast("PVE_NEW_FIGHT_COST_NOT_ENOUGH");
        default: return toast("PVE_NEW_FIGHTING_BUFF");
    }
}

// ================================================================ A tactic

void PveNewZhanfaCCB::setData(const CityMode& mode, int city, std::span<const int> levels) {
    // The first level speaks for the whole tactic: icon, name and description are taken from it.
    if (const CityFightTactic* tactic = levels.empty() ? nullptr : mode.tactic(levels.front())) {
        pvpskillicon->initWithFile(tactic->icon);
        zhanfaname->setString(tactic->name);
        effect->setString(tactic->description);
    }
    for (int i = 0; i < zhenfaLv.size() && size_t(i) < levels.size(); ++i) zhenfaLv[i]->setData(mode, city, levels[size_t(i)]);
    showPlaces();
}

void PveNewZhanfaCCB::showPlaces() {
    bool used = false;
    // Each cell must be called, since showPlace also redraws it. An || that stops at the first
    // used level would leave the later buttons stale.
    for (const auto& level : zhenfaLv) used |= level->showPlace();
    spUse->setVisible(used);
}
