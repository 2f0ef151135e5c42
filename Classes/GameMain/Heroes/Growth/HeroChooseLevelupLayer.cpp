/*
 * Shows the player's heroes but for the one who grows, and keeps at most one of them as picked.
 * Show empties the pick and fills the rows, whose taps come back through ChooseHero and
 * UnChooseHero; confirm then puts the pick into hero_ for the caller to read.
 */
#include "Classes/GameMain/Heroes/Growth/HeroChooseLevelupLayer.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/scene/GameMainScene.h"
#include "Classes/GameMain/widgets/Lists.h"
#include "Classes/public/Hero.h"

SCREEN(HeroChooseLevelupLayer)

void HeroChooseLevelupLayer::Show(int mode, int64_t hero) {
    mode_ = mode;
    if (hero > 0) hero_ = hero;
    picked_.clear();
    updateChooseInfo();
    if (mode != ToFeed) return;
    std::vector<Hero*> others = Role::self()->getAllHeroArray();
    std::erase_if(others, [this](const Hero* other) { return other->info.uuid == hero_; });
    fillList<ChooseLevelupHeroInfoLayer>(*CandidateHeros, others, [](ChooseLevelupHeroInfoLayer& row, const Hero* other) {
        row.Show(other->info.uuid, ChooseLevelupHeroInfoLayer::WithoutExperience, false);
    });
}

void HeroChooseLevelupLayer::updateChooseInfo() {
    ChooseHeroCount->setString("%d", int(picked_.size()));
    GiveExp->setString("0");
}

bool HeroChooseLevelupLayer::ChooseHero(int64_t uuid) {
    // A second hero is refused until the first is given back, and the false answer keeps the row's
    // mark off.
    if (mode_ != ToFeed || !picked_.empty()) return false;
    picked_.insert(uuid);
    updateChooseInfo();
    return true;
}

void HeroChooseLevelupLayer::UnChooseHero(int64_t uuid) {
    if (picked_.erase(uuid)) updateChooseInfo();
}

void HeroChooseLevelupLayer::leave() { mainScene().selectTowerStrength(); }

void HeroChooseLevelupLayer::confirm() {
    if (mode_ != ToFeed) return;
    hero_ = picked_.empty() ? 0 : *picked_.begin();
    leave();
}
