// The two city fights in the hub of events.
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/GameMain/Pve/CityFight/cityfights.h"
#include "Classes/GameMain/kit/HubPanels.h"
#include "Classes/GameMain/kit/periods.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/names/HubEntry.h"

// The part that both entries have in common: the button and the period. S is the final class,
// handed on to Screen, and each entry adds only its own season data and the screen it opens.
template<class S> class CityFightEntry : public Screen<S>, public HubPanel {
public:
    // The click is bound to the virtual method, so a tap reaches the override of the actual entry.
    static void describe(Spec& s) { s.click("menuCallbackEnter", &CityFightEntry::menuCallbackEnter); }

protected:
    virtual void menuCallbackEnter() = 0;
    void showPeriod(const CityMode& mode, int start, int end) {
        // The line is hidden unless both times are set: a start of 0 hides it even when the end is
        // known.
        lblTime->setVisible(start > 0 && end > 0);
        lblTime->setString(periodText(textsOf(mode).period, start, end, UpTo::Minute));
    }

private:
    Bound<Label> lblTime{*this, "lblTime"};
};

class PveNewEnter : public CityFightEntry<PveNewEnter> {
    // The season is read at the moment of opening; a later push does not refresh a panel that is
    // already open.
    void open(ActivityChooseCCB_Type) override {
        const RoleNewPveInfo& season = role<RoleCityFight>().newPve;
        showPeriod(newCities, season.startTime, season.endTime);
    }
    void menuCallbackEnter() override { mainScene().OpenNewPveCityFight(); }
};
SCREEN(PveNewEnter)

class PveDailyEnter : public CityFightEntry<PveDailyEnter> {
    void open(ActivityChooseCCB_Type) override {
        const RoleFightPveInfo& season = role<RoleCityFight>().fightPve;
        const FightPveChapterTableData* chapter = FightPveChapterTableData::getById(season.chapterId);
        showPeriod(dailyCities, season.startTime, season.endTime);
        // Without a row for the chapter the title is hidden, so no image of an earlier chapter
        // stays on show.
        spTitle->setVisible(chapter);
        if (chapter) spTitle->initWithFile(chapter->title);
    }
    void menuCallbackEnter() override { mainScene().OpenFightPveCityFight(); }

    BIND(Sprite, spTitle)
};
SCREEN(PveDailyEnter)

static const HubPanels panels{{HubEntry::NewCities, newPanel<PveNewEnter>}, {HubEntry::DailyCities, newPanel<PveDailyEnter>}};
