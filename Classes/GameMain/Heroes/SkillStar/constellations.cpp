/*
 * Draws a chapter as stars joined by lines, in the state that the role has reached. read builds
 * the sky from the chapter's layout and fills in the words, which stay the same; refresh then sets
 * the look of the stars and keeps lit_, from which draw colours the lines. Until the first refresh
 * no star counts as lit.
 */
#include "Classes/GameMain/Heroes/SkillStar/constellations.h"

#include "Classes/GameMain/Heroes/SkillStar/skillstars.h"
#include "Classes/GameMain/widgets/NodeLoaderLibrary.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "stage/Canvas.h"

SCREEN(SkillStar_StarCCB)
SCREEN(SkillStar_Star1CCB)

// ---- A star

void SkillStar_StarCCB::initWithSkillStar(const SkillStar& star) {
    const SkillTableData* skill = SkillTableData::getById(star.skillId);
    hasSkill_ = skill;
    lblType->setString(skillStars::attributeName(star.attribute, skillStars::Words::OnStar));
    lblValue->setString("%d", star.value);
    lblSkillName->setString(skill ? skill->name : "-");
}

void SkillStar_StarCCB::showWords(bool attribute, bool skill) {
    nodeAttr->setVisible(attribute);
    nodeSkill->setVisible(skill && hasSkill_);
}

void SkillStar_StarCCB::setLight(bool detailed) {
    // The states of the menu item serve as the three looks: disabled for lit, selected for the
    // next one, unselected for dark.
    miStar->setEnabled(false);
    showWords(detailed, detailed);
}

void SkillStar_StarCCB::setUnderLight() {
    miStar->setEnabled(true);
    miStar->selected();
    // The next star shows its words whether or not details are switched on.
    showWords(true, true);
}

void SkillStar_StarCCB::setDark(bool detailed) {
    miStar->setEnabled(true);
    miStar->unselected();
    showWords(detailed, detailed);
}

// ---- All of a chapter

SkillStar_Star1CCB* SkillStar_Star1CCB::read(const PveSkillStarTableData& chapter) {
    stage::LayoutReader reader(*NodeLoaderLibrary::getInstance());
    auto* sky = dynamic_cast<SkillStar_Star1CCB*>(reader.read(chapter.layout));
    // If the layout can't be read or has another class at its root, the one named in describe
    // takes its place, so callers need no check.
    if (!sky) sky = createInstance();
    sky->chapter_ = chapter.id;
    // Stars of the chapter beyond the tenth are not shown, and with fewer than ten the remaining
    // nodes keep the words of the layout.
    for (int i = 0; i < std::min(stars, int(chapter.stars.size())); ++i)
        sky->star_[i]->initWithSkillStar(chapter.stars[size_t(i)]);
    return sky;
}

void SkillStar_Star1CCB::refresh(bool detailed) {
    const auto* chapter = PveSkillStarTableData::getById(chapter_);
    lit_ = chapter ? skillStars::lit(*chapter) : 0;
    for (int i = 0; i < stars; ++i) {
        // With 3 lit, stars 0 to 2 are lit, 3 is the next and 4 to 9 are dark. With all ten lit
        // there is no next one.
        if (i < lit_) star_[i]->setLight(detailed);
        else if (i == lit_) star_[i]->setUnderLight();
        else star_[i]->setDark(detailed);
    }
}

// Over the picture, which stands at z -1, and under the stars.
void SkillStar_Star1CCB::draw(stage::Canvas& canvas) {
    constexpr float width = 3;
    const auto middle = [&](int i) {
        const Size size = star_[i]->getContentSize();
        return star_[i]->getPosition() + Point{size.width / 2, size.height / 2};
    };
    for (int i = 1; i < stars; ++i) canvas.line(middle(i - 1), middle(i), {i < lit_ ? white : black}, width);
}
