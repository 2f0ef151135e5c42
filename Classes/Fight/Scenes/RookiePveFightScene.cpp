/*
 * Runs a campaign battle with a lesson laid over it. teachesAt tells beforehand whether a gate
 * gets this scene. After the transition the lesson is prepared and handed to a driver, which the
 * scene holds only weakly. Armed and cast skills go to the driver's current event, the end of a
 * story to the driver itself. Without a driver these calls do nothing.
 */
#include "Classes/Fight/Scenes/RookiePveFightScene.h"

#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Fight/Lessons/lessons.h"
#include "Classes/Fight/PveRoleSkillLayer.h"
#include "Classes/GameMain/scene/calls/Fight.h"
#include "base/UserDefaults.h"

bool RookiePveFightScene::teachesAt(int campaignId, int level) {
    constexpr int lastGuideStep = 98;
    const Role& player = *Role::self();
    const bool early = (campaignId == 1 && (level == 1 || level == 2)) || (campaignId == 2 && (level == 1 || level == 3));
    // These are gates 1-1, 1-2, 2-1 and 2-3. Gates are looked up by an index from zero, so level 3
    // asks for 2.
    return early && !role<RoleCampaign>().pveElite && player.GetRoleValue(RV_GUIDE) <= lastGuideStep &&
           !player.isPassTheGampaignGate(campaignId, level - 1, false);
}

// The third lesson points at the button of the first speed. The third gate has none.
PanelRules RookiePveFightScene::panelRules() {
    constexpr int gateWithoutLesson = 2;
    if (role<RoleCampaign>().pveGateIndex == gateWithoutLesson) return {};
    return {.speeds = PanelRules::FromTheFirst};
}

void RookiePveFightScene::onEnterTransitionDidFinish() {
    // initHelpHero reads this flag, so it is settled before the base class gets to run.
    chainsHelpHeroes = campaignId() != 1;    // its lessons introduce their heroes themselves
    PveFightScene::onEnterTransitionDidFinish();
    if (state() != FightState::Placing) return;
    stage::frames().addFile("newHandUI/Fresh_pic.plist");
    Lesson lesson = prepareLesson(*this);
    if (lesson.empty()) return;
    // Whoever has broken it off does the rest again, but isn't told it twice.
    const std::string told = format("lesson_%d_%d_%d", campaignId(), level(), Role::self()->roleId);
    // The key holds the role too, so another role on the same device still gets the dialogues.
    if (userDefaults().getBool(told)) std::erase_if(lesson, [](const auto& event) { return event->isDialogue(); });
    userDefaults().setBool(told, true);
    driver_ = RookiePveEventDriver::start(*this, lesson);
}

RookiePveEvent* RookiePveFightScene::currentEvent() const { return driver_ ? driver_->current() : nullptr; }

void RookiePveFightScene::onSkillArmed(LordSkill skill) {
    // The Ref keeps the event alive through its handler, even if the driver drops it meanwhile.
    if (const Ref<RookiePveEvent> event = currentEvent()) event->onSkillArmed(skill);
}

void RookiePveFightScene::onSkillCast(LordSkill skill) {
    if (const Ref<RookiePveEvent> event = currentEvent()) event->onSkillCast(skill);
}

void RookiePveFightScene::passRookieStory() {
    if (driver_) driver_->passStoryGuide();
}

void calls::passRookieStory() {
    if (auto* battle = dynamic_cast<RookiePveFightScene*>(PveFightScene::running())) battle->passRookieStory();
}
