/*
 * Builds a skill button from an icon and a cooling disc laid over it. setType throws away the old
 * children and makes both anew, then setPercent turns the disc to match how far the skill is
 * ready.
 */
#include "Classes/Fight/FightSkillItem.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/widgets/FightEffect.h"
#include "Classes/public/StaticData/SkillTables.h"

FightSkillItem::FightSkillItem() {
    constexpr int glow = 2001;
    setContentSize({80, 80});
    glowEffect_ = FightEffect::of(glow, FightEffect::once);
}

FightSkillItem::~FightSkillItem() = default;

static std::string iconOf(FIGHT_SKILL type) {
    const auto icon = [](int skillId, const char* otherwise) {
        // A skill without a table row falls back to a fixed picture for its button.
        const SkillTableData* skill = SkillTableData::getById(skillId);
        return skill ? skill->icon : otherwise;
    };
    const Role& lord = *Role::self();
    if (type == FIGHT_SKILL::A) return icon(lord.getSkillaId(), "dianji.png");
    if (type == FIGHT_SKILL::B) return icon(lord.getSkillbId(), "huadong.png");
    return icon(lord.skillCId, "dazhao.png");
}

void FightSkillItem::setType(FIGHT_SKILL type) {
    removeAllChildren();
    const std::string icon = iconOf(type);
    stage::Menu* menu = stage::Menu::create();
    menu->setPosition({});
    menu->addChild(MenuItemImage::create(icon, icon));
    addChild(menu);

    Sprite* disc = Sprite::create("cd.png");
    // An empty sprite stands in when the picture can't be loaded, so the timer still has one to
    // work on.
    cdBar_ = ProgressTimer::create(disc ? disc : Sprite::create());
    cdBar_->setReverseDirection(true);
    addChild(cdBar_.get());
    setPercent(0);
}

void FightSkillItem::setPercent(float ready) {
    // The disc shows what is still missing: 30 ready leaves 70 covered. Before setType there is no
    // disc, and the call does nothing.
    if (cdBar_) cdBar_->setPercentage(100 - ready);
}
