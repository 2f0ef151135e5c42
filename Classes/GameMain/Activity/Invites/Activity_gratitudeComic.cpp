// A comic that tells a player who was away his own history. A touch finishes the page that is being drawn.
#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Activity/Invites/gratitude.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/Texts.h"
#include "Classes/public/Item.h"
#include "Classes/public/RoleItemsAttr.h"
#include "Classes/public/StaticData/BookTables.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "stage/Timeline.h"

// ================================================================ The history

static const char* nameIf(bool wanted, const char* name) { return wanted ? name : nullptr; }

// The parts are bits, so Digits | Deeds binds both groups. A label that was not asked for gets a
// null name, while the three title nodes are bound for everybody. fill() writes to all labels
// without looking at the parts, so it relies on a Bound without a name accepting that.
History::History(ScreenCore& s, int parts)
    : hundreds_(s, nameIf(parts & Digits, "bai")), tens_(s, nameIf(parts & Digits, "shi")),
      units_(s, nameIf(parts & Digits, "ge")), power_(s, nameIf(parts & Deeds, "zhandouli")),
      campaign_(s, nameIf(parts & Deeds, "Pve")), hero_(s, nameIf(parts & Deeds, "hero")),
      rank_(s, nameIf(parts & Deeds, "rank")), elite_(s, "jingying"), legend_(s, "chuanqi"), highest_(s, "zhizun") {}

void History::fill() {
    const STRUCT_NS_ACTIVITY_OPEN_OLDPLAYERBACK_UI& his = history();
    // One digit for each label: 365 days give 3, 6 and 5, and 7 days give 0, 0 and 7. The hundreds
    // are not cut off, so 1234 days put 12 into the first label.
    hundreds_->setString("%d", his.days / 100);
    tens_->setString("%d", his.days % 100 / 10);
    units_->setString("%d", his.days % 10);
    power_->setString("%d", his.power);
    // A gateId without a table row leaves the label with the text it had.
    if (const PveCampaignTableData* last = PveCampaignTableData::getById(his.gateId)) campaign_->setString(last->name);
    // The hero is looked up in the bag as it is now. If he is no longer there the label keeps its
    // text; if the item is there but has no hero row, it is blanked.
    if (const Item* item = Role::self()->bag.getByUUID(his.heroUuid)) {
        const HeroTableData* hero = HeroTableData::getById(item->info.itemId);
        hero_->setString(hero ? hero->name : " ");
    }
    // Rank 0 means that there was none, and gets a text of its own.
    rank_->setString(his.rank ? textOf("MASTER_FLAG_MINGNUM", his.rank) : textOf("MASTER_FLAG_NORANK"));
    showTitle();
}

// At most one of the three title nodes is visible. An unknown tier, or a title that is none of
// these names, hides them all.
void History::showTitle() {
    const OldPlayerBackTableData* tier = OldPlayerBackTableData::getById(history().tierId);
    const std::string title = tier ? tier->tier : "";
    elite_->setVisible(title == "jingying");
    legend_->setVisible(title == "chuanqi");
    highest_->setVisible(title == "zhizun");
}

// ================================================================ The comic

class Activity_gratitudeComic : public Screen<Activity_gratitudeComic, PopLayerInterface> {
public:
    static void describe(Spec& s) {
        s.click("nextClick", &Self::nextClick, "next")
            .click("fenxiangButtonClick", &Self::fenxiangButtonClick, "fenxiangButton")
            .click("CancelButtonClick", &Self::CancelButtonClick, "CancelButton")
            .timelines("1", "1end", "2", "2end", "3", "3end", "4", "4end");
    }
    void InitComic();

private:
    void loaded() override;
    void registerWithTouchDispatcher() override { stage::touches().add(this, -1000, false); }
    // The touch has to be accepted here for ccTouchEnded() to be told of its end.
    bool ccTouchBegan(stage::Touch&) override { return true; }
    void ccTouchEnded(stage::Touch&) override;

    void play(int page);
    void playerAnimationEnd() { playing_ = false; }
    // Does not ask for playing_, so a tap in the middle of a page goes straight on to the next.
    void nextClick() { play(page_ + 1); }
    void fenxiangButtonClick();
    void CancelButtonClick();

    int page_ = 1;
    // True from play() until the timeline has run out or a touch has cut it short. While it is
    // false, a touch does nothing.
    bool playing_ = false;
    History history_{*this, History::Deeds};
    BIND(Label, Day, registerTime)
};
SCREEN(Activity_gratitudeComic)

void GameMainScene::enterOldPlayerBackUI() {
    if (auto* s = pop<Activity_gratitudeComic>(1, 1034)) {
        s->m_bPopAction = false;
        s->setScale(1);
        // Texts and first timeline are set before the page is made visible.
        s->InitComic();
        s->setVisible(true);
    }
}

void Activity_gratitudeComic::loaded() {
    setOperatorState();
    setTouchEnabled(true);
}

void Activity_gratitudeComic::InitComic() {
    history_.fill();
    Day->setString("%d", history().days);
    // A negative time leaves the label alone, while 0 still counts as a date.
    if (history().registerTime >= 0) registerTime->setString(dateText(textOf("MASTER_FLAG_YEARMONDAY"), history().registerTime));
    play(1);
}

// The layout decides how many pages there are: it has no button for a next one on the last.
void Activity_gratitudeComic::play(int page) {
    // Has to be stored before anything runs, because ccTouchEnded() builds the name of the end
    // timeline from it and nextClick() counts on from it.
    page_ = page;
    playing_ = true;
    stage::TimelinePlayer* pages = stage::timelineOf(this);
    // Without a timeline for this page nothing is being drawn, so playing_ is taken back at once
    // and a touch won't look for an end.
    if (!pages || !pages->run(std::to_string(page))) return playerAnimationEnd();
    pages->setCompletion({this, &Self::playerAnimationEnd});
}

void Activity_gratitudeComic::ccTouchEnded(stage::Touch&) {
    if (!playing_) return;
    // Cleared first, so that a second touch does not start the end again. On page 3 the timeline
    // "3" is replaced by "3end".
    playing_ = false;
    if (stage::TimelinePlayer* pages = stage::timelineOf(this)) pages->run(std::to_string(page_) + "end");
}

void Activity_gratitudeComic::fenxiangButtonClick() {
    dismiss();
    // The way through the card also ends at the gift, as enterOldPlayerShareUI() hands over
    // showGratitudeGift() as its last step.
    mainScene().enterOldPlayerShareUI();
}

void Activity_gratitudeComic::CancelButtonClick() {
    m_bPopAction = true;    // it is there at once, but shrinks away
    dismiss();
    showGratitudeGift();
}
